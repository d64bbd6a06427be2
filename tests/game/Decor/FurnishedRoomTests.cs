using System.Numerics;
using Casolet.Core;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Game.Tests.Decor;

/// <summary>Tests a room without graphics, furnished with plain boxes.</summary>
public sealed class FurnishedRoomTests
{
    readonly FurnishedRoom room = new(DecorModel.CreateEmptyRoom("Room1"), Vector2.Zero);

    [Fact]
    public void Items_on_a_desk_return_to_their_places_after_four_rotations()
    {
        // Other items only fit on one end of the desk.
        var desk = Put(CreateItem(PutItemType.Furniture, 20, 10, 12, new Vector4(0, 0, 10, 14)), NowState.OnFloor, 120, 120);
        for (var x = 0; x < 2; x++)
            for (var y = 0; y < 2; y++)
                PutOn(CreateItem(PutItemType.Furniture, 7, 5, 4), desk, x * 5, y * 7);
        var bench = Put(CreateItem(PutItemType.Furniture, 8, 4, 5, new Vector4(0, 0, 4, 8)), NowState.OnFloor, 150, 90);
        PutOn(CreateItem(PutItemType.Furniture, 2, 2, 3), bench, 1, 5);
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

        static bool IsAllowed(PutItem host, PutItemData place) => host.CurrentRotationData.tops.Any(top =>
            place.ParentIndexX >= top.X && place.ParentIndexY >= top.Y
            && place.ParentIndexX + place.Length <= top.Z && place.ParentIndexY + place.Wide <= top.W);
    }

    [Fact]
    public void Item_dropped_on_a_cabinet_stands_on_it_and_not_on_the_shelf_behind_it()
    {
        var cabinet = Put(CreateItem(PutItemType.Furniture, 10, 10, 40, new Vector4(0, 0, 10, 10)), NowState.OnFloor, 150, 120);
        var ornament = CreateItem(PutItemType.Furniture, 4, 4, 5);
        var onCabinet = GetDropPoint(cabinet.GetPlaceOnTop(ornament, 3, 3));
        // Place a shelf behind the cabinet, so that their tops overlap on the screen.
        var behind = room.RightWallCellManager.IndexOf(onCabinet);
        var shelf = CreateItem(PutItemType.WallFurniture, 20, 12, 2, new Vector4(0, 0, 12, 20));
        Put(shelf, NowState.OnRightWall, behind.X - 10, behind.Y - 5);
        Assert.NotNull(shelf.GetPlaceOnTop(ornament, onCabinet));
        ornament.Put(room.GetDropPlace(ornament, onCabinet));
        Assert.Same(cabinet, ornament.Parent);

        PutOn(CreateItem(PutItemType.Furniture, 10, 3, 5), cabinet, 0, 0);
        // A dropped item moves to a free place on the cabinet, if there is one.
        var second = CreateItem(PutItemType.Furniture, 3, 3, 5);
        second.Put(room.GetDropPlace(second, onCabinet));
        Assert.Same(cabinet, second.Parent);
        Assert.False(room.GetDropPlace(CreateItem(PutItemType.Furniture, 9, 9, 5), GetDropPoint(cabinet.GetPlaceOnTop(ornament, 0, 0))).CanPut);
    }

    [Theory]
    [InlineData(4)]
    // Flowers of this size overlap the picture.
    [InlineData(8)]
    public void Flowers_on_a_shelf_are_drawn_in_front_of_the_picture_above_it(int size)
    {
        var picture = Put(CreateItem(PutItemType.WallFurniture, 20, 1, 14), NowState.OnRightWall, 30, 10);
        var shelf = Put(CreateItem(PutItemType.WallFurniture, 20, 8, 2, new Vector4(0, 0, 8, 20)), NowState.OnRightWall, 30, 26);
        var flowers = PutOn(CreateItem(PutItemType.Furniture, size, size, 9), shelf, 0, 8);
        room.Sort();
        Assert.True(flowers.Depth < picture.Depth && flowers.Depth < shelf.Depth);
    }

