/*
 * Dresses each figure with the game's own classes and saves the packed result as two files, a
 * picture and the data about the places in it. The public Make first points the engine's shared
 * asset source at the files just built, then handles people from the front, people from behind,
 * and pets. For each wearer, the private Make collects the default clothes from the tables and
 * derives a cache key from all that goes into the skin. Bake does the real work, and its result is
 * shared by both files.
 */
using System.Security.Cryptography;
using Casolet.Art;
using Casolet.Content.People;
using Casolet.Engine;
using Casolet.Tables;
using Casolet.Wearers;
using Casolet.Widgets;

namespace Casolet.Build;

/// <summary>
/// Creates the default skins: the textures of people and pets before the player first dresses them. Uses the
/// game's own code, so that they match the skins that the game creates later.
/// </summary>
sealed class DefaultSkinBaker(IReadOnlyList<BuiltFile> products, TableBuilder tables, Clothes clothes, BuildCache cache)
{
    const int MaxTextureSize = 4096;
    const string HairMaterial = "Materials/Hairs/HairColor001.mat";

    // The code that dresses figures and creates skins is part of the cache key, because any change in it may change the result.
    static readonly Lazy<string> codeDigest = new(static () =>
        Sources.DigestOf(Sources.GetNormalizedCode(Sources.FilesIn("game/Wearers", "engine/Skeletons").Append("engine/Graphics/TexturePacker.cs"))));

    /// <summary>
    /// Serves both the engine's loading and DigestOf, so the cache key is computed from the same
    /// files that Bake loads.
    /// </summary>
    readonly BuiltAssets builtAssets = new(products);

    public IEnumerable<BuiltFile> Make()
    {
        // Must come before any baking, because Bake loads its skeleton, clothes and material
        // through Engine.Assets.
        Engine.Assets.Source = builtAssets.Load;
        return
        [
            .. Make(NpcSaveType.PlayerHead, FigureList.DressableFigureName, "DressUpBaseDress"),
            .. Make(NpcSaveType.PartnerHead, FigureList.DressableFigureName, "DressUpPartnerBaseDress"),
            .. Make(NpcSaveType.PlayerBack, FigureList.DressableFigureName + "_B", "DressUpBaseDress", behind: true),
            .. Make(NpcSaveType.PartnerBack, FigureList.DressableFigureName + "_B", "DressUpPartnerBaseDress", behind: true),
            .. Enum.GetValues<NpcSaveType>().Where(static wearer => $"{wearer}".StartsWith("Pet_", StringComparison.Ordinal))
                .SelectMany(pet => Make(pet, $"{pet}")),
        ];
    }

    /// <summary>
    /// Without an outfit, as for pets, nothing is worn and the figure is packed as it is.
    /// </summary>
    BuiltFile[] Make(NpcSaveType wearer, string figure, string outfit = "", bool behind = false)
    {
        var data = $"Boneweave/{figure}/{figure}.skeleton";
        // An item appears once for each slot of its tab, each time with its own image but the same
        // color. First throws if a default row names an item that doesn't exist.
        var worn = outfit == "" ? [] : tables.Rows(outfit).Select(row => tables.Rows("DressAssets").First(item => item["id"] == row["assetIntId"]))
            .SelectMany(item => clothes.SlotsOf(item["belongTab"])
                .Select(slot => (Slot: slot, Path: clothes.GetImagePath(item, slot, behind), Color: item["baseColor"]))).ToList();
        // The files that the result depends on. A file that Bake starts to use must be added here,
        // or a change in it would leave an old skin in the cache.
        string[] shown =
        [
            data, Path.ChangeExtension(data, ".dyn"), Path.ChangeExtension(data, ".webp"), HairMaterial,
            .. worn.Select(static part => part.Path),
        ];
        // Colors come from the tables and not from the files in shown, so they have to be added
        // separately.
        var recipe = $"{wearer} {codeDigest.Value} {DigestOf(shown)} {string.Concat(worn.Select(static part => part.Color))}";
        (byte[] Atlas, byte[] Info)? baked = null;
        (byte[] Atlas, byte[] Info) Baked() => baked ??= Bake(wearer, data, worn);
        // The two files have the same recipe, so the words in front keep their cache entries
        // apart. Baked keeps its result, so that one baking serves both.
        return
        [
            new("skins", $"DynamicAtlasData/{wearer}.PNG", cache.Get("skin", "picture " + recipe, () => Baked().Atlas)),
            new("skins", $"DynamicAtlasData/{wearer}_skin.bytes", cache.Get("skin", "places " + recipe, () => Baked().Info)),
        ];
    }

    static (byte[], byte[]) Bake(NpcSaveType wearer, string data, IEnumerable<(string Slot, string Path, string Color)> worn)
    {
        // Only the access counts here; the value is discarded.
        _ = SkinColoring.Hair;
        var thing = new StageObject($"{wearer}");
        var figure = thing.Add<SkeletonRenderer>();
        figure.Data = Engine.Assets.Load<SkeletonData>(data);
        var dresser = thing.Add<DressUpSwitchController>();
        (dresser.skeletonRenderer, dresser.npcSaveType) = (figure, wearer);
        dresser.CreateCustomSkin();
        foreach (var (slot, path, color) in worn)
            DressUpNpcController.ShowGarment(dresser, slot, Engine.Assets.Load<DynamicTexture>(path), color, 0,
                Engine.Assets.Load<Material>(HairMaterial));
        // PackSkin works in steps, and no game loop runs here to advance them. The loop drives it
        // to its end, which must be reached before the skin is written out, and lets other threads
        // run between steps.
        var work = BoneweaveDynamicAtlas.PackSkin(dresser, $"{wearer}", MaxTextureSize, true, TextureFormat.Rgba32);
        while (work.MoveNext())
            Thread.Sleep(0);
        var (info, atlas) = (new MemoryStream(), new MemoryStream());
        if (!BoneweaveDynamicAtlas.SerializeSkinInfoAndToPNG($"{wearer}", new BinaryWriter(info), new BinaryWriter(atlas)))
            throw new InvalidOperationException($"{wearer}: the default skin can't be created");
        thing.DestroyNow();
        return (atlas.ToArray(), info.ToArray());
    }

    /// <summary>
    /// Hashes the contents in the order of the paths. A .dyn file can name a texture, whose bytes
    /// are added too, so that a change in the image alone also changes the digest. In "a
    /// texture=b.webp c", at is 2, the name starts at 10 and ends before the space at 16, which
    /// gives b.webp. A space must follow the name.
    /// </summary>
    string DigestOf(IEnumerable<string> paths)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var path in paths)
        {
            hash.AppendData(builtAssets.BytesOf(path).Span);
            if (builtAssets.BytesOf(path) is { Length: > 0 } text && path.EndsWith(".dyn", StringComparison.Ordinal)
                && System.Text.Encoding.UTF8.GetString(text.Span) is var atlas && atlas.IndexOf("texture=") is > 0 and var at)
                hash.AppendData(builtAssets.BytesOf(atlas[(at + 8)..atlas.IndexOf(' ', at)]).Span);
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }
}
