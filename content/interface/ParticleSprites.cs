using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Sprites for particle effects, such as those around people on the dress-up page and around furniture.</summary>
static class ParticleSprites
{
    const int Side = 64;

    public static IEnumerable<UiSprite> All =>
    [
        Shape("Img_Floating_Petal", "M32 6 C46 14 54 30 48 44 C44 54 38 58 32 58 C26 58 20 54 16 44 C10 30 18 14 32 6 Z", 0xFFD3DC, 0xF58FA6),
        Shape("Img_Floating_Heart",
            "M32 56 C12 42 5 32 5 21 C5 12 12 7 19 7 C25 7 29 10 32 15 C35 10 39 7 45 7 C52 7 59 12 59 21 C59 32 52 42 32 56 Z", 0xFFB3C1, 0xF2708A),
        Shape("Img_Floating_Star", "M32 4 L39.5 22 L59 23.5 L44 36 L49 55 L32 44.5 L15 55 L20 36 L5 23.5 L24.5 22 Z", 0xFFF2B8, 0xF7C64E, soft: 5),
        Shape("Img_Floating_Leaf", "M10 54 C6 30 20 10 54 8 C56 40 38 58 14 52 C24 40 32 32 42 22 C30 30 20 40 10 54 Z", 0xC9E7A4, 0x7DBB70),
        Shape("Img_Floating_Note",
            "M24 10 L52 5 L52 42 C52 49 38 52 37 44 C36 38 43 35 47 37 L47 19 L29 22 L29 49 C29 56 15 59 14 51 C13 45 20 42 24 44 Z",
            0xB9C8FF, 0x7F8FE0, soft: 2),
        Shape("Img_Floating_Drop", "M32 60 C28 52 10 42 10 26 C10 13 20 4 32 4 C44 4 54 13 54 26 C54 42 36 52 32 60 Z", 0xD9F4FF, 0x5DB4E4),
        new("Img_Floating_Bubble", Side, Side, static canvas => Bubble(canvas)),
        new("Img_Floating_AirBubble", Side / 4, Side / 4, static canvas => DrawAirBubble(canvas)),
        new("Img_Floating_Flake", Side, Side, static canvas => DrawSnowflake(canvas)),
        new("Img_Floating_Glint", Side, Side, static canvas => DrawGlint(canvas)),
        new("Img_Floating_Glow", Side, Side, static canvas => DrawGlow(canvas, 32, 32, SKColors.White)),
        new("Img_Floating_Gumballs", Side * 2, Side / 2, static canvas => DrawGumballs(canvas)),
        new("Img_Floating_Popcorn", Side, Side / 2, static canvas => DrawPopcorn(canvas)),
        new("Img_Floating_Steam", Side, Side, static canvas => DrawSteam(canvas)),
    ];

    /// <param name="outline">The shape, as SVG path data.</param>
    /// <param name="soft">The radius by which the corners of the shape are rounded.</param>
    static UiSprite Shape(string name, string outline, uint above, uint below, float soft = 0) => new(name, Side, Side, canvas =>
    {
        using var path = SKPath.ParseSvgPathData(outline);
        using var paint = Fade(Hex(above), Hex(below), 4, 58);
        if (soft > 0)
            (paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (SKPaintStyle.StrokeAndFill, soft, SKStrokeJoin.Round);
        canvas.Translate(Side / 2f, Side / 2f);
        canvas.Scale(.9f);
        canvas.Translate(-Side / 2f, -Side / 2f);
        canvas.DrawPath(path, paint);
        canvas.ClipPath(path, antialias: true);
        using var shine = Fill(SKColors.White.WithAlpha(110), 2);
        canvas.DrawOval(23, 19, 7, 4.5f, shine);
    });

    static void Bubble(SKCanvas canvas)
    {
        using (var film = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(
                new(32, 32), 28, [Hex(0xFFFFFF, 20), Hex(0xBFE6FF, 70), Hex(0xF7C6F0, 170)], [0, .7f, 1], SKShaderTileMode.Clamp)
        })
            canvas.DrawCircle(32, 32, 28, film);
        using (var rim = Line(SKColors.White.WithAlpha(190), 2))
            canvas.DrawCircle(32, 32, 27, rim);
        using var shine = Fill(SKColors.White.WithAlpha(220), 1);
        canvas.DrawOval(22, 19, 7, 4.5f, shine);
        canvas.DrawCircle(43, 45, 2.6f, shine);
    }

