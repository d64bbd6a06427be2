using Casolet.Community;
using Casolet.State;

namespace Casolet.App;

/// <summary>
/// Opens the town map with newly chosen players. When the player returns from a visit, the map opens without this command and shows the same players
/// as before.
/// </summary>
public sealed class EnterTownMapCommand : Command
{
    protected override void OnExecute()
    {
        if (!LoadingScene.GotoScene(nameof(PageNumber.P005TownMap)))
            return;
        LoadingScene.SetPageChangeWaitFlag(nameof(EnterTownMapCommand), PageChangeState.Waiting);
        this.GetModel<TownMapModel>().ClearNonTaskNpcData();
        this.GetSystem<TownMapSystem>().InitNpcData(isFilled =>
        {
            LoadingScene.SetPageChangeWaitFlag(
                $"OnGetNpcResp {(isFilled ? "success" : "unsuccess")}", isFilled ? PageChangeState.Ready : PageChangeState.Failed);
            if (!isFilled)
                this.GetSystem<GameSystem>().CashTipStr = "Phone_Tips005";
        });
    }
}

/// <summary>Visits a player's home from the town map. If the player likes the home, <see cref="TownMapModel"/> is updated.</summary>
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
