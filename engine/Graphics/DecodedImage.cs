using System.Runtime.InteropServices;
using SkiaSharp;

namespace Casolet.Engine;

/// <summary>
/// An image that is decoded on a background thread, or on the thread that needs it if that is earlier. The pixels are in native memory, so that they
/// can be freed right after the upload. Without a window, an image is only decoded if its pixels are read, because it is never drawn.
/// </summary>
sealed unsafe class DecodedImage : IDisposable
{
    // Decodes the image on the first thread that reads the value. The value is null, or the error if the file is damaged.
    readonly Lazy<Exception?> decoding;

    readonly bool isDecodedInBackground = Gpu.HasContext;

    byte* pixels;
    int length;

    /// <param name="codec">The image file. It is closed after decoding.</param>
    /// <param name="isHalved">Whether to scale the image down to half its width and height, both rounded down.</param>
    public DecodedImage(SKCodec codec, string name, bool isHalved)
    {
        length = codec.Info.Width * codec.Info.Height * 4;
        pixels = (byte*)NativeMemory.Alloc((nuint)length);
        // Tell the garbage collector about the native memory, so that it runs often enough to free unused textures.
        GC.AddMemoryPressure(length);
        decoding = new(() => Decode(codec, name, isHalved));
        if (isDecodedInBackground)
            Task.Run(() => decoding.Value);
    }

    public bool IsDecoding => isDecodedInBackground && !decoding.IsValueCreated;

    /// <summary>Waits until the image is decoded, and returns its pixels. Throws if the file is damaged.</summary>
    public ReadOnlySpan<byte> GetPixels() => decoding.Value is { } problem ? throw problem : new(pixels, length);

    ~DecodedImage() => Free();

    public void Dispose()
    {
        // If the image is still being decoded, the finalizer frees the memory.
        if (IsDecoding)
            return;
        GC.SuppressFinalize(this);
        Free();
    }

    Exception? Decode(SKCodec codec, string name, bool isHalved)
    {
        try
        {
            using var file = codec;
            var image = new Span<byte>(pixels, length);
            ImageCodec.Decode(codec, image, name);
            if (!isHalved)
                return null;
            Mipmaps.Halve(image, codec.Info.Width, codec.Info.Height, image);
            GC.RemoveMemoryPressure(length);
            length = (codec.Info.Width / 2) * (codec.Info.Height / 2) * 4;
            GC.AddMemoryPressure(length);
            pixels = (byte*)NativeMemory.Realloc(pixels, (nuint)length);
            return null;
        }
        // Catch all exceptions. If the value were never created, IsDecoding would stay true, and the image would never be uploaded.
        catch (Exception problem)
        {
            return problem;
        }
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
