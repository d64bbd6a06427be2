/*
 * Takes the running game through a fixed tour of pages and records what each change costs. Run
 * repeats the tour. GoTo requests a page and runs frames until six conditions have been met in
 * order, which splits the change into phases. RunFrame steps and draws one frame and adds its cost
 * to the field spent, which GoTo's local function Now combines with clock readings taken when the
 * change began. Totals collect in changes until Run prints their medians, while frames holds the
 * text lines of the current round.
 */
using System.Diagnostics;
using Casolet.App;
using Casolet.Assets;
using Casolet.Benchmarks.Rooms;
using Casolet.Core;
using Casolet.Friends;
using Casolet.State;

namespace Casolet.Benchmarks.Start;

/// <summary>
/// Measures page changes with the real loading page, for a player with six full rooms: from the tap to the first frame in which the new page can be
/// used. The first round isn't counted. Arguments: the number of rounds, "Phases" to print the parts of each change, and "Frames" to also print
/// slow frames. Compare processor time and frames if other programs are running, because they distort the total time. Runs on Linux.
/// </summary>
sealed unsafe partial class PageChanges : IBenchmark
{
    const double SlowFrameMilliseconds = 40;

    /// <summary>
    /// The key is the name that GoTo builds. A change that occurs twice in a round adds two costs:
    /// after three counted rounds, "P001Main to P002DressUp" has six.
    /// </summary>
    readonly Dictionary<string, List<Cost>> changes = [];
    readonly List<string> frames = [];
    /// <summary>
    /// RunFrame adds up only MainThread, Frames and LongestFrame here. The other values stay zero
    /// until Now fills them in.
    /// </summary>
    Cost spent;
    long start;

    /// <summary>Time in milliseconds: total, of the main thread's work, of all threads' work, and of blocking garbage collections.</summary>
    readonly record struct Cost(double Time, double MainThread, double AllThreads, double Pauses, int Frames, double LongestFrame, double Megabytes)
    {
        /// <summary>
        /// A maximum can't be subtracted, so the longest frame of the left operand is kept. That is
        /// right only because Phase resets it before taking its first reading.
        /// </summary>
        public static Cost operator -(Cost a, Cost b) => new(a.Time - b.Time, a.MainThread - b.MainThread, a.AllThreads - b.AllThreads,
            a.Pauses - b.Pauses, a.Frames - b.Frames, a.LongestFrame, a.Megabytes - b.Megabytes);

        public override string ToString() => $"{Time,6:0} ms, CPU {MainThread,5:0} ms on the main thread, {AllThreads,5:0} on all; "
            + $"GC pauses {Pauses,3:0} ms; {Frames,3} frames, longest {LongestFrame,4:0} ms; {Megabytes,4:0} MB allocated";
    }

