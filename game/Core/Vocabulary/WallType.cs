namespace Casolet.Core;

/// <summary>The surfaces of a room. Despite the name, they include the floor and the carpets.</summary>
public enum WallType
{
    None = 0,
    LeftWall = 1,
    RightWall = 2,
    Floor = 3,
    Carpet = 4,
}
