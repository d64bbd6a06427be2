using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using System.Security.Cryptography;
using System.Text.Json;
using Casolet.Assets;
using Casolet.Engine;
using Casolet.Platform;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Xunit;

namespace Casolet.Library.Tests.Assets;

/// <summary>Launches with updates from the real server.</summary>
public sealed class UpdateTests : IDisposable
{
    static int samples;

    readonly TestFolder player = new();
    readonly string program = Directory.CreateTempSubdirectory("program").FullName;
    readonly string server = Directory.CreateTempSubdirectory("server").FullName;
    readonly string streamingBefore = Application.StreamingAssetsPath;
    readonly string cacheBefore = Application.CachePath;
    readonly string modulesBefore = GameModules.PackagedFolder;
    // A module can be loaded once in a process.
    readonly string module = $"Sample{Interlocked.Increment(ref samples)}";
    readonly Process services;

    public UpdateTests()
    {
        Application.StreamingAssetsPath = program;
        Application.CachePath = player["cache"];
        GameModules.PackagedFolder = program;
        AddressableSettings.Instance = new() { mode = EMode.PrivateServer, bundleId = "sample", platform = "desktop", channel = "test", prefixPath = "Assets/Sample", lastEditorBuildVersion = "0001" };
        var packaged = Compile("packaged");
        File.WriteAllBytes(Path.Combine(program, module + ".dll"), packaged);
        Directory.CreateDirectory(Path.Combine(program, "dhedlls"));
        File.WriteAllText(Path.Combine(program, "dhedlls", "manifest.json"), $$"""{"dheAssemblyNames":["{{module}}"]}""");
        File.WriteAllBytes(Path.Combine(program, "dhedlls", module + ".mv.bytes"), Identify(packaged));
        new SampleContent("0001").WithText("old").PutIntoProgram(program);
        services = StartServices();
    }

    public void Dispose()
    {
        services.StandardInput.Close();
        services.WaitForExit();
        Architecture.Reset();
        AddressableSettings.Instance = null;
        (Application.StreamingAssetsPath, Application.CachePath, GameModules.PackagedFolder) = (streamingBefore, cacheBefore, modulesBefore);
        player.Dispose();
        Directory.Delete(program, recursive: true);
        Directory.Delete(server, recursive: true);
    }

    [Fact]
    public void A_newer_version_arrives_by_itself_and_stays_without_a_server()
    {
        Assert.Equal("old", Launch().Hello);
        new SampleContent("0002").WithText("new").PutOnServer(server);
        Assert.Equal("new", Launch().Hello);
        NetworkSettings.Instance.probeUrl = "http://127.0.0.1:1/";
        Assert.Equal("new", Launch().Hello);
    }

    [Fact]
    public void A_download_that_ends_too_early_can_be_tried_again_and_goes_on()
    {
        var folder = new SampleContent("0002").WithText(new string('n', 100_000)).PutOnServer(server);
        var bundle = Directory.GetFiles(folder, "texts_*").Single();
        var whole = File.ReadAllBytes(bundle);
        File.WriteAllBytes(bundle, whole[..60_000]);
        var launch = Launch();
        Assert.Equal((EErrorCode.NetProblem, true), (launch.Failure, launch.Retry != null));
        File.WriteAllBytes(bundle, whole);
        launch.Again();
        Assert.Equal(100_000, launch.Hello?.Length);
    }

    [Fact]
    public void Other_code_runs_only_if_it_is_what_the_server_has_announced()
    {
        var code = Compile("replaced");
        var identity = Identify(code);
        var folder = new SampleContent("0002").WithText("new")
            .With("[dheassemblies]_assets", ($"Assets/Game/DHAOs/{module}.dll.bytes", code), ($"Assets/Game/DHAOs/{module}.mv.bytes", identity)).PutOnServer(server);
        Announce(folder, code[..^1], identity);
        Assert.Equal(EErrorCode.DHEUpdateDataLoadFailed, Launch().Failure);
        Assert.Null(AppContext.GetData(module));
        Announce(folder, code, identity);
        Assert.Equal("new", Launch().Hello);
        Assert.Equal("replaced", AppContext.GetData(module));
    }

    void Announce(string folder, byte[] code, byte[] identity) => File.WriteAllText(Path.Combine(folder, "modules.json"), JsonSerializer.Serialize(new Dictionary<string, string>
    {
        [module + ".dll.bytes"] = Convert.ToHexString(SHA256.HashData(code)),
        [module + ".mv.bytes"] = Convert.ToHexString(SHA256.HashData(identity)),
    }));

    static Run Launch()
    {
        Architecture.Reset();
        var run = new Run();
        Architecture.Current.GetSystem<LaunchSystem>().Launch(hotUpdate: true, autoStart: true, forceUpdateCheck: false);
        run.Wait();
        return run;
    }

    /// <summary>A start of the program, from its first frame until the game could begin or can't.</summary>
    sealed class Run
    {
        bool isOver;

        public Run()
        {
            Architecture.Current.RegisterEvent<LaunchEvents.FailedEvent>(e => (Failure, Retry, isOver) = (e.errorCode, e.retryAction, true));
            Architecture.Current.RegisterEvent<LaunchEvents.SucceedEvent>(e => isOver |= e.step == LaunchEvents.Step.Start);
        }

        public EErrorCode Failure { get; private set; }

        public Action? Retry { get; private set; }

        public string? Hello => AddressableHelper.LoadAssetAtPath<TextAsset>("Hello.txt")?.Text;

        public void Again()
        {
            (Failure, isOver) = (EErrorCode.None, false);
            Retry!();
            Wait();
        }

        public void Wait()
        {
            for (var began = Stopwatch.StartNew(); !isOver; Thread.Sleep(1))
            {
                Assert.True(began.Elapsed.TotalSeconds < 30, "the launch doesn't end");
                Stage.Step(.01);
            }
        }
    }

    Process StartServices()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var address = $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}";
        listener.Stop();
        var file = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../Casolet.Services", Path.GetFileName(AppContext.BaseDirectory.TrimEnd('/', '\\')), "Casolet.Services.dll"));
        var started = Process.Start(new ProcessStartInfo("dotnet", [file, address, server]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        Assert.Equal("ready", started.StandardOutput.ReadLine());
        NetworkSettings.Instance.probeUrl = $"{address}/";
        Constants.UpdateServer = address;
        return started;
    }

    byte[] Compile(string says)
    {
        var code = $$"""
            static class Start
            {
                [System.Runtime.CompilerServices.ModuleInitializer]
                internal static void Run() => System.AppContext.SetData("{{module}}", "{{says}}");
            }
            """;
        var file = new MemoryStream();
        var result = CSharpCompilation.Create(module, [CSharpSyntaxTree.ParseText(code)],
            [MetadataReference.CreateFromFile(typeof(object).Assembly.Location), MetadataReference.CreateFromFile(Assembly.Load("System.Runtime").Location)],
            new(OutputKind.DynamicallyLinkedLibrary)).Emit(file);
        Assert.True(result.Success, string.Join('\n', result.Diagnostics));
        return file.ToArray();
    }

    static byte[] Identify(byte[] code) => ModuleIdentity.Of(code, Application.EngineVersion).ToBytes();
}
