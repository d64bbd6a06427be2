using System.Numerics;

namespace Casolet.Engine;

/// <summary>A component that shows a skeleton, in the world or in the UI.</summary>
public interface ISkeletonHost
{
    /// <summary>Available as soon as the component has its data, even if the object is inactive.</summary>
    Skeleton? Skeleton { get; }

    /// <summary>Whether <see cref="Skeleton"/> is available, with its slots, skins and animations.</summary>
    bool IsReady { get; }
}

/// <summary>The skeleton that a <see cref="SkeletonRenderer"/> or <see cref="SkeletonGraphic"/> shows, and its first animation.</summary>
sealed class SkeletonComponentState
{
    public SkeletonData? Data
    {
        get;
        set
        {
            if (!Destroyable.TryChange(ref field, value))
                return;
            Skeleton = value.Exists() ? new Skeleton(value) : null;
            Scene.Changed();
        }
    }

    public Skeleton? Skeleton { get; private set; }

    public string Animation { get; set; } = "";

    public void Begin()
    {
        if (Animation.Length > 0 && Skeleton?.Animations.Current == null)
            Skeleton?.Animations.Play(Animation, loops: true);
    }
}

/// <summary>Draws an animated skeleton, such as a character. 100 pixels are one world unit.</summary>
public sealed class SkeletonRenderer : Renderer, ISkeletonHost
{
    static readonly Matrix3x2 pixels = Matrix3x2.CreateScale(0.01f);

    readonly SkeletonComponentState state = new();
    BoneweaveExtraBounds? boundsOverride;

    public SkeletonData? Data { get => state.Data; set => state.Data = value; }

    public Skeleton? Skeleton => state.Skeleton;

    public bool IsReady => Skeleton != null;

    /// <summary>Name of the initial animation, which is played in a loop; empty for none.</summary>
    public string Animation { get => state.Animation; set => state.Animation = value; }

    public override Rect WorldBounds =>
        Skeleton == null ? default
        : boundsOverride.Exists() ? Around(Object.WorldMatrix, boundsOverride.myBound)
        : Around(Place, Skeleton.Bounds(Place));

    Matrix3x2 Place => pixels * Object.WorldMatrix;

    /// <summary>Returns a convex outline around the skeleton's visible images, in local coordinates.</summary>
    public Vector2[] GetOutline() => Skeleton == null ? [] : Array.ConvertAll(Skeleton.Outline(Place), static point => point / 100);

    protected internal override void Start() => state.Begin();

    protected internal override void Enabled()
    {
        boundsOverride = Object.Get<BoneweaveExtraBounds>();
        Skeleton?.Appear();
    }

    protected internal override void Update() => Skeleton?.Step(this);

    protected internal override void Draw(DrawList list) => Skeleton?.Draw(list, Place, Color.White, Material);
}
