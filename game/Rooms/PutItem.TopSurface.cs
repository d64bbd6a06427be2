namespace Casolet.Rooms;

// The part of PutItem that handles what is on an item: other items, and characters on its seats.
public sealed partial class PutItem
{
    /// <summary>Maximum height of an item together with another one on top of it, in cells.</summary>
    const int MaxStackHeight = 88;

    /// <summary>Minimum distance between the middle of a seat and an item next to it, in cells.</summary>
    const int SeatRadius = 4;

    // The cells on top of this item. Null if nothing can stand on it.
    ItemCellManager? top;

    /// <summary>Whether this item can carry the other one without exceeding <see cref="MaxStackHeight"/>. Doesn't check for free space.</summary>
    public bool CanHold(PutItem item) => CanPutItem && IsPlaced && Parent == null && GetHeight() + item.GetHeight() <= MaxStackHeight;

    /// <summary>Returns the place that an item gets if it is dropped on top of this one.</summary>
    /// <param name="point">World position at which the item is dropped.</param>
    /// <returns>Null if the item is too large or not above this one. If the top is full, <see cref="PutItemData.CanPut"/> is false.</returns>
    public PutItemData? GetPlaceOnTop(PutItem item, Vector2 point)
    {
        var (x, y) = top!.IndexOf(point - LowestCornerOfTopSurface);
        var (length, wide) = (item.place.Length, item.place.Wide);
        var (middleX, middleY) = (x + length / 2, y + wide / 2);
        if (middleX < 0 || middleY < 0 || middleX >= CurrentRotationData.size.Y || middleY >= CurrentRotationData.size.X
            || length > CurrentRotationData.size.Y || wide > CurrentRotationData.size.X)
            return null;
        var free = top.SeekCanPutDownCell(item, x, y);
        var spot = GetPlaceOnTop(item, free.IndexX, free.IndexY);
        return spot with { CanPut = spot.CanPut && !Seats.Exists(seat => IsTaken(seat) && IsTooCloseToSeat(spot, seat)) };
    }

    public PutItemData GetPlaceOnTop(PutItem item, int x, int y)
    {
        var spot = item.place with
        {
            ParentItem = this,
            ParentIndexX = x,
            ParentIndexY = y,
            IndexX = TopSurfaceCellOffset.X + x,
            IndexY = TopSurfaceCellOffset.Y + y,
            PutPos = LowestCornerOfTopSurface + GroundCells.GetCellOffset(x, y),
            Seat = null,
            NowState = place.NowState switch
            {
                NowState.OnLeftWall => NowState.OnLeftWallItemTop,
                NowState.OnRightWall => NowState.OnRightWallItemTop,
                _ => NowState.OnFloorItemTop,
            },
        };
        return spot with { CanPut = HasRoomFor(spot) };
    }

    /// <summary>Returns the place on the first free seat for a character. CanPut is false if there is none.</summary>
    /// <param name="mustBeUsable">False to also use seats that are seen from behind, have an item near them, or exceed the item's limit.</param>
    public PutItemData GetPlaceOnSeat(PutItem character, bool mustBeUsable = true)
    {
        var seat = Seats.FindIndex(seat =>
            character.IsPet == (seat.type == BoneweavePoint.Type.Pet) && !IsTaken(seat) && (!mustBeUsable || IsUsable(seat)));
        return seat < 0 ? new() { ParentItem = this } : new()
        {
            IndexX = place.IndexX,
            IndexY = place.IndexY,
            CanPut = true,
            ParentItem = this,
            Seat = seat,
            Degree = place.Degree,
            PutPos = Position + Seats[seat].localPosition,
            NowState = NowState.NpcOnFloor,
        };
    }

    List<BoneweavePoint> Seats => CurrentRotationData.boneweavePoints;

    bool IsTaken(BoneweavePoint seat) => children.Exists(child => child.place.Seat is { } number && Seats[number] == seat);

    bool IsUsable(BoneweavePoint seat) => !ShowsBack && children.Count(static child => child.place.Seat != null) < Asset.maxInteractCount
        && !children.Exists(child => child.place.Seat == null && IsTooCloseToSeat(child.place, seat));

    bool HasRoomFor(in PutItemData spot) => spot.Seat is { } seat
        ? !ShowsBack && !IsTaken(Seats[seat])
        : top?.CheckIsCanPutItem(spot with { IndexX = spot.ParentIndexX, IndexY = spot.ParentIndexY }) == true;

    // Whether an item at this place would be so close to a seat that nobody could sit there.
    bool IsTooCloseToSeat(in PutItemData spot, BoneweavePoint seat)
    {
        var (x, y) = top!.IndexOf(Position + seat.localPosition - LowestCornerOfTopSurface);
        return x >= spot.ParentIndexX - SeatRadius && x < spot.ParentIndexX + spot.Length + SeatRadius
            && y >= spot.ParentIndexY - SeatRadius && y < spot.ParentIndexY + spot.Wide + SeatRadius;
    }

    Vector2 LowestCornerOfTopSurface => LowestCorner + new Vector2(0, GetHeight() * GameConst.Parameter4);

    // Recreates the grid on top of this item. Returns whether all items on it fit.
    bool TryRebuildTopSurface()
    {
        if (!CanPutItem)
            return true;
        var turn = CurrentRotationData;
        top = new(turn.size.Y, turn.size.X, turn.topCells
            .Where(static cell => cell.value == CellValue.ForbidPlace)
            .Select(cell => cell.index - new Vector2Int(turn.size.Z, turn.size.Z)));
        var astray = new List<PutItem>();
        foreach (var child in children)
            if (child.place.Seat == null)
                if (HasRoomFor(child.place))
                    child.SetOccupied(true);
                else
                    astray.Add(child);
        var haveAll = true;
        foreach (var child in astray)
        {
            if (top.SeekCanPutDownCell(child, child.place.ParentIndexX, child.place.ParentIndexY) is { CanPut: true } free)
                (child.place.ParentIndexX, child.place.ParentIndexY) = (free.IndexX, free.IndexY);
            else
                haveAll = false;
            child.SetOccupied(true);
        }
        return haveAll;
    }

    // Moves everything that is on this item to the item's new position.
    void PlaceChildren()
    {
        TopSurfaceCellOffset = (IsOnWall
            ? Room.FloorCellManager.IndexOf(LowestCorner + new Vector2(0, GameConst.Parameter1))
            : new(place.IndexX, place.IndexY)) + new Vector2Int(GetHeight(), GetHeight());
        Sort();
        foreach (var child in children)
        {
            if (child.place.Seat is { } seat)
                child.place.PutPos = Position + Seats[seat].localPosition;
            else
                child.place = GetPlaceOnTop(child, child.place.ParentIndexX, child.place.ParentIndexY) with { CanPut = true };
            child.Sort();
        }
    }

    // Returns the height of the tallest character on this item, in cells. The item's box includes this height.
    int GetMaxSitterHeight() => children.Aggregate(0, static (high, child) => child.place.Seat == null ? high : Math.Max(high, child.GetHeight()));
}
