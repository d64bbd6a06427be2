using System.Numerics;
using Casolet.Content.Things;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Build;

/// <summary>Draws the patterns that some lamps throw on the walls. All lamps of the same <see cref="LightStyle"/> share a picture.</summary>
static class LightPatterns
{
    /// <summary>The styles that have a pattern.</summary>
    public static IReadOnlyList<LightStyle> Styles { get; } = [LightStyle.Water, LightStyle.Stars, LightStyle.Hares];

    const int Side = 256, Stars = 28;

    // A star with radius 1.
    static readonly SKPath star = Corners([.. Enumerable.Range(0, 10).Select(static i => Turn(i * MathF.PI / 5, i % 2 == 0 ? 1 : .5f))]);

    /// <summary>Draws a pattern in white, as a PNG file. The lamp is in the middle.</summary>
    public static byte[] Draw(LightStyle style)
    {
        using var picture = style == LightStyle.Water ? DrawRipples() : DrawFigures(style);
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    static SKBitmap DrawFigures(LightStyle style)
    {
        var bitmap = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(bitmap);
        using var paint = Line(SKColors.White, .6f);
        paint.Style = SKPaintStyle.StrokeAndFill;
        canvas.Translate(Side / 2, Side / 2);
        canvas.Scale(Side / 2);
        if (style == LightStyle.Stars)
            for (var i = 0; i < Stars; i++)
            {
                // The golden angle spreads the stars evenly.
                var at = Turn(i * 2.39996f, .3f + .65f * MathF.Sqrt((float)i / Stars));
                DrawAt(at.X, at.Y, .042f + i * 7 % 5 * .004f, 0, () => canvas.DrawPath(star, paint));
            }
        else
            foreach (var side in new[] { -1, 1 })
                DrawAt(side * .33f, -.33f, .05f, side, DrawHare);
        return bitmap;

        void DrawAt(float x, float y, float size, int side, Action draw)
        {
            canvas.Save();
            canvas.Translate(x, y);
            // The walls rise towards the corner of the room, and the hares leap there.
            canvas.Skew(0, side * .5f);
            canvas.Scale(side == 0 ? size : -side * size, size);
            draw();
            canvas.Restore();
        }

        void DrawHare()
        {
            canvas.DrawOval(0, 0, 1.4f, .95f, paint);
            canvas.DrawCircle(1.9f, -1, .5f, paint);
            canvas.DrawCircle(-1.9f, -.3f, .15f, paint);
            canvas.DrawLine(1.5f, -1.3f, .6f, -3.3f, paint);
            canvas.DrawLine(1.2f, -1.3f, -.2f, -2.9f, paint);
            canvas.DrawLine(-1, .3f, -2.2f, 1.8f, paint);
            canvas.DrawLine(1.3f, .3f, 2.4f, 1.8f, paint);
        }
    }

    /// <summary>Draws bright lines, as sunlight on the ground of a pool. The picture continues seamlessly at its edges.</summary>
    static SKBitmap DrawRipples()
    {
        var picture = new SKBitmap(Side, Side, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        for (var y = 0; y < Side; y++)
            for (var x = 0; x < Side; x++)
            {
                var at = new Vector2(x, y) * (4 * MathF.PI / Side);
                var (bent, dark) = (at, .25f);
                for (var i = 1; i <= 4; i++)
                {
                    // Each wave bends the next one.
                    var shift = 23 - 80f / i;
                    bent = at + new Vector2(
                        MathF.Cos(shift - bent.X) + MathF.Sin(shift + bent.Y), MathF.Sin(shift - bent.Y) + MathF.Cos(shift + bent.X));
                    dark += .2f / new Vector2(1 / MathF.Sin(bent.X + shift), 1 / MathF.Cos(bent.Y + shift)).Length();
                }
                var light = .15f + 1.2f * MathF.Pow(1.17f - MathF.Pow(dark, 1.4f), 5);
                picture.SetPixel(x, y, SKColors.White.WithAlpha((byte)(255 * Math.Clamp(light, 0, 1))));
            }
        return picture;
    }

    static SKPoint Turn(float angle, float length) => new(MathF.Sin(angle) * length, -MathF.Cos(angle) * length);
}
