namespace Casolet.Engine;

/// <summary>The running motions. They live on while their objects are switched off.</summary>
public static class Motions
{
    static readonly List<Motion> running = [];

    public static int Count => running.Count;

    /// <summary>Ends every motion of that name where it is, without completing it. An unknown name is no matter.</summary>
    public static void Kill(string id)
    {
        for (var i = running.Count - 1; i >= 0; i--)
            if (i < running.Count && running[i].Id == id)
                running[i].Kill();
    }

    public static void KillOf(Destroyable target)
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

    public static bool IsRunning(string id) => running.Exists(motion => motion.Id == id && motion.IsRunning);

    internal static T Play<T>(T motion) where T : Motion
    {
        if (!motion.IsPlaying)
        {
            motion.IsPlaying = true;
            running.Remove(motion);
            running.Add(motion);
        }
        return motion;
    }

    /// <summary>A sequence plays the motion from now on.</summary>
    internal static void TakeOver(Motion motion)
    {
        motion.IsPlaying = false;
        running.Remove(motion);
    }

    internal static void Step()
    {
        var ended = false;
        for (int i = 0, count = running.Count; i < count; i++)
        {
            var motion = running[i];
            if (motion.IsPlaying)
            {
                // Nobody would ever end it.
                if (motion.Rounds == Motion.Endless && motion.Target is { IsGone: true })
                    motion.Kill();
                else
                    Move(motion);
            }
            ended |= !motion.IsPlaying;
        }
        if (ended)
            running.RemoveAll(static motion => !motion.IsPlaying);
    }

    static void Move(Motion motion)
    {
        try
        {
            motion.Advance(motion.IsReal ? Clock.RealDelta : Clock.Delta);
        }
        catch (Exception problem)
        {
            Log.Fault($"Motion \"{motion.Id}\" of {motion.Target}", problem);
            motion.Kill();
        }
    }
}
