namespace Casolet.Platform;

/// <summary>Writes and reads values of basic types. The name of the type is stored before each value.</summary>
public static class SimpleSerialize
{
    public static void WriteObject(BinaryWriter writer, object value)
    {
        switch (value)
        {
            case bool v: writer.Write("bool"); writer.Write(v); break;
            case byte v: writer.Write("byte"); writer.Write(v); break;
            case byte[] v: writer.Write("byte[]"); writer.Write(v.Length); writer.Write(v); break;
            case char v: writer.Write("char"); writer.Write(v); break;
            case char[] v: writer.Write("char[]"); writer.Write(v.Length); writer.Write(v); break;
            case decimal v: writer.Write("decimal"); writer.Write(v); break;
            case double v: writer.Write("double"); writer.Write(v); break;
            case float v: writer.Write("float"); writer.Write(v); break;
            case int v: writer.Write("int"); writer.Write(v); break;
            case long v: writer.Write("long"); writer.Write(v); break;
            case sbyte v: writer.Write("sbyte"); writer.Write(v); break;
            case short v: writer.Write("short"); writer.Write(v); break;
            case string v: writer.Write("string"); writer.Write(v); break;
            case uint v: writer.Write("uint"); writer.Write(v); break;
            case ulong v: writer.Write("ulong"); writer.Write(v); break;
            case ushort v: writer.Write("ushort"); writer.Write(v); break;
            default: throw new ArgumentException($"Cannot use BinaryWriter with {value.GetType().Name} object");
        }
    }

    /// <summary>Reads the name of a type and a value of that type. Returns null if the type is unknown.</summary>
    public static object? ReadObject(BinaryReader reader) => reader.ReadString() switch
    {
        "bool" => reader.ReadBoolean(),
        "byte" => reader.ReadByte(),
        "byte[]" => Whole(reader.ReadInt32(), reader.ReadBytes),
        "char" => reader.ReadChar(),
        "char[]" => Whole(reader.ReadInt32(), reader.ReadChars),
        "decimal" => reader.ReadDecimal(),
        "double" => reader.ReadDouble(),
        "float" => reader.ReadSingle(),
        "int" => reader.ReadInt32(),
        "long" => reader.ReadInt64(),
        "sbyte" => reader.ReadSByte(),
        "short" => reader.ReadInt16(),
        "string" => reader.ReadString(),
        "uint" => reader.ReadUInt32(),
        "ulong" => reader.ReadUInt64(),
        "ushort" => reader.ReadUInt16(),
        _ => null,
    };

    // Reads an array. Throws if the data ends early, where BinaryReader would return a shorter array.
    static T[] Whole<T>(int count, Func<int, T[]> read) =>
        read(count) is var values && values.Length == count ? values : throw new EndOfStreamException($"{values.Length} of {count} values found");
}
