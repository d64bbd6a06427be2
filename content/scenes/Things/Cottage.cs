using Casolet.Content.Things;

namespace Casolet.Content.Scenes;

/// <summary>The 3D model of the player's house, seen from outside. The front is at y = 0, the middle at x = 0.</summary>
static class Cottage
{
    const float Wide = 70, EavesHeight = 27, RidgeHeight = 50;

    const float Depth = 26, Over = 4.5f, GableHalfWidth = 13, GableHeight = 45;

    static readonly uint[] tiles = [0xF2937E, 0xF6A08A, 0xEE8A75, 0xF7A995];

    static readonly Surface wall = new(Rgb(0xFFF0DA)) { Grain = p => .10f * Noise(p * 1.1f) + .03f * Noise(p * 4) };
    static readonly Surface white = Surfaces.Painted(0xFFFBF2) with { Gloss = .3f };
    static readonly Surface mint = Surfaces.Painted(0x93D5C4);
    static readonly Surface stone = new(Rgb(0xEFE0CF)) { Grain = p => .15f * Noise(p * 1.5f) };

    public static Model3D Whole()
    {
        var house = Model3D.Part(0, 0);
        house.Add(wall, Block(V(-Wide / 2, -Depth, 0), V(Wide / 2, 0, EavesHeight + 2), .8f));
        house.Add(stone, Block(V(-Wide / 2 - .8f, -Depth, -3), V(Wide / 2 + .8f, .8f, 3.2f), .7f));
        AddRoof(house);
        AddChimney(house, 20);
        AddBird(house, -20, 1, 0x8FC4E8);
        AddBird(house, -14, -1, 0xF7D27A);
        AddGable(house);
        AddDoor(house);
        foreach (var side in new[] { -1f, 1 })
            AddWindow(house, side * 24);
        return house;
    }

    static void AddRoof(Model3D house)
    {
        // The roof slopes back from the eaves to the ridge. Each row of tiles overlaps the one below.
        var (foot, top) = (V(0, Over, EavesHeight - 1.5f), V(0, -Depth / 2, RidgeHeight));
        var length = (top - foot).Length();
        var up = (top - foot) / length;
        var lean = MathF.Atan2(-up.Y, up.Z) * 180 / MathF.PI;
        house.Add(Surfaces.Painted(tiles[2]),
            Block(V(-Wide / 2 - 1, -.4f, 0), V(Wide / 2 + 1, .4f, length), .3f).Turn(Vector3.UnitX, lean).Move(foot.X, foot.Y, foot.Z));
        house.Add(white, Rod(foot + V(-Wide / 2 - 4, .4f, -1.2f), foot + V(Wide / 2 + 4, .4f, -1.2f), 1.1f));
        var tile = Slab(CreateTileOutline(2.6f, 6.6f), 1, .45f).Turn(Vector3.UnitX, lean + 6);
        const int rows = 9;
        for (var row = 0; row < rows; row++)
        {
            var at = foot + up * (row * length / rows + 1.8f);
            var half = Wide / 2 + 2.6f - row % 2 * 1.2f;
            var count = 15 - row % 2;
            for (var i = 0; i <= count; i++)
            {
                var x = (i - count / 2f) * half * 2 / count;
                if (MathF.Abs(x) < GableHalfWidth - 1.5f - (at.Z - EavesHeight) * GableHalfWidth / (GableHeight - EavesHeight))
                    continue;
                house.Add(Surfaces.Painted(tiles[(int)(HashNoise(i, row) * 4)]) with { Gloss = .25f }, tile.Move(x, at.Y + .8f, at.Z + .5f));
            }
        }
        house.Add(Surfaces.Painted(tiles[1]) with { Gloss = .3f }, Rod(top + V(-Wide / 2 - 2, 0, .8f), top + V(Wide / 2 + 2, 0, .8f), 1.8f));
        foreach (var x in new[] { -Wide / 2 - 4.6f, Wide / 2 + 4.6f })
            house.Add(white, Rod(V(x, foot.Y + 2, foot.Z + .2f), V(x, top.Y + 1.4f, top.Z + 1.4f), 1.7f));
    }

