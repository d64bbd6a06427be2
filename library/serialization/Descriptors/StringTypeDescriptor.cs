/*
 * Writes and reads strings, with a marker for null in binary data and the word null in JSON.
 */
namespace Casolet.Serialization;

sealed class StringTypeDescriptor : BinaryTypeDescriptor
{
    public override void Write(object? value, SerializeContext context)
    {
        if (value == null)
            context.bw.Write(BinaryFormatMarkers.OBJ_END);
        else
            context.bw.Write((string)value);
    }

    /// <summary>
    /// The marker must be tested first, because ReadString would take it for the start of a text.
    /// </summary>
    public override object? Read(SerializeContext context) => context.br.Take(BinaryFormatMarkers.OBJ_END) ? null : context.br.ReadString();

    /// <summary>
    /// Null and empty strings are both written as null, so an empty string is read back as null.
    /// The text "null" stays distinct, because it is quoted.
    /// </summary>
    public override void WriteJson(object? value, SerializeContext context)
    {
        if (value is string { Length: > 0 } text)
            context.tw.AppendQuoted(text);
        else
            context.tw.Append("null");
    }

    public override object? ReadJson(SerializeContext context) => context.tr.CheckIsNull() ? null : context.tr.ReadString();
}
