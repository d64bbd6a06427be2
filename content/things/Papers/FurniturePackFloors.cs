namespace Casolet.Content.Things.Papers;

/// <summary>Floor coverings that the store sells as parts of furniture packs.</summary>
public static class FurniturePackFloors
{
    /// <summary>Cream and brown tiles.</summary>
    public static Paper CocoaTiles() => CreateFloor(60, SurfacePatterns.Tiles(0xFBEBD5, 0xDCB08C, 7.3333f), gloss: .7f);

    /// <summary>A floor of overlapping carpets.</summary>
    public static Paper TentCarpets()
    {
        const float high = 22;
        (uint Ground, uint Band, uint Figure)[] dyes =
            [(0xD3AECB, 0xEACBD4, 0xF3E0C0), (0xBBAEDD, 0xD9CEEE, 0xF3E0C0), (0xE0B5BC, 0xF1D3C8, 0xF8E8CE)];
        return Paper.Floor(61, new(Vector3.One)
        {
            Fuzz = .3f,
            Grain = p => .12f * Noise(p * 3) + .1f * Noise(p * 7),
            Pattern = p =>
            {
                var row = (int)MathF.Floor(p.Y / high);
                // Rows of three carpets alternate with rows of four, so that all of them are whole.
                var wide = (float)House.Size / (row % 2 == 0 ? 3 : 4);
                var along = p.X / wide;
                var column = (int)MathF.Floor(along);
                var (ground, band, figure) = dyes[((column + row * 2) % 3 + 3) % 3];
                float u = MathF.Abs(along - column - .5f) * wide,
                    v = MathF.Abs(p.Y - (row + .5f) * high),
                    edge = MathF.Min(wide / 2 - u, high / 2 - v);
                if (edge < .25f)
                    return Rgb(ground) * .78f;
                if (edge is > 1.3f and < 2.7f)
                    return Rgb(MathF.Abs((u + v) % 1.8f - .9f) < .35f ? figure : band);
                var lozenge = u / 8.4f + v / 5.6f;
                return Rgb(lozenge < .22f ? figure : lozenge is > .5f and < .62f or > .92f and < 1 ? band : ground);
            },
        });
    }

    /// <summary>Wide boards of spruce.</summary>
    public static Paper SpruceBoards()
    {
        var boards = SurfacePatterns.Boards(0xEDD0A6, 0xDFB986, wide: 8.8f, length: 46);
        return CreateFloor(62, (x, y) =>
        {
            // Some boards have a knot.
            int row = (int)MathF.Floor(y / 8.8f), at = (int)MathF.Floor(x / 17);
            var off = new Vector2((x - (at + .2f + .6f * HashNoise(at, row, 2)) * 17) * .5f, y - (row + .3f + .4f * HashNoise(at, row, 3)) * 8.8f);
            var size = off.Length() / (.4f + .8f * HashNoise(at, row, 5));
            return HashNoise(at, row, 4) < .42f && size < 1 ? Rgb(size < .5f ? 0xCB9A6Bu : 0xDAB280u) : boards(x, y);
        }, gloss: .3f);
    }

    /// <summary>Octagonal tiles with small green squares in between.</summary>
    public static Paper GardenTiles()
    {
        const float size = 8;
        return CreateFloor(63, static (x, y) =>
        {
            float u = x / size - MathF.Round(x / size), v = y / size - MathF.Round(y / size), corner = MathF.Abs(u) + MathF.Abs(v);
            if (corner < .24f)
                return Rgb(0x9CCBB0);
            if (corner < .27f || MathF.Min(MathF.Abs(u), MathF.Abs(v)) < .025f)
                return Rgb(0xC9B79D);
            return Vector3.Lerp(Rgb(0xF8EEDF), Rgb(0xF1E2CE), HashNoise((int)MathF.Floor(x / size), (int)MathF.Floor(y / size), 8));
        }, gloss: .5f);
    }

    static Paper CreateFloor(int number, Print print, float gloss) => Paper.Floor(number, new(Vector3.One)
    {
        Gloss = gloss,
        Roughness = .4f,
        Pattern = p => print(p.X, p.Y),
    });
}
