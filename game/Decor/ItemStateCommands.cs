using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>Lifts an item, so that the player can drag it. Everything on top of it moves along.</summary>
public sealed class SetItemMovingStateCommand(BasePutItemController item) : Command
{
    protected override void OnExecute() => item.Item.Lift();
}

public sealed class SetNowSelectItemCommand(BasePutItemController item) : Command
{
    protected override void OnExecute() => this.GetSystem<DecorSystem>().SetNowSelectItem(item);
}

/// <summary>Moves a character to a cell of the floor, if there is room.</summary>
public sealed class PutDownNpcItemCommand(BasePutItemController item, Vector2Int putPos) : Command
{
    protected override void OnExecute()
    {
        var (somebody, stood) = (item.Item, item.Item.IsPlaced);
        // Free the character's own cells first. Otherwise they would count as occupied.
        somebody.Lift();
        if (somebody.Room.FloorCellManager.TryPutDownItem(somebody, putPos) is { CanPut: true } place)
            somebody.Put(place, ItemChangeCause.Walking);
        else if (stood)
            somebody.ReturnToLastPlace();
    }
}
