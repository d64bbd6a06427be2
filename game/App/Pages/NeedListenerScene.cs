using System.Collections;
using System.Numerics;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>A page with rooms. It builds them, and lets the player take hold of what stands there.</summary>
public abstract class NeedListenerScene : PBase
{
    // In the space of the interface, so that a room is as wide as that on every screen.
    const float CameraSize = .06403125f;

    /// <summary>Where the rooms' back corners lie, the first room's first.</summary>
    public List<StageObject> mRoomPosition = [];
    public StageObject? roomRoot;

    /// <summary>Where the camera begins; without it the camera stays as it is.</summary>
    public StageObject? cameraInitPos;

    BasePutItemController? dragged;

    /// <summary>One finger holds things; two belong to the camera.</summary>
    protected bool mIsDragEnable { get; set; } = true;

    protected DecorSystem Decor => this.GetSystem<DecorSystem>();

    protected override void Enabled()
    {
        base.Enabled();
        this.RegisterEvent<Collider2dDownEvent>(e => OnPointDown(e.stageObject, e.pointerEventData)).EndWhenDisabled(this);
        this.RegisterEvent<Collider2dUpEvent>(e => OnPointUp(e.stageObject, e.pointerEventData)).EndWhenDisabled(this);
        this.RegisterEvent<Collider2dBeginDragEvent>(e => OnBeginDrag(e.stageObject, e.pointerEventData)).EndWhenDisabled(this);
        this.RegisterEvent<Collider2dDragEvent>(e => OnDragEvent(e.stageObject, e.pointerEventData)).EndWhenDisabled(this);
        this.RegisterEvent<Collider2dClickEvent>(e => OnClick(e.stageObject, e.pointerEventData)).EndWhenDisabled(this);
        this.RegisterEvent<Collider2dEndDragEvent>(e => OnEndDrag(e.stageObject, e.pointerEventData)).EndWhenDisabled(this);
    }

    protected override IEnumerator SuperStart()
    {
        InitCamera();
        yield return base.SuperStart();
        yield return Decor.CreateRoom(roomRoot!, mRoomPosition);
    }

    /// <summary>The catalogue of furniture, still empty.</summary>
    protected StageObject? MakeCatalogue() =>
        ResourceUtil.InstantiateDump("Blueprints/TabBlueprints/DecorsTabBlueprint/DecorsTab.blueprint", gameUINode);

    protected virtual void InitCamera()
    {
        if (cameraInitPos.Exists())
            LookAt(cameraInitPos.Position);
    }

    /// <param name="distance">1 shows a room as wide as the screen.</param>
    protected void LookAt(Vector3 position, float distance = 1)
    {
        // First: from near one sees farther aside.
        SetDistance(distance);
        this.SendCommand(new CameraMoveCommand(position, isImmediately: true));
    }

    /// <summary>The same, gliding, unless the player takes hold of the view on the way.</summary>
    protected void GlideTo(Vector3 position, float distance) => this.SendCommand(new CameraGlideCommand(position, SizeAt(distance)));

    /// <summary>The camera stays where it is, as far as the scene reaches.</summary>
    protected void SetDistance(float distance) => this.SendCommand(new SetCameraSizeCommand(SizeAt(distance)));

    float SizeAt(float distance) => CameraSize * distance / mReferenceCanvas!.Object.LocalScale.X;

    /// <summary>A press selects where taps do. The thing stays on its cells until a drag begins.</summary>
    protected virtual void OnPointDown(StageObject touched, PointerEvent e)
    {
        if (Page.Tap == ThingTap.Selects)
            Take(touched);
    }

    protected virtual void OnBeginDrag(StageObject touched, PointerEvent e)
    {
        if (Page.Tap != ThingTap.Selects)
            Take(touched);
        if (!mIsDragEnable || Input.TouchCount > 1 || FindItem(touched) is not { } item || !Decor.IsSelectItem(item))
            return;
        (dragged, e.Carried) = (item, item.Object);
        this.SendCommand(new SetItemMovingStateCommand(item));
        item.OnBeginDrag(e);
    }

    protected virtual void OnDragEvent(StageObject touched, PointerEvent e)
    {
        if (dragged.Exists())
            dragged.OnDrag(e);
    }

    protected override bool LetGo()
    {
        if (this.GetSystem<PopupSystem>().HasPopups)
            return false;
        // A guide may point at the buttons of what is selected.
        if (Page.IsForDecorating && this.GetSystem<GuideSystem>().IsInGuide)
            return true;
        if (dragged.Exists())
        {
            this.SendCommand(new PutBackItemCommand(dragged));
            Unmark(dragged);
        }
        else if (Page.IsForDecorating && Decor.HasSelectItem())
            this.SendCommand(new CancelSelectItemCommand());
        else
            return false;
        dragged = null;
        return true;
    }

    /// <summary>Drops what is dragged, wherever the finger is.</summary>
    protected virtual void OnPointUp(StageObject touched, PointerEvent e)
    {
        var item = dragged;
        dragged = null;
        if (item.Exists())
        {
            this.LogInformation($"OnPointUp：{item.GetConfigKey()}");
            this.SendCommand(new PutDownItemCommand(item, item.DropPoint));
            item.OnPointUp(e);
            Unmark(item);
        }
        else if (Page.Tap == ThingTap.Selects && mIsDragEnable
            && touched.GetAbove<BasePutItemController>() is { } other && !Decor.IsSelectItem(other) && CanTouch(other))
            this.SendCommand(new ClearSelectItemCommand(playQ: true));
    }

    protected virtual void OnEndDrag(StageObject touched, PointerEvent e) { }

    protected virtual void OnClick(StageObject touched, PointerEvent e)
    {
        if (Page.Tap == ThingTap.Switches)
            touched.GetAbove<BasePutItemController>()?.ShowNextState();
    }

    /// <summary>Whether it can be taken hold of on this page.</summary>
    protected virtual bool CanTouch(BasePutItemController item) =>
        Page.Movable == Movable.Everything || Page.Movable == Movable.People && item is SkeletonPutItemController;

    void Take(StageObject touched)
    {
        mIsDragEnable = Input.TouchCount < 2;
        if (!mIsDragEnable || FindItem(touched) is not { } item)
            return;
        this.LogInformation($"OnPointDown：{item.GetConfigKey()}");
        if (Decor.HasSelectItem() && !Decor.IsSelectItem(item))
            this.SendCommand(new ClearSelectItemCommand(playQ: false));
        this.SendCommand(new SetNowSelectItemCommand(item));
        SoundManager.ExecuteEvent("SFX_P005HomeDecor_Choose");
    }

    // The seat over which somebody hung.
    static void Unmark(BasePutItemController item)
    {
        item.canInteractionItem?.OnNormal();
        item.canInteractionItem = null;
    }

    // Where one sees what is selected, it can be taken also where others cover it, but for what stands on it.
    BasePutItemController? FindItem(StageObject touched)
    {
        var item = touched.GetAbove<BasePutItemController>();
        if (Page.Tap == ThingTap.Selects && Decor.SelectedItem is { } selected
            && selected.Exists() && item?.Parent != selected && selected.IsUnder(Input.PressPosition))
            item = selected;
        return item.Exists() && CanTouch(item) ? item : null;
    }
}
