using System.Numerics;
using Casolet.App;
using Casolet.Characters;
using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Game.Tests.Pages;

public sealed class HomeViewTests : IClassFixture<GameFixture>, IDisposable
{
    // The area that each object fills, in world units relative to its position.
    static readonly Rect person = new(-.4f, 0, .8f, 2.8f), box = new(-.65f, -.75f, 1.3f, 1.9f), balloon = new(-1.1f, -1.7f, 2.2f, 2.8f);

    // The area of a person's face and of a pet, relative to the feet. Both include a speech bubble.
    static readonly Rect face = new(-.44f, 1, .88f, 1.4f), pet = new(-.44f, .2f, .88f, 1.6f);

    readonly Dictionary<string, byte[]> originalRooms = GameFixture.Saves.Pack();

    public static MatrixTheoryData<int, int> ScreenHeightsAndRoomCounts { get; } = new([1920, 2160, 2400], [1, 2, 3, 4, 5, 6]);

    public void Dispose()
    {
        GameScreen.Resize(1080, 1920);
        Architecture.Current.GetModel<GameModel>().BackMainSceneCount = 0;
        GameFixture.Saves.SaveRoom([.. originalRooms.Values.Select(DecorModel.Read)]);
        GameFixture.Saves.Save();
    }

    [Theory]
    [MemberData(nameof(ScreenHeightsAndRoomCounts))]
    public void Buttons_cover_no_visitor_gift_box_or_balloon_on_the_home_page(int height, int rooms)
    {
        GameScreen.Resize(1080, height);
        Open(rooms);
        // The home page shows all of its buttons after the player has opened the page five times.
        Architecture.Current.GetModel<GameModel>().BackMainSceneCount = 5;
        using var home = new PageDriver(PageNumber.P001Main);
        var buttons = Buttons().ToArray();
        var visitors = Engine.Pages.GetAll<HomeVisitors>().Single();
        var places = visitors.mRandomEventPositions.Children
            .SelectMany(static place => place.Children.Count > 0 ? place.Children : [place]).ToArray();
        Assert.NotEmpty(places);
        foreach (var place in places)
            SeenWhole($"place {place.Path}", person, place.Position);
        SeenWhole("the gift box", box, visitors.mOnlinePosition.Position);
        foreach (var way in visitors.mRewardAdPositions.Children)
            SeenWhole("a balloon", balloon, GetFirstVisibleBalloonPosition(way));

        void SeenWhole(string what, Rect size, Vector3 at)
        {
            var seen = Rect.FromCorners(ToScreen(at + new Vector3(size.Min, 0)), ToScreen(at + new Vector3(size.Max, 0)));
            Assert.True(seen.X >= 0 && seen.Y >= 0 && seen.Right <= GameScreen.Width && seen.Top <= GameScreen.Height,
                $"{what} isn't in the picture: {seen}");
            foreach (var (name, area) in buttons)
                Assert.False(area.Overlaps(seen), $"{name} at {area} covers {what} at {seen}");
        }
    }

    [Fact]
    public void Balloons_appear_while_the_player_lacks_any_of_their_gifts()
    {
        var count = 0;
        using var listener = Architecture.Current.RegisterEvent<MainSceneAdCreateEvent>(_ => count++);
        // Each call creates a balloon with a probability of 80 %.
        for (var i = 0; i < 20; i++)
            Architecture.Current.GetSystem<MainAdSystem>().CreateAdItem();
        Assert.NotEqual(0, count);
    }

    [Fact]
    public void Balloons_leave_the_scene_before_they_disappear()
    {
        using var home = new PageDriver(PageNumber.P001Main);
        var left = -Engine.Pages.GetAll<CameraController>().Single().mSceneWidth / 2;
        Assert.All(Engine.Pages.GetAll<HomeVisitors>().Single().mRewardAdPositions.Children,
            way => Assert.True(way.Children[^1].Position.X + balloon.Right < left, $"{way.Path} ends inside the scene"));
    }

