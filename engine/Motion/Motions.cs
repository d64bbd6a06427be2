namespace Casolet.Engine;

/// <summary>Updates all running motions, including those of inactive objects.</summary>
public static class Motions
{
    static readonly List<Motion> running = [];

    // Index of the next motion to update in this frame, and the index at which to stop.
    static int next, end;

    public static int Count => running.Count;

    /// <summary>Kills all motions with this id, without completing them. Ignores motions that are part of a sequence.</summary>
    public static void Kill(string id)
    {
        for (var i = running.Count - 1; i >= 0; i--)
            if (i < running.Count && running[i].Id == id)
                running[i].Kill();
    }

    public static void KillAllOf(Destroyable target)
    {
        for (var i = running.Count - 1; i >= 0; i--)
            if (i < running.Count && running[i].Target == target)
                running[i].Kill();
    }

    public static void KillAll()
    {
        for (var i = running.Count - 1; i >= 0; i--)
            if (i < running.Count)
                running[i].Kill();
    }

    public static bool IsRunning(string id) => running.Exists(motion => motion.Id == id && motion.IsPlaying);

    internal static T Play<T>(T motion) where T : Motion
    {
        if (!motion.IsPlaying)
        {
            motion.IsPlaying = true;
            Remove(motion);
            running.Add(motion);
        }
        return motion;
    }

    /// <summary>Removes a motion from the list of running motions, because a sequence now controls it.</summary>
    internal static void HandOverToSequence(Motion motion)
    {
        motion.IsPlaying = false;
        Remove(motion);
    }

    internal static void Step()
    {
        var ended = false;
        for ((next, end) = (0, running.Count); next < end;)
        {
            var motion = running[next++];
            if (motion.IsPlaying)
            {
                // An endless motion whose target is destroyed would run forever.
                if (motion.LoopCount == Motion.Endless && motion.Target is { IsDestroyed: true })
                    motion.Kill();
                else
                    Move(motion);
            }
            ended |= !motion.IsPlaying;
        }
        if (ended)
            running.RemoveAll(static motion => !motion.IsPlaying);
    }

    // Callbacks can remove motions in the middle of a step. No other motion may be skipped because of that.
    static void Remove(Motion motion)
    {
        var index = running.IndexOf(motion);
        if (index < 0)
            return;
        running.RemoveAt(index);
        next -= index < next ? 1 : 0;
        end -= index < end ? 1 : 0;
    }

    static void Move(Motion motion)
    {
        try
        {
            motion.Advance(motion.UsesRealTime ? Clock.RealDelta : Clock.Delta);
        }
        catch (Exception problem)
        {
            Log.UnexpectedError($"Motion \"{motion.Id}\" of {motion.Target}", problem);
            motion.Kill();
        }
    }
}
