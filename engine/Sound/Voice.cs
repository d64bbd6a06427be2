using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// One playback of a clip. The main thread sets the volume, pitch and filters at any time; the mixer's thread reads them regularly and applies them
/// gradually. Starts, pauses and ends are sent through <see cref="Mixer"/>, which can apply them to several sounds simultaneously.
/// </summary>
sealed class Voice
{
    // Duration of a volume change, in audio frames. Slightly longer than a video frame, for smooth fades.
    const int VolumeChangeFrames = 1024;

    // Duration of the shortest fade, in audio frames. Sudden changes would cause clicks.
    const int MinFadeFrames = 240;

    readonly SoundClip clip;
    readonly int channels;
    readonly double rate;
    readonly int end, loopStart;
    // End of a pass (one repetition of the clip), in frames of the clip. Includes the silence after the pass.
    readonly double repetitionEnd;

    // Set by the main thread. LowPass and HighPass are in hertz; 0 disables the filter.
    public volatile float Left, Right, Pitch, LowPass, HighPass;
    public volatile int Priority;
    public volatile MixerGroup? Group;

    // Only changed by the mixer's thread.
    volatile bool isOver, hasBegun;
    volatile int pass;
    double at;
    long played, framesPlayedBeforeRepetition;
    int repetitionsLeft;
    AudioBuffer samples = AudioBuffer.None;
    bool isStopped, isPaused, isLastRepetition;
    long waited;
    GainRamp gain;
    // Volume from 0 to 1, for the fades when a sound starts, pauses or ends.
    GainRamp fade;
    AudioFilter lowPass = new(false);
    AudioFilter highPass = new(true);

    /// <param name="position">Start position in the clip, in seconds.</param>
    public Voice(SoundClip clip, PlaybackRange passage, double position)
    {
        this.clip = clip;
        fade.JumpTo(Vector2.One);
        channels = clip.Channels;
        rate = (double)clip.SampleRate / Mixer.SampleRate;
        end = passage.End > 0 ? Math.Min(FrameOf(passage.End), clip.FrameCount) : clip.FrameCount;
        loopStart = Math.Clamp(FrameOf(passage.LoopStart), 0, Math.Max(end - 1, 0));
        repetitionEnd = end + Math.Max(passage.SilenceBetweenRepeats, 0) * clip.SampleRate;
        repetitionsLeft = Math.Max(passage.Passes, 1) - 1;
        at = position * clip.SampleRate;
        clip.Store.LastNeededFrame = (int)at;

        int FrameOf(double time) => (int)Math.Round(time * clip.SampleRate);
    }

    /// <summary>The next voice in the mixer's linked list.</summary>
    public Voice? Next;

    /// <summary>Start time in audio frames of the mixer's clock.</summary>
    public long Start { get; set; }

    public bool IsOver => isOver;

    public bool HasBegun => hasBegun;

    /// <summary>Number of completed repetitions in a loop.</summary>
    public int Pass => pass;

    /// <summary>Position in the clip, in seconds.</summary>
    public double Position => Volatile.Read(ref at) / clip.SampleRate;

    /// <summary>Duration of the playback so far in seconds, without pauses.</summary>
    public double Played => (double)Volatile.Read(ref played) / Mixer.SampleRate;

    public double SecondsInRepetition => (double)(Volatile.Read(ref played) - Volatile.Read(ref framesPlayedBeforeRepetition)) / Mixer.SampleRate;

    bool HasAnotherRepetition => repetitionsLeft > 0 && !isLastRepetition && end > 0;

    /// <summary>Starts, pauses, resumes or stops this sound gradually. Called on the mixer's thread.</summary>
    /// <param name="seconds">Duration of the fade-in or fade-out.</param>
    /// <param name="now">Current time of the mixer, in audio frames.</param>
    public void Follow(PlaybackAction change, double seconds, long now)
    {
        var frames = (int)Math.Max(seconds * Mixer.SampleRate, MinFadeFrames);
        switch (change)
        {
            case PlaybackAction.Begin when seconds > 0:
                fade.JumpTo(Vector2.Zero);
                fade.FadeTo(Vector2.One, frames);
                break;
            case PlaybackAction.Stop:
                isStopped = true;
                fade.FadeTo(Vector2.Zero, frames);
                break;
            case PlaybackAction.EndLoop:
                isLastRepetition = true;
                break;
            case PlaybackAction.Pause when !isPaused:
                isPaused = true;
                waited = Math.Max(Start - now, 0);
                fade.FadeTo(Vector2.Zero, frames);
                // If the sound hasn't begun yet, it fades in when it is resumed.
                if (!hasBegun)
                    fade.JumpTo(Vector2.Zero);
                break;
            case PlaybackAction.Resume when isPaused:
                isPaused = false;
                Start = now + waited;
                if (!isStopped)
                    fade.FadeTo(Vector2.One, frames);
                // If the sound is still delayed, its fade-in also runs during the rest of the delay.
                fade.Skip((int)waited);
                break;
        }
    }

    /// <summary>Adds this sound to a block of the mix. Returns false when the playback has ended.</summary>
    /// <param name="now">Time of the block's first audio frame.</param>
    /// <param name="sound">A temporary buffer, as long as the block.</param>
    public bool Mix(Span<Vector2> block, long now, Span<Vector2> sound, bool isHeard)
    {
        if (isStopped && (fade.IsSilent || !hasBegun))
            isOver = true;
        if (isOver)
            return false;
        // There is nothing to play during a pause, or until the beginning of a compressed clip is decoded.
        if (isPaused && (fade.IsSilent || !hasBegun) || !hasBegun && !clip.IsReady)
            return true;
        var from = hasBegun ? 0 : (int)Math.Clamp(Start - now, 0, block.Length);
        if (from == block.Length)
            return true;
        // The clip has no samples if it was destroyed before the playback began.
        if (!hasBegun && (samples = clip.Store).Length < end * channels)
        {
            isOver = true;
            return false;
        }
        // Stop exactly at the end of the fade-out, so that a paused sound later continues from there.
        var to = isPaused || isStopped ? Math.Min(block.Length, from + fade.Left) : block.Length;
        Play(block[from..to], sound[from..to], isHeard);
        isOver |= isStopped && fade.IsSilent;
        return !isOver;
    }

