using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>An animated person or pet of the game.</summary>
/// <param name="name">The name of the game's character. Names of figures that are seen from behind end in "_B".</param>
/// <param name="source">The type that describes the figure. If its source code changes, or any code that it uses, the build draws the pictures
/// again.</param>
/// <param name="bones">The bones, in the format of skeleton files.</param>
/// <param name="motions">The animations, in the format of skeleton files.</param>
/// <param name="sculpt">Creates the parts of the figure.</param>
public sealed class Figure(string name, Type source, string bones, string motions, Func<IReadOnlyList<FigurePart>> sculpt)
{
    // Cached, because creating the parts takes seconds, and both the pictures and the skeleton need them.
    readonly Lazy<IReadOnlyList<FigurePart>> parts = new(sculpt);

    public string Name => name;
    public Type Source => source;
    public string BonesText => bones;
    public string MotionsText => motions;
    public IReadOnlyList<FigurePart> Parts => parts.Value;
}
