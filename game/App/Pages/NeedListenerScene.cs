using Casolet.Decor;
using Casolet.Rooms;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>Base class for pages with rooms. It builds the rooms, and lets the player select and drag the items in them.</summary>
public abstract class NeedListenerScene : PBase
{
    // Camera size at which a room is as wide as the screen, if the canvas scale is 1.
    const float CameraSize = .06403125f;

    /// <summary>Positions of the rooms' back corners, in the order of the rooms.</summary>
    public List<StageObject> mRoomPosition = [];
    public StageObject? roomRoot;

    /// <summary>Initial position of the camera. Null to leave the camera where it is.</summary>
    public StageObject? cameraInitPos;

    BasePutItemController? dragged;

    /// <summary>Whether items can be dragged. False while two fingers touch the screen, because they move the camera.</summary>
    protected bool mIsDragEnable { get; set; } = true;

    protected DecorSystem Decor => this.GetSystem<DecorSystem>();

    protected override void Enabled()
    {
        base.Enabled();
        this.RegisterEvent<Collider2dDownEvent>(e => OnPointDown(e.stageObject, e.pointerEventData)).DisposeWhenDisabled(this);
        this.RegisterEvent<Collider2dUpEvent>(e => OnPointUp(e.stageObject, e.pointerEventData)).DisposeWhenDisabled(this);
        this.RegisterEvent<Collider2dBeginDragEvent>(e => OnBeginDrag(e.stageObject, e.pointerEventData)).DisposeWhenDisabled(this);
        this.RegisterEvent<Collider2dDragEvent>(e => OnDragEvent(e.stageObject, e.pointerEventData)).DisposeWhenDisabled(this);
        this.RegisterEvent<Collider2dClickEvent>(e => OnClick(e.stageObject, e.pointerEventData)).DisposeWhenDisabled(this);
        this.RegisterEvent<Collider2dEndDragEvent>(e => OnEndDrag(e.stageObject, e.pointerEventData)).DisposeWhenDisabled(this);
    }

    protected override IEnumerator SuperStart()
    {
        InitCamera();
        yield return base.SuperStart();
        yield return Decor.CreateRoom(roomRoot!, mRoomPosition);
    }

    /// <summary>Creates the furniture catalogue without its tabs.</summary>
    protected StageObject? CreateFurnitureCatalogue() =>
        ResourceUtil.InstantiateDump("Blueprints/TabBlueprints/DecorsTabBlueprint/DecorsTab.blueprint", gameUINode);

    protected virtual void InitCamera()
    {
        if (cameraInitPos.Exists())
            LookAt(cameraInitPos.Position);
    }

    /// <param name="distance">Distance of the camera. At 1, a room is as wide as the screen.</param>
    protected void LookAt(Vector3 position, float distance = 1)
    {
        // Set the distance first, because it limits the camera's position.
        SetCameraDistance(distance);
        this.SendCommand(new CameraMoveCommand(position, isImmediately: true));
    }

    /// <summary>Zooms the camera. Its position only changes if it would otherwise show an area outside the scene.</summary>
    protected void SetCameraDistance(float distance) =>
        this.SendCommand(new SetCameraSizeCommand(CameraSize * distance / mReferenceCanvas!.Object.LocalScale.X));

    /// <summary>Selects the pressed item if the page allows selecting items. The item keeps its place on the grid until it is dragged.</summary>
    protected virtual void OnPointDown(StageObject touched, PointerEvent e)
    {
        if (Page.Tap == ItemTapAction.Select)
            SelectTouchedItem(touched);
    }

    protected virtual void OnBeginDrag(StageObject touched, PointerEvent e)
    {
        if (Page.Tap != ItemTapAction.Select)
            SelectTouchedItem(touched);
        if (!mIsDragEnable || Input.TouchCount > 1 || FindTouchedItem(touched) is not { } item || !Decor.IsSelectItem(item))
            return;
        (dragged, e.DraggedItem) = (item, item.Object);
        this.SendCommand(new SetItemMovingStateCommand(item));
        item.OnBeginDrag(e);
    }

    protected virtual void OnDragEvent(StageObject touched, PointerEvent e)
    {
        if (dragged.Exists())
            dragged.OnDrag(e);
    }

    /// <summary>Returns the dragged item to its previous place.</summary>
    protected void PutBackDraggedItem()
    {
        if (!dragged.Exists())
            return;
        this.SendCommand(new PutBackItemCommand(dragged));
        dragged = null;
    }

    /// <summary>Drops the dragged item. A tap on an item that isn't selected ends the selection.</summary>
    protected virtual void OnPointUp(StageObject touched, PointerEvent e)
    {
        var item = dragged;
        dragged = null;
        if (item.Exists())
        {
            this.LogInformation($"OnPointUp：{item.GetConfigKey()}");
            this.SendCommand(new PutDownItemCommand(item, item.DropPoint));
            item.OnPointUp(e);
        }
        else if (Page.Tap == ItemTapAction.Select && mIsDragEnable && FindTouchedItem(touched) is { } other && !Decor.IsSelectItem(other))
            this.SendCommand(new ClearSelectItemCommand(playQ: true));
    }

    protected virtual void OnEndDrag(StageObject touched, PointerEvent e) { }

    protected virtual void OnClick(StageObject touched, PointerEvent e)
    {
        if (Page.Tap != ItemTapAction.SwitchState || touched.GetInParents<BasePutItemController>() is not { } item)
            return;
        if (item.Room.IsSelected)
            item.ShowNextState();
        else
            this.SendCommand(new ChangeRoomCommand(item.Room.GetRoomKey(), canMove: false));
    }

    /// <summary>Whether the player can select and drag the item on this page.</summary>
    protected virtual bool CanSelectAndDrag(BasePutItemController item) =>
        Page.MovableItems == MovableItems.Everything || Page.MovableItems == MovableItems.Characters && item is SkeletonPutItemController;

    void SelectTouchedItem(StageObject touched)
    {
        mIsDragEnable = Input.TouchCount < 2;
        if (!mIsDragEnable || FindTouchedItem(touched) is not { } item)
            return;
        this.LogInformation($"OnPointDown：{item.GetConfigKey()}");
        if (Decor.HasSelectItem() && !Decor.IsSelectItem(item))
        {
            // While furniture is selected, only characters and pets can replace it.
            if (item is not SkeletonPutItemController)
                return;
            this.SendCommand(new ClearSelectItemCommand(playQ: false));
        }
        this.SendCommand(new SetNowSelectItemCommand(item));
        SoundManager.ExecuteEvent("SFX_P005HomeDecor_Choose");
    }

    BasePutItemController? FindTouchedItem(StageObject touched) =>
        touched.GetInParents<BasePutItemController>() is { } item && CanSelectAndDrag(item) ? item : null;
}
