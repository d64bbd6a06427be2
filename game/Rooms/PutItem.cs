using Casolet.Config;
using Casolet.State;

namespace Casolet.Rooms;

/// <summary>
/// An item or a character in a room: its saved record, its place, the item that carries it, and the items on top of it. The methods that move
/// it also update the room's cells and the record.
/// </summary>
public sealed partial class PutItem
{
    readonly List<PutItem> children = [];
    readonly bool shouldSave;

    List<PutItemBinaryObject>? list;
    IsoContainer? container;
    PutItemData place;

    /// <param name="config">The item's row in the furniture table. If there is one, it replaces outdated values in the record.</param>
    /// <param name="shouldSave">False for characters that are never saved.</param>
    public PutItem(FurnishedRoom room, PutItemBinaryObject record, IsoObjectAsset asset, PutItemTemplate? config = null, bool shouldSave = true)
    {
        (Room, Record, Asset, this.shouldSave) = (room, record, asset, shouldSave);
        (CanPutItem, CanPutNpc, CanSet) = config == null
            ? (record.CanPutItem, record.CanPutNpc, record.CanSet)
            : (config.canPutItem, config.canPutNpc, config.canSet);
        if (config != null && record.AnimationType != (AnimationType)config.animationType)
        {
            // Music that an update has added to an old item stays off until the player taps the item.
            if (record.AnimationType == AnimationType.None && asset.soundType == PlaySoundType.BGM)
                record.AnimationState = 0;
            record.AnimationType = (AnimationType)config.animationType;
        }
        place = new() { ConfigKey = record.ConfigKey, Degree = record.Degree };
        UpdateSize();
        TryRebuildTopSurface();
    }

    /// <summary>Raised when the item was picked up, placed or rotated.</summary>
    public event Action? Changed;

    public FurnishedRoom Room { get; }

    /// <summary>The item's saved data, which is part of the room's saved data.</summary>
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

    /// <summary>The current place, or the last one while the item is being moved. <see cref="IsPlaced"/> tells whether it is valid.</summary>
    public PutItemData Place => place;

    /// <summary>Whether the item has no place now, because it is new or is being moved.</summary>
    public bool IsHeld { get; private set; } = true;

    /// <summary>Whether the item has a valid place, where it occupies cells or a seat.</summary>
    public bool IsPlaced => !IsHeld && place.CanPut;

    /// <summary>Whether the item no longer fits after a rotation. It is still shown, but occupies no cells.</summary>
    public bool IsInInvalidPlace => !IsHeld && !place.CanPut;

    /// <summary>Whether this is a character that sits or lies on its <see cref="Parent"/>. It then occupies no cells.</summary>
    public bool IsSeated => IsPlaced && place.Seat != null;

    /// <summary>The last valid place, to which the item can return. Null if the item is at a valid place now.</summary>
    public PlacementSnapshot? Home { get; private set; }

    /// <summary>The item that carries this one, or null.</summary>
    public PutItem? Parent => IsPlaced ? place.ParentItem : null;

    public IReadOnlyList<PutItem> Children => children;

    /// <summary>In saved rooms, the first cell on top of this item has this index.</summary>
    public Vector2Int TopSurfaceCellOffset { get; private set; }

    /// <summary>Depth among the items on the same surface. Items with a smaller depth are nearer to the viewer.</summary>
    public int Depth { get; internal set; }

    internal IsoBox Box { get; private set; }
    internal List<PutItem> ItemsInFront { get; } = [];
    internal int ItemsBehindCount { get; set; }

    public DegreeData CurrentRotationData => Asset.GetRotationData(place.Degree);
    public int GetHeight() => CurrentRotationData.size.Z;

    /// <summary>The perspective of the item's image: floor, left wall or right wall. For items on top of others, this is always the floor.</summary>
    public IsoPlane.Type Plane => place.NowState switch
    {
        NowState.OnLeftWall => IsoPlane.Type.LeftWall,
        NowState.OnRightWall => IsoPlane.Type.RightWall,
        _ => IsoPlane.Type.Ground,
    };

    /// <summary>The bottom corner of the area where the item touches the floor or wall, in world coordinates.</summary>
    public Vector2 Position => place.PutPos - Plane switch
    {
        IsoPlane.Type.RightWall => CurrentRotationData.localRightTop - CurrentRotationData.localRightBottom,
        IsoPlane.Type.LeftWall => CurrentRotationData.localLeftTop - CurrentRotationData.localLeftBottom,
        _ => Vector2.Zero,
    };

