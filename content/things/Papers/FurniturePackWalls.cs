namespace Casolet.Content.Things.Papers;

/// <summary>Wallpapers that the store sells as parts of furniture packs.</summary>
public static class FurniturePackWalls
{
    /// <summary>Glossy tiles on the lower part of the wall, and wallpaper with coffee beans above.</summary>
    public static Paper CafeTiles()
    {
        var tiles = SurfacePatterns.Bricks(0xA9D6C8, 0x98CBBB, 0xD3EADF, 6.2857f, 3.2f, gap: .28f).Fit(3.2f, high: 22);
        var bean = Rgb(0xE6C39C);
        var above = SurfacePatterns.Scattered(SurfacePatterns.Stripes(5.5f, 0xF8E3C6, 0xFAE9D0), 11, 11, (off, i) =>
        {
            var (sin, cos) = MathF.SinCos(i * 1.9f);
            var (u, v) = ((off.X * cos + off.Y * sin) / .85f, (off.Y * cos - off.X * sin) / 1.25f);
            return u * u + v * v < 1 && MathF.Abs(u - .25f * MathF.Sin(v * 3)) > .16f ? bean : null;
        });
        return CreateWallpaper(60, above.FitMotifs(11, 23.8f))
            .Add(Surfaces.China(0x9CCFBF) with { Gloss = .8f, Pattern = p => tiles(p.X, p.Z) }, Block(V(-1, 0, 0), V(House.Size + 1, .4, 22.5), .1))
            .Add(Wood.Walnut, Block(V(-1, 0, 22), V(House.Size + 1, 1.2, 23.8), .4));
    }

    /// <summary>A wallpaper that looks like cloth hanging down in folds.</summary>
    public static Paper TentDrapes()
    {
        const float fold = 7.3333f;
        var print = SurfacePatterns.Stripes(fold, 0xC7B2E8, 0xB7A0DF);
        return Paper.Wall(61, Cloth.Felt(0xC0AAE4) with { Pattern = p => print(p.X, p.Z), Grain = p => .35f * MathF.Cos(p.X / fold * MathF.Tau) })
            .Add(Cloth.Felt(0xF0B9CF) with { Fuzz = .3f }, new Shape(
                p => MathF.Max(
                    MathF.Max(MathF.Abs(p.Y) - .55f, p.Z - House.WallHeight),
                    (47.4f - 4.2f * MathF.Sqrt(MathF.Max(1 - MathF.Pow((p.X / 11 - MathF.Floor(p.X / 11)) * 2 - 1, 2), 0)) - p.Z) * .5f),
                V(-1, -.6, 42), V(House.Size + 1, .6, House.WallHeight + .1)))
            .Add(Surfaces.Gold, [.. Enumerable.Range(1, 7).Select(static i => Ball(V(i * 11, .5, 46.6), .8))]);
    }

    public static Paper LogWall()
    {
        var timber = Wood.Of(0xF1DCBB, 0xE7CBA3) with { Gloss = .2f };
        return CreateWallpaper(62, SurfacePatterns.Plain(0xDDBC94)).Add(timber, [
            .. Enumerable.Range(0, 11).Select(static i => Rod(V(-2, -1.9, 2.4 + i * 4.72), V(House.Size + 2, -1.9, 2.4 + i * 4.72), 2.6))]);
    }

    /// <summary>A wall of white windows, with blurred leaves behind steamed-up glass.</summary>
    public static Paper GlassHouse()
    {
        var bricks = SurfacePatterns.Bricks(0xF3D3BC, 0xEBC3A8, 0xFBEBDD, 6.2857f, 3, gap: .4f).Fit(3, high: 11.6f);
        var iron = Surfaces.Painted(0xFFFBF2) with { Gloss = .5f };
        var wall = CreateWallpaper(63, static (x, z) =>
        {
            if (MathF.Abs((x * .7f + z) % 44 - 20) < 2.2f || MathF.Abs((x * .7f + z) % 44 - 24.4f) < .8f)
                return Rgb(0xEFF8F1);
            bool Bush(float step, float high, int seed)
            {
                var at = (int)MathF.Floor(x / step);
                for (var i = at - 1; i <= at + 1; i++)
                {
                    float dx = x - (i + .5f) * step, r = step * (.6f + .3f * HashNoise(i, seed)), dz = z - high;
                    if (dz < 0 || dx * dx + dz * dz < r * r)
                        return true;
                }
                return false;
            }
            return Bush(8, 12, 3) ? Rgb(0xBFE0B8)
                : Bush(13, 18, 5) ? Rgb(0xD0E9CA)
                : Vector3.Lerp(Rgb(0xE9F4E6), Rgb(0xDCECE4), SmoothStep(20, 50, z));
        });
        wall.Add(Surfaces.Painted(0xF3D3BC) with { Gloss = .15f, Pattern = p => bricks(p.X, p.Z) },
            Block(V(-1, 0, 0), V(House.Size + 1, .5, 12), .1));
        wall.Add(iron, Block(V(-1, 0, 11.6), V(House.Size + 1, 1.3, 13.2), .4), Block(V(-1, 0, 37), V(House.Size + 1, .6, 38), .25));
        for (var i = 0; i <= 8; i++)
            wall.Add(iron, Block(V(i * 11 - .5, 0, 12), V(i * 11 + .5, .6, House.WallHeight), .25));
        return wall;
    }

    static Paper CreateWallpaper(int number, Print print) => Paper.Wall(number, new(Vector3.One)
    {
        Pattern = p => print(p.X, p.Z),
        Grain = p => .02f * Noise(p * 3),
    });
}
