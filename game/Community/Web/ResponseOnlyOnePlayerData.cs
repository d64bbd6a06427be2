namespace Casolet.Community;

/// <summary>The server's response to a request for one player.</summary>
public sealed class ResponseOnlyOnePlayerData
{
    /// <summary>Null if there is no player with this name.</summary>
    public WebGameData? data { get; set; }
}
