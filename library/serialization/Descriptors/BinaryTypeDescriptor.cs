namespace Casolet.Serialization;

/// <summary>Writes and reads the values of one type, as binary data and as JSON. There is one instance per type.</summary>
public abstract class BinaryTypeDescriptor
{
    public abstract void Write(object? value, SerializeContext context);

    public abstract object? Read(SerializeContext context);

    public abstract void WriteJson(object? value, SerializeContext context);

    public abstract object? ReadJson(SerializeContext context);
}
