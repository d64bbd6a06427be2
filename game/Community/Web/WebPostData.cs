using System.Text.Json.Serialization;

namespace Casolet.Community;

/// <summary>The public data of a player on the community server: the name, and the paths of pictures.</summary>
public class WebPostData
{
    /// <summary>Id of the player on this server, starting at 1,000,001. All posts of a player have the same id.</summary>
    [JsonPropertyOrder(-1)]
    public int postId { get; set; }

    /// <summary>Not used. Always empty.</summary>
    [JsonPropertyOrder(-1)]
    public string accountId { get; set; } = "";

    /// <summary>The player's public name, not an id of the device. Names of neighbours begin with "neighbour-".</summary>
    [JsonPropertyOrder(-1)]
    public string deviceId { get; set; } = "";

    /// <summary>Path of the home's picture without scheme and host: "/media/" and a hash. Empty if there is no picture.</summary>
    [JsonPropertyOrder(-1)]
    public string decorationScreenshot { get; set; } = "";

    [JsonPropertyOrder(-1)]
    public string dressingScreenshot { get; set; } = "";

    /// <summary>Path of a file that contains the outfit's texture atlas as a ZIP archive in Base64.</summary>
    [JsonPropertyOrder(-1)]
    public string mainDynamicAtlas { get; set; } = "";
}
