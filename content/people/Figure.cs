using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>An animated figure of the game.</summary>
/// <param name="name">The name of the game's character. Names of figures that are seen from behind end in "_B".</param>
/// <param name="source">The type that describes the figure. If its source code changes, or anything that it uses, the pictures are drawn
/// again.</param>
/// <param name="bones">The bones, in the format of skeleton files.</param>
/// <param name="motions">The animations, in the same format.</param>
public sealed class Figure(string name, Type source, string bones, string motions, Func<IReadOnlyList<FigurePart>> sculpt)
{
    // Cached, because sculpting takes seconds and the parts are used for the pictures as well as for the skeleton.
    readonly Lazy<IReadOnlyList<FigurePart>> parts = new(sculpt);

    public string Name => name;
    public Type Source => source;
    public string Bones => bones;
    public string Motions => motions;
    public IReadOnlyList<FigurePart> Parts => parts.Value;
}
