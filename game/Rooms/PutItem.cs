using System.Numerics;
using Casolet.Config;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Rooms;

/// <summary>A seat: a position on an item where a character can sit or lie.</summary>
/// <param name="Pos">Relative to the item's position.</param>
/// <param name="Number">Index among the item's seats. It is the same in every rotation.</param>
public sealed record NpcInteractionData(NpcType NpcType, Vector2 Pos, int Number)
{
    public bool IsUsed { get; set; }
}

/// <summary>
/// An item or a character in a room: its saved record, its place, the item that carries it, and the items on top of it. The methods that move
/// it also update the room's cells and the record.
/// </summary>
public sealed class PutItem
{
    /// <summary>Maximum height of an item together with another one on top of it, in cells.</summary>
    const int HighestPile = 88;

    readonly List<PutItem> children = [];
    readonly bool isRecorded;

    List<PutItemBinaryObject>? list;
    IsoContainer? container;
    ItemCellManager? top;
    NpcInteractionData[] seats = [];
    PutItemData place;

    /// <param name="config">The item's row in the table. If there is one, it replaces outdated values in the record.</param>
    /// <param name="isRecorded">False for characters that are never saved.</param>
    public PutItem(FurnishedRoom room, PutItemBinaryObject record, IsoObjectAsset asset, PutItemTemplate? config = null, bool isRecorded = true)
    {
        (Room, Record, Asset, this.isRecorded) = (room, record, asset, isRecorded);
        (CanPutItem, CanPutNpc, CanSet) = config == null
            ? (record.CanPutItem, record.CanPutNpc, record.CanSet)
            : (config.canPutItem, config.canPutNpc, config.canSet);
        place = new() { ConfigKey = record.ConfigKey, Degree = record.Degree };
        Measure();
        FillTop();
    }

    /// <summary>Raised when the visuals must be updated.</summary>
    public event Action? Changed;

    public FurnishedRoom Room { get; }

    /// <summary>The saved data. The room's record contains the same object.</summary>
    public PutItemBinaryObject Record { get; }

    public IsoObjectAsset Asset { get; }
    public PutItemType Type => Record.PutItemType;
    public bool IsOnWall => Type == PutItemType.WallFurniture;
    public bool IsPet => Record.BelongTab == "Pet";

    /// <summary>Whether other items can stand on this one.</summary>
    public bool CanPutItem { get; }

    /// <summary>Whether characters can sit or lie on this item.</summary>
    public bool CanPutNpc { get; }

    /// <summary>Whether this item can stand on others.</summary>
    public bool CanSet { get; }

    /// <summary>The current place, or the last one while the item is being moved. <see cref="Stands"/> tells whether it is valid.</summary>
    public PutItemData Place => place;

    /// <summary>Whether the item has no place now, because it is new or is being moved.</summary>
    public bool IsHeld { get; private set; } = true;

    /// <summary>Whether the item has a valid place, where it occupies cells or a seat.</summary>
    public bool Stands => !IsHeld && place.CanPut;

    /// <summary>Whether the item no longer fits after a rotation. It is still shown there, but occupies no cells.</summary>
    public bool Rests => !IsHeld && !place.CanPut;

    /// <summary>Whether this is a character that sits or lies on its <see cref="Parent"/>. It then occupies no cells.</summary>
    public bool IsSeated => Stands && place.Seat != null;

    /// <summary>The last valid place, if the item is being moved or doesn't fit. Until it has a new place, the record contains this one.</summary>
    public Arrangement? Home { get; private set; }

    /// <summary>The item that carries this one, or null.</summary>
    public PutItem? Parent => Stands ? place.ParentItem : null;

    public IReadOnlyList<PutItem> Children => children;

    /// <summary>The floor cell that the first cell of the item's top hides on the screen.</summary>
    public Vector2Int OffsetPos { get; private set; }

    /// <summary>Depth among the items on the same surface. Items with a smaller depth are nearer to the viewer.</summary>
    public int Depth { get; internal set; }

    internal IsoBox Box { get; private set; }
    internal List<PutItem> FrontObjects { get; } = [];
    internal int BehindCount { get; set; }

