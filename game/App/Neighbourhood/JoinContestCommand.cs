using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.State;
using Casolet.Votes;

namespace Casolet.App;

/// <summary>
/// The picture has been taken: the player takes part, and has what everybody gets who enters. What comes back shows that, and then the
/// fair.
/// </summary>
public sealed class JoinContestCommand : Command<Action>
{
    protected override Action OnExecute()
    {
        var contests = this.GetSystem<VoteSystem>();
        var id = contests.JoinContestId;
        Action? showPrizes;
        using (ArchiveManager.SaveAsOne())
        {
            this.GetModel<VoteModel>().JoinContest(id);
            this.SendCommand(new DailyTaskCommand(TaskType.Competition));
            showPrizes = contests.GiveJoinRewards(id, BackToVote);
        }
        // Nothing is unsaved any more: what was made for the contest stays there.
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
