using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Sprites for popups that celebrate a success: ribbons for titles, a laughing star between twigs, rays and confetti.</summary>
static class CelebrationSprites
{
    static readonly SKColor shadowColor = Hex(0x8A4A44);

    public static IEnumerable<UiSprite> All =>
    [
        CreateRibbon("Img_Ribbon_Pink", 330, 132, 0xF48FA3), CreateRibbon("Img_Ribbon_Mint", 300, 132, 0x7CCBB5),
        CreateRibbon("Img_Ribbon_Violet", 290, 150, 0x9A86DC), CreateRibbon("Img_Ribbon_Blue", 280, 104, 0x86BDEB),
        CreateShadowedSprite("Img_Festive_Star", 470, 470, new(235, 240), static () => Star(206, isGlad: true)),
        CreateShadowedSprite("Img_Festive_TwigL", 400, 560, new(376, 300), static () => CreateTwig(-1, 268)),
        CreateShadowedSprite("Img_Festive_TwigR", 400, 560, new(24, 300), static () => CreateTwig(1, 268)),
        new("Img_Festive_Rays", 900, 900, static canvas => DrawRays(canvas, new(450, 450), 445)),
        new("Img_Festive_Sparkle", 80, 80, static canvas => DrawSparkle(canvas, new(40, 40), 36)),
        // Confetti is white, because the particle systems set its color.
        new("Img_Confetti_Strip", 40, 20, static canvas =>
        {
            using var paper = Fill(SKColors.White);
            canvas.DrawRoundRect(1, 1, 38, 18, 4, 4, paper);
        }),
        new("Img_Confetti_Dot", 24, 24, static canvas =>
        {
            using var paper = Fill(SKColors.White);
            canvas.DrawCircle(12, 12, 11, paper);
        }),
        new("Img_Confetti_Curl", 64, 40, static canvas =>
        {
            using var paper = Line(SKColors.White, 8);
            using var wave = Path(static pen => { pen.MoveTo(6, 20); pen.CubicTo(24, -8, 40, 48, 58, 20); });
            canvas.DrawPath(wave, paper);
        }),
    ];

    public static void DrawSparkle(SKCanvas canvas, SKPoint at, float size)
    {
        using var shape = Path(pen =>
        {
            pen.MoveTo(at.X, at.Y - size);
            pen.QuadTo(at.X + size * .12f, at.Y - size * .12f, at.X + size, at.Y);
            pen.QuadTo(at.X + size * .12f, at.Y + size * .12f, at.X, at.Y + size);
            pen.QuadTo(at.X - size * .12f, at.Y + size * .12f, at.X - size, at.Y);
            pen.QuadTo(at.X - size * .12f, at.Y - size * .12f, at.X, at.Y - size);
        });
        using (var glow = Fill(Hex(0xFFF0B8, 170), size * .3f))
            canvas.DrawCircle(at, size * .4f, glow);
        using var white = Fill(SKColors.White);
        canvas.DrawPath(shape, white);
    }

