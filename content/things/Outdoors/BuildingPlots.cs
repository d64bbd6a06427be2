namespace Casolet.Content.Things.Outdoors;

/// <summary>Creates unfinished walls, building material and flowers for places where the player can build later.</summary>
public static class BuildingPlots
{
    static readonly Surface cord = new(Rgb(0xFFF6E6)) { Emission = .2f };

    /// <summary>
    /// Returns the flowers and building materials on the land of a locked room.
    /// X and Y are in cells from the back corner of the land, and Turn is in degrees.
    /// </summary>
    public static IEnumerable<(Model3D Thing, float X, float Y, float Turn)> Of(int room)
    {
        var seed = room * 11;
        yield return (UnfinishedWall(room == 6 ? 9 : 8, seed + 1), 9, room == 4 ? 4 : 9.4f, 90);
        if (room != 6)
            yield return (Line(15, seed + 1), 6.5f, 70, 90);
        if (room != 4)
            yield return (UnfinishedWall(8, seed), 4, 4, 0);
        // The plots for rooms 3 and 5 are at the sides of the house. Their outer edges are visible, so mark them with cords.
        if (room is 3 or 5)
            yield return (Line(15, seed), 70, 6.5f, 0);
        if (room == 3)
            yield return (Line(79, seed + 2), 6, 85, 0);
        if (room == 5)
            yield return (Line(79, seed + 3), 85, 6, 90);
        foreach (var (thing, x, y, turn) in GetBuildingMaterial(room))
            yield return (thing, x, y, turn);
        for (var i = 0; i < 9; i++)
        {
            float along = 17 + i * 7.6f + HashNoise(i, seed, 1) * 4, away = 12.5f + i % 3 * 3 + HashNoise(i, seed, 2) * 3;
            yield return (Flowers(i, seed), room == 5 ? along : away, room == 5 ? away : along, 0);
        }
        for (var i = 0; i < 8; i++)
            yield return (Flowers(i + 3, seed), 26 + HashNoise(i, seed, 3) * 48, 26 + HashNoise(i, seed, 4) * 48, 0);
    }

    /// <summary>Returns the building material and tools on the land where a room will be built, with their positions and rotations.</summary>
    static (Model3D, float, float, float)[] GetBuildingMaterial(int room) => room switch
    {
        3 => [(Planks(), 42, 34, 90), (Wheelbarrow(), 30, 62, 20)],
        4 =>
        [
            (Planks(), -10, 24, 90), (Wheelbarrow(), -5, -8, 100),
            (Tulips(0xFFF7EC, 3), -10, 66, 0), (Tulips(0xF7A3B0, 8), -16, 74, 0), (GardenObjects.Daisies(0xFFFFFF, 5), -26, 36, 0)
        ],
        5 => [(Planks(), 34, 22, 0), (Wheelbarrow(), 66, 26, 70)],
        _ => [(Planks(), 34, 20, 0)],
    };

    static Model3D Flowers(int which, int seed)
    {
        uint[] petals = [0xF7A3B0, 0xFFD873, 0xFFF7EC, 0xC6B2F0, 0xFFB48C];
        return which % 4 == 3 ? GardenObjects.Daisies(0xFFFFFF, which + seed) : Tulips(petals[(which + seed) % petals.Length], which + seed);
    }

    internal static Surface Stone(int number, int seed) =>
        new(Vector3.Lerp(Rgb(0xE9D6C2), Rgb(0xF8ECDD), HashNoise(number, seed))) { Grain = p => .12f * Noise(p * 1.4f) };

    /// <summary>The first three rows of stones of a wall that runs along the x axis. Each row is shorter than the one below.</summary>
    static Model3D UnfinishedWall(int stones, int seed)
    {
        var wall = Model3D.Part();
        for (var course = 0; course < 3; course++)
            for (var i = 0; i < stones - course * 3; i++)
            {
                float x = i * 8.4f + course % 2 * 4.2f, askew = HashNoise(i, course, seed) * .3f;
                wall.Add(Stone(i * 3 + course, seed), Block(V(x, askew, course * 3.1), V(x + 8.1, 5 + askew, course * 3.1 + 3.1), .7));
            }
        return wall;
    }

