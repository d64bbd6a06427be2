using System.Buffers.Binary;
using System.IO.Compression;
using System.IO.Hashing;
using System.Security.Cryptography;
using System.Text;
using Casolet.Community;

namespace Casolet.Services.Tests;

/// <summary>Creates small sample uploads, in the format in which the game sends homes and outfits to the community server.</summary>
static class Sample
{
    public static string Name() => RandomNumberGenerator.GetHexString(CommunityContract.NameLength, lowercase: true);

    public static string Key() => RandomNumberGenerator.GetHexString(CommunityContract.KeyLength, lowercase: true);

    public static WebUploadGameData Home(string name, string content) => new()
    {
        deviceId = name,
        decorationData = Pack(("Room1", Encoding.UTF8.GetBytes(content))),
        decorationScreenshot = Picture(content),
    };

    public static WebUploadGameData Outfit(string name, string content) => new()
    {
        deviceId = name,
        dressingData = Pack(("PlayerDressUpModel", Encoding.UTF8.GetBytes(content))),
        dressingScreenshot = Picture(content),
        mainDynamicAtlas = Pack(("PlayerHead", Encoding.UTF8.GetBytes(content)), ("PlayerHead_Skin", [])),
    };

    public static string Pack(params (string Name, byte[] Data)[] entries)
    {
        var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, data) in entries)
            {
                using var entry = archive.CreateEntry(name, CompressionLevel.NoCompression).Open();
                entry.Write(data);
            }
        return Convert.ToBase64String(packed.ToArray());
    }

    public static string Unpack(string text)
    {
        using var archive = new ZipArchive(new MemoryStream(Convert.FromBase64String(text)));
        using var reader = new StreamReader(archive.Entries[0].Open());
        return reader.ReadToEnd();
    }

    /// <summary>Returns a small PNG file as Base64. Its header is valid, but it contains text instead of pixel data.</summary>
    public static string Picture(string content, int width = 30, int height = 40)
    {
        var size = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(size, width);
        BinaryPrimitives.WriteInt32BigEndian(size.AsSpan(4), height);
        return Convert.ToBase64String(
        [
            0x89, .. "PNG\r\n\x1A\n"u8, .. CreatePngChunk("IHDR", size),
            .. CreatePngChunk("tEXt", Encoding.UTF8.GetBytes(content)), .. CreatePngChunk("IEND", []),
        ]);
    }

    static byte[] CreatePngChunk(string type, byte[] data)
    {
        byte[] named = [.. Encoding.ASCII.GetBytes(type), .. data];
        var (length, sum) = (new byte[4], new byte[4]);
        BinaryPrimitives.WriteInt32BigEndian(length, data.Length);
        BinaryPrimitives.WriteUInt32BigEndian(sum, Crc32.HashToUInt32(named));
        return [.. length, .. named, .. sum];
    }
}
