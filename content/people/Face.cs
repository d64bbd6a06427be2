using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>A person's face, drawn as vector graphics. The origin is the middle between the eyes.</summary>
sealed record Face
{
    /// <summary>The color of highlights below dark lines. They make the lines visible on dark skin, and are hardly visible on light skin.</summary>
    public static readonly SKColor SkinHighlight = new(0x60FFD9CC);

    public uint IrisColor { get; init; } = 0xA8693A;
    public bool HasFreckles { get; init; }
    public bool HasLashes { get; init; } = true;
    public Mouth Mouth { get; init; } = Mouth.Joy;
    public float Look { get; init; }
    public EyeShape EyeShape { get; init; }
    public BrowShape BrowShape { get; init; }
    public FaceDetails Details { get; init; }

    // In animations, every face can have these mouths in addition to its own.
    static readonly Mouth[] moving = [Mouth.Joy, Mouth.Smile, Mouth.Cat, Mouth.Sing];

    // Colors of lashes and eyebrows. They are darker than every skin, so that they are visible on all faces.
    static readonly SKColor dark = new(0xFF2E1216), browColor = new(0xC01E0A0E);
    const float EyeX = 63, EyeHeight = 9;

    /// <summary>Returns the parts of the face. The eyebrows are semi-transparent and drawn on top of the fringe.</summary>
    public IEnumerable<Slot> Parts()
    {
        yield return Place("face", DrawCheeks);
        yield return Place("eye", c => DrawEyes(c, DrawEye)) with
        {
            AlternativeLooks = [("Closed", Place("eye", c => DrawEyes(c, DrawClosedEye))), ("Happy", Place("eye", c => DrawEyes(c, DrawHappyEye)))],
        };
        yield return Place("mouth", c => DrawLips(c, Mouth)) with
        {
            AlternativeLooks = [.. moving.Select(mouth => ($"{mouth}", Place("mouth", c => DrawLips(c, mouth))))],
        };
        foreach (var side in new[] { -1, 1 })
            yield return new(Layer.Brows, Bone.Head, OffsetToEyeLine(c => DrawBrow(c, side)))
            {
                Name = side < 0 ? "eyebrowL" : "eyebrowR",
            };
    }

    static Slot Place(string name, Action<SKCanvas> draw) => new(Layer.Face, Bone.Head, OffsetToEyeLine(draw)) { Name = name };

    static Action<SKCanvas> OffsetToEyeLine(Action<SKCanvas> draw) => canvas =>
    {
        canvas.Translate(0, FigureModel.EyeLine);
        draw(canvas);
    };

    void DrawCheeks(SKCanvas canvas)
    {
        DrawFreckles(canvas);
        DrawNose(canvas);
        if (Details.HasFlag(FaceDetails.Blush))
            foreach (var side in new[] { -1, 1 })
            {
                using var blush = Soft(new SKColor(0x70FF6A6E), 6);
                canvas.DrawOval(side * 84, 49, 24, 13, blush);
                using var line = Line(new SKColor(0x90E8606A), 2.4f);
                for (var i = -1; i <= 1; i++)
                    canvas.DrawLine(side * 84 + i * 9 + 2, 44, side * 84 + i * 9 - 2, 53, line);
            }
        if (Details.HasFlag(FaceDetails.Mole))
        {
            using var dot = Fill(new SKColor(0xFF8A4A3A));
            canvas.DrawCircle(36, 66, 2.6f, dot);
        }
        if (Details.HasFlag(FaceDetails.EyeShadow))
            foreach (var side in new[] { -1, 1 })
            {
                using var shadow = Soft(new SKColor(0x90C77BD0), 5);
                canvas.DrawOval(side * 70, -22, 34, 15, shadow);
            }
    }

    void DrawEyes(SKCanvas canvas, Action<SKCanvas, int> eye)
    {
        var lean = EyeShape switch { EyeShape.Feline => -9f, EyeShape.Gentle => 9, _ => 0 };
        foreach (var side in new[] { -1, 1 })
        {
            canvas.Save();
            canvas.Translate(side * EyeX, EyeHeight);
            canvas.Scale(side * 1.09f, 1.09f);
            canvas.RotateDegrees(lean);
            eye(canvas, side);
            canvas.Restore();
        }
    }

