using System.Numerics;
using Casolet.Config;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Rooms;

/// <summary>
/// The data of a room: its saved record, wallpapers, grids of cells, and items. <see cref="Room"/> displays it. All changes are also made to
/// the record, but the code that created this object decides whether the record is saved.
/// </summary>
/// <param name="backCorner">World position of the room's back corner, where both walls meet the floor.</param>
public sealed class FurnishedRoom(DecorRoomBinaryObject record, Vector2 backCorner)
{
    static readonly Vector2 floorFrontCorner = new(0, -4.73f), leftWallOuterCorner = new(-4.73f, 1.075f), rightWallOuterCorner = new(4.73f, 1.075f);

    /// <summary>Maximum distance from which a dropped character snaps to a seat, in world units.</summary>
    const float MaxSeatSnapDistance = .8f;

    /// <summary>Size of the largest item that counts as a basket for pets, in cells.</summary>
    const int MaxBasketWidth = 20, MaxBasketHeight = 28;

    /// <summary>Minimum distance between two standing characters, in cells.</summary>
    const int MinCharacterDistance = 4;

    // Points on the body of a dragged character that can snap to a seat, relative to the feet.
    static readonly Vector2[] petSnapPoints = [new(0, .45f)], playerSnapPoints = [new(0, .45f), new(0, .75f), new(0, 1)];

    // Point on a character's body, relative to the feet. A dropped character uses a chair, bed or basket if this point is over it.
    static readonly Vector2 bodyPoint = new(0, .45f);

    // Position of the pointer while it drags a pet, relative to the pet's feet. A pet also uses a basket if this point is over it. Larger items
    // ignore this point. Otherwise, players couldn't put a pet on the floor in front of them.
    static readonly Vector2 petPointer = new(0, 1.2f);

    readonly List<PutItem> items = [];

    /// <summary>
    /// Raised when an item has changed. <see cref="Room"/> updates the visuals, and then forwards the change to the rest of the game.
    /// </summary>
    public event Action<RoomItemChangedEvent>? ItemChanged;

    public event Action<WallpaperOrFlooringChangedEvent>? WallpaperOrFlooringChanged;

    public DecorRoomBinaryObject Record => record;
    public string RoomKey => record.RoomKey!;
    public Vector2 At => backCorner;

    /// <summary>The items in the order in which they were added.</summary>
    public IReadOnlyList<PutItem> Items => items;

    /// <summary>The adjacent rooms that are closer to the viewer. Tall furniture in them can hide parts of this room.</summary>
    public IReadOnlyList<FurnishedRoom> RoomsInFront { get; set; } = [];

    public FloorCellManager FloorCellManager { get; } = new(backCorner + 2 * floorFrontCorner);
    public CarpetCellManager CarpetCellManager { get; } = new(backCorner + 2 * floorFrontCorner);
    public LeftWallCellManager LeftWallCellManager { get; } = new(backCorner + leftWallOuterCorner);
    public RightWallCellManager RightWallCellManager { get; } = new(backCorner + rightWallOuterCorner);

    public IsoContainer FloorContainer { get; } = new(IsoPlane.Type.Ground, floorFrontCorner);
    public IsoContainer CarpetContainer { get; } = new(IsoPlane.Type.Ground, floorFrontCorner);
    public IsoContainer LeftWallContainer { get; } = new(IsoPlane.Type.LeftWall, leftWallOuterCorner);
    public IsoContainer RightWallContainer { get; } = new(IsoPlane.Type.RightWall, rightWallOuterCorner);

    public CellManagerBase GetSurfaceGrid(NowState nowState) => nowState switch
    {
        NowState.OnCarpet => CarpetCellManager,
        NowState.OnLeftWall => LeftWallCellManager,
        NowState.OnRightWall => RightWallCellManager,
        _ => FloorCellManager,
    };

    /// <summary>Returns the container that sorts the items on a surface by depth. Items on a shelf are sorted with those on its wall.</summary>
    public IsoContainer GetContainer(NowState nowState) => ItemHelper.GetWallType(nowState) switch
    {
        WallType.Carpet => CarpetContainer,
        WallType.LeftWall => LeftWallContainer,
        WallType.RightWall => RightWallContainer,
        _ => FloorContainer,
    };

