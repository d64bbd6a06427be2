using Casolet.Figures;

namespace Casolet.Art;

/// <summary>One part of a person or pet, such as the head, and its place on the skeleton.</summary>
/// <param name="Looks">The images of the part, with the default one first. Empty for parts that only show clothes.</param>
public sealed record SkeletonPart(string Name, string Bone, string Net, string Middle, uint Tint, IReadOnlyList<SkeletonPart.Look> Looks)
{
    /// <param name="Shines">Whether the part shines, like hair. Its highlights are in a separate image on top of the colored one.</param>
    public sealed record Look(string Name, bool Shines);

    public static IReadOnlyList<SkeletonPart> Of(IEnumerable<FigurePart> parts) =>
        [.. parts.Select(static part => new SkeletonPart(part.Name, part.Bone, part.MeshText, part.CenterCoordinates, part.Tint,
            [.. part.Looks.Select(static look => new Look(look.Name, look.HasHighlights))]))];
}
