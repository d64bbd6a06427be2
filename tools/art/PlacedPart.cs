using Casolet.Figures;

namespace Casolet.Art;

/// <summary>
/// What a skeleton, and whoever poses it, must know of a figure's part.
/// It is kept beside the pictures: sculpting a figure to ask it takes seconds.
/// </summary>
/// <param name="Looks">The first is what it shows at rest; a place that waits for clothes has none.</param>
public sealed record PlacedPart(string Name, string Bone, string Net, string Middle, uint Tint, IReadOnlyList<PlacedPart.Look> Looks)
{
    /// <param name="Shines">Whether its trim is only light, as on hair.</param>
    public sealed record Look(string Name, bool Shines);

    public static IReadOnlyList<PlacedPart> Of(IEnumerable<FigurePart> parts) =>
        [.. parts.Select(static part => new PlacedPart(part.Name, part.Bone, part.Net, part.Middle, part.Tint,
            [.. part.Looks.Select(static look => new Look(look.Name, look.Shines))]))];
}
