using System.IO.Compression;
using Casolet.Engine;

namespace Casolet.Community;

public static class Base64Utility
{
    public static string Encode(byte[] bytes) => Convert.ToBase64String(bytes);

    public static byte[] Decode(string text) => Convert.FromBase64String(text);
}

/// <summary>Named pieces as one archive, in memory.</summary>
public static class ZipperByteUtility
{
    /// <summary>More than any player's home or outfit unpacks to.</summary>
    const int MostBytes = 32 << 20;

    public static byte[] CompressMultiple(IReadOnlyDictionary<string, byte[]> files)
    {
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, bytes) in files)
            {
                using var entry = archive.CreateEntry(name, CompressionLevel.SmallestSize).Open();
                entry.Write(bytes);
            }
        return packed.ToArray();
    }

    /// <exception cref="InvalidDataException">It is no archive, a damaged one, or one that would fill the memory.</exception>
    public static Dictionary<string, byte[]> DecompressAll(byte[] bytes)
    {
        using var archive = new ZipArchive(new MemoryStream(bytes));
        var files = new Dictionary<string, byte[]>();
        var left = MostBytes;
        foreach (var entry in archive.Entries.Where(static entry => entry.Name.Length > 0))
        {
            // What an archive says of its lengths isn't believed.
            using var content = new MemoryStream();
            using var stream = entry.Open();
            var buffer = new byte[4096];
            for (int count; (count = stream.Read(buffer)) > 0;)
            {
                if ((left -= count) < 0)
                    throw new InvalidDataException($"It unpacks to more than {MostBytes} bytes");
                content.Write(buffer, 0, count);
            }
            if (!files.TryAdd(entry.FullName, content.ToArray()))
                throw new InvalidDataException($"It holds {entry.FullName} twice");
        }
        return files;
    }
}

/// <summary>Homes and outfits as they travel: named pieces, packed into one text. Nothing of it is secret.</summary>
public sealed class WebDataSystem : AbstractSystem
{
    public string EncryptData(IReadOnlyDictionary<string, byte[]> data) => Base64Utility.Encode(ZipperByteUtility.CompressMultiple(data));

    public string EncryptGameImage(string imagePath) => Base64Utility.Encode(File.ReadAllBytes(imagePath));

    /// <summary>Null for an empty text.</summary>
    /// <exception cref="FormatException">It isn't Base64.</exception>
    /// <exception cref="InvalidDataException">What it holds is no such archive.</exception>
    public Dictionary<string, byte[]>? DecryptGameData(string? text) => string.IsNullOrEmpty(text) ? null : ZipperByteUtility.DecompressAll(Base64Utility.Decode(text));
}
