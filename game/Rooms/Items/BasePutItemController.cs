using System.Numerics;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Rooms;

/// <summary>
/// Shows a thing of a room: furniture, a carpet, something on a wall, a character. It follows its <see cref="PutItem"/>, which
/// knows the place, and the finger while it is dragged.
/// </summary>
public abstract class BasePutItemController : IsoObjectBaseController
{
    public const string DragLayer = "Drag";

    const double GlideSeconds = .2;

    // How high a thing floats over its footprint while it is dragged.
    const float DragLift = .3f;

    /// <summary>Carries the picture and what stands on the thing, and bounces with them.</summary>
    public StageObject scaleRoot = null!;

    public PolygonCollider2D polygonCollider2D = null!;

    Footprint? footprint;
    Motion? glide;
    Motion? fading;
    Vector2 lag;
    Vector2 grip;
    bool isGoingHome;

    public Room Room { get; private set; } = null!;

    /// <summary>The saved record, which the thing keeps in step.</summary>
    public PutItemBinaryObject ItemCreatData => Item.Record;

    /// <summary>It rests where it doesn't fit, on no cells, until it is dropped somewhere else or let go.</summary>
    public bool isInInvalidPos => Item.Rests;

    /// <summary>What carries it.</summary>
    public BasePutItemController? Parent => Item.Parent is { } host ? Room.Find(host) : null;

    /// <summary>What stands on it.</summary>
    public IEnumerable<BasePutItemController> children => Item.Children.Select(Room.Find).OfType<BasePutItemController>();

    public string SortingLayerName { get; private set; } = SortingLayers.Default;
    public int SortingLayer { get; private set; }

    /// <summary>Where it would be dropped now: within the first cell that it would cover.</summary>
    public Vector2 DropPoint { get; protected set; }

    /// <summary>Where one sees it, which may be on the way to its place.</summary>
    internal Vector2 PicturePosition => new(scaleRoot.Position.X, scaleRoot.Position.Y);

    /// <summary>For a character: the seat under it while it is dragged.</summary>
    public BasePutItemController? canInteractionItem { get; internal set; }

    public string Path => ItemCreatData.ScriptObjectPath ?? "";

    public int GetConfigKey() => ItemCreatData.ConfigKey;
    public string? GetItemBelongTab() => ItemCreatData.BelongTab;
    public PutItemType GetPutItemType() => ItemCreatData.PutItemType;
    public AnimationType GetAnimationType() => ItemCreatData.AnimationType;

    public bool IsPet => ItemCreatData.BelongTab == "Pet";
    public bool IsOnWall => Item.IsOnWall;

    public PutItemData GetPutItemData() => Item.Place;

    public virtual void InitItem(PutItem item, Room room)
    {
        (Item, Room) = (item, room);
        item.Changed += Follow;
    }

    // How it looks, by what the player does.
    public virtual void ShowNextState() { }
    public virtual void OnNormal() { }
    public virtual void OnSelect() { }
    public virtual void OnSelectOtherPutItem() { }
    public virtual void OnSelectOtherRoom(bool isOtherRoom) { }
    public virtual void RefreshFunBtnPos() { }
    public virtual void CanInteractionHint(bool isCanInteraction) { }

    public void PlayQScaleEffect() => TweenkitUtil.PlayQ1(scaleRoot, Vector3.One, .3f, .1f);

    /// <summary>Lets it fade away, or come back, because it stands before the room that counts.</summary>
    internal void SetPresent(bool isPresent, bool atOnce)
    {
        fading?.Kill();
        if (isPresent)
            Object.SetActive(true);
        if (!atOnce && Object.IsActive && Presence != (isPresent ? 1 : 0))
            fading = Tween.To(() => Presence, Fade, isPresent ? 1 : 0, Fading.Seconds).Of(Object).OnComplete(() => Object.SetActive(isPresent));
        else
        {
            Fade(isPresent ? 1 : 0);
            Object.SetActive(isPresent);
        }
    }

    /// <summary>It was lifted and is in the hand from now on. A mouse holds it where it took it; beside a fingertip it is seen.</summary>
    public void OnBeginDrag(PointerEvent args)
    {
        var seen = PicturePosition;
        grip = !Input.IsFinger ? seen + Anchor - InWorld(args.PressPosition)
            : IsOnWall ? InPlane(Item.Plane == IsoPlane.Type.LeftWall ? GameConst.LeftWallItemOffsetToMouse : GameConst.RightWallItemOffsetToMouse)
            : InPlane(GameConst.FloorItemOffsetToMouse);
        OnDrag(args);
        GlideFrom(seen);

        static Vector2 InPlane(Vector3 way) => new(way.X, way.Y);
    }

    public virtual void OnDrag(PointerEvent args)
    {
        var pointer = InWorld(args.Position);
        if (IsOnWall)
            DragOnWall(pointer);
        else
        {
            Object.Position = new Vector3(pointer + grip, 0);
            DropPoint = pointer + grip + ToMiddle;
        }
        LiftPicture(IsOnWall || !Input.IsFinger ? 0 : DragLift);
        RefreshFunBtnPos();
        var place = Item.Room.PlaceAt(Item, DropPoint);
        SetPlaceDisplay(place.CanPut, place.CanPut ? place.PutPos + ToMiddle - DropPoint : Vector2.Zero);
    }

