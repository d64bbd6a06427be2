using System.Numerics;
using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Catalogue;

/// <summary>
/// Tells taps from drags on something that lies in a list. A finger that went further than the reach has scrolled, also if it
/// came back. Whoever clicks twice, as one opens a file, has tapped once.
/// </summary>
sealed class Taps
{
    /// <summary>Seconds. Whoever sets chairs round a table taps every third of one.</summary>
    public const double DoubleClickTime = .25;

    readonly float reach;
    readonly double doubleClickTime;
    readonly Action tapped;
    readonly Action? pressed;
    readonly EventTriggerListener.VoidDelegate down, dragging, click;
    Vector2 began;
    bool isDrag;
    double lastTap = double.NegativeInfinity;

    /// <param name="pressed">Called when a tap may be on its way.</param>
    public Taps(float reach, Action tapped, Action? pressed = null, double doubleClickTime = DoubleClickTime)
    {
        (this.reach, this.tapped, this.pressed, this.doubleClickTime) = (reach, tapped, pressed, doubleClickTime);
        (down, dragging, click) = (OnDown, OnDragging, OnClick);
    }

    /// <summary>Who binds again shows another thing: two clicks are two taps then.</summary>
    public void Bind(EventTriggerListener listener)
    {
        Unbind(listener);
        lastTap = double.NegativeInfinity;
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

    void OnDragging(StageObject thing, PointerEvent e) => isDrag |= Vector2.Distance(began, e.Position) > reach;

    void OnClick(StageObject thing, PointerEvent e)
    {
        if (!isDrag && Clock.UnscaledTime - lastTap >= doubleClickTime)
        {
            lastTap = Clock.UnscaledTime;
            tapped();
        }
        isDrag = false;
    }
}
