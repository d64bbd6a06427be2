namespace Casolet.Content.Things.Papers;

public static class TeaGardenWallsAndFloors
{
    static readonly Surface cedar = Wood.Of(0xAE7F5E, 0x93664A);

    /// <summary>A wall of rice paper between wooden beams, with the shadows of bamboo.</summary>
    public static Paper BambooShadows()
    {
        var paper = Paper.Wall(46, new(Vector3.One)
        {
            Grain = p => .05f * Noise(new(p.X * 1.2f, 0, p.Z * 5)),
            Pattern = p =>
            {
                for (var i = 0; i < 8; i++)
                {
                    // Each bamboo stalk leans slightly and has knots at equal distances.
                    float x = p.X - i * 11 - 2.4f - 5 * HashNoise(i, 1) - .05f * (i % 2 == 0 ? 1 : -1) * p.Z,
                        knot = 6 + 2 * HashNoise(i, 2), up = p.Z / knot;
                    if (MathF.Abs(x) < .62f + .25f * SmoothStep(.1f, 0, MathF.Abs(up - MathF.Round(up))))
                        return Rgb(MathF.Abs(up - MathF.Round(up)) < .035f ? 0xF6ECCDu : i % 3 == 0 ? 0xC9D79Cu : 0xDCE3B6u);
                    var at = (int)MathF.Round(up);
                    if (at < 3 || HashNoise(i, at, 3) < .35f)
                        continue;
                    for (var leaf = 0; leaf < 3; leaf++)
                    {
                        var (sin, cos) = MathF.SinCos(-.5f - leaf * .55f);
                        float side = HashNoise(i, at, 4) < .5f ? 1 : -1, dx = x * side, dz = p.Z - at * knot,
                            along = dx * cos + dz * sin, across = dz * cos - dx * sin;
                        if (along is > 0 and < 5.4f && MathF.Abs(across) < .75f * MathF.Sin(MathF.Pow(along / 5.4f, .7f) * MathF.PI))
                            return Rgb(0xCFDCA6);
                    }
                }
                return Rgb(0xFAF0D6);
            },
        });
        paper.Add(cedar, Block(V(-1, 0, 0), V(House.Size + 1, 1, 5), .35), Block(V(-1, 0, 40.6), V(House.Size + 1, 1.1, 42.6), .35));
        for (var i = 0; i <= 4; i++)
            paper.Add(Wood.Upright(cedar), Block(V(i * 22 - 1, 0, 0), V(i * 22 + 1, .9, 53), .3));
        return paper;
    }

    /// <summary>Straw mats with a green border.</summary>
    public static Paper StrawMats() => Paper.Floor(46, new(Vector3.One)
    {
        Fuzz = .12f,
        Grain = p => .09f * MathF.Sin(p.Y * 9) + .05f * Noise(p * 5),
        Pattern = p =>
        {
            const float wide = 22;
            var row = (int)MathF.Floor(p.Y / wide);
            float y = p.Y - row * wide, x = p.X + (row % 2 == 0 ? 0 : wide);
            var mat = (int)MathF.Floor(x / wide / 2);
            float edge = MathF.Min(y, wide - y), end = MathF.Min(x - mat * wide * 2, (mat + 1) * wide * 2 - x);
            if (edge < 1.5f)
                return Rgb(edge < .12f ? 0x5E7C55u : (x + 100) % 2.2f < .8f && edge is > .5f and < 1.1f ? 0xD9C37Eu : 0x7F9F6Au);
            return end < .14f
                ? Rgb(0xB9AD70)
                : Vector3.Lerp(Rgb(0xE8DFAC), Rgb(0xDCD197), .6f * HashNoise(row, mat) + .4f * Noise(new(p.X * .2f, p.Y * 2.4f, mat)));
        },
    });
}
