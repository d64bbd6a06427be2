using System.Buffers.Binary;
using System.Text;

namespace Casolet.Base;

/// <summary>Reads binary property lists. Objects refer to each other by index, and a table near the end of the file contains their offsets.</summary>
sealed class BinaryPropertyList(byte[] file)
{
    static readonly DateTime epoch = new(2001, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    readonly int offsetSize = file[^26];
    readonly int referenceSize = file[^25];
    readonly int table = (int)Number(file.AsSpan(file.Length - 8));

    public object? Root => Read((int)Number(file.AsSpan(file.Length - 16, 8)));

    object? Read(int index)
    {
        var at = (int)Number(file.AsSpan(table + index * offsetSize, offsetSize));
        var (kind, size) = (file[at] >> 4, file[at] & 15);
        at++;
        if (kind >= 4 && size == 15)
        {
            // A size of 15 or more doesn't fit into the first byte. It is stored as a separate number after that byte.
            var length = 1 << (file[at] & 15);
            size = (int)Number(file.AsSpan(at + 1, length));
            at += 1 + length;
        }
        return kind switch
        {
            0 => size switch { 8 => false, 9 => true, _ => null },
            1 => Number(file.AsSpan(at, 1 << size)),
            2 => size == 2 ? BinaryPrimitives.ReadSingleBigEndian(file.AsSpan(at)) : BinaryPrimitives.ReadDoubleBigEndian(file.AsSpan(at)),
            3 => epoch.AddSeconds(BinaryPrimitives.ReadDoubleBigEndian(file.AsSpan(at))),
            4 => file[at..(at + size)],
            5 => Encoding.ASCII.GetString(file, at, size),
            6 => Encoding.BigEndianUnicode.GetString(file, at, size * 2),
            10 => ReadReferencedObjects(at, size),
            13 => ReadReferencedObjects(at, size).Zip(ReadReferencedObjects(at + size * referenceSize, size))
                .ToDictionary(static pair => (string)pair.First!, static pair => pair.Second),
            _ => throw new FormatException($"a property list can't contain objects of type {kind}"),
        };
    }

    List<object?> ReadReferencedObjects(int at, int count) =>
        Enumerable.Range(0, count).Select(i => Read((int)Number(file.AsSpan(at + i * referenceSize, referenceSize)))).ToList();

    static long Number(ReadOnlySpan<byte> bytes)
    {
        var number = 0L;
        foreach (var part in bytes)
            number = number << 8 | part;
        return number;
    }
}
