using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>
/// Creates mipmaps: smaller copies of a texture, each half as large as the previous one. OpenGL's own function takes 30 times as long in software
/// renderers.
/// </summary>
static class Mipmaps
{
    /// <summary>Scales an image down to half its width and height, both rounded down.</summary>
    /// <param name="half">The result. This can be the same memory as <paramref name="pixels"/>.</param>
    public static void Halve(ReadOnlySpan<byte> pixels, int width, int height, Span<byte> half)
    {
        var from = MemoryMarshal.Cast<byte, uint>(pixels);
        var to = MemoryMarshal.Cast<byte, uint>(half);
        var (newWidth, newHeight) = (width / 2, height / 2);
        // If the width or height is odd, skip the pixels in the middle, so that the edges of the image don't move.
        var left = width % 2 == 0 ? newWidth : newWidth / 2;
        for (var y = 0; y < newHeight; y++)
        {
            var low = from.Slice((y * 2 + (y < newHeight / 2 ? 0 : height % 2)) * width, width * 2);
            var row = to.Slice(y * newWidth, newWidth);
            HalveRow(low, low[width..], row[..left]);
            if (left < newWidth)
                HalveRow(low[(left * 2 + 1)..], low[(width + left * 2 + 1)..], row[left..]);
        }
    }

    static void HalveRow(ReadOnlySpan<uint> low, ReadOnlySpan<uint> high, Span<uint> half)
    {
        // Each 64-bit value contains two pixels. Add its even and odd bytes separately, so that the sums don't overflow into the next byte.
        const ulong even = 0x00FF00FF00FF00FF, rounding = 0x0002000200020002;
        var lowPairs = MemoryMarshal.Cast<uint, ulong>(low)[..half.Length];
        var highPairs = MemoryMarshal.Cast<uint, ulong>(high)[..half.Length];
        for (var x = 0; x < half.Length; x++)
        {
            var (a, b) = (lowPairs[x], highPairs[x]);
            var first = (a & even) + (b & even);
            var second = (a >> 8 & even) + (b >> 8 & even);
            first = first + (first >> 32) + rounding >> 2 & even;
            second = second + (second >> 32) + rounding >> 2 & even;
            half[x] = (uint)(first | second << 8);
        }
    }
}
