using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Progression;
using Casolet.State;
using Casolet.Votes;

namespace Casolet.App;

/// <summary>
/// Enters the player in the selected contest, and gives the reward for taking part. Sent after the photo for the contest was taken. Returns an action
/// that shows the reward and then opens the contest page.
/// </summary>
public sealed class JoinContestCommand : Command<Action>
{
    protected override Action OnExecute()
    {
        var contests = this.GetSystem<VoteSystem>();
        var id = contests.JoinContestId;
        Action? showPrizes;
        using (ArchiveManager.BeginCombinedSave())
        {
            this.GetModel<VoteModel>().JoinContest(id);
            this.SendCommand(new DailyTaskCommand(TaskType.Competition));
            showPrizes = contests.GiveJoinRewardsAndGetPopup(id, BackToVote);
        }
        // The room or outfit was made for the contest only. Don't ask the player to save it.
        this.GetSystem<DecorSystem>().NeedPopSureUI = false;
        this.GetSystem<DressUpSystem>().dressUpChange.Value = false;
        return showPrizes ?? BackToVote;
    }

    public static void BackToVote()
    {
        Pointer.IsOn = false;
        LoadingScene.GotoScene(nameof(PageNumber.P006LikesVote));
    }
}
