using Casolet.Config;
using Casolet.Engine;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Decor;

/// <summary>Adds an item from the catalogue to the selected room, at the best free place.</summary>
/// <param name="guidKey">1 or 2 for the items of the tutorial, which are placed in fixed cells. -1 for all others.</param>
/// <param name="earlier">An item that the new one replaces. Remains if there is no place for the new one. Null for none.</param>
public sealed class CreatePutItemCommand(PutItemTemplate config, int guidKey = -1, PutItem? earlier = null) : Command
{
    /// <summary>Height of the furniture catalogue, relative to the height of the screen.</summary>
    const float Catalogue = .4f;

    /// <summary>
    /// Less than the cost of hiding another item completely, which is 1. So in a full room, items are placed away from the walls, or high or low on a
    /// wall, before they are placed in front of others.
    /// </summary>
    const float MinWallDistanceCost = .25f, MaxWallDistanceCost = .4f, MaxWallHeightCost = .2f;

    /// <summary>Height at which new wall items hang in a row, above low furniture: from the top of the wall to their middle, in cells.</summary>
    const int WallItemRow = 26;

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
        var place = FindPlace(system, item);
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

    PutItemData FindPlace(DecorSystem system, PutItem item)
    {
        if (tutorialCells.TryGetValue(guidKey, out var cell) && item.Room.FloorCellManager.TryPutDownItem(item, cell) is { CanPut: true } place)
            return place;
        IsoBox[] bubbles = [.. this.GetModel<FriendWishModel>().UnselectedBubbleAreas];
        return system.SeekCanPutDownItemData(item, place => item.Room.GetHiddenShare(item, place, bubbles)
            + item.Room.GetHiddenShareOfOthers(item, place) + GetWallDistanceCost(item, place) + GetWallHeightCost(place) + (IsVisible(place) ? 0 : 1)
            + (item.IsOnWall ? item.Room.GetShareOfWallItemHiddenByFurniture(place) : 0));
    }

    /// <summary>Returns the cost of the distance to the wall behind an item that should stand there. 0 for all other items.</summary>
    static float GetWallDistanceCost(PutItem item, in PutItemData place)
    {
        const int end = FloorGridBase.First + FloorGridBase.Count;
        if (!item.ShouldStandAtWall)
            return 0;
        var distance = place.Degree is Degree.Zero or Degree.OneEighty ? end - place.IndexX - place.Length : end - place.IndexY - place.Wide;
        return distance == 0 ? 0 : float.Lerp(MinWallDistanceCost, MaxWallDistanceCost, Math.Min((float)distance / item.GetHeight(), 1));
    }

    /// <summary>Returns the cost of hanging an item above or below the usual row. 0 for items that aren't on a wall.</summary>
    static float GetWallHeightCost(in PutItemData place)
    {
        int? middle = place.NowState switch
        {
            NowState.OnLeftWall => place.IndexX + place.Length / 2,
            NowState.OnRightWall => place.IndexY + place.Wide / 2,
            _ => null,
        };
        return middle is { } row ? MaxWallHeightCost * MathF.Sqrt(Math.Abs(row - WallItemRow) / (float)LeftWallCellManager.Rows) : 0;
    }

    /// <summary>Whether an item at this place is on the screen and not hidden by the catalogue.</summary>
    internal static bool IsVisible(in PutItemData place) =>
        Camera.Main?.WorldToScreen(new(place.PutPos, 0)) is { } at
        && at.X > 0 && at.X < GameScreen.Width && at.Y > GameScreen.Height * Catalogue && at.Y < GameScreen.Height;
}
