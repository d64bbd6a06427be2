using SkiaSharp;

namespace Casolet.Build;

/// <summary>Creates pictures that are built into the program, outside the bundles with the other content.</summary>
static class BuiltInPictures
{
    const int Side = 200;

    public static IEnumerable<BuiltFile> Make()
    {
        yield return new("", "Sprites/gfx_light.png", Light());
    }

    /// <summary>Returns the default image for lights: a white circle with soft edges.</summary>
    static byte[] Light()
    {
        using var picture = new SKBitmap(Side, Side, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        for (var y = 0; y < Side; y++)
            for (var x = 0; x < Side; x++)
            {
                var (dx, dy) = ((x + .5f) / Side * 2 - 1, (y + .5f) / Side * 2 - 1);
                var near = MathF.Max(0, 1 - dx * dx - dy * dy);
                picture.SetPixel(x, y, SKColors.White.WithAlpha((byte)MathF.Round(255 * near * near)));
            }
        using var bytes = picture.Encode(SKEncodedImageFormat.Png, 100);
        return bytes.ToArray();
    }
}
