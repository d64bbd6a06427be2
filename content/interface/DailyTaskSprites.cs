using Casolet.Content.Things;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Sprites for the page with the daily tasks: a clipboard with a sheet of paper, and the box with the reward.</summary>
static class DailyTaskSprites
{
    const int ShadowMargin = 24;

    static readonly Camera front = Camera.FromAngles(0, 7, 10);
    static readonly Light light = Light.Room with { SunDirection = Vector3.Normalize(new(-.42f, .8f, .75f)) };
    static readonly Present present = new(0xF6A9B7, 0xF48FA3, 0xF9CB62);
    static readonly SKColor shadowColor = Hex(0x8A4A44);

    public static IEnumerable<UiSprite> All =>
    [
        new("Img_DailyTask_Board", 1040, 700, static canvas => DrawClipboard(canvas, SKRect.Create(16, 12, 1008, 660)), new(0, 150, 0, 150)),
        new("Img_DailyTask_Clip", 420, 180, static canvas => Stamp(canvas, Clip(), 37, new(210, 84))),
        CreateCard("Img_DailyTask_Row"),
        Bar("ProBar_DailyTask_Bg003", 32, static (canvas, at) => DrawBarGroove(canvas, at)),
        Bar("ProBar_DailyTask_Bg003_01", 24, static (canvas, at) => DrawBarFilling(canvas, at, 0xF9CB62)),
        Bar("ProBar_DailyTask_Done", 24, static (canvas, at) => DrawBarFilling(canvas, at, 0x7CCBB5)),
        Bar("ProBar_DailyTask_All", 50, static (canvas, at) => DrawBarGroove(canvas, at)),
        Bar("ProBar_DailyTask_All_01", 42, static (canvas, at) => DrawBarFilling(canvas, at, 0xF48FA3)),
        Bar("Img_DailyTask_Time", 54, static (canvas, at) => { using var paper = Fill(Hex(0xFBE6D6)); canvas.DrawRoundRect(at, 27, 27, paper); }),
        Button("Btn_DailyTask_Get", 0x7CCBB5, 0x4FA58C), Button("Btn_Common_Cancel001", 0xF9CB62, 0xDB9F35),
        new("Btn_Common_Purchased001", 8, 8, static _ => { }),
        new("Img_DailyTask_Tick", 76, 76, static canvas => DrawCheckMark(canvas, new(38, 38), 36)),
        new("Icon_DailyTask_Bg004", 230, 230, static canvas => Box(canvas, present.Closed(), 114)),
        // The reward box after the player has opened it. The lid leans against its back.
        new("Icon_DailyTask_Bg004_01", 230, 230, static canvas => Box(canvas, present.Open(), 126)),
        new("Img_DailyTask_Clock", 32, 32, static canvas => Clock(canvas, new(16, 16), 13, Hex(0xB5765E), 4.5f)),
    ];

    public static void Clock(SKCanvas canvas, SKPoint at, float radius, SKColor color, float wide)
    {
        using var pen = Line(color, wide);
        canvas.DrawCircle(at, radius - wide / 2, pen);
        canvas.DrawLine(at.X, at.Y, at.X, at.Y - radius * .5f, pen);
        canvas.DrawLine(at.X, at.Y, at.X + radius * .35f, at.Y + radius * .2f, pen);
    }

    public static void DrawCheckMark(SKCanvas canvas, SKPoint at, float radius)
    {
        using (var disc = Fade(Mix(Hex(0x7CCBB5), SKColors.White, .2f), Hex(0x7CCBB5), at.Y - radius, at.Y + radius))
            canvas.DrawCircle(at, radius, disc);
        using var pen = Line(SKColors.White, radius * .26f);
        using var sign = Path(pen =>
        {
            pen.MoveTo(at.X - radius * .42f, at.Y + radius * .02f);
            pen.LineTo(at.X - radius * .1f, at.Y + radius * .34f);
            pen.LineTo(at.X + radius * .46f, at.Y - radius * .32f);
        });
        canvas.DrawPath(sign, pen);
    }

    static void Box(SKCanvas canvas, Model3D box, float middle)
    {
        using (var soft = Fill(Hex(0xA0624A, 110), 9))
            canvas.DrawOval(middle + 4, 200, 82, 14, soft);
        Stamp(canvas, box, 16.8f, new(middle, 112), Toys.Draw);
    }

    static void Stamp(SKCanvas canvas, Model3D thing, float pixelsPerUnit, SKPoint middle, Func<Model3D, float, int, Picture>? draw = null)
    {
        var picture = draw?.Invoke(thing, pixelsPerUnit * 10, 32)
            ?? new Renderer(thing.Solids, front with { PixelsPerUnit = pixelsPerUnit }, light, 32).Draw();
        canvas.Stamp(picture.Bitmap, middle - picture.Origin);
    }

