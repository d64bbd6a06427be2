using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>Lets a tap choose a room. Two fingers never do, nor does a pan or a tap on a button.</summary>
public sealed class InputMultiTouchSystem : AbstractSystem
{
    readonly List<PointerHit> hits = [];
    Vector2 pressedAt;

    public void Update()
    {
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
