using System.Numerics;
using System.Runtime.Intrinsics;

namespace Casolet.Engine;

/// <summary>
/// Compresses a block with a fast and simple method: it stores two colors, and replaces all colors of the block with mixtures of them. A grid of
/// 4 × 4 weights stores the mixing ratios.
/// </summary>
static class AstcBlockCompressor
{
    const float Small = 0.00001f;

    // Tables for reducing blocks to 4 × 4 texels. Each new texel mixes 2 × 2 old ones, starting at index At.
    static readonly (int At, Vector4 Shares)[] downsamplingTable5x5 = CreateDownsamplingTable(5, [0, 1, 2, 3], static (column, _) => column switch
    {
        0 => new(.5f, .25f, .25f, 0),
        3 => new(0, .25f, .25f, .5f),
        _ => new(.25f, .5f, 0, .25f),
    });
    static readonly (int At, Vector4 Shares)[] downsamplingTable6x6 = CreateDownsamplingTable(6, [0, 1, 3, 4], static (column, row) =>
        (column % 2, row % 2) switch
        {
            (0, 0) => new(.444f, .222f, .222f, .111f),
            (1, 0) => new(.222f, .444f, .111f, .222f),
            (0, _) => new(.222f, .111f, .444f, .222f),
            _ => new(.111f, .222f, .222f, .444f),
        });

    /// <param name="texels">Red, green, blue and alpha of each pixel, from 0 to 255, row by row.</param>
    public static void Pack(ReadOnlySpan<Vector4> texels, int side, bool hasAlpha, Span<byte> block)
    {
        var (first, second) = FindColorEndpoints(texels, hasAlpha);
        Span<byte> levels = stackalloc byte[16];
        Weigh(texels, side, first, second, hasAlpha ? 5 : 11, levels);
        Write(first, second, levels, hasAlpha, block);
    }

    /// <summary>Compresses 4 × 4 pixels more accurately than <see cref="Pack"/>, but more slowly.</summary>
    public static void PackHighQuality(ReadOnlySpan<byte> pixels, Span<byte> block)
    {
        const int highest = 5;
        Span<byte> levels = stackalloc byte[16];
        levels.Clear();
        if (IsSolidColor(pixels))
        {
            var color = new Vector4(pixels[0], pixels[1], pixels[2], pixels[3]);
            Write(color, color, levels, true, block);
            return;
        }
        // Add the colors in the same order as Pack, so that rounding gives the same result.
        var texels = Texels.From(pixels);
        var mean = texels.Sum() / 16;
        Vector4 red = default, green = default, blue = default, alpha = default;
        for (var i = 0; i < 64; i += 4)
        {
            var away = new Vector4(pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) - mean;
            red += away * away.X;
            green += away * away.Y;
            blue += away * away.Z;
            alpha += away * away.W;
        }
        var axis = FindPrincipalAxis(red / 15, green / 15, blue / 15, alpha / 15);
        var along = texels.From(mean).ProjectOnto(axis);
        var (first, second) = Order(mean + axis * Texels.Min(along), mean + axis * Texels.Max(along), hasAlpha: true);

        var way = second - first;
        if (Length(way) >= Small)
        {
            way *= 1 / Length(way);
            along = texels.From(first).ProjectOnto(way);
            var (low, high) = (Texels.Min(along), Texels.Max(along));
            var scale = high - low < Small ? 1 / Small : 1 / (high - low);
            var nearest = Vector512.Round((along - Vector512.Create(low)) * scale * highest);
            var steps = Vector512.ConvertToInt32(Vector512.Min(nearest, Vector512.Create((float)highest)));
            for (var i = 0; i < 16; i++)
                levels[i] = (byte)steps[i];
        }
        Write(first, second, levels, true, block);
        if (AstcBlockOptimizer.CalculateError(texels, Vector4.Round(first), Vector4.Round(second), levels) is > 0 and var error)
            AstcBlockOptimizer.Improve(texels, error, block);
    }

    static bool IsSolidColor(ReadOnlySpan<byte> pixels) => pixels[4..].SequenceEqual(pixels[..^4]);

    static (Vector4, Vector4) FindColorEndpoints(ReadOnlySpan<Vector4> texels, bool hasAlpha)
    {
        var mean = Vector4.Zero;
        foreach (var texel in texels)
            mean += texel;
        mean /= texels.Length;
        Vector4 red = default, green = default, blue = default, alpha = default;
        foreach (var texel in texels)
        {
            var away = texel - mean;
            red += away * away.X;
            green += away * away.Y;
            blue += away * away.Z;
            alpha += away * away.W;
        }
        var rest = texels.Length - 1;
        var axis = FindPrincipalAxis(red / rest, green / rest, blue / rest, alpha / rest);
        var (low, high) = (1e31f, -1e31f);
        foreach (var texel in texels)
        {
            var along = Dot(axis, texel - mean);
            (low, high) = (Math.Min(low, along), Math.Max(high, along));
        }
        return Order(mean + axis * low, mean + axis * high, hasAlpha);
    }

