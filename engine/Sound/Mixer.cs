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
    static Voice? arriving;
    static Voice? first;
    static long clock;
    static float strength = 1;

    /// <summary>
    /// The audio clock in seconds: it counts what was mixed and never goes back. What is scheduled for this time begins with
    /// the very next frame of the mix.
    /// </summary>
    public static double Time => (double)Volatile.Read(ref clock) / Rate;

    /// <summary>The next piece of the mix, left and right in turn.</summary>
    public static void Render(Span<float> stereo)
    {
        for (var frames = MemoryMarshal.Cast<float, Vector2>(stereo); frames.Length > 0; frames = frames[Math.Min(LongestBlock, frames.Length)..])
            Mix(frames[..Math.Min(LongestBlock, frames.Length)]);
    }

    internal static long FrameOf(double time) => (long)Math.Round(time * Rate);

    internal static void Add(Voice voice)
    {
        do
            voice.Next = Volatile.Read(ref arriving);
        while (Interlocked.CompareExchange(ref arriving, voice, voice.Next) != voice.Next);
    }

    static void Mix(Span<Vector2> block)
    {
        var now = clock;
        // Before the newcomers are taken up: who reads the clock from now on comes with the next block.
        Volatile.Write(ref clock, now + block.Length);
        TakeNewcomers();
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

    static void TakeNewcomers()
    {
        for (var voice = Interlocked.Exchange(ref arriving, null); voice != null;)
        {
            var next = voice.Next;
            voice.Next = first;
            first = voice;
            voice = next;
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
