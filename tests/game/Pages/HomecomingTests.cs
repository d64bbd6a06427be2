using Casolet.App;
using Casolet.Community;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Game.Tests.Content;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using Xunit;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests what happens when the player comes home, such as the request for a rating.</summary>
public sealed class HomecomingTests : IClassFixture<PackedHome>, IDisposable
{
    public HomecomingTests() => NetworkSettings.Instance.storeUrl = "https://store.example.org/casolet";

    static GameModel Progress => Architecture.Current.GetModel<GameModel>();

    static GameSystem Run => Architecture.Current.GetSystem<GameSystem>();

    public void Dispose() => NetworkSettings.Instance.storeUrl = "";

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
    public void Where_no_stars_can_be_given_the_gift_of_the_day_comes_instead()
    {
        NetworkSettings.Instance.storeUrl = "";
        (Progress.BackMainSceneCount, Progress.ShowFirstTimeRating) = (7, 0);
        (Progress.SignDays.Value, Progress.LastSignTime.Value, Run.HasShowSignReward) = (0, "", false);
        Run.ForgetLastSource();
        using var page = new OpenPage(PageNumber.P001Main);
        OpenPage.Wait(2);
        Assert.Equal(0, Progress.ShowFirstTimeRating);
        Assert.True(Architecture.Current.GetSystem<PopupSystem>().HasPopup<PopupDailySignRewardController>());
    }

    [Fact]
    public void Whoever_has_tapped_a_way_out_is_not_asked_for_stars()
    {
        (Progress.BackMainSceneCount, Progress.ShowFirstTimeRating) = (7, 0);
        Run.ForgetLastSource();
        using var page = new OpenPage(PageNumber.P001Main);
        Assert.True(LoadingScene.GotoScene(nameof(PageNumber.P005TownMap)));
        OpenPage.Arrive();
        Assert.Equal(0, Progress.ShowFirstTimeRating);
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
