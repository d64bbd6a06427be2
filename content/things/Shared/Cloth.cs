namespace Casolet.Content.Things.Shared;

/// <summary>Cloth materials for furniture, such as felt and velvet.</summary>
public static class Cloth
{
    public static Surface Felt(uint hex) => new(Rgb(hex))
    {
        Fuzz = .45f,
        Grain = p => .03f * Noise(p * 5.5f) + .05f * Noise(p * 1.3f),
    };

    /// <summary>Thick soft cloth, for armchairs and plush toys.</summary>
    public static Surface Velvet(uint hex) => Felt(hex) with { Fuzz = .6f };

    /// <summary>Thin translucent cloth, for curtains and canopies.</summary>
    public static Surface Linen(uint hex) => Felt(hex) with { Fuzz = .2f, Translucency = .5f };

    public static Surface Knitted(uint hex) => Felt(hex) with { Grain = Stitches };

    /// <summary>Creates felt with stripes.</summary>
    /// <param name="along">The direction in which the two colors alternate.</param>
    /// <param name="pair">The total width of two neighbouring stripes, one of each color.</param>
    /// <param name="share">The share of this width that has the color <paramref name="stripe"/>, from 0 to 1.</param>
    public static Surface Striped(uint ground, uint stripe, Vector3 along, double pair, double share = .5)
    {
        var step = (float)pair;
        var (plain, band) = (Rgb(ground), Rgb(stripe));
        return Felt(ground) with { Pattern = p => GetFraction(Vector3.Dot(p, along) / step) < share ? band : plain };
    }

    public static Surface Checked(uint ground, uint check, Vector3 along, Vector3 across, double pair)
    {
        var step = (float)pair;
        var (plain, dark) = (Rgb(ground), Rgb(check));
        return Felt(ground) with
        {
            Pattern = p =>
            {
                var bands = (GetFraction(Vector3.Dot(p, along) / step) < .5 ? 1 : 0) + (GetFraction(Vector3.Dot(p, across) / step) < .5 ? 1 : 0);
                return Vector3.Lerp(plain, dark, bands * .5f);
            },
        };
    }

    /// <summary>Creates felt with rows of dots. Every second row is shifted.</summary>
    /// <param name="along">The direction of each row.</param>
    /// <param name="across">The direction from one row to the next.</param>
    public static Surface Dotted(uint ground, uint dot, Vector3 along, Vector3 across, double apart, double radius)
    {
        var step = (float)apart;
        var (plain, spot) = (Rgb(ground), Rgb(dot));
        return Felt(ground) with
        {
            Pattern = p =>
            {
                float v = Vector3.Dot(p, across) / step, row = MathF.Round(v);
                var u = Vector3.Dot(p, along) / step + (row % 2 == 0 ? 0 : .5f);
                var off = new Vector2(u - MathF.Round(u), v - row) * step;
                return off.Length() < radius ? spot : plain;
            },
        };
    }

    /// <summary>Creates a cloth that covers a box. Its print continues over the edges of the box.</summary>
    public static Surface Spread(Print print, Vector3 low, Vector3 high) => new(print(0, 0))
    {
        Fuzz = .45f,
        Grain = p => .1f * Noise(p * 1.1f),
        Pattern = p =>
        {
            const float edge = 1.2f;
            var flat = new Vector2(Math.Clamp(p.X, low.X + edge, high.X - edge), Math.Clamp(p.Y, low.Y + edge, high.Y - edge));
            var over = new Vector2(p.X, p.Y) - flat;
            if (over != Vector2.Zero)
                flat += Vector2.Normalize(over) * (over.Length() + high.Z - p.Z);
            return print(flat.X, flat.Y);
        },
    };

    /// <summary>Returns the height of knitted stitches at a point of the surface.</summary>
    public static float Stitches(Vector3 p) =>
        .12f * MathF.Abs(MathF.Sin(p.X * 3.2f + MathF.Sin(p.Z * 6) * .5f)) + .08f * MathF.Sin(p.Z * 6 + p.Y * 6);

    static float GetFraction(float x) => x - MathF.Floor(x);
}
