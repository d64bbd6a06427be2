using System.Numerics;
using Casolet.Core;
using Casolet.Rooms;
using Casolet.State;
using Xunit;

namespace Casolet.Game.Tests.Decor;

/// <summary>Tests a room without graphics, furnished with plain boxes.</summary>
public sealed class FurnishedRoomTests
{
    readonly FurnishedRoom room = new(DecorModel.EmptyRoom("Room1"), Vector2.Zero);

    [Fact]
    public void Four_turns_of_a_packed_desk_lead_back_to_where_all_began()
    {
        // Only one end of the desk has space for other items. There are drawers at the other end.
        var desk = Put(Thing(PutItemType.Furniture, 20, 10, 12, new Vector4(0, 0, 10, 14)), NowState.OnFloor, 120, 120);
        for (var x = 0; x < 2; x++)
            for (var y = 0; y < 2; y++)
                Stand(Thing(PutItemType.Furniture, 7, 5, 4), desk, x * 5, y * 7);
        var bench = Put(Thing(PutItemType.Furniture, 8, 4, 5, new Vector4(0, 0, 4, 8)), NowState.OnFloor, 150, 90);
        Stand(Thing(PutItemType.Furniture, 2, 2, 3), bench, 1, 5);
        foreach (var item in room.Items.Where(static item => item.Children.Count > 0).ToArray())
        {
            var before = Picture(item);
            for (var turn = 1; turn <= 4; turn++)
            {
                Assert.True(item.Turn());
                Assert.All(item.Children, child =>
                    Assert.True(IsAllowed(item, child.Place), $"{child.Place.ParentIndexX},{child.Place.ParentIndexY} after {turn} turns"));
            }
            Assert.Equal(before, Picture(item));
        }

        static string Picture(PutItem item) => string.Join(' ', item.Children.Prepend(item)
            .Select(static thing => $"{thing.Record.IndexX},{thing.Record.IndexY},{thing.Record.Degree}"));

        static bool IsAllowed(PutItem host, PutItemData place) => host.Turned.tops.Any(top =>
            place.ParentIndexX >= top.X && place.ParentIndexY >= top.Y
            && place.ParentIndexX + place.Length <= top.Z && place.ParentIndexY + place.Wide <= top.W);
    }

    [Fact]
    public void What_is_dropped_on_a_cabinet_stays_there_and_never_falls_behind_it()
    {
        var cabinet = Put(Thing(PutItemType.Furniture, 10, 10, 40, new Vector4(0, 0, 10, 10)), NowState.OnFloor, 150, 120);
        var ornament = Thing(PutItemType.Furniture, 4, 4, 5);
        var onCabinet = PointOf(cabinet.PlaceOnTop(ornament, 3, 3));
        // Place a shelf whose top is at the same point on the screen, but behind the top of the cabinet.
        var behind = room.RightWallCellManager.IndexOf(onCabinet);
        var shelf = Put(Thing(PutItemType.WallFurniture, 20, 12, 2, new Vector4(0, 0, 12, 20)), NowState.OnRightWall, behind.X - 10, behind.Y - 5);
        Assert.NotNull(shelf.PlaceOnTop(ornament, onCabinet));
        ornament.Put(room.PlaceAt(ornament, onCabinet));
        Assert.Same(cabinet, ornament.Parent);

        Stand(Thing(PutItemType.Furniture, 10, 3, 5), cabinet, 0, 0);
        // A dropped item moves to a free place on the cabinet. If there is none, it can't be dropped there.
        var second = Thing(PutItemType.Furniture, 3, 3, 5);
        second.Put(room.PlaceAt(second, onCabinet));
        Assert.Same(cabinet, second.Parent);
        Assert.False(room.PlaceAt(Thing(PutItemType.Furniture, 9, 9, 5), PointOf(cabinet.PlaceOnTop(ornament, 0, 0))).CanPut);
    }

    [Theory]
    [InlineData(4)]
    // Flowers that are so large that they overlap the picture.
    [InlineData(8)]
    public void Flowers_on_a_shelf_are_seen_before_the_picture_above_it(int size)
    {
        var picture = Put(Thing(PutItemType.WallFurniture, 20, 1, 14), NowState.OnRightWall, 30, 10);
        var shelf = Put(Thing(PutItemType.WallFurniture, 20, 8, 2, new Vector4(0, 0, 8, 20)), NowState.OnRightWall, 30, 26);
        var flowers = Stand(Thing(PutItemType.Furniture, size, size, 9), shelf, 0, 8);
        room.Sort();
        Assert.True(flowers.Depth < picture.Depth && flowers.Depth < shelf.Depth);
    }

