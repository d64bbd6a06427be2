using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Sprites for the free diamonds in the diamond store: a basket, and the discs that show which of the day's diamonds are claimed.</summary>
static class DiamondStore
{
    const int Radius = 46, ShadowMargin = 10;

    public static IEnumerable<UiSprite> All =>
    [
        new("Icon_Store_DiamondBasket", 260, 230, static canvas => UiSprites.DrawModel(canvas, Diamonds.Basket(), 200, new(130, 112))),
        CreateDisc("Img_Store_Taken", 0xF7E6DA, .45f, null),
        CreateDisc("Img_Store_Now", 0xFFE9B8, 1, 0xFFC94F), CreateDisc("Img_Store_Later", 0xF7E6DA, .6f, null),
        new("Img_Store_Play", 72, 72, static canvas =>
        {
            using (var disc = Fill(SKColors.White))
                canvas.DrawCircle(36, 36, 36, disc);
            using var sign = Line(Hex(0x7A68C2), 8);
            sign.Style = SKPaintStyle.StrokeAndFill;
            using var triangle = Corners(new(30, 24), new(50, 36), new(30, 48));
            canvas.DrawPath(triangle, sign);
        }),
    ];

    static UiSprite CreateDisc(string name, uint ground, float strength, uint? ring) =>
        new(name, 2 * (Radius + ShadowMargin), 2 * (Radius + ShadowMargin), canvas =>
        {
            const float middle = Radius + ShadowMargin;
            using (var paper = Fill(Hex(ground)))
                canvas.DrawCircle(middle, middle, Radius, paper);
            using (var faint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * strength)) })
                canvas.SaveLayer(faint);
            UiSprites.DrawModel(canvas, Diamonds.Large(), 54, new(middle, middle));
            canvas.Restore();
            if (ring is { } gold)
            {
                using var pen = Line(Hex(gold), 6);
                canvas.DrawCircle(middle, middle, Radius - 3, pen);
            }
            if (name == "Img_Store_Taken")
                DailyTaskSprites.DrawCheckMark(canvas, new(middle + 26, middle + 26), 21);
        });
}
