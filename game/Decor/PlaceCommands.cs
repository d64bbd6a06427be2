using System.Numerics;
using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>The player has moved something, and needn't be shown how.</summary>
public readonly record struct AheadFinishDecorsGuideThree;

/// <summary>The finger let go of a lifted thing.</summary>
/// <param name="mousePos">Where it is dropped, in the world.</param>
public sealed class PutDownItemCommand(BasePutItemController item, Vector2 mousePos) : Command
{
    protected override void OnExecute()
    {
        var (thing, seen) = (item.Item, item.PicturePosition);
        var place = thing.Room.PlaceAt(thing, mousePos);
        if (!place.CanPut)
        {
            this.SendCommand(new PutBackItemCommand(item));
            return;
        }
        var before = thing.Home;
        thing.Put(place);
        if (item is SkeletonPutItemController somebody && thing.Parent is { } seat)
            this.SendCommand(new CharacterCollider2DRefreshCommand(somebody.CharacterName, seat.Record.BelongTab ?? ""));
        item.GlideFrom(seen);
        var system = this.GetSystem<DecorSystem>();
        system.SetNowSelectItem(item);
        system.SetDecorUndoData(new(thing, OpType.Move, before));
        this.SendEvent<AheadFinishDecorsGuideThree>();
    }
}

/// <summary>A lifted thing goes back to where it stood.</summary>
public sealed class PutBackItemCommand(BasePutItemController item) : Command
{
    protected override void OnExecute()
    {
        var seen = item.PicturePosition;
        item.SetPlaceDisplay(null);
        item.Item.GoHome();
        item.OnSelect();
        item.GlideHomeFrom(seen);
    }
}

/// <summary>Gives a thing a quarter turn. Where it doesn't fit afterwards it rests all the same, until it is dropped, turned on or let go.</summary>
public sealed class RotatePutItemCommand(BasePutItemController item) : Command
{
    protected override void OnExecute()
    {
        item.StopGliding();
        item.Item.Lift();
        var (system, before) = (this.GetSystem<DecorSystem>(), item.Item.Home);
        var fits = item.Item.Turn();
        this.LogInformation(fits ? "旋转到了有效位置√" : "旋转到了无效位置×");
        item.SetPlaceDisplay(fits ? null : false);
        if (!fits)
        {
            item.PlayQScaleEffect();
            FurnishingSounds.Play(item.Item);
        }
        system.SetNowSelectItem(item);
        system.SetDecorUndoData(new(item.Item, OpType.Rotate, before));
    }
}

/// <summary>Puts a thing that rests where it doesn't fit back to where it last stood well.</summary>
public sealed class ResetItemToOriginalPosCommand(BasePutItemController item) : Command
{
    protected override void OnExecute()
    {
        this.LogInformation($"重置对象到原始位置:{item.Object.Name}");
        var seen = item.PicturePosition;
        item.SetPlaceDisplay(null);
        item.Item.GoHome();
        item.GlideFrom(seen);
        // Its turn is taken back already.
        this.GetSystem<DecorSystem>().ClearDecorUndoData();
        item.OnNormal();
        item.PlayQScaleEffect();
        FurnishingSounds.Play(item.Item);
    }
}
