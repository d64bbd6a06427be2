using Casolet.Engine;
using Casolet.State;

namespace Casolet.Rooms;

/// <summary>Keeps whether a thing is switched on. In somebody else's home nothing is written.</summary>
public sealed class SaveItemAniStateCommand(int nowState, BasePutItemController item) : Command
{
    protected override void OnExecute()
    {
        item.ItemCreatData.AnimationState = nowState;
        var rooms = this.GetModel<DecorModel>();
        if (rooms.Change(item.Item.Room.Record))
            rooms.SaveChanged();
    }
}
