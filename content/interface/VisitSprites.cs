using Casolet.Content.Town;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Sprites for the page on which the player visits another player's home.</summary>
static class VisitSprites
{
    public static IEnumerable<UiSprite> All =>
    [
        House("Img_Visit_House", 140), House("Img_Visit_LargeHouse", 220),
        new("Btn_Visit_Like", 200, 208, static canvas =>
            UiSprites.Plain(canvas, SKRect.Create(24, 24, 152, 152), 76, Hex(0xFFFDF9), Hex(0xF3C6C4), 8)),
        new("Icon_Visit_Heart", 130, 130, static canvas => UiSprites.DrawModel(canvas, Toys.HeartIcon(), 108, new(65, 65))),
        new("Icon_Visit_HeartRim", 130, 130, static canvas =>
        {
            canvas.Translate(17, 17);
            canvas.Scale(2);
            using var rim = Line(Hex(0xE3B7A6), 4.5f);
            using var heart = SKPath.ParseSvgPathData(PhoneSprites.Heart);
            canvas.DrawPath(heart, rim);
        }),
        new("Img_Visit_Bubble", 330, 190, static canvas => Bubble(canvas, SKRect.Create(25, 20, 280, 104))),
    ];

    static UiSprite House(string name, int size) => new(name, size, size, canvas =>
        PhoneSprites.House(canvas, Homes.Cottage(0xFFF3DE, 0xF2798B, 0xF6C455, 0xF7A3B4), new(size / 2f, size / 2f), size * .82f));

    /// <summary>Draws the speech bubble above a person's head.</summary>
    static void Bubble(SKCanvas canvas, SKRect at)
    {
        using var paper = Path(pen => pen.AddRoundRect(new SKRoundRect(at, 48)));
        using var tail = Path(pen =>
        {
            pen.MoveTo(at.MidX - 22, at.Bottom - 6);
            pen.QuadTo(at.MidX - 4, at.Bottom + 14, at.MidX - 2, at.Bottom + 34);
            pen.QuadTo(at.MidX + 16, at.Bottom + 18, at.MidX + 24, at.Bottom - 6);
            pen.Close();
        });
        using var whole = paper.Op(tail, SKPathOp.Union);
        using (var soft = Fill(Hex(0x5A3A34, 76), 6))
        {
            canvas.Translate(0, 7);
            canvas.DrawPath(whole, soft);
            canvas.Translate(0, -7);
        }
        using var white = Fade(SKColors.White, Hex(0xFFF7EE), at.Top, at.Bottom);
        canvas.DrawPath(whole, white);
    }
}
