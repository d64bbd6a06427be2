using System.Numerics;
using SkiaSharp;

namespace Casolet.Figures;

/// <summary>The center line of a long piece of a figure, such as an arm, a ribbon or a lock of hair. The width can vary along the line.</summary>
sealed class CenterLine
{
    public readonly record struct Hit(float FractionAlong, float FractionAcross, float Width, Vector2 Direction);

    // A point of the line with its direction, its width, and its distance from the start as a fraction of the length.
    readonly record struct Joint(Vector2 At, Vector2 Direction, float Width, float FractionAlong);

    readonly Joint[] joints;

    public int Count => joints.Length;
    public SKRect Bounds { get; }

    CenterLine(Joint[] joints, SKRect bounds)
    {
        this.joints = joints;
        Bounds = bounds;
    }

    public static CenterLine FromPoints((float X, float Y, float Width)[] points)
    {
        // Measure how far each point is from the start of the line.
        var at = new float[points.Length];
        for (var i = 1; i < points.Length; i++)
        {
            using var part = Curves.Open(Array.ConvertAll(points[..(i + 1)], p => (p.X, p.Y)));
            using var ruler = new SKPathMeasure(part);
            at[i] = ruler.Length;
        }
        return FromPoints(Array.ConvertAll(points, p => (p.X, p.Y)), t => WidthAt(points, at, t * at[^1]));
    }

    public static CenterLine FromPoints((float X, float Y)[] points, Func<float, float> widthAt)
    {
        using var path = Curves.Open(points);
        using var measure = new SKPathMeasure(path);
        var length = measure.Length;
        var count = Math.Clamp((int)(length / 3), 6, 120);
        var joints = new Joint[count + 1];
        var bounds = SKRect.Empty;
        for (var i = 0; i <= count; i++)
        {
            var along = (float)i / count;
            measure.GetPositionAndTangent(length * along, out var at, out var way);
            var width = MathF.Max(widthAt(along), .05f);
            joints[i] = new(new(at.X, at.Y), new(way.X, way.Y), width, along);
            var box = new SKRect(at.X - width, at.Y - width, at.X + width, at.Y + width);
            bounds = i == 0 ? box : SKRect.Union(bounds, box);
        }
        return new(joints, bounds);
    }

    static float WidthAt((float X, float Y, float Width)[] points, float[] at, float t)
    {
        var i = 0;
        while (i < at.Length - 2 && at[i + 1] < t)
            i++;
        var f = Math.Clamp((t - at[i]) / MathF.Max(at[i + 1] - at[i], .001f), 0, 1);
        float a = points[i].Width, b = points[i + 1].Width;
        float before = i > 0 ? points[i - 1].Width : a, after = i + 2 < points.Length ? points[i + 2].Width : b;
        return a + .5f * f * (b - before + f * (2 * before - 5 * a + 4 * b - after + f * (3 * (a - b) + after - before)));
    }

    /// <summary>Finds the line's segments near a y coordinate. Writes their indices and returns their number.</summary>
    public int FindSegments(float y, Span<int> found)
    {
        var count = 0;
        for (var i = 0; i < joints.Length - 1; i++)
        {
            ref readonly var a = ref joints[i];
            ref readonly var b = ref joints[i + 1];
            var reach = MathF.Max(a.Width, b.Width);
            if (y > MathF.Min(a.At.Y, b.At.Y) - reach && y < MathF.Max(a.At.Y, b.At.Y) + reach)
                found[count++] = i;
        }
        return count;
    }

    public bool Find(float x, float y, ReadOnlySpan<int> near, out Hit hit)
    {
        hit = default;
        var best = 1f;
        var p = new Vector2(x, y);
        foreach (var i in near)
        {
            ref readonly var a = ref joints[i];
            ref readonly var b = ref joints[i + 1];
            // Skip this segment if the point is beyond its ends. Only the ends of the whole line are round.
            float past = Vector2.Dot(p - a.At, a.Direction), left = Vector2.Dot(b.At - p, b.Direction);
            if (past < 0 && i > 0 || left < 0 && i < joints.Length - 2)
                continue;
            var f = past <= 0 ? 0 : left <= 0 ? 1 : past / (past + left);
            var off = p - Vector2.Lerp(a.At, b.At, f);
            var width = a.Width + f * (b.Width - a.Width);
            var across = off.Length() / width;
            if (across >= best)
                continue;
            best = across;
            var way = Vector2.Lerp(a.Direction, b.Direction, f);
            var side = way.X * off.Y - way.Y * off.X < 0 ? -1 : 1;
            hit = new(a.FractionAlong + f * (b.FractionAlong - a.FractionAlong), across * side, width, way);
        }
        return best < 1;
    }
}
