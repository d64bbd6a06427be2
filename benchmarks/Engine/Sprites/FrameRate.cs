using System.Diagnostics;

namespace Casolet.Benchmarks.Engine.Sprites;

/// <summary>
/// Frames a second after a while of warming up, and the processor time of a frame on all cores,
/// which other work on the machine hardly touches.
/// </summary>
sealed class FrameRate
{
    const double Warming = 1;
    const double Measuring = 2;

    readonly Stopwatch watch = Stopwatch.StartNew();
    TimeSpan began;
    int frames;

    public static void Measure(Action frame)
    {
        var rate = new FrameRate();
        do
            frame();
        while (rate.Count());
    }

    /// <summary>Counts a frame; false after the last, when the figures have been told.</summary>
    public bool Count()
    {
        var seconds = watch.Elapsed.TotalSeconds;
        if (began == default)
        {
            if (seconds > Warming)
            {
                began = Environment.CpuUsage.TotalTime;
                watch.Restart();
            }
            return true;
        }
        frames++;
        if (seconds < Measuring)
            return true;
        var work = Environment.CpuUsage.TotalTime - began;
        Console.WriteLine($"{frames / seconds:0.0} frames a second, {work.TotalMilliseconds / frames:0.0} ms of processor time each");
        return false;
    }
}