    /// <summary>
    /// Places a saved item in the room, with everything on it except characters. If the item's asset is missing, it isn't shown, but stays in the
    /// saved room.
    /// </summary>
    /// <param name="configOf">Returns the item's row in the furniture table, or null if the item no longer exists.</param>
    public void Load(PutItemBinaryObject saved, List<PutItemBinaryObject> list, Func<int, PutItemTemplate?> configOf, PutItem? host = null)
    {
        if (configOf(saved.ConfigKey) is not { } config || PutItem.Make(this, saved, config, list) is not { } item)
            return;
        if (saved.PutItemType == PutItemType.Creature)
        {
            Welcome(item, list);
            return;
        }
        item.Put(host?.GetPlaceOnTop(item, saved.IndexX - host.TopSurfaceCellOffset.X, saved.IndexY - host.TopSurfaceCellOffset.Y) ?? new PutItemData
        {
            IndexX = saved.IndexX,
            IndexY = saved.IndexY,
            PutPos = GetSurfaceGrid(saved.NowState).GetCell(new(saved.IndexX, saved.IndexY)).AnchorPos,
            Degree = saved.Degree,
            NowState = saved.NowState,
        }, ItemChangeCause.Loading);
        foreach (var child in saved.Children?.FindAll(static child => child.PutItemType != PutItemType.Creature) ?? [])
            Load(child, saved.Children!, configOf, item);
    }

    /// <summary>Returns the place that an item would get if it were dropped at a point. CanPut is false if it doesn't fit there.</summary>
    /// <param name="point">World position of the item's first cell, which is the one with the smallest indices.</param>
    public PutItemData GetDropPlace(PutItem item, Vector2 point) => item.Type switch
    {
        PutItemType.Carpet => CarpetCellManager.TryPutDownItem(item, point),
        PutItemType.WallFurniture when item.Place.NowState is NowState.OnLeftWall or NowState.OnRightWall =>
            GetSurfaceGrid(item.Place.NowState).TryPutDownItem(item, point),
        PutItemType.Creature when FindSeat(item, point, out var seat) is { } seatItem && seat != null => seatItem.GetPlaceOnSeat(seat),
        PutItemType.Creature => FloorCellManager.TryPutDownItem(item, point),
        PutItemType.Furniture => FindPlaceOnItem(item, point) ?? FloorCellManager.TryPutDownItem(item, point),
        _ => default,
    };

    /// <summary>
    /// Finds the seat for a character that is dropped at a point: a free seat of the front-most item that the character covers on the screen, or a free
    /// seat nearby.
    /// </summary>
    /// <param name="seat">The free seat, or null if there is none.</param>
    /// <returns>
    /// The item with the seat, or the covered item if its seats are taken or aren't for this kind of character, such as a sofa for a cat. Null if there
    /// is none.
    /// </returns>
    public PutItem? FindSeat(PutItem character, Vector2 feet, out NpcInteractionData? seat)
    {
        Sort();
        var type = character.IsPet ? NpcType.Pet : NpcType.Player;
        var all = items.Where(static item => item is { CanPutNpc: true, IsPlaced: true }).OrderBy(static item => item.Depth).ToArray();
        if (Array.Find(all, item => item.HasSeat(type) && IsOver(character, feet, item)) is { } below)
        {
            seat = below.FindFreeSeat(type, feet + bodyPoint);
            return below;
        }
        PutItem? nearest = null;
        seat = null;
        var reach = MaxSeatSnapDistance;
        foreach (var item in all)
            foreach (var point in character.IsPet ? petSnapPoints : playerSnapPoints)
                if (item.FindFreeSeat(type, feet + point) is { } free
                    && Vector2.Distance(item.Position + free.Pos, feet + point) is var distance && distance < reach)
                    (nearest, seat, reach) = (item, free, distance);
        return nearest != null || FloorCellManager.TryPutDownItem(character, feet).CanPut
            ? nearest
            : Array.Find(all, item => IsOver(character, feet, item));
    }

    static bool IsOver(PutItem character, Vector2 feet, PutItem item) => item.Covers(feet + bodyPoint)
        || character.IsPet && item.CurrentRotationData.size is { X: <= MaxBasketWidth, Y: <= MaxBasketWidth, Z: <= MaxBasketHeight }
        && item.Covers(feet + petPointer);

    /// <summary>Returns whether a place is far enough from all other standing characters.</summary>
    public bool IsFarFromOthers(PutItem character, in PutItemData place)
    {
        foreach (var other in items)
            if (other != character && other is { Type: PutItemType.Creature, IsPlaced: true, IsSeated: false } && AreTooClose(place, other.Place))
                return false;
        return true;
    }

    /// <summary>Returns whether two characters at these places would stand too close to each other.</summary>
    internal static bool AreTooClose(in PutItemData a, in PutItemData b) =>
        a.IndexX < b.IndexX + b.Length + MinCharacterDistance && b.IndexX < a.IndexX + a.Length + MinCharacterDistance
        && a.IndexY < b.IndexY + b.Wide + MinCharacterDistance && b.IndexY < a.IndexY + a.Wide + MinCharacterDistance;

