using Casolet.Content.Things.Outdoors;

namespace Casolet.Content.Things;

/// <summary>The size of a room, and the 3D models of its edges and of the garden in front.</summary>
public static class House
{
    /// <summary>The length of each wall, in cells of the room's grid.</summary>
    public const int Size = 88;

    /// <summary>The height of the walls, in cells.</summary>
    public const int WallCells = 64;

    /// <summary>The height of the walls, in units of 3D models.</summary>
    public const float WallHeight = WallCells / Model3D.CellsPerUnit;

    /// <summary>The height of the border between the floor and the walls, in units of 3D models.</summary>
    public const float SkirtingHeight = 2;

    /// <summary>The height at which the border along the upper edge of the walls begins, in units of 3D models.</summary>
    public const float VisibleWallHeight = WallHeight - 1.2f;

    public const float WallThickness = 2.6f;

    /// <summary>The distance from the floor down to the lawn, in units of 3D models.</summary>
    public const int FoundationHeight = 8;

    // Garden models are named after the floor border behind them: garden2 is in front of floorBorder2.
    const string GardenPrefix = "garden";

    static readonly Surface trim = Surfaces.Painted(0xFFF6E9) with { Gloss = .3f };
    static readonly Surface stone = new(Rgb(0xE6D9CC)) { Pattern = GetStoneColor, Grain = p => .1f * Noise(p * 2) };

    /// <summary>The edges of the room and the garden, sorted from front to back. Room.blueprint contains their names.</summary>
    public static IReadOnlyList<(string Name, Model3D Part)> Frame { get; } =
    [
        // The front edges of the floor, and the garden next to them
        ("floorBorder2", Model3D.Part().Add(trim, Block(V(-.4, Size - .5, -3), V(Size + .5, Size + .5, .1), .25))),
        ($"{GardenPrefix}2", Model3D.Part()
            .Add(stone, Block(V(-.4, Size - 3, -FoundationHeight - 1), V(Size - .3, Size - .3, -2.6), .3))
            .AddHedge(i => V(i * 8.4 - 9, Size + .6 + HashNoise(i, 2), -FoundationHeight), 12, 0)),
        ("floorBorder3", Model3D.Part().Add(trim, Block(V(Size - .5, -.4, -3), V(Size + .5, Size, .1), .25))),
        ($"{GardenPrefix}3", Model3D.Part()
            .Add(stone, Block(V(Size - 3, -.4, -FoundationHeight - 1), V(Size - .3, Size - 1, -2.6), .3))
            .Put(GardenObjects.Steps(), V(Size + .4, 54, -FoundationHeight), turn: -90)
            .AddHedge(i => V(Size + .6 + HashNoise(i, 6), i * 8.8 - 8 + (i > 3 ? 28 : 0), -FoundationHeight), 8, 20)),
        // The front edges and the upper edges of both walls
        ("leftBorder2", Model3D.Part().Add(trim, Block(V(-WallThickness - .3, Size - .6, -3), V(.4, Size + .3, WallHeight), .3))),
        ("rightBorder2", Model3D.Part().Add(trim, Block(V(Size - .6, -WallThickness - .3, -3), V(Size + .3, .4, WallHeight), .3))),
        ("leftBorder1", Model3D.Part().Add(trim,
            Block(V(-WallThickness - .4, -WallThickness - .4, WallHeight - .8), V(.6, Size + .5, WallHeight + .8), .5))),
        ("rightBorder1", Model3D.Part().Add(trim, Block(V(-.4, -WallThickness - .4, WallHeight - .8), V(Size + .5, .6, WallHeight + .8), .5))),
        // This border between floor and walls stays visible when the walls are hidden, to show where the room ends.
        ("floorBorder1", Model3D.Part().Add(trim,
            Block(V(0, -.4, -1), V(Size, .9, SkirtingHeight), .3), Block(V(-.4, 0, -1), V(.9, Size, SkirtingHeight), .3))),
    ];

    public static bool IsGarden(string part) => part.StartsWith(GardenPrefix, StringComparison.Ordinal);

    static Model3D AddHedge(this Model3D on, Func<int, Vector3> place, int count, int seed)
    {
        uint?[] blossoms = [0xF5A9B6, null, 0xFFF6E8, 0xB9A6E6, null, 0xF7D27A];
        for (var i = 0; i < count; i++)
            on.Put(GardenObjects.Bush(8.5f + HashNoise(i, seed + 1) * 2, i + seed, i % 2 == 0 ? 0x84C482u : 0x74B97Cu, blossoms[(i + seed) % 6]),
                place(i));
        return on;
    }

    static Vector3 GetStoneColor(Vector3 p)
    {
        var row = (int)MathF.Floor((p.Z + 9) / 2.7f);
        float along = (p.X + p.Y) / 6.5f + row * .5f, joint = MathF.Abs(along % 1 - .5f);
        return joint > .47f ? Rgb(0xC7B7A9) : Vector3.Lerp(Rgb(0xE3D5C6), Rgb(0xF1E6DA), HashNoise((int)MathF.Floor(along), row));
    }
}