    // A small bubble in water. Its image is small, too, because the thin rim of a scaled-down image would have gaps.
    static void DrawAirBubble(SKCanvas canvas)
    {
        using var film = Fill(Hex(0xE4F8FF, 110));
        canvas.DrawCircle(8, 8, 6, film);
        using var rim = Line(SKColors.White, 1.7f);
        canvas.DrawCircle(8, 8, 6, rim);
    }

    static void DrawSnowflake(SKCanvas canvas)
    {
        using var pen = Line(SKColors.White, 4);
        canvas.Translate(32, 32);
        for (var arm = 0; arm < 6; arm++)
        {
            canvas.DrawLine(0, 0, 0, -27, pen);
            canvas.DrawLine(0, -16, 7, -23, pen);
            canvas.DrawLine(0, -16, -7, -23, pen);
            canvas.RotateDegrees(60);
        }
    }

    // A star with four points. Its golden rim can also be seen on white.
    static void DrawGlint(SKCanvas canvas)
    {
        DrawGlow(canvas, 32, 30, Hex(0xFFC94A, 150));
        using var path = SKPath.ParseSvgPathData("M32 4 C34 22 42 30 60 32 C42 34 34 42 32 60 C30 42 22 34 4 32 C22 30 30 22 32 4 Z");
        using var rim = Line(Hex(0xF9BE3C, 220), 2.4f);
        canvas.DrawPath(path, rim);
        using var core = Fill(Hex(0xFFFBE6));
        canvas.DrawPath(path, core);
    }

    // A puff with a cool shade below, which can also be seen on white.
    static void DrawSteam(SKCanvas canvas)
    {
        DrawGlow(canvas, 35, 29, Hex(0x9FB2C8, 130));
        DrawGlow(canvas, 29, 27, SKColors.White);
    }

    static void DrawGlow(SKCanvas canvas, float y, float radius, SKColor color)
    {
        var middle = new SKPoint(Side / 2, y);
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(middle, radius, [color, color.WithAlpha(0)], SKShaderTileMode.Clamp)
        };
        canvas.DrawCircle(middle, radius, paint);
    }

    static void DrawGumballs(SKCanvas canvas)
    {
        foreach (var (i, color) in new[] { Hex(0xF0606C), Hex(0xFFD45C), Hex(0x86D6BC), Hex(0x9CC4F2) }.Index())
        {
            var middle = new SKPoint(16 + i * 32, 16);
            using var candy = new SKPaint
            {
                IsAntialias = true,
                Shader = SKShader.CreateRadialGradient(middle - new SKPoint(3, 4), 18,
                    [Mix(color, SKColors.White, .3f), color, Mix(color, Hex(0x604060), .35f)], SKShaderTileMode.Clamp)
            };
            canvas.DrawCircle(middle, 14, candy);
            using var shine = Fill(SKColors.White.WithAlpha(210), .8f);
            canvas.DrawOval(middle.X - 4.5f, middle.Y - 6, 3.6f, 2.6f, shine);
        }
    }

    static void DrawPopcorn(SKCanvas canvas)
    {
        (float X, float Y, float Radius)[][] pieces =
        [
            [(10, 14, 7), (21, 11, 8), (19, 22, 6), (11, 23, 4), (27, 18, 4)],
            [(11, 10, 5.5f), (20, 12, 8), (11, 19, 7), (21, 23, 5)],
        ];
        foreach (var (i, piece) in pieces.Index())
            foreach (var (color, grow, down) in new[] { (0xE2AC52u, .8f, 1.2f), (0xFFE9B0u, 0, 0), (0xFFFBEAu, -1.8f, -1.4f) })
            {
                using var puff = Fill(Hex(color));
                foreach (var (x, y, radius) in piece)
                    canvas.DrawCircle(x + i * 32, y + down, radius + grow, puff);
            }
    }
}
