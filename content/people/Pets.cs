using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>Cat, dog and bunny, sitting, about a third as tall as people. Feet at (0, 0).</summary>
static class Pets
{
    static readonly Clay Fur = Clay.Felt with { Fuzz = .2f, Half = new(.96f, .87f, .87f), Shade = new(.76f, .60f, .64f) };

    public static Doll Cat() => new()
    {
        Slots =
        [
            .. Trunk(0xFBE3C8, 0xFFF8EF), new(Layer.Tail, Bone.Tail, CurledTail(), 0xF2B679, 0),
            new(Layer.Head, Bone.Face, CatHead(), 0xFBE3C8, 7),
            new(Layer.BackEar, Bone.EarL, CatEar(-1), 0xF2B679, 0), new(Layer.BackEar, Bone.EarR, CatEar(1), 0xF2B679, 0),
            new(Layer.Collar, Bone.Trunk, Neckerchief(0x7CCBB5), 0xFFFFFF, 4),
            .. Face(0x6FB35E, -168, Muzzle.Cat),
        ],
        Pose = new Dictionary<Bone, float> { [Bone.Face] = 5, [Bone.EarL] = -3 },
    };

    /// <summary>The same from behind, its tail towards the viewer.</summary>
    public static Doll CatBehind() => new()
    {
        Slots =
        [
            new(Layer.Torso, Bone.Trunk, TrunkBehind(), 0xFBE3C8, 0),
            new(Layer.Collar, Bone.Trunk, CollarBehind(0x7CCBB5), 0xFFFFFF, 3),
            new(Layer.BackEar, Bone.EarL, CatEar(-1, behind: true), 0xF2B679, 0), new(Layer.BackEar, Bone.EarR, CatEar(1, behind: true), 0xF2B679, 0),
            new(Layer.Head, Bone.Face, CatHeadBehind(), 0xFBE3C8, 7),
            new(Layer.Tail, Bone.Tail, CurledTail(), 0xF2B679, 6),
        ],
    };

    public static Doll Dog() => new()
    {
        Slots =
        [
            .. Trunk(0xD9985F, 0xFFF6EA), new(Layer.Tail, Bone.Tail, FluffyTail(), 0xD9985F, 0),
            new(Layer.Head, Bone.Face, DogHead(), 0xD9985F, 7),
            new(Layer.Ear, Bone.EarL, DogEar(-1), 0xA9683F, 4), new(Layer.Ear, Bone.EarR, DogEar(1), 0xA9683F, 4),
            new(Layer.Collar, Bone.Trunk, Neckerchief(0xF0798D), 0xFFFFFF, 4),
            .. Face(0x8A5230, -170, Muzzle.Dog),
        ],
        Pose = new Dictionary<Bone, float> { [Bone.Face] = -7, [Bone.Tail] = 8 },
    };

    public static Doll Bunny() => new()
    {
        Slots =
        [
            .. Trunk(0xE9DDE6, 0xFFFBFA), new(Layer.Tail, Bone.Tail, PuffTail(), 0xFFFBFA, 0),
            new(Layer.Head, Bone.Face, BunnyHead(), 0xE9DDE6, 7),
            new(Layer.BackEar, Bone.EarL, BunnyEar(-1), 0xE9DDE6, 0), new(Layer.BackEar, Bone.EarR, BunnyEar(1), 0xE9DDE6, 0),
            new(Layer.Collar, Bone.Trunk, Neckerchief(0xF6C455), 0xFFFFFF, 4),
            .. Face(0x8C6BB8, -166, Muzzle.Bunny),
        ],
        Pose = new Dictionary<Bone, float> { [Bone.Face] = 3, [Bone.EarL] = -7, [Bone.EarR] = 12 },
    };

    static IEnumerable<Slot> Trunk(uint fur, uint chest)
    {
        var trunk = new Part();
        trunk.Cushion(Trace.Oval(-46, -16, 27, 20), .8f, Fur);
        trunk.Cushion(Trace.Oval(46, -16, 27, 20), .8f, Fur);
        trunk.Cushion(Trace.Mirrored((0, -142), (30, -134), (46, -100), (59, -56), (60, -22), (42, -3), (0, 0)), .8f, Fur).Lift(4)
            .Paint(c => Soft(c, Trace.Mirrored((0, -140), (24, -126), (30, -92), (24, -52), (0, -34)), chest, 4));
        yield return new(Layer.Torso, Bone.Trunk, trunk.Render(), fur, 0) { Looks = [("Lying", new(Layer.Torso, Bone.Trunk, Loaf(chest), fur, 0))] };
        foreach (var side in new[] { -1, 1 })
        {
            var paw = new Part { FadeFrom = -88, FadeTo = -62 };
            float x = side * 20;
            paw.Cushion(Trace.Closed((x - 13, -92), (x + 13, -92), (x + 15, -40), (x + 18, -12), (x + 12, 1), (x - 12, 1), (x - 18, -12), (x - 15, -40)), .8f, Fur)
                .Crease(1.6f, 2, 1.2f, Trace.Open((x - 5, 1), (x - 5, -9)), Trace.Open((x + 5, 1), (x + 5, -9)))
                .Paint(c => Soft(c, Trace.Oval(x, -4, 20, 18), chest, 3));
            yield return new(Layer.Paw, side < 0 ? Bone.PawL : Bone.PawR, paw.Render(), fur, 3);
        }
    }

