using Casolet.Engine;
using Casolet.State;

namespace Casolet.Rooms;

/// <summary>A room was tapped where rooms can be chosen.</summary>
public readonly record struct RoomTappedEvent(string RoomKey);

/// <summary>Lies on what stands for a room where rooms can be chosen.</summary>
public sealed class SelectRoomController : Component, IArchitectureMember
{
    string _roomKey = "";

    public void SetRoomKey(string key) => _roomKey = key;

    public void OnSelectRoom()
    {
        if (!this.GetSystem<GameSystem>().Page.IsForDecorating)
            this.SendEvent(new RoomTappedEvent(_roomKey));
    }
}
