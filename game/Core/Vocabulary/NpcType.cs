namespace Casolet.Core;

/// <summary>The kind of character that an outfit or a seat is for. Seats only use Player (for all people) and Pet.</summary>
public enum NpcType { Player, Partner, Pet, NpcSleep }
