/*
 * Lets a type write and read its own bytes, and adds an object header only for classes, so that
 * null and repeated objects can be represented. JSON is left to the fallback descriptor of the
 * type.
 */
namespace Casolet.Serialization;

/// <summary>Writes and reads objects that implement their own binary format.</summary>
sealed class StreamDataTypeDescriptor<T> : BinaryTypeDescriptor<T?> where T : IBinaryStreamData, new()
{
    public override void Write(T? value, SerializeContext context)
    {
        // No length is written, so FromBytes must consume exactly what ToBytes wrote. Otherwise
        // the data after it would be read from the wrong position.
        if (typeof(T).IsValueType || !WriteObjectHeader(value, context))
            value!.ToBytes(context.bw);
    }

    public override T? Read(SerializeContext context)
    {
        var made = new T();
        if (!typeof(T).IsValueType)
        {
            if (ReadObjectHeader(context, out var id, out var known))
                return (T?)known;
            // Later references to this id are resolved to this instance.
            context.refKeeper.RegisterObj(id, made);
        }
        made.FromBytes(context.br);
        return made;
    }

    public override void WriteJson(T? value, SerializeContext context)
    {
        if (value == null)
            context.tw.Append("null");
        else
            TypeDescriptorCreator.GetFallback<T>().WriteJson(value, context);
    }

    /// <summary>
    /// For a struct, null in the JSON gives its default value.
    /// </summary>
    public override T? ReadJson(SerializeContext context) =>
        context.tr.CheckIsNull() ? default : TypeDescriptorCreator.GetFallback<T>().ReadJson(context);
}
