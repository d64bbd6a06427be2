using System.Collections;

namespace Casolet.Engine;

/// <summary>A figure in the interface: its feet stand on the object's pivot, and one of its pixels is a canvas unit.</summary>
public sealed class SkeletonGraphic : Graphic, ISkeletonHost
{
    public SkeletonData? Data
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Skeleton = value.Exists() ? new Skeleton(value) : null;
            Scene.Changed();
        }
    }

    public Skeleton? Skeleton { get; private set; }

    public bool IsReady => Skeleton != null;

    /// <summary>Plays again and again from the start on.</summary>
    public string Animation { get; set; } = "";

    public override Rect WorldBounds => Skeleton == null ? default : Around(Object.WorldMatrix, Skeleton.Bounds(Object.WorldMatrix));

    protected internal override IEnumerator? Start()
    {
        if (Animation.Length > 0 && Skeleton?.Animations.Current() == null)
            Skeleton?.Animations.Play(Animation, loops: true);
        return null;
    }

    protected internal override void Enabled() => Skeleton?.Appear();

    protected internal override void Update() => Skeleton?.Step(this);

    protected override void Fill(DrawList list) => Skeleton?.Draw(list, Object.WorldMatrix, ShownColor, Material);
}
