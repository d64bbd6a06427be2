using System.Numerics;
using Casolet.Config;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Rooms;

/// <summary>
/// A room without its picture: its record, its papers, its cells, and the things in it. <see cref="Room"/> shows it. The record is
/// edited as the room changes; whether it is ever written is its owner's choice.
/// </summary>
/// <param name="at">The back corner, where both walls meet the floor.</param>
public sealed class FurnishedRoom(DecorRoomBinaryObject record, Vector2 at)
{
    static readonly Vector2 floorFront = new(0, -4.73f), leftEnd = new(-4.73f, 1.075f), rightEnd = new(4.73f, 1.075f);

    /// <summary>So far from a seat one still sits down on it.</summary>
    const float SeatReach = .8f;

    /// <summary>Cells between two who stand beside each other.</summary>
    const int ArmLength = 4;

    /// <summary>Cells from the room's middle to where the corners at its sides begin: pages have their buttons there.</summary>
    const int Corner = 52;

    // What one brings to a seat, from the feet on. People hang from the hand: some hold their legs there, others their hips, which are
    // seen higher than they are: in the hand one is larger.
    static readonly Vector2[] petsBody = [new(0, .45f)], legsAndHips = [new(0, .45f), new(0, .75f), new(0, 1)];

    readonly List<PutItem> items = [];

    /// <summary>Somebody may have to follow: the picture first, then all others.</summary>
    public event Action<ItemFact>? Told;

    public event Action<PaperFact>? Papered;

    public DecorRoomBinaryObject Record => record;
    public string RoomKey => record.RoomKey!;
    public Vector2 At => at;

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<PutItem> Items => items;

    public FloorCellManager FloorCellManager { get; } = new(at + 2 * floorFront);
    public CarpetCellManager CarpetCellManager { get; } = new(at + 2 * floorFront);
    public LeftWallCellManager LeftWallCellManager { get; } = new(at + leftEnd);
    public RightWallCellManager RightWallCellManager { get; } = new(at + rightEnd);

    public IsoContainer FloorContainer { get; } = new(IsoPlane.Type.Ground, floorFront);
    public IsoContainer CarpetContainer { get; } = new(IsoPlane.Type.Ground, floorFront);
    public IsoContainer LeftWallContainer { get; } = new(IsoPlane.Type.LeftWall, leftEnd);
    public IsoContainer RightWallContainer { get; } = new(IsoPlane.Type.RightWall, rightEnd);

    public CellManagerBase GridOf(NowState nowState) => nowState switch
    {
        NowState.OnCarpet => CarpetCellManager,
        NowState.OnLeftWall => LeftWallCellManager,
        NowState.OnRightWall => RightWallCellManager,
        _ => FloorCellManager,
    };

    /// <summary>Where something in that state is sorted. What stands on a shelf is sorted with the wall's own things.</summary>
    public IsoContainer ContainerOf(NowState nowState) => ItemHelper.GetWallType(nowState) switch
    {
        WallType.Carpet => CarpetContainer,
        WallType.LeftWall => LeftWallContainer,
        WallType.RightWall => RightWallContainer,
        _ => FloorContainer,
    };

    /// <summary>
    /// Puts a recorded thing where its record says, with all that stands on it; who sits there is loaded by itself. What has no asset is left
    /// out, and stays recorded.
    /// </summary>
    /// <param name="configOf">The thing's row; things without one no longer exist.</param>
    public void Load(PutItemBinaryObject saved, List<PutItemBinaryObject> list, Func<int, PutItemTemplate?> configOf, PutItem? host = null)
    {
        if (configOf(saved.ConfigKey) is not { } config || PutItem.Make(this, saved, config, list) is not { } item)
            return;
        if (saved.PutItemType == PutItemType.Creature)
        {
            Welcome(item, list);
            return;
        }
        item.Put(host?.PlaceOnTop(item, saved.IndexX - host.OffsetPos.X, saved.IndexY - host.OffsetPos.Y) ?? new PutItemData
        {
            IndexX = saved.IndexX,
            IndexY = saved.IndexY,
            PutPos = GridOf(saved.NowState).GetCell(new(saved.IndexX, saved.IndexY)).AnchorPos,
            Degree = saved.Degree,
            NowState = saved.NowState,
        }, Cause.Loading);
        foreach (var child in saved.Children?.FindAll(static child => child.PutItemType != PutItemType.Creature) ?? [])
            Load(child, saved.Children!, configOf, item);
    }

