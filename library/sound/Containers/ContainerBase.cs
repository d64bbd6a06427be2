namespace Casolet.Sound;

/// <summary>Base class of sound containers. A container plays a sound, or defines how the containers below it are played.</summary>
public abstract class ContainerBase : DataAsset
{
    bool _enableState = true;

    public SoundSourceConfig mSoundSourceConfig = new();
    public ContainerType mContainerType;
    public RTPCBox rtpcBox = new();
    public StatesBox targetStates = new();

    public float ContainerDelay { get => mSoundSourceConfig.mDelay; set => mSoundSourceConfig.mDelay = value; }

    public int ContainerPriority { get => mSoundSourceConfig.priority; set => mSoundSourceConfig.priority = value; }

    public float BasicContainerVolume { get => mSoundSourceConfig.mVolume; set => mSoundSourceConfig.SetBasicVolume(value); }

    public float BasicContainerPitch { get => mSoundSourceConfig.mPitch; set => mSoundSourceConfig.SetBasicPitch(value); }

    /// <summary>Sets the default values for a new sound container of this type.</summary>
    public virtual void Init(ContainerType type)
    {
        mContainerType = type;
        mSoundSourceConfig = new();
        mSoundSourceConfig.Init(type);
    }

    public virtual PlayModeType GetPlayMode() => PlayModeType.Step;

    /// <summary>Sets whether game states affect this sound container.</summary>
    public void ChangeEnabledState(bool enable) => _enableState = enable;

    public StatesBox? GetStateBox() => _enableState && targetStates.groupData.Count > 0 ? targetStates : null;

    public MixerGroup? GetMixerGroup() => mSoundSourceConfig.mAudioMixerGroupBox.AudioGroup;

    public void SetMixerGroup(string name) => mSoundSourceConfig.mAudioMixerGroupBox.audioGroupName = name;

    public string GetMixerGroupName() => mSoundSourceConfig.mAudioMixerGroupBox.audioGroupName;

    /// <summary>Returns a setting that the authoring tools store. It has no effect on the sound.</summary>
    public bool GetAudioMixerGroupOverrideParent() => mSoundSourceConfig.mAudioMixerGroupBox.overrideParent;
}

/// <summary>A sound container that only groups others and can't be played itself.</summary>
public sealed class MixerContainer : ContainerBase;

/// <summary>A sound container that plays all its children simultaneously.</summary>
public sealed class BlendContainer : ContainerBase
{
    public PlayModeType mPlayModeType;

    public override PlayModeType GetPlayMode() => mPlayModeType;
}

/// <summary>A group of sounds that plays one random sound, or all its sounds in random order.</summary>
public sealed class RandomContainer : ContainerBase
{
    public RandomMode mRandomMode;
    public PlayModeType mPlayModeType;

    /// <summary>Whether a sound of this group can only be repeated after at least <see cref="lastCount"/> others were played.</summary>
    public bool avoidRepeatingLast;
    public int lastCount = 1;
    public LoopModeBox mLoopModeBox = new();

    /// <summary>Remembers which sounds were played last, so that the next playback can choose a different one.</summary>
    [DataIgnore] public NonRepeatingIndexPicker Memory { get; } = new();

    public override PlayModeType GetPlayMode() => mPlayModeType;

    public bool GetIsLoop(ref int passes) => mLoopModeBox.GetIsLoop(ref passes);

    public void ResetRandomIndex() => Memory.Clear();
}

/// <summary>A sound container that plays its children in the order of a play list. Each playback plays one entry, or all of them in turn.</summary>
public sealed partial class SequenceContainer : ContainerBase
{
    public SequenceMode mSequenceMode;
    public PlayModeType mPlayModeType;
    public LoopModeBox mLoopModeBox = new();
    public SequencePlayListBox _sequencePlayListBox = new();

    public override PlayModeType GetPlayMode() => mPlayModeType;

    public bool GetIsLoop(ref int passes) => mLoopModeBox.GetIsLoop(ref passes);

    public int GetPlayIndex() => _sequencePlayListBox.PlayStepIndex;

    /// <summary>Returns the index of the sound to play now, and moves on to the next sound.</summary>
    public int GetStepIndex()
    {
        var index = GetPlayIndex();
        _sequencePlayListBox.Next(mSequenceMode);
        return index;
    }

    public void ResetIndex() => _sequencePlayListBox.ResetPlayStepIndex();
}

/// <summary>A group of sounds from which the game selects some by a value, such as "wood" for footsteps.</summary>
public sealed class SwitchContainer : ContainerBase
{
    public PlayModeType mPlayModeType;
    public string selectGroupGuid = "";

    /// <summary>The game selects sounds by a value, such as "wood" for footsteps. This is the id of the default value.</summary>
    public string selectMinUnitGuid = "";

    /// <summary>Kind of game value that selects the sounds to play: "Switch" or "State".</summary>
    public string selectElementType = "";
    public SwitchAssignedObjectsBox assignedObjectsBox = new();
    public SwitchContainerChildStateBox switchContainerChildStateBox = new();

    [DataIgnore] public string? PreStateOrSwitchUid { get; set; }

    public override PlayModeType GetPlayMode() => mPlayModeType;
}
