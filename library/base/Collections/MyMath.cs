/*
 * Tests numbers against ranges and moves them to the nearer of two points, where a tie goes to the
 * higher one.
 */
namespace Casolet.Base;

public static class MyMath
{
    public static bool InRange<T>(this T value, T closedLeft, T openRight) where T : IComparable<T> =>
        value.CompareTo(closedLeft) >= 0 && value.CompareTo(openRight) < 0;

    public static bool InRangeInclusive<T>(this T value, T closedLeft, T closedRight) where T : IComparable<T> =>
        value.CompareTo(closedLeft) >= 0 && value.CompareTo(closedRight) <= 0;

    /// <summary>
    /// 0 is inside, 1 isn't.
    /// </summary>
    public static bool InRange01(this float value) => value.InRange(0, 1);

    /// <summary>Rounds to the nearest multiple of <paramref name="round"/>.</summary>
    public static float Snap(this float val, float round) => MathF.Round(val / round) * round;

    public static int Sign(IComparable x) => x.CompareTo(0);

    /// <summary>
    /// The tolerance is a millionth of the larger magnitude: 1000 and 1000.0005 match, 1000 and
    /// 1000.01 don't. The epsilon term keeps it above zero, so that 0 matches 0.
    /// </summary>
    public static bool Approximately(this float value, float compare) =>
        Math.Abs(compare - value) < Math.Max(0.000001f * Math.Max(Math.Abs(value), Math.Abs(compare)), float.Epsilon * 8);

    /// <summary>If the number is inside the range, returns the nearer end of the range. Otherwise, returns the number unchanged.</summary>
    public static float NotInRange(this float num, float min, float max)
    {
        // The ends may come in either order. For 0 and 10, 4 gives 0, 5 gives 10, and 12 stays 12.
        var (low, high) = (Math.Min(min, max), Math.Max(min, max));
        return num < low || num > high ? num : num >= (low + high) / 2 ? high : low;
    }

    public static int NotInRange(this int num, int min, int max) => (int)NotInRange((float)num, min, max);

    public static float ClosestPoint(this float num, float pointA, float pointB)
    {
        var (low, high) = (Math.Min(pointA, pointB), Math.Max(pointA, pointB));
        return num >= (low + high) / 2 ? high : low;
    }

    /// <summary>
    /// On a tie, this is true if A is the higher point: 5 between A = 0 and B = 10 gives false.
    /// </summary>
    public static bool ClosestPointIsA(this float num, float pointA, float pointB) => num.ClosestPoint(pointA, pointB).Approximately(pointA);

    public static void Swap<T>(ref T a, ref T b) => (a, b) = (b, a);
}
