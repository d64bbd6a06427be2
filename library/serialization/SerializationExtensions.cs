namespace Casolet.Serialization;

/// <summary>Turns objects into bytes or text and back.</summary>
public static class SerializationExtensions
{
    public static void Serialize<T>(this T value, BinaryWriter writer, SerializeOptions options = default)
    {
        if (typeof(T) == typeof(object))
            throw new InvalidOperationException("[object] type serialization!");
        if (writer is BufferWriter buffer)
        {
            Write(value, buffer, options);
            return;
        }
        var own = BufferWriter.Rent();
        Write(value, own, options);
        writer.Write(own.Written);
        own.Return();
    }

    public static byte[] Serialize<T>(this T value, SerializeOptions options = default)
    {
        var writer = BufferWriter.Rent();
        Serialize(value, writer, options);
        var bytes = writer.Written.ToArray();
        writer.Return();
        return bytes;
    }

    /// <summary>Closes the stream.</summary>
    public static void Serialize<T>(this T value, FileStream stream, SerializeOptions options = default)
    {
        using (stream)
            stream.Write(Serialize(value, options));
    }

    public static void Serialize<T>(this T value, string filePath, SerializeOptions options = default) => File.WriteAllBytes(filePath, Serialize(value, options));

    public static T? Deserialize<T>(this BinaryReader reader)
    {
        if (typeof(T) == typeof(object))
            throw new InvalidOperationException("[object] type deserialization!");
        if (reader is BufferReader buffer)
            return Read<T>(buffer);
        // What follows the value belongs to the caller.
        var stream = reader.BaseStream;
        var start = stream.Position;
        var rest = new byte[stream.Length - start];
        stream.ReadExactly(rest);
        var own = BufferReader.Rent(rest);
        var value = Read<T>(own);
        stream.Position = start + own.Position;
        own.Return();
        return value;
    }

    public static T? Deserialize<T>(this byte[] bytes)
    {
        var reader = BufferReader.Rent(bytes);
        var value = Deserialize<T>(reader);
        reader.Return();
        return value;
    }

    /// <summary>Closes the stream.</summary>
    public static T? Deserialize<T>(this FileStream stream)
    {
        using var reader = new BinaryReader(stream);
        return Deserialize<T>(reader);
    }

    public static T? DeserializeFile<T>(string filePath) => Deserialize<T>(File.ReadAllBytes(filePath));

    /// <summary>Through the record's generated codec.</summary>
    public static void SerializeFastGeneric<T>(this T value, BinaryWriter writer) where T : new() => WrapperTypeResolver.Write(value, writer);

    public static byte[] SerializeFastGeneric<T>(this T value) where T : new()
    {
        var writer = BufferWriter.Rent();
        WrapperTypeResolver.Write(value, writer);
        var bytes = writer.Written.ToArray();
        writer.Return();
        return bytes;
    }

    public static T DeserializeFastGeneric<T>(this BinaryReader reader) where T : new() => WrapperTypeResolver.Read<T>(reader);

    public static T DeserializeFastGeneric<T>(this byte[] bytes) where T : new()
    {
        var reader = BufferReader.Rent(bytes);
        var value = WrapperTypeResolver.Read<T>(reader);
        reader.Return();
        return value;
    }

    public static string ToJson<T>(this T value, SerializeOptions options = default)
    {
        if (value == null)
            return "";
        var text = new JsonText();
        var context = SerializeContext.Rent(text, options);
        TypeDescriptorCreator.Get<T>().WriteJson(value, context);
        context.Return();
        return text.ToString();
    }

    public static T? FromJson<T>(this string? json)
    {
        if (string.IsNullOrEmpty(json))
            return default;
        var context = SerializeContext.Rent(new JsonParser(json));
        var value = TypeDescriptorCreator.Get<T>().ReadJson(context);
        context.Return();
        return value;
    }

    /// <summary>A single number, without any frame.</summary>
    public static void Write<T>(this BinaryWriter writer, T value) where T : struct => SimpleTypeDescriptor<T>.Write(value, writer);

    public static T Read<T>(this BinaryReader reader) where T : struct => SimpleTypeDescriptor<T>.Read(reader);

    static void Write<T>(T value, BufferWriter writer, SerializeOptions options)
    {
        var context = SerializeContext.Rent(writer, options);
        TypeDescriptorCreator.Get<T>().Write(value, context);
        context.Return();
    }

    static T Read<T>(BufferReader reader)
    {
        var context = SerializeContext.Rent(reader);
        var value = TypeDescriptorCreator.Get<T>().Read(context);
        context.Return();
        return value;
    }
}
