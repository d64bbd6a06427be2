using Casolet.Content.People;
using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Scenes;

/// <summary>The default background of the dress-up page: a room with a clothes rail.</summary>
static class DressingRoomBackground
{
    const float Wide = Stage.Wide, SkirtingY = Stage.HorizonY;

    public static void Draw(SKCanvas canvas)
    {
        Wall(canvas);
        Stage.DrawFloorboards(canvas, 0xE9BD97, 0xF6D6B8, 0xB5774F);
        DrawSkirtingBoard(canvas);
        DrawArch(canvas);
        Pictures(canvas);
        DrawBunting(canvas);
        DrawClothesRail(canvas);
        DrawPlant(canvas);
    }

    static void Wall(SKCanvas canvas)
    {
        Stage.Field(canvas, Stage.Top, SkirtingY, 0xFCE9E2, 0xF7D3CB);
        using var stripe = Fill(SKColors.White.WithAlpha(48));
        for (var x = -62f; x < Wide + 12; x += 72)
            canvas.DrawRect(x, Stage.Top - 12, 36, SkirtingY - Stage.Top + 12, stripe);
        using var sprig = Fill(Hex(0xEFA39C, 76));
        for (var column = 0; column < 16; column++)
            for (var row = -3; row < 9; row++)
                for (var petal = 0; petal < 5; petal++)
                {
                    var (sin, cos) = MathF.SinCos(petal * 1.2566f);
                    canvas.DrawCircle(64 + column * 72 + cos * 5, 60 + row * 116 + column % 2 * 58 + sin * 5, 4, sprig);
                }
    }

    static void DrawSkirtingBoard(SKCanvas canvas)
    {
        using (var board = Fade(Hex(0xFFFBF5), Hex(0xF6E3D6), SkirtingY - 40, SkirtingY))
            canvas.DrawRect(-12, SkirtingY - 40, Wide + 24, 40, board);
        using var edge = Fill(Hex(0xD59A82, 64));
        canvas.DrawRect(-12, SkirtingY - 46, Wide + 24, 6, edge);
    }

