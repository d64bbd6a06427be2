using System.Numerics;
using SkiaSharp;

namespace Casolet.Figures;

/// <summary>Creates smooth lines through points. A point that is given twice becomes a corner.</summary>
static class Curves
{
    public static SKPath Closed(params (float X, float Y)[] points) => Path(points, closed: true);

    public static SKPath Open(params (float X, float Y)[] points) => Path(points, closed: false);

    /// <summary>Creates a closed outline that is symmetrical about x = 0. The points describe its right half, from top to bottom.</summary>
    public static SKPath Mirrored(params (float X, float Y)[] right)
    {
        var all = new List<(float X, float Y)>(right);
        for (var i = right.Length - 1; i >= 0; i--)
            if (right[i].X > 0)
                all.Add((-right[i].X, right[i].Y));
        return Closed(all.ToArray());
    }

    public static SKPath Oval(float x, float y, float rx, float ry, float turn = 0)
    {
        var path = new SKPath();
        path.AddOval(new SKRect(-rx, -ry, rx, ry));
        path.Transform(SKMatrix.CreateRotationDegrees(turn).PostConcat(SKMatrix.CreateTranslation(x, y)));
        return path;
    }

    static SKPath Path((float X, float Y)[] points, bool closed)
    {
        var count = points.Length;
        Vector2 At(int i)
        {
            var (x, y) = points[closed ? (i % count + count) % count : Math.Clamp(i, 0, count - 1)];
            return new(x, y);
        }

        var path = new SKPath();
        path.MoveTo(At(0).X, At(0).Y);
        for (var i = 0; i < (closed ? count : count - 1); i++)
        {
            var (a, b) = GetControlPoints(At(i - 1), At(i), At(i + 1), At(i + 2));
            path.CubicTo(a.X, a.Y, b.X, b.Y, At(i + 1).X, At(i + 1).Y);
        }
        if (closed)
            path.Close();
        return path;
    }

    // Returns the control points of a smooth curve between two points.
    static (Vector2, Vector2) GetControlPoints(Vector2 before, Vector2 from, Vector2 to, Vector2 after)
    {
        float d1 = Vector2.Distance(before, from), d2 = Vector2.Distance(from, to), d3 = Vector2.Distance(to, after);
        float r1 = MathF.Sqrt(d1), r2 = MathF.Sqrt(d2), r3 = MathF.Sqrt(d3);
        var a = d1 < .01f || d2 < .01f ? from : (d1 * to - d2 * before + (2 * d1 + 3 * r1 * r2 + d2) * from) / (3 * r1 * (r1 + r2));
        var b = d3 < .01f || d2 < .01f ? to : (d3 * from - d2 * after + (2 * d3 + 3 * r3 * r2 + d2) * to) / (3 * r3 * (r3 + r2));
        return (a, b);
    }
}
