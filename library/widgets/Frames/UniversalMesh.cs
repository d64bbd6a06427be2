namespace Casolet.Widgets;

/// <summary>Draws a shape in the game world. Animations can change the shape.</summary>
public sealed class UniversalMesh : UpdatableComponent
{
    Mesh? mMesh;
    MeshRenderer? mMeshFilter;

    /// <summary>The shape to show. It is applied again in every update, so it replaces shapes set with <see cref="SetContentFrame"/>.</summary>
    public VertexFrame startFrame = VertexFrame.defaultValid;

    public VertexFrame fillFrame { get; private set; }

    /// <summary>This value is stored, but has no effect on the mesh.</summary>
    public VertexFrame controlFrame { get; private set; }

    [DataIgnore]
    public Mesh mesh { get => mMesh ??= new Mesh { Name = Object.Name }; set => mMesh = value; }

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
