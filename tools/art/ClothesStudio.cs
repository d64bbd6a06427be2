using Casolet.Content.People;
using Casolet.Solids;

namespace Casolet.Art;

/// <summary>Draws clothes for the figures that the game dresses: what a piece shows at each place, and what lies on that.</summary>
public static class ClothesStudio
{
    public const string Trim = FigureStudio.TrimMark, Shine = "Shine", Shadow = FigureStudio.ShadowMark, Behind = "_B";

    /// <summary>Pictures by the name of their place and look; then come the marks above, and one for what is seen from behind.</summary>
    public static IReadOnlyDictionary<string, Picture> Pictures(Wearable piece, PictureStore store) => store.Get($"{piece.Key}-{SceneStudio.DigestOf(piece)}", () =>
    {
        var pictures = new Dictionary<string, Picture>();
        foreach (var behind in new[] { false, true })
        {
            var parts = piece.Parts(behind);
            var shining = parts.SelectMany(static part => part.Looks).Where(static look => look.Shines).Select(static look => look.Name + Trim).ToHashSet();
            foreach (var (name, picture) in FigureStudio.Draw(parts))
                if (name != FigureStudio.Blank)
                    pictures.Add((shining.Contains(name) ? name[..^Trim.Length] + Shine : name) + (behind ? Behind : ""), picture);
        }
        return pictures;
    });
}
