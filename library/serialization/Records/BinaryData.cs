namespace Casolet.Serialization;

/// <summary>An object as one block of bytes.</summary>
public interface IBinaryData
{
    byte[] ToBytes();

    void FromBytes(byte[] bytes);
}

/// <summary>An object that writes and reads itself in a stream.</summary>
public interface IBinaryStreamData
{
    void ToBytes(BinaryWriter writer);

    void FromBytes(BinaryReader reader);
}

public interface IBinarySerializable : IBinaryData, IBinaryStreamData;

/// <summary>A base for objects that write themselves by hand. By itself it writes and reads nothing.</summary>
public abstract class CustomBinaryObject : IBinaryStreamData
{
    public virtual void ToBytes(BinaryWriter writer) { }

    public virtual void FromBytes(BinaryReader reader) { }

    public void SkipField(BinaryReader reader, int length) { }
}
