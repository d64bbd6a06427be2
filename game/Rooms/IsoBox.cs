namespace Casolet.Rooms;

public readonly record struct MinMax(float min, float max)
{
    public static MinMax From(float min, float length) => new(min, min + length);

    /// <summary>Ranges that only touch each other don't overlap.</summary>
    public bool Overlaps(MinMax other) => max > other.min && other.max > min;

    public MinMax Common(MinMax other) => new(Math.Max(min, other.min), Math.Min(max, other.max));

    public static MinMax operator +(MinMax a, MinMax b) => new(a.min + b.min, a.max + b.max);

    public static MinMax operator -(MinMax a, MinMax b) => new(a.min - b.max, a.max - b.min);
}

/// <summary>The space that an item fills in its room, in cells. The viewer looks from above, from the corner with the smallest X and Y.</summary>
/// <param name="IsOnItem">Whether the item stands on another one.</param>
public readonly record struct IsoBox(MinMax X, MinMax Y, MinMax Up, bool IsOnItem = false)
{
    /// <summary>Whether the boxes overlap on the screen, where one cell up looks the same as one cell back on both axes.</summary>
    public bool OverlapsOnScreen(in IsoBox other) =>
        (X + Up).Overlaps(other.X + other.Up) && (Y + Up).Overlaps(other.Y + other.Up) && (X - Y).Overlaps(other.X - other.Y);

    /// <summary>Returns how much of this box the other one covers on the screen, from 0 to 1.</summary>
    public float GetShareHiddenBy(in IsoBox other) =>
        GetScreenArea((X + Up).Common(other.X + other.Up), (Y + Up).Common(other.Y + other.Up), (X - Y).Common(other.X - other.Y))
        / GetScreenArea(X + Up, Y + Up, X - Y);

    // Returns the area of the hexagon that a box covers on the screen.
    static float GetScreenArea(MinMax x, MinMax y, MinMax across)
    {
        var (wide, high) = (x.max - x.min, y.max - y.min);
        return wide <= 0 || high <= 0 ? 0 : Math.Max(0, wide * high - Corner(x.max - y.min - across.max) - Corner(across.min - x.min + y.max));

        // Returns the area that a right triangle with legs of length "side" covers in the wide x high rectangle.
        float Corner(float side) => side >= wide + high ? wide * high : (Square(side) - Square(side - wide) - Square(side - high)) / 2;

        static float Square(float side) => side > 0 ? side * side : 0;
    }

    /// <summary>Whether this box is in front of the other one. Only valid if the boxes overlap on the screen.</summary>
    public bool IsInFrontOf(in IsoBox other) =>
        !X.Overlaps(other.X) ? X.min < other.X.min
        : !Y.Overlaps(other.Y) ? Y.min < other.Y.min
        // If two items intersect, the one that stands on furniture is in front.
        : IsOnItem != other.IsOnItem && Up.Overlaps(other.Up) ? IsOnItem
        : Up.min > other.Up.min;
}
