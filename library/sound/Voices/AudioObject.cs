namespace Casolet.Sound;

/// <summary>Plays one sound. Each frame, applies the current volume, pitch and filters of its container and the parent containers.</summary>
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

    // Identifies the call that paused the sound. Only a matching call can resume it. Null if the sound isn't paused.
    (string Player, int Id)? pause;

    // End of the current fade-out on the audio clock, in seconds. Null if the sound isn't being stopped.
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

    /// <summary>Current volume, from 0 to 1.</summary>
    public float Volume => mAudioSource.Volume;

    /// <summary>Returns the volume of a mixer group including its parents, in decibels.</summary>
    /// <param name="dB">Volume of a sound that plays through the group, added to the result.</param>
    public static float GetAudioMixerGroupVolume(MixerGroup? group, float dB = 0) => group.Exists() ? dB + group.TotalVolume : 0;

    /// <summary>Whether the scene object of this sound still exists.</summary>
    public bool MakeSureObject() => mOwner.Exists();

    /// <param name="isOtherParent">True to play the sound at the parent's position, false for the same volume everywhere.</param>
    public void SetParent(StageObject parent, bool isOtherParent)
    {
        mOwner.SetParent(parent, keepWorldPose: false);
        mOwner.LocalPosition = default;
        mOnDestroyTrigger.IsEnabled = isOtherParent;
        mOnDestroyTrigger.Callback = isOtherParent ? OnDestroyCall : null;
        mAudioSource.SpatialBlend = isOtherParent ? 1 : 0;
    }

    /// <param name="playOver">
    /// Called when the sound ends, with two values: was it played completely (never true for loops), and was its object destroyed?
    /// </param>
    public void SetAudioObjectInfo(
        PropagationChainArg chain, ContainerTreeElement element, VTSoundConfig container, Action<bool, bool> playOver)
    {
        (mElement, mAudioObjectPlayOver) = (element, playOver);
        mOwner.Name = (container as ICanGetClipInfo)?.GetClipName() ?? element.m_Name;
        mAudioSource.MinDistance = container.GetMinDistance();
        mAudioSource.MaxDistance = container.GetMaxDistance();
        mAudioSource.Spread = container.GetSpread();
        mAudioSource.Group = container.GetMixerGroup();
        // The previous sound may have left the pitch at 0.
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
        var delay = gameSaveCacheModel.GetDelay(mElement) + mElement.GetOffsetFromGameParameters(CurveYAxisType.InitialDelay);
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

    /// <summary>Resumes the sound if it was paused with the same player name and id.</summary>
    public void Resume(SubEventDataArg arg, string playerName, int id)
    {
        if (pause != (playerName, id) || silence != null)
            return;
        pause = null;
        mVTSoundFade.ResumeAudio(arg.timeLength);
    }

    /// <summary>Fades out and ends the sound, unless it is already ending sooner. A sound that is paused or hasn't begun ends immediately.</summary>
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

    /// <summary>Ends a loop after its current repetition.</summary>
    public void BreakLoop() => mVTSoundFade.BreakLoop();

    /// <summary>Returns how long the sound has been playing, in seconds. Despite the method's name, this isn't the remaining time.</summary>
    public double GetAudioPlayLengthRemain() => mAudioSource.Played;

    void OnDestroyCall() => ReleaseAudioObject(isDestroy: true);

    void UpdateAllData()
    {
        if (mElement.containerType == ContainerType.SoundEmpty)
            return;
        mAudioSource.Priority = mElement.GetPriority() + (int)mElement.GetOffsetFromGameParameters(CurveYAxisType.Priority);
        mAudioSource.Pan = mElement.GetOffsetFromGameParameters(CurveYAxisType.SpeakerPanning);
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
            mOnDestroyTrigger.Callback = null;
            mOwner.Name = Inactive;
        }
        playOver(isFinished, isDestroy);
        VTSoundSystem.Instance.UnSpawnAudioObject(this);
    }

    /// <summary>A sound container and the random offsets that were chosen for its volume, pitch and filters.</summary>
    readonly record struct ContainerAndAddition(ContainerTreeElement TargetElement,
        float VolumeAddition, float PitchAddition, float LpfAddition, float HpfAddition);
}

/// <summary>Calls back when its object is destroyed, for example together with a parent.</summary>
public sealed class OnDestroyTrigger : Component
{
    public Action? Callback { get; set; }

    protected override void Destroyed() => Callback?.Invoke();
}
