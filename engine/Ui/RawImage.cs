using System.Numerics;

namespace Casolet.Engine;

/// <summary>Draws a texture instead of a sprite, such as a photo or a render target.</summary>
public class RawImage : Graphic
{
    Texture? texture;
    Rect uv = new(0, 0, 1, 1);

    public Texture? Texture { get => texture; set => Set(ref texture, value); }

    /// <summary>The visible part of the texture, in texture coordinates from 0 to 1.</summary>
    public Rect Uv { get => uv; set => Set(ref uv, value); }

    public virtual void SetNativeSize()
    {
        if (texture.Exists())
            Object.Size = texture.Size;
    }

    public override Vector2 GetPreferredSize(float width) => texture.Exists() ? texture.Size : default;

    protected sealed override void Fill(DrawList list)
    {
        if (texture == null || texture.Exists())
            Fill(list, ShownColor);
    }

    /// <summary>Draws the texture, tinted with a color.</summary>
    protected virtual void Fill(DrawList list, Color32 shown) => list.AddQuad(texture, Place, Object.Rect, uv.Min, uv.Max, shown);
}
