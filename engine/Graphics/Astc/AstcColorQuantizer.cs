namespace Casolet.Engine;

/// <summary>
/// Converts between color values from 0 to 255 and the levels that an ASTC block stores. The number of levels depends on the available bits.
/// </summary>
static class AstcColorQuantizer
{
    const int MinIntegerRangeIndex = 4;

    static readonly byte[][] tables = Array.ConvertAll(AstcIntegerRange.All, CreateDecodingTable);

    // Tables that convert color values from 0 to 255 to the numbers that ASTC stores.
    static readonly byte[][] numbers = Array.ConvertAll(tables, static table =>
        Enumerable.Range(0, 256).Select(value => (byte)Enumerable.Range(0, table.Length).MinBy(number => Math.Abs(table[number] - value))).ToArray());

    /// <summary>Returns the index in <see cref="AstcIntegerRange.All"/> of the highest precision that fits into the available bits.</summary>
    public static int FindIntegerRangeIndex(int count, int availableBits)
    {
        var range = AstcIntegerRange.All.Length - 1;
        while (range >= MinIntegerRangeIndex && AstcIntegerRange.All[range].GetBitCount(count) > availableBits)
            range--;
        return range;
    }

    public static byte Encode(int range, byte value) => numbers[range][value];

    public static byte FindNearest(int range, byte value) => tables[range][numbers[range][value]];

    public static bool TryRead(AstcBlockBits bits, int start, int availableBits, Span<byte> values)
    {
        var range = FindIntegerRangeIndex(values.Length, availableBits);
        if (range < MinIntegerRangeIndex)
            return false;
        AstcIntegerRange.All[range].Read(bits, start, values);
        foreach (ref var value in values)
            value = tables[range][value];
        return true;
    }

    static byte[] CreateDecodingTable(AstcIntegerRange range)
    {
        var table = new byte[range.Base << range.Bits];
        for (var i = 0; i < table.Length; i++)
            table[i] = (byte)(range.Base == 1 ? Repeat(i, range.Bits) : range.Bits == 0 ? i : Spread(i, range));
        return table;
    }

    static int Repeat(int value, int bits)
    {
        var all = 0;
        for (var at = 8 - bits; at > -bits; at -= bits)
            all |= at >= 0 ? value << at : value >> -at;
        return all;
    }

    // Converts a stored number to a color value from 0 to 255, with the formula from the ASTC format.
    static int Spread(int value, AstcIntegerRange range)
    {
        var digit = value >> range.Bits;
        var mirror = (value & 1) * 0x1FF;
        var b = value >> 1 & (1 << range.Bits - 1) - 1;
        var (step, rest) = (range.Base, range.Bits) switch
        {
            (3, 1) => (204, 0),
            (3, 2) => (93, b * 0b100010110),
            (3, 3) => (44, b << 7 | b << 2 | b),
            (3, 4) => (22, b << 6 | b),
            (3, 5) => (11, b << 5 | b >> 2),
            (3, 6) => (5, b << 4 | b >> 4),
            (5, 1) => (113, 0),
            (5, 2) => (54, b * 0b100001100),
            (5, 3) => (26, b << 7 | b << 1 | b >> 1),
            (5, 4) => (13, b << 6 | b >> 1),
            _ => (6, b << 5 | b >> 3),
        };
        return mirror & 0x80 | (digit * step + rest ^ mirror) >> 2;
    }
}
