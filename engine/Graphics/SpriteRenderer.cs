using System.Numerics;

namespace Casolet.Engine;

public enum SpriteMode { Simple, Sliced, Tiled }

/// <summary>Draws a sprite in the game world. UI objects use <see cref="Image"/> instead.</summary>
public class SpriteRenderer : Renderer
{
    Sprite? sprite;
    Color32 drawnColor = new(255, 255, 255);
    Color mixColor = Color.White.WithAlpha(0);
    Color32 drawnMixColor = new(255, 255, 255, 0);
    SpriteMode mode;
    Vector2 size;

    public Sprite? Sprite { get => sprite; set => Set(ref sprite, value); }
    public Color Color
    {
        get;
        set
        {
            Set(ref field, value);
            drawnColor = (Color32)value;
        }
    } = Color.White;

    /// <summary>
    /// A color that is mixed into the sprite. Its alpha is the strength. The sprite's own transparency stays the same. Has no effect on sliced and
    /// tiled sprites.
    /// </summary>
    public Color MixColor
    {
        get => mixColor;
        set
        {
            Set(ref mixColor, value);
            drawnMixColor = (Color32)value;
        }
    }

    public SpriteMode Mode { get => mode; set => Set(ref mode, value); }

    /// <summary>Size of a sliced or tiled sprite, in local coordinates. Has no effect on simple sprites.</summary>
    public Vector2 Size { get => size; set => Set(ref size, value); }

    public Rect LocalBounds => !sprite.Exists() ? default
        : mode == SpriteMode.Simple ? sprite.Bounds
        : new Rect(-sprite.Pivot.X * size.X, -sprite.Pivot.Y * size.Y, size.X, size.Y);

    public override Rect WorldBounds => Around(Object.World().Matrix, LocalBounds);

    protected internal override void Draw(DrawList list)
    {
        if (!sprite.Exists() || !sprite.Texture.Exists())
            return;
        ref readonly var place = ref Object.World().Matrix;
        if (mode == SpriteMode.Simple)
            list.AddQuad(sprite.Texture, place, sprite.Bounds, sprite.UvMin, sprite.UvMax,
                drawnColor, mixColor.A > 0 ? ShadingMode.ColorMixed : ShadingMode.Picture, drawnMixColor);
        else
            ResizableSprites.Draw(list, sprite, place, LocalBounds, drawnColor, mode == SpriteMode.Tiled, 1 / sprite.PixelsPerUnit);
    }
}
