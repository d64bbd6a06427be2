namespace Casolet.Core;

/// <summary>Where the player opened a page from.</summary>
public enum EnterSceneSource
{
    None = 0,
    Community = 1,
    Vote = 2,
    TownMap = 3,
    DailyTask = 4,
    FirstLoading = 5,
    MainHead = 6,
    CheatDressUp = 7,
    OnlineReward = 8,
}
