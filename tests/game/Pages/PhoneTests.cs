using System.Numerics;
using Casolet.App;
using Casolet.Community;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Game.Tests.Community;
using Casolet.Game.Tests.Content;
using Casolet.Ui;
using Xunit;

namespace Casolet.Game.Tests.Pages;

/// <summary>The phone under the finger.</summary>
public sealed class PhoneTests : IClassFixture<PackedHome>
{
    static Architecture Game => Architecture.Current;

    [Fact]
    public void While_the_first_posts_bounce_a_swipe_scrolls_them_and_a_tap_visits()
    {
        using var town = new RealTown(neighbours: 12);
        using var page = new OpenPage(PageNumber.P001Main);
        OpenPage.Until(static () => Game.GetModel<CommunityModel>().Stock.Any());
        foreach (var moment in (double[])[0, .1, .2, .3, .4, .6])
        {
            var list = OpenPhone(moment);
            var (post, way) = (PlaceOfAPost(list), new Vector2(0, GameScreen.Height * .3f));
            OpenPage.Drag(post, way, letsGo: false);
            var there = list.Content!.AnchoredPosition.Y;
            // The phone still grows, and the posts bounce on until the finger has moved a little.
            Assert.InRange(there, way.Y * .8f, way.Y * 1.2f);
            OpenPage.Wait(.6);
            Assert.Equal(there, list.Content.AnchoredPosition.Y);
            OpenPage.Frame(() => Input.Release(post + way));
            Assert.False(LoadingScene.IsLoading);
            Game.SendCommand(new PopupBackKeyCommand());
            OpenPage.Until(static () => !Game.GetSystem<PopupSystem>().HasPopup<CommunityView>());
        }
        OpenPage.Tap(PlaceOfAPost(OpenPhone(.2)));
        Assert.True(LoadingScene.IsLoading);
    }

    /// <returns>The list of others' posts, some seconds after the first ones came.</returns>
    static ScrollView OpenPhone(double secondsBefore)
    {
        CommunityView.Open(source: 1);
        OpenPage.Until(static () => Engine.Pages.GetAll<PostScrollItem>().Any());
        OpenPage.Wait(secondsBefore);
        return Engine.Pages.GetAll<CommunityView>().Single().otherPostScroll!.Get<ScrollView>()!;
    }

    static Vector2 PlaceOfAPost(ScrollView list) => OnScreen(list.Content!.GetAllBelow<PostScrollItem>()[2].postImage!.Object);

    static Vector2 OnScreen(StageObject part) => part.GetAbove<Canvas>()!.WorldCamera!.WorldToScreen(part.Position);
}
