using System.Buffers.Binary;

namespace Casolet.Engine;

/// <summary>Writes the 128 bits of an ASTC block. Colors are written from its beginning, weights backwards from its end.</summary>
struct AstcBlockWriter
{
    ulong low, high;

    public void Write(int at, int count, ulong bits)
    {
        if (at >= 64)
        {
            high |= bits << at - 64;
            return;
        }
        low |= bits << at;
        if (at + count > 64)
            high |= bits >> 64 - at;
    }

    /// <summary>Writes the color weights backwards: their first bit becomes the last bit of the block.</summary>
    public void WriteFromEnd(AstcBlockWriter weights)
    {
        var reversed = new AstcBlockBits(weights.low, weights.high).Reversed();
        low |= (ulong)(uint)reversed.Read(0, 32) | (ulong)(uint)reversed.Read(32, 32) << 32;
        high |= (ulong)(uint)reversed.Read(64, 32) | (ulong)(uint)reversed.Read(96, 32) << 32;
    }

    public readonly void CopyTo(Span<byte> block)
    {
        BinaryPrimitives.WriteUInt64LittleEndian(block, low);
        BinaryPrimitives.WriteUInt64LittleEndian(block[8..], high);
    }
}
