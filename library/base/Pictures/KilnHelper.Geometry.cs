using System.Numerics;

namespace Casolet.Base;

// Calculations in two dimensions. All angles are in degrees.
public static partial class KilnHelper
{
    const float DegreesPerRadian = 180 / MathF.PI;

    // Rounded to five decimal places, because callers compare the results with exact values.
    static readonly float[] s_sin_values = Enumerable.Range(0, 360)
        .Select(static degree => (float)Math.Round(Math.Sin(degree * Math.PI / 180), 5)).ToArray();

    /// <summary>Returns the angle between two vectors, from -180 to 180. Positive angles are counter-clockwise.</summary>
    public static float CalcIncludedAngle(Vector2 from, Vector2 to)
    {
        var lengths = MathF.Sqrt(from.LengthSquared() * to.LengthSquared());
        if (lengths < 1e-15f)
            return 0;
        var angle = MathF.Acos(Math.Clamp(Vector2.Dot(from, to) / lengths, -1, 1)) * DegreesPerRadian;
        return from.X * to.Y - from.Y * to.X > 0 ? angle : -angle;
    }

    /// <summary>Returns the angle between two vectors on the horizontal plane. Ignores y.</summary>
    public static float CalcIncludedAngle(Vector3 from, Vector3 to) => CalcIncludedAngle(new Vector2(from.X, from.Z), new Vector2(to.X, to.Z));

    /// <summary>Finds the closest point on a line segment. Returns false if that point is one of the segment's ends.</summary>
    public static bool ClosestPointOnLine(Vector2 linePt1, Vector2 linePt2, Vector2 point, out Vector2 retPoint, out float d)
    {
        var way = linePt2 - linePt1;
        var share = way == Vector2.Zero ? 0 : Vector2.Dot(point - linePt1, way) / way.LengthSquared();
        var isBetween = share is > 0 and <= 1;
        retPoint = isBetween ? linePt1 + way * share : Vector2.Distance(point, linePt1) < Vector2.Distance(point, linePt2) ? linePt1 : linePt2;
        d = Vector2.Distance(point, retPoint);
        return isBetween;
    }

    public static bool IsPointInPoly(Vector2 testPoint, IReadOnlyList<Vector2> poly)
    {
        var isInside = false;
        for (int i = 0, j = poly.Count - 1; i < poly.Count; j = i++)
            if (poly[i].Y > testPoint.Y != poly[j].Y > testPoint.Y
                && testPoint.X > poly[i].X + (poly[i].Y - testPoint.Y) * (poly[j].X - poly[i].X) / (poly[i].Y - poly[j].Y))
                isInside = !isInside;
        return isInside;
    }

    /// <summary>Returns 0 if the point is on the line, and a positive number if it is on the left, seen from the start.</summary>
    public static float IsPointOnLine(Vector2 p, Vector2 start, Vector2 end) => (start.X - p.X) * (end.Y - p.Y) - (start.Y - p.Y) * (end.X - p.X);

    public static Vector2 CalcLineIntersection(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4)
    {
        var (a, b) = (p2 - p1, p4 - p3);
        return p1 + a * (((p3.X - p1.X) * b.Y - (p3.Y - p1.Y) * b.X) / (a.X * b.Y - a.Y * b.X));
    }

    /// <summary>Simplifies a polygon by removing corners that barely affect its area. The result is null if no corner is left.</summary>
    public static void OptimizePolygon(IEnumerable<Vector2> inpoints, out Vector2[]? outpoints, float optimization)
    {
        var ring = inpoints.ToList();
        for (var at = 0; at < ring.Count;)
        {
            var next = (at + 1) % ring.Count;
            if (optimization <= Math.Abs(IsPointOnLine(ring[next], ring[at], ring[(at + 2) % ring.Count])))
            {
                at++;
                continue;
            }
            ring.RemoveAt(next);
            if (next > 0)
                continue;
            // The last corner takes the place of the first one, which was removed.
            outpoints = ring.Count == 0 ? null : [ring[^1], .. ring[..^1]];
            return;
        }
        outpoints = ring.Count == 0 ? null : [.. ring];
    }

    /// <summary>Limits a value softly: the result can leave the range, but with growing resistance, like a rubber band.</summary>
    public static float Clamp(float value, float min, float max, float bufferFactor, float damping)
    {
        var inside = Math.Clamp(value, min, max);
        var beyond = value - inside;
        if (Math.Abs(beyond) <= 0.001f)
            return inside;
        var pull = Math.Min(Math.Abs(beyond) / (max - min) / damping, 1);
        return inside + MathF.Sign(beyond) * Math.Abs((max - min) * bufferFactor) * MathF.Sin(pull * MathF.PI / 2);
    }

    public static float HighPerformanceSin(float angle) =>
        (int)angle % 360 is var degree && degree < 0 ? -s_sin_values[-degree] : s_sin_values[degree];

    public static float HighPerformanceCos(float angle) => HighPerformanceSin(angle + 90);

    /// <summary>Returns an approximate square root, which can be 0.2 % too small.</summary>
    public static float Sqrt(float number)
    {
        if (number == 0)
            return 0;
        // The bits of a float are roughly its logarithm, so halving them gives a first estimate of 1 / √number.
        var estimate = BitConverter.Int32BitsToSingle(0x5F375A86 - (BitConverter.SingleToInt32Bits(number) >> 1));
        return (1.5f - 0.5f * number * estimate * estimate) * estimate * number;
    }

    /// <summary>Converts a hue in degrees to a color. The sign of the hue is ignored.</summary>
    public static Color Hue2RGB(float hue, float alpha = 1)
    {
        var h = Math.Abs(hue) % 360;
        var f = h % 60 / 60;
        return ((int)(h / 60) switch
        {
            0 => new Color(1, f, 0),
            1 => new Color(1 - f, 1, 0),
            2 => new Color(0, 1, f),
            3 => new Color(0, 1 - f, 1),
            4 => new Color(f, 0, 1),
            _ => new Color(1, 0, 1 - f),
        }).WithAlpha(alpha);
    }

    public static float RGB2Hue(Color color)
    {
        var max = Math.Max(color.R, Math.Max(color.G, color.B));
        var difference = max - Math.Min(color.R, Math.Min(color.G, color.B));
        if (difference == 0)
            return 0;
        return max == color.R ? 60 * (color.G - color.B) / difference + (color.G < color.B ? 360 : 0)
            : max == color.G ? 60 * (color.B - color.R) / difference + 120
            : 60 * (color.R - color.G) / difference + 240;
    }
}
