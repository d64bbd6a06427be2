namespace Casolet.Serialization;

/// <summary>Writes and reads the values of one type, as binary data and as JSON. There is one instance per type.</summary>
public abstract class BinaryTypeDescriptor<T>
{
    public abstract void Write(T value, SerializeContext context);

    public abstract T Read(SerializeContext context);

    public abstract void WriteJson(T value, SerializeContext context);

    public abstract T ReadJson(SerializeContext context);

    /// <summary>Returns false if the caller must write the object's content next.</summary>
    protected static bool WriteObjectHeader(object? value, SerializeContext context)
    {
        var writer = context.bw;
        if (value == null)
        {
            writer.Write(BinaryFormatMarkers.OBJ_END);
            return true;
        }
        var isRepeat = context.refKeeper.TryGetRef(value, context.options, out var id);
        if (context.options.disableSerializeRef)
            return false;
        writer.Write(isRepeat ? BinaryFormatMarkers.REF_FLAG : BinaryFormatMarkers.FER_FLAG);
        writer.Write(id);
        return isRepeat;
    }

    /// <summary>Returns true if no content follows, because the object is null or was already read.</summary>
    protected static bool ReadObjectHeader(SerializeContext context, out int id, out object? known)
    {
        var reader = context.br;
        (id, known) = (-1, null);
        if (reader.Take(BinaryFormatMarkers.OBJ_END))
            return true;
        if (reader.Take(BinaryFormatMarkers.REF_FLAG))
            return (known = context.refKeeper.TryGetObj(id = reader.ReadInt32())) != null;
        if (reader.Take(BinaryFormatMarkers.FER_FLAG))
            id = reader.ReadInt32();
        return false;
    }
}
