using System.Buffers;

namespace Casolet.Widgets;

/// <summary>Width and height of a compressed block, in pixels.</summary>
public enum ASTC_BLOCKSIZE
{
    ASTC_4x4 = 4,
    ASTC_5x5 = 5,
    ASTC_6x6 = 6,
}

/// <summary>
/// Compresses a texture on a background thread. Call <see cref="Compress"/>, wait for its task, and then call <see cref="GetResultAndDispose"/>.
/// </summary>
/// <param name="hasAlpha">False to store all pixels as opaque.</param>
public sealed class CompressorASTC(Texture texture, ASTC_BLOCKSIZE blockSize, bool hasAlpha)
{
    Task<byte[]>? job;

    /// <summary>Starts to compress a copy of the texture's pixels. The texture itself can be changed immediately.</summary>
    public Task Compress()
    {
        if (!Enum.IsDefined(blockSize))
            return Task.CompletedTask;
        var (width, height) = (texture.Width, texture.Height);
        // Use pooled memory: allocating an array of this size takes the main thread longer than copying the pixels.
        var pixels = ArrayPool<byte>.Shared.Rent(texture.Pixels.Length);
        texture.Pixels.CopyTo(pixels, 0);
        return job = Task.Run(() =>
        {
            try
            {
                return AstcCodec.Pack(pixels, width, height, (int)blockSize, hasAlpha);
            }
            finally
            {
                ArrayPool<byte>.Shared.Return(pixels);
            }
        });
    }

    /// <summary>Returns the compressed data, ready for <see cref="Texture.SetRawData"/>. Null if nothing was compressed.</summary>
    public byte[]? GetResultAndDispose()
    {
        var blocks = job?.GetAwaiter().GetResult();
        job = null;
        return blocks;
    }
}
