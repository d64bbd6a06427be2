using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// One play of a clip. The main thread writes what it wants at any time; the mixer's thread reads that once a block and
/// follows smoothly. Neither waits for the other.
/// </summary>
sealed class Voice(SoundClip clip, double position, bool fadesIn)
{
    // Longer than a picture's frame: a fade in steps of one a frame becomes one line.
    const int ChangeFrames = 1024;
    const int EdgeFrames = 240;

    readonly short[] samples = clip.Samples;
    readonly int channels = clip.Channels;
    readonly int length = clip.FrameCount;
    readonly double rate = (double)clip.Rate / Mixer.Rate;

    // What the main thread wants. A filter's 0 means that it is off.
    public volatile float Left, Right, Pitch, LowPass, HighPass;
    public volatile int Priority;
    public volatile bool Loops;
    public volatile bool IsStopped;
    public volatile MixerGroup? Group;
    long start;
    long end = long.MaxValue;

    // Where the mixer's thread is.
    volatile bool isOver;
    double at = position * clip.Rate;
    bool hasBegun;
    GainRamp gain;
    PassFilter lowPass = new(false);
    PassFilter highPass = new(true);

    /// <summary>The next one in the mixer's chain.</summary>
    public Voice? Next;

    /// <summary>In frames of the mixer's clock.</summary>
    public long Start { get => Volatile.Read(ref start); set => Volatile.Write(ref start, value); }

    public long End { get => Volatile.Read(ref end); set => Volatile.Write(ref end, value); }

    public bool IsOver => isOver;

    /// <summary>Seconds from the clip's beginning.</summary>
    public double Position => Volatile.Read(ref at) / clip.Rate;

    /// <summary>Adds its part to a block of the mix; false when it has ended.</summary>
    /// <param name="now">The clock at the block's first frame.</param>
    /// <param name="sound">Room to work in, as long as the block.</param>
    public bool Mix(Span<Vector2> block, long now, Span<Vector2> sound, bool isHeard)
    {
        var from = hasBegun ? 0 : Math.Max(Start - now, 0);
        if (from >= block.Length && !IsStopped)
            return true;
        var to = Math.Min(End - now, block.Length);
        if (to > from && (hasBegun || !IsStopped))
            Play(block[(int)from..(int)to], sound[(int)from..(int)to], isHeard);
        else
            isOver = true;
        isOver |= to < block.Length;
        return !isOver;
    }

    void Play(Span<Vector2> block, Span<Vector2> sound, bool isHeard)
    {
        var wanted = IsStopped || !isHeard ? Vector2.Zero : new Vector2(Left, Right) * (Group?.Gain ?? 1);
        if (hasBegun || fadesIn)
            gain.Aim(wanted, hasBegun && !IsStopped ? ChangeFrames : EdgeFrames);
        else
            gain.Leap(wanted);
        hasBegun = true;
        var step = rate * Pitch;
        if (gain.IsSilent)
        {
            isOver = IsStopped;
            MoveTo(at + step * block.Length);
            return;
        }
        Read(sound, step);
        lowPass.Run(sound, LowPass);
        highPass.Run(sound, HighPass);
        gain.Add(sound, block);
        isOver |= IsStopped && gain.IsSilent;
    }

    void Read(Span<Vector2> sound, double step)
    {
        var place = at;
        for (var i = 0; i < sound.Length; i++)
        {
            if (place >= length)
            {
                if (!Loops || length == 0)
                {
                    sound[i..].Clear();
                    break;
                }
                place %= length;
            }
            var frame = (int)place;
            var part = (float)(place - frame);
            sound[i] = (part == 0 ? Frame(frame) : Between(Frame(frame - 1), Frame(frame), Frame(frame + 1), Frame(frame + 2), part)) / 32768;
            place += step;
        }
        MoveTo(place);
    }

    void MoveTo(double place)
    {
        if (place >= length && Loops && length > 0)
            place %= length;
        isOver |= place >= length;
        Volatile.Write(ref at, place);
    }

    Vector2 Frame(int index)
    {
        if ((uint)index >= (uint)length)
        {
            if (!Loops)
                return Vector2.Zero;
            index = (index + length) % length;
        }
        return channels == 1 ? new Vector2(samples[index]) : new Vector2(samples[index * 2], samples[index * 2 + 1]);
    }

    // A curve through the two frames in the middle, with the slope that their neighbours give it.
    static Vector2 Between(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float part)
    {
        var slope = (c - a) / 2;
        var bend = a - 2.5f * b + 2 * c - d / 2;
        var twist = (d - a) / 2 + 1.5f * (b - c);
        return ((twist * part + bend) * part + slope) * part + b;
    }
}
