namespace Casolet.Serialization;

/// <summary>The base of the generated codecs: holds a record and writes its fields, each with its number and length.</summary>
public abstract class BinaryObject<T> : IBinarySerializable where T : new()
{
    public T Value { get; set; } = new();

    public virtual void ToBytes(BinaryWriter writer) { }

    public virtual void FromBytes(BinaryReader reader) { }

    public byte[] ToBytes()
    {
        var writer = BufferWriter.Rent();
        ToBytes(writer);
        var bytes = writer.Written.ToArray();
        writer.Return();
        return bytes;
    }

    public void FromBytes(byte[] bytes)
    {
        var reader = BufferReader.Rent(bytes);
        FromBytes(reader);
        reader.Return();
    }

    /// <summary>Goes past a field that this version doesn't know.</summary>
    protected static void SkipField(BinaryReader reader, int contentLength) => reader.BaseStream.Position += contentLength;
}
