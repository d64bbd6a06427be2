using Casolet.State;

namespace Casolet.Rooms;

/// <summary>
/// The visuals of an item in a room: furniture, a carpet, a wall item or a character. They follow the place of the <see cref="PutItem"/> or,
/// during a drag, the pointer.
/// </summary>
public abstract class BasePutItemController : IsoObjectBaseController
{
    public const string DragLayer = "Drag";

    /// <summary>Contains the item's image and everything that stands on the item.</summary>
    public StageObject scaleRoot = null!;

    public PolygonCollider2D polygonCollider2D = null!;

    protected PageDescription page = PageDescription.None;
    protected ItemButtons? buttons;
    Footprint? footprint;
    Vector2 dragOffset;

    public Room Room { get; private set; } = null!;

    /// <summary>The saved record, which the item keeps up to date.</summary>
    public PutItemBinaryObject ItemCreatData => Item.Record;

    /// <summary>
    /// Whether the item no longer fits after a rotation. It is still shown, but occupies no cells until it is dropped elsewhere or deselected.
    /// </summary>
    public bool isInInvalidPos => Item.IsInInvalidPlace;

    /// <summary>The item that carries this one, or null.</summary>
    public BasePutItemController? Parent => Item.Parent is { } host ? Room.Find(host) : null;

    /// <summary>Items standing on this one.</summary>
    public IEnumerable<BasePutItemController> children => Item.Children.Select(Room.Find).OfType<BasePutItemController>();

    public string SortingLayerName { get; private set; } = SortingLayers.Default;
    public int SortingLayer { get; private set; }

    /// <summary>World position at which the item would be dropped if the player ended the drag now.</summary>
    public Vector2 DropPoint { get; protected set; }

    public string Path => ItemCreatData.ScriptObjectPath ?? "";

    public int GetConfigKey() => ItemCreatData.ConfigKey;
    public string? GetItemBelongTab() => ItemCreatData.BelongTab;
    public PutItemType GetPutItemType() => ItemCreatData.PutItemType;
    public AnimationType GetAnimationType() => ItemCreatData.AnimationType;

    public bool IsPet => ItemCreatData.BelongTab == "Pet";
    public bool IsOnWall => Item.IsOnWall;

    public PutItemData GetPutItemData() => Item.Place;

    /// <summary>The buttons that are shown while the item is selected.</summary>
    public ItemButtons Buttons => buttons ??= ItemButtons.Make(this);

    /// <summary>Whether another room is selected on the decorating page.</summary>
    protected bool IsInOtherRoom { get; private set; }

    public virtual void InitItem(PutItem item, Room room)
    {
        (Item, Room, page) = (item, room, this.GetSystem<GameSystem>().Page);
        item.Changed += Follow;
    }

    // These methods change how the item looks after the player has tapped, selected or dragged something.
    public virtual void ShowNextState() { }
    public virtual void OnNormal() { }
    public virtual void OnSelect() { }

    public virtual void OnSelectOtherPutItem()
    {
        buttons?.Object.SetActive(false);
        polygonCollider2D.IsEnabled = false;
    }

    public void OnSelectOtherRoom(bool isOtherRoom)
    {
        IsInOtherRoom = isOtherRoom;
        if (isOtherRoom)
            OnSelectOtherPutItem();
        else
            OnNormal();
    }

    public virtual void RefreshFunBtnPos() { }
    public virtual void CanInteractionHint(bool isCanInteraction) { }
    public virtual void RemoveInteractionHint() { }

    /// <summary>Squashes and stretches the item for a moment. Characters and pets don't have this effect.</summary>
    public virtual void PlayQScaleEffect() => TweenkitUtil.PlayQ1(scaleRoot, Vector3.One, .3f, .1f);

    /// <summary>
    /// Starts dragging. With the mouse, the item keeps its position relative to the pointer. With a finger, it is moved aside so that it stays
    /// visible.
    /// </summary>
    public void OnBeginDrag(PointerEvent args)
    {
        dragOffset = !Input.WasPressedByFinger ? InPlane(Object.Position) - ScreenToWorld(args.PressPosition)
            : IsOnWall ? InPlane(Item.Plane == IsoPlane.Type.LeftWall ? GameConst.LeftWallItemOffsetToMouse : GameConst.RightWallItemOffsetToMouse)
            : InPlane(GameConst.FloorItemOffsetToMouse);
        OnDrag(args);

        static Vector2 InPlane(Vector3 way) => new(way.X, way.Y);
    }