    static Model3D Planks()
    {
        var pile = Model3D.Part();
        for (var layer = 0; layer < 4; layer++)
        {
            var z = 1.6f + layer * 2.5f;
            foreach (var x in new[] { 4f, 27 })
                pile.Add(BuildingSite.Timber, Block(V(x, .2, z - 1.5), V(x + 2, 11, z), .2));
            for (var i = 0; i < 4 - layer / 3 * 2; i++)
                pile.Add(BuildingSite.Boards,
                    Block(V(HashNoise(i, layer, 1) * 3, i * 2.9, z), V(31 + HashNoise(i, layer, 2) * 3, i * 2.9 + 2.6, z + 1.1), .25));
        }
        return pile;
    }

    /// <summary>A cord between pegs, with small flags, that marks the edge of a plot. It runs along the x axis.</summary>
    static Model3D Line(float wide, int seed)
    {
        const float high = 6.2f;
        uint[] cloths = [0xF6A3AE, 0xF9D06F, 0x8ED0BE, 0x9CC3EE];
        var line = Model3D.Part();
        var spans = Math.Max((int)MathF.Round(wide / 26), 1);
        for (var i = 0; i <= spans; i++)
            line.Add(Wood.Upright(BuildingSite.Timber), Rod(V(i * wide / spans, 0, 0), V(i * wide / spans, 0, high + 1.4), .75, .95));
        line.Add(cord, Rod(V(0, .9, high), V(wide, .9, high), .3));
        var scrap = Slab(new([new(-1.7f, 0), new(1.7f, 0), new(0, -3.6f)]), .45, .2);
        for (var i = 0; i < spans * 3; i++)
            line.Add(Cloth.Felt(cloths[(i + seed) % 4]), scrap.Move((i + .5f) * wide / (spans * 3), 1, high));
        return line;
    }

    /// <summary>A wheelbarrow in which plants have started to grow.</summary>
    static Model3D Wheelbarrow()
    {
        var barrow = Model3D.Part();
        var red = Surfaces.Painted(0xF08D97);
        barrow.Add(red, Cut(Block(V(6, 0, 4.4), V(22, 12, 11), 1.6), Block(V(7, 1, 6), V(21, 11, 14), 1.2), .3));
        barrow.Add(Surfaces.Soil, Block(V(7, 1, 5.4), V(21, 11, 9.6), 1));
        foreach (var y in new[] { 1.6f, 10.4f })
            barrow.Add(BuildingSite.Timber, Rod(V(1.6, 6 + (y - 6) * .3, 3.4), V(31, y, 7.4), .7), Rod(V(20, y, 5), V(21.4, y, .7), .7));
        barrow.Add(BuildingSite.White, Drum(Vector3.Zero, 3.3, 1.8, .5).Turn(Vector3.UnitX, 90).Move(2.2, 6.9, 3.3));
        for (var i = 0; i < 5; i++)
            barrow.Put(Tulip(i % 2 == 0 ? 0xFFD873u : 0xFFF7EC, i), V(9.5 + i * 2.5, 4 + i * 7 % 5, 9), .8);
        return barrow;
    }

    static Model3D Tulip(uint petal, int seed)
    {
        var tulip = Model3D.Part();
        var high = 5.6f + HashNoise(seed, 1) * 2;
        var head = V(HashNoise(seed, 2) - .5, HashNoise(seed, 3) - .5, high);
        tulip.Add(Surfaces.Leaf(0x7CC077),
            Rod(Vector3.Zero, head, .26),
            Leaves.Blade(5, .8f, .1f).Turn(Vector3.UnitY, -68).Turn(Vector3.UnitZ, seed * 77),
            Leaves.Blade(4, .8f, .1f).Turn(Vector3.UnitY, -62).Turn(Vector3.UnitZ, seed * 77 + 170));
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.094f + seed);
            tulip.Add(Cloth.Felt(petal), Egg(head + V(cos * .55, sin * .55, 1), V(.95, .95, 1.7)));
        }
        return tulip;
    }

    internal static Model3D Tulips(uint petal, int seed)
    {
        var patch = Model3D.Part();
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            patch.Put(Tulip(petal, i + seed * 7), V(5 + cos * 1.6 * MathF.Sqrt(i), 5 + sin * 1.6 * MathF.Sqrt(i), 0));
        }
        return patch;
    }
}