    [Fact]
    public void Characters_and_the_gift_box_never_cover_faces_or_speech_bubbles()
    {
        using var home = new PageDriver(PageNumber.P001Main);
        var resident = GameFixture.Decor.GetSkeletonItem(GameCharacterName.Main)!;
        var (item, floor) = (resident.Item, resident.Item.Room.FloorCellManager);
        item.Put(floor.SeekCanPutDownCell(item.Place.Length, item.Place.Wide, 1000, 1000), ItemChangeCause.Walking);
        var visitors = Engine.Pages.GetAll<HomeVisitors>().Single();
        List<(string Who, Rect Area)> seen =
            [("who stands in the front corner", At(face, resident.Object)), ("the gift box", At(box, visitors.mOnlinePosition))];
        foreach (var place in visitors.mRandomEventPositions.Children)
        {
            if (place.Name == "112")
            {
                seen.Add(("the pet", At(pet, place)));
                seen.Add(("who has brought it, with nothing to ask", At(face with { Height = .8f }, place, new(-.9f, .2f))));
                continue;
            }
            // Visitors who walk must be visible along their whole path.
            const int steps = 8;
            var way = place.Children.Count > 0 ? place.Children[1].Position - place.Children[0].Position : Vector3.Zero;
            for (var step = 0; step <= (way == Vector3.Zero ? 0 : steps); step++)
                seen.Add((place.Name, At(face, place.Children.FirstOrDefault() ?? place, new Vector2(way.X, way.Y) * step / steps)));
        }
        foreach (var (number, (who, area)) in seen.Index())
            foreach (var (other, otherArea) in seen.Skip(number + 1))
                Assert.False(who != other && area.Overlaps(otherArea), $"{who} at {area} and {other} at {otherArea}");
    }

    [Fact]
    public void Drag_moves_the_front_character_and_does_not_count_as_decorating()
    {
        using var home = new PageDriver(PageNumber.P001Main);
        PageDriver.Wait(.3);
        var player = GameFixture.Decor.GetSkeletonItem(GameCharacterName.Main)!;
        var partner = GameFixture.Decor.GetSkeletonItem(GameCharacterName.Follower)!;
        var room = partner.Item.Room;
        foreach (var thing in room.Items.Where(static thing => thing.Type == PutItemType.Furniture && thing.Parent == null).ToArray())
            thing.Remove(ItemChangeCause.Walking);
        var task = new DailyTaskDataBinaryObject { difficulty = 1 };
        Architecture.Current.GetModel<DailyTaskModel>().tasksData![(int)TaskType.PutDecor] = task;
        Carry(partner, room.FloorCellManager.GetCell(new(112, 116)).AnchorPos + new Vector2(0, .05f));
        Carry(player, new Vector2(partner.Object.Position.X, partner.Object.Position.Y + .75f));
        PageDriver.Drag(ToScreen(partner.Object.Position + new Vector3(0, 1.2f, 0)), new(0, 60), 6, letsGo: false);
        Assert.True(partner.IsDragged);
        PageDriver.Frame(static () => Input.Release(Vector2.Zero));
        Assert.Equal(0, task.CompletionTimes);

        static void Carry(SkeletonPutItemController who, Vector2 feet)
        {
            var from = ToScreen(who.Object.Position + new Vector3(0, .9f, 0));
            PageDriver.Drag(from, ToScreen(new(feet.X, feet.Y + who.held * 1.34f, 0)) - from, 15);
            PageDriver.Frame();
        }
    }

    [Fact]
    public void Tap_on_a_lamp_in_another_room_selects_that_room_before_it_switches_the_lamp()
    {
        Open(3);
        using var home = new PageDriver(PageNumber.P001Main);
        var lamp = GameFixture.Decor.GetRoom("Room1").GetAllItem().First(static item =>
            item.GetAnimationType() == AnimationType.ChangeLightImageAndLight && GetFrontObject(CenterOf(item)) == item.polygonCollider2D.Object);
        var (at, before) = (CenterOf(lamp), lamp.ItemCreatData.AnimationState);
        GameFixture.Decor.ChangeSelectRoom("Room3");
        PageDriver.Tap(at);
        Assert.Equal(("Room1", before), (GameFixture.Decor.GetNowSelectRoomKey(), lamp.ItemCreatData.AnimationState));
        PageDriver.Wait(1);
        PageDriver.Tap(at);
        Assert.Equal(1 - before, lamp.ItemCreatData.AnimationState);

        static Vector2 CenterOf(BasePutItemController item) => ToScreen(new(item.polygonCollider2D.WorldBounds.Center, 0));
    }

