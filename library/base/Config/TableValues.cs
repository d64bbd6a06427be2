namespace Casolet.Config;

/// <summary>Reads and writes lists in table files. Format: the number of items, then the items.</summary>
public static class TableValues
{
    public static int[] ReadInts(this BinaryReader reader)
    {
        var items = new int[reader.ReadCount()];
        for (var i = 0; i < items.Length; i++)
            items[i] = reader.ReadInt32();
        return items;
    }

    public static string[] ReadStrings(this BinaryReader reader)
    {
        var items = new string[reader.ReadCount()];
        for (var i = 0; i < items.Length; i++)
            items[i] = reader.ReadString();
        return items;
    }

    public static void Write(this BinaryWriter writer, int[] items)
    {
        writer.Write(items.Length);
        foreach (var item in items)
            writer.Write(item);
    }

    public static void Write(this BinaryWriter writer, string[] items)
    {
        writer.Write(items.Length);
        foreach (var item in items)
            writer.Write(item);
    }

    // Reads the number of items in a list. Throws if the remaining data is too short for this number.
    internal static int ReadCount(this BinaryReader reader)
    {
        var count = reader.ReadInt32();
        var rest = reader.BaseStream.Length - reader.BaseStream.Position;
        return count >= 0 && count <= rest
            ? count
            : throw new InvalidDataException($"{count} items can't fit into the remaining {rest} bytes");
    }
}
