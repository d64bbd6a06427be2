using Casolet.Content.People;
using Casolet.Content.Things;
using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Scenes;

/// <summary>Draws the picture of the loading screen: the player paints a wall, and the cat has stepped into the paint.</summary>
static class LoadingPicture
{
    const uint Mint = 0x86CDBA;

    /// <summary>Draws the loading screen's picture of 900 × 900 pixels. Only a circle in the middle is visible.</summary>
    public static void Draw(SKCanvas canvas, int samples)
    {
        const float floor = 668;
        DrawOldWallpaper(canvas, floor);
        DrawFreshPaint(canvas, floor);
        using (var skirting = Fade(Hex(0xFFFDF8), Hex(0xF6E4D6), floor - 46, floor))
            canvas.DrawRect(0, floor - 46, 900, 46, skirting);
        DrawFloorboards(canvas, floor);
        DrawPawPrints(canvas);

        using var sampled = Part.UseSamplesPerUnit(3.6f);
        var room = new Meadow(canvas, new(450, 790), 15, samples) { ShadowOpacity = .8f };
        room.AddModel(Things.Cottage.Moving.Stepladder().Sized(1.05f), 19.5f, -7, -16);
        room.AddModel(CreatePaintPot(), 8.4f, 2.4f);
        room.Live(CreatePainter(), -1.4f, 0, 40);
        room.Draw();
        Figures.Draw(canvas, CreateCat(), new(222, 800), .86f);
    }

    static void DrawOldWallpaper(SKCanvas canvas, float floor)
    {
        using (var paper = Fade(Hex(0xFFF1E2), Hex(0xFBE0CF), 0, floor))
            canvas.DrawRect(0, 0, 900, floor, paper);
        using var stripe = Fill(Hex(0xF9D3C6, 110));
        for (var x = 20; x < 900; x += 76)
            canvas.DrawRect(x, 0, 38, floor, stripe);
        using var petal = Fill(Hex(0xF3A9A6, 150));
        for (var i = 0; i < 60; i++)
        {
            float x = 39 + i % 12 * 76, y = 50 + i / 12 * 130 + i % 2 * 65;
            for (var j = 0; j < 5; j++)
            {
                var (sin, cos) = MathF.SinCos(j * 1.2566f);
                canvas.DrawCircle(x + cos * 6, y + sin * 6, 4.6f, petal);
            }
        }
    }

    /// <summary>Draws vertical strips of fresh paint with uneven upper ends. The last strip is unfinished.</summary>
    static void DrawFreshPaint(SKCanvas canvas, float floor)
    {
        const float wide = 124, step = 118;
        float[] tops = [60, 92, 38, 250];
        for (var i = 0; i < tops.Length; i++)
        {
            var left = 175 + (i - 3) * step;
            using var strip = Fade(Hex(0xB4E5D8), Hex(0x93D3C2), tops[i], floor);
            canvas.DrawRoundRect(left, tops[i], wide, floor - tops[i], 12, 12, strip);
            using var overlap = Fill(Hex(0x6DB8A4, 60), 2);
            canvas.DrawRect(left + step, tops[i] + 10, 6, floor - tops[i], overlap);
        }
    }

    static void DrawFloorboards(SKCanvas canvas, float floor)
    {
        using (var wood = Fade(Hex(0xE6B98F), Hex(0xF5D3B2), floor, 900))
            canvas.DrawRect(0, floor, 900, 240, wood);
        using (var seam = Line(Hex(0xB5774F, 60), 2.5f))
            for (var i = -7; i <= 7; i++)
                canvas.DrawLine(450 + i * 84, floor, 450 + i * 128, 900, seam);
        using var shade = Fade(Hex(0xA0624A, 80), Hex(0xA0624A, 0), floor, floor + 34);
        canvas.DrawRect(0, floor, 900, 34, shade);
    }

