using Casolet.Engine;

namespace Casolet.Sound;

/// <summary>One voice: it plays a leaf container, and each frame it takes up what has changed about that container and those above.</summary>
public sealed class AudioObject
{
    const string Inactive = "Inactive StageObject";

    readonly List<ContainerAndAddition> allAddition = [];
    readonly GameSaveCacheModel gameSaveCacheModel = VTSoundArchitecture.Interface.GetModel<GameSaveCacheModel>();
    readonly StageObject mOwner;
    readonly SoundSource mAudioSource;
    readonly LowPassFilter mAudioLowPassFilter;
    readonly HighPassFilter mAudioHighPassFilter;
    readonly OnDestroyTrigger mOnDestroyTrigger;
    readonly VTSoundFade mVTSoundFade;
    ContainerTreeElement mElement = null!;
    Action<bool, bool>? mAudioObjectPlayOver;

    // Who has paused it.
    (string Player, int Id)? pause;

    // On the audio clock, once it is being stopped.
    double? silence;

    public AudioObject()
    {
        mOwner = new StageObject(Inactive);
        mAudioSource = mOwner.Add<SoundSource>();
        mAudioLowPassFilter = mOwner.Add<LowPassFilter>();
        mAudioHighPassFilter = mOwner.Add<HighPassFilter>();
        mOnDestroyTrigger = mOwner.Add<OnDestroyTrigger>();
        mAudioLowPassFilter.IsEnabled = mAudioHighPassFilter.IsEnabled = mOnDestroyTrigger.IsEnabled = false;
        mVTSoundFade = new(mAudioSource);
    }

    /// <summary>From 0 to 1, as it is heard now.</summary>
    public float Volume => mAudioSource.Volume;

    /// <summary>How loud a group is in the end, in decibels.</summary>
    /// <param name="dB">Of what goes into it.</param>
    public static float GetAudioMixerGroupVolume(MixerGroup? group, float dB = 0) => group.Exists() ? dB + group.TotalVolume : 0;

    /// <summary>Whether its object is still there.</summary>
    public bool MakeSureObject() => mOwner.Exists();

    /// <param name="isOtherParent">The voice ends with that object.</param>
    public void SetParent(StageObject parent, bool isOtherParent)
    {
        mOwner.SetParent(parent, keepWorldPose: false);
        mOwner.LocalPosition = default;
        mOnDestroyTrigger.IsEnabled = isOtherParent;
        mOnDestroyTrigger.CallBack = isOtherParent ? OnDestroyCall : null;
        mAudioSource.SpatialBlend = isOtherParent ? 1 : 0;
    }

    /// <param name="playOver">Told when it has ended: whether it was heard to its end, and whether its object is gone. Loops have no end.</param>
    public void SetAudioObjectInfo(
        PropagationChainArg chain, ContainerTreeElement element, VTSoundConfig container, Action<bool, bool> playOver)
    {
        (mElement, mAudioObjectPlayOver) = (element, playOver);
        mOwner.Name = (container as ICanGetClipInfo)?.GetClipName() ?? element.m_Name;
        mAudioSource.MinDistance = container.GetMinDistance();
        mAudioSource.MaxDistance = container.GetMaxDistance();
        mAudioSource.Spread = container.GetSpread();
        mAudioSource.Group = container.GetMixerGroup();
        // A silence has no pitch of its own, and that of the last play may have been 0.
        mAudioSource.Pitch = 1;
        if (mAudioSource.Group == null)
            SoundLog.LogError("当前声音的mixer为空", LogTag.SystemLog);
        allAddition.Clear();
        for (var above = element; above?.referenceContainer?.mSoundSourceConfig is { } source; above = above.ParentContainer)
            allAddition.Add(new(above, source.volumeAdd.GetAddition(), source.pitchAdd.GetAddition(),
                source.mAudioPassFilter.lpfAdd.GetAddition(), source.mAudioPassFilter.hpfAdd.GetAddition()));
    }

    public void Play(SubEventDataArg arg)
    {
        var delay = gameSaveCacheModel.GetDelay(mElement) + mElement.GetRTPC(CurveYAxisType.InitialDelay);
        mVTSoundFade.Begin(mElement, arg, delay);
        UpdateAllData();
        mVTSoundFade.StartSound();
    }

