using System.Numerics;

namespace Casolet.Light;

/// <summary>The mesh of a light with a custom outline.</summary>
public sealed class LightFreeForm
{
    readonly List<Vector2> outline = [];
    Light2DModel? model;
    Mesh? mesh;
    float falloff;

    /// <summary>Set this after the light's outline has been changed, so that its mesh is updated.</summary>
    public bool update { get; set; } = true;

    public bool UpdateNeeded { get; private set; }

    public void Update(Light2DModel now)
    {
        if (!update && now == model)
            return;
        update = false;
        var points = now.freeFormPoints.points;
        if (now == model && MathF.Abs(now.freeFormFalloff - falloff) <= .001f && IsLike(points))
            return;
        (model, falloff, UpdateNeeded) = (now, now.freeFormFalloff, true);
        outline.Clear();
        outline.AddRange(points);
    }

    public Mesh? GetMesh()
    {
        if (!UpdateNeeded || model == null)
            return mesh;
        UpdateNeeded = false;
        var form = model.freeFormPoints;
        var vertices = new Vertex[form.vertices.Count];
        for (var i = 0; i < vertices.Length; i++)
            vertices[i] = new Vertex(new Vector2(form.vertices[i].X, form.vertices[i].Y),
                i < form.uvs.Count ? form.uvs[i] : default, new(255, 255, 255));
        mesh ??= new Mesh();
        mesh.Set(vertices, [.. form.triangles.Select(static corner => (ushort)corner)]);
        return mesh;
    }

    bool IsLike(List<Vector2> points)
    {
        if (points.Count != outline.Count)
            return false;
        for (var i = 0; i < points.Count; i++)
            if (Vector2.DistanceSquared(points[i], outline[i]) >= 1e-10f)
                return false;
        return true;
    }
}
