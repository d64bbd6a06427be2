using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>The outfit of a wind-up dancer from a music box, sold in the style store.</summary>
static class MusicBoxDancer
{
    const float Y = FigureModel.EyeLine;

    const uint Ink = 0x5A2E3C;

    static readonly FigureMaterial
        brass = FigureMaterial.Shiny.In(0xF2B748) with { Half = new(.92f, .78f, .66f), Shade = new(.66f, .42f, .36f) },
        ivory = FigureMaterial.Cloth.In(0xFFF8EA), satin = FigureMaterial.Cloth with { Gloss = .2f, GlossPower = 14 },
        turquoise = FigureMaterial.Shiny.In(0x4FC0BC);

    /// <summary>A stiff short dress whose hem is a cogwheel, with a large key at the waist.</summary>
    public static IEnumerable<Slot> Clockwork(bool behind)
    {
        var skirt = new Part();
        var cut = new Skirt { Folds = 2, FoldDepth = 0, HemY = -252, Width = 138, FlareExponent = .6f, Drop = 22 };
        (cut with { Folds = 40, FoldDepth = 9, HemY = -230, Width = 122 }).Strip(skirt, ivory with { Softness = .6f }, .6f, 1, 0, 50, 6);
        AddTeeth(skirt, cut);
        cut.Strip(skirt, satin, 0, 1, 8).PrintPattern(Panels(cut), cut.GetPointOnCloth);
        cut.Strip(skirt, brass, .9f, 1, 14);
        yield return new(Layer.Skirt, Bone.Skirt, skirt.Render(), lift: 13);

        var bodice = new Part();
        bodice.Cushion(Curves.Mirrored(
                (0, behind ? -498 : -480), (15, behind ? -501 : -488), (25, -507), (25, -507), (46, -501), (59, -486),
                (57, -462), (51, -436), (47, -404), (47, -404), (24, -396), (0, -394)), .8f, satin);
        if (behind)
            for (var i = 0; i < 4; i++)
                foreach (var side in new[] { -1, 1 })
                    bodice.Band(.7f, ivory, (side * 10, -474 + i * 14, 2.2f), (side * -10, -463 + i * 14, 2.2f)).Lift(54 + i);
        else
        {
            bodice.Cushion(Curves.Mirrored((0, -484), (16, -488), (33, -480), (25, -436), (17, -400), (0, -396)), .3f, ivory).Lift(38);
            foreach (var side in new[] { -1, 1 })
                bodice.Band(.7f, brass, (side * 34, -484, 3), (side * 26, -436, 3), (side * 18, -400, 3)).Lift(54);
            for (var i = 0; i < 3; i++)
                bodice.Cushion(Curves.Oval(0, -462 + i * 19, 6, 6), .8f, brass).Lift(58);
        }
        bodice.Band(.6f, brass, (-48, -408, 7), (0, -400, 7.5f), (48, -408, 7)).Lift(62);
        yield return new(Layer.Bodice, Bone.Chest, bodice.Render(), lift: 3);
        foreach (var side in new[] { -1, 1 })
            yield return new(Layer.Sleeve, side < 0 ? Bone.ArmL : Bone.ArmR, Puff(side), lift: 4);

        var collar = new Part();
        AddRuff(collar, behind);
        yield return new(Layer.Collar, Bone.Chest, collar.Render(), lift: 4);
        yield return new(behind ? Layer.Collar : Layer.Inside, Bone.Chest, Key(behind), lift: 4);
    }

