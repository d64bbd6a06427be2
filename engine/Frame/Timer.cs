namespace Casolet.Engine;

/// <summary>A call scheduled with <see cref="Timer"/>. Disposing it cancels the call.</summary>
public sealed class TimerTask(Action call) : IDisposable
{
    internal Action Call => call;
    internal double DueTime { get; set; }
    internal double Interval { get; init; } = -1;
    internal bool UsesRealTime { get; init; }
    internal int EarliestFrame { get; init; }

    public bool IsCancelled { get; private set; }

    public void Cancel() => IsCancelled = true;

    void IDisposable.Dispose() => Cancel();
}

/// <summary>Schedules calls. Delays are in game time, or in real time if <c>useRealTime</c> is true.</summary>
public static class Timer
{
    static readonly List<TimerTask> tasks = [];

    public static TimerTask RunInNextFrame(Action call) => Add(new TimerTask(call) { EarliestFrame = Clock.Frame + 1 });

    /// <summary>Schedules a single call. It is made in the next frame at the earliest, even if the delay is 0.</summary>
    public static TimerTask After(double seconds, Action call) =>
        Add(new TimerTask(call) { DueTime = Clock.Time + seconds, EarliestFrame = Clock.Frame + 1 });

    /// <summary>Schedules repeated calls. The first one is made after one interval.</summary>
    public static TimerTask Every(double seconds, Action call, bool useRealTime = false) =>
        Add(new TimerTask(call)
        {
            UsesRealTime = useRealTime,
            DueTime = Now(useRealTime) + seconds,
            Interval = seconds,
            EarliestFrame = Clock.Frame + 1,
        });

    /// <summary>Runs the actions in order, spread over several frames. Each frame spends about <paramref name="secondsPerFrame"/> on them.</summary>
    public static Routine RunInSlices(IReadOnlyList<Action> actions, double secondsPerFrame) =>
        Coroutines.Run(RunSlices(actions, secondsPerFrame));

    internal static void Step()
    {
        var cancelled = false;
        for (int i = 0, count = tasks.Count; i < count; i++)
        {
            var task = tasks[i];
            if (!task.IsCancelled && Clock.Frame >= task.EarliestFrame && Now(task.UsesRealTime) >= task.DueTime)
            {
                if (task.Interval < 0)
                    task.Cancel();
                else
                    // Skip the calls that were missed during a stall.
                    task.DueTime = Math.Max(task.DueTime + task.Interval, Now(task.UsesRealTime));
                ExceptionGuard.Call(nameof(Timer), task.Call);
            }
            cancelled |= task.IsCancelled;
        }
        if (cancelled)
            tasks.RemoveAll(static task => task.IsCancelled);
    }

    static TimerTask Add(TimerTask task)
    {
        tasks.Add(task);
        return task;
    }

    static double Now(bool useRealTime) => useRealTime ? Clock.RealTime : Clock.Time;

    static System.Collections.IEnumerator RunSlices(IReadOnlyList<Action> actions, double budget)
    {
        var end = Clock.RealTime + budget;
        foreach (var action in actions)
        {
            if (Clock.RealTime >= end)
            {
                yield return null;
                end = Clock.RealTime + budget;
            }
            ExceptionGuard.Call($"Slice {action.Method.DeclaringType?.Name}.{action.Method.Name}", action);
        }
    }
}
