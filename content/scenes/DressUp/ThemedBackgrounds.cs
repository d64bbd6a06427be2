using Casolet.Content.Things;
using Casolet.Content.Things.Outdoors;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Scenes;

/// <summary>Draws backgrounds of the dress-up page. They have little detail in the middle, so that the figure's hair and hat stand out.</summary>
static class ThemedBackgrounds
{
    const float Wide = Stage.Wide, HorizonY = Stage.HorizonY;
    const int RaysPerPixel = 12;

    public static void DrawSeaside(SKCanvas canvas)
    {
        DrawSky(canvas, 0x8FD0F2, 0xE9F7F6);
        DrawClouds(canvas, (150, 300, 260, 2), (930, 210, 230, 5), (840, 560, 150, 8));
        Stage.Field(canvas, HorizonY - 150, HorizonY, 0x7CCFD9, 0xB9EBE2);
        using (var glitter = Line(SKColors.White.WithAlpha(120), 4))
            for (var i = 0; i < 40; i++)
            {
                var (x, y) = (Wide * HashNoise(i, 3, 1), HorizonY - 140 + 130 * HashNoise(i, 3, 2));
                canvas.DrawLine(x, y, x + 18 + 30 * HashNoise(i, 3, 3), y, glitter);
            }
        Stage.Field(canvas, HorizonY + 14, Stage.Bottom, 0xF7E2BC, 0xFBEBCF);
        Furnish(canvas, ("Palm", -29, 2, 20), ("BeachBasket", 29, 0, -24), ("Sandcastle", -24, 9, 20), ("SeaPinks", 22, 8, 0));
    }

    public static void DrawMeadow(SKCanvas canvas)
    {
        DrawSky(canvas, 0x9AD3F3, 0xF1F8EA);
        DrawClouds(canvas, (210, 250, 240, 1), (900, 330, 260, 4));
        var hills = new Meadow(canvas, new(540, HorizonY + 40), 6, RaysPerPixel) { ShadowOpacity = 0 };
        hills.AddModel(Landscape.Hill(new(64, 30, 30), 0xB4DDB0, 0xCDE9C4), -70, -40);
        hills.AddModel(Landscape.Hill(new(74, 30, 24), 0xB4DDB0, 0xD3EDCB), 66, -40);
        foreach (var (x, size, leaf) in new[] { (-80f, 46f, 0x9AD48Eu), (-58f, 34f, 0xF7B9C6u), (62f, 36f, 0xF7B9C6u), (84f, 48f, 0x93CF86u) })
            hills.AddModel(GardenObjects.Tree(size, (int)x, leaf), x, 0);
        hills.Draw();
        Stage.Field(canvas, HorizonY + 14, Stage.Bottom, 0xB6DC98, 0xD9EEBE);
        SkyScenery.DrawGrassTufts(canvas, new(0, HorizonY + 40, Wide, Stage.Bottom), 90, 3);
        Furnish(canvas, ("Sunflowers", -30, 4, 10), ("Bicycle", 27, 3, -16), ("FlowerBarrow", -22, 12, 20));
    }

    public static void DrawFirstSnow(SKCanvas canvas)
    {
        DrawSky(canvas, 0xA9C4EA, 0xF3EEF6);
        var hills = new Meadow(canvas, new(540, HorizonY + 40), 6, RaysPerPixel) { ShadowOpacity = 0 };
        hills.AddModel(Landscape.Hill(new(70, 30, 34), 0xD9E4F4, 0xFFFFFF), -66, -40);
        hills.AddModel(Landscape.Hill(new(66, 30, 26), 0xD9E4F4, 0xFFFFFF), 70, -40);
        foreach (var (x, size) in new[] { (-82f, 44f), (-60f, 32f), (60f, 34f), (84f, 46f) })
            hills.AddModel(GardenObjects.Tree(size, (int)x, 0xE9F1FB), x, 0);
        hills.Draw();
        Stage.Field(canvas, HorizonY + 14, Stage.Bottom, 0xEAF0FA, 0xFFFFFF);
        Furnish(canvas, ("SledBed", -29, 2, 24), ("GardenLantern", 18, 0, 0), ("BirdHouse", 28, 2, 0));
        using var flake = Fill(SKColors.White.WithAlpha(230));
        for (var i = 0; i < 160; i++)
            canvas.DrawCircle(Wide * HashNoise(i, 9, 1), Stage.Top + (HorizonY - Stage.Top) * HashNoise(i, 9, 2), 3 + 6 * HashNoise(i, 9, 3), flake);
    }

