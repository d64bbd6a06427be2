using System.Numerics;
using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Catalogue;

/// <summary>
/// Detects taps on cells and buttons, and ignores drags that scroll the list. Once the pointer has moved too far, the gesture is a drag, even if the
/// pointer returns. A double click counts as one tap.
/// </summary>
sealed class Taps
{
    /// <summary>
    /// How long further clicks are ignored after a tap, in seconds. Must be short, because players place items with up to three taps per second.
    /// </summary>
    public const double DoubleClickTime = .25;

    readonly float dragThreshold;
    readonly double doubleClickTime;
    readonly Action tapped;
    readonly Action? pressed;
    readonly Func<ScrollView?>? getList;
    readonly EventTriggerListener.PointerEventHandler down, dragging, click;
    Vector2 began;
    bool isDrag;
    double lastTapTime = double.NegativeInfinity;

    /// <param name="pressed">Called when the pointer is pressed. The press can still turn out to be a drag.</param>
    /// <param name="getList">Returns the list that contains the object. If the pointer scrolls this list, the press isn't a tap.</param>
    public Taps(
        float dragThreshold, Action tapped, Action? pressed = null, double doubleClickTime = DoubleClickTime, Func<ScrollView?>? getList = null)
    {
        (this.dragThreshold, this.tapped, this.pressed, this.doubleClickTime) = (dragThreshold, tapped, pressed, doubleClickTime);
        this.getList = getList;
        (down, dragging, click) = (OnDown, OnDragging, OnClick);
    }

    /// <summary>
    /// Registers the event handlers. Call this again when the cell shows another item, so that a quick click on it isn't ignored as a double click.
    /// </summary>
    public void Bind(EventTriggerListener listener)
    {
        Unbind(listener);
        lastTapTime = double.NegativeInfinity;
        listener.OnDown += down;
        listener.OnDragging += dragging;
        listener.OnClick += click;
    }

    public void Unbind(EventTriggerListener listener)
    {
        listener.OnDown -= down;
        listener.OnDragging -= dragging;
        listener.OnClick -= click;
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
