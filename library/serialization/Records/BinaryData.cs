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
