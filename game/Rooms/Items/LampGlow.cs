using Casolet.Light;

namespace Casolet.Rooms;

/// <summary>The glow around a lamp that is switched on. It is visible both by day and at night.</summary>
public sealed class LampGlow : Renderer
{
    const int TextureSize = 64;

    /// <summary>Strength of the glow, from 0 to 1. It is low, because rooms are already bright.</summary>
    const float Strength = .45f;

    /// <summary>How much the glow covers what is behind it. With 0, the glow of several lamps would add up to white.</summary>
    const float Cover = .85f;

    /// <summary>Radius of the glow around the lamp, relative to the radius of the lit area.</summary>
    const float RelativeRadius = .5f;

    static Texture? round;

    Color color;
    Rect area;
    float alpha = 1;

    public override Rect WorldBounds => Around(Object.WorldMatrix, area);

    public void BindModel(Light2DModel model)
    {
        Set(ref color, Color.White - (Color.White - model.color) * (1 / RelativeRadius));
        var radius = model.size * RelativeRadius;
        Set(ref area, new Rect(-radius, -radius, radius * 2, radius * 2));
    }

    public void SetOpacity(float newAlpha) => Set(ref alpha, newAlpha);

    protected override void Draw(DrawList list) =>
        list.AddQuad(round.Exists() ? round : round = CreateGlowTexture(),
            Object.WorldMatrix, area, Vector2.Zero, Vector2.One, (Color32)color.WithAlpha(Strength * alpha));

    // Creates a round texture that fades out from the center to the edge.
    static Texture CreateGlowTexture()
    {
        var pixels = new byte[TextureSize * TextureSize * 4];
        for (var i = 0; i < TextureSize * TextureSize; i++)
        {
            var way = new Vector2(i % TextureSize + .5f, i / TextureSize + .5f) / (TextureSize / 2) - Vector2.One;
            var strength = Math.Max(0, 1 - way.Length());
            var light = 255 * strength * strength * (3 - 2 * strength);
            pixels.AsSpan(i * 4, 3).Fill((byte)light);
            pixels[i * 4 + 3] = (byte)(light * Cover);
        }
        return new Texture(TextureSize, TextureSize, pixels);
    }
}
