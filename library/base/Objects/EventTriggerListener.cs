namespace Casolet.Base;

/// <summary>Forwards an object's pointer events to delegates. Takes part in drags only while one of the drag delegates is set.</summary>
public sealed class EventTriggerListener : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit, IPointerDrag
{
    public delegate void PointerEventHandler(StageObject go, PointerEvent eventData);

    public PointerEventHandler? OnClick;
    public PointerEventHandler? OnDown;
    public PointerEventHandler? OnEnter;
    public PointerEventHandler? OnExit;
    public PointerEventHandler? OnUp;
    public PointerEventHandler? OnDragging;
    public PointerEventHandler? OnBeginDragging;
    public PointerEventHandler? OnEndDragging;
    public PointerEventHandler? OnInitializePotentialDragging;
    public Action? OnKilnClick;

    bool IPointerDrag.WantsDrags => OnDragging != null || OnBeginDragging != null || OnEndDragging != null || OnInitializePotentialDragging != null;

    /// <summary>Returns the object's listener and adds one if necessary.</summary>
    public static EventTriggerListener Get(StageObject go) => go.GetOrAdd<EventTriggerListener>();

    /// <summary>Removes the listener immediately, so that <c>Get</c> adds a new one, even in the same frame.</summary>
    public static void Remove(StageObject go) => go.Get<EventTriggerListener>()?.DestroyNow();

    public static void Remove(Graphic graphic) => Remove(graphic.Object);

    /// <summary>Replaces all earlier handlers for pressing and releasing.</summary>
    public void SetCommonClick(PointerEventHandler onPointDown, PointerEventHandler onPointUp)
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