    void DrawFreckles(SKCanvas canvas)
    {
        if (!HasFreckles)
            return;
        foreach (var side in new[] { -1, 1 })
        {
            using var light = Fill(SkinHighlight);
            using var dot = Fill(new SKColor(0x80501A10));
            foreach (var (x, y, r) in new[] { (72f, 44f, 1.9f), (82f, 51f, 2.1f), (92f, 43f, 1.8f), (100f, 52f, 1.7f) })
            {
                canvas.DrawCircle(side * x, y + 1.8f, r, light);
                canvas.DrawCircle(side * x, y, r, dot);
            }
        }
    }

    // Draws one eye. For the left eye (side = -1), the canvas is mirrored, so the outer corner is always at positive x.
    void DrawEye(SKCanvas canvas, int side)
    {
        if (EyeShape == EyeShape.Button)
        {
            Button(canvas, side);
            return;
        }
        if (EyeShape == EyeShape.Wink && side > 0)
        {
            DrawHappyEye(canvas, side);
            return;
        }
        var isSleepy = EyeShape == EyeShape.Sleepy;
        using var opening = Path(isSleepy
            ? "M-26 -6 C-18 -12 -8 -14 3 -14 C15 -14 24 -11 30 -4 C30 19 18 33 3 33 C-13 33 -26 19 -26 -6 Z"
            : "M-25 4 C-25 -18 -13 -33 3 -33 C19 -33 29 -17 29 3 C29 21 18 33 3 33 C-13 33 -25 22 -25 4 Z");
        using (var white = Fill(new SKColor(0xFFFFFBF8)))
            canvas.DrawPath(opening, white);

        canvas.Save();
        canvas.ClipPath(opening, antialias: true);
        float x = 1.5f + Look * side, y = 1;
        var iris = new SKRect(x - 23.5f, y - 32, x + 23.5f, y + 31);
        using (var paint = Fill(SKColors.White))
        {
            paint.Shader = SKShader.CreateLinearGradient(new(x, iris.Top), new(x, iris.Bottom),
                [Darken(IrisColor, .36f), Darken(IrisColor, .70f), Darken(IrisColor, 1.18f), Light(IrisColor, .58f)],
                [.06f, .34f, .64f, 1], SKShaderTileMode.Clamp);
            canvas.DrawOval(iris, paint);
        }
        using (var ring = Line(Darken(IrisColor, .38f), 3))
            canvas.DrawOval(SKRect.Inflate(iris, -1.3f, -1.3f), ring);
        using (var pupil = Soft(Darken(IrisColor, .18f), 1.2f))
            canvas.DrawOval(x, y - 1.5f, 9, 12.5f, pupil);
        // Thin rays give the iris depth.
        using (var ray = Line(Light(IrisColor, .55f).WithAlpha(70), 1.3f))
            for (var angle = 20; angle <= 160; angle += 14)
            {
                var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
                canvas.DrawLine(x + cos * 11, y + sin * 14, x + cos * 19, y + sin * 25, ray);
            }
        using (var glow = Soft(Light(IrisColor, .72f).WithAlpha(215), 2.4f))
            canvas.DrawPath(Path("M-13 17 C-8 27 11 27 16 17 C10 21.5 -7 21.5 -13 17 Z"), glow);
        using (var lid = Soft(new SKColor(0x8A3A1820), 4.5f))
            canvas.DrawOval(2, isSleepy ? -19 : -36, 32, isSleepy ? 11 : 14, lid);
        canvas.Restore();

        // Reflections are at the same place in both eyes, because the light comes from one side.
        using (var white = Fill(SKColors.White))
        {
            canvas.Save();
            canvas.Translate(x - side * 8, isSleepy ? y - 4 : y - 13);
            canvas.RotateDegrees(side * 20);
            if (EyeShape == EyeShape.Starry)
                canvas.DrawPath(Path("M0 -15 C2 -5 5 -2 14 0 C5 2 2 5 0 15 C-2 5 -5 2 -14 0 C-5 -2 -2 -5 0 -15 Z"), white);
            else
                canvas.DrawOval(0, 0, isSleepy ? 6.5f : 8, isSleepy ? 7 : 10, white);
            canvas.Restore();
            canvas.DrawCircle(x + side * 9.5f, y + 9, 4.2f, white);
            white.Color = white.Color.WithAlpha(190);
            canvas.DrawCircle(x - side * 11.5f, y + 5, 2, white);
        }

        using var ink = Fill(dark);
        canvas.DrawPath(Path(isSleepy
            ? "M-30 -8 C-20 -18 -9 -21 3 -21 C17 -21 28 -17 36 -9 C40 -9 42 -10 44 -13 C44 -5 39 0 31 -1 C24 -10 14 -14.5 3 -14.5 C-8 -14.5 -18 -11 -26 -4 C-29 -3 -31.5 -6 -30 -8 Z"
            : HasLashes
            ? "M-28 -4 C-24 -25 -12 -38.5 3 -38.5 C16 -38.5 26 -31 31 -19 C34 -19.5 37 -22 39 -26 C40.5 -18.5 37.5 -12 33.5 -9.5 C36 -9 39 -10 41 -12.5 C40.5 -5 36 0 29.5 2.5 C28 -13 17 -29 3 -29.5 C-10 -30 -20.5 -20 -28 -4 Z"
            : "M-27 -5 C-23 -25 -12 -37 3 -37 C18 -37 30 -26 32.5 -5 C32.5 -3 31 -1 29.5 0 C27 -14 17 -29.5 3 -30 C-10 -30 -20 -20 -27 -5 Z"), ink);

        using var thin = Line(new SKColor(0xB0683434), 1.9f);
        canvas.DrawPath(Path("M29 8 C27 23 17 33.5 3 33.8 C-5 33.8 -11 31 -16 26"), thin);
    }

