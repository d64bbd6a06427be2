using System.Numerics;

namespace Casolet.Widgets;

// In this file, 'uv' is the area of a sprite on its texture: left, bottom, right and top.
public partial struct VertexFrame
{
    const float XTolerance = .001f, YTolerance = .01f;

    /// <summary>Adds this shape to the mesh as a quad. Does nothing if it doesn't have four vertices.</summary>
    public readonly void FillToSimple(ShapeMesh mesh, Color32 color, Vector4 uv, Rect rect)
    {
        if (Length != 4 || IsEmpty(rect))
            return;
        foreach (var vertex in vertices!)
            mesh.Add(At(vertex, rect), ToSpriteUv(vertex, uv), color * vertex);
        mesh.AddQuad();
    }

    /// <summary>Adds the triangles of this shape to the mesh.</summary>
    public readonly void FillToShape(ShapeMesh mesh, Color32 color, Vector4 uv, Rect rect)
    {
        if (Length < 3 || IsEmpty(rect))
            return;
        var first = mesh.Count;
        foreach (var vertex in vertices!)
            mesh.Add(At(vertex, rect), ToTextureUv(vertex, uv), color * vertex);
        AddTriangles(mesh, first);
    }

    /// <summary>Adds the triangles of this shape in perspective, as if the rectangle were stretched to the quad <paramref name="control"/>.</summary>
    public readonly void FillToControlShape(VertexFrame control, ShapeMesh mesh, Color32 color, Vector4 uv, Rect rect)
    {
        var around = new Rect(-rect.Width / 2, -rect.Height / 2, rect.Width, rect.Height);
        if (Length < 3 || IsEmpty(rect) || !control.TryGetPerspective(around, rect, out var perspective))
            return;
        var first = mesh.Count;
        foreach (var vertex in vertices!)
            if (!IsFinite(Matrix.Project(perspective, At(vertex, rect))))
                return;
        foreach (var vertex in vertices)
            mesh.Add(Matrix.Project(perspective, At(vertex, rect)), ToTextureUv(vertex, uv), color * vertex);
        AddTriangles(mesh, first);
    }

    /// <summary>Adds the sprite's mesh, stretched to the four corners of this shape.</summary>
    public readonly void FillToSpriteMesh(Sprite sprite, ShapeMesh mesh, Color32 color, Rect rect, Rect drawn)
    {
        if (IsEmpty(rect) || !TryGetPerspective(rect, rect, out var perspective))
            return;
        var (first, bounds) = (mesh.Count, sprite.Bounds);
        foreach (var vertex in sprite.Mesh.Vertices)
            if (!IsFinite(Place(vertex)))
                return;
        foreach (var vertex in sprite.Mesh.Vertices)
            mesh.Add(Place(vertex), vertex.Uv, color);
        AddTriangles(mesh, first, sprite.Mesh.Parts[0]);

        Vector2 Place(Vertex vertex) => Matrix.Project(perspective, drawn.Min + (vertex.Position - bounds.Min) / bounds.Size * drawn.Size);
    }

    /// <summary>Adds this shape with a border of fixed width. The first four vertices are the inner corners.</summary>
    public readonly void FillToSlicedShape(ShapeMesh mesh, Color32 color, Vector4 uv, Rect rect, float outline)
    {
        if (Length < 5 || IsEmpty(rect))
            return;
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var vertex in vertices.AsSpan(0, 4))
            (min, max) = (Vector2.Min(min, new(vertex.x, vertex.y)), Vector2.Max(max, new(vertex.x, vertex.y)));
        var first = mesh.Count;
        foreach (var vertex in vertices!)
        {
            var own = new Vector2(vertex.x, vertex.y);
            var inner = Vector2.Clamp(own, min, max);
            var beyond = new Vector2(Math.Abs(own.X - inner.X) > XTolerance ? own.X : 0, Math.Abs(own.Y - inner.Y) > YTolerance ? own.Y : 0);
            mesh.Add(rect.Size * inner + beyond * outline, ToSpriteUv(vertex, uv), color * vertex);
        }
        AddTriangles(mesh, first);
    }

    static bool IsEmpty(Rect rect) => rect.Width <= 0 || rect.Height <= 0;

    static bool IsFinite(Vector2 at) => float.IsFinite(at.X + at.Y);

    static Vector2 At(FrameVertex vertex, Rect rect) => new Vector2(vertex.x, vertex.y) * rect.Size;

    static Vector2 ToSpriteUv(FrameVertex vertex, Vector4 uv) => new Vector2(uv.X, uv.Y) + new Vector2(uv.Z - uv.X, uv.W - uv.Y) * vertex.uv;

    // Returns the texture coordinates of a vertex. If 'uv' is 0, the whole texture is used.
    static Vector2 ToTextureUv(FrameVertex vertex, Vector4 uv) =>
        new Vector2(uv.X, uv.Y) + new Vector2(uv.Z > uv.X ? uv.Z - uv.X : 1, uv.W > uv.Y ? uv.W - uv.Y : 1) * vertex.uv;

    /// <summary>Calculates the perspective that turns the rectangle 'from' into this four-sided shape.</summary>
    readonly bool TryGetPerspective(Rect from, Rect rect, out Matrix4x4 perspective)
    {
        perspective = default;
        if (Length != 4)
            return false;
        perspective = Matrix.ComputeHomography(
            [new(from.X, from.Y, 0), new(from.X, from.Top, 0), new(from.Right, from.Top, 0), new(from.Right, from.Y, 0)],
            [new(At(this[0], rect), 0), new(At(this[1], rect), 0), new(At(this[2], rect), 0), new(At(this[3], rect), 0)]);
        return true;
    }

    readonly void AddTriangles(ShapeMesh mesh, int first) => AddTriangles(mesh, first, indices);

    static void AddTriangles(ShapeMesh mesh, int first, ReadOnlySpan<ushort> triangles)
    {
        for (var i = 0; i + 2 < triangles.Length; i += 3)
            if (Math.Max(triangles[i], Math.Max(triangles[i + 1], triangles[i + 2])) + first < mesh.Count)
                mesh.AddTriangle(first + triangles[i], first + triangles[i + 1], first + triangles[i + 2]);
    }
}
