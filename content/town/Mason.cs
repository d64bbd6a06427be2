using Casolet.Content.Things;

namespace Casolet.Content.Town;

/// <summary>
/// Adds walls, roofs, windows and doors to the models of houses. Fronts face +y. The models are small: a house is only as large as a sofa.
/// </summary>
sealed class Mason(Model3D house, uint trim = 0xFFF8EC)
{
    readonly Surface white = Surfaces.Painted(trim) with { Gloss = .3f };

    /// <summary>The coordinate system of a wall, in which windows and doors are placed. Its axes point along the wall, up, and outwards.</summary>
    /// <param name="Out">The coordinate of the wall's surface in the model of the house: y for the front, x for the left and the right wall.</param>
    public readonly record struct Wall(float Out, Side Side)
    {
        public Shape Box(float a0, float z0, float a1, float z1, float from, float to, float round) => Side switch
        {
            Side.Front => Block(V(a0, Out + from, z0), V(a1, Out + to, z1), round),
            Side.Right => Block(V(Out + from, a0, z0), V(Out + to, a1, z1), round),
            _ => Block(V(Out - to, a0, z0), V(Out - from, a1, z1), round),
        };

        public Vector3 At(float along, float up, float off) => Side switch
        {
            Side.Front => V(along, Out + off, up),
            Side.Right => V(Out + off, along, up),
            _ => V(Out - off, along, up),
        };
    }

    public enum Side { Front, Right, Left }

    public static Surface Plaster(uint color) => new(Rgb(color)) { Grain = p => .05f * Noise(p * 1.7f) };

    public static Surface Boards(uint color) => new(Rgb(color))
    {
        Gloss = .15f,
        Grain = p => -.26f * SmoothStep(.40f, .5f, MathF.Abs(p.Z / 2.3f - MathF.Floor(p.Z / 2.3f) - .5f)),
    };

    public void AddWalls(Vector3 low, Vector3 high, Surface wall)
    {
        house.Add(new Surface(Rgb(0xD9CBBF)) { Grain = p => .12f * Noise(p * 1.6f) },
            Block(low - V(.7f, .7f, 0), V(high.X + .7f, high.Y + .7f, low.Z + 1.5f), .4f));
        house.Add(wall, Block(low + V(0, 0, 1), high, .5f));
        foreach (var (x, y) in new[] { (low.X, high.Y), (high.X, high.Y), (high.X, low.Y), (low.X, low.Y) })
            house.Add(white, Block(V(x - .6f, y - .6f, low.Z + 1.2f), V(x + .6f, y + .6f, high.Z), .3f));
    }

    /// <summary>Adds a gable roof with round tiles.</summary>
    /// <param name="alongX">Whether the top edge of the roof is parallel to the x axis.</param>
    public void AddRoof(Vector3 low, Vector3 high, float rise, uint tiles, Surface gable, bool alongX, float eaves = 2.4f)
    {
        var centre = (low + high) / 2;
        float half = (alongX ? high.Y - low.Y : high.X - low.X) / 2, length = (alongX ? high.X - low.X : high.Y - low.Y) / 2;
        float steep = rise / half, cos = 1 / MathF.Sqrt(1 + steep * steep), top = high.Z + rise + .6f;
        (float Across, float Along) Turned(Vector3 p) => alongX ? (p.Y - centre.Y, p.X - centre.X) : (p.X - centre.X, p.Y - centre.Y);

        Shape Slopes(float overhang, float ends, float thick, float lift) => new(p =>
        {
            var (across, along) = Turned(p);
            across = MathF.Abs(across);
            const float round = .45f;
            var sheet = MathF.Abs((p.Z - lift - top + steep * MathF.Sqrt(across * across + .5f)) * cos + thick / 2) - thick / 2 + round;
            var edge = MathF.Max(across - half - overhang, MathF.Abs(along) - length - ends) + round;
            return (MathF.Min(MathF.Max(sheet, edge), 0)
                + MathF.Sqrt(MathF.Max(sheet, 0) * MathF.Max(sheet, 0) + MathF.Max(edge, 0) * MathF.Max(edge, 0))
                - round) * .92f;
        }, Corner(-1, overhang, ends, high.Z - steep * overhang - thick * 1.6f), Corner(1, overhang, ends, top + lift + .6f));
        Vector3 Corner(int side, float overhang, float ends, float z) => alongX
            ? V(centre.X + side * (length + ends), centre.Y + side * (half + overhang), z)
            : V(centre.X + side * (half + overhang), centre.Y + side * (length + ends), z);

        house.Add(Tiles(tiles, p => (MathF.Abs(Turned(p).Across) / cos, Turned(p).Along)), Slopes(eaves, eaves, 1.7f, 0));
        // The white boards below the edges of the roof
        house.Add(white, Slopes(eaves - .3f, eaves + .35f, .9f, -1.1f));
        house.Add(gable, new Shape(p =>
        {
            var (across, along) = Turned(p);
            var under = (p.Z - top + 1.9f + steep * MathF.Abs(across)) * cos;
            return MathF.Max(under, MathF.Max(MathF.Abs(along) - length, high.Z - 1.5f - p.Z));
        }, Corner(-1, 0, 0, high.Z - 1.5f), Corner(1, 0, 0, top)));
        var (a, b) = alongX
            ? (V(centre.X - length - eaves, centre.Y, top), V(centre.X + length + eaves, centre.Y, top))
            : (V(centre.X, centre.Y - length - eaves, top), V(centre.X, centre.Y + length + eaves, top));
        house.Add(Surfaces.Painted(tiles) with { Gloss = .35f }, Rod(a, b, .95f));
    }

