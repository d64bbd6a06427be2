using Casolet.Votes;

namespace Casolet.App;

/// <param name="enterSource">Where the player comes from, for analytics: 1 for the main page, 2 for a daily task.</param>
public sealed class GoToContestsCommand(int enterSource) : Command
{
    protected override void OnExecute()
    {
        this.Report(new CompetitionBvEvent(Behavior: ContestAction.OpenPage, EnterSource: enterSource));
        var contests = this.GetSystem<VoteSystem>();
        (contests.EnterSource, contests.JoinContestId) = (enterSource, 0);
        // Request the images for the first vote now, so that they are ready when the player votes.
        this.GetSystem<VoteImageCash>().RequestVoteImage();
        LoadingScene.GotoScene(nameof(PageNumber.P006LikesVote));
    }
}
