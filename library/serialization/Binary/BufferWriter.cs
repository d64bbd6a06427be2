using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Casolet.Serialization;

/// <summary>A binary writer that writes to an array instead of a stream. Lengths can be filled in later. Instances are pooled.</summary>
public sealed class BufferWriter : BinaryWriter
{
    static readonly ConcurrentBag<BufferWriter> pool = [];

    byte[] buffer = new byte[4096];

    BufferWriter() : base(Stream.Null) { }

    public int Length { get; private set; }

    public ReadOnlySpan<byte> Written => buffer.AsSpan(0, Length);

    public static BufferWriter Rent() => pool.TryTake(out var writer) ? writer : new BufferWriter();

    /// <summary>Writes a value to any binary writer. If that isn't a BufferWriter, the value is written to a temporary one first.</summary>
    public static void Use<T>(BinaryWriter writer, T value, Action<T, BufferWriter> write)
    {
        if (writer is BufferWriter buffer)
        {
            write(value, buffer);
            return;
        }
        var own = Rent();
        write(value, own);
        writer.Write(own.Written);
        own.Return();
    }

    public static byte[] ToBytes<T>(T value, Action<T, BufferWriter> write)
    {
        var writer = Rent();
        write(value, writer);
        var bytes = writer.Written.ToArray();
        writer.Return();
        return bytes;
    }

    public void Return()
    {
        Length = 0;
        pool.Add(this);
    }

    /// <summary>Reserves space for the length of the data that follows. Pass the returned position to <see cref="FillLength"/> later.</summary>
    public int ReserveLength()
    {
        Take(4);
        return Length;
    }

    public void FillLength(int start) => BinaryPrimitives.WriteInt32LittleEndian(buffer.AsSpan(start - 4), Length - start);

    /// <summary>Reserves four bytes for the number of items that follow. Use <see cref="Fill"/> to write the number once it is known.</summary>
    public ItemCount ReserveCount()
    {
        Take(4);
        return new(Length - 4);
    }

    public void Fill(ItemCount count) => BinaryPrimitives.WriteInt32LittleEndian(buffer.AsSpan(count.Place), count.Number);

    public void WriteBytes(ReadOnlySpan<byte> bytes) => bytes.CopyTo(Take(bytes.Length));

    /// <summary>Writes the value's bytes as they are in memory.</summary>
    public void WriteValue<T>(T value) where T : unmanaged => Put(value);

    public override void Write(bool value) => Take(1)[0] = value ? (byte)1 : (byte)0;
    public override void Write(byte value) => Take(1)[0] = value;
    public override void Write(sbyte value) => Take(1)[0] = (byte)value;
    public override void Write(short value) => Put(value);
    public override void Write(ushort value) => Put(value);
    public override void Write(int value) => Put(value);
    public override void Write(uint value) => Put(value);
    public override void Write(long value) => Put(value);
    public override void Write(ulong value) => Put(value);
    public override void Write(float value) => Put(value);
    public override void Write(double value) => Put(value);
    public override void Write(byte[] buffer) => WriteBytes(buffer);
    public override void Write(byte[] buffer, int index, int count) => WriteBytes(buffer.AsSpan(index, count));
    public override void Write(ReadOnlySpan<byte> buffer) => WriteBytes(buffer);

    public override void Write(string value)
    {
        // Shortcut for short texts: 42 characters have at most 126 bytes in UTF-8, so their length is stored in a single byte.
        if (value.Length <= 42)
        {
            var room = Take(1 + value.Length * 3);
            var count = Encoding.UTF8.GetBytes(value, room[1..]);
            room[0] = (byte)count;
            Length -= value.Length * 3 - count;
            return;
        }
        var length = Encoding.UTF8.GetByteCount(value);
        Write7BitEncodedInt(length);
        Encoding.UTF8.GetBytes(value, Take(length));
    }

    public override void Flush() { }

    public override long Seek(int offset, SeekOrigin origin) => throw new NotSupportedException();

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void Put<T>(T value) where T : unmanaged => Unsafe.WriteUnaligned(ref MemoryMarshal.GetReference(Take(Unsafe.SizeOf<T>())), value);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    Span<byte> Take(int count)
    {
        var start = Length;
        if (start + count > buffer.Length)
            Grow(start + count);
        Length = start + count;
        return MemoryMarshal.CreateSpan(ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(buffer), start), count);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    void Grow(int needed) => Array.Resize(ref buffer, Math.Max(buffer.Length * 2, needed));

    public record struct ItemCount(int Place, int Number = 0);
}
