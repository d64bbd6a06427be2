using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Scenes;

/// <summary>Draws the game's logo: its name in stitched felt letters. The "o" is a small house.</summary>
static class Logo
{
    /// <summary>The line width of the logo's letters, in the units of their SVG paths.</summary>
    const float Stroke = 60;

    readonly record struct Letter(string Svg, float X, float Tilt, uint Color)
    {
        public SKPath Seam()
        {
            var path = SKPath.ParseSvgPathData(Svg);
            path.Transform(SKMatrix.CreateRotationDegrees(Tilt, 0, -118).PostConcat(SKMatrix.CreateTranslation(X, 0)));
            return path;
        }

        public SKPath Outline(float wide)
        {
            using var seam = Seam();
            using var pen = Line(SKColors.Black, wide);
            using var outline = pen.GetFillPath(seam);
            return outline.Simplify();
        }
    }

    static readonly Letter[] letters =
    [
        new("M92 -250 C50 -300 -38 -302 -86 -252 C-130 -202 -130 -114 -86 -66 C-38 -16 54 -20 94 -74", -476, -4, 0xF4798D),
        new("M72 -118 C72 -172 40 -206 -8 -206 C-58 -206 -90 -170 -90 -118 C-90 -66 -58 -30 -8 -30 C40 -30 72 -64 72 -118 M76 -204 L76 -32",
            -260, 2, 0xF8B64E),
        new("M64 -168 C34 -220 -62 -218 -64 -164 C-66 -108 70 -130 70 -74 C70 -16 -42 -12 -74 -66", -66, -3, 0x62C0A8),
        new("M0 -204 C52 -204 88 -168 88 -117 C88 -66 52 -30 0 -30 C-52 -30 -88 -66 -88 -117 C-88 -168 -52 -204 0 -204 Z", House, 0, Wall),
        new("M-12 -330 L-12 -84 C-12 -46 8 -28 38 -31", 284, 3, 0xAC8CE0),
        new("M-80 -118 L80 -118 C80 -172 46 -206 0 -206 C-52 -206 -86 -170 -86 -118 C-86 -64 -50 -30 4 -30 C36 -30 58 -42 76 -66", 424, -4, 0xF4798D),
        new("M-8 -296 L-8 -92 C-8 -46 16 -26 50 -36 M-62 -198 L50 -198", 574, 4, 0xF8B64E),
    ];

    /// <summary>In the logo, a small house replaces the letter "o". This is its x coordinate.</summary>
    const float House = 122;

    const uint Wall = 0x74B4EE, Tiles = 0xF07F6A, Frame = 0xFFF8EA, Lamplight = 0xFFE08A;

    /// <summary>The color of the shadows that the logo's letters cast.</summary>
    static readonly SKColor shadowColor = Hex(0x8E3A42, 95);

    /// <param name="foot">The middle of the line on which the logo's letters stand, in pixels.</param>
    public static void Draw(SKCanvas canvas, SKPoint foot, float scale)
    {
        canvas.Save();
        canvas.Translate(foot);
        canvas.Scale(scale);
        canvas.Translate(-16, 0);
        using var patch = CreateBackingOutline();
        Back(canvas, patch);
        canvas.SaveLayer();
        using (var cream = Fade(Hex(0xFFFFFF), Hex(0xFFF3E2), -330, 20))
            canvas.DrawPath(patch, cream);
        foreach (var letter in letters)
            DrawWithShadow(canvas, Felt(letter));
        DrawWithShadow(canvas, Window());
        DrawWithShadow(canvas, Chimney());
        DrawWithShadow(canvas, RoofPart());
        canvas.Restore();
        canvas.Restore();
    }

    static void DrawWithShadow(SKCanvas canvas, Sprite piece)
    {
        piece.DrawShadow(canvas, 3, 8, 6, shadowColor);
        piece.Draw(canvas, SKColors.White, SKColors.White);
    }

