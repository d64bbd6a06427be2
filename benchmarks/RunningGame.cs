using System.Diagnostics;
using Casolet.App;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Gallery;
using Casolet.State;

namespace Casolet.Benchmarks;

/// <summary>The game with the content that was built last and a new player. It begins without a page.</summary>
static class RunningGame
{
    const int Frames = 600;
    const double FrameTime = 1000 / 60.0;

    public static void Start()
    {
        global::Casolet.Engine.Assets.Source = BuiltContent.Load;
        Pages.FindTemplate = static name => BuiltContent.Load<Blueprint>($"Pages/{name}.page");
        FontChain.Default = BuiltContent.Load<FontChain>("Fonts/SourceHanSansSC-Bold SDF.asset")!;
        _ = Casolet.Interface;
        while (!Casolet.isReady)
            Stage.Step(1 / 60.0);
        // They would lie over what is measured.
        Architecture.Current.GetModel<GameModel>().GuideTypes = [.. Enum.GetValues<GuideType>()];
    }

    /// <summary>
    /// Seconds until the page may be used, on the way of <see cref="LoadingScene"/>: the old page goes with all that only it needed, and
    /// the new one stays covered for half a second.
    /// </summary>
    public static double Open(PageNumber page)
    {
        var clock = Stopwatch.StartNew();
        LoadingScene.IsLoading = true;
        var left = Pages.Unload(Pages.Active.Name);
        WaitUntil(() => left.IsDone);
        var freed = global::Casolet.Engine.Assets.ReleaseUnused();
        WaitUntil(() => freed.IsDone);
        Pages.Load($"{page}");
        WaitUntil(static () => !LoadingScene.IsLoading);
        var time = clock.Elapsed.TotalSeconds;
        for (var i = 0; i < 120; i++)
            Stage.Step(1 / 60.0);
        return time;
    }

    static void WaitUntil(Func<bool> isDone)
    {
        for (var last = 0.0; !isDone();)
        {
            var began = Stopwatch.GetTimestamp();
            PacedFrame(static () => { }, last);
            last = Stopwatch.GetElapsedTime(began).TotalSeconds;
        }
    }

    public static void Frame(double seconds = 1 / 60.0)
    {
        Stage.Step(seconds);
        Window.Draw();
    }

    /// <summary>Lets frames pass at their own pace, as in the running program.</summary>
    /// <returns>How many were drawn.</returns>
    public static int Pace(int frames)
    {
        var drawn = 0;
        for (var i = 0; i < frames; i++)
        {
            var began = Clock.RealTime;
            Stage.Step(1 / 60.0);
            var hasDrawn = Window.Draw();
            drawn += hasDrawn ? 1 : 0;
            Stage.Pace(began, hasDrawn);
        }
        return drawn;
    }

    /// <summary>What a frame costs while something goes on.</summary>
    /// <param name="change">Called before each frame, with its number.</param>
    public static void Measure(string name, Action<int> change)
    {
        Play(60, change);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var (watch, work) = (Stopwatch.StartNew(), Environment.CpuUsage.TotalTime);
        Play(Frames, change);
        var time = watch.Elapsed.TotalMilliseconds / Frames;
        work = (Environment.CpuUsage.TotalTime - work) / Frames;
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Console.WriteLine($"{name}: {time:0.000} ms a frame ({work.TotalMilliseconds:0.000} of all cores together), "
            + $"{allocated / (double)Frames:0.#} bytes allocated, {DrawList.CallCount} draw calls");
    }

    /// <summary>How many frames allocate nothing. Only who begins something else may.</summary>
    public static void CountStillFrames()
    {
        var still = 0;
        for (var i = 0; i < Frames; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Frame();
            still += GC.GetAllocatedBytesForCurrentThread() == before ? 1 : 0;
        }
        Console.WriteLine($"nothing is allocated in {still} of {Frames} frames");
    }

    /// <summary>How even the frames are, at the pace in which players see them.</summary>
    /// <param name="change">Called before each frame, with its number.</param>
    public static void MeasureTimes(string name, int frames, Action<int> change)
    {
        var times = new double[frames];
        for (var i = 0; i < frames; i++)
            times[i] = PacedFrame(() => change(i), 1 / 60.0);
        var worst = Array.IndexOf(times, times.Max());
        Array.Sort(times);
        Console.WriteLine($"{name}: {times.Average():0.0} ms a frame, {times[frames * 95 / 100]:0.0} at the 95th of 100, "
            + $"{times[^1]:0.0} at most (frame {worst})");
    }

    /// <summary>Pictures are read beside the game, in the time that players would see go by.</summary>
    /// <returns>Milliseconds of work.</returns>
    static double PacedFrame(Action change, double seconds)
    {
        var began = Stopwatch.GetTimestamp();
        change();
        Frame(seconds);
        var time = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        if (time < FrameTime)
            Thread.Sleep(TimeSpan.FromMilliseconds(FrameTime - time));
        return time;
    }

    static void Play(int frames, Action<int> change)
    {
        for (var i = 0; i < frames; i++)
        {
            change(i);
            Frame();
        }
    }
}
