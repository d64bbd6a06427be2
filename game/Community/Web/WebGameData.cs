namespace Casolet.Community;

/// <summary>All that a player of the town has sent.</summary>
public sealed class WebGameData : WebPostData
{
    /// <summary>The outfit, packed; empty when none was sent.</summary>
    public string dressingData { get; set; } = "";

    /// <summary>The rooms, packed; empty when none were sent.</summary>
    public string decorationData { get; set; } = "";
}
