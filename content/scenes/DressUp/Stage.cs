using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Scenes;

/// <summary>
/// Draws backgrounds of the dress-up page: a podium for the figure, and scenery that is blurred and paler than the figure. A screen of 1080 × 1920
/// pixels shows the middle of the background. Taller screens show more at the top and bottom.
/// </summary>
static class Stage
{
    public const int Wide = 1080, High = 2400;

    /// <summary>The y coordinates of the figure's feet and of the horizon, on a screen of 1080 × 1920 pixels.</summary>
    public const float FeetY = 1112, HorizonY = FeetY - 168;

    /// <summary>The y coordinates of the background's upper and lower edge. They are only visible on the tallest screens.</summary>
    public const float Top = -240, Bottom = 2160;

    // How far shapes extend beyond the picture, in pixels. Without this, the blur would make the picture's edges transparent.
    const float BlurMargin = 12;

    public static void Draw(SKCanvas canvas, Action<SKCanvas> scenery, uint podium)
    {
        canvas.Translate(0, -Top);
        using (var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(2.2f, 2.2f) })
            canvas.SaveLayer(soft);
        scenery(canvas);
        canvas.Restore();
        DrawSunlight(canvas);
        DrawPodium(canvas, Hex(podium));
    }

    /// <summary>Draws a vertical color gradient across the full width of the background.</summary>
    public static void Field(SKCanvas canvas, float top, float bottom, uint above, uint below)
    {
        using var paint = Fade(Hex(above), Hex(below), top, bottom);
        canvas.DrawRect(-BlurMargin, top - BlurMargin, Wide + 2 * BlurMargin, bottom - top + 2 * BlurMargin, paint);
    }

    /// <summary>Draws floorboards that run towards the viewer.</summary>
    public static void DrawFloorboards(SKCanvas canvas, uint far, uint near, uint seam)
    {
        Field(canvas, HorizonY + BlurMargin, Bottom, far, near);
        using var line = Line(Hex(seam, 56), 2.5f);
        for (var i = -9; i <= 9; i++)
            canvas.DrawLine(Wide / 2 + i * 88, HorizonY, Wide / 2 + i * 240, Bottom, line);
        using var shade = Fade(Hex(seam, 80), Hex(seam, 0), HorizonY, HorizonY + 40);
        canvas.DrawRect(-BlurMargin, HorizonY, Wide + 2 * BlurMargin, 40, shade);
    }

    // The light comes from the upper left, like the light on the figures.
    static void DrawSunlight(SKCanvas canvas)
    {
        using var glow =
            new SKPaint { Shader = SKShader.CreateRadialGradient(new(120, 60), 900, [Hex(0xFFF6D8, 102), Hex(0xFFF6D8, 0)], SKShaderTileMode.Clamp) };
        canvas.DrawRect(0, Top, Wide, High, glow);
    }

    static void DrawPodium(SKCanvas canvas, SKColor color)
    {
        const float x = Wide / 2, y = FeetY - 4, rx = 330, ry = 56, rise = 40;
        using (var shadow = Fill(Hex(0x9A5240, 102), 16))
            canvas.DrawOval(x + 8, y + rise + 12, rx + 14, ry + 6, shadow);
        using (var side = new SKPaint { IsAntialias = true })
        {
            side.Shader = SKShader.CreateLinearGradient(new(x - rx, 0), new(x + rx, 0),
                [Mix(color, SKColors.White, .1f), Mix(color, SKColors.White, .4f), Mix(color, Hex(0x8A4A60), .08f), Mix(color, Hex(0x8A4A60), .28f)],
                [0, .3f, .7f, 1], SKShaderTileMode.Clamp);
            canvas.DrawOval(x, y + rise, rx, ry, side);
            canvas.DrawRect(x - rx, y, 2 * rx, rise, side);
        }
        DrawScallops(canvas, x, y, rx, ry);
        using (var top = new SKPaint { IsAntialias = true })
        {
            top.Shader = SKShader.CreateRadialGradient(new(x - 70, y - 20), rx * 1.1f,
                [Hex(0xFFFDF6), Hex(0xFFF3E4), Hex(0xF5DCC8)], SKShaderTileMode.Clamp);
            canvas.DrawOval(x, y, rx, ry, top);
        }
        using var line = Line(color.WithAlpha(144), 3.5f);
        canvas.DrawOval(x, y, rx - 22, ry - 6, line);
        using var feet = Fill(Hex(0xA05A48, 96), 9);
        canvas.DrawOval(x + 10, y + 4, 96, 13, feet);
    }

    static void DrawScallops(SKCanvas canvas, float x, float y, float rx, float ry)
    {
        using var cream = Fill(Hex(0xFFF6EA));
        using var dark = Fill(Hex(0x9A4050, 80), 3);
        for (var i = 0; i <= 26; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * (i + .5f) / 27);
            var at = new SKPoint(x - cos * (rx - 2), y + sin * ry);
            var size = new SKSize(20 * sin + 4, 6 + 9 * sin);
            canvas.DrawOval(at + new SKSize(1, 5), size, dark);
            canvas.DrawOval(at + new SKSize(0, 1), size, cream);
        }
    }
}
