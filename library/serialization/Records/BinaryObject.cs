namespace Casolet.Serialization;

/// <summary>The base of the generated codecs: holds a record and writes its fields, each with its number and length.</summary>
public abstract class BinaryObject<T> : IBinarySerializable where T : new()
{
    public T Value { get; set; } = new();

    public void ToBytes(BinaryWriter writer) => BufferWriter.Use(writer, this, static (codec, writer) => codec.WriteFields(writer));

    public byte[] ToBytes() => BufferWriter.ToBytes(this, static (codec, writer) => codec.WriteFields(writer));

    public void FromBytes(BinaryReader reader) => BufferReader.Use(reader, ReadFields);

    public void FromBytes(byte[] bytes) => BufferReader.FromBytes(bytes, ReadFields);

    protected abstract void WriteFields(BufferWriter writer);

    /// <summary>Reads into the record, which it returns.</summary>
    protected abstract T ReadFields(BufferReader reader);
}

public static class BinaryObject
{
    /// <summary>An object that reads itself from the bytes.</summary>
    public static T FromRawBytes<T>(byte[] bytes) where T : IBinarySerializable, new()
    {
        var value = new T();
        value.FromBytes(bytes);
        return value;
    }

    /// <summary>Steps over a field that a codec doesn't know.</summary>
    public static void SkipField(BinaryReader reader, int contentLength) => reader.BaseStream.Position += contentLength;
}
