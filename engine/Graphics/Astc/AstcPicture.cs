using System.Numerics;

namespace Casolet.Engine;

/// <summary>Compresses and decompresses images in the ASTC format. Only supports flat images with 8 bits per channel.</summary>
public static class AstcPicture
{
    public static int BytesOf(int width, int height, int side) => (width + side - 1) / side * ((height + side - 1) / side) * AstcBlock.Bytes;

    /// <summary>Compresses pixels of four bytes each. The order of the rows doesn't change.</summary>
    /// <param name="side">Width and height of a block: 4, 5 or 6 pixels.</param>
    public static byte[] Pack(byte[] pixels, int width, int height, int side, bool hasAlpha)
    {
        var columns = (width + side - 1) / side;
        var blocks = new byte[BytesOf(width, height, side)];
        Parallel.For(0, (height + side - 1) / side, row =>
        {
            Span<byte> texels = stackalloc byte[side * side * 4];
            Span<Vector4> colors = stackalloc Vector4[side * side];
            for (var column = 0; column < columns; column++)
            {
                var block = blocks.AsSpan((row * columns + column) * AstcBlock.Bytes, AstcBlock.Bytes);
                // Texels outside of the image are 0.
                var (wide, high) = (Math.Min(side, width - column * side), Math.Min(side, height - row * side));
                if (wide < side || high < side)
                    texels.Clear();
                for (var y = 0; y < high; y++)
                    pixels.AsSpan(((row * side + y) * width + column * side) * 4, wide * 4).CopyTo(texels[(y * side * 4)..]);
                if (side == 4 && hasAlpha)
                {
                    BlockPacker.PackWell(texels, block);
                    continue;
                }
                for (var i = 0; i < colors.Length; i++)
                    colors[i] = new(texels[i * 4], texels[i * 4 + 1], texels[i * 4 + 2], texels[i * 4 + 3]);
                BlockPacker.Pack(colors, side, hasAlpha, block);
            }
        });
        return blocks;
    }

    /// <summary>Decompresses to pixels of four bytes each. The order of the rows doesn't change.</summary>
    public static byte[] Unpack(byte[] blocks, int width, int height, int side)
    {
        var pixels = new byte[width * height * 4];
        var columns = (width + side - 1) / side;
        Parallel.For(0, (height + side - 1) / side, row =>
        {
            Span<Color32> texels = stackalloc Color32[side * side];
            for (var column = 0; column < columns; column++)
            {
                new AstcBlock(blocks.AsSpan((row * columns + column) * AstcBlock.Bytes, AstcBlock.Bytes)).Unpack(texels, side);
                var shown = Math.Min(side, width - column * side);
                for (var y = 0; y < side && row * side + y < height; y++)
                {
                    var line = System.Runtime.InteropServices.MemoryMarshal.AsBytes(texels.Slice(y * side, shown));
                    line.CopyTo(pixels.AsSpan(((row * side + y) * width + column * side) * 4));
                }
            }
        });
        return pixels;
    }
}
