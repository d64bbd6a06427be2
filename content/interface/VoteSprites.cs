using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Sprites for the page on which players vote in contests: the wall, the awning, and the boxes with the rewards for voting.</summary>
static class VoteSprites
{
    const string Swap = "M10 19 C12 12 18 8 25 8 C30 8 34 10 37 13.6 M38.6 5.6 L38.2 15 L28.8 14.6 M38 29 C36 36 30 40 23 40 C18 40 14 38 11 34.4 M9.4 42.4 L9.8 33 L19.2 33.4";

    /// <summary>The width of a stripe on the wall, in pixels.</summary>
    const int StripeWidth = 72;

    static readonly Present[] boxes =
    [
        new(0xA9DDD0, 0x8FD3C1, 0xFFF6E6), new(0xF9A9B7, 0xF58C9C, 0xFFF3D6), new(0xF9D688, 0xF7C866, 0xFFFAF0), new(0xC9B4EA, 0xB79AE0, 0xFFE9A8)
    ];

    public static IEnumerable<UiSprite> All =>
    [
        new("Img_Vote_Wall", 2 * StripeWidth, StyleStore.WallHeight, static canvas =>
        {
            canvas.Clear(Hex(0xFCE6DA));
            using var stripe = Fill(Hex(0xFDEDE3));
            canvas.DrawRect(0, 0, StripeWidth, StyleStore.WallHeight, stripe);
        }),
        StyleStore.CreateAwning("Img_Vote_Awning", 0xF48FA3),
        new("Img_Vote_Heart", 60, 60, static canvas => Sign(canvas, PhoneSprites.Heart, 60)),
        new("Img_Vote_Pill", 106, 106, static canvas =>
        {
            using (var soft = Fill(Hex(0x5A3A34, 56), 4))
                canvas.DrawRoundRect(24, 28, 58, 58, 29, 29, soft);
            using var paper = Fill(Hex(0xFFFBF4));
            canvas.DrawRoundRect(24, 24, 58, 58, 29, 29, paper);
        }, new(52, 52, 52, 52)),
        new("Img_Vote_Clock", 40, 40, static canvas =>
        {
            using (var face = Fill(Hex(0xF9CB62)))
                canvas.DrawCircle(20, 20, 20, face);
            using var hands = Line(Ink, 4.2f);
            canvas.DrawLine(20, 11.5f, 20, 20, hands);
            canvas.DrawLine(20, 20, 26, 23.5f, hands);
        }),
        new("Img_Vote_Mist", 80, 80, static canvas =>
        {
            using var mist = Fill(Hex(0xFFFFFF, 200));
            canvas.DrawRoundRect(0, 0, 80, 80, 36, 36, mist);
        }, new(38, 38, 38, 38)),
        DailyTaskSprites.Bar("Img_Vote_Groove", 38, DailyTaskSprites.DrawBarGroove),
        DailyTaskSprites.Bar("Img_Vote_Fill", 28, static (canvas, at) => DailyTaskSprites.DrawBarFilling(canvas, at, 0xF2778C)),
        new("Img_Vote_Shine", 240, 240, static canvas => DrawRays(canvas, new(120, 120), 92)),
        EdgeButtons.Button("Btn_Vote_Swap", 0xFFFDF9, 0xE9CDBB, static (canvas, middle) =>
        {
            canvas.Translate(middle.X - 30, middle.Y - 30);
            canvas.Scale(60 / 48f);
            using var path = SKPath.ParseSvgPathData(Swap);
            using var pen = Line(Hex(0xB9826E), 4.4f);
            canvas.DrawPath(path, pen);
        }),
        StyleStore.CreateRoundButton("Btn_Vote_More", 36, "M13 20 L24 32 L35 20", Hex(0xF2778C), lens: false),
        .. boxes.Index().SelectMany(static box => new[] { Box(box.Index, box.Item, isOpen: false), Box(box.Index, box.Item, isOpen: true) }),
    ];

    static UiSprite Box(int number, Present present, bool isOpen) => new($"Icon_Vote_Box{number + 1}{(isOpen ? "_Open" : "")}", 180, 180,
        canvas => UiSprites.DrawModel(canvas, isOpen ? present.Open() : present.Closed(), 112, new(90, 90)));

    static void Sign(SKCanvas canvas, string sign, float size)
    {
        canvas.Scale(size / 48);
        using var path = SKPath.ParseSvgPathData(sign);
        using var white = Fill(SKColors.White);
        canvas.DrawPath(path, white);
    }

    /// <summary>Draws rays behind a reward that the player can claim.</summary>
    static void DrawRays(SKCanvas canvas, SKPoint at, float radius)
    {
        using (var glow = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(
                at, radius, [Hex(0xFFE59A), Hex(0xFFE59A, 150), Hex(0xFFE59A, 0)], [0, .5f, 1], SKShaderTileMode.Clamp)
        })
            canvas.DrawCircle(at, radius, glow);
        using var rays = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(at, radius * 1.25f, [Hex(0xFFF6CF), Hex(0xFFF0B4, 0)], SKShaderTileMode.Clamp)
        };
        using var ray = Path(pen =>
        {
            pen.MoveTo(at.X - 5, at.Y);
            pen.LineTo(at.X - 15, at.Y - radius * 1.25f);
            pen.LineTo(at.X + 15, at.Y - radius * 1.25f);
            pen.LineTo(at.X + 5, at.Y);
        });
        for (var i = 0; i < 12; i++)
        {
            canvas.RotateDegrees(30, at.X, at.Y);
            canvas.DrawPath(ray, rays);
        }
    }
}
