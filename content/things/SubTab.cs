namespace Casolet.Content.Things;

/// <summary>The catalogue's sub-tabs, by the keys of their table.</summary>
public enum SubTab
{
    /// <summary>What one sinks into: sofas, armchairs, thrones.</summary>
    Sofa,

    /// <summary>With a hard seat. Benches as well.</summary>
    Chair,

    /// <summary>Without a back.</summary>
    Stool,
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
