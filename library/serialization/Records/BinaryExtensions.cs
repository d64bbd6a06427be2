using System.Numerics;

namespace Casolet.Serialization;

/// <summary>Writes and reads vectors, colors, byte arrays and lists.</summary>
public static class BinaryExtensions
{
    /// <summary>Writes a value whose type is only known at run time. Doesn't write the type: the reader must know it.</summary>
    public static void Write(this BinaryWriter writer, object value)
    {
        switch (value)
        {
            case short number: writer.Write(number); break;
            case int number: writer.Write(number); break;
            case long number: writer.Write(number); break;
            case float number: writer.Write(number); break;
            case double number: writer.Write(number); break;
            case byte number: writer.Write(number); break;
            case bool yes: writer.Write(yes); break;
            case string text: writer.Write(text); break;
            case Enum choice: writer.Write(unchecked((int)Convert.ToInt64(choice))); break;
            default: throw new NotSupportedException($"Not supported type: {value.GetType().FullName}");
        }
    }

    public static object Read(this BinaryReader reader, Type type) => type.IsEnum
        ? Enum.ToObject(type, reader.ReadInt32())
        : Type.GetTypeCode(type) switch
        {
            TypeCode.Int16 => reader.ReadInt16(),
            TypeCode.Int32 => reader.ReadInt32(),
            TypeCode.Int64 => reader.ReadInt64(),
            TypeCode.Single => reader.ReadSingle(),
            TypeCode.Double => reader.ReadDouble(),
            TypeCode.Byte => reader.ReadByte(),
            TypeCode.Boolean => reader.ReadBoolean(),
            TypeCode.String => reader.ReadString(),
            _ => throw new NotSupportedException($"Not supported type: {type.Name}"),
        };

    public static void WriteTo(this Rect rect, BinaryWriter writer)
    {
        writer.Write(rect.X);
        writer.Write(rect.Y);
        writer.Write(rect.Width);
        writer.Write(rect.Height);
    }

    public static Rect ReadRect(this BinaryReader reader) =>
        new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    public static void WriteTo(this Vector2 vector, BinaryWriter writer)
    {
        writer.Write(vector.X);
        writer.Write(vector.Y);
    }

    public static Vector2 ReadVector2(this BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle());

    public static void WriteTo(this Vector4 vector, BinaryWriter writer)
    {
        writer.Write(vector.X);
        writer.Write(vector.Y);
        writer.Write(vector.Z);
        writer.Write(vector.W);
    }

    public static Vector4 ReadVector4(this BinaryReader reader) =>
        new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    public static void WriteTo(this Color color, BinaryWriter writer) => new Vector4(color.R, color.G, color.B, color.A).WriteTo(writer);

    public static Color ReadColor(this BinaryReader reader) =>
        new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    public static void WriteTo(this Color32 color, BinaryWriter writer)
    {
        writer.Write(color.R);
        writer.Write(color.G);
        writer.Write(color.B);
        writer.Write(color.A);
    }

    public static Color32 ReadColor32(this BinaryReader reader) => new(reader.ReadByte(), reader.ReadByte(), reader.ReadByte(), reader.ReadByte());

    /// <summary>Writes an array with its length. Null is written like an empty array, and both are read as null.</summary>
    public static void WriteTo(this byte[]? bytes, BinaryWriter writer)
    {
        writer.Write(bytes?.Length ?? 0);
        writer.Write(bytes ?? []);
    }

    public static byte[]? ReadBytes(this BinaryReader reader) => reader.ReadInt32() is var count and > 0 ? reader.ReadBytes(count) : null;

    public static void WriteTo<T>(this IReadOnlyCollection<T>? items, BinaryWriter writer) where T : IBinaryStreamData =>
        items.WriteTo(writer, static (item, writer) => item.ToBytes(writer));

    public static void WriteTo<T>(this IReadOnlyCollection<T>? items, BinaryWriter writer, Action<T, BinaryWriter>? action)
    {
        if (items == null || action == null)
        {
            writer.Write(0);
            return;
        }
        writer.Write(items.Count);
        foreach (var item in items)
            action(item, writer);
    }

    public static T[] ReadArray<T>(this BinaryReader reader) where T : IBinaryStreamData, new() => reader.ReadArray(ReadItem<T>);

    public static List<T> ReadList<T>(this BinaryReader reader) where T : IBinaryStreamData, new() => [.. reader.ReadArray<T>()];

    public static T[] ReadArray<T>(this BinaryReader reader, Func<BinaryReader, T> function)
    {
        var items = new T[reader.ReadInt32()];
        for (var i = 0; i < items.Length; i++)
            items[i] = function(reader);
        return items;
    }

    public static List<T> ReadList<T>(this BinaryReader reader, Func<BinaryReader, T> function) => [.. reader.ReadArray(function)];

    static T ReadItem<T>(BinaryReader reader) where T : IBinaryStreamData, new()
    {
        var item = new T();
        item.FromBytes(reader);
        return item;
    }
}
