namespace Casolet.Community;

public sealed class ResponseOnlyOnePlayerData
{
    /// <summary>Everything that the player has uploaded. Null if the player doesn't exist.</summary>
    public WebGameData? data { get; set; }
}
