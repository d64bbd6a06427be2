using System.Numerics;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>
/// The data of a texture in main memory: pixels, compressed blocks, or an image that is still being decoded. Can be empty. Thread-safe, except for
/// <see cref="GetPixelsToUpload"/>.
/// </summary>
sealed class TextureSource(int width, int height, TextureFormat format)
{
    byte[]? pixels;
    Task<byte[]>? decompressing;
    DecodedImage? image;

    /// <summary>The uncompressed pixels, or null if there are none. The getter waits until the image is decoded.</summary>
    public byte[]? Pixels
    {
        get
        {
            lock (Lock)
            {
                if (GetImagePixels() is { IsEmpty: false } decoded)
                    Pixels = decoded.ToArray();
                WaitForDecompressing();
                return pixels;
            }
        }
        set
        {
            lock (Lock)
            {
                image?.Dispose();
                (pixels, decompressing, image) = (value, null, null);
            }
        }
    }

    /// <summary>Size of the data, in pixels. Can be smaller than that of the texture: see <see cref="FullSizeCopy"/>.</summary>
    public int Width => width;
    public int Height => height;

    public Lock Lock { get; } = new();

    public bool HasPixels => pixels != null || decompressing != null || image != null;

    /// <summary>ASTC data, as stored in the file. Null for other formats.</summary>
    public byte[]? Blocks { get; private set; }

    public DecodedImage Image { set => image = value; }

    public bool IsDecoding => decompressing is { IsCompleted: false } || image is { IsDecoding: true };

    /// <summary>Width and height of a compressed block, in pixels. 0 for uncompressed formats.</summary>
    public int BlockSide => format switch
    {
        TextureFormat.Astc4x4 => 4,
        TextureFormat.Astc5x5 => 5,
        TextureFormat.Astc6x6 => 6,
        TextureFormat.Astc8x8 => 8,
        _ => 0,
    };

    int RawLength => BlockSide == 0 ? width * height * 4 : AstcCodec.GetByteCount(width, height, BlockSide);

    /// <summary>Returns the pixels, decompressed if needed. Null if there is no data.</summary>
    public byte[]? Unpack() => Pixels ?? (Blocks != null ? AstcCodec.Unpack(Blocks, width, height, BlockSide) : null);

    /// <summary>Returns the pixels, decompressed if needed. Empty if there is no data. Hold <see cref="Lock"/> while using them.</summary>
    public ReadOnlySpan<byte> GetPixelsToUpload() => GetImagePixels() is { IsEmpty: false } decoded ? decoded : Unpack();

    /// <summary>Returns a copy of the image data in the texture's format, which can be compressed.</summary>
    /// <param name="newest">A function that returns the current pixels, from graphics memory if needed.</param>
    public byte[] GetRawData(Func<byte[]> newest) => format switch
    {
        TextureFormat.Rgba32 => (byte[])newest().Clone(),
        TextureFormat.Argb32 => RotateColorChannels(newest(), 1),
        _ => (byte[])(Blocks ??= new byte[RawLength]).Clone(),
    };

    public void SetRawData(ReadOnlySpan<byte> data)
    {
        if (data.Length != RawLength)
            throw new ArgumentException($"{width} × {height} pixels in the format {format} take {RawLength} bytes, not {data.Length}");
        (Blocks, Pixels) = (null, null);
        if (format == TextureFormat.Rgba32)
            pixels = data.ToArray();
        else if (format == TextureFormat.Argb32)
            pixels = RotateColorChannels(data, 3);
        else
            Blocks = data.ToArray();
    }

    public void DecompressInBackground()
    {
        if (Blocks is { } blocks)
            decompressing = Task.Run(() => AstcCodec.Unpack(blocks, width, height, BlockSide));
    }

    public void Clear() => (Blocks, Pixels) = (null, null);

    ReadOnlySpan<byte> GetImagePixels()
    {
        try
        {
            return image == null ? default : image.GetPixels();
        }
        catch (FormatException problem)
        {
            image = null;
            Log.UnexpectedError(problem.Message);
            return default;
        }
    }

    void WaitForDecompressing()
    {
        if (decompressing is not { } task)
            return;
        decompressing = null;
        pixels = task.GetAwaiter().GetResult();
    }

    /// <summary>Rotates the four bytes of each pixel, to convert between RGBA and ARGB.</summary>
    static byte[] RotateColorChannels(ReadOnlySpan<byte> pixels, int steps)
    {
        var turned = new byte[pixels.Length];
        var words = MemoryMarshal.Cast<byte, uint>(pixels);
        var into = MemoryMarshal.Cast<byte, uint>(turned.AsSpan());
        for (var i = 0; i < words.Length; i++)
            into[i] = BitOperations.RotateLeft(words[i], steps * 8);
        return turned;
    }
}
