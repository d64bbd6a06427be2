namespace Casolet.Characters;

/// <summary>Marks a point on a visitor's route where the icon that invites the player to talk can be shown.</summary>
public sealed class ShowTalkController : Component;
