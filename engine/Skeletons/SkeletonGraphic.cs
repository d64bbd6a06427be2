using System.Collections;

namespace Casolet.Engine;

/// <summary>Shows a skeleton on a canvas. The character's feet are at the object's pivot. One skeleton pixel is one canvas unit.</summary>
public sealed class SkeletonGraphic : Graphic, ISkeletonHost
{
    readonly SkeletonComponentState figure = new();

    public SkeletonData? Data { get => figure.Data; set => figure.Data = value; }

    public Skeleton? Skeleton => figure.Skeleton;

    public bool IsReady => Skeleton != null;

    /// <summary>Name of the initial animation, which is played in a loop; empty for none.</summary>
    public string Animation { get => figure.Animation; set => figure.Animation = value; }

    public override Rect WorldBounds => Skeleton == null ? default : Around(Object.WorldMatrix, Skeleton.Bounds(Object.WorldMatrix));

    protected internal override IEnumerator? Start()
    {
        figure.Begin();
        return null;
    }

    protected internal override void Enabled() => Skeleton?.Appear();

    protected internal override void Update() => Skeleton?.Step(this);

    protected override void Fill(DrawList list) => Skeleton?.Draw(list, Object.WorldMatrix, ShownColor, Material);
}
