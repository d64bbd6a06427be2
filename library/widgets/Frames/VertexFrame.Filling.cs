using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

// What a frame looks like in a rectangle. Frames lie around the pivot; the texture's part is given as its lower left and upper right.
public partial struct VertexFrame
{
    const float XTolerance = .001f, YTolerance = .01f;

    // Three corners on a line, in shares of the rectangle.
    const float Flat = 1e-6f;

    /// <summary>A quad.</summary>
    public readonly void FillToSimple(ShapeMesh mesh, Color32 color, Vector4 uv, Rect rect)
    {
        if (Length != 4 || IsEmpty(rect))
            return;
        foreach (var vertex in vertices!)
            mesh.Add(At(vertex, rect), PlainUv(vertex, uv), color * vertex);
        mesh.Quad();
    }

    /// <summary>Any triangles.</summary>
    public readonly void FillToShape(ShapeMesh mesh, Color32 color, Vector4 uv, Rect rect)
    {
        if (Length < 3 || IsEmpty(rect))
            return;
        var first = mesh.Count;
        foreach (var vertex in vertices!)
            mesh.Add(At(vertex, rect), GuardedUv(vertex, uv), color * vertex);
        AddTriangles(mesh, first);
    }

    /// <summary>Any triangles, bent as the rectangle is when its corners go to those of the control.</summary>
    public readonly void FillToControlShape(VertexFrame control, ShapeMesh mesh, Color32 color, Vector4 uv, Rect rect)
    {
        var around = new Rect(-rect.Width / 2, -rect.Height / 2, rect.Width, rect.Height);
        if (Length < 3 || IsEmpty(rect) || !control.TryBend(around, rect, out var bend))
            return;
        var first = mesh.Count;
        foreach (var vertex in vertices!)
            if (!IsFinite(Matrix.Project(bend, At(vertex, rect))))
                return;
        foreach (var vertex in vertices)
            mesh.Add(Matrix.Project(bend, At(vertex, rect)), GuardedUv(vertex, uv), color * vertex);
        AddTriangles(mesh, first);
    }

    /// <summary>
    /// What is to be seen of a sprite that lies in <paramref name="drawn"/>,
    /// bent as the rectangle is when its corners go to this quad's.
    /// </summary>
    public readonly void FillToSpriteMesh(Sprite sprite, ShapeMesh mesh, Color32 color, Rect rect, Rect drawn)
    {
        if (IsEmpty(rect) || !TryBend(rect, rect, out var bend))
            return;
        var (first, bounds) = (mesh.Count, sprite.Bounds);
        foreach (var vertex in sprite.Mesh.Vertices)
            if (!IsFinite(Place(vertex)))
                return;
        foreach (var vertex in sprite.Mesh.Vertices)
            mesh.Add(Place(vertex), vertex.Uv, color);
        AddTriangles(mesh, first, sprite.Mesh.Parts[0]);

        Vector2 Place(Vertex vertex) => Matrix.Project(bend, drawn.Min + (vertex.Position - bounds.Min) / bounds.Size * drawn.Size);
    }

    /// <summary>The first four vertices stretch with the rectangle; those beyond them keep their distance, which grows with the outline.</summary>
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
            mesh.Add(rect.Size * inner + beyond * outline, PlainUv(vertex, uv), color * vertex);
        }
        AddTriangles(mesh, first);
    }

    static bool IsEmpty(Rect rect) => rect.Width <= 0 || rect.Height <= 0;

    static bool IsFinite(Vector2 at) => float.IsFinite(at.X + at.Y);

    static Vector2 At(FrameVertex vertex, Rect rect) => new Vector2(vertex.x, vertex.y) * rect.Size;

    static Vector2 PlainUv(FrameVertex vertex, Vector4 uv) => new Vector2(uv.X, uv.Y) + new Vector2(uv.Z - uv.X, uv.W - uv.Y) * vertex.uv;

    // Without a picture, the frame's own places go through.
    static Vector2 GuardedUv(FrameVertex vertex, Vector4 uv) =>
        new Vector2(uv.X, uv.Y) + new Vector2(uv.Z > uv.X ? uv.Z - uv.X : 1, uv.W > uv.Y ? uv.W - uv.Y : 1) * vertex.uv;

    /// <summary>False for what isn't a quad, and for one that is flat.</summary>
    readonly bool TryBend(Rect from, Rect rect, out Matrix4x4 bend)
    {
        bend = default;
        if (Length != 4)
            return false;
        for (var i = 0; i < 4; i++)
        {
            var (a, b, c) = (this[i], this[(i + 1) % 4], this[(i + 2) % 4]);
            if (Math.Abs((b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x)) < Flat)
                return false;
        }
        bend = Matrix.ComputeHomography(
            [new(from.X, from.Y, 0), new(from.X, from.Top, 0), new(from.Right, from.Top, 0), new(from.Right, from.Y, 0)],
            [new(At(this[0], rect), 0), new(At(this[1], rect), 0), new(At(this[2], rect), 0), new(At(this[3], rect), 0)]);
        return true;
    }

    readonly void AddTriangles(ShapeMesh mesh, int first) => AddTriangles(mesh, first, indices);

    static void AddTriangles(ShapeMesh mesh, int first, ReadOnlySpan<ushort> triangles)
    {
        for (var i = 0; i + 2 < triangles.Length; i += 3)
            if (Math.Max(triangles[i], Math.Max(triangles[i + 1], triangles[i + 2])) + first < mesh.Count)
                mesh.Triangle(first + triangles[i], first + triangles[i + 1], first + triangles[i + 2]);
    }
}
