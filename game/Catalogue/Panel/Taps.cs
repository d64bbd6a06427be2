using System.Numerics;
using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Catalogue;

/// <summary>
/// Detects taps on cells and buttons, and ignores drags that scroll the list. Once the pointer has moved too far, the gesture is a drag, even if the
/// pointer returns. A double click counts as one tap.
/// </summary>
/// <param name="pressed">Called when the pointer is pressed. The press can still turn out to be a drag.</param>
/// <param name="getList">Returns the list that the drag scrolls. A drag that has scrolled it isn't a tap, even below the threshold.</param>
sealed class Taps(
    float dragThreshold, Action tapped, Action? pressed = null, double doubleClickTime = Taps.DoubleClickTime, Func<ScrollView?>? getList = null)
{
    /// <summary>
    /// How long further clicks are ignored after a tap, in seconds. Must be short, because players place items with up to three taps per second.
    /// </summary>
    public const double DoubleClickTime = .25;

    Vector2 began;
    bool isDrag;
    double lastTapTime = double.NegativeInfinity;

    /// <summary>
    /// Registers the event handlers. Call this again when the cell shows another item, so that a quick click on it isn't ignored as a double click.
    /// </summary>
    public void Bind(EventTriggerListener listener)
    {
        Unbind(listener);
        lastTapTime = double.NegativeInfinity;
        listener.OnDown += OnDown;
        listener.OnDragging += OnDragging;
        listener.OnClick += OnClick;
    }

    public void Unbind(EventTriggerListener listener)
    {
        listener.OnDown -= OnDown;
        listener.OnDragging -= OnDragging;
        listener.OnClick -= OnClick;
    }

    void OnDown(StageObject thing, PointerEvent e)
    {
        began = e.Position;
        isDrag = false;
        pressed?.Invoke();
    }

    void OnDragging(StageObject thing, PointerEvent e) => isDrag |= Vector2.Distance(began, e.Position) > dragThreshold
        || getList?.Invoke() is { IsDragging: true, Vertical: true } && Math.Abs(e.Position.Y - began.Y) > Pointer.DragThreshold;

    void OnClick(StageObject thing, PointerEvent e)
    {
        if (!isDrag && Clock.UnscaledTime - lastTapTime >= doubleClickTime)
        {
            lastTapTime = Clock.UnscaledTime;
            tapped();
        }
        isDrag = false;
    }
}