    public void OnUpdate()
    {
        if (mAudioObjectPlayOver == null)
            return;
        if (mVTSoundFade.OnUpdate())
            UpdateAllData();
        else
            ReleaseAudioObject(isDestroy: false);
    }

    public void Pause(SubEventDataArg arg, string playerName, int id)
    {
        if (pause == (playerName, id) || silence != null)
            return;
        pause = (playerName, id);
        mVTSoundFade.PauseAudioFunction(arg.timeLength);
    }

    /// <summary>Does nothing unless the same player has paused it.</summary>
    public void Resume(SubEventDataArg arg, string playerName, int id)
    {
        if (pause != (playerName, id) || silence != null)
            return;
        pause = null;
        mVTSoundFade.ResumeAudio(arg.timeLength);
    }

    /// <summary>From its present strength; a stop that ends sooner goes on. What pauses, or hasn't begun, ends at once.</summary>
    public void FadeStop(SubEventDataArg arg)
    {
        var end = Mixer.Time + arg.timeLength;
        if (silence <= end)
            return;
        silence = end;
        if (arg.timeLength > 0 && mVTSoundFade.IsPlaying)
            mAudioSource.FadeOut(arg.timeLength);
        else
            ReleaseAudioObject(isDestroy: false);
    }

    /// <summary>The pass that is running is the last one.</summary>
    public void BreakLoop() => mVTSoundFade.BreakLoop();

    /// <summary>Seconds that it has sounded.</summary>
    public double GetAudioPlayLengthRemain() => mAudioSource.Played;

    void OnDestroyCall() => ReleaseAudioObject(isDestroy: true);

    void UpdateAllData()
    {
        if (mElement.containerType == ContainerType.SoundEmpty)
            return;
        mAudioSource.Priority = mElement.GetPriority() + (int)mElement.GetRTPC(CurveYAxisType.Priority);
        mAudioSource.Pan = mElement.GetRTPC(CurveYAxisType.SpeakerPanning);
        var (volume, pitch, lpf, hpf) = (1f, 1f, 0f, 0f);
        foreach (var (element, volumeAddition, pitchAddition, lpfAddition, hpfAddition) in allAddition)
        {
            volume *= gameSaveCacheModel.GetVolume(element, volumeAddition);
            pitch *= gameSaveCacheModel.GetPitch(element, pitchAddition);
            lpf = Math.Max(lpf, gameSaveCacheModel.GetLpf(element, lpfAddition));
            hpf = Math.Max(hpf, gameSaveCacheModel.GetHpf(element, hpfAddition));
        }
        mAudioSource.Pitch = pitch;
        mAudioSource.Volume = Math.Clamp(volume, 0, 1) * mVTSoundFade.GetFadeVolume();
        Filter(mAudioLowPassFilter, lpf, RuntimeUtils.PercentToCutOffHighFrequency);
        Filter(mAudioHighPassFilter, hpf, RuntimeUtils.PercentToCutOffLowFrequency);
    }

    static void Filter(SoundFilter filter, float percent, Func<float, float> cutoff)
    {
        filter.IsEnabled = percent > 0;
        if (percent > 0)
            filter.Cutoff = cutoff(Math.Clamp(percent, 0, 100));
    }

    void ReleaseAudioObject(bool isDestroy)
    {
        if (mAudioObjectPlayOver is not { } playOver)
            return;
        mAudioObjectPlayOver = null;
        var isFinished = !isDestroy && silence == null && mElement.referenceContainer is VTSoundConfig { mLoopModeBox.mIsLoop: false };
        (pause, silence) = (null, null);
        mVTSoundFade.Clear();
        allAddition.Clear();
        if (!isDestroy)
        {
            mAudioLowPassFilter.IsEnabled = mAudioHighPassFilter.IsEnabled = false;
            mOnDestroyTrigger.CallBack = null;
            mOwner.Name = Inactive;
        }
        playOver(isFinished, isDestroy);
        VTSoundSystem.Instance.UnSpawnAudioObject(this);
    }

    /// <summary>A container on the way up, with what chance has added to it in this play.</summary>
    readonly record struct ContainerAndAddition(ContainerTreeElement TargetElement,
        float VolumeAddition, float PitchAddition, float LpfAddition, float HpfAddition);
}

/// <summary>Tells when the object that a voice hangs on is gone.</summary>
public sealed class OnDestroyTrigger : Component
{
    public Action? CallBack { get; set; }

    protected override void Destroyed() => CallBack?.Invoke();
}
