namespace Casolet.Engine;

/// <summary>
/// A range of integers from 0, as the ASTC format stores them. The lower bits of each number are stored directly. The rest is a digit of base 3 or
/// 5, and several of these digits are packed together. Base 1 means that there is no such digit.
/// </summary>
readonly record struct AstcIntegerRange(int Bits, int Base)
{
    static readonly byte[] trits = CreateBase3DigitTable();
    static readonly byte[] quints = CreateBase5DigitTable();
    static readonly byte[] packedValuesByTrits = InvertDigitTable(trits, 5, 3);
    static readonly byte[] packedValuesByQuints = InvertDigitTable(quints, 3, 5);

    /// <summary>The precisions at which the ASTC format can store a number, from 2 to 256 different values.</summary>
    public static readonly AstcIntegerRange[] All =
    [
        new(1, 1), new(0, 3), new(2, 1), new(0, 5), new(1, 3), new(3, 1), new(1, 5), new(2, 3), new(4, 1), new(2, 5), new(3, 3),
        new(5, 1), new(3, 5), new(4, 3), new(6, 1), new(4, 5), new(5, 3), new(7, 1), new(5, 5), new(6, 3), new(8, 1),
    ];

    public int GetBitCount(int count) => count * Bits + Base switch
    {
        3 => (count * 8 + 4) / 5,
        5 => (count * 7 + 2) / 3,
        _ => 0,
    };

    /// <summary>Reads numbers in the ASTC encoding, beginning at the given bit.</summary>
    public void Read(AstcBlockBits bits, int at, Span<byte> into)
    {
        // Ignore the bits after the last number, because they contain other data.
        bits = bits.Until(at + GetBitCount(into.Length));
        switch (Base)
        {
            case 1:
                for (var i = 0; i < into.Length; i++, at += Bits)
                    into[i] = (byte)bits.Read(at, Bits);
                break;
            case 3:
                Read(bits, at, into, trits, [2, 2, 1, 2, 1]);
                break;
            default:
                Read(bits, at, into, quints, [3, 2, 2]);
                break;
        }
    }

    /// <summary>Writes numbers in the ASTC encoding, beginning at the given bit.</summary>
    public void Write(ref AstcBlockWriter bits, int at, ReadOnlySpan<byte> numbers)
    {
        if (Base == 1)
        {
            for (var i = 0; i < numbers.Length; i++, at += Bits)
                bits.Write(at, Bits, numbers[i]);
            return;
        }
        ReadOnlySpan<int> shared = Base == 3 ? [2, 2, 1, 2, 1] : [3, 2, 2];
        var packings = Base == 3 ? packedValuesByTrits : packedValuesByQuints;
        for (var first = 0; first < numbers.Length; first += shared.Length)
        {
            var group = numbers.Slice(first, Math.Min(shared.Length, numbers.Length - first));
            var digits = 0;
            for (var i = group.Length - 1; i >= 0; i--)
                digits = digits * Base + (group[i] >> Bits);
            // Collect the bits of several numbers, to write them all in one step.
            var (packed, all, length) = ((ulong)packings[digits], 0ul, 0);
            for (var i = 0; i < shared.Length; i++)
            {
                if (i < group.Length)
                    all |= (ulong)(group[i] & (1 << Bits) - 1) << length;
                all |= (packed & (1ul << shared[i]) - 1) << length + Bits;
                packed >>= shared[i];
                length += Bits + shared[i];
            }
            bits.Write(at, length, all);
            at += length;
        }
    }

    void Read(AstcBlockBits bits, int at, Span<byte> into, byte[] digits, ReadOnlySpan<int> shared)
    {
        Span<int> plain = stackalloc int[5];
        for (var first = 0; first < into.Length; first += shared.Length)
        {
            var (packed, known) = (0, 0);
            for (var i = 0; i < shared.Length; i++)
            {
                plain[i] = bits.Read(at, Bits);
                packed |= bits.Read(at + Bits, shared[i]) << known;
                at += Bits + shared[i];
                known += shared[i];
            }
            for (var i = 0; i < shared.Length && first + i < into.Length; i++)
                into[first + i] = (byte)(digits[packed * shared.Length + i] << Bits | plain[i]);
        }
    }

    // Creates the table for encoding from the table for decoding.
    static byte[] InvertDigitTable(byte[] table, int length, int @base)
    {
        var inverted = new byte[(int)Math.Pow(@base, length)];
        for (var packed = 0; packed < table.Length / length; packed++)
        {
            var digits = 0;
            for (var i = length - 1; i >= 0; i--)
                digits = digits * @base + table[packed * length + i];
            inverted[digits] = (byte)packed;
        }
        return inverted;
    }

    static byte[] CreateBase3DigitTable()
    {
        var table = new byte[256 * 5];
        for (var t = 0; t < 256; t++)
        {
            int c, t0, t1, t2, t3, t4;
            if ((t >> 2 & 7) == 7)
                (c, t3, t4) = (t >> 3 & 0x1C | t & 3, 2, 2);
            else
                (c, t3, t4) = (t >> 5 & 3) == 3 ? (t & 31, t >> 7, 2) : (t & 31, t >> 5 & 3, t >> 7);
            if ((c & 3) == 3)
                (t0, t1, t2) = (Low(c >> 2), c >> 4, 2);
            else if ((c >> 2 & 3) == 3)
                (t0, t1, t2) = (c & 3, 2, 2);
            else
                (t0, t1, t2) = (Low(c), c >> 2 & 3, c >> 4);
            Put(table, t, t0, t1, t2, t3, t4);
        }
        return table;

        // Decodes two bits to a digit from 0 to 2. If the higher bit is set, the lower one is ignored.
        static int Low(int pair) => (pair & 2) != 0 ? 2 : pair & 1;
    }

    static byte[] CreateBase5DigitTable()
    {
        var table = new byte[128 * 3];
        for (var q = 0; q < 128; q++)
        {
            if ((q >> 1 & 3) == 3 && q >> 5 == 0)
            {
                Put(table, q, 4, 4, (q & 1) != 0 ? 4 : q >> 3 & 3);
                continue;
            }
            var (c, last) = (q >> 1 & 3) == 3 ? (q & 0x18 | (~q >> 5 & 3) << 1 | q & 1, 4) : (q & 31, q >> 5);
            if ((c & 7) == 5)
                Put(table, q, c >> 3, 4, last);
            else
                Put(table, q, c & 7, c >> 3, last);
        }
        return table;
    }

    static void Put(byte[] table, int packed, params ReadOnlySpan<int> digits)
    {
        for (var i = 0; i < digits.Length; i++)
            table[packed * digits.Length + i] = (byte)digits[i];
    }
}
