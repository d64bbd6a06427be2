using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.Decor;

// Between these two a thing holds no cells. What stands on it stays there and comes along.

/// <summary>Lifts a thing off its cells, or off what carries it.</summary>
public sealed class SetItemMovingStateCommand(BasePutItemController item) : Command
{
    protected override void OnExecute()
    {
        item.StopGliding();
        item.LiftedFrom = new Arrangement(item);
        if (!item.isInInvalidPos)
        {
            item.LastGoodPlace = item.LiftedFrom;
            Free(item.GetPutItemData());
        }
        item.Parent = null;
        item.Object.SetParent(item.Room.itemRoot);
    }

    void Free(in PutItemData place)
    {
        if (place.ParentItem == null)
            item.Room.SetCellStateData(item, false);
        else if (item.NowSelectData is { } seat)
            (seat.IsUsed, item.NowSelectData) = (false, null);
        else
            place.ParentItem.SetTopUsed(place, false);
    }
}

/// <summary>Puts a thing into its place, whether it fits there or not: the sender has asked.</summary>
public sealed class SetPutItemStateCommand(BasePutItemController item, PutItemData newData) : Command
{
    protected override void OnExecute()
    {
        item.Parent = newData.ParentItem;
        item.Object.SetParent(newData.ParentItem?.scaleRoot ?? item.Room.itemRoot);
        item.RefreshContainer(newData.NowState);
        item.SetDegree(newData.Degree);
        (newData.Length, newData.Wide, newData.CanPut) = (item.GetLength(), item.GetWidth(), true);
        item.SetPutItemData(newData);
        if (newData.NowState == NowState.OnCarpet)
            item.z = -1;
        item.SetItemPos();
        if (newData.ParentItem == null)
            item.Room.SetCellStateData(item, true);
        else
            newData.ParentItem.SetTopUsed(newData, true);
        item.RefreshTop();
        item.RefreshFunBtnPos();
    }
}

/// <summary>Sorts a thing, and what stands on it, among all others of its room.</summary>
public sealed class RefreshItemOrderCommand(BasePutItemController item) : Command
{
    protected override void OnExecute()
    {
        item.RefreshItemIsoOrder();
        this.SendEvent<RefreshFurnitureOrderEvent>();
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
        var floor = item.Room.FloorCellManager;
        var place = floor.TryPutDownItemByLengthAndWide(item, floor.GetCell(putPos));
        if (!place.CanPut)
            return;
        this.SendCommand(new SetPutItemStateCommand(item, place));
        this.SendCommand(new RefreshItemOrderCommand(item));
    }
}