    /// <summary>Creates the surface of a tiled roof.</summary>
    /// <param name="map">Returns how far down the roof a point is, and its position along the row of tiles.</param>
    public static Surface Tiles(uint color, Func<Vector3, (float Down, float Along)> map, float size = 2.9f)
    {
        var clay = Rgb(color);
        (float Down, float Across, int Row, int Column) Find(Vector3 p)
        {
            var (down, along) = map(p);
            var row = MathF.Floor(down / size);
            // Find the roof tile that covers this point.
            for (var above = 1; above >= 0; above--)
            {
                float r = row - above + 1, x = along / size + (((int)r & 1) == 0 ? 0 : .5f), column = MathF.Floor(x), across = x - column - .5f;
                var end = .62f + .38f * MathF.Sqrt(MathF.Max(1 - across * across * 4, 0));
                var into = down / size - r + 1;
                if (into <= end)
                    return (into, across, (int)r, (int)column);
            }
            return (0, 0, (int)row, 0);
        }
        return new(clay)
        {
            Gloss = .35f,
            Roughness = .4f,
            Pattern = p =>
            {
                var (down, across, row, column) = Find(p);
                var tone = .90f + .16f * HashNoise(row, column, 5);
                var end = .62f + .38f * MathF.Sqrt(MathF.Max(1 - across * across * 4, 0));
                return clay * (tone * (1 - .28f * SmoothStep(end - .16f, end, down) - .12f * SmoothStep(.42f, .5f, MathF.Abs(across))));
            },
            Grain = p =>
            {
                var (down, across, _, _) = Find(p);
                return .5f * down - .5f * across * across;
            },
        };
    }

    /// <summary>Adds a window in a white frame.</summary>
    /// <param name="flowers">The color of the flowers in a box below the window. Null for no flower box.</param>
    /// <param name="shutters">The color of the shutters. Null for none.</param>
    public void AddWindow(Wall wall, float along, float z, float wide = 5.6f, float tall = 6.4f, uint? flowers = null, uint? shutters = null)
    {
        var glass = new Surface(Rgb(0xAEDDF2))
        {
            Emission = .22f,
            Gloss = 1.2f,
            Roughness = .1f,
            // Two slanting reflections of the sky on the glass
            Pattern = p => ((p.X + p.Y) * .8f + p.Z) % 7 is > 2 and < 3.6f or > 4.2f and < 4.8f ? Rgb(0xEAF8FD) : Rgb(0x9AD2EE),
        };
        house.Add(white,
            wall.Box(along - .8f, z - .8f, along + wide + .8f, z + tall + .8f, -.3f, .7f, .3f),
            wall.Box(along - 1.3f, z - 1.4f, along + wide + 1.3f, z - .5f, -.2f, 1.4f, .3f));
        house.Add(glass, wall.Box(along, z, along + wide, z + tall, .2f, .8f, .05f));
        house.Add(white,
            wall.Box(along + wide / 2 - .3f, z, along + wide / 2 + .3f, z + tall, .5f, 1, .1f),
            wall.Box(along, z + tall * .56f, along + wide, z + tall * .56f + .6f, .5f, 1, .1f));
        if (shutters is { } paint)
            foreach (var x in new[] { along - 3.6f, along + wide + 1 })
                house.Add(Surfaces.Painted(paint) with { Gloss = .25f, Grain = p => .12f * MathF.Sin(p.Z * 5) },
                    wall.Box(x, z - .6f, x + 2.6f, z + tall + .6f, -.1f, .8f, .3f));
        if (flowers is not { } petals)
            return;
        house.Add(Wood.Honey, wall.Box(along - .6f, z - 2.6f, along + wide + .6f, z - .4f, .4f, 2.6f, .4f));
        var count = (int)(wide * 1.5f);
        for (var i = 0; i < count; i++)
        {
            var x = along + wide * (i + .5f) / count;
            house.Add(Surfaces.Leaf(i % 2 == 0 ? 0x6DB36Bu : 0x84C482u), Ball(wall.At(x, z - .2f, 1.6f), .85f));
            house.Add(Cloth.Felt(i % 3 == 2 ? 0xFFF8EC : petals), Ball(wall.At(x + .2f, z + .5f + i % 2 * .5f, 1.9f + i % 2 * .4f), .62f));
        }
    }

