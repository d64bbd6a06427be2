using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Town;

/// <summary>
/// Draws the town's lawn, streets and water. Their shapes are defined on a plan, as seen from above, in cells. A matrix projects it onto the map.
/// </summary>
sealed class Ground(SKCanvas canvas)
{
    const float Wide = 5.375f, High = 2.6875f;

    readonly SKMatrix flat = new(Wide, -Wide, 0, High, High, 0, 0, 0, 1);

    /// <summary>Converts pixels of the map to cells on the ground. The map shows the ground diagonally from above.</summary>
    public SKPoint Under(float x, float y)
    {
        float u = x / Wide, v = y / High;
        return new((u + v) / 2, (v - u) / 2);
    }

    /// <summary>Returns a path on the ground, in cells. The given points are pixels of the map.</summary>
    public SKPath CreateRoundedPath(float corner, params (float X, float Y)[] points)
    {
        var path = new SKPath();
        var plan = Array.ConvertAll(points, p => Under(p.X, p.Y));
        path.MoveTo(plan[0]);
        for (var i = 1; i < plan.Length - 1; i++)
            path.ArcTo(plan[i], plan[i + 1], corner);
        path.LineTo(plan[^1]);
        return path;
    }

    public void DrawLawn(SKRect page)
    {
        using (var grass = Fade(Hex(0xA9D78F), Hex(0xC8E6A8), page.Top, page.Bottom))
            canvas.DrawRect(page, grass);
        DrawOnGround(() =>
        {
            // Lighter and darker patches make the lawn less uniform.
            for (var i = 0; i < 70; i++)
            {
                var at = Under(page.Width * HashNoise(i, 3), page.Height * HashNoise(i, 4));
                using var patch = Fill(i % 2 == 0 ? Hex(0x8CC77C, 60) : Hex(0xE2F3BE, 76), 5);
                canvas.DrawOval(at.X, at.Y, 14 + 12 * HashNoise(i, 5), 10 + 8 * HashNoise(i, 6), patch);
            }
        });
        for (var i = 0; i < 630; i++)
        {
            var at = new SKPoint(page.Width * HashNoise(i, 1), page.Height * HashNoise(i, 2));
            using var blade = Line(i % 2 == 0 ? Hex(0x7FBB6C, 150) : Hex(0xE6F6C8, 170), 2);
            foreach (var lean in new[] { -4f, 0, 4 })
                canvas.DrawLine(at.X + lean * .4f, at.Y, at.X + lean, at.Y - 6 + MathF.Abs(lean) * .5f, blade);
        }
    }

    public void DrawStreet(SKPath way, float wide) => DrawOnGround(() =>
    {
        using (var shade = Line(Hex(0x5E8F52, 90), wide + 4.4f))
        {
            shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1);
            canvas.DrawPath(way, shade);
        }
        using (var kerb = Line(Hex(0xFFF8EA), wide + 3))
            canvas.DrawPath(way, kerb);
        using (var groove = Line(Hex(0xD3B594), wide + .5f))
            canvas.DrawPath(way, groove);
        using var pen = Line(Hex(0xEFD8BC), wide);
        canvas.DrawPath(way, pen);
        using var surface = pen.GetFillPath(way)!;
        canvas.Save();
        canvas.ClipPath(surface, antialias: true);
        DrawPavingStones(surface.Bounds);
        canvas.Restore();
    });

    /// <summary>Draws rows of rounded paving stones, each with a slightly different color.</summary>
    void DrawPavingStones(SKRect area)
    {
        const float step = 2.5f;
        using var stone = Fill(SKColors.White);
        for (var row = (int)(area.Top / step); row * step < area.Bottom; row++)
            for (var column = (int)(area.Left / step); column * step < area.Right; column++)
            {
                var tone = HashNoise(column, row, 8);
                stone.Color = Mix(Hex(0xE5C8A8), Hex(0xFBEBD6), tone).WithAlpha(210);
                var x = (column + (row & 1) * .5f) * step;
                canvas.DrawRoundRect(x + .18f, row * step + .18f, step - .36f, step - .36f, .8f, .8f, stone);
            }
    }

    public void DrawPond(SKPath shore) => DrawOnGround(() =>
    {
        using (var sand = Line(Hex(0xF8E9CC), 6))
            canvas.DrawPath(shore, sand);
        using (var rim = Line(Hex(0xDDC39C), 2.4f))
            canvas.DrawPath(shore, rim);
        var bounds = shore.Bounds;
        using (var water = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new(bounds.Left, bounds.Top), new(bounds.Right, bounds.Bottom),
                [Hex(0x6DBDE4), Hex(0xA6E0F0)], SKShaderTileMode.Clamp),
        })
            canvas.DrawPath(shore, water);
        canvas.Save();
        canvas.ClipPath(shore, antialias: true);
        // A soft dark line makes the water look lower than the bank.
        using (var shade = Line(Hex(0x3F8FC0, 110), 5))
        {
            shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.6f);
            canvas.DrawPath(shore, shade);
        }
        using var ripple = Line(SKColors.White.WithAlpha(150), .5f);
        for (var i = 0; i < 34; i++)
        {
            float x = bounds.Left + bounds.Width * HashNoise(i, 21),
                y = bounds.Top + bounds.Height * HashNoise(i, 22), half = 1.4f + 2 * HashNoise(i, 23);
            canvas.DrawLine(x - half, y + half, x + half, y - half, ripple);
        }
        canvas.Restore();
    });

    void DrawOnGround(Action draw)
    {
        canvas.Save();
        canvas.Concat(flat);
        draw();
        canvas.Restore();
    }
}
