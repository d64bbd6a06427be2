using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Casolet.Assets;
using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.Program;

/// <summary>The servers that the game asks. While the settings name none, a small one of our own runs beside the game and ends with it.</summary>
static class LocalServices
{
    public static void Connect()
    {
        var settings = NetworkSettings.Instance;
        if (settings.server.Length == 0)
            settings.server = Start() ?? "";
        if (settings.server.Length == 0)
            return;
        settings.probeUrl = $"{settings.server}/";
        settings.regionUrl = $"{settings.server}/cn";
        settings.timeUrl1 = settings.timeUrl2 = $"{settings.server}/time";
        settings.privacyUrl = $"{settings.server}/privacy";
        Constants.UpdateServer = settings.server;
        Reachability.ProbeUrl = settings.probeUrl;
        // A developer's setting, to see how the game bears it.
        Reachability.IsCutOff = KeyValueSettings.Get("NetworkCutOff", 0) == 1;
    }

    /// <summary>Its address; none when it isn't there or can't start. Requests wait until it listens.</summary>
    static string? Start()
    {
        var program = Path.Combine(AppContext.BaseDirectory, "services", "Casolet.Services.dll");
        if (!File.Exists(program))
            return null;
        var address = $"http://127.0.0.1:{FreePort()}";
        return Run(program, address) ? address : null;
    }

    static bool Run(string program, string address)
    {
        var start = new ProcessStartInfo("dotnet", [program, address, Path.Combine(Application.StreamingAssetsPath, "server")])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            WorkingDirectory = Path.GetDirectoryName(program),
        };
        try
        {
            var running = Process.Start(start)!;
            var ready = running.StandardOutput.ReadLineAsync();
            Engine.WebRequest.WaitFor(address, ready);
            // One that has worked once and has gone is started again: the player would wait for it in vain.
            running.Exited += (_, _) =>
            {
                if (ready.Result != null && !Stage.IsQuitting)
                    Run(program, address);
            };
            running.EnableRaisingEvents = true;
            return true;
        }
        catch (System.ComponentModel.Win32Exception problem)
        {
            Log.Error($"The services can't start: {problem.Message}");
            return false;
        }
    }

    static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }
}