    /// <summary>Returns the path of the <see cref="IsoObjectAsset"/> of a saved item. Characters are saved with a name instead of a path.</summary>
    public static string GetAssetPath(PutItemBinaryObject record) =>
        record.PutItemType == PutItemType.Creature ? $"IsoAssets/{record.ScriptObjectPath}.asset" : record.ScriptObjectPath ?? "";

    /// <summary>Creates an item without placing it in the room. Returns null if the item's asset doesn't exist.</summary>
    /// <param name="record">The item's saved data.</param>
    /// <param name="list">The saved room's list that contains the record. Null for new items.</param>
    public static PutItem? Make(FurnishedRoom room, PutItemBinaryObject record, PutItemTemplate? config = null,
        List<PutItemBinaryObject>? list = null, bool shouldSave = true)
    {
        if (ResourceUtil.LoadAsset<IsoObjectAsset>(GetAssetPath(record)) is { } asset)
            return new(room, record, asset, config, shouldSave) { list = list };
        Log.Error($"资源{record.ScriptObjectPath}未找到");
        return null;
    }

    /// <summary>Picks the item up, with everything on it. Its cells become free.</summary>
    public void Lift()
    {
        if (IsHeld)
            return;
        DetachFromPlace();
        // A walking character occupied two places.
        UpdateSize();
        Home ??= new(this);
        IsHeld = true;
        Changed?.Invoke();
    }

    /// <summary>Starts a step to an adjacent cell, along a floor axis. Until <see cref="EndWalkingStep"/>, both places are occupied.</summary>
    /// <returns>False if the way is blocked. The character then stays where it is.</returns>
    public bool TryBeginWalkingStep(Vector2Int cell)
    {
        var both = place with
        {
            IndexX = Math.Min(place.IndexX, cell.X),
            IndexY = Math.Min(place.IndexY, cell.Y),
            Length = place.Length + Math.Abs(cell.X - place.IndexX),
            Wide = place.Wide + Math.Abs(cell.Y - place.IndexY),
        };
        both.PutPos = Room.FloorCellManager.GetCell(new(both.IndexX, both.IndexY)).AnchorPos;
        SetOccupied(false);
        var isFree = IsPlaced && place.Seat == null && Room.FloorCellManager.CheckIsCanPutItem(both);
        if (isFree)
            place = both;
        SetOccupied(true);
        Sort();
        return isFree;
    }

    /// <summary>Ends a step that <see cref="TryBeginWalkingStep"/> has started. Now only the new place is occupied.</summary>
    public void EndWalkingStep(Vector2Int cell)
    {
        SetOccupied(false);
        UpdateSize();
        (place.IndexX, place.IndexY, place.PutPos) = (cell.X, cell.Y, Room.FloorCellManager.GetCell(cell).AnchorPos);
        SetOccupied(true);
        Sort();
        Room.Tell(new(this, ItemChangeType.Moved, ItemChangeCause.Walking));
    }

    /// <summary>Moves the item and everything on it to a place. The caller must have checked that it fits there.</summary>
    public void Put(in PutItemData newPlace, ItemChangeCause cause = ItemChangeCause.Furnishing) =>
        ApplyPlacement(newPlace, ItemChangeType.Moved, cause);

    /// <summary>Moves the item and everything on it back to the last valid place. A character gets a place nearby if its own is taken.</summary>
    public void ReturnToLastPlace()
    {
        if (Home is not { } home)
            return;
        if (Type == PutItemType.Creature && home.Own is { Seat: null } own && !Room.FloorCellManager.CheckIsCanPutItem(own)
            && Room.FloorCellManager.SeekCanPutDownCell(this, own.IndexX, own.IndexY) is { CanPut: true } beside)
            Put(beside, ItemChangeCause.Walking);
        else
            ApplyPlacement(home, null, ItemChangeCause.Undo);
    }

    /// <summary>Moves the item back to an earlier place. Returns false if that place is no longer free.</summary>
    public bool Restore(PlacementSnapshot before, ItemChangeType changeType)
    {
        Lift();
        var isFree = before.Own.ParentItem?.HasRoomFor(before.Own) ?? Room.GetSurfaceGrid(before.Own.NowState).CheckIsCanPutItem(before.Own);
        if (isFree)
            ApplyPlacement(before, changeType, ItemChangeCause.Undo);
        else
            ReturnToLastPlace();
        return isFree;
    }

