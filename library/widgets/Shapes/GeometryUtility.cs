using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Position of one quad relative to another.</summary>
public enum QuadRelation { Crosses = 1, ContainsOther = -1, InsideOther = -2, Disjoint = -3 }

/// <summary>Calculates intersections of lines and quads, with a small tolerance. Corners of a quad must be in order around it.</summary>
public static class GeometryUtility
{
    const double ACCURACY = 1e-6;

    static readonly List<Vector2> vertices = [];

    /// <summary>Gets the corners of the area where two quads overlap. The next call overwrites the list of corners.</summary>
    public static bool TryGetSquireIntersection(ReadOnlySpan<Vector2> a, ReadOnlySpan<Vector2> b, out QuadRelation state, out List<Vector2> shared)
    {
        shared = vertices;
        vertices.Clear();
        for (var i = 0; i < 4; i++)
            for (var j = 0; j < 4; j++)
                if (GetLineIntersection(a[i], a[(i + 1) % 4], b[j], b[(j + 1) % 4], out var point))
                    vertices.Add(point);
        if (vertices.Count == 0)
        {
            var (one, other) = (GetBounds(a), GetBounds(b));
            state = Contains(one, other) ? QuadRelation.ContainsOther : Contains(other, one) ? QuadRelation.InsideOther : QuadRelation.Disjoint;
            return false;
        }
        state = QuadRelation.Crosses;
        for (var i = 0; i < 4; i++)
        {
            if (InPolygon(b, a[i]))
                vertices.Add(a[i]);
            if (InPolygon(a, b[i]))
                vertices.Add(b[i]);
        }
        var middle = Vector2.Zero;
        foreach (var vertex in vertices)
            middle += vertex / vertices.Count;
        vertices.Sort((one, other) => MathF.Atan2(one.Y - middle.Y, one.X - middle.X).CompareTo(MathF.Atan2(other.Y - middle.Y, other.X - middle.X)));
        return true;
    }

    /// <summary>Gets the intersection of two line segments. Parallel segments have none, even if they overlap.</summary>
    public static bool GetLineIntersection(Vector2 a1, Vector2 a2, Vector2 b1, Vector2 b2, out Vector2 point)
    {
        var (d, e) = (a2 - a1, b2 - b1);
        var across = Cross(d, e);
        point = default;
        if (across * across <= ACCURACY)
            return false;
        if (Cross(d, b1 - a1) * Cross(d, b2 - a1) < 0 && Cross(e, a1 - b1) * Cross(e, a2 - b1) < 0)
        {
            point = a1 + d * (float)(Cross(b1 - a1, e) / across);
            return true;
        }
        foreach (var (from, to, end) in (ReadOnlySpan<(Vector2, Vector2, Vector2)>)[(a1, a2, b1), (a1, a2, b2), (b1, b2, a1), (b1, b2, a2)])
            if (OnSegment(from, to, end))
            {
                point = end;
                return true;
            }
        return false;
    }

    /// <summary>Whether a point is on a line segment, including its ends.</summary>
    public static bool OnSegment(Vector2 p1, Vector2 p2, Vector2 q) =>
        Cross(p1 - q, p2 - q) is var across && across * across < ACCURACY && Vector2.Dot(p1 - q, p2 - q) < ACCURACY;

    /// <summary>Whether a point is inside a polygon. Points on the outline don't count as inside.</summary>
    public static bool InPolygon(ReadOnlySpan<Vector2> outline, Vector2 p)
    {
        var turns = 0;
        for (var i = 0; i < outline.Length; i++)
        {
            var (from, to) = (outline[i], outline[(i + 1) % outline.Length]);
            if (OnSegment(from, to, p))
                return false;
            var side = Cross(to - from, p - from);
            if (from.Y <= p.Y && to.Y > p.Y && side > 0)
                turns++;
            else if (from.Y > p.Y && to.Y <= p.Y && side < 0)
                turns--;
        }
        return turns != 0;
    }

    static double Cross(Vector2 a, Vector2 b) => (double)a.X * b.Y - (double)a.Y * b.X;

    static (Vector2 Min, Vector2 Max) GetBounds(ReadOnlySpan<Vector2> quad) =>
        (Vector2.Min(Vector2.Min(quad[0], quad[1]), Vector2.Min(quad[2], quad[3])),
            Vector2.Max(Vector2.Max(quad[0], quad[1]), Vector2.Max(quad[2], quad[3])));

    static bool Contains((Vector2 Min, Vector2 Max) one, (Vector2 Min, Vector2 Max) other) =>
        one.Min.X <= other.Min.X && one.Min.Y <= other.Min.Y && one.Max.X >= other.Max.X && one.Max.Y >= other.Max.Y;
}
