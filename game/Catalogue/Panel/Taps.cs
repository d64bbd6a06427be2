using Casolet.Base;

namespace Casolet.Catalogue;

/// <summary>
/// Detects taps on cells and buttons, and ignores drags that scroll the list. Once the pointer has moved too far, the gesture is a drag, even if the
/// pointer returns.
/// </summary>
/// <param name="pressed">Called when the pointer is pressed. The press can still turn out to be a drag.</param>
sealed class Taps(float dragThreshold, Action tapped, Action? pressed = null)
{
    Vector2 began;
    bool isDrag;

    /// <summary>Registers the event handlers. Does nothing if they are already registered.</summary>
    public void Bind(EventTriggerListener listener)
    {
        Unbind(listener);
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

    void OnDragging(StageObject thing, PointerEvent e) => isDrag |= Vector2.Distance(began, e.Position) > dragThreshold;

    void OnClick(StageObject thing, PointerEvent e)
    {
        if (!isDrag)
            tapped();
        isDrag = false;
    }
}
