using System.IO.Compression;
using System.Text.Json;
using Casolet.Community;

namespace Casolet.Services.Community;

/// <summary>What a game has sent of its player. There is none of what the game itself could not have sent.</summary>
sealed class Upload
{
    static readonly Dictionary<string, int> rooms = Enumerable.Range(1, CommunityContract.MostRooms).ToDictionary(static i => $"Room{i}", static _ => CommunityContract.MostRoomBytes);

    static readonly Dictionary<string, int> outfit = new[] { "PlayerDressUpModel", "PetDressUpModel", "AppVersion", "ResourceVersion" }
        .ToDictionary(static name => name, static _ => CommunityContract.MostOutfitBytes);

    static readonly Dictionary<string, int> atlas = new()
    {
        ["PlayerHead"] = CommunityContract.MostAtlasBytes,
        ["PlayerHead_Skin"] = CommunityContract.MostAtlasLayoutBytes,
    };

    Upload(WebUploadGameData sent)
    {
        if (sent.decorationData.Length > 0)
            (Home, HomePicture) = (Unpack(sent.decorationData, rooms, CommunityContract.MostRooms * CommunityContract.MostRoomBytes), ReadPicture(sent.decorationScreenshot));
        if (sent.dressingData.Length > 0)
            (Outfit, OutfitPicture) = (Unpack(sent.dressingData, outfit, CommunityContract.MostOutfitBytes), ReadPicture(sent.dressingScreenshot));
        if (Home == null && Outfit == null)
            throw new InvalidDataException("neither a home nor an outfit");
        if (Outfit != null && sent.mainDynamicAtlas.Length > 0)
            Atlas = new(Medium.Packed, Unpack(sent.mainDynamicAtlas, atlas, CommunityContract.MostAtlasBytes + CommunityContract.MostAtlasLayoutBytes));
        Name = sent.deviceId;
    }

    public string Name { get; }

    /// <summary>Like the outfit an archive; null when this upload leaves it as it was.</summary>
    public byte[]? Home { get; }

    public Medium HomePicture { get; }

    public byte[]? Outfit { get; }

    public Medium OutfitPicture { get; }

    public Medium? Atlas { get; }

    /// <exception cref="InvalidDataException">The game could not have sent it.</exception>
    public static Upload Read(WebUploadGameData sent)
    {
        try
        {
            return new Upload(sent);
        }
        catch (FormatException problem)
        {
            throw new InvalidDataException(problem.Message, problem);
        }
    }

    /// <exception cref="InvalidDataException">The game could not have sent it.</exception>
    public static async Task<Upload> Read(Stream body, CancellationToken cancel)
    {
        try
        {
            return Read(await CommunityContract.Read<WebUploadGameData>(body, cancel));
        }
        catch (JsonException problem)
        {
            throw new InvalidDataException(problem.Message, problem);
        }
    }

    static Medium ReadPicture(string text)
    {
        var file = Convert.FromBase64String(text);
        if (file.Length > CommunityContract.MostPictureBytes || Picture.Read(file) is not var (type, width, height)
            || width is < 1 or > CommunityContract.MostPictureWidth || height is < 1 or > CommunityContract.MostPictureHeight)
            throw new InvalidDataException("no picture as the game takes them");
        return new(type, file);
    }

    /// <summary>The archive in the text, once it is known to hold only these entries, none too long. What it says of their lengths isn't believed.</summary>
    static byte[] Unpack(string text, Dictionary<string, int> known, int most)
    {
        var packed = Convert.FromBase64String(text);
        using var archive = new ZipArchive(new MemoryStream(packed));
        var left = (long)most;
        var names = new HashSet<string>();
        foreach (var entry in archive.Entries)
        {
            if (!known.TryGetValue(entry.FullName, out var mostOfIt) || !names.Add(entry.FullName))
                throw new InvalidDataException($"{entry.FullName} doesn't belong here");
            left -= Measure(entry, Math.Min(mostOfIt, left));
        }
        // An archive could carry as much again between its entries.
        if (names.Count == 0 || packed.Length > most - left + (most - left) / 100 + 1024)
            throw new InvalidDataException("it holds nothing, or something else");
        return packed;
    }

    static long Measure(ZipArchiveEntry entry, long most)
    {
        using var stream = entry.Open();
        Span<byte> buffer = stackalloc byte[8192];
        var length = 0L;
        for (int count; (count = stream.Read(buffer)) > 0;)
            if ((length += count) > most)
                throw new InvalidDataException($"{entry.FullName} is too long");
        return length;
    }
}
