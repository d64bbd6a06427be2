using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Sprites for tutorials. They darken the page except for a hole, through which the highlighted object is visible.</summary>
public static class GuideShapes
{
    public const string Path = "Atlas/Guide/Guide";

    static readonly SKColor dusk = Hex(0x301C60, 100), rim = Hex(0xFFF3D2);

    public static IEnumerable<UiSprite> All =>
    [
        new("Img_Guide_Circle", 284, 284, static canvas =>
        {
            var middle = new SKPoint(142, 142);
            using (var hole = new SKPaint
            {
                Shader = SKShader.CreateRadialGradient(
                    middle, 141, [Hex(0x35265A, 0), Hex(0x35265A, 0), dusk], [0, .8f, 1], SKShaderTileMode.Clamp)
            })
                canvas.DrawPaint(hole);
            using var ring = Line(rim, 9);
            canvas.DrawCircle(middle, 124, ring);
        }),
        new("Img_Guide_Rectangle", 160, 160, static canvas => Round(canvas, 160, 34), new(70, 70, 70, 70)),
        new("Img_Guide_Ellipse", 204, 204, static canvas => Round(canvas, 204, 52), new(100, 100, 100, 100)),
        new("Img_Guide_Ring", 310, 310, static canvas =>
        {
            using var ring = Line(SKColors.White, 7);
            canvas.DrawCircle(155, 155, 151, ring);
        }),
    ];

    /// <summary>Draws a dark cover with a rounded rectangular hole, which highlights an object in a tutorial.</summary>
    static void Round(SKCanvas canvas, int size, float radius)
    {
        const float soft = 10;
        var hole = SKRect.Create(2 * soft, 2 * soft, size - 4 * soft, size - 4 * soft);
        canvas.Clear(dusk);
        using (var clear = Fill(SKColors.Black, soft / 2))
        {
            clear.BlendMode = SKBlendMode.DstOut;
            canvas.DrawRoundRect(hole, radius, radius, clear);
        }
        using var line = Line(rim, 8);
        canvas.DrawRoundRect(hole, radius, radius, line);
    }
}