    /// <summary>
    /// Rotates the item by 90° about its rear corner, so that it stays at the wall. An item on top of another one is rotated by 180° if it doesn't
    /// fit at 90°.
    /// </summary>
    /// <returns>False if the item doesn't fit. It is then shown in the new rotation, but occupies no cells.</returns>
    public bool Turn()
    {
        Lift();
        var (before, aside) = (place, place.Length - place.Wide);
        var isTopFull = !RotateBy90();
        var turned = GetRotatedPlace(before, aside);
        if (before.ParentItem != null && !turned.CanPut)
        {
            RotateBy90();
            turned = GetRotatedPlace(before, 0);
        }
        if (turned.CanPut && !isTopFull)
        {
            ApplyPlacement(turned, ItemChangeType.Rotated, ItemChangeCause.Furnishing);
            return true;
        }
        (place, IsHeld) = (turned with { CanPut = false }, false);
        PlaceChildren();
        Follow();
        return false;
    }

    /// <summary>Turns the item around when the player drags it to the other wall.</summary>
    public void RotateToWall(NowState wall)
    {
        if (place.NowState == wall)
            return;
        place.NowState = wall;
        while (place.Degree != (wall == NowState.OnLeftWall ? Degree.TwoSeventy : Degree.Zero))
            RotateBy90();
        PlaceChildren();
        Follow();
    }

    /// <summary>Removes the item and everything on it from the room.</summary>
    /// <returns>False if the item isn't in the room any more.</returns>
    public bool Remove(ItemChangeCause cause = ItemChangeCause.Furnishing)
    {
        if (!Room.Items.Contains(this))
            return false;
        for (var i = children.Count - 1; i >= 0; i--)
            children[i].Remove(cause);
        DetachFromPlace();
        IsHeld = true;
        list?.Remove(Record);
        container?.Remove(this);
        Room.Remove(this);
        Room.Tell(new(this, ItemChangeType.Removed, cause));
        return true;
    }

    /// <summary>Whether a point in world coordinates is on the item's image.</summary>
    public bool Covers(Vector2 point)
    {
        var local = point - Position + CurrentRotationData.localBottom;
        return Geometry2D.Contains(Asset.GetOutline(place.Degree), CurrentRotationData.flipX ? local with { X = -local.X } : local);
    }

    /// <summary>Whether the item's back is visible. Always false if front and back look the same.</summary>
    public bool ShowsBack => Asset.IsBackSpriteDiffWithFrontSprite && place.Degree is Degree.Ninety or Degree.OneEighty;

    internal bool IsInFrontOf(PutItem other) => container!.IsInFrontOf(other.container!) ?? Depth < other.Depth;

    // The item's bottom corner, in world coordinates.
    Vector2 LowestCorner => place.PutPos + Plane switch
    {
        IsoPlane.Type.RightWall => CurrentRotationData.localBottom - CurrentRotationData.localRightTop,
        IsoPlane.Type.LeftWall => CurrentRotationData.localBottom - CurrentRotationData.localLeftTop,
        _ => Vector2.Zero,
    };

    void ApplyPlacement(PlacementSnapshot snapshot, ItemChangeType? changeType, ItemChangeCause cause)
    {
        place.Degree = snapshot.Own.Degree;
        foreach (var (child, spot) in snapshot.ItemsOnTop)
            if (children.Contains(child))
                child.place = spot;
        TryRebuildTopSurface();
        ApplyPlacement(snapshot.Own, changeType, cause);
    }

    void ApplyPlacement(in PutItemData newPlace, ItemChangeType? changeType, ItemChangeCause cause)
    {
        if (!IsHeld)
            Lift();
        var degree = place.Degree;
        (place, IsHeld, Home) = (newPlace with { ConfigKey = Record.ConfigKey, CanPut = true }, false, null);
        UpdateSize();
        if (degree != place.Degree)
            TryRebuildTopSurface();
        AttachToPlace();
        PlaceChildren();
        if (Room.Add(this))
            changeType = ItemChangeType.Placed;
        if (cause == ItemChangeCause.Loading)
            list ??= shouldSave ? RecordsOnSameSurface : null;
        else if (shouldSave && changeType != null)
            Write();
        Follow();
        if (changeType is { } done)
            Room.Tell(new(this, done, cause));
        // Characters can't be shown on a seat from behind, so they leave the room.
        if (ShowsBack && cause == ItemChangeCause.Furnishing)
            foreach (var sitter in children.FindAll(static child => child.IsSeated))
                sitter.Remove();
    }