    /// <summary>Lying with its paws under it.</summary>
    static Sprite Loaf(uint chest)
    {
        var part = new Part();
        part.Cushion(Trace.Closed((-86, -34), (-78, -70), (-40, -92), (14, -94), (62, -82), (92, -50), (94, -20), (76, -2), (0, 2), (-74, -2)), .75f, Fur)
            .Crease(5, 4, 4, Trace.Open((36, -6), (30, -34), (44, -56), (68, -58)));
        foreach (var x in new[] { -58f, -26 })
            part.Cushion(Trace.Closed((x - 18, -8), (x - 12, -20), (x + 12, -20), (x + 18, -8), (x + 14, 3), (x - 14, 3)), .7f, Fur).Lift(34)
                .Crease(1.6f, 2, 1.2f, Trace.Open((x - 5, 3), (x - 5, -6)), Trace.Open((x + 5, 3), (x + 5, -6)))
                .Paint(c => Soft(c, Trace.Oval(x, -6, 20, 16), chest, 3));
        return part.Render();
    }

    static Sprite TrunkBehind()
    {
        var part = new Part();
        part.Cushion(Trace.Oval(-46, -16, 27, 20), .8f, Fur);
        part.Cushion(Trace.Oval(46, -16, 27, 20), .8f, Fur);
        part.Cushion(Trace.Mirrored((0, -142), (30, -134), (46, -100), (61, -56), (63, -22), (44, -3), (0, 0)), .8f, Fur).Lift(4)
            .Paint(c =>
            {
                for (var i = 0; i < 3; i++)
                    foreach (var side in new[] { -1, 1 })
                        Soft(c, Trace.Closed((side * 70, -100 + i * 25), (side * 44, -92 + i * 25), (side * 20, -92 + i * 25), (side * 44, -84 + i * 25), (side * 70, -86 + i * 25)), 0xEFA862, 1.2f);
            });
        return part.Render();
    }

    static Sprite CatHeadBehind()
    {
        var part = new Part();
        part.Cushion(Trace.Mirrored((0, -238), (42, -232), (76, -200), (84, -172), (98, -150), (98, -150), (84, -144), (88, -134), (88, -134), (62, -124), (28, -113), (0, -111)), .8f, Fur)
            .Paint(c =>
            {
                foreach (var (x, length) in new[] { (-24f, 40f), (0f, 62f), (24f, 40f) })
                    Soft(c, Trace.Closed((x - 6, -242), (x + 6, -242), (x * .8f, -236 + length)), 0xEFA862, 1.2f);
            });
        return part.Render();
    }

    static Sprite CollarBehind(uint colour)
    {
        var part = new Part();
        part.Band(.6f, Clay.Cloth.In(colour), (-46, -126, 7), (0, -112, 8), (46, -126, 7)).Wear(Patterns.Dots(0xFFFFFF, 15, 2.6f));
        return part.Render();
    }

    static Sprite CatHead()
    {
        var part = new Part();
        part.Cushion(Trace.Mirrored((0, -238), (42, -232), (76, -200), (84, -172), (98, -150), (98, -150), (84, -144), (88, -134), (88, -134), (62, -124), (28, -113), (0, -111)), .8f, Fur)
            .Paint(c =>
            {
                Soft(c, Trace.Mirrored((0, -178), (20, -168), (44, -150), (58, -128), (20, -104), (0, -104)), 0xFFFBF4, 4);
                foreach (var (x, length) in new[] { (-17f, 22f), (0f, 30f), (17f, 22f) })
                    Soft(c, Trace.Closed((x - 5, -242), (x + 5, -242), (x * .8f, -238 + length)), 0xEFA862, 1);
                foreach (var side in new[] { -1, 1 })
                    for (var i = 0; i < 2; i++)
                        Soft(c, Trace.Closed((side * 94, -178 + i * 17), (side * 88, -170 + i * 17), (side * 66, -171 + i * 14)), 0xEFA862, 1);
            });
        return part.Render();
    }

