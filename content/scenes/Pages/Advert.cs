using Casolet.Content.People;
using Casolet.Content.Things;
using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Scenes;

/// <summary>Draws pets that perform on a stage. The game shows this picture instead of a video advert.</summary>
static class Advert
{
    const float StageFloorY = 1440;

    /// <summary>The middle of the hat's opening.</summary>
    static readonly SKPoint hatOpening = new(540, 1202);

    public static void Draw(SKCanvas canvas, int samples)
    {
        Night(canvas);
        var house = new Meadow(canvas, new(540, StageFloorY), 9, samples) { ShadowOpacity = 0 };
        house.AddModel(TheatreScenery.House(), 0, 0);
        house.Draw();
        DrawSpotlight(canvas);
        DrawMagicTrick(canvas, samples);
    }

    public static void DrawBunny(SKCanvas canvas)
    {
        using var sampled = Part.UseSamplesPerUnit(3.6f);
        Figures.Draw(canvas, Pets.Bunny(), hatOpening + new SKSize(0, 10), 1.25f, -84);
    }

    /// <summary>Draws the front edge of the hat and the bunny's paws. They cover the part of the bunny that is still inside the hat.</summary>
    public static void DrawHatEdge(SKCanvas canvas, int samples)
    {
        using var sampled = Part.UseSamplesPerUnit(3.6f);
        using var opening = Path(static pen =>
            pen.AddOval(new(hatOpening.X - 134, hatOpening.Y - 34, hatOpening.X + 134, hatOpening.Y + 32)));
        canvas.Save();
        canvas.ClipPath(opening, SKClipOperation.Difference, antialias: true);
        DrawHat(canvas, samples);
        canvas.Restore();
        Figures.DrawPaws(canvas, hatOpening + new SKSize(0, 34), 48, 1.2f, 0xFFF8F6);
    }

    static void Night(SKCanvas canvas)
    {
        using (var night = Fade(Hex(0x7F78CC), Hex(0xF0C3DC), 200, StageFloorY))
            canvas.DrawPaint(night);
        for (var i = 0; i < 34; i++)
        {
            using var star = Fill(Hex(0xFFF6DC, (byte)(70 + 110 * HashNoise(i, 2))));
            canvas.DrawCircle(180 + 720 * HashNoise(i, 3), 380 + 560 * HashNoise(i, 4), 2 + 2.4f * HashNoise(i, 1), star);
        }
        DrawHangingModel(canvas, TheatreScenery.Moon(0xFFD691), new(748, 560), 8.5f, 84, -6);
        DrawHangingModel(canvas, TheatreScenery.Star(0xFFCB7E), new(300, 600), 9, 44);
        DrawHangingModel(canvas, TheatreScenery.Star(0xFFE6C4), new(420, 440), 6, 30);
        DrawHangingModel(canvas, TheatreScenery.Star(0xF9B4CC), new(236, 830), 6.4f, 32);
        DrawHangingModel(canvas, TheatreScenery.Star(0xFFCB7E), new(846, 830), 7, 35);
        DrawHangingModel(canvas, TheatreScenery.Star(0xBFE6DC), new(606, 420), 5, 25);
    }

    static void DrawHangingModel(SKCanvas canvas, Model3D thing, SKPoint at, float size, float top, float aside = 0)
    {
        using (var thread = Line(Hex(0xFFF6E8, 150), 2.4f))
            canvas.DrawLine(at.X + aside, 200, at.X + aside, at.Y - top + 4, thread);
        SkyScenery.Float(canvas, thing, at, size, strength: 1, haze: 0);
    }

    static void DrawSpotlight(SKCanvas canvas)
    {
        using var beam = Corners(new(470, 300), new(610, 300), new(840, StageFloorY - 20), new(240, StageFloorY - 20));
        using var light = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.Screen,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14),
            Shader = SKShader.CreateLinearGradient(new(0, 300), new(0, StageFloorY), [Hex(0xFFF0C4, 20), Hex(0xFFF0C4, 120)], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(beam, light);
        canvas.DrawOval(540, StageFloorY - 6, 320, 48, light);
    }

    /// <summary>Draws a magic trick: a bunny comes out of a hat, and a cat and a dog watch in surprise. The game adds the moving bunny.</summary>
    static void DrawMagicTrick(SKCanvas canvas, int samples)
    {
        using var sampled = Part.UseSamplesPerUnit(3.6f);
        DrawHat(canvas, samples);
        Figures.Sit(canvas, Figures.Posed(Pets.Cat(), (Bone.Face, 9)), new(250, StageFloorY + 56), 1.12f, Hex(0x8A5A3A, 130));
        Figures.Sit(canvas, Figures.Posed(Pets.Dog(), (Bone.Face, -11)), new(826, StageFloorY + 56), 1.12f, Hex(0x8A5A3A, 130));
        foreach (var (x, y, size) in new[] { (372f, 1010f, 26f), (716, 960, 32), (430, 880, 16), (664, 1090, 18), (340, 1130, 15), (760, 1096, 14) })
            DrawSparkle(canvas, new(x, y), size);
    }

    static void DrawHat(SKCanvas canvas, int samples)
    {
        var stage = new Meadow(canvas, new(540, StageFloorY), 13.5f, samples);
        stage.AddModel(TheatreScenery.Hat(), 0, -4);
        stage.Draw();
    }

    static void DrawSparkle(SKCanvas canvas, SKPoint at, float size)
    {
        using (var glow = Fill(Hex(0xFFF0B8, 170), size * .4f))
            canvas.DrawCircle(at, size * .45f, glow);
        using var shape = Path(pen =>
        {
            pen.MoveTo(at.X, at.Y - size);
            foreach (var (x, y) in new[] { (1, 0), (0, 1), (-1, 0), (0, -1) })
                pen.QuadTo(at.X + (x - y) * size * .13f, at.Y + (x + y) * size * .13f, at.X + x * size, at.Y + y * size);
        });
        using var white = Fill(SKColors.White);
        canvas.DrawPath(shape, white);
    }
}
