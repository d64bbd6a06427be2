namespace Casolet.Engine;

/// <summary>
/// Decoder for one ASTC block of compressed texels. The block contains a pair of colors, and a grid of weights that mix them for each texel. It can
/// have up to four partitions, each with its own pair of colors, and one channel can have its own weights.
/// </summary>
readonly ref struct AstcBlock(ReadOnlySpan<byte> bytes)
{
    public const int Bytes = 16;

    const int MaxWeights = 64;
    const int MaxColorValues = 18;

    /// <summary>The color for parts of a texture that can't be decoded.</summary>
    public static readonly Color32 Error = new(255, 0, 255);

    readonly AstcBlockBits bits = AstcBlockBits.From(bytes);

    public void Unpack(Span<Color32> texels, int side)
    {
        if (bits.Read(0, 9) == 0x1FC)
            texels.Fill(ReadSolidColor());
        else if (!TryUnpack(texels, side))
            texels.Fill(Error);
    }

    // Reads the color of a block in which all pixels are equal.
    Color32 ReadSolidColor()
    {
        var area = (Left: bits.Read(12, 13), Right: bits.Read(25, 13), Bottom: bits.Read(38, 13), Top: bits.Read(51, 13));
        var isHigh = bits.Read(9, 1) == 1;
        var isWhole = area is (0x1FFF, 0x1FFF, 0x1FFF, 0x1FFF);
        if (isHigh || !isWhole && (area.Left >= area.Right || area.Bottom >= area.Top))
            return Error;
        return new Color32((byte)bits.Read(72, 8), (byte)bits.Read(88, 8), (byte)bits.Read(104, 8), (byte)bits.Read(120, 8));
    }

    bool TryUnpack(Span<Color32> texels, int side)
    {
        if (!AstcWeightGrid.TryRead(bits.Read(0, 11), out var grid) || grid.Width > side || grid.Height > side)
            return false;
        var weightBits = grid.Range.GetBitCount(grid.Count);
        var partitions = bits.Read(11, 2) + 1;
        if (grid.Count > MaxWeights || weightBits is < 24 or > 96 || partitions == 4 && grid.HasTwoPlanes)
            return false;

        // The last bits of the block are the weights for mixing colors.
        Span<int> kinds = stackalloc int[4];
        var end = 128 - weightBits;
        var start = ReadColorFormats(kinds[..partitions], ref end);
        var ownChannel = -1;
        if (grid.HasTwoPlanes)
            ownChannel = bits.Read(end -= 2, 2);

        var count = 0;
        foreach (var kind in kinds[..partitions])
            count += AstcColorPair.GetValueCount(kind);
        if (count > MaxColorValues)
            return false;
        Span<byte> values = stackalloc byte[MaxColorValues];
        values = values[..count];
        if (!AstcColorQuantizer.TryRead(bits, start, end - start, values))
            return false;

        Span<AstcColorPair> pairs = stackalloc AstcColorPair[4];
        for (var i = 0; i < partitions; i++)
        {
            pairs[i] = AstcColorPair.Read(kinds[i], values);
            values = values[AstcColorPair.GetValueCount(kinds[i])..];
        }

        Span<byte> weights = stackalloc byte[MaxWeights];
        grid.Read(bits.Reversed(), weights[..grid.Count]);
        var partition = new AstcPartitionPattern(partitions, bits.Read(13, 10), side);
        for (var y = 0; y < side; y++)
            for (var x = 0; x < side; x++)
            {
                var weight = grid.At(weights, x, y, side, 0);
                var own = ownChannel < 0 ? weight : grid.At(weights, x, y, side, 1);
                texels[y * side + x] = pairs[partition.Of(x, y)].Mix(weight, own, ownChannel);
            }
        return true;
    }

    /// <summary>Reads the color format of each partition (group of texels) in the block. Returns the bit at which the colors begin.</summary>
    /// <param name="end">The bit at which the colors end. This method reduces it if formats are stored after the colors.</param>
    int ReadColorFormats(Span<int> formats, ref int end)
    {
        if (formats.Length == 1)
        {
            formats[0] = bits.Read(13, 4);
            return 17;
        }
        var head = bits.Read(23, 6);
        if ((head & 3) == 0)
        {
            formats.Fill(head >> 2);
            return 29;
        }
        var more = formats.Length * 3 - 4;
        end -= more;
        head |= bits.Read(end, more) << 6;
        for (var i = 0; i < formats.Length; i++)
            formats[i] = ((head & 3) - 1 + (head >> 2 + i & 1)) << 2 | head >> 2 + formats.Length + i * 2 & 3;
        return 29;
    }
}
