using System.Security.Cryptography;
using System.Text.RegularExpressions;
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
    static readonly Lazy<string> figureDigest = new(static () => DigestOf(WithPeople(["content/people/FigureList.cs", .. FilesIn("tools/figures")])));
    static readonly Lazy<string> kitDigest = new(static () => DigestOf(FilesIn("content/interface", "tools/figures", "tools/solids")));

    /// <summary>Stands for all that scenes are drawn by.</summary>
    public static string Digest => digest.Value;

    /// <summary>The same for the parts of figures, which scenes don't change.</summary>
    public static string FigureDigest => figureDigest.Value;

    /// <summary>The same for the interface kit, which scenes don't show.</summary>
    public static string KitDigest => kitDigest.Value;

    public static SKBitmap Get(Scene scene, PictureStore store) =>
        store.Get($"{scene.Name}-{Digest}", () => new Dictionary<string, Picture> { ["all"] = new(Draw(scene), default) })["all"].Bitmap;

    public static SKBitmap Draw(Scene scene, int rays = FinishedRays)
    {
        var picture = new SKBitmap(scene.Width, scene.Height);
        using var canvas = new SKCanvas(picture);
        scene.Draw(canvas, rays);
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

    /// <summary>Adds those of the people's files whose types are named in these, or in one that is added: a coat that nobody wears here changes nothing.</summary>
    static HashSet<string> WithPeople(IEnumerable<string> files)
    {
        var found = files.ToHashSet();
        // Motions turn what has been drawn; no picture shows them.
        var people = FilesIn("content/people").Where(static file => Path.GetFileName(file) != "Motions.cs")
            .Select(static file => (File: file, Types: DeclaredType().Matches(File.ReadAllText(file)).Select(static type => type.Value).ToList())).ToList();
        var open = new Queue<string>(found);
        while (open.TryDequeue(out var file))
        {
            var words = Word().Matches(File.ReadAllText(file)).Select(static word => word.Value).ToHashSet();
            foreach (var (next, types) in people)
                if (types.Exists(words.Contains) && found.Add(next))
                    open.Enqueue(next);
        }
        return found;
    }

    [GeneratedRegex(@"(?<=\b(class|record|struct|enum|interface) )[A-Z]\w*")]
    private static partial Regex DeclaredType();

    [GeneratedRegex(@"\b[A-Z]\w*")]
    private static partial Regex Word();
}
