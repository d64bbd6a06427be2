using System.Numerics;

namespace Casolet.Engine;

/// <summary>A collider that a ray hits. The distance is measured from the start of the ray.</summary>
public readonly record struct RayHit(Collider2D Collider, float Distance, Vector2 Point);

/// <summary>
/// Finds the colliders at a point, in an area or along a ray, in world coordinates. The frontmost collider is first, or the nearest one for rays.
/// </summary>
public static class Colliders
{
    public static void At(Vector2 point, List<Collider2D> into) => Collect(into, collider => collider.Contains(point));

    public static void FindInCircle(Vector2 middle, float radius, List<Collider2D> into) =>
        Collect(into, collider => collider.Distance(middle) <= radius);

    public static void FindInBox(Rect area, List<Collider2D> into) => Collect(into, collider =>
        collider.WorldBounds.Overlaps(area)
        && (collider.Contains(area.Center) || collider.GetEdges().Any(edge => area.Contains(edge.A) || IntersectsSegment(area, edge.A, edge.B))));

    /// <summary>
    /// Finds the colliders that a ray hits, the nearest first. If the direction is zero, finds the colliders at the starting point.
    /// </summary>
    public static void Cast(Vector2 from, Vector2 direction, float length, List<RayHit> into)
    {
        if (direction == Vector2.Zero)
        {
            var under = new List<Collider2D>();
            At(from, under);
            foreach (var collider in under)
                into.Add(new RayHit(collider, 0, from));
            return;
        }
        var way = Vector2.Normalize(direction) * length;
        foreach (var collider in Collider2D.All)
        {
            var share = collider.Contains(from)
                ? 0
                : collider.GetEdges().Select(edge => Geometry2D.GetIntersectionFraction(from, from + way, edge.A, edge.B))
                    .Where(static at => at >= 0).DefaultIfEmpty(-1).Min();
            if (share >= 0)
                into.Add(new RayHit(collider, share * length, from + way * share));
        }
        into.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }

    /// <summary>Finds the colliders that a 3D ray hits, the nearest first. Each collider is a flat shape at the z position of its object.</summary>
    public static void Cast(Vector3 from, Vector3 direction, float length, List<RayHit> into)
    {
        var way = Vector3.Normalize(direction);
        foreach (var collider in Collider2D.All)
        {
            var distance = (collider.Object.Position.Z - from.Z) / way.Z;
            var point = from + way * distance;
            if (distance >= 0 && distance <= length && collider.Contains(new(point.X, point.Y)))
                into.Add(new RayHit(collider, distance, new(point.X, point.Y)));
        }
        into.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }

    /// <summary>
    /// Returns the sort key of the renderer on the collider's object, or on the nearest ancestor that has one. Without a renderer, the collider is
    /// behind all others.
    /// </summary>
    internal static DrawKey GetSortKey(Collider2D collider) => collider.Object.GetInParents<Renderer>()?.SortKey ?? default;

    static void Collect(List<Collider2D> into, Predicate<Collider2D> isHit)
    {
        var first = into.Count;
        foreach (var collider in Collider2D.All)
            if (isHit(collider))
                into.Add(collider);
        // Sort the found colliders from front to back. List.Sort doesn't keep the order of equal ones.
        for (var i = first + 1; i < into.Count; i++)
            for (var j = i; j > first && GetSortKey(into[j]).CompareTo(GetSortKey(into[j - 1])) > 0; j--)
                (into[j], into[j - 1]) = (into[j - 1], into[j]);
    }

    static bool IntersectsSegment(Rect area, Vector2 a, Vector2 b)
    {
        Vector2[] corners = [area.Min, new(area.X, area.Top), area.Max, new(area.Right, area.Y)];
        for (var i = 0; i < 4; i++)
            if (Geometry2D.GetIntersectionFraction(a, b, corners[i], corners[(i + 1) % 4]) >= 0)
                return true;
        return false;
    }
}

/// <summary>Finds the colliders under the pointer, as seen by each camera that draws to the screen.</summary>
sealed class ColliderHitSource : IPointerHitSource
{
    readonly List<Collider2D> found = [];

    public void Collect(Vector2 screenPoint, List<PointerHit> hits)
    {
        for (var i = Camera.All.Count - 1; i >= 0; i--)
        {
            var camera = Camera.All[i];
            if (camera.Target.Exists())
                continue;
            var world = camera.ScreenToWorld(screenPoint);
            Colliders.At(new Vector2(world.X, world.Y), found);
            foreach (var collider in found)
                if (camera.CanSee(collider.Object))
                    hits.Add(new PointerHit(collider.Object, false));
            // Don't keep the objects of closed pages in memory.
            found.Clear();
        }
    }
}
