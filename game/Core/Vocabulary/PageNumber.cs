namespace Casolet.Core;

/// <summary>The pages of the game. Each value has the name of the scene that contains the page.</summary>
public enum PageNumber
{
    None = -1,
    P000Welcome = 0,
    P001Main = 1,
    P002DressUp = 2,
    P003Casolet = 3,
    P004MatchTask = 4,
    P005TownMap = 5,
    P006LikesVote = 6,
    P007OtherHome = 7,
    P008RoomRandom = 8,
}
