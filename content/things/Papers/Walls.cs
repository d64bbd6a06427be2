namespace Casolet.Content.Things.Papers;

/// <summary>The wallpapers that don't belong to a furniture pack. Some of them have wooden panels.</summary>
public static class Walls
{
    /// <summary>The height of the rail above wooden panels, in units of 3D models.</summary>
    const float RailTop = 15.7f;

    static readonly Surface white = Surfaces.Painted(0xFFF6E9) with { Gloss = .3f };

    public static Paper MintBlossoms() => CreateWallpaper(18, CreateBlossoms(0xBFE0D0, 0xC9E7D8, 0xFFFBF0, 0xF7CB6B)).AddPanels(white);

    public static Paper PeachBlossoms() => CreateWallpaper(1, CreateBlossoms(0xF7C6BA, 0xFAD3C8, 0xFFFBF2, 0xF7CB6B)).AddPanels(white);

    public static Paper LilacStars() => CreateWallpaper(2,
        SurfacePatterns.Stars(SurfacePatterns.Stripes(7.33f, 0xC9C2F0, 0xD3CDF5), 0xFFF4CC, 7.33f, 1.5f).FitMotifs(7.33f, RailTop)).AddPanels(white);

    public static Paper ButterTiles() => CreateWallpaper(3, SurfacePatterns.Tiles(0xFBE3A6, 0xFDEBBF, 5.5f).Fit(5.5f));

    /// <summary>A wallpaper with blue stripes above white boards.</summary>
    public static Paper SeasideBoards() => CreateWallpaper(4, SurfacePatterns.Stripes(5.5f, 0xBCDFF0, 0xCDE9F5)).AddPanels(white, high: 24);

    /// <summary>A wallpaper that looks like fish scales.</summary>
    public static Paper Scallops() => CreateWallpaper(5, (x, z) =>
    {
        const float size = 5.5f;
        // The pattern of fish scales consists of overlapping rows of discs.
        for (var row = (int)MathF.Floor(z / size * 2) - 1; ; row++)
        {
            float u = x / size + (row % 2 == 0 ? 0 : .5f), column = MathF.Round(u);
            var away = new Vector2(u - column, z / size - row * .5f).Length();
            if (away < .56f)
                return Rgb(away > .5f ? 0xF2FAF4 : HashNoise((int)column, row) switch { < .34f => 0xA9DCDAu, < .67f => 0xB9E4E0u, _ => 0xC6EBE6u });
        }
    }).AddPanels(white, high: 9);

    public static Paper StrawberryStripes() =>
        CreateWallpaper(6, SurfacePatterns.Stripes(4, 0xFBCBD3, 0xFFF1E8, 0xFDDADF, 0xFFF1E8))
            .AddPanels(Surfaces.Painted(0xFFE4DF) with { Gloss = .3f });

