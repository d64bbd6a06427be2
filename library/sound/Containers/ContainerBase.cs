using Casolet.Engine;

namespace Casolet.Sound;

/// <summary>One node of the container tree: what plays, or how those below it play.</summary>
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

    /// <summary>As a new container of that kind is.</summary>
    public virtual void Init(ContainerType type)
    {
        mContainerType = type;
        mSoundSourceConfig = new();
        mSoundSourceConfig.Init(type);
    }

    public virtual PlayModeType GetPlayMode() => PlayModeType.Step;

    /// <summary>Whether states change this container at all.</summary>
    public void ChangeEnabledState(bool enable) => _enableState = enable;

    public StatesBox? GetStateBox() => _enableState && targetStates.groupData.Count > 0 ? targetStates : null;

    public MixerGroup? GetMixerGroup() => mSoundSourceConfig.mAudioMixerGroupBox.AudioGroup;

    public void SetMixerGroup(string name) => mSoundSourceConfig.mAudioMixerGroupBox.audioGroupName = name;
}

/// <summary>Groups others and plays nothing itself.</summary>
public sealed class MixerContainer : ContainerBase;

/// <summary>Plays all its children at once.</summary>
public sealed class BlendContainer : ContainerBase
{
    public PlayModeType mPlayModeType;

    public override PlayModeType GetPlayMode() => mPlayModeType;
}

/// <summary>Plays one of its children, by chance.</summary>
public sealed class RandomContainer : ContainerBase
{
    public RandomMode mRandomMode;
    public PlayModeType mPlayModeType;

    /// <summary>What was played isn't played again before so many others were.</summary>
    public bool avoidRepeatingLast;
    public int lastCount = 1;
    public LoopModeBox mLoopModeBox = new();

    /// <summary>What all single plays of this container remember together.</summary>
    [NotWired] public RandomMemory Memory { get; } = new();

    public override PlayModeType GetPlayMode() => mPlayModeType;

    public bool GetIsLoop(ref int passes) => mLoopModeBox.GetIsLoop(ref passes);

    public void ResetRandomIndex() => Memory.Clear();
}

/// <summary>Plays its children in the order of a list.</summary>
public sealed partial class SequenceContainer : ContainerBase
{
    public SequenceMode mSequenceMode;
    public PlayModeType mPlayModeType;
    public LoopModeBox mLoopModeBox = new();
    public SequencePlayListBox _sequencePlayListBox = new();

    public override PlayModeType GetPlayMode() => mPlayModeType;

    public bool GetIsLoop(ref int passes) => mLoopModeBox.GetIsLoop(ref passes);

    public int GetPlayIndex() => _sequencePlayListBox.PlayStepIndex;

    /// <summary>The place in the list to play now; the next play gets the next one.</summary>
    public int GetStepIndex()
    {
        var index = GetPlayIndex();
        _sequencePlayListBox.Next(mSequenceMode);
        return index;
    }

    public void ResetIndex() => _sequencePlayListBox.ResetPlayStepIndex();
}

/// <summary>Plays the children that belong to the current value of a switch or state group.</summary>
public sealed class SwitchContainer : ContainerBase
{
    public PlayModeType mPlayModeType;
    public string selectGroupGuid = "";

    /// <summary>Serves while the group has no value.</summary>
    public string selectMinUnitGuid = "";

    /// <summary>"Switch" or "State": what kind of group it is.</summary>
    public string selectElementType = "";
    public SwitchAssignedObjectsBox assignedObjectsBox = new();
    public SwitchContainerChildStateBox switchContainerChildStateBox = new();

    /// <summary>The value of the last choice.</summary>
    [NotWired] public string? PreStateOrSwitchUid { get; set; }

    public override PlayModeType GetPlayMode() => mPlayModeType;
}
