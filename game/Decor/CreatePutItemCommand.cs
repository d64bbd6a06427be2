using Casolet.Config;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Decor;

/// <summary>Adds an item from the catalogue to the selected room, at the best free place.</summary>
/// <param name="guidKey">1 or 2 for the items of the tutorial, which are placed in fixed cells. -1 for all others.</param>
/// <param name="earlier">An item that the new one replaces. Remains if there is no place for the new one. Null for none.</param>
public sealed class CreatePutItemCommand(PutItemTemplate config, int guidKey = -1, PutItem? earlier = null) : Command
{
    static readonly Dictionary<int, Vector2Int> tutorialCells = new() { [1] = new(145, 140), [2] = new(158, 108) };

    protected override void OnExecute()
    {
        var system = this.GetSystem<DecorSystem>();
        var type = (PutItemType)config.type;
        var degree = type == PutItemType.WallFurniture || guidKey == 1 ? Degree.TwoSeventy : (Degree)config.degree;
        var record = new PutItemBinaryObject(config.useKey, config.dataAssetPath, degree, NowState.Creat, type, config.belongTab,
            config.canPutItem, config.canPutNpc, config.canSet, animationState: 1, (AnimationType)config.animationType)
        { Children = [] };
        if (PutItem.Make(system.GetNowSelectRoom().Model, record, config) is not { } item)
            return;
        earlier?.Lift();
        var place = tutorialCells.TryGetValue(guidKey, out var cell) ? item.Room.FloorCellManager.TryPutDownItem(item, cell) : default;
        if (!place.CanPut)
            place = system.SeekCanPutDownItemData(item);
        if (!place.CanPut)
        {
            earlier?.ReturnToLastPlace();
            this.SendCommand(new CommonTipCommand("House_NoPut_Tips"));
            this.SendCommand(new ClearSelectItemCommand(playQ: true));
            return;
        }
        if (earlier != null)
            this.SendCommand(new DeletePutItemCommand(earlier));
        item.Put(place);
        system.Select(item);
        system.SetDecorUndoData(new(item, OpType.Creat));
    }
}
