using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>A figure that the game can move.</summary>
/// <param name="motions">Its animations, in the words of skeleton files.</param>
public sealed class Figure(string name, string motions, Func<IReadOnlyList<FigurePart>> sculpt)
{
    // Sculpting takes seconds, and both pictures and bones ask for the parts.
    readonly Lazy<IReadOnlyList<FigurePart>> parts = new(sculpt);

    public string Name => name;
    public string Motions => motions;
    public IReadOnlyList<FigurePart> Parts => parts.Value;
}

public static class FigureList
{
    public static IReadOnlyList<Figure> All { get; } =
    [
        new("Heroine", Motions.Person, static () => FigurePart.Of(Cast.Heroine())),
        new("Cat", Motions.Cat, static () => FigurePart.Of(Pets.Cat())),
    ];
}
