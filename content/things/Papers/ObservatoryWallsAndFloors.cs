namespace Casolet.Content.Things.Papers;

public static class ObservatoryWallsAndFloors
{
    /// <summary>A wallpaper with mountains at dusk and stars above them.</summary>
    public static Paper DuskSky()
    {
        (float Up, uint Color)[] sky = [(8, 0xF8CDB8), (16, 0xDDB6DC), (27, 0x9E9BDD), (40, 0x6B78C4), (53, 0x5263B2)];
        var stars = SurfacePatterns.Stars((_, _) => Vector3.Zero, 0xFFF1C6, 8, 1.15f);
        return Paper.Wall(45, new(Vector3.One)
        {
            Grain = p => .03f * Noise(p * 3),
            Pattern = p =>
            {
                float x = p.X / House.Size * MathF.Tau, z = p.Z;
                // There are three rows of mountains. The nearest one is the darkest. They continue across the corner of the room.
                if (z < 7 + 2.2f * MathF.Sin(x * 2 + 1) + .9f * MathF.Abs(MathF.Sin(x * 7)))
                    return Rgb(0x6672BC);
                if (z < 11.4f + 2.6f * MathF.Sin(x * 3 + 3) + .8f * MathF.Abs(MathF.Sin(x * 5 + .6f)))
                    return Rgb(0x8A8FD2);
                if (z < 16 + 3 * MathF.Sin(x * 2 + 4.4f) + MathF.Abs(MathF.Sin(x * 6)))
                    return Rgb(0xB3A9DF);
                // There are more stars at the top of the wall.
                var starZ = z + 2.5f;
                var star = stars(p.X, starZ);
                int column = (int)MathF.Floor(p.X / 8), row = (int)MathF.Floor(starZ / 8 + (column % 2 == 0 ? 0 : .5f));
                if (star != Vector3.Zero && HashNoise(column, row, 4) < (row - 2) * .22f)
                    return star;
                var i = 1;
                while (i < sky.Length - 1 && z > sky[i].Up)
                    i++;
                return Vector3.Lerp(Rgb(sky[i - 1].Color), Rgb(sky[i].Color), SmoothStep(sky[i - 1].Up, sky[i].Up, z));
            },
        }).Add(Wood.Walnut, Block(V(-1, 0, 0), V(House.Size + 1, .9, 3), .35))
            .Add(Surfaces.Gold, Block(V(-1, 0, 2.8), V(House.Size + 1, 1.1, 3.5), .3));
    }

    /// <summary>Floorboards with orbits of brass around a sun in the middle of the room.</summary>
    public static Paper OrbitBoards()
    {
        var boards = SurfacePatterns.Boards(0xC79468, 0xB07C54, wide: 7.333f);
        (float Orbit, float Turn, float Size, uint Color)[] worlds =
            [(14, .6f, 1.5f, 0xEFA48C), (23, 2.9f, 2, 0x7DB5D8), (32, 4.6f, 1.7f, 0xE58577), (40, 1.7f, 2.9f, 0xF6D08A)];
        return Paper.Floor(45, new(Vector3.One)
        {
            Gloss = .5f,
            Roughness = .35f,
            Pattern = p =>
            {
                var off = new Vector2(p.X - House.Size / 2, p.Y - House.Size / 2);
                float away = off.Length(), ray = MathF.Atan2(off.X, off.Y) / MathF.Tau * 12;
                if (away < 4.4f || away < 8.4f && MathF.Abs(ray - MathF.Round(ray)) < (8.4f - away) * .06f)
                    return Rgb(0xF0C268);
                foreach (var (orbit, turn, size, color) in worlds)
                {
                    var from = (off - new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * orbit).Length();
                    if (from < size)
                        return Rgb(color);
                    if (from < size + .5f || MathF.Abs(away - orbit) < .28f)
                        return Rgb(0xEDC272);
                }
                return boards(p.X, p.Y);
            },
        });
    }
}
