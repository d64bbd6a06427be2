/*
 * Checks that AstcCodec packs RGBA pixels into 16-byte ASTC blocks and unpacks them with little
 * loss. Draw makes the test images from a color function. The tests compare the unpacked pixels
 * with the drawn ones, or the packed blocks with those of AstcBlockCompressor.
 */
using System.Numerics;

namespace Casolet.Engine.Tests.Graphics;

public sealed class AstcCodecTests
{
    /// <summary>Blocks of 4 × 4 pixels, each with the highest allowed error after compression (from 0 to 255).</summary>
    public static TheoryData<string, Func<int, int, Vector4>, double> Blocks => new()
    {
        { "plain", static (_, _) => new(200, 120, 30, 255), 0 },
        { "nothing", static (_, _) => Vector4.Zero, 0 },
        { "black and white", static (x, _) => x < 2 ? new(0, 0, 0, 255) : new(255, 255, 255, 255), 0 },
        { "soft edge", static (x, y) => new Vector4(180, 90, 60, 255) * Math.Clamp((x + y * .4f) / 4, 0, 1), 2.5 },
        { "only alpha fades", static (x, _) => new(0, 0, 0, x * 85), 1 },
        { "across the first guess", static (x, _) => new(128 + x * 30, 128 - x * 10, 128, 255), 1 },
        { "rim of an eye", static (x, y) => x + y == 3 ? new(40, 20, 30, 255) : x + y < 3 ? new(255, 220, 200, 255) : new(90, 200, 180, 255), 14 },
    };

    [Theory]
    [MemberData(nameof(Blocks))]
    public void ASTC_block_keeps_its_colors_when_it_is_packed_and_unpacked(string name, Func<int, int, Vector4> color, double most)
    {
        var pixels = Draw(4, 4, color);
        var read = AstcCodec.Unpack(AstcCodec.Pack(pixels, 4, 4, 4, hasAlpha: true), 4, 4, 4);
        // Root of the mean squared error over all 64 bytes of the block. A single byte that is off
        // by 8 gives 1.
        var away = Math.Sqrt(pixels.Zip(read, static (a, b) => (double)(a - b) * (a - b)).Average());
        Assert.True(away <= most, $"{name}: {away:0.0}");
    }

    [Fact]
    public void ASTC_block_is_packed_with_the_simple_method_if_that_is_accurate_enough()
    {
        var pixels = Draw(64, 64, static (x, y) => new(100 + x, 60 + x / 2, 40 + y / 32, 255));
        var blocks = AstcCodec.Pack(pixels, 64, 64, 4, hasAlpha: true);
        var expected = new byte[16];
        for (var i = 0; i < 256; i++)
        {
            // Finds the byte offset of each texel of block i in the whole image. For block 17 and
            // texel 5, row and column are both 5, so the offset is (5 * 64 + 5) * 4 = 1300.
            var texels = Enumerable.Range(0, 16).Select(at => ((i / 16 * 4 + at / 4) * 64 + i % 16 * 4 + at % 4) * 4)
                .Select(at => new Vector4(pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3])).ToArray();
            AstcBlockCompressor.Pack(texels, 4, hasAlpha: true, expected);
            Assert.Equal(expected, blocks[(i * 16)..(i * 16 + 16)]);
        }
    }

    [Theory]
    [InlineData(4, 89 * 76)]
    [InlineData(5, 72 * 61)]
    [InlineData(6, 60 * 51)]
    public void ASTC_packing_works_for_sizes_that_are_no_multiple_of_the_block_size(int side, int count)
    {
        // Partial blocks count as whole ones: with side 5, 356 / 5 gives 72 columns and 304 / 5
        // gives 61 rows.
        var pixels = Draw(356, 304, static (x, y) => new(x / 2, y / 2, 128, 255));
        var blocks = AstcCodec.Pack(pixels, 356, 304, side, hasAlpha: true);
        Assert.Equal(count * 16, blocks.Length);
        var read = AstcCodec.Unpack(blocks, 356, 304, side);
        // Leaves out the last 6 columns and rows, where the partial blocks lie. With side 6 they
        // begin at x = 354 and y = 300.
        for (var i = 0; i < pixels.Length; i += 4)
            if (i / 4 % 356 < 350 && i / 4 / 356 < 298)
                Assert.True(Math.Abs(pixels[i] - read[i]) < 4 && Math.Abs(pixels[i + 1] - read[i + 1]) < 4, $"pixel {i / 4 % 356}, {i / 4 / 356}");
    }

    /// <summary>
    /// Returns rows of RGBA bytes. The color function must stay between 0 and 255, and fractions
    /// are cut off.
    /// </summary>
    static byte[] Draw(int width, int height, Func<int, int, Vector4> color)
    {
        var pixels = new byte[width * height * 4];
        for (var i = 0; i < width * height; i++)
            for (var part = 0; part < 4; part++)
                pixels[i * 4 + part] = (byte)color(i % width, i / width)[part];
        return pixels;
    }
}
