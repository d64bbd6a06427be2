using Casolet.Assets;
using Casolet.Engine;
using Casolet.Launcher;
using Casolet.Platform;

namespace Casolet.Program;

/// <summary>The servers that the game asks. While the settings name none, a small one of our own runs beside the game.</summary>
static class LocalServices
{
    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "services");

    /// <summary>The one page of ours that needs no server.</summary>
    public static Uri PrivacyPage { get; } = new(Path.Combine(folder, "privacy.html"));

    public static void Connect()
    {
        // A developer's setting, to see how the game bears it.
        Reachability.IsCutOff = KeyValueSettings.Get("NetworkCutOff", 0) == 1;
        var settings = NetworkSettings.Instance;
        settings.communityUrl = KeyValueSettings.Get("communityUrl", settings.communityUrl).TrimEnd('/');
        settings.privacyUrl = settings.server.Length > 0 ? $"{settings.server}/privacy" : PrivacyPage.AbsoluteUri;
        // A server that the settings name counts as the network. Ours doesn't: without it no update comes, but home is all there.
        if (settings.server.Length > 0)
            Reachability.ProbeUrl = $"{settings.server}/";
        // Who is updated by others may still live in a town of their own.
        if ((settings.server.Length == 0 || settings.communityUrl.Length == 0) && Start() && settings.server.Length == 0)
            settings.server = Companion.Address;
        ConfigureAnalytics();
        if (settings.server.Length == 0)
            return;
        settings.probeUrl = $"{settings.server}/";
        settings.regionUrl = $"{settings.server}/cn";
        settings.timeUrl1 = settings.timeUrl2 = $"{settings.server}/time";
        Constants.UpdateServer = settings.server;
    }

    /// <summary>What stands in the player's settings goes first, then what was built in. Else events stay on this computer.</summary>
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
