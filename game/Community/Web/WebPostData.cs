using System.Text.Json.Serialization;

namespace Casolet.Community;

/// <summary>The public profile of a player on the community server.</summary>
public class WebPostData
{
    /// <summary>Despite its name, this is the id of a player, not of a post.</summary>
    [JsonPropertyOrder(-1)]
    public int postId { get; set; }

    /// <summary>Not used. Always empty.</summary>
    [JsonPropertyOrder(-1)]
    public string accountId { get; set; } = "";

    /// <summary>Despite its name, this is the player's public name, not the id of a device.</summary>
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
