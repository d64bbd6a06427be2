using System.Collections;

namespace Casolet.Engine;

/// <summary>
/// Runs coroutines. Each one is resumed at most once per frame. The call that starts a coroutine also runs it up to its first yield.
/// </summary>
public static class Coroutines
{
    static readonly List<Routine> running = [];
    static readonly Dictionary<Component, List<Routine>> owned = [];
    static bool isStepping;

    /// <summary>Starts a coroutine without an owner. It runs until it is done or stopped, even if the page changes.</summary>
    public static Routine Run(IEnumerator steps) => Run(steps, null);

    internal static Routine Run(IEnumerator steps, Component? owner)
    {
        var routine = new Routine(steps, owner);
        if (owner != null && !owner.Object.IsActiveInTree)
        {
            Log.Warning($"A routine cannot start on the inactive object \"{owner.Object.Path}\"");
            routine.Stop();
            return routine;
        }
        running.Add(routine);
        if (owner != null)
        {
            if (!owned.TryGetValue(owner, out var routines))
                owned[owner] = routines = [];
            routines.Add(routine);
        }
        routine.Step();
        return routine;
    }

    internal static void StopAllOf(Component owner)
    {
        if (!owned.Remove(owner, out var routines))
            return;
        foreach (var routine in routines.ToArray())
            routine.Stop();
    }

    /// <summary>Stops the coroutines without an owner. Only for tests, which share one process.</summary>
    internal static void StopUnowned()
    {
        foreach (var routine in running.ToArray())
            if (routine.Owner == null)
                routine.Stop();
    }

    internal static void Ended(Routine routine)
    {
        if (!isStepping)
            running.Remove(routine);
        if (routine.Owner != null && owned.TryGetValue(routine.Owner, out var routines))
        {
            routines.Remove(routine);
            if (routines.Count == 0)
                owned.Remove(routine.Owner);
        }
    }

    internal static void Step()
    {
        isStepping = true;
        for (int i = 0, count = running.Count; i < count; i++)
            if (running[i].LastStepFrame != Clock.Frame)
                running[i].Step();
        isStepping = false;
        running.RemoveAll(static routine => routine.IsDone);
    }
}
