using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>
/// Sprites for tasks in which the player furnishes a friend's room: bubbles that show which furniture is missing, and the catalogue's background.
/// </summary>
static class MatchTask
{
    static readonly SKColor shadowColor = Hex(0x6A3A4A);

    public static IEnumerable<UiSprite> All =>
    [
        Bubble("Img_March_Decor_Bg", SKColors.White, Hex(0xFFF4E8), Hex(0xE7CDBB)),
        Bubble("Img_March_Decor_Bg_s", Hex(0xF48FA3), Hex(0xFFE6EA), Hex(0xD96A82)),
        new("Img_March_Place", 160, 80, static canvas =>
        {
            foreach (var (radius, alpha) in new[] { (70f, 110), (46f, 190) })
            {
                using var ring = Line(SKColors.White.WithAlpha((byte)alpha), 6);
                canvas.DrawOval(80, 40, radius, radius / 2, ring);
            }
            using var middle = Fill(SKColors.White.WithAlpha(150), 4);
            canvas.DrawOval(80, 40, 26, 13, middle);
        }),
        .. EdgeButtons.All.Where(static button => button.Name.StartsWith("Btn_Common_Delete", StringComparison.Ordinal))
            .Select(static broom => broom with { Name = broom.Name.Replace("Delete", "Reset") }),
        new("Img_March_Star", 140, 140, static canvas => EdgeButtons.DrawAsDisabled(canvas, Star)),
        new("Img_March_Star_s", 140, 140, Star),
        new("Img_March_Portrait", 212, 212, static canvas =>
        {
            using (var soft = Fill(shadowColor.WithAlpha(96), 7))
                canvas.DrawCircle(106, 112, 92, soft);
            using (var rim = Fill(SKColors.White))
                canvas.DrawCircle(106, 104, 94, rim);
            using var sky = Fade(Hex(0xC8EBD0), Hex(0xFFF0C8), 18, 190);
            canvas.DrawCircle(106, 104, 86, sky);
        }),
        new("Img_March_Fill", 56, 56, static canvas =>
            UiSprites.DrawPill(canvas, new(0, 0, 56, 56), Hex(0xA5E2D2), Hex(0x6FC6AF)), new(28, 0, 28, 0)),
        new("Img_March_Sun", 48, 128, static canvas =>
        {
            using var sun = Fade(Hex(0xFFF3E6, 0), Hex(0xFFF3E6, 120), 0, 100);
            canvas.DrawRect(0, 0, 48, 128, sun);
        }, new(16, 0, 16, 0)),
        // The tail of a speech bubble.
        new("Img_March_Tail", 52, 44, static canvas =>
        {
            using var tail = Path(static pen =>
            {
                pen.MoveTo(0, 2);
                pen.QuadTo(24, 14, 50, 4);
                pen.QuadTo(36, 32, 0, 40);
                pen.Close();
            });
            using var paper = Fill(SKColors.White);
            canvas.DrawPath(tail, paper);
        }),
        // The background of the furniture list while the player furnishes a friend's room.
        new("Img_March_Bg", 208, 200, static canvas =>
        {
            var at = SKRect.Create(24, 24, 160, 400);
            using (var soft = Fill(Hex(0xA0604E, 64), 12))
                canvas.DrawRoundRect(at, 56, 56, soft);
            using (var paper = Fill(SKColors.White))
                canvas.DrawRoundRect(at, 56, 56, paper);
        }, new(80, 16, 80, 96)),
    ];

    static void Star(SKCanvas canvas) => UiSprites.DrawModel(canvas, Toys.LevelStarIcon(), 112, new(70, 70));

    /// <summary>Draws a speech bubble that shows the player where to put furniture.</summary>
    // WishBubble.blueprint contains the positions of the tip and the icon. Adapt it if you change the shape.
    static UiSprite Bubble(string name, SKColor rim, SKColor face, SKColor lip) => new(name, 156, 188, canvas =>
    {
        using var disc = Path(static pen => pen.AddCircle(78, 78, 62));
        using var tail = Path(static pen =>
        {
            pen.MoveTo(40, 118);
            pen.QuadTo(68, 142, 78, 168);
            pen.QuadTo(88, 142, 116, 118);
            pen.Close();
        });
        using var outline = disc.Op(tail, SKPathOp.Union);
        using (var soft = Fill(shadowColor.WithAlpha(96), 7))
        {
            canvas.Translate(0, 9);
            canvas.DrawPath(outline, soft);
            canvas.Translate(0, -9);
        }
        using (var side = Fill(lip))
        {
            canvas.Translate(0, 5);
            canvas.DrawPath(outline, side);
            canvas.Translate(0, -5);
        }
        using (var edge = Fill(rim))
            canvas.DrawPath(outline, edge);
        using (var pad = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(new(78, 66), 62, [SKColors.White, face], SKShaderTileMode.Clamp)
        })
            canvas.DrawCircle(78, 78, 53, pad);
        using var gleam = Line(SKColors.White.WithAlpha(190), 4);
        canvas.DrawArc(SKRect.Create(34, 34, 88, 88), 200, 46, false, gleam);
    });
}