    /// <summary>Finds a place on the floor for a new character, preferably one where it is visible and not too close to others.</summary>
    /// <param name="preferredCell">The cell near which the character should stand. Null for a random place.</param>
    /// <param name="isPreferred">An additional preference, for example for places that are on the screen now.</param>
    public PutItemData FindPlaceFor(PutItem character, Vector2Int? preferredCell = null, Func<PutItemData, bool>? isPreferred = null) =>
        FloorCellManager.FindBestPlacement(character.Place.Length, character.Place.Wide, place =>
            (GetHiddenShare(character, place) + GetShareHiddenByRoomsInFront(character, place)
                + GetHiddenShareOfOthers(character, place, PutItemType.Creature)
                + (isPreferred?.Invoke(place) == false ? 1 : 0)
                + (IsFarFromOthers(character, place) ? 0 : 2)) * FloorGridBase.Count
            + (preferredCell is { } cell ? GetDistance(place, cell) : Random.Shared.NextSingle())) with
        {
            ConfigKey = character.Record.ConfigKey,
            Degree = character.Place.Degree,
        };

    static float GetDistance(in PutItemData place, Vector2Int cell) => new Vector2(place.IndexX - cell.X, place.IndexY - cell.Y).Length();

    /// <summary>Estimates how much of an item would be hidden by others if it were at the given place. 0 if it would be completely visible.</summary>
    /// <param name="foregroundBoxes">Additional boxes in front of everything in the room.</param>
    public float GetHiddenShare(PutItem item, in PutItemData place, params ReadOnlySpan<IsoBox> foregroundBoxes)
    {
        var (box, surface, hidden) = (item.Fill(place), GetContainer(place.NowState), 0f);
        foreach (var other in items)
            if (other != item && other is { IsHeld: false, Type: not PutItemType.Carpet } && box.OverlapsOnScreen(other.Box)
                && (GetContainer(other.Place.NowState).IsInFrontOf(surface) ?? other.Box.IsInFrontOf(box)))
                hidden += box.GetShareHiddenBy(other.Box);
        foreach (var other in foregroundBoxes)
            hidden += box.GetShareHiddenBy(other);
        return hidden;
    }

    /// <summary>Estimates the share of a character, from 0 to 1, that furniture in <see cref="RoomsInFront"/> would hide.</summary>
    float GetShareHiddenByRoomsInFront(PutItem character, in PutItemData place)
    {
        var (box, cell, hidden) = (character.Fill(place), new Vector2Int(FloorGridBase.First, FloorGridBase.First), 0f);
        foreach (var room in RoomsInFront)
        {
            var offset = room.FloorCellManager.IndexOf(FloorCellManager.GetCell(cell).Center) - cell;
            var boxInOtherRoom = box with { X = box.X + new MinMax(offset.X, offset.X), Y = box.Y + new MinMax(offset.Y, offset.Y) };
            foreach (var item in room.items)
                if (item is { IsPlaced: true, Type: PutItemType.Furniture } && room.GetContainer(item.Place.NowState) == room.FloorContainer)
                    hidden += boxInOtherRoom.GetShareHiddenBy(item.Box);
        }
        return hidden;
    }

    /// <summary>
    /// Estimates how much of a wall item would be hidden by furniture, from 0 to 1. Checks the furniture's images, because some of them are higher
    /// than its box, for example those of desks with a shelf.
    /// </summary>
    public float GetShareOfWallItemHiddenByFurniture(in PutItemData place)
    {
        const int steps = 2;
        var (cells, hidden) = (GetSurfaceGrid(place.NowState), 0);
        for (var i = 0; i <= steps; i++)
            for (var j = 0; j <= steps; j++)
            {
                var point = cells.GetCell(new(place.IndexX + i * (place.Length - 1) / steps, place.IndexY + j * (place.Wide - 1) / steps)).Center;
                foreach (var other in items)
                    if (other is { IsPlaced: true, Type: PutItemType.Furniture, Plane: IsoPlane.Type.Ground }
                        && Math.Abs(other.Position.X - point.X) < (other.Place.Length + other.Place.Wide) * GameConst.Parameter2 && other.Covers(point))
                    {
                        hidden++;
                        break;
                    }
            }
        return hidden / (float)((steps + 1) * (steps + 1));
    }

