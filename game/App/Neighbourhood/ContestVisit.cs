using Casolet.Engine;
using Casolet.Progression;
using Casolet.State;
using Casolet.Votes;

namespace Casolet.App;

/// <summary>What a page does when one has come there to make something for a contest.</summary>
static class ContestVisit
{
    /// <summary>Who does so for the first time hears what it is about.</summary>
    public static void CheckContestGuide(this PBase page)
    {
        if (IsForContest(page) && !page.GetSystem<GuideSystem>().IsGuideFinished(GuideType.FirstEnterContest))
            page.SendCommand(new GuideStartCommand(GuideType.FirstEnterContest, 0));
    }

    /// <summary>Who turns to go without an entry is counted.</summary>
    public static void AddExitCompetitionBvEvent(this PBase page)
    {
        if (IsForContest(page))
            page.GetSystem<VoteSystem>().Tell(5, page.GetSystem<VoteSystem>().JoinContestId);
    }

    static bool IsForContest(PBase page) => page.GetSystem<GameSystem>().EnterSceneSource == EnterSceneSource.Vote;
}
