namespace Casolet.Community;

/// <summary>Upload of a player's home or outfit, each with a screenshot. An empty property leaves the data on the server unchanged.</summary>
public sealed class WebUploadGameData
{
    public string deviceId { get; set; } = "";

    public string deviceModel { get; set; } = "";
    public string platform { get; set; } = "";
    public string systemVersion { get; set; } = "";

    /// <summary>ZIP archive in Base64. Contains "Room1" to "Room6", each with at most <see cref="CommunityContract.MaxRoomBytes"/>.</summary>
    public string decorationData { get; set; } = "";

    /// <summary>JPEG or PNG file in Base64.</summary>
    public string decorationScreenshot { get; set; } = "";

    /// <summary>ZIP archive in Base64. Contains "PlayerDressUpModel", "PetDressUpModel", "AppVersion" and "ResourceVersion".</summary>
    public string dressingData { get; set; } = "";
    public string dressingScreenshot { get; set; } = "";

    /// <summary>Always empty, but part of the upload format.</summary>
    public string dressingAvatar { get; set; } = "";

    /// <summary>
    /// The outfit's texture atlas, as a ZIP archive in Base64. If an outfit is uploaded without an atlas, the server deletes the old one.
    /// </summary>
    public string mainDynamicAtlas { get; set; } = "";
    public string resourceVersion { get; set; } = "";
}
