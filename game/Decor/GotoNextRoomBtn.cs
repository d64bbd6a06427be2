using Casolet.Rooms;

namespace Casolet.Decor;

public enum NextRoomType { Pre, Next, Right, Left }

/// <summary>An arrow that leads to a neighbouring room.</summary>
public sealed class GotoNextRoomBtn : Component, IModelAndSystemUser, IPointerClick
{
    public Room room = null!;
    public NextRoomType nextRoomType;

    public bool AllowsRapidClicks => true;

    public void OnPointerClick(PointerEvent e)
    {
        SoundManager.ExecuteEvent("SFX_Common_UI_Button");
        var next = nextRoomType switch
        {
            NextRoomType.Pre => room.RoomAtFrontLeft,
            NextRoomType.Next => room.RoomAtBackRight,
            NextRoomType.Right => room.RoomAtBackLeft,
            _ => room.RoomAtFrontRight,
        };
        this.SendCommand(new ChangeRoomCommand(next!.GetRoomKey(), canMove: true));
        this.SendCommand(new SendDecorsBvCommand(DecorAction.SwitchRoom));
    }
}
