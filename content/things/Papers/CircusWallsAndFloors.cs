namespace Casolet.Content.Things.Papers;

public static class CircusWallsAndFloors
{
    /// <summary>A wallpaper that looks like the inside of a striped tent with a scalloped edge.</summary>
    public static Paper TentStripes()
    {
        const float scallop = 7.3333f;
        var paper = Paper.Wall(47, new(Vector3.One)
        {
            Grain = p => .06f * MathF.Sin(p.X / scallop * MathF.Tau) + .02f * Noise(p * 3),
            Pattern = p => Rgb((int)MathF.Floor(p.X / scallop + 20) % 2 == 0 ? 0xF8BFAAu : 0xFFF0D8u),
        });
        for (var i = 0; i < 12; i++)
            paper.Add(Cloth.Felt(i % 2 == 0 ? 0xFFF3DCu : 0x7CC8C2u),
                Both(
                    Drum(Vector3.Zero, scallop / 2 + .1, .9, .3).Turn(Vector3.UnitX, -90).Move((i + .5) * scallop, -.1, 45.4),
                    Block(V(-2, -1, 40), V(House.Size + 2, 3, 46), .1), .1),
                Block(V(i * scallop, -.1, 45), V((i + 1) * scallop, .8, 53), .1));
        // The lower part of the wall looks like the barrier around a circus ring.
        paper.Add(Surfaces.Painted(0xE9716A), Block(V(-1, 0, 0), V(House.Size + 1, .9, 9), .3))
            .Add(Surfaces.Gold,
                Block(V(-1, 0, 8.6), V(House.Size + 1, 1.3, 10), .45),
                Block(V(-1, 0, 0), V(House.Size + 1, 1.1, 1.2), .3),
                Block(V(-1, 0, 45), V(House.Size + 1, 1.1, 45.8), .3));
        for (var i = 0; i < 12; i++)
            paper.Add(Surfaces.Painted(0xFFE3A0), Slab(Star(2.3), .7, .2).Move((i + .5) * scallop, 1, 5.8));
        return paper;
    }

    /// <summary>A floor of sawdust with a circus ring and a star in the middle.</summary>
    public static Paper CircusRing()
    {
        var boards = SurfacePatterns.Boards(0xE0B07C, 0xCD9963);
        var star = Star(15);
        return Paper.Floor(47, new(Vector3.One)
        {
            Gloss = .15f,
            Grain = p => new Vector2(p.X - 44, p.Y - 44).Length() < 36 ? .14f * Noise(p * 2.6f) + .08f * Noise(p * 6) : 0,
            Pattern = p =>
            {
                var off = new Vector2(p.X - 44, p.Y - 44);
                float away = off.Length(), turn = MathF.Atan2(off.Y, off.X) / MathF.Tau * 24;
                if (away > 40)
                    return boards(p.X, p.Y);
                if (away > 36)
                    return away is > 39.5f or < 36.5f ? Rgb(0xEFC061) : Rgb((turn + 24) % 2 < 1 ? 0xEB7A70u : 0xFFF3DEu);
                var edge = star.Distance(off);
                return edge < 0 ? Rgb(0xF7CF72) : edge < 1 ? Rgb(0xFFF4DC) : Vector3.Lerp(Rgb(0xF7E0B4), Rgb(0xF0D3A0), Noise(p * .35f));
            },
        });
    }
}
