using System.Buffers;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>The side of a block in pixels.</summary>
public enum ASTC_BLOCKSIZE
{
    ASTC_4x4 = 4,
    ASTC_5x5 = 5,
    ASTC_6x6 = 6,
}

/// <summary>Packs one picture while the game goes on: start it, look once a frame whether it is done, take the blocks.</summary>
/// <param name="hasAlpha">False stores every pixel as opaque.</param>
public sealed class CompressorASTC(Texture texture, ASTC_BLOCKSIZE blockSize, bool hasAlpha)
{
    Task<byte[]>? job;

    /// <summary>Takes a copy of the pixels: what is changed later doesn't count. Another block size than the named ones does nothing.</summary>
    public Task Compress()
    {
        if (!Enum.IsDefined(blockSize))
            return Task.CompletedTask;
        var (width, height) = (texture.Width, texture.Height);
        // Fresh memory of this size costs the main thread more than the copy.
        var pixels = ArrayPool<byte>.Shared.Rent(texture.Pixels.Length);
        texture.Pixels.CopyTo(pixels, 0);
        return job = Task.Run(() =>
        {
            try
            {
                return AstcPicture.Pack(pixels, width, height, (int)blockSize, hasAlpha);
            }
            finally
            {
                ArrayPool<byte>.Shared.Return(pixels);
            }
        });
    }

    /// <summary>The blocks as a texture of that format takes them; null when there was nothing to do.</summary>
    public byte[]? GetResultAndDispose()
    {
        var blocks = job?.GetAwaiter().GetResult();
        job = null;
        return blocks;
    }
}
