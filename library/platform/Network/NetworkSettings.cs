using Casolet.Base;

namespace Casolet.Platform;

/// <summary>URLs of the services that check the network connection, determine the region and provide the time.</summary>
public sealed class NetworkSettings : RuntimeScriptableSingleton<NetworkSettings>
{
    /// <summary>URL of the game's server. If empty, the game starts a local server on this device.</summary>
    public string server { get; set; } = "";
    public string probeUrl { get; set; } = "";
    public string regionUrl { get; set; } = "";
    public string localAreaUrl { get; set; } = "";
    public string timeUrl1 { get; set; } = "";
    public string timeUrl2 { get; set; } = "";
    public string privacyUrl { get; set; } = "";

    /// <summary>URL of the server that lets players visit each other. If empty, a local server on this device is used.</summary>
    public string communityUrl { get; set; } = "";

    /// <summary>Web page on which players can rate the game. Empty while the game isn't in a store.</summary>
    public string storeUrl { get; set; } = "";
}
