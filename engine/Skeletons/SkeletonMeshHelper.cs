using System.Numerics;

namespace Casolet.Engine;

/// <summary>Creates meshes from the images that are attached to a skeleton.</summary>
public static class SkeletonMeshHelper
{
    static readonly ushort[] quad = [1, 3, 0, 2, 3, 1];

    // A skeleton with one bone and one slot, for images that don't belong to a skeleton.
    static readonly Skeleton dummy = new(new SkeletonData
    {
        Bones = [new Bone { Name = "temp", Parent = -1, At = default, Tip = new(100, 0) }],
        Slots = [new SkeletonSlotData { Name = "temp", Index = 0, Bone = 0 }],
        Skins = [new Skin("default")],
        Animations = [],
    });

    public static Bone GetDummyBone() => dummy.Data.Bones[0];

    public static Slot GetDummySlot() => dummy.Slots[0];

    /// <summary>Converts a list of alternating x and y values to vectors.</summary>
    public static Vector2[] ExtractUV(ReadOnlySpan<float> numbers)
    {
        var places = new Vector2[numbers.Length / 2];
        for (var i = 0; i < places.Length; i++)
            places[i] = new(numbers[2 * i], numbers[2 * i + 1]);
        return places;
    }

    public static Vector3[] ExtractVerts(ReadOnlySpan<float> numbers) => Array.ConvertAll(ExtractUV(numbers), static place => new Vector3(place, 0));

    /// <summary>Creates a mesh from an image that is fixed to a single bone.</summary>
    /// <param name="mesh">The mesh to overwrite, or null for a new one.</param>
    /// <param name="centered">Whether to center the image at the origin. If false, it is placed as on the skeleton.</param>
    public static Mesh ExtractRegionAttachment(string name, Attachment region, Mesh? mesh = null, bool centered = true)
    {
        var (area, sprite) = (region.TrimmedArea, region.Sprite);
        var (low, high) = sprite == null ? default : (sprite.UvMin, sprite.UvMax);
        var place = centered ? Matrix3x2.CreateTranslation(-region.At) : region.Place;
        return Fill(name, mesh, quad, [
            Corner(area.Min, low), Corner(new(area.X, area.Top), new(low.X, high.Y)),
            Corner(area.Max, high), Corner(new(area.Right, area.Y), new(high.X, low.Y))]);

        Vertex Corner(Vector2 at, Vector2 uv) => new(Vector2.Transform(at, place), uv, Color32.White);
    }

    /// <summary>Converts an attachment that is deformed by bones to a mesh.</summary>
    /// <param name="mesh">The mesh to overwrite, or null for a new one.</param>
    public static Mesh ExtractMeshAttachment(string name, Attachment bent, Mesh? mesh = null)
    {
        if (bent is not { DeformedMesh: { } bend, DeformedMeshData: { } data, Sprite: { } sprite })
            throw new ArgumentException($"{bent.Name} has no deformable mesh or no sprite", nameof(bent));
        var vertices = new Vertex[bend.Count];
        bend.Fill(vertices, [.. Enumerable.Repeat(Matrix3x2.Identity, data.All.Count)], sprite, Color32.White);
        return Fill(name, mesh, bend.Triangles, vertices);
    }

    static Mesh Fill(string name, Mesh? mesh, ushort[] triangles, Vertex[] vertices)
    {
        mesh ??= new Mesh();
        mesh.Name = name;
        mesh.Set(vertices, triangles);
        return mesh;
    }
}
