using System.Buffers.Text;
using System.IO.Compression;
using System.Text.Json;
using System.Text.Json.Serialization;
using Casolet.Community;

namespace Casolet.Services.Community;

/// <summary>A validated upload of a player's home, outfit, or both. Data that can't come from the game is rejected.</summary>
sealed class Upload
{
    static readonly Dictionary<string, int> rooms = Enumerable.Range(1, CommunityContract.MaxRooms)
        .ToDictionary(static i => $"Room{i}", static _ => CommunityContract.MaxRoomBytes);

    static readonly Dictionary<string, int> outfit = new[] { "PlayerDressUpModel", "PetDressUpModel", "AppVersion", "ResourceVersion" }
        .ToDictionary(static name => name, static _ => CommunityContract.MaxOutfitBytes);

    static readonly Dictionary<string, int> atlas = new()
    {
        ["PlayerHead"] = CommunityContract.MaxAtlasBytes,
        ["PlayerHead_Skin"] = CommunityContract.MaxAtlasLayoutBytes,
    };

    Upload(UploadRequestData sent)
    {
        if (sent.decorationData.Length > 0)
            (Home, HomePicture) = (ValidateArchive(sent.decorationData, rooms, CommunityContract.MaxRooms * CommunityContract.MaxRoomBytes),
                ReadPicture(sent.decorationScreenshot));
        if (sent.dressingData.Length > 0)
            (Outfit, OutfitPicture) = (ValidateArchive(sent.dressingData, outfit, CommunityContract.MaxOutfitBytes),
                ReadPicture(sent.dressingScreenshot));
        if (Home == null && Outfit == null)
            throw new InvalidDataException("the upload contains neither a home nor an outfit");
        if (Outfit != null && sent.mainDynamicAtlas.Length > 0)
            Atlas = new(MediaFile.Packed,
                ValidateArchive(sent.mainDynamicAtlas, atlas, CommunityContract.MaxAtlasBytes + CommunityContract.MaxAtlasLayoutBytes));
        Name = sent.deviceId;
    }

    public string Name { get; }

    /// <summary>A zip archive with the player's home. Null if this upload doesn't change it.</summary>
    public byte[]? Home { get; }

    public MediaFile HomePicture { get; }

    public byte[]? Outfit { get; }

    public MediaFile OutfitPicture { get; }

    public MediaFile? Atlas { get; }

    /// <exception cref="InvalidDataException">The data is invalid and can't come from the game.</exception>
    public static Upload Read(ReadOnlySpan<byte> text)
    {
        try
        {
            return new(CommunityContract.Read<UploadRequestData>(text));
        }
        catch (JsonException problem)
        {
            throw new InvalidDataException(problem.Message, problem);
        }
    }

    static MediaFile ReadPicture(byte[] file)
    {
        if (file.Length > CommunityContract.MaxImageBytes || Picture.Read(file) is not var (type, width, height)
            || width is < 1 or > CommunityContract.MaxImageWidth || height is < 1 or > CommunityContract.MaxImageHeight)
            throw new InvalidDataException("the picture has an invalid format or size");
        return new(type, file);
    }

    /// <summary>
    /// Checks that an archive contains only known entries and that they aren't too long, and returns it. The entries are decompressed to measure
    /// them, because the lengths stored in the archive can be false.
    /// </summary>
    static byte[] ValidateArchive(byte[] packed, Dictionary<string, int> known, int maxLength)
    {
        using var archive = new ZipArchive(new MemoryStream(packed));
        var left = (long)maxLength;
        var names = new HashSet<string>();
        foreach (var entry in archive.Entries)
        {
            if (!known.TryGetValue(entry.FullName, out var mostOfIt) || !names.Add(entry.FullName))
                throw new InvalidDataException($"{entry.FullName} is unknown or contained twice");
            left -= MeasureLength(entry, Math.Min(mostOfIt, left));
        }
        // If the archive is much longer than its entries, it may contain hidden data between them.
        if (names.Count == 0 || packed.Length > maxLength - left + (maxLength - left) / 100 + 1024)
            throw new InvalidDataException("the archive is empty or contains other data");
        return packed;
    }

    static long MeasureLength(ZipArchiveEntry entry, long maxLength)
    {
        using var stream = entry.Open();
        Span<byte> buffer = stackalloc byte[8192];
        var length = 0L;
        for (int count; (count = stream.Read(buffer)) > 0;)
            if ((length += count) > maxLength)
                throw new InvalidDataException($"{entry.FullName} is too long");
        return length;
    }

    /// <summary>Decodes Base64 texts without an intermediate string, because some are several megabytes long.</summary>
    sealed class Base64Converter : JsonConverter<byte[]>
    {
        public override byte[] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType != JsonTokenType.String || reader.ValueIsEscaped)
                return reader.GetBytesFromBase64();
            if (!Base64.IsValid(reader.ValueSpan, out var length))
                throw new JsonException("the text isn't valid Base64");
            var data = new byte[length];
            Base64.DecodeFromUtf8(reader.ValueSpan, data, out _, out _);
            return data;
        }

        public override void Write(Utf8JsonWriter writer, byte[] value, JsonSerializerOptions options) => writer.WriteBase64StringValue(value);
    }

    /// <summary>The fields of <see cref="WebUploadGameData"/> that the server uses, with their Base64 texts decoded.</summary>
    sealed class UploadRequestData
    {
        public string deviceId { get; set; } = "";

        [JsonConverter(typeof(Base64Converter))]
        public byte[] decorationData { get; set; } = [];

        [JsonConverter(typeof(Base64Converter))]
        public byte[] decorationScreenshot { get; set; } = [];

        [JsonConverter(typeof(Base64Converter))]
        public byte[] dressingData { get; set; } = [];

        [JsonConverter(typeof(Base64Converter))]
        public byte[] dressingScreenshot { get; set; } = [];

        [JsonConverter(typeof(Base64Converter))]
        public byte[] mainDynamicAtlas { get; set; } = [];
    }
}
