using System.Globalization;
using System.Text;
using Casolet.Content.People;
using Casolet.Figures;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Takes figures apart into the pictures and the text that a moving skeleton is made of.</summary>
public static class FigureStudio
{
    // The canvas on which a part is drawn before its empty rims are cut off.
    const int Wide = 1200;
    const int High = 1300;
    const int Foot = 1100;

    public static IReadOnlyDictionary<string, Picture> Pictures(Figure figure, PictureStore store) =>
        store.Get($"{figure.Name}-{SceneStudio.FigureDigest}", () => Draw(figure.Parts));

    static Dictionary<string, Picture> Draw(IReadOnlyList<FigurePart> parts)
    {
        var pictures = parts.ToDictionary(static part => part.Name, static part => Draw(part.Draw));
        foreach (var part in parts)
            if (part.DrawAsleep is { } draw)
                pictures.Add(part.Asleep, Draw(draw));
        return pictures;
    }

    /// <param name="pictures">Where the game finds the pictures.</param>
    public static string Describe(Figure figure, IReadOnlyDictionary<string, Picture> drawn, string pictures)
    {
        var parts = figure.Parts;
        var text = new StringBuilder($"pictures {pictures}\nmix 0.2\n\n");
        var bones = parts.SelectMany(static part => part.Above.Prepend(part.Bone)).DistinctBy(static bone => bone.Name).ToList();
        foreach (var root in bones.Where(static bone => bone.Parent == null))
            Write(text, root, bones, "");
        text.Append('\n');
        foreach (var part in parts)
        {
            text.Append($"slot {part.Name} bone={part.Bone.Name} {Place(part.Name)}\n");
            if (part.DrawAsleep != null)
                text.Append($"  {part.Asleep} {Place(part.Asleep)}\n");
        }
        return text.Append($"\n{figure.Motions}\n").ToString();

        string Place(string name)
        {
            var (bitmap, origin) = drawn[name];
            return $"picture={name} at={Number(bitmap.Width / 2f - origin.X)},{Number(origin.Y - bitmap.Height / 2f)}";
        }
    }

    static void Write(StringBuilder text, FigureBone bone, List<FigureBone> all, string indent)
    {
        text.Append(indent.Length == 0 ? "bone " : indent).Append($"{bone.Name} at={Number(bone.X)},{Number(bone.Y)}\n");
        foreach (var child in all.Where(child => child.Parent == bone.Name))
            Write(text, child, all, indent + "  ");
    }

    static Picture Draw(Action<SKCanvas> draw)
    {
        var bitmap = new SKBitmap(new SKImageInfo(Wide, High, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        // Shine may be brighter than the cover of an edge allows; a pass through plain colours cuts that off.
        using var filter = SKColorFilter.CreateColorMatrix([.9999f, 0, 0, 0, 0, 0, .9999f, 0, 0, 0, 0, 0, .9999f, 0, 0, 0, 0, 0, 1, 0]);
        using var clamp = new SKPaint { ColorFilter = filter };
        canvas.SaveLayer(clamp);
        canvas.Translate(Wide / 2f, Foot);
        draw(canvas);
        canvas.Restore();
        return new Picture(bitmap, new(Wide / 2f, Foot)).Trimmed();
    }

    static string Number(float number) => number.ToString("0.#", CultureInfo.InvariantCulture);
}
