using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>
/// Adds up all voices. The sound device asks for the mix on a thread of its own, on which nothing is allocated and nothing
/// waits; tests and tools ask for it themselves.
/// </summary>
public static class Mixer
{
    /// <summary>Frames a second.</summary>
    public const int Rate = 48000;

    /// <summary>When more play at once, those with the highest priority numbers fall silent.</summary>
    public const int MostHeard = 64;

    const int LongestBlock = 1024;
    const int LastPriority = 256;

    // The mix gets back to its full strength within this time after it was too loud.
    const float ReliefFrames = Rate / 4f;

    static readonly Vector2[] sound = new Vector2[LongestBlock];
    static readonly ConcurrentQueue<(Voice Voice, VoiceChange Change, double Seconds)> changes = new();
    static Voice? first;
    static long clock;

    // Changes are counted, so that the mixer's thread takes up those that belong together in one go.
    static long told, valid, followed;
    static int groups;
    static double groupTime;
    static float strength = 1;

    /// <summary>
    /// The audio clock in seconds: it counts what was mixed and never goes back. What is scheduled for this time begins with
    /// the very next frame of the mix.
    /// </summary>
    public static double Time => groups > 0 ? groupTime : (double)Volatile.Read(ref clock) / Rate;

    /// <summary>
    /// For all that begins, ends, pauses or goes on in this call the clock stands still, and the mix takes it up in one piece:
    /// what starts together stays together.
    /// </summary>
    public static void Together(Action work)
    {
        groupTime = Time;
        groups++;
        try
        {
            work();
        }
        finally
        {
            if (--groups == 0)
                Volatile.Write(ref valid, told);
        }
    }

    /// <summary>The next piece of the mix, left and right in turn.</summary>
    public static void Render(Span<float> stereo)
    {
        for (var frames = MemoryMarshal.Cast<float, Vector2>(stereo); frames.Length > 0; frames = frames[Math.Min(LongestBlock, frames.Length)..])
            Mix(frames[..Math.Min(LongestBlock, frames.Length)]);
    }

    internal static long FrameOf(double time) => (long)Math.Round(time * Rate);

    /// <param name="seconds">How long it fades.</param>
    internal static void Tell(Voice voice, VoiceChange change, double seconds = 0)
    {
        changes.Enqueue((voice, change, seconds));
        told++;
        if (groups == 0)
            Volatile.Write(ref valid, told);
    }

    static void Mix(Span<Vector2> block)
    {
        var now = clock;
        // Before changes are taken up: who reads the clock from now on comes with the next block.
        Volatile.Write(ref clock, now + block.Length);
        Follow(now);
        block.Clear();
        var (limit, atLimit) = FindLimit();
        Voice? before = null;
        for (var voice = first; voice != null; voice = voice.Next)
        {
            var isHeard = voice.Priority < limit || voice.Priority == limit && atLimit-- > 0;
            if (voice.Mix(block, now, sound, isHeard))
                before = voice;
            else if (before == null)
                first = voice.Next;
            else
                before.Next = voice.Next;
        }
        Soften(block);
    }

    static void Follow(long now)
    {
        for (var until = Volatile.Read(ref valid); followed < until && changes.TryDequeue(out var next); followed++)
        {
            if (next.Change == VoiceChange.Begin)
                (next.Voice.Next, first) = (first, next.Voice);
            next.Voice.Follow(next.Change, next.Seconds, now);
        }
    }

    /// <summary>The priority up to which voices are heard, and how many of exactly that one.</summary>
    static (int Priority, int Count) FindLimit()
    {
        Span<int> counts = stackalloc int[LastPriority + 1];
        counts.Clear();
        for (var voice = first; voice != null; voice = voice.Next)
            counts[voice.Priority]++;
        var room = MostHeard;
        for (var priority = 0; priority < counts.Length; priority++)
        {
            if (counts[priority] > room)
                return (priority, room);
            room -= counts[priority];
        }
        return (LastPriority, MostHeard);
    }

    // Many sounds can add up to more than a device plays. All get softer for a moment; cut peaks would crackle.
    static void Soften(Span<Vector2> block)
    {
        foreach (ref var frame in block)
        {
            var peak = MathF.Max(MathF.Abs(frame.X), MathF.Abs(frame.Y));
            strength = peak * strength > 1 ? 1 / peak : MathF.Min(1, strength + 1 / ReliefFrames);
            frame *= strength;
        }
    }
}
