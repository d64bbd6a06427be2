namespace Casolet.Core;

/// <summary>As whom somebody sits, lies and is dressed.</summary>
public enum NpcType { Player, Partner, Pet, NpcSleep }
