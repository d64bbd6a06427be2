using System.Numerics;
using System.Runtime.CompilerServices;

namespace Casolet.Engine;

/// <summary>
/// Base class of components that cameras draw. Renderers are sorted by layer, order in layer, z position and place in the object tree.
/// </summary>
public abstract class Renderer : UpdatableComponent
{
    static readonly List<Renderer> occluders = [];

    Material? material;

    public string SortingLayer { get; set => SetOrder(ref field, value); } = SortingLayers.Default;

    /// <summary>Within a sorting layer, higher values are drawn in front.</summary>
    public int OrderInLayer { get; set => SetOrder(ref field, value); }

    /// <summary>Null for the default material. Renderers with the same material can be drawn together.</summary>
    public Material? Material { get => material; set => SetOrder(ref material, value); }

    /// <summary>Whether the renderer is visible everywhere, only inside sprite masks, or only outside them.</summary>
    public MaskUse MaskUse { get; set => Set(ref field, value); }

    /// <summary>Whether the renderer is opaque and fills the screen. Everything behind it is then skipped, which saves time.</summary>
    public bool IsOccluder
    {
        get;
        set
        {
            if (TryChange(ref field, value) && IsActiveAndEnabled)
                UpdateOccluderList(value);
        }
    }

    /// <summary>The area that the renderer can cover, in world coordinates. Cameras that don't see this area skip the renderer.</summary>
    public abstract Rect WorldBounds { get; }

    /// <summary>Adds the renderer's triangles to the list, in world coordinates.</summary>
    protected internal abstract void Draw(DrawList list);

    /// <summary>
    /// The tag of the shader. Renderers with a tag other than <see cref="Shader.Transparent"/> are only drawn by render passes that request it.
    /// </summary>
    internal virtual string Tag => material?.Shader.Tag ?? "";

    internal virtual DrawKey SortKey => DrawKey.Of(this);

    /// <summary>Index in the drawing order, or -1 while the renderer is disabled.</summary>
    internal int DrawOrderIndex { get; set; } = -1;

    /// <summary>The value of <see cref="Camera.ScreenDrawCount"/> when the renderer was last in view.</summary>
    internal int LastVisibleScreenDrawNumber { get; set; }

    internal static IReadOnlyList<Renderer> Occluders => occluders;

    protected internal override bool IsVisibleOnScreen => LastVisibleScreenDrawNumber == Camera.ScreenDrawCount || Camera.IsInView(this);

    private protected override void OnEnabledCore()
    {
        DrawOrder.Add(this);
        if (IsOccluder)
            UpdateOccluderList(true);
    }

    private protected override void OnDisabledCore()
    {
        DrawOrder.Remove(this);
        if (IsOccluder)
            UpdateOccluderList(false);
    }

    void UpdateOccluderList(bool isOccluder)
    {
        if (isOccluder)
            occluders.Add(this);
        else
            occluders.Remove(this);
        Scene.Changed();
    }

    private protected void SetOrder<T>(ref T field, T value)
    {
        if (TryChange(ref field, value) && IsActiveAndEnabled)
            Scene.OnOrderChanged(Object);
    }

    protected void Set<T>(ref T field, T value)
    {
        if (TryChange(ref field, value))
            Redraw();
    }

    /// <summary>Requests a new frame after the renderer's appearance has changed.</summary>
    protected void Redraw()
    {
        if (IsActiveAndEnabled)
            Scene.Changed();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    protected internal static Rect Around(in Matrix3x2 matrix, Rect local)
    {
        var (left, right) = (matrix.X * local.X, matrix.X * local.Right);
        var (bottom, top) = (matrix.Y * local.Y, matrix.Y * local.Top);
        return Rect.FromCorners(Vector2.MinNative(left, right) + Vector2.MinNative(bottom, top) + matrix.Z,
            Vector2.MaxNative(left, right) + Vector2.MaxNative(bottom, top) + matrix.Z);
    }
}

public enum MaskUse { None, VisibleInside, VisibleOutside }
