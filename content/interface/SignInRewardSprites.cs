using Casolet.Content.People;
using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>
/// Sprites for the page with the daily gifts. Gifts hang on a washing line. The last one is a gown on a small stage.
/// </summary>
static class SignInRewardSprites
{
    const int ShadowMargin = 24, Radius = 44, Rim = 7;

    /// <summary>The size of the card for one daily gift, and of the large card for the last gift, in pixels. Shadows aren't included.</summary>
    public const int Wide = 252, High = 276, StageWidth = 336, StageHeight = 888;

    /// <summary>The side length of the square sheet of paper behind each gift, in pixels.</summary>
    public const int Print = 196;

    /// <summary>Each gift hangs on a washing line. This is the distance of the line from the upper edge of the gift's card, in pixels.</summary>
    public const int ClotheslineY = 52;

    static readonly SKColor gold = Hex(0xFFC94F), shadowColor = Hex(0x8A4A44);

    public static IEnumerable<UiSprite> All =>
    [
        Day("Img_SignReward_RewardBg01", SKColors.White, Hex(0xCFE6F9)),
        Day("Img_SignReward_RewardBg02", Hex(0xFBF1E7), Hex(0xF7EBDF)),
        Stage("Img_SignReward_RewardBg03", Hex(0xFFD98A), isOpen: false),
        Day("Img_SignReward_RewardBg04", gold, Hex(0xFFE3A6)),
        Stage("Img_SignReward_RewardBg05", gold, isOpen: true),
        new("Img_SignReward_Gown", 300, 460, static canvas =>
            ClothesIcons.DrawWithoutPerson(canvas, new(0, 0, 300, 460), Collection.SignInRewards[^1])),
        CreatePeg("Img_SignReward_Peg01", 0xF6C455), CreatePeg("Img_SignReward_Peg02", 0x8FD3C1), CreatePeg("Img_SignReward_Peg03", 0xF59AA8),
        new("Img_SignReward_Print", Print + 2 * ShadowMargin, Print + 2 * ShadowMargin,
            static canvas => Paper(canvas, SKRect.Create(ShadowMargin, ShadowMargin, Print, Print))),
        new("Img_SignReward_Glow", Wide + 120, High + 120, static canvas =>
        {
            using var light = Fill(Hex(0xFFC94F, 215), 20);
            canvas.DrawRoundRect(SKRect.Create(50, 50, Wide + 20, High + 20), Radius + 10, Radius + 10, light);
        }),
    ];

    /// <summary>A clothes peg. The washing line runs through its middle.</summary>
    static UiSprite CreatePeg(string name, uint wood) => new(name, 24, 48, canvas =>
    {
        var peg = ClothesDisplayModels.Draw(ClothesDisplayModels.Peg(wood), -14, 6);
        canvas.Stamp(peg.Bitmap, new SKPoint(12, 24) - peg.Origin);
    });

    static UiSprite Day(string name, SKColor rim, SKColor ground) => new(name, Wide + 2 * ShadowMargin, High + 2 * ShadowMargin, canvas =>
    {
        var field = DrawCard(canvas, SKRect.Create(ShadowMargin, ShadowMargin, Wide, High), rim, ground, High * .72f);
        using var cord = Line(Hex(0xC99A6E), 5);
        using var sag = Path(pen =>
        {
            pen.MoveTo(field.Left, ShadowMargin + ClotheslineY - 8);
            pen.QuadTo(field.MidX, ShadowMargin + ClotheslineY + 8, field.Right, ShadowMargin + ClotheslineY - 8);
        });
        canvas.DrawPath(sag, cord);
    });

    static UiSprite Stage(string name, SKColor rim, bool isOpen) => new(name, StageWidth + 2 * ShadowMargin, StageHeight + 2 * ShadowMargin, canvas =>
    {
        var field = DrawCard(canvas, SKRect.Create(ShadowMargin, ShadowMargin, StageWidth, StageHeight),
            rim, Hex(isOpen ? 0xFFDF9Cu : 0xFBD0D9u), StageHeight * .56f);
        using var inside = Path(pen => pen.AddRoundRect(new SKRoundRect(field, Radius - Rim)));
        canvas.ClipPath(inside, antialias: true);
        Light(canvas, field);
        DrawStageFloor(canvas, field);
        using var sampled = Part.UseSamplesPerUnit(2);
        CreateCurtain(field).Draw(canvas, SKColors.White, SKColors.White);

        var foot = new SKPoint(field.MidX, field.Bottom - 77);
        using (var shadow = Fill(Hex(0x8A5A7A, 120), 9))
            canvas.DrawOval(foot.X + 6, foot.Y, 96, 15, shadow);
        var form = ClothesDisplayModels.Draw(ClothesDisplayModels.Form(64), 0, 8.6f);
        canvas.Stamp(form.Bitmap, foot - form.Origin);
    });

    static void Paper(SKCanvas canvas, SKRect at)
    {
        const float round = 18;
        using (var soft = Fill(Hex(0x7A6A8A, 90), 6))
            canvas.DrawRoundRect(at.Left + 2, at.Top + 7, at.Width - 4, at.Height - 4, round, round, soft);
        using (var paper = Fade(SKColors.White, Hex(0xFFF6EA), at.Top, at.Bottom))
            canvas.DrawRoundRect(at, round, round, paper);
        using var edge = Line(Hex(0xEBD9C6, 150), 2);
        canvas.DrawRoundRect(SKRect.Inflate(at, -1, -1), round, round, edge);
    }

