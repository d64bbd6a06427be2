using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Decor;

/// <param name="canMove">Whether the camera moves to the room.</param>
public sealed class ChangeRoomCommand(string nextRoomKey, bool canMove) : Command
{
    protected override void OnExecute()
    {
        this.SendCommand(new ClearSelectItemCommand(playQ: true));
        var system = this.GetSystem<DecorSystem>();
        if (!system.ChangeSelectRoom(nextRoomKey) || !canMove)
            return;
        if (system.GetNowSelectRoom().cameraMovePos is { } there)
            this.SendEvent(new CameraMoveEvent(there.Position, false, CameraMoveType.None));
        this.SendEvent<ItemChangeEvent>();
        system.ClearDecorUndoData();
    }
}

/// <summary>Unlocks a room permanently.</summary>
public sealed class UnlockRoomCommand(string roomKey) : Command
{
    protected override void OnExecute()
    {
        var progress = this.GetModel<GameModel>();
        (progress.UnlockedRoomKey ??= []).Add(roomKey);
        progress.Save();
        this.GetModel<DecorModel>().UnlockRoom(roomKey);
        this.GetSystem<DecorSystem>().UnlockRoom(roomKey);
        this.SendEvent(new UnlockRoomEvent(roomKey));
    }
}
