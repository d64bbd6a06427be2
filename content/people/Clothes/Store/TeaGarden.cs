using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>An outfit for a tea ceremony, sold in the style store.</summary>
static class TeaGarden
{
    const float Y = FigureModel.EyeLine;

    static readonly FigureMaterial
        cream = FigureMaterial.Cloth.In(0xFFF8EA), red = FigureMaterial.Cloth.In(0xE4646A),
        gold = FigureMaterial.Shiny.In(0xF3C65B);

    /// <summary>A silk robe with falling blossoms and a sash.</summary>
    public static IEnumerable<Slot> Robe(bool behind)
    {
        var cut = new Skirt { Folds = 5, FoldDepth = 10, HemY = -100, Width = 96, FlareExponent = .86f, FoldSeed = behind ? 1 : 2.2f, Drop = 12 };
        var length = cut.HemY - cut.Top;
        var blossoms = ClothPatterns.Over(Waves(length * .86f, length), FallingBlossoms(length));
        var skirt = new Part();
        (cut with { HemY = -91 }).Strip(skirt, cream, .7f, 1);
        var cloth = cut.Strip(skirt, FigureMaterial.Cloth, 0, 1, 5).PrintPattern(blossoms, cut.GetPointOnCloth);
        if (!behind)
        {
            // The wearer's left side overlaps the right one.
            cloth.Crease(9, 9, 3, Curves.Open((-3, -400), (-23, -280), (-43, -170), (-55, -94)));
            skirt.Band(.3f, cream, (6, -400, 5), (-14, -280, 5), (-34, -170, 5), (-46, -94, 5)).Drape(2);
        }
        yield return new(Layer.Skirt, Bone.Skirt, skirt.Render(), lift: 12);

        var body = new Part();
        body.Cushion(Curves.Mirrored(
            (0, behind ? -502 : -474), (17, behind ? -504 : -494), (26, -509), (26, -509),
            (48, -503), (63, -488), (61, -452), (54, -420), (49, -386), (0, -380)), .8f, FigureMaterial.Cloth).AddFolds();
        if (!behind)
        {
            body.Band(.35f, cream, (-26, -510, 9), (-16, -478, 9), (12, -444, 9)).Lift(36);
            body.Band(.35f, red, (-24, -510, 5), (-12, -478, 5), (14, -448, 5)).Lift(41);
            body.Band(.35f, cream, (26, -510, 9), (16, -478, 9), (-16, -440, 9)).Lift(46);
            body.Band(.35f, red, (24, -510, 4.4f), (12, -480, 4.4f), (-18, -446, 4.4f)).Lift(50);
        }
        // The sash around the waist, and the cord on it
        body.Cushion(Curves.Mirrored((0, -434), (53, -438), (55, -410), (51, -380), (0, -374)), .3f, cream).Lift(52)
            .PrintPattern(ClothPatterns.Flowers(0xF6B8A8, 0xF3C65B, 21, 6.4f));
        foreach (var y in new[] { -433f, -379 })
            body.Band(.4f, red, (-52, y - 4, 3), (0, y, 3.2f), (52, y - 4, 3)).Lift(68);
        if (behind)
        {
            // At the back, the sash is tied in a bow that looks like a butterfly.
            foreach (var side in new[] { -1, 1 })
            {
                body.Cushion(Curves.Closed(
                    (side * 2, -402), (side * 6, -380), (side * 32, -330), (side * 32, -330),
                    (side * 54, -340), (side * 54, -340), (side * 30, -400)), .3f, red).Lift(70);
                body.Cushion(Curves.Closed(
                        (side * 2, -424), (side * 34, -456), (side * 66, -448), (side * 70, -414),
                        (side * 62, -382), (side * 30, -386), (side * 2, -398)), .5f, red).Lift(82)
                    .Crease(4, 5, 3,
                        Curves.Open((side * 8, -412), (side * 36, -422), (side * 56, -424)), Curves.Open((side * 8, -406), (side * 36, -402)))
                    .PrintPattern(ClothPatterns.Dots(0xFFE3C8, 17, 2.6f));
            }
            body.Cushion(Curves.Closed((-13, -428), (13, -428), (12, -396), (-12, -396)), .6f, cream).Lift(112);
        }
        else
        {
            body.Band(.7f, gold, (-53, -410, 3.2f), (0, -405, 3.4f), (53, -410, 3.2f)).Lift(72);
            Trims.AddBlossom(body, 0, -405, 13, 0xFFFBF4, 0xF3C65B, 84);
        }
        yield return new(Layer.Bodice, Bone.Chest, body.Render(), lift: 3);
        foreach (var side in new[] { -1, 1 })
        {
            float X(float x) => side * (52 + x);
            var print = ClothPatterns.Flowers(0xFFFBF4, 0xF9CB62, 30, 8);
            var upper = new Part();
            upper.Band(.9f, FigureMaterial.Cloth, (X(-5), -484, 23), (X(2), -445, 24), (X(0), -402, 24)).PrintPattern(print);
            yield return new(Layer.Sleeve, side < 0 ? Bone.ArmL : Bone.ArmR, upper.Render(), lift: 4);
            // The robe's wide sleeves
            var lower = new Part { FadeStartY = -426, FadeEndY = -404 };
            lower.Cushion(Curves.Closed(
                (X(-16), -326), (X(-16), -326), (X(26), -322), (X(26), -322), (X(25), -334), (X(0), -342), (X(-16), -336)), .2f, red);
            lower.Cushion(Curves.Closed(
                    (X(-23), -402), (X(-16), -419), (X(0), -426), (X(16), -419), (X(24), -402), (X(27), -364), (X(29), -332),
                    (X(29), -332), (X(8), -328),
                    (X(-19), -334), (X(-19), -334), (X(-22), -366)), .6f, FigureMaterial.Cloth).Lift(6).PrintPattern(print)
                .Crease(5, 4, 4, Curves.Open((X(4), -396), (X(14), -340)))
                .Stitch(Curves.Open((X(-18), -339), (X(8), -334), (X(28), -338)), 0xFFF3D8, 30, .01f, 4);
            yield return new(Layer.Cuff, side < 0 ? Bone.ForearmL : Bone.ForearmR, lower.Render(), lift: 0);
        }
        if (!behind)
            yield break;
        var collar = new Part();
        collar.Band(.4f, cream, (-28, -510, 8), (0, -500, 9), (28, -510, 8)).Lift(20);
        collar.Band(.4f, red, (-26, -514, 4), (0, -506, 4.4f), (26, -514, 4)).Lift(26);
        yield return new(Layer.Collar, Bone.Chest, collar.Render(), lift: 3);
    }

