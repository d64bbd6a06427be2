using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>Takes a thing off its place and into the hand. What stands on it stays there and comes along.</summary>
public sealed class SetItemMovingStateCommand(BasePutItemController item) : Command
{
    protected override void OnExecute()
    {
        item.StopGliding();
        item.Item.Lift();
    }
}

public sealed class SetNowSelectItemCommand(BasePutItemController item) : Command
{
    protected override void OnExecute() => this.GetSystem<DecorSystem>().SetNowSelectItem(item);
}

/// <summary>A character arrives at a cell of the floor, if there is room.</summary>
public sealed class PutDownNpcItemCommand(BasePutItemController item, Vector2Int putPos) : Command
{
    protected override void OnExecute()
    {
        var (somebody, stood) = (item.Item, item.Item.Stands);
        // Nobody is in their own way.
        somebody.Lift();
        if (somebody.Room.FloorCellManager.TryPutDownItem(somebody, putPos) is { CanPut: true } place)
            somebody.Put(place, Cause.Walking);
        else if (stood)
            somebody.GoHome();
    }
}
