namespace Casolet.Sound;

/// <summary>Plays the sounds that the game has selected, such as footsteps on wood. The selection can change during the playback.</summary>
public sealed class SwitchContainerPlayer : OtherContainerPlayer
{
    public void ChangePlayChildContainer(bool changeState)
    {
        // In Step mode, sounds that are already playing continue when the game's state changes.
        if (mIsStop || mElement.referenceContainer is not SwitchContainer container || changeState && container.mPlayModeType == PlayModeType.Step)
            return;
        var value = FindCurrentValue(container);
        var (start, retained) = Choose(container, value);
        container.PreStateOrSwitchUid = value;
        foreach (var child in Children)
            if (!retained.Contains(child))
            {
                // This sound doesn't fit the current state of the game. Remove it before stopping it, so that its end doesn't end the whole playback.
                playerChildrenList.Remove(child);
                child.StopContainer(SubEventDataArg.Immediate, child.ContainerCacheID, null);
            }
        CanPlayChildCount = int.MaxValue;
        foreach (var element in start)
            PlayChildContainer(element);
        if (playerChildrenList.Count == 0 && container.mPlayModeType == PlayModeType.Step)
            CurPlayOver();
    }

    protected override void PlayOtherContainer() => ChangePlayChildContainer(changeState: false);

    protected override bool IsContinuePlay() => false;

    // Called when all current sounds have ended. The playback may stay active, to play other sounds when the game's state changes.
    protected override void CurPlayerAllChildrenOver()
    {
        if (mIsStop || mElement.referenceContainer is not SwitchContainer { mPlayModeType: PlayModeType.Continue })
            CurPlayOver();
    }

    static string FindCurrentValue(SwitchContainer container)
    {
        var syncs = VTSoundArchitecture.Interface.GetModel<GameSyncsRuntimeModel>();
        var value = container.selectElementType switch
        {
            "Switch" => syncs.GetGroupTargetSwitch(container.selectGroupGuid),
            "State" => syncs.GetGroupTargetState(container.selectGroupGuid) is { CurrentUid: { Length: > 0 } state } ? state : null,
            _ => "",
        };
        return value ?? container.selectMinUnitGuid;
    }

    (List<ContainerTreeElement> Start, List<ContainerPlayerBase> Retained) Choose(SwitchContainer container, string value)
    {
        var (start, retained) = (new List<ContainerTreeElement>(), new List<ContainerPlayerBase>());
        foreach (var uid in container.assignedObjectsBox.GetBoxData(value)?.containerGuid ?? [])
        {
            var state = container.switchContainerChildStateBox.GetTargetChildState(uid);
            if (state is { playFirstOnly: true } && value == container.PreStateOrSwitchUid)
                continue;
            if (container.mPlayModeType == PlayModeType.Continue
                && state is { continuePlay: true }
                && playerChildrenList.Find(child => child.mElement.UniqueID == uid) is { } playing)
                retained.Add(playing);
            else if (RunTimeReferenceContainerManager.Instance.GetElementByUniqueID(uid) is { } element)
                start.Add(element);
        }
        return (start, retained);
    }
}
