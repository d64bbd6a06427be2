namespace Casolet.Sound;

public enum VTAudioSoundState { Default, Delay, Play, FadeEnter, Normal, FadeOut, EndBlank, Stop }

/// <summary>
/// Calculates the volume of one sound during the fade-in and fade-out that are stored with its audio clip.
/// The fades that sound events request, and exact start times, are handled by the mixer.
/// </summary>
public sealed class VTSoundFade(SoundSource source)
{
    // Empty clip for sound containers that play silence.
    static readonly SoundClip nothing = new([0], 1, Mixer.SampleRate);

    AudioClipInfo clip = null!;
    double startTime;

    // Duration of the fade-in that the sound event requests, in seconds.
    float over;
    SynchronizedClips? together;
    bool isLastRepetition;

    public VTAudioSoundState mState { get; private set; }

    public bool IsPause { get; private set; }

    /// <summary>Whether the sound has started and hasn't ended. Stays true while the sound is paused.</summary>
    public bool IsPlaying => source.HasBegun;

    /// <param name="delay">Time until the sound starts, in seconds.</param>
    public void Begin(ContainerTreeElement element, SubEventDataArg arg, float delay)
    {
        var container = (VTSoundConfig)element.referenceContainer!;
        over = arg.timeLength;
        mState = VTAudioSoundState.Delay;
        isLastRepetition = false;
        startTime = Mixer.Time + Math.Max(delay, 0);
        var silence = (container as SoundEmptyContainer)?.GetClipLength();
        clip = silence != null ? new() : RuntimeUtils.GetAudioClipItemInfo(element)?.GetAudioClipInfo() ?? new();
        source.Clip = silence != null ? nothing : container.GetClip();
        source.PlaybackRange = silence != null ? new(SilenceBetweenRepeats: silence.Value)
            : new(clip.endTime, clip.startTime, clip.endBlankLength, container.mLoopModeBox.Passes);
        if (clip.overrideWavLoopPoints && container.mLoopModeBox.mIsLoop)
            source.PlaybackRange = source.PlaybackRange with { End = clip.loopEnd, LoopStart = clip.loopStart };
        source.Position = clip.startTime;
    }

    /// <summary>Starts the sound. Sounds that start together first wait until all their clips are decoded.</summary>
    public void StartSound()
    {
        together = VTSoundArchitecture.Interface.GetModel<PlayContainerPoolModel>().Starting;
        if (together != null && source.Clip is { } sound)
            together.Add(sound);
        else
            source.PlayAt(startTime, over);
    }

    /// <summary>Starts the sound if it was waiting for clips to be decoded. Returns false after the sound has ended.</summary>
    public bool OnUpdate()
    {
        if (together is { IsReady: true } && !IsPause)
        {
            together = null;
            source.PlayAt(startTime, over);
            if (isLastRepetition)
                source.EndLoop();
        }
        return together != null || source.IsPlaying;
    }

    /// <summary>Returns the volume factor from 0 to 1 that the clip's fade-in and fade-out have at the current position.</summary>
    public float GetFadeVolume()
    {
        var (range, position, played, pass) = (source.PlaybackRange, source.Position, (float)source.SecondsInRepetition, source.Pass);
        // In the silence after a repetition, already use the volume with which the next one starts.
        if (position >= range.End)
            (position, played, pass) = (range.LoopStart, 0, pass + 1);
        var left = source.Pitch > 0 ? (float)((range.End - position) / source.Pitch) : float.PositiveInfinity;
        // Repetitions that start within the fade-in continue it from there. All others fade in again.
        if (pass > 0 && clip.overrideWavLoopPoints && clip.loopStart <= clip.startTime + clip.fadeInTime)
            played += (float)Math.Max(clip.loopStart - clip.startTime, 0);
        // If the clip is too short for all fades, the fade-in comes first and the fade-out gets the remaining time.
        var fadeInEnd = pass == 0 ? Math.Max(clip.fadeInTime, over) : clip.fadeInTime;
        mState = played < fadeInEnd ? VTAudioSoundState.FadeEnter
            : left < clip.fadeOutTime ? VTAudioSoundState.FadeOut
            : VTAudioSoundState.Normal;
        return mState == VTAudioSoundState.FadeEnter
            ? RuntimeUtils.EvaluateIn(clip.fadeInEase, played, clip.fadeInTime)
            : RuntimeUtils.EvaluateIn(clip.fadeOutEase, left, clip.fadeOutTime);
    }

    /// <summary>Ends a loop after its current repetition. Also works before the sound has started.</summary>
    public void BreakLoop()
    {
        isLastRepetition = true;
        source.EndLoop();
    }

    public void PauseAudioFunction(double fadeSeconds)
    {
        IsPause = true;
        source.Pause(fadeSeconds);
    }

    public void ResumeAudio(double fadeSeconds)
    {
        IsPause = false;
        source.Resume(fadeSeconds);
    }

    public void Clear()
    {
        (mState, IsPause, together) = (VTAudioSoundState.Default, false, null);
        source.Clip = null;
    }
}
