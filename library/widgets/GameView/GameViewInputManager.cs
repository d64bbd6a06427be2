using System.Numerics;

namespace Casolet.Widgets;

/// <summary>A touch in the game world, from press to release. Positions are in world coordinates.</summary>
public sealed class TouchEvent
{
    public Vector3 pressPosition, position;

    /// <summary>How far the touch has moved since the previous frame, in world coordinates.</summary>
    public Vector3 delta;

    public StageObject? pressObject, pointerOnObject;
}

/// <summary>
/// Sends touches to objects with colliders, as messages OnDown, OnMove, OnClick and OnUp. OnClickNone is a click that hits no object.
/// Nothing is sent while more than one finger touches the screen.
/// </summary>
public sealed class GameViewInputManager : UpdatableComponent
{
    TouchEvent? m_event;
    bool m_isTouchDown;
    double m_touchTimeDelta;

    public bool isCheckOnGlasspane { get; set; } = true;

    /// <summary>Bit mask of the view layers whose objects can be touched.</summary>
    public uint layerMask { get; set; } = uint.MaxValue;

    public Camera? raycastCamera { get; set; }

    /// <summary>If set, this object is notified of all touches, instead of the objects that are touched.</summary>
    public StageObject? messageReceiver { get; set; }

    /// <summary>Maximum duration of a click, in seconds.</summary>
    public float clickDelta { get; set; } = .5f;

    protected override void Start() => raycastCamera ??= Camera.Main;

    protected override void Update()
    {
        if (Input.TouchCount != 1 || isCheckOnGlasspane && InputTool.CheckMouseOnUI())
            return;
        if (Input.WasPressedThisFrame)
        {
            m_isTouchDown = true;
            Press();
        }
        else if (!m_isTouchDown)
            return;
        else if (Input.WasReleasedThisFrame)
        {
            m_isTouchDown = false;
            Release();
        }
        if (m_isTouchDown && Input.IsPressed)
            Move();
    }

    void Press()
    {
        m_touchTimeDelta = Clock.UnscaledTime;
        var at = GetPointerPosition();
        m_event = new() { pressPosition = at, position = at, pressObject = FindObjectAt(at) };
        m_event.pointerOnObject = m_event.pressObject;
        if (m_event.pressObject != null)
            Send("OnDown");
    }

    void Release()
    {
        m_event!.position = GetPointerPosition();
        m_event.pointerOnObject = FindObjectAt(m_event.pressPosition);
        var isShort = Clock.UnscaledTime - m_touchTimeDelta < clickDelta;
        if (isShort && m_event.pressObject == m_event.pointerOnObject)
            Send(m_event.pressObject == null ? "OnClickNone" : "OnClick");
        Send("OnUp");
        m_event = null;
    }

    void Move()
    {
        var at = GetPointerPosition();
        (m_event!.delta, m_event.position, m_event.pointerOnObject) = (at - m_event.position, at, FindObjectAt(at));
        Send("OnMove");
    }

    Vector3 GetPointerPosition() => raycastCamera?.ScreenToWorld(Input.MousePosition) ?? default;

    StageObject? FindObjectAt(Vector3 point) => InputTool.FindCollidersAt(point, layerMask).FirstOrDefault()?.Object;

    void Send(string message)
    {
        if (messageReceiver.Exists())
        {
            messageReceiver.SendMessage(message, m_event);
            return;
        }
        var (under, pressed) = (m_event!.pointerOnObject, m_event.pressObject);
        under?.SendMessage(message, m_event);
        if (pressed != under)
            pressed?.SendMessage(message, m_event);
    }
}
