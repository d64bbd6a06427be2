using System.Numerics;
using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Game.Tests.Content;
using Casolet.Light;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Game.Tests.Decor;

/// <summary>Furnishes rooms with thousands of random moves. A failure lists the fewest moves that cause it.</summary>
public sealed class RandomFurnishingTests(GameFixture home) : IClassFixture<GameFixture>
{
    enum Kind { Create, Drag, Drop, Turn, Deselect, Undo, Delete, ChangeRoom }

    /// <summary>A random action of the player. <c>Which</c> selects an item or a room. X and Y are the target of a drag.</summary>
    readonly record struct Move(Kind Kind, int Which, float X, float Y)
    {
        public override string ToString() => $"{Kind} {Which} {X:0.000} {Y:0.000}";
    }

    static readonly WallType[] surfaces = [WallType.Floor, WallType.Carpet, WallType.LeftWall, WallType.RightWall];

    readonly PutItemTemplate[] things = [.. PutItemTemplateByte.Instance!.Lis("")
        .Where(static row => (PutItemType)row.type is PutItemType.Carpet or PutItemType.Furniture or PutItemType.WallFurniture)];

    static DecorSystem Decor => GameFixture.Decor;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Used_cells_and_saved_rooms_match_the_items_after_random_moves(int seed)
    {
        var dice = new Random(seed);
        var moves = Enumerable.Range(0, 800)
            .Select(_ => new Move((Kind)Pick(dice), dice.Next(10_000), dice.NextSingle(), dice.NextSingle())).ToList();
        if (Play(moves) is not { } fault)
            return;
        Assert.Fail($"{fault.Text}\n{string.Join('\n', Shorten(moves[..(fault.At + 1)]))}");

        static int Pick(Random dice) => dice.Next(20) switch { < 5 => 0, < 11 => 1, 11 => 2, < 15 => 3, 15 => 4, < 18 => 5, 18 => 6, _ => 7 };
    }

    [Fact]
    public void Rooms_look_the_same_after_saving_and_reloading()
    {
        var dice = new Random(7);
        Assert.Null(Play(Enumerable.Range(0, 400)
            .Select(_ => new Move((Kind)dice.Next(5), dice.Next(10_000), dice.NextSingle(), dice.NextSingle()))));
        Architecture.Current.SendCommand(new ClearSelectItemCommand(false));
        // Wait until all animations have ended.
        for (var i = 0; i < 120; i++)
            Stage.Step(1 / 60.0);
        var (before, lit) = (Picture(), DescribeEveningLights());
        Assert.NotEmpty(lit);
        GameFixture.Saves.Save(null);
        GameFixture.Saves.ReLoad();
        home.BuildRooms();
        Assert.Equal(before, Picture());
        Assert.Equal(lit, DescribeEveningLights());

        static string[] Picture() => [.. Decor.GetAllRoomAllItem().Select(Describe).Order()];

        static string Describe(BasePutItemController item)
        {
            var (place, at) = (item.GetPutItemData(), item.Object.Position);
            return $"{item.Room.GetRoomKey()} {place.GetUid()} {item.degree} {place.NowState} {at.X:0.000} {at.Y:0.000}";
        }
    }

    /// <summary>Returns the drawing order, rotation, position and width of each light in the evening.</summary>
    static string[] DescribeEveningLights()
    {
        var (light, camera) = (Light2DRenderFeature.Instance, Camera.Main!);
        var size = camera.Size;
        (light.globalLightColor, camera.Size) = (new Color(.4f, .4f, .6f), 40);
        for (var i = 0; i < 3; i++)
            Stage.Step(1 / 60.0);
        string[] seen = [.. LightingManager2D.Get().Object.Children.Select(static one => one.Get<LightingMeshRenderer>()!.meshRenderer!)
            .Where(static one => one.IsActiveAndEnabled).Select(Describe).Order()];
        (light.globalLightColor, camera.Size) = (Color.White, size);
        return seen;

        static string Describe(MeshRenderer one)
        {
            var (middle, width) = (one.WorldBounds.Center, one.WorldBounds.Width);
            return $"{one.SortingLayer} {one.OrderInLayer} {one.Object.Turn:0} {middle.X:0.00} {middle.Y:0.00} {width:0.00}";
        }
    }

