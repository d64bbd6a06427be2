namespace Casolet.Serialization;

/// <summary>Base class of the generated classes that convert records to binary data and back.</summary>
public abstract class BinaryObject<T> : IBinarySerializable where T : new()
{
    public T Value { get; set; } = new();

    public void ToBytes(BinaryWriter writer) => BufferWriter.Use(writer, this, static (codec, writer) => codec.WriteFields(writer));

    public byte[] ToBytes() => BufferWriter.ToBytes(this, static (codec, writer) => codec.WriteFields(writer));

    public void FromBytes(BinaryReader reader) => BufferReader.Use(reader, ReadFields);

    public void FromBytes(byte[] bytes) => BufferReader.FromBytes(bytes, ReadFields);

    protected abstract void WriteFields(BufferWriter writer);

    /// <summary>Reads all fields of <see cref="Value"/> and returns it.</summary>
    protected abstract T ReadFields(BufferReader reader);
}

public static class BinaryObject
{
    public static T FromRawBytes<T>(byte[] bytes) where T : IBinarySerializable, new()
    {
        var value = new T();
        value.FromBytes(bytes);
        return value;
    }

    public static void SkipField(BinaryReader reader, int contentLength) => reader.BaseStream.Position += contentLength;
}
