using System.Numerics;

namespace Casolet.Engine;

/// <summary>A set of triangles, divided into parts that can have different materials.</summary>
public sealed class Mesh : Asset
{
    public Vertex[] Vertices { get; private set; } = [];
    public ushort[][] Parts { get; private set; } = [];
    public Rect Bounds { get; private set; }

    /// <summary>Second texture coordinates for each vertex, or empty. Shaders read them as <c>detail0.xy</c>.</summary>
    public Vector2[] SecondUvs { get; set; } = [];

    /// <summary>Raised when the vertices have been replaced. <see cref="SecondUvs"/> is empty then and can be set again.</summary>
    public event Action<Mesh>? Changed;

    public void Set(Vertex[] vertices, params ushort[][] parts)
    {
        Vertices = vertices;
        Parts = parts;
        SecondUvs = [];
        RecalculateBounds();
        Changed?.Invoke(this);
        Scene.Changed();
    }

    public void RecalculateBounds()
    {
        if (Vertices.Length == 0)
        {
            Bounds = default;
            return;
        }
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var vertex in Vertices)
            (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
        Bounds = Rect.FromCorners(min, max);
    }
}

public sealed class MeshRenderer : Renderer
{
    Mesh? mesh;
    Texture? texture;
    Material?[] materials = [];

    public Mesh? Mesh { get => mesh; set => Set(ref mesh, value); }
    public Texture? Texture { get => texture; set => Set(ref texture, value); }

    /// <summary>One material for each part of the mesh. If there are fewer materials than parts, the last one is used for the rest.</summary>
    public Material?[] Materials { get => materials; set => SetOrder(ref materials, value); }

    public override Rect WorldBounds => mesh.Exists() ? Around(Object.WorldMatrix, mesh.Bounds) : default;

    internal override string Tag => (materials.Length > 0 ? materials[0] : Material)?.Shader.Tag ?? "";

    protected internal override void Draw(DrawList list)
    {
        if (!mesh.Exists())
            return;
        for (var i = 0; i < mesh.Parts.Length; i++)
        {
            if (materials.Length > 0)
                list.Material = materials[Math.Min(i, materials.Length - 1)];
            list.Triangles(texture.Exists() ? texture : null, mesh.Vertices, mesh.Parts[i], Object.WorldMatrix, mesh.SecondUvs);
        }
    }
}
