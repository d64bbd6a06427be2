/*
 * Checks point, box, distance and ray queries against colliders at known places. The constructor
 * builds one scene for all tests, and Make records each object. The queries search all existing
 * colliders, so Dispose must destroy the objects or they would turn up in other tests.
 */
using System.Numerics;

namespace Casolet.Engine.Tests.Colliders;

using Colliders = Engine.Colliders;

public sealed class ColliderTests : IDisposable
{
    readonly List<StageObject> made = [];

    public ColliderTests()
    {
        Make<BoxCollider2D>("near", new(0, 0, 1)).Size = new(2);
        Make<CircleCollider2D>("far", new(0.5f, 0, 5)).Radius = 1;
        var triangle = Make<PolygonCollider2D>("aside", new(10, 0, 0));
        triangle.Points = [new(0, 0), new(2, 0), new(0, 2)];
        // Mirroring makes the triangle cover x from 8 to 10 instead of 10 to 12, and reverses the
        // direction of its outline.
        triangle.Object.LocalScale = new(-1, 1, 1);
        // A scale of zero cannot be inverted. This collider lies at the origin, where several
        // queries pass, and must not appear in their results.
        Make<CircleCollider2D>("shrunk to nothing", default).Object.LocalScale = Vector3.Zero;
    }

    public void Dispose() => made.ForEach(static thing => thing.DestroyNow());

    T Make<T>(string name, Vector3 at) where T : Component, new()
    {
        var thing = new StageObject(name) { LocalPosition = at };
        made.Add(thing);
        return thing.Add<T>();
    }

    [Theory]
    [InlineData(0, 0, "near far")]
    [InlineData(1.2f, 0, "far")]
    [InlineData(1.4f, 0.9f, "")]
    [InlineData(9.5f, 0.5f, "aside")]
    [InlineData(10.5f, 0.5f, "")]
    public void Colliders_at_a_point_are_found_even_if_they_are_mirrored(float x, float y, string names)
    {
        var hits = new List<Collider2D>();
        Colliders.At(new(x, y), hits);
        Assert.Equal(names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Order(), hits.Select(static hit => hit.Object.Name).Order());
    }

    [Fact]
    public void Raycast_returns_the_nearest_hit_first()
    {
        var hits = new List<RayHit>();
        Colliders.Cast(new Vector2(-5, 0), Vector2.UnitX, 20, hits);
        // The box begins at x = -1, the circle at -0.5 and the mirrored triangle at 8, each
        // measured from -5.
        Assert.Equal(["near 4.0", "far 4.5", "aside 13.0"], hits.Select(static hit => $"{hit.Collider.Object.Name} {hit.Distance:0.0}"));
        hits.Clear();
        // The ray ends at z = 2, so it reaches the box at z = 1 but not the circle at z = 5.
        Colliders.Cast(new Vector3(0.5f, 0, -10), Vector3.UnitZ, 12, hits);
        Assert.Equal("near", Assert.Single(hits).Collider.Object.Name);
    }

    [Fact]
    public void All_outlines_of_a_polygon_count_for_distances_boxes_and_rays()
    {
        var ring = Make<PolygonCollider2D>("ring", new(100, 0, 0));
        ring.Paths = [CreateSquare(9), CreateSquare(2)];
        // The inner square is a hole: its centre is outside the collider, 2 away from the nearest
        // edge. A filled shape would give 0.
        Assert.Equal(2, ring.Distance(new(100, 0)));
        var inBox = new List<Collider2D>();
        // The box reaches from x = 99 to 103, so it crosses the inner outline at 102 but none of
        // the outer one.
        Colliders.FindInBox(new(99, -1, 4, 2), inBox);
        Assert.Equal([ring], inBox);
        var hits = new List<RayHit>();
        Colliders.Cast(new Vector2(100, 0), Vector2.UnitX, 20, hits);
        Assert.Equal(2, Assert.Single(hits).Distance);

        static Vector2[] CreateSquare(float half) => [new(-half, -half), new(-half, half), new(half, half), new(half, -half)];
    }
}
