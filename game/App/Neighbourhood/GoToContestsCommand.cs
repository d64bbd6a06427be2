using Casolet.Engine;
using Casolet.Votes;

namespace Casolet.App;

/// <summary>Opens the page of the contests.</summary>
/// <param name="enterSource">1 from home, 2 from a daily task.</param>
public sealed class GoToContestsCommand(int enterSource) : Command
{
    protected override void OnExecute()
    {
        this.Report(new CompetitionBvEvent { Behavior = 1, EnterSource = enterSource });
        var contests = this.GetSystem<VoteSystem>();
        (contests.EnterSource, contests.JoinContestId) = (enterSource, 0);
        // The first two entries are then there when somebody wants to see them.
        this.GetSystem<VoteImageCash>().RequestVoteImage();
        LoadingScene.GotoScene(nameof(PageNumber.P006LikesVote));
    }
}
