namespace Casolet.Core;

/// <summary>The kind of character that an outfit or a seat is made for.</summary>
public enum NpcType { Player, Partner, Pet, NpcSleep }
