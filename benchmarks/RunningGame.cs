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
        Application.PersistentDataPath = Directory.CreateTempSubdirectory("casolet").FullName;
        global::Casolet.Engine.Assets.Source = BuiltContent.Load;
        Pages.FindTemplate = static name => BuiltContent.Load<Blueprint>($"Pages/{name}.page");
        FontChain.Default = BuiltContent.Load<FontChain>("Fonts/SourceHanSansSC-Bold SDF.asset")!;
        _ = Casolet.Interface;
        while (!Casolet.isReady)
            Stage.Step(1 / 60.0);
        // They would lie over what is measured.
        Architecture.Current.GetModel<GameModel>().GuideTypes = [.. Enum.GetValues<GuideType>()];
    }

    /// <summary>Seconds until the page may be used.</summary>
    public static double Open(PageNumber page)
    {
        var clock = Stopwatch.StartNew();
        LoadingScene.IsLoading = true;
        Pages.Load($"{page}");
        while (LoadingScene.IsLoading)
            Frame();
        var time = clock.Elapsed.TotalSeconds;
        for (var i = 0; i < 120; i++)
            Stage.Step(1 / 60.0);
        return time;
    }

    public static void Frame()
    {
        Stage.Step(1 / 60.0);
        Window.Draw();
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
        Console.WriteLine($"{name}: {time:0.000} ms a frame ({work.TotalMilliseconds:0.000} of all cores together), {allocated / (double)Frames:0.#} bytes allocated, {DrawList.CallCount} draw calls");
    }

    /// <summary>How even the frames are, at the pace in which players see them.</summary>
    /// <param name="change">Called before each frame, with its number.</param>
    public static void MeasureTimes(string name, int frames, Action<int> change)
    {
        var times = new double[frames];
        for (var i = 0; i < frames; i++)
        {
            var began = Stopwatch.GetTimestamp();
            change(i);
            Frame();
            times[i] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
            // Pictures are read beside the game, in the time that players would see go by.
            if (times[i] < FrameTime)
                Thread.Sleep(TimeSpan.FromMilliseconds(FrameTime - times[i]));
        }
        var worst = Array.IndexOf(times, times.Max());
        Array.Sort(times);
        Console.WriteLine($"{name}: {times.Average():0.0} ms a frame, {times[frames * 95 / 100]:0.0} at the 95th of 100, {times[^1]:0.0} at most (frame {worst})");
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