    [Fact]
    public void Nearer_items_are_drawn_in_front_of_items_behind_them()
    {
        var dice = new Random(11);
        Play([]);
        for (var i = 0; i < 1500; i++)
        {
            // First fill the room, then also rotate and move items.
            var kind = i < 500 ? Kind.Create : dice.Next(3) switch { 0 => Kind.Create, 1 => Kind.Turn, _ => Kind.Drag };
            Do(new Move(kind, dice.Next(10_000), dice.NextSingle(), dice.NextSingle()));
            Architecture.Current.SendCommand(new CancelSelectItemCommand());
            Stage.Step(1 / 60.0);
            if (FindWrongOrder(Decor.GetNowSelectRoom().GetAllItem()) is { } fault)
                Assert.Fail(fault);
        }
    }

    static string? FindWrongOrder(IReadOnlyList<BasePutItemController> items)
    {
        // Skip carpets, which are flat, and dragged items, which are always in front.
        var boxes = items
            .Where(static item => item.GetPutItemType() != PutItemType.Carpet && item.SortingLayerName != BasePutItemController.DragLayer)
            .Select(static item => (Item: item, Box: Box.Of(item.Item))).ToArray();
        foreach (var (nearer, box) in boxes)
            foreach (var (other, behind) in boxes)
                if ((nearer.SortingLayerName, nearer.SortingLayer) == (other.SortingLayerName, other.SortingLayer)
                    && box.Hides(behind) && nearer.Object.Position.Z >= other.Object.Position.Z)
                    return $"{nearer.Path} {box} is seen behind {other.Path} {behind} among {items.Count} things";
        return null;
    }

    /// <summary>The space that an item fills, in cells. Smaller X and Y are nearer to the viewer.</summary>
    readonly record struct Box(MinMax X, MinMax Y, MinMax Up)
    {
        public override string ToString() => $"{X.min}-{X.max} {Y.min}-{Y.max} {Up.min}-{Up.max}";

        public static Box Of(PutItem item)
        {
            var (place, size) = (item.Place, item.CurrentRotationData.size);
            if (place.ParentItem is { } host)
            {
                var below = Of(host);
                return new(From(below.X.min + place.ParentIndexX, place.Length), From(below.Y.min + place.ParentIndexY, place.Wide),
                    From(below.Up.max, size.Z));
            }
            return place.NowState switch
            {
                NowState.OnLeftWall => new(From(place.IndexY, place.Wide), From(88 - size.X, size.X),
                    From(64 - place.IndexX - place.Length, place.Length)),
                NowState.OnRightWall => new(From(88 - size.Y, size.Y), From(place.IndexX, place.Length),
                    From(64 - place.IndexY - place.Wide, place.Wide)),
                _ => new(From(place.IndexX - 88, place.Length), From(place.IndexY - 88, place.Wide),
                    From(0, size.Z)),
            };
        }

        public bool Hides(Box other) => Overlaps(other) && (X.max <= other.X.min || Y.max <= other.Y.min || Up.min >= other.Up.max);

        // Whether the boxes overlap on the screen.
        bool Overlaps(Box other) =>
            Sum(X, Up).Overlaps(Sum(other.X, other.Up)) && Sum(Y, Up).Overlaps(Sum(other.Y, other.Up))
            && new MinMax(X.min - Y.max, X.max - Y.min).Overlaps(new(other.X.min - other.Y.max, other.X.max - other.Y.min));

        static MinMax From(float min, float length) => new(min, min + length);
        static MinMax Sum(MinMax a, MinMax b) => new(a.min + b.min, a.max + b.max);
    }

