using Casolet.Engine;

namespace Casolet.Sound;

public enum VTAudioSoundState { Default, Delay, Play, FadeEnter, Normal, FadeOut, EndBlank, Stop }

/// <summary>
/// The course of one play: it waits, fades in, holds, fades out and is silent for a while, and a loop does so again. What
/// has to be exact to the sample, the mixer does; here is only how loud it is meanwhile.
/// </summary>
public sealed class VTSoundFade(SoundSource source)
{
    // Silence is played as well: so it is as long as any other sound, and pauses and stops like one.
    static readonly SoundClip nothing = new([0], 1, Mixer.Rate);

    AudioClipInfo clip = null!;
    SubEventDataArg mSubEventDataArg;
    double startTime;
    StartTogether? together;

    public VTAudioSoundState mState { get; private set; }

    public bool IsPause { get; private set; }

    /// <summary>False while it waits for its delay, or for its recording.</summary>
    public bool IsPlaying => source.HasBegun;

    /// <summary>1 when it doesn't pause.</summary>
    public float ResumePercent { get; set; } = 1;

    /// <summary>1 until it is stopped.</summary>
    public float PlayPercent { get; set; } = 1;

    double TimeEnd => clip.overrideWavLoopPoints && source.Passage.Passes > 1 ? clip.loopEnd : clip.endTime;

    /// <param name="delay">Seconds.</param>
    public void Begin(ContainerTreeElement element, SubEventDataArg arg, float delay)
    {
        var container = (VTSoundConfig)element.referenceContainer!;
        mSubEventDataArg = arg;
        mState = VTAudioSoundState.Delay;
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
            source.PlayAt(startTime);
    }

    /// <summary>False when it has ended by itself.</summary>
    public bool OnUpdate()
    {
        if (together is { IsReady: true } && !IsPause)
        {
            together = null;
            source.PlayAt(startTime);
        }
        return together != null || source.IsPlaying;
    }

    /// <summary>How loud it is at this point of its course.</summary>
    public float GetFadeVolume()
    {
        var percent = Math.Min(ResumePercent, PlayPercent);
        if (!source.HasBegun)
            return clip.fadeInTime > 0 || mSubEventDataArg.timeLength > 0 ? 0 : percent;
        var (played, left) = ((float)source.PassPlayed, source.Pitch > 0 ? (float)((TimeEnd - source.Position) / source.Pitch) : float.PositiveInfinity);
        var isFirst = source.Pass == 0;
        var entered = isFirst ? 0 : (float)Math.Max(clip.overrideWavLoopPoints ? clip.loopStart - clip.startTime : 0, 0);
        mState = left <= 0 ? VTAudioSoundState.EndBlank
            : left < clip.fadeOutTime ? VTAudioSoundState.FadeOut
            : played + entered < clip.fadeInTime || isFirst && played < mSubEventDataArg.timeLength ? VTAudioSoundState.FadeEnter
            : VTAudioSoundState.Normal;
        if (mState == VTAudioSoundState.Normal)
            return percent;
        // The fade of the action shapes only the first pass.
        var action = isFirst ? RuntimeUtils.EvaluateIn(mSubEventDataArg.ease, played, mSubEventDataArg.timeLength) : 1;
        return percent * action * RuntimeUtils.EvaluateIn(clip.fadeInEase, played + entered, clip.fadeInTime)
            * RuntimeUtils.EvaluateIn(clip.fadeOutEase, Math.Max(left, 0), clip.fadeOutTime);
    }

    public void PauseAudioFunction()
    {
        IsPause = true;
        source.Pause();
    }

    public void ResumeAudio()
    {
        IsPause = false;
        source.Resume();
    }

    public void Clear()
    {
        (mState, IsPause, ResumePercent, PlayPercent, together) = (VTAudioSoundState.Default, false, 1, 1, null);
        source.Clip = null;
    }
}