    /// <summary>Draws an eye that looks like a shiny button, as on a toy.</summary>
    static void Button(SKCanvas canvas, int side)
    {
        // A pale edge keeps the eye visible on dark skin.
        using (var rim = Soft(new SKColor(0xB0FFF1E4), 1.2f))
            canvas.DrawOval(2, 3.5f, 19.5f, 24.5f, rim);
        using (var bead = Fill(SKColors.White))
        {
            bead.Shader = SKShader.CreateRadialGradient(new(2, 8), 30, [new(0xFF8A5648), new(0xFF4A2426)], SKShaderTileMode.Clamp);
            canvas.DrawOval(2, 3, 17, 22, bead);
        }
        using var white = Fill(SKColors.White);
        canvas.DrawOval(2 - side * 5.5f, -7, 5.6f, 7, white);
        canvas.DrawCircle(2 + side * 6, 12, 3, white);
    }

    void DrawClosedEye(SKCanvas canvas, int side)
    {
        using (var lid = Soft(new SKColor(0x40FF8F78), 4))
            canvas.DrawOval(2, -2, 25, 16, lid);
        DrawLid(canvas, Path("M-27 5 C-18 15 -8 18.5 3 18.5 C15 18.5 25 13 32 3 C33.5 1 36.5 3 35.2 5.6 C28 18.5 16 24 3 24 C-10 24 -21 18.5 -28.5 8 C-30 5.5 -28.5 3.4 -27 5 Z"));
        using var ink = Fill(dark);
        if (HasLashes)
            canvas.DrawPath(Path("M30 8 C35 10 39 10 43 7 C42 13 36 17 28 16 Z M24 15 C28 19 32 20 37 19 C33 24 26 24 19 20 Z"), ink);
    }

    /// <summary>Draws an eye that is closed by a smile: an arch that is open at the bottom.</summary>
    void DrawHappyEye(SKCanvas canvas, int side)
    {
        DrawLid(canvas, Path("M-28 14 C-22 -9 -10 -19 3 -19 C17 -19 29 -8 34 13 C34.5 16.5 30.5 17.5 29 14.5 C23 -2 14 -10.5 3 -10.5 C-8 -10.5 -17 -2 -23 15.5 C-24.5 18.5 -28.8 17.5 -28 14 Z"));
        using var ink = Fill(dark);
        if (HasLashes)
            canvas.DrawPath(Path("M27 -6 C32 -8 36 -11 38 -16 C41 -8 38 0 31 4 Z"), ink);
    }

    /// <summary>Draws the line of a closed eye.</summary>
    static void DrawLid(SKCanvas canvas, SKPath lid)
    {
        canvas.Translate(0, 3);
        using (var light = Soft(SkinHighlight, .9f))
            canvas.DrawPath(lid, light);
        canvas.Translate(0, -3);
        using var ink = Fill(dark);
        canvas.DrawPath(lid, ink);
    }

