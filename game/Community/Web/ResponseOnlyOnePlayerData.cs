namespace Casolet.Community;

/// <summary>Answers a request for one player.</summary>
public sealed class ResponseOnlyOnePlayerData
{
    /// <summary>Null when nobody has this name.</summary>
    public WebGameData? data { get; set; }
}
