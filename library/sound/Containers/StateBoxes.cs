using Casolet.Engine;

namespace Casolet.Sound;

/// <summary>What the states of some groups change about a container.</summary>
[Wired]
public sealed class StatesBox
{
    public List<ContainerStateGroup> groupData = [];

    public ContainerStateGroup? GetGroupData(string groupGuid) => groupData.Find(group => group.stateGroupGuid == groupGuid);

    public ContainerStateData? GetContainerStateData(string groupGuid, string stateGuid) => GetGroupData(groupGuid)?.GetStateData(stateGuid);
}

[Wired]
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

[Wired]
public sealed class ContainerStateData
{
    public string stateElementGuid = "";

    /// <summary>Decibels.</summary>
    public float volume;
    public float pitch;

    /// <summary>Percent.</summary>
    public float lpf, hpf;

    public void PasteValue(ContainerStateData from) => (volume, pitch, lpf, hpf) = (from.volume, from.pitch, from.lpf, from.hpf);
}

/// <summary>Which children of a switch container play for which switch or state.</summary>
[Wired]
public sealed class SwitchAssignedObjectsBox
{
    public List<AssignedObjectsBoxData> assignedObjectsBoxData = [];

    public AssignedObjectsBoxData? GetBoxData(string guid) => assignedObjectsBoxData.Find(data => data.switchOrStateGuid == guid);
}

[Wired]
public sealed class AssignedObjectsBoxData
{
    public string switchOrStateGuid = "";
    public List<string> containerGuid = [];

    public bool HadContainer => containerGuid.Count > 0;
}

[Wired]
public sealed class SwitchContainerChildStateBox
{
    public List<SwitchContainerChildState> childStateBox = [];

    public SwitchContainerChildState? GetTargetChildState(string uid) => childStateBox.Find(state => state.childContainerUid == uid);
}

[Wired]
public sealed class SwitchContainerChildState
{
    public string childContainerUid = "";

    /// <summary>It doesn't play when the same value is chosen again.</summary>
    public bool playFirstOnly;

    /// <summary>What still plays isn't started anew.</summary>
    public bool continuePlay;
}