    static Sprite Felt(Letter letter)
    {
        using var shape = letter.Outline(Stroke);
        using var seam = letter.Seam();
        var part = new Part();
        part.Cushion(shape, .6f, FigureMaterial.Felt.In(letter.Color)).Stitch(seam, 0xFFFFFF, 12, 11, 3.6f);
        return part.Render();
    }

    /// <summary>Returns the outline of the cream cloth behind the letters of the game's logo.</summary>
    static SKPath CreateBackingOutline()
    {
        using var all = new SKPath();
        foreach (var letter in letters)
            all.Op(letter.Outline(Stroke + 46), SKPathOp.Union, all);
        using var pen = Line(SKColors.Black, 46);
        pen.Style = SKPaintStyle.StrokeAndFill;
        foreach (var piece in new[] { Roof(), Pot(), Heart() })
            all.Op(pen.GetFillPath(piece), SKPathOp.Union, all);
        return Filled(all);
    }

    static void Back(SKCanvas canvas, SKPath patch)
    {
        canvas.Save();
        canvas.Translate(0, 13);
        using (var lip = Fill(Hex(0xE9B9A0)))
            canvas.DrawPath(patch, lip);
        canvas.Translate(0, 15);
        using (var shadow = Fill(Hex(0x5A4A7A, 80), 14))
            canvas.DrawPath(patch, shadow);
        canvas.Restore();
    }

    /// <summary>Returns the outer contour of a shape, without its holes.</summary>
    static SKPath Filled(SKPath shape)
    {
        using var lines = new SKPathMeasure(shape, forceClosed: true);
        var outer = new SKPath();
        do
        {
            var line = new SKPath();
            lines.GetSegment(0, lines.Length, line, startWithMoveTo: true);
            if (line.Bounds.Width > outer.Bounds.Width)
                outer = line;
        }
        while (lines.NextContour());
        outer.Close();
        return outer;
    }

    static SKPath Roof() => Curves.Closed(
        (House, -326), (House + 16, -318), (House + 124, -216), (House + 128, -190), (House + 106, -179), (House + 54, -190),
        (House, -194), (House - 54, -190), (House - 106, -179), (House - 128, -190), (House - 124, -216), (House - 16, -318));

    static SKPath Pot() => Curves.Closed(
        (House - 88, -322), (House - 88, -322), (House - 54, -322), (House - 54, -322), (House - 54, -230), (House - 88, -230));

    static SKPath Heart() =>
        SKPath.ParseSvgPathData("M34 -352 C10 -370 8 -392 22 -396 C29 -398 33 -394 35 -389 C38 -394 44 -397 50 -394 C62 -388 58 -368 34 -352 Z");

    static Sprite RoofPart()
    {
        var part = new Part();
        var roof = part.Cushion(Roof(), .5f, FigureMaterial.Felt.In(Tiles));
        for (var row = 0; row < 3; row++)
            for (var i = -3; i <= 3; i++)
            {
                float x = House + (i + row % 2 * .5f) * 40, y = -216 - row * 34;
                roof.Crease(4, 4, 2, Curves.Open((x - 20, y), (x - 14, y + 14), (x, y + 20), (x + 14, y + 14), (x + 20, y)));
            }
        return part.Render();
    }

    static Sprite Chimney()
    {
        var part = new Part();
        part.Cushion(Pot(), .4f, FigureMaterial.Felt.In(Wall));
        part.Band(.5f, FigureMaterial.Felt.In(Frame), (House - 94, -322, 8), (House - 48, -322, 8)).Lift(12);
        part.Cushion(Heart(), .6f, FigureMaterial.Felt.In(0xF4798D)).Lift(6);
        return part.Render();
    }

    static Sprite Window()
    {
        var part = new Part();
        part.Cushion(Curves.Oval(House, -117, 60, 59), .1f, FigureMaterial.Felt.In(Lamplight));
        part.Band(.6f, FigureMaterial.Felt.In(Frame), (House, -166, 7), (House, -68, 7)).Lift(10);
        part.Band(.6f, FigureMaterial.Felt.In(Frame), (House - 50, -117, 7), (House + 50, -117, 7)).Lift(10);
        return part.Render();
    }
}