    [Fact]
    public void Another_room_is_selected_by_a_tap_but_not_by_a_drag_that_ends_there()
    {
        Open(2);
        using var home = new PageDriver(PageNumber.P001Main);
        var way = new Vector2(0, 100);
        // The pointer is pressed and moved within a single frame.
        PageDriver.Drag(FindOtherRoom() - way, way, steps: 1);
        PageDriver.Wait(1);
        Assert.Equal("Room1", GameFixture.Decor.GetNowSelectRoomKey());
        PageDriver.Tap(FindOtherRoom());
        PageDriver.Wait(.1);
        Assert.Equal("Room2", GameFixture.Decor.GetNowSelectRoomKey());

        // Returns a point at which nothing is in front of the other room.
        static Vector2 FindOtherRoom() =>
            (from x in Enumerable.Range(1, 20)
             from y in Enumerable.Range(1, 20)
             select new Vector2(x * GameScreen.Width, y * GameScreen.Height) / 21)
            .First(static point => GetFrontObject(point) is { } front && front.Get<SelectRoomController>() != null
                && front.GetInParents<Room>()?.GetRoomKey() == "Room2");
    }

    static StageObject? GetFrontObject(Vector2 point)
    {
        var hits = new List<PointerHit>();
        Pointer.CollectHits(point, hits);
        return hits.FirstOrDefault().Object;
    }

    static void Open(int rooms)
    {
        foreach (var (number, key) in GameConst.DecorModelFileName.Index())
            GameFixture.Saves.GetRoomData(key).HasUnlock = number < rooms;
        GameFixture.Saves.Save();
    }

    static Rect At(Rect size, StageObject thing, Vector2 beside = default) =>
        new(thing.Position.X + beside.X + size.X, thing.Position.Y + beside.Y + size.Y, size.Width, size.Height);

    static Vector2 ToScreen(Vector3 point) => Camera.Main!.WorldToScreen(point);

    /// <summary>Returns the first position on a balloon's path at which the whole balloon is visible.</summary>
    static Vector3 GetFirstVisibleBalloonPosition(StageObject path)
    {
        var (from, to) = (path.Children[0].Position, path.Children[1].Position);
        var edge = Camera.Main!.ScreenToWorld(new(GameScreen.Width, 0)).X - balloon.Right;
        return from.X <= edge ? from : Vector3.Lerp(from, to, (from.X - edge) / (from.X - to.X) + .001f);
    }

    /// <summary>Returns the areas of the home page's buttons, in pixels of the screen.</summary>
    static IEnumerable<(string Name, Rect Area)> Buttons()
    {
        var all = Engine.Pages.GetAll<MainUIController>().Single();
        StageObject?[] parts =
        [
            all.SettingBtn, all.MoveOutBtn, all.SocialBtn, all.VotingBtn, all.DailyTaskBtn, all.StoreBtn, all.PackStoreBtn, all.DecorBtn,
            all.DressUpBtn, all.TownMapBtn, all.SignBtn, all.mNameBg, all.mAvatarBg, all.mMoveInOutBtn,
            all.SocialBtnWeekGuide!.FindDescendant("High"),
        ];
        foreach (var part in parts)
        {
            var corners = new Vector3[4];
            part!.GetWorldCorners(corners);
            var camera = part.GetInParents<Canvas>()!.WorldCamera!;
            yield return (part.Name, Rect.FromCorners(camera.WorldToScreen(corners[0]), camera.WorldToScreen(corners[2])));
        }
    }
}
