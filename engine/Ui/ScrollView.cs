using System.Numerics;

namespace Casolet.Engine;

/// <summary>Scrolls content that is larger than its viewport. Other components can forward their drag events to it.</summary>
public class ScrollView : UpdatableComponent, IPointerDrag, IPointerScroll
{
    /// <summary>Below this speed and remaining distance, in canvas units, scrolling counts as finished.</summary>
    const float MinGlidingSpeed = 200, MinGlidingDistance = 20;

    const float Elasticity = 0.1f;

    /// <summary>The fraction of its speed that gliding content keeps after one second.</summary>
    const float SpeedKeptAfterSecond = 0.135f;

    /// <summary>Distance per notch of the mouse wheel, in canvas units.</summary>
    internal const float WheelStep = 250;

    /// <summary>Time constant of the movement after a turn of the mouse wheel.</summary>
    const float WheelSmoothingSeconds = 0.05f;

    /// <summary>Time over which the speed of a drag is averaged, in seconds.</summary>
    const float SpeedSmoothingSeconds = 0.03f;

    Vector2 velocity;
    Vector2 startPosition;
    Vector2 startPointerPosition;
    Vector2 lastDragPosition;
    Vector2 lastContentPosition;
    Vector2 remainingWheelDistance;
    bool isDragging;

    [DataInclude] public StageObject? Content { get; set; }

    /// <summary>The object that defines the visible area. If null, the scroll view's own object does.</summary>
    [DataInclude] public StageObject? Viewport { get; set; }

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    public bool HasInertia { get; set; } = true;

    /// <summary>Speed of the content, in canvas units per second.</summary>
    public Vector2 Velocity { get => velocity; set => (velocity, remainingWheelDistance) = (value, Vector2.Zero); }

    public virtual bool IsGliding =>
        velocity.Length() > MinGlidingSpeed || (remainingWheelDistance + GetBoundsCorrection(remainingWheelDistance)).Length() > MinGlidingDistance;

    public bool IsDragging => isDragging;

    /// <summary>Raised with the new <see cref="NormalizedPosition"/> when the content has moved.</summary>
    public event Action<Vector2>? Scrolled;

    StageObject ViewportOrSelf => Viewport ?? Object;

    /// <summary>Scroll position on each axis: 0 is the left or bottom end, 1 is the right or top end.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (bounds, view) = Bounds();
            return new Vector2(Share(view.X - bounds.X, bounds.Width - view.Width, 0), Share(view.Y - bounds.Y, bounds.Height - view.Height, 1));

