/*
 * Copies a room's record down through its parts: the room asks each wall, the floor and the carpet
 * for a copy, and these hand their items to PutItemBinaryObject.CopyOf. A missing part stays null
 * in the copy. The fields are listed by hand, so a new one must be added here or the copy has its
 * default.
 */
namespace Casolet.State;

public partial class DecorRoomBinaryObject
{
    /// <summary>A copy to build a room from. It has no versions: it must never be saved.</summary>
    public DecorRoomBinaryObject DeepCopySelf() => new()
    {
        RoomKey = RoomKey,
        HasUnlock = HasUnlock,
        WallLeftBinaryObject = WallLeftBinaryObject?.DeepCopySelf(),
        WallRightBinaryObject = WallRightBinaryObject?.DeepCopySelf(),
        FloorBinaryObject = FloorBinaryObject?.DeepCopySelf(),
        CarpetBinaryObject = CarpetBinaryObject?.DeepCopySelf(),
    };
}

public partial class WallBinaryObject
{
    public WallBinaryObject DeepCopySelf() => new()
    {
        WallpaperAssetPath = WallpaperAssetPath,
        PaperUesKey = PaperUesKey,
        WallType = WallType,
        ItemData = PutItemBinaryObject.CopyOf(ItemData),
    };
}

public partial class FloorBinaryObject
{
    public FloorBinaryObject DeepCopySelf() => new()
    {
        FloorPaperAssetPath = FloorPaperAssetPath,
        PaperUesKey = PaperUesKey,
        ItemData = PutItemBinaryObject.CopyOf(ItemData),
    };
}

public partial class CarpetBinaryObject
{
    public CarpetBinaryObject DeepCopySelf() => new() { ItemData = PutItemBinaryObject.CopyOf(ItemData) };
}
