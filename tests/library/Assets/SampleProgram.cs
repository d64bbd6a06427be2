using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using Casolet.Assets;
using Casolet.Base;
using Casolet.Engine.Tests.Modules;
using Casolet.Platform;
using WebRequest = Casolet.Engine.WebRequest;

namespace Casolet.Library.Tests.Assets;

/// <summary>A small program for tests, with a player's data folder and a local update server.</summary>
sealed class SampleProgram : IDisposable
{
    const string Settings = "AddressableSettings { mode=PrivateServer bundleId=sample platform=desktop channel=test "
        + """prefixPath="Assets/Sample" lastEditorBuildVersion="0001" }""";

    static int samples;

    readonly string originalStreamingAssetsPath = Application.StreamingAssetsPath;
    readonly string originalCachePath = Application.CachePath;
    readonly string originalModulesFolder = GameModules.PackagedFolder;
    readonly int originalTimeout = Constants.Timeout;
    readonly Process services;

    public SampleProgram()
    {
        Application.StreamingAssetsPath = GameModules.PackagedFolder = Folder;
        Application.CachePath = Player["cache"];
        AddressableSettings.Instance = (AddressableSettings)DataAsset.Parse("", Settings);
        var packaged = SampleModule.Compile(Module, "packaged");
        Write($"{Module}.dll", packaged);
        Write($"dhedlls/{Module}.mv.bytes", ModuleIdentity.Of(packaged).ToBytes());
        Write("dhedlls/manifest.json", JsonSerializer.SerializeToUtf8Bytes(new { dheAssemblyNames = new[] { Module } }));
        Write("resources/AddressableSettings.asset", System.Text.Encoding.UTF8.GetBytes(Settings));
        new SampleContent("0001").WithText("old").WithGameDll(Module, packaged).WriteToStreamingAssets(Folder);
        services = StartServices();
        Address = services.StandardOutput.ReadLine()!;
        UseServer(Address);
    }

    public TestFolder Player { get; } = new();

    public string Folder { get; } = Directory.CreateTempSubdirectory("program").FullName;

    public string Server { get; } = Directory.CreateTempSubdirectory("server").FullName;

    public string Address { get; }

    public static string ServicesProgramPath => Path.GetFullPath(Path.Combine(AppContext.BaseDirectory,
        "../../Casolet.Services", Path.GetFileName(AppContext.BaseDirectory.TrimEnd('/', '\\')), "Casolet.Services.dll"));

    /// <summary>Name of the program's DLL. Each test needs a new name, because a process can't load the same DLL twice.</summary>
    public string Module { get; } = $"Sample{Interlocked.Increment(ref samples)}";

    public static int FindFreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    public static void UseServer(string address)
    {
        NetworkSettings.Instance.probeUrl = $"{address}/";
        Constants.UpdateServer = address;
    }

    /// <summary>Simulates a restart of the program, and waits until the program has started or failed to start.</summary>
    /// <param name="frameSeconds">Game time that passes in each frame. 0 prevents timeouts that are measured in game time.</param>
    public Launch Start(double frameSeconds = .1)
    {
        Architecture.Reset();
        // Otherwise, a previous launch that hasn't ended would continue and end this one early.
        Coroutines.StopUnowned();
        foreach (var name in SampleContent.Bundles)
            if (AssetBundleUtility.TryGetInfoByNameInMemory(name, out var kept))
                kept!.AssetBundle.Unload();
        var launch = new Launch();
        Architecture.Current.GetSystem<LaunchSystem>().Launch(hotUpdate: true, autoStart: true, forceUpdateCheck: false);
        launch.Wait(frameSeconds);
        return launch;
    }

    /// <summary>Starts the program in a separate process, and kills it after the given number of changes on the disk.</summary>
    /// <returns>False if the process was killed during the launch.</returns>
    public bool StartAndKill(string player, int changes) => CrashTestProcess.Run("launch", player, Folder, changes, Address).HasEnded;

    public void Dispose()
    {
        services.Kill();
        services.WaitForExit();
        Architecture.Reset();
        AddressableSettings.Instance = null;
        AddressableHelper.requireSpace = null;
        Constants.RemoteDomains = null;
        (Constants.Timeout, WebRequest.AreTimeoutsDisabled) = (originalTimeout, true);
        DiskUtility.SimulationAvailableSpace = null;
        (Application.StreamingAssetsPath, Application.CachePath, GameModules.PackagedFolder) =
            (originalStreamingAssetsPath, originalCachePath, originalModulesFolder);
        Player.Dispose();
        Directory.Delete(Folder, recursive: true);
        Directory.Delete(Server, recursive: true);
    }

    void Write(string name, byte[] bytes)
    {
        var path = Path.Combine(Folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }

    Process StartServices()
    {
        string[] words = [ServicesProgramPath, "--urls", "http://127.0.0.1:0", "--content", Server];
        return Process.Start(new ProcessStartInfo("dotnet", words) { RedirectStandardOutput = true })!;
    }
}

/// <summary>Follows a launch of the program until it has succeeded or failed.</summary>
sealed class Launch
{
    // A limit in frames, because these take longer on a busy computer.
    // If a launch doesn't end, the following ones wait only briefly, so that a complete test run doesn't take hours.
    static int maxFrames = 60_000;

    bool hasEnded;

    public Launch()
    {
        Architecture.Current.RegisterEvent<LaunchEvents.FailedEvent>(e => (Failure, Retry, hasEnded) = (e.errorCode, e.retryAction, true));
        Architecture.Current.RegisterEvent<LaunchEvents.SucceedEvent>(e => hasEnded |= e.step == LaunchEvents.Step.Start);
        Architecture.Current.RegisterEvent<LaunchEvents.ProgressEvent>(e => Progress.Add((e.step, e.progress)));
    }

    public List<(LaunchEvents.Step, float)> Progress { get; } = [];

    public EErrorCode Failure { get; private set; }

    public Action? Retry { get; private set; }

    /// <summary>The sample text of the installed content, which differs in each version. Null if the launch has failed.</summary>
    public string? InstalledContentVersion => Failure != EErrorCode.None ? null : AddressableHelper.LoadAssetAtPath<TextAsset>("Hello.txt")?.Text;

    public void RetryLaunch()
    {
        var retry = Retry!;
        (Failure, Retry, hasEnded) = (EErrorCode.None, null, false);
        retry();
        Wait();
    }

    public void Wait(double frameSeconds = .1)
    {
        for (var frame = 0; !hasEnded; frame++, Thread.Sleep(1))
        {
            if (frame == maxFrames)
            {
                maxFrames = 5_000;
                Assert.Fail("The launch doesn't end.");
            }
            Stage.Step(frameSeconds);
        }
    }
}
