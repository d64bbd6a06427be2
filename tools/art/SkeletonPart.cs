using Casolet.Figures;

namespace Casolet.Art;

/// <summary>
/// A part of a figure (a person or pet), with the data that is needed to create or pose the figure's skeleton. It is
/// stored next to the pictures, because computing it takes seconds.
/// </summary>
/// <param name="Looks">All images of this part, starting with the default one. Empty if the part is only visible with clothes.</param>
public sealed record SkeletonPart(string Name, string Bone, string Net, string Middle, uint Tint, IReadOnlyList<SkeletonPart.Look> Looks)
{
    /// <param name="Shines">Whether the part shines, like hair. Its highlights are in a separate image on top of the colored one.</param>
    public sealed record Look(string Name, bool Shines);

    public static IReadOnlyList<SkeletonPart> Of(IEnumerable<FigurePart> parts) =>
        [.. parts.Select(static part => new SkeletonPart(part.Name, part.Bone, part.MeshText, part.CenterCoordinates, part.Tint,
            [.. part.Looks.Select(static look => new Look(look.Name, look.HasHighlights))]))];
}
