using System.Numerics;
using Casolet.App;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Game.Tests.Content;
using Xunit;

namespace Casolet.Game.Tests.Pages;

/// <summary>Whoever comes home sees all who are there, and can tap them.</summary>
public sealed class HomeViewTests : IClassFixture<PackedHome>, IDisposable
{
    // About where the position lies, with what hangs above and below: a visitor's bubble, the box's countdown, a balloon's basket.
    static readonly Rect person = new(-.4f, 0, .8f, 2.8f), box = new(-.65f, -.75f, 1.3f, 1.9f), balloon = new(-1.1f, -1.7f, 2.2f, 2.8f);

    /// <summary>Screens from the lowest to the highest, each with one to six rooms.</summary>
    public static MatrixTheoryData<int, int> Views { get; } = new([1920, 2160, 2400], [1, 2, 3, 4, 5, 6]);

    public void Dispose() => GameScreen.Resize(1080, 1920);

    [Theory]
    [MemberData(nameof(Views))]
    public void No_button_lies_over_a_visitor_the_gift_box_or_a_balloon_that_comes(int height, int rooms)
    {
        GameScreen.Resize(1080, height);
        foreach (var (number, key) in GameConst.DecorModelFileName.Index())
            PackedHome.Saves.GetRoomData(key).HasUnlock = number < rooms;
        PackedHome.Saves.Save();
        using var home = new OpenPage(PageNumber.P001Main);
        var buttons = Buttons().ToArray();
        var visitors = Engine.Pages.GetAll<HomeVisitors>().Single();
        var places = visitors.mRandomEventPositions.Children.SelectMany(static place => place.Children.Count > 0 ? place.Children : [place]).ToArray();
        Assert.NotEmpty(places);
        foreach (var place in places)
            SeenWhole($"place {place.Path}", person, place.Position);
        SeenWhole("the gift box", box, visitors.mOnlinePosition.Position);
        foreach (var way in visitors.mRewardAdPositions.Children)
            SeenWhole("a balloon", balloon, AsItComes(way));

        void SeenWhole(string what, Rect size, Vector3 at)
        {
            var seen = Rect.Between(ToScreen(at + new Vector3(size.Min, 0)), ToScreen(at + new Vector3(size.Max, 0)));
            Assert.True(seen.X >= 0 && seen.Y >= 0 && seen.Right <= GameScreen.Width && seen.Top <= GameScreen.Height, $"{what} isn't in the picture: {seen}");
            foreach (var (name, area) in buttons)
                Assert.False(area.Overlaps(seen), $"{name} at {area} lies over {what} at {seen}");
        }
    }

    static Vector2 ToScreen(Vector3 point) => Camera.Main!.WorldToScreen(point);

    /// <summary>Where one sees all of the balloon first.</summary>
    static Vector3 AsItComes(StageObject way)
    {
        var (from, to) = (way.Children[0].Position, way.Children[1].Position);
        var edge = Camera.Main!.ScreenToWorld(new(GameScreen.Width, 0)).X - balloon.Right;
        return from.X <= edge ? from : Vector3.Lerp(from, to, (from.X - edge) / (from.X - to.X) + .001f);
    }

    /// <summary>All that may lie over home, unfolded, and the phone's bubble with two lines.</summary>
    static IEnumerable<(string Name, Rect Area)> Buttons()
    {
        var all = Engine.Pages.GetAll<MainUIController>().Single();
        StageObject?[] parts =
        [
            all.SettingBtn, all.MoveOutBtn, all.SocialBtn, all.VotingBtn, all.DailyTaskBtn, all.StoreBtn, all.PackStoreBtn, all.DecorBtn, all.DressUpBtn,
            all.TownMapBtn, all.SignBtn, all.mNameBg, all.mAvatarBg, all.mMoveInOutBtn, all.SocialBtnWeekGuide!.FindBelow("High"),
        ];
        foreach (var part in parts)
        {
            var corners = new Vector3[4];
            part!.GetWorldCorners(corners);
            var camera = part.GetAbove<Canvas>()!.WorldCamera!;
            yield return (part.Name, Rect.Between(camera.WorldToScreen(corners[0]), camera.WorldToScreen(corners[2])));
        }
    }
}
