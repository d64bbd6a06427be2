using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Raises events when a UI object is touched. Positions are in pixels of the game screen, from its lower left corner.</summary>
public sealed class GlasspaneEventDelegate : Component, IPointerDown, IPointerUp, IPointerClick, IPointerDrag
{
    const double DoubleClickTime = .3;

    double lastClickTime = double.NegativeInfinity;

    public delegate void EventParams(GlasspaneEventDelegate sender);

    public event EventParams? OnTouchBegin, OnTouchEnd, OnMoving, OnDoubleTouch, OnSingleClick;

    public Vector2 PixelTouchBeginPos { get; private set; }
    public Vector2 PixelLastTouchPos { get; private set; }

    /// <summary>Movement of the pointer in the last frame, in pixels.</summary>
    public Vector2 PixelOffsetPos { get; private set; }

    /// <summary>How far the pointer has moved since it was pressed, in pixels.</summary>
    public Vector2 PixelTotalOffsetPos { get; private set; }

    public void OnPress(bool isPressed)
    {
        if (isPressed)
        {
            PixelTouchBeginPos = PixelLastTouchPos = Input.MousePosition;
            OnTouchBegin?.Invoke(this);
        }
        else
        {
            Follow();
            OnTouchEnd?.Invoke(this);
        }
    }

    public void OnDrag(Vector2 delta)
    {
        Follow();
        OnMoving?.Invoke(this);
    }

    public void OnClick() => OnSingleClick?.Invoke(this);

    public void OnDoubleClick() => OnDoubleTouch?.Invoke(this);

    public void RemoveEventFocus() { }

    void IPointerDown.OnPointerDown(PointerEvent e) => OnPress(true);

    void IPointerUp.OnPointerUp(PointerEvent e) => OnPress(false);

    void IPointerDrag.OnDrag(PointerEvent e) => OnDrag(e.Delta);

    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        OnClick();
        var isSecond = Clock.UnscaledTime - lastClickTime < DoubleClickTime;
        lastClickTime = isSecond ? double.NegativeInfinity : Clock.UnscaledTime;
        if (isSecond)
            OnDoubleClick();
    }

    void Follow()
    {
        PixelOffsetPos = Input.TouchCount > 0 ? Input.GetTouch(0).Delta : Vector2.Zero;
        PixelLastTouchPos = Input.MousePosition;
        PixelTotalOffsetPos = PixelLastTouchPos - PixelTouchBeginPos;
    }
}
