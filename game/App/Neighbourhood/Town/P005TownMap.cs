using Casolet.Community;
using Casolet.Friends;
using Casolet.Progression;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>The town map: a street with the homes of players who can be visited, and of neighbours whose room the player can furnish.</summary>
public sealed class P005TownMap : PBase
{
    const float TipDelaySeconds = 1;

    /// <summary>Places of the homes on the town map, indexed by <see cref="NpcSaveData.location"/>.</summary>
    public List<StageObject> npcPointList = [];

    /// <summary>Blueprint from which each home on the map is created.</summary>
    public Blueprint? roomPref;

    public static readonly PageDescription Description = new(PageNumber.P005TownMap)
    {
        Interface = "TownMap/TownMapUI",
        MusicEvent = "BGM_P002Systems",
    };

    public override PageDescription Page => Description;

    protected override void Enabled()
    {
        base.Enabled();
        this.RegisterEvent<EnterFriendsRoomEvent>(static _ => LoadingScene.GotoScene(nameof(PageNumber.P004MatchTask))).DisposeWhenDisabled(this);
    }

    protected override void OnFinishLoading() => AddNpcRoom();

    protected override void OnClickHomeBtnEvent() => LoadingScene.GotoScene(nameof(PageNumber.P001Main));

    void AddNpcRoom()
    {
        var town = this.GetModel<TownMapModel>();
        var allDone = true;
        foreach (var npc in town.GetNpcSaveDatas())
        {
            if (Place(npc) is not { } room)
                continue;
            allDone &= npc.isTaskComplete;
            if (npc.location != 0 || town.GetWeakGuideId() >= (int)GuideType.TownMapNpc)
                continue;
            room.SetGuideFingerActive(true);
            this.SendCommand(new SendGuideBVCommand(GuideAction.Start, GuideType.TownMapNpc));
        }
        foreach (var npc in town.GetNonTaskNpcDatas())
            Place(npc);
        if (allDone)
            Object.DelayAction(TipDelaySeconds, () => this.SendCommand(new CommonTipCommand("Common_Tips005")));
    }

    TownMapRoom? Place(NpcSaveData npc)
    {
        if (npc.location < 0 || npc.location >= npcPointList.Count
            || roomPref?.Instantiate(npcPointList[npc.location]).Get<TownMapRoom>() is not { } room)
            return null;
        room.SetNpcData(npc);
        return room;
    }
}
