namespace Casolet.Serialization;

sealed class StringTypeDescriptor : BinaryTypeDescriptor<string?>
{
    public override void Write(string? value, SerializeContext context)
    {
        if (value == null)
            context.bw.Write(BinaryFormatMarkers.OBJ_END);
        else
            context.bw.Write(value);
    }

    public override string? Read(SerializeContext context) => context.br.Take(BinaryFormatMarkers.OBJ_END) ? null : context.br.ReadString();

    public override void WriteJson(string? value, SerializeContext context)
    {
        if (string.IsNullOrEmpty(value))
            context.tw.Append("null");
        else
            context.tw.AppendQuoted(value);
    }

    public override string? ReadJson(SerializeContext context) => context.tr.CheckIsNull() ? null : context.tr.ReadString();
}
