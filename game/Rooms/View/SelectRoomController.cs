using Casolet.State;

namespace Casolet.Rooms;

/// <summary>Raised when the player taps a room, except on pages where the player decorates.</summary>
public readonly record struct RoomTappedEvent(string RoomKey);

/// <summary>A tappable area of a room. A tap selects the room, except on pages where the player decorates.</summary>
public sealed class SelectRoomController : Component, IModelAndSystemUser
{
    string _roomKey = "";

    public void SetRoomKey(string key) => _roomKey = key;

    public void OnSelectRoom()
    {
        if (!this.GetSystem<GameSystem>().Page.IsForDecorating)
            this.SendEvent(new RoomTappedEvent(_roomKey));
    }
}
