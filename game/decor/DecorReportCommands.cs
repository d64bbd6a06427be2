using System.Text.Json;
using Casolet.Engine;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Decor;

/// <summary>Keeps whether a thing is switched on.</summary>
public sealed class SaveItemAniStateCommand(int nowState, BasePutItemController item) : Command
{
    protected override void OnExecute()
    {
        var (rooms, place) = (this.GetModel<DecorModel>(), item.GetPutItemData());
        if (rooms.ListOf(item.Room.GetRoomKey(), place)?.Find(record => record.Uid == place.GetUid()) is not { } record)
            return;
        record.AnimationState = nowState;
        rooms.Save(null);
    }
}

/// <summary>Tells analytics what was done while decorating.</summary>
public sealed class SendDecorsBvCommand(int type, string btnId = "", string itemType = "", string itemKey = "") : Command
{
    const int Saved = 9;

    protected override void OnExecute()
    {
        var system = this.GetSystem<DecorSystem>();
        if (system.BvSource == 0)
            return;
        var told = new DecorsBvEvent { Type = type, Source = system.BvSource, RoomId = system.GetNowSelectRoomKey(), BtnId = btnId };
        if (type == Saved)
        {
            told.Items = JsonSerializer.Serialize(system.BvItems.ConvertAll(static item => new Dictionary<string, string> { ["v5"] = item.Type, ["v6"] = item.Key }));
            system.BvItems.Clear();
        }
        else
            (told.ItemType, told.ItemKey) = (itemType, itemKey);
        this.SendEvent<IClBvEvent>(told);
    }
}
