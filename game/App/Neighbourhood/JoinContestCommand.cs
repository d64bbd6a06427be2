using Casolet.Engine;
using Casolet.Progression;
using Casolet.State;
using Casolet.Votes;

namespace Casolet.App;

/// <summary>The picture has been taken: the player takes part, and gets what everybody does who enters.</summary>
public sealed class JoinContestCommand : Command
{
    protected override void OnExecute()
    {
        var contests = this.GetSystem<VoteSystem>();
        var id = contests.JoinContestId;
        var hasPrizes = false;
        using (ArchiveManager.SaveAsOne())
        {
            this.GetModel<VoteModel>().JoinContest(id);
            this.SendCommand(new DailyTaskCommand(TaskType.Competition));
            hasPrizes = contests.GiveJoinRewards(id, BackToVote);
        }
        if (!hasPrizes)
            BackToVote();
    }

    static void BackToVote()
    {
        Pointer.IsOn = false;
        LoadingScene.GotoScene(nameof(PageNumber.P006LikesVote));
    }
}
