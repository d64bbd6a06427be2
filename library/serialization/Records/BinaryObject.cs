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
