namespace Casolet.Core;

/// <summary>The tutorials. Saved games contain these numbers, so don't change them.</summary>
public enum GuideType
{
    None = 0,
    MainSceneToCasolet = 1,
    PhoneCommunity = 2,
    LikesVote = 3,
    LikesVote2 = 4,
    CasoletGuideOne = 9,
    CasoletGuideTwo = 10,
    FirstEnterContest = 11,
    DailyTaskIcon = 20,
    DailyTaskGetReward = 21,
    MainSceneToMatchTask = 22,
    DressUpSave = 101,
    DressUpChangePerson = 102,
    LikesVoting = 103,
    LikesVoteAward = 104,
    TownMapNpc = 105,
    CasoletGuideThree = 106,
    MarchTaskUIGuideTwo = 107,
    DressUpClickDress = 108,
    ClickCommunity = 109,
    CasoletMoveGuide = 110,
    MatchTaskNotEnforceGuideOne = 111,
    MatchTaskNotEnforceGuideTwo = 112,
    CasoletMoveGuide2 = 113,
    DressUpChangeColor = 114,
}
