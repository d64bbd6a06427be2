using System.Collections.Concurrent;
using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>The parts of a person's body without clothes. In the rest pose, arms and legs point straight down.</summary>
static class Body
{
    // Cached body parts, by the shapes of the hands. Several threads use this cache.
    static readonly ConcurrentDictionary<(HandShape Left, HandShape Right), Lazy<Slot[]>> bodies = [];

    /// <summary>Returns the parts of the body in the given skin color. They are modelled only once and then cached.</summary>
    public static IEnumerable<Slot> Of(uint skin, HandShape left = HandShape.Relaxed, HandShape right = HandShape.Relaxed) =>
        bodies.GetOrAdd((left, right), static hands => new(() => Garment.CreateSlots(() => Parts(FigurePart.White, hands.Left, hands.Right))))
            .Value.Select(slot => slot.Dyed(skin));

    public static IEnumerable<Slot> Parts(uint skin, HandShape left = HandShape.Relaxed, HandShape right = HandShape.Relaxed)
    {
        yield return new(Layer.Torso, Bone.Chest, Torso(), skin, 0);
        yield return new(Layer.BackEar, Bone.Head, Ears(), skin, 4);
        yield return new(Layer.Head, Bone.Head, Head(), skin, 15);
        foreach (var side in new[] { -1, 1 })
        {
            var isLeft = side < 0;
            yield return new(Layer.Leg, isLeft ? Bone.LegL : Bone.LegR, Thigh(side), skin, 0);
            yield return new(Layer.Leg, isLeft ? Bone.ShinL : Bone.ShinR, Shin(side), skin, 0);
            yield return new(Layer.Leg, isLeft ? Bone.FootL : Bone.FootR, Foot(side), skin, 0);
            yield return new(Layer.Arm, isLeft ? Bone.ArmL : Bone.ArmR, UpperArm(side), skin, 4);
            yield return new(Layer.Forearm, isLeft ? Bone.ForearmL : Bone.ForearmR, Forearm(side), skin, 5) { ShadowFadeStartY = -395 };
            var shape = isLeft ? left : right;
            yield return HandSlot(shape) with
            {
                AlternativeLooks = [.. Enum.GetValues<HandShape>().Where(other => other != shape).Select(other => ($"{other}", HandSlot(other)))],
            };

            Slot HandSlot(HandShape shape) =>
                new(Layer.Hand, isLeft ? Bone.HandL : Bone.HandR, Hand(side, shape), skin, 6) { ShadowFadeStartY = -345 };
        }
    }

    static Sprite Ears()
    {
        var part = new Part();
        foreach (var side in new[] { -1, 1 })
        {
            part.Cushion(Curves.Oval(side * 124, -620, 17, 24, side * 10), .6f, FigureMaterial.Skin)
                .Press(3.5f, 4, c => c.DrawPath(Curves.Oval(side * 127, -620, 6, 12, side * 10), new()));
        }
        return part.Render();
    }

