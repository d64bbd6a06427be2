using Casolet.Base;

namespace Casolet.Community;

public static class Base64Utility
{
    public static string Encode(byte[] bytes) => Convert.ToBase64String(bytes);

    public static byte[] Decode(string text) => Convert.FromBase64String(text);
}

/// <summary>Packs named byte arrays into a ZIP archive in memory.</summary>
public static class ZipperByteUtility
{
    /// <summary>Largest unpacked size that is accepted. Homes and outfits of players are smaller.</summary>
    const int MaxUnpackedBytes = 32 << 20;

    public static byte[] CompressMultiple(IReadOnlyDictionary<string, byte[]> files)
    {
        var packed = new MemoryStream();
        ZipHelper.CreateZip("", files.Select(static file => (file.Key, (Stream)new MemoryStream(file.Value))), packed);
        return packed.ToArray();
    }

    /// <exception cref="InvalidDataException">The bytes are not a ZIP archive, or it is damaged or too large.</exception>
    public static Dictionary<string, byte[]> DecompressAll(byte[] bytes)
    {
        var files = new Dictionary<string, byte[]>();
        foreach (var (name, content) in ZipHelper.UnzipStream(new MemoryStream(bytes), MaxUnpackedBytes))
            if (!files.TryAdd(name, content.ToArray()))
                throw new InvalidDataException($"The archive contains {name} twice");
        return files;
    }
}

/// <summary>Converts homes and outfits to the text that is uploaded, and back. The text is a ZIP archive in Base64; nothing is encrypted.</summary>
public sealed class WebDataSystem : AbstractSystem
{
    public string EncryptData(IReadOnlyDictionary<string, byte[]> data) => Base64Utility.Encode(ZipperByteUtility.CompressMultiple(data));

    public string EncryptGameImage(string imagePath) => Base64Utility.Encode(File.ReadAllBytes(imagePath));

    /// <summary>Unpacks the text of an upload into named files. Returns null for an empty text.</summary>
    /// <exception cref="FormatException">The text isn't Base64.</exception>
    /// <exception cref="InvalidDataException">The text contains no valid archive.</exception>
    public Dictionary<string, byte[]>? DecryptGameData(string? text) =>
        string.IsNullOrEmpty(text) ? null : ZipperByteUtility.DecompressAll(Base64Utility.Decode(text));
}
