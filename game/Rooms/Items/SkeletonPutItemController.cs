namespace Casolet.Rooms;

/// <summary>The visuals of a character in a room: the player, the partner or a pet. Other classes control what the character does.</summary>
public sealed class SkeletonPutItemController : BasePutItemController
{
    /// <summary>Scale of a dragged character. It appears larger because it is closer to the viewer.</summary>
    const float DragScale = 1.34f;

    const float SeatShadowOpacity = .6f;

    /// <summary>
    /// Distance from the point where a character is held to the delete button above it, in world units. Leaves space for the longest ears.
    /// </summary>
    const float DeleteButtonHeight = .95f;

    /// <summary>Time until a character has settled on a seat, in seconds.</summary>
    const float SettleSeconds = .4f;

    const double ScaleSeconds = .15;

    /// <summary>The area that reacts to taps while the character stands.</summary>
    public PolygonCollider2D itemPolygonCollider2D = null!;
    /// <summary>The area that reacts to taps while the character sits or lies.</summary>
    public PolygonCollider2D? sleepBoneweavePolygonCollider2D;

    /// <summary>The renderers for the front view, the back view, and the lying character.</summary>
    public List<Renderer> renderers = [];

    /// <summary>A speech bubble above the player character's head. Hidden until other classes show it.</summary>
    public SpriteRenderer? bubbleIconRenderer;

    /// <summary>The position on this character that the tutorial's hand can point at.</summary>
    public StageObject? GuidePosition;

    /// <summary>Height of the point where the character is held during a drag, in world units above the feet.</summary>
    public float held = 1.7f;

    Motion? growth;
    float size = 1, targetSize = 1;

    public GameCharacterName CharacterName { get; private set; }

    /// <summary>The item that is green or red because the player drags this character over it. Null if there is none.</summary>
    public BasePutItemController? canInteractionItem { get; private set; }

    /// <summary>Whether the player is dragging the character.</summary>
    public bool IsDragged => Item.IsHeld && Item.Home != null;

    public override void InitItem(PutItem item, Room room)
    {
        if (!Enum.TryParse(item.Record.ScriptObjectPath?.Replace(GameConst.VisitAssetSuffix, ""), out GameCharacterName name))
            throw new ArgumentException($"Can't parse {item.Record.ScriptObjectPath} to GameCharacterName");
        CharacterName = name;
        base.InitItem(item, room);
        bubbleIconRenderer?.Object.SetActive(false);
        RefreshPolygonCollider2D();
    }

    /// <summary>Updates the area that reacts to taps. While the character sits or lies, the area follows the character's outline.</summary>
    public void RefreshPolygonCollider2D()
    {
        var stands = Item.Parent == null;
        itemPolygonCollider2D.IsEnabled = stands;
        polygonCollider2D = itemPolygonCollider2D;
        if (!sleepBoneweavePolygonCollider2D.Exists())
            return;
        sleepBoneweavePolygonCollider2D.IsEnabled = !stands;
        if (stands)
            return;
        polygonCollider2D = sleepBoneweavePolygonCollider2D;
        FitColliderToOutline();
        Object.DelayAction(SettleSeconds, FitColliderToOutline);
    }

    public override void OnPointUp(PointerEvent args)
    {
        base.OnPointUp(args);
        RefreshPolygonCollider2D();
    }

    public override void OnNormal()
    {
        if (IsInOtherRoom)
            return;
        buttons?.Object.SetActive(false);
        polygonCollider2D.IsEnabled = true;
    }

    public override void OnSelect()
    {
        polygonCollider2D.IsEnabled = true;
        if (!page.IsForDecorating)
            return;
        Buttons.Show(canDelete: true, canRotate: false);
        RefreshFunBtnPos();
    }

    public override void RefreshFunBtnPos()
    {
        if (buttons is { Object.IsActive: true })
            buttons.Place(default, default, new Vector2(Object.Position.X, Object.Position.Y + held + DeleteButtonHeight));
    }

    /// <summary>
    /// Moves the character with the pointer. The furniture below it turns green if the character can sit there, and red if it can't be dropped there.
    /// </summary>
    public override void OnDrag(PointerEvent args)
    {
        var pointer = (SceneHelper.ChangePosCamera ?? Camera.Main)!.ScreenToWorld(args.Position);
        DropPoint = new Vector2(pointer.X, pointer.Y - held * DragScale);
        Object.Position = new Vector3(DropPoint, Object.Position.Z);
        var place = Item.Room.GetDropPlace(Item, DropPoint);
        var seat = place.ParentItem is { } seating ? Room.Find(seating) : null;
        if (seat != canInteractionItem)
            SetPlaceDisplay(null);
        canInteractionItem = seat;
        seat?.CanInteractionHint(place.CanPut);
        RefreshFunBtnPos();
    }

    /// <summary>Removes the highlight from the seat below the character. Characters don't show which cells they would cover.</summary>
    public override void SetPlaceDisplay(bool? isAllowPlace, Vector2 offset = default)
    {
        canInteractionItem?.RemoveInteractionHint();
        canInteractionItem = null;
    }

    public override void PlayQScaleEffect() { }

    protected override void OnDegreeChanged() { }

    protected override string GetItemDragSortingLayerName() => "GameUI";

    protected override void RefreshItemOrder()
    {
        base.RefreshItemOrder();
        foreach (var renderer in renderers)
            (renderer.SortingLayer, renderer.OrderInLayer) = (SortingLayerName, SortingLayer);
        if (bubbleIconRenderer.Exists())
            (bubbleIconRenderer.SortingLayer, bubbleIconRenderer.OrderInLayer) = (SortingLayerName, SortingLayer);
        // The shadow is weaker on a seat.
        spriteRenderer.Color = Color.White.WithAlpha(Item.Parent == null ? 1 : SeatShadowOpacity);
        AnimateSize(IsDragged ? DragScale : 1);
    }

    void FitColliderToOutline()
    {
        if (renderers.Find(static renderer => renderer.Object.IsActive) is not SkeletonRenderer figure
            || sleepBoneweavePolygonCollider2D is not { } area || !Matrix3x2.Invert(area.Object.WorldMatrix, out var toArea))
            return;
        var way = figure.Object.WorldMatrix * toArea;
        area.Points = Array.ConvertAll(figure.GetOutline(), point => Vector2.Transform(point, way));
    }

    void AnimateSize(float target)
    {
        if (targetSize == target)
            return;
        targetSize = target;
        growth?.Kill();
        growth = Tween.To(() => size, Resize, target, ScaleSeconds).Of(Object).With(Ease.OutQuad);
    }

    // Multiply the current scale instead of replacing it, because some renderers are mirrored by a negative scale.
    void Resize(float now)
    {
        foreach (var renderer in renderers)
            renderer.Object.LocalScale *= now / size;
        size = now;
    }
}
