using System.Collections;

namespace Casolet.Engine;

/// <summary>The running routines: each takes at most one step a frame, its first inside the call that starts it.</summary>
public static class Routines
{
    static readonly List<Routine> running = [];
    static readonly Dictionary<Component, List<Routine>> owned = [];
    static bool isStepping;

    /// <summary>Runs a routine that no object ends: it goes on until it is done or stopped.</summary>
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

    /// <summary>Ends those that no object ends. A program does so by ending itself; tests begin anew.</summary>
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
            if (running[i].LastFrame != Clock.Frame)
                running[i].Step();
        isStepping = false;
        running.RemoveAll(static routine => routine.IsDone);
    }
}
