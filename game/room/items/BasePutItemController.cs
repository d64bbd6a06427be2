using System.Numerics;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Rooms;

/// <summary>Whom a seat is for.</summary>
public enum NpcType { Player, Partner, Pet, NpcSleep }

/// <summary>A place on a thing where somebody can sit or lie.</summary>
/// <param name="Pos">From the thing's position.</param>
public sealed record NpcInteractionData(NpcType NpcType, Vector2 Pos)
{
    public bool IsUsed { get; set; }
}

/// <summary>
/// A thing in a room: furniture, a carpet, something on a wall, a character. It knows its place and how it follows the
/// finger; the commands of decorating move it from one place to another.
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

    PutItemData _putItemData;
    BasePutItemController? parent;
    Footprint? footprint;
    Motion? glide;
    Vector2 lag;
    float lift;

    /// <summary>The saved record that it was made from.</summary>
    public PutItemBinaryObject ItemCreatData { get; private set; } = new() { PutItemType = PutItemType.Creature };

    public Room Room { get; private set; } = null!;

    /// <summary>It rests where it doesn't fit, on no cells, until it is dropped somewhere else or let go.</summary>
    public bool isInInvalidPos => !_putItemData.CanPut;

    /// <summary>Where it last stood well, with all on it. The saved room knows it by this place.</summary>
    internal Arrangement? LastGoodPlace { get; set; }

    /// <summary>Where it was when it was last lifted.</summary>
    internal Arrangement? LiftedFrom { get; set; }

    /// <summary>The floor's cell over which the first cell of its top is seen.</summary>
    public Vector2Int offsetPos { get; internal set; }

    public string SortingLayerName { get; private set; } = SortingLayers.Default;
    public int SortingLayer { get; private set; }

    /// <summary>On which surface it is while it is dragged.</summary>
    public NowState NowDragState { get; private set; }

    /// <summary>Where it would be dropped now.</summary>
    public Vector2 DropPoint { get; private set; }

    /// <summary>Where one sees it, which may be on the way to its place.</summary>
    internal Vector2 PicturePosition => new(scaleRoot.Position.X, scaleRoot.Position.Y);

    // For a character: the seat under it while it is dragged, then the one it is on.
    public BasePutItemController? canInteractionItem { get; internal set; }
    public string? parentType { get; internal set; }
    public int parentKey { get; internal set; }
    public NpcInteractionData? NowSelectData { get; internal set; }

    internal bool NeedsDestroy { get; private set; }

    /// <summary>What carries it. A seat grows by the one who sits on it.</summary>
    public BasePutItemController? Parent
    {
        get => parent;
        set
        {
            if (parent == value)
                return;
            parent?.children.Remove(this);
            if (parent is { children.Count: 0 })
                parent.z = 0;
            parent = value;
            parent?.children.Add(this);
            z = parent?.GetHeight() ?? 0;
            if (parent is { ItemCreatData.CanPutNpc: true })
                parent.z = Math.Max(parent.z, GetHeight());
        }
    }

    public string Path => ItemCreatData.ScriptObjectPath ?? "";

    public int GetConfigKey() => ItemCreatData.ConfigKey;
    public string? GetItemBelongTab() => ItemCreatData.BelongTab;
    public PutItemType GetPutItemType() => ItemCreatData.PutItemType;
    public AnimationType GetAnimationType() => ItemCreatData.AnimationType;

    /// <summary>Others may stand on it.</summary>
    public bool GetCanPutItem() => ItemCreatData.CanPutItem;

    /// <summary>Characters may sit or lie on it.</summary>
    public bool GetCanPutNpc() => ItemCreatData.CanPutNpc;

    /// <summary>It may stand on others.</summary>
    public bool GetCanSet() => ItemCreatData.CanSet;

    public bool IsPet => ItemCreatData.BelongTab == "Pet";
    public bool IsOnWall => GetPutItemType() == PutItemType.WallFurniture;

    public PutItemData GetPutItemData() => _putItemData;

    public void SetPutItemData(in PutItemData data) => _putItemData = data;

    /// <summary>Cells of its footprint along the grid's x.</summary>
    public abstract int GetLength();

    public abstract int GetWidth();

    public int GetHeight() => currentDegreeData.size.Z;

    public virtual void InitItem(PutItemBinaryObject creatData, Room room) => (ItemCreatData, Room) = (creatData, room);

    // How it looks, by what the player does.
    public virtual void ShowNextState() { }
    public virtual void OnNormal() { }
    public virtual void OnSelect() { }
    public virtual void OnSelectOtherPutItem() { }
    public virtual void OnSelectOtherRoom(bool isOtherRoom) { }
    public virtual void RefreshFunBtnPos() { }
    public virtual void CanInteractionHint(bool isCanInteraction) { }

    /// <summary>A free place for somebody of that kind.</summary>
    public virtual NpcInteractionData? GetNpcInteractionData(NpcType npcType) => null;

    /// <summary>Whether its top is free there.</summary>
    public virtual bool CheckPutItemOnSelf(in PutItemData place) => false;

    /// <summary>Frees the cells of its top below the other, or takes them.</summary>
    internal virtual void SetTopUsed(in PutItemData onTop, bool isUsed) { }

    /// <summary>Makes the cells of its top anew and puts all that stands there where it belongs, after a move or a turn.</summary>
    internal virtual void RefreshTop() { }

    public void PlayQScaleEffect() => TweenkitUtil.PlayQ1(scaleRoot, Vector3.One, .3f, .1f);

    /// <summary>The place on its top that lies over the floor's cell of the given one.</summary>
    internal PutItemData PlaceOnTop(PutItemData place) => place with
    {
        CanPut = true,
        ParentItem = this,
        ParentIndexX = place.IndexX - offsetPos.X,
        ParentIndexY = place.IndexY - offsetPos.Y,
        NowState = _putItemData.NowState switch
        {
            NowState.OnLeftWall => NowState.OnLeftWallItemTop,
            NowState.OnRightWall => NowState.OnRightWallItemTop,
            _ => NowState.OnFloorItemTop,
        },
    };

    /// <summary>Puts the object where its place is. What hangs is held at its lower corner.</summary>
    internal void SetItemPos()
    {
        var turn = currentDegreeData;
        var at = _putItemData.PutPos - (_putItemData.NowState switch
        {
            NowState.OnRightWall => turn.localRightTop - turn.localRightBottom,
            NowState.OnLeftWall => turn.localLeftTop - turn.localLeftBottom,
            _ => Vector2.Zero,
        });
        if (parent == null)
            Object.Position = new Vector3(at, 0);
        else
            // Its carrier may be bouncing: what counts is where that rests.
            (Object.LocalPosition, Object.LocalScale) = (new Vector3(at - parent.RestingRoot, 0), Vector3.One);
        LiftPicture(0);
    }

    /// <summary>Sorts it among what is on that surface.</summary>
    public void RefreshContainer(NowState nowState, bool isDrag = false)
    {
        var place = Room.GetItemSortInfo(nowState);
        Container = place.Container;
        RefreshItemLayer(isDrag ? GetItemDragSortingLayerName() : SortingLayers.Default, isDrag ? 1 : place.SortLayer);
    }

    public void RefreshItemLayer(string layerName, int order)
    {
        (SortingLayerName, SortingLayer) = (layerName, order);
        RefreshItemOrder();
        foreach (var child in children.OfType<BasePutItemController>())
            child.RefreshItemLayer(layerName, order);
    }

    protected virtual string GetItemDragSortingLayerName() => DragLayer;

    protected virtual void RefreshItemOrder() => (spriteRenderer.SortingLayer, spriteRenderer.OrderInLayer) = (SortingLayerName, SortingLayer);

    /// <summary>Works out what it covers on the screen, for it and for what stands on it.</summary>
    public void RefreshItemIsoOrder()
    {
        UpdateMinMax();
        foreach (var child in children.OfType<BasePutItemController>())
            child.RefreshItemIsoOrder();
    }

    /// <summary>Hides it at once; <see cref="DecorSystem.ClearDestroyItem"/> takes it away.</summary>
    public void SetItemNeedDestroy()
    {
        NeedsDestroy = true;
        Object.SetActive(false);
    }

    /// <summary>Shows the cells below it, green or red; null hides them.</summary>
    /// <param name="aside">How far they are from below it.</param>
    public void SetPlaceDisplay(bool? isAllowPlace, Vector2 aside = default)
    {
        if (isAllowPlace is { } isAllowed)
            (footprint ??= new StageObject(nameof(Footprint), Object).Add<Footprint>()).Show(this, isAllowed, aside);
        else if (footprint.Exists())
            footprint.Object.SetActive(false);
    }

    /// <summary>It was lifted and is under the finger from now on.</summary>
    public void OnBeginDrag(PointerEvent args)
    {
        var seen = PicturePosition;
        NowDragState = _putItemData.NowState;
        RefreshItemLayer(GetItemDragSortingLayerName(), 1);
        OnDrag(args);
        GlideFrom(seen);
    }

    public void OnDrag(PointerEvent args)
    {
        var finger = (SceneHelper.ChangePosCamera ?? Camera.Main)!.ScreenToWorld(args.Position);
        var at = new Vector2(finger.X, finger.Y);
        if (IsOnWall)
            DragOnWall(at);
        else
        {
            DropPoint = at + new Vector2(GameConst.FloorItemOffsetToMouse.X, GameConst.FloorItemOffsetToMouse.Y);
            Object.Position = new Vector3(DropPoint, 0);
        }
        Float();
        RefreshFunBtnPos();
        var place = this.GetSystem<DecorSystem>().GetMousePutItemData(this, DropPoint);
        SetPlaceDisplay(place.CanPut, place.CanPut ? place.PutPos - DropPoint : Vector2.Zero);
    }

    /// <summary>The finger let go.</summary>
    public virtual void OnPointUp(PointerEvent args) => SetPlaceDisplay(null);

    /// <summary>Shows it above its place: it doesn't stand there yet.</summary>
    internal void Float() => LiftPicture(IsOnWall ? 0 : DragLift);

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
        var (layer, order) = (SortingLayerName, SortingLayer);
        RefreshItemLayer(GetItemDragSortingLayerName(), 1);
        GlideFrom(seen).OnKill(Arrive).OnComplete(Arrive);

        void Arrive()
        {
            if (this.Exists())
                RefreshItemLayer(layer, order);
        }
    }

    internal void StopGliding()
    {
        glide?.Kill();
        glide = null;
        Lag(Vector2.Zero);
    }

    protected virtual void LiftPicture(float height)
    {
        lift = height;
        Lag(lag);
    }

    void Lag(Vector2 way)
    {
        lag = way;
        scaleRoot.LocalPosition = new Vector3(-Anchor + new Vector2(0, lift) + lag, 0);
    }

    Vector2 RestingRoot => new Vector2(Object.Position.X, Object.Position.Y) - Anchor;

    // Held at its upper outer corner. Over the other wall it turns round.
    void DragOnWall(Vector2 finger)
    {
        var height = GetHeight() * IsoWorld.data.cellHeight;
        var offset = NowDragState == NowState.OnLeftWall ? GameConst.LeftWallItemOffsetToMouse : GameConst.RightWallItemOffsetToMouse;
        var wide = (degree == Degree.Zero ? GetLength() : GetWidth()) * IsoWorld.data.cellHalfWidth;
        DropPoint = Room.GetInRoomRangPoint(finger + new Vector2(offset.X, offset.Y + height), height, wide);
        var wall = Room.WallUnder(DropPoint, NowDragState);
        if (wall != NowDragState)
        {
            NowDragState = wall;
            RefreshContainer(wall, isDrag: true);
            SetDegree(wall == NowState.OnLeftWall ? Degree.TwoSeventy : Degree.Zero);
            TurnTop(wall == NowState.OnLeftWall ? 3 : 1);
        }
        Object.Position = new Vector3(DropPoint - new Vector2(0, height), 0);
    }

    /// <summary>After one quarter turn, or three, what stands on it has changed its axes with it.</summary>
    internal void TurnTop(int quarters = 1)
    {
        foreach (var child in children.OfType<BasePutItemController>())
        {
            var place = child._putItemData;
            (place.ParentIndexX, place.ParentIndexY) = (place.ParentIndexY, place.ParentIndexX);
            place.Degree = (Degree)(((int)place.Degree + quarters) % 4);
            child._putItemData = place;
        }
        RefreshTop();
    }

    // Counted from the floor's front corner.
    void UpdateMinMax()
    {
        var (place, size) = (_putItemData, currentDegreeData.size);
        var (x, y) = (place.IndexX - OpenGround.First, place.IndexY - OpenGround.First);
        switch (place.NowState)
        {
            case NowState.OnLeftWall:
                Fill(place.IndexY, OpenGround.Count - size.X, LeftWallCellManager.Rows - place.IndexX - place.Length, place.Wide, size.X, place.Length);
                break;
            case NowState.OnRightWall:
                Fill(OpenGround.Count - size.Y, place.IndexX, LeftWallCellManager.Rows - place.IndexY - place.Wide, size.Y, place.Length, place.Wide);
                break;
            case NowState.OnFloor when GetCanPutNpc():
                Fill(x, y, 0, place.Length, place.Wide, size.Z + z);
                break;
            default:
                // What stands on others is counted where it is seen.
                Fill(x - z, y - z, z, place.Length, place.Wide, size.Z);
                break;
        }
    }
}
