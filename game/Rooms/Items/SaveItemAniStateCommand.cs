using Casolet.State;

namespace Casolet.Rooms;

/// <summary>Saves whether an item is switched on. In another player's home, nothing is saved.</summary>
public sealed class SaveItemAniStateCommand(int nowState, BasePutItemController item) : Command
{
    protected override void OnExecute()
    {
        item.ItemCreatData.AnimationState = nowState;
        var rooms = this.GetModel<DecorModel>();
        if (rooms.Change(item.Item.Room.Record))
            rooms.SaveChangedRooms();
    }
}
