using Casolet.Content.People;
using Casolet.Content.Things.Outdoors;
using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Scenes;

/// <summary>Draws the background of the title page: the characters in front of their new house.</summary>
static class Welcome
{
    const float Horizon = 1010;

    public static void Draw(SKCanvas canvas, int samples)
    {
        DrawSky(canvas);
        DrawLawn(canvas, samples);
        DrawFamily(canvas, samples);
    }

    static void DrawSky(SKCanvas canvas)
    {
        using (var sky = Fade(Hex(0x7FC1F0), Hex(0xE6F5FA), 0, Horizon))
            canvas.DrawPaint(sky);
        using (var sun = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(140, 60), 820,
                [Hex(0xFFFCF2, 190), Hex(0xFFF6EE, 80), Hex(0xFFF6EE, 0)], [0, .4f, 1], SKShaderTileMode.Clamp),
        })
            canvas.DrawPaint(sun);
        SkyScenery.Cloud(canvas, new(120, 560), 230, 1);
        SkyScenery.Cloud(canvas, new(985, 520), 250, 4);
        SkyScenery.Cloud(canvas, new(930, 96), 160, 7, strength: .85f);
        SkyScenery.Cloud(canvas, new(180, 104), 130, 9, strength: .8f);
    }

    static void DrawLawn(SKCanvas canvas, int samples)
    {
        var hills = new Meadow(canvas, new(540, 1075), 6, samples) { ShadowOpacity = 0 };
        hills.AddModel(Landscape.Hill(new(64, 30, 26), 0xB4DDB0, 0xCDE9C4), -74, -60);
        hills.AddModel(Landscape.Hill(new(70, 30, 31), 0xB4DDB0, 0xD3EDCB), 72, -60);
        hills.Draw();
        var wood = new Meadow(canvas, new(540, 1060), 6, samples) { ShadowOpacity = 0 };
        foreach (var (x, size, leaf) in new (float, float, uint)[]
        {
            (-84, 44, 0x9AD48E), (-64, 36, 0x8CCB8C), (66, 38, 0x93CF86), (86, 46, 0x8CCB8C), (-48, 28, 0xF7B9C6), (50, 27, 0xF7B9C6),
        })
            wood.AddModel(GardenObjects.Tree(size, (int)x, leaf), x, size * -.1f);
        wood.Draw();

        using (var grass = Fade(Hex(0xB6DC98), Hex(0xDDF0C4), Horizon, 1920))
            canvas.DrawRect(0, Horizon + 20, 1080, 1920, grass);
        SkyScenery.DrawGrassTufts(canvas, new(0, 1120, 420, 1900), 34, 3);
        SkyScenery.DrawGrassTufts(canvas, new(680, 1120, 1080, 1900), 34, 4);
        using (var path = Path(pen =>
        {
            pen.MoveTo(452, 1120);
            pen.CubicTo(452, 1330, 180, 1430, 90, 1930);
            pen.LineTo(990, 1930);
            pen.CubicTo(900, 1430, 628, 1330, 628, 1120);
            pen.Close();
        }))
        {
            using (var edge = Line(Hex(0xEFD9B4), 18))
            {
                edge.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
                canvas.DrawPath(path, edge);
            }
            using var sand = Fade(Hex(0xF2DCBA), Hex(0xFBEED6), 1110, 1900);
            canvas.DrawPath(path, sand);
        }

        var far = new Meadow(canvas, new(540, 1100), 10.6f, samples);
        far.AddModel(Cottage.Whole(), 0, 0);
        for (var i = 0; i < 8; i++)
        {
            float x = (i < 4 ? -46 : 19) + i % 4 * 9;
            far.AddModel(GardenObjects.Bush(10 + i % 3, i + 3,
                i % 2 == 0 ? 0x84C482u : 0x74B97Cu, i % 3 == 0 ? 0xF5A9B6u : i % 3 == 1 ? 0xFFF6E8u : null), x, 7 + i % 2 * 2);
        }
        far.AddModel(GardenObjects.Fence(5), -48, 16);
        far.AddModel(GardenObjects.Fence(5), 48, 16);
        far.Draw();
    }

    static void DrawFamily(SKCanvas canvas, int samples)
    {
        using var sampled = Part.UseSamplesPerUnit(3.4f);
        var near = new Meadow(canvas, new(540, 1480), 19, samples);
        near.Live(Cast.Heroine(), -6.4f, 0, 29);
        near.Live(Cast.Partner(), 7.4f, -1.5f, 28.5f);
        near.AddModel(Moving.Carton(12, 10, 9.5f, 0xF48FA3), -22, -7, 10);
        near.AddModel(Moving.Carton(9, 8, 7, 0x7CCBB5), -22.5f, -7, -8, 9.5f);
        near.AddModel(Things.Cottage.Lamps.FloorLamp().Sized(.86f), 24.5f, -9);
        const float wide = 12, deep = 9, high = 8;
        var on = near.AddModel(Moving.Open(wide, deep, high, 0xF48FA3), 20.5f, 1, -6);
        near.Add(1.1f, () =>
        {
            using var overRim = Corners(on(new(-8, deep, high)), on(new(wide + 8, deep, high)), new(1080, 0), new(540, 0));
            Figures.Draw(canvas, Figures.Without(Pets.Cat(), Bone.Tail), on(new(wide / 2, deep, high)), .82f, -96, overRim);
            Figures.DrawPaws(canvas, on(new(wide / 2, deep, high)), 34, .82f, 0xFFF4E6);
        });
        near.Draw();
        Figures.Sit(canvas, Pets.Dog(), new(270, 1530), .8f, Hex(0x6A5A3A, 110));
    }
}
