using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.Decor;

public enum OpType { None, Creat, Move, Rotate }

/// <summary>The last thing that was done to an item.</summary>
/// <param name="Data">Where the item and all on it stood before; nowhere for a new one.</param>
public sealed record DecorUndoData(PutItem Item, OpType Type, Arrangement? Data = null);

/// <summary>Takes the last operation back.</summary>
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
            last.Item.Remove(Cause.Undo);
            return;
        }
        var picture = system.Find(last.Item)!;
        // What was selected may stand on it, and wouldn't step back by itself.
        if (!system.IsSelectItem(picture))
            this.SendCommand(new ClearSelectItemCommand(playQ: false));
        picture.StopGliding();
        picture.SetPlaceDisplay(null);
        var seen = picture.PicturePosition;
        var buttons = last.Type == OpType.Rotate && system.IsSelectItem(picture) ? (picture as SpriteRendererPutItemController)?.Buttons : null;
        var turn = buttons?.rotateBtn.Position ?? default;
        last.Item.Restore(last.Data!, last.Type == OpType.Move ? Deed.Moved : Deed.Turned);
        picture.GlideFrom(seen);
        system.Select(last.Item);
        buttons?.KeepTurn(turn);
    }
}
