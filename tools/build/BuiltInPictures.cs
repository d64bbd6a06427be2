using SkiaSharp;

namespace Casolet.Build;

/// <summary>Creates pictures that are built into the program, outside the bundles with the other content.</summary>
static class BuiltInPictures
{
    const int Side = 200, IconSide = 128;

    public static IEnumerable<BuiltFile> Make()
    {
        yield return new("", "Sprites/gfx_light.png", Light());
        yield return new("", "Icon.png", Icon());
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
        return Encode(picture);
    }

    /// <summary>Returns the icon of the window: the small house of the game's logo, without details that a taskbar can't show.</summary>
    static byte[] Icon()
    {
        using var picture = new SKBitmap(IconSide, IconSide, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        using var roof = SKPath.ParseSvgPathData("M64 19 L111 58 L17 58 Z");
        using var wall = SKPath.ParseSvgPathData("M30 54 L98 54 L98 108 L30 108 Z");
        using var window = SKPath.ParseSvgPathData("M47 84 A17 17 0 1 0 81 84 A17 17 0 1 0 47 84 Z");
        using var frame = SKPath.ParseSvgPathData("M64 67 L64 101 M47 84 L81 84");
        const uint cream = 0xFFFFF3E2, blue = 0xFF5FA6E6, red = 0xFFEE6C5C, yellow = 0xFFFFDD7A;
        // The border separates the house from dark taskbars.
        Draw(roof, cream, 26);
        Draw(wall, cream, 26);
        Draw(wall, blue, 12);
        Draw(window, yellow, 0);
        Draw(frame, cream, 6);
        Draw(roof, red, 12);
        return Encode(picture);

        void Draw(SKPath shape, uint color, float border)
        {
            using var paint = new SKPaint
            {
                Color = new(color),
                IsAntialias = true,
                StrokeWidth = border,
                StrokeJoin = SKStrokeJoin.Round,
                Style = SKPaintStyle.StrokeAndFill,
            };
            canvas.DrawPath(shape, paint);
        }
    }

    static byte[] Encode(SKBitmap picture)
    {
        using var bytes = picture.Encode(SKEncodedImageFormat.Png, 100);
        return bytes.ToArray();
    }
}