    /// <summary>Adds a door with a round top. If it is near the ground, it also gets two steps.</summary>
    public void AddDoor(Wall wall, float along, uint paint, float wide = 6, float tall = 9.4f, float z = 1.4f)
    {
        var middle = along + wide / 2;
        Shape Arch(float grow, float from, float to)
        {
            var half = wide / 2 + grow;
            var outline = new List<Vector2> { new(-half, 0), new(half, 0) };
            for (var i = 0; i <= 10; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.PI / 10);
                outline.Add(new(cos * half, tall - wide / 2 + sin * half));
            }
            var slab = Slab(new([.. outline]), to - from, .2f);
            var at = wall.At(middle, z, (from + to) / 2);
            return (wall.Side == Side.Front ? slab : slab.Turn(Vector3.UnitZ, 90)).Move(at.X, at.Y, at.Z);
        }
        // The door frame is deep, so that it leaves no gap in curved or slanting walls.
        house.Add(white, Arch(.9f, -2, .8f));
        house.Add(Surfaces.Painted(paint) with { Grain = p => .1f * MathF.Sin((p.X + p.Y) * 4.4f) }, Arch(0, .1f, 1.1f));
        var pane = wall.At(middle, z + tall - wide * .46f, 1.1f);
        house.Add(new Surface(Rgb(0xFFE9AE)) { Emission = .35f }, Ball(pane, wide * .19f));
        house.Add(Surfaces.Gold, Ball(wall.At(along + wide * .8f, z + tall * .42f, 1.3f), .42f));
        if (z > 3)
            return;
        house.Add(new Surface(Rgb(0xEADFCF)),
            wall.Box(along - 1, 0, along + wide + 1, 1.5f, -.4f, 2.6f, .4f),
            wall.Box(along - 1.6f, 0, along + wide + 1.6f, .7f, -.4f, 4.4f, .3f));
    }

    public void AddChimney(Vector3 foot, float tall, uint brick = 0xE8A48E)
    {
        var bricks = new Surface(Rgb(brick))
        {
            Pattern = p =>
            {
                var row = (int)MathF.Floor(p.Z / 1.1f);
                var x = (p.X + p.Y) / 2.1f + row * .5f;
                return p.Z / 1.1f - row < .14f || x - MathF.Floor(x) < .08f
                    ? Rgb(0xF8DDCB)
                    : Rgb(brick) * (.92f + .14f * HashNoise((int)MathF.Floor(x), row));
            },
        };
        house.Add(bricks, Block(foot, foot + V(3.8f, 3.8f, tall), .3f));
        house.Add(white, Block(foot + V(-.5f, -.5f, tall - .4f), foot + V(4.3f, 4.3f, tall + .8f), .35f));
        house.Add(Surfaces.Terracotta, Lathe(foot + V(1.9f, 1.9f, tall + .6f), .2f, (1.1f, 0), (.9f, 2)));
    }

    /// <summary>Adds a striped awning above a shop window or a door.</summary>
    public void AddAwning(Wall wall, float along, float wide, float z, uint stripe)
    {
        var bands = (int)MathF.Round(wide / 2.4f);
        for (var i = 0; i < bands; i++)
        {
            float x = along + wide * (i + .5f) / bands, r = wide / bands / 2 + .04f;
            house.Add(Surfaces.Painted(i % 2 == 0 ? stripe : 0xFFFAF2) with { Gloss = .2f },
                Blend(.15f, Rod(wall.At(x, z + 1.6f, .3f), wall.At(x, z - .8f, 4.6f), r), Ball(wall.At(x, z - 1.5f, 4.9f), r)));
        }
    }
}
