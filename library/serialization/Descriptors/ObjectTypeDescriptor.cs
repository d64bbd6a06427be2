namespace Casolet.Serialization;

/// <summary>Base class for classes, structs and collections. Structs can't be null or repeated, so their content has no header.</summary>
abstract class ObjectTypeDescriptor(Type type) : BinaryTypeDescriptor
{
    protected Type Type { get; } = type;

    public sealed override void Write(object? value, SerializeContext context)
    {
        if (Type.IsValueType || !WriteHeader(value, context))
            WriteContent(value!, context);
    }

    public sealed override object? Read(SerializeContext context)
    {
        if (context.br.Position >= context.br.Length)
            throw new EndOfStreamException($"Expected {Type.Name}, but the data has ended");
        var id = -1;
        if (!Type.IsValueType && ReadHeader(context, out id, out var known))
            return known;
        var made = Create(context);
        // Register the object before reading its content, which can refer to it.
        context.refKeeper.RegisterObj(id, made);
        ReadContent(made, context);
        return made;
    }

    public sealed override void WriteJson(object? value, SerializeContext context)
    {
        if (value == null)
            context.tw.Append("null");
        else
            WriteContentAsJson(value, context);
    }

    public sealed override object? ReadJson(SerializeContext context) => context.tr.CheckIsNull() ? null : ReadContentFromJson(context);

    protected virtual object Create(SerializeContext context) => Activator.CreateInstance(Type)!;

    protected abstract void WriteContent(object value, SerializeContext context);

    protected abstract void ReadContent(object made, SerializeContext context);

    protected abstract void WriteContentAsJson(object value, SerializeContext context);

    protected abstract object ReadContentFromJson(SerializeContext context);

    // Returns false if the caller must write the object's content next.
    static bool WriteHeader(object? value, SerializeContext context)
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

    // Returns true if no content follows, because the object is null or was already read.
    static bool ReadHeader(SerializeContext context, out int id, out object? known)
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
