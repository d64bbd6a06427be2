using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>
/// Sprites that only the dress-up page uses: frames for the characters' heads, color buttons, the button that shows a character from behind,
/// and the button for a random outfit.
/// </summary>
static class DressUpButtons
{
    const string Girl = "M18 7 a6 6 0 1 0 12 0 a6 6 0 1 0 -12 0 Z M20.4 14.4 L11 24 L14 27 L19.6 21.6 L13.6 39 "
        + "L34.4 39 L28.4 21.6 L34 27 L37 24 L27.6 14.4 Z";
    const string ArrowAround = "M8 27 C-3 34 8 42 24 42 C38 42 47 38 43 30 M38.5 35.5 L42.4 28.4 L49.5 32";
    const string Drop = "M24 5 C29 14 37 21 37 30 C37 37.5 31.2 43 24 43 C16.8 43 11 37.5 11 30 C11 21 19 14 24 5 Z";

    static readonly SKColor panel = Hex(0xFFF9F1), pink = Hex(0xF48FA3), shadowColor = Hex(0xA86E52);

    public static IEnumerable<UiSprite> All =>
    [
        EdgeButtons.Button("Btn_DressUp_Turn", 0xFFFDF9, 0xE9CDBB, DrawTurningGirl),
        EdgeButtons.Button("Btn_DressUp_Random", 0xF9CB62, 0xDB9F35, DrawDice),
        new("Icon_Fashion_Role001", 172, 172, static canvas => DrawPortraitFrame(canvas, SKColors.White)),
        new("Icon_Fashion_Role002", 172, 172, static canvas => DrawPortraitFrame(canvas, pink)),
        new("Img_DressUp_Head", 108, 108, static canvas => { using var disc = Fill(SKColors.White); canvas.DrawCircle(54, 54, 54, disc); }),
        new("Img_DressUp_Dye", 66, 66, static canvas => DrawColorButtonFrame(canvas)),
        new("Img_DressUp_Dye_s", 88, 88, static canvas => { using var ring = Line(pink, 6); canvas.DrawCircle(44, 44, 36, ring); }),
        new("Img_DressUp_CanDye", 44, 44, static canvas => DrawDyeableBadge(canvas)),
    ];

    /// <summary>Draws a round frame for a portrait. The inside is transparent.</summary>
    static void DrawPortraitFrame(SKCanvas canvas, SKColor color)
    {
        const float middle = 86, outer = 62, inner = 52;
        using (var soft = Fill(shadowColor.WithAlpha(90), 7))
            DrawRing(canvas, middle, middle + 6, outer, inner, soft);
        using (var lip = Fill(Mix(color, shadowColor, .3f)))
            DrawRing(canvas, middle, middle + 5, outer, inner, lip);
        using var rim = Fill(color);
        DrawRing(canvas, middle, middle, outer, inner, rim);
    }

    /// <summary>Draws the frame of a color button. On top of a colored square, it makes the square look round.</summary>
    static void DrawColorButtonFrame(SKCanvas canvas)
    {
        const float middle = 33, hole = 30;
        using (var sheet = Fill(panel))
        using (var shape = new SKPathBuilder { FillType = SKPathFillType.EvenOdd })
        {
            shape.AddRect(new(0, 0, 66, 66));
            shape.AddCircle(middle, middle, hole);
            using var around = shape.Detach();
            canvas.DrawPath(around, sheet);
        }
        using (var below = Line(shadowColor.WithAlpha(70), 3.5f))
            canvas.DrawArc(SKRect.Create(middle - hole, middle - hole, 2 * hole, 2 * hole), 20, 140, false, below);
        using (var rim = Line(shadowColor.WithAlpha(46), 2))
            canvas.DrawCircle(middle, middle, hole - .5f, rim);
        canvas.RotateDegrees(-28, middle, middle);
        using var shine = Fill(SKColors.White.WithAlpha(120), 1);
        canvas.DrawOval(middle, middle - 17, 11, 5.5f, shine);
    }

    /// <summary>Draws the badge for clothes that can be dyed: three drops of paint.</summary>
    static void DrawDyeableBadge(SKCanvas canvas)
    {
        using var drop = SKPath.ParseSvgPathData(Drop);
        foreach (var (x, y, turn, color) in new[] { (13f, 24f, -24f, 0x8FD3C1u), (31f, 24f, 24f, 0xF9CB62u), (22f, 18f, 0f, 0xF48FA3u) })
        {
            canvas.Save();
            canvas.Translate(x, y);
            canvas.RotateDegrees(turn);
            canvas.Scale(.42f);
            canvas.Translate(-24, -24);
            using (var rim = Line(SKColors.White, 9))
                canvas.DrawPath(drop, rim);
            using var paint = Fill(Hex(color));
            canvas.DrawPath(drop, paint);
            canvas.Restore();
        }
    }

    static void DrawTurningGirl(SKCanvas canvas, SKPoint middle)
    {
        const float size = 70;
        canvas.Translate(middle.X - size / 2, middle.Y - size / 2);
        canvas.Scale(size / 48);
        using (var girl = SKPath.ParseSvgPathData(Girl))
        using (var fill = Fill(Ink))
            canvas.DrawPath(girl, fill);
        using var arrow = SKPath.ParseSvgPathData(ArrowAround);
        // A gap between the arrow and the dress
        using (var gap = Line(Hex(0xFFFDF9), 9))
            canvas.DrawPath(arrow, gap);
        using var pen = Line(Hex(0xE0607E), 4.4f);
        canvas.DrawPath(arrow, pen);
    }

    static void DrawDice(SKCanvas canvas, SKPoint middle)
    {
        canvas.Translate(middle.X, middle.Y);
        canvas.RotateDegrees(-10);
        using var face = Fill(SKColors.White);
        canvas.DrawRoundRect(-27, -27, 54, 54, 14, 14, face);
        using var dot = Fill(Hex(0xDB9F35));
        foreach (var (x, y) in new[] { (-13f, -13f), (13f, -13f), (0f, 0f), (-13f, 13f), (13f, 13f) })
            canvas.DrawCircle(x, y, 5, dot);
    }

    static void DrawRing(SKCanvas canvas, float x, float y, float outer, float inner, SKPaint paint)
    {
        using var shape = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        shape.AddCircle(x, y, outer);
        shape.AddCircle(x, y, inner);
        using var ring = shape.Detach();
        canvas.DrawPath(ring, paint);
    }
}
