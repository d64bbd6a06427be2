using Casolet.State;

namespace Casolet.Ui;

public readonly record struct Collider2dClickEvent(StageObject stageObject, PointerEvent pointerEventData);

public readonly record struct Collider2dDownEvent(StageObject stageObject, PointerEvent pointerEventData);

public readonly record struct Collider2dUpEvent(StageObject stageObject, PointerEvent pointerEventData);

public readonly record struct Collider2dBeginDragEvent(StageObject stageObject, PointerEvent pointerEventData);

public readonly record struct Collider2dDragEvent(StageObject stageObject, PointerEvent pointerEventData);

public readonly record struct Collider2dEndDragEvent(StageObject stageObject, PointerEvent pointerEventData);

/// <summary>Enables or disables clicks and drags on objects in the world.</summary>
public readonly record struct Collider2DEnableEvent(bool IsEnable);

public sealed class Collider2DEnableCommand(bool enable) : Command
{
    protected override void OnExecute() => this.SendEvent(new Collider2DEnableEvent(enable));
}

/// <summary>
/// Raises <see cref="Collider2dClickEvent"/> when its object is clicked. <see cref="Collider2DEnableEvent"/> also affects triggers that are created
/// later.
/// </summary>
public sealed class Collider2dClickTrigger : BaseStagehandBehaviourController, IPointerClick
{
    /// <summary>Whether clicks on objects in the world have an effect.</summary>
    internal static bool mCollider2dEnable { get; set; } = true;

    protected override void Created() => this.RegisterEvent<Collider2DEnableEvent>(static e => mCollider2dEnable = e.IsEnable).DisposeWith(this);

    public void OnPointerClick(PointerEvent e)
    {
        if (mCollider2dEnable)
            this.SendEvent(new Collider2dClickEvent(Object, e));
    }
}

/// <summary>
/// Raises events when its object is pressed, released and dragged. Drags with two fingers are ignored, because they move the camera.
/// </summary>
public sealed class Collider2dDragTrigger : BaseStagehandBehaviourController, IPointerDown, IPointerUp, IPointerDrag
{
    bool mCollider2dEnable = true;

    // With the mouse, the player can move furniture by a single cell. A finger isn't that precise.
    float IPointerDrag.DragThreshold => this.GetSystem<GameSystem>().Page.Tap == ItemTapAction.Select && !Input.WasPressedByFinger
        ? Pointer.PreciseDragThreshold
        : Pointer.DragThreshold;

    protected override void Created() => this.RegisterEvent<Collider2DEnableEvent>(e => mCollider2dEnable = e.IsEnable).DisposeWith(this);

    public void OnPointerDown(PointerEvent e)
    {
        if (mCollider2dEnable)
            this.SendEvent(new Collider2dDownEvent(Object, e));
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (mCollider2dEnable)
            this.SendEvent(new Collider2dUpEvent(Object, e));
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (mCollider2dEnable)
            this.SendEvent(new Collider2dBeginDragEvent(Object, e));
    }

    public void OnDrag(PointerEvent e)
    {
        if (mCollider2dEnable && Input.TouchCount <= 1)
            this.SendEvent(new Collider2dDragEvent(Object, e));
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (mCollider2dEnable)
            this.SendEvent(new Collider2dEndDragEvent(Object, e));
    }
}

/// <summary>Shows a message when the player clicks a locked room.</summary>
public sealed class MainSceneLockClickController : BaseStagehandBehaviourController
{
    protected override void Enabled() => this.RegisterEvent<Collider2dClickEvent>(OnClick).DisposeWhenDisabled(this);

    void OnClick(Collider2dClickEvent e)
    {
        if (e.stageObject != Object)
            return;
        SoundManager.ExecuteEvent("SFX_Common_UI_Button");
        this.SendCommand(new CommonTipCommand("Common_Tips001"));
    }
}

public sealed class CreatEffectCommand(StageObject parent, string effectsPath) : Command
{
    protected override void OnExecute() => ParticleUtil.PlayParticle(effectsPath, parent);
}
