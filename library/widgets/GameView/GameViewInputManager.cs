using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>One touch of the world, from its press on.</summary>
public sealed class TouchEvent
{
    public Vector3 pressPosition, position;

    /// <summary>The way since the last move.</summary>
    public Vector3 delta;

    public StageObject? pressObject, pointerOnObject;
}

/// <summary>
/// Tells things with colliders of touches, by the messages OnDown, OnMove, OnClick and OnUp. A short touch of nothing is OnClickNone.
/// What happens while more than one finger touches the screen isn't told.
/// </summary>
public sealed class GameViewInputManager : Stagehand
{
    TouchEvent? m_event;
    bool m_isTouchDown;
    double m_touchTimeDelta;

    public bool isCheckOnGlasspane { get; set; } = true;

    /// <summary>The view layers whose things can be touched.</summary>
    public uint layerMask { get; set; } = uint.MaxValue;

    public Camera? raycastCamera { get; set; }

    /// <summary>Hears all messages instead of those who were touched.</summary>
    public StageObject? messageReceiver { get; set; }

    /// <summary>Seconds within which a touch is a click.</summary>
    public float clickDelta { get; set; } = .5f;

    protected override System.Collections.IEnumerator? Start()
    {
        raycastCamera ??= Camera.Main;
        return null;
    }

    protected override void Update()
    {
        if (Input.TouchCount != 1 || isCheckOnGlasspane && InputTool.CheckMouseOnUI())
            return;
        if (Input.WentDown)
        {
            m_isTouchDown = true;
            Press();
        }
        else if (!m_isTouchDown)
            return;
        else if (Input.WentUp)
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
        var at = WorldPoint();
        m_event = new() { pressPosition = at, position = at, pressObject = ObjectAt(at) };
        m_event.pointerOnObject = m_event.pressObject;
        if (m_event.pressObject != null)
            Send("OnDown");
    }

    void Release()
    {
        m_event!.position = WorldPoint();
        m_event.pointerOnObject = ObjectAt(m_event.pressPosition);
        var isShort = Clock.UnscaledTime - m_touchTimeDelta < clickDelta;
        if (isShort && m_event.pressObject == m_event.pointerOnObject)
            Send(m_event.pressObject == null ? "OnClickNone" : "OnClick");
        Send("OnUp");
        m_event = null;
    }

    void Move()
    {
        var at = WorldPoint();
        (m_event!.delta, m_event.position, m_event.pointerOnObject) = (at - m_event.position, at, ObjectAt(at));
        Send("OnMove");
    }

    Vector3 WorldPoint() => raycastCamera?.ScreenToWorld(Input.MousePosition) ?? default;

    StageObject? ObjectAt(Vector3 point) => InputTool.CollidersAt(point, layerMask).FirstOrDefault()?.Object;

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
