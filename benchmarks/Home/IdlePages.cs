using System.Diagnostics;
using Casolet.App;
using Casolet.Core;

namespace Casolet.Benchmarks.Home;

/// <summary>
/// Measures pages on which hardly anything moves: how many frames are drawn, and how much of a processor core they need, at the normal frame rate.
/// </summary>
sealed class IdlePages : IBenchmark
{
    const int Frames = 600;

    public void Run(string[] arguments)
    {
        Window.Open(new WindowOptions("Still pages"));
        RunningGame.Start();
        RunningGame.Open(PageNumber.P001Main);
        Measure("home, with people walking");
        CommunityView.Open(source: 1);
        Measure("the phone, opened at home");
        RunningGame.Open(PageNumber.P006LikesVote);
        Measure("the contests");
        RunningGame.Open(PageNumber.P002DressUp);
        Measure("the wardrobe");
    }

    static void Measure(string name)
    {
        RunningGame.PlayInRealTime(300);
        var (work, clock) = (Environment.CpuUsage.TotalTime, Stopwatch.StartNew());
        var drawn = RunningGame.PlayInRealTime(Frames);
        var busy = (Environment.CpuUsage.TotalTime - work) / clock.Elapsed;
        Console.WriteLine($"{name}: {drawn} of {Frames} frames drawn, {busy * 100:0.0} % of a core");
    }
}
