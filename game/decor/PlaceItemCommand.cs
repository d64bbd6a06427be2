using System.Numerics;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Decor;

/// <summary>Gives a lifted thing a place where it fits, in the room and in the player's record of it.</summary>
public abstract class PlaceItemCommand : Command
{
    protected DecorSystem System => this.GetSystem<DecorSystem>();

    protected void Settle(BasePutItemController item, in PutItemData place)
    {
        var from = item.LastGoodPlace!;
        this.SendCommand(new SetPutItemStateCommand(item, place));
        this.SendCommand(new RefreshItemOrderCommand(item));
        Record(this.GetModel<DecorModel>(), item, from);
        this.SendEvent<SuccessOperationItemEvent>();
        item.PlayQScaleEffect();
        SoundManager.ExecuteEvent(System.GetPutItemConfig(item.GetConfigKey())?.creatSoundName ?? "");
        this.SendCommand(new SetNowSelectItemCommand(item));
    }

    // The record keeps its place in its list, unless another surface or thing holds it from now on.
    static void Record(DecorModel rooms, BasePutItemController item, Arrangement from)
    {
        var (was, now) = (from.Own, item.GetPutItemData());
        var (list, newList) = (rooms.ListOf(item.Room.GetRoomKey(), was), rooms.ListOf(item.Room.GetRoomKey(), now));
        if (list?.Find(record => record.Uid == was.GetUid()) is not { } own)
            return;
        // All are found before the first gets its new name: it may be the old one of another.
        var onTop = from.OnTop.Select(child => (child.Item, Record: own.Children?.Find(record => record.Uid == child.Place.GetUid()))).ToArray();
        own.Place(now);
        foreach (var (child, record) in onTop)
            record?.Place(child.GetPutItemData());
        if (list == newList)
            return;
        list.Remove(own);
        newList?.Add(own);
    }
}

/// <summary>The finger let go of a lifted thing.</summary>
/// <param name="mousePos">Where it is dropped, in the world.</param>
public sealed class PutDownItemCommand(BasePutItemController item, Vector2 mousePos) : PlaceItemCommand
{
    protected override void OnExecute()
    {
        var (place, seen) = (System.GetMousePutItemData(item, mousePos), item.PicturePosition);
        if (!place.CanPut)
        {
            System.PutBack(item);
            item.OnSelect();
            item.GlideHomeFrom(seen);
            return;
        }
        var before = item.LiftedFrom!;
        Settle(item, place);
        item.GlideFrom(seen);
        System.SetDecorUndoData(new(item, OpType.Move, before));
        this.SendCommand(new DailyTaskCommand(TaskType.PutDecor));
        this.SendEvent<AheadFinishDecorsGuideThree>();
    }
}

/// <summary>Turns a thing. Where it doesn't fit afterwards it rests all the same, until it is dropped, turned on or let go.</summary>
/// <param name="addDegree">Quarter turns.</param>
public sealed class RotatePutItemCommand(BasePutItemController item, int addDegree) : PlaceItemCommand
{
    protected override void OnExecute()
    {
        this.SendCommand(new SetItemMovingStateCommand(item));
        var before = item.LiftedFrom!;
        System.SetDecorUndoData(new(item, OpType.Rotate, before));
        var place = before.Own;
        for (var i = 0; i < addDegree; i++)
            place = Turn(place);
        if (place.CanPut)
        {
            item.SetPlaceDisplay(null);
            Settle(item, place);
        }
        else
            Rest(place);
    }

    // About its rear corner: what stands at a wall stays there. On a shelf that has no room for that it turns half round.
    PutItemData Turn(PutItemData place)
    {
        var aside = item.GetLength() - item.GetWidth();
        item.SetDegree((Degree)(((int)item.degree + 1) % 4));
        item.TurnTop();
        var turned = Try(place, place.IndexX + aside, place.IndexY - aside);
        if (place.ParentItem == null || turned.CanPut)
            return turned;
        item.SetDegree((Degree)(((int)item.degree + 1) % 4));
        return Try(place, place.IndexX, place.IndexY);
    }

    PutItemData Try(PutItemData place, int x, int y)
    {
        var cells = item.Room.GridOf(place.NowState);
        var turned = cells.TryPutDownItemByLengthAndWide(item, cells.GetCell(new(x, y)));
        if (place.ParentItem is not { } host)
            return turned;
        turned = host.PlaceOnTop(turned);
        return turned with { CanPut = host.CheckPutItemOnSelf(turned) };
    }

    void Rest(in PutItemData place)
    {
        item.SetPutItemData(place);
        item.SetItemPos();
        item.Float();
        item.RefreshItemLayer(BasePutItemController.DragLayer, 1);
        item.SetPlaceDisplay(false);
        item.RefreshFunBtnPos();
        item.PlayQScaleEffect();
        this.SendCommand(new SetNowSelectItemCommand(item));
    }
}

/// <summary>Puts a thing that rests where it doesn't fit back to where it last stood well.</summary>
public sealed class ResetItemToOriginalPosCommand(BasePutItemController item) : PlaceItemCommand
{
    protected override void OnExecute()
    {
        var seen = item.PicturePosition;
        item.SetPlaceDisplay(null);
        System.PutBack(item);
        item.GlideFrom(seen);
        // Its turn is taken back already.
        System.ClearDecorUndoData();
        item.OnNormal();
        item.PlayQScaleEffect();
        SoundManager.ExecuteEvent(System.GetPutItemConfig(item.GetConfigKey())?.creatSoundName ?? "");
    }
}
