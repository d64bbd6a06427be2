using Casolet.Assets;
using Casolet.Engine;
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
        settings.privacyUrl = settings.server.Length > 0 ? $"{settings.server}/privacy" : PrivacyPage.AbsoluteUri;
        // A server that the settings name counts as the network. Ours doesn't: without it no update comes, but home is all there.
        if (settings.server.Length > 0)
            Reachability.ProbeUrl = $"{settings.server}/";
        else if (Start())
            settings.server = Companion.Address;
        else
            return;
        settings.probeUrl = $"{settings.server}/";
        settings.regionUrl = $"{settings.server}/cn";
        settings.timeUrl1 = settings.timeUrl2 = $"{settings.server}/time";
        Constants.UpdateServer = settings.server;
    }

    static bool Start()
    {
        var program = Path.Combine(folder, "Casolet.Services.dll");
        if (!File.Exists(program))
            return false;
        WebClient.Companion = new Companion(program, "beside", "--content", Path.Combine(Application.StreamingAssetsPath, "server"));
        return true;
    }
}
