using Casolet.Engine;

namespace Casolet.Base;

/// <summary>Gives an object's pointer events to plain handlers. It takes drags only while somebody listens to them.</summary>
public sealed class EventTriggerListener : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit, IPointerDrag
{
    public delegate void VoidDelegate(StageObject go, PointerEvent eventData);

    public VoidDelegate? OnClick;
    public VoidDelegate? OnDown;
    public VoidDelegate? OnEnter;
    public VoidDelegate? OnExit;
    public VoidDelegate? OnUp;
    public VoidDelegate? OnDragging;
    public VoidDelegate? OnBeginDragging;
    public VoidDelegate? OnEndDragging;
    public VoidDelegate? OnInitializePotentialDragging;
    public Action? OnKilnClick;

    bool IPointerDrag.WantsDrags => OnDragging != null || OnBeginDragging != null || OnEndDragging != null || OnInitializePotentialDragging != null;

    /// <summary>The object's listener, added when it has none.</summary>
    public static EventTriggerListener Get(StageObject go) => go.GetOrAdd<EventTriggerListener>();

    /// <summary>At once: whoever binds the object again in this frame gets a new one.</summary>
    public static void Remove(StageObject go) => go.Get<EventTriggerListener>()?.DestroyNow();

    public static void Remove(Graphic graphic) => Remove(graphic.Object);

    /// <summary>In place of all earlier handlers of both.</summary>
    public void SetCommonClick(VoidDelegate onPointDown, VoidDelegate onPointUp)
    {
        OnDown = onPointDown;
        OnUp = onPointUp;
    }

    public void OnPointerClick(PointerEvent e)
    {
        OnClick?.Invoke(Object, e);
        OnKilnClick?.Invoke();
    }

    public void OnPointerDown(PointerEvent e) => OnDown?.Invoke(Object, e);
    public void OnPointerUp(PointerEvent e) => OnUp?.Invoke(Object, e);
    public void OnPointerEnter(PointerEvent e) => OnEnter?.Invoke(Object, e);
    public void OnPointerExit(PointerEvent e) => OnExit?.Invoke(Object, e);
    public void OnPotentialDrag(PointerEvent e) => OnInitializePotentialDragging?.Invoke(Object, e);
    public void OnBeginDrag(PointerEvent e) => OnBeginDragging?.Invoke(Object, e);
    public void OnDrag(PointerEvent e) => OnDragging?.Invoke(Object, e);
    public void OnEndDrag(PointerEvent e) => OnEndDragging?.Invoke(Object, e);
}
