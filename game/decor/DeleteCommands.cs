/*
 * Takes things out of a room: one with all it carries, or everything in the selected room once the
 * popup is confirmed. A deletion gives back the seat or top the thing used, drops its record,
 * marks it for destruction and tells the catalogue. The sender calls ClearDestroyItem when its
 * deletions are done, as Empty does once after its loop.
 */
using Casolet.Engine;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Decor;

/// <summary>Throws a thing away, with all that stands on it. <see cref="DecorSystem.ClearDestroyItem"/> then clears it out of the page.</summary>
public sealed class DeletePutItemCommand(BasePutItemController item) : Command
{
    protected override void OnExecute()
    {
        // A thing already marked is left alone, so its events go out once.
        if (item.NeedsDestroy)
            return;
        Delete(item);
        this.SendEvent<RefreshSelectItemInfo>();
        // The last operation may concern the thing just deleted, so it can't be taken back any
        // more.
        this.GetSystem<DecorSystem>().ClearDecorUndoData();
    }

    void Delete(BasePutItemController thing)
    {
        // Children go first, while their host still has its place and record. The array is taken
        // beforehand because each call detaches a child.
        foreach (var child in thing.children.OfType<BasePutItemController>().Reverse().ToArray())
            Delete(child);
        var (system, place, room) = (this.GetSystem<DecorSystem>(), thing.GetPutItemData(), thing.Room.GetRoomKey());
        if (thing.NowSelectData is { } seat)
            (seat.IsUsed, thing.NowSelectData) = (false, null);
        else if (!thing.isInInvalidPos)
            place.ParentItem?.SetTopUsed(place, false);
        // A thing turned to where it doesn't fit wasn't recorded there; its record still has the
        // last good place.
        var saved = thing.isInInvalidPos ? thing.LastGoodPlace!.Own : place;
        this.GetModel<DecorModel>().ListOf(room, saved)?.RemoveAll(record => record.Uid == saved.GetUid());
        system.DeleteItem(thing);
        thing.Parent = null;
        thing.SetItemNeedDestroy();
        this.SendEvent(new DeleteItemEvent(thing.GetConfigKey(), thing.GetItemBelongTab() ?? "", thing));
        system.RemoveBvItem(thing.GetItemBelongTab() ?? "", $"{thing.GetConfigKey()}");
        // Another one like it may still stand somewhere.
        this.SendCommand(new SetUIStateCommand(system.HasCreat(thing.GetConfigKey()), thing.GetConfigKey()));
    }
}

/// <summary>Empties the selected room, once the player is sure.</summary>
public sealed class DeleteAllPutItemCommon : Command
{
    protected override void OnExecute()
    {
        var texts = this.GetSystem<LocaleSystem>();
        PopupFactory.CreateAndPopup<PopupCommonSure>().InitPopup(Empty, texts.GetLocaleContent("House_Cleanup_Title"), texts.GetLocaleContent("House_Cleanup_Tips"));
    }

    void Empty()
    {
        this.SendCommand(new ClearSelectItemCommand(playQ: false));
        var system = this.GetSystem<DecorSystem>();
        // A lamp on a table isn't listed: it goes when the table is deleted.
        foreach (var item in system.GetSelectRoomAllItem().Where(static item => item.GetPutItemData().ParentItem == null).Reverse().ToArray())
            this.SendCommand(new DeletePutItemCommand(item));
        system.ClearDestroyItem();
        SoundManager.ExecuteEvent("SFX_Common_UI_Delate");
        if (system.GetNowSelectRoom().effectPos is { } middle)
            this.SendCommand(new CreatEffectCommand(middle, "Particles/NonUI/House/Gfx_House_Room_Cleanup.blueprint"));
    }
}
