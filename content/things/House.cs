using Casolet.Content.Things.Shared;

namespace Casolet.Content.Things;

/// <summary>The measures of a room, and the wood and stone that frame it whatever its papers are.</summary>
public static class House
{
    /// <summary>Cells along each wall.</summary>
    public const int Size = 88;

    /// <summary>Cells of height.</summary>
    public const int WallCells = 64;

    /// <summary>The same in units of a model.</summary>
    public const float WallHigh = WallCells / Thing.CellsPerUnit;

    public const float WallThick = 2.6f;

    /// <summary>How far the lawn lies below the floor.</summary>
    public const int Foundation = 8;

    static readonly Surface Trim = Stuff.Painted(0xFFF6E9) with { Gloss = .3f };
    static readonly Surface Stone = new(Rgb(0xE6D9CC)) { Pattern = Stones, Grain = p => .1f * Noise(p * 2) };

    /// <summary>
    /// The frame in parts, since neighbouring rooms share walls: what faces another room is left out. The names are those
    /// of the room template's borders.
    /// </summary>
    public static IReadOnlyList<FramePart> Frame { get; } =
    [
        // The foot of both walls stays when they are hidden, so that one sees where a room ends.
        new("floorBorder1", 0, Trim, Block(V(0, -.4, -1), V(Size, .9, 2), .3), Block(V(-.4, 0, -1), V(.9, Size, 2), .3)),
        new("leftBorder1", 1, Trim, Block(V(-WallThick - .4, -WallThick - .4, WallHigh - .8), V(.6, Size + .5, WallHigh + .8), .5)),
        new("rightBorder1", 1, Trim, Block(V(-WallThick - .4, -WallThick - .4, WallHigh - .8), V(Size + .5, .6, WallHigh + .8), .5)),
        // Where a wall ends in the open.
        new("leftBorder2", 2, Trim, Block(V(-WallThick - .3, Size - .6, -3), V(.4, Size + .3, WallHigh), .3)),
        new("rightBorder2", 2, Trim, Block(V(Size - .6, -WallThick - .3, -3), V(Size + .3, .4, WallHigh), .3)),
        // The edges of the floor, and the stones below them.
        new("floorBorder2", 3, Trim, Block(V(-.4, Size - .5, -3), V(Size + .5, Size + .5, .1), .25))
        {
            Below = new(Block(V(-.4, Size - 3, -Foundation - 1), V(Size - .3, Size - .3, -2.6), .3), Stone),
        },
        new("floorBorder3", 3, Trim, Block(V(Size - .5, -.4, -3), V(Size + .5, Size + .5, .1), .25))
        {
            Below = new(Block(V(Size - 3, -.4, -Foundation - 1), V(Size - .3, Size - .3, -2.6), .3), Stone),
        },
    ];

    static Vector3 Stones(Vector3 p)
    {
        int row = (int)MathF.Floor((p.Z + 9) / 2.7f);
        float along = (p.X + p.Y) / 6.5f + row * .5f, joint = MathF.Abs(along % 1 - .5f);
        return joint > .47f ? Rgb(0xC7B7A9) : Vector3.Lerp(Rgb(0xE3D5C6), Rgb(0xF1E6DA), Dice((int)MathF.Floor(along), row));
    }
}

/// <summary>A part of a room's frame.</summary>
/// <param name="Layer">Parts of a higher layer stand before it.</param>
public sealed record FramePart(string Name, int Layer, Surface Surface, params Shape[] Shapes)
{
    public Solid? Below { get; init; }

    public IReadOnlyList<Solid> Solids => [.. Shapes.Select(s => new Solid(s, Surface)), .. Below is null ? Array.Empty<Solid>() : [Below]];
}
