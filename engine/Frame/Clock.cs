using System.Diagnostics;

namespace Casolet.Engine;

/// <summary>The frame's time. It stands still while an advert covers the game.</summary>
public static class Clock
{
    // After a stall the game goes on where it was instead of leaping.
    const double LongestStep = 0.1;

    static readonly long began = Stopwatch.GetTimestamp();

    /// <summary>Seconds since the last frame, scaled.</summary>
    public static float Delta { get; private set; }

    public static float UnscaledDelta { get; private set; }

    /// <summary>Game seconds since the start.</summary>
    public static double Time { get; private set; }

    /// <summary>Seconds since the last frame as the clock on the wall counts them, also while the game stands still.</summary>
    public static float RealDelta { get; private set; }

    public static double UnscaledTime { get; private set; }

    /// <summary>Seconds since the program started, also while it rests.</summary>
    public static double RealTime => Stopwatch.GetElapsedTime(began).TotalSeconds;

    public static int Frame { get; private set; }

    public static float Scale { get; set; } = 1;

    internal static void Advance(double seconds)
    {
        Frame++;
        RealDelta = (float)Math.Max(seconds, 0);
        var step = Math.Clamp(seconds, 0, LongestStep);
        UnscaledDelta = (float)step;
        UnscaledTime += step;
        Delta = (float)(step * Scale);
        Time += step * Scale;
    }
}