    /// <summary>What would become of the thing, dropped there.</summary>
    /// <param name="point">Within the first cell that it would cover.</param>
    public PutItemData PlaceAt(PutItem item, Vector2 point) => item.Type switch
    {
        PutItemType.Carpet => CarpetCellManager.TryPutDownItem(item, point),
        PutItemType.WallFurniture when item.Place.NowState is NowState.OnLeftWall or NowState.OnRightWall =>
            GridOf(item.Place.NowState).TryPutDownItem(item, point),
        PutItemType.Creature => PlaceAt(item, point, out _),
        PutItemType.Furniture => FindHost(item, point) ?? FloorCellManager.TryPutDownItem(item, point),
        _ => default,
    };

    /// <summary>The same for a character, who may also sit or lie down: on the nearest seat.</summary>
    /// <param name="over">The thing with that seat, free or not.</param>
    public PutItemData PlaceAt(PutItem character, Vector2 feet, out PutItem? over)
    {
        over = null;
        NpcInteractionData? seat = null;
        var reach = SeatReach;
        var (kind, parts) = character.IsPet ? (NpcType.Pet, petsBody) : (NpcType.Player, legsAndHips);
        foreach (var item in items)
            if (item is { CanPutNpc: true, Stands: true })
                foreach (var part in parts)
                    if (item.FindSeat(kind, feet + part, ref reach, out var free))
                        (over, seat) = (item, free);
        if (seat != null)
            return over!.PlaceOnSeat(seat);
        var place = FloorCellManager.TryPutDownItem(character, feet);
        return !place.CanPut || IsApart(character, place) ? place : FindPlaceFor(character, near => Distance(near, new(place.IndexX, place.IndexY)));
    }

    /// <summary>Nobody else stands so near that the two would stand in one another.</summary>
    public bool IsApart(PutItem somebody, in PutItemData place)
    {
        foreach (var other in items)
            if (other != somebody && other is { Type: PutItemType.Creature, Stands: true, IsSeated: false } && IsNear(place, other.Place))
                return false;
        return true;
    }

    /// <summary>There is less than an arm's length between the two.</summary>
    internal static bool IsNear(in PutItemData a, in PutItemData b) =>
        a.IndexX < b.IndexX + b.Length + ArmLength && b.IndexX < a.IndexX + a.Length + ArmLength
        && a.IndexY < b.IndexY + b.Wide + ArmLength && b.IndexY < a.IndexY + a.Wide + ArmLength;

    /// <summary>A place on the floor for somebody who comes in: where one sees all of them, and apart from others, as far as there is one.</summary>
    /// <param name="wish">The cell to which it should be near; without one it is any such place.</param>
    /// <param name="isGood">What else counts: that the page shows that part of the room now, for example.</param>
    public PutItemData FindPlaceFor(PutItem somebody, Vector2Int? wish = null, Func<PutItemData, bool>? isGood = null) =>
        FindPlaceFor(somebody, place =>
            (HiddenAt(somebody, place) + HidingAt(somebody, place) + (isGood?.Invoke(place) == false ? 1 : 0)) * OpenGround.Count
            + Math.Max(0, Math.Abs(place.IndexX - place.IndexY) - Corner)
            + (wish is { } cell ? Distance(place, cell) : Random.Shared.NextSingle()));

    PutItemData FindPlaceFor(PutItem somebody, Func<PutItemData, float> costOf) =>
        FloorCellManager.SeekBestCell(somebody.Place.Length, somebody.Place.Wide,
            place => costOf(place) + (IsApart(somebody, place) ? 0 : 2 * OpenGround.Count)) with
        {
            ConfigKey = somebody.Record.ConfigKey,
            Degree = somebody.Place.Degree,
        };

    static float Distance(in PutItemData place, Vector2Int cell) => new Vector2(place.IndexX - cell.X, place.IndexY - cell.Y).Length();

    /// <summary>How much of a new thing others would hide there, about: 0 if one sees all of it.</summary>
    /// <param name="floating">What lies over the whole room.</param>
    public float HiddenAt(PutItem item, in PutItemData place, params ReadOnlySpan<IsoBox> floating)
    {
        var (box, surface, hidden) = (item.Fill(place), ContainerOf(place.NowState), 0f);
        foreach (var other in items)
            if (other != item && other is { IsHeld: false, Type: not PutItemType.Carpet } && box.Meets(other.Box)
                && (ContainerOf(other.Place.NowState).IsDrawnBefore(surface) ?? other.Box.IsBefore(box)))
                hidden += box.ShareBehind(other.Box);
        foreach (var other in floating)
            hidden += box.ShareBehind(other);
        return hidden;
    }

