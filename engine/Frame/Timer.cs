namespace Casolet.Engine;

/// <summary>A call that the timer will make, once or again and again.</summary>
public sealed class TimerTask : IDisposable
{
    internal TimerTask(Action call) => Call = call;

    internal Action Call { get; }
    internal double Due { get; set; }
    internal double Interval { get; init; } = -1;
    internal bool IsReal { get; init; }
    internal int EarliestFrame { get; init; }

    public bool IsCancelled { get; private set; }

    public void Cancel() => IsCancelled = true;

    void IDisposable.Dispose() => Cancel();
}

/// <summary>Calls for later. Follows game time unless told to follow real time.</summary>
public static class Timer
{
    static readonly List<TimerTask> tasks = [];

    public static TimerTask NextFrame(Action call) => Add(new TimerTask(call) { EarliestFrame = Clock.Frame + 1 });

    /// <summary>Also with a delay of 0 the call comes later, never inside this one.</summary>
    public static TimerTask After(double seconds, Action call, bool real = false) =>
        Add(new TimerTask(call) { IsReal = real, Due = Now(real) + seconds, EarliestFrame = Clock.Frame + 1 });

    /// <summary>The first call comes after one interval.</summary>
    public static TimerTask Every(double seconds, Action call, bool real = false) =>
        Add(new TimerTask(call) { IsReal = real, Due = Now(real) + seconds, Interval = seconds, EarliestFrame = Clock.Frame + 1 });

    /// <summary>Runs the actions in order, in each frame as many as begin within the budget, and at least one.</summary>
    public static Routine RunInSlices(IReadOnlyList<Action> actions, double secondsAFrame) =>
        Routines.Run(Slices(actions, secondsAFrame));

    internal static void Step()
    {
        var cancelled = false;
        for (int i = 0, count = tasks.Count; i < count; i++)
        {
            var task = tasks[i];
            if (!task.IsCancelled && Clock.Frame >= task.EarliestFrame && Now(task.IsReal) >= task.Due)
            {
                if (task.Interval < 0)
                    task.Cancel();
                else
                    // After a stall the missed calls are dropped, not made up for.
                    task.Due = Math.Max(task.Due + task.Interval, Now(task.IsReal));
                try
                {
                    task.Call();
                }
                catch (Exception problem)
                {
                    Log.Fault($"Timer, {task.Call.Method.DeclaringType?.Name}.{task.Call.Method.Name}", problem);
                }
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

    static double Now(bool real) => real ? Clock.RealTime : Clock.Time;

    static System.Collections.IEnumerator Slices(IReadOnlyList<Action> actions, double budget)
    {
        var end = Clock.RealTime + budget;
        foreach (var action in actions)
        {
            if (Clock.RealTime >= end)
            {
                yield return null;
                end = Clock.RealTime + budget;
            }
            Guard.Call($"Slice {action.Method.DeclaringType?.Name}.{action.Method.Name}", action);
        }
    }
}
