using System.Buffers.Binary;
using System.Text;

namespace Casolet.Build;

/// <summary>
/// Removes unused characters from a font. The other characters keep their glyph numbers, so that the remaining tables stay valid. The
/// tables for layout and hinting are also removed. Arabic and Thai need these, because their characters change their shape next to others.
/// </summary>
static class FontSubset
{
    static readonly string[] keptTables = ["OS/2", "head", "hhea", "hmtx", "maxp", "name", "post", "vhea", "vmtx"];

    public static byte[] Make(byte[] font, IEnumerable<int> signs)
    {
        var tables = ReadTables(font);
        var glyphOf = ReadCharacterMap(tables["cmap"].Span);
        var wanted = signs.Where(glyphOf.ContainsKey).ToDictionary(static sign => sign, sign => glyphOf[sign]);
        var isLong = BinaryPrimitives.ReadInt16BigEndian(tables["head"].Span[50..]) != 0;
        var places = ReadGlyphOffsets(tables["loca"].Span, isLong);
        var (shapes, offsets) = CopyGlyphs(tables["glyf"], places, [0, .. wanted.Values]);
        var files = tables.Where(table => keptTables.Contains(table.Key))
            .ToDictionary(static table => table.Key, static table => table.Value.ToArray());
        files["glyf"] = shapes;
        files["loca"] = offsets;
        files["cmap"] = WriteCharacterMap(wanted);
        BinaryPrimitives.WriteInt16BigEndian(files["head"].AsSpan(50), 1);
        return Write(files);
    }

    static Dictionary<string, ReadOnlyMemory<byte>> ReadTables(byte[] font)
    {
        var tables = new Dictionary<string, ReadOnlyMemory<byte>>();
        for (var i = 0; i < BinaryPrimitives.ReadUInt16BigEndian(font.AsSpan(4)); i++)
        {
            var entry = font.AsSpan(12 + i * 16);
            var start = (int)BinaryPrimitives.ReadUInt32BigEndian(entry[8..]);
            var length = (int)BinaryPrimitives.ReadUInt32BigEndian(entry[12..]);
            tables[Encoding.ASCII.GetString(entry[..4])] = font.AsMemory(start, length);
        }
        return tables;
    }

    // Returns the glyph index for each character code.
    static Dictionary<int, int> ReadCharacterMap(ReadOnlySpan<byte> map)
    {
        var glyphs = new Dictionary<int, int>();
        for (var i = 0; i < ReadUInt16(map, 2); i++)
        {
            var part = map[(int)ReadUInt32(map, 8 + i * 8)..];
            if (ReadUInt16(part, 0) == 12)
                for (var group = 0; group < ReadUInt32(part, 12); group++)
                {
                    var (first, last, glyph) =
                        (ReadUInt32(part, 16 + group * 12), ReadUInt32(part, 20 + group * 12), ReadUInt32(part, 24 + group * 12));
                    for (var sign = first; sign <= last; sign++)
                        glyphs[(int)sign] = (int)(glyph + sign - first);
                }
            else if (ReadUInt16(part, 0) == 4)
                ReadFormat4Map(part, glyphs);
        }
        return glyphs;
    }

    static void ReadFormat4Map(ReadOnlySpan<byte> part, Dictionary<int, int> glyphs)
    {
        var segments = ReadUInt16(part, 6) / 2;
        for (var i = 0; i < segments; i++)
        {
            int last = ReadUInt16(part, 14 + i * 2), first = ReadUInt16(part, 16 + (segments + i) * 2),
                delta = ReadUInt16(part, 16 + (segments * 2 + i) * 2);
            var place = 16 + (segments * 3 + i) * 2;
            var offset = ReadUInt16(part, place);
            for (var sign = first; sign <= last && sign != 0xFFFF; sign++)
            {
                var glyph = offset == 0 ? sign : ReadUInt16(part, place + offset + (sign - first) * 2);
                if (glyph != 0)
                    glyphs.TryAdd(sign, (glyph + delta) & 0xFFFF);
            }
        }
    }

    static int[] ReadGlyphOffsets(ReadOnlySpan<byte> table, bool isLong)
    {
        var places = new int[table.Length / (isLong ? 4 : 2)];
        for (var i = 0; i < places.Length; i++)
            places[i] = isLong ? (int)ReadUInt32(table, i * 4) : ReadUInt16(table, i * 2) * 2;
        return places;
    }

