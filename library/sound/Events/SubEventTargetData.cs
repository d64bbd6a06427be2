namespace Casolet.Sound;

/// <summary>What an action is aimed at.</summary>
public readonly record struct SubEventTargetData(ExecuteSoundType SoundType, ContainerTreeElement? Element, GameSyncsElementBox Box)
{
    public enum ExecuteType
    {
        Normal,

        /// <summary>Everything that plays.</summary>
        ControlAll,
        GameSyncs,

        /// <summary>The stored mute flags.</summary>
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

    /// <summary>Whether there is anything that it could change.</summary>
    public bool IsEffect => RuntimeUtils.IsControlAll(SoundType) || (RuntimeUtils.IsGameSyncsType(SoundType) ? !Box.IsNull : Element != null);
}
