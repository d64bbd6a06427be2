using Casolet.Community;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.App;

/// <summary>Opens the town, with others in it than last time. Who comes back from one of its homes only changes pages, and finds the same.</summary>
public sealed class EnterTownMapCommand : Command
{
    protected override void OnExecute()
    {
        if (!LoadingScene.GotoScene(nameof(PageNumber.P005TownMap)))
            return;
        LoadingScene.SetWaitFlag(nameof(EnterTownMapCommand), 0);
        this.GetModel<TownMapModel>().ClearNonTaskNpcData();
        this.GetSystem<TownMapSystem>().InitNpcData(isFilled =>
        {
            LoadingScene.SetWaitFlag($"OnGetNpcResp {(isFilled ? "success" : "unsuccess")}", isFilled ? 1 : -1);
            if (!isFilled)
                this.GetSystem<GameSystem>().CashTipStr = "Phone_Tips005";
        });
    }
}

/// <summary>Goes into the home of a player. Hearts that are given there count in the town.</summary>
public sealed class VisitTownMapNpcCommand(NpcSaveData npcData) : Command
{
    protected override void OnExecute() => this.SendCommand(new EnterOtherHomeCommand(new()
    {
        PlayerId = npcData.npcId,
        PlayerNameId = npcData.npcNameId ?? "",
        LikeNum = npcData.likeNum,
        IsLike = npcData.isLike,
        postId = npcData.postId,
        deviceId = npcData.deviceId ?? "",
        accountId = npcData.accountId ?? "",
    }, EnterSceneSource.TownMap, this.GetModel<TownMapModel>().LikedNpc));
}
