using System.Numerics;

namespace Casolet.Engine;

/// <summary>A rectangular part of a texture, with a pivot and a size in world units.</summary>
public sealed class Sprite : Asset
{
    /// <param name="area">Rectangle in the texture, in pixels from its lower left corner. Null for all of it.</param>
    /// <param name="pivot">Fraction of <see cref="UntrimmedSize"/>, from the lower left corner. Null for the center.</param>
    public Sprite(Texture texture, Rect? area = null, Vector2? pivot = null, float pixelsPerUnit = 100)
    {
        Texture = texture;
        TextureArea = area ?? new Rect(0, 0, texture.Width, texture.Height);
        UntrimmedSize = TextureArea.Size;
        Pivot = pivot ?? new Vector2(.5f);
        PixelsPerUnit = pixelsPerUnit;
        UvMin = TextureArea.Min / texture.Size;
        UvMax = TextureArea.Max / texture.Size;
    }

    public Texture Texture { get; }
    public Rect TextureArea { get; }
    public Vector2 Pivot { get; }
    public float PixelsPerUnit { get; }

    /// <summary>Size of the original image in pixels, before its empty edges were removed.</summary>
    public Vector2 UntrimmedSize { get; init; }

    /// <summary>Where the trimmed image was in the original one: position of its lower left corner, in pixels.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>Widths of the borders that keep their size when the sprite is stretched (nine-slice), in pixels: left, bottom, right, top.</summary>
    public Vector4 Border { get; init; }

    public Vector2 UvMin { get; }
    public Vector2 UvMax { get; }

    /// <summary>Triangles that cover the visible part of the sprite, for effects that deform it. Created on first use.</summary>
    public Mesh Mesh => field ??= SpriteMesh.Make(this);

    /// <summary>The rectangle of the sprite, in local coordinates. The pivot is at the origin.</summary>
    public Rect Bounds
    {
        get
        {
            if (field.Width == 0)
            {
                var corner = (Offset - Pivot * UntrimmedSize) / PixelsPerUnit;
                field = Rect.FromCorners(corner, corner + TextureArea.Size / PixelsPerUnit);
            }
            return field;
        }
    }
}
