using Casolet.Art;
using Casolet.Content.Things;
using SkiaSharp;

namespace Casolet.Build;

/// <summary>A paper as the catalogue shows it: a swatch cut from the real one.</summary>
static class PaperIcon
{
    public const string Version = "1 ";
    const int Side = 200;

    public static SKBitmap Draw(Paper paper, PictureStore pictures)
    {
        using var whole = paper.IsFloor ? PaperStudio.Floor(paper, pictures) : PaperStudio.Wall(paper, left: false, pictures);
        var icon = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(icon);
        using var round = new SKPathBuilder();
        round.AddRoundRect(new SKRoundRect(new SKRect(8, 8, Side - 8, Side - 8), 36));
        using var swatch = round.Detach();
        canvas.ClipPath(swatch, antialias: true);
        // From the middle, where the pattern is whole.
        var scale = paper.IsFloor ? .62f : .5f;
        canvas.Translate(Side / 2f, Side / 2f);
        canvas.Scale(scale);
        canvas.DrawBitmap(whole, -whole.Width / 2f, -whole.Height / 2f, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return icon;
    }
}
