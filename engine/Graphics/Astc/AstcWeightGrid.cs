namespace Casolet.Engine;

/// <summary>
/// Size and precision of the grid of weights in an ASTC block. The weights range from 0 to 64. A grid smaller than the block is interpolated.
/// </summary>
readonly record struct AstcWeightGrid(int Width, int Height, bool HasTwoPlanes, int WeightRangeIndex)
{
    static readonly byte[][] tables = Array.ConvertAll(AstcIntegerRange.All[..12], CreateDecodingTable);

    static readonly byte[][] numbers = Array.ConvertAll(tables, static table =>
        Enumerable.Range(0, table.Length).OrderBy(number => table[number]).Select(static number => (byte)number).ToArray());

    /// <summary>Converts the index of a mixing ratio to the number that ASTC stores for the ratio.</summary>
    public static byte EncodeLevel(int range, int level) => numbers[range][level];

    /// <summary>Returns the share of the second color in a mixture of two colors, from 0 to 64.</summary>
    /// <param name="range">The precision of the stored shares, as an index in <see cref="AstcIntegerRange.All"/>.</param>
    /// <param name="level">The index of the share among all that can be stored at this precision, in ascending order.</param>
    public static int GetWeight(int range, int level) => tables[range][numbers[range][level]];

    public AstcIntegerRange Range => AstcIntegerRange.All[WeightRangeIndex];

    public int Count => Width * Height * (HasTwoPlanes ? 2 : 1);

    public static bool TryRead(int mode, out AstcWeightGrid grid)
    {
        grid = default;
        var a = mode >> 5 & 3;
        var b = mode >> 7 & 3;
        var range = mode >> 4 & 1;
        var isFine = (mode >> 9 & 1) != 0;
        var hasTwoPlanes = mode >> 10 != 0;
        int width, height;
        if ((mode & 3) != 0)
        {
            range |= (mode & 3) << 1;
            (width, height) = (mode >> 2 & 3) switch
            {
                0 => (b + 4, a + 2),
                1 => (b + 8, a + 2),
                2 => (a + 2, b + 8),
                _ => b < 2 ? (a + 2, b + 6) : (b, a + 2),
            };
        }
        else
        {
            range |= (mode >> 2 & 3) << 1;
            if (range < 2 || b == 3 && a > 1)
                return false;
            if (b == 2)
                (width, height, isFine, hasTwoPlanes) = (a + 6, (mode >> 9) + 6, false, false);
            else
                (width, height) = b switch { 0 => (12, a + 2), 1 => (a + 2, 12), _ => a == 0 ? (6, 10) : (10, 6) };
        }
        grid = new AstcWeightGrid(width, height, hasTwoPlanes, range - 2 + (isFine ? 6 : 0));
        return true;
    }

    public void Read(AstcBlockBits reversed, Span<byte> weights)
    {
        Range.Read(reversed, 0, weights);
        foreach (ref var weight in weights)
            weight = tables[WeightRangeIndex][weight];
    }

    public int At(ReadOnlySpan<byte> weights, int x, int y, int side, int plane)
    {
        var planes = HasTwoPlanes ? 2 : 1;
        if (Width == side && Height == side)
            return weights[(y * side + x) * planes + plane];
        var step = (1024 + side / 2) / (side - 1);
        var gx = step * x * (Width - 1) + 32 >> 6;
        var gy = step * y * (Height - 1) + 32 >> 6;
        var (fx, fy) = (gx & 15, gy & 15);
        var both = fx * fy + 8 >> 4;
        var at = ((gy >> 4) * Width + (gx >> 4)) * planes + plane;
        var sum = weights[at] * (16 - fx - fy + both) + 8;
        // In the last column and row of the grid, fx or fy is 0. The next weight doesn't exist there, so don't read it.
        if (fx > 0)
            sum += weights[at + planes] * (fx - both);
        if (fy > 0)
            sum += weights[at + Width * planes] * (fy - both);
        if (both > 0)
            sum += weights[at + (Width + 1) * planes] * both;
        return sum >> 4;
    }

    static byte[] CreateDecodingTable(AstcIntegerRange range)
    {
        var table = new byte[range.Base << range.Bits];
        for (var i = 0; i < table.Length; i++)
        {
            var weight = (range.Base, range.Bits) switch
            {
                (3, 0) => i == 2 ? 63 : i * 32,
                (5, 0) => i * 63 / 4 + (i is 1 or 2 ? 1 : 0),
                (1, 1) => i * 63,
                (1, 2) => i * 21,
                (1, 3) => i * 9,
                (1, 4) => i << 2 | i >> 2,
                (1, _) => i << 1 | i >> 4,
                _ => Spread(i, range),
            };
            table[i] = (byte)(weight > 32 ? weight + 1 : weight);
        }
        return table;
    }

    static int Spread(int value, AstcIntegerRange range)
    {
        var digit = value >> range.Bits;
        var mirror = (value & 1) * 0x7F;
        var b = value >> 1 & (1 << range.Bits - 1) - 1;
        var (step, rest) = (range.Base, range.Bits) switch
        {
            (3, 1) => (50, 0),
            (3, 2) => (23, b * 0b1000101),
            (3, 3) => (11, b << 5 | b),
            (5, 1) => (28, 0),
            _ => (13, b * 0b1000010),
        };
        return mirror & 0x20 | (digit * step + rest ^ mirror) >> 2;
    }
}
