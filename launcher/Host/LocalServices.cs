using Casolet.Assets;
using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.Program;

/// <summary>The servers that the game asks. While the settings name none, a small one of our own runs beside the game.</summary>
static class LocalServices
{
    public static void Connect()
    {
        // A developer's setting, to see how the game bears it.
        Reachability.IsCutOff = KeyValueSettings.Get("NetworkCutOff", 0) == 1;
        var settings = NetworkSettings.Instance;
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
        settings.privacyUrl = $"{settings.server}/privacy";
        Constants.UpdateServer = settings.server;
    }

    static bool Start()
    {
        var program = Path.Combine(AppContext.BaseDirectory, "services", "Casolet.Services.dll");
        if (!File.Exists(program))
            return false;
        WebClient.Companion = new Companion(program, "beside", "--content", Path.Combine(Application.StreamingAssetsPath, "server"));
        return true;
    }
}
