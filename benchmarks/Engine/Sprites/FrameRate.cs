using System.Diagnostics;

namespace Casolet.Benchmarks.Engine.Sprites;

static class FrameRate
{
    public const double Warming = 1;
    public const double Measuring = 2;

    public static double Measure(Action frame)
    {
        for (var warm = Stopwatch.StartNew(); warm.Elapsed.TotalSeconds < Warming;)
            frame();
        var watch = Stopwatch.StartNew();
        var frames = 0;
        for (; watch.Elapsed.TotalSeconds < Measuring; frames++)
            frame();
        return frames / watch.Elapsed.TotalSeconds;
    }
}
