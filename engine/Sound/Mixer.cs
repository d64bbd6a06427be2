using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>
/// Mixes all playing sounds. The sound device calls <see cref="Render"/> on its own thread, which must neither allocate memory nor wait. Tests
/// and tools call it directly.
/// </summary>
public static class Mixer
{
    /// <summary>Audio frames per second. An audio frame has one sample for each channel.</summary>
    public const int SampleRate = 48000;

    /// <summary>Maximum number of audible sounds. If more are playing, the least important ones are muted.</summary>
    public const int MaxAudibleSounds = 64;

    const int MaxBlockFrames = 1024;
    const int LowestPriority = 256;

    // Time that the mix takes to return to its full volume after a loud peak, in audio frames.
    const float LimiterReleaseFrames = SampleRate / 4f;

    static readonly Vector2[] sound = new Vector2[MaxBlockFrames];
    static readonly ConcurrentQueue<(Voice Voice, PlaybackAction Change, double Seconds)> changes = new();
    static Voice? first;
    static long clock;

    // Number of commands to the audio thread that are queued, ready to run, and finished.
    static long queuedCount, readyCount, finishedCount;
    static int groups;
    static double frozenClockTime;
    static float strength = 1;

    /// <summary>
    /// The audio clock in seconds. It counts the mixed audio frames and never goes back. A sound scheduled for this time starts with the next
    /// audio frame.
    /// </summary>
    public static double Time => groups > 0 ? frozenClockTime : (double)Volatile.Read(ref clock) / SampleRate;

    /// <summary>
    /// Applies all changes that <paramref name="work"/> makes to sound sources at the same moment, so that sounds that start together stay in sync.
    /// <see cref="Time"/> doesn't advance during the call.
    /// </summary>
    public static void Together(Action work)
    {
        frozenClockTime = Time;
        groups++;
        try
        {
            work();
        }
        finally
        {
            if (--groups == 0)
                Volatile.Write(ref readyCount, queuedCount);
        }
    }

    /// <summary>Writes the next part of the mix. Samples alternate between left and right.</summary>
    public static void Render(Span<float> stereo)
    {
        for (var frames = MemoryMarshal.Cast<float, Vector2>(stereo); frames.Length > 0; frames = frames[Math.Min(MaxBlockFrames, frames.Length)..])
            Mix(frames[..Math.Min(MaxBlockFrames, frames.Length)]);
    }

    internal static long ToFrame(double time) => (long)Math.Round(time * SampleRate);

    /// <summary>Tells the audio thread to start, pause, resume or stop a sound.</summary>
    /// <param name="seconds">Duration of the fade-in or fade-out.</param>
    internal static void Tell(Voice voice, PlaybackAction change, double seconds = 0)
    {
        changes.Enqueue((voice, change, seconds));
        queuedCount++;
        if (groups == 0)
            Volatile.Write(ref readyCount, queuedCount);
    }

    static void Mix(Span<Vector2> block)
    {
        var now = clock;
        // Advance the clock first, so that new sounds are scheduled for the next block, not for this one.
        Volatile.Write(ref clock, now + block.Length);
        Follow(now);
        block.Clear();
        var (limit, atLimit) = FindPriorityLimit();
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
        LimitPeaks(block);
    }

    static void Follow(long now)
    {
        for (var until = Volatile.Read(ref readyCount); finishedCount < until && changes.TryDequeue(out var next); finishedCount++)
        {
            if (next.Change == PlaybackAction.Begin)
                (next.Voice.Next, first) = (first, next.Voice);
            next.Voice.Follow(next.Change, next.Seconds, now);
        }
    }

    /// <summary>
    /// Returns the priority number at which <see cref="MaxAudibleSounds"/> is reached, and how many sounds with this number are still audible. Sounds
    /// with higher numbers are muted.
    /// </summary>
    static (int Priority, int Count) FindPriorityLimit()
    {
        Span<int> counts = stackalloc int[LowestPriority + 1];
        counts.Clear();
        for (var voice = first; voice != null; voice = voice.Next)
            counts[voice.Priority]++;
        var room = MaxAudibleSounds;
        for (var priority = 0; priority < counts.Length; priority++)
        {
            if (counts[priority] > room)
                return (priority, room);
            room -= counts[priority];
        }
        return (LowestPriority, MaxAudibleSounds);
    }

    // Lowers the volume for a moment if the mix is too loud for the sound device, because clipped peaks would crackle.
    static void LimitPeaks(Span<Vector2> block)
    {
        foreach (ref var frame in block)
        {
            var peak = MathF.Max(MathF.Abs(frame.X), MathF.Abs(frame.Y));
            strength = peak * strength > 1 ? 1 / peak : MathF.Min(1, strength + 1 / LimiterReleaseFrames);
            frame *= strength;
        }
    }
}
