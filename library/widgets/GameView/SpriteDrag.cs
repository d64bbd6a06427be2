using System.Numerics;

namespace Casolet.Widgets;

/// <summary>The way in which a dragged object returns or disappears when it is released.</summary>
public enum DragBackEffect { None, Immediately, TweenPosition, TweenScale, ScaleDestroy, FadeOutDestroy, Destroy }

public enum TriggerType { Point, Circle, Range }

/// <summary>Lets the player drag an object in the game world.</summary>
public sealed class SpriteDrag : UpdatableComponent
{
    const float InitialFollowFraction = .3f, FollowFractionStep = .01f;
    const double LiftSeconds = .25, RotationSeconds = .4;
    const float MaxDepth = 100;

    readonly List<(SpriteRenderer Renderer, string Layer)> lifted = [];

    float m_dragMoveDamp;
    Vector3 m_cachePosition, m_cacheScale, m_cacheRotation;
    Vector3 m_defaultPosition, m_defaultScale, m_defaultRotation;
    Vector3 m_dragOffset, m_currentPosition;
    bool m_isDown, m_isDragging, m_canDrag = true;
    bool isLifted, isReturning;
    Motion? settling;

    public delegate bool DragValidCheck();

    /// <summary>The object that is moved. By default, the object of this component.</summary>
    public StageObject? dragTarget { get; set; }

    public Camera? rayCastCamera { get; set; }

    /// <summary>
    /// Bit mask of the view layers whose objects can cover this one. Must include the layer of this object, or it can't be pressed.
    /// </summary>
    public uint dragRayCastMask { get; set; } = uint.MaxValue;
    public uint dropRayCastMask { get; set; } = uint.MaxValue;

    /// <summary>Whether to ignore presses where the UI covers this object.</summary>
    public bool dragCheckGlasspane { get; set; } = true;

    /// <summary>Whether to ignore presses where another object covers this one.</summary>
    public bool dragIgnoreTop { get; set; } = true;

    /// <summary>Whether only the front-most object below the dragged one is notified of hovering and dropping.</summary>
    public bool dropIgnoreBottom { get; set; } = true;

    /// <summary>Whether the object keeps the distance <see cref="dragOffset"/> from the pointer while it is dragged.</summary>
    public bool isDragOriginPoint { get; set; }
    public Vector2 dragOffset { get; set; }

    // How the object changes while it is dragged. The rotation is in degrees.
    public float dragOffsetZ { get; set; }
    public float dragChangeScale { get; set; } = 1;
    public float dragChangeRotate { get; set; }
    public string dragSortLayerName { get; set; } = "";
    public int dragChangeOrder { get; set; }

    /// <summary>Center of the area in which objects below the dragged one are detected. By default, the dragged object itself.</summary>
    public StageObject? triggerPos { get; set; }
    public TriggerType triggerType { get; set; }
    public float triggerRadius { get; set; } = .5f;
    public Vector2 triggerRange { get; set; } = new(.5f);

    public bool sendHoverEvent { get; set; }
    public string onHoverMethodName { get; set; } = "OnHover";
    public string onHoverOutMethodName { get; set; } = "OnHoverOut";
    public string onDropMethodName { get; set; } = "OnDrop";

    public bool releaseAutoBack { get; set; }
    public DragBackEffect backEffect { get; set; }
    public float backDuring { get; set; } = .5f;
    public Ease tweenEase { get; set; } = Ease.Linear;

    public event Action<SpriteDrag>? OnPrevBeginDragAction, OnBeginDragAction, OnDragAction, OnEndDragAction, OnTweenStartAction, OnTweenBackAction;

    /// <summary>Called every frame while the object is pressed. The drag starts when this returns true.</summary>
    public event DragValidCheck? DragValidCheckEvent;

    public double mouseDownTime { get; private set; }
    public Vector2 mousePressPosition { get; private set; }
    public bool isDragging => m_isDragging && m_isDown;

    /// <summary>Setting this to false ends the current drag. A new press can still start another one.</summary>
    public bool canDrag
    {
        get => m_canDrag;
        set
        {
            m_canDrag = value;
            if (!value)
                CancelDrag();
        }
    }

    public Vector3 orginToTriggerOffset => Target.Position - Trigger.Position;

    StageObject Target => dragTarget ?? Object;
    StageObject Trigger => triggerPos ?? Target;

    public void SetDefaultPosition() => Target.Position = m_defaultPosition;
    public void SetDefaultRotation() => Target.LocalEuler = m_defaultRotation;
    public void SetDefaultScale() => Target.LocalScale = m_defaultScale;