    /// <summary>Returns the direction in which colors differ most, from the columns of their covariance matrix. 0 if all colors are equal.</summary>
    public static Vector4 FindPrincipalAxis(Vector4 red, Vector4 green, Vector4 blue, Vector4 alpha)
    {
        var axis = Search(new(.26726f, .80178f, .53452f, 0));
        if (Length(axis) >= Small)
            return axis;
        // The first search has failed. Search again, starting from the color channel that varies most.
        var most = Math.Max(Math.Max(red.X, green.Y), Math.Max(blue.Z, alpha.W));
        return most <= 0 ? axis : Search(most == red.X ? red : most == green.Y ? green : most == blue.Z ? blue : alpha);

        Vector4 Search(Vector4 way)
        {
            for (var i = 0; i < 8; i++)
            {
                way = Turn(way);
                if (Length(way) < Small)
                    return way;
                way = Turn(way);
                way *= 1 / Length(way);
            }
            return way;
        }

        Vector4 Turn(Vector4 way) => red * way.X + green * way.Y + blue * way.Z + alpha * way.W;
    }

    /// <summary>Puts the darker color first, because the reverse order has a different meaning in ASTC.</summary>
    public static (Vector4, Vector4) Order(Vector4 first, Vector4 second, bool hasAlpha)
    {
        (first, second) = (Clamp(first), Clamp(second));
        var (a, b) = (Vector4.Round(first), Vector4.Round(second));
        if (a.X + a.Y + a.Z > b.X + b.Y + b.Z)
            (first, second) = (second, first);
        return hasAlpha ? (first, second) : (first with { W = 255 }, second with { W = 255 });

        static Vector4 Clamp(Vector4 color) => Vector4.Min(Vector4.Max(color, Vector4.Zero), new Vector4(255));
    }

    static void Weigh(ReadOnlySpan<Vector4> texels, int side, Vector4 first, Vector4 second, int highest, Span<byte> levels)
    {
        levels.Clear();
        var way = second - first;
        if (Length(way) < Small)
            return;
        way *= 1 / Length(way);
        Span<float> along = stackalloc float[16];
        var (low, high) = (1e31f, -1e31f);
        for (var i = 0; i < 16; i++)
        {
            along[i] = Dot(way, Sample(texels, side, i) - first);
            (low, high) = (Math.Min(low, along[i]), Math.Max(high, along[i]));
        }
        var scale = high - low < Small ? 1 / Small : 1 / (high - low);
        for (var i = 0; i < 16; i++)
            levels[i] = (byte)Math.Min(MathF.Round((along[i] - low) * scale * highest), highest);
    }

    static Vector4 Sample(ReadOnlySpan<Vector4> texels, int side, int at)
    {
        if (side == 4)
            return texels[at];
        var (from, shares) = (side == 5 ? downsamplingTable5x5 : downsamplingTable6x6)[at];
        return texels[from] * shares.X + texels[from + 1] * shares.Y + texels[from + side] * shares.Z + texels[from + side + 1] * shares.W;
    }

    static void Write(Vector4 first, Vector4 second, ReadOnlySpan<byte> levels, bool hasAlpha, Span<byte> block)
    {
        (first, second) = (Vector4.Round(first), Vector4.Round(second));
        var writer = new AstcBlockWriter();
        writer.Write(0, 11, hasAlpha ? 67u : 593u);
        writer.Write(13, 4, hasAlpha ? 12u : 8u);
        for (var channel = 0; channel < (hasAlpha ? 4 : 3); channel++)
        {
            writer.Write(17 + channel * 16, 8, (byte)first[channel]);
            writer.Write(25 + channel * 16, 8, (byte)second[channel]);
        }
        WriteWeights(ref writer, hasAlpha ? 4 : 7, levels);
        writer.CopyTo(block);
    }

    /// <summary>Writes the ratios in which a block mixes its two colors. Level 0 is the first color, the highest level the second one.</summary>
    public static void WriteWeights(ref AstcBlockWriter writer, int range, ReadOnlySpan<byte> levels)
    {
        Span<byte> numbers = stackalloc byte[levels.Length];
        for (var i = 0; i < levels.Length; i++)
            numbers[i] = AstcWeightGrid.EncodeLevel(range, levels[i]);
        var weights = new AstcBlockWriter();
        AstcIntegerRange.All[range].Write(ref weights, 0, numbers);
        writer.WriteFromEnd(weights);
    }

    static (int, Vector4)[] CreateDownsamplingTable(int side, ReadOnlySpan<int> lines, Func<int, int, Vector4> shares)
    {
        var grid = new (int, Vector4)[16];
        for (var i = 0; i < 16; i++)
            grid[i] = (lines[i / 4] * side + lines[i % 4], shares(i % 4, i / 4));
        return grid;
    }

    // Adds the products in a fixed order. Another order would round differently, which can change the compressed result.
    static float Dot(Vector4 a, Vector4 b)
    {
        var parts = a * b;
        return parts.X + parts.Y + parts.Z + parts.W;
    }

    static float Length(Vector4 way) => MathF.Sqrt(Dot(way, way));
}
