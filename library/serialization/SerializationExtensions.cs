namespace Casolet.Serialization;

/// <summary>Converts objects to binary data or JSON and back.</summary>
public static partial class SerializationExtensions
{
    public static void Serialize<T>(this T value, BinaryWriter writer, SerializeOptions options = default)
    {
        if (typeof(T) == typeof(object))
            throw new InvalidOperationException("[object] type serialization!");
        BufferWriter.Use(writer, value, (value, writer) =>
            TypeDescriptorCreator.Get(typeof(T)).Write(value, new SerializeContext { bw = writer, options = options }));
    }

    public static byte[] Serialize<T>(this T value, SerializeOptions options = default) =>
        BufferWriter.ToBytes(value, (value, writer) => Serialize(value, writer, options));

    /// <summary>Writes the value to the file and closes the stream.</summary>
    public static void Serialize<T>(this T value, FileStream stream, SerializeOptions options = default)
    {
        using (stream)
            stream.Write(Serialize(value, options));
    }

    public static void Serialize<T>(this T value, string filePath, SerializeOptions options = default) =>
        File.WriteAllBytes(filePath, Serialize(value, options));

    public static T? Deserialize<T>(this BinaryReader reader)
    {
        if (typeof(T) == typeof(object))
            throw new InvalidOperationException("[object] type deserialization!");
        return BufferReader.Use<T?>(reader, static reader => (T?)TypeDescriptorCreator.Get(typeof(T)).Read(new SerializeContext { br = reader }));
    }

    public static T? Deserialize<T>(this byte[] bytes) => BufferReader.FromBytes(bytes, static reader => Deserialize<T>(reader));

    /// <summary>Reads a value from the file and closes the stream.</summary>
    public static T? Deserialize<T>(this FileStream stream)
    {
        using var reader = new BinaryReader(stream);
        return Deserialize<T>(reader);
    }

    public static T? Deserialize<T>(string filePath) => Deserialize<T>(File.ReadAllBytes(filePath));

    /// <summary>Writes a record with its generated codec.</summary>
    public static void SerializeFastGeneric<T>(this T value, BinaryWriter writer) where T : new() =>
        BufferWriter.Use(writer, value, WrapperTypeResolver.Write);

    public static byte[] SerializeFastGeneric<T>(this T value) where T : new() => BufferWriter.ToBytes(value, WrapperTypeResolver.Write);

    public static T DeserializeFastGeneric<T>(this BinaryReader reader) where T : new() => BufferReader.Use(reader, WrapperTypeResolver.Read<T>);

    public static T DeserializeFastGeneric<T>(this byte[] bytes) where T : new() => BufferReader.FromBytes(bytes, WrapperTypeResolver.Read<T>);

    public static string ToJson<T>(this T value, SerializeOptions options = default)
    {
        if (value == null)
            return "";
        var text = new JsonStringBuilder();
        TypeDescriptorCreator.Get(typeof(T)).WriteJson(value, new SerializeContext { tw = text, options = options });
        return text.ToString();
    }

    public static T? FromJson<T>(this string? json) =>
        string.IsNullOrEmpty(json) ? default : (T?)TypeDescriptorCreator.Get(typeof(T)).ReadJson(new SerializeContext { tr = new JsonParser(json) });

    /// <summary>Writes a number, boolean or enum. Only its value is written, not its type.</summary>
    public static void Write<T>(this BinaryWriter writer, T value) where T : struct => BinaryExtensions.Write(writer, value);

    /// <summary>Writes a value whose type is only known at run time.</summary>
    public static void WriteObject(this BinaryWriter writer, object value) => BinaryExtensions.Write(writer, value);

    public static T Read<T>(this BinaryReader reader) where T : struct => (T)BinaryExtensions.Read(reader, typeof(T));
}
