using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>Lets a tap choose a room. Two fingers never do, nor does a pan or a tap on a button.</summary>
public sealed class InputMultiTouchSystem : AbstractSystem
{
    static readonly Vector2 nowhere = new(float.PositiveInfinity);

    readonly List<PointerHit> hits = [];
    Vector2 pressedAt;

    public void Update()
    {
        // Nor does the one that is left of them.
        if (Input.TouchCount > 1)
            pressedAt = nowhere;
        if (Input.TouchCount != 1)
            return;
        var touch = Input.GetTouch(0);
        if (touch.Phase == TouchPhase.Began)
            pressedAt = touch.Position;
        if (touch.Phase != TouchPhase.Ended || Vector2.Distance(pressedAt, touch.Position) >= Pointer.DragThreshold || !Pointer.IsOn)
            return;
        hits.Clear();
        Pointer.HitAll(touch.Position, hits);
        // What lies in front of the room has the tap to itself.
        if (hits.Count > 0)
            hits[0].Object.Get<SelectRoomController>()?.OnSelectRoom();
    }
}
