namespace Casolet.Rooms;

/// <summary>The smallest and the largest value of a range.</summary>
public readonly record struct MinMax(float min, float max)
{
    public static MinMax From(float min, float length) => new(min, min + length);

    /// <summary>Ranges that only touch don't.</summary>
    public bool Overlaps(MinMax other) => max > other.min && other.max > min;

    public static MinMax operator +(MinMax a, MinMax b) => new(a.min + b.min, a.max + b.max);

    public static MinMax operator -(MinMax a, MinMax b) => new(a.min - b.max, a.max - b.min);
}

/// <summary>What a thing fills of its room, in cells. The viewer looks from where X and Y are smallest, and from above.</summary>
public readonly record struct IsoBox(MinMax X, MinMax Y, MinMax Up)
{
    /// <summary>One lies over the other on the screen, where one cell up looks like one cell back along both sides.</summary>
    public bool Meets(in IsoBox other) =>
        (X + Up).Overlaps(other.X + other.Up) && (Y + Up).Overlaps(other.Y + other.Up) && (X - Y).Overlaps(other.X - other.Y);

    /// <summary>How much of it the other covers on the screen, about.</summary>
    public float ShareBehind(in IsoBox other)
    {
        var (mine, theirs) = (Outline, other.Outline);
        var common = (Common(mine.Across, theirs.Across), Common(mine.Along, theirs.Along));
        return common.Item1 * common.Item2 / ((mine.Across.max - mine.Across.min) * (mine.Along.max - mine.Along.min));

        static float Common(MinMax a, MinMax b) => Math.Max(0, Math.Min(a.max, b.max) - Math.Max(a.min, b.min));
    }

    // On the screen: from left to right, and upwards.
    (MinMax Across, MinMax Along) Outline => (X - Y, new((X.min + Y.min) / 2 + Up.min, (X.max + Y.max) / 2 + Up.max));

    /// <summary>For two that meet.</summary>
    public bool IsBefore(in IsoBox other) =>
        !X.Overlaps(other.X) ? X.min < other.X.min
        : !Y.Overlaps(other.Y) ? Y.min < other.Y.min
        : Up.min > other.Up.min;
}
