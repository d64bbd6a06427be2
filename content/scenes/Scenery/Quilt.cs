using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.Scenes;

/// <summary>Draws the patchwork quilt that covers a page while it loads. Its patterns are those of the game's clothes.</summary>
static class Quilt
{
    const float Patch = 180, Seam = 7;

    static readonly (uint Ground, Pattern? Print)[] cloths =
    [
        (0xCDEBE2, ClothPatterns.Dots(0xFFFFFF, 30, 4.5f)), (0xFFE4DC, ClothPatterns.Gingham(0xF7B9BE, 22, .6f)),
        (0xFFF3D2, ClothPatterns.Flowers(0xFFFFFF, 0xF9CB62, 40, 11)), (0xDCEAFA, ClothPatterns.Stripes(0xFFFFFF, 30, .4f)),
        (0xFBE9DB, null), (0xEADFF7, ClothPatterns.Flowers(0xFFFFFF, 0xF7B9BE, 42, 10)),
        (0xFFDFE2, ClothPatterns.Dots(0xFFFFFF, 34, 6)), (0xDDF0D6, ClothPatterns.Gingham(0xFFFFFF, 24, .6f)),
    ];

    public static void Draw(SKCanvas canvas, int samples)
    {
        using var sampled = Part.UseSamplesPerUnit(2);
        canvas.Clear(new SKColor(0xFFF3D9CB));
        for (var row = 0; row < 14; row++)
        {
            var line = new Part();
            for (var column = 0; column < 6; column++)
            {
                float x = column * Patch + Patch / 2, y = row * Patch + Patch / 2 - 30, h = Patch / 2 - Seam / 2;
                var (ground, print) = cloths[(column * 3 + row * 5) % cloths.Length];
                var patch = line.Cushion(Curves.Closed(
                    (x - h, y - h), (x - h, y - h), (x, y - h + 2), (x + h, y - h), (x + h, y - h), (x + h - 2, y),
                    (x + h, y + h), (x + h, y + h), (x, y + h - 2), (x - h, y + h),
                    (x - h, y + h), (x - h + 2, y)), .16f, FigureMaterial.Felt.In(ground));
                if (print != null)
                    patch.PrintPattern(print);
                patch.Stitch(Curves.Closed(
                    (x - h + 12, y - h + 12), (x - h + 12, y - h + 12), (x + h - 12, y - h + 12), (x + h - 12, y - h + 12),
                    (x + h - 12, y + h - 12), (x + h - 12, y + h - 12), (x - h + 12, y + h - 12), (x - h + 12, y + h - 12)), 0xFFFFFF, 9, 8, 2.6f);
            }
            line.Render().Draw(canvas, SKColors.White, SKColors.White);
        }
    }
}
