namespace Casolet.Sound;

public readonly record struct ChangeGroupState(string GroupName, string StateName);

public readonly record struct ChangeGroupSwitch(string GroupName, string SwitchName);

/// <param name="ChangeOriginValue">Whether resetting the game parameter later restores this value.</param>
public readonly record struct ChangeGameParameterValue(GameParameterElement Element, float TargetValue, bool ChangeOriginValue);

public readonly record struct ResetGameSyncsSetting;

/// <summary>Changes the states, switches and game parameters that control sounds. The game identifies them by name.</summary>
public sealed class GameSyncsSystem : AbstractSystem
{
    GameSyncsRuntimeModel model = null!;

    public void OnUpdate() => model.OnUpdate();

    protected override void OnInit()
    {
        model = this.GetModel<GameSyncsRuntimeModel>();
        this.RegisterEvent<ChangeGroupState>(ChangeGroupState);
        this.RegisterEvent<ChangeGroupSwitch>(ChangeGroupSwitch);
        this.RegisterEvent<ChangeGameParameterValue>(ChangeGameParameterValue);
        this.RegisterEvent<ResetGameSyncsSetting>(ResetGameSyncsSetting);
    }

    void ChangeGroupState(ChangeGroupState e)
    {
        if (GameSyncsAsset.Instance is not { } asset || GameSyncsAsset.GetElementByName(asset.stateElements, e.GroupName) is not { } group)
            SoundLog.LogError($"不存在State Group: {e.GroupName}", LogTag.SystemLog);
        else if (!group.hasChildren_MainTree)
            SoundLog.LogError($"State Group: {e.GroupName}不存在子物体", LogTag.SystemLog);
        else if (group.m_Children!.Find(child => child.m_Name == e.StateName) is StateElement state)
            model.ChangeGroupState(group, state.m_Name, state._uniqueID);
        else if (e.StateName == GameSyncsRuntimeModel.NoStateName)
            model.ChangeGroupState(group, e.StateName, "");
        else
            SoundLog.LogError($"{e.StateName}不是State Group: {e.GroupName}的子物体", LogTag.SystemLog);
    }

    void ChangeGroupSwitch(ChangeGroupSwitch e)
    {
        if (GameSyncsAsset.Instance is not { } asset || GameSyncsAsset.GetElementByName(asset.switchElements, e.GroupName) is not { } group)
            SoundLog.LogError($"不存在Switch Group: {e.GroupName}", LogTag.SystemLog);
        else if (group.useGameParameter)
            SoundLog.LogWarning($"Switch Group: {e.GroupName}应用了GameParameter,不能直接切换switch", LogTag.SystemLog);
        else if (!group.hasChildren_MainTree)
            SoundLog.LogError($"不是Switch Group: {e.GroupName}不存在子物体", LogTag.SystemLog);
        else if (group.m_Children!.Find(child => child.m_Name == e.SwitchName) is SwitchElement chosen)
            model.ChangeGroupSwitch(group, chosen._uniqueID);
        else
            SoundLog.LogError($"{e.SwitchName}不是Switch Group: {e.GroupName}的子物体", LogTag.SystemLog);
    }

    void ChangeGameParameterValue(ChangeGameParameterValue e)
    {
        model.ChangeGameParameterValue(e.Element._uniqueID, e.TargetValue, e.ChangeOriginValue);
        foreach (var group in GameSyncsAsset.Instance?.switchElements ?? [])
            if (group is { ElementType: GameSyncsElementType.Group, useGameParameter: true } && group.selectGameParameter == e.Element._uniqueID)
                SelectSwitchByParameter(group, e.TargetValue);
    }

    void SelectSwitchByParameter(SwitchElement group, float value)
    {
        foreach (var choice in group.useGameParameterData)
        {
            if (choice.valueArea.Count == 0)
                return;
            if (!choice.valueArea.Exists(area => value >= area.X && value < area.Y))
                continue;
            model.ChangeGroupSwitch(group, choice.switchGuid);
            return;
        }
    }

    void ResetGameSyncsSetting(ResetGameSyncsSetting e) => model.Clear();
}
