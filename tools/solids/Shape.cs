using System.Numerics;

namespace Casolet.Solids;

/// <summary>
/// A shape, defined by a function that returns the distance from a point to the surface (negative
/// inside), and by a bounding box. Small bounding boxes make rendering faster.
/// </summary>
public sealed class Shape
{
    readonly Func<Vector3, float> measure;
    readonly Vector3 localLowCorner, localHighCorner;
    readonly Placing place;
    readonly bool placed;

    public Vector3 Low { get; }
    public Vector3 High { get; }

    /// <summary>Whether the shape is convex. Light that leaves a convex shape can't hit it again.</summary>
    internal bool IsConvex { get; }

    public Shape(Func<Vector3, float> distance, Vector3 low, Vector3 high, bool isConvex = false) : this(distance, low, high, isConvex, Placing.None)
    {
    }

    Shape(Func<Vector3, float> distance, Vector3 low, Vector3 high, bool isConvex, Placing place)
    {
        IsConvex = isConvex;
        (measure, localLowCorner, localHighCorner, this.place) = (distance, low, high, place);
        placed = place != Placing.None;
        (Low, High) = placed ? place.Around(low, high) : (low, high);
    }

    public float Distance(Vector3 p) => placed ? measure(Vector3.Transform(p, place.Back)) * place.Size : measure(p);

    /// <summary>The corners of the bounding box.</summary>
    public IEnumerable<Vector3> Corners()
    {
        for (var i = 0; i < 8; i++)
            yield return new((i & 1) == 0 ? Low.X : High.X, (i & 2) == 0 ? Low.Y : High.Y, (i & 4) == 0 ? Low.Z : High.Z);
    }

    /// <summary>Returns the distance to the bounding box. The surface is at least this far away.</summary>
    internal float GetMinDistance(Vector3 p) => Vector3.Max(Vector3.Max(Low - p, p - High), Vector3.Zero).Length();

    public Shape Move(double x, double y, double z) => Move(Shapes.V(x, y, z));

    public Shape Move(Vector3 by) => Put(Placing.Moved(by));

    /// <summary>Rotates the shape around an axis through the origin. Call this before <c>Move</c>.</summary>
    public Shape Turn(Vector3 axis, double degrees) => Put(Placing.Turned(axis, (float)degrees));

    public Shape Scale(double by) => Put(Placing.Scaled((float)by));

    /// <summary>Mirrors the shape at the plane x = 0, for example to make the other arm.</summary>
    public Shape Mirror() => Put(Placing.Mirrored);

    /// <summary>Makes the shape thicker by the same distance on all sides.</summary>
    public Shape Grow(double by)
    {
        var own = (float)by / place.Size;
        var spare = new Vector3(own);
        return new(p => measure(p) - own, localLowCorner - spare, localHighCorner + spare, IsConvex, place);
    }

    internal Shape Put(Placing at) => new(measure, localLowCorner, localHighCorner, IsConvex, place.Then(at));

    /// <summary>Returns whether a ray hits the shape.</summary>
    /// <param name="most">Length of the ray.</param>
    /// <param name="skin">The ray hits the shape if it comes closer than this distance.</param>
    /// <param name="far">Distance from the start of the ray to the hit.</param>
    internal bool Hit(Vector3 from, Vector3 direction, float most, float skin, out float far)
    {
        if (placed)
        {
            from = Vector3.Transform(from, place.Back);
            direction = Vector3.TransformNormal(direction, place.Back) * place.Size;
            (most, skin) = (most / place.Size, skin / place.Size);
        }
        var (a, b) = ((localLowCorner - from) / direction, (localHighCorner - from) / direction);
        var (first, last) = (Vector3.Min(a, b), Vector3.Max(a, b));
        far = MathF.Max(MathF.Max(first.X, first.Y), MathF.Max(first.Z, 0));
        var end = MathF.Min(MathF.Min(last.X, most), MathF.Min(last.Y, last.Z));
        // A ray that starts inside a shape ignores it. Otherwise, an arm in a sleeve would be dark.
        if (far > end || far == 0 && measure(from) < 0)
            return false;
        // To save time, the steps along the ray are slightly too long. Go back if a step may have skipped a surface.
        float boldness = 1.2f, free = 0, step = 0;
        for (var i = 0; i < 110 && far < end; i++)
        {
            var distance = measure(from + direction * far);
            if (boldness > 1 && distance + free < step)
            {
                far += free - step;
                (boldness, free, step) = (1, 0, 0);
                continue;
            }
            if (distance < skin)
            {
                far *= place.Size;
                return true;
            }
            (free, step) = (distance, distance * boldness);
            far += step;
            // The last step can skip a thin layer in front of another solid.
            if (far >= end && boldness > 1)
            {
                far += free - step;
                (boldness, free, step) = (1, 0, 0);
            }
        }
        return false;
    }

    internal Vector3 Normal(Vector3 point, float reach)
    {
        if (!placed)
            return Vector3.Normalize(Slope(measure, point, reach));
        var slope = Slope(measure, Vector3.Transform(point, place.Back), reach / place.Size);
        return Vector3.Normalize(Vector3.TransformNormal(slope, place.LocalToModel));
    }

    // Returns the gradient of a function at p, multiplied by 4e. It needs only four samples, at the corners of a tetrahedron.
    internal static Vector3 Slope(Func<Vector3, float> height, Vector3 p, float e)
    {
        Vector3 a = new(1, -1, -1), b = new(-1, -1, 1), c = new(-1, 1, -1), d = new(1, 1, 1);
        return a * height(p + a * e) + b * height(p + b * e) + c * height(p + c * e) + d * height(p + d * e);
    }
}
