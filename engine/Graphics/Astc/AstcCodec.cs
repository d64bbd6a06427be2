/*
 * Cuts an image into square blocks, stored row by row, and passes each one to AstcBlockCompressor
 * or AstcBlock for the conversion itself. Rows of blocks run in parallel without a lock, because
 * each has its own stack buffers and writes its own range of the output. Pack and Unpack rely on
 * the same block order and rounding as GetByteCount, so these must change together.
 */
using System.Numerics;

namespace Casolet.Engine;

/// <summary>Compresses and decompresses images in the ASTC format. Only supports two-dimensional images with 8 bits per channel.</summary>
public static class AstcCodec
{
    /// <summary>
    /// Both divisions round up, so a partly covered block takes full space: 10 x 4 pixels with side
    /// 4 need 3 * 1 blocks.
    /// </summary>
    public static int GetByteCount(int width, int height, int blockSide) =>
        (width + blockSide - 1) / blockSide * ((height + blockSide - 1) / blockSide) * AstcBlock.Bytes;

    /// <summary>Compresses RGBA pixels to the ASTC format.</summary>
    /// <param name="blockSide">Width and height of a block: 4, 5 or 6 pixels.</param>
    public static byte[] Pack(byte[] pixels, int width, int height, int blockSide, bool hasAlpha)
    {
        var columns = (width + blockSide - 1) / blockSide;
        var blocks = new byte[GetByteCount(width, height, blockSide)];
        Parallel.For(0, (height + blockSide - 1) / blockSide, row =>
        {
            // Allocated outside the column loop, because stack memory is only released when the
            // lambda returns.
            Span<byte> texels = stackalloc byte[blockSide * blockSide * 4];
            Span<Vector4> colors = stackalloc Vector4[blockSide * blockSide];
            for (var column = 0; column < columns; column++)
            {
                var block = blocks.AsSpan((row * columns + column) * AstcBlock.Bytes, AstcBlock.Bytes);
                // Blocks at the edge can extend beyond the image. Their texels outside of it are 0.
                var (wide, high) = (Math.Min(blockSide, width - column * blockSide), Math.Min(blockSide, height - row * blockSide));
                // The buffer still holds the previous block of this row. Full blocks overwrite all
                // of it, partial ones don't.
                if (wide < blockSide || high < blockSide)
                    texels.Clear();
                for (var y = 0; y < high; y++)
                    pixels.AsSpan(((row * blockSide + y) * width + column * blockSide) * 4, wide * 4).CopyTo(texels[(y * blockSide * 4)..]);
                if (blockSide == 4 && hasAlpha)
                {
                    AstcBlockCompressor.PackHighQuality(texels, block);
                    continue;
                }
                // The channels keep their range from 0 to 255 and aren't scaled to 1.
                for (var i = 0; i < colors.Length; i++)
                    colors[i] = new(texels[i * 4], texels[i * 4 + 1], texels[i * 4 + 2], texels[i * 4 + 3]);
                AstcBlockCompressor.Pack(colors, blockSide, hasAlpha, block);
            }
        });
        return blocks;
    }

    /// <summary>Decompresses ASTC blocks to RGBA pixels.</summary>
    public static byte[] Unpack(byte[] blocks, int width, int height, int blockSide)
    {
        var pixels = new byte[width * height * 4];
        var columns = (width + blockSide - 1) / blockSide;
        Parallel.For(0, (height + blockSide - 1) / blockSide, row =>
        {
            Span<Color32> texels = stackalloc Color32[blockSide * blockSide];
            for (var column = 0; column < columns; column++)
            {
                new AstcBlock(blocks.AsSpan((row * columns + column) * AstcBlock.Bytes, AstcBlock.Bytes)).Unpack(texels, blockSide);
                // Cuts off texels beyond the right edge: with width 10 and side 4, column 2 shows
                // 2. The loop condition below does the same at the bottom edge.
                var shown = Math.Min(blockSide, width - column * blockSide);
                for (var y = 0; y < blockSide && row * blockSide + y < height; y++)
                {
                    // Copies the memory of Color32 unchanged, so its field order determines the
                    // channel order of the result.
                    var line = System.Runtime.InteropServices.MemoryMarshal.AsBytes(texels.Slice(y * blockSide, shown));
                    line.CopyTo(pixels.AsSpan(((row * blockSide + y) * width + column * blockSide) * 4));
                }
            }
        });
        return pixels;
    }
}