    static (byte[] Shapes, byte[] Places) CopyGlyphs(ReadOnlyMemory<byte> shapes, int[] places, IEnumerable<int> wanted)
    {
        var all = new HashSet<int>();
        var open = new Stack<int>(wanted);
        while (open.TryPop(out var glyph))
            if (all.Add(glyph))
                foreach (var part in GetComponents(shapes.Span[places[glyph]..places[glyph + 1]]))
                    open.Push(part);
        var kept = new MemoryStream();
        var offsets = new byte[places.Length * 4];
        for (var glyph = 0; glyph < places.Length - 1; glyph++)
        {
            BinaryPrimitives.WriteInt32BigEndian(offsets.AsSpan(glyph * 4), (int)kept.Length);
            if (!all.Contains(glyph))
                continue;
            kept.Write(shapes.Span[places[glyph]..places[glyph + 1]]);
            kept.SetLength(kept.Position = (kept.Length + 3) / 4 * 4);
        }
        BinaryPrimitives.WriteInt32BigEndian(offsets.AsSpan(offsets.Length - 4), (int)kept.Length);
        return (kept.ToArray(), offsets);
    }

    /// <summary>Returns the glyphs that a composite glyph consists of.</summary>
    static List<int> GetComponents(ReadOnlySpan<byte> shape)
    {
        const int wordArguments = 1, scale = 8, more = 32, twoScales = 64, matrix = 128;
        var parts = new List<int>();
        if (shape.Length == 0 || BinaryPrimitives.ReadInt16BigEndian(shape) >= 0)
            return parts;
        for (var at = 10; ;)
        {
            var flags = ReadUInt16(shape, at);
            parts.Add(ReadUInt16(shape, at + 2));
            at += 4 + ((flags & wordArguments) != 0 ? 4 : 2)
                + ((flags & scale) != 0 ? 2 : (flags & twoScales) != 0 ? 4 : (flags & matrix) != 0 ? 8 : 0);
            if ((flags & more) == 0)
                return parts;
        }
    }

    static byte[] WriteCharacterMap(Dictionary<int, int> glyphs)
    {
        const int head = 12 + 16;
        var map = new byte[head + glyphs.Count * 12];
        WriteUInt16(map, 2, 1);
        WriteUInt16(map, 4, 3);
        WriteUInt16(map, 6, 10);
        WriteInt32(map, 8, 12);
        WriteUInt16(map, 12, 12);
        WriteInt32(map, 16, 16 + glyphs.Count * 12);
        WriteInt32(map, 24, glyphs.Count);
        foreach (var (i, (sign, glyph)) in glyphs.OrderBy(static entry => entry.Key).Index())
        {
            WriteInt32(map, head + i * 12, sign);
            WriteInt32(map, head + i * 12 + 4, sign);
            WriteInt32(map, head + i * 12 + 8, glyph);
        }
        return map;
    }

    static byte[] Write(Dictionary<string, byte[]> tables)
    {
        var names = tables.Keys.Order(StringComparer.Ordinal).ToArray();
        var head = new byte[12 + names.Length * 16];
        WriteInt32(head, 0, 0x00010000);
        WriteUInt16(head, 4, names.Length);
        var power = (int)Math.Log2(names.Length);
        WriteUInt16(head, 6, 16 << power);
        WriteUInt16(head, 8, power);
        WriteUInt16(head, 10, names.Length * 16 - (16 << power));
        var file = new MemoryStream();
        file.Write(head);
        foreach (var (i, name) in names.Index())
        {
            Encoding.ASCII.GetBytes(name, head.AsSpan(12 + i * 16));
            WriteInt32(head, 16 + i * 16, ComputeChecksum(tables[name]));
            WriteInt32(head, 20 + i * 16, (int)file.Length);
            WriteInt32(head, 24 + i * 16, tables[name].Length);
            file.Write(tables[name]);
            file.SetLength(file.Position = (file.Length + 3) / 4 * 4);
        }
        file.Position = 0;
        file.Write(head);
        return file.ToArray();
    }

    static int ComputeChecksum(byte[] table)
    {
        uint sum = 0;
        for (var i = 0; i < table.Length; i++)
            sum += (uint)table[i] << (24 - i % 4 * 8);
        return (int)sum;
    }

    static ushort ReadUInt16(ReadOnlySpan<byte> bytes, int at) => BinaryPrimitives.ReadUInt16BigEndian(bytes[at..]);

    static uint ReadUInt32(ReadOnlySpan<byte> bytes, int at) => BinaryPrimitives.ReadUInt32BigEndian(bytes[at..]);

    static void WriteUInt16(byte[] bytes, int at, int value) => BinaryPrimitives.WriteUInt16BigEndian(bytes.AsSpan(at), (ushort)value);

    static void WriteInt32(byte[] bytes, int at, int value) => BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(at), value);
}
