using System.Runtime.InteropServices;
using SkiaSharp;

namespace Casolet.Engine;

/// <summary>An image that is decoded on a background thread. The pixels are in native memory, which can be freed right after the upload.</summary>
sealed unsafe class DecodedImage : IDisposable
{
    readonly int length;
    readonly Task decoding;
    byte* pixels;

    /// <param name="codec">The image file. It is closed after decoding.</param>
    public DecodedImage(SKCodec codec, string name)
    {
        length = codec.Info.Width * codec.Info.Height * 4;
        pixels = (byte*)NativeMemory.Alloc((nuint)length);
        // Tell the garbage collector about the native memory, so that it runs often enough to free unused textures.
        GC.AddMemoryPressure(length);
        decoding = Task.Run(() =>
        {
            using (codec)
                ImageCodec.Decode(codec, new Span<byte>(pixels, length), name);
        });
    }

    public bool IsDecoding => !decoding.IsCompleted;

    /// <summary>Waits for the pixels. Throws if the file is damaged.</summary>
    public ReadOnlySpan<byte> GetPixels()
    {
        decoding.GetAwaiter().GetResult();
        return new(pixels, length);
    }

    ~DecodedImage() => Free();

    public void Dispose()
    {
        // If the image is still being decoded, the finalizer frees the memory.
        if (IsDecoding)
            return;
        GC.SuppressFinalize(this);
        Free();
    }

    void Free()
    {
        if (pixels == null)
            return;
        NativeMemory.Free(pixels);
        pixels = null;
        GC.RemoveMemoryPressure(length);
    }
}