    public DegreeData Turned => Asset.DataOf(place.Degree);
    public int GetHeight() => Turned.size.Z;

    /// <summary>The surface whose perspective the item has. Items on top of others are drawn as if they stood on the floor.</summary>
    public IsoPlane.Type Plane => place.NowState switch
    {
        NowState.OnLeftWall => IsoPlane.Type.LeftWall,
        NowState.OnRightWall => IsoPlane.Type.RightWall,
        _ => IsoPlane.Type.Ground,
    };

    /// <summary>World position of the item's lowest corner or, on a wall, of its lower corner at the wall's outer end.</summary>
    public Vector2 Position => place.PutPos - Plane switch
    {
        IsoPlane.Type.RightWall => Turned.localRightTop - Turned.localRightBottom,
        IsoPlane.Type.LeftWall => Turned.localLeftTop - Turned.localLeftBottom,
        _ => Vector2.Zero,
    };

    /// <summary>Creates an item without a place. Returns null if its asset is missing. Characters are found by their name in the record.</summary>
    /// <param name="list">The list that already contains the record, if there is one.</param>
    /// <param name="isRecorded">False for characters that are never saved.</param>
    public static PutItem? Make(FurnishedRoom room, PutItemBinaryObject record, PutItemTemplate? config = null,
        List<PutItemBinaryObject>? list = null, bool isRecorded = true)
    {
        var path = record.PutItemType == PutItemType.Creature ? $"IsoAssets/{record.ScriptObjectPath}.asset" : record.ScriptObjectPath ?? "";
        if (ResourceUtil.LoadAsset<IsoObjectAsset>(path) is { } asset)
            return new(room, record, asset, config, isRecorded) { list = list };
        Log.Error($"资源{record.ScriptObjectPath}未找到");
        return null;
    }

    /// <summary>Picks the item up, with everything on it. Its cells become free.</summary>
    public void Lift()
    {
        if (IsHeld)
            return;
        Home ??= new(this);
        Leave();
        IsHeld = true;
        Changed?.Invoke();
    }

    /// <summary>Starts a step to an adjacent cell, along one of the floor's axes. Until <see cref="ArriveAt"/>, both places are occupied.</summary>
    /// <returns>False if the way is blocked. The character then stays where it is.</returns>
    public bool StepTo(Vector2Int cell)
    {
        var both = place with
        {
            IndexX = Math.Min(place.IndexX, cell.X),
            IndexY = Math.Min(place.IndexY, cell.Y),
            Length = place.Length + Math.Abs(cell.X - place.IndexX),
            Wide = place.Wide + Math.Abs(cell.Y - place.IndexY),
        };
        both.PutPos = Room.FloorCellManager.GetCell(new(both.IndexX, both.IndexY)).AnchorPos;
        Occupy(false);
        var isFree = Stands && place.Seat == null && Room.FloorCellManager.CheckIsCanPutItem(both);
        if (isFree)
            place = both;
        Occupy(true);
        Sort();
        return isFree;
    }

    /// <summary>Ends a step that <see cref="StepTo"/> has started. Now only the new place is occupied.</summary>
    public void ArriveAt(Vector2Int cell)
    {
        Occupy(false);
        Measure();
        (place.IndexX, place.IndexY, place.PutPos) = (cell.X, cell.Y, Room.FloorCellManager.GetCell(cell).AnchorPos);
        Occupy(true);
        Sort();
        Room.Tell(new(this, Deed.Moved, Cause.Walking, place));
    }

    /// <summary>Moves the item and everything on it to a place. The caller must have checked that it fits there.</summary>
    public void Put(in PutItemData newPlace, Cause cause = Cause.Furnishing) => Settle(newPlace, Deed.Moved, cause);

    /// <summary>Returns the item and everything on it to its last valid place. If another character stands there now, uses a place nearby.</summary>
    public void GoHome()
    {
        if (Home is not { } home)
            return;
        if (Type == PutItemType.Creature && home.Own is { Seat: null } own && !Room.FloorCellManager.CheckIsCanPutItem(own)
            && Room.FindPlaceFor(this, new(own.IndexX, own.IndexY)) is { CanPut: true } beside)
            Put(beside, Cause.Walking);
        else
            Settle(home, null, Cause.Undo);
    }

