namespace Casolet.Rooms;

/// <summary>The smallest and the largest value of a range.</summary>
public readonly record struct MinMax(float min, float max)
{
    public static MinMax From(float min, float length) => new(min, min + length);

    /// <summary>Ranges that only touch don't.</summary>
    public bool Overlaps(MinMax other) => max > other.min && other.max > min;

    public MinMax Common(MinMax other) => new(Math.Max(min, other.min), Math.Min(max, other.max));

    public static MinMax operator +(MinMax a, MinMax b) => new(a.min + b.min, a.max + b.max);

    public static MinMax operator -(MinMax a, MinMax b) => new(a.min - b.max, a.max - b.min);
}

/// <summary>What a thing fills of its room, in cells. The viewer looks from where X and Y are smallest, and from above.</summary>
/// <param name="IsCarried">It stands on another thing.</param>
public readonly record struct IsoBox(MinMax X, MinMax Y, MinMax Up, bool IsCarried = false)
{
    /// <summary>One lies over the other on the screen, where one cell up looks like one cell back along both sides.</summary>
    public bool Meets(in IsoBox other) =>
        (X + Up).Overlaps(other.X + other.Up) && (Y + Up).Overlaps(other.Y + other.Up) && (X - Y).Overlaps(other.X - other.Y);

    /// <summary>Both fill the same part of the room.</summary>
    public bool Enters(in IsoBox other) => X.Overlaps(other.X) && Y.Overlaps(other.Y) && Up.Overlaps(other.Up);

    /// <summary>How much of it the other covers on the screen.</summary>
    public float ShareBehind(in IsoBox other) =>
        Area((X + Up).Common(other.X + other.Up), (Y + Up).Common(other.Y + other.Up), (X - Y).Common(other.X - other.Y))
        / Area(X + Up, Y + Up, X - Y);

    // An outline has six sides: it is a rectangle that lacks two corners, and so is what two outlines share.
    static float Area(MinMax x, MinMax y, MinMax across)
    {
        var (wide, high) = (x.max - x.min, y.max - y.min);
        return wide <= 0 || high <= 0 ? 0 : Math.Max(0, wide * high - Corner(x.max - y.min - across.max) - Corner(across.min - x.min + y.max));

        // A triangle, as far as it lies in the rectangle.
        float Corner(float side) => side >= wide + high ? wide * high : (Square(side) - Square(side - wide) - Square(side - high)) / 2;

        static float Square(float side) => side > 0 ? side * side : 0;
    }

    /// <summary>For two that meet. Flowers on a shelf are before the picture above it, also if they are so large that they reach into it.</summary>
    public bool IsBefore(in IsoBox other) =>
        !X.Overlaps(other.X) ? X.min < other.X.min
        : !Y.Overlaps(other.Y) ? Y.min < other.Y.min
        : IsCarried != other.IsCarried && Up.Overlaps(other.Up) ? IsCarried
        : Up.min > other.Up.min;
}
