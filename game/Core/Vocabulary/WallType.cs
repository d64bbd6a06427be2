namespace Casolet.Core;

/// <summary>The surfaces of a room.</summary>
public enum WallType
{
    None = 0,
    LeftWall = 1,
    RightWall = 2,
    Floor = 3,
    Carpet = 4,
}
