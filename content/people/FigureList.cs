using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>A figure that the game can move.</summary>
/// <param name="Motions">Its animations, in the words of skeleton files.</param>
public sealed record Figure(string Name, string Motions, Func<IReadOnlyList<FigurePart>> Parts);

public static class FigureList
{
    public static IReadOnlyList<Figure> All { get; } =
    [
        new("Heroine", Motions.Person, static () => FigurePart.Of(Cast.Heroine())),
        new("Cat", Motions.Cat, static () => FigurePart.Of(Pets.Cat())),
    ];
}
