using System.Numerics;

namespace Casolet.Engine;

/// <summary>An invisible shape that the pointer can hit, and that the methods of <see cref="Colliders"/> can find.</summary>
public abstract class Collider2D : Component
{
    static readonly List<Collider2D> all = [];

    internal static IReadOnlyList<Collider2D> All => all;

    /// <summary>Offset of the shape from the object's position, in local coordinates.</summary>
    public Vector2 Offset { get; set; }

    public abstract Rect LocalBounds { get; }

    public Rect WorldBounds => Renderer.Around(Object.WorldMatrix, LocalBounds);

    public bool Contains(Vector2 world)
    {
        if (Object.IsFlat)
            return false;
        var local = Object.ToLocal(new Vector3(world, 0));
        return ContainsLocal(new Vector2(local.X, local.Y) - Offset);
    }

    /// <summary>Returns the distance of a point from the shape, in world coordinates. 0 if the point is inside.</summary>
    public float Distance(Vector2 world)
    {
        if (Contains(world))
            return 0;
        var nearest = float.MaxValue;
        foreach (var (a, b) in GetEdges())
            nearest = Math.Min(nearest, Geometry2D.DistanceToSegment(world, a, b));
        return nearest;
    }

    /// <summary>Returns the edges of the collider, in world coordinates.</summary>
    internal IEnumerable<(Vector2 A, Vector2 B)> GetEdges()
    {
        foreach (var outline in GetOutlines())
        {
            var corners = Array.ConvertAll(outline, point =>
            {
                var at = Object.ToWorld(new Vector3(point + Offset, 0));
                return new Vector2(at.X, at.Y);
            });
            for (var i = 0; i < corners.Length; i++)
                yield return (corners[i], corners[(i + 1) % corners.Length]);
        }
    }

    protected abstract bool ContainsLocal(Vector2 point);

    protected abstract Vector2[][] GetOutlines();

    private protected override void OnEnabledCore() => all.Add(this);

    private protected override void OnDisabledCore() => all.Remove(this);
}

public sealed class BoxCollider2D : Collider2D
{
    public Vector2 Size { get; set; } = Vector2.One;

    public override Rect LocalBounds => new(Offset.X - Size.X / 2, Offset.Y - Size.Y / 2, Size.X, Size.Y);

    protected override bool ContainsLocal(Vector2 point) => Math.Abs(point.X) <= Size.X / 2 && Math.Abs(point.Y) <= Size.Y / 2;

    protected override Vector2[][] GetOutlines()
    {
        var half = Size / 2;
        return [[-half, new(-half.X, half.Y), half, new(half.X, -half.Y)]];
    }
}

public sealed class CircleCollider2D : Collider2D
{
    public float Radius { get; set; } = .5f;

    public override Rect LocalBounds => new(Offset.X - Radius, Offset.Y - Radius, Radius * 2, Radius * 2);

    protected override bool ContainsLocal(Vector2 point) => point.LengthSquared() <= Radius * Radius;

    protected override Vector2[][] GetOutlines()
    {
        var outline = new Vector2[24];
        for (var i = 0; i < outline.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / outline.Length);
            outline[i] = new Vector2(cos, sin) * Radius;
        }
        return [outline];
    }
}

/// <summary>A shape with any number of closed outlines. An outline inside another one cuts a hole into it.</summary>
public sealed class PolygonCollider2D : Collider2D
{
    Rect bounds;

    public Vector2[][] Paths
    {
        get;
        set
        {
            field = value;
            var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (var path in field)
                foreach (var point in path)
                    (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
            bounds = min.X > max.X ? default : Rect.FromCorners(min, max);
        }
    } = [];

    /// <summary>The first outline. Setting it removes the others.</summary>
    public Vector2[] Points { get => Paths.Length > 0 ? Paths[0] : []; set => Paths = [value]; }

    public override Rect LocalBounds => new(bounds.X + Offset.X, bounds.Y + Offset.Y, bounds.Width, bounds.Height);

    protected override bool ContainsLocal(Vector2 point)
    {
        if (!bounds.Contains(point))
            return false;
        var isInside = false;
        foreach (var path in Paths)
            isInside ^= Geometry2D.Contains(path, point);
        return isInside;
    }

    protected override Vector2[][] GetOutlines() => Paths;
}

public static class Geometry2D
{
    public static bool Contains(ReadOnlySpan<Vector2> path, Vector2 point)
    {
        var isInside = false;
        for (int i = 0, j = path.Length - 1; i < path.Length; j = i++)
        {
            var (a, b) = (path[i], path[j]);
            if (a.Y > point.Y != b.Y > point.Y && point.X < (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) + a.X)
                isInside = !isInside;
        }
        return isInside;
    }

    public static float DistanceToSegment(Vector2 point, Vector2 a, Vector2 b)
    {
        var way = b - a;
        var share = way == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(point - a, way) / way.LengthSquared(), 0, 1);
        return Vector2.Distance(point, a + way * share);
    }

    /// <summary>Returns where the line from a to b crosses the line from c to d: 0 at a, 1 at b. Returns -1 if they don't cross.</summary>
    public static float GetIntersectionFraction(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        var (r, s) = (b - a, d - c);
        var cross = r.X * s.Y - r.Y * s.X;
        if (cross == 0)
            return -1;
        var t = ((c.X - a.X) * s.Y - (c.Y - a.Y) * s.X) / cross;
        var u = ((c.X - a.X) * r.Y - (c.Y - a.Y) * r.X) / cross;
        return t is >= 0 and <= 1 && u is >= 0 and <= 1 ? t : -1;
    }
}
