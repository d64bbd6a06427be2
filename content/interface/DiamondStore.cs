using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Sprites for the free diamonds in the diamond store.</summary>
static class DiamondStore
{
    public static IEnumerable<UiSprite> All =>
    [
        new("Icon_Store_DiamondBasket", 260, 230, static canvas => UiSprites.DrawModel(canvas, Diamonds.Basket(), 200, new(130, 112))),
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
}
