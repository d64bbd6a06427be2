using System.Numerics;

namespace Casolet.Engine;

public enum ImageType { Simple, Sliced, Tiled, Filled }

public enum FillMethod { Horizontal, Vertical, Radial }

/// <summary>
/// Draws a sprite into a rectangle: stretched, with fixed borders, tiled or partly filled. Without a sprite, fills the rectangle with a color.
/// </summary>
public class Image : Graphic
{
    Sprite? sprite;

    public virtual Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value)
                return;
            Set(ref sprite, value);
            MarkForLayout();
        }
    }

    public ImageType Type { get; set => Set(ref field, value); }
    public FillMethod FillMethod { get; set => Set(ref field, value); }

    /// <summary>The visible fraction of a filled image, from 0 to 1.</summary>
    public float FillAmount { get; set => Set(ref field, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>Whether the image fills up in the opposite direction: from the right, from the top, or counter-clockwise.</summary>
    public bool FillsFromEnd { get; set => Set(ref field, value); }

    /// <summary>Whether to keep the sprite's proportions and leave space at the sides instead of stretching it.</summary>
    public bool KeepsAspect { get; set => Set(ref field, value); }

    /// <summary>Sprite pixels per canvas unit, for borders, tiles and the native size.</summary>
    public float PixelsPerUnit { get; set => Set(ref field, Math.Max(value, .01f)); } = 1;

    /// <summary>Whether the center of a sliced image is drawn. If not, only its borders are.</summary>
    public bool FillsCenter { get; set => Set(ref field, value); } = true;

    /// <summary>
    /// Widths of the frame that is drawn if <see cref="FillsCenter"/> is false: left, bottom, right and top, as fractions of the center's size.
    /// </summary>
    protected virtual Vector4 InnerBorderWidths => default;

    public virtual void SetNativeSize()
    {
        if (sprite.Exists())
            Object.Size = sprite.UntrimmedSize / PixelsPerUnit;
    }

    public override Vector2 GetPreferredSize(float width)
    {
        if (!sprite.Exists())
            return default;
        var border = sprite.Border;
        var size = Type is ImageType.Sliced or ImageType.Tiled ? new Vector2(border.X + border.Z, border.Y + border.W) : sprite.UntrimmedSize;
        return size / PixelsPerUnit;
    }

    internal void DrawShape(DrawList list) => Fill(list, Color32.White);

    protected sealed override void Fill(DrawList list) => Fill(list, ShownColor);

    /// <summary>Draws the image with a tint. Images that serve as masks are drawn white, because only their shape matters.</summary>
    protected virtual void Fill(DrawList list, Color32 shown) => Fill(list, Place, Object.Rect, shown);

    /// <summary>Draws the image into the given area instead of its own rectangle.</summary>
    protected void Fill(DrawList list, in Matrix3x2 place, Rect area, Color32 shown)
    {
        if (!sprite.Exists())
        {
            if (Type == ImageType.Filled)
                area = GetFilledArea(area, out _, out _);
            list.AddQuad(null, place, area, Vector2.Zero, Vector2.One, shown);
            return;
        }
        if (KeepsAspect)
            area = FitInto(area, sprite.UntrimmedSize);
        switch (Type)
        {
            case ImageType.Sliced when sprite.Border != default:
                ResizableSprites.Draw(list, sprite, place, area, shown, false, 1 / PixelsPerUnit, FillsCenter, InnerBorderWidths);
                break;
            case ImageType.Tiled:
                ResizableSprites.Draw(list, sprite, place, area, shown, true, 1 / PixelsPerUnit);
                break;
            // The borders keep their size at any fill amount, so that a progress bar keeps its rounded ends.
            case ImageType.Filled when sprite.Border != default && FillMethod != FillMethod.Radial:
                ResizableSprites.Draw(list, sprite, place, GetFilledArea(area, out _, out _), shown, false, 1 / PixelsPerUnit);
                break;
            case ImageType.Filled when FillMethod == FillMethod.Radial:
                FillRadial(list, place, GetSpriteArea(area), shown);
                break;
            case ImageType.Filled:
                var part = GetFilledArea(GetSpriteArea(area), out var low, out var high);
                list.AddQuad(sprite.Texture, place, part, GetUv(low), GetUv(high), shown);
                break;
            case ImageType.Simple when !FillsCenter && InnerBorderWidths != default:
                ResizableSprites.Frame(list, sprite, place, GetSpriteArea(area), sprite.UvMin, sprite.UvMax, InnerBorderWidths, shown);
                break;
            default:
                list.AddQuad(sprite.Texture, place, GetSpriteArea(area), sprite.UvMin, sprite.UvMax, shown);
                break;
        }
    }

    Vector2 GetUv(Vector2 share) => sprite!.UvMin + (sprite.UvMax - sprite.UvMin) * share;

    /// <summary>Returns the part of the area that the sprite's pixels cover. Transparent margins of the original image aren't stored.</summary>
    Rect GetSpriteArea(Rect area)
    {
        var full = sprite!.UntrimmedSize;
        if (sprite.TextureArea.Size == full)
            return area;
        var scale = area.Size / full;
        var (corner, kept) = (area.Min + sprite.Offset * scale, sprite.TextureArea.Size * scale);
        return new Rect(corner.X, corner.Y, kept.X, kept.Y);
    }

    protected static Rect FitInto(Rect area, Vector2 size)
    {
        var scale = Math.Min(area.Width / size.X, area.Height / size.Y);
        var kept = size * scale;
        return new Rect(area.Center.X - kept.X / 2, area.Center.Y - kept.Y / 2, kept.X, kept.Y);
    }

    /// <summary>Returns the visible part of a filled image. Its lower left and upper right corner are fractions of the whole area.</summary>
    Rect GetFilledArea(Rect area, out Vector2 low, out Vector2 high)
    {
        (low, high) = (Vector2.Zero, Vector2.One);
        if (FillMethod == FillMethod.Vertical)
            (low.Y, high.Y) = FillsFromEnd ? (1 - FillAmount, 1f) : (0f, FillAmount);
        else
            (low.X, high.X) = FillsFromEnd ? (1 - FillAmount, 1f) : (0f, FillAmount);
        return Rect.FromCorners(area.Min + low * area.Size, area.Min + high * area.Size);
    }

    // Draws triangles from the center to the edges of the rectangle, clockwise from the top.
    void FillRadial(DrawList list, in Matrix3x2 place, Rect area, Color32 shown)
    {
        if (FillAmount <= 0)
            return;
        const int steps = 32;
        Span<Vertex> corners = stackalloc Vertex[steps + 2];
        Span<ushort> triangles = stackalloc ushort[steps * 3];
        corners[0] = CreateVertex(new Vector2(.5f), area, shown);
        for (var i = 0; i <= steps; i++)
        {
            var angle = MathF.Tau * FillAmount * i / steps * (FillsFromEnd ? -1 : 1);
            var (sin, cos) = MathF.SinCos(angle);
            var reach = .5f / Math.Max(Math.Abs(sin), Math.Abs(cos));
            corners[i + 1] = CreateVertex(new Vector2(.5f + sin * reach, .5f + cos * reach), area, shown);
            if (i < steps)
                (triangles[i * 3], triangles[i * 3 + 1], triangles[i * 3 + 2]) = (0, (ushort)(i + 1), (ushort)(i + 2));
        }
        list.Triangles(sprite!.Texture, corners, triangles, place);
    }

    Vertex CreateVertex(Vector2 share, Rect area, Color32 shown) => new(area.Min + share * area.Size, GetUv(share), shown);
}
