namespace Casolet.Assets;

/// <summary>Manifest entry of one asset bundle.</summary>
public sealed class GroupManifest
{
    const byte EndMark = 43;

    public uint variant { get; set; }

    /// <summary>CRC-32 checksum of the bundle. Part of its file name, and verified when it is loaded.</summary>
    public uint crc { get; set; }

    public long size { get; set; }
    public string name { get; set; } = "";

    /// <summary>Whether the bundle is packaged with the program.</summary>
    public bool embedded { get; set; }

    /// <summary>Whether the bundle is needed before the game's code is loaded.</summary>
    public bool beforeCode { get; set; }

    /// <summary>Whether the bundle is needed before the game starts.</summary>
    public bool beforeGame { get; set; }

    public bool isScene { get; set; }

    /// <summary>Names of the bundles that must be loaded before this one.</summary>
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
        return IsSafeFileName(group.name) ? group : throw new FormatException($"Invalid bundle name \"{group.name}\"");
    }

    // Bundle names are used as file names, so they must not contain a path to another folder.
    static bool IsSafeFileName(string name) => name.Length is > 0 and < 200 && !name.Any(static sign => sign is '/' or '\\' or ':' or < ' ');
}

static class Counts
{
    public static int ReadCount(this BinaryReader reader)
    {
        var count = reader.ReadInt32();
        return count >= 0 ? count : throw new ArgumentException($"A manifest can't hold {count} items");
    }
}