    /// <summary>Returns the outline of a roof tile, which is straight at the top and round at the bottom.</summary>
    static Outline CreateTileOutline(float half, float length)
    {
        var edge = new List<Vector2> { new(-half, length / 2), new(half, length / 2) };
        for (var i = 0; i <= 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 8);
            edge.Add(new(cos * half, -length / 2 + half * .8f - sin * half * .8f));
        }
        return new([.. edge]);
    }

    static void AddChimney(Model3D house, float x)
    {
        house.Add(wall, Block(V(x - 3.2f, -12, EavesHeight + 8), V(x + 3.2f, -6, RidgeHeight + 6), .6f));
        house.Add(white, Rod(V(x - 3.1f, -5.8f, EavesHeight + 15.7f), V(x + 3.1f, -5.8f, EavesHeight + 15.7f), .9f));
        house.Add(white, Block(V(x - 4, -12.8f, RidgeHeight + 5), V(x + 4, -5.2f, RidgeHeight + 7), .6f));
        house.Add(Surfaces.Terracotta, Drum(V(x, -9, RidgeHeight + 6), 2, 3.6f, .4f));
    }

    /// <summary>Adds a bird on the ridge of the roof. It faces left or right.</summary>
    static void AddBird(Model3D house, float x, float side, uint feathers)
    {
        var at = V(x, -Depth / 2, RidgeHeight + 3.6f);
        var down = Cloth.Felt(feathers);
        house.Add(down, Blend(.5f,
            Egg(at, V(2.1f, 1.6f, 1.6f)),
            Ball(at + V(side * 1.4f, .3f, 1.9f), 1.35f),
            Rod(at + V(side * -1.6f, 0, .2f), at + V(side * -3.4f, 0, 1.1f), .6f, .35f)));
        house.Add(Surfaces.Painted(0xFFF6E6), Egg(at + V(side * .5f, 1, -.2f), V(1.3f, .9f, 1.1f)));
        house.Add(Surfaces.Painted(0xF2A25C), Rod(at + V(side * 2.5f, .4f, 1.9f), at + V(side * 3.3f, .4f, 1.8f), .34f, .1f));
        house.Add(Surfaces.Ink, Ball(at + V(side * 1.9f, 1.4f, 2.2f), .27f));
    }

    /// <summary>Adds the gable above the door. It has a round window and stands on two posts.</summary>
    static void AddGable(Model3D house)
    {
        const float front = 8;
        house.Add(wall, Slab(new(new(-GableHalfWidth, EavesHeight), new(GableHalfWidth, EavesHeight), new(0, GableHeight)), front + 12, .4f)
            .Move(0, front / 2 - 6, 0));
        house.Add(white, Block(V(-GableHalfWidth - 1.5f, -1, EavesHeight - 2), V(GableHalfWidth + 1.5f, front + 1, EavesHeight + .6f), .5f));
        foreach (var side in new[] { -1f, 1 })
        {
            var (foot, top) = (V(side * (GableHalfWidth + 3.4f), 0, EavesHeight - 2.2f), V(0, 0, GableHeight + 1.6f));
            house.Add(Surfaces.Painted(tiles[1]) with { Gloss = .3f }, Board(foot, top, -17, front + 2.6f, 1.3f));
            house.Add(white, Board(foot + V(-side * .6f, 0, -2), top + V(0, 0, -2), front - 1, front + 1.8f, .9f));
            house.Add(white, Lathe(V(side * (GableHalfWidth - .6f), front - 1, 0), .3f,
                (1.3f, 0), (1.3f, 1.4f), (.85f, 1.8f), (.85f, EavesHeight - 3.4f), (1.3f, EavesHeight - 3), (1.3f, EavesHeight - 2)));
        }
        Round(house, V(0, front, 34), 4.2f);
    }

    /// <summary>Returns a plank that extends from a to b. Its front and back are at y0 and y1.</summary>
    static Shape Board(Vector3 a, Vector3 b, float y0, float y1, float thick)
    {
        var along = b - a;
        float length = along.Length(), tilt = -MathF.Atan2(along.Z, along.X) * 180 / MathF.PI;
        return Block(V(-thick * .6f, y0, -thick), V(length + thick * .6f, y1, thick), thick * .7f).Turn(Vector3.UnitY, tilt).Move(a.X, 0, a.Z);
    }

    static void Round(Model3D house, Vector3 at, float radius)
    {
        Shape Disc(float r, float thick) => Drum(Vector3.Zero, r, thick, .3f).Turn(Vector3.UnitX, -90).Move(at.X, at.Y, at.Z);
        house.Add(white, Disc(radius + 1.2f, 1));
        house.Add(glass, Disc(radius, 1.15f));
        house.Add(white,
            Block(at + V(-.45f, .5f, -radius), at + V(.45f, 1.6f, radius), .3f),
            Block(at + V(-radius, .5f, -.45f), at + V(radius, 1.6f, .45f), .3f));
    }

    static readonly Surface glass = new(Rgb(0xFFE3A0)) { Emission = .3f, Gloss = 1, Roughness = .15f };

    static void AddDoor(Model3D house)
    {
        const float half = 6.4f, straight = 14;
        house.Add(white, Slab(Arch(half + 1.5f, straight), 1.6f, .4f).Move(0, .4f, 0));
        house.Add(mint, Slab(Arch(half, straight), 1.6f, .3f).Move(0, .9f, 0));
        foreach (var x in new[] { -3.2f, 0, 3.2f })
            house.Add(Surfaces.Painted(0x7CC3B0), Block(V(x - .12f, 1.6f, .6f), V(x + .12f, 1.75f, 18), .05f));
        Round(house, V(0, 1.1f, 14.4f), 2.5f);
        house.Add(Surfaces.Gold, Ball(V(4.3f, 2.3f, 8.2f), .75f));
        house.Add(white, Block(V(-15, 0, -1), V(15, 9, .2f), .4f), Block(V(-12, 0, -3), V(12, 13, -1.4f), .4f));
    }

    static Outline Arch(float half, float straight)
    {
        var edge = new List<Vector2> { new(-half, 0), new(half, 0) };
        for (var i = 0; i <= 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 12);
            edge.Add(new(cos * half, straight + sin * half));
        }
        return new([.. edge]);
    }

    static void AddWindow(Model3D house, float x)
    {
        house.Add(white, Block(V(x - 6, 0, 8.4f), V(x + 6, 1.2f, 22.4f), .5f));
        house.Add(glass, Block(V(x - 4.9f, .4f, 9.6f), V(x + 4.9f, 1.3f, 21.2f), .2f));
        house.Add(white, Block(V(x - .4f, .8f, 9), V(x + .4f, 1.7f, 22), .25f), Block(V(x - 5, .8f, 16), V(x + 5, 1.7f, 16.8f), .25f));
        foreach (var side in new[] { -1f, 1 })
        {
            var at = x + side * 8.1f;
            house.Add(mint, Block(V(at - 1.9f, .1f, 8.2f), V(at + 1.9f, 1.2f, 22.6f), .4f));
            for (var i = 0; i < 6; i++)
                house.Add(Surfaces.Painted(0x7CC3B0), Block(V(at - 1.3f, 1, 9.8f + i * 2.1f), V(at + 1.3f, 1.4f, 10.3f + i * 2.1f), .15f));
        }
        // The flower box below the window
        house.Add(Wood.Honey, Block(V(x - 7, .4f, 5), V(x + 7, 4.4f, 8.2f), .5f));
        uint[] petals = [0xF58FA2, 0xFFF6E6, 0xF9C65A, 0xF58FA2, 0xC3A9EE];
        for (var i = 0; i < 22; i++)
        {
            float across = x - 6.4f + 12.8f * HashNoise(i, (int)x, 1), deep = 1 + 3.4f * HashNoise(i, 2), up = 8.4f + 2.2f * HashNoise(i, 3);
            house.Add(Surfaces.Leaf(i % 2 == 0 ? 0x76BC6Eu : 0x5FA86Au), Egg(V(across, deep, up - .4f), V(1.3f, 1.1f, 1)));
            if (i % 2 == 0)
                house.Add(Cloth.Felt(petals[i / 2 % 5]), Ball(V(across + .3f, deep + .9f, up + .6f), .95f));
        }
    }
}
