namespace Casolet.State;

public partial class DecorRoomBinaryObject
{
    /// <summary>Returns the items on a wall or on the floor. For <see cref="WallType.Carpet"/>, returns the carpets.</summary>
    public List<PutItemBinaryObject>? GetItemsOn(WallType wallType) => wallType switch
    {
        WallType.LeftWall => WallLeftBinaryObject!.ItemData,
        WallType.RightWall => WallRightBinaryObject!.ItemData,
        WallType.Floor => FloorBinaryObject!.ItemData,
        WallType.Carpet => CarpetBinaryObject!.ItemData,
        _ => null,
    };

    /// <summary>Returns all items in the room, including those on top of others.</summary>
    public IEnumerable<PutItemBinaryObject> GetAllItems()
    {
        return new[] { WallType.Floor, WallType.LeftWall, WallType.RightWall, WallType.Carpet }
            .SelectMany(surface => WithChildren(GetItemsOn(surface)));

        static IEnumerable<PutItemBinaryObject> WithChildren(List<PutItemBinaryObject>? items) =>
            (items ?? []).SelectMany(static item => WithChildren(item.Children).Prepend(item));
    }

    /// <summary>Returns the ID of the wallpaper or flooring. 0 means the default one.</summary>
    public int GetWallpaperOrFlooringId(WallType wallType) => wallType switch
    {
        WallType.LeftWall => WallLeftBinaryObject!.PaperUesKey,
        WallType.RightWall => WallRightBinaryObject!.PaperUesKey,
        WallType.Floor => FloorBinaryObject!.PaperUesKey,
        _ => 1,
    };

    public void SetWallpaperOrFlooring(WallType wallType, string assetPath, int useKey)
    {
        switch (wallType)
        {
            case WallType.LeftWall or WallType.RightWall:
                var wall = wallType == WallType.LeftWall ? WallLeftBinaryObject! : WallRightBinaryObject!;
                (wall.WallpaperAssetPath, wall.PaperUesKey) = (assetPath, useKey);
                break;
            case WallType.Floor:
                (FloorBinaryObject!.FloorPaperAssetPath, FloorBinaryObject.PaperUesKey) = (assetPath, useKey);
                break;
        }
    }
}
