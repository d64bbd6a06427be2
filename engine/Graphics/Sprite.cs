using System.Numerics;

namespace Casolet.Engine;

/// <summary>A part of a texture with its pivot and size in the world.</summary>
public sealed class Sprite : Asset
{
    Rect bounds;

    /// <param name="area">In pixels of the texture, from its lower left corner.</param>
    /// <param name="pivot">In shares of the full size; the middle unless given.</param>
    public Sprite(Texture texture, Rect? area = null, Vector2? pivot = null, float pixelsPerUnit = 100)
    {
        Texture = texture;
        Area = area ?? new Rect(0, 0, texture.Width, texture.Height);
        FullSize = Area.Size;
        Pivot = pivot ?? new Vector2(.5f);
        PixelsPerUnit = pixelsPerUnit;
        UvMin = Area.Min / texture.Size;
        UvMax = Area.Max / texture.Size;
    }

    public Texture Texture { get; }
    public Rect Area { get; }
    public Vector2 Pivot { get; }
    public float PixelsPerUnit { get; }

    /// <summary>The picture's size in pixels before empty rims were cut off.</summary>
    public Vector2 FullSize { get; init; }

    /// <summary>Where the area's lower left corner lies in the full picture.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>Left, bottom, right, top: what a sliced picture doesn't stretch, in pixels.</summary>
    public Vector4 Border { get; init; }

    public Vector2 UvMin { get; }
    public Vector2 UvMax { get; }

    /// <summary>Triangles that cover what is to be seen of it, for those who bend it. Worked out once.</summary>
    public Mesh Mesh => field ??= SpriteMesh.Make(this);

    /// <summary>In the object's own space, around the pivot.</summary>
    public Rect Bounds
    {
        get
        {
            if (bounds.Width == 0)
            {
                var corner = (Offset - Pivot * FullSize) / PixelsPerUnit;
                bounds = Rect.Between(corner, corner + Area.Size / PixelsPerUnit);
            }
            return bounds;
        }
    }
}
