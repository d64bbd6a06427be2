namespace Casolet.Serialization;

/// <summary>Writes and reads classes and structs field by field. Each field is written with its name.</summary>
class ClassTypeDescriptor(Type type) : ObjectTypeDescriptor(type)
{
    readonly FieldTable fields = new(type);

    protected override void WriteContent(object value, SerializeContext context)
    {
        var writer = context.bw;
        context.EnterObject();
        foreach (var field in fields.InOrder)
        {
            writer.Write(field.Name);
            var start = writer.ReserveLength();
            field.Descriptor.Write(field.Get(value), context);
            writer.FillLength(start);
        }
        context.LeaveObject();
        writer.Write(BinaryFormatMarkers.OBJ_END);
    }

    /// <summary>Reads the fields by name. Unknown fields are skipped. Missing fields keep their initial values.</summary>
    protected override void ReadContent(object made, SerializeContext context)
    {
        var reader = context.br;
        context.EnterObject();
        while (reader.Position < reader.Length - 1 && !reader.Take(BinaryFormatMarkers.OBJ_END))
        {
            var field = fields.Find(reader.ReadString());
            var length = reader.ReadInt32();
            if (length == 0 || field == null)
                reader.Skip(length);
            else
                field.Set(made, field.Descriptor.Read(context));
        }
        context.LeaveObject();
    }

    protected override void WriteContentAsJson(object value, SerializeContext context)
    {
        var text = context.tw;
        if (Type.IsValueType)
            text.Append("{");
        else if (context.refKeeper.TryGetRef(value, context.options, out var id))
        {
            text.Append($"${id}");
            return;
        }
        else
            text.Append($"{{\"$ref\":{id},");
        context.EnterObject();
        var separator = "\"";
        foreach (var field in fields.InOrder)
        {
            text.Append($"{separator}{field.Name}\":");
            field.Descriptor.WriteJson(field.Get(value), context);
            separator = ",\"";
        }
        context.LeaveObject();
        text.Append("}");
    }

    protected override object ReadContentFromJson(SerializeContext context)
    {
        var parser = context.tr;
        if (parser.SkipChar('$') && context.refKeeper.TryGetObj(int.Parse(parser.ReadToNumberEnd())) is { } known)
            return known;
        var made = Create(context);
        context.EnterObject();
        parser.ReadSequence('{', '}', () =>
        {
            var name = parser.ReadString();
            parser.Expect(':');
            if (name == "$ref")
                context.refKeeper.RegisterObj(int.Parse(parser.ReadToNumberEnd()), made);
            else if (fields.Find(name) is { } field)
                field.Set(made, field.Descriptor.ReadJson(context));
            else
                parser.SkipMissingObject();
        });
        context.LeaveObject();
        return made;
    }
}

/// <summary>Writes and reads objects that implement their own binary format. Their JSON contains their fields.</summary>
sealed class StreamDataTypeDescriptor(Type type) : ClassTypeDescriptor(type)
{
    protected override void WriteContent(object value, SerializeContext context) => ((IBinaryStreamData)value).ToBytes(context.bw);

    protected override void ReadContent(object made, SerializeContext context) => ((IBinaryStreamData)made).FromBytes(context.br);

    // An object of a derived class is written with all its fields.
    protected override void WriteContentAsJson(object value, SerializeContext context)
    {
        if (value.GetType() == Type)
            base.WriteContentAsJson(value, context);
        else
            TypeDescriptorCreator.Get(value.GetType()).WriteJson(value, context);
    }
}
