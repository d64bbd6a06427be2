using Casolet.Progression;
using Casolet.State;
using Casolet.Votes;

namespace Casolet.App;

/// <summary>Methods for the pages on which the player can create an entry for a contest.</summary>
static class ContestPageExtensions
{
    /// <summary>Starts the tutorial about contests if the player creates an entry for the first time.</summary>
    public static void StartContestGuideIfNeeded(this PBase page)
    {
        if (IsForContest(page) && !page.GetSystem<GuideSystem>().IsGuideFinished(GuideType.FirstEnterContest))
            page.SendCommand(new GuideStartCommand(GuideType.FirstEnterContest, 0));
    }

    /// <summary>Reports to analytics that the player wants to leave the page without entering the contest.</summary>
    public static void AddExitCompetitionBvEvent(this PBase page)
    {
        if (IsForContest(page))
            page.GetSystem<VoteSystem>().Tell(ContestAction.LeaveWithoutEntry, page.GetSystem<VoteSystem>().JoinContestId);
    }

    static bool IsForContest(PBase page) => page.GetSystem<GameSystem>().EnterSceneSource == EnterSceneSource.Vote;
}
