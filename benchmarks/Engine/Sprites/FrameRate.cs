using System.Diagnostics;

namespace Casolet.Benchmarks.Engine.Sprites;

/// <summary>
/// Measures frames per second after a warm-up, and the processor time per frame on all cores, which hardly depends on other work on the machine.
/// </summary>
sealed class FrameRate
{
    // Long enough for .NET to optimize the code that runs in each frame, even if the machine is busy.
    const double WarmUpSeconds = 3;
    const int WarmUpFrames = 150;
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

    /// <summary>Counts a frame. Returns false after the last one, when the results have been printed.</summary>
    public bool Count()
    {
        var seconds = watch.Elapsed.TotalSeconds;
        frames++;
        if (began == default)
        {
            if (seconds > WarmUpSeconds && frames >= WarmUpFrames)
            {
                began = Environment.CpuUsage.TotalTime;
                frames = 0;
                watch.Restart();
            }
            return true;
        }
        if (seconds < Measuring)
            return true;
        var work = Environment.CpuUsage.TotalTime - began;
        Console.WriteLine($"{frames / seconds:0.0} frames per second, {work.TotalMilliseconds / frames:0.0} ms of CPU time per frame");
        return false;
    }
}
