
namespace Casolet.Engine;

/// <summary>Shows a skeleton on a canvas. The character's feet are at the object's pivot. One skeleton pixel is one canvas unit.</summary>
public sealed class SkeletonGraphic : Graphic, ISkeletonHost
{
    readonly SkeletonComponentState state = new();

    public SkeletonData? Data { get => state.Data; set => state.Data = value; }

    public Skeleton? Skeleton => state.Skeleton;

    public bool IsReady => Skeleton != null;

    /// <summary>Name of the initial animation, which is played in a loop; empty for none.</summary>
    public string Animation { get => state.Animation; set => state.Animation = value; }

    public override Rect WorldBounds => Skeleton == null ? default : Around(Object.WorldMatrix, Skeleton.Bounds(Object.WorldMatrix));

    protected internal override void Start() => state.Begin();

    protected internal override void Enabled() => Skeleton?.Appear();

    protected internal override void Update() => Skeleton?.Step(this);

    protected override void Fill(DrawList list) => Skeleton?.Draw(list, Object.WorldMatrix, ShownColor, Material);
}
