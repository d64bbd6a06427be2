using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Sprites for the store that sells packs of clothes and furniture: the awning, the tabs, and the cards behind packs.</summary>
static class StyleStore
{
    const int ShadowMargin = 24, Radius = 60, Rim = 9;

    /// <summary>The width of the awning's stripes, in pixels. The stripes on the wall have half this width.</summary>
    const int AwningStripeWidth = 90;

    /// <summary>The height of the sprites that pages repeat to cover a wall, in pixels. Lower sprites would need thousands of copies.</summary>
    public const int WallHeight = 128;

    static readonly SKColor shadowColor = Hex(0x8A4A44), ink = Hex(0x4A2C2A);

    /// <summary>
    /// The colors of the cards on which the store shows its packs. Data tables choose a card by the name of its color.
    /// Text materials with the same names outline the titles of the packs.
    /// </summary>
    static readonly (string Name, uint Color)[] cardColors =
    [
        ("Coral", 0xF9BFA4), ("Violet", 0xC6B4EE), ("Mint", 0xA6DDCB), ("Sky", 0x9CCBF0), ("Butter", 0xF8D58A), ("Pink", 0xF9B3BF)
    ];

    public static IEnumerable<UiSprite> All =>
    [
        .. cardColors.Select(static ground => CreateCard($"Img_Pack_{ground.Name}", Hex(ground.Color))),
        Pattern("Img_Pack_Outfit", 482), Pattern("Img_Pack_Room", 346),
        new("Img_Store_Wall", AwningStripeWidth, WallHeight, Wall),
        // This image makes items fade out at the top of the store's list.
        new("Img_Store_Edge", AwningStripeWidth, 32, static canvas =>
        {
            Wall(canvas);
            using var end = Fade(SKColors.White, SKColors.Transparent, 4, 32);
            end.BlendMode = SKBlendMode.DstIn;
            canvas.DrawPaint(end);
        }),
        CreateAwning("Img_Store_Awning", 0x8FDCC6),
        Sliced("Btn_Store_Coral", 44, 8, static (canvas, at) =>
        {
            UiSprites.Plain(canvas, at, 44, Hex(0xF08C78), Hex(0xCB6355), 8);
            UiSprites.DrawHighlight(canvas, at, 44);
        }),
        Sliced("Btn_Store_Butter", 25, 6, static (canvas, at) =>
        {
            UiSprites.Plain(canvas, at, 25, Hex(0xF9CB62), Hex(0xDB9F35), 6);
            UiSprites.DrawHighlight(canvas, at, 25);
        }),
        Sliced("Btn_Store_Tab", 44, 0, static (canvas, at) =>
        {
            using var flat = Fill(Hex(0xF7DCC2));
            canvas.DrawRoundRect(at, 44, 44, flat);
        }),
        Sliced("Img_Store_Yours", 44, 0, static (canvas, at) =>
        {
            using var mist = Fill(Hex(0xFFFFFF, 150));
            canvas.DrawRoundRect(at, 44, 44, mist);
        }),
        Sliced("Img_Store_Less", 26, 0, static (canvas, at) =>
        {
            using (var soft = Fill(Hex(0x8A3A4A, 70), 4))
                canvas.DrawRoundRect(at.Left, at.Top + 4, at.Width, at.Height, 26, 26, soft);
            using var tag = Fade(Hex(0xF76F85), Hex(0xEE5A72), at.Top, at.Bottom);
            canvas.DrawRoundRect(at, 26, 26, tag);
        }),
        new("Img_Store_Groove", 48, 48, static canvas =>
        {
            using var groove = Fill(Hex(0x7A68C2));
            canvas.DrawCircle(24, 24, 24, groove);
        }, new(23, 23, 23, 23)),
        new("Img_Store_Filled", 40, 40, static canvas =>
        {
            using var fill = Fade(Hex(0xFFE08E), Hex(0xF9CB62), 0, 40);
            canvas.DrawCircle(20, 20, 20, fill);
        }, new(19, 0, 19, 0)),
        new("Img_Store_Tick", 76, 76, static canvas => DailyTaskSprites.DrawCheckMark(canvas, new(38, 38), 32)),
        new("Img_Store_Sparkle", 48, 48, static canvas => DrawSparkle(canvas, 24)),
        // The line through an old price. Its transparent margin keeps the edges smooth when it is rotated.
        new("Img_Store_Strike", 104, 13, static canvas =>
        {
            using var line = Fill(Hex(0xB5503F));
            canvas.DrawRoundRect(4, 4, 96, 5, 2.5f, 2.5f, line);
        }),
        new("Img_Store_Shadow", 260, 48, static canvas =>
        {
            using var soft = Fill(Hex(0x7A3A4A, 90), 8);
            canvas.DrawOval(130, 24, 110, 13, soft);
        }),
        EdgeButtons.CreateSymbolButton("Btn_LikesVote_Return002", "M29 9 L14 24 L29 39", isLine: true),
        EdgeButtons.CreateSymbolButton("Btn_Store_Home", EdgeButtons.House, isLine: false),
        CreateRoundButton("Btn_Store_Look", 42, "M34 34 L46 46", ink, lens: true),
        CreateRoundButton("Btn_Store_More", 40, "M13 20 L24 32 L35 20", Hex(0xD96A82), lens: false),
    ];

    static void Wall(SKCanvas canvas)
    {
        canvas.Clear(Hex(0xFFF1DF));
        using var stripe = Fill(Hex(0xFFE7CB));
        canvas.DrawRect(0, 0, AwningStripeWidth / 2, WallHeight, stripe);
    }

