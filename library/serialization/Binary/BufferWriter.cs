using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Casolet.Serialization;

/// <summary>A binary writer that writes to memory, so that lengths can be filled in later.</summary>
public sealed class BufferWriter() : BinaryWriter(new MemoryStream(4096))
{
    MemoryStream Memory => (MemoryStream)OutStream;

    /// <summary>Writes a value to any binary writer. If that isn't a BufferWriter, the value is written to a temporary one first.</summary>
    public static void Use<T>(BinaryWriter writer, T value, Action<T, BufferWriter> write)
    {
        if (writer is BufferWriter buffer)
            write(value, buffer);
        else
            writer.Write(ToBytes(value, write));
    }

    public static byte[] ToBytes<T>(T value, Action<T, BufferWriter> write)
    {
        var writer = new BufferWriter();
        write(value, writer);
        return writer.Memory.ToArray();
    }

    /// <summary>Reserves space for the length of the data that follows. Pass the returned position to <see cref="FillLength"/> later.</summary>
    public int ReserveLength()
    {
        Write(0);
        return (int)Memory.Position;
    }

    public void FillLength(int start) =>
        BinaryPrimitives.WriteInt32LittleEndian(Memory.GetBuffer().AsSpan(start - sizeof(int)), (int)Memory.Position - start);

    /// <summary>Writes the value's bytes as they are in memory.</summary>
    public void WriteValue<T>(T value) where T : unmanaged => Write(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));
}