    // Adds the teeth of the cogwheel along the hem. They look narrower towards the sides.
    static void AddTeeth(Part part, Skirt cut)
    {
        const int count = 9;
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(((i + .5f) / count - .5f) * MathF.PI);
            float x = sin * (cut.Width + 2), y = cut.HemY + cut.Drop * cos, half = 3 + cos * 12;
            part.Cushion(Curves.Closed(
                    (x - half, y - 14), (x - half, y - 14), (x + half, y - 14), (x + half, y - 14),
                    (x + half * .8f, y + 18), (x + half * .8f, y + 18), (x - half * .8f, y + 18), (x - half * .8f, y + 18)), .5f, brass)
                .Lift(cos * 84 + 10);
        }
    }

    // A pattern of ivory panels between the satin ones, each with a golden seam on both sides
    static Pattern Panels(Skirt cut) => (u, v) =>
    {
        var angle = u / (cut.Width * (.45f + .55f * v / (cut.HemY - cut.Top)));
        var part = MathF.Abs(angle / .57f - MathF.Round(angle / .57f));
        return part < .17f ? ClothPatterns.ToPrintColor(0xFFF8EA) : part < .215f ? ClothPatterns.ToPrintColor(0xF2B748) : default;
    };

    static Sprite Puff(int side)
    {
        var part = new Part();
        float X(float x) => side * x;
        part.Cushion(Curves.Closed(
                (X(31), -490), (X(52), -510), (X(76), -502), (X(90), -474), (X(82), -446), (X(56), -438), (X(30), -446)), .75f, satin)
            .Crease(3, 3.4f, 2,
                Curves.Open((X(46), -502), (X(42), -442)), Curves.Open((X(58), -504), (X(58), -440)), Curves.Open((X(70), -500), (X(73), -444)));
        part.Band(.6f, brass, (X(33), -443, 5), (X(56), -437, 5.4f), (X(79), -445, 5)).Lift(22);
        return part.Render();
    }

    static void AddRuff(Part part, bool behind)
    {
        for (var i = -4; i <= 4; i++)
            part.Cushion(Curves.Oval(i * 8, behind ? -501 - i * i * .5f : -489 - i * i * 1.1f, 8, 10.5f, i * -8), .6f, ivory)
                .Lift(24 - MathF.Abs(i));
        if (!behind)
            part.Cushion(Curves.Oval(0, -480, 8, 9), .8f, turquoise).Lift(50);
    }

    // The key that winds up the dancer. It extends past the arm and points down, so that long hair doesn't cover it.
    static Sprite Key(bool behind)
    {
        var part = new Part();
        const float x = 40, y = -394;
        var side = behind ? 1 : -1;
        var (sin, cos) = MathF.SinCos(behind ? -.62f : -.2f);
        (float X, float Y) At(float along, float across) => (side * (x + along * cos - across * sin), y - along * sin - across * cos);
        (float, float, float) Wide(float along, float width) => (At(along, 0).X, At(along, 0).Y, width);

        SKPath Circle(int way, float radius) => Curves.Oval(At(108, way * 36).X, At(108, way * 36).Y, radius, radius);
        part.Cushion(Curves.Oval(At(0, 0).X, At(0, 0).Y, 14, 17), .5f, brass).Lift(20);
        part.Band(.8f, brass, Wide(0, 8), Wide(88, 8)).Lift(36);
        part.Cushion(Circle(-1, 38).Op(Circle(1, 38), SKPathOp.Union)
            .Op(Circle(-1, 15), SKPathOp.Difference).Op(Circle(1, 15), SKPathOp.Difference), .6f, brass).Lift(38);
        part.Cushion(Curves.Oval(At(66, 0).X, At(66, 0).Y, 9, 14, MathF.Atan2(side * -sin, cos) * 57.3f), .8f, brass).Lift(48);
        return part.Render();
    }

    /// <summary>Knee socks with a clock on each knee. One of the clocks is five minutes fast.</summary>
    public static IEnumerable<Slot> Minutes(bool behind) => SocksAndTights.Knitted(-166, ribbed: false, print: static (u, v) =>
        MathF.Abs(MathF.Abs(u) - 27) < 10 && v is > -112 and < -28 && (v + 304) % 13 < 5.5f ? ClothPatterns.ToPrintColor(0xD98F2E) : default,
        rim: (part, side) =>
    {
        SocksAndTights.Cuff(part, side, -166, ivory, 12);
        if (behind)
            return;
        float x = side * 27.5f, y = -136;
        part.Cushion(Curves.Oval(x, y, 24, 24), .4f, brass).Lift(10);
        part.Cushion(Curves.Oval(x, y, 17.5f, 17.5f), .15f, ivory).Lift(24);
        var (sin, cos) = MathF.SinCos(side > 0 ? .6f : 0);
        var hand = FigureMaterial.Felt.In(Ink);
        part.Band(.4f, hand, (x, y, 2.6f), (x + sin * 13, y - cos * 13, 2.2f)).Lift(32);
        part.Band(.4f, hand, (x, y, 2.8f), (x - 9, y, 2.6f)).Lift(32);
    });

    /// <summary>Dancing shoes with golden soles.</summary>
    public static IEnumerable<Slot> Pivot(bool behind) => Footwear.Pair((part, x) =>
    {
        Footwear.Sole(part, x, behind, brass);
        if (behind)
        {
            part.Cushion(Curves.Closed(
                (x(-16), -38), (x(0), -41), (x(16), -38), (x(19), -18), (x(16), -2), (x(0), 1), (x(-16), -2), (x(-19), -18)), .8f, satin).Lift(14);
            return;
        }
        part.Cushion(Curves.Closed(
            (x(-18), -38), (x(-18), -38), (x(-23), -18), (x(-20), -4), (x(-8), 1), (x(9), 1), (x(23), -4),
            (x(24), -18), (x(18), -38), (x(18), -38), (x(12), -23), (x(1), -19), (x(-12), -23)), .8f, satin).Lift(14);
        Trims.AddBow(part, x(1), -13, 15, ivory, tails: false);
    });

    /// <summary>A cuckoo clock. The cuckoo is asleep on its pillow.</summary>
    public static IEnumerable<Slot> Cuckoo(bool behind)
    {
        var part = new Part();
        var low = behind ? 40 : 0;
        var roof = FigureMaterial.Felt.In(0xE75A7E);
        foreach (var (x, y) in new[] { (-190f, 16f), (190f, -22f) })
            AddWeight(part, behind ? -x : x, Y + y);
        part.Cushion(Curves.Mirrored(
            (0, Y - 330), (0, Y - 330), (172, Y - 160), (172, Y - 160), (172, Y - 84 + low * .2f), (172, Y - 84 + low * .2f),
            (90, Y - 92 + low * .8f), (0, Y - 98 + low)), .4f, FigureMaterial.Felt.In(0xFBD7A0)).Lift(40);
        foreach (var side in new[] { 1, -1 })
        {
            // Scalloped boards below the roof
            for (var i = 0; i < 8; i++)
                part.Cushion(Curves.Oval(side * (24 + i * 25), Y - 300 + i * 24.5f, 16, 16), .5f, brass).Lift(90);
            var slope = part.Band(.5f, roof, (side * 214, Y - 136, 25), (side * 2, Y - 344, 25)).Lift(110);
            for (var i = 0; i < 7; i++)
            {
                float x = i * 31, y = Y + i * 30.4f;
                slope.Crease(3, 4, 1.8f, Curves.Open((side * (x + 12), y - 374), (side * (x + 34), y - 338), (side * (x - 4), y - 312)));
            }
        }
        part.Cushion(Curves.Oval(0, Y - 366, 15, 15), .9f, brass).Lift(120);
        if (behind)
        {
            part.Cushion(Cog(-34, Y - 176, 58, 10), .3f, brass).Lift(110);
            part.Cushion(Curves.Oval(-34, Y - 176, 17, 17), .6f, roof).Lift(126);
            part.Cushion(Cog(56, Y - 130, 36, 7), .3f, turquoise).Lift(120);
            part.Cushion(Curves.Oval(56, Y - 130, 11, 11), .6f, ivory).Lift(134);
        }
        else
            AddSleepingCuckoo(part);
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);
    }

    // Adds a weight in the shape of a fir cone, which hangs from the roof.
    static void AddWeight(Part part, float x, float y)
    {
        part.Band(.8f, brass, (x, Y - 130, 3.4f), (x, y - 20, 3.4f)).Lift(60);
        var cone = part.Cushion(Curves.Closed(
            (x, y - 30), (x + 17, y - 20), (x + 15, y + 8), (x, y + 32), (x - 15, y + 8), (x - 17, y - 20)), .8f, brass).Lift(64);
        for (var scale = y - 39; scale <= y + 39; scale += 13)
            foreach (var way in new[] { -8, 8 })
                cone.Crease(2.4f, 3, 1.4f, Curves.Open((x - 20, scale - way), (x + 20, scale + way)));
    }

    // Adds the door, and in front of it the cuckoo, with its head on a pillow.
    static void AddSleepingCuckoo(Part part)
    {
        const float y = Y - 162;
        var ink = FigureMaterial.Felt.In(Ink);
        part.Cushion(Curves.Mirrored((0, y - 106), (62, y - 42), (62, y + 34), (62, y + 34)), .1f, ink).Lift(78);
        part.Cushion(Tilted(Curves.Mirrored(
                (0, -36), (78, -44), (96, -40), (100, -22), (90, 10), (100, 46), (96, 62), (78, 66), (0, 60))), .8f, FigureMaterial.Felt.In(0xFFFDF8))
            .Lift(92).Crease(5, 7, 4, [.. new[] { -1, 1 }.SelectMany(static side => new[]
            {
                Tilted(Curves.Open((side * 88, -32), (side * 60, -14))), Tilted(Curves.Open((side * 88, 54), (side * 58, 36))),
            })]);
        foreach (var (x, turn) in new[] { (-13f, -26f), (2f, 2f), (17f, 28f) })
            part.Cushion(Tilted(Curves.Oval(x, -38, 8, 20, turn)), .7f, turquoise).Lift(140);
        part.Cushion(Tilted(Curves.Oval(0, 10, 52, 45)), .7f, turquoise).Lift(146);
        foreach (var side in new[] { -1, 1 })
        {
            part.Cushion(Tilted(Curves.Oval(side * 36, 22, 10, 7)), .2f, FigureMaterial.Felt.In(0xFF9FB0)).Drape(1);
            float x = side * 23, slope = side * -3.6f;
            part.Band(.4f, ink,
                (x - 11, y + 4 + slope, 2.4f), (x - 6, y + 11 + slope, 2.8f), (x + 6, y + 9 + slope, 2.8f), (x + 11, y + 1 + slope, 2.4f)).Lift(186);
        }
        part.Cushion(Tilted(Curves.Mirrored((0, 13), (11, 17), (0, 36), (0, 36))), .8f, brass).Lift(186);

        static SKPath Tilted(SKPath path)
        {
            path.Transform(SKMatrix.CreateRotationDegrees(-9).PostConcat(SKMatrix.CreateTranslation(0, y)));
            return path;
        }
    }

    static SKPath Cog(float x, float y, float radius, int teeth)
    {
        var points = new List<(float, float)>();
        for (var i = 0; i < teeth * 4; i++)
        {
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.PI / teeth / 2);
            var far = i % 4 < 2 ? radius : radius * .76f;
            points.AddRange([(x + sin * far, y + cos * far), (x + sin * far, y + cos * far)]);
        }
        return Curves.Closed([.. points]);
    }
}
