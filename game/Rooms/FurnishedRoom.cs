using Casolet.Config;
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

    // The position of a dragged character's hips, relative to its feet.
    static readonly Vector2 personHips = new(0, .85f), petHips = new(0, .45f);

    readonly List<PutItem> items = [];

    /// <summary>
    /// Raised when an item has changed. <see cref="Room"/> updates the visuals, and then forwards the change to the rest of the game.
    /// </summary>
    public event Action<RoomItemChangedEvent>? ItemChanged;

    public event Action<WallpaperOrFlooringChangedEvent>? WallpaperOrFlooringChanged;

    public DecorRoomBinaryObject Record => record;
    public string RoomKey => record.RoomKey!;
    public Vector2 At => backCorner;

    /// <summary>Whether characters can be dropped on seats. False while the player decorates.</summary>
    public bool AllowsSitting { get; init; } = true;

    /// <summary>The items in the order in which they were added.</summary>
    public IReadOnlyList<PutItem> Items => items;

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
        PutItemType.Creature => GetCharacterDropPlace(item, point),
        PutItemType.Furniture => FindPlaceOnItem(item, point) ?? FloorCellManager.TryPutDownItem(item, point),
        _ => default,
    };

    /// <summary>
    /// Estimates how much an item at the given place and the other items would hide of each other. A completely hidden item counts as 1, a half
    /// hidden one as 1/4, so that an item partly covers several others rather than disappears behind one.
    /// </summary>
    /// <param name="foregroundBoxes">Additional boxes in front of everything in the room.</param>
    public float GetHidingCost(PutItem item, in PutItemData place, params ReadOnlySpan<IsoBox> foregroundBoxes)
    {
        var (box, surface, cost) = (item.Fill(place), GetContainer(place.NowState), 0f);
        foreach (var other in items)
            if (other != item && other is { IsHeld: false, Type: not PutItemType.Carpet } && box.OverlapsOnScreen(other.Box))
                cost += surface.IsInFrontOf(GetContainer(other.Place.NowState)) ?? box.IsInFrontOf(other.Box)
                    ? CostOf(other.Box, box)
                    : CostOf(box, other.Box);
        foreach (var other in foregroundBoxes)
            cost += CostOf(box, other);
        return cost;

        static float CostOf(in IsoBox back, in IsoBox front) => MathF.Pow(back.GetShareHiddenBy(front), 2);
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
        var saved = pet.Record;
        var place = FloorCellManager.SeekCanPutDownCell(pet, saved.IndexX, saved.IndexY);
        place.Degree = saved.NowState == NowState.NpcOnFloor ? default : saved.Degree;
        // If the floor is full, leave the pet on its chair. Without a place, it would be missing, and the player could add it a second time.
        if (!place.CanPut)
            place = items.Find(chair => chair.Record.Children == list)?.GetPlaceOnSeat(pet, mustBeUsable: false) ?? default;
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

    // Returns a seat on the item below the character's feet or hips, or else a place on the floor. Of two such items, prefers one with a free seat,
    // then the one in front. If there is no place at all, ParentItem is the item without a free seat.
    PutItemData GetCharacterDropPlace(PutItem character, Vector2 feet)
    {
        Sort();
        var seat = new[] { feet, feet + (character.IsPet ? petHips : personHips) }
            .Select(point => items.Where(item => item is { CanPutNpc: true, IsPlaced: true } && item.Covers(point)).MinBy(static item => item.Depth))
            .OfType<PutItem>().Select(item => item.GetPlaceOnSeat(character)).DefaultIfEmpty()
            .MinBy(static place => (!place.CanPut, place.ParentItem?.Depth));
        return seat.CanPut && AllowsSitting ? seat
            : FloorCellManager.TryPutDownItem(character, feet) is { CanPut: true } place ? place
            : seat with { CanPut = false };
    }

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
