using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>Objects that people use in some animations, such as a book.</summary>
static class Props
{
    /// <summary>How a standing person is rotated (in degrees) and moved to lie on a bed, with the head at the upper right.</summary>
    public static (float Turn, Vector2 Move) LyingPersonTransform => (-63.4f, new(-182, -72));

    public static Slot AtHome() => InHand(("Book", Book(0xF0798D)), ("Ukulele", Ukulele()), ("Quilt", Quilt()), ("Foam", Foam()));

    /// <summary>Creates the gift that a visitor holds out with both hands.</summary>
    public static Slot Gift(Things.Model3D thing) => InHand(("Gift", Held(canvas =>
    {
        // Scale the gift so that it fits into two hands.
        float wide = thing.Solids.Max(static s => s.Shape.High.X) - thing.Solids.Min(static s => s.Shape.Low.X),
            high = thing.Solids.Max(static s => s.Shape.High.Z);
        var (bitmap, _) = new Renderer(thing.Solids, Camera.FromAngles(-26, 16, MathF.Min(170 / wide, 190 / high)), Light.Room, 16).Draw();
        canvas.DrawBitmap(bitmap, -bitmap.Width / 2f, -262 - bitmap.Height, SKSamplingOptions.Default);
    })));

    static Slot InHand(params (string, Slot)[] looks) => Held(static _ => { }) with { Name = "prop", AlternativeLooks = looks };

    static Slot Held(Action<SKCanvas> draw) => new(Layer.Apron, Bone.Chest, draw);

    /// <summary>An open book, which a sitting person reads.</summary>
    static Slot Book(uint color)
    {
        var part = new Part();
        const float middle = -32;
        foreach (var side in new[] { -1, 1 })
        {
            float X(float x) => middle + side * x;
            part.Cushion(Curves.Closed(
                    (X(2), -400), (X(2), -400), (X(62), -414), (X(69), -411),
                    (X(72), -336), (X(66), -330), (X(2), -318), (X(2), -318)), .12f, FigureMaterial.Cloth.In(0xFFF8EA))
                .Stitch(Curves.Open((X(4), -395), (X(66), -407)), 0xE8D6C2, 60, 1, 1.4f);
            part.Cushion(Curves.Closed(
                    (X(1), -391), (X(1), -391), (X(66), -406), (X(75), -402),
                    (X(78), -328), (X(71), -321), (X(1), -308), (X(1), -308)), .16f, FigureMaterial.Cloth.In(color)).Lift(6)
                .Stitch(Curves.Open((X(10), -382), (X(65), -394), (X(68), -330), (X(10), -318)), 0xFFF2E4, 6, 5, 1.8f);
        }
        part.Band(.5f, FigureMaterial.Cloth.In(color), (middle, -392, 5.5f), (middle, -307, 5.5f)).Lift(8);
        part.Cushion(Curves.Closed(
            (middle + 39, -340), (middle + 28, -352), (middle + 28, -361), (middle + 33, -364),
            (middle + 39, -358), (middle + 45, -364), (middle + 50, -361), (middle + 50, -352)), .3f, FigureMaterial.Cloth.In(0xFFF2E4)).Lift(14);
        return new(Layer.Apron, Bone.Chest, part.Render());
    }

