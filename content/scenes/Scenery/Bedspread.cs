using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.Scenes;

/// <summary>
/// Draws the quilt that is visible to the left and right of the game in wide windows. It can be tiled in all directions.
/// Its patterns have very little contrast, so that they don't distract from the game.
/// </summary>
static class Bedspread
{
    public const int Side = 960;

    const int PatchesPerSide = 6;
    const float PatchSize = Side / (float)PatchesPerSide, Seam = 3;

    static readonly (uint Ground, Pattern? Print)[] cloths =
    [
        (0xF3D7C6, null), (0xDCEBD2, ClothPatterns.Dots(0xE6F0DD, 32, 4.5f)), (0xF3D3C9, ClothPatterns.Gingham(0xEEC8BF, 20, .45f)), (0xF6DFC5, null),
        (0xDAEAE3, ClothPatterns.Stripes(0xE2EFE8, 32, .5f)), (0xF2D5CB, ClothPatterns.Flowers(0xF6E0D5, 0xF1D3AD, 40, 9)),
        (0xD9ECDD, null), (0xF4DBC8, ClothPatterns.Dots(0xF8E3D3, 26, 4)),
    ];

    /// <summary>Each digit selects the cloth of one patch. Adjacent patches differ, even if the quilt is tiled.</summary>
    static readonly string[] clothIndices = ["073151", "254076", "316234", "207510", "513467", "462023"];

    public static void Draw(SKCanvas canvas, int samples)
    {
        using var sampled = Part.UseSamplesPerUnit(2);
        canvas.Clear(DrawingHelper.Hex(0xE2BFAE));
        for (var row = 0; row < PatchesPerSide; row++)
        {
            var line = new Part();
            for (var column = 0; column < PatchesPerSide; column++)
                AddPatch(line, column, row);
            line.Render().Draw(canvas, SKColors.White, SKColors.White);
        }
    }

    static void AddPatch(Part line, int column, int row)
    {
        float x = (column + .5f) * PatchSize, y = (row + .5f) * PatchSize, half = (PatchSize - Seam) / 2;
        var (ground, print) = cloths[clothIndices[row][column] - '0'];
        var patch = line.Cushion(Square(x, y, half), .2f, FigureMaterial.Felt.In(ground));
        if (print != null)
            patch.PrintPattern(print);
        patch.Stitch(Square(x, y, half - 11), 0xFFF8EF, 8, 9, 2f);
        if (print == null)
            patch.Stitch((column + row) % 3 == 0 ? House(x, y) : Heart(x, y), 0xFFF8EF, 8, 6, 2.6f);
    }

    static SKPath Square(float x, float y, float half) => Curves.Closed(
        (x - half, y - half), (x - half, y - half), (x + half, y - half), (x + half, y - half),
        (x + half, y + half), (x + half, y + half), (x - half, y + half), (x - half, y + half));

    static SKPath Heart(float x, float y) =>
        Curves.Closed((x, y + 30), (x, y + 30), (x - 32, y - 4), (x - 18, y - 27), (x, y - 14), (x, y - 14), (x + 18, y - 27), (x + 32, y - 4));

    static SKPath House(float x, float y) => Curves.Closed(
        (x - 24, y + 28), (x - 24, y + 28), (x - 24, y - 4), (x - 24, y - 4), (x - 34, y - 4), (x - 34, y - 4), (x, y - 34), (x, y - 34),
        (x + 34, y - 4), (x + 34, y - 4), (x + 24, y - 4), (x + 24, y - 4), (x + 24, y + 28), (x + 24, y + 28));
}
