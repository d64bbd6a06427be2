using System.Numerics;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Rooms;

/// <summary>Shows somebody in a room: the player, the partner or a pet. What they do is up to who steers them.</summary>
public sealed class SkeletonPutItemController : BasePutItemController
{
    /// <summary>In the hand one is nearer to the viewer, and so larger.</summary>
    const float Near = 1.34f;

    const float ShadowOnSeat = .6f;

    /// <summary>From where one is held to the middle of the bin: it lies over the longest ears.</summary>
    const float BinHeight = .95f;

    /// <summary>Until somebody who was put on a seat has settled there.</summary>
    const float SettleSeconds = .4f;

    const double GrowSeconds = .15;

    /// <summary>Where one can tap somebody who stands, and somebody who sits or lies.</summary>
    public PolygonCollider2D itemPolygonCollider2D = null!;
    public PolygonCollider2D? sleepBoneweavePolygonCollider2D;

    /// <summary>The figure's parts: from the front, from behind, and lying.</summary>
    public List<Renderer> renderers = [];

    /// <summary>Hangs over the player's head when there is something to say.</summary>
    public SpriteRenderer? bubbleIconRenderer;

    /// <summary>Where a guide points.</summary>
    public StageObject? GuidePosition;

    /// <summary>From the feet to where one is held.</summary>
    public float held = 1.7f;

    ItemButtons? buttons;
    PageDescription page = PageDescription.None;
    Motion? growth;
    float size = 1, wantedSize = 1;
    bool isInOtherRoom;

    public GameCharacterName CharacterName { get; private set; }

    /// <summary>Is in the player's hand.</summary>
    public bool IsDragged => Item.IsHeld && Item.Home != null;

    public override void InitItem(PutItem item, Room room)
    {
        if (!Enum.TryParse(item.Record.ScriptObjectPath?.Replace(GameConst.OnVisit, ""), out GameCharacterName name))
            throw new ArgumentException($"Can't parse {item.Record.ScriptObjectPath} to GameCharacterName");
        CharacterName = name;
        page = this.GetSystem<GameSystem>().Page;
        base.InitItem(item, room);
        bubbleIconRenderer?.Object.SetActive(false);
        this.RegisterEvent<CharacterCollider2DRefreshEvent>(e =>
        {
            if (e.CharacterName == CharacterName && e.BelongTab != "Chair")
                RefreshPolygonCollider2D();
        }).EndWith(this);
        RefreshPolygonCollider2D();
    }

    /// <summary>Somebody who lies in bed can be tapped on the face, not where the head would be if they stood there.</summary>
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
        FitToFigure();
        Object.DelayAction(SettleSeconds, FitToFigure);
    }

    public override void OnPointUp(PointerEvent args)
    {
        base.OnPointUp(args);
        RefreshPolygonCollider2D();
    }

    public override void OnNormal()
    {
        if (isInOtherRoom)
            return;
        buttons?.Object.SetActive(false);
        polygonCollider2D.IsEnabled = true;
    }

    public override void OnSelect()
    {
        polygonCollider2D.IsEnabled = true;
        if (!page.IsForDecorating)
            return;
        (buttons ??= ItemButtons.Make(this)).Show(canDelete: true, canTurn: false);
        RefreshFunBtnPos();
    }

    public override void OnSelectOtherPutItem()
    {
        buttons?.Object.SetActive(false);
        polygonCollider2D.IsEnabled = !isInOtherRoom;
    }

    public override void OnSelectOtherRoom(bool isOtherRoom)
    {
        isInOtherRoom = isOtherRoom;
        if (isOtherRoom)
            OnSelectOtherPutItem();
        else
            OnNormal();
    }

    public override void RefreshFunBtnPos()
    {
        if (buttons is { Object.IsActive: true })
            buttons.Place(default, default, new Vector2(Object.Position.X, Object.Position.Y + held + BinHeight));
    }

    /// <summary>Hangs from the pointer. A seat turns green as soon as feet or hips are over it.</summary>
    public override void OnDrag(PointerEvent args)
    {
        var pointer = (SceneHelper.ChangePosCamera ?? Camera.Main)!.ScreenToWorld(args.Position);
        DropPoint = new Vector2(pointer.X, pointer.Y - held * Near);
        Object.Position = new Vector3(DropPoint, Object.Position.Z);
        var place = Item.Room.PlaceAt(Item, DropPoint, out var over);
        var seat = over == null ? null : Room.Find(over);
        if (seat != canInteractionItem)
            canInteractionItem?.OnNormal();
        canInteractionItem = seat;
        seat?.CanInteractionHint(place.Seat != null);
        RefreshFunBtnPos();
    }

    protected override void OnDegreeChanged() { }

    protected override string GetItemDragSortingLayerName() => "GameUI";

    protected override void RefreshItemOrder()
    {
        base.RefreshItemOrder();
        foreach (var renderer in renderers)
            (renderer.SortingLayer, renderer.OrderInLayer) = (SortingLayerName, SortingLayer);
        if (bubbleIconRenderer.Exists())
            (bubbleIconRenderer.SortingLayer, bubbleIconRenderer.OrderInLayer) = (SortingLayerName, SortingLayer);
        // On a cushion, and in foam, less of it is seen.
        spriteRenderer.Color = Color.White.WithAlpha(Item.Parent == null ? 1 : ShadowOnSeat);
        Grow(IsDragged ? Near : 1);
    }

    void FitToFigure()
    {
        if (renderers.Find(static renderer => renderer.Object.IsActive) is not SkeletonRenderer figure
            || sleepBoneweavePolygonCollider2D is not { } area || !Matrix3x2.Invert(area.Object.WorldMatrix, out var toArea))
            return;
        var way = figure.Object.WorldMatrix * toArea;
        area.Points = Array.ConvertAll(figure.GetOutline(), point => Vector2.Transform(point, way));
    }

    void Grow(float wanted)
    {
        if (wantedSize == wanted)
            return;
        wantedSize = wanted;
        growth?.Kill();
        growth = Tween.To(() => size, Resize, wanted, GrowSeconds).Of(Object).With(Ease.OutQuad);
    }

    // Some of its figures may be mirrored.
    void Resize(float now)
    {
        foreach (var renderer in renderers)
            renderer.Object.LocalScale *= now / size;
        size = now;
    }
}
