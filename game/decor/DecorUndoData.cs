using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.Decor;

public enum OpType { None, Creat, Move, Rotate }

/// <summary>The last thing that was done to an item.</summary>
/// <param name="Data">Where the item and all on it were before; nowhere for a new one.</param>
public sealed record DecorUndoData(BasePutItemController Item, OpType Type, Arrangement? Data = null);

/// <summary>Takes the last operation back.</summary>
public sealed class UndoDecorOpDataCommand : PlaceItemCommand
{
    protected override void OnExecute()
    {
        if (System.GetDecorUndoData() is not { } last || !last.Item.Exists())
            return;
        if (last.Type == OpType.Creat)
        {
            this.SendCommand(new ClearSelectItemCommand(playQ: false));
            this.SendCommand(new DeletePutItemCommand(last.Item));
            System.ClearDestroyItem();
            return;
        }
        this.SendCommand(new SetItemMovingStateCommand(last.Item));
        var (before, seen) = (last.Data!, last.Item.PicturePosition);
        if (IsFree(last.Item, before.Own))
        {
            before.ArrangeTop();
            Settle(last.Item, before.Own);
        }
        else
            System.PutBack(last.Item);
        last.Item.GlideFrom(seen);
    }

    static bool IsFree(BasePutItemController item, in PutItemData place) =>
        place.ParentItem?.CheckPutItemOnSelf(place) ?? item.Room.GridOf(place.NowState).CheckIsCanPutItem(place);
}
