using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>A figure that the game can move.</summary>
/// <param name="name">The name that the game has for the character; what is seen from behind ends in "_B".</param>
/// <param name="bones">Its joints and what swings, in the words of skeleton files.</param>
/// <param name="motions">Its animations, in the same words.</param>
public sealed class Figure(string name, string bones, string motions, Func<IReadOnlyList<FigurePart>> sculpt)
{
    // Sculpting takes seconds, and both pictures and bones ask for the parts.
    readonly Lazy<IReadOnlyList<FigurePart>> parts = new(sculpt);

    public string Name => name;
    public string Bones => bones;
    public string Motions => motions;
    public IReadOnlyList<FigurePart> Parts => parts.Value;
}

public static class FigureList
{
    public static IReadOnlyList<Figure> All { get; } =
    [
        new("Main", Motions.PersonBones, Motions.Person, static () => FigurePart.Of(Cast.Heroine(HandShape.Easy), Places.Person)),
        new("Main_B", Motions.PersonBones, Motions.PersonBehind, static () => FigurePart.Of(Cast.HeroineBehind(), Places.PersonBehind)),
        new("Pet_Garden_GingeCat", Motions.PetBones, Motions.Pet, static () => FigurePart.Of(Pets.Cat(), Places.Pet)),
        new("Pet_Garden_GingeCat_B", Motions.PetBones, Motions.PetBehind, static () => FigurePart.Of(Pets.CatBehind(), Places.PetBehind)),
    ];
}
