using System.Collections;
using System.Numerics;

namespace Casolet.Engine;

/// <summary>What shows a figure, in the world or in the interface.</summary>
public interface ISkeletonHost
{
    SkeletonData? Data { get; set; }

    /// <summary>There as soon as there is data, also while the object is inactive.</summary>
    Skeleton? Skeleton { get; }

    /// <summary>Whether slots, skins and animations can be used.</summary>
    bool IsReady { get; }
}

/// <summary>The figure that a host shows, made anew when its data change, and the animation with which it begins.</summary>
sealed class HostedSkeleton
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

    public string Animation { get; set; } = "";

    public void Begin()
    {
        if (Animation.Length > 0 && Skeleton?.Animations.Current() == null)
            Skeleton?.Animations.Play(Animation, loops: true);
    }
}

/// <summary>A figure in the world: 100 of its pixels are a unit.</summary>
public sealed class SkeletonRenderer : Renderer, ISkeletonHost
{
    static readonly Matrix3x2 pixels = Matrix3x2.CreateScale(0.01f);

    readonly HostedSkeleton figure = new();
    BoneweaveExtraBounds? extraBounds;

    public SkeletonData? Data { get => figure.Data; set => figure.Data = value; }

    public Skeleton? Skeleton => figure.Skeleton;

    public bool IsReady => Skeleton != null;

    /// <summary>Plays again and again from the start on.</summary>
    public string Animation { get => figure.Animation; set => figure.Animation = value; }

    public override Rect WorldBounds =>
        Skeleton == null ? default : extraBounds.Exists() ? Around(Object.WorldMatrix, extraBounds.myBound) : Around(Place, Skeleton.Bounds(Place));

    Matrix3x2 Place => pixels * Object.WorldMatrix;

    /// <summary>Moves the figure to where it is by now; else that waits until a camera looks.</summary>
    public void Pose() => Skeleton?.Pose(Place);

    /// <summary>The outline of what shows now, in the object's own space: for a collider.</summary>
    public Vector2[] GetOutline() => Skeleton == null ? [] : Array.ConvertAll(Skeleton.Outline(Place), static point => point / 100);

    protected internal override IEnumerator? Start()
    {
        figure.Begin();
        return null;
    }

    protected internal override void Enabled()
    {
        extraBounds = Object.Get<BoneweaveExtraBounds>();
        Skeleton?.Appear();
    }

    protected internal override void Update() => Skeleton?.Step(this);

    protected internal override void Draw(DrawList list) => Skeleton?.Draw(list, Place, Color.White, Material);
}
