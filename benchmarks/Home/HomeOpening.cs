using System.Diagnostics;
using Casolet.App;
using Casolet.Benchmarks.Rooms;
using Casolet.Core;
using Casolet.State;

namespace Casolet.Benchmarks.Home;

/// <summary>
/// Measures how long the main page takes to open after decorating, with six full rooms and all textures. The first round is the slowest. Arguments:
/// the number of rounds, the size of the window, such as 607x1080, "New" for the home of a new player, and "Frames" to print the slow frames of each
/// round.
/// </summary>
sealed class HomeOpening : IBenchmark
{
    const double SlowFrameMilliseconds = 5;

    readonly List<string> frames = [];

    public void Run(string[] arguments)
    {
        var rounds = arguments.Select(static text => int.TryParse(text, out var number) ? number : 0).FirstOrDefault(static number => number > 0, 5);
        var size = arguments.FirstOrDefault(static text => text.Contains('x'), "540x960").Split('x');
        Window.Open(new WindowOptions("Home opening", int.Parse(size[0]), int.Parse(size[1])));
        RunningGame.Start();
        Log.IsOn = false;
        // Prevent popups and tutorials, which depend on the number of visits to the main page.
        Architecture.Current.GetModel<GameModel>().BackMainSceneCount = -1000;
        RunningGame.Open(PageNumber.P003Casolet);
        if (!arguments.Contains("New"))
            FurnishedHome.Furnish();
        RunningGame.PlayInRealTime(60);
        var times = new List<double>();
        for (var round = 0; round < rounds; round++)
        {
            times.Add(GoTo(PageNumber.P001Main));
            if (arguments.Contains("Frames"))
                frames.ForEach(Console.WriteLine);
            GoTo(PageNumber.P003Casolet);
        }
        times.Sort();
        Console.WriteLine($"home opens in {times[rounds / 2]:0.00} s ({times[0]:0.00} to {times[^1]:0.00}); "
            + $"memory {Environment.WorkingSet >> 20} MB, at most {Process.GetCurrentProcess().PeakWorkingSet64 >> 20} MB, "
            + $"{Environment.CpuUsage.TotalTime.TotalSeconds:0} s of CPU time");
    }

    /// <summary>Changes the page like <see cref="LoadingScene"/>. Returns the seconds until the new page is shown with all its textures.</summary>
    double GoTo(PageNumber page)
    {
        frames.Clear();
        var clock = Stopwatch.StartNew();
        LoadingScene.IsLoading = true;
        var cover = CreateCover();
        using var whenBuilt = Architecture.Current.RegisterEvent<PageBuiltEvent>(static _ =>
            Uploads.MaxTimePerFrame = LoadingScene.MaxUploadTimePerFrame);
        var left = Pages.Unload(Pages.Active.Name);
        WaitUntil("old page closed", clock, () => left.IsDone);
        var freed = global::Casolet.Engine.Assets.ReleaseUnused();
        WaitUntil("unused assets freed", clock, () => freed.IsDone);
        var opened = Pages.Load($"{page}");
        WaitUntil("new page loaded", clock, () => opened.IsDone);
        WaitUntil("new page started", clock, static () => !LoadingScene.IsLoading);
        RunFrame(clock, Clock.RealTime - 1 / 60.0);
        WaitUntil("textures uploaded", clock, static () => Uploads.AreDone);
        Uploads.MaxTimePerFrame = TimeSpan.MaxValue;
        cover.DestroyNow();
        RunFrame(clock, Clock.RealTime - 1 / 60.0);
        frames.Add($"{clock.ElapsedMilliseconds,5} ms: new page shown");
        var time = clock.Elapsed.TotalSeconds;
        RunningGame.PlayInRealTime(60);
        return time;
    }

    // Creates an object that hides the pages, as the loading page does.
    static StageObject CreateCover()
    {
        const int layer = 2;
        var cover = new StageObject("Cover") { ViewLayer = layer };
        (cover.Add<Camera>().ViewLayers, cover.Get<Camera>()!.Depth) = (1u << layer, 50);
        cover.Add<SpriteRenderer>().IsOccluder = true;
        cover.KeepAcrossPages();
        return cover;
    }

    void WaitUntil(string phase, Stopwatch clock, Func<bool> isDone)
    {
        for (var last = Clock.RealTime; !isDone();)
            last = RunFrame(clock, last);
        frames.Add($"{clock.ElapsedMilliseconds,5} ms: {phase}");
    }

    double RunFrame(Stopwatch clock, double last)
    {
        var began = Clock.RealTime;
        Stage.Step(began - last);
        var stepped = Clock.RealTime;
        var hasDrawn = Window.Draw();
        var drawn = Clock.RealTime;
        if ((drawn - began) * 1000 > SlowFrameMilliseconds)
            frames.Add($"{clock.ElapsedMilliseconds,5} ms: step {(stepped - began) * 1000:0}, draw {(drawn - stepped) * 1000:0}");
        Stage.WaitForNextFrame(began, hasDrawn);
        return began;
    }
}