    /// <summary>Draws a pale arch behind the dressed figure, so that its hair and hat stand out.</summary>
    static void DrawArch(SKCanvas canvas)
    {
        using var frame = Opening(26);
        using var inside = Opening(0);
        using (var shadow = Fill(Hex(0xA05A48, 64), 16))
        {
            canvas.Translate(8, 12);
            canvas.DrawPath(frame, shadow);
            canvas.Translate(-8, -12);
        }
        using (var wood = Fade(Hex(0xFFFBF4), Hex(0xFBE9DC), 200, SkirtingY))
            canvas.DrawPath(frame, wood);
        using (var light = new SKPaint { IsAntialias = true })
        {
            light.Shader = SKShader.CreateRadialGradient(new(Wide / 2, 480), 640,
                [Hex(0xFFF5E2), Hex(0xFBE6CD), Hex(0xF3CFB8)], [0, .45f, 1], SKShaderTileMode.Clamp);
            canvas.DrawPath(inside, light);
        }
        canvas.Save();
        canvas.ClipPath(inside, antialias: true);
        canvas.Translate(5, 6);
        using var shade = Line(Hex(0xB0624A, 60), 26);
        shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14);
        canvas.DrawPath(inside, shade);
        canvas.Restore();
    }

    static SKPath Opening(float grow) => Path(pen =>
    {
        float half = 318 + grow, top = 236 - grow;
        pen.MoveTo(Wide / 2 - half, SkirtingY - 40);
        pen.LineTo(Wide / 2 - half, top + half);
        pen.ArcTo(new SKRect(Wide / 2 - half, top, Wide / 2 + half, top + 2 * half), 180, 180, false);
        pen.LineTo(Wide / 2 + half, SkirtingY - 40);
        pen.Close();
    });

    static void DrawBunting(SKCanvas canvas)
    {
        uint[] colors = [0xF7A8B4, 0xFFF6E8, 0x9BD8C8, 0xFBD681, 0xA9CBEF];
        using var line = Curves.Open((-20, 168), (270, 236), (540, 252), (810, 236), (1100, 168));
        using var measure = new SKPathMeasure(line);
        using var cord = Line(Hex(0xE0AE94), 4);
        using var flag = Curves.Closed((-25, 0), (-25, 0), (0, 3), (25, 0), (25, 0), (4, 46), (0, 49), (-4, 46));
        using var shadow = Fill(Hex(0xA05A48, 48), 5);
        canvas.DrawPath(line, cord);
        for (var i = 0; i < 15; i++)
        {
            canvas.Save();
            canvas.Concat(measure.GetMatrix(44 + i * 76, SKPathMeasureMatrixFlags.GetPositionAndTangent));
            canvas.Translate(4, 6);
            canvas.DrawPath(flag, shadow);
            canvas.Translate(-4, -6);
            var color = Hex(colors[i % colors.Length]);
            using var cloth = Fade(Mix(color, SKColors.White, .25f), color, 0, 50);
            canvas.DrawPath(flag, cloth);
            canvas.Restore();
        }
    }

    static void DrawClothesRail(SKCanvas canvas)
    {
        const float bar = 566;
        using var sampled = Part.UseSamplesPerUnit(2);
        using (var shadow = Fill(Hex(0xA0624A, 80), 12))
            canvas.DrawOval(960, SkirtingY + 62, 170, 16, shadow);
        foreach (var (place, dress) in Collection.Dresses.Skip(3).Take(3).Index())
        {
            canvas.Save();
            canvas.Translate(884 + place * 84, bar);
            using (var hook = Line(Hex(0xC98B5A), 4))
            using (var hanger = SKPath.ParseSvgPathData("M0 -8 C10 -8 10 6 0 8 L0 22 M-34 40 L0 22 L34 40"))
                canvas.DrawPath(hanger, hook);
            canvas.Scale(.78f, .86f);
            canvas.Translate(0, 534);
            new FigureModel { Slots = Outfit.ApplyDrawOrder(dress.Parts()) }.Draw(canvas);
            canvas.Restore();
        }
        var wood = FigureMaterial.Leather.In(0xD9A273) with { Gloss = .12f };
        var rail = new Part();
        rail.Band(.9f, wood, (828, SkirtingY + 60, 8), (842, 560, 8));
        rail.Band(.9f, wood, (1104, SkirtingY + 60, 8), (1090, 560, 8));
        rail.Band(.9f, wood, (810, bar, 9), (1120, bar, 9)).Lift(6);
        rail.Render().Draw(canvas, SKColors.White, SKColors.White);
    }

    static void DrawPlant(SKCanvas canvas)
    {
        using var sampled = Part.UseSamplesPerUnit(2);
        using (var shadow = Fill(Hex(0xA0624A, 88), 12))
            canvas.DrawOval(122, SkirtingY + 92, 104, 18, shadow);
        var plant = new Part();
        var leaf = FigureMaterial.Leather.In(0x7DBB86) with { Gloss = .10f };
        foreach (var (turn, length, wide, isYoung) in new[]
        {
            (-66f, 190f, 30f, false), (62f, 196f, 30f, false), (-40f, 250f, 34f, false), (38f, 246f, 34f, true),
            (-16f, 300f, 36f, true), (15f, 286f, 36f, false), (0f, 220f, 34f, true),
        })
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
            (float, float) At(float along, float bend) => (
                116 + sin * length * along + bend * cos,
                SkirtingY - 50 - cos * length * along + bend * sin + MathF.Abs(sin) * length * along * along * .3f);
            var line = CenterLine.FromPoints([At(0, 0), At(.5f, -6), At(1, 0)],
                t => t < .35f ? 3.5f : wide * MathF.Pow(MathF.Max(MathF.Sin((t - .35f) / .65f * MathF.PI), 0), .75f) + .2f);
            plant.Add(FigurePiece.CreateBand(line, .35f, isYoung ? leaf.In(0xA2D29A) : leaf, 2))
                .Crease(2.5f, 2.5f, 2, Curves.Open(At(.35f, -5), At(.7f, -5), At(1, 0)));
        }
        plant.Cushion(Curves.Closed(
                (44, SkirtingY - 62), (116, SkirtingY - 54), (188, SkirtingY - 62), (180, SkirtingY + 40),
                (164, SkirtingY + 88), (68, SkirtingY + 88), (52, SkirtingY + 40)), .7f, FigureMaterial.Felt.In(0xE7B98C)).Lift(30)
            .Press(5, 2, static weave =>
            {
                using var pen = Line(SKColors.Black, 3);
                for (var row = 0; row < 11; row++)
                    for (var x = 40 + row % 2 * 12; x < 196; x += 24)
                        weave.DrawLine(x, SkirtingY - 52 + row * 13, x + 12, SkirtingY - 50 + row * 13, pen);
            });
        plant.Render().Draw(canvas, SKColors.White, SKColors.White);
    }

    static void Pictures(SKCanvas canvas)
    {
        foreach (var (at, size, frame, sign, color) in new[]
        {
            (new SKPoint(916, 398), new SKSize(56, 68), 0xF9D58Cu, "Dress", 0xF4B3B9u),
            (new SKPoint(1030, 368), new SKSize(42, 42), 0x9BD8C8u, "Hat", 0xF2C08Eu),
        })
        {
            using (var shadow = Fill(Hex(0xA05A48, 72), 8))
                canvas.DrawOval(at + new SKSize(6, 9), size, shadow);
            using (var wood = Fade(Mix(Hex(frame), SKColors.White, .3f), Hex(frame), at.Y - size.Height, at.Y + size.Height))
                canvas.DrawOval(at, size, wood);
            using (var paper = Fill(Hex(0xFFF8EC)))
                canvas.DrawOval(at, size - new SKSize(12, 12), paper);
            Interface.TabIconPaths.Draw(canvas, sign, at, size.Width, Hex(color));
        }
    }
}
