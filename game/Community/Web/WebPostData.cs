using System.Text.Json.Serialization;

namespace Casolet.Community;

/// <summary>A player of the town, as lists name them.</summary>
public class WebPostData
{
    /// <summary>The player's number on this server, from 1,000,001; it stays the same for all that the player sends.</summary>
    [JsonPropertyOrder(-1)]
    public int postId { get; set; }

    /// <summary>Always empty.</summary>
    [JsonPropertyOrder(-1)]
    public string accountId { get; set; } = "";

    /// <summary>Names the player and proves nothing: every list shows it. A neighbour's begins with "neighbour-".</summary>
    [JsonPropertyOrder(-1)]
    public string deviceId { get; set; } = "";

    /// <summary>Like the other addresses "/media/" and the hash of what lies there, without scheme and host; empty when there is nothing.</summary>
    [JsonPropertyOrder(-1)]
    public string decorationScreenshot { get; set; } = "";

    [JsonPropertyOrder(-1)]
    public string dressingScreenshot { get; set; } = "";

    /// <summary>There lies a packed text.</summary>
    [JsonPropertyOrder(-1)]
    public string mainDynamicAtlas { get; set; } = "";
}
