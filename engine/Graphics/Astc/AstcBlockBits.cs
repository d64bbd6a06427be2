using System.Buffers.Binary;

namespace Casolet.Engine;

/// <summary>The 128 bits of an ASTC block. Bit 0 is the lowest bit of the first byte.</summary>
readonly struct AstcBlockBits(ulong low, ulong high)
{
    public static AstcBlockBits From(ReadOnlySpan<byte> block) =>
        new(BinaryPrimitives.ReadUInt64LittleEndian(block), BinaryPrimitives.ReadUInt64LittleEndian(block[8..]));

    /// <summary>Reads up to 32 bits. Bits after the end of the block are 0.</summary>
    public int Read(int at, int count)
    {
        if (at >= 128)
            return 0;
        var from = at >= 64 ? high >> at - 64 : at == 0 ? low : low >> at | high << 64 - at;
        return (int)(from & (1ul << count) - 1);
    }

    public AstcBlockBits Until(int end) => end >= 128 ? this
        : end >= 64 ? new(low, high & (1ul << end - 64) - 1)
        : new(low & (1ul << end) - 1, 0);

    public AstcBlockBits Reversed() => new(Reverse(high), Reverse(low));

    static ulong Reverse(ulong bits)
    {
        bits = bits >> 1 & 0x5555_5555_5555_5555 | (bits & 0x5555_5555_5555_5555) << 1;
        bits = bits >> 2 & 0x3333_3333_3333_3333 | (bits & 0x3333_3333_3333_3333) << 2;
        bits = bits >> 4 & 0x0F0F_0F0F_0F0F_0F0F | (bits & 0x0F0F_0F0F_0F0F_0F0F) << 4;
        return BinaryPrimitives.ReverseEndianness(bits);
    }
}
