using System.Numerics;
using System.Runtime.InteropServices;

namespace Casolet.Widgets;

/// <summary>A mesh for drawing UI elements. It can be cleared and filled again without allocating memory.</summary>
public sealed class ShapeMesh
{
    readonly List<Vertex> vertices = [];
    readonly List<ushort> triangles = [];

    public int Count => vertices.Count;
    public ReadOnlySpan<Vertex> Vertices => CollectionsMarshal.AsSpan(vertices);
    public ReadOnlySpan<ushort> Triangles => CollectionsMarshal.AsSpan(triangles);

    /// <summary>The smallest rectangle that contains all vertices.</summary>
    public Rect Bounds
    {
        get
        {
            if (Count == 0)
                return default;
            var (min, max) = (vertices[0].Position, vertices[0].Position);
            foreach (ref readonly var vertex in Vertices)
                (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
            return Rect.FromCorners(min, max);
        }
    }

    public void Clear()
    {
        vertices.Clear();
        triangles.Clear();
    }

    public int Add(Vector2 position, Vector2 uv, Color32 color)
    {
        vertices.Add(new Vertex(position, uv, color));
        return vertices.Count - 1;
    }

    /// <summary>Adds a vertex. Its texture coordinates are calculated from its position, as if the texture filled the area.</summary>
    public int Add(Vector2 position, Rect area, Rect uv, Color32 color) => Add(position, uv.Min + (position - area.Min) / area.Size * uv.Size, color);

    public void AddTriangle(int a, int b, int c)
    {
        triangles.Add((ushort)a);
        triangles.Add((ushort)b);
        triangles.Add((ushort)c);
    }

    /// <summary>Adds a quad whose corners are the last four vertices. They must be in order around the quad.</summary>
    public void AddQuad()
    {
        AddTriangle(Count - 4, Count - 3, Count - 2);
        AddTriangle(Count - 2, Count - 1, Count - 4);
    }

    public void Draw(DrawList list, Texture? texture, in Matrix3x2 place) => list.Triangles(texture, Vertices, Triangles, place);
}