    /// <summary>Undoes a change. Returns false and changes nothing if the earlier place is no longer free.</summary>
    public bool Restore(Arrangement before, Deed deed)
    {
        Lift();
        // Characters that have stood up from this item since then get their seats back. They must not block its earlier place.
        var risen = before.OnTop.Where(static on => on.Place.Seat != null && on.Item is { Stands: true, Parent: null }).ToArray();
        foreach (var (sitter, _) in risen)
            sitter.Lift();
        var isFree = before.Own.ParentItem?.HasRoomFor(before.Own) ?? Room.GridOf(before.Own.NowState).CheckIsCanPutItem(before.Own);
        if (isFree)
            Settle(before, deed, Cause.Undo);
        else
            GoHome();
        foreach (var (sitter, seat) in risen)
            if (isFree && HasRoomFor(seat))
                sitter.Put(seat, Cause.Undo);
            else
                sitter.GoHome();
        return isFree;
    }

    /// <summary>Rotates the item by 90° about its rear corner, so that it stays at the wall. On top of others, by 180° if 90° doesn't fit.</summary>
    /// <returns>False if the item doesn't fit now. It then occupies no cells until it is moved, rotated again or returned.</returns>
    public bool Turn()
    {
        Lift();
        var (before, aside) = (place, place.Length - place.Wide);
        var isTopFull = !TurnQuarter();
        var turned = Try(before, aside);
        if (before.ParentItem != null && !turned.CanPut)
        {
            TurnQuarter();
            turned = Try(before, 0);
        }
        if (turned.CanPut && !isTopFull)
        {
            Settle(turned, Deed.Turned, Cause.Furnishing);
            return true;
        }
        (place, IsHeld) = (turned with { CanPut = false }, false);
        PlaceChildren();
        Follow();
        return false;
    }

    /// <summary>Turns the item around when the player drags it to the other wall.</summary>
    public void HoldOver(NowState wall)
    {
        if (place.NowState == wall)
            return;
        place.NowState = wall;
        while (place.Degree != (wall == NowState.OnLeftWall ? Degree.TwoSeventy : Degree.Zero))
            TurnQuarter();
        PlaceChildren();
        Follow();
    }

    /// <summary>Removes the item and everything on it from the room.</summary>
    /// <returns>False if the item isn't in the room any more.</returns>
    public bool Remove(Cause cause = Cause.Furnishing)
    {
        if (!Room.Items.Contains(this))
            return false;
        for (var i = children.Count - 1; i >= 0; i--)
            children[i].Remove(cause);
        Leave();
        IsHeld = true;
        list?.Remove(Record);
        container?.Remove(this);
        Room.Remove(this);
        Room.Tell(new(this, Deed.Removed, cause, Home?.Own ?? place));
        return true;
    }

    /// <summary>Whether this item can carry another one of that height. Doesn't check whether there is free space.</summary>
    public bool CanHold(PutItem item) => CanPutItem && Stands && Parent == null && GetHeight() + item.GetHeight() <= HighestPile;

    /// <summary>Returns the place on top that is nearest to a point. CanPut is false if the top is full. Null if the point is elsewhere.</summary>
    /// <param name="point">A point in the first cell that the other item would cover.</param>
    public PutItemData? PlaceOnTop(PutItem item, Vector2 point)
    {
        var (x, y) = top!.IndexOf(point - TopCorner);
        var (length, wide) = (item.place.Length, item.place.Wide);
        var (middleX, middleY) = (x + length / 2, y + wide / 2);
        if (middleX < 0 || middleY < 0 || middleX >= Turned.size.Y || middleY >= Turned.size.X)
            return null;
        // The player doesn't mean this item if its top is too small for the other one.
        if (length > Turned.size.Y || wide > Turned.size.X)
            return null;
        var free = top.SeekCanPutDownCell(length, wide, x, y);
        return PlaceOnTop(item, free.CanPut ? free.IndexX : x, free.CanPut ? free.IndexY : y);
    }

