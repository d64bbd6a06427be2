using Casolet.Assets;
using Casolet.Launcher;
using Casolet.Platform;

namespace Casolet.Program;

/// <summary>Configures the addresses of the game's servers. If no server is set, starts a small one on this computer.</summary>
static class ServerConnection
{
    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "services");

    /// <summary>The privacy page as a local file, which works without any server.</summary>
    public static Uri PrivacyPage { get; } = new(Path.Combine(folder, "privacy.html"));

    public static void Connect()
    {
        // Developers can simulate a missing connection with this setting.
        Reachability.IsOfflineSimulated = KeyValueSettings.Get("NetworkCutOff", 0) == 1;
        var settings = NetworkSettings.Instance;
        settings.communityUrl = KeyValueSettings.Get("communityUrl", settings.communityUrl).TrimEnd('/', ' ');
        settings.privacyUrl = settings.server.Length > 0 ? $"{settings.server}/privacy" : PrivacyPage.AbsoluteUri;
        // Only test the connection to a configured server. Without one, the game doesn't need the network.
        if (settings.server.Length > 0)
            Reachability.ProbeUrl = $"{settings.server}/";
        // Start the local server if the main server or the community server, where players visit each other, isn't configured.
        if ((settings.server.Length == 0 || settings.communityUrl.Length == 0) && Start() && settings.server.Length == 0)
            settings.server = Companion.Address;
        ConfigureAnalytics();
        Constants.UpdateServer = GetUpdateServer(settings.server);
        if (settings.server.Length == 0)
            return;
        settings.probeUrl = $"{settings.server}/";
        settings.regionUrl = $"{settings.server}/cn";
        settings.timeUrl1 = settings.timeUrl2 = $"{settings.server}/tm";
    }

    /// <summary>Returns the update server from the player's settings. A town isn't asked for updates, because they contain code.</summary>
    static string GetUpdateServer(string builtIn)
    {
        var url = KeyValueSettings.Get("updateUrl", "").TrimEnd('/', ' ');
        if (url.Length == 0)
            return builtIn;
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme != Uri.UriSchemeHttps && !address.IsLoopback)
            Log.UnexpectedError($"There are no updates, because \"updateUrl\" in settings.json doesn't begin with https://: {url}");
        return url;
    }

    /// <summary>
    /// Sets the analytics server: from the player's settings, or else from the built-in ones. If both are empty, the local server stores the events.
    /// </summary>
    static void ConfigureAnalytics()
    {
        var settings = BrimvaleSettings.Instance;
        settings.appID = KeyValueSettings.Get("AnalyticsApp", settings.appID);
        settings.appKey = KeyValueSettings.Get("AnalyticsKey", settings.appKey);
        settings.brimvaleUrlPrefix = KeyValueSettings.Get("AnalyticsTrack", settings.brimvaleUrlPrefix);
        settings.domesticActiveUrl = KeyValueSettings.Get("AnalyticsInstall", settings.domesticActiveUrl);
        if (settings.brimvaleUrlPrefix.Length > 0 || WebClient.Companion is not { } ours)
            return;
        (settings.appID, settings.appKey) = (Package.Name, ours.Secret.Text);
        settings.brimvaleUrlPrefix = $"{Companion.Address}/v2/track/";
        settings.domesticActiveUrl = $"{Companion.Address}/v2/install/";
    }

    static bool Start()
    {
        var program = Path.Combine(folder, "Casolet.Services.dll");
        if (!File.Exists(program))
            return false;
        WebClient.Companion = new Companion(program, "beside", "--content", Path.Combine(Application.StreamingAssetsPath, "server"),
            "--events", Path.Combine(Application.PersistentDataPath, "analytics.db"),
            "--community", Path.Combine(Application.PersistentDataPath, "community.db"));
        return true;
    }
}
