namespace Casolet.Core;

/// <summary>What kind of thing can be put into a room.</summary>
public enum PutItemType
{
    None = 0,
    Floor = 1,
    Wallpaper = 2,
    Carpet = 3,
    Furniture = 4,
    WallFurniture = 5,
    Creature = 6,
}