    protected override void Start()
    {
        dragTarget ??= Object;
        triggerPos ??= dragTarget;
        rayCastCamera ??= Camera.Main;
        (m_defaultPosition, m_defaultScale, m_defaultRotation) = (Target.Position, Target.LocalScale, Target.LocalEuler);
        (m_cachePosition, m_cacheScale, m_cacheRotation) = (m_defaultPosition, m_defaultScale, m_defaultRotation);
        if (dragSortLayerName.Length == 0)
            dragSortLayerName = Target.GetAllInChildren<SpriteRenderer>().FirstOrDefault()?.SortingLayer ?? SortingLayers.Default;
    }

    protected override void Disabled() => CancelDrag();

    protected override void OnApplicationFocused(bool hasFocus)
    {
        if (!hasFocus && m_isDragging && m_canDrag)
            Release();
    }

    // A second finger pauses the drag. Releases are always handled, so that the object doesn't stay lifted.
    protected override void Update()
    {
        if (m_isDown && Input.WasReleasedThisFrame)
        {
            // Start the drag even after a very short press, so that every press raises the drag events.
            if (!m_isDragging && Input.TouchCount < 2)
                Drag();
            Release();
        }
        else if (Input.TouchCount > 1)
            return;
        else if (Input.WasPressedThisFrame)
            Press();
        else if (m_isDown && Input.IsPressed)
            Drag();
    }

    void Press()
    {
        if (m_isDown || InputTool.isOnUI || dragCheckGlasspane && InputTool.CheckMouseOnUI())
            return;
        var hits = InputTool.FindCollidersAt(GetPointerPosition(), dragRayCastMask);
        var own = hits.FindIndex(hit => hit.Object == Object);
        if (own < 0 || own > 0 && dragIgnoreTop)
            return;
        (m_isDown, mouseDownTime, mousePressPosition) = (true, Clock.UnscaledTime, Input.MousePosition);
    }

    void Drag()
    {
        if (!m_isDragging && !TryBeginDrag())
            return;
        if (m_dragMoveDamp < 1)
            m_dragMoveDamp += FollowFractionStep;
        m_currentPosition = GetPointerPosition() + (isDragOriginPoint ? new Vector3(dragOffset, 0) : m_dragOffset);
        Target.Position = Vector3.Lerp(Target.Position, m_currentPosition, Math.Min(m_dragMoveDamp, 1));
        if (sendHoverEvent && !Tell(onHoverMethodName))
            Object.SendMessage(onHoverOutMethodName);
        OnDragAction?.Invoke(this);
    }

    bool TryBeginDrag()
    {
        if (DragValidCheckEvent?.Invoke() == false)
            return m_canDrag = false;
        OnPrevBeginDragAction?.Invoke(this);
        (m_dragMoveDamp, m_isDragging, m_canDrag) = (InitialFollowFraction, true, true);
        m_cachePosition = Target.Position;
        // Remember the original size and rotation, unless the object is still returning to them.
        if (settling is not { IsDone: false })
            (m_cacheScale, m_cacheRotation) = (Target.LocalScale, Target.LocalEuler);
        Motions.KillAllOf(Target);
        if (dragChangeScale != 1)
            Target.ScaleTo(m_cacheScale * dragChangeScale, LiftSeconds);
        if (dragChangeRotate != 0)
            Target.RotateTo(m_cacheRotation.Z + dragChangeRotate, RotationSeconds);
        Lift();
        m_dragOffset = isDragOriginPoint ? default : Target.Position - GetPointerPosition();
        OnBeginDragAction?.Invoke(this);
        return m_isDragging;
    }

    void Release()
    {
        m_isDown = false;
        if (!m_isDragging)
            return;
        m_isDragging = false;
        Motions.KillAllOf(Target);
        if (Target.LocalScale != m_cacheScale)
            settling = Target.ScaleTo(m_cacheScale, LiftSeconds);
        if (dragChangeRotate != 0)
            settling = Target.RotateTo(m_cacheRotation.Z, LiftSeconds);
        if (releaseAutoBack)
            BackPosition();
        else
            UndoLift();
        if (sendHoverEvent)
            Tell(onDropMethodName);
        OnEndDragAction?.Invoke(this);
    }

