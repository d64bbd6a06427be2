using System.Diagnostics;
using Casolet.App;
using Casolet.Core;
using Casolet.Gallery;
using Casolet.State;

namespace Casolet.Benchmarks;

/// <summary>Runs the game with the content that was built last, for a new player. No page is open at first.</summary>
static class RunningGame
{
    const int Frames = 600;
    const double FrameMilliseconds = 1000 / 60.0;

    public static void Start()
    {
        global::Casolet.Engine.Assets.Source = BuiltContent.Load;
        Pages.FindTemplate = static name => BuiltContent.Load<Blueprint>($"Pages/{name}.page");
        FontChain.Default = BuiltContent.Load<FontChain>("Fonts/SourceHanSansSC-Bold SDF.asset")!;
        _ = Casolet.Interface;
        while (!Casolet.isReady)
            Stage.Step(1 / 60.0);
        // Mark all tutorials as finished, because they would cover what is measured.
        Architecture.Current.GetModel<GameModel>().GuideTypes = [.. Enum.GetValues<GuideType>()];
    }

    /// <summary>
    /// Opens a page like <see cref="LoadingScene"/> and returns the seconds until it can be used. This includes releasing the old page's assets, and
    /// half a second in which the new page stays covered.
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
            RunPacedFrame(static () => { }, last);
            last = Stopwatch.GetElapsedTime(began).TotalSeconds;
        }
    }

    public static void Frame(double seconds = 1 / 60.0)
    {
        Stage.Step(seconds);
        Window.Draw();
    }

    /// <summary>Runs frames at the normal frame rate, as in the real program.</summary>
    /// <returns>The number of frames that were drawn.</returns>
    public static int PlayInRealTime(int frames)
    {
        var drawn = 0;
        for (var i = 0; i < frames; i++)
        {
            var began = Clock.RealTime;
            Stage.Step(1 / 60.0);
            var hasDrawn = Window.Draw();
            drawn += hasDrawn ? 1 : 0;
            Stage.WaitForNextFrame(began, hasDrawn);
        }
        return drawn;
    }

    /// <summary>Prints the average time, allocations and draw calls of a frame while something changes.</summary>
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
        Console.WriteLine($"{name}: {time:0.000} ms per frame ({work.TotalMilliseconds:0.000} of CPU time on all cores), "
            + $"{allocated / (double)Frames:0.#} bytes allocated per frame, {DrawList.CallCount} draw calls");
    }

    /// <summary>Prints how many frames allocate no memory. Only frames in which something new begins should allocate.</summary>
    public static void CountFramesWithoutAllocation()
    {
        var still = 0;
        for (var i = 0; i < Frames; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Frame();
            still += GC.GetAllocatedBytesForCurrentThread() == before ? 1 : 0;
        }
        Console.WriteLine($"no allocations in {still} of {Frames} frames");
    }

    /// <summary>Prints how evenly frames are timed, at the normal frame rate.</summary>
    /// <param name="change">Called before each frame, with its number.</param>
    public static void MeasureFrameTimes(string name, int frames, Action<int> change)
    {
        var times = new double[frames];
        for (var i = 0; i < frames; i++)
            times[i] = RunPacedFrame(() => change(i), 1 / 60.0);
        var worst = Array.IndexOf(times, times.Max());
        Array.Sort(times);
        Console.WriteLine($"{name}: {times.Average():0.0} ms per frame, {times[frames * 95 / 100]:0.0} at the 95th percentile, "
            + $"{times[^1]:0.0} at most (frame {worst})");
    }

    /// <summary>Runs a frame and waits for the rest of its time, in which background threads can load pictures.</summary>
    /// <returns>The time that the frame needed, in milliseconds.</returns>
    static double RunPacedFrame(Action change, double seconds)
    {
        var began = Stopwatch.GetTimestamp();
        change();
        Frame(seconds);
        var time = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        if (time < FrameMilliseconds)
            Thread.Sleep(TimeSpan.FromMilliseconds(FrameMilliseconds - time));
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