    List<Move> Shorten(List<Move> moves)
    {
        for (var part = moves.Count / 2; part > 0; part /= 2)
            for (var at = 0; at + part <= moves.Count;)
            {
                var fewer = moves.Take(at).Concat(moves.Skip(at + part)).ToList();
                if (Play(fewer) is { } fault)
                    moves = fewer[..(fault.At + 1)];
                else
                    at += part;
            }
        return moves;
    }

    (int At, string Text)? Play(IEnumerable<Move> moves)
    {
        GameFixture.Saves.ReLoad();
        GameFixture.Saves.SaveRoom([GameFixture.Saves.GetRoomData("Room1"), .. GameConst.DecorModelFileName[1..].Select(DecorModel.CreateEmptyRoom)]);
        foreach (var key in GameConst.DecorModelFileName)
            GameFixture.Saves.GetRoomData(key).HasUnlock = true;
        home.BuildRooms();
        var at = 0;
        foreach (var move in moves)
        {
            var (canUndo, before) = (Decor.HasDecorUndoData(), Places());
            Do(move);
            if (move.Kind == Kind.Undo && canUndo && Places().SequenceEqual(before))
                return (at, "undo has no effect");
            // The player's actions only change the selected room.
            if (FindFault(Decor.GetNowSelectRoom().Model) is { } fault)
                return (at, fault);
            at++;
        }
        return null;

        static PutItemData[] Places() => [.. Decor.GetNowSelectRoom().Model.Items.Select(static item => item.Place)];
    }

    void Do(Move move)
    {
        var game = Architecture.Current;
        var items = Decor.GetSelectRoomAllItem();
        // Every other move changes the selected item again, if there is one.
        var item = items.Count == 0 ? null : move.Which % 2 == 0 && Decor.SelectedItem is { } selected ? selected : items[move.Which % items.Count];
        switch (move.Kind)
        {
            case Kind.Create:
                game.SendCommand(new ClickDecorsUICommand(things[move.Which % things.Length].useKey));
                break;
            case Kind.Drag or Kind.Drop when item != null:
                Select(item);
                var room = Decor.GetNowSelectRoom();
                var middle = new Vector2(room.Object.Position.X, room.Object.Position.Y);
                game.SendCommand(new SetItemMovingStateCommand(item));
                var held = new Vector2(item.Object.Position.X, item.Object.Position.Y);
                item.OnBeginDrag(Finger(held));
                // Drag the item to a random place, sometimes outside the room.
                item.OnDrag(Finger(middle + new Vector2((move.X - .5f) * 12, move.Y * 10 - 6)));
                item.OnPointUp(Finger(held));
                game.SendCommand(new PutDownItemCommand(item, item.DropPoint));
                break;
            case Kind.Turn when item is { IsOnWall: false }:
                Select(item);
                game.SendCommand(new RotatePutItemCommand(item));
                break;
            case Kind.Deselect:
                game.SendCommand(new CancelSelectItemCommand());
                break;
            case Kind.Undo:
                game.SendCommand(new UndoDecorOpDataCommand());
                break;
            case Kind.Delete when item != null:
                game.SendCommand(new ClearSelectItemCommand(true));
                game.SendCommand(new DeletePutItemCommand(item.Item));
                break;
            case Kind.ChangeRoom:
                game.SendCommand(new ChangeRoomCommand(GameConst.DecorModelFileName[move.Which % 3], canMove: true));
                break;
        }
    }

    // Only one item can be selected at a time.
    static void Select(BasePutItemController item)
    {
        if (Decor.HasSelectItem() && !Decor.IsSelectItem(item))
            Architecture.Current.SendCommand(new CancelSelectItemCommand());
        Architecture.Current.SendCommand(new SetNowSelectItemCommand(item));
    }

    static PointerEvent Finger(Vector2 at)
    {
        var screen = Camera.Main!.WorldToScreen(new Vector3(at, 0));
        return new PointerEvent { Position = new(screen.X, screen.Y), PressPosition = new(screen.X, screen.Y) };
    }

