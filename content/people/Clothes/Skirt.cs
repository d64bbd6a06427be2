using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>The shape of a skirt with folds. Coordinates are pixels of the figure: the floor is at 0, and up is negative.</summary>
sealed record Skirt
{
    public float Top { get; init; } = -408;
    public float HemY { get; init; } = -212;
    public float Waist { get; init; } = 45;
    public float Width { get; init; } = 134;

    /// <summary>The curve of the outline. Below 1, the skirt is already wide near the waist. Above 1, it only widens at the hem.</summary>
    public float FlareExponent { get; init; } = .68f;
    public int Folds { get; init; } = 10;
    public float FoldDepth { get; init; } = 33;
    public float Drop { get; init; } = 13;
    public float FoldSeed { get; init; } = .6f;

    public FigurePiece Whole(Part part, FigureMaterial surface) => Strip(part, surface, 0, 1);

    /// <summary>
    /// Adds a horizontal strip of the skirt, for hems, tiers and lace. <paramref name="from"/> and <paramref name="to"/> are fractions of
    /// the skirt's length. The lower edge of the strip can be scalloped.
    /// </summary>
    public FigurePiece Strip(Part part, FigureMaterial surface, float from, float to, float lift = 0, int scallops = 0, float scallop = 4)
    {
        var reach = Width + 14;
        var length = HemY - Top;
        return part.Form(new(-reach, Top - 6, reach, HemY + Drop + FoldDepth + MathF.Max(to - 1, 0) * length + scallop + 6), (x, y) =>
        {
            var (angle, along) = At(x, y);
            if (float.IsNaN(angle) || along < from)
                return float.NaN;
            var end = scallops == 0 ? to : to + scallop / length * MathF.Sqrt(MathF.Abs(MathF.Sin(angle * scallops / 2)));
            if (along > end)
                return float.NaN;
            return MathF.Cos(angle) * HalfWidth(along) * .6f + Fold(angle, along) * FoldDepth * MathF.Pow(Math.Clamp(along, 0, 1), .7f) + lift;
        }, surface);
    }

    /// <summary>Converts a position in the picture of the skirt to a position on the flat cloth.</summary>
    public Vector2 GetPointOnCloth(float x, float y)
    {
        var (angle, along) = At(x, y);
        return float.IsNaN(angle) ? default : new(angle * Width * (.45f + .55f * along) + 4 * Fold(angle, along), along * (HemY - Top));
    }

    float HalfWidth(float along) => Waist + (Width - Waist) * MathF.Pow(MathF.Max(along, 0), FlareExponent);

    (float Angle, float Along) At(float x, float y)
    {
        // Start with rough values, which the loop below makes more precise.
        var along = (y - Top) / (HemY - Top);
        var angle = 0f;
        for (var i = 0; i < 3; i++)
        {
            var across = x / HalfWidth(along);
            if (MathF.Abs(across) >= 1)
                return (float.NaN, 0);
            angle = MathF.Asin(across);
            along = (y - Top - along * (Drop * MathF.Cos(angle) + Fold(angle, 1) * FoldDepth * .28f)) / (HemY - Top);
        }
        return (angle, along);
    }

    float Fold(float angle, float along)
    {
        var bent = angle + .10f * MathF.Sin(angle * 3 + FoldSeed * 5) + .05f * MathF.Sin(along * 2 + FoldSeed);
        var wave = MathF.Sin(bent * Folds / 2 + FoldSeed);
        return MathF.Sqrt(wave * wave + .006f);
    }
}