    public static Paper Sprinkles()
    {
        uint[] colors = [0xF7A9B8, 0xA7DCCB, 0xF8D27F, 0xBBD4F4, 0xD5C3F2];
        return CreateWallpaper(7, SurfacePatterns.Scattered(SurfacePatterns.Plain(0xFDEEDD), 4.4f, 5, (off, i) =>
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float along = off.X * cos + off.Y * sin, across = off.Y * cos - off.X * sin;
            return MathF.Max(MathF.Abs(along) - .8f, 0) is var over && over * over + across * across < .1f ? Rgb(colors[(i % 5 + 5) % 5]) : null;
        }).FitMotifs(5, 9.7f)).AddPanels(white, high: 9);
    }

    /// <summary>A wallpaper with young birches. Their treetops form a row at the top of the wall.</summary>
    public static Paper Woodland() => CreateWallpaper(8, (x, z) =>
    {
        // The wallpaper has treetops at the top and bushes at the bottom.
        if (IsInFoliage(x, 47 - z, 8, 1))
            return Rgb(0xC5E0B4);
        if (IsInFoliage(x + 3, 42 - z, 7, 2))
            return Rgb(0xD4E9C4);
        if (IsInFoliage(x, z - 6, 6, 3))
            return Rgb(0xCBE3B8);
        var tree = (int)MathF.Floor(x / 11);
        float trunk = x - (tree + .5f + .5f * (HashNoise(tree, 4) - .5f)) * 11, wide = .8f + .3f * HashNoise(tree, 5);
        if (MathF.Abs(trunk) < wide)
        {
            // Birch bark has short dark lines, which begin at both sides of the trunk.
            var mark = (int)MathF.Floor(z / 2.6f);
            var line = z - mark * 2.6f < .45f && HashNoise(tree, mark, 6) < .5f && trunk * (HashNoise(tree, mark, 7) < .5f ? 1 : -1) > wide * .1f;
            return Rgb(line ? 0xDCCBB4u : 0xFFFAF0u);
        }
        return Rgb(IsInFoliage(x + 5, z - 11, 8, 8) ? 0xDDEDCDu : 0xEEF4E0u);
    });

    /// <summary>Whether a point is inside a row of bushes or treetops with a wavy edge.</summary>
    static bool IsInFoliage(float x, float over, float step, int seed)
    {
        if (over < 0)
            return true;
        for (var i = (int)MathF.Floor(x / step) - 1; i <= (int)MathF.Floor(x / step) + 1; i++)
        {
            float r = step * (.55f + .25f * HashNoise(i, seed)), dx = x - (i + .5f) * step;
            if (dx * dx + over * over < r * r)
                return true;
        }
        return false;
    }

    public static Paper IvyTrellis() => CreateWallpaper(9, SurfacePatterns.Scattered((x, z) =>
    {
        // The laths cross where the leaves are.
        float a = (x + z) / IvyStep + .25f, b = (x - z) / IvyStep + .25f;
        return Rgb(MathF.Min(MathF.Abs(a - MathF.Round(a)), MathF.Abs(b - MathF.Round(b))) < .035f ? 0xE3DCBFu : 0xF6F1DEu);
    }, IvyStep / 2, IvyStep, static (off, _) =>
        ivyLeaf.Distance(off) > 0 ? null : Rgb(MathF.Abs(off.X) < .16f && off.Y > -1 ? 0x86B57Cu : 0xA3CB94u))
        .FitMotifs(IvyStep, RailTop)).AddPanels(Wood.Pale);

    const float IvyStep = 14.6667f;
    static readonly Outline ivyLeaf = Heart(2.1);

    public static Paper SheetMusic() => CreateWallpaper(10, (x, z) =>
    {
        // Three staves fit between the rail and the ceiling.
        const float step = (House.VisibleWallHeight - RailTop) / 3;
        z -= RailTop;
        var up = z - MathF.Floor(z / step) * step - 1.2f * MathF.Sin(x / House.Size * MathF.Tau) - 2.3f;
        var line = up is > -.12f and < 4.92f && MathF.Abs(up / 1.2f - MathF.Round(up / 1.2f)) < .1f;
        int note = (int)MathF.Floor(x / 4.889f), row = (int)MathF.Floor(z / step);
        float high = (int)(HashNoise(note, row, 8) * 7) * .6f + .6f, dx = x - (note + .5f) * 4.889f, dy = up - high;
        var ink = HashNoise(note, row, 9) < .5f && (dx * dx + dy * dy * 1.7f < .42f || dx is > .42f and < .66f && dy is > 0 and < 3.2f);
        return Rgb(ink ? 0xA97F66u : line ? 0xDDC6A6u : 0xFBF1DEu);
    }).AddPanels(Wood.Walnut);

    public static Paper VelvetRoses() => CreateWallpaper(11, CreateBlossoms(0xD98C93, 0xE0989D, 0xF3BDB9, 0xF9DFC6)).AddPanels(white);

    public static Paper WhiteBricks() => CreateWallpaper(12, SurfacePatterns.Bricks(0xF5E6D9, 0xEAD6C6, 0xD0B5A0, 8, 3.6f).Fit(3.6f));

    /// <summary>A bathroom wallpaper with glossy tiles on the lower part of the wall.</summary>
    public static Paper BathTiles()
    {
        var tiles = SurfacePatterns.Tiles(0xA9DCE0, 0xB8E4E6, 5.5f).Fit(5.5f, high: 27);
        return CreateWallpaper(13, SurfacePatterns.Plain(0xFDF4E6))
            .Add(Surfaces.China(0xB7E2E4) with { Gloss = .8f, Pattern = p => tiles(p.X, p.Z) }, Block(V(-1, 0, 0), V(House.Size + 1, .4, 27.5), .1))
            .Add(Surfaces.China(0x8ECBD2), Block(V(-1, 0, 27), V(House.Size + 1, .9, 28.6), .35));
    }

    static Paper CreateWallpaper(int number, Print print) => Paper.Wall(number, new(Vector3.One)
    {
        Pattern = p => print(p.X, p.Z),
        Grain = p => .02f * Noise(p * 3),
    });

    static Print CreateBlossoms(uint ground, uint stripe, uint petal, uint heart) =>
        SurfacePatterns.Blossoms(ground, stripe, petal, heart).FitMotifs(9, RailTop);

    /// <summary>Covers the lower part of the wall with narrow vertical boards and a rail.</summary>
    static Paper AddPanels(this Paper paper, Surface wood, double high = 15) => paper
        .Add(CutIntoBoards(wood), Block(V(-1, 0, 0), V(House.Size + 1, .45, high), .1))
        .Add(wood, Block(V(-1, 0, high - .6), V(House.Size + 1, 1.1, high + .7), .35));

    /// <summary>Creates vertical boards with grooves between them. Each board has its own grain.</summary>
    static Surface CutIntoBoards(Surface wood)
    {
        const float wide = 3.4f;
        var boards = wood with { Grain = p => -.25f * SmoothStep(.42f, .5f, MathF.Abs((p.X + 100) / wide % 1 - .5f)) };
        return wood.Pattern == null ? boards : boards with
        {
            Pattern = p => wood.At(new(p.Z + HashNoise((int)((p.X + 100) / wide), 3) * 400, p.Y, p.X)),
        };
    }
}
