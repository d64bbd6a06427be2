using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Base class of images that can be distorted by animations.</summary>
public abstract class UniversalImageBase : UniversalGraphic
{
    static readonly ShapeMesh mesh = new();

    Sprite? m_Sprite, m_OverrideSprite;
    bool m_PreserveAspect;
    Rect drawn;

    public Sprite? sprite { get => m_Sprite; set => Set(ref m_Sprite, value); }

    /// <summary>The sprite that is shown. Set this to null to show <see cref="sprite"/>.</summary>
    [DataIgnore]
    public Sprite? overrideSprite { get => activeSprite; set => Set(ref m_OverrideSprite, value); }

    public bool preserveAspect { get => m_PreserveAspect; set => Set(ref m_PreserveAspect, value); }

    public Sprite? activeSprite => m_OverrideSprite.Exists() ? m_OverrideSprite : m_Sprite;

    public Texture? mainTexture => activeSprite.Exists() ? activeSprite.Texture : Material?.GetTexture("_MainTex");

    // The shape of the image can extend beyond the object's rectangle.
    public override Rect WorldBounds => Around(Object.WorldMatrix, Object.Rect.Union(drawn));

    /// <summary>Returns the area in which the sprite is drawn, without its transparent borders.</summary>
    public virtual Rect GetDrawingDimensions(bool shouldPreserveAspect)
    {
        var area = Object.Rect;
        if (!activeSprite.Exists())
            return area;
        var size = activeSprite.UntrimmedSize;
        if (shouldPreserveAspect && size != Vector2.Zero)
            PreserveSpriteAspectRatio(ref area, size);
        return Rect.FromCorners(area.Min + area.Size * activeSprite.Offset / size,
            area.Min + area.Size * (activeSprite.Offset + activeSprite.TextureArea.Size) / size);
    }

    /// <summary>Makes the rectangle narrower or lower, so that it has the aspect ratio of the sprite.</summary>
    public virtual void PreserveSpriteAspectRatio(ref Rect rect, Vector2 size)
    {
        var kept = size * Math.Min(rect.Width / size.X, rect.Height / size.Y);
        var min = rect.Min + (rect.Size - kept) * Object.Pivot;
        rect = Rect.FromCorners(min, min + kept);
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
