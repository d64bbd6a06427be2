/*
 * Checks how hair sets are stored and how a mesh gets second UVs from them.
 * HairSetDataBuilderScript takes the set whose index is selected from the static
 * HairSetAsset.Instance, so Dispose replaces that instance after each test.
 */
using System.Numerics;
using Casolet.Wearers;

namespace Casolet.Game.Tests.Wearers;

public sealed class HairSetTests : IDisposable
{
    readonly StageObject root = new("hair");

    public void Dispose()
    {
        root.DestroyNow();
        HairSetAsset.Instance = new();
    }

    /// <summary>
    /// Each call creates a new object, so two equal sets can only be recognized by their content.
    /// </summary>
    static HairSet CreateHairSet(string slot = "HairFront") =>
        new() { hairStyleIndex = 3, hairSlots = [slot], xMin = 10, xMax = 30, yMin = 0, yMax = 40 };

    static Vertex[] CreateVertices(float x) =>
        [new(new(x, 10), default, default), new(new(30, 40), default, default), new(new(10, 0), default, default)];

    [Fact]
    public void Hair_set_is_replaced_only_if_the_new_one_differs()
    {
        var sets = new HairSetAsset();
        // The third set has the same style index 3 but another slot, so it replaces the first one
        // instead of joining it.
        Assert.Equal((true, false, true), (sets.AddSet(CreateHairSet()), sets.AddSet(CreateHairSet()), sets.AddSet(CreateHairSet("HairBack"))));
        Assert.Equal(["HairBack"], Assert.Single(sets.hairSets).hairSlots);
    }

    [Fact]
    public void Second_UVs_are_positions_within_the_selected_hairstyle_or_empty_if_none_is_selected()
    {
        HairSetAsset.Instance = new() { hairSets = [CreateHairSet()] };
        var mesh = new Mesh();
        new StageObject("lock", root).Add<MeshRenderer>().Mesh = mesh;
        var builder = new StageObject("builder", root).Add<HairSetDataBuilderScript>();
        // These steps give the new components time to start before the mesh is filled.
        for (var i = 0; i < 5; i++)
            Stage.Step(1 / 60.0);
        mesh.Set(CreateVertices(20), (ushort[])[0, 1, 2]);
        Assert.Empty(mesh.SecondUvs);
        builder.currentHairIndex = 3;
        mesh.Set(CreateVertices(20), (ushort[])[0, 1, 2]);
        // The set spans x from 10 to 30 and y from 0 to 40. The vertex (20, 10) therefore becomes
        // ((20 - 10) / 20, 10 / 40) = (.5, .25), and the other two are its corners.
        Assert.Equal([new(.5f, .25f), Vector2.One, Vector2.Zero], mesh.SecondUvs);
    }
}