    public virtual void OnDrag(PointerEvent args)
    {
        var pointer = ScreenToWorld(args.Position);
        if (IsOnWall)
            DragOnWall(pointer);
        else
        {
            Object.Position = new Vector3(pointer + dragOffset, 0);
            DropPoint = pointer + dragOffset + AnchorToCenter;
        }
        RefreshFunBtnPos();
        var place = Item.Room.GetDropPlace(Item, DropPoint);
        SetPlaceDisplay(place.CanPut, place.CanPut ? place.PutPos + AnchorToCenter - DropPoint : Vector2.Zero);
    }

    /// <summary>Called when the player ends a drag.</summary>
    public virtual void OnPointUp(PointerEvent args) => SetPlaceDisplay(null);

    /// <summary>Shows the cells that the item would cover. They are green if the item fits, and red otherwise.</summary>
    /// <param name="isAllowPlace">Whether the item fits. Null hides the cells.</param>
    /// <param name="offset">Offset from the item's current position to these cells.</param>
    public virtual void SetPlaceDisplay(bool? isAllowPlace, Vector2 offset = default)
    {
        if (isAllowPlace is { } isAllowed)
            (footprint ??= new StageObject(nameof(Footprint), Object).Add<Footprint>()).Show(this, isAllowed, offset);
        else if (footprint.Exists())
            footprint.Object.SetActive(false);
    }

    protected override void Destroyed() => Item.Changed -= Follow;

    protected virtual string GetItemDragSortingLayerName() => DragLayer;

    protected virtual void RefreshItemOrder() => (spriteRenderer.SortingLayer, spriteRenderer.OrderInLayer) = (SortingLayerName, SortingLayer);

    /// <summary>Moves and rotates the image together with the item.</summary>
    internal void Follow()
    {
        var ground = Parent?.scaleRoot ?? Room.itemRoot;
        if (Object.Parent != ground)
            Object.SetParent(ground);
        // SetParent keeps the scale in the world, which is distorted if the item below was bouncing.
        Object.LocalScale = Vector3.One;
        SetDegree(Item.Place.Degree);
        scaleRoot.LocalPosition = new Vector3(-Anchor, 0);
        if (!Item.IsHeld)
            SetItemPos();
        RefreshLayer();
        RefreshFunBtnPos();
    }

    /// <param name="depth">Z position, relative to the item that carries this one.</param>
    internal virtual void SetDepth(float depth) => Object.LocalPosition = Object.LocalPosition with { Z = depth };

    void SetItemPos()
    {
        if (Parent is { } host)
            // The item below may be in an animation. Use its final size.
            Object.LocalPosition = new Vector3(Item.Position - host.Item.Position + host.Anchor, Object.LocalPosition.Z);
        else
            Object.Position = new Vector3(Item.Position, Object.Position.Z);
    }

    // Items that are dragged or don't fit are drawn in front of the room, together with everything on them.
    void RefreshLayer()
    {
        (SortingLayerName, SortingLayer) = Parent is { } host ? (host.SortingLayerName, host.SortingLayer)
            : Item.IsPlaced ? (SortingLayers.Default, Room.GetSortingOrder(Item.Place.NowState))
            : (GetItemDragSortingLayerName(), 1);
        RefreshItemOrder();
        foreach (var child in children)
            child.RefreshLayer();
    }

    // Moves a wall item with the pointer. If the pointer is on the room's other wall, rotates the item to fit that wall.
    void DragOnWall(Vector2 pointer)
    {
        var wall = Item.Room.GetWallAt(pointer);
        if (wall != Item.Place.NowState)
        {
            dragOffset.X = -dragOffset.X;
            Item.RotateToWall(wall);
        }
        var up = new Vector2(0, Item.GetHeight() * IsoWorld.data.cellHeight);
        var columns = wall == NowState.OnRightWall ? Item.Place.Length : Item.Place.Wide;
        DropPoint = Item.Room.GetInRoomRangPoint(pointer + dragOffset + up + AnchorToCenter, up.Y, columns * IsoWorld.data.cellHalfWidth);
        Object.Position = new Vector3(DropPoint - up - AnchorToCenter, 0);
    }

    Vector2 AnchorToCenter => Item.Room.GetSurfaceGrid(Item.Place.NowState).AnchorToCenter;

    static Vector2 ScreenToWorld(Vector2 pointer)
    {
        var at = (SceneHelper.ChangePosCamera ?? Camera.Main)!.ScreenToWorld(pointer);
        return new(at.X, at.Y);
    }
}
