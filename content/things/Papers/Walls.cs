namespace Casolet.Content.Things.Papers;

/// <summary>Wallpapers. Quiet: things stand before them.</summary>
public static class Walls
{
    static readonly Surface Trim = Stuff.Painted(0xFFF6E9) with { Gloss = .3f };

    /// <summary>Soft stripes with a small blossom here and there, over white panelling.</summary>
    public static Paper MintBlossoms() => Panelled(Paper.Wall(18, Printed(Blossoms(0xBFE0D0, 0xC9E7D8, 0xFFFBF0, 0xF7CB6B))));

    static Surface Printed(Func<float, float, Vector3> colours) => new(Vector3.One)
    {
        Pattern = p => colours(p.X, p.Z),
        Grain = p => .02f * Noise(p * 3),
    };

    static Func<float, float, Vector3> Blossoms(uint ground, uint stripe, uint petal, uint heart) => (along, up) =>
    {
        const float step = 7.33f;
        int column = (int)MathF.Floor(along / step);
        float shift = column % 2 == 0 ? 0 : 4.5f;
        var off = new Vector2(along - (column + .5f) * step, up - (MathF.Floor((up + shift) / 9) + .5f) * 9 + shift);
        float leaf = .75f + .45f * MathF.Abs(MathF.Cos(MathF.Atan2(off.Y, off.X) * 2));
        if (off.Length() < leaf)
            return Rgb(off.Length() < .42 ? heart : petal);
        return Rgb(column % 2 == 0 ? ground : stripe);
    };

    /// <summary>Narrow boards with a groove between them, under a rail.</summary>
    static Paper Panelled(Paper paper, double high = 15) => paper
        .Add(Trim with { Grain = p => -.25f * Smooth(.42f, .5f, MathF.Abs(p.X / 3.4f % 1 - .5f)) }, Block(V(-1, 0, 0), V(House.Size + 1, .45, high), .1))
        .Add(Trim, Block(V(-1, 0, high - .6), V(House.Size + 1, 1.1, high + .7), .35));
}
