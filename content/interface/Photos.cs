using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Sprites for taking photos in the game: the camera's viewfinder and buttons, and the printed photo.</summary>
static class Photos
{
    public static IEnumerable<UiSprite> All =>
    [
        new("Img_Photo_Print", 200, 320, static canvas =>
        {
            var at = SKRect.Create(30, 24, 140, 260);
            using (var soft = Fill(Hex(0x4A2A5A, 110), 13))
                canvas.DrawRoundRect(at.Left + 4, at.Top + 14, at.Width, at.Height, 18, 18, soft);
            using (var edge = Fill(Hex(0xE6D6CC)))
                canvas.DrawRoundRect(at.Left, at.Top + 4, at.Width, at.Height, 18, 18, edge);
            using var paper = Fade(Hex(0xFFFEFB), Hex(0xFFF8EF), at.Top, at.Bottom);
            canvas.DrawRoundRect(at, 18, 18, paper);
        }, new(50, 56, 50, 50)),
        new("Img_Photo_Tape", 280, 110, static canvas => DrawTape(canvas)),
        new("Img_Photo_Paw", 64, 64, static canvas => DrawPaw(canvas)),
        // A frame that hides the jagged edges of a rotated photo.
        new("Img_Photo_Rim", 48, 48, static canvas =>
        {
            using var line = Line(Hex(0xE9DCD8), 5);
            canvas.DrawRoundRect(5, 5, 38, 38, 8, 8, line);
        }, new(16, 16, 16, 16)),
        new("Img_Photo_Camera", 330, 330, static canvas => UiSprites.DrawModel(canvas, Signs.Camera(), 250, new(165, 165))),
        new("Img_Photo_Finder", 320, 320, static canvas => DrawViewfinder(canvas), new(140, 140, 140, 140)),
        new("Btn_Photo_Shutter", 250, 260, static canvas =>
        {
            var at = SKRect.Create(25, 20, 200, 200);
            UiSprites.Plain(canvas, at, 100, Hex(0xF48FA3), Hex(0xD96A82), 14);
            UiSprites.DrawHighlight(canvas, at, 100);
            UiSprites.DrawModel(canvas, Signs.Camera(), 150, new(at.MidX, at.MidY - 4));
        }),
        Sign("Icon_Photo_Save", "M24 7 L24 29 M14 20 L24 30 L34 20 M7 32 L7 41 L41 41 L41 32"),
        Sign("Icon_Photo_Share",
            "M24 40 C10 30 6 23 6 17 C6 11 10 8 14.5 8 C19 8 22 11 24 14 C26 11 29 8 33.5 8 C38 8 42 11 42 17 C42 23 38 30 24 40 Z", isLine: false),
    ];

    static UiSprite Sign(string name, string path, bool isLine = true) => new(name, 48, 48, canvas =>
    {
        using var sign = SKPath.ParseSvgPathData(path);
        using var white = isLine ? Line(SKColors.White, 7) : Fill(SKColors.White);
        canvas.DrawPath(sign, white);
    });

    /// <summary>Draws the camera's viewfinder: a dark cover with a hole, and marks at the corners of the hole.</summary>
    static void DrawViewfinder(SKCanvas canvas)
    {
        const float rim = 8, radius = 44, reach = 104;
        var window = SKRect.Create(rim, rim, 320 - 2 * rim, 320 - 2 * rim);
        using (var dusk = Fill(Hex(0x8570C4, 205)))
        {
            canvas.Save();
            canvas.ClipRoundRect(new(window, radius), SKClipOperation.Difference, antialias: true);
            canvas.DrawRect(0, 0, 320, 320, dusk);
            canvas.Restore();
        }
        using (var edge = Line(SKColors.White.WithAlpha(150), 3))
            canvas.DrawRoundRect(window, radius, radius, edge);
        using var mark = Line(SKColors.White, 12);
        using var corner = Path(static pen =>
        {
            pen.MoveTo(rim + 6, rim + reach);
            pen.LineTo(rim + 6, rim + radius);
            pen.ArcTo(new(radius - 6, radius - 6), 0, SKPathArcSize.Small, SKPathDirection.Clockwise, new(rim + radius, rim + 6));
            pen.LineTo(rim + reach, rim + 6);
        });
        for (var i = 0; i < 4; i++)
        {
            canvas.DrawPath(corner, mark);
            canvas.RotateDegrees(90, 160, 160);
        }
    }

    /// <summary>Draws a strip of semi-transparent paper tape with dots and torn ends.</summary>
    static void DrawTape(SKCanvas canvas)
    {
        using var strip = Path(static pen =>
        {
            pen.MoveTo(20, 24);
            pen.LineTo(260, 24);
            for (var i = 0; i < 6; i++)
                pen.LineTo(i % 2 == 0 ? 252 : 260, 24 + (i + 1) * 10);
            pen.LineTo(20, 84);
            for (var i = 0; i < 6; i++)
                pen.LineTo(i % 2 == 0 ? 28 : 20, 84 - (i + 1) * 10);
            pen.Close();
        });
        using (var soft = Fill(Hex(0x6A3A4A, 70), 4))
        {
            canvas.Translate(1, 5);
            canvas.DrawPath(strip, soft);
            canvas.Translate(-1, -5);
        }
        using (var paper = Fade(Hex(0xFFDF93, 236), Hex(0xF9CB62, 236), 24, 84))
            canvas.DrawPath(strip, paper);
        canvas.ClipPath(strip, antialias: true);
        using var dot = Fill(Hex(0xFFF8E6, 235));
        for (var row = 0; row < 3; row++)
            for (var i = 0; i < 11; i++)
                canvas.DrawCircle(18 + i * 26 + row % 2 * 13, 32 + row * 22, 5, dot);
    }

    internal static void DrawPaw(SKCanvas canvas)
    {
        using var ink = Fill(Hex(0xF48FA3, 215), .7f);
        using var pad = Curves.Closed((32, 30), (43, 37), (50, 48), (43, 56), (32, 53), (21, 56), (14, 48), (21, 37));
        canvas.DrawPath(pad, ink);
        foreach (var (x, y, turn) in new[] { (12f, 30f, -26f), (24f, 16f, -8f), (40f, 16f, 8f), (52f, 30f, 26f) })
        {
            canvas.Save();
            canvas.Translate(x, y);
            canvas.RotateDegrees(turn);
            canvas.DrawOval(0, 0, 6, 8.4f, ink);
            canvas.Restore();
        }
    }
}
