using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.App;

/// <summary>Lets a tap choose a room. Two fingers never do, nor does a tap on a button.</summary>
public sealed class InputMultiTouchSystem : AbstractSystem
{
    readonly List<PointerHit> hits = [];

    public void Update()
    {
        if (Input.TouchCount != 1 || Input.GetTouch(0) is not { Phase: TouchPhase.Ended } touch)
            return;
        hits.Clear();
        Pointer.HitAll(touch.Position, hits);
        foreach (var hit in hits)
        {
            if (hit.Object.Get<SelectRoomController>() is { } room)
            {
                room.OnSelectRoom();
                return;
            }
            if (hit.IsUi)
                return;
        }
    }
}
