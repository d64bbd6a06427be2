namespace Casolet.Core;

/// <summary>The kind of character that can use a seat. Only Player (for all people) and Pet are used.</summary>
public enum NpcType { Player, Partner, Pet, NpcSleep }
