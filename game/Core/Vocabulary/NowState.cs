namespace Casolet.Core;

/// <summary>The surface on which an item stands.</summary>
public enum NowState
{
    None = 0,
    Creat = 1,
    OnFloor = 2,
    OnCarpet = 3,
    OnRightWall = 4,
    OnLeftWall = 5,
    OnFloorItemTop = 6,
    OnRightWallItemTop = 7,
    OnLeftWallItemTop = 8,
    NpcOnFloor = 9,
}

public static class ItemHelper
{
    /// <summary>Returns the floor, carpet or wall that an item belongs to, even if the item stands on another item.</summary>
    public static WallType GetWallType(NowState nowState) => nowState switch
    {
        NowState.OnCarpet => WallType.Carpet,
        NowState.OnRightWall or NowState.OnRightWallItemTop => WallType.RightWall,
        NowState.OnLeftWall or NowState.OnLeftWallItemTop => WallType.LeftWall,
        _ => WallType.Floor,
    };
}