            static float Share(float past, float hidden, float fallback) => hidden <= 0.01f ? fallback : Math.Clamp(past / hidden, 0, 1);
        }
        set
        {
            var (bounds, view) = Bounds();
            var hidden = Vector2.Max(bounds.Size - view.Size, Vector2.Zero);
            var move = view.Min - value * hidden - bounds.Min;
            if (!Horizontal)
                move.X = 0;
            if (!Vertical)
                move.Y = 0;
            Velocity = Vector2.Zero;
            Move(Content!.AnchoredPosition + move);
        }
    }

    public virtual void OnPotentialDrag(PointerEvent e) => Velocity = Vector2.Zero;

    public virtual void OnBeginDrag(PointerEvent e)
    {
        if (!IsActiveAndEnabled || Content == null)
            return;
        isDragging = true;
        remainingWheelDistance = Vector2.Zero;
        startPointerPosition = ToLocal(e.Position);
        startPosition = lastDragPosition = lastContentPosition = Content.AnchoredPosition;
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (!isDragging || Content == null)
            return;
        var wanted = Content.AnchoredPosition;
        var pointer = ToLocal(e.Position);
        // If other code has moved the content, continue the drag from the new position.
        startPosition += wanted - lastDragPosition;
        // Only scroll along the enabled axes. Update the start point of the other axes, because they can be enabled during the drag.
        if (Horizontal)
            wanted.X = startPosition.X + pointer.X - startPointerPosition.X;
        else
            (startPosition.X, startPointerPosition.X) = (wanted.X, pointer.X);
        if (Vertical)
            wanted.Y = startPosition.Y + pointer.Y - startPointerPosition.Y;
        else
            (startPosition.Y, startPointerPosition.Y) = (wanted.Y, pointer.Y);
        var beyond = GetBoundsCorrection(wanted - Content.AnchoredPosition);
        var size = ViewportOrSelf.Size;
        // If the content is dragged beyond its end, it follows the pointer with increasing resistance.
        wanted += beyond - new Vector2(Soften(beyond.X, size.X), Soften(beyond.Y, size.Y));
        Move(wanted);
        lastDragPosition = Content.AnchoredPosition;

        static float Soften(float beyond, float size) =>
            size <= 0 ? 0 : (1 - 1 / (Math.Abs(beyond) * 0.55f / size + 1)) * size * Math.Sign(beyond);
    }

    public virtual void OnEndDrag(PointerEvent e) => isDragging = false;

    public virtual void OnScroll(PointerEvent e)
    {
        if (Content == null || isDragging || !Vertical && !Horizontal)
            return;
        velocity = Vector2.Zero;
        // A horizontal list also follows a mouse wheel that only turns vertically.
        var isTurnedSideways = !Vertical && Math.Abs(e.Scroll.Y) > Math.Abs(e.Scroll.X);
        var way = isTurnedSideways ? new Vector2(e.Scroll.Y, 0) : new Vector2(Horizontal ? -e.Scroll.X : 0, Vertical ? -e.Scroll.Y : 0);
        // Before adding the new step, shorten the remaining distance if it leads beyond the end of the content.
        remainingWheelDistance += GetBoundsCorrection(remainingWheelDistance) + WheelStep * way;
    }

    protected internal override void Disabled()
    {
        isDragging = false;
        Velocity = Vector2.Zero;
    }

    protected internal override void LateUpdate()
    {
        if (Content == null)
            return;
        var delta = Clock.UnscaledDelta;
        var at = Content.AnchoredPosition;
        if (isDragging)
        {
            if (HasInertia && delta > 0)
            {
                var speed = Vector2.Lerp((at - lastContentPosition) / delta, velocity, MathF.Exp(-delta / SpeedSmoothingSeconds));
                // Axes that can't be dragged get no speed, even if other code moves the content along them.
                velocity = new Vector2(Horizontal ? speed.X : 0, Vertical ? speed.Y : 0);
            }
            lastContentPosition = at;
            return;
        }
        var beyond = GetBoundsCorrection(remainingWheelDistance);
        if (velocity == Vector2.Zero && remainingWheelDistance == Vector2.Zero && beyond == Vector2.Zero)
            return;
        for (var axis = 0; axis < 2; axis++)
        {
            if (axis == 0 ? !Horizontal : !Vertical)
                velocity[axis] = remainingWheelDistance[axis] = 0;
            else if (remainingWheelDistance[axis] != 0)
            {
                // Don't let the mouse wheel scroll beyond the end of the content, which may have become shorter since the last frame.
                var left = remainingWheelDistance[axis] + beyond[axis];
                remainingWheelDistance[axis] = Math.Abs(left) < 1 ? 0 : left * MathF.Exp(-delta / WheelSmoothingSeconds);
                at[axis] += left - remainingWheelDistance[axis];
            }
            else if (beyond[axis] != 0)
            {
                // The content is beyond its end. Move it back without overshooting.
                var speed = velocity[axis];
                at[axis] = AdvanceSpring(at[axis], at[axis] + beyond[axis], ref speed, delta);
                velocity[axis] = Math.Abs(speed) < 1 ? 0 : speed;
            }
            else
            {
                velocity[axis] *= HasInertia ? MathF.Pow(SpeedKeptAfterSecond, delta) : 0;
                if (Math.Abs(velocity[axis]) < 1)
                    velocity[axis] = 0;
                at[axis] += velocity[axis] * delta;
            }
        }
        Move(at);
    }

    /// <summary>Moves the content and raises <see cref="Scrolled"/>.</summary>
    protected virtual void Move(Vector2 position)
    {
        if (Content!.AnchoredPosition == position)
            return;
        Content.AnchoredPosition = position;
        Scrolled?.Invoke(NormalizedPosition);
    }

    Vector2 ToLocal(Vector2 screenPoint) => ViewportOrSelf.GetInParents<Canvas>()?.ToLocal(ViewportOrSelf, screenPoint) ?? screenPoint;

    /// <summary>Returns the rectangles of the content and the viewport, in local coordinates of the viewport.</summary>
    (Rect Content, Rect View) Bounds()
    {
        if (Content == null)
            return (ViewportOrSelf.Rect, ViewportOrSelf.Rect);
        var rect = Content.Rect;
        var low = ViewportOrSelf.ToLocal(Content.ToWorld(new Vector3(rect.X, rect.Y, 0)));
        var high = ViewportOrSelf.ToLocal(Content.ToWorld(new Vector3(rect.Right, rect.Top, 0)));
        return (Rect.FromCorners(new Vector2(low.X, low.Y), new Vector2(high.X, high.Y)), ViewportOrSelf.Rect);
    }

    /// <summary>Returns how far the content must move back if <paramref name="move"/> scrolls too far.</summary>
    Vector2 GetBoundsCorrection(Vector2 move)
    {
        var (bounds, view) = Bounds();
        var back = Vector2.Zero;
        if (Horizontal)
        {
            if (bounds.Width <= view.Width || bounds.X + move.X > view.X)
                back.X = view.X - bounds.X - move.X;
            else if (bounds.Right + move.X < view.Right)
                back.X = view.Right - bounds.Right - move.X;
        }
        if (Vertical)
        {
            if (bounds.Height <= view.Height || bounds.Top + move.Y < view.Top)
                back.Y = view.Top - bounds.Top - move.Y;
            else if (bounds.Y + move.Y > view.Y)
                back.Y = view.Y - bounds.Y - move.Y;
        }
        // Ignore tiny distances, which are only rounding errors.
        return new Vector2(Math.Abs(back.X) < 0.05f ? 0 : back.X, Math.Abs(back.Y) < 0.05f ? 0 : back.Y);
    }

    static float AdvanceSpring(float from, float to, ref float speed, float delta)
    {
        var stiffness = 2 / Elasticity;
        var decay = MathF.Exp(-stiffness * delta);
        var way = from - to;
        var push = (speed + stiffness * way) * delta;
        speed = (speed - stiffness * push) * decay;
        return to + (way + push) * decay;
    }
}