    void DrawBrow(SKCanvas canvas, int side)
    {
        canvas.Scale(side, 1);
        using var brow = Path(BrowShape switch
        {
            BrowShape.Bold => "M36 -47 C46 -61 70 -65 91 -51 C93 -49 91 -46 88 -47 C70 -54 54 -51 41 -41 C37 -39 33.5 -43.5 36 -47 Z",
            BrowShape.Level => "M38 -50 C52 -56 70 -57 88 -52 C91 -51 90.5 -46.5 87.5 -46.8 C70 -49 54 -48 41 -43 C37 -42 35 -48 38 -50 Z",
            BrowShape.Kind => "M40 -58 C52 -61 70 -58 87 -46 C88.5 -44.5 87 -42.5 85 -43.6 C69 -51.5 54 -54 42 -52.5 C38.5 -52.3 37.5 -57 40 -58 Z",
            BrowShape.Cheeky => side > 0
                ? "M40 -58 C50 -70 68 -73 86 -62 C87.5 -61 86.5 -58.5 84.5 -59.4 C69 -66 54 -63.5 43 -53.5 C40 -52 37.8 -55.5 40 -58 Z"
                : "M39 -42 C52 -51 70 -54 88 -51 C90 -50.4 89.6 -47.6 87.5 -47.6 C70 -48.4 54 -45 42 -37.4 C39 -35.6 36.4 -40 39 -42 Z",
            _ => "M40 -49 C50 -59 68 -62 86 -52 C87.5 -51 86.5 -49 84.5 -49.6 C69 -56 54 -53.5 43 -44.5 C40 -43 37.8 -46.5 40 -49 Z",
        });
        using var paint = Fill(browColor);
        canvas.DrawPath(brow, paint);
    }

    static void DrawNose(SKCanvas canvas)
    {
        using var shade = Soft(new SKColor(0x70E0705A), 2.2f);
        canvas.DrawOval(1, 42.5f, 6.5f, 3.4f, shade);
        using var shine = Soft(new SKColor(0xB0FFFFFF), 1.1f);
        canvas.DrawOval(-1.5f, 36.5f, 3.2f, 2.3f, shine);
    }