    public void Run(string[] arguments)
    {
        // Words, zero and negative numbers all become 0 and are skipped, so the number may stand
        // before or after "Phases". Without a positive number, there are 3 rounds.
        var rounds = arguments.Select(static text => int.TryParse(text, out var number) ? number : 0).FirstOrDefault(static number => number > 0, 3);
        Window.Open(new WindowOptions("Page changes"));
        RunningGame.Start();
        Log.IsOn = false;
        Architecture.Current.GetSystem<LaunchSystem>().UsePackagedManifest();
        global::Casolet.Engine.Assets.Source = static (type, path) => AddressableHelper.LoadAssetAtPath(type, path);
        // Prevent popups and tutorials, which depend on the number of visits to the main page.
        Architecture.Current.GetModel<GameModel>().BackMainSceneCount = -1000;
        RunningGame.Open(PageNumber.P003Casolet);
        FurnishedHome.Furnish();
        RunningGame.PlayInRealTime(60);
        for (var round = 0; round <= rounds; round++)
        {
            // Round 0 only warms up, so 3 rounds mean four tours. Its costs are dropped here, but
            // its phases have already been printed if they were asked for.
            if (round == 1)
                changes.Clear();
            GoTo(PageNumber.P001Main);
            GoTo(PageNumber.P002DressUp);
            GoTo(PageNumber.P001Main);
            GoTo(PageNumber.P002DressUp);
            Architecture.Current.SendEvent<NeedSaveClothData>();
            LoadingScene.needSaveOnChangeScene = true;
            // The suffix gives this change its own median. Without it, it would be mixed with the
            // plain return from the same page above.
            GoTo(PageNumber.P001Main, " with a new outfit");
            GoTo(PageNumber.P003Casolet);
            GoTo(PageNumber.P001Main);
            Architecture.Current.SendCommand(new SetMatchTaskDataCommand(true, "1"));
            Architecture.Current.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_PetVolunteer));
            GoTo(PageNumber.P004MatchTask);
            GoTo(PageNumber.P001Main);
            GoTo(PageNumber.P005TownMap);
            GoTo(PageNumber.P001Main);
            GoTo(PageNumber.P006LikesVote);
            if (arguments.Contains("Phases") || arguments.Contains("Frames"))
                Array.ForEach([.. frames.Where(line => arguments.Contains("Frames") || !line.Contains("slow frame"))], Console.WriteLine);
            // The lines are collected even if nothing prints them, so they must be dropped after
            // each round.
            frames.Clear();
        }
        foreach (var (name, costs) in changes)
            Console.WriteLine($"{name,-45}{Median(costs)}");
        Console.WriteLine($"memory {Environment.WorkingSet >> 20} MB, at most {Process.GetCurrentProcess().PeakWorkingSet64 >> 20} MB");
    }

    /// <summary>
    /// Takes the median of each value separately, so one printed row can combine several changes.
    /// The list must not be empty. With six costs, index 3 picks the fourth smallest, without
    /// averaging the middle two.
    /// </summary>
    static Cost Median(List<Cost> all)
    {
        return new(Of(static one => one.Time), Of(static one => one.MainThread), Of(static one => one.AllThreads), Of(static one => one.Pauses),
            (int)Of(static one => one.Frames), Of(static one => one.LongestFrame), Of(static one => one.Megabytes));

        double Of(Func<Cost, double> value) => all.Select(value).Order().ElementAt(all.Count / 2);
    }

    void GoTo(PageNumber page, string how = "")
    {
        var old = Pages.Active.Name;
        var name = $"{old} to {page}{how}";
        frames.Add(name);
        (spent, start) = (default, Stopwatch.GetTimestamp());
        // These counters run from the start of the process, so Now subtracts these first readings
        // to get the share of this change.
        var (pauses, allocated, work) = (GC.GetTotalPauseDuration(), GC.GetTotalAllocatedBytes(), GetProcessorTime(ProcessClock));
        var (isBuilt, longestFrame) = (false, 0.0);
        // Listen before requesting the page, so that the event can't be missed.
        using var whenBuilt = Architecture.Current.RegisterEvent<PageBuiltEvent>(_ => isBuilt = true);
        LoadingScene.GotoScene($"{page}");
        // Pretend that a frame began a 60th of a second ago, which gives the first step a normal
        // length.
        var last = Clock.RealTime - 1 / 60.0;
        Phase("loading page shown", static () => LoadingScene.IsVisible);
        Phase("old page closed", () => !Pages.All.Any(one => one.Name == old));
        Phase("unused assets freed, new page loaded", () => Pages.Active.Name == $"{page}");
        Phase("new page built", () => isBuilt);
        Phase("new page started", static () => !LoadingScene.IsLoading);
        Phase("textures uploaded", static () => !LoadingScene.IsVisible);
        // By now, spent has only the longest frame of the last phase. The longest of all phases is
        // in the local variable.
        var all = Now() with { LongestFrame = longestFrame };
        frames.Add($"    {"total",-38}{all}");
        if (!changes.TryGetValue(name, out var costs))
            changes[name] = costs = [];
        costs.Add(all);
        // The cost is already stored, so this pause isn't part of any result.
        RunningGame.PlayInRealTime(90);

        // Runs frames until the condition is met. It is tested before each frame, so a phase that
        // is already over takes no frames. Slow frames add their lines during the loop and
        // therefore appear above the line of their phase.
        void Phase(string what, Func<bool> isDone)
        {
            spent = spent with { LongestFrame = 0 };
            var before = Now();
            while (!isDone())
                last = RunFrame(last);
            frames.Add($"    {what,-38}{Now() - before}");
            longestFrame = Math.Max(longestFrame, spent.LongestFrame);
        }

        Cost Now() => spent with
        {
            Time = Stopwatch.GetElapsedTime(start).TotalMilliseconds,
            AllThreads = GetProcessorTime(ProcessClock) - work,
            Pauses = (GC.GetTotalPauseDuration() - pauses).TotalMilliseconds,
            Megabytes = (GC.GetTotalAllocatedBytes() - allocated) / 1e6,
        };
    }

    /// <summary>
    /// Returns when this frame began, to be passed in as the start of the last one. Steps thus
    /// cover the full time between frames, including waiting: frames that begin at 10.00 s and
    /// 10.05 s give a step of 0.05 s.
    /// </summary>
    double RunFrame(double last)
    {
        var (began, work) = (Clock.RealTime, GetProcessorTime(ThreadClock));
        Stage.Step(began - last);
        var (stepped, stepWork) = (Clock.RealTime, GetProcessorTime(ThreadClock));
        var hasDrawn = Window.Draw();
        // Read the clocks before waiting for the next frame, so that idle time doesn't make a
        // frame look slow. It does count in the total time of the change.
        var (time, allWork) = ((Clock.RealTime - began) * 1000, GetProcessorTime(ThreadClock) - work);
        if (time > SlowFrameMilliseconds)
            frames.Add($"        slow frame: step {(stepped - began) * 1000:0} ms (CPU {stepWork - work:0}), "
                + $"draw {time - (stepped - began) * 1000:0} ms (CPU {allWork - (stepWork - work):0})");
        spent = spent with { MainThread = spent.MainThread + allWork, Frames = spent.Frames + 1, LongestFrame = Math.Max(spent.LongestFrame, time) };
        Stage.WaitForNextFrame(began, hasDrawn);
        return began;
    }

    // Values of clockid_t.
    const int ProcessClock = 2, ThreadClock = 3;

    /// <summary>Returns the processor time of the process or of the current thread, in milliseconds.</summary>
    static double GetProcessorTime(int clock)
    {
        // Two longs match the timespec of 64-bit Linux. For example, 2 s and 500,000,000 ns give
        // 2000 + 500 = 2500 ms.
        var time = stackalloc long[2];
        _ = clock_gettime(clock, time);
        return time[0] * 1000 + time[1] / 1e6;
    }

    /// <param name="time">Receives the seconds and the nanoseconds.</param>
    [System.Runtime.InteropServices.LibraryImport("libc")]
    private static partial int clock_gettime(int clock, long* time);
}
