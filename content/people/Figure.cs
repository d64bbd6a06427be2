using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>A figure that the game can move.</summary>
/// <param name="name">The name that the game has for the character; what is seen from behind ends in "_B".</param>
/// <param name="source">Describes it: its pictures are drawn anew when that changes, or what it uses.</param>
/// <param name="bones">Its joints and what swings, in the words of skeleton files.</param>
/// <param name="motions">Its animations, in the same words.</param>
public sealed class Figure(string name, Type source, string bones, string motions, Func<IReadOnlyList<FigurePart>> sculpt)
{
    // Sculpting takes seconds, and both pictures and bones ask for the parts.
    readonly Lazy<IReadOnlyList<FigurePart>> parts = new(sculpt);

    public string Name => name;
    public Type Source => source;
    public string Bones => bones;
    public string Motions => motions;
    public IReadOnlyList<FigurePart> Parts => parts.Value;
}
