using SkiaSharp;

namespace Casolet.Engine;

/// <summary>Decodes and encodes PNG, JPEG and WebP images. In memory, the bottom row of pixels comes first.</summary>
static class ImageCodec
{
    /// <summary>Reads only the header of an image, so that the caller can check its size before memory is allocated for the pixels.</summary>
    public static SKCodec Open(ReadOnlySpan<byte> file, string name)
    {
        using var data = SKData.CreateCopy(file);
        return SKCodec.Create(data) ?? throw new FormatException($"\"{name}\" is not an image in a supported format");
    }

    public static byte[] Decode(SKCodec codec, string name)
    {
        var pixels = new byte[codec.Info.Width * codec.Info.Height * 4];
        Decode(codec, pixels, name);
        return pixels;
    }

    /// <param name="pixels">The result, four bytes per pixel.</param>
    public static unsafe void Decode(SKCodec codec, Span<byte> pixels, string name)
    {
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        fixed (byte* into = pixels)
            if (codec.GetPixels(info, (nint)into) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
                throw new FormatException($"\"{name}\" is damaged");
        Flip(pixels, info.Width, info.Height);
    }

    public static unsafe byte[] Encode(Texture texture, SKEncodedImageFormat format, int quality)
    {
        var copy = (byte[])texture.Pixels.Clone();
        Flip(copy, texture.Width, texture.Height);
        fixed (byte* data = copy)
        {
            var alpha = texture.HasStraightAlpha ? SKAlphaType.Unpremul : SKAlphaType.Premul;
            var info = new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, alpha);
            using var picture = SKImage.FromPixels(info, (nint)data);
            using var encoded = picture.Encode(format, quality);
            return encoded.ToArray();
        }
    }

    /// <summary>Returns a part of an image, scaled to a new size. The result is smooth even if it is much smaller.</summary>
    public static unsafe byte[] Scale(byte[] pixels, int width, int height, SKRectI part, int newWidth, int newHeight)
    {
        var scaled = new byte[newWidth * newHeight * 4];
        fixed (byte* from = pixels, into = scaled)
        {
            using var whole = new SKPixmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)from);
            using var source = whole.ExtractSubset(part) ?? throw new ArgumentException($"{part} is outside the image of {width} × {height} pixels");
            using var target = new SKPixmap(new SKImageInfo(newWidth, newHeight, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)into);
            source.ScalePixels(target, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        return scaled;
    }

    static void Flip(Span<byte> pixels, int width, int height)
    {
        var row = new byte[width * 4];
        for (var y = 0; y < height / 2; y++)
        {
            var low = pixels.Slice(y * row.Length, row.Length);
            var high = pixels.Slice((height - 1 - y) * row.Length, row.Length);
            low.CopyTo(row);
            high.CopyTo(low);
            row.CopyTo(high);
        }
    }
}
