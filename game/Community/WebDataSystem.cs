using Casolet.Base;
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
        var packed = new MemoryStream();
        ZipHelper.CreateZip("", files.Select(static file => (file.Key, (Stream)new MemoryStream(file.Value))), packed);
        return packed.ToArray();
    }

    /// <exception cref="InvalidDataException">It is no archive, a damaged one, or one that would fill the memory.</exception>
    public static Dictionary<string, byte[]> DecompressAll(byte[] bytes)
    {
        var files = new Dictionary<string, byte[]>();
        foreach (var (name, content) in ZipHelper.UnzipStream(new MemoryStream(bytes), MostBytes))
            if (!files.TryAdd(name, content.ToArray()))
                throw new InvalidDataException($"It holds {name} twice");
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
    public Dictionary<string, byte[]>? DecryptGameData(string? text) =>
        string.IsNullOrEmpty(text) ? null : ZipperByteUtility.DecompressAll(Base64Utility.Decode(text));
}
