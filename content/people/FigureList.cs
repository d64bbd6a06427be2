using Casolet.Figures;

namespace Casolet.Content.People;

public static class FigureList
{
    /// <summary>Those that the game has.</summary>
    public static IReadOnlyList<Figure> All { get; } =
    [
        Player("Main", static () => Cast.Heroine(HandShape.Easy)), Behind("Main_B", static () => Cast.HeroineBehind()),
        Player("Follower", static () => Cast.Partner(HandShape.Easy)),
        .. Neighbours.All.Select(static one => Person($"Npc_{one.Sculpt.Method.Name}", typeof(Neighbours), Motions.Visitor, one.Sculpt, () => Props.Gift(one.Gift()))),
        .. Pets.All.SelectMany(static pet => new[] { pet.Pet.Figure(pet.Name), pet.Pet.Figure(pet.Name + "_B", behind: true) }),
    ];

    /// <summary>Somebody in each of the clothes, from the front and from behind: to look at them.</summary>
    public static IReadOnlyList<Figure> Dressed { get; } =
    [
        .. Wardrobe.Dresses.SelectMany(static worn => new[] { Player($"Dress_{worn.Name}", () => Cast.Heroine(HandShape.Easy, worn.Dress)), Behind($"Dress_{worn.Name}_B", () => Cast.HeroineBehind(worn.Dress)) }),
        .. PetOutfits.All.SelectMany(static outfit => new[] { Pets.GingerCat.Figure($"Pet_{outfit.Name}", outfit: outfit), Pets.GingerCat.Figure($"Pet_{outfit.Name}_B", behind: true, outfit) }),
    ];

    static Figure Player(string name, Func<Doll> sculpt) => Person(name, typeof(Cast), Motions.Person, () => sculpt().Slots, Props.AtHome);

    static Figure Person(string name, Type source, string motions, Func<IEnumerable<Slot>> sculpt, Func<Slot> prop) =>
        new(name, source, Motions.PersonBones, motions, () => FigurePart.Of(new Doll { Slots = [.. sculpt(), prop()] }, Places.Person));

    static Figure Behind(string name, Func<Doll> sculpt) => new(name, typeof(Cast), Motions.PersonBones, Motions.PersonBehind, () => FigurePart.Of(sculpt(), Places.PersonBehind));
}
