using System.Numerics;

namespace Casolet.Engine;

/// <summary>Something that a camera draws, at its place in the one order of layer, order, depth and tree.</summary>
public abstract class Renderer : Stagehand
{
    static readonly List<Renderer> curtains = [];

    string sortingLayer = SortingLayers.Default;
    int orderInLayer;
    Material? material;
    MaskUse maskUse;

    public string SortingLayer { get => sortingLayer; set => SetOrder(ref sortingLayer, value); }

    /// <summary>Higher ones are nearer, within the layer.</summary>
    public int OrderInLayer { get => orderInLayer; set => SetOrder(ref orderInLayer, value); }

    /// <summary>None is the engine's own, which everything drawn together shares.</summary>
    public Material? Material { get => material; set => SetOrder(ref material, value); }

    /// <summary>Whether masks cut it.</summary>
    public MaskUse MaskUse { get => maskUse; set => Set(ref maskUse, value); }

    /// <summary>It fills the screen and lets nothing through: what lies behind it isn't drawn there, and costs nothing.</summary>
    public bool IsCurtain
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (IsLive)
                Hang(value);
        }
    }

    /// <summary>What it can cover in the world: outside a camera's view it isn't drawn.</summary>
    public abstract Rect WorldBounds { get; }

    /// <summary>Adds its triangles, in world space.</summary>
    protected internal abstract void Draw(DrawList list);

    /// <summary>Of its shader: which pass draws it.</summary>
    internal virtual string Tag => material?.Shader.Tag ?? "";

    /// <summary>Where it lies among all that is drawn.</summary>
    internal virtual DrawKey SortKey => DrawKey.Of(this);

    /// <summary>Its number in the order of drawing, or -1.</summary>
    internal int DrawPlace { get; set; } = -1;

    /// <summary>The last drawing of the screen in which it was in view.</summary>
    internal int LastSeen { get; set; }

    internal static IReadOnlyList<Renderer> Curtains => curtains;

    protected internal override bool IsSeen => LastSeen == Camera.Drawing || Camera.IsInView(this);

    private protected override void WentLive()
    {
        DrawOrder.Add(this);
        if (IsCurtain)
            Hang(true);
    }

    private protected override void WentDead()
    {
        DrawOrder.Remove(this);
        if (IsCurtain)
            Hang(false);
    }

    void Hang(bool closed)
    {
        if (closed)
            curtains.Add(this);
        else
            curtains.Remove(this);
        Scene.Changed();
    }

    private protected void SetOrder<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (IsLive)
            Scene.Reordered(Object);
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Redraw();
    }

    /// <summary>What it shows has changed.</summary>
    protected void Redraw()
    {
        if (IsLive)
            Scene.Changed();
    }

    protected static Rect Around(in Matrix3x2 matrix, Rect local)
    {
        var a = Vector2.Transform(local.Min, matrix);
        var b = Vector2.Transform(local.Max, matrix);
        var c = Vector2.Transform(new Vector2(local.X, local.Top), matrix);
        var d = Vector2.Transform(new Vector2(local.Right, local.Y), matrix);
        return Rect.Between(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }
}

public enum MaskUse { None, VisibleInside, VisibleOutside }
