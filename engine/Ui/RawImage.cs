using System.Numerics;

namespace Casolet.Engine;

/// <summary>A texture of its own in a rectangle: photos, render targets.</summary>
public class RawImage : Graphic
{
    Texture? texture;
    Rect uv = new(0, 0, 1, 1);

    public Texture? Texture { get => texture; set => Set(ref texture, value); }

    /// <summary>The part that is shown, from 0 to 1.</summary>
    public Rect Uv { get => uv; set => Set(ref uv, value); }

    public virtual void SetNativeSize()
    {
        if (texture.Exists())
            Object.Size = texture.Size;
    }

    public override Vector2 PreferredSize(float width) => texture.Exists() ? texture.Size : default;

    protected sealed override void Fill(DrawList list)
    {
        if (texture == null || texture.Exists())
            Fill(list, ShownColor);
    }

    /// <summary>Adds its triangles in one color.</summary>
    protected virtual void Fill(DrawList list, Color32 shown) => list.Quad(texture, Place, Object.Rect, uv.Min, uv.Max, shown);
}
