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

    public ExecuteType Type => SoundType switch
    {
        ExecuteSoundType.StopAll or ExecuteSoundType.PauseAll or ExecuteSoundType.ResumeAll
            or ExecuteSoundType.ResetVolumeAll or ExecuteSoundType.ResetPitchAll
            or ExecuteSoundType.UnMuteAll or ExecuteSoundType.ResetLPFAll or ExecuteSoundType.ResetHPFAll => ExecuteType.ControlAll,
        >= ExecuteSoundType.SetGameParameter => ExecuteType.GameSyncs,
        ExecuteSoundType.MuteBGM or ExecuteSoundType.UnMuteBGM or ExecuteSoundType.MuteOther or ExecuteSoundType.UnMuteOther
            or ExecuteSoundType.MuteSFX or ExecuteSoundType.UnMuteSFX
            or ExecuteSoundType.MuteVO or ExecuteSoundType.UnMuteVO => ExecuteType.NoEnterTreeEvent,
        _ => ExecuteType.Normal,
    };

    public string TargetName => Type switch
    {
        ExecuteType.ControlAll => "",
        ExecuteType.NoEnterTreeEvent => $"{SoundType}",
        ExecuteType.GameSyncs when SoundType is ExecuteSoundType.SetGameParameter or ExecuteSoundType.ResetGameParameter => Box.groupName,
        ExecuteType.GameSyncs when SoundType is ExecuteSoundType.SetState or ExecuteSoundType.SetSwitch => $"{Box.groupName}\\{Box.minUnitName}",
        _ => Element?.m_Name ?? "",
    };

    /// <summary>Whether there is anything that it could change.</summary>
    public bool IsEffect => SoundType switch
    {
        ExecuteSoundType.SetGameParameter or ExecuteSoundType.ResetGameParameter
            or ExecuteSoundType.SetState or ExecuteSoundType.SetSwitch => Box.groupName.Length > 0,
        _ => Element != null || Type is ExecuteType.ControlAll or ExecuteType.NoEnterTreeEvent,
    };
}