    void Play(Span<Vector2> block, Span<Vector2> sound, bool isHeard)
    {
        var step = rate * Pitch;
        // If the pitch is 0, fade to silence, because an abrupt stop would cause a click.
        var wanted = !isHeard || step == 0 ? Vector2.Zero : new Vector2(Left, Right) * (Group?.Gain ?? 1);
        if (hasBegun)
            gain.FadeTo(wanted, VolumeChangeFrames);
        else
            gain.JumpTo(wanted);
        hasBegun = true;
        if (gain.IsSilent)
        {
            fade.Skip(block.Length);
            Move(at + step * block.Length, block.Length);
            return;
        }
        Read(sound, step);
        lowPass.Run(sound, LowPass);
        highPass.Run(sound, HighPass);
        fade.Scale(sound);
        gain.Add(sound, block);
    }

    void Read(Span<Vector2> sound, double step)
    {
        var place = at;
        for (var i = 0; i < sound.Length;)
        {
            if (place >= repetitionEnd && !TryStartNextRepetition(ref place, i))
            {
                sound[i..].Clear();
                break;
            }
            var inner = place < (pass > 0 ? loopStart + 1 : 1) || step <= 0 ? 0 : (int)Math.Min((end - 3 - place) / step, sound.Length - i);
            if (inner > 0)
            {
                ReadInsideClip(sound.Slice(i, inner), place, step);
                place += step * inner;
                i += inner;
            }
            else
            {
                var frame = (int)place;
                sound[i++] = place >= end ? Vector2.Zero
                    : Interpolate(Frame(frame - 1), Frame(frame), Frame(frame + 1), Frame(frame + 2), (float)(place - frame)) / 32768;
                place += step;
            }
        }
        Move(place, sound.Length);
    }

    // Reads samples without range checks. The position must not be near the start or end of the clip.
    void ReadInsideClip(Span<Vector2> sound, double place, double step)
    {
        var all = samples.All;
        if (step == 1 && place == (int)place)
        {
            var from = (int)place;
            if (channels == 1)
                for (var i = 0; i < sound.Length; i++)
                    sound[i] = new Vector2(all[from + i]) / 32768;
            else
                for (var i = 0; i < sound.Length; i++)
                    sound[i] = new Vector2(all[(from + i) * 2], all[(from + i) * 2 + 1]) / 32768;
            return;
        }
        for (var i = 0; i < sound.Length; i++)
        {
            var exact = place + i * step;
            var frame = (int)exact;
            var part = (float)(exact - frame);
            if (channels == 1)
            {
                var near = all.Slice(frame - 1, 4);
                sound[i] = Interpolate(new Vector2(near[0]), new(near[1]), new(near[2]), new(near[3]), part) / 32768;
            }
            else
            {
                var near = all.Slice((frame - 1) * 2, 8);
                sound[i] = Interpolate(new(near[0], near[1]), new(near[2], near[3]), new(near[4], near[5]), new(near[6], near[7]), part) / 32768;
            }
        }
    }

    void Move(double place, int frames)
    {
        Volatile.Write(ref played, played + frames);
        while (place >= repetitionEnd && TryStartNextRepetition(ref place, 0))
        {
        }
        Volatile.Write(ref at, place);
        samples.LastNeededFrame = (int)place;
    }

    /// <summary>Starts the next repetition of the clip. If there is none, ends the playback and returns false.</summary>
    bool TryStartNextRepetition(ref double place, int frame)
    {
        if (!HasAnotherRepetition)
        {
            isOver = true;
            return false;
        }
        if (repetitionsLeft != PlaybackRange.Endless - 1)
            repetitionsLeft--;
        place -= repetitionEnd - loopStart;
        Volatile.Write(ref framesPlayedBeforeRepetition, played + frame);
        pass++;
        return true;
    }

    // Returns one audio frame of the clip. Beyond its end, this is a frame of the next repetition, or silence.
    Vector2 Frame(int index)
    {
        if (index >= end)
        {
            if (!HasAnotherRepetition || repetitionEnd > end)
                return Vector2.Zero;
            index = loopStart + index - end;
        }
        else if (index < loopStart && pass > 0)
            index = repetitionEnd > end ? -1 : end + index - loopStart;
        if ((uint)index >= (uint)end)
            return Vector2.Zero;
        var all = samples.All;
        return channels == 1 ? new Vector2(all[index]) : new Vector2(all[index * 2], all[index * 2 + 1]);
    }

    // Cubic interpolation between b and c. Their neighbors a and d determine the slope.
    static Vector2 Interpolate(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float part)
    {
        if (part == 0)
            return b;
        var slope = (c - a) / 2;
        var bend = a - 2.5f * b + 2 * c - d / 2;
        var twist = (d - a) / 2 + 1.5f * (b - c);
        return ((twist * part + bend) * part + slope) * part + b;
    }
}

/// <summary>Changes that the main thread can make to a playing sound.</summary>
enum PlaybackAction
{
    Begin,
    Pause,
    Resume,
    Stop,

    /// <summary>Ends the loop after the current repetition.</summary>
    EndLoop,
}