    static UiSprite Sliced(string name, int radius, int lip, Action<SKCanvas, SKRect> draw)
    {
        var side = radius + ShadowMargin;
        return new(name, 2 * side + 8, 2 * side + 8 + lip,
            canvas => draw(canvas, SKRect.Create(ShadowMargin, ShadowMargin, 2 * radius + 8, 2 * radius + 8)), new(side, side + lip, side, side));
    }

    static UiSprite CreateCard(string name, SKColor color) => Sliced(name, Radius, 0, (canvas, at) =>
    {
        using (var soft = Fill(shadowColor.WithAlpha(72), 8))
            canvas.DrawRoundRect(at.Left, at.Top + 9, at.Width, at.Height, Radius, Radius, soft);
        using (var rim = Fill(SKColors.White))
            canvas.DrawRoundRect(at, Radius, Radius, rim);
        using var field = Fade(Mix(color, SKColors.White, .25f), color, at.Top, at.Bottom);
        canvas.DrawRoundRect(SKRect.Inflate(at, -Rim, -Rim), Radius - Rim, Radius - Rim, field);
    });

    /// <summary>Draws the dotted background behind an offer in the store.</summary>
    static UiSprite Pattern(string name, int height) => new(name, 990, height, canvas =>
    {
        using var card = new SKRoundRect(SKRect.Create(990, height), Radius - Rim);
        canvas.ClipRoundRect(card, antialias: true);
        using (var spot = Fill(Hex(0xFFFFFF, 70)))
            for (var row = 0; row * 62 < height + 60; row++)
                for (var column = 0; column * 72 < 1060; column++)
                    canvas.DrawCircle(column * 72 + row % 2 * 36 - 9, row * 62 - 9, 13, spot);
        using var light = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(
                new(200, height / 2f), 290, [Hex(0xFFFFFF, 190), Hex(0xFFFFFF, 110), Hex(0xFFFFFF, 0)], [0, .55f, 1], SKShaderTileMode.Clamp)
        };
        canvas.DrawRect(0, 0, 990, height, light);
    });

    /// <summary>Creates a sprite of a striped awning. The sprite can be repeated horizontally.</summary>
    internal static UiSprite CreateAwning(string name, uint stripe) => new(name, 2 * AwningStripeWidth, 276, canvas => DrawAwning(canvas, stripe));

    /// <summary>Draws the awning's stripes as folds of thick cloth with round ends.</summary>
    static void DrawAwning(SKCanvas canvas, uint stripe)
    {
        const float end = 190, radius = AwningStripeWidth / 2f;
        foreach (var (x, color) in new[] { (0f, stripe), (AwningStripeWidth, 0xFFF9EEu), (2f * AwningStripeWidth, stripe) })
        {
            var fold = SKRect.Create(x - radius, -60, AwningStripeWidth, end + 60 + radius);
            using (var soft = Fill(shadowColor.WithAlpha(80), 9))
                canvas.DrawRoundRect(fold.Left, fold.Top + 12, fold.Width, fold.Height, radius, radius, soft);
        }
        foreach (var (x, color) in new[] { (0f, stripe), (AwningStripeWidth, 0xFFF9EEu), (2f * AwningStripeWidth, stripe) })
        {
            var fold = SKRect.Create(x - radius, -60, AwningStripeWidth, end + 60 + radius);
            using (var cloth = Fade(Mix(Hex(color), SKColors.White, .12f), Hex(color), 0, end))
                canvas.DrawRoundRect(fold, radius, radius, cloth);
            canvas.Save();
            using var shape = new SKRoundRect(fold, radius);
            canvas.ClipRoundRect(shape, antialias: true);
            // Darken the edges of each fold in the awning, so that the fold looks round.
            using (var round = new SKPaint
            {
                Shader = SKShader.CreateLinearGradient(
                    new(fold.Left, 0), new(fold.Right, 0),
                    [Hex(0x5A6A7A, 62), Hex(0x5A6A7A, 0), Hex(0x5A6A7A, 0), Hex(0x5A6A7A, 52)], [0, .24f, .74f, 1], SKShaderTileMode.Clamp)
            })
                canvas.DrawRect(fold, round);
            using (var under = new SKPaint
            {
                Shader = SKShader.CreateRadialGradient(
                    new(x - 6, end - 14), radius * 1.6f,
                    [Hex(0x4A5A6A, 0), Hex(0x4A5A6A, 0), Hex(0x4A5A6A, 120)], [0, .71f, 1], SKShaderTileMode.Clamp)
            })
                canvas.DrawRect(fold.Left, end - 14, fold.Width, 90, under);
            canvas.Restore();
        }
    }

    static void DrawSparkle(SKCanvas canvas, float radius)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(radius, 0);
        builder.QuadTo(radius, radius, 2 * radius, radius);
        builder.QuadTo(radius, radius, radius, 2 * radius);
        builder.QuadTo(radius, radius, 0, radius);
        builder.QuadTo(radius, radius, radius, 0);
        using var star = builder.Detach();
        using var light = Fill(SKColors.White);
        canvas.DrawPath(star, light);
    }

    internal static UiSprite CreateRoundButton(string name, int radius, string sign, SKColor color, bool lens)
    {
        var side = 2 * (radius + ShadowMargin);
        return new(name, side, side + 8, canvas =>
        {
            var at = SKRect.Create(ShadowMargin, ShadowMargin, 2 * radius, 2 * radius);
            UiSprites.Plain(canvas, at, radius, Hex(0xFFFDF9), Hex(0xE9CDBB), 7);
            canvas.Translate(at.MidX - 24, at.MidY - 24);
            using var pen = Line(color, 7.5f);
            if (lens)
            {
                canvas.Translate(-5, -5);
                canvas.DrawCircle(24, 24, 12.5f, pen);
            }
            using var path = SKPath.ParseSvgPathData(sign);
            canvas.DrawPath(path, pen);
        });
    }
}
