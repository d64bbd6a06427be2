using System.Numerics;
using Casolet.Content.Things;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>What is special about the light of a lamp in the evening.</summary>
public enum LightEffect
{
    None,

    /// <summary>The light slowly brightens and dims, like that of a fire.</summary>
    Fire,

    /// <summary>Ripples wander over the room, as around an aquarium.</summary>
    Water,

    /// <summary>The lamp throws small stars on the walls.</summary>
    Stars,

    /// <summary>The lamp throws the shadows of two hares on the walls.</summary>
    Hares,
}

/// <summary>The lamps with special light, and the patterns that they throw on the walls. Add the name of a new lamp to <see cref="Of"/>.</summary>
public static class LightEffects
{
    /// <summary>Increase this when the effects change, so that the stored data of their lamps is generated again.</summary>
    public const int Version = 1;

    /// <summary>The name of the picture for <see cref="LightEffect.Water"/>.</summary>
    public const string Ripples = "Ripples";

    const int Side = 512, Stars = 42;

    // The corners of a star with radius 1.
    static readonly SKPoint[] star = [.. Enumerable.Range(0, 10).Select(static i => Turn(i * MathF.PI / 5, i % 2 == 0 ? 1 : .5f))];

    public static LightEffect Of(Model3D thing) => thing.Name switch
    {
        "StockingHearth" or "TiledStove" or "PizzaOven" or "RoseCandelabra" or "FloatingCandles" => LightEffect.Fire,
        "CastleAquarium" => LightEffect.Water,
        "JarOfStars" or "PlanetLamp" => LightEffect.Stars,
        "HareLantern" => LightEffect.Hares,
        _ => LightEffect.None,
    };

    /// <summary>Draws the pattern that a lamp throws, in white. The lamp is in the middle. The game enlarges the picture.</summary>
    public static GameSprite DrawPattern(LightEffect effect, string name)
    {
        var bitmap = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint
        {
            Color = SKColors.White,
            IsAntialias = true,
            Style = SKPaintStyle.StrokeAndFill,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
            StrokeWidth = .6f,
        };
        canvas.Translate(Side / 2, Side / 2);
        canvas.Scale(Side / 2);
        if (effect == LightEffect.Stars)
            for (var i = 0; i < Stars; i++)
            {
                // The golden angle spreads the stars evenly.
                var at = Turn(i * 2.39996f, .3f + .65f * MathF.Sqrt((float)i / Stars));
                DrawAt(at.X, at.Y, .03f + i * 7 % 5 * .004f, 0, () => canvas.DrawPath(SKPath.ParseSvgPathData(
                    "M" + string.Join(" L", star.Select(static corner => FormattableString.Invariant($"{corner.X} {corner.Y}"))) + "Z"), paint));
            }
        else
            foreach (var side in new[] { -1, 1 })
                DrawAt(side * .33f, -.33f, .05f, side, DrawHare);
        return new(name, bitmap, new(Side / 2), Side / 2);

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
    public static byte[] DrawRipples()
    {
        const int side = 256;
        using var picture = new SKBitmap(side, side, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        for (var y = 0; y < side; y++)
            for (var x = 0; x < side; x++)
            {
                var at = new Vector2(x, y) * (4 * MathF.PI / side);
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
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    static SKPoint Turn(float angle, float length) => new(MathF.Sin(angle) * length, -MathF.Cos(angle) * length);
}