    public static void DrawStarTower(SKCanvas canvas)
    {
        DrawSky(canvas, 0x4C4A8C, 0xB79BD6);
        using (var star = Fill(Hex(0xFFF6D0)))
            for (var i = 0; i < 120; i++)
                canvas.DrawCircle(Wide * HashNoise(i, 5, 1), Stage.Top + (HorizonY - Stage.Top - 120) * HashNoise(i, 5, 2),
                    1.5f + 4 * MathF.Pow(HashNoise(i, 5, 3), 3), star);
        using (var glow = Fill(Hex(0xFFF3C4, 70), 30))
            canvas.DrawCircle(860, 250, 130, glow);
        using (var moon = Fade(Hex(0xFFFBEA), Hex(0xFBE3A6), 170, 330))
            canvas.DrawCircle(860, 250, 84, moon);
        DrawClouds(canvas, 0xB9A8E6, (170, 620, 260, 2), (940, 700, 240, 5));
        Stage.DrawFloorboards(canvas, 0x8C7BB4, 0xB7A5D4, 0x4C3F78);
        Furnish(canvas, ("GrandTelescope", -27, 2, 26), ("RocketBookcase", 29, 0, -14), ("PlanetLamp", 20, 8, 0));
    }

    public static void DrawTeaPavilion(SKCanvas canvas)
    {
        DrawSky(canvas, 0xFBD9CF, 0xFFF4E6);
        using (var sun = Fade(Hex(0xFFB8A0), Hex(0xFFD9B8), 270, 530))
            canvas.DrawCircle(890, 400, 130, sun);
        var hills = new Meadow(canvas, new(540, HorizonY + 40), 6, RaysPerPixel) { ShadowOpacity = 0 };
        hills.AddModel(Landscape.Hill(new(70, 30, 30), 0xBFD9C4, 0xDDEBD8), -68, -40);
        hills.AddModel(Landscape.Hill(new(62, 30, 22), 0xBFD9C4, 0xDDEBD8), 72, -40);
        foreach (var (x, size) in new[] { (-78f, 44f), (78f, 46f), (56f, 30f) })
            hills.AddModel(GardenObjects.Tree(size, (int)x, 0xF9BFCB), x, 0);
        hills.Draw();
        Stage.DrawFloorboards(canvas, 0xD9B48A, 0xEFD3AE, 0x8A5A3A);
        Furnish(canvas, ("MoonScreen", -29, 0, 14), ("BambooFountain", 27, 4, -14), ("HareLantern", 35, 0, 0));
    }

