using Casolet.Community;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Game.Tests.Content;
using Casolet.Rooms;
using Casolet.State;
using Xunit;

namespace Casolet.Game.Tests.Pages;

/// <summary>What waits for the player at home.</summary>
public sealed class HomecomingTests : IClassFixture<PackedHome>
{
    static GameModel Progress => Architecture.Current.GetModel<GameModel>();

    static GameSystem Run => Architecture.Current.GetSystem<GameSystem>();

    [Fact]
    public void Stars_are_asked_for_once_the_phone_stays_shut()
    {
        (Progress.BackMainSceneCount, Progress.ShowFirstTimeRating) = (7, 0);
        (Run.EnterSceneSource, Run.EnterSceneSource) = (EnterSceneSource.Community, EnterSceneSource.None);
        Assert.Equal(0, AskedAfterComingHome());
        Run.ForgetLastSource();
        Progress.BackMainSceneCount = 8;
        Assert.Equal(1, AskedAfterComingHome());
    }

    [Fact]
    public void Home_is_whole_though_its_picture_cannot_be_read()
    {
        (Progress.BackMainSceneCount, Progress.ShowFirstTimeRating) = (7, 0);
        Run.ForgetLastSource();
        var others = new[] { TownMail.Home, TownMail.Outfit }.Select(static picture =>
        {
            Directory.CreateDirectory(Path.GetDirectoryName(TownMail.PathOf(picture))!);
            return new FileStream(TownMail.PathOf(picture), FileMode.Create, FileAccess.ReadWrite, FileShare.None);
        }).ToArray();
        Assert.Equal(1, AskedAfterComingHome());
        foreach (var other in others)
            other.Dispose();
    }

    [Fact]
    public void Whoever_changes_rooms_in_a_hurry_comes_once()
    {
        using var page = new OpenPage(PageNumber.P001Main);
        foreach (var room in (string[])["Room2", "Room1", "Room2"])
        {
            Assert.True(PackedHome.Decor.ChangeSelectRoom(room));
            OpenPage.Frame();
        }
        OpenPage.Wait(1);
        var people = PackedHome.Decor.GetAllRoomAllItem().OfType<SkeletonPutItemController>().Select(static person => person.Path).ToList();
        Assert.NotEmpty(people);
        Assert.Equal(people.Distinct(), people);
    }

    static int AskedAfterComingHome()
    {
        using var page = new OpenPage(PageNumber.P001Main);
        OpenPage.Wait(2);
        return Progress.ShowFirstTimeRating;
    }
}
