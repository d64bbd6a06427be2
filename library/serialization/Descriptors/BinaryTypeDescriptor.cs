namespace Casolet.Serialization;

/// <summary>Writes and reads the values of one type, in bytes and as text. There is one for each type, for the whole run.</summary>
public abstract class BinaryTypeDescriptor<T>
{
    public abstract void Write(T value, SerializeContext context);

    public abstract T Read(SerializeContext context);

    public abstract void WriteJson(T value, SerializeContext context);

    public abstract T ReadJson(SerializeContext context);

    /// <summary>Writes nothing or a reference; true when that is all there is to write.</summary>
    protected static bool WriteHead(object? value, SerializeContext context)
    {
        var writer = context.bw;
        if (value == null)
        {
            writer.Write(BinaryMark.OBJ_END);
            return true;
        }
        var isRepeat = context.refKeeper.TryGetRef(value, context.options, out var id);
        if (context.options.disableSerializeRef)
            return false;
        writer.Write(isRepeat ? BinaryMark.REF_FLAG : BinaryMark.FER_FLAG);
        writer.Write(id);
        return isRepeat;
    }

    /// <summary>True when the object is known already or there is none; else it follows, under this number.</summary>
    protected static bool ReadHead(SerializeContext context, out int id, out object? known)
    {
        var reader = context.br;
        (id, known) = (-1, null);
        if (reader.Take(BinaryMark.OBJ_END))
            return true;
        if (reader.Take(BinaryMark.REF_FLAG))
            return (known = context.refKeeper.TryGetObj(id = reader.ReadInt32())) != null;
        if (reader.Take(BinaryMark.FER_FLAG))
            id = reader.ReadInt32();
        return false;
    }
}
