using System.Collections.Concurrent;

namespace Casolet.Serialization;

/// <summary>
/// Finds the generated class that serializes a type. Uses the type's name without its namespace, so these names must be unique.
/// Modules register the generated classes when they are loaded.
/// </summary>
public static class WrapperTypeResolver
{
    static readonly ConcurrentDictionary<string, Func<object>> codecs = [];

    public static void Add(string wrapperName, Func<object> make) => codecs.TryAdd(wrapperName, make);

    public static bool HasWrapper<T>() => codecs.ContainsKey(typeof(T).Name + "_Wrapper");

    public static BinaryObject<T> CreateInstanceWrapper<T>() where T : new()
    {
        var name = typeof(T).Name + "_Wrapper";
        return codecs.TryGetValue(name, out var make)
            ? (BinaryObject<T>)make()
            : throw new InvalidOperationException($"{name} not found for {typeof(T).FullName}!");
    }

    public static Type GetWrapperType<T>() where T : new() => CreateInstanceWrapper<T>().GetType();

    /// <summary>Reads a record. The returned object contains it as <c>Value</c> and can write it again. Null if null was written.</summary>
    public static BinaryObject<T>? DeserializeToWrapper<T>(byte[] bytes) where T : new() => BufferReader.FromBytes(bytes, ReadWrapper<T>);

    public static BinaryObject<T>? DeserializeToWrapper<T>(BinaryReader reader) where T : new() => BufferReader.Use(reader, ReadWrapper<T>);

    internal static void Write<T>(T value, BufferWriter writer) where T : new()
    {
        writer.BeginRecord();
        Wrap(value).ToBytes(writer);
    }

    internal static T Read<T>(BufferReader reader) where T : new() => reader.ReadRecord(static reader =>
    {
        var codec = CreateInstanceWrapper<T>();
        codec.FromBytes(reader);
        return codec.Value;
    });

    static BinaryObject<T>? ReadWrapper<T>(BufferReader reader) where T : new() =>
        reader.Take(BinaryFormatMarkers.OBJ_END) ? null : Wrap(Read<T>(reader));

    static BinaryObject<T> Wrap<T>(T value) where T : new()
    {
        var codec = CreateInstanceWrapper<T>();
        codec.Value = value;
        return codec;
    }
}
