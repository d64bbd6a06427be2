namespace Casolet.Content.Things.Papers;

public static class Floors
{
    public static Paper HoneyBoards() => CreateFloor(17, SurfacePatterns.Boards(0xDDAE7C, 0xCB9662));

    public static Paper PaleBoards() => CreateFloor(1, SurfacePatterns.Boards(0xEACBA6, 0xDCB78C));

    public static Paper Herringbone() => CreateFloor(2, SurfacePatterns.Herringbone(0xDDB083, 0xC59062));

    public static Paper PeachTiles() => CreateFloor(3, SurfacePatterns.Tiles(0xFBEFE0, 0xF4C4AE, 8.8f), gloss: .7f);

    /// <summary>Planks that look bleached by the sun.</summary>
    public static Paper DriftwoodPlanks() => CreateFloor(4, SurfacePatterns.Boards(0xE9E3D6, 0xCFD6D0, wide: 7.33f, length: 40), gloss: .15f);

    /// <summary>Sand with ripples and a few shells.</summary>
    public static Paper Beach() => Paper.Floor(5, new(Vector3.One)
    {
        Grain = p => .14f * MathF.Sin(p.Y * 1.1f + 2.4f * Noise(p * .12f) * 3) + .05f * Noise(p * 4),
        Pattern = p => sand(p.X, p.Y),
    });

    static readonly Print sand = SurfacePatterns.Scattered(SurfacePatterns.Plain(0xF5DFB4), 14.7f, 17.6f, (off, i) =>
    {
        off += new Vector2(HashNoise(i, 1) - .5f, HashNoise(i, 2) - .5f) * 6;
        float turn = MathF.Atan2(off.X, off.Y), rib = MathF.Abs(MathF.Sin(turn * 7));
        return off.Length() < .8f + .3f * MathF.Cos(turn)
            ? Rgb(i % 2 == 0 ? rib > .5f ? 0xF9C7BCu : 0xF3B1A8u : rib > .5f ? 0xFFF6E8u : 0xEFDCC8u)
            : null;
    }).FitMotifs(17.6f, 1, House.Size);

    public static Paper CandyHoneycomb() => CreateFloor(6, SurfacePatterns.Honeycomb(4.2f, 0xFFFAF2, 0xFFCBD5, 0xFFE9DC, 0xCBF1E2), gloss: .5f);

    /// <summary>A floor of butter biscuits with fork marks.</summary>
    public static Paper Biscuits() => Paper.Floor(7, new(Vector3.One)
    {
        Gloss = .2f,
        Pattern = p => baked(p.X, p.Y),
        Grain = p => -.35f * GetForkMarkDepth(p.X) * GetForkMarkDepth(p.Y),
    });

    static readonly Print baked = SurfacePatterns.Tiles(0xF0CD94, 0xEBC487, 8.8f);

    static float GetForkMarkDepth(float x) => SmoothStep(.16f, .05f, MathF.Abs(x / 2.9333f - MathF.Floor(x / 2.9333f) - .5f));

    /// <summary>A lawn with daisies.</summary>
    public static Paper Meadow() => Paper.Floor(8, new(Vector3.One)
    {
        Fuzz = .3f,
        Pattern = p => grass(p.X, p.Y),
        Grain = p => .3f * Noise(p * 2.2f) + .12f * Noise(p * 6),
    });

    static readonly Print grass = SurfacePatterns.Scattered(SurfacePatterns.Stripes(11, 0xB2D68F, 0xBDDD9B), 11, 14.7f, (off, i) =>
    {
        off += new Vector2(HashNoise(i, 1) - .5f, HashNoise(i, 2) - .5f) * 4;
        return off.Length() < .42f ? Rgb(0xF8CF63)
            : off.Length() < .75f + .45f * MathF.Abs(MathF.Cos(MathF.Atan2(off.Y, off.X) * 3)) ? Rgb(0xFFFBF2)
            : null;
    }).FitMotifs(14.7f, 1, House.Size);

    public static Paper MossyStones() => CreateFloor(9, SurfacePatterns.Bricks(0xE4DCCB, 0xCFCDB8, 0xA9C48C, 11, 7.33f, gap: .9f), gloss: .15f);

    public static Paper ConcertParquet() => CreateFloor(10, SurfacePatterns.Herringbone(0xA9714E, 0x8A573B, wide: 3.6667f), gloss: .8f);

    public static Paper StarCarpet() => CreateCarpet(11,
        SurfacePatterns.Stars(SurfacePatterns.Plain(0xC3B7E8), 0xF8EBC2, 8, 1.2f).FitMotifs(8, 1, House.Size));

    public static Paper TerracottaTiles() => CreateFloor(12, SurfacePatterns.Bricks(0xE5A382, 0xD68D6C, 0xF0D9C0, 8, 8, gap: .5f), gloss: .3f);

    public static Paper BathMosaic() => CreateFloor(13, SurfacePatterns.Honeycomb(2.2f, 0xF4FAF8, 0xBFE6E6, 0xD4F0EC, 0xFDFCF6, 0xA9DADF), gloss: 1);

    static Paper CreateFloor(int number, Print print, float gloss = .35f) => Paper.Floor(number, new(Vector3.One)
    {
        Gloss = gloss,
        Roughness = .4f,
        Pattern = p => print(p.X, p.Y),
    });

    static Paper CreateCarpet(int number, Print print) => Paper.Floor(number, new(Vector3.One)
    {
        Fuzz = .3f,
        Pattern = p => print(p.X, p.Y),
        Grain = p => .12f * Noise(p * 3) + .1f * Noise(p * 7),
    });
}
