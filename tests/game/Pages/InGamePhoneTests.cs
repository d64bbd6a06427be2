using System.Numerics;
using Casolet.App;
using Casolet.Community;
using Casolet.Core;
using Casolet.Game.Tests.Community;
using Casolet.Game.Tests.Content;
using Casolet.Platform;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests taps and drags on the phone, a popup with the posts of other players.</summary>
public sealed class InGamePhoneTests : IClassFixture<GameFixture>, IDisposable
{
    readonly string originalCommunityUrl = NetworkSettings.Instance.communityUrl;

    // Set twice, because the property also remembers its previous value.
    public InGamePhoneTests() => (Run.EnterSceneSource, Run.EnterSceneSource) = (EnterSceneSource.None, EnterSceneSource.None);

    static Architecture Game => Architecture.Current;

    static GameSystem Run => Game.GetSystem<GameSystem>();

    static ScrollView Phone => Engine.Pages.GetAll<CommunityView>().Single().otherPostScroll!.Get<ScrollView>()!;

    public void Dispose() => NetworkSettings.Instance.communityUrl = originalCommunityUrl;

    [Fact]
    public void Posts_can_be_scrolled_and_tapped_while_they_are_still_appearing()
    {
        using var town = new RealCommunityServer(neighbours: 100);
        using var page = new PageDriver(PageNumber.P001Main);
        PageDriver.Until(static () => Game.GetModel<CommunityModel>().Stock.Any());
        foreach (var moment in (double[])[0, .1, .2, .3, .4, .6])
        {
            var list = OpenPhone(moment);
            var (post, way) = (GetPostPosition(list), new Vector2(0, GameScreen.Height * .3f));
            PageDriver.Drag(post, way, letsGo: false);
            var there = list.Content!.AnchoredPosition.Y;
            // The list doesn't follow the pointer exactly while its opening animation is running.
            Assert.InRange(there, way.Y * .8f, way.Y * 1.2f);
            PageDriver.Wait(.6);
            Assert.Equal(there, list.Content.AnchoredPosition.Y);
            PageDriver.Frame(() => Input.Release(post + way));
            Assert.False(LoadingScene.IsLoading);
            ClosePhone();
        }
        var wheeled = OpenPhone(.1);
        PageDriver.Frame(() => Input.Move(GetPostPosition(wheeled)));
        PageDriver.Frame(static () => Input.Scroll(new(0, -3)));
        PageDriver.Wait(.6);
        Assert.InRange(wheeled.Content!.AnchoredPosition.Y, 300, 2000);
        // This tap only stops the moving list.
        PageDriver.Drag(GetPostPosition(wheeled), new(0, GameScreen.Height * .3f), steps: 5);
        PageDriver.Tap(GetPostPosition(wheeled));
        Assert.False(LoadingScene.IsLoading);
        ClosePhone();
        PageDriver.Tap(GetPostPosition(OpenPhone(.2)));
        Assert.True(LoadingScene.IsLoading);
    }

    [Theory]
    [InlineData(PageNumber.P001Main)]
    [InlineData(PageNumber.P005TownMap)]
    public void Failed_visit_returns_to_the_same_posts(PageNumber number)
    {
        // Simulates a server that lists players whose homes can't be loaded.
        using var town = new FakeCommunityServer
        {
            PostListAnswer = static size => CommunityContract.Write(new ResponsePostsData
            {
                data = [.. Enumerable.Range(1, size).Select(static i => new WebPostData { postId = i, deviceId = $"neighbour-away-{i}" })],
            }),
        };
        NetworkSettings.Instance.communityUrl = town.Address;
        using var page = new PageDriver(number);
        var posts = DescribePosts(OpenPhone(1));
        PageDriver.Tap(GetPostPosition(Phone));
        Assert.True(LoadingScene.IsLoading);
        PageDriver.WaitForPage();
        PageDriver.Wait(1);
        Assert.Equal((number, posts), (Run.CurRunGameNumber, DescribePosts(Phone)));
        ClosePhone();
        LoadingScene.GotoScene($"{number}");
        PageDriver.WaitForPage();
        Assert.False(Game.GetSystem<PopupSystem>().HasPopup<CommunityView>());
    }

    /// <summary>Opens the popup with the posts of other players, and returns the list of posts.</summary>
    /// <param name="secondsBefore">How many seconds to wait after the first posts have appeared.</param>
    static ScrollView OpenPhone(double secondsBefore)
    {
        CommunityView.Open(source: 1);
        PageDriver.Until(static () => Engine.Pages.GetAll<PostScrollItem>().Any());
        PageDriver.Wait(secondsBefore);
        return Phone;
    }

    static void ClosePhone()
    {
        PageDriver.Until(static () => Game.GetSystem<PopupSystem>().Top is CommunityView { mPopupWindowState: PopupWindowState.Opened });
        Game.SendCommand(new PopupBackKeyCommand());
        PageDriver.Until(static () => !Game.GetSystem<PopupSystem>().HasPopup<CommunityView>());
    }

    static string DescribePosts(ScrollView phone) =>
        string.Join(' ', phone.Get<PostScrollAdaptor>()!.GetDatasCopy().Select(static row => ((PostScrollData)row).PostId));

    // Returns a point beside the center of the middle post, because the center can contain a button.
    static Vector2 GetPostPosition(ScrollView list)
    {
        var nearest = list.Content!.GetAllInChildren<PostScrollItem>().MinBy(post => Vector3.Distance(post.Object.Position, list.Object.Position))!;
        var picture = nearest.postImage!.Object;
        return picture.GetInParents<Canvas>()!.WorldCamera!.WorldToScreen(picture.ToWorld(new(picture.Rect.Min / 2, 0)));
    }
}
