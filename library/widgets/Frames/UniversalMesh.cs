using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>A frame as a mesh in the world.</summary>
public sealed class UniversalMesh : Stagehand
{
    Mesh? mMesh;
    MeshRenderer? mMeshFilter;

    /// <summary>Shown again in each frame, whatever was set meanwhile.</summary>
    public VertexFrame startFrame = VertexFrame.defaultValid;

    public VertexFrame fillFrame { get; private set; }

    /// <summary>Kept for others; the mesh doesn't follow it.</summary>
    public VertexFrame controlFrame { get; private set; }

    [NotWired]
    public Mesh mesh { get => mMesh ??= new Mesh { Name = Object.Name }; set => mMesh = value; }

    /// <summary>What draws the mesh.</summary>
    public MeshRenderer meshFilter => mMeshFilter ??= Object.GetOrAdd<MeshRenderer>();

    public void SetContentFrame(VertexFrame frame)
    {
        fillFrame = frame;
        frame.FillMesh(mesh);
    }

    public void SetControlFrame(VertexFrame frame) => controlFrame = frame;

    protected override void Created()
    {
        SetContentFrame(startFrame);
        meshFilter.Mesh = mesh;
    }

    protected override void Update() => SetContentFrame(startFrame);
}