    // Updates the saved data of this item and of the items on top of it.
    void Write()
    {
        Write(Record, place);
        foreach (var child in children)
            if (child.shouldSave)
                Write(child.Record, child.place);
        var now = RecordsOnSameSurface;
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

    List<PutItemBinaryObject> RecordsOnSameSurface => place.ParentItem is { } host
        ? host.Record.Children ??= []
        : Room.Record.GetItemsOn(ItemHelper.GetWallType(place.NowState))!;

    void AttachToPlace()
    {
        SetOccupied(true);
        place.ParentItem?.children.Add(this);
        if (place.Seat != null)
            place.ParentItem!.Sort();
    }

    void DetachFromPlace()
    {
        if (!IsPlaced)
            return;
        SetOccupied(false);
        place.ParentItem?.children.Remove(this);
        if (place.Seat != null)
            place.ParentItem!.Sort();
    }

    void SetOccupied(bool isOccupied)
    {
        if (place.Seat != null)
            return;
        if (place.ParentItem is { } host)
            host.top!.SetUsed(place.ParentIndexX, place.ParentIndexY, place.Length, place.Wide, isOccupied);
        else
            Room.GetSurfaceGrid(place.NowState).SetUsed(place.IndexX, place.IndexY, place.Length, place.Wide, isOccupied);
    }

    void UpdateSize() => (place.Length, place.Wide) = (Asset.GetLength(place.Degree), Asset.GetWidth(place.Degree));

    // Rotates the item by 90°, and returns whether the items on top fit.
    bool RotateBy90()
    {
        var depth = CurrentRotationData.size.Y;
        place.Degree = (Degree)(((int)place.Degree + 1) % 4);
        UpdateSize();
        foreach (var child in children)
        {
            (child.place.ParentIndexX, child.place.ParentIndexY) = (child.place.ParentIndexY, depth - child.place.ParentIndexX - child.place.Length);
            child.place.Degree = (Degree)(((int)child.place.Degree + 1) % 4);
            child.UpdateSize();
        }
        return TryRebuildTopSurface();
    }

    PutItemData GetRotatedPlace(in PutItemData from, int shift)
    {
        if (from.ParentItem is { } host)
            return host.GetPlaceOnTop(this, from.ParentIndexX + shift, from.ParentIndexY - shift);
        return Room.GetSurfaceGrid(from.NowState).TryPutDownItem(this, new Vector2Int(from.IndexX + shift, from.IndexY - shift));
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
        var now = place.Seat == null ? Room.GetContainer(place.NowState) : null;
        if (now != container)
            container?.Remove(this);
        container = now;
        Box = Fill(place);
        container?.Refresh(this);
    }

    // Returns the space in the room that the item would fill at the given place.
    internal IsoBox Fill(in PutItemData at)
    {
        const int floor = FloorGridBase.Count, high = LeftWallCellManager.Rows;
        var size = Asset.GetRotationData(at.Degree).size;
        if (at.ParentItem is { Box: var below } host)
            return new(
                MinMax.From(below.X.min + at.ParentIndexX, at.Length), MinMax.From(below.Y.min + at.ParentIndexY, at.Wide),
                MinMax.From(below.Up.min + host.GetHeight(), size.Z), IsOnItem: true);
        return at.NowState switch
        {
            NowState.OnLeftWall => new(
                MinMax.From(at.IndexY, at.Wide), MinMax.From(floor - size.X, size.X), MinMax.From(high - at.IndexX - at.Length, at.Length)),
            NowState.OnRightWall => new(
                MinMax.From(floor - size.Y, size.Y), MinMax.From(at.IndexX, at.Length), MinMax.From(high - at.IndexY - at.Wide, at.Wide)),
            _ => new(
                MinMax.From(at.IndexX - FloorGridBase.First, at.Length), MinMax.From(at.IndexY - FloorGridBase.First, at.Wide),
                at.NowState == NowState.OnCarpet ? new(-1, 0) : MinMax.From(0, size.Z + GetMaxSitterHeight())),
        };
    }
}
