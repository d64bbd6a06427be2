using System.Numerics;

namespace Casolet.Widgets;

/// <summary>An image that is drawn smaller than its rectangle, so that it also reacts to taps around it.</summary>
public sealed class ExtendImage : Image
{
    Vector2 m_Extend;

    /// <summary>How much larger the area that reacts to taps is than the visible image, in canvas units.</summary>
    public Vector2 extend { get => m_Extend; set => Set(ref m_Extend, value); }

    protected override Matrix3x2 Place => ImageTapMargin.GetShrinkTransform(Object, m_Extend) * base.Place;

    public override void SetNativeSize()
    {
        if (Sprite.Exists())
            ImageTapMargin.SetSizeWithMargin(Object, Sprite.UntrimmedSize / PixelsPerUnit, m_Extend);
    }
}

/// <summary>Like <see cref="ExtendImage"/>, but shows a texture instead of a sprite.</summary>
public sealed class ExtendRawImage : RawImage
{
    Vector2 m_Extend;

    public Vector2 extend { get => m_Extend; set => Set(ref m_Extend, value); }

    protected override Matrix3x2 Place => ImageTapMargin.GetShrinkTransform(Object, m_Extend) * base.Place;

    public override void SetNativeSize()
    {
        if (Texture.Exists())
            ImageTapMargin.SetSizeWithMargin(Object, Texture.Size, m_Extend);
    }
}

/// <summary>Methods for images that react to taps in a larger area than they cover.</summary>
static class ImageTapMargin
{
    /// <summary>Returns a transform that shrinks an image. The margin is the total of both sides.</summary>
    public static Matrix3x2 GetShrinkTransform(StageObject imageObject, Vector2 margin)
    {
        var size = imageObject.Rect.Size;
        return margin == Vector2.Zero || size.X <= 0 || size.Y <= 0 || margin.X > size.X || margin.Y > size.Y ? Matrix3x2.Identity
            : Matrix3x2.CreateScale((size - margin) / size);
    }

    public static void SetSizeWithMargin(StageObject imageObject, Vector2 picture, Vector2 margin)
    {
        imageObject.AnchorMax = imageObject.AnchorMin;
        imageObject.SizeDelta = picture + margin;
    }
}
