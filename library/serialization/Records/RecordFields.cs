namespace Casolet.Serialization;

/// <summary>Methods with which the generated codecs write and read records, lists and dictionaries.</summary>
public static class RecordFields
{
    // Maximum number of nested records, so that corrupt data can't cause a stack overflow. Real data has far fewer.
    internal const int MaxDepth = 100;

    // Writes the start of a record. ReadRecord ignores the record's ID, so the ID is always 1.
    public static void BeginRecord(this BufferWriter writer)
    {
        writer.Write(BinaryFormatMarkers.FER_FLAG);
        writer.Write(1);
    }

    public static T ReadRecord<T>(this BufferReader reader, Func<BufferReader, T> read)
    {
        if (reader.Comes(BinaryFormatMarkers.OBJ_END))
            throw new InvalidDataException($"Expected {typeof(T).Name}, but found the end of an object");
        if (reader.Take(BinaryFormatMarkers.FER_FLAG) || reader.Take(BinaryFormatMarkers.REF_FLAG))
            reader.ReadInt32();
        if (reader.Depth++ > MaxDepth)
            throw new InvalidDataException($"{typeof(T).Name} is nested in more than {MaxDepth} records");
        var record = read(reader);
        reader.Depth--;
        return record;
    }

    /// <summary>Writes a list without its null items.</summary>
    public static void WriteList<T>(this BufferWriter writer, List<T> items, Action<T, BufferWriter> write)
    {
        var present = items.FindAll(static item => item is not null);
        writer.Write(present.Count);
        foreach (var item in present)
            write(item, writer);
    }

    public static List<T> ReadList<T>(this BufferReader reader, Func<BufferReader, T> read)
    {
        var count = reader.ReadItemCount();
        var items = new List<T>(count);
        for (var i = 0; i < count; i++)
            items.Add(read(reader));
        return items;
    }

    /// <summary>Writes a dictionary without the entries whose value is null.</summary>
    public static void WriteMap<K, V>(this BufferWriter writer, Dictionary<K, V> entries,
        Action<K, BufferWriter> writeKey, Action<V, BufferWriter> writeValue) where K : notnull
    {
        var present = entries.Where(static entry => entry.Value is not null).ToArray();
        writer.Write(present.Length);
        foreach (var (key, value) in present)
        {
            writeKey(key, writer);
            writeValue(value, writer);
        }
    }

    public static Dictionary<K, V> ReadMap<K, V>(this BufferReader reader,
        Func<BufferReader, K> readKey, Func<BufferReader, V> readValue) where K : notnull
    {
        var count = reader.ReadItemCount();
        var entries = new Dictionary<K, V>(count);
        for (var i = 0; i < count; i++)
        {
            var key = readKey(reader);
            entries[key] = readValue(reader);
        }
        return entries;
    }

    // Throws if there are fewer bytes left than items, so that a corrupt count can't allocate too much memory.
    static int ReadItemCount(this BufferReader reader)
    {
        var count = reader.ReadInt32();
        return (uint)count <= (uint)(reader.Length - reader.Position)
            ? count
            : throw new EndOfStreamException($"{count} items were expected, but only {reader.Length - reader.Position} bytes are left");
    }
}
