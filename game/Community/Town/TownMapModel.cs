using Casolet.Config;
using Casolet.State;

namespace Casolet.Community;

/// <summary>Raised when the player has completed the town map's tutorial. The hand that points at a home is then hidden.</summary>
public readonly record struct TownMapWeakGuideComplete(int GuideId);

/// <summary>
/// Residents on the town map. Neighbours with a match task (a room that the player can furnish) are saved until the task is done. Other residents
/// aren't saved. They are chosen again each time the map is opened.
/// </summary>
public sealed class TownMapModel : AdvanceManagedModel<NpcSaveDataList>
{
    readonly List<NpcSaveData> _nonTasknpcList = [];

    public override string GetModelName() => "townMap";

    public IReadOnlyList<NpcSaveData> GetNpcSaveDatas() => SerializerData.npcList!;

    public IReadOnlyList<NpcSaveData> GetNonTaskNpcDatas() => _nonTasknpcList;

    /// <summary>Returns the ids of the tasks that neighbours offer first. Despite the method's name, these aren't ids of characters.</summary>
    public IReadOnlyList<int> GetDefaultNpcIdList() => SerializerData.defaultNpcIdList!;

    public int GetWeakGuideId() => SerializerData.weakGuideId;

    public bool IsFirstCreateNpc() => SerializerData.isFirstCreateNpc;

    public void AddNpcSaveData(List<NpcSaveData> npcs)
    {
        SerializerData.npcList!.AddRange(npcs);
        SerializerData.defaultNpcIdList!.RemoveAll(order => npcs.Exists(npc => npc.taskId == order));
        SerializerData.isFirstCreateNpc = false;
        Save();
    }

    public void AddNonTaskNpcData(List<NpcSaveData> npcs) => _nonTasknpcList.AddRange(npcs);

    /// <summary>Clears the town map, except for the neighbours whose room the player can still furnish.</summary>
    public void ClearNonTaskNpcData()
    {
        _nonTasknpcList.Clear();
        if (SerializerData.npcList!.RemoveAll(static npc => npc.isTaskComplete) > 0)
            Save();
    }

    public void CompletedTask(int taskId)
    {
        if (SerializerData.npcList!.Find(npc => npc.taskId == taskId) is not { } npc)
            return;
        npc.isTaskComplete = true;
        Save();
    }

    public void LikedNpc(int npcId, bool isLike)
    {
        var saved = SerializerData.npcList!.Find(npc => npc.npcId == npcId);
        if ((saved ?? _nonTasknpcList.Find(npc => npc.npcId == npcId)) is not { } liked)
            return;
        liked.isLike = isLike;
        liked.likeNum += isLike ? 1 : -1;
        if (saved != null)
            Save();
    }

    public void SetWeakGuideComplete(int guideId)
    {
        SerializerData.weakGuideId = guideId;
        Save();
        this.SendEvent(new TownMapWeakGuideComplete(guideId));
    }

    protected override void OnLoaded()
    {
        SerializerData.npcList ??= [];
        SerializerData.defaultNpcIdList ??= CommunitySettings.Numbers("10022");
    }
}