    public static void DrawCloudCastle(SKCanvas canvas)
    {
        DrawSky(canvas, 0xC7B8F2, 0xFFE3EC);
        using (var bow = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 22 })
            foreach (var (ring, color) in new uint[] { 0xF7A8B4, 0xFBD08C, 0xFFF0A8, 0xB4E5C4, 0xA9CBEF }.Index())
            {
                bow.Color = Hex(color, 150);
                canvas.DrawCircle(540, HorizonY - 60, 520 - ring * 22, bow);
            }
        DrawClouds(canvas, 0xFFF1F8, (120, 300, 260, 3), (960, 240, 280, 6), (60, 760, 330, 9), (1020, 780, 340, 12));
        Stage.Field(canvas, HorizonY + 14, Stage.Bottom, 0xFFF1F6, 0xFFFDFB);
        DrawClouds(canvas, 0xFFFFFF, (90, 1010, 420, 4), (540, 980, 420, 7), (1000, 1010, 420, 10));
        Furnish(canvas, ("CandyflossTree", -29, 3, 0), ("StarBed", 30, 0, -20), ("PlushRabbit", -20, 10, 16));
    }

    public static void DrawRoseSalon(SKCanvas canvas)
    {
        Stage.Field(canvas, Stage.Top, HorizonY, 0x7A3F5C, 0xA85A74);
        using (var stripe = Fill(Hex(0xFFD9E0, 26)))
            for (var x = -40f; x < Wide; x += 96)
                canvas.DrawRect(x, Stage.Top, 48, HorizonY - Stage.Top, stripe);
        using (var light = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(540, 520), 620, [Hex(0xFFD6C8, 190), Hex(0xFFD6C8, 0)], SKShaderTileMode.Clamp),
        })
            canvas.DrawRect(0, Stage.Top, Wide, HorizonY - Stage.Top, light);
        Stage.DrawFloorboards(canvas, 0x8C5560, 0xB57C7E, 0x4A2436);
        Furnish(canvas, ("RoseArchMirror", -29, 0, 16), ("RoseCandelabra", 22, 2, 25), ("VelvetChaise", 32, 2, -20));
    }

    public static void DrawBigTop(SKCanvas canvas)
    {
        Stage.Field(canvas, Stage.Top, HorizonY, 0xFFF1DC, 0xFBDDC0);
        for (var i = -9; i < 9; i++)
        {
            using var panel = Path(pen =>
            {
                pen.MoveTo(540, Stage.Top - 200);
                pen.LineTo(540 + i * 200, HorizonY);
                pen.LineTo(540 + i * 200 + 100, HorizonY);
                pen.Close();
            });
            using var cloth = Fill(Hex(0xF08A8A, 170));
            canvas.DrawPath(panel, cloth);
        }
        using (var light = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(540, 520), 560, [Hex(0xFFF8E4, 235), Hex(0xFFF8E4, 0)], SKShaderTileMode.Clamp),
        })
            canvas.DrawRect(0, Stage.Top, Wide, HorizonY - Stage.Top, light);
        Stage.Field(canvas, HorizonY + 14, Stage.Bottom, 0xF3CE98, 0xF9E0B8);
        Furnish(canvas, ("PopcornCart", -28, 2, 18), ("LionArmchair", 29, 2, -22), ("ElephantPodium", -20, 11, 0));
    }

    static void DrawSky(SKCanvas canvas, uint above, uint below) => Stage.Field(canvas, Stage.Top, HorizonY + 20, above, below);

    static void DrawClouds(SKCanvas canvas, params ReadOnlySpan<(float X, float Y, float Wide, int Seed)> clouds) =>
        DrawClouds(canvas, 0xFFFFFF, clouds);

    static void DrawClouds(SKCanvas canvas, uint tint, params ReadOnlySpan<(float X, float Y, float Wide, int Seed)> clouds)
    {
        foreach (var (x, y, wide, seed) in clouds)
            SkyScenery.Cloud(canvas, new(x, y), wide, seed, tint);
    }

    /// <summary>
    /// Places furniture from the catalogue on the ground. X is the distance to the right of the middle, Y the distance towards the viewer.
    /// </summary>
    static void Furnish(SKCanvas canvas, params ReadOnlySpan<(string Thing, float X, float Y, float Turn)> things)
    {
        // Clip shadows at the horizon, where the ground ends.
        using var floor = Path(static pen => pen.AddRect(new(-20, HorizonY + 2, Wide + 20, Stage.Bottom)));
        var ground = new Meadow(canvas, new(540, HorizonY + 50), 15, RaysPerPixel) { Ground = floor };
        foreach (var (thing, x, y, turn) in things)
            ground.AddModel(Catalogue.FindFurniture(thing), x, y, turn);
        ground.Draw();
    }
}
