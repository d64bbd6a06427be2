namespace Casolet.Engine;

/// <summary>Pictures packed in ASTC blocks of 16 bytes, as the game's files hold them: only colours of 8 bits, no depth.</summary>
static class AstcPicture
{
    public static int BytesOf(int width, int height, int side) => (width + side - 1) / side * ((height + side - 1) / side) * AstcBlock.Bytes;

    /// <summary>Unpacks to four bytes a pixel. Rows stay in their order.</summary>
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