    /// <summary>Estimates how much of the other items an item would hide at the given place. A completely hidden item counts as 1.</summary>
    /// <param name="type">Counts only items of this type. Null counts all items except carpets.</param>
    public float GetHiddenShareOfOthers(PutItem item, in PutItemData place, PutItemType? type = null)
    {
        if (item.Type == PutItemType.Carpet)
            return 0;
        var (box, surface, hidden) = (item.Fill(place), GetContainer(place.NowState), 0f);
        foreach (var other in items)
            if (other != item && other.IsPlaced && (type == null ? other.Type != PutItemType.Carpet : other.Type == type)
                && box.OverlapsOnScreen(other.Box) && (surface.IsInFrontOf(GetContainer(other.Place.NowState)) ?? box.IsInFrontOf(other.Box)))
                hidden += other.Box.GetShareHiddenBy(box);
        return hidden;
    }

    /// <summary>Returns the wall on the same side of the room as the point.</summary>
    public NowState GetWallAt(Vector2 point) => point.X < backCorner.X ? NowState.OnLeftWall : NowState.OnRightWall;

    /// <summary>Returns the nearest point at which a wall item is completely on one wall.</summary>
    /// <param name="point">Center of the item's upper cell that is farthest from the corner between the walls.</param>
    public Vector2 GetInRoomRangPoint(Vector2 point, float itemHigh, float itemWide)
    {
        var (halfCell, cellHeight) = (IsoWorld.data.cellWidth / 4, IsoWorld.data.cellHeight);
        var end = rightWallOuterCorner.X;
        var x = Math.Clamp(point.X - backCorner.X, halfCell - end, end - halfCell);
        // Height above the lower edge of the wall, which is diagonal on the screen.
        var up = point.Y - backCorner.Y + Math.Abs(x) / 2;
        x = MathF.CopySign(Math.Clamp(Math.Abs(x), Math.Min(itemWide, end) - halfCell, end - halfCell), x);
        var top = cellHeight * LeftWallCellManager.Rows;
        return backCorner + new Vector2(x, Math.Clamp(up, Math.Min(itemHigh, top) - cellHeight / 4, top - cellHeight / 4) - Math.Abs(x) / 2);
    }

    public void SetWallpaperOrFlooring(WallType wallType, string assetPath, int useKey)
    {
        var before = record.GetWallpaperOrFlooringId(wallType);
        record.SetWallpaperOrFlooring(wallType, assetPath, useKey);
        WallpaperOrFlooringChanged?.Invoke(new(this, wallType, before, useKey));
    }

    /// <summary>Increases by 1 each time the depths of the room's items are updated.</summary>
    public int SortVersion { get; private set; }

    /// <summary>Updates the depths of all items. Does nothing if no item has changed.</summary>
    public void Sort()
    {
        if (FloorContainer.CalculateDepth() | CarpetContainer.CalculateDepth()
            | LeftWallContainer.CalculateDepth() | RightWallContainer.CalculateDepth())
            SortVersion++;
    }

    // Places a saved pet on the floor, as close as possible to its saved cell.
    void Welcome(PutItem pet, List<PutItemBinaryObject> list)
    {
        var (length, wide, saved) = (pet.Place.Length, pet.Place.Wide, pet.Record);
        var place = FloorCellManager.TryPutDownItem(pet, FloorCellManager.GetCell(new(saved.IndexX, saved.IndexY)));
        if (!place.CanPut)
            place = FloorCellManager.SeekCanPutDownCell(length, wide, saved.IndexX, saved.IndexY);
        place.Degree = saved.NowState == NowState.NpcOnFloor ? default : saved.Degree;
        // If the floor is full, leave the pet on its chair. Without a place, it would be missing, and the player could add it a second time.
        if (!place.CanPut)
            place = items.Find(chair => chair.Record.Children == list)?.GetPlaceOnSeat(NpcType.Pet) ?? default;
        if (place.CanPut)
            pet.Put(place, ItemChangeCause.Walking);
    }

    internal bool Add(PutItem item)
    {
        if (items.Contains(item))
            return false;
        items.Add(item);
        return true;
    }

    internal void Remove(PutItem item) => items.Remove(item);

    internal void Tell(in RoomItemChangedEvent e) => ItemChanged?.Invoke(e);

    // Returns a place on top of the front-most item that can carry this one, or null if there is none. If that item is full, CanPut is false, so that
    // the dropped item doesn't land behind it.
    PutItemData? FindPlaceOnItem(PutItem item, Vector2 point)
    {
        if (!item.CanSet || item.Children.Count > 0)
            return null;
        Sort();
        PutItemData? front = null;
        foreach (var host in items)
            if (host != item && host.CanHold(item)
                && (front == null || host.IsInFrontOf(front.Value.ParentItem!)) && host.GetPlaceOnTop(item, point) is { } place)
                front = place;
        return front;
    }
}
