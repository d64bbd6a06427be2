using Casolet.Content.Things;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Draws the round buttons of the main page, and the plate behind the player's name.</summary>
static class HomeButtons
{
    const int ShadowMargin = 24;

    /// <summary>The radii of large buttons at the page's edges, and of small buttons in the column below the player's name, in pixels.</summary>
    const float Large = 64, Small = 48;

    static readonly SKColor shadowColor = Hex(0x5A3A34);

    // The button of the store has no picture, because the game shows changing pictures of packs on it.
    public static IEnumerable<UiSprite> All =>
    [
        Round("Btn_Main_Tasks", Large, 0xF7CE74, Toys.Tasks), Round("Btn_Main_Dress", Large, 0xCDB4EA, Toys.Dress),
        Round("Btn_Main_Vote", Large, 0xF9B3C0, Toys.Vote), Round("Btn_Main_Phone", Large, 0x9CCBF0, Toys.Phone),
        Round("Btn_Main_Store", Large, 0x9EDCCB, null), Round("Btn_Main_Town", Large, 0xBFE0A0, Toys.Houses, .64f),
        Round("Btn_Main_Diamonds", Small, 0xBFE3FA, Diamonds.Jar), Round("Btn_Main_SignIn", Small, 0xFBD0D9, Toys.GiftCalendar),
        Round("Btn_Main_Fold", 40, 0xF6B3A6, Toys.Fold, .62f), Round("Btn_Main_Unfold", 40, 0xF6B3A6, Toys.Unfold, .62f),
        new("Img_Main_Plate", 90 + 2 * ShadowMargin + 8, 90 + 2 * ShadowMargin + 8,
            static canvas => DrawPlate(canvas, SKRect.Create(ShadowMargin, ShadowMargin, 98, 90)),
            new(45 + ShadowMargin, 45 + ShadowMargin, 45 + ShadowMargin, 45 + ShadowMargin)),
        new("Img_Main_Tag", 38 + 2 * ShadowMargin + 8, 38 + 2 * ShadowMargin,
            static canvas => DrawPlate(canvas, SKRect.Create(ShadowMargin, ShadowMargin, 46, 38)),
            new(19 + ShadowMargin, 19 + ShadowMargin, 19 + ShadowMargin, 19 + ShadowMargin)),
        new("Img_Main_Bar", 40, 28, static canvas =>
        {
            using var groove = Fade(Hex(0xDFC2AB), Hex(0xEBD3BF), 0, 28);
            canvas.DrawRoundRect(0, 0, 40, 28, 14, 14, groove);
        }, new(16, 0, 16, 0)),
        new("Img_Main_BarFill", 30, 20, static canvas => DrawBarFilling(canvas, Hex(0xFFD873), Hex(0xF2B03C)), new(12, 0, 12, 0)),
    ];

    static UiSprite Round(string name, float radius, uint color, Func<Model3D>? toy, float size = .72f)
    {
        var side = 2 * ((int)radius + ShadowMargin);
        return new(name, side, side + 8, canvas =>
        {
            var at = new SKPoint(side / 2f, side / 2f);
            DrawShadow(canvas, SKRect.Create(at.X - radius, at.Y - radius, 2 * radius, 2 * radius), radius, 12, .28f);
            using (var lip = Fill(Mix(Hex(color), shadowColor, .32f)))
                canvas.DrawCircle(at.X, at.Y + 7, radius, lip);
            using (var rim = Fade(SKColors.White, Hex(0xFFF1DE), at.Y - radius, at.Y + radius))
                canvas.DrawCircle(at, radius, rim);
            var face = radius * .875f;
            using (var felt = Fade(Mix(Hex(color), SKColors.White, .45f), Hex(color), at.Y - radius, at.Y + radius))
                canvas.DrawCircle(at, face, felt);
            using (var gleam = Line(SKColors.White.WithAlpha(170), radius * .09f))
                canvas.DrawArc(SKRect.Create(at.X - face * .87f, at.Y - face * .87f, face * 1.74f, face * 1.74f), 200, 50, false, gleam);
            if (toy != null)
                UiSprites.DrawModel(canvas, toy(), 2 * radius * size, new(at.X, at.Y - radius * .06f));
        });
    }

    static void DrawPlate(SKCanvas canvas, SKRect at)
    {
        DrawShadow(canvas, at, at.Height / 2, 9, .22f);
        using var cream = Fade(Hex(0xFFFDF7), Hex(0xFFF0DA), at.Top, at.Bottom);
        canvas.DrawRoundRect(at, at.Height / 2, at.Height / 2, cream);
    }

    static void DrawBarFilling(SKCanvas canvas, SKColor above, SKColor below)
    {
        using (var fill = Fade(above, below, 0, 20))
            canvas.DrawRoundRect(0, 0, 30, 20, 10, 10, fill);
        using var gleam = Fill(SKColors.White.WithAlpha(130));
        canvas.DrawRoundRect(7, 3, 16, 4, 2, 2, gleam);
    }

    static void DrawShadow(SKCanvas canvas, SKRect at, float radius, float depth, float strength)
    {
        using var soft = Fill(shadowColor.WithAlpha((byte)(strength * 255)), depth * .6f);
        canvas.DrawRoundRect(at.Left, at.Top + depth * .8f, at.Width, at.Height, radius, radius, soft);
    }
}
