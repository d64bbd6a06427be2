using Casolet.Content.Things;
using Casolet.Content.Things.Outdoors;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Scenes;

/// <summary>Draws clouds, balloons and grass.</summary>
static class SkyScenery
{
    public static void Cloud(SKCanvas canvas, SKPoint at, float wide, int seed, uint tint = 0xFFFFFF, float strength = .95f) =>
        Float(canvas, GardenObjects.Cloud(30, seed), at, wide / 30, tint, strength);

    /// <summary>Draws a model in the sky.</summary>
    /// <param name="strength">The opacity, from 0 to 1.</param>
    /// <param name="haze">The strength of the tint, from 0 to 255.</param>
    public static void Float(SKCanvas canvas, Model3D model, SKPoint at,
        float pixelsPerUnit, uint tint = 0xFFFFFF, float strength = 1, byte haze = 130)
    {
        var light = Light.Room with { SunDirection = Vector3.Normalize(new(-.6f, .55f, .9f)) };
        var sprite = new Renderer(model.Solids, Camera.FromAngles(0, 6, pixelsPerUnit), light, 24).Draw();
        using var hue = SKColorFilter.CreateBlendMode(Hex(tint, haze), SKBlendMode.SrcATop);
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(strength * 255)), ColorFilter = hue };
        canvas.Stamp(sprite.Bitmap, at - sprite.Origin, paint);
    }

    /// <summary>Draws tufts of grass. Each consists of three blades.</summary>
    public static void DrawGrassTufts(SKCanvas canvas, SKRect area, int count, int seed)
    {
        for (var i = 0; i < count; i++)
        {
            var at = new SKPoint(area.Left + area.Width * HashNoise(i, seed, 1), area.Top + area.Height * HashNoise(i, seed, 2));
            using var blade = Line(i % 2 == 0 ? Hex(0x93C877, 190) : Hex(0xEAF8DC, 200), 3);
            foreach (var lean in new[] { -7f, 0, 7 })
                canvas.DrawLine(at.X + lean * .4f, at.Y, at.X + lean, at.Y - 11 + MathF.Abs(lean) * .5f, blade);
        }
    }
}
