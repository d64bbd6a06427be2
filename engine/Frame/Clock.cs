using System.Diagnostics;

namespace Casolet.Engine;

/// <summary>Time values, updated once per frame. A <see cref="Scale"/> of 0 stops the game time, for example during an advert.</summary>
public static class Clock
{
    // Longest time that one frame can add to the game time, in seconds. Prevents animations from jumping after a stall.
    const double MaxStepSeconds = 0.1;

    static readonly long began = Stopwatch.GetTimestamp();

    /// <summary>Game time since the last frame, in seconds.</summary>
    public static float Delta { get; private set; }

    public static float UnscaledDelta { get; private set; }

    /// <summary>Game time since the start, in seconds.</summary>
    public static double Time { get; private set; }

    /// <summary>Real time since the last frame, in seconds. Ignores <see cref="Scale"/> and isn't shortened after a stall.</summary>
    public static float RealDelta { get; private set; }

    public static double UnscaledTime { get; private set; }

    /// <summary>Real time since the program started, in seconds. Increases continuously, not once per frame.</summary>
    public static double RealTime => Stopwatch.GetElapsedTime(began).TotalSeconds;

    public static int Frame { get; private set; }

    public static float Scale { get; set; } = 1;

    internal static void Advance(double seconds)
    {
        Frame++;
        RealDelta = (float)Math.Max(seconds, 0);
        var step = Math.Clamp(seconds, 0, MaxStepSeconds);
        UnscaledDelta = (float)step;
        UnscaledTime += step;
        Delta = (float)(step * Scale);
        Time += step * Scale;
    }
}
