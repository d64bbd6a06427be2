using Casolet.Content.People;
using Casolet.Content.Things.Outdoors;
using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Scenes;

/// <summary>Draws the background of the launch screen.</summary>
static class Launch
{
    public static void Draw(SKCanvas canvas, int samples)
    {
        DrawSky(canvas);
        DrawHills(canvas, samples);
        Road(canvas);
        DrawTruck(canvas, samples);
        DrawRoadsidePlants(canvas, samples);
    }

    static void DrawSky(SKCanvas canvas)
    {
        using (var sky = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, 900),
                [Hex(0x8CC6F4), Hex(0xBCDCF8), Hex(0xEED6F0), Hex(0xFFDDD0), Hex(0xFFEFCF)], [0, .32f, .54f, .76f, 1], SKShaderTileMode.Clamp),
        })
            canvas.DrawPaint(sky);
        var sun = new SKPoint(350, 690);
        using (var glow = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(sun, 560,
                [Hex(0xFFF7D6, 235), Hex(0xFFE9C0, 120), Hex(0xFFE9C0, 0)], [0, .4f, 1], SKShaderTileMode.Clamp),
        })
            canvas.DrawPaint(glow);
        using (var disc = Fill(Hex(0xFFFBE8), 3))
            canvas.DrawCircle(sun, 172, disc);
        SkyScenery.Cloud(canvas, new(880, 640), 250, 4, 0xFFEFEA);
        SkyScenery.Cloud(canvas, new(690, 560), 120, 9, 0xFFF4F0, .85f);
        SkyScenery.Cloud(canvas, new(70, 590), 190, 1, 0xFFF6F0);
        SkyScenery.Cloud(canvas, new(960, 110), 190, 7, 0xFFFFFF, .8f);
        SkyScenery.Cloud(canvas, new(130, 100), 150, 3, 0xFFFFFF, .7f);
    }

    static void DrawHills(SKCanvas canvas, int samples)
    {
        var far = new Meadow(canvas, new(540, 1090), 4.4f, samples) { ShadowOpacity = 0 };
        far.AddModel(Landscape.Hill(new(90, 40, 52), 0xBFE0C0, 0xD3EBCB), 96, -90);
        far.AddModel(Landscape.Hill(new(80, 40, 40), 0xBFE0C0, 0xD9EFD0), -112, -90);
        far.AddModel(Landscape.Hill(new(80, 40, 34), 0x9FD19A, 0xBDE2AC), 92, -40);
        far.Draw();
        var hill = new Meadow(canvas, new(350, 1130), 4.4f, samples);
        hill.AddModel(Landscape.HillWithRoad(new(96, 46, 62), 0x93CB86, 0xB9E0A0, 0xF8E7C8), 0, 0);
        hill.Draw();
        using var crown = Path(pen => pen.AddOval(new(-72, 862, 772, 1400)));
        var top = new Meadow(canvas, new(350, 874), 4, samples) { Ground = crown };
        top.AddModel(Cottage.Whole(), 0, 0, 10);
        top.AddModel(GardenObjects.Tree(34, 3, 0x86C98F), -54, -4, z: -8);
        top.AddModel(GardenObjects.Tree(27, 8, 0xF7B9C6), 53, -2, z: -8);
        for (var i = 0; i < 4; i++)
            top.AddModel(GardenObjects.Bush(11, i, 0x84C482, i % 2 == 0 ? 0xFFF6E8u : 0xF5A9B6u), (i < 2 ? -33 : 18) + i % 2 * 12, 5, z: -1);
        top.Draw();
    }

    static void Road(SKCanvas canvas)
    {
        using var meadow = Path(pen =>
        {
            pen.MoveTo(-10, 1140);
            pen.CubicTo(280, 1060, 800, 1080, 1090, 1160);
            pen.LineTo(1090, 1930);
            pen.LineTo(-10, 1930);
            pen.Close();
        });
        using (var grass = Fade(Hex(0xBDE3A0), Hex(0xDDF0C4), 1080, 1920))
            canvas.DrawPath(meadow, grass);
        using var road = Path(pen =>
        {
            pen.MoveTo(-10, 1335);
            pen.CubicTo(200, 1310, 330, 1320, 430, 1250);
            pen.CubicTo(500, 1200, 470, 1130, 400, 1080);
            pen.LineTo(470, 1078);
            pen.CubicTo(560, 1150, 620, 1300, 780, 1300);
            pen.LineTo(1090, 1290);
            pen.LineTo(1090, 1455);
            pen.CubicTo(760, 1470, 300, 1485, -10, 1505);
            pen.Close();
        });
        using (var edge = Line(Hex(0xB0D892), 12))
            canvas.DrawPath(road, edge);
        using var sand = Fade(Hex(0xF3DDB8), Hex(0xFBECCF), 1100, 1490);
        canvas.DrawPath(road, sand);
        using var rut = Fill(Hex(0xE2C496, 110), 5);
        canvas.DrawRect(-10, 1418, 1100, 12, rut);
        SkyScenery.DrawGrassTufts(canvas, new(0, 1190, 1080, 1280), 12, 8);
        SkyScenery.DrawGrassTufts(canvas, new(0, 1520, 1080, 1600), 22, 5);
        SkyScenery.DrawGrassTufts(canvas, new(0, 1800, 1080, 1900), 22, 6);
    }

    static void DrawTruck(SKCanvas canvas, int samples)
    {
        using var sampled = Part.UseSamplesPerUnit(3);
        // In the small window, his usual orange jumper would look like bare skin.
        var driver = Cast.PartnerOutfit with
        {
            Pieces = [.. Cast.PartnerOutfit.Pieces.Select(static worn => worn.Piece.Kind == Kind.Top ? (worn.Piece, 0x5F93CFu) : worn)],
        };
        var near = new Meadow(canvas, new(545, 1425), 11.6f, samples);
        var on = near.AddModel(Truck.Loaded(), 0, 0, 16);
        near.Add(1, () =>
        {
            using var overBoard = Above(on(new(-20, Truck.Wide, Truck.SideHeight)), on(new(Truck.CabRearX, Truck.Wide, Truck.SideHeight)));
            using var window = CreateTruckWindowPath(on);
            Figures.Draw(canvas, Pets.Bunny(), on(new(5.5f, Truck.Wide, Truck.SideHeight)), .46f, -110, overBoard);
            Figures.Draw(canvas, Cast.Heroine(), on(new(20, Truck.Wide, Truck.SideHeight)), .52f, -430, overBoard);
            Figures.Draw(canvas, Figures.Posed(driver.ToFigureModel(), (Bone.Head, 5)), on(new(52, Truck.Wide, Truck.Window.Y)), .34f, -472, window);
            Figures.Sit(canvas, Pets.Cat(), on(new(51, 12, 38.6f)), .52f, Hex(0xA08A8A, 150));
        });
        near.Draw();
    }

    /// <summary>Draws flowers and bushes along the lower edge of the picture.</summary>
    static void DrawRoadsidePlants(SKCanvas canvas, int samples)
    {
        var side = new Meadow(canvas, new(540, 1560), 9, samples);
        (float X, float Y, float Size, uint Leaf, uint? Blossom)[] bushes =
        [
            (-60, 6, 20, 0x84C482, 0xF5A9B6), (-49, 14, 14, 0x74B97C, 0xFFF6E8), (58, 4, 22, 0x74B97C, 0xF7D27A), (47, 13, 13, 0x84C482, 0xF5A9B6),
        ];
        foreach (var (x, y, size, leaf, blossom) in bushes)
            side.AddModel(GardenObjects.Bush(size, (int)x + 90, leaf, blossom), x, y);
        foreach (var (x, y, i) in new[] { (-34f, 2f, 0), (-18, 8, 1), (14, 1, 2), (31, 9, 3) })
            side.AddModel(GardenObjects.Daisies(i % 2 == 0 ? 0xFFFFFFu : 0xF9BCC8u, i), x, y);
        side.Draw();
    }

    /// <summary>Returns the area above the line from a to b.</summary>
    static SKPath Above(SKPoint a, SKPoint b) => Corners(a, b, new(b.X, 0), new(a.X, 0));

    static SKPath CreateTruckWindowPath(Func<Vector3, SKPoint> on)
    {
        var w = Truck.Window;
        var y = Truck.Wide;
        using var corners = Corners(on(new(w.X, y, w.W)), on(new(w.Z, y, w.W)), on(new(w.Z, y, w.Y)), on(new(w.X, y, w.Y)));
        using var round = new SKPaint { PathEffect = SKPathEffect.CreateCorner(26) };
        return round.GetFillPath(corners);
    }
}
