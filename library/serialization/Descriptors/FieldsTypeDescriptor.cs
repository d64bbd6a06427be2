/*
 * Serializes classes and structs field by field, in binary form and as JSON. The base class walks
 * the FieldTable, and the two sealed descriptors decide what surrounds the fields. Class objects
 * have ids in context.refKeeper, so an object that occurs repeatedly is read back as one instance,
 * while structs are written by value without an id. A class object must be registered before the
 * fields that can refer to it are read, otherwise circular references couldn't be resolved. Both
 * readers match fields by name, so their order in the data doesn't matter.
 */
namespace Casolet.Serialization;

/// <summary>Writes and reads objects field by field. Each field is written with its name.</summary>
abstract class HaveFieldsTypeBaseDescriptor<T> : BinaryTypeDescriptor<T>
{
    FieldTable<T>? table;

    // Created on first use, because a type can have fields of its own type, which would cause an endless recursion.
    FieldTable<T> Table => table ??= FieldTable<T>.Instance;

    protected void WriteFields(T value, SerializeContext context)
    {
        var writer = context.bw;
        foreach (var field in Table.FieldsInOrder)
        {
            writer.Write(field.Name);
            // The size of the value is known only after it has been written, so its place is
            // reserved here and filled in afterwards. ReadFields needs it to step over fields that
            // it can't find.
            var start = writer.ReserveLength();
            field.Write(value, context);
            writer.FillLength(start);
        }
        // ReadFields stops at this marker, so it is also written if the type has no fields.
        writer.Write(BinaryFormatMarkers.OBJ_END);
    }

    /// <summary>Reads the fields by name. Unknown fields are skipped. Missing fields keep their initial values.</summary>
    protected void ReadFields(ref T made, SerializeContext context)
    {
        var reader = context.br;
        while (reader.Position < reader.Length - 1 && !reader.Take(BinaryFormatMarkers.OBJ_END))
        {
            var field = Table.Find(reader.ReadString());
            var length = reader.ReadInt32();
            // A length of 0 means that no value follows. Calling field.Read would then consume
            // bytes of the next field.
            if (length == 0 || field == null)
                reader.Skip(length);
            else
                field.Read(ref made, context);
        }
    }

    /// <summary>
    /// The caller must already have written the opening brace. With the fields a and b, this
    /// appends "a":1,"b":2} including the closing brace.
    /// </summary>
    protected void WriteFieldsAsJson(T value, SerializeContext context)
    {
        var text = context.tw;
        var fields = Table.FieldsInOrder;
        for (var i = 0; i < fields.Length; i++)
        {
            text.Append(i == 0 ? "\"" : ",\"");
            text.Append(fields[i].Name);
            text.Append("\":");
            fields[i].WriteJson(value, context);
        }
        text.Append("}");
    }

    protected T ReadFieldsFromJson(SerializeContext context)
    {
        var parser = context.tr;
        parser.Expect('{');
        var made = New();
        while (true)
        {
            parser.SkipWhitespace();
            // Checked before each name, so a comma before the brace is accepted. A class without
            // fields is written that way, for example as {"$ref":1,}.
            if (parser.SkipChar('}'))
                return made;
            var name = parser.ReadString();
            parser.Expect(':');
            // The object is registered as soon as its id is read, so "$ref" must precede the
            // fields that refer back to it.
            if (name == "$ref")
            {
                parser.SkipWhitespace();
                context.refKeeper.RegisterObj(int.Parse(parser.ReadToNumberEnd()), made!);
            }
            else if (Table.Find(name) is { } field)
                field.ReadJson(ref made, context);
            else
                parser.SkipMissingObject();
            if (!parser.SkipChar(','))
            {
                parser.Expect('}');
                return made;
            }
        }
    }

    /// <summary>Throws an exception if the data ends where an object should begin.</summary>
    protected static void ThrowIfAtEnd(SerializeContext context)
    {
        if (context.br.Position >= context.br.Length)
            throw new EndOfStreamException($"Expected {typeof(T).Name}, but the data has ended");
    }

    /// <summary>
    /// Runs the parameterless constructor, which gives fields that are missing in the data their
    /// initial values. A class without a public one causes a MissingMethodException.
    /// </summary>
    protected static T New() => Activator.CreateInstance<T>();
}

sealed class ClassTypeDescriptor<T> : HaveFieldsTypeBaseDescriptor<T?> where T : class
{
    public override void Write(T? value, SerializeContext context)
    {
        if (!WriteObjectHeader(value, context))
            WriteFields(value, context);
    }

    public override T? Read(SerializeContext context)
    {
        ThrowIfAtEnd(context);
        // True means that no fields follow. The result is then known, which can be null.
        if (ReadObjectHeader(context, out var id, out var known))
            return (T?)known;
        var made = New();
        // Register the object before reading its fields, because they can refer to it.
        context.refKeeper.RegisterObj(id, made!);
        ReadFields(ref made, context);
        return made;
    }

    /// <summary>
    /// The first occurrence is written in full, for example as {"$ref":3,"a":1}, and later ones
    /// only as $3.
    /// </summary>
    public override void WriteJson(T? value, SerializeContext context)
    {
        if (value == null)
            context.tw.Append("null");
        else if (context.refKeeper.TryGetRef(value, context.options, out var id))
            context.tw.Append($"${id}");
        else
        {
            context.tw.Append($"{{\"$ref\":{id},");
            WriteFieldsAsJson(value, context);
        }
    }

    public override T? ReadJson(SerializeContext context)
    {
        if (context.tr.CheckIsNull())
            return null;
        // If no object is registered for the id, reading continues after the number, where
        // ReadFieldsFromJson expects an opening brace.
        if (context.tr.SkipChar('$') && context.refKeeper.TryGetObj(int.Parse(context.tr.ReadToNumberEnd())) is { } known)
            return (T)known;
        return ReadFieldsFromJson(context);
    }
}

sealed class StructTypeDescriptor<T> : HaveFieldsTypeBaseDescriptor<T>
{
    public override void Write(T value, SerializeContext context) => WriteFields(value, context);

    public override T Read(SerializeContext context)
    {
        ThrowIfAtEnd(context);
        // If the end marker follows at once, the result is the default value and the constructor
        // isn't run.
        if (context.br.Take(BinaryFormatMarkers.OBJ_END))
            return default!;
        var made = New();
        // Passed by reference, because otherwise the fields would be set on a copy of the struct.
        ReadFields(ref made, context);
        return made;
    }

    public override void WriteJson(T value, SerializeContext context)
    {
        context.tw.Append("{");
        WriteFieldsAsJson(value, context);
    }

    public override T ReadJson(SerializeContext context) => ReadFieldsFromJson(context);
}