    /// <summary>A ukulele on the lap of a sitting person. Its neck points to the viewer's right.</summary>
    static Slot Ukulele()
    {
        var part = new Part();
        var (wood, dark) = (FigureMaterial.Leather.In(0xE2A25E), FigureMaterial.Leather.In(0x8A5636));
        // The shapes below describe a horizontal ukulele. This rotates it around the middle of its body.
        var turn = SKMatrix.CreateRotationDegrees(-24, -52, -372);
        (float X, float Y) At(float x, float y)
        {
            var point = turn.MapPoint(new SKPoint(x - 52, y - 372));
            return (point.X, point.Y);
        }
        (float, float, float) Wide(float x, float y, float width) => (At(x, y).X, At(x, y).Y, width);

        part.Band(.5f, dark, Wide(40, 0, 9), Wide(166, 0, 8)).Lift(10);
        part.Cushion(Curves.Closed(At(160, -9), At(172, -15), At(204, -13), At(208, 0), At(204, 13), At(172, 15), At(160, 9)), .4f, wood).Lift(9);
        foreach (var (x, side) in new[] { (178f, -1), (194f, -1), (178f, 1), (194f, 1) })
            part.Cushion(Curves.Oval(At(x, side * 19).X, At(x, side * 19).Y, 6, 6), .7f, FigureMaterial.Shiny.In(0xFFF4E0)).Lift(8);
        part.Cushion(Curves.Closed(
                At(62, 0), At(58, -26), At(38, -37), At(16, -31), At(-4, -35), At(-34, -50), At(-64, -40),
                At(-76, 0), At(-64, 40), At(-34, 50), At(-4, 35), At(16, 31), At(38, 37), At(58, 26)), .30f, wood).Lift(8)
            .Paint(canvas =>
            {
                var (x, y) = At(12, 0);
                using var hole = new SKPaint { IsAntialias = true, Color = new(0xFF5A3426) };
                using var ring = new SKPaint { IsAntialias = true, Color = new(0xFFFFF0D8), Style = SKPaintStyle.Stroke, StrokeWidth = 4 };
                canvas.DrawCircle(x, y, 14, hole);
                canvas.DrawCircle(x, y, 18, ring);
            });
        part.Band(.5f, dark, Wide(-42, -18, 5), Wide(-42, 18, 5)).Lift(34);
        foreach (var y in new[] { -5f, -1.7f, 1.7f, 5f })
            part.Band(.5f, FigureMaterial.Shiny.In(0xFFF8EE), Wide(-42, y * 1.8f, 1.1f), Wide(170, y, 1)).Lift(38);
        return new(Layer.Apron, Bone.Chest, part.Render());
    }

    /// <summary>Foam on the water around a person in a bathtub.</summary>
    static Slot Foam()
    {
        var part = new Part();
        foreach (var (x, y, radius) in ((float, float, float)[])[
            (-70, -364, 34), (66, -366, 37), (-4, -368, 40), (-116, -338, 30), (118, -334, 27), (-66, -332, 46), (74, -328, 43), (4, -322, 52)])
            part.Cushion(Curves.Oval(x, y, radius, radius), .9f, FigureMaterial.Cloth.In(0xEEF9FF)).Lift((400 + y) / 2);
        return new(Layer.Apron, Bone.Chest, part.Render());
    }

    /// <summary>A quilt that covers a sleeping person from the chest to the feet. It is a 3D model, seen from the same angle as furniture.</summary>
    static Slot Quilt() => Held(static canvas =>
    {
        // The game draws sleeping people at 0.4 of their size, so draw their quilt 2.5 times as large.
        var (bitmap, origin) =
            new Renderer(Duvet().Solids, Camera.Room with { PixelsPerUnit = Camera.Room.PixelsPerUnit * 2.5f }, Light.Room, 14).Draw();
        // The game rotates the quilt together with the sleeping person. Cancel this rotation.
        canvas.RotateDegrees(LyingPersonTransform.Turn);
        canvas.DrawBitmap(bitmap, -origin.X - LyingPersonTransform.Move.X, -origin.Y + LyingPersonTransform.Move.Y, SKSamplingOptions.Default);
    });

    /// <summary>The 3D model of the quilt. The origin is the middle of the mattress, and the person's head is towards -y.</summary>
    static Things.Model3D Duvet()
    {
        var duvet = Things.Model3D.Part();
        var body = Blend(1.6,
            Block(V(-9.4, -8.4, -.4), V(9.4, 10.4, 1.5), .9),
            Rod(V(0, -7, .9), V(0, 1, .8), 3.6, 2.9),
            Rod(V(0, 1, .8), V(0, 7.6, .8), 2.8, 2.5),
            Ball(V(0, 8, 1.2), 2.5));
        duvet.Add(Cloth.Checked(0xFFF8EC, 0xF9A9B6, Vector3.UnitX, Vector3.UnitY, 3.1),
            Emboss(body, .5, static p =>
                .22f * MathF.Sin(p.X * .9f + MathF.Sin(p.Y * .5f) * 1.6f) + .16f * MathF.Sin(p.Y * 1.3f + p.X * .4f)));
        duvet.Add(Cloth.Felt(0xFFFDF8), Blend(1.4, Block(V(-9.6, -9.4, .2), V(9.6, -6.6, 2), .8), Rod(V(-.4, -8, 1.4), V(.4, -8, 1.4), 3.7)));
        return duvet;
    }
}
