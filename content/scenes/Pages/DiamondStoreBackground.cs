using Casolet.Content.People;
using Casolet.Content.Things.Outdoors;
using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Scenes;

/// <summary>Draws the background of the diamond store: the player's character waters a plant on which diamonds grow.</summary>
static class DiamondStoreBackground
{
    const float Horizon = 730, Ground = 1010;

    public static void Draw(SKCanvas canvas, int samples)
    {
        DrawSky(canvas);
        DrawHills(canvas, samples);
        DrawHedge(canvas, samples);
        using var sampled = Part.UseSamplesPerUnit(3.2f);
        var near = CreateForeground(canvas, samples);
        near.Live(CreateGardener(), -22.4f, 0, 55);
        near.Draw();
    }

    /// <summary>Draws the plant on which the player's daily diamonds grow.</summary>
    public static void DrawPlant(SKCanvas canvas, int samples)
    {
        // The glow around the ripe diamond.
        SKPoint ripe = new(514, 560);
        const float reach = 130;
        using (var light = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(ripe, reach,
                [Hex(0xFFFDF2, 230), Hex(0xFFF4DC, 110), Hex(0xFFEEDC, 0)], [0, .45f, 1], SKShaderTileMode.Clamp),
        })
            canvas.DrawCircle(ripe, reach, light);
        var near = CreateForeground(canvas, samples);
        near.AddModel(PottedDiamondPlant.Pot(), 10.8f, -1);
        near.Draw();
    }

    public static void DrawCat(SKCanvas canvas)
    {
        using var sampled = Part.UseSamplesPerUnit(3.2f);
        Figures.Sit(canvas, Figures.Posed(Pets.Cat(), (Bone.Face, -13), (Bone.EarL, -8), (Bone.EarR, 6)),
            new(934, Ground + 42), 1.02f, Hex(0x5A7A5A, 120));
    }

    /// <summary>Draws the drops that fall from the watering can. This is a separate picture, because they are in front of the plant.</summary>
    public static void DrawWater(SKCanvas canvas)
    {
        const int drops = 17;
        for (var i = 0; i < drops; i++)
        {
            float along = (i + .3f * HashNoise(i, 1)) / drops, thread = (i % 3 - 1) * (3 + 9 * along);
            canvas.Save();
            canvas.Translate(543 + 84 * along + thread, 725 + 10 * along + 96 * along * along);
            canvas.RotateDegrees(-50 + 44 * along);
            using (var drop = Fade(Hex(0xE2F6FF), Hex(0x7CC8F4), -8, 9))
                canvas.DrawOval(0, 0, 3.8f, 7.5f, drop);
            canvas.Restore();
        }
    }

    static Meadow CreateForeground(SKCanvas canvas, int samples) => new(canvas, new(540, Ground), 13, samples);

    static void DrawSky(SKCanvas canvas)
    {
        using (var sky = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new(0, -400), new(0, Horizon),
                [Hex(0x9DB4F0), Hex(0xC9C3F4), Hex(0xFFE0DA), Hex(0xFFF1DF)], [0, .42f, .8f, 1], SKShaderTileMode.Clamp),
        })
            canvas.DrawPaint(sky);
        using (var sun = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(670, 520), 620,
                [Hex(0xFFFBEA, 235), Hex(0xFFF0D0, 120), Hex(0xFFE8D0, 0)], [0, .4f, 1], SKShaderTileMode.Clamp),
        })
            canvas.DrawPaint(sun);
        SkyScenery.Cloud(canvas, new(150, 300), 210, 2, 0xFFE6EC);
        SkyScenery.Cloud(canvas, new(960, 400), 230, 5, 0xFFE6EC);
        SkyScenery.Cloud(canvas, new(520, 190), 130, 8, 0xFFE6EC, .85f);
    }

    static void DrawHills(SKCanvas canvas, int samples)
    {
        var hills = new Meadow(canvas, new(540, Horizon + 70), 6, samples) { ShadowOpacity = 0 };
        hills.AddModel(Landscape.Hill(new(66, 30, 24), 0xB4DDC0, 0xDDEFD2), -70, -60);
        hills.AddModel(Landscape.Hill(new(72, 30, 30), 0xB4DDC0, 0xE2F0D4), 70, -60);
        hills.Draw();
        var wood = new Meadow(canvas, new(540, Horizon + 60), 6, samples) { ShadowOpacity = 0 };
        foreach (var (x, size, leaf) in new (float, float, uint)[]
        {
            (-86, 40, 0x9AD4A0), (-62, 30, 0xF7B9C6), (66, 34, 0x9AD4A0), (88, 42, 0x8CCB98), (-40, 24, 0xA6DCA8), (44, 24, 0xF7B9C6),
        })
            wood.AddModel(GardenObjects.Tree(size, (int)x, leaf), x, size * -.1f);
        wood.Draw();
    }

    static void DrawHedge(SKCanvas canvas, int samples)
    {
        using (var grass = Fade(Hex(0xBFE3AC), Hex(0xE3F3CE), Horizon, 1300))
            canvas.DrawRect(0, Horizon + 20, 1080, 2400, grass);
        SkyScenery.DrawGrassTufts(canvas, new(0, Horizon + 70, 1080, 1300), 40, 6);
        uint[] blossoms = [0xF5A9B6, 0xFFF6E8, 0xC9B2EC];
        var hedge = new Meadow(canvas, new(540, Horizon + 50), 9, samples);
        hedge.AddModel(GardenObjects.Fence(14), -64, 0);
        hedge.AddModel(GardenObjects.Fence(14), 2, 0);
        for (var i = 0; i < 13; i++)
            hedge.AddModel(GardenObjects.Bush(9 + i % 3, i + 5, i % 2 == 0 ? 0x8CCB92u : 0x7CC08Au, blossoms[i % 3]), -64 + i * 9.8f, 4 + i % 2 * 2);
        hedge.Draw();
    }

    /// <summary>Creates the player's character, holding a watering can.</summary>
    static FigureModel CreateGardener()
    {
        const float chest = -3, arm = -52, forearm = -34, hand = 10, tilt = 23;
        var tin = new Renderer(Things.Forest.GardenObjects.WateringCan().Solids, Camera.FromAngles(-8, 14, 24),
            Light.Room with { SunDirection = Vector3.Normalize(new(-.5f, .8f, .9f)) }, 24).Draw();
        var can = new Slot(Layer.Apron, Bone.HandR, canvas =>
        {
            // Undo the rotation of the arm that holds the watering can, then tilt the can.
            canvas.Translate(52, -296);
            canvas.RotateDegrees(tilt - chest - arm - forearm - hand);
            canvas.DrawBitmap(tin.Bitmap, -tin.Origin.X - 82, -tin.Origin.Y + 146);
        })
        { Name = "prop" };
        var gardener = Cast.HeroineOutfit with
        {
            Pieces =
            [
                (Collection.Face("Aside", Faces.Clover with { Look = 5 }), null), Kind.Hairdo.Named("Breeze"), Kind.Dress.Named("Kitchen"),
                Kind.Socks.Named("Frills"), Kind.Shoes.Named("Wellingtons", 0xF0798D), Kind.Hat.Named("SunHat"),
            ],
            InHand = [can],
        };
        return gardener.ToFigureModel(right: HandShape.Fist,
            raised: new HashSet<Bone> { Bone.ArmR, Bone.ForearmR, Bone.HandR }, pose: new Dictionary<Bone, float>
            {
                [Bone.Hips] = 1,
                [Bone.Chest] = chest,
                [Bone.Head] = 6,
                [Bone.Skirt] = 1,
                [Bone.ArmR] = arm,
                [Bone.ForearmR] = forearm,
                [Bone.HandR] = hand,
                [Bone.ArmL] = 58,
                [Bone.ForearmL] = -112,
                [Bone.HandL] = 46,
                [Bone.LegL] = 4,
                [Bone.LegR] = -4,
            });
    }
}