    // A pattern of blossoms. Their number increases towards the hem.
    static Pattern FallingBlossoms(float length) => (u, v) =>
    {
        float row = MathF.Floor(v / 30), x = u + row % 2 * 21 + row * 7, column = MathF.Floor(x / 42);
        var share = (row + .5f) * 30 / length;
        return share < .22f || (column * 7 + row * 3) % 3 == 0 && share < .6f
            ? default
            : ClothPatterns.Flower(x - (column + .5f) * 42, v - (row + .5f) * 30, 7 + 6 * share, column * 2.3f + row,
                (int)(column + row) % 2 == 0 ? 0xFFFBF4u : 0xFBC4C4, 0xF3C65B);
    };

    // A pattern of overlapping circles, which look like waves
    static Pattern Waves(float from, float to) => (u, v) =>
    {
        if (v < from || v > to + 20)
            return default;
        for (var row = MathF.Floor((v - from) / 9) + 1; row >= 0; row--)
        {
            float x = u + row % 2 * 14, dx = x - (MathF.Floor(x / 28) + .5f) * 28, dy = v - from - row * 9 - 14, r = MathF.Sqrt(dx * dx + dy * dy);
            if (r < 14)
                return r is > 11.4f or > 6 and < 8 ? ClothPatterns.ToPrintColor(0xFFFBF4) : ClothPatterns.ToPrintColor(0x6FB5C4);
        }
        return default;
    };