    /// <summary>It is seen there, or would be if nothing stood before it.</summary>
    public bool IsUnder(Vector2 pointer) => polygonCollider2D.Exists() && polygonCollider2D.Contains(InWorld(pointer));

    /// <summary>The finger let go.</summary>
    public virtual void OnPointUp(PointerEvent args) => SetPlaceDisplay(null);

    /// <summary>Shows the cells below it, green or red; null hides them.</summary>
    /// <param name="aside">How far they are from below it.</param>
    public void SetPlaceDisplay(bool? isAllowPlace, Vector2 aside = default)
    {
        if (isAllowPlace is { } isAllowed)
            (footprint ??= new StageObject(nameof(Footprint), Object).Add<Footprint>()).Show(this, isAllowed, aside);
        else if (footprint.Exists())
            footprint.Object.SetActive(false);
    }

    /// <summary>Lets the picture come from where it was seen. The thing itself is there already.</summary>
    internal Motion GlideFrom(Vector2 seen)
    {
        StopGliding();
        Lag(seen - PicturePosition);
        return glide = Tween.To(() => lag, Lag, Vector2.Zero, GlideSeconds).Of(scaleRoot).With(Ease.OutQuad);
    }

    /// <summary>The same before all others, until it is home.</summary>
    internal void GlideHomeFrom(Vector2 seen)
    {
        GlideFrom(seen).OnKill(Arrive).OnComplete(Arrive);
        isGoingHome = true;
        RefreshLayer();

        void Arrive()
        {
            isGoingHome = false;
            if (this.Exists())
                RefreshLayer();
        }
    }

    internal void StopGliding()
    {
        glide?.Kill();
        glide = null;
        Lag(Vector2.Zero);
    }

    /// <summary>0 when it has faded away.</summary>
    protected float Presence { get; private set; } = 1;

    protected virtual void Fade(float presence) => Presence = presence;

    protected override void Destroyed() => Item.Changed -= Follow;

    protected virtual string GetItemDragSortingLayerName() => DragLayer;

    protected virtual void RefreshItemOrder() => (spriteRenderer.SortingLayer, spriteRenderer.OrderInLayer) = (SortingLayerName, SortingLayer);

    /// <summary>How high the picture floats over its place.</summary>
    protected float Lifted { get; private set; }

    protected virtual void LiftPicture(float height)
    {
        Lifted = height;
        Lag(lag);
    }

    /// <summary>Shows the thing where it is now.</summary>
    internal void Follow()
    {
        var ground = Parent?.scaleRoot ?? Room.itemRoot;
        if (Object.Parent != ground)
            Object.SetParent(ground);
        SetDegree(Item.Place.Degree);
        if (!Item.IsHeld)
            SetItemPos();
        // It doesn't stand there yet.
        if (Item.Rests)
            LiftPicture(DragLift);
        RefreshLayer();
        RefreshFunBtnPos();
    }

    /// <param name="depth">Seen from what carries it.</param>
    internal virtual void StandAt(float depth) => Object.LocalPosition = Object.LocalPosition with { Z = depth };

    void SetItemPos()
    {
        if (Parent is { } host)
            // That may be in the hand or bouncing: what counts is where it rests.
            (Object.LocalPosition, Object.LocalScale) =
                (new Vector3(Item.Position - host.Item.Position + host.Anchor, Object.LocalPosition.Z), Vector3.One);
        else
            Object.Position = new Vector3(Item.Position, Object.Position.Z);
        LiftPicture(0);
    }

    // What is in the hand, or doesn't fit, floats before the room with all that stands on it.
    void RefreshLayer()
    {
        (SortingLayerName, SortingLayer) = Parent is { } host ? (host.SortingLayerName, host.SortingLayer)
            : Item.Stands && !isGoingHome ? (SortingLayers.Default, Room.OrderOf(Item.Place.NowState))
            : (GetItemDragSortingLayerName(), 1);
        RefreshItemOrder();
        foreach (var child in children)
            child.RefreshLayer();
    }

    void Lag(Vector2 way)
    {
        lag = way;
        scaleRoot.LocalPosition = new Vector3(-Anchor + new Vector2(0, Lifted) + lag, 0);
    }

    // Over the other wall it turns round, and is held on its other side.
    void DragOnWall(Vector2 pointer)
    {
        var wall = Item.Room.WallAt(pointer);
        if (wall != Item.Place.NowState)
        {
            grip.X = -grip.X;
            Item.HoldOver(wall);
        }
        var up = new Vector2(0, Item.GetHeight() * IsoWorld.data.cellHeight);
        var columns = wall == NowState.OnRightWall ? Item.Place.Length : Item.Place.Wide;
        DropPoint = Item.Room.GetInRoomRangPoint(pointer + grip + up + ToMiddle, up.Y, columns * IsoWorld.data.cellHalfWidth);
        Object.Position = new Vector3(DropPoint - up - ToMiddle, 0);
    }

    Vector2 ToMiddle => Item.Room.GridOf(Item.Place.NowState).ToMiddle;

    static Vector2 InWorld(Vector2 pointer)
    {
        var at = (SceneHelper.ChangePosCamera ?? Camera.Main)!.ScreenToWorld(pointer);
        return new(at.X, at.Y);
    }
}
