using System.Collections.Concurrent;

namespace Casolet.Serialization;

/// <summary>The generated codecs, by the simple names of their records. A module adds its own when it is loaded; the first one counts.</summary>
public static class WrapperTypeResolver
{
    static readonly ConcurrentDictionary<string, Func<object>> codecs = [];

    public static void Add(string wrapperName, Func<object> make) => codecs.TryAdd(wrapperName, make);

    public static BinaryObject<T> CreateInstanceWrapper<T>() where T : new()
    {
        var name = typeof(T).Name + "_Wrapper";
        return codecs.TryGetValue(name, out var make)
            ? (BinaryObject<T>)make()
            : throw new InvalidOperationException($"{name} not found for {typeof(T).FullName}!");
    }

    // A codec is always the first object of its call, so its frame is always the same.
    internal static void Write<T>(T value, BinaryWriter writer) where T : new()
    {
        var codec = CreateInstanceWrapper<T>();
        codec.Value = value;
        writer.Write(BinaryMark.FER_FLAG);
        writer.Write(1);
        codec.ToBytes(writer);
    }

    internal static T Read<T>(BinaryReader reader) where T : new()
    {
        var codec = CreateInstanceWrapper<T>();
        switch (reader.ReadUInt32())
        {
            case BinaryMark.FER_FLAG:
                reader.ReadInt32();
                break;
            case BinaryMark.OBJ_END:
                throw new InvalidDataException($"There is no {typeof(T).Name} here");
            default:
                reader.BaseStream.Position -= 4;
                break;
        }
        codec.FromBytes(reader);
        return codec.Value;
    }
}
