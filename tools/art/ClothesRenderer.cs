using Casolet.Content.People;
using Casolet.Figures;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>
/// Draws the clothes of people and pets: for each body part an image that can be dyed, its shadow, and a trim with the details that keep their color.
/// </summary>
public static class ClothesRenderer
{
    public const string TrimImageSuffix = FigureRenderer.TrimImageSuffix, ShineSuffix = "Shine",
        ShadowSuffix = FigureRenderer.ShadowSuffix, BackSuffix = "_B";

    /// <summary>Suffix of images that keep their colors when the player dyes the clothes, such as a white collar or a red bow.</summary>
    public const string UndyedSuffix = "Own";

    /// <summary>
    /// Returns the images of a piece of clothing by name. Names begin with the body part and can end with suffixes,
    /// such as <see cref="UndyedSuffix"/>, or <see cref="BackSuffix"/> for the view from behind.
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
            var shining = looks.Where(static look => look.HasHighlights).Select(static look => look.Name + TrimImageSuffix).ToHashSet();
            var own = looks.Where(static look => !IsDyed(look)).Select(static look => look.Name).ToHashSet();
            foreach (var (name, picture) in FigureRenderer.Draw(parts))
                if (name != FigureRenderer.BlankPicture)
                    pictures.Add(Marked(name) + (behind ? BackSuffix : ""), picture);

            string Marked(string name) =>
                shining.Contains(name) ? name[..^TrimImageSuffix.Length] + ShineSuffix : own.Contains(name) ? name + UndyedSuffix : name;
        }
        return pictures;
    }

    // Only images that can be dyed have a trim, an additional image with the details that keep their own colors.
    static bool IsDyed(FigureLook look)
    {
        using var recorder = new SKPictureRecorder();
        look.DrawTrim(recorder.BeginRecording(
            SKRect.Create(-FigureRenderer.Wide, -FigureRenderer.High, FigureRenderer.Wide * 2, FigureRenderer.High * 2)));
        using var drawn = recorder.EndRecording();
        return drawn.ApproximateOperationCount > 0;
    }
}
