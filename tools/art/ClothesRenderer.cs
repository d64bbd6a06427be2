using Casolet.Content.People;
using Casolet.Figures;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws the clothes that the game puts on its figures. For each place on the figure, there is an image, its trim and its shadow.</summary>
public static class ClothesRenderer
{
    public const string TrimSuffix = FigureRenderer.TrimSuffix, ShineSuffix = "Shine", ShadowSuffix = FigureRenderer.ShadowSuffix, BackSuffix = "_B";

    /// <summary>Suffix of images that keep their colors when the piece is dyed, such as a white collar or a red bow.</summary>
    public const string UndyedSuffix = "Own";

    /// <summary>
    /// Returns the pictures of a piece by name. A name consists of the place and the look, and can have one
    /// of the suffixes above. Names of back views also end with <see cref="BackSuffix"/>.
    /// </summary>
    public static IReadOnlyDictionary<string, Picture> GetPictures(Wearable piece, PictureStore store) =>
        store.Get($"{piece.Key}-{SceneRenderer.DigestOf(piece)}", () => Draw(piece));

    static Dictionary<string, Picture> Draw(Wearable piece)
    {
        var pictures = new Dictionary<string, Picture>();
        foreach (var behind in new[] { false, true })
        {
            var parts = piece.Parts(behind);
            var looks = parts.SelectMany(static part => part.Looks).ToList();
            var shining = looks.Where(static look => look.Shines).Select(static look => look.Name + TrimSuffix).ToHashSet();
            var own = looks.Where(static look => !IsDyed(look)).Select(static look => look.Name).ToHashSet();
            foreach (var (name, picture) in FigureRenderer.Draw(parts))
                if (name != FigureRenderer.Blank)
                    pictures.Add(Marked(name) + (behind ? BackSuffix : ""), picture);

            string Marked(string name) =>
                shining.Contains(name) ? name[..^TrimSuffix.Length] + ShineSuffix : own.Contains(name) ? name + UndyedSuffix : name;
        }
        return pictures;
    }

    // Only dyed images have a trim, which keeps its own colors.
    static bool IsDyed(FigureLook look)
    {
        using var recorder = new SKPictureRecorder();
        look.DrawTrim(recorder.BeginRecording(
            SKRect.Create(-FigureRenderer.Wide, -FigureRenderer.High, FigureRenderer.Wide * 2, FigureRenderer.High * 2)));
        using var drawn = recorder.EndRecording();
        return drawn.ApproximateOperationCount > 0;
    }
}