    /// <summary>How much of others somebody would hide there, about.</summary>
    float HidingAt(PutItem somebody, in PutItemData place)
    {
        var (box, hidden) = (somebody.Fill(place), 0f);
        foreach (var other in items)
            if (other != somebody && other is { Type: PutItemType.Creature, Stands: true } && box.Meets(other.Box) && box.IsBefore(other.Box))
                hidden += other.Box.ShareBehind(box);
        return hidden;
    }

    /// <summary>The wall on that side of the room.</summary>
    public NowState WallAt(Vector2 point) => point.X < at.X ? NowState.OnLeftWall : NowState.OnRightWall;

    /// <summary>The nearest point for the upper outer corner of something that large, so that all of it is on one wall.</summary>
    public Vector2 GetInRoomRangPoint(Vector2 point, float itemHigh, float itemWide)
    {
        var (halfCell, cellHeight) = (IsoWorld.data.cellWidth / 4, IsoWorld.data.cellHeight);
        var end = rightEnd.X;
        var x = Math.Clamp(point.X - at.X, halfCell - end, end - halfCell);
        // Counted from the floor below: what can't go on into the corner keeps its height.
        var up = point.Y - at.Y + Math.Abs(x) / 2;
        x = MathF.CopySign(Math.Clamp(Math.Abs(x), Math.Min(itemWide, end) - halfCell, end - halfCell), x);
        var top = cellHeight * LeftWallCellManager.Rows;
        return at + new Vector2(x, Math.Clamp(up, Math.Min(itemHigh, top) - cellHeight / 4, top - cellHeight / 4) - Math.Abs(x) / 2);
    }

    public void SetPaper(WallType wallType, string assetPath, int useKey)
    {
        var before = record.PaperOn(wallType);
        record.SetPaper(wallType, assetPath, useKey);
        Papered?.Invoke(new(this, wallType, before, useKey));
    }

    /// <summary>How often the things had to be sorted.</summary>
    public int SortCount { get; private set; }

    /// <summary>Gives all things their depth. What hasn't moved keeps still.</summary>
    public void Sort()
    {
        if (FloorContainer.CalculateDepth() | CarpetContainer.CalculateDepth()
            | LeftWallContainer.CalculateDepth() | RightWallContainer.CalculateDepth())
            SortCount++;
    }

    // Pets start the day on the floor, also those that were left on a chair: where they stood, or as near as there is room.
    void Welcome(PutItem pet, List<PutItemBinaryObject> list)
    {
        var (length, wide, saved) = (pet.Place.Length, pet.Place.Wide, pet.Record);
        var place = FloorCellManager.TryPutDownItem(pet, FloorCellManager.GetCell(new(saved.IndexX, saved.IndexY)));
        if (!place.CanPut)
            place = FloorCellManager.SeekCanPutDownCell(length, wide, saved.IndexX, saved.IndexY);
        place.Degree = saved.NowState == NowState.NpcOnFloor ? default : saved.Degree;
        // On a full floor they stay on the chair: who isn't here could be chosen again, and would live here twice.
        if (!place.CanPut)
            place = items.Find(chair => chair.Record.Children == list)?.PlaceOnSeat(NpcType.Pet) ?? default;
        if (place.CanPut)
            pet.Put(place, Cause.Walking);
    }

    internal bool Add(PutItem item)
    {
        if (items.Contains(item))
            return false;
        items.Add(item);
        return true;
    }

    internal void Remove(PutItem item) => items.Remove(item);

    internal void Tell(in ItemFact fact) => Told?.Invoke(fact);

    // The front-most top there. If that is full the thing doesn't fall behind it, where nobody would find it.
    PutItemData? FindHost(PutItem item, Vector2 point)
    {
        if (!item.CanSet || item.Children.Count > 0)
            return null;
        Sort();
        PutItemData? front = null;
        foreach (var host in items)
            if (host != item && host.CanHold(item)
                && (front == null || host.IsDrawnBefore(front.Value.ParentItem!)) && host.PlaceOnTop(item, point) is { } place)
                front = place;
        return front;
    }
}
