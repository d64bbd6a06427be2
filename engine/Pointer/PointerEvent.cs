using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// A gesture of a finger or the mouse, from press to release. All events of a gesture pass the same instance. Handlers may store it.
/// </summary>
public sealed class PointerEvent
{
    public int PointerId { get; init; }

    /// <summary>In pixels of the game screen, from its lower left corner.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Movement since the previous event.</summary>
    public Vector2 Delta { get; set; }

    public Vector2 PressPosition { get; init; }

    public float PressTime { get; init; }

    /// <summary>The frontmost object under the pointer. The event may be handled by one of its parents.</summary>
    public StageObject? Hit { get; internal set; }

    /// <summary>The object that receives the press, the release and the click.</summary>
    public StageObject? PressedObject { get; internal set; }

    /// <summary>The object that handles the drag, for example a list that scrolls.</summary>
    public StageObject? Dragged { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>The item that the player is dragging. Set by the drag handler; null if the drag scrolls the view instead.</summary>
    public StageObject? DraggedItem { get; set; }

    /// <summary>Whether the press ended without a click, because a drag took over or the gesture was cancelled.</summary>
    public bool IsCancelled { get; internal set; }

    /// <summary>Whether the pointer was still on the pressed object when the press ended.</summary>
    public bool EndedOnPressedObject { get; internal set; }

    /// <summary>How far the mouse wheel was turned, in notches. Positive values scroll up or to the right.</summary>
    public Vector2 Scroll { get; init; }
}

/// <summary>An object at a point of the screen.</summary>
/// <param name="IsUi">True for UI, false for a collider in the world.</param>
public readonly record struct PointerHit(StageObject Object, bool IsUi);

/// <summary>Finds the objects at a point of the screen, from front to back.</summary>
public interface IPointerHitSource
{
    void Collect(Vector2 screenPoint, List<PointerHit> hits);
}

public interface IPointerDown { void OnPointerDown(PointerEvent e); }

public interface IPointerUp { void OnPointerUp(PointerEvent e); }

public interface IPointerClick
{
    /// <summary>Whether this object accepts a click shortly after a click on another object. Both must return true.</summary>
    bool AllowsRapidClicks => false;

    void OnPointerClick(PointerEvent e);
}

public interface IPointerEnter { void OnPointerEnter(PointerEvent e); }

public interface IPointerExit { void OnPointerExit(PointerEvent e); }

public interface IPointerScroll { void OnScroll(PointerEvent e); }

/// <summary>Receives drags while <see cref="WantsDrags"/> is true.</summary>
public interface IPointerDrag
{
    bool WantsDrags => true;

    /// <summary>How far the pointer must move before a press on this object becomes a drag, in pixels of the game screen.</summary>
    float DragThreshold => Pointer.DragThreshold;

    /// <summary>Whether the object is still moving after a drag, like a list with inertia. A press then only stops the movement.</summary>
    bool IsGliding => false;

    /// <summary>Called when the pointer is pressed, even if no drag follows.</summary>
    void OnPotentialDrag(PointerEvent e) { }

    void OnBeginDrag(PointerEvent e) { }

    void OnDrag(PointerEvent e);

    void OnEndDrag(PointerEvent e) { }
}
