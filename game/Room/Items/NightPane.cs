using Casolet.Engine;
using Casolet.Light;

namespace Casolet.Rooms;

/// <summary>What a window shows after dark, over its sunny picture. In the light of a lamp beside it, painted hills would lie in the sun.</summary>
public sealed class NightPane : Renderer
{
    Sprite? sprite;

    public Sprite? Sprite { get => sprite; set => Set(ref sprite, value); }

    public override Rect WorldBounds => sprite.Exists() ? Around(Object.WorldMatrix, sprite.Bounds) : default;

    protected override void Draw(DrawList list)
    {
        if (Light2DRenderFeature.Instance.Dusk is > 0 and var dusk && sprite.Exists())
            list.Quad(sprite.Texture, Object.WorldMatrix, sprite.Bounds, sprite.UvMin, sprite.UvMax, (Color32)Color.White.WithAlpha(dusk));
    }
}
