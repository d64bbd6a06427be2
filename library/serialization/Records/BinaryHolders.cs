using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Casolet.Serialization;

/// <summary>Wraps a single value, so that it can be written to a stream.</summary>
public sealed class BinarySimple<T> : IBinaryStreamData
{
    public T? value;

    public void ToBytes(BinaryWriter writer) => value.Serialize(writer);

    public void FromBytes(BinaryReader reader) => value = reader.Deserialize<T>();

    public override string ToString() => $"{value}";
}

/// <summary>Wraps a list, so that it can be written to a stream. Items that implement <see cref="IBinaryStreamData"/> write themselves.</summary>
public sealed class BinaryList<T> : IBinaryStreamData
{
    static readonly bool itemsWriteThemselves = SerializationExtensions.IsBinaryStreamData(typeof(T));

    public List<T>? value;

    public void ToBytes(BinaryWriter writer)
    {
        writer.Write(value!.Count);
        foreach (var item in value)
            if (itemsWriteThemselves)
                ((IBinaryStreamData)item!).ToBytes(writer);
            else
                item.Serialize(writer);
    }

    /// <summary>Reads items and adds them to the existing list.</summary>
    public void FromBytes(BinaryReader reader)
    {
        value ??= [];
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            if (!itemsWriteThemselves)
            {
                value.Add(reader.Deserialize<T>()!);
                continue;
            }
            var item = (IBinaryStreamData)Activator.CreateInstance<T>()!;
            item.FromBytes(reader);
            value.Add((T)item);
        }
    }
}

/// <summary>Wraps an array and writes its bytes as they are in memory.</summary>
public sealed class BinaryNativeArray<T> : IBinaryStreamData where T : unmanaged
{
    public T[]? value;

    public void ToBytes(BinaryWriter writer)
    {
        ReadOnlySpan<byte> bytes = MemoryMarshal.AsBytes((value ?? throw new NullReferenceException("There is no array to write")).AsSpan());
        writer.Write(bytes.Length);
        writer.Write(bytes);
    }

    public void FromBytes(BinaryReader reader)
    {
        var count = reader.ReadInt32();
        if (count > reader.BaseStream.Length - 4)
            throw new InvalidDataException("BinaryNativeArray: count > br.BaseStream.Length - 4");
        var read = reader.ReadBytes(count);
        var made = new T[count / Unsafe.SizeOf<T>()];
        var into = MemoryMarshal.AsBytes(made.AsSpan());
        read.AsSpan(0, Math.Min(read.Length, into.Length)).CopyTo(into);
        value = made;
    }
}
