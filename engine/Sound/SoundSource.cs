using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// Plays a clip, one play at a time. What changes while it plays takes effect without a click: volumes once a frame, the
/// pitch and all that starts, ends or moves the play with the next sample of the mix.
/// </summary>
public sealed class SoundSource : Stagehand
{
    // Seconds in which a sound begins in its middle.
    const double Edge = .005;

    Voice? voice;
    double next;
    bool isPaused;

    /// <summary>Another clip ends the play of this one.</summary>
    public SoundClip? Clip
    {
        get;
        set
        {
            if (field == value)
                return;
            Stop();
            field = value;
        }
    }

    /// <summary>From 0 to 1.</summary>
    public float Volume { get; set => field = Clamp(value, 0, 1); } = 1;

    /// <summary>From 0, standing still, to 3; it changes the speed as well.</summary>
    public float Pitch
    {
        get;
        set
        {
            field = Clamp(value, 0, 3);
            if (voice != null)
                voice.Pitch = field;
        }
    } = 1;

    /// <summary>From -1, left, to 1, right.</summary>
    public float Pan { get; set => field = Clamp(value, -1, 1); }

    /// <summary>What is played of the clip, and how often; it holds for plays that begin later.</summary>
    public Passage Passage { get; set; } = Passage.WholeClip;

    /// <summary>Without an end, or once.</summary>
    public bool Loops { get => Passage.Passes == Passage.Endless; set => Passage = Passage with { Passes = value ? Passage.Endless : 1 }; }

    public bool IsMuted { get; set; }

    /// <summary>From 0, heard first when there are too many, to 256.</summary>
    public int Priority { get; set => field = Math.Clamp(value, 0, 256); } = 128;

    public MixerGroup? Group { get; set; }

    /// <summary>From 0, the same wherever the object is, to 1, fading with its distance from the world's camera.</summary>
    public float SpatialBlend { get; set => field = Clamp(value, 0, 1); }

    /// <summary>Up to here it is at its full volume.</summary>
    public float MinDistance { get; set; } = 1;

    /// <summary>From here on it isn't heard.</summary>
    public float MaxDistance { get; set; } = 500;

    /// <summary>In degrees: 0 comes from one point, 180 from all around.</summary>
    public float Spread { get; set => field = Clamp(value, 0, 360); }

    /// <summary>Also while it waits for its scheduled start, or pauses.</summary>
    public bool IsPlaying => voice is { IsOver: false };

    /// <summary>Seconds from the clip's beginning, at pitch 1. Without a play it is where the next one begins.</summary>
    [NotWired]
    public double Position
    {
        get => IsPlaying ? voice!.Position : next;
        set
        {
            next = double.IsFinite(value) ? Math.Clamp(value, 0, Clip.Exists() ? Clip.Length : 0) : 0;
            if (!IsPlaying)
                return;
            var wasPaused = isPaused;
            Begin(voice!.Start, voice.End, voice.Start < Mixer.FrameOf(Mixer.Time) ? Edge : 0);
            if (wasPaused)
                Pause();
        }
    }

    /// <summary>False while it waits for its time, or for the beginning of a packed clip.</summary>
    public bool HasBegun => voice is { HasBegun: true };

    /// <summary>How many passes of a loop are over.</summary>
    public int Pass => voice?.Pass ?? 0;

    /// <summary>Seconds that this play has sounded, without pauses.</summary>
    public double Played => voice?.Played ?? 0;

    /// <summary>The same for the pass that is running.</summary>
    public double PassPlayed => voice?.PassPlayed ?? 0;

    public void Play() => PlayAt(Mixer.Time);

    /// <summary>Starts with the exact sample that the audio clock gives to that time, or at once when it has passed.</summary>
    /// <param name="over">Seconds in which it gets to its full strength. Fades go on evenly whatever happens to the pictures.</param>
    public void PlayAt(double time, double over = 0)
    {
        if (!IsLive)
            Log.Warning($"The sound source \"{Object.Path}\" is switched off and can't play");
        else
            Begin(Mixer.FrameOf(time), long.MaxValue, over);
    }

    /// <summary>Moves a start that hasn't come yet.</summary>
    public void StartAt(double time)
    {
        if (voice != null)
            voice.Start = Mixer.FrameOf(time);
    }

    /// <summary>Ends this play exactly at that time; another source can go on with the next sample.</summary>
    public void EndAt(double time)
    {
        if (voice != null)
            voice.End = Mixer.FrameOf(time);
    }

    /// <summary>Keeps the place at which it falls silent. A scheduled end is forgotten: it would come too early.</summary>
    public void Pause(double over = 0)
    {
        if (voice == null)
            return;
        isPaused = true;
        voice.End = long.MaxValue;
        Mixer.Tell(voice, VoiceChange.Pause, over);
    }

    /// <summary>Goes on with the next sample.</summary>
    public void Resume(double over = 0)
    {
        isPaused = false;
        if (voice != null)
            Mixer.Tell(voice, VoiceChange.Resume, over);
    }

    /// <summary>The pass that is running is the last one.</summary>
    public void EndLoop()
    {
        if (voice != null)
            Mixer.Tell(voice, VoiceChange.LastPass);
    }

    /// <summary>It still plays until it is silent, and is over then. One that pauses is over at once.</summary>
    public void FadeOut(double over)
    {
        if (voice != null)
            Mixer.Tell(voice, VoiceChange.Stop, over);
    }

    public void Stop()
    {
        if (voice != null)
            Mixer.Tell(voice, VoiceChange.Stop);
        voice = null;
        isPaused = false;
        next = 0;
    }

    protected internal override void LateUpdate()
    {
        if (voice == null)
            return;
        if (voice.IsOver)
            voice = null;
        else
            Tell(voice);
    }

    private protected override void WentDead() => Stop();

    void Begin(long start, long end, double over)
    {
        var position = next;
        Stop();
        if (!Clip.Exists())
            return;
        voice = new Voice(Clip, Passage, position) { Start = start, End = end, Pitch = Pitch };
        Tell(voice);
        Mixer.Tell(voice, VoiceChange.Begin, over);
    }

    void Tell(Voice voice)
    {
        var (strength, side) = Place();
        strength *= IsMuted ? 0 : Volume;
        voice.Left = strength * Math.Min(1, 1 - side);
        voice.Right = strength * Math.Min(1, 1 + side);
        voice.LowPass = Object.Get<LowPassFilter>() is { IsLive: true } low ? low.Cutoff : 0;
        voice.HighPass = Object.Get<HighPassFilter>() is { IsLive: true } high ? high.Cutoff : 0;
        voice.Priority = Priority;
        voice.Group = Group;
    }

    /// <summary>What the distance leaves of it, and the side from which it comes.</summary>
    (float Strength, float Side) Place()
    {
        if (SpatialBlend == 0 || Camera.Main is not { } ear)
            return (1, Pan);
        var way = Object.Position - ear.Object.Position;
        var far = new Vector2(way.X, way.Y).Length();
        var left = 1 - Math.Clamp((far - MinDistance) / Math.Max(MaxDistance - MinDistance, 1e-3f), 0, 1);
        // The listener stands before the picture, as far away as half of it is high.
        var side = way.X / MathF.Sqrt(way.X * way.X + ear.Size * ear.Size) * (1 - Spread / 180);
        return (1 + (left - 1) * SpatialBlend, Math.Clamp(Pan + side * SpatialBlend, -1, 1));
    }

    static float Clamp(float value, float least, float most) => float.IsNaN(value) ? least : Math.Clamp(value, least, most);
}
