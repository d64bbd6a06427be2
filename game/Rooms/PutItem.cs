using System.Numerics;
using Casolet.Config;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Rooms;

/// <summary>A place on a thing where somebody can sit or lie.</summary>
/// <param name="Pos">From the thing's position.</param>
/// <param name="Number">Among those of the thing: the same at every turn.</param>
public sealed record NpcInteractionData(NpcType NpcType, Vector2 Pos, int Number)
{
    public bool IsUsed { get; set; }
}

/// <summary>
/// A thing in a room, or somebody there: its record, its place, what carries it and what it carries. It moves by itself, and keeps
/// cells and record in step.
/// </summary>
public sealed class PutItem
{
    /// <summary>Cells of height that a thing and what stands on it may have together.</summary>
    const int HighestPile = 88;

    readonly List<PutItem> children = [];
    readonly bool isRecorded;

    List<PutItemBinaryObject>? list;
    IsoContainer? container;
    ItemCellManager? top;
    NpcInteractionData[] seats = [];
    PutItemData place;

    /// <param name="config">Its row, which knows better than an old record what the thing can do.</param>
    /// <param name="isRecorded">False for those who are never saved.</param>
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

    /// <summary>Its picture has to follow.</summary>
    public event Action? Changed;

    public FurnishedRoom Room { get; }

    /// <summary>What is saved of it. The room's record holds the same object.</summary>
    public PutItemBinaryObject Record { get; }

    public IsoObjectAsset Asset { get; }
    public PutItemType Type => Record.PutItemType;
    public bool IsOnWall => Type == PutItemType.WallFurniture;
    public bool IsPet => Record.BelongTab == "Pet";

    /// <summary>Others may stand on it.</summary>
    public bool CanPutItem { get; }

    /// <summary>Characters may sit or lie on it.</summary>
    public bool CanPutNpc { get; }

    /// <summary>It may stand on others.</summary>
    public bool CanSet { get; }

    /// <summary>Where it stands, or stood until it was lifted, or rests without fitting.</summary>
    public PutItemData Place => place;

    /// <summary>It is lifted, or new, and has no place yet.</summary>
    public bool IsHeld { get; private set; } = true;

    /// <summary>It has cells, or a seat, of its own.</summary>
    public bool Stands => !IsHeld && place.CanPut;

    /// <summary>It was turned where it doesn't fit any more: it is there, but on no cells.</summary>
    public bool Rests => !IsHeld && !place.CanPut;

    /// <summary>It sits or lies on its <see cref="Parent"/>, on no cells.</summary>
    public bool IsSeated => Stands && place.Seat != null;

    /// <summary>Where it stood when it was lifted; its record stays there until it stands again.</summary>
    public Arrangement? Home { get; private set; }

    /// <summary>What carries it.</summary>
    public PutItem? Parent => Stands ? place.ParentItem : null;

    public IReadOnlyList<PutItem> Children => children;

    /// <summary>The floor's cell over which the first cell of its top is seen.</summary>
    public Vector2Int OffsetPos { get; private set; }

    /// <summary>The smaller, the nearer to the viewer among all on its surface.</summary>
    public int Depth { get; internal set; }

    internal IsoBox Box { get; private set; }
    internal List<PutItem> FrontObjects { get; } = [];
    internal int BehindCount { get; set; }

    public DegreeData Turned => Asset.DataOf(place.Degree);
    public int GetHeight() => Turned.size.Z;

    /// <summary>The surface that it belongs to. What stands on others is drawn as if it stood on a floor.</summary>
    public IsoPlane.Type Plane => place.NowState switch
    {
        NowState.OnLeftWall => IsoPlane.Type.LeftWall,
        NowState.OnRightWall => IsoPlane.Type.RightWall,
        _ => IsoPlane.Type.Ground,
    };

    /// <summary>Where it is held: its lowest corner; on walls the lower one at the wall's outer end.</summary>
    public Vector2 Position => place.PutPos - Plane switch
    {
        IsoPlane.Type.RightWall => Turned.localRightTop - Turned.localRightBottom,
        IsoPlane.Type.LeftWall => Turned.localLeftTop - Turned.localLeftBottom,
        _ => Vector2.Zero,
    };

    /// <summary>A thing for the room, not yet put anywhere; none if its data are missing. Of people and pets the record tells the name.</summary>
    /// <param name="list">The records among which its own is already.</param>
    /// <param name="isRecorded">False for those who are never saved.</param>
    public static PutItem? Make(FurnishedRoom room, PutItemBinaryObject record, PutItemTemplate? config = null,
        List<PutItemBinaryObject>? list = null, bool isRecorded = true)
    {
        var path = record.PutItemType == PutItemType.Creature ? $"IsoAssets/{record.ScriptObjectPath}.asset" : record.ScriptObjectPath ?? "";
        if (ResourceUtil.LoadAsset<IsoObjectAsset>(path) is { } asset)
            return new(room, record, asset, config, isRecorded) { list = list };
        Log.Error($"资源{record.ScriptObjectPath}未找到");
        return null;
    }

