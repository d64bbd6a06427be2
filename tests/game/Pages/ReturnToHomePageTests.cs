using Casolet.App;
using Casolet.Community;
using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Game.Tests.Pages;

public sealed class ReturnToHomePageTests : IClassFixture<GameFixture>, IDisposable
{
    public ReturnToHomePageTests() => NetworkSettings.Instance.storeUrl = "https://store.example.org/casolet";

    static GameModel Progress => Architecture.Current.GetModel<GameModel>();

    static GameSystem Run => Architecture.Current.GetSystem<GameSystem>();

    public void Dispose() => NetworkSettings.Instance.storeUrl = "";

    [Fact]
    public void Rating_is_requested_on_the_seventh_visit_even_if_the_phone_opens()
    {
        (Progress.BackMainSceneCount, Progress.ShowFirstTimeRating) = (8, 0);
        (Run.EnterSceneSource, Run.EnterSceneSource) = (EnterSceneSource.Community, EnterSceneSource.None);
        Assert.Equal(0, CountRatingRequests());
        Progress.BackMainSceneCount = 7;
        (Run.EnterSceneSource, Run.EnterSceneSource) = (EnterSceneSource.Community, EnterSceneSource.None);
        Assert.Equal(1, CountRatingRequests());
        Run.EnterSceneSource = EnterSceneSource.None;
    }

    [Fact]
    public void Daily_sign_in_reward_appears_if_there_is_no_store_page_for_ratings()
    {
        NetworkSettings.Instance.storeUrl = "";
        (Progress.BackMainSceneCount, Progress.ShowFirstTimeRating) = (7, 0);
        (Progress.SignDays.Value, Progress.LastSignTime.Value, Run.HasShowSignReward) = (0, "", false);
        Run.EnterSceneSource = EnterSceneSource.None;
        using var page = new PageDriver(PageNumber.P001Main);
        PageDriver.Wait(2);
        Assert.Equal(0, Progress.ShowFirstTimeRating);
        Assert.True(Architecture.Current.GetSystem<PopupSystem>().HasPopup<PopupDailySignRewardController>());
    }

    [Fact]
    public void Rating_is_not_requested_if_the_player_is_already_leaving_the_page()
    {
        (Progress.BackMainSceneCount, Progress.ShowFirstTimeRating) = (7, 0);
        Run.EnterSceneSource = EnterSceneSource.None;
        using var page = new PageDriver(PageNumber.P001Main);
        Assert.True(LoadingScene.GotoScene(nameof(PageNumber.P005TownMap)));
        PageDriver.WaitForPage();
        Assert.Equal(0, Progress.ShowFirstTimeRating);
    }

    [Fact]
    public void Home_page_works_even_if_the_screenshots_for_the_server_are_locked()
    {
        (Progress.BackMainSceneCount, Progress.ShowFirstTimeRating) = (7, 0);
        Run.EnterSceneSource = EnterSceneSource.None;
        var others = new[] { Screenshots.Home, Screenshots.Outfit }.Select(static picture =>
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Screenshots.GetPath(picture))!);
            return new FileStream(Screenshots.GetPath(picture), FileMode.Create, FileAccess.ReadWrite, FileShare.None);
        }).ToArray();
        Assert.Equal(1, CountRatingRequests());
        foreach (var other in others)
            other.Dispose();
    }

    [Fact]
    public void Characters_appear_only_once_after_quick_room_changes()
    {
        using var page = new PageDriver(PageNumber.P001Main);
        foreach (var room in (string[])["Room2", "Room1", "Room2"])
        {
            Assert.True(GameFixture.Decor.ChangeSelectRoom(room));
            PageDriver.Frame();
        }
        PageDriver.Wait(1);
        var people = GameFixture.Decor.GetAllRoomAllItem().OfType<SkeletonPutItemController>().Select(static person => person.Path).ToList();
        Assert.NotEmpty(people);
        Assert.Equal(people.Distinct(), people);
    }

    static int CountRatingRequests()
    {
        using var page = new PageDriver(PageNumber.P001Main);
        PageDriver.Wait(2);
        return Progress.ShowFirstTimeRating;
    }
}
