namespace Casolet.Serialization;

/// <summary>An object that can be converted to a byte array and back.</summary>
public interface IBinaryData
{
    byte[] ToBytes();

    void FromBytes(byte[] bytes);
}

/// <summary>An object that writes itself to a stream and reads itself from it.</summary>
public interface IBinaryStreamData
{
    void ToBytes(BinaryWriter writer);

    void FromBytes(BinaryReader reader);
}

public interface IBinarySerializable : IBinaryData, IBinaryStreamData;

/// <summary>Base class of objects with their own binary format. By default, nothing is written or read.</summary>
public abstract class CustomBinaryObject : IBinaryStreamData
{
    public virtual void ToBytes(BinaryWriter writer) { }

    public virtual void FromBytes(BinaryReader reader) { }

    public void SkipField(BinaryReader reader, int length) { }
}
