using Casolet.Engine;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Decor;

/// <summary>Puts everything that a record holds into its room, some of it in each frame.</summary>
public sealed class InitRoomCreatPutItemCommand(DecorRoomBinaryObject roomData, Room room) : Command<Routine>
{
    const double SecondsAFrame = .1;

    protected override Routine OnExecute()
    {
        // What stands on the floor comes after what lies there.
        List<PutItemBinaryObject>?[] lists = [roomData.CarpetBinaryObject?.ItemData, roomData.FloorBinaryObject?.ItemData, roomData.WallLeftBinaryObject?.ItemData, roomData.WallRightBinaryObject?.ItemData];
        if (roomData.HasUnlock)
            foreach (var key in (int[])[roomData.FloorBinaryObject!.PaperUesKey, roomData.WallLeftBinaryObject!.PaperUesKey, roomData.WallRightBinaryObject!.PaperUesKey])
                Mark(key);
        return Engine.Timer.RunInSlices([.. lists.SelectMany(static list => list ?? []).Select(record => (Action)(() => Create(record)))], SecondsAFrame);
    }

    void Mark(int key)
    {
        this.GetSystem<DecorSystem>().AddKey(key);
        this.SendCommand(new SetUIStateCommand(true, key));
    }

    void Create(PutItemBinaryObject record)
    {
        if (Put(record, null) is not { } item)
            return;
        foreach (var child in record.Children ?? [])
            Put(child, item);
        this.SendCommand(new RefreshItemOrderCommand(item));
    }

    // What no longer exists, or whose data are missing, is left out; the record stays as it is.
    BasePutItemController? Put(PutItemBinaryObject record, BasePutItemController? host)
    {
        var system = this.GetSystem<DecorSystem>();
        if (record.PutItemType == PutItemType.Creature || system.GetPutItemConfig(record.ConfigKey) is not { } config)
            return null;
        // The tables say what a thing can do, not an old record.
        (record.CanSet, record.CanPutNpc, record.CanPutItem) = (config.canSet, config.canPutNpc, config.canPutItem);
        if (PutItemCreateFactory.CreatePutItemBySaveData(record, room) is not { } item)
            return null;
        var place = new PutItemData
        {
            ConfigKey = record.ConfigKey,
            IndexX = record.IndexX,
            IndexY = record.IndexY,
            PutPos = room.GridOf(record.NowState).GetCell(new(record.IndexX, record.IndexY)).AnchorPos,
            Degree = record.Degree,
            NowState = record.NowState,
            ParentItem = host,
            ParentIndexX = record.IndexX - (host?.offsetPos.X ?? 0),
            ParentIndexY = record.IndexY - (host?.offsetPos.Y ?? 0),
        };
        this.SendCommand(new SetPutItemStateCommand(item, place));
        system.CreatItem(item);
        this.SendCommand(new SetUIStateCommand(true, record.ConfigKey));
        return item;
    }
}