    static Sprite CatEar(int side, bool behind = false)
    {
        var part = new Part();
        var ear = part.Cushion(Trace.Closed((side * 20, -226), (side * 50, -258), (side * 72, -272), (side * 80, -262), (side * 82, -226), (side * 78, -188), (side * 40, -200)), .5f, Fur);
        if (!behind)
            ear.Paint(c => Soft(c, Trace.Closed((side * 42, -230), (side * 68, -256), (side * 70, -216), (side * 54, -210)), 0xFFB9AE, 2.5f));
        return part.Render();
    }

    static Sprite DogHead()
    {
        var part = new Part();
        part.Cushion(Trace.Mirrored((0, -240), (42, -233), (72, -204), (82, -168), (76, -136), (48, -114), (0, -108)), .85f, Fur)
            .Paint(c =>
            {
                Soft(c, Trace.Mirrored((0, -244), (9, -240), (9, -200), (18, -172), (46, -158), (54, -130), (30, -104), (0, -100)), 0xFFF6EA, 3.5f);
            });
        part.Cushion(Trace.Mirrored((0, -160), (22, -156), (35, -141), (30, -124), (14, -116), (0, -115)), .7f, Fur.In(0xFFF8EE)).Lift(46);
        return part.Render();
    }

    static Sprite DogEar(int side)
    {
        var part = new Part();
        part.Cushion(Trace.Closed((side * 34, -234), (side * 62, -232), (side * 88, -204), (side * 101, -160), (side * 92, -128), (side * 76, -128), (side * 66, -158), (side * 58, -196), (side * 36, -216)), .6f, Fur).Lift(20);
        return part.Render();
    }

    static Sprite BunnyHead()
    {
        var part = new Part();
        part.Cushion(Trace.Mirrored((0, -232), (40, -226), (70, -196), (82, -158), (74, -128), (44, -111), (0, -107)), .85f, Fur)
            .Paint(c => Soft(c, Trace.Mirrored((0, -166), (26, -158), (42, -138), (34, -112), (0, -102)), 0xFFFDFB, 5));
        return part.Render();
    }

    static Sprite BunnyEar(int side)
    {
        var part = new Part();
        part.Cushion(Trace.Closed((side * 22, -210), (side * 18, -262), (side * 30, -318), (side * 50, -334), (side * 66, -312), (side * 66, -258), (side * 56, -204)), .5f, Fur)
            .Paint(c => Soft(c, Trace.Closed((side * 32, -222), (side * 32, -268), (side * 46, -316), (side * 56, -270), (side * 48, -220)), 0xFFC3C0, 4));
        return part.Render();
    }

    static Sprite CurledTail()
    {
        var part = new Part();
        part.Band(.9f, Fur, (34, -18, 13), (78, -16, 14), (108, -44, 14.5f), (102, -86, 14.5f), (116, -112, 11))
            .Paint(c => Soft(c, Trace.Oval(114, -114, 20, 17), 0xFFF8EF, 4));
        return part.Render();
    }

    static Sprite FluffyTail()
    {
        var part = new Part();
        part.Band(.9f, Fur, (36, -16, 12), (78, -18, 17), (106, -52, 20), (102, -92, 15), (88, -116, 2))
            .Crease(2, 2.5f, 1.5f, Trace.Open((66, -12), (98, -42), (100, -88)), Trace.Open((84, -24), (112, -58), (106, -92)))
            .Paint(c => Soft(c, Trace.Oval(98, -102, 24, 20), 0xFFF6EA, 5));
        return part.Render();
    }

    static Sprite PuffTail()
    {
        var part = new Part();
        part.Cushion(Trace.Oval(66, -34, 21, 20), .9f, Fur);
        return part.Render();
    }

    static Sprite Neckerchief(uint colour)
    {
        var part = new Part();
        var cloth = Clay.Cloth.In(colour);
        part.Cushion(Trace.Mirrored((0, -76), (0, -76), (24, -98), (48, -118), (44, -130), (0, -118)), .6f, cloth)
            .Crease(2.4f, 2.4f, 2, Trace.Open((-8, -118), (-4, -92)), Trace.Open((16, -120), (8, -98)))
            .Wear(Patterns.Dots(0xFFFFFF, 15, 2.6f));
        return part.Render();
    }

    enum Muzzle { Cat, Dog, Bunny }

    static IEnumerable<Slot> Face(uint iris, float eyes, Muzzle muzzle)
    {
        yield return new(Layer.Face, Bone.Face, c => Features(c, eyes, muzzle));
        foreach (var (side, name) in new[] { (-1, "yanl"), (1, "yanr") })
            yield return Place(c => Eye(c, side * 38, eyes, iris)) with
            {
                Name = name,
                Looks = [("Closed", Place(c => Lid(c, side * 38, eyes, 9))), ("Happy", Place(c => Lid(c, side * 38, eyes + 4, -10)))],
            };

        static Slot Place(Action<SKCanvas> draw) => new(Layer.Face, Bone.Face, draw);
    }

