namespace Casolet.Core;

/// <summary>Where a thing stands.</summary>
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
    /// <summary>The surface that something belongs to, wherever on it it stands.</summary>
    public static WallType GetWallType(NowState nowState) => nowState switch
    {
        NowState.OnCarpet => WallType.Carpet,
        NowState.OnRightWall or NowState.OnRightWallItemTop => WallType.RightWall,
        NowState.OnLeftWall or NowState.OnLeftWallItemTop => WallType.LeftWall,
        _ => WallType.Floor,
    };
}
