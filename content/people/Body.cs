using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>The bare body, part by part, in the rest pose: arms and legs straight down.</summary>
static class Body
{
    public static IEnumerable<Slot> Parts(uint skin, HandShape left = HandShape.Easy, HandShape right = HandShape.Easy)
    {
        yield return new(Layer.Torso, Bone.Chest, Torso(), skin, 0);
        yield return new(Layer.Head, Bone.Head, Head(), skin, 15);
        foreach (var side in new[] { -1, 1 })
        {
            var isLeft = side < 0;
            yield return new(Layer.Leg, isLeft ? Bone.LegL : Bone.LegR, Thigh(side), skin, 0);
            yield return new(Layer.Leg, isLeft ? Bone.ShinL : Bone.ShinR, Shin(side), skin, 0);
            yield return new(Layer.Arm, isLeft ? Bone.ArmL : Bone.ArmR, UpperArm(side), skin, 4);
            yield return new(Layer.Forearm, isLeft ? Bone.ForearmL : Bone.ForearmR, Forearm(side), skin, 0);
            yield return new(Layer.Hand, isLeft ? Bone.HandL : Bone.HandR, Hand(side, isLeft ? left : right), skin, 0);
        }
    }

    static Sprite Head()
    {
        var part = new Part();
        foreach (var side in new[] { -1, 1 })
        {
            part.Cushion(Trace.Oval(side * 124, -620, 17, 24, side * 10), .6f, Clay.Skin)
                .Press(3.5f, 4, c => c.DrawPath(Trace.Oval(side * 127, -620, 6, 12, side * 10), new()));
        }
        part.Cushion(Trace.Mirrored((0, -796), (80, -784), (124, -726), (132, -656), (129, -612), (112, -571), (76, -540), (35, -524), (0, -520)), .8f, Clay.Skin);
        return part.Render();
    }

    static Sprite Torso()
    {
        var part = new Part();
        part.Cushion(Trace.Mirrored((0, -545), (17, -545), (17, -515), (30, -503), (58, -492), (60, -470), (50, -440), (43, -405), (50, -365), (54, -330), (30, -305), (0, -300)), .8f, Clay.Skin);
        return part.Render();
    }

    static Sprite UpperArm(int side)
    {
        var part = new Part();
        part.Band(.9f, Clay.Skin, (side * 50, -488, 17), (side * 52, -445, 16), (side * 52, -402, 14));
        return part.Render();
    }

    static Sprite Forearm(int side)
    {
        var part = new Part { FadeFrom = -417, FadeTo = -403 };
        part.Band(.9f, Clay.Skin, (side * 52, -402, 14), (side * 52, -372, 14), (side * 52, -320, 10.5f));
        return part.Render();
    }

    // One soft outline around palm and fingers. In the rest pose the thumb of a hand at ease points to the body.
    static Sprite Hand(int side, HandShape shape)
    {
        var part = new Part { FadeFrom = -336, FadeTo = -322 };
        float x = side * 52;
        using var hand = Trace.Closed((x - 9, -336), (x + 9, -336), (x + 13, -318), (x + 13, -304), (x + 6, -296), (x - 6, -296), (x - 13, -304), (x - 13, -318));
        void Finger(float fromX, float fromY, float toX, float toY, float width)
        {
            using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round };
            using var line = Trace.Open((x + side * fromX, fromY), (x + side * toX, toY));
            using var finger = pen.GetFillPath(line);
            hand.Op(finger, SKPathOp.Union, hand);
        }

        switch (shape)
        {
            case HandShape.Easy:
                Finger(-7, -318, -17, -299, 9);
                Finger(-6, -304, -7, -285, 9.5f);
                Finger(0, -304, 0, -281, 9.5f);
                Finger(6, -304, 6.5f, -284, 9);
                break;
            case HandShape.Wave:
                Finger(6, -316, 23, -305, 9.5f);
                Finger(8, -306, 13, -281, 9.5f);
                Finger(3, -304, 3.5f, -276, 10);
                Finger(-4, -304, -7, -278, 9.5f);
                Finger(-9, -308, -17, -287, 8.5f);
                break;
            case HandShape.Fist:
                Finger(-7, -314, -14, -302, 10);
                Finger(-5, -300, 6, -297, 17);
                break;
        }
        hand.Transform(SKMatrix.CreateScale(1.2f, 1.2f, x, -328));
        part.Cushion(hand, .85f, Clay.Skin).Paint(c => Rosy(c, x, -284, 14, 5));
        return part.Render();
    }

    static void Rosy(SKCanvas canvas, float x, float y, float rx, float ry)
    {
        using var blush = new SKPaint { IsAntialias = true, Color = new(0x44FF7A70), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6) };
        canvas.DrawOval(x, y, rx, ry, blush);
    }

    static Sprite Thigh(int side)
    {
        var part = new Part();
        part.Band(.9f, Clay.Skin, (side * 27, -318, 28), (side * 27, -250, 24), (side * 27, -174, 18));
        return part.Render();
    }

    static Sprite Shin(int side)
    {
        var part = new Part { FadeFrom = -192, FadeTo = -174 };
        part.Band(.9f, Clay.Skin, (side * 27, -174, 18), (side * 28.5f, -132, 19.5f), (side * 27.5f, -70, 13.5f), (side * 27, -24, 12))
            .Paint(c => Rosy(c, side * 27, -166, 13, 11));
        return part.Render();
    }
}

enum HandShape { Easy, Wave, Fist }
