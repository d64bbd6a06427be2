using Casolet.Content.Things.Shared;

namespace Casolet.Content.Things;

/// <summary>The measures of a room, and the wood and stone that frame it whatever its papers are.</summary>
public static class House
{
    /// <summary>Cells along each wall.</summary>
    public const int Size = 88;

    /// <summary>64 cells of wall, in units of a model.</summary>
    public const float WallHigh = 52.26f;

    public const float WallThick = 2.6f;

    /// <summary>How far the lawn lies below the floor.</summary>
    public const int Foundation = 8;

    static readonly Surface Trim = Stuff.Painted(0xFFF6E9) with { Gloss = .3f };
    static readonly Surface Stone = new(Rgb(0xE6D9CC)) { Pattern = Stones, Grain = p => .1f * Noise(p * 2) };

    /// <summary>What lies along the upper edge of the right wall.</summary>
    public static IReadOnlyList<Solid> RightWallTop { get; } = [new(Block(V(-WallThick - .4, -WallThick - .4, WallHigh - .8), V(Size + .5, .6, WallHigh + .8), .5), Trim)];

    /// <summary>Where the right wall ends in the open.</summary>
    public static IReadOnlyList<Solid> RightWallEnd { get; } = [new(Block(V(Size - .6, -WallThick - .3, -3), V(Size + .3, .4, WallHigh), .3), Trim)];

    public static IReadOnlyList<Solid> LeftWallTop { get; } = [new(Block(V(-WallThick - .4, -WallThick - .4, WallHigh - .8), V(.6, Size + .5, WallHigh + .8), .5), Trim)];
    public static IReadOnlyList<Solid> LeftWallEnd { get; } = [new(Block(V(-WallThick - .3, Size - .6, -3), V(.4, Size + .3, WallHigh), .3), Trim)];

    /// <summary>The foot of both walls; it stays when they are hidden, so that one sees where a room ends.</summary>
    public static IReadOnlyList<Solid> Skirting { get; } =
    [
        new(Block(V(0, -.4, -1), V(Size, .9, 2), .3), Trim),
        new(Block(V(-.4, 0, -1), V(.9, Size, 2), .3), Trim),
    ];

    /// <summary>The edge of the floor towards the lower left, and the stones below it.</summary>
    public static IReadOnlyList<Solid> LeftEdge { get; } =
    [
        new(Block(V(-.4, Size - .5, -3), V(Size + .5, Size + .5, .1), .25), Trim),
        new(Block(V(-.4, Size - 3, -Foundation - 1), V(Size - .3, Size - .3, -2.6), .3), Stone),
    ];

    /// <summary>The same towards the lower right.</summary>
    public static IReadOnlyList<Solid> RightEdge { get; } =
    [
        new(Block(V(Size - .5, -.4, -3), V(Size + .5, Size + .5, .1), .25), Trim),
        new(Block(V(Size - 3, -.4, -Foundation - 1), V(Size - .3, Size - .3, -2.6), .3), Stone),
    ];

    static Vector3 Stones(Vector3 p)
    {
        int row = (int)MathF.Floor((p.Z + 9) / 2.7f);
        float along = (p.X + p.Y) / 6.5f + row * .5f, joint = MathF.Abs(along % 1 - .5f);
        return joint > .47f ? Rgb(0xC7B7A9) : Vector3.Lerp(Rgb(0xE3D5C6), Rgb(0xF1E6DA), Dice((int)MathF.Floor(along), row));
    }
}
