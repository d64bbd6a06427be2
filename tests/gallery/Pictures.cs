namespace Casolet.Gallery;

/// <summary>Creates sprites and textures for this demo program, so that it needs no image files.</summary>
static class Pictures
{
    public static Texture Make(int width, int height, Func<float, float, Color> color)
    {
        var texture = new Texture(width, height);
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var c = color((x + .5f) / width, (y + .5f) / height);
                var at = (y * width + x) * 4;
                texture.Pixels[at] = (byte)(c.R * c.A * 255);
                texture.Pixels[at + 1] = (byte)(c.G * c.A * 255);
                texture.Pixels[at + 2] = (byte)(c.B * c.A * 255);
                texture.Pixels[at + 3] = (byte)(c.A * 255);
            }
        texture.Apply();
        return texture;
    }

    public static Sprite Ball(Color color, int size = 128) => new(Make(size, size, (x, y) =>
    {
        var (dx, dy) = (x * 2 - 1, y * 2 - 1);
        var far = MathF.Sqrt(dx * dx + dy * dy);
        var light = Math.Clamp(1.1f - MathF.Sqrt((dx + .3f) * (dx + .3f) + (dy - .35f) * (dy - .35f)) * .5f, 0, 1);
        return (color * light).WithAlpha(Math.Clamp((1 - far) * size / 2, 0, 1));
    }));

    /// <summary>A card with rounded corners. Stretching the card doesn't distort the corners.</summary>
    public static Sprite Card(Color face, Color rim)
    {
        const int size = 64;
        const float round = 20;
        return new Sprite(Make(size, size, (x, y) =>
        {
            var (dx, dy) = (MathF.Abs(x - .5f) * size - (size / 2 - round), MathF.Abs(y - .5f) * size - (size / 2 - round));
            var far = MathF.Sqrt(MathF.Max(dx, 0) * MathF.Max(dx, 0) + MathF.Max(dy, 0) * MathF.Max(dy, 0)) + MathF.Min(MathF.Max(dx, dy), 0) - round;
            return Color.Lerp(face, rim, Math.Clamp(far + 5, 0, 1)).WithAlpha(Math.Clamp(-far, 0, 1));
        }))
        { Border = new(24) };
    }

    /// <summary>A white dot that fades outwards.</summary>
    public static Sprite Dot() => new(Make(32, 32, static (x, y) =>
        Color.White.WithAlpha(Math.Clamp(1.1f - DistanceFromCenter(x, y) * 1.1f, 0, 1))));

    public static Sprite Petal() => new(Make(64, 64, static (x, y) =>
    {
        var width = 0.75f * MathF.Sin(MathF.Pow(y, 0.7f) * MathF.PI);
        return Color.Lerp(Color.White, Color.Parse("#F3A9B8"), 1 - y).WithAlpha(Math.Clamp((width - MathF.Abs(x * 2 - 1)) * 16, 0, 1));
    }));

    /// <summary>An animation of dissolving smoke. The sprite contains eight frames in two rows.</summary>
    public static Sprite SmokeFrames() => new(Make(512, 256, static (x, y) =>
    {
        var frame = (int)(x * 4) + (1 - (int)(y * 2)) * 4;
        var (u, v) = (x * 4 % 1, y * 2 % 1);
        var thick = 0f;
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 1.257f + frame * 0.1f);
            var away = 0.12f + frame * 0.02f;
            thick = MathF.Max(thick, 1 - DistanceFromCenter(u - cos * away, v - sin * away) / (0.62f - frame * 0.045f));
        }
        return Color.White.WithAlpha(Math.Clamp(thick * 3, 0, 1));
    }));

    static float DistanceFromCenter(float x, float y) => MathF.Sqrt((x * 2 - 1) * (x * 2 - 1) + (y * 2 - 1) * (y * 2 - 1));
}
