namespace Casolet.Content.Things;

/// <summary>The catalogue's sub-tabs; their names are the tables' keys, their numbers the tables' ids.</summary>
public enum SubTab
{
    Table = 20001,
    Desk = 20002,
    Bed = 20003,
    PetObj = 20004,
    Shelf = 20005,
    Cabinet = 20006,
    Kitchen = 20007,
    Bath = 20008,
    Lamp = 20009,
    Plant = 20010,
    Wall_R = 20011,

    /// <summary>The game shows the pictures of this one mirrored.</summary>
    Wall_L = 20012,
    Floor = 20013,
    Carpet = 20014,
    Toy = 20015,
    Ornament = 20016,
    Instrument = 20017,

    /// <summary>All that people sit on: sofas and stools as well. The first steps of a new player lead here.</summary>
    Chair = 20018,
    Window = 20019,
    Picture = 20020,
    WallShelf = 20021,
    WallOrnament = 20022,
    Pet = 20030,
}