    static void DrawLips(SKCanvas canvas, Mouth shape)
    {
        canvas.Save();
        canvas.Translate(0, 61);
        switch (shape)
        {
            case Mouth.Joy:
                using (var mouth = new SKPath())
                {
                    mouth.MoveTo(-19, 0);
                    mouth.CubicTo(-10, 4.5f, 10, 4.5f, 19, 0);
                    mouth.CubicTo(19, 15, 10, 24, 0, 24);
                    mouth.CubicTo(-10, 24, -19, 15, -19, 0);
                    mouth.Close();
                    using var deep = Fill(new SKColor(0xFF9E3440));
                    canvas.DrawPath(mouth, deep);
                    canvas.Save();
                    canvas.ClipPath(mouth, antialias: true);
                    using var tongue = Fill(new SKColor(0xFFFF8A86));
                    canvas.DrawOval(0, 22, 13, 8.5f, tongue);
                    using var teeth = Fill(new SKColor(0xFFFFFBF6));
                    canvas.DrawOval(0, 0, 14, 6.6f, teeth);
                    canvas.Restore();
                    using var lip = Line(new SKColor(0xFF8A3036), 2.6f);
                    canvas.DrawPath(mouth, lip);
                }
                break;
            case Mouth.Sing:
                using (var deep = Fill(new SKColor(0xFF9E3440)))
                    canvas.DrawOval(0, 11, 11, 13, deep);
                using (var tongue = Fill(new SKColor(0xFFFF8A86)))
                    canvas.DrawOval(0, 18.5f, 7, 4.6f, tongue);
                using (var lip = Line(new SKColor(0xFF8A3036), 2.6f))
                    canvas.DrawOval(0, 11, 11, 13, lip);
                break;
            case Mouth.Grin:
            case Mouth.Tooth:
                using (var mouth = Path("M-20 1 C-10 5 10 5 20 1 C19 12 10 18 0 18 C-10 18 -19 12 -20 1 Z"))
                {
                    using var deep = Fill(new SKColor(shape == Mouth.Grin ? 0xFFFFFBF6 : 0xFF9E3440));
                    canvas.DrawPath(mouth, deep);
                    if (shape == Mouth.Tooth)
                    {
                        using var tooth = Fill(new SKColor(0xFFFFFBF6));
                        canvas.DrawRoundRect(new(-12, 2, -3.6f, 10), 2.4f, 2.4f, tooth);
                        canvas.DrawRoundRect(new(-2.6f, 3, 5.8f, 11), 2.4f, 2.4f, tooth);
                    }
                    using var lip = Line(new SKColor(0xFF8A3036), 2.6f);
                    canvas.DrawPath(mouth, lip);
                }
                break;
            case Mouth.Tongue:
                using (var tongue = Fill(new SKColor(0xFFFF8A86)))
                    canvas.DrawPath(Path("M1 8 C6 8 13 7 14 5 C17 15 14 23 8 23 C2 23 0 16 1 8 Z"), tongue);
                using (var line = Line(new SKColor(0x90B8484C), 1.8f))
                    canvas.DrawLine(7.6f, 11, 8, 17, line);
                Arc(-17, 2, 0, 15, 17, 2);
                break;
            case Mouth.Lips:
                using (var rouge = Fill(new SKColor(0xFFD9485C)))
                {
                    canvas.DrawPath(Path("M-17 6 C-11 1 -5 -2 0 2 C5 -2 11 1 17 6 C10 8 5 8 0 8 C-5 8 -10 8 -17 6 Z"), rouge);
                    rouge.Color = new(0xFFE8687A);
                    canvas.DrawPath(Path("M-17 6 C-10 9 10 9 17 6 C12 16 6 18 0 18 C-6 18 -12 16 -17 6 Z"), rouge);
                }
                using (var gloss = Soft(new SKColor(0xB0FFFFFF), 1))
                    canvas.DrawOval(-3, 13, 5, 1.7f, gloss);
                break;
            case Mouth.Small:
                Arc(-7, 5, 0, 11, 7, 5);
                break;
            case Mouth.Smile:
                Arc(-15, 3, 0, 15, 15, 3);
                break;
            case Mouth.Cat:
                Arc(-15, 4, -8, 14, 0, 5);
                Arc(0, 5, 8, 14, 15, 4);
                break;
        }
        canvas.Restore();

        void Arc(float x0, float y0, float x1, float y1, float x2, float y2)
        {
            using var path = new SKPath();
            path.MoveTo(x0, y0);
            path.QuadTo(x1, y1, x2, y2);
            canvas.Translate(0, 3.4f);
            using (var light = Soft(SkinHighlight, .9f))
            {
                light.Style = SKPaintStyle.Stroke;
                light.StrokeWidth = 3;
                light.StrokeCap = SKStrokeCap.Round;
                canvas.DrawPath(path, light);
            }
            canvas.Translate(0, -3.4f);
            using var pen = Line(new SKColor(0xFF8A2C34), 3.3f);
            canvas.DrawPath(path, pen);
        }
    }

    static SKPath Path(string svg) => SKPath.ParseSvgPathData(svg);
    static SKPaint Fill(SKColor color) => new() { IsAntialias = true, Color = color };
    static SKPaint Soft(SKColor color, float blur) =>
        new() { IsAntialias = true, Color = color, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) };
    static SKPaint Line(SKColor color, float width) => new()
    {
        IsAntialias = true,
        Color = color,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = width,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };

    static SKColor Darken(uint c, float by) => new(Scale(c >> 16, by), Scale(c >> 8, by), Scale(c, by));
    static SKColor Light(uint c, float by) => new(Lift(c >> 16, by), Lift(c >> 8, by), Lift(c, by));
    static byte Scale(uint channel, float by) => (byte)Math.Min(255, (channel & 255) * by);
    static byte Lift(uint channel, float by) => (byte)((channel & 255) + (255 - (channel & 255)) * by);
}

enum Mouth { Joy, Smile, Cat, Sing, Grin, Tooth, Tongue, Lips, Small }
enum EyeShape { Round, Feline, Gentle, Sleepy, Starry, Button, Wink }
enum BrowShape { Soft, Bold, Level, Kind, Cheeky }

[Flags]
enum FaceDetails { None, Blush, Mole, EyeShadow = 4 }
