using System.Security.Cryptography;
using Casolet.Content.Scenes;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws the scenes of whole pages. They take long, so their pictures are kept like those of things.</summary>
public static class SceneStudio
{
    const int FinishedRays = 24;

    // Scenes are programs: any change of what draws them may change them.
    static readonly Lazy<string> digest = new(static () => DigestOf("content/scenes", "content/people", "tools/figures", "tools/solids"));
    static readonly Lazy<string> figureDigest = new(static () => DigestOf("content/people", "tools/figures"));
    static readonly Lazy<string> kitDigest = new(static () => DigestOf("content/interface", "tools/figures", "tools/solids"));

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

    static string DigestOf(params string[] sources)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in sources.SelectMany(folder => Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories)).Order(StringComparer.Ordinal))
            // Motions turn what has been drawn; no picture shows them.
            if (Path.GetFileName(file) != "Motions.cs")
                hash.AppendData(File.ReadAllBytes(file));
        return Convert.ToHexStringLower(hash.GetHashAndReset())[..16];
    }
}
