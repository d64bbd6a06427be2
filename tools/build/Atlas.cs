using System.Globalization;
using System.Numerics;
using System.Text;
using Casolet.Art;
using SkiaSharp;

namespace Casolet.Build;

/// <summary>A sprite for an atlas, with its pivot as a fraction of its size.</summary>
/// <param name="Border">Widths of the edges that keep their size when the sprite is stretched, in pixels: left, bottom, right, top.</param>
sealed record AtlasSprite(string Name, SKBitmap Bitmap, Vector2 Pivot, float PixelsPerUnit, Vector4 Border = default)
{
    /// <summary>Creates a sprite for the interface. Its pivot is the center.</summary>
    public AtlasSprite(string name, SKBitmap bitmap, Vector4 border = default) : this(name, bitmap, new(.5f), 100, border) { }

    public AtlasSprite(GameSprite sprite) : this(sprite.Name, sprite.Bitmap,
        new(sprite.Pivot.X / sprite.Bitmap.Width, 1 - sprite.Pivot.Y / sprite.Bitmap.Height), sprite.PixelsPerUnit)
    { }

    /// <summary>Scale at which the sprite is stored. The game shows it at its original size.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>Size in the atlas, in pixels. The last column and row can be partly used.</summary>
    public SKSize Size => new(Bitmap.Width * Scale, Bitmap.Height * Scale);
    public int Width => (int)MathF.Ceiling(Size.Width);
    public int Height => (int)MathF.Ceiling(Size.Height);
}

/// <summary>Packs sprites into one texture and writes the list of their positions.</summary>
static class Atlas
{
    /// <summary>Part of the cache keys of all atlases. Change this after changes to the packing code, so that all atlases are rebuilt.</summary>
    public const string Version = "rimmed for mipmaps";

    /// <summary>Width of the border that repeats the edge pixels of each sprite. The two pixels become one in the half-size mipmap.</summary>
    const int Rim = 2;
    const int Gap = 2 * Rim;

    /// <summary>Maximum width of an atlas. Only atlases that would be higher than <see cref="MaxTextureSide"/> are wider.</summary>
    const int MaxWidth = 2048;

    /// <summary>Largest width and height of a texture that all supported graphics cards can use.</summary>
    const int MaxTextureSide = 4096;

    const int Quality = 95;

    /// <summary>Returns a texture with all sprites, and a file that lists the sprites.</summary>
    /// <param name="isExact">Whether to use lossless compression: for sprites that fill the screen, and symbols that need sharp edges.</param>
    public static BuiltFile[] Pack(string bundle, string path, IEnumerable<AtlasSprite> sprites, bool isExact = false)
    {
        var all = sprites.OrderByDescending(static sprite => sprite.Height)
            .ThenBy(static sprite => sprite.Name, StringComparer.Ordinal).ToList();
        var places = Place(all, MaxWidth, out var width, out var height);
        if (height > MaxTextureSide)
            places = Place(all, MaxTextureSide, out width, out height);
        using var sheet = new SKBitmap(width, height);
        using (var canvas = new SKCanvas(sheet))
            for (var i = 0; i < all.Count; i++)
            {
                // Repeat the edge pixels around each sprite, because the pixels next to a sprite affect its edges when it is scaled.
                var at = SKRect.Create(places[i].X, places[i].Y, all[i].Width, all[i].Height);
                using var shader = all[i].Bitmap.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Scaling.Smooth,
                    SKMatrix.CreateScaleTranslation(all[i].Scale, all[i].Scale, at.Left, at.Top));
                using var picture = new SKPaint { Shader = shader };
                canvas.DrawRect(SKRect.Inflate(at, Rim, Rim), picture);
            }
        var text = new StringBuilder($"DynamicTexture {{ texture={path}.webp width={width} height={height} spriteInfos=[\n");
        for (var i = 0; i < all.Count; i++)
            text.Append(WriteSprite(all[i], new(places[i].X, height - places[i].Y - all[i].Size.Height)));
        text.Append("]}\n");
        return [new(bundle, path + ".webp", Encode(sheet, isExact)), new(bundle, path + ".dyn", Encoding.UTF8.GetBytes(text.ToString()))];
    }

    public static byte[] Encode(SKBitmap bitmap, bool isExact = false)
    {
        using var pixels = bitmap.PeekPixels();
        var compression = isExact ? SKWebpEncoderCompression.Lossless : SKWebpEncoderCompression.Lossy;
        using var data = pixels.Encode(new SKWebpEncoderOptions(compression, Quality));
        return data?.ToArray() ?? throw new InvalidOperationException($"{bitmap.Width} x {bitmap.Height} pixels are too large for a WebP image");
    }

    // Places the sprites in rows. They must be sorted by height, the tallest first.
    static List<SKPointI> Place(List<AtlasSprite> sprites, int maxWidth, out int width, out int height)
    {
        var area = sprites.Sum(static sprite => (long)(sprite.Width + Gap) * (sprite.Height + Gap));
        var limit = Math.Max(Math.Min((int)Math.Sqrt(area * 1.15), maxWidth), sprites.Max(static sprite => sprite.Width) + Gap);
        var places = new List<SKPointI>();
        int x = 0, y = 0, row = 0;
        width = 0;
        foreach (var sprite in sprites)
        {
            if (x > 0 && x + sprite.Width > limit)
                (x, y, row) = (0, y + row, 0);
            places.Add(new(x, y));
            x += sprite.Width + Gap;
            row = Math.Max(row, sprite.Height + Gap);
            width = Math.Max(width, x - Gap);
        }
        height = y + row - Gap;
        return places;
    }

    static string WriteSprite(AtlasSprite sprite, SKPoint corner)
    {
        var border = sprite.Border == default
            ? ""
            : $" border={Write(sprite.Border.X)},{Write(sprite.Border.Y)},{Write(sprite.Border.Z)},{Write(sprite.Border.W)}";
        return $"  {{name={sprite.Name} rect={Write(corner.X)},{Write(corner.Y)},{Write(sprite.Size.Width)},{Write(sprite.Size.Height)} "
            + $"pivot={Write(sprite.Pivot.X)},{Write(sprite.Pivot.Y)} pixelsPerUnit={Write(sprite.PixelsPerUnit * sprite.Scale)} "
            + $"originWidth={sprite.Bitmap.Width} originHeight={sprite.Bitmap.Height}{border}}}\n";
    }

    static string Write(float number) => number.ToString("0.#####", CultureInfo.InvariantCulture);
}