    [Fact]
    public void Flowers_stay_in_front_of_the_picture_if_other_items_overlap_in_a_cycle()
    {
        var low = Put(CreateItem(PutItemType.WallFurniture, 20, 8, 2, new Vector4(0, 0, 8, 20)), NowState.OnRightWall, 0, 28);
        var flowers = PutOn(CreateItem(PutItemType.Furniture, 7, 7, 20), low, 1, 12);
        // The following items cover each other in a cycle, so no drawing order is right for all of them.
        var high = Put(CreateItem(PutItemType.WallFurniture, 26, 8, 5, new Vector4(0, 0, 8, 26)), NowState.OnRightWall, 57, 17);
        PutOn(CreateItem(PutItemType.Furniture, 9, 7, 11), high, 1, 0);
        Put(CreateItem(PutItemType.WallFurniture, 26, 8, 5), NowState.OnRightWall, 31, 12);
        var picture = Put(CreateItem(PutItemType.WallFurniture, 48, 5, 10), NowState.OnRightWall, 10, 1);
        room.Sort();
        Assert.True(flowers.Depth < picture.Depth);
    }

    [Fact]
    public void Items_on_the_floor_hide_items_on_the_wall_but_never_the_reverse()
    {
        const int back = FloorGridBase.First + FloorGridBase.Count;
        var (floor, wall) = (room.FloorCellManager, room.RightWallCellManager);
        Put(CreateItem(PutItemType.Furniture, 25, 9, 39), NowState.OnFloor, back - 9, 120);
        Put(CreateItem(PutItemType.WallFurniture, 24, 2, 30), NowState.OnRightWall, 5, 34);
        var (lamp, plant) = (CreateItem(PutItemType.WallFurniture, 8, 6, 10), CreateItem(PutItemType.Furniture, 4, 4, 10));
        Assert.InRange(room.GetHidingCost(lamp, wall.TryPutDownItem(lamp, new Vector2Int(40, 40))), .9f, 1);
        // The plant covers a small part of the large picture behind it. If it were behind the picture, it would be completely hidden.
        Assert.InRange(room.GetHidingCost(plant, floor.TryPutDownItem(plant, new Vector2Int(back - 4, 105))), .0001f, .04f);
    }

    [Fact]
    public void Hidden_share_of_a_box_matches_its_covered_area_on_the_screen()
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
            Assert.Equal((float)hidden / seen, one.GetShareHiddenBy(other), .05f);
        }

        IsoBox Throw() => new(Range(), Range(), Range());

        MinMax Range() => MinMax.From(dice.Next(20), 3 + dice.Next(20));

        // Whether the box hides this point of the floor from the player.
        static bool IsWithin(IsoBox box, float x, float y) =>
            Math.Max(Math.Max(x - box.X.max, y - box.Y.max), box.Up.min) < Math.Min(Math.Min(x - box.X.min, y - box.Y.min), box.Up.max);
    }

    [Theory]
    [InlineData(PutItemType.Furniture, 14, 12, 0)]
    [InlineData(PutItemType.Carpet, 54, 26, 10)]
    [InlineData(PutItemType.Carpet, 12, 15, 0)]
    public void Item_pushed_into_a_wall_stands_at_the_wall(PutItemType type, int size, int beyondX, int beyondY)
    {
        const int end = FloorGridBase.First + FloorGridBase.Count;
        var grid = room.GetSurfaceGrid(type == PutItemType.Carpet ? NowState.OnCarpet : NowState.OnFloor);
        var point = grid.GetCell(new(end - size, end - size)).Center + GroundCells.GetCellOffset(beyondX, beyondY);
        var place = room.GetDropPlace(CreateItem(type, size, size, 5), point);
        Assert.Equal((true, end - size, end - size), (place.CanPut, place.IndexX, place.IndexY));
    }

    Vector2 GetDropPoint(PutItemData place) => place.PutPos + room.FloorCellManager.AnchorToCenter;

    PutItem Put(PutItem item, NowState state, int x, int y)
    {
        item.Put(room.GetSurfaceGrid(state).TryPutDownItem(item, new Vector2Int(x, y)));
        Assert.True(item.IsPlaced);
        return item;
    }

    static PutItem PutOn(PutItem item, PutItem host, int x, int y)
    {
        var place = host.GetPlaceOnTop(item, x, y);
        Assert.True(place.CanPut);
        item.Put(place);
        return item;
    }

    /// <param name="tops">Areas on top of the unrotated item where other items can be placed, in cells.</param>
    PutItem CreateItem(PutItemType type, int length, int depth, int height, params Vector4[] tops)
    {
        var asset = new IsoObjectAsset { barycenterType = type == PutItemType.WallFurniture ? BarycenterType.Wall : BarycenterType.Ground };
        for (var degree = Degree.Zero; degree <= Degree.TwoSeventy; degree++)
        {
            var turn = asset.GetRotationData(degree);
            turn.size = (int)degree % 2 == 0 ? new(length, depth, height) : new(depth, length, height);
            turn.tops = tops;
            turn.CalculateBoxCorners();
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
