using Casolet.Content.People;
using Casolet.Figures;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws clothes for the figures that the game dresses: what a piece shows at each place, and what lies on that.</summary>
public static class ClothesStudio
{
    public const string Trim = FigureStudio.TrimMark, Shine = "Shine", Shadow = FigureStudio.ShadowMark, Behind = "_B";

    /// <summary>A picture that keeps its own colors, whatever the piece is dyed with: a white collar, a red bow.</summary>
    public const string Own = "Own";

    /// <summary>Pictures by the name of their place and look; then come the marks above, and one for what is seen from behind.</summary>
    public static IReadOnlyDictionary<string, Picture> Pictures(Wearable piece, PictureStore store) =>
        store.Get($"{piece.Key}-{SceneStudio.DigestOf(piece)}", () => Draw(piece));

    static Dictionary<string, Picture> Draw(Wearable piece)
    {
        var pictures = new Dictionary<string, Picture>();
        foreach (var behind in new[] { false, true })
        {
            var parts = piece.Parts(behind);
            var looks = parts.SelectMany(static part => part.Looks).ToList();
            var shining = looks.Where(static look => look.Shines).Select(static look => look.Name + Trim).ToHashSet();
            var own = looks.Where(static look => !IsDyed(look)).Select(static look => look.Name).ToHashSet();
            foreach (var (name, picture) in FigureStudio.Draw(parts))
                if (name != FigureStudio.Blank)
                    pictures.Add(Marked(name) + (behind ? Behind : ""), picture);

            string Marked(string name) => shining.Contains(name) ? name[..^Trim.Length] + Shine : own.Contains(name) ? name + Own : name;
        }
        return pictures;
    }

    // Only what is dyed has something above that isn't.
    static bool IsDyed(FigureLook look)
    {
        using var recorder = new SKPictureRecorder();
        look.DrawTrim(recorder.BeginRecording(SKRect.Create(-FigureStudio.Wide, -FigureStudio.High, FigureStudio.Wide * 2, FigureStudio.High * 2)));
        using var drawn = recorder.EndRecording();
        return drawn.ApproximateOperationCount > 0;
    }
}