    [Fact]
    public void Things_that_reach_into_each_other_lead_to_no_picture_before_the_flowers()
    {
        var low = Put(Thing(PutItemType.WallFurniture, 20, 8, 2, new Vector4(0, 0, 8, 20)), NowState.OnRightWall, 0, 28);
        var flowers = Stand(Thing(PutItemType.Furniture, 7, 7, 20), low, 1, 12);
        // The palm is in front of the picture, the picture is in front of the board below it, and the board is in front of the palm.
        var high = Put(Thing(PutItemType.WallFurniture, 26, 8, 5, new Vector4(0, 0, 8, 26)), NowState.OnRightWall, 57, 17);
        Stand(Thing(PutItemType.Furniture, 9, 7, 11), high, 1, 0);
        Put(Thing(PutItemType.WallFurniture, 26, 8, 5), NowState.OnRightWall, 31, 12);
        var picture = Put(Thing(PutItemType.WallFurniture, 48, 5, 10), NowState.OnRightWall, 10, 1);
        room.Sort();
        Assert.True(flowers.Depth < picture.Depth);
    }

    [Fact]
    public void What_stands_on_the_floor_hides_what_hangs_behind_it_and_never_the_other_way_round()
    {
        const int back = OpenGround.First + OpenGround.Count;
        var (floor, wall) = (room.FloorCellManager, room.RightWallCellManager);
        Put(Thing(PutItemType.Furniture, 25, 9, 39), NowState.OnFloor, back - 9, 120);
        Put(Thing(PutItemType.WallFurniture, 20, 12, 2), NowState.OnRightWall, 5, 30);
        var (lamp, plant) = (Thing(PutItemType.WallFurniture, 8, 6, 10), Thing(PutItemType.Furniture, 8, 8, 26));
        Assert.InRange(room.HiddenAt(lamp, wall.TryPutDownItem(lamp, wall.GetCell(new(40, 40)))), .9f, 1);
        Assert.Equal(0, room.HiddenAt(plant, floor.TryPutDownItem(plant, floor.GetCell(new(back - 8, 100)))));
    }

    [Fact]
    public void A_box_hides_as_much_of_another_as_one_sees_missing()
    {
        var dice = new Random(5);
        for (var i = 0; i < 300; i++)
        {
            var (one, other) = (Throw(), Throw());
            var (seen, hidden) = (0, 0);
            for (var x = .25f; x < 90; x += .5f)
                for (var y = .25f; y < 90; y += .5f)
                    if (IsWithin(one, x, y))
                        (seen, hidden) = (seen + 1, hidden + (IsWithin(other, x, y) ? 1 : 0));
            Assert.Equal((float)hidden / seen, one.ShareBehind(other), .05f);
        }

        IsoBox Throw() => new(Range(), Range(), Range());

        MinMax Range() => MinMax.From(dice.Next(20), 3 + dice.Next(20));

        // Whether the box covers the point on the screen at which the player sees this floor position.
        static bool IsWithin(IsoBox box, float x, float y) =>
            Math.Max(Math.Max(x - box.X.max, y - box.Y.max), box.Up.min) < Math.Min(Math.Min(x - box.X.min, y - box.Y.min), box.Up.max);
    }

    Vector2 PointOf(PutItemData place) => place.PutPos + room.FloorCellManager.ToMiddle;

    PutItem Put(PutItem item, NowState state, int x, int y)
    {
        item.Put(room.GridOf(state).TryPutDownItem(item, room.GridOf(state).GetCell(new(x, y))));
        Assert.True(item.Stands);
        return item;
    }

    static PutItem Stand(PutItem item, PutItem host, int x, int y)
    {
        var place = host.PlaceOnTop(item, x, y);
        Assert.True(place.CanPut);
        item.Put(place);
        return item;
    }

    /// <param name="tops">Areas where other items can be placed, for the unrotated item.</param>
    PutItem Thing(PutItemType type, int length, int depth, int height, params Vector4[] tops)
    {
        var asset = new IsoObjectAsset { barycenterType = type == PutItemType.WallFurniture ? BarycenterType.Wall : BarycenterType.Ground };
        for (var degree = Degree.Zero; degree <= Degree.TwoSeventy; degree++)
        {
            var turn = asset.DataOf(degree);
            turn.size = (int)degree % 2 == 0 ? new(length, depth, height) : new(depth, length, height);
            turn.tops = tops;
            turn.Prepare();
            tops = [.. tops.Select(top => new Vector4(top.Y, turn.size.Y - top.Z, top.W, turn.size.Y - top.X))];
        }
        return new(room, new()
        {
            PutItemType = type,
            CanPutItem = tops.Length > 0,
            CanSet = tops.Length == 0,
            Children = [],
            ConfigKey = room.Items.Count,
        }, asset);
    }
}