    public PutItemData PlaceOnTop(PutItem item, int x, int y)
    {
        var spot = item.place with
        {
            ParentItem = this,
            ParentIndexX = x,
            ParentIndexY = y,
            IndexX = OffsetPos.X + x,
            IndexY = OffsetPos.Y + y,
            PutPos = TopCorner + GroundCells.Along(x, y),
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

    /// <summary>Looks for a seat that is nearer to the point than the nearest one so far. Returns whether there is one.</summary>
    /// <param name="reach">Distance of the nearest seat so far.</param>
    /// <param name="free">The nearer seat, or null if it is taken. If the item shows its back, all seats count as taken.</param>
    public bool FindSeat(NpcType npcType, Vector2 point, ref float reach, out NpcInteractionData? free)
    {
        free = null;
        var isNearer = false;
        var isOpen = !ShowsBack && seats.Count(static seat => seat.IsUsed) < Asset.maxInteractCount;
        foreach (var seat in seats)
            if (seat.NpcType == npcType && Vector2.Distance(Position + seat.Pos, point) is var away && away < reach)
                (isNearer, reach, free) = (true, away, isOpen && !seat.IsUsed ? seat : null);
        return isNearer;
    }

    /// <summary>Returns the first free seat, even if the item shows its back. Characters from a saved room may have been left there.</summary>
    public PutItemData PlaceOnSeat(NpcType npcType) =>
        Array.Find(seats, seat => seat.NpcType == npcType && !seat.IsUsed) is { } free ? PlaceOnSeat(free) : default;

    public PutItemData PlaceOnSeat(NpcInteractionData seat) => new()
    {
        IndexX = place.IndexX,
        IndexY = place.IndexY,
        CanPut = true,
        ParentItem = this,
        Seat = seat,
        Degree = place.Degree,
        PutPos = Position + seat.Pos,
        NowState = NowState.NpcOnFloor,
    };

    /// <summary>Whether the item's back is visible. Always false if front and back look the same.</summary>
    public bool ShowsBack => Asset.IsBackSpriteDiffWithFrontSprite && place.Degree is Degree.Ninety or Degree.OneEighty;

    internal bool IsDrawnBefore(PutItem other) => container!.IsDrawnBefore(other.container!) ?? Depth < other.Depth;

    bool HasRoomFor(in PutItemData spot) => spot.Seat is { } seat
        ? !ShowsBack && seat.Number < seats.Length && !seats[seat.Number].IsUsed
        : top?.CheckIsCanPutItem(spot with { IndexX = spot.ParentIndexX, IndexY = spot.ParentIndexY }) == true;

    // World positions of the item's lowest corner, and of the lowest corner of its top.
    Vector2 Corner => place.PutPos + Plane switch
    {
        IsoPlane.Type.RightWall => Turned.localBottom - Turned.localRightTop,
        IsoPlane.Type.LeftWall => Turned.localBottom - Turned.localLeftTop,
        _ => Vector2.Zero,
    };

    Vector2 TopCorner => Corner + new Vector2(0, GetHeight() * GameConst.Parameter4);

    void Settle(Arrangement arrangement, Deed? deed, Cause cause)
    {
        place.Degree = arrangement.Own.Degree;
        foreach (var (child, spot) in arrangement.OnTop)
            if (children.Contains(child))
                child.place = spot;
        FillTop();
        Settle(arrangement.Own, deed, cause);
    }

    void Settle(in PutItemData newPlace, Deed? deed, Cause cause)
    {
        if (!IsHeld)
            Lift();
        var before = Home?.Own ?? default;
        var degree = place.Degree;
        (place, IsHeld, Home) = (newPlace with { ConfigKey = Record.ConfigKey, CanPut = true }, false, null);
        // The seat objects are recreated when the item is rotated or moved back. The back view may have fewer of them.
        if (place is { Seat.Number: var seat, ParentItem.seats: { } seats } && seat < seats.Length)
            place.Seat = seats[seat];
        Measure();
        if (degree != place.Degree)
            FillTop();
        Arrive();
        PlaceChildren();
        if (Room.Add(this))
            deed = Deed.Placed;
        if (cause == Cause.Loading)
            list ??= isRecorded ? ListOfPlace : null;
        else if (isRecorded && deed != null)
            Write();
        Follow();
        if (deed is { } done)
            Room.Tell(new(this, done, cause, before));
        if (ShowsBack && cause == Cause.Furnishing)
            LetSittersUp();
    }

    // Updates the record. It stays in its list, unless the item is now on another surface or on top of another item.
    void Write()
    {
        Write(Record, place);
        foreach (var child in children)
            if (child.isRecorded)
                Write(child.Record, child.place);
        var now = ListOfPlace;
        if (list == now)
            return;
        list?.Remove(Record);
        list = now;
        list.Add(Record);

        static void Write(PutItemBinaryObject record, in PutItemData place)
        {
            (record.Uid, record.IndexX, record.IndexY) = (place.GetUid(), place.IndexX, place.IndexY);
            (record.Degree, record.NowState, record.WorldPosition) = (place.Degree, place.NowState, new Vector3(place.PutPos, 0));
        }
    }

    List<PutItemBinaryObject> ListOfPlace => place.ParentItem is { } host
        ? host.Record.Children ??= []
        : Room.Record.ItemsOn(ItemHelper.GetWallType(place.NowState))!;

    void Arrive()
    {
        Occupy(true);
        place.ParentItem?.children.Add(this);
        if (place.Seat != null)
            place.ParentItem!.Sort();
    }

    void Leave()
    {
        if (!Stands)
            return;
        Occupy(false);
        place.ParentItem?.children.Remove(this);
        if (place.Seat != null)
            place.ParentItem!.Sort();
    }

    void Occupy(bool isUsed)
    {
        if (place.Seat is { } seat)
            seat.IsUsed = isUsed;
        else if (place.ParentItem is { } host)
            host.top!.SetUsed(place.ParentIndexX, place.ParentIndexY, place.Length, place.Wide, isUsed);
        else
            Room.GridOf(place.NowState).SetUsed(place.IndexX, place.IndexY, place.Length, place.Wide, isUsed);
    }

    void Measure() => (place.Length, place.Wide) = (Asset.GetLength(place.Degree), Asset.GetWidth(place.Degree));

    // Rotates the item and everything on it by 90°. Returns false if there is no space any more for one of the items on top.
    bool TurnQuarter()
    {
        var depth = Turned.size.Y;
        place.Degree = (Degree)(((int)place.Degree + 1) % 4);
        Measure();
        foreach (var child in children)
        {
            (child.place.ParentIndexX, child.place.ParentIndexY) = (child.place.ParentIndexY, depth - child.place.ParentIndexX - child.place.Length);
            child.place.Degree = (Degree)(((int)child.place.Degree + 1) % 4);
            child.Measure();
        }
        return FillTop();
    }

    // Recreates the seats and the cells of the top. In older saves, items can stand where it isn't allowed. They move to the nearest free place.
    bool FillTop()
    {
        var turn = Turned;
        seats =
        [
            .. turn.boneweavePoints.Select(static (point, number) =>
                new NpcInteractionData(point.type == BoneweavePoint.Type.Pet ? NpcType.Pet : NpcType.Player, point.localPosition, number)),
        ];
        foreach (var sitter in children)
            if (sitter.place.Seat is { Number: var number } && number < seats.Length)
                (sitter.place.Seat = seats[number]).IsUsed = true;
        if (!CanPutItem)
            return true;
        top = new(turn.size.Y, turn.size.X, turn.topCells
            .Where(static cell => cell.value == CellValue.ForbidPlace)
            .Select(cell => cell.index - new Vector2Int(turn.size.Z, turn.size.Z)));
        var astray = new List<PutItem>();
        foreach (var child in children)
            if (child.place.Seat == null)
                if (HasRoomFor(child.place))
                    child.Occupy(true);
                else
                    astray.Add(child);
        var haveAll = true;
        foreach (var child in astray)
        {
            if (top.SeekCanPutDownCell(child.place.Length, child.place.Wide, child.place.ParentIndexX, child.place.ParentIndexY)
                is { CanPut: true } free)
                (child.place.ParentIndexX, child.place.ParentIndexY) = (free.IndexX, free.IndexY);
            else
                haveAll = false;
            child.Occupy(true);
        }
        return haveAll;
    }

    // Characters can't sit on an item that shows its back. They stand up, and leave space for the item to be rotated again.
    void LetSittersUp()
    {
        var aside = place.Length - place.Wide;
        var turned = place with { IndexX = place.IndexX + aside, IndexY = place.IndexY - aside, Length = place.Wide, Wide = place.Length };
        foreach (var sitter in children.FindAll(static child => child.IsSeated))
            if (Room.FindPlaceFor(sitter, new(place.IndexX, place.IndexY), spot => !FurnishedRoom.IsNear(spot, turned)) is { CanPut: true } free)
                sitter.Put(free, Cause.Walking);
    }

    PutItemData Try(in PutItemData from, int aside)
    {
        if (from.ParentItem is { } host)
            return host.PlaceOnTop(this, from.ParentIndexX + aside, from.ParentIndexY - aside);
        var cells = Room.GridOf(from.NowState);
        return cells.TryPutDownItem(this, cells.GetCell(new(from.IndexX + aside, from.IndexY - aside)));
    }

    // Moves everything on the item along with it.
    void PlaceChildren()
    {
        OffsetPos = (IsOnWall
            ? Room.FloorCellManager.GetWorldPosInWhichCell(Corner + new Vector2(0, GameConst.Parameter1)).IndexPos
            : new(place.IndexX, place.IndexY)) + new Vector2Int(GetHeight(), GetHeight());
        Sort();
        foreach (var child in children)
        {
            if (child.place.Seat is { } seat)
                child.place.PutPos = Position + seat.Pos;
            else
                child.place = PlaceOnTop(child, child.place.ParentIndexX, child.place.ParentIndexY) with { CanPut = true };
            child.Sort();
        }
    }

    void Follow()
    {
        Changed?.Invoke();
        foreach (var child in children)
            child.Changed?.Invoke();
    }

    void Sort()
    {
        // Seated characters aren't sorted. They are always drawn directly in front of their seat.
        var now = place.Seat == null ? Room.ContainerOf(place.NowState) : null;
        if (now != container)
            container?.Remove(this);
        container = now;
        Box = Fill(place);
        container?.Refresh(this);
    }

    // Returns the space that the item would fill at a place. The cells of the floor and of the walls are counted from different corners.
    internal IsoBox Fill(in PutItemData at)
    {
        const int floor = OpenGround.Count, high = LeftWallCellManager.Rows;
        var size = Asset.DataOf(at.Degree).size;
        if (at.ParentItem is { Box: var below } host)
            return new(
                MinMax.From(below.X.min + at.ParentIndexX, at.Length), MinMax.From(below.Y.min + at.ParentIndexY, at.Wide),
                MinMax.From(below.Up.min + host.GetHeight(), size.Z), IsCarried: true);
        return at.NowState switch
        {
            NowState.OnLeftWall => new(
                MinMax.From(at.IndexY, at.Wide), MinMax.From(floor - size.X, size.X), MinMax.From(high - at.IndexX - at.Length, at.Length)),
            NowState.OnRightWall => new(
                MinMax.From(floor - size.Y, size.Y), MinMax.From(at.IndexX, at.Length), MinMax.From(high - at.IndexY - at.Wide, at.Wide)),
            _ => new(
                MinMax.From(at.IndexX - OpenGround.First, at.Length), MinMax.From(at.IndexY - OpenGround.First, at.Wide),
                at.NowState == NowState.OnCarpet ? new(-1, 0) : MinMax.From(0, size.Z + SitterHeight())),
        };
    }

    // Returns the height of the tallest character on this item, in cells. The item's box includes it.
    int SitterHeight()
    {
        var high = 0;
        foreach (var child in children)
            if (child.place.Seat != null)
                high = Math.Max(high, child.GetHeight());
        return high;
    }
}