    /// <summary>Creates a plump golden star.</summary>
    /// <param name="isGlad">Whether the star has a laughing face.</param>
    public static Sprite Star(float size, bool isGlad = false)
    {
        var part = new Part();
        var points = new List<(float, float)>();
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 5);
            var far = size * (i % 2 == 0 ? 1 : .60f);
            if (i % 2 == 1)
            {
                points.Add((sin * far, -cos * far));
                continue;
            }
            // Each tip of the star consists of two points, so that it is blunt.
            var tip = size * .12f;
            points.Add((sin * far - cos * tip, -cos * far - sin * tip));
            points.Add((sin * far + cos * tip, -cos * far + sin * tip));
        }
        var gold = FigureMaterial.Leather.In(0xFCCB4E) with
        {
            Half = new(1, .86f, .66f),
            Shade = new(.90f, .60f, .36f),
            Gloss = .5f,
            GlossPower = 34,
            Softness = .45f
        };
        var star = part.Cushion(Curves.Closed([.. points]), .62f, gold);
        if (isGlad)
            star.Paint(canvas => DrawLaughingFace(canvas, size));
        return part.Render();
    }

    /// <summary>Draws a sprite with a soft shadow.</summary>
    /// <param name="lift">The distance between the sprite and the surface on which its shadow falls, in pixels.</param>
    public static void DrawWithShadow(SKCanvas canvas, Sprite sprite, SKPoint at, float lift)
    {
        canvas.Save();
        canvas.Translate(at);
        using (var soft = new SKPaint
        {
            ColorFilter = SKColorFilter.CreateBlendMode(shadowColor.WithAlpha(100), SKBlendMode.SrcIn),
            ImageFilter = SKImageFilter.CreateBlur(lift * .6f, lift * .6f)
        })
        {
            canvas.Translate(lift * .25f, lift);
            canvas.DrawImage(sprite.Above, sprite.Bounds, soft);
            canvas.Translate(-lift * .25f, -lift);
        }
        using var layer = new SKPaint { ColorFilter = clamp };
        canvas.SaveLayer(layer);
        sprite.Draw(canvas, SKColors.White, SKColors.White);
        canvas.Restore();
        canvas.Restore();
    }

    // Highlights can be brighter than premultiplied alpha allows. This filter hardly changes colors, but cuts off the excess.
    static readonly SKColorFilter clamp = SKColorFilter.CreateColorMatrix(
    [
        .9999f, 0, 0, 0, 0,
        0, .9999f, 0, 0, 0,
        0, 0, .9999f, 0, 0,
        0, 0, 0, 1, 0
    ]);

    static FigureMaterial Felt(uint color) => FigureMaterial.Felt.In(color) with { Fuzz = .1f };

    static UiSprite CreateShadowedSprite(string name, int wide, int high, SKPoint origin, Func<Sprite> sew) => new(name, wide, high, canvas =>
    {
        using var sampled = Part.UseSamplesPerUnit(2.5f);
        DrawWithShadow(canvas, sew(), origin, 14);
    });

    /// <summary>Creates a banner with folded ends, for a title. The band for the text is in the middle of the sprite.</summary>
    static UiSprite CreateRibbon(string name, float half, float high, uint color) =>
        CreateShadowedSprite(name, (int)(2 * (half + high * .95f + 24)), (int)(high * 1.5f + 76),
            new(half + high * .95f + 24, (high * 1.5f + 76) / 2), () => RenderRibbon(half, high, color));

    static Sprite RenderRibbon(float half, float high, uint color)
    {
        var part = new Part();
        float top = -high / 2, bottom = high / 2, tail = high * .95f, drop = high * .24f;
        foreach (var side in new[] { -1, 1 })
        {
            float X(float x) => side * x;
            float inner = half - high * .42f, outer = half + tail;
            part.Cushion(Curves.Closed(
                (X(inner), top + drop), (X(inner), top + drop), (X(outer), top + drop + 4), (X(outer), top + drop + 4),
                (X(outer - high * .36f), drop + 3), (X(outer - high * .36f), drop + 3),
                (X(outer), bottom + drop + 2), (X(outer), bottom + drop + 2), (X(inner), bottom + drop), (X(inner), bottom + drop)),
                .12f, Felt(Darken(color, .9f)));
            part.Cushion(Curves.Closed(
                (X(inner), bottom - 4), (X(inner), bottom - 4), (X(half), bottom - 6), (X(half), bottom - 6),
                (X(inner), bottom + drop), (X(inner), bottom + drop)),
                .1f, Felt(Darken(color, .66f))).Lift(2);
        }
        var band = part.Cushion(Curves.Closed(
            (-half, top), (-half, top), (-half / 2, top - 9), (0, top - 12), (half / 2, top - 9), (half, top), (half, top),
            (half, bottom), (half, bottom), (half / 2, bottom - 9), (0, bottom - 12), (-half / 2, bottom - 9), (-half, bottom), (-half, bottom)),
            .16f, Felt(color)).Lift(12);
        foreach (var edge in new[] { top + 13, bottom - 13 })
            band.Stitch(
                Curves.Open((-half + 12, edge), (-half / 2, edge - 9), (0, edge - 12), (half / 2, edge - 9), (half - 12, edge)),
                0xFFF3E6, 12, 10, 3.4f);
        return part.Render();
    }

    static void DrawLaughingFace(SKCanvas canvas, float size)
    {
        float S(float x) => x * size;
        using var ink = Line(Hex(0x8A4A24), S(.045f));
        using var blush = Fill(Hex(0xFF8A6E, 0xB8), S(.03f));
        foreach (var side in new[] { -1, 1 })
        {
            canvas.DrawPath(Curves.Open((side * S(.12f), S(-.02f)), (side * S(.21f), S(-.11f)), (side * S(.30f), S(-.02f))), ink);
            canvas.DrawOval(side * S(.36f), S(.10f), S(.085f), S(.05f), blush);
        }
        using var mouth = Fill(Hex(0x9E3A34));
        using var tongue = Fill(Hex(0xFF8F84));
        using var smile = Curves.Closed(
            (S(-.11f), S(.06f)), (S(-.11f), S(.06f)), (0, S(.085f)), (S(.11f), S(.06f)), (S(.11f), S(.06f)),
            (S(.07f), S(.17f)), (0, S(.20f)), (S(-.07f), S(.17f)));
        canvas.DrawPath(smile, mouth);
        canvas.Save();
        canvas.ClipPath(smile, antialias: true);
        canvas.DrawOval(0, S(.19f), S(.065f), S(.045f), tongue);
        canvas.Restore();
    }

    /// <summary>Creates a twig that curves upwards around a round object at the origin.</summary>
    /// <param name="side">-1 for a twig on the left, 1 for one on the right.</param>
    static Sprite CreateTwig(int side, float radius)
    {
        var part = new Part();
        part.Band(.7f, Felt(0x8A9A5C),
            [.. Enumerable.Range(0, 7).Select(i => At(52 - i * 17, radius)).Select(static (at, i) => (at.X, at.Y, 6.5f - i * .6f))]);
        for (var i = 0; i < 13; i++)
        {
            float degrees = 46 - i * 8.4f, length = radius * (.40f - i * .010f), wide = length * .27f;
            var isOutside = i % 2 == 0;
            var (x, y) = At(degrees, radius);
            // The leaf grows at an angle of 40 degrees to the twig.
            var (sin, cos) = MathF.SinCos((degrees - 90 + (isOutside ? 40 : -40)) * MathF.PI / 180);
            (float X, float Y) On(float along, float across) => (x + side * (cos * along - sin * across), y + sin * along + cos * across);
            part.Cushion(Curves.Closed(
                On(0, 0), On(0, 0), On(length * .35f, -wide), On(length * .75f, -wide * .7f),
                On(length, 0), On(length, 0), On(length * .75f, wide * .7f), On(length * .35f, wide)),
                .4f, Felt(i % 3 == 0 ? 0x8CCB7Cu : 0x6DB872u))
                .Crease(2.4f, 3, 1.6f, Curves.Open(On(length * .08f, 0), On(length * .5f, 0), On(length * .9f, 0))).Lift(isOutside ? 4 : 8);
        }
        foreach (var (degrees, far, color) in new[] { (44f, 1.02f, 0xFFF6E8u), (8f, 1.12f, 0xF9A9B8u), (-30f, .96f, 0xFFF6E8u) })
            AddBlossom(part, At(degrees, radius * far), radius * .085f, color);
        return part.Render();

        (float X, float Y) At(float degrees, float far)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            return (side * cos * far, sin * far);
        }
    }

    static void AddBlossom(Part part, (float X, float Y) at, float size, uint petal)
    {
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + .3f);
            part.Cushion(Curves.Oval(at.X + cos * size * .78f, at.Y + sin * size * .78f, size * .62f, size * .62f), .6f, Felt(petal)).Lift(26);
        }
        part.Cushion(Curves.Oval(at.X, at.Y, size * .46f, size * .46f), .7f, Felt(0xF9C74F)).Lift(36);
    }

    /// <summary>Draws the rays that the game rotates slowly behind a reward.</summary>
    static void DrawRays(SKCanvas canvas, SKPoint middle, float radius)
    {
        const int count = 14;
        using (var glow = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(
                middle, radius, [Hex(0xFFF3C9, 235), Hex(0xFFE2B0, 130), Hex(0xFFCFA8, 0)], [0, .45f, 1], SKShaderTileMode.Clamp)
        })
            canvas.DrawCircle(middle, radius, glow);
        using var beam = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(
                middle, radius, [Hex(0xFFF7DC, 190), Hex(0xFFEBC2, 110), Hex(0xFFE0B4, 0)], [.2f, .6f, 1], SKShaderTileMode.Clamp),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3),
        };
        for (var i = 0; i < count; i++)
        {
            float at = 6 + i * 360f / count, half = 360f / count * .26f;
            using var wedge = Corners(middle, On(at - half), On(at + half));
            canvas.DrawPath(wedge, beam);
        }

        SKPoint On(float degrees)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            return new(middle.X + cos * radius * 1.1f, middle.Y + sin * radius * 1.1f);
        }
    }

    static uint Darken(uint color, float by) =>
        (uint)((color >> 16 & 255) * by) << 16 | (uint)((color >> 8 & 255) * by * .96f) << 8 | (uint)((color & 255) * by);
}
