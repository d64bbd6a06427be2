using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Casolet.Content.Interface;
using Casolet.Content.People;
using Casolet.Content.Scenes;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws the scenes that fill whole pages, and the icons of clothes. This takes long, so the pictures are stored.</summary>
public static partial class SceneRenderer
{
    const int RaysPerPixel = 24;

    const string PeopleFolder = "content/people", ThingsFolder = "content/things", FiguresFolder = "tools/figures", SolidsFolder = "tools/solids";

    // Files can use the functions in this folder without naming their class, so every digest must include the whole folder.
    const string SharedFolder = "content/things/Shared";

    static readonly Lazy<string> digest = new(static () =>
        Sources.DigestOf(Sources.FilesIn("content/scenes", FiguresFolder, SolidsFolder, SharedFolder), [PeopleFolder, ThingsFolder]));
    static readonly ConcurrentDictionary<Type, string> figureDigests = [];
    static readonly ConcurrentDictionary<string, string> clothesCodeDigests = [];
    static readonly Lazy<string> clothesDigest = new(static () => DigestOfPeople(["content/interface/ClothesIcons.cs"]));
    static readonly Lazy<string> petsDigest = new(static () => DigestOfPeople(["content/interface/PetIcons.cs"]));
    static readonly Lazy<string> mannequinsDigest = new(static () => DigestOfPeople([], nameof(Mannequins)));
    static readonly Lazy<string> guestsDigest = new(static () => DigestOfPeople(["content/contests/Guests.cs"]));
    static readonly Lazy<string> townDigest = new(static () =>
        Sources.DigestOf(Sources.FilesIn("content/town", SolidsFolder, SharedFolder).Append($"{FiguresFolder}/DrawingHelper.cs"), [ThingsFolder]));
    static readonly Lazy<string> uiSpriteDigest = new(static () =>
        Sources.DigestOf(Sources.FilesIn("content/interface", FiguresFolder, SolidsFolder, SharedFolder),
            [PeopleFolder, ThingsFolder, "content/scenes", "content/town"]));

    /// <summary>A digest of all source files that determine how scenes look.</summary>
    public static string SourceDigest => digest.Value;

    /// <summary>Returns a digest of the source files that determine how a figure's parts look.</summary>
    public static string DigestOf(Figure figure) => figureDigests.GetOrAdd(figure.Source, static source =>
        Sources.DigestOf(Sources.FilesIn(FiguresFolder, SolidsFolder, SharedFolder), [PeopleFolder, ThingsFolder], source.Name, "Places", "Props"));

    /// <summary>Returns a digest for a piece of clothing: of the code that draws it, and of its entry in the list of clothes.</summary>
    public static string DigestOf(Wearable piece)
    {
        var sewing = clothesCodeDigests.GetOrAdd(string.Join(' ', piece.SourceCodeNames.SkipLast(1)),
            static types => DigestOfPeople([], types.Split(' ')));
        return Sources.DigestOf(sewing + string.Concat(entries.Value[piece.Name]));
    }

    static readonly Lazy<ILookup<string, string>> entries = new(static () =>
        FindClothingDefinitions(Sources.GetNormalizedCode(Sources.FilesIn(PeopleFolder)
            .Where(static file => Path.GetFileName(file) is "Collection.cs" or "PetOutfits.cs"))));

    /// <summary>Finds the source code that defines each piece of clothing, by the name of the piece. Several pieces can have the same name.</summary>
    internal static ILookup<string, string> FindClothingDefinitions(string code) =>
        ClothingEntryPattern().Matches(code).ToLookup(static entry => entry.Groups[1].Value, static entry => entry.Value);

    // Matches a call whose first argument is the name of a piece of clothing, up to the closing parenthesis.
    [GeneratedRegex("""\w+\("(\w+)",([^()]|(?<open>\()|(?<-open>\)))*\)""")]
    private static partial Regex ClothingEntryPattern();

    static string DigestOfPeople(IEnumerable<string> files, params string[] types) =>
        Sources.DigestOf(files.Concat(Sources.FilesIn(FiguresFolder)), [PeopleFolder], types);

    public static string ClothesDigest => clothesDigest.Value;

    /// <summary>A digest of all source files that determine how the interface's sprites look.</summary>
    public static string UiSpriteDigest => uiSpriteDigest.Value;

    /// <summary>Returns the icons of all clothes by name, with one dictionary for each tab of the dress-up page.</summary>
    public static IEnumerable<IReadOnlyDictionary<string, Picture>> GetClothesIcons(PictureStore store) =>
        ClothesIcons.Lists.Select(list => store.Get($"Clothes_{list.List}-{ClothesDigest}", () => DrawAll(list.Icons)));

    public static string GuestsDigest => guestsDigest.Value;

    public static string TownDigest => townDigest.Value;

    public static string PetsDigest => petsDigest.Value;

    /// <summary>Returns pictures of people in the outfits of the style store, by the name of the outfit.</summary>
    public static IReadOnlyDictionary<string, Picture> GetMannequins(PictureStore store) => store.Get($"Mannequins-{mannequinsDigest.Value}",
        static () => DrawAll(Mannequins.All.Select(static one => new UiSprite(one.Outfit, Mannequins.Wide, Mannequins.High, one.Draw))));

    public static string MannequinsDigest => mannequinsDigest.Value;

    public static IReadOnlyDictionary<string, Picture> GetPetIcons(PictureStore store) =>
        store.Get($"Clothes_Pets-{PetsDigest}", static () => DrawAll(Content.Interface.PetIcons.All));

    static Dictionary<string, Picture> DrawAll(IEnumerable<UiSprite> sprites) =>
        sprites.ToDictionary(static sprite => sprite.Name, static sprite => new Picture(Draw(sprite), default));

    public static SKBitmap Get(Scene scene, PictureStore store) =>
        store.Get($"{scene.Name}-{SourceDigest}", () => new Dictionary<string, Picture> { ["all"] = new(Draw(scene), default) })["all"].Bitmap;

    public static SKBitmap Draw(Scene scene, int rays = RaysPerPixel) =>
        Bitmaps.Draw(scene.Width, scene.Height, canvas => scene.Draw(canvas, rays));

    public static SKBitmap Draw(UiSprite sprite) => Bitmaps.Draw(sprite.Width, sprite.Height, sprite.Draw);
}
