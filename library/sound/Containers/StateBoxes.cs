namespace Casolet.Sound;

/// <summary>Changes to a sound container's volume, pitch and filters while certain game states are active.</summary>
[DataInclude]
public sealed class StatesBox
{
    public List<ContainerStateGroup> groupData = [];

    public ContainerStateGroup? GetGroupData(string groupGuid) => groupData.Find(group => group.stateGroupGuid == groupGuid);

    public ContainerStateData? GetContainerStateData(string groupGuid, string stateGuid) => GetGroupData(groupGuid)?.GetStateData(stateGuid);
}

[DataInclude]
public sealed class ContainerStateGroup
{
    public string stateGroupGuid = "";
    public List<ContainerStateData> statesData = [];

    public ContainerStateData? GetStateData(string stateGuid)
    {
        foreach (var state in statesData)
            if (state.stateElementGuid == stateGuid)
                return state;
        return null;
    }
}

[DataInclude]
public sealed class ContainerStateData
{
    public string stateElementGuid = "";

    /// <summary>Change of the sound's volume, in decibels.</summary>
    public float volume;
    public float pitch;

    /// <summary>Added to the strength of the low-pass and high-pass filters, in percentage points.</summary>
    public float lpf, hpf;

    public void PasteValue(ContainerStateData from) => (volume, pitch, lpf, hpf) = (from.volume, from.pitch, from.lpf, from.hpf);
}

/// <summary>Assigns sounds to the values that the game can select, for example different footsteps to "wood" and "stone".</summary>
[DataInclude]
public sealed class SwitchAssignedObjectsBox
{
    public List<AssignedObjectsBoxData> assignedObjectsBoxData = [];

    public AssignedObjectsBoxData? GetBoxData(string guid) => assignedObjectsBoxData.Find(data => data.switchOrStateGuid == guid);
}

[DataInclude]
public sealed class AssignedObjectsBoxData
{
    public string switchOrStateGuid = "";
    public List<string> containerGuid = [];

    public bool HadContainer => containerGuid.Count > 0;
}

[DataInclude]
public sealed class SwitchContainerChildStateBox
{
    public List<SwitchContainerChildState> childStateBox = [];

    public SwitchContainerChildState? GetTargetChildState(string uid) => childStateBox.Find(state => state.childContainerUid == uid);
}

[DataInclude]
public sealed class SwitchContainerChildState
{
    public string childContainerUid = "";

    /// <summary>Whether to skip this sound if the same group of sounds is played again.</summary>
    public bool playFirstOnly;

    /// <summary>Whether this sound continues without a restart if the game selects a new group of sounds that also contains it.</summary>
    public bool continuePlay;
}
