using System.Numerics;

namespace Casolet.Engine;

/// <summary>Draws a texture instead of a sprite, such as a photo or a render target.</summary>
public class RawImage : Graphic
{
    public Texture? Texture { get; set => Set(ref field, value); }

    /// <summary>The visible part of the texture, in texture coordinates from 0 to 1.</summary>
    public Rect Uv { get; set => Set(ref field, value); } = new(0, 0, 1, 1);

    public virtual void SetNativeSize()
    {
        if (Texture.Exists())
            Object.Size = Texture.Size;
    }

    public override Vector2 GetPreferredSize(float width) => Texture.Exists() ? Texture.Size : default;

    protected sealed override void Fill(DrawList list)
    {
        if (Texture == null || Texture.Exists())
            Fill(list, ShownColor);
    }

    /// <summary>Draws the texture, tinted with a color.</summary>
    protected virtual void Fill(DrawList list, Color32 shown) => list.AddQuad(Texture, Place, Object.Rect, Uv.Min, Uv.Max, shown);
}
