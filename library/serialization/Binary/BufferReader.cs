using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Casolet.Serialization;

/// <summary>Reads binary data from a byte array and can look ahead. Instances are pooled.</summary>
public sealed class BufferReader : BinaryReader
{
    static readonly ConcurrentBag<BufferReader> pool = [];

    byte[] bytes = [];
    ReaderStream? stream;

    BufferReader() : base(Stream.Null) { }

    public int Position { get; set; }

    public int Length => bytes.Length;

    /// <summary>Nesting depth of the current record: the number of records that contain it.</summary>
    public int Depth { get; set; }

    /// <summary>A stream that shares its position with this reader, so that codecs can skip fields by moving the stream.</summary>
    public override Stream BaseStream => stream ??= new ReaderStream(this);

    public static BufferReader Rent(byte[]? bytes)
    {
        var reader = pool.TryTake(out var kept) ? kept : new BufferReader();
        reader.bytes = bytes ?? [];
        reader.Position = 0;
        reader.Depth = 0;
        return reader;
    }

    /// <summary>Reads a value from any binary reader. If that isn't a BufferReader, copies its remaining data to one first.</summary>
    public static T Use<T>(BinaryReader reader, Func<BufferReader, T> read)
    {
        if (reader is BufferReader buffer)
            return read(buffer);
        var stream = reader.BaseStream;
        var start = stream.Position;
        var rest = new byte[stream.Length - start];
        stream.ReadExactly(rest);
        var own = Rent(rest);
        var value = read(own);
        stream.Position = start + own.Position;
        own.Return();
        return value;
    }

    public static T FromBytes<T>(byte[]? bytes, Func<BufferReader, T> read)
    {
        var reader = Rent(bytes);
        var value = read(reader);
        reader.Return();
        return value;
    }

    public void Return()
    {
        bytes = [];
        pool.Add(this);
    }

    /// <summary>Whether the next four bytes are the given mark. Doesn't change the position.</summary>
    public bool Comes(uint mark) => Position + 4 <= bytes.Length && Unsafe.ReadUnaligned<uint>(ref bytes[Position]) == mark;

    /// <summary>If the next four bytes are the given mark, skips them and returns true.</summary>
    public bool Take(uint mark)
    {
        if (!Comes(mark))
            return false;
        Position += 4;
        return true;
    }

    public bool StartsWith(ReadOnlySpan<byte> expected) => bytes.AsSpan(Position).StartsWith(expected);

    /// <summary>Reads the UTF-8 bytes of a string without creating the string.</summary>
    public ReadOnlySpan<byte> ReadTextBytes()
    {
        // Shortcut for the most common case: the length of texts with fewer than 128 bytes is stored in a single byte.
        if (Position < bytes.Length && bytes[Position] is var count and < 128)
        {
            Position++;
            return Next(count);
        }
        return Next(Read7BitEncodedInt());
    }

    public void Skip(int count) => Next(count);

    public void ReadInto(Span<byte> into) => Next(into.Length).CopyTo(into);

    public T ReadValue<T>() where T : unmanaged => Get<T>();

    public override bool ReadBoolean() => ReadByte() != 0;
    public override byte ReadByte() => Next(1)[0];
    public override sbyte ReadSByte() => (sbyte)Next(1)[0];
    public override short ReadInt16() => Get<short>();
    public override ushort ReadUInt16() => Get<ushort>();
    public override int ReadInt32() => Get<int>();
    public override uint ReadUInt32() => Get<uint>();
    public override long ReadInt64() => Get<long>();
    public override ulong ReadUInt64() => Get<ulong>();
    public override float ReadSingle() => Get<float>();
    public override double ReadDouble() => Get<double>();
    public override string ReadString() => Encoding.UTF8.GetString(ReadTextBytes());
    public override byte[] ReadBytes(int count) => Next(Math.Min(count, bytes.Length - Position)).ToArray();

    public override int Read(byte[] buffer, int index, int count) => Read(buffer.AsSpan(index, count));

    public override int Read(Span<byte> buffer)
    {
        var read = Next(Math.Min(buffer.Length, bytes.Length - Position));
        read.CopyTo(buffer);
        return read.Length;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    T Get<T>() where T : unmanaged => MemoryMarshal.Read<T>(Next(Unsafe.SizeOf<T>()));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    ReadOnlySpan<byte> Next(int count)
    {
        var start = Position;
        if ((uint)start > (uint)bytes.Length || (uint)count > (uint)(bytes.Length - start))
            throw new EndOfStreamException($"{count} bytes were expected at position {start}, but the data ends at {bytes.Length}");
        Position = start + count;
        return MemoryMarshal.CreateReadOnlySpan(ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(bytes), start), count);
    }

    /// <summary>A stream that shares its position with the reader.</summary>
    sealed class ReaderStream(BufferReader reader) : Stream
    {
        public override bool CanRead => true;
        public override bool CanSeek => true;
        public override bool CanWrite => false;
        public override long Length => reader.Length;
        public override long Position { get => reader.Position; set => reader.Position = checked((int)value); }
        public override int Read(byte[] buffer, int offset, int count) => reader.Read(buffer, offset, count);

        public override long Seek(long offset, SeekOrigin origin) => Position = origin switch
        {
            SeekOrigin.Begin => offset,
            SeekOrigin.Current => Position + offset,
            _ => Length + offset,
        };

        public override void Flush() { }
        public override void SetLength(long value) => throw new NotSupportedException();
        public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
    }
}
