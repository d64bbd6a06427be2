using System.Numerics;

namespace Casolet.Engine;

/// <summary>One gesture of a finger or the mouse, from the press on; handlers may keep it.</summary>
public sealed class PointerEvent
{
    public int PointerId { get; init; }

    /// <summary>In the game's screen, from its lower left corner.</summary>
    public Vector2 Position { get; set; }

    /// <summary>The way since the last event.</summary>
    public Vector2 Delta { get; set; }

    public Vector2 PressPosition { get; init; }

    public float PressTime { get; init; }

    /// <summary>What was hit in front, before the event went up to a handler.</summary>
    public StageObject? Hit { get; internal set; }

    /// <summary>The object that took the press.</summary>
    public StageObject? Pressed { get; internal set; }

    /// <summary>The object that handles the drag.</summary>
    public StageObject? Dragged { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>Goes along, and is dropped where the gesture ends: whoever moves it says so. A drag that pushes the view carries nothing.</summary>
    public StageObject? Carried { get; set; }

    /// <summary>The press ended without a click: something else took the gesture.</summary>
    public bool IsCancelled { get; internal set; }

    public Vector2 Scroll { get; init; }
}

/// <summary>Something at a screen point.</summary>
/// <param name="IsUi">Interface, not a collider of the world.</param>
public readonly record struct PointerHit(StageObject Object, bool IsUi);

/// <summary>Finds what lies at a point of the screen, front-most first.</summary>
public interface IHitSource
{
    void Collect(Vector2 screenPoint, List<PointerHit> hits);
}

public interface IPointerDown { void OnPointerDown(PointerEvent e); }

public interface IPointerUp { void OnPointerUp(PointerEvent e); }

public interface IPointerClick
{
    /// <summary>To the next of its kind, which comes below the pointer: two quick clicks lead two steps on.</summary>
    bool LeadsOn => false;

    void OnPointerClick(PointerEvent e);
}

public interface IPointerEnter { void OnPointerEnter(PointerEvent e); }

public interface IPointerExit { void OnPointerExit(PointerEvent e); }

public interface IPointerScroll { void OnScroll(PointerEvent e); }

/// <summary>Takes drags, as long as somebody listens to them.</summary>
public interface IPointerDrag
{
    bool WantsDrags => true;

    /// <summary>It still moves by itself: a press means to stop it, and nothing that lies on it.</summary>
    bool IsGliding => false;

    /// <summary>At the press, before anybody knows whether it becomes a drag.</summary>
    void OnPotentialDrag(PointerEvent e) { }

    void OnBeginDrag(PointerEvent e) { }

    void OnDrag(PointerEvent e);

    void OnEndDrag(PointerEvent e) { }
}
