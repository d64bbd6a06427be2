using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Decor;

// The part of DecorSystem that finds places for new items and characters.
public sealed partial class DecorSystem
{
    /// <summary>Height of the furniture catalogue, relative to the height of the screen.</summary>
    const float CatalogueHeight = .4f;

    /// <summary>
    /// Finds a free place for a new item or character. If possible, the place is on the screen, and neither the new item nor the others are hidden.
    /// CanPut is false if there is no free place.
    /// </summary>
    public PutItemData SeekCanPutDownItemData(PutItem item)
    {
        var (room, wish, degree) = (item.Room, this.GetModel<FriendWishModel>(), item.Place.Degree);
        IsoBox[] foreground = [.. wish.UnselectedBubbleAreas, .. GetRoom(room.RoomKey).FurnitureInFront];
        if (item.IsOnWall)
            return new[] { Seek(NowState.OnLeftWall, Degree.TwoSeventy), Seek(NowState.OnRightWall, Degree.Zero) }.MinBy(CostOf);
        var surface = item.Type == PutItemType.Carpet ? NowState.OnCarpet : NowState.OnFloor;
        // Rotates the item by 90° if it only fits that way. The player still sees the same side of the item, its front or its back.
        return Seek(surface, degree) is { CanPut: true } place ? place : Seek(surface, Degree.TwoSeventy - (int)degree);

        PutItemData Seek(NowState surface, Degree degree)
        {
            var (cells, length, wide) = (room.GetSurfaceGrid(surface), item.Asset.GetLength(degree), item.Asset.GetWidth(degree));
            // A wish marks the middle of its place on the floor, or the middle of the upper edge on a wall.
            var (x, y) = (surface == NowState.OnLeftWall ? 0 : length / 2, surface == NowState.OnRightWall ? 0 : wide / 2);
            var place = HasWish(surface)
                ? cells.SeekCanPutDownCell(length, wide, wish.BubbleX - x, wish.BubbleY - y)
                : cells.FindBestPlacement(length, wide, place => CostOf(place with { Degree = degree }));
            return place with { Degree = degree };
        }

        float CostOf(PutItemData place) => !place.CanPut ? float.MaxValue
            : HasWish(place.NowState) ? -1
            : room.GetHidingCost(item, place, foreground) + (IsVisible(place) ? 0 : 1);

        // Whether a friend currently wants an item on this surface. Wishes for the floor and for carpets are treated alike.
        bool HasWish(NowState surface) => _isNearCreat && wish.BubbleType switch
        {
            WallType.LeftWall => surface == NowState.OnLeftWall,
            WallType.RightWall => surface == NowState.OnRightWall,
            _ => !item.IsOnWall,
        };
    }

    // Whether a place is on the screen and not hidden by the furniture catalogue, if the page has one.
    bool IsVisible(in PutItemData place) =>
        Camera.Main?.WorldToScreen(new(place.PutPos, 0)) is { } at && at.X > 0 && at.X < GameScreen.Width && at.Y < GameScreen.Height
        && at.Y > (this.GetSystem<GameSystem>().Page.IsForDecorating ? GameScreen.Height * CatalogueHeight : 0);
}