    static SKRect DrawCard(SKCanvas canvas, SKRect at, SKColor rim, SKColor ground, float reach)
    {
        using (var soft = Fill(shadowColor.WithAlpha(52), 6.3f))
            canvas.DrawRoundRect(at.Left, at.Top + 7, at.Width, at.Height, Radius, Radius, soft);
        using (var edge = Fill(rim))
            canvas.DrawRoundRect(at, Radius, Radius, edge);
        var field = SKRect.Inflate(at, -Rim, -Rim);
        using var light = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(
                new(at.MidX, at.MidY - 10), reach, [Mix(ground, SKColors.White, .75f), ground], SKShaderTileMode.Clamp)
        };
        canvas.DrawRoundRect(field, Radius - Rim, Radius - Rim, light);
        return field;
    }

    /// <summary>Draws the beams of two spotlights that cross each other.</summary>
    static void Light(SKCanvas canvas, SKRect field)
    {
        foreach (var side in new[] { -1, 1 })
        {
            using var beam = Corners(
                new(field.MidX + side * 150, field.Top + 40), new(field.MidX + side * 96, field.Top + 40),
                new(field.MidX - side * 150, field.Bottom - 96), new(field.MidX + side * 20, field.Bottom - 96));
            using var light = new SKPaint
            {
                IsAntialias = true,
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10),
                Shader = SKShader.CreateLinearGradient(
                    new(0, field.Top), new(0, field.Bottom), [Hex(0xFFFBE6, 30), Hex(0xFFFBE6, 190)], SKShaderTileMode.Clamp),
            };
            canvas.DrawPath(beam, light);
        }
    }

    static void DrawStageFloor(SKCanvas canvas, SKRect field)
    {
        var top = field.Bottom - 140;
        using (var wood = Fade(Hex(0xE9BC92), Hex(0xF3D0AC), top, field.Bottom))
            canvas.DrawRect(field.Left, top, field.Width, 140, wood);
        using (var seam = Line(Hex(0xB5774F, 70), 2.5f))
            for (var i = -4; i <= 4; i++)
                canvas.DrawLine(field.MidX + i * 44, top, field.MidX + i * 62, field.Bottom, seam);
        using (var edge = Fade(Hex(0x9A5A48, 70), Hex(0x9A5A48, 0), top, top + 18))
            canvas.DrawRect(field.Left, top, field.Width, 18, edge);
        using (var rug = Fill(Hex(0xF9F0FF)))
            canvas.DrawOval(field.MidX, top + 62, 142, 34, rug);
        using var ring = Line(Hex(0xB9A2F0), 5);
        canvas.DrawOval(field.MidX, top + 62, 126, 28, ring);
    }

    /// <summary>Creates a velvet curtain that is tied back at both sides, and a short cloth with a golden hem above the stage.</summary>
    static Sprite CreateCurtain(SKRect field)
    {
        var part = new Part();
        var velvet = FigureMaterial.Felt.In(0xEF7F93) with { Fuzz = .22f };
        var fringe = FigureMaterial.Felt.In(0xF9CB62);
        var top = field.Top;
        foreach (var side in new[] { -1, 1 })
        {
            float X(float x) => side < 0 ? field.Left - 6 + x : field.Right + 6 - x;
            // Each half of the curtain is tied back halfway down, and hangs straight below.
            const float tie = 330;
            var foot = field.Bottom - 126;
            var drape = part.Cushion(Curves.Closed(
                (X(-6), top - 10), (X(-6), top - 10), (X(104), top - 10), (X(104), top - 10),
                (X(84), top + 150), (X(46), top + 274), (X(30), top + tie), (X(40), top + tie + 90), (X(46), foot - 60),
                (X(48), foot), (X(48), foot), (X(-6), foot), (X(-6), foot)), .5f, velvet);
            for (var i = 0; i < 4; i++)
                drape.Crease(6, 5, 6,
                    Curves.Open((X(16 + i * 21), top), (X(12 + i * 16), top + 150), (X(6 + i * 7), top + tie - 10)),
                    Curves.Open((X(5 + i * 7), top + tie + 10), (X(7 + i * 10), top + tie + 120), (X(8 + i * 11), foot - 4)));
            part.Band(.8f, fringe, (X(-4), top + tie + 8, 8), (X(18), top + tie + 3, 8), (X(36), top + tie - 8, 7)).Lift(30);
        }
        const int swags = 3;
        var wide = field.Width / swags;
        for (var i = 0; i < swags; i++)
        {
            float left = field.Left + i * wide, middle = left + wide / 2;
            var swag = part.Cushion(Curves.Closed(
                (left - 4, top - 14), (left - 4, top - 14), (left + wide + 4, top - 14), (left + wide + 4, top - 14),
                (left + wide + 2, top + 44), (middle + 26, top + 84), (middle, top + 88), (middle - 26, top + 84), (left - 2, top + 44)),
                .5f, velvet).Lift(36);
            swag.Crease(4, 4, 4,
                Curves.Open((left + 8, top + 6), (middle, top + 34), (left + wide - 8, top + 6)),
                Curves.Open((left + 6, top + 30), (middle, top + 62), (left + wide - 6, top + 30)));
            part.Band(.8f, fringe,
                (left + 1, top + 46, 5.5f), (middle - 27, top + 84, 5.5f), (middle, top + 90, 5.5f),
                (middle + 27, top + 84, 5.5f), (left + wide - 1, top + 46, 5.5f)).Lift(46);
        }
        return part.Render();
    }
}
