using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>Raised when the player has moved an item. Ends the tutorial about moving items if it is still running.</summary>
public readonly record struct AheadFinishDecorsGuideThree;

/// <summary>Places an item that the player has dropped.</summary>
/// <param name="mousePos">Where the item was dropped, in world coordinates.</param>
public sealed class PutDownItemCommand(BasePutItemController item, Vector2 mousePos) : Command
{
    protected override void OnExecute()
    {
        var thing = item.Item;
        var place = thing.Room.GetDropPlace(thing, mousePos);
        if (!place.CanPut)
        {
            this.SendCommand(new PutBackItemCommand(item));
            return;
        }
        var before = thing.Home;
        thing.Put(place);
        var system = this.GetSystem<DecorSystem>();
        system.SetNowSelectItem(item);
        // Putting a pet on a seat or into its basket can't be undone. After a drop at the old place, the previous operation can still be undone.
        if (!thing.IsSeated && thing.Place != before?.Own)
            system.SetDecorUndoData(new(thing, OpType.Move, before));
        this.SendEvent<AheadFinishDecorsGuideThree>();
    }
}

/// <summary>Moves a lifted item back to its previous place.</summary>
public sealed class PutBackItemCommand(BasePutItemController item) : Command
{
    protected override void OnExecute()
    {
        item.SetPlaceDisplay(null);
        // If the item didn't fit after a rotation, this rotation is reverted, too, so nothing is left to undo.
        if (!item.Item.Place.CanPut)
            this.GetSystem<DecorSystem>().ClearDecorUndoData();
        item.Item.ReturnToLastPlace();
        item.OnSelect();
    }
}

/// <summary>
/// Rotates an item by 90 degrees. If the item no longer fits, it stays where it is until the player drops
/// it elsewhere, rotates it again or clears the selection.
/// </summary>
public sealed class RotatePutItemCommand(BasePutItemController item) : Command
{
    protected override void OnExecute()
    {
        item.Item.Lift();
        var (system, before) = (this.GetSystem<DecorSystem>(), item.Item.Home);
        var passengers = item.Item.Children.Count;
        var fits = item.Item.Turn();
        this.LogInformation(fits ? "旋转到了有效位置√" : "旋转到了无效位置×");
        item.SetPlaceDisplay(fits ? null : false);
        if (!fits)
            FurnishingSounds.Play(item.Item);
        system.SetNowSelectItem(item);
        system.SetDecorUndoData(new(item.Item, OpType.Rotate, before));
        // A pet that has left the room can't come back.
        if (item.Item.Children.Count < passengers)
            system.ClearDecorUndoData();
    }
}

/// <summary>Moves an item back to its last valid place if it doesn't fit at its current one.</summary>
public sealed class ResetItemToOriginalPosCommand(BasePutItemController item) : Command
{
    protected override void OnExecute()
    {
        this.LogInformation($"重置对象到原始位置:{item.Object.Name}");
        item.SetPlaceDisplay(null);
        item.Item.ReturnToLastPlace();
        var system = this.GetSystem<DecorSystem>();
        // The player's last change was just reverted, so nothing is left to undo.
        system.ClearDecorUndoData();
        system.NeedPopSureUI = true;
        item.OnNormal();
        item.PlayQScaleEffect();
        FurnishingSounds.Play(item.Item);
    }
}