    /// <param name="bow">How far the line sinks in its middle.</param>
    static void Lid(SKCanvas canvas, float x, float y, float bow)
    {
        using var lid = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4.2f, StrokeCap = SKStrokeCap.Round, Color = new(0xFF4A2628) };
        using var line = Trace.Open((x - 15, y + bow * .1f), (x - 8, y + bow * .78f), (x, y + bow), (x + 8, y + bow * .78f), (x + 15, y + bow * .1f));
        canvas.DrawPath(line, lid);
    }

    static void Eye(SKCanvas canvas, float x, float y, uint iris)
    {
        using var dark = Paint(0xFF4A2628, 0);
        canvas.DrawOval(x, y, 15.5f, 18.5f, dark);
        using (var colour = Paint(0xFFFFFFFF, 0))
        {
            colour.Shader = SKShader.CreateLinearGradient(new(x, y - 16), new(x, y + 16), [new(0xFF5A3030), new SKColor(iris | 0xFF000000), Light(iris)], [.1f, .66f, 1], SKShaderTileMode.Clamp);
            canvas.DrawOval(x, y + 1, 12.8f, 15.6f, colour);
        }
        using (var pupil = Paint(0xFF3A1C20, .8f))
            canvas.DrawOval(x, y, 7, 9.5f, pupil);
        using var white = Paint(0xFFFFFFFF, 0);
        canvas.DrawOval(x - 4.8f, y - 7, 4.8f, 5.8f, white);
        canvas.DrawCircle(x + 5, y + 6.5f, 2.5f, white);
    }

    static void Features(SKCanvas canvas, float eyes, Muzzle muzzle)
    {
        foreach (var side in new[] { -1, 1 })
        {
            using var cheek = Paint(0x60FF7F78, 6);
            canvas.DrawOval(side * 55, eyes + 26, 14, 8, cheek);
        }

        var nose = muzzle == Muzzle.Dog ? -150f : eyes + 17;
        using (var pink = Paint(muzzle == Muzzle.Dog ? 0xFF5A3436 : 0xFFF08A8C, 0))
        using (var path = Trace.Mirrored((0, nose - 5), (muzzle == Muzzle.Dog ? 11 : 7, nose - 4), (muzzle == Muzzle.Dog ? 8 : 4.5f, nose + 3), (0, nose + 6)))
            canvas.DrawPath(path, pink);
        using (var shine = Paint(0xA0FFFFFF, .6f))
            canvas.DrawOval(-2.5f, nose - 2.4f, 2.6f, 1.3f, shine);

        var lip = nose + 6;
        if (muzzle == Muzzle.Dog)
        {
            using var tongue = Paint(0xFFFF8C8E, 0);
            using var path = Trace.Closed((-7, lip + 9), (7, lip + 9), (7.5f, lip + 18), (0, lip + 24), (-7.5f, lip + 18));
            canvas.DrawPath(path, tongue);
        }
        using var pen = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.4f, StrokeCap = SKStrokeCap.Round, Color = new(0xFF7A4444) };
        foreach (var side in new[] { -1, 1 })
        {
            using var mouth = new SKPath();
            mouth.MoveTo(0, lip);
            mouth.CubicTo(0, lip + 9, side * 11, lip + 11, side * 14, lip + 3);
            canvas.DrawPath(mouth, pen);
        }
        if (muzzle == Muzzle.Bunny)
        {
            using var teeth = Paint(0xFFFFFFFF, 0);
            canvas.DrawRoundRect(new(-4.5f, lip + 6, 4.5f, lip + 14), 2, 2, teeth);
        }
        if (muzzle != Muzzle.Cat)
            return;
        pen.StrokeWidth = 1.5f;
        pen.Color = new(0x907A4444);
        foreach (var side in new[] { -1, 1 })
            for (var i = 0; i < 2; i++)
                canvas.DrawLine(side * 66, nose + 5 + i * 7, side * 96, nose + 1 + i * 12, pen);
    }

    static void Soft(SKCanvas canvas, SKPath shape, uint colour, float blur)
    {
        using var paint = Paint(colour | 0xFF000000, blur);
        canvas.DrawPath(shape, paint);
    }

    static SKPaint Paint(uint colour, float blur) => new() { IsAntialias = true, Color = new SKColor(colour), MaskFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null };

    static SKColor Light(uint c) => new((byte)((c >> 16 & 255) / 2 + 127), (byte)((c >> 8 & 255) / 2 + 127), (byte)((c & 255) / 2 + 127));
}
