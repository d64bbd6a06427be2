using Casolet.Config;
using Casolet.Engine;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Decor;

/// <summary>Puts a thing of the catalogue into the selected room, wherever there is room for it.</summary>
/// <param name="guidKey">Which of a guide's things it is; -1 for none.</param>
/// <param name="earlier">What it takes the place of, if it finds room.</param>
public sealed class CreatePutItemCommand(PutItemTemplate config, int guidKey = -1, PutItem? earlier = null) : Command
{
    /// <summary>The part of the screen, from below, that the catalogue takes.</summary>
    const float Catalogue = .4f;

    static readonly Dictionary<int, Vector2Int> guideCells = new() { [1] = new(145, 140), [2] = new(158, 108) };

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
        var place = FindPlace(system, item);
        if (!place.CanPut)
        {
            earlier?.GoHome();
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

    PutItemData FindPlace(DecorSystem system, PutItem item)
    {
        if (guideCells.TryGetValue(guidKey, out var cell) && item.Room.FloorCellManager.TryPutDownItem(item, cell) is { CanPut: true } place)
            return place;
        IsoBox[] bubbles = [.. this.GetModel<WishModel>().Bubbles];
        return system.SeekCanPutDownItemData(item, place => item.Room.HiddenAt(item, place, bubbles) + (IsInSight(place) ? 0 : 1));
    }

    /// <summary>The page shows that place, and the catalogue doesn't lie over it.</summary>
    internal static bool IsInSight(in PutItemData place) =>
        Camera.Main?.WorldToScreen(new(place.PutPos, 0)) is { } at
        && at.X > 0 && at.X < GameScreen.Width && at.Y > GameScreen.Height * Catalogue && at.Y < GameScreen.Height;
}
