namespace Casolet.Core;

/// <summary>The kind of character that an outfit is for.</summary>
public enum NpcType { Player, Partner, Pet, NpcSleep }
