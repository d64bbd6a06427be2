using System.Numerics;

namespace Casolet.Engine;

/// <summary>Clips all descendants of its object to the object's rectangle. Faster than <see cref="Mask"/>, but doesn't support rotation.</summary>
public sealed class RectMask : Component
{
    /// <summary>Extends the visible area beyond the object's edges: left, bottom, right, top.</summary>
    public Vector4 Padding { get; set; }

    /// <summary>The visible area in world coordinates, limited by all masks that contain this one.</summary>
    public Rect VisibleArea
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            Object.GetWorldCorners(corners);
            var scale = Object.WorldScale;
            var min = new Vector2(corners[0].X - Padding.X * scale.X, corners[0].Y - Padding.Y * scale.Y);
            var max = new Vector2(corners[2].X + Padding.Z * scale.X, corners[2].Y + Padding.W * scale.Y);
            if (Object.Parent?.GetLiveInParents<RectMask>() is { } around)
            {
                var outer = around.VisibleArea;
                min = Vector2.Max(min, outer.Min);
                max = Vector2.Max(min, Vector2.Min(max, outer.Max));
            }
            return Rect.FromCorners(min, max);
        }
    }

    private protected override void OnEnabledCore() => Tree.Changed();

    private protected override void OnDisabledCore() => Tree.Changed();
}

/// <summary>Clips all descendants to the shape of the image on the same object.</summary>
public sealed class Mask : Component
{
    /// <summary>The nearest enabled mask among the ancestors, or null.</summary>
    internal Mask? Above => Object.Parent?.GetLiveInParents<Mask>();

    internal void DrawShape(DrawList list) => Object.Get<Image>()?.DrawShape(list);

    internal bool Contains(Vector2 world)
    {
        var local = Object.ToLocal(new Vector3(world, 0));
        return Object.Get<Image>()?.Contains(new Vector2(local.X, local.Y)) ?? true;
    }

    private protected override void OnEnabledCore() => Tree.Changed();

    private protected override void OnDisabledCore() => Tree.Changed();
}
