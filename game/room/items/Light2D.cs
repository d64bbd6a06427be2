using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>The glow around a lamp. It brightens what it falls on.</summary>
public sealed class Light2D : SpriteRenderer
{
    const int Pixels = 64;

    /// <summary>Rooms are bright already: a lamp warms them, it doesn't dazzle.</summary>
    const float Strength = .45f;

    /// <summary>What lies below gives way by so much of the light. Where many lamps shine it gets as warm as they are, not white.</summary>
    const float Cover = .85f;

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
        list.Quad(Sprite!.Texture, Object.WorldMatrix, Sprite.Bounds, Sprite.UvMin, Sprite.UvMax, (Color32)Color);

    // One unit from the middle to the rim, fading softly.
    static Sprite MakeRound()
    {
        var pixels = new byte[Pixels * Pixels * 4];
        for (var i = 0; i < Pixels * Pixels; i++)
        {
            var way = new Vector2(i % Pixels + .5f, i / Pixels + .5f) / (Pixels / 2) - Vector2.One;
            var strength = Math.Max(0, 1 - way.Length());
            var light = 255 * strength * strength * (3 - 2 * strength);
            pixels.AsSpan(i * 4, 3).Fill((byte)light);
            pixels[i * 4 + 3] = (byte)(light * Cover);
        }
        return new Sprite(new Texture(Pixels, Pixels, pixels), pixelsPerUnit: Pixels / 2);
    }
}
