namespace Casolet.Rooms;

/// <summary>Selects a room when the player taps it. Ignores drags, gestures with two fingers, and taps on buttons.</summary>
public sealed class InputMultiTouchSystem : AbstractSystem
{
    static readonly Vector2 nowhere = new(float.PositiveInfinity);

    Vector2 pressedAt;

    public void Update()
    {
        // After a gesture with two fingers, also ignore the finger that remains.
        if (Input.TouchCount > 1)
            pressedAt = nowhere;
        if (Input.TouchCount != 1)
            return;
        var touch = Input.GetTouch(0);
        if (touch.Phase == TouchPhase.Began)
            pressedAt = Input.PressPosition;
        if (touch.Phase != TouchPhase.Ended || Vector2.Distance(pressedAt, touch.Position) >= Pointer.DragThreshold || !Pointer.IsOn)
            return;
        var hits = new List<PointerHit>();
        Pointer.CollectHits(touch.Position, hits);
        // If something is in front of the room, it receives the tap instead.
        if (hits.Count > 0)
            hits[0].Object.Get<SelectRoomController>()?.OnSelectRoom();
    }
}
