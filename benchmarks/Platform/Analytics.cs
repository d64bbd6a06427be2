/*
 * Measures the cost of tracking analytics events, then the sending of a backlog of saved files.
 * Run starts a local collector, points the settings at it and installs a Host that reports the SDK
 * as not ready. In that state it times single events, compares the memory use of frames with and
 * without the running system, and fills the folder with files. Only then does it switch the Host
 * to ready and step the game until the folder is empty.
 */
using System.Diagnostics;
using Casolet.Platform;

namespace Casolet.Benchmarks.Platform;

/// <summary>Measures how long the game takes to record an event, and how long it takes to send 2,000 saved files to a local collector.</summary>
sealed class Analytics : IBenchmark
{
    const int Events = 3_000, Files = 2_000;

    sealed class Placed : BrimvaleEvent
    {
        public Placed(params object?[] param) : base(param) => ActionName = "decor";
    }

    public void Run(string[] arguments)
    {
        Log.IsOn = false;
        var folder = Application.PersistentDataPath;
        var collector = WebClient.Companion = new Companion(Path.Combine(AppContext.BaseDirectory, "Casolet.Services.dll"),
            "beside", "--content", folder, "--events", Path.Combine(folder, "analytics.db"));
        var settings = BrimvaleSettings.Instance;
        (settings.appID, settings.appKey, settings.brimvaleUrlPrefix) = ("bench", collector.Secret.Text, $"{Companion.Address}/v2/track/");
        (settings.logEnable, settings.checkMainlandIp, settings.overrideSendDomesticActiveUser) = (false, false, true);
        var host = new Host();
        VTNative.Host = host;
        var all = BrimvaleEventParamCustomDelegate.Instance;
        all.SetDelegate("level", static () => 7);
        all.SetDelegate("scene", static () => "P003Casolet");
        all.SetDelegate("res_version", static () => "20261223053954");
        // The first call only warms up the code, and its result is dropped. The second is the
        // baseline, so it must come before the analytics system runs.
        FrameBytes();
        var without = FrameBytes();
        var system = Architecture.Current.GetSystem<BrimvaleSystem>();
        system.Run();

        for (var i = 0; i < 2000; i++)
            Track();
        var times = new double[Events];
        // Counts the allocations of this thread alone, so work done on a background thread does
        // not appear in the bytes per event.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Events; i++)
        {
            // Pause between events, as in the game, so that the background thread can work.
            Thread.Sleep(1);
            var began = Stopwatch.GetTimestamp();
            Track();
            times[i] = Stopwatch.GetElapsedTime(began).TotalMicroseconds;
        }
        var bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / Events;
        Array.Sort(times);
        Console.WriteLine($"one event: {times[Events / 2]:0.0} µs, 99 % below {times[Events * 99 / 100]:0.0} µs, {bytes} bytes allocated");

        Console.WriteLine($"a frame without an event: {FrameBytes() - without} bytes allocated");

        // Saves once before the first count, because Directory.GetFiles throws if the folder does
        // not exist.
        system.SaveMessageToDisk(true);
        while (Waiting() < Files)
        {
            for (var i = 0; i < 50; i++)
                Track();
            system.SaveMessageToDisk(true);
        }
        // Counted again, since a batch can take the number past the 2,000 that end the loop.
        var waiting = Waiting();
        host.IsReady = true;
        for (var began = Stopwatch.StartNew(); ; Thread.Sleep(5))
        {
            // Advances the game by the same 5 ms that the loop sleeps, so game time roughly
            // follows real time.
            Stage.Step(.005);
            if (Waiting() > 0)
                continue;
            Console.WriteLine($"{waiting} saved files sent in {began.Elapsed.TotalSeconds:0.0} s");
            break;
        }

        void Track() => system.Track(new Placed(17, 1, "Room1", "", "Chair", "103007", null));

        int Waiting() => Directory.GetFiles(Path.Combine(folder, "BVSaveData"), "*", SearchOption.AllDirectories).Length;
    }

    static long FrameBytes()
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++)
            Stage.Step(.016);
        // Integer division drops fractions: 900 bytes over the 1,000 steps give 0 per frame.
        return (GC.GetAllocatedBytesForCurrentThread() - before) / 1000;
    }

    sealed class Host : IPlatformServices
    {
        public bool IsReady { get; set; }

        public void Send(int action, string parameter) { }

        public void SendWithCallback(int action, int callbackTag, string parameter) { }

        public string Ask(int action, string parameter) =>
            action == VTNativeAction._ACTION_RETSTR_MAX_SDK_INITED ? IsReady ? "1" : "0"
            : action == VTNativeAction.ACTION_RETSTR_GET_IDFA_ORIGINAL ? "bench" : "";
    }
}
