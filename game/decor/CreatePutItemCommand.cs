using Casolet.Config;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Decor;

/// <summary>Makes the objects of things.</summary>
public static class PutItemCreateFactory
{
    const string Template = "Blueprints/Casolet/PutItem.blueprint";

    /// <summary>A thing that holds no cells yet; none if its data are missing.</summary>
    public static BasePutItemController? CreatePutItemBySaveData(PutItemBinaryObject record, Room room)
    {
        if (ResourceUtil.LoadAsset<IsoObjectAsset>(record.ScriptObjectPath ?? "") == null)
        {
            Log.Error($"资源{record.ScriptObjectPath}未找到");
            return null;
        }
        var item = ResourceUtil.InstantiateDump(Template, room.itemRoot)!.Get<SpriteRendererPutItemController>()!;
        item.Object.Name = record.ScriptObjectPath!;
        item.InitItem(record, room);
        return item;
    }
}

/// <summary>Puts a thing of the catalogue into the selected room, wherever there is room for it.</summary>
/// <param name="guidKey">Which of a guide's things it is; -1 for none.</param>
public sealed class CreatePutItemCommand(PutItemTemplate config, int guidKey = -1) : Command
{
    /// <summary>So many places are looked at, since chance also finds the one behind the bookcase.</summary>
    const int Tries = 12;

    static readonly Dictionary<int, Vector2Int> guideCells = new() { [1] = new(145, 140), [2] = new(158, 108) };

    protected override void OnExecute()
    {
        var system = this.GetSystem<DecorSystem>();
        var record = new PutItemBinaryObject(config.useKey, config.dataAssetPath, (Degree)config.degree, NowState.Creat, (PutItemType)config.type,
            config.belongTab, config.canPutItem, config.canPutNpc, config.canSet, animationState: 1, (AnimationType)config.animationType);
        record.Children = [];
        if (PutItemCreateFactory.CreatePutItemBySaveData(record, system.GetNowSelectRoom()) is not { } item)
            return;
        if (item.IsOnWall || guidKey == 1)
            item.SetDegree(Degree.TwoSeventy);
        var place = FindPlace(system, item);
        if (!place.CanPut)
        {
            item.Object.Destroy();
            this.SendCommand(new CommonTipCommand("House_NoPut_Tips"));
            this.SendCommand(new ClearSelectItemCommand(playQ: true));
            return;
        }
        place.ConfigKey = config.useKey;
        if (!item.IsOnWall)
            place.Degree = item.degree;
        this.SendCommand(new SetPutItemStateCommand(item, place));
        record.Place(place);
        this.GetModel<DecorModel>().ListOf(item.Room.GetRoomKey(), place)?.Add(record);
        system.CreatItem(item);
        this.SendCommand(new SetNowSelectItemCommand(item));
        this.SendCommand(new RefreshItemOrderCommand(item));
        item.PlayQScaleEffect();
        this.SendEvent<SuccessOperationItemEvent>();
        this.SendEvent<RefreshSelectItemInfo>();
        system.SetDecorUndoData(new(item, OpType.Creat));
        this.SendEvent(new CreatItemEvent(config.useKey, config.belongTab, item));
        this.SendCommand(new SetUIStateCommand(true, config.useKey));
        this.SendCommand(new DailyTaskCommand(TaskType.PutDecor));
        system.AddBvItem(config.belongTab, $"{config.useKey}");
        this.SendCommand(new SendDecorsBvCommand(17, itemType: config.belongTab, itemKey: $"{config.useKey}"));
        SoundManager.ExecuteEvent(config.creatSoundName);
    }

    PutItemData FindPlace(DecorSystem system, BasePutItemController item)
    {
        var floor = system.GetNowSelectRoom().FloorCellManager;
        if (guideCells.TryGetValue(guidKey, out var cell) && floor.TryPutDownItemByLengthAndWide(item, floor.GetCell(cell)) is { CanPut: true } place)
            return place;
        var (length, wide) = (item.GetLength(), item.GetWidth());
        return Enumerable.Range(0, Tries).Select(_ => system.SeekCanPutDownItemData(length, wide, item.GetPutItemType())).MinBy(place => place.CanPut ? item.Room.CountBefore(item, place) : 0);
    }
}

/// <summary>Lets a pet move in. None has a figure yet, so none comes.</summary>
public sealed class CreatePetSkeletonPutItemCommand(GameCharacterName characterName, PutItemTemplate config) : Command<bool>
{
    protected override bool OnExecute()
    {
        this.LogInformation($"{characterName} ({config.useKey})");
        return false;
    }
}
