using System.Runtime.InteropServices;

namespace Casolet.Serialization;

/// <summary>Reads binary data from a byte array and can look ahead.</summary>
public sealed class BufferReader(byte[]? bytes) : BinaryReader(new MemoryStream(bytes ?? []))
{
    public int Position { get => (int)BaseStream.Position; set => BaseStream.Position = value; }

    public int Length { get; } = bytes?.Length ?? 0;

    /// <summary>Nesting depth of the current record: the number of records that contain it.</summary>
    public int Depth { get; set; }

    ReadOnlySpan<byte> Rest => bytes.AsSpan(Math.Min(Position, Length));

    /// <summary>Reads a value from any binary reader. If that isn't a BufferReader, copies its remaining data to one first.</summary>
    public static T Use<T>(BinaryReader reader, Func<BufferReader, T> read)
    {
        if (reader is BufferReader buffer)
            return read(buffer);
        var stream = reader.BaseStream;
        var start = stream.Position;
        var own = new BufferReader(reader.ReadBytes((int)(stream.Length - start)));
        var value = read(own);
        stream.Position = start + own.Position;
        return value;
    }

    public static T FromBytes<T>(byte[]? bytes, Func<BufferReader, T> read) => read(new BufferReader(bytes));

    /// <summary>Whether the next four bytes are the given mark. Doesn't change the position.</summary>
    public bool Comes(uint mark) => MemoryMarshal.TryRead<uint>(Rest, out var next) && next == mark;

    /// <summary>If the next four bytes are the given mark, skips them and returns true.</summary>
    public bool Take(uint mark)
    {
        if (!Comes(mark))
            return false;
        Position += 4;
        return true;
    }

    public void Skip(int count)
    {
        if ((uint)count > (uint)Rest.Length)
            throw new EndOfStreamException($"{count} bytes were expected at position {Position}, but the data ends at {Length}");
        Position += count;
    }

    public T ReadValue<T>() where T : unmanaged
    {
        var value = default(T);
        BaseStream.ReadExactly(MemoryMarshal.AsBytes(new Span<T>(ref value)));
        return value;
    }
}