    static string? FindFault(FurnishedRoom room)
    {
        var covered = new HashSet<(NowState, int, int)>();
        foreach (var item in room.Items)
        {
            var place = item.Place;
            if ((FindFault(item) ?? FindPictureFault(item)) is { } fault)
                return $"{item.Record.ScriptObjectPath} at {place.GetUid()}, {place.NowState}: {fault}";
            if (!item.IsPlaced || place.ParentItem != null)
                continue;
            for (var x = place.IndexX; x < place.IndexX + place.Length; x++)
                for (var y = place.IndexY; y < place.IndexY + place.Wide; y++)
                    if (!covered.Add((place.NowState, x, y)))
                        return $"{item.Record.ScriptObjectPath} overlaps another item at {x},{y}";
        }
        (NowState, int, int, int)[] grids =
        [
            (NowState.OnFloor, 88, 88, 88), (NowState.OnCarpet, 88, 88, 88), (NowState.OnLeftWall, 0, 64, 88), (NowState.OnRightWall, 0, 88, 64),
        ];
        foreach (var (state, first, width, height) in grids)
            for (var x = first; x < first + width; x++)
                for (var y = first; y < first + height; y++)
                    if (room.GetSurfaceGrid(state).GetCell(new(x, y)).IsUsed != covered.Contains((state, x, y)))
                        return $"{state} cell {x},{y} is {(covered.Contains((state, x, y)) ? "free below an item" : "taken without an item")}";
        var records = surfaces.SelectMany(surface => room.Record.GetItemsOn(surface)!)
            .SelectMany(static record => record.Children!.Prepend(record)).ToArray();
        return records.Length == room.Items.Count ? null : $"{records.Length} items are saved, but {room.Items.Count} are in the room";
    }

    static string? FindFault(PutItem item)
    {
        var (place, saved) = (item.Place, item.Home?.Own ?? item.Place);
        if (item.Parent is { IsInInvalidPlace: true })
            return null;
        var records = saved.ParentItem is { } carrier ? carrier.Record.Children : item.Room.Record.GetItemsOn(ItemHelper.GetWallType(saved.NowState));
        if (records!.FindAll(record => record.Uid == saved.GetUid()) is not [var record] || record != item.Record)
            return "the room's record doesn't contain it exactly once";
        if ((record.IndexX, record.IndexY, record.Degree, record.NowState) != (saved.IndexX, saved.IndexY, saved.Degree, saved.NowState))
            return $"the room's record has it at {record.IndexX},{record.IndexY} {record.Degree} {record.NowState}";
        if (place.ParentItem is not { } host || item.IsInInvalidPlace)
            return null;
        if (!item.Room.Items.Contains(host) || item.Parent != host || !host.Children.Contains(item)
            || !host.Place.Covers(new(place.IndexX - host.GetHeight(), place.IndexY - host.GetHeight())) && !host.IsOnWall)
            return "it isn't on the item below it";
        return host.GetPlaceOnTop(item, place.ParentIndexX, place.ParentIndexY).CanPut ? "its cells on the item below aren't taken" : null;
    }

    static string? FindPictureFault(PutItem item)
    {
        if (Decor.Find(item) is not { } picture || !picture.Exists())
            return "it isn't shown";
        if (picture.degree != item.Place.Degree)
            return $"it is shown with the rotation {picture.degree} instead of {item.Place.Degree}";
        if (item.Parent is not { IsInInvalidPlace: false } host || Decor.Find(host) is not { } below)
            return null;
        var (x, y) = (item.Place.ParentIndexX, item.Place.ParentIndexY);
        var spot = below.worldBottom + new Vector2(x - y, (x + y) / 2f + host.GetHeight()) * GameConst.Parameter2;
        return Vector2.Distance(spot, item.Place.PutPos) > .01f ? $"it is shown at {item.Place.PutPos} instead of {spot}" : null;
    }
}