    /// <summary>A hair ornament with a camellia, a fan and strings of beads.</summary>
    public static IEnumerable<Slot> Camellia(bool behind)
    {
        var part = new Part();
        var way = behind ? -1 : 1;
        float X(float x) => way * x;
        // The folds of the fan
        for (var i = 0; i < 9; i++)
        {
            var turn = (-66 + i * 15.5f) * MathF.PI / 180;
            (float, float) At(float far, float by) => (X(70 + MathF.Sin(turn + by) * far), Y - 168 - MathF.Cos(turn + by) * far);
            part.Cushion(Curves.Closed(
                    At(18, -.1f), At(18, -.1f), At(106, -.145f), At(106, -.145f), At(111, 0),
                    At(106, .145f), At(106, .145f), At(18, .1f), At(18, .1f)), .5f, FigureMaterial.Cloth.In(i % 2 == 0 ? 0xFFF3DCu : 0xF9DDB8))
                .Lift(96 + i % 2 * 3);
            part.Band(.5f, red, (At(94, -.14f).Item1, At(94, -.14f).Item2, 5), (At(96, .14f).Item1, At(96, .14f).Item2, 5)).Lift(108 + i % 2 * 3);
        }
        foreach (var (x, count) in new[] { (112f, 5), (132f, 4) })
        {
            part.Band(.8f, gold, (X(x - 12), Y - 140, 1.8f), (X(x), Y - 116, 1.8f), (X(x + 2), Y - 100 + count * 17, 1.8f)).Lift(112);
            for (var i = 0; i < count; i++)
                part.Cushion(Curves.Oval(X(x + 1), Y - 102 + i * 17, 7, 7), .9f,
                        i % 2 == 0 ? FigureMaterial.Shiny.In(0xE4646A) : FigureMaterial.Shiny.In(0xFFF6E8))
                    .Lift(118);
        }
        foreach (var turn in new[] { 200f, 330, 80 })
            part.Cushion(Curves.Oval(X(76 + MathF.Cos(turn * .01745f) * 46), Y - 154 + MathF.Sin(turn * .01745f) * 38, 25, 13, way * turn),
                .5f, FigureMaterial.Felt.In(0x5FA872)).Lift(120);
        // The camellia has two rings of round petals.
        foreach (var (far, size, lift, color) in new[] { (29f, 23f, 132f, 0xE4646Au), (15f, 18f, 142f, 0xEE7C80u) })
            for (var i = 0; i < 6; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 1.0472f + far);
                part.Cushion(Curves.Oval(X(76 + cos * far), Y - 156 + sin * far * .94f, size, size * .92f), .5f, FigureMaterial.Felt.In(color))
                    .Lift(lift + i % 2 * 3);
            }
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            part.Cushion(Curves.Oval(X(76 + cos * i * 1.3f), Y - 156 + sin * i * 1.3f, 4, 4), .9f, FigureMaterial.Felt.In(0xF9CB62)).Lift(164);
        }
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 7);
    }

    /// <summary>Knee socks that look like carp.</summary>
    public static IEnumerable<Slot> Carp(bool behind) => SocksAndTights.Knitted(-132, ribbed: false, print: static (u, v) =>
    {
        var x = u - MathF.Sign(u) * 27.5f;
        // The eyes of the fish are on the toes.
        var eye = new Vector2(MathF.Abs(x) - 10, v + 14).Length();
        if (eye < 5)
            return ClothPatterns.ToPrintColor(eye < 3.2f ? 0x4A2C2Au : 0xFFFFFF);
        var isOrange = MathF.Sin(x * .16f + v * .06f + MathF.Sign(u)) + MathF.Sin(v * .105f - x * .05f + MathF.Sign(u) * 2) > .62f;
        float row = MathF.Floor(v / 8), px = x + row % 2 * 5,
            dx = px - (MathF.Floor(px / 10) + .5f) * 10, dy = v - row * 8, r = MathF.Sqrt(dx * dx + dy * dy);
        if (r is > 4.6f and < 6.2f)
            return ClothPatterns.ToPrintColor(isOrange ? 0xD9602Eu : 0xF2B48Eu);
        return isOrange ? ClothPatterns.ToPrintColor(0xF79A62) : default;
    }, rim: (part, side) =>
    {
        // The socks look like fish. The tail fin is at the upper edge.
        var x = side * 27.5f;
        part.Cushion(Curves.Closed(
                (x, -138), (x - 12, -152), (x - 25, -157), (x - 25, -157), (x - 22, -136), (x - 17, -122), (x, -118),
                (x + 17, -122), (x + 22, -136), (x + 25, -157), (x + 25, -157), (x + 12, -152)), .5f, FigureMaterial.Felt.In(0xF58A55)).Lift(8)
            .Crease(1.8f, 2, 1.2f, [.. new[] { -3, -2, -1, 1, 2, 3 }.Select(by => Curves.Open((x + by * 3, -122), (x + by * 6.4f, -150)))]);
    });

    public static IEnumerable<Slot> WoodenSandals(bool behind) => Footwear.Pair((part, x) =>
    {
        var wood = FigureMaterial.Leather.In(0xD9A06C) with { Gloss = .16f };
        part.Cushion(behind
            ? Curves.Closed((x(-19), -9), (x(0), -12), (x(19), -9), (x(20), 0), (x(0), 2), (x(-20), 0))
            : Curves.Closed((x(-22), -9), (x(-21), 2), (x(-9), 7), (x(9), 7), (x(21), 2), (x(22), -9), (x(9), 1), (x(-9), 1)), .4f, wood);
        if (behind)
            return;
        foreach (var way in new[] { -1, 1 })
            part.Band(.6f, hide, (x(1), -9, 2.6f), (x(way * 8 + 1), -21, 3.6f), (x(way * 12 + 1), -28, 3.8f)).Lift(26);
    });

    static readonly FigureMaterial hide = Tailor.Hide;
}
