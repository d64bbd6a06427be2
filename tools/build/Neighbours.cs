using System.Collections.Concurrent;
using System.Text;
using Casolet.Art;
using Casolet.Community;
using Casolet.Content.Households;
using Casolet.Content.Scenes;
using Casolet.Core;
using Casolet.Engine;
using Casolet.State;
using Casolet.Tables;
using SkiaSharp;

namespace Casolet.Build;

/// <summary>Creates the residents who live in the town before any player does. The community server stores them like players.</summary>
sealed class Neighbours(PictureStore pictures, BuildCache cache, TableBuilder tables)
{
    /// <summary>JPEG quality of the photos, from 0 to 100.</summary>
    const int PhotoQuality = 75;

    /// <summary>Every third home is also built into the game, so that players can visit it offline.</summary>
    const int NeighboursPerBuiltInHome = 3;

    /// <summary>Every second neighbour has a pet.</summary>
    const int NeighboursPerPet = 2;

    // Empty skins. A skin is the texture of a dressed character. If it is empty, the game creates it from the character's clothes.
    static readonly string emptySkin = PackAsText([("PlayerHead", []), ("PlayerHead_Skin", [])]);

    readonly ConcurrentBag<(string Name, byte[] Content)> serverFiles = [];

    // Set to null after the last photo, because it keeps hundreds of megabytes of pictures in memory.
    Lazy<NeighbourRenderer>? renderer = new(() => new(pictures));
    int remaining = Neighbour.All.Count;

    public IEnumerable<Func<IEnumerable<BuiltFile>>> Work => Neighbour.All.Index().ToSteps(one => Make(one.Item, one.Index));

    /// <summary>Writes all neighbours into an archive for the community server. Run all steps of <see cref="Work"/> first.</summary>
    public void Write(string folder)
    {
        var path = Path.Combine(Directory.CreateDirectory(folder).FullName, "neighbours.zip");
        var all = serverFiles.OrderBy(static one => one.Name, StringComparer.Ordinal).ToList();
        var recipe = string.Join(' ', all.Select(static one => one.Name + BuildCache.Digest(one.Content)));
        var archive = cache.Get("neighbours", recipe, () => Rooms.Pack(all));
        if (!File.Exists(path) || !File.ReadAllBytes(path).AsSpan().SequenceEqual(archive))
            AtomicFile.WriteWithoutFlush(path, archive);
    }

    IEnumerable<BuiltFile> Make(Neighbour one, int place)
    {
        GameCharacterName? pet = place % NeighboursPerPet == 0 ? GameConst.PetList[place / NeighboursPerPet % GameConst.PetList.Count] : null;
        var home = Convert.ToBase64String(Rooms.Pack(one.Rooms, pet));
        serverFiles.Add((one.Name + ".json", Encoding.UTF8.GetBytes(CommunityContract.Write(new WebUploadGameData
        {
            deviceId = one.Name,
            decorationData = home,
            decorationScreenshot = Photo("home", NeighbourRenderer.DigestOfHome(one), () => renderer!.Value.DrawHome(one)),
            dressingData = PackAsText([
                ("PlayerDressUpModel", new PlayerModelBinaryObject
                {
                    AppVersion = Application.Version,
                    playerDressUpData = OutfitOf(one),
                    partnerDressUpData = OutfitOf(one),
                }.SerializeFast()),
                ("PetDressUpModel", new PetModelBinaryObject { AppVersion = Application.Version }.SerializeFast()),
                ("AppVersion", Encoding.UTF8.GetBytes(Application.Version)), ("ResourceVersion", [])]),
            dressingScreenshot = Photo("outfit", NeighbourRenderer.DigestOfOutfit(one), () => renderer!.Value.DrawOutfit(one)),
            mainDynamicAtlas = emptySkin,
        }))));
        if (Interlocked.Decrement(ref remaining) == 0)
            renderer = null;
        return place % NeighboursPerBuiltInHome == 0
            ? [new("rooms", $"MatchTaskSaveData/Match_Data_All_{place / NeighboursPerBuiltInHome + 1:D3}.txt", Encoding.UTF8.GetBytes(home))]
            : [];
    }

    static string PackAsText(IEnumerable<(string, byte[])> files) => Convert.ToBase64String(Rooms.Pack(files));

    string Photo(string kind, string recipe, Func<SKBitmap> draw) => Convert.ToBase64String(cache.Get(kind, $"{PhotoQuality} {recipe}", () =>
    {
        using var photo = draw();
        using var file = photo.Encode(SKEncodedImageFormat.Jpeg, PhotoQuality);
        return file.ToArray();
    }));

    DressUpData OutfitOf(Neighbour one) => new()
    {
        dressAsset =
        [
            Item($"Skin_{one.Skin + 1:D2}", null),
            .. one.Clothes.Select(worn => Item(worn.Piece.Key, worn.Dye ?? (worn.Piece.Kind == "Hairdo" ? worn.Piece.Color : null))),
            .. one.PortraitBackground == SceneList.Backgrounds[0].Name ? [] : new[] { Item($"Background_{one.PortraitBackground}", null) },
        ],
    };

    DressUpSystemInfo Item(string key, uint? dye)
    {
        var item = tables.Rows("DressAssets").First(row => row.Key == key);
        var tab = tables.Rows("DressUpTab").Concat(tables.Rows("DressUpSubTab")).First(tab => tab.Key == item["belongTab"]);
        return new(int.Parse(tab["id"]), int.Parse(item["id"]), dye is { } color ? $"#{color:X6}" : item["baseColor"]);
    }
}