    /// <summary>Takes it off its cells, with all that stands on it.</summary>
    public void Lift()
    {
        if (IsHeld)
            return;
        Home ??= new(this);
        Leave();
        IsHeld = true;
        Changed?.Invoke();
    }

    /// <summary>Sets out for a cell next door, straight along one of the floor's axes. On the way it holds both places.</summary>
    /// <returns>False if something is in the way: then it stays.</returns>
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

    /// <summary>Has reached the cell, and holds no more than that.</summary>
    public void ArriveAt(Vector2Int cell)
    {
        Occupy(false);
        Measure();
        (place.IndexX, place.IndexY, place.PutPos) = (cell.X, cell.Y, Room.FloorCellManager.GetCell(cell).AnchorPos);
        Occupy(true);
        Sort();
        Room.Tell(new(this, Deed.Moved, Cause.Walking, place));
    }

    /// <summary>Gives it a place, whether it fits there or not: whoever asks has looked. All that stands on it comes along.</summary>
    public void Put(in PutItemData newPlace, Cause cause = Cause.Furnishing) => Settle(newPlace, Deed.Moved, cause);

    /// <summary>Puts it, and all on it, where it stood when it was lifted. Where somebody has walked meanwhile, one stands beside them.</summary>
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

    /// <summary>Takes something back. If the place isn't free any more, all stays as it is.</summary>
    public bool Restore(Arrangement before, Deed deed)
    {
        Lift();
        // Who has got up for it is in nobody's way, and lies down again.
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

    /// <summary>A quarter turn about its rear corner: what stands at a wall stays there. On a shelf without room for it, half a turn.</summary>
    /// <returns>False if it doesn't fit now: it rests where it is, on no cells, until it is put down, turned on or goes home.</returns>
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

    /// <summary>In the hand, over the other wall, it turns round.</summary>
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

    /// <summary>Takes it out of the room, with all that stands on it.</summary>
    /// <returns>False if it isn't there any more.</returns>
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

    /// <summary>It can stand on this one, as far as their kinds and heights go.</summary>
    public bool CanHold(PutItem item) => CanPutItem && Stands && Parent == null && GetHeight() + item.GetHeight() <= HighestPile;

    /// <summary>The spot of its top that is nearest to where the other would stand, for one that is held over it. It may be full.</summary>
    /// <param name="point">Within the first cell that it would cover.</param>
    public PutItemData? PlaceOnTop(PutItem item, Vector2 point)
    {
        var (x, y) = top!.IndexOf(point - TopCorner);
        var (length, wide) = (item.place.Length, item.place.Wide);
        var (middleX, middleY) = (x + length / 2, y + wide / 2);
        if (middleX < 0 || middleY < 0 || middleX >= Turned.size.Y || middleY >= Turned.size.X)
            return null;
        // What is larger than the top was never meant for it.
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

    /// <summary>Whether a place for somebody of that kind is nearer to a point than all others so far.</summary>
    /// <param name="reach">The distance to beat.</param>
    /// <param name="free">None if it is taken. Nobody sits on a thing that turns its back.</param>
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

    /// <summary>The first free place of that kind, also behind its back: for somebody who was left there.</summary>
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

    /// <summary>It looks different from behind, and one sees it from there.</summary>
    public bool ShowsBack => Asset.IsBackSpriteDiffWithFrontSprite && place.Degree is Degree.Ninety or Degree.OneEighty;

    internal bool IsDrawnBefore(PutItem other) => container!.IsDrawnBefore(other.container!) ?? Depth < other.Depth;

    bool HasRoomFor(in PutItemData spot) => spot.Seat is { } seat
        ? !ShowsBack && seat.Number < seats.Length && !seats[seat.Number].IsUsed
        : top?.CheckIsCanPutItem(spot with { IndexX = spot.ParentIndexX, IndexY = spot.ParentIndexY }) == true;

    // In the world: its lowest corner, and that of its top.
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
        // Seats are made anew whenever the thing turns or goes home. Behind its back there may be none.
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

    // The record keeps its place in its list, unless another surface or thing holds it from now on.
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

    // All that stands on it keeps its spot of the top. False if there was none for one of them.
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

    // In older homes something may stand where nothing should: that moves to the nearest free spot.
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

    // Nobody sits behind a back. Who gets up leaves free where the seat stands a quarter turn on, or back.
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

    // What is on it comes along.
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
        // Who sits on a thing is drawn right before it.
        var now = place.Seat == null ? Room.ContainerOf(place.NowState) : null;
        if (now != container)
            container?.Remove(this);
        container = now;
        Box = Fill(place);
        container?.Refresh(this);
    }

    // Floor and walls count from different corners.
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

    // A seat is as high as the one on it.
    int SitterHeight()
    {
        var high = 0;
        foreach (var child in children)
            if (child.place.Seat != null)
                high = Math.Max(high, child.GetHeight());
        return high;
    }
}
