using SkiaSharp;

namespace Casolet.Build;

/// <summary>Creates pictures that are built into the program, outside the bundles with the other content.</summary>
static class BuiltInPictures
{
    const int Side = 200;

    public static IEnumerable<BuiltFile> Make()
    {
        yield return new("", "Sprites/gfx_light.png", Light());
        yield return new("", "Icon.png", Icon(128));
        yield return new("", "Icon.ico", WindowsIcon(16, 32, 48, 256));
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

    /// <summary>Returns the icon of Casolet.exe, which its window on Windows also shows.</summary>
    static byte[] WindowsIcon(params int[] sides)
    {
        const int headerSize = 6, entrySize = 16;
        var images = Array.ConvertAll(sides, Icon);
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write([0, 0, 1, 0, (byte)sides.Length, 0]);
        var offset = headerSize + entrySize * sides.Length;
        foreach (var (side, image) in sides.Zip(images))
        {
            // 256 is stored as 0. The last two numbers are the count of color planes and the bits per pixel.
            writer.Write([(byte)side, (byte)side, 0, 0, 1, 0, 32, 0]);
            writer.Write(image.Length);
            writer.Write(offset);
            offset += image.Length;
        }
        foreach (var image in images)
            writer.Write(image);
        return bytes.ToArray();
    }

    /// <summary>Returns the icon of the window: the small house of the game's logo, without details that a taskbar can't show.</summary>
    static byte[] Icon(int side)
    {
        using var picture = new SKBitmap(side, side, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Scale(side / 128f);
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
