namespace Casolet.Community;

public sealed class ResponseOnlyOnePlayerData
{
    /// <summary>Null if there is no player with this name.</summary>
    public WebGameData? data { get; set; }
}
