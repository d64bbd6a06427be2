namespace Casolet.Sound;

/// <summary>A node in the tree of sounds: a single sound, a group of sounds, or a folder.</summary>
[DataInclude]
public sealed partial class ContainerTreeElement : AudioTreeElement
{
    readonly Dictionary<string, StateBoxProperty> _stateBoxProperties = [];
    ContainerBase? m_ReferenceContainer;
    GameSyncsRuntimeModel? _gameSyncsRuntimeModel;

    public ContainerType containerType;
    public UniqueIDBox uniqueIDBox = new();

    public ContainerTreeElement() => audioTreeType = AudioTreeType.Containers;

    public string UniqueID => uniqueIDBox._uniqueID;

    /// <summary>The asset of this sound or group of sounds. Null for a folder, or if loading fails.</summary>
    public ContainerBase? referenceContainer
    {
        get
        {
            if (containerType is ContainerType.Root or ContainerType.VirtualFolder)
                return null;
            if (m_ReferenceContainer.Exists())
                return m_ReferenceContainer;
            var path = $"{SoundFileUtil.GetContainerFolder()}{m_Name}{SoundFileUtil.assetSuffix}";
            m_ReferenceContainer = SoundManager.LoadAsset<ContainerBase>(path);
            if (m_ReferenceContainer == null)
                SoundLog.LogWarning($"容器根据路径{path}未加载到,将自动从TreeAsset中删除", LogTag.SystemLog);
            return m_ReferenceContainer;
        }
    }

    public ContainerTreeElement? ParentContainer => m_Parent as ContainerTreeElement;

    public override bool hasChildren_Logic =>
        referenceContainer is SequenceContainer sequence ? sequence._sequencePlayListBox.HasPlayList : hasChildren_MainTree;

    public AudioPassFilter? TarGetPassFilter => m_ReferenceContainer?.mSoundSourceConfig.mAudioPassFilter;

    /// <summary>Whether sound containers of this type hold audio clips instead of other containers.</summary>
    public static bool IsNormalContainer(ContainerType type) => type is ContainerType.SoundSFX or ContainerType.SoundVoice or ContainerType.BGM;

    public void EnableState(bool enabled) => m_ReferenceContainer?.ChangeEnabledState(enabled);

    public AudioLimitBox? GetAudioLimitBox() => referenceContainer?.mSoundSourceConfig.mAudioLimitBox;

    /// <summary>Returns the sound container's own priority, or the one that it inherits from its parent.</summary>
    public int GetPriority()
    {
        var source = referenceContainer?.mSoundSourceConfig;
        if (source == null)
            return new SoundSourceConfig().priority;
        return source.mAudioMixerGroupBox.isNoParentMixer || source.priorityOverrideParent || ParentContainer?.referenceContainer == null
            ? source.priority
            : ParentContainer.GetPriority();
    }

    public float GetVolume() => referenceContainer?.mSoundSourceConfig.mVolume ?? 0;

    public float GetPitch() => referenceContainer?.mSoundSourceConfig.mPitch ?? 1;

    /// <summary>Returns the offset that game parameters currently add to a property, such as volume or pitch.</summary>
    public float GetOffsetFromGameParameters(CurveYAxisType target) => m_ReferenceContainer?.rtpcBox.GetValue(target) ?? 0;

    public float GetStateBoxVolume() => SumStateOffsets(SoundProperty.Volume);

    public float GetStateBoxPitch() => SumStateOffsets(SoundProperty.Pitch);

    public float GetStateBoxLpf() => SumStateOffsets(SoundProperty.Lpf);

    public float GetStateBoxHpf() => SumStateOffsets(SoundProperty.Hpf);

    public StateBoxProperty GetTargetStateBoxProperty(string groupUid, string stateUid)
    {
        if (!_stateBoxProperties.TryGetValue(groupUid, out var property))
            _stateBoxProperties[groupUid] = property = new StateBoxProperty(stateUid);
        return property;
    }

    float SumStateOffsets(SoundProperty kind)
    {
        if (m_ReferenceContainer?.GetStateBox() is not { } box)
            return 0;
        _gameSyncsRuntimeModel ??= VTSoundArchitecture.Interface.GetModel<GameSyncsRuntimeModel>();
        var sum = 0f;
        foreach (var group in box.groupData)
        {
            if (_gameSyncsRuntimeModel.GetGroupTargetState(group.stateGroupGuid) is not { } current)
                continue;
            var state = group.GetStateData(current.CurrentUid);
            if (state != null || current.CurrentUid.Length == 0)
                sum += GetTargetStateBoxProperty(group.stateGroupGuid, current.CurrentUid)
                    .InterpolateOffset(current, kind, GetPropertyOffset(state, kind));
        }
        return sum;
    }

    static float GetPropertyOffset(ContainerStateData? state, SoundProperty kind) => state == null ? 0 : kind switch
    {
        SoundProperty.Volume => state.volume,
        SoundProperty.Pitch => state.pitch,
        SoundProperty.Lpf => state.lpf,
        _ => state.hpf,
    };
}

public enum SoundProperty { Volume, Pitch, Lpf, Hpf }

/// <summary>Changes to a sound's volume, pitch and filters that depend on a state of the game, such as day or night. They fade in and out.</summary>
public sealed class StateBoxProperty(string curUid)
{
    readonly float[] current = new float[4];
    readonly float[] before = new float[4];
    string _curUid = curUid;

    public float Volume => current[(int)SoundProperty.Volume];

    public float InterpolateOffset(CurrentStateGroupData group, SoundProperty kind, float targetOffset)
    {
        if (group.CurrentUid != _curUid)
        {
            _curUid = group.CurrentUid;
            current.CopyTo(before, 0);
        }
        var from = before[(int)kind];
        return current[(int)kind] = group.Percent >= 1 ? targetOffset : from + (targetOffset - from) * Math.Clamp(group.Percent, 0, 1);
    }
}
