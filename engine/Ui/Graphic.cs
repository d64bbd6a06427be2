using System.Numerics;

namespace Casolet.Engine;

/// <summary>Base class of components that draw into a rectangle on a canvas. Objects later in the tree are drawn over earlier ones.</summary>
public abstract class Graphic : Renderer
{
    int cachedTreeVersion = -1;
    Canvas? canvas;
    RectMask? clip;
    Mask? mask;

    public Color Color { get; set => Set(ref field, value); } = Color.White;

    /// <summary>Whether the pointer can hit this graphic. If not, it hits the objects behind it.</summary>
    public bool IsHitTarget { get; set; } = true;

    public Canvas? Canvas
    {
        get
        {
            FindCanvasAndMasks();
            return canvas;
        }
    }

    public override Rect WorldBounds => Around(Object.WorldMatrix, Object.Rect);

    internal override DrawKey SortKey
    {
        get
        {
            FindCanvasAndMasks();
            var own = (ulong)(uint)Tree.Order(Object);
            return canvas == null ? base.SortKey : DrawKey.Of(canvas.Object, canvas.SortingLayer, canvas.OrderInLayer) with { DepthInGroup = own };
        }
    }

    /// <summary>The color, with the opacity of all parent canvas groups applied.</summary>
    protected Color32 ShownColor
    {
        get
        {
            var alpha = Color.A;
            for (var at = Object; at != null; at = at.Parent)
                if (at.Group is { IsActiveAndEnabled: true } group)
                    alpha *= group.Alpha;
            return (Color32)Color.WithAlpha(alpha);
        }
    }

    /// <summary>Transforms the drawn shape from local to world coordinates. Overrides can shrink the shape inside its rectangle.</summary>
    protected virtual Matrix3x2 Place => Object.WorldMatrix;

    /// <summary>Whether the graphic covers a point in local coordinates. By default, it covers its whole rectangle.</summary>
    public virtual bool Contains(Vector2 point) => Object.Rect.Contains(point);

    /// <summary>Returns the size that the content needs, for layout groups.</summary>
    /// <param name="width">The available width, which can be infinite.</param>
    public virtual Vector2 GetPreferredSize(float width) => default;

    /// <summary>Adds the triangles to draw. Clipping and masks are already set.</summary>
    protected abstract void Fill(DrawList list);

    protected internal sealed override void Draw(DrawList list)
    {
        FindCanvasAndMasks();
        list.Mask = mask;
        if (clip != null)
        {
            if (!clip.VisibleArea.Overlaps(WorldBounds))
                return;
            list.Clip = clip.VisibleArea;
        }
        if (ShownColor.A > 0)
            Fill(list);
    }

    internal bool IsHit(Vector2 world)
    {
        FindCanvasAndMasks();
        if (Object.IsFlat || clip != null && !clip.VisibleArea.Contains(world))
            return false;
        var local = Object.ToLocal(new Vector3(world, 0));
        if (!Contains(new Vector2(local.X, local.Y)))
            return false;
        for (var at = mask; at != null; at = at.Above)
            if (!at.Contains(world))
                return false;
        return true;
    }

    protected void MarkForLayout()
    {
        if (WasCreated)
            LayoutUpdater.OnPreferredSizeChanged(Object);
    }

    // Releases the canvas, so that pooled objects don't keep a closed page in memory.
    private protected override void OnDisabledCore()
    {
        base.OnDisabledCore();
        (cachedTreeVersion, canvas, clip, mask) = (-1, null, null, null);
    }

    void FindCanvasAndMasks()
    {
        if (cachedTreeVersion == Tree.Version)
            return;
        cachedTreeVersion = Tree.Version;
        canvas = Canvas.Sorting(Object);
        (clip, mask) = (null, null);
        for (var at = Object.Parent; at != null && (clip == null || mask == null); at = at.Parent)
        {
            clip ??= at.Get<RectMask>() is { IsActiveAndEnabled: true } window ? window : null;
            mask ??= at.Get<Mask>() is { IsActiveAndEnabled: true } shape ? shape : null;
        }
    }
}
