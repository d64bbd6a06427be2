using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>A sprite on a frame.</summary>
public abstract class UniversalImageBase : UniversalGraphic
{
    static readonly ShapeMesh mesh = new();

    Sprite? m_Sprite, m_OverrideSprite;
    bool m_PreserveAspect;
    Rect drawn;

    public Sprite? sprite { get => m_Sprite; set => Set(ref m_Sprite, value); }

    /// <summary>Shown instead of the sprite for as long as it is set.</summary>
    [NotWired]
    public Sprite? overrideSprite { get => activeSprite; set => Set(ref m_OverrideSprite, value); }

    public bool preserveAspect { get => m_PreserveAspect; set => Set(ref m_PreserveAspect, value); }

    public Sprite? activeSprite => m_OverrideSprite.Exists() ? m_OverrideSprite : m_Sprite;

    public Texture? mainTexture => activeSprite.Exists() ? activeSprite.Texture : Material?.GetTexture("_MainTex");

    // A frame may reach beyond its rectangle.
    public override Rect WorldBounds => Around(Object.WorldMatrix, Object.Rect.Union(drawn));

    /// <summary>Where the sprite lies in the rectangle, without the rims that were cut off.</summary>
    public virtual Rect GetDrawingDimensions(bool shouldPreserveAspect)
    {
        var area = Object.Rect;
        if (!activeSprite.Exists())
            return area;
        var size = activeSprite.FullSize;
        if (shouldPreserveAspect && size != Vector2.Zero)
            PreserveSpriteAspectRatio(ref area, size);
        return Rect.Between(area.Min + area.Size * activeSprite.Offset / size,
            area.Min + area.Size * (activeSprite.Offset + activeSprite.Area.Size) / size);
    }

    /// <summary>Takes off what the rectangle is too high or too wide, on both sides of the pivot.</summary>
    public virtual void PreserveSpriteAspectRatio(ref Rect rect, Vector2 size)
    {
        var kept = size * Math.Min(rect.Width / size.X, rect.Height / size.Y);
        var min = rect.Min + (rect.Size - kept) * Object.Pivot;
        rect = Rect.Between(min, min + kept);
    }

    protected sealed override void Fill(DrawList list)
    {
        PrepareFrame();
        mesh.Clear();
        Fill(mesh, ShownColor, activeSprite.Exists() ? new(activeSprite.UvMin, activeSprite.UvMax.X, activeSprite.UvMax.Y) : default, Object.Rect);
        drawn = mesh.Bounds;
        mesh.Draw(list, mainTexture, Place);
    }

    protected abstract void Fill(ShapeMesh mesh, Color32 color, Vector4 uv, Rect rect);
}
