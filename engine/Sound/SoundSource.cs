using System.Numerics;

namespace Casolet.Engine;

/// <summary>Plays one clip at a time. Properties can be changed during the playback without causing clicks.</summary>
public sealed class SoundSource : UpdatableComponent
{
    Voice? voice;
    double next;

    /// <summary>Setting another clip stops the playback.</summary>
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

    /// <summary>Playback speed from 0 to 3, which also changes the pitch.</summary>
    public float Pitch
    {
        get;
        set
        {
            field = Clamp(value, 0, 3);
            voice?.Pitch = field;
        }
    } = 1;

    /// <summary>From -1 for left to 1 for right.</summary>
    public float Pan { get; set => field = Clamp(value, -1, 1); }

    /// <summary>The part of the clip to play, and how many times. By default, the whole clip once. Changes only apply to later playbacks.</summary>
    public PlaybackRange PlaybackRange { get; set; }

    /// <summary>From 0 to 256. If too many sounds are playing, those with the highest numbers are muted.</summary>
    public int Priority { get; set => field = Math.Clamp(value, 0, 256); } = 128;

    public MixerGroup? Group { get; set; }

    /// <summary>How much the position relative to the main camera affects the volume and balance: from 0 (not at all) to 1 (fully).</summary>
    public float SpatialBlend { get; set => field = Clamp(value, 0, 1); }

    /// <summary>Up to this distance from the main camera, the sound has its full volume. In world units.</summary>
    public float MinDistance { get; set; } = 1;

    /// <summary>Beyond this distance from the main camera, the sound is silent if <see cref="SpatialBlend"/> is 1. In world units.</summary>
    public float MaxDistance { get; set; } = 500;

    /// <summary>How wide the sound is, in degrees: 0 for a single point, 180 for all directions. Higher values swap left and right.</summary>
    public float Spread { get; set => field = Clamp(value, 0, 360); }

    /// <summary>Also true while the playback is paused or waits for its scheduled start.</summary>
    public bool IsPlaying => voice is { IsOver: false };

    /// <summary>Position in the clip, in seconds. Setting it only affects where the next playback starts.</summary>
    [DataIgnore]
    public double Position
    {
        get => IsPlaying ? voice!.Position : next;
        set => next = double.IsFinite(value) ? Math.Clamp(value, 0, Clip.Exists() ? Clip.Length : 0) : 0;
    }

    /// <summary>False before the scheduled start of the playback, and while the beginning of a compressed clip is being decoded.</summary>
    public bool HasBegun => voice is { HasBegun: true };

    /// <summary>Number of completed repetitions in a loop.</summary>
    public int Pass => voice?.Pass ?? 0;

    /// <summary>Duration of the playback so far, in seconds, without pauses.</summary>
    public double Played => voice?.Played ?? 0;

    /// <summary>Time since the current repetition of the loop began, in seconds, without pauses.</summary>
    public double SecondsInRepetition => voice?.SecondsInRepetition ?? 0;

    public void Play() => PlayAt(Mixer.Time);

    /// <summary>Starts the playback at an exact <see cref="Mixer.Time"/>, or immediately if that time has passed.</summary>
    /// <param name="fadeSeconds">Duration of the fade-in. The fade is smooth even if the game's frame rate isn't.</param>
    public void PlayAt(double time, double fadeSeconds = 0)
    {
        if (!IsActiveAndEnabled)
        {
            Log.Warning($"The sound source \"{Object.Path}\" is disabled and can't play");
            return;
        }
        var position = next;
        Stop();
        if (!Clip.Exists())
            return;
        voice = new Voice(Clip, PlaybackRange, position) { Start = Mixer.ToFrame(time), Pitch = Pitch };
        Tell(voice);
        Mixer.Tell(voice, PlaybackAction.Begin, fadeSeconds);
    }

    /// <summary>Fades out, and then pauses the playback.</summary>
    public void Pause(double fadeSeconds = 0)
    {
        if (voice != null)
            Mixer.Tell(voice, PlaybackAction.Pause, fadeSeconds);
    }

    /// <summary>Continues a paused playback with a fade-in.</summary>
    public void Resume(double fadeSeconds = 0)
    {
        if (voice != null)
            Mixer.Tell(voice, PlaybackAction.Resume, fadeSeconds);
    }

    /// <summary>Stops a loop at the end of its current repetition.</summary>
    public void EndLoop()
    {
        if (voice != null)
            Mixer.Tell(voice, PlaybackAction.EndLoop);
    }

    /// <summary>Fades out, and then ends the playback. Ends it immediately if it is paused.</summary>
    public void FadeOut(double fadeSeconds)
    {
        if (voice != null)
            Mixer.Tell(voice, PlaybackAction.Stop, fadeSeconds);
    }

    public void Stop()
    {
        if (voice != null)
            Mixer.Tell(voice, PlaybackAction.Stop);
        voice = null;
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

    private protected override void OnDisabledCore() => Stop();

    void Tell(Voice voice)
    {
        var (strength, side) = Place();
        voice.Left = Volume * strength * Math.Min(1, 1 - side);
        voice.Right = Volume * strength * Math.Min(1, 1 + side);
        voice.LowPass = Object.Get<LowPassFilter>() is { IsActiveAndEnabled: true } low ? low.Cutoff : 0;
        voice.HighPass = Object.Get<HighPassFilter>() is { IsActiveAndEnabled: true } high ? high.Cutoff : 0;
        voice.Priority = Priority;
        voice.Group = Group;
    }

    /// <summary>Returns a factor for the volume and a balance from -1 (left) to 1 (right), both depending on the object's position.</summary>
    (float Strength, float Side) Place()
    {
        if (SpatialBlend == 0 || Camera.Main is not { } ear)
            return (1, Pan);
        var way = Object.Position - ear.Object.Position;
        var far = new Vector2(way.X, way.Y).Length();
        var left = 1 - Math.Clamp((far - MinDistance) / Math.Max(MaxDistance - MinDistance, 1e-3f), 0, 1);
        // The imaginary listener is in front of the screen, at a distance of half the visible height.
        var side = way.X / MathF.Sqrt(way.X * way.X + ear.Size * ear.Size) * (1 - Spread / 180);
        return (1 + (left - 1) * SpatialBlend, Math.Clamp(Pan + side * SpatialBlend, -1, 1));
    }

    static float Clamp(float value, float least, float most) => float.IsNaN(value) ? least : Math.Clamp(value, least, most);
}
