using Casolet.Figures;

namespace Casolet.Art;

/// <summary>
/// The data about a figure's part that is needed to create or pose its skeleton. It is stored
/// next to the pictures, because building the figure again takes seconds.
/// </summary>
/// <param name="Looks">All looks of this part, starting with the default one. Empty if the place is only used for clothes.</param>
public sealed record SkeletonPart(string Name, string Bone, string Net, string Middle, uint Tint, IReadOnlyList<SkeletonPart.Look> Looks)
{
    /// <param name="Shines">Whether the trim consists only of highlights, as on hair.</param>
    public sealed record Look(string Name, bool Shines);

    public static IReadOnlyList<SkeletonPart> Of(IEnumerable<FigurePart> parts) =>
        [.. parts.Select(static part => new SkeletonPart(part.Name, part.Bone, part.Net, part.Middle, part.Tint,
            [.. part.Looks.Select(static look => new Look(look.Name, look.Shines))]))];
}
