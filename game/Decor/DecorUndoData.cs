using Casolet.Rooms;

namespace Casolet.Decor;

public enum OpType { None, Creat, Move, Rotate }

/// <summary>The last operation on an item, which can be undone.</summary>
/// <param name="Data">The previous places of the item and of all items on top of it. Null for a new item.</param>
public sealed record DecorUndoData(PutItem Item, OpType Type, PlacementSnapshot? Data = null);

/// <summary>Undoes the last operation in a room.</summary>
public sealed class UndoDecorOpDataCommand : Command
{
    protected override void OnExecute()
    {
        var system = this.GetSystem<DecorSystem>();
        if (system.GetDecorUndoData() is not { } last)
            return;
        if (last.Type == OpType.Creat)
        {
            this.SendCommand(new ClearSelectItemCommand(playQ: false));
            last.Item.Remove(ItemChangeCause.Undo);
            return;
        }
        var picture = system.Find(last.Item)!;
        if (!system.IsSelectItem(picture))
            this.SendCommand(new ClearSelectItemCommand(playQ: false));
        picture.SetPlaceDisplay(null);
        last.Item.Restore(last.Data!, last.Type == OpType.Move ? ItemChangeType.Moved : ItemChangeType.Rotated);
        system.Select(last.Item);
    }
}
