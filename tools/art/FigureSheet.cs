using Casolet.Content.People;
using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>All figures at rest, put together from the pictures of their parts as the game does it, in several colours.</summary>
public static class FigureSheet
{
    const int Wide = 620;
    const int High = 980;

    // Skin, hair, clothes, hat: none is the figure's own.
    static readonly uint?[][] dyes =
    [
        [null, null, null, null],
        [0xFFE6D4, 0xF3CF7A, 0xF2A2B0, 0x8FD3C1],
        [0xD9A07A, 0x5A3A34, 0x86B4E8, 0xFFF6E8],
        [0x8E5A3E, 0x3C2A2E, 0xF9D36E, 0xF0798D],
        [0xF3C29E, 0xB9AFC9, 0xFFF8F0, 0x9C7BB8],
    ];

    public static SKBitmap Draw(PictureStore store)
    {
        var sheet = new SKBitmap(Wide * dyes.Length, High * FigureList.All.Count);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(new SKColor(0xFFF7EBDD));
        for (var row = 0; row < FigureList.All.Count; row++)
            for (var column = 0; column < dyes.Length; column++)
            {
                canvas.Save();
                canvas.Translate(Wide * (column + .5f), High * (row + 1) - 40);
                canvas.SaveLayer();
                Draw(canvas, FigureList.All[row], FigureStudio.Pictures(FigureList.All[row], store), dyes[column]);
                canvas.Restore();
                canvas.Restore();
            }
        return sheet;
    }

    static void Draw(SKCanvas canvas, Figure figure, IReadOnlyDictionary<string, Solids.Picture> pictures, uint?[] dyes)
    {
        foreach (var part in figure.Parts.Where(static part => part.Looks.Count > 0))
        {
            var group = part.Name switch
            {
                "tou" or "er" or "shenti" or ['s', 'b', ..] or ['t', 'u', 'i', ..] => 0,
                ['f', 'a', 'H' or 'Q' or 'L' or 'M', ..] => 1,
                ['h', 'a', 't', ..] => 3,
                _ => 2,
            };
            var tint = part.Tint != FigurePart.White && dyes[group] is { } dye ? dye : part.Tint;
            var look = part.Looks[0];
            if (pictures.TryGetValue(look.Name + FigureStudio.ShadowMark, out var cast))
                Stamp(canvas, cast, FigureStudio.ShadowStep, FigurePart.White, SKBlendMode.SrcATop);
            Stamp(canvas, pictures[look.Name], 1, tint, SKBlendMode.SrcOver);
            if (pictures.TryGetValue(look.Name + FigureStudio.TrimMark, out var trim))
                Stamp(canvas, trim, 1, look.Shines ? FigurePart.Gleam(tint) : FigurePart.White, look.Shines ? SKBlendMode.Plus : SKBlendMode.SrcOver);
        }
    }

    static void Stamp(SKCanvas canvas, Solids.Picture picture, int step, uint dye, SKBlendMode blend)
    {
        using var filter = SKColorFilter.CreateBlendMode(new SKColor(dye | 0xFF000000), SKBlendMode.Modulate);
        using var paint = new SKPaint { ColorFilter = filter, BlendMode = blend };
        var (bitmap, origin) = picture;
        canvas.DrawBitmap(bitmap, SKRect.Create(-origin.X * step, -origin.Y * step, bitmap.Width * step, bitmap.Height * step), new SKSamplingOptions(SKFilterMode.Linear), paint);
    }
}
