using Casolet.Engine;

namespace Casolet.Assets;

/// <summary>One bundle, as a manifest knows it.</summary>
public sealed class GroupManifest
{
    const byte EndMark = 43;

    public uint variant { get; set; }

    /// <summary>Part of the bundle's file name, and checked when it is loaded.</summary>
    public uint crc { get; set; }

    public long size { get; set; }
    public string name { get; set; } = "";

    /// <summary>A copy came with the program.</summary>
    public bool embedded { get; set; }

    /// <summary>Loaded at the start, before the game's code.</summary>
    public bool beforeCode { get; set; }

    /// <summary>Loaded at the start, before the game begins.</summary>
    public bool beforeGame { get; set; }

    public bool isScene { get; set; }

    /// <summary>Every bundle that must be loaded first.</summary>
    public List<string> dependencies { get; set; } = [];

    public void ToBytes(BinaryWriter writer)
    {
        writer.Write(variant);
        writer.Write(crc);
        writer.Write(size);
        writer.Write(name);
        writer.Write(embedded);
        writer.Write(beforeCode);
        writer.Write(beforeGame);
        writer.Write(isScene);
        writer.Write(dependencies.Count);
        dependencies.ForEach(writer.Write);
        writer.Write(EndMark);
    }

    public static GroupManifest FromBytes(BinaryReader reader)
    {
        var group = new GroupManifest
        {
            variant = reader.ReadUInt32(),
            crc = reader.ReadUInt32(),
            size = reader.ReadInt64(),
            name = reader.ReadString(),
            embedded = reader.ReadBoolean(),
            beforeCode = reader.ReadBoolean(),
            beforeGame = reader.ReadBoolean(),
            isScene = reader.ReadBoolean(),
        };
        for (var left = reader.ReadCount(); left > 0; left--)
            group.dependencies.Add(reader.ReadString());
        if (reader.ReadByte() != EndMark)
            Log.Error("[Addressable]Error Format " + group.name);
        return IsFileName(group.name) ? group : throw new FormatException($"A bundle can't be called \"{group.name}\"");
    }

    // Files are named after bundles: none may lead out of their folder.
    static bool IsFileName(string name) => name.Length is > 0 and < 200 && !name.Any(static sign => sign is '/' or '\\' or ':' or < ' ');
}

static class Counts
{
    public static int ReadCount(this BinaryReader reader)
    {
        var count = reader.ReadInt32();
        return count >= 0 ? count : throw new ArgumentException($"A manifest can't hold {count} items");
    }
}
