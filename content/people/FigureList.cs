using Casolet.Figures;

namespace Casolet.Content.People;

public static class FigureList
{
    /// <summary>The name of the figure whose clothes can be changed. The game uses this figure for the player and the partner.</summary>
    public const string DressableFigureName = "Main";

    /// <summary>All figures that the game can load.</summary>
    public static IReadOnlyList<Figure> All { get; } =
    [
        new(DressableFigureName, typeof(Body), Motions.PersonBones, Motions.Person, static () => Wearables.Body(behind: false)),
        new(DressableFigureName + "_B", typeof(Body), Motions.PersonBones,
            Motions.PersonMotionsFromBehind, static () => Wearables.Body(behind: true)),
        .. Neighbours.All.SelectMany(static one =>
            Person($"Npc_{one.Name}", typeof(Neighbours), one.Outfit, static () => Props.Gift(Neighbours.Gift()), Motions.Visitor)),
        .. Pets.All.SelectMany(static pet => CreateFrontAndBack(pet.Name, pet.Pet)),
    ];

    /// <summary>The player's character and her partner, fully dressed. Only used in preview pictures for developers.</summary>
    public static IReadOnlyList<Figure> Cast { get; } =
    [
        .. Person("Main", typeof(Cast), People.Cast.HeroineOutfit, Props.AtHome, Motions.Person),
        .. Person("Follower", typeof(Cast), People.Cast.PartnerOutfit, Props.AtHome, Motions.Person),
    ];

    /// <summary>A cat in each of the pet outfits. Only used in preview pictures for developers.</summary>
    public static IReadOnlyList<Figure> DressedPets { get; } =
        [.. PetOutfits.All.SelectMany(static outfit => CreateFrontAndBack($"Pet_{outfit.Name}", Pets.GingerCat, outfit))];

    static Figure[] Person(string name, Type source, Outfit outfit, Func<Slot> prop, string motions) =>
    [
        new(name, source, Motions.PersonBones, motions,
            () => (outfit with { InHand = [prop()] }).Parts(behind: false, isFixed: source != typeof(Cast))),
        new(name + "_B", source, Motions.PersonBones, Motions.PersonMotionsFromBehind,
            () => outfit.Parts(behind: true, isFixed: source != typeof(Cast))),
    ];

    static Figure[] CreateFrontAndBack(string name, Pet pet, PetOutfit? outfit = null) =>
        [pet.CreateFigure(name, outfit: outfit), pet.CreateFigure(name + "_B", behind: true, outfit)];
}
