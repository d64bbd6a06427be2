using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>The glow around a lamp. It brightens what it falls on.</summary>
public sealed class Light2D : SpriteRenderer
{
    const int Pixels = 64;

    /// <summary>Rooms are bright already: a lamp warms them, it doesn't dazzle.</summary>
    const float Strength = .2f;

    static Sprite? round;

    public Light2D() => Sprite = round.Exists() ? round : round = MakeRound();

    public void BindModel(Light2DModel model)
    {
        Color = model.color.WithAlpha(Strength);
        Object.LocalPosition = model.localPosition;
        Object.LocalScale = new Vector3(model.size, model.size, 1);
    }

    /// <summary>For lamps that step back.</summary>
    public void Dim(float alpha) => Color = Color.WithAlpha(Strength * alpha);

    protected override void Draw(DrawList list) =>
        list.Quad(Sprite!.Texture, Object.WorldMatrix, Sprite.Bounds, Sprite.UvMin, Sprite.UvMax, (Color32)Color, Paint.Glow);

    // One unit from the middle to the rim, fading softly.
    static Sprite MakeRound()
    {
        var pixels = new byte[Pixels * Pixels * 4];
        for (var i = 0; i < Pixels * Pixels; i++)
        {
            var way = new Vector2(i % Pixels + .5f, i / Pixels + .5f) / (Pixels / 2) - Vector2.One;
            var strength = Math.Max(0, 1 - way.Length());
            pixels.AsSpan(i * 4, 4).Fill((byte)(255 * strength * strength * (3 - 2 * strength)));
        }
        return new Sprite(new Texture(Pixels, Pixels, pixels), pixelsPerUnit: Pixels / 2);
    }
}
