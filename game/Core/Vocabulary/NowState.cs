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
    /// <summary>Returns the surface that an item is on, such as the floor or the left wall.</summary>
    public static WallType GetWallType(NowState nowState) => nowState switch
    {
        NowState.OnCarpet => WallType.Carpet,
        NowState.OnRightWall or NowState.OnRightWallItemTop => WallType.RightWall,
        NowState.OnLeftWall or NowState.OnLeftWallItemTop => WallType.LeftWall,
        _ => WallType.Floor,
    };
}
