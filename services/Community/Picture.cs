using System.Buffers.Binary;

namespace Casolet.Services.Community;

/// <summary>A file that players can download from the town: a picture, or an archive that is sent as Base64 text.</summary>
readonly record struct MediaFile(string Type, byte[] Data)
{
    public const string Jpeg = "image/jpeg", Png = "image/png", Packed = "text/plain";
}

/// <summary>Reads the type and size of a picture from its header. The picture itself is never decoded.</summary>
static class Picture
{
    static ReadOnlySpan<byte> PngStartBytes =>
        [0x89, (byte)'P', (byte)'N', (byte)'G', 0x0D, 0x0A, 0x1A, 0x0A, 0, 0, 0, 13, (byte)'I', (byte)'H', (byte)'D', (byte)'R'];

    static ReadOnlySpan<byte> PngEndBytes => [0, 0, 0, 0, (byte)'I', (byte)'E', (byte)'N', (byte)'D', 0xAE, 0x42, 0x60, 0x82];

    static ReadOnlySpan<byte> JpegStartBytes => [0xFF, 0xD8, 0xFF];

    static ReadOnlySpan<byte> JpegEndBytes => [0xFF, 0xD9];

    /// <summary>Returns the type and size. Null if the file isn't a complete JPEG or PNG.</summary>
    public static (string Type, int Width, int Height)? Read(ReadOnlySpan<byte> file)
    {
        if (file.StartsWith(PngStartBytes) && file.EndsWith(PngEndBytes))
            return (MediaFile.Png, BinaryPrimitives.ReadInt32BigEndian(file[PngStartBytes.Length..]),
                BinaryPrimitives.ReadInt32BigEndian(file[(PngStartBytes.Length + 4)..]));
        return file.StartsWith(JpegStartBytes) && file.EndsWith(JpegEndBytes)
            && ReadJpegSize(file) is var (width, height) ? (MediaFile.Jpeg, width, height) : null;
    }

    // A JPEG consists of segments, each with a marker and a length. One of them contains the size.
    static (int Width, int Height)? ReadJpegSize(ReadOnlySpan<byte> file)
    {
        for (var at = 2; at + 9 < file.Length && file[at] == 0xFF;)
        {
            var marker = file[at + 1];
            if (marker is >= 0xC0 and <= 0xCF and not (0xC4 or 0xC8 or 0xCC))
                return (BinaryPrimitives.ReadUInt16BigEndian(file[(at + 7)..]), BinaryPrimitives.ReadUInt16BigEndian(file[(at + 5)..]));
            at += 2 + BinaryPrimitives.ReadUInt16BigEndian(file[(at + 2)..]);
        }
        return null;
    }
}
