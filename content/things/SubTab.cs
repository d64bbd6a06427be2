namespace Casolet.Content.Things;

/// <summary>The kinds of furniture. Each has a sub-tab in the furniture catalogue. The names are keys of the data table PutItemSubTab.</summary>
public enum SubTab
{
    /// <summary>Soft seats, such as sofas, armchairs and thrones.</summary>
    Sofa,

    /// <summary>Chairs and benches with a hard seat.</summary>
    Chair,

    /// <summary>Seats without a back.</summary>
    Stool,
    Table,
    Desk,
    Bed,

    /// <summary>Furniture for pets, such as baskets, bowls and cat trees.</summary>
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
