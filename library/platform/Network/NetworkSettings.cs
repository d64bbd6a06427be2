using Casolet.Base;

namespace Casolet.Platform;

/// <summary>Which servers answer the small questions: whether there is a network, where the device is, what time it is.</summary>
public sealed class NetworkSettings : RuntimeScriptableSingleton<NetworkSettings>
{
    /// <summary>Offers all that the others name. None is a server on this device.</summary>
    public string server { get; set; } = "";
    public string probeUrl { get; set; } = "";
    public string regionUrl { get; set; } = "";
    public string localAreaUrl { get; set; } = "";
    public string timeUrl1 { get; set; } = "";
    public string timeUrl2 { get; set; } = "";
    public string privacyUrl { get; set; } = "";

    /// <summary>The server of the town where the player lives. It sends no updates. None is the one beside the game.</summary>
    public string communityUrl { get; set; } = "";

    /// <summary>Where players rate the game: a web page. Empty as long as it is in no store.</summary>
    public string storeUrl { get; set; } = "";
}