    /// <summary>Draws the clipboard: a board of pale wood with a sheet of paper on it.</summary>
    static void DrawClipboard(SKCanvas canvas, SKRect at)
    {
        using (var soft = Fill(shadowColor.WithAlpha(90), 11))
            canvas.DrawRoundRect(at.Left, at.Top + 14, at.Width, at.Height - 4, 70, 70, soft);
        var calm = Wood.Of(0xE3B17F, 0xD59E69);
        var board = Model3D.Part(1, 1).Add(calm with { Pattern = p => calm.At(new(p.Z * .5f, p.Y, p.X * .8f)) },
            Rounded(at.Width / 20, at.Height / 20, 7.6f, 2.6f, .9f));
        Stamp(canvas, board, 10, new(at.MidX, at.MidY));
        var paper = new SKRect(at.Left + 38, at.Top + 54, at.Right - 38, at.Bottom - 40);
        using (var soft = Fill(shadowColor.WithAlpha(76), 5))
            canvas.DrawRoundRect(paper.Left, paper.Top + 6, paper.Width, paper.Height, 40, 40, soft);
        using var sheet = Fade(Hex(0xFFFDF8), Hex(0xFFF5E8), paper.Top, paper.Bottom);
        canvas.DrawRoundRect(paper, 40, 40, sheet);
    }

    /// <summary>Creates an upright board with rounded corners and edges.</summary>
    static Shape Rounded(float halfWide, float halfTall, float corner, float thick, float edge) => new(p =>
    {
        float x = MathF.Abs(p.X) - halfWide + corner, z = MathF.Abs(p.Z) - halfTall + corner;
        float flat = new Vector2(MathF.Max(x, 0), MathF.Max(z, 0)).Length() + MathF.Min(MathF.Max(x, z), 0) - corner + edge,
            deep = MathF.Abs(p.Y) - thick / 2 + edge;
        return MathF.Min(MathF.Max(flat, deep), 0) + new Vector2(MathF.Max(flat, 0), MathF.Max(deep, 0)).Length() - edge;
    }, V(-halfWide, -thick / 2, -halfTall), V(halfWide, thick / 2, halfTall));

    /// <summary>The clipboard's brass clip, with a round lever.</summary>
    static Model3D Clip()
    {
        var clip = Model3D.Part();
        clip.Add(Surfaces.Painted(0xEFA94A) with { Gloss = 1.3f, Roughness = .28f },
            Blend(.7f, Block(V(-5, -.6f, -1.5f), V(5, .8f, .5f), .55f), Rod(V(-2.6f, .1f, .9f), V(2.6f, .1f, .9f), 1.15f)));
        clip.Add(Surfaces.Painted(0xE09A3A) with { Gloss = 1 }, Rod(V(-3.1f, .2f, .9f), V(3.1f, .2f, .9f), .5f));
        clip.Add(Surfaces.Painted(0xFFF3D6) with { Gloss = 1 }, Slab(Toys.Star(.62f), .5f, .14f).Move(0, 1.2f, .95f));
        foreach (var x in new[] { -4, 4f })
            clip.Add(Surfaces.Painted(0xFFF3D6) with { Gloss = 1.5f }, Egg(V(x, .8f, -.5f), V(.42f, .25f, .42f)));
        return clip;
    }

    static UiSprite CreateCard(string name)
    {
        const int radius = 38, side = 2 * radius + 12, border = radius + ShadowMargin;
        return new(name, side + 2 * ShadowMargin, side + 2 * ShadowMargin, canvas =>
        {
            var at = SKRect.Create(ShadowMargin, ShadowMargin, side, side);
            using (var soft = Fill(shadowColor.WithAlpha(51), 5))
                canvas.DrawRoundRect(at.Left, at.Top + 6, at.Width, at.Height, radius, radius, soft);
            using var paper = Fill(SKColors.White);
            canvas.DrawRoundRect(at, radius, radius, paper);
        }, new(border, border, border, border));
    }

    internal static UiSprite Bar(string name, int high, Action<SKCanvas, SKRect> draw) =>
        new(name, high + 12, high, canvas => draw(canvas, SKRect.Create(0, 0, high + 12, high)), new(high / 2f + 2, 0, high / 2f + 2, 0));

    internal static void DrawBarGroove(SKCanvas canvas, SKRect at)
    {
        using var groove = Fade(Hex(0xDFC2AB), Hex(0xEBD3BF), at.Top, at.Bottom);
        canvas.DrawRoundRect(at, at.Height / 2, at.Height / 2, groove);
    }

    internal static void DrawBarFilling(SKCanvas canvas, SKRect at, uint color)
    {
        using (var fill = Fade(Mix(Hex(color), SKColors.White, .3f), Hex(color), at.Top, at.Bottom))
            canvas.DrawRoundRect(at, at.Height / 2, at.Height / 2, fill);
        using var gleam = Fill(SKColors.White.WithAlpha(130));
        canvas.DrawRoundRect(at.Left + at.Height / 2 - 2, at.Top + 4, at.Width - at.Height + 4, 4, 2, 2, gleam);
    }

    static UiSprite Button(string name, uint face, uint lip) => new(name, 88 + 2 * ShadowMargin + 8, 88 + 2 * ShadowMargin + 8, canvas =>
    {
        var at = SKRect.Create(ShadowMargin, ShadowMargin, 96, 88);
        UiSprites.Plain(canvas, at, 44, Hex(face), Hex(lip), 8);
        UiSprites.DrawHighlight(canvas, at, 44);
    }, new(44 + ShadowMargin, 44 + ShadowMargin + 6, 44 + ShadowMargin, 40 + ShadowMargin));
}
