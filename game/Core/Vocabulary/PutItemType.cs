namespace Casolet.Core;

/// <summary>The kinds of items in a room. Characters and pets are items of the kind <see cref="Creature"/>.</summary>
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
