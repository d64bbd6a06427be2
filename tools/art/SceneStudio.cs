using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text.RegularExpressions;
using Casolet.Content.Interface;
using Casolet.Content.People;
using Casolet.Content.Scenes;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws the scenes of whole pages. They take long, so their pictures are kept like those of things.</summary>
public static partial class SceneStudio
{
    const int FinishedRays = 24;

    // Scenes are programs: any change of what draws them may change them.
    static readonly Lazy<string> digest = new(static () => DigestOf(WithPeople(FilesIn("content/scenes", "tools/figures", "tools/solids"))));
    static readonly ConcurrentDictionary<Type, string> figureDigests = [];
    static readonly ConcurrentDictionary<string, string> wornDigests = [];
    static readonly Lazy<string> clothesDigest = new(static () => DigestOf(WithPeople(["content/interface/ClothesIcons.cs", .. FilesIn("tools/figures")])));
    static readonly Lazy<string> petsDigest = new(static () => DigestOf(WithPeople(["content/interface/PetIcons.cs", .. FilesIn("tools/figures")])));
    static readonly Lazy<string> mannequinsDigest = new(static () => DigestOf(WithPeople(FilesIn("tools/figures"), nameof(Mannequins))));
    static readonly Lazy<string> guestsDigest = new(static () => DigestOf(WithPeople(["content/contests/Guests.cs", .. FilesIn("tools/figures")])));
    static readonly Lazy<string> townDigest = new(static () => DigestOf(FilesIn("content/town", "content/things/Outdoors", "tools/solids").Append("content/things/Forest/Park.cs").Append("tools/figures/Brush.cs")));
    static readonly Lazy<string> kitDigest = new(static () => DigestOf(WithPeople(FilesIn("content/interface", "tools/figures", "tools/solids"))));

    /// <summary>Stands for all that scenes are drawn by.</summary>
    public static string Digest => digest.Value;

    /// <summary>The same for the parts of a figure, which scenes don't change, nor others.</summary>
    public static string DigestOf(Figure figure) => figureDigests.GetOrAdd(figure.Source, static source =>
        DigestOf(WithPeople(FilesIn("tools/figures"), source.Name, "Places", "Props")));

    /// <summary>And for a piece of the wardrobe: what sews it, and the line that lists it.</summary>
    public static string DigestOf(Wearable piece)
    {
        var files = wornDigests.GetOrAdd(string.Join(' ', piece.Words.SkipLast(1)), static types => DigestOf(WithPeople(FilesIn("tools/figures"), types.Split(' '))));
        var lines = FilesIn("content/people").Where(static file => Path.GetFileName(file) is "Collection.cs" or "PetOutfits.cs").Order(StringComparer.Ordinal).SelectMany(File.ReadLines).Where(line => line.Contains($"\"{piece.Name}\""));
        return Convert.ToHexStringLower(SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(files + string.Concat(lines))))[..16];
    }

    public static string ClothesDigest => clothesDigest.Value;

    /// <summary>The same for the interface kit, which scenes don't show.</summary>
    public static string KitDigest => kitDigest.Value;

    /// <summary>The icons of all that one can wear, list by list: sewing them takes longer than the rest of the interface.</summary>
    public static IEnumerable<IReadOnlyDictionary<string, Picture>> Clothes(PictureStore store) => ClothesIcons.Lists.Select(list => store.Get($"Clothes_{list.List}-{ClothesDigest}",
        () => list.Icons.ToDictionary(static icon => icon.Name, static icon => new Picture(Draw(icon), default))));

    public static string GuestsDigest => guestsDigest.Value;

    public static string TownDigest => townDigest.Value;

    public static string PetsDigest => petsDigest.Value;

    /// <summary>Who wears the store's outfits, by their names.</summary>
    public static IReadOnlyDictionary<string, Picture> MannequinPictures(PictureStore store) => store.Get($"Mannequins-{mannequinsDigest.Value}",
        static () => Mannequins.All.ToDictionary(static one => one.Outfit, static one => new Picture(Draw(new KitSprite(one.Outfit, Mannequins.Wide, Mannequins.High, one.Draw)), default)));

    public static string MannequinsDigest => mannequinsDigest.Value;

    public static IReadOnlyDictionary<string, Picture> PetIcons(PictureStore store) =>
        store.Get($"Clothes_Pets-{PetsDigest}", static () => Content.Interface.PetIcons.All.ToDictionary(static icon => icon.Name, static icon => new Picture(Draw(icon), default)));

    public static SKBitmap Get(Scene scene, PictureStore store) =>
        store.Get($"{scene.Name}-{Digest}", () => new Dictionary<string, Picture> { ["all"] = new(Draw(scene), default) })["all"].Bitmap;

    public static SKBitmap Draw(Scene scene, int rays = FinishedRays)
    {
        var picture = new SKBitmap(scene.Width, scene.Height);
        using var canvas = new SKCanvas(picture);
        scene.Draw(canvas, rays);
        return picture;
    }

    public static SKBitmap Draw(KitSprite sprite)
    {
        var picture = new SKBitmap(sprite.Width, sprite.Height);
        using var canvas = new SKCanvas(picture);
        sprite.Draw(canvas);
        return picture;
    }

    static string DigestOf(IEnumerable<string> files)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in files.Order(StringComparer.Ordinal))
            hash.AppendData(File.ReadAllBytes(file));
        return Convert.ToHexStringLower(hash.GetHashAndReset())[..16];
    }

    static IEnumerable<string> FilesIn(params string[] folders) => folders.SelectMany(static folder => Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories));

    /// <summary>Adds those of the people's files whose types are named here, in these files, or in one that is added: a coat that nobody wears changes nothing.</summary>
    static HashSet<string> WithPeople(IEnumerable<string> files, params string[] named)
    {
        var found = files.ToHashSet();
        // Motions turn what has been drawn; no picture shows them.
        var people = FilesIn("content/people").Where(static file => !Path.GetFileName(file).Contains("Motions", StringComparison.Ordinal))
            .Select(static file => (File: file, Types: DeclaredType().Matches(File.ReadAllText(file)).Select(static type => type.Value).ToList())).ToList();
        var open = new Queue<string>(found);
        Add(named.ToHashSet());
        while (open.TryDequeue(out var file))
            Add(Word().Matches(File.ReadAllText(file)).Select(static word => word.Value).ToHashSet());
        return found;

        void Add(HashSet<string> words)
        {
            foreach (var (next, types) in people)
                if (types.Exists(words.Contains) && found.Add(next))
                    open.Enqueue(next);
        }
    }

    [GeneratedRegex(@"(?<=\b(class|record|struct|enum|interface) )[A-Z]\w*")]
    private static partial Regex DeclaredType();

    [GeneratedRegex(@"\b[A-Z]\w*")]
    private static partial Regex Word();
}