    /// <summary>Draws paw prints in the color of the paint, from the paint pot to the cat.</summary>
    static void DrawPawPrints(SKCanvas canvas)
    {
        (float X, float Y, float Turn)[] steps = [(488, 832, -80), (440, 848, -96), (392, 832, -84), (344, 846, -98), (300, 828, -84)];
        foreach (var (x, y, turn) in steps)
        {
            canvas.Save();
            canvas.Translate(x, y);
            canvas.Scale(1, .5f);
            canvas.RotateDegrees(turn);
            DrawPawPrint(canvas);
            canvas.Restore();
        }
    }

    static void DrawPawPrint(SKCanvas canvas)
    {
        using var paint = Fill(Hex(Mint));
        canvas.DrawOval(0, 5, 9, 7, paint);
        foreach (var x in new[] { -11f, -4, 4, 11 })
            canvas.DrawOval(x, -6 + MathF.Abs(x) * .45f, 3.3f, 4.4f, paint);
    }

    static Model3D CreatePaintPot()
    {
        var pot = Model3D.Part();
        pot.Add(Surfaces.Painted(0xFFF6E8), Lathe(Vector3.Zero, .2f, (3, 0), (3.4f, 6), (3, 6), (2.9f, 4.8f)));
        pot.Add(Surfaces.China(Mint), Drum(V(0, 0, 4.6f), 3, .9f, .1f),
            Blend(.4f, Rod(V(.8f, 2.9f, 5.9f), V(.9f, 3.4f, 3), .7f), Rod(V(-.6f, 2.9f, 5.9f), V(-.6f, 3.4f, 4.4f), .6f)));
        return pot;
    }

    static FigureModel CreatePainter()
    {
        var roller = Interface.Toys.Draw(Interface.Toys.PaintRollerIcon(Mint), 250, 24);
        var tool = new Slot(Layer.Apron, Bone.HandL, canvas =>
        {
            canvas.Translate(-52, -300);
            canvas.RotateDegrees(238);
            canvas.DrawBitmap(roller.Bitmap, -roller.Origin.X, -roller.Origin.Y - 72);
        })
        { Name = "prop" };
        var painter = Cast.HeroineOutfit with
        {
            Pieces =
            [
                Kind.Face.Named("Clover"), Kind.Hairdo.Named("Breeze"), Kind.Dress.Named("Kitchen"),
                Kind.Socks.Named("Frills"), Kind.Shoes.Named("Straps"),
            ],
            InHand = [tool],
        };
        return painter.ToFigureModel(left: HandShape.Fist,
            raised: new HashSet<Bone> { Bone.ArmL, Bone.ForearmL, Bone.HandL }, pose: new Dictionary<Bone, float>
            {
                [Bone.Hips] = -2,
                [Bone.Chest] = 3,
                [Bone.Head] = -7,
                [Bone.Skirt] = -2,
                [Bone.ArmL] = 92,
                [Bone.ForearmL] = 10,
                [Bone.ArmR] = -58,
                [Bone.ForearmR] = 112,
                [Bone.HandR] = -48,
                [Bone.LegL] = 4,
                [Bone.LegR] = -5,
                [Bone.ShinR] = 3,
            });
    }

    /// <summary>Creates the cat, with paint on its paws and tail.</summary>
    static FigureModel CreateCat()
    {
        var cat = Pets.Cat();
        void Dab(SKCanvas canvas, float x, float y, float rx, float ry)
        {
            using var paint = Fill(Hex(0x8FD8C6, 235), 1.6f);
            canvas.DrawOval(x, y, rx, ry, paint);
        }
        return new()
        {
            Slots =
            [
                .. cat.Slots,
                new(Layer.Arm, Bone.Trunk, canvas => { Dab(canvas, -20, -5, 16, 9); Dab(canvas, 20, -5, 16, 9); }),
                new(Layer.Inside, Bone.Tail, canvas => Dab(canvas, 114, -114, 12, 12)),
            ],
            Pose = cat.Pose,
        };
    }
}
