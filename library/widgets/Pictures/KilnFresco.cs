using System.Buffers.Binary;

namespace Casolet.Widgets;

/// <summary>
/// Keys, scaling and the file format of cached images. A file starts with four 32-bit integers (width, height, format, number of bytes),
/// followed by the data of the texture.
/// </summary>
public static class KilnFresco
{
    const int ImageHeaderBytes = 16;

    /// <summary>Whether the URL is a file on this computer. Such images aren't copied to the disk cache.</summary>
    public static bool IsLocalUrl(string url) => url.StartsWith("file://", StringComparison.Ordinal);

    /// <summary>Returns the cache key of an image. Files on disk are named after it, so the calculation must not change.</summary>
    public static uint GetCacheHashKey(string url)
    {
        var hash = 2166136261;
        foreach (var unit in url)
            hash = (hash ^ unit) * 16777619;
        return hash;
    }

    /// <summary>Returns the size of a texture's data, in bytes. Compressed textures usually take more in video memory.</summary>
    public static int GetByteCountOfTexture(Texture? texture)
    {
        if (!texture.Exists())
            return 0;
        return texture.Format switch
        {
            TextureFormat.Astc4x4 => AstcCodec.GetByteCount(texture.Width, texture.Height, 4),
            TextureFormat.Astc5x5 => AstcCodec.GetByteCount(texture.Width, texture.Height, 5),
            TextureFormat.Astc6x6 => AstcCodec.GetByteCount(texture.Width, texture.Height, 6),
            TextureFormat.Astc8x8 => AstcCodec.GetByteCount(texture.Width, texture.Height, 8),
            var other => texture.Width * texture.Height * GetPixelByteSize((int)other),
        };
    }

    public static int GetPixelByteSize(int format) => format switch
    {
        1 => 1,
        2 or 7 or 9 or 13 or 15 => 2,
        3 => 3,
        17 or 19 => 8,
        20 => 16,
        _ => 4,
    };

    public static byte[] TextureToRawBytes(Texture texture)
    {
        var raw = texture.GetRawData();
        var file = new byte[ImageHeaderBytes + raw.Length];
        BinaryPrimitives.WriteInt32LittleEndian(file, texture.Width);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4), texture.Height);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(8), (int)texture.Format);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(12), raw.Length);
        raw.CopyTo(file.AsSpan(ImageHeaderBytes));
        return file;
    }

    /// <summary>Creates a texture from a cached file. Returns null if the file is damaged.</summary>
    public static Texture? RawBytesToTexture(ReadOnlySpan<byte> file)
    {
        if (file.Length < ImageHeaderBytes)
            return null;
        try
        {
            var head = (Width: At(file, 0), Height: At(file, 4), Format: (TextureFormat)At(file, 8), Count: At(file, 12));
            if (head.Count != file.Length - ImageHeaderBytes || (long)head.Width * head.Height > file.Length * 64L)
                throw new InvalidDataException(
                    $"{head.Width} × {head.Height} pixels and {head.Count} bytes were expected, {file.Length - ImageHeaderBytes} bytes were found");
            var texture = new Texture(head.Width, head.Height, head.Format);
            texture.SetRawData(file[ImageHeaderBytes..]);
            texture.DecompressInBackground();
            texture.ApplyAndFreePixels();
            texture.IsExcludedFromTexturePages = true;
            return texture;
        }
        catch (Exception problem) when (problem is InvalidDataException or ArgumentException)
        {
            Log.Error("Error RawBytesToTexture: " + problem.Message);
            return null;
        }

        static int At(ReadOnlySpan<byte> file, int place) => BinaryPrimitives.ReadInt32LittleEndian(file[place..]);
    }

    /// <summary>
    /// Returns an image in another size. If the proportions differ, it is cropped first: wide images equally on both sides, tall ones
    /// mostly at the bottom, because faces are usually near the top. Can run on any thread.
    /// </summary>
    public static Texture ScaleTexture(Texture sourceTexture, int newWidth, int newHeight)
    {
        var (width, height) = (sourceTexture.Width, sourceTexture.Height);
        var wide = Math.Clamp((int)Math.Round((double)height * newWidth / newHeight), 1, width);
        var high = Math.Clamp((int)Math.Round((double)width * newHeight / newWidth), 1, height);
        // Crop portraits only at the bottom, because tall hats nearly reach the upper edge. Photos of homes are nearly square.
        var isPortrait = height > width * 1.1;
        var below = isPortrait ? height - high : (height - high) * 3 / 4;
        return sourceTexture.Scaled((width - wide) / 2, below, wide, high, newWidth, newHeight);
    }
}
