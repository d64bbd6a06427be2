using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>The rooms of the open page. None can be seen yet.</summary>
public sealed class DecorSystem : AbstractSystem
{
    public void ClearLastSceneData() { }
}

/// <summary>Lies on what stands for a room where rooms can be chosen.</summary>
public sealed class SelectRoomController : Component, IArchitectureMember
{
    public string RoomKey { get; private set; } = "";

    public void SetRoomKey(string key) => RoomKey = key;

    public void OnSelectRoom() => this.LogInformation($"{RoomKey} was chosen");
}
