namespace Casolet.Sound;

/// <summary>The sound container, state, switch or game parameter that an action of a sound event affects.</summary>
public readonly record struct SubEventTargetData(ExecuteSoundType SoundType, ContainerTreeElement? Element, GameSyncsElementBox Box)
{
    public enum ExecuteType
    {
        Normal,

        /// <summary>The action affects all sound containers.</summary>
        ControlAll,
        GameSyncs,

        /// <summary>Mutes or unmutes all sounds of one category: music, effects or voices.</summary>
        NoEnterTreeEvent,
    }

    public ExecuteType Type =>
        RuntimeUtils.IsExecuteAllSound(SoundType) ? ExecuteType.ControlAll
        : RuntimeUtils.IsNoEnterEvent(SoundType) ? ExecuteType.NoEnterTreeEvent
        : RuntimeUtils.IsNoAffectedBySpecialEventType(SoundType) ? ExecuteType.GameSyncs
        : ExecuteType.Normal;

    public bool IsNormal => Type == ExecuteType.Normal;
    public bool IsControlAll => Type == ExecuteType.ControlAll;
    public bool IsGameSyncs => Type == ExecuteType.GameSyncs;
    public bool IsNoEnterTreeEvent => Type == ExecuteType.NoEnterTreeEvent;

    public string TargetName => Type switch
    {
        ExecuteType.ControlAll => "",
        ExecuteType.NoEnterTreeEvent => $"{SoundType}",
        _ when RuntimeUtils.IsControlGameParameter(SoundType) => Box.groupName,
        _ when RuntimeUtils.IsControlStateOrSwitch(SoundType) => $"{Box.groupName}\\{Box.minUnitName}",
        _ => Element?.m_Name ?? "",
    };

    /// <summary>Whether the action has a target, or needs none.</summary>
    public bool IsEffect => RuntimeUtils.IsControlAll(SoundType) || (RuntimeUtils.IsGameSyncsType(SoundType) ? !Box.IsNull : Element != null);
}
