namespace Casolet.Community;

/// <summary>What the game sends of its player: a home with its picture, or an outfit with its own. What is empty stays as it was.</summary>
public sealed class WebUploadGameData
{
    public string deviceId { get; set; } = "";

    /// <summary>Like the platform and the versions this isn't kept.</summary>
    public string deviceModel { get; set; } = "";
    public string platform { get; set; } = "";
    public string systemVersion { get; set; } = "";

    /// <summary>Packed: "Room1" to "Room6", each at most <see cref="CommunityContract.MostRoomBytes"/>.</summary>
    public string decorationData { get; set; } = "";

    /// <summary>Like the other picture a JPEG or PNG, as Base64.</summary>
    public string decorationScreenshot { get; set; } = "";

    /// <summary>Packed: "PlayerDressUpModel", "PetDressUpModel", "AppVersion" and "ResourceVersion".</summary>
    public string dressingData { get; set; } = "";
    public string dressingScreenshot { get; set; } = "";

    /// <summary>Always empty.</summary>
    public string dressingAvatar { get; set; } = "";

    /// <summary>Packed: "PlayerHead" and "PlayerHead_Skin". It belongs to the outfit: one that comes without has none.</summary>
    public string mainDynamicAtlas { get; set; } = "";
    public string resourceVersion { get; set; } = "";
}
