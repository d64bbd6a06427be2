/*
 * Maps a WallType to the part of the room that holds its items and paper, so that callers needn't
 * tell the parts apart. The part must exist, because the "!" only silences the compiler and a
 * missing one throws.
 */
namespace Casolet.State;

public partial class DecorRoomBinaryObject
{
    /// <summary>What belongs to a surface.</summary>
    public List<PutItemBinaryObject>? ItemsOn(WallType wallType) => wallType switch
    {
        WallType.LeftWall => WallLeftBinaryObject!.ItemData,
        WallType.RightWall => WallRightBinaryObject!.ItemData,
        WallType.Floor => FloorBinaryObject!.ItemData,
        WallType.Carpet => CarpetBinaryObject!.ItemData,
        _ => null,
    };

    /// <summary>The number of the paper there; 0 for the usual one.</summary>
    public int PaperOn(WallType wallType) => wallType switch
    {
        WallType.LeftWall => WallLeftBinaryObject!.PaperUesKey,
        WallType.RightWall => WallRightBinaryObject!.PaperUesKey,
        WallType.Floor => FloorBinaryObject!.PaperUesKey,
        _ => 1,
    };

    /// <summary>
    /// Carpets have no paper: for them and unknown values, no case matches and nothing changes,
    /// while PaperOn returns 1.
    /// </summary>
    public void SetPaper(WallType wallType, string assetPath, int useKey)
    {
        switch (wallType)
        {
            case WallType.LeftWall or WallType.RightWall:
                // This is a reference to the room's own wall, so the assignment below changes the
                // room.
                var wall = wallType == WallType.LeftWall ? WallLeftBinaryObject! : WallRightBinaryObject!;
                (wall.WallpaperAssetPath, wall.PaperUesKey) = (assetPath, useKey);
                break;
            case WallType.Floor:
                (FloorBinaryObject!.FloorPaperAssetPath, FloorBinaryObject.PaperUesKey) = (assetPath, useKey);
                break;
        }
    }
}
