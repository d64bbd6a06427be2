using Casolet.Engine;

namespace Casolet.Sound;

public enum VTAudioSoundState { Default, Delay, Play, FadeEnter, Normal, FadeOut, EndBlank, Stop }

/// <summary>
/// The course of one play: it waits, fades in, holds, fades out and is silent for a while, and a loop does so again. What
/// has to be exact to the sample, the mixer does, and the fades of events as well; here are those that belong to the recording.
/// </summary>
public sealed class VTSoundFade(SoundSource source)
{
    // Silence is played as well: so it is as long as any other sound, and pauses and stops like one.
    static readonly SoundClip nothing = new([0], 1, Mixer.Rate);

    AudioClipInfo clip = null!;
    double startTime;

    // Seconds in which the event lets it come.
    float over;
    StartTogether? together;
    bool isLastPass;

    public VTAudioSoundState mState { get; private set; }

    public bool IsPause { get; private set; }

    /// <summary>False while it waits for its delay, or for its recording.</summary>
    public bool IsPlaying => source.HasBegun;

    double TimeEnd => clip.overrideWavLoopPoints && source.Passage.Passes > 1 ? clip.loopEnd : clip.endTime;

    /// <param name="delay">Seconds.</param>
    public void Begin(ContainerTreeElement element, SubEventDataArg arg, float delay)
    {
        var container = (VTSoundConfig)element.referenceContainer!;
        over = arg.timeLength;
        mState = VTAudioSoundState.Delay;
        isLastPass = false;
        startTime = Mixer.Time + Math.Max(delay, 0);
        var silence = (container as SoundEmptyContainer)?.GetClipLength();
        clip = silence != null ? new() : RuntimeUtils.GetAudioClipItemInfo(element)?.GetAudioClipInfo() ?? new();
        source.Clip = silence != null ? nothing : container.GetClip();
        source.Passage = silence != null ? new(Blank: silence.Value)
            : new(clip.startTime, clip.endTime, clip.startTime, clip.endBlankLength, container.mLoopModeBox.Passes);
        if (clip.overrideWavLoopPoints && container.mLoopModeBox.mIsLoop)
            source.Passage = source.Passage with { End = clip.loopEnd, LoopStart = clip.loopStart };
        source.Position = clip.startTime;
    }

    /// <summary>What starts together waits for each other's recordings.</summary>
    public void StartSound()
    {
        together = VTSoundArchitecture.Interface.GetModel<PlayContainerPoolModel>().Starting;
        if (together != null && source.Clip is { } sound)
            together.Add(sound);
        else
            source.PlayAt(startTime, over);
    }

    /// <summary>False when it has ended by itself.</summary>
    public bool OnUpdate()
    {
        if (together is { IsReady: true } && !IsPause)
        {
            together = null;
            source.PlayAt(startTime, over);
            if (isLastPass)
                source.EndLoop();
        }
        return together != null || source.IsPlaying;
    }

    /// <summary>How loud it is at this point of its course.</summary>
    public float GetFadeVolume()
    {
        if (!source.HasBegun)
            return clip.fadeInTime > 0 ? 0 : 1;
        var played = (float)source.PassPlayed;
        var left = source.Pitch > 0 ? (float)((TimeEnd - source.Position) / source.Pitch) : float.PositiveInfinity;
        // Later passes may begin where the first one was still coming.
        if (source.Pass > 0 && clip.overrideWavLoopPoints)
            played += (float)Math.Max(clip.loopStart - clip.startTime, 0);
        mState = left <= 0 ? VTAudioSoundState.EndBlank
            : left < clip.fadeOutTime ? VTAudioSoundState.FadeOut
            : played < clip.fadeInTime ? VTAudioSoundState.FadeEnter
            : VTAudioSoundState.Normal;
        return mState == VTAudioSoundState.Normal ? 1
            : RuntimeUtils.EvaluateIn(clip.fadeInEase, played, clip.fadeInTime)
                * RuntimeUtils.EvaluateIn(clip.fadeOutEase, Math.Max(left, 0), clip.fadeOutTime);
    }

    /// <summary>Also for a play that still waits for others.</summary>
    public void BreakLoop()
    {
        isLastPass = true;
        source.EndLoop();
    }

    public void PauseAudioFunction(double over)
    {
        IsPause = true;
        source.Pause(over);
    }

    public void ResumeAudio(double over)
    {
        IsPause = false;
        source.Resume(over);
    }

    public void Clear()
    {
        (mState, IsPause, together) = (VTAudioSoundState.Default, false, null);
        source.Clip = null;
    }
}