    static Sprite Head()
    {
        var part = new Part();
        part.Cushion(Curves.Mirrored(
                (0, -796), (80, -784), (124, -726), (132, -656), (127, -612), (108, -571),
                (72, -541), (34, -523), (0, -518)), .8f, FigureMaterial.Skin)
            .Paint(static c =>
            {
                using var blush =
                    new SKPaint { IsAntialias = true, Color = new(0x78FF6F6B), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10) };
                c.DrawOval(-88, FigureModel.EyeLine + 51, 23, 13, blush);
                c.DrawOval(88, FigureModel.EyeLine + 51, 23, 13, blush);
            });
        return part.Render();
    }

    static Sprite Torso()
    {
        var part = new Part();
        part.Cushion(Curves.Mirrored(
            (0, -545), (17, -545), (17, -515), (30, -503), (58, -492), (60, -470),
            (50, -440), (43, -405), (50, -365), (54, -330), (30, -305), (0, -300)), .8f, FigureMaterial.Skin);
        return part.Render();
    }

    static Sprite UpperArm(int side)
    {
        var part = new Part();
        part.Band(.9f, FigureMaterial.Skin, (side * 50, -488, 17), (side * 52, -445, 16), (side * 52, -402, 14));
        return part.Render();
    }

    static Sprite Forearm(int side)
    {
        var part = new Part { FadeStartY = -417, FadeEndY = -403 };
        part.Band(.9f, FigureMaterial.Skin, (side * 52, -402, 14), (side * 52, -372, 14), (side * 52, -320, 10.5f));
        return part.Render();
    }

    // Palm and fingers have one soft outline. In the rest pose, the thumb of a relaxed hand points towards the body.
    static Sprite Hand(int side, HandShape shape)
    {
        // Fade in the upper end of the hand, so that no seam is visible at the wrist.
        var part = new Part { FadeStartY = -340, FadeEndY = -326 };
        float x = side * 52;
        using var hand = Curves.Closed(
            (x - 6.5f, -341), (x + 6.5f, -341), (x + 8.5f, -326), (x + 13, -314), (x + 13, -302),
            (x + 7, -296), (x - 7, -296), (x - 13, -302), (x - 13, -314), (x - 8.5f, -326));
        var gaps = new List<SKPath>();
        switch (shape)
        {
            case HandShape.Relaxed:
                Finger(9, (-9, -319), (-15, -309), (-16, -299));
                Finger(9, (-7, -302), (-8.5f, -290), (-7, -281));
                Finger(9.5f, (0, -302), (0, -288), (.5f, -277));
                Finger(9, (6.5f, -302), (8, -290), (7.5f, -280));
                Gap((-4, -297), (-4.5f, -283));
                Gap((3.7f, -297), (4.2f, -282));
                break;
            case HandShape.Wave:
                Finger(9, (7, -318), (17, -312), (23, -301));
                Finger(8.6f, (9, -303), (13, -289), (15.5f, -276));
                Finger(9, (2.5f, -301), (4, -284), (5, -270));
                Finger(8.6f, (-4, -301), (-5, -285), (-6, -272));
                Finger(8, (-9.5f, -304), (-14, -292), (-17, -281));
                break;
            case HandShape.Fist:
                Finger(10, (-9, -318), (-14, -309), (-10, -300));
                Finger(16, (-5, -300), (0, -297), (6, -300));
                Gap((-1.5f, -290), (-1.5f, -299));
                Gap((5, -290), (5, -300));
                break;
        }
        var bigger = SKMatrix.CreateScale(1.2f, 1.2f, x, -330);
        hand.Transform(bigger);
        gaps.ForEach(gap => gap.Transform(bigger));
        part.Cushion(hand, .85f, FigureMaterial.Skin).Crease(2.4f, 2, 1.8f, [.. gaps]).Paint(c => DrawBlush(c, x, -280, 14, 6));
        return part.Render();

        void Finger(float width, params (float X, float Y)[] points)
        {
            using var pen = new SKPaint
            {
                Style = SKPaintStyle.Stroke,
                StrokeWidth = width,
                StrokeCap = SKStrokeCap.Round,
                StrokeJoin = SKStrokeJoin.Round,
            };
            using var line = Curves.Open(Array.ConvertAll(points, point => (x + side * point.X, point.Y)));
            using var finger = pen.GetFillPath(line);
            hand.Op(finger, SKPathOp.Union, hand);
        }

        void Gap((float X, float Y) from, (float X, float Y) to) => gaps.Add(Curves.Open((x + side * from.X, from.Y), (x + side * to.X, to.Y)));
    }

    static void DrawBlush(SKCanvas canvas, float x, float y, float rx, float ry)
    {
        using var blush = new SKPaint { IsAntialias = true, Color = new(0x44FF7A70), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6) };
        canvas.DrawOval(x, y, rx, ry, blush);
    }

    static Sprite Thigh(int side)
    {
        var part = new Part();
        part.Band(.9f, FigureMaterial.Skin, (side * 27, -318, 28), (side * 27, -250, 24), (side * 27, -174, 18));
        return part.Render();
    }

    static Sprite Shin(int side)
    {
        var part = new Part { FadeStartY = -192, FadeEndY = -174 };
        part.Band(.9f, FigureMaterial.Skin, (side * 27, -174, 18), (side * 28.5f, -132, 19.5f), (side * 27.5f, -70, 13.5f), (side * 27, -24, 12))
            .Paint(c => DrawBlush(c, side * 27, -166, 13, 11));
        return part.Render();
    }

    static Sprite Foot(int side)
    {
        var part = new Part { FadeStartY = -44, FadeEndY = -30 };
        float x = side * 27;
        float X(float by) => x + side * by;
        part.Cushion(Curves.Closed(
                (X(-11), -44), (X(11), -44), (X(14), -26), (X(20), -13), (X(19), -2),
                (X(8), 2), (X(-8), 2), (X(-18), -2), (X(-18), -13), (X(-13), -26)), .85f, FigureMaterial.Skin)
            .Crease(1.5f, 2, 1, [.. new[] { -10f, -2, 5.5f, 12 }.Select(at => Curves.Open((X(at), 4), (X(at * .9f), -6)))])
            .Paint(c => DrawBlush(c, x, -1, 18, 5));
        return part.Render();
    }
}

enum HandShape { Relaxed, Wave, Fist }
