namespace Casolet.Content.Things;

/// <summary>The catalogue's sub-tabs, by the keys of their table.</summary>
public enum SubTab
{
    /// <summary>All that people sit on: sofas and stools as well.</summary>
    Chair,
    Table,
    Desk,
    Bed,

    /// <summary>Baskets, bowls and trees of pets.</summary>
    PetObj,
    Shelf,
    Cabinet,
    Kitchen,
    Bath,
    Lamp,
    Plant,
    Toy,
    Instrument,
    Ornament,
    Window,
    Picture,
    WallShelf,
    WallOrnament,
    Carpet,
}