    /// <summary>Moves the object back to where the drag started, or removes it, depending on <see cref="backEffect"/>.</summary>
    public void BackPosition()
    {
        OnTweenStartAction?.Invoke(this);
        var target = Target;
        if (backEffect is not (DragBackEffect.None or DragBackEffect.Immediately or DragBackEffect.Destroy))
        {
            isReturning = true;
            IsEnabled = m_canDrag = false;
            Motions.KillAllOf(target);
        }
        switch (backEffect)
        {
            case DragBackEffect.None or DragBackEffect.Immediately:
                Motions.KillAllOf(target);
                UndoDragEffects();
                target.Position = m_cachePosition;
                break;
            case DragBackEffect.TweenPosition:
                Play(target.RotateTo(m_cacheRotation.Z, backDuring));
                Play(target.ScaleTo(m_cacheScale, backDuring));
                Play(target.MoveTo(m_cachePosition with { Z = target.Position.Z }, backDuring)).OnComplete(() =>
                {
                    UndoLift();
                    target.Position = m_cachePosition;
                    Returned();
                });
                break;
            case DragBackEffect.TweenScale:
                UndoDragEffects();
                (target.Position, target.LocalScale) = (m_cachePosition, Vector3.Zero);
                Play(target.ScaleTo(m_cacheScale, backDuring)).OnComplete(Returned);
                break;
            case DragBackEffect.ScaleDestroy:
                Play(target.ScaleTo(0, backDuring)).OnComplete(Vanish);
                break;
            case DragBackEffect.FadeOutDestroy:
                FadeOut(target).OnComplete(Vanish);
                break;
            case DragBackEffect.Destroy:
                target.Destroy();
                break;
        }

        Motion Play(Motion motion) => motion.With(tweenEase);

        void Returned()
        {
            if (!this.Exists())
                return;
            isReturning = false;
            IsEnabled = m_canDrag = true;
            OnTweenBackAction?.Invoke(this);
        }

        void Vanish()
        {
            target.Destroy();
            OnTweenBackAction?.Invoke(this);
        }
    }

    // A CanvasGroup fades only UI graphics. The colors of sprites in the world must be faded too.
    Motion FadeOut(StageObject target)
    {
        var group = target.GetOrAdd<CanvasGroup>();
        var pictures = target.GetAllInChildren<SpriteRenderer>().Select(static picture => (picture, picture.Color.A)).ToArray();
        return Tween.To(() => group.Alpha, alpha =>
        {
            group.Alpha = alpha;
            foreach (var (picture, full) in pictures)
                picture.Color = picture.Color.WithAlpha(full * alpha);
        }, 0, backDuring).With(tweenEase).Of(target);
    }

    void CancelDrag()
    {
        m_isDown = m_isDragging = false;
        if (!isLifted || isReturning)
            return;
        Motions.KillAllOf(Target);
        UndoDragEffects();
    }

    void Lift()
    {
        isLifted = true;
        Target.Position += new Vector3(0, 0, dragOffsetZ);
        lifted.Clear();
        foreach (var renderer in Target.GetAllInChildren<SpriteRenderer>())
        {
            lifted.Add((renderer, renderer.SortingLayer));
            renderer.SortingLayer = dragSortLayerName;
            renderer.OrderInLayer += dragChangeOrder;
        }
    }

    void UndoLift()
    {
        if (!isLifted)
            return;
        isLifted = false;
        Target.Position -= new Vector3(0, 0, dragOffsetZ);
        foreach (var (renderer, layer) in lifted)
        {
            renderer.SortingLayer = layer;
            renderer.OrderInLayer -= dragChangeOrder;
        }
    }

    void UndoDragEffects()
    {
        UndoLift();
        (Target.LocalScale, Target.LocalEuler) = (m_cacheScale, m_cacheRotation);
    }

    /// <summary>Returns the pointer's position in world coordinates, at the depth of the dragged object.</summary>
    Vector3 GetPointerPosition() => (rayCastCamera?.ScreenToWorld(Input.MousePosition) ?? default) with { Z = Target.Position.Z };

    /// <summary>Sends a message to the objects in the trigger area, then to the component's own object. Returns false if the area is empty.</summary>
    bool Tell(string message)
    {
        var touched = FindCollidersBelow();
        if (touched.Count == 0)
            return false;
        foreach (var collider in touched)
            if (collider.Object != Object)
            {
                collider.Object.SendMessage(message, Target);
                if (dropIgnoreBottom)
                    break;
            }
        Object.SendMessage(message, touched.ToArray());
        return true;
    }

    List<Collider2D> FindCollidersBelow()
    {
        var found = new List<Collider2D>();
        var at = new Vector2(Trigger.Position.X, Trigger.Position.Y);
        if (triggerType == TriggerType.Point)
            Colliders.At(at, found);
        else if (triggerType == TriggerType.Circle)
            Colliders.FindInCircle(at, triggerRadius, found);
        else
        {
            var corner = Vector2.Transform(new(-triggerRange.X, triggerRange.Y), Matrix3x2.CreateRotation(Trigger.Turn * MathF.PI / 180));
            Colliders.FindInBox(Rect.FromCorners(at - Vector2.Abs(corner), at + Vector2.Abs(corner)), found);
        }
        found.RemoveAll(static collider => Math.Abs(collider.Object.Position.Z) > MaxDepth);
        return InputTool.Within(found, dropRayCastMask);
    }
}
