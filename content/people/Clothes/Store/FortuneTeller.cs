using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>A fortune teller's outfit, sold in the style store.</summary>
static class FortuneTeller
{
    const float Y = FigureModel.EyeLine;

    static readonly FigureMaterial
        gold = FigureMaterial.Shiny.In(0xF3C65B), cream = FigureMaterial.Cloth.In(0xFFF3E0),
        teal = FigureMaterial.Cloth.In(0x3FA39A);

    /// <summary>A dress with several layers of skirts, a shawl and coins.</summary>
    public static IEnumerable<Slot> Shawls(bool behind)
    {
        var skirt = new Part();
        for (var tier = 2; tier >= 0; tier--)
        {
            var cut = new Skirt
            {
                Folds = 12 + tier * 2,
                FoldDepth = 22,
                HemY = -96,
                Width = 130,
                FlareExponent = .78f,
                FoldSeed = 1 + tier * 1.3f,
                Drop = 15,
            };
            var length = cut.HemY - cut.Top;
            float from = tier == 0 ? 0 : (tier - .2f) / 3, to = (tier + 1f) / 3;
            var cloth = cut.Strip(skirt, tier == 1 ? teal : FigureMaterial.Cloth, from, to, (2 - tier) * 9);
            cloth.PrintPattern(ClothPatterns.Over(
                ClothPatterns.Within(length * (to - .035f), length * (to - .015f), ClothPatterns.Stripes(0xF6CB62, 99, 1)),
                tier == 1 ? ClothPatterns.Dots(0xF9DC8C, 21, 3) : Costumes.Stars(30, 6, 0xF9DC8C)), cut.GetPointOnCloth);
        }
        // The shawl is knotted at one side and has coins along its edge.
        var shawl = new Skirt { Folds = 6, FoldDepth = 10, HemY = -322, Width = 78, FlareExponent = .8f, FoldSeed = 2, Drop = 22 };
        shawl.Strip(skirt, FigureMaterial.Felt.In(0xF08C7A), 0, 1, 44)
            .PrintPattern(ClothPatterns.Flowers(0xFFE9B0, 0xF9CB62, 19, 5), shawl.GetPointOnCloth);
        for (var i = -6; i <= 6; i++)
        {
            var angle = i * .235f;
            skirt.Cushion(Curves.Oval(MathF.Sin(angle) * 77, -322 + MathF.Cos(angle) * 23 + 5, 5.6f, 6.2f), .6f, gold).Lift(96);
        }
        yield return new(Layer.Skirt, Bone.Skirt, skirt.Render(), lift: 13);

        var bodice = new Part();
        bodice.Cushion(Curves.Mirrored(
            (0, behind ? -486 : -474), (30, -480), (50, -492), (60, -478), (58, -452), (50, -420), (46, -404), (0, -398)), .7f, cream);
        bodice.Cushion(behind
                ? Curves.Mirrored((0, -468), (38, -470), (50, -452), (49, -430), (47, -402), (24, -395), (0, -393))
                : Curves.Mirrored((0, -446), (0, -446), (24, -462), (40, -470), (50, -450), (49, -430), (47, -402), (24, -394), (0, -386), (0, -386)),
                .7f, FigureMaterial.Felt).Lift(14)
            .Stitch(Curves.Open((-44, -460), (-24, -455), (0, -439), (24, -455), (44, -460)), 0xF6CB62, 5, .01f, 2);
        for (var i = 0; i < 3; i++)
            foreach (var side in new[] { -1, 1 })
                bodice.Band(.7f, gold, (side * 9, -430 + i * 11, 1.7f), (side * -9, -421 + i * 11, 1.7f)).Lift(54 + i);
        yield return new(Layer.Bodice, Bone.Chest, bodice.Render(), lift: 3);
        foreach (var slot in Tailor.Sleeves(SleeveLength.Long, cream, wide: 1.16f, cuff: gold with { Gloss = .25f }))
            yield return slot;
        var chain = new Part();
        if (behind)
            chain.Band(.7f, gold, (-26, -507, 2.4f), (0, -502, 2.4f), (26, -507, 2.4f)).Lift(20);
        else
        {
            for (var i = -6; i <= 6; i++)
                chain.Cushion(Curves.Oval(i * 5, -474 - i * i * .9f, i % 2 == 0 ? 4.4f : 3, i % 2 == 0 ? 4.4f : 3),
                    .7f, i % 2 == 0 ? gold : FigureMaterial.Shiny.In(0x57BDB2)).Lift(20);
            chain.Cushion(Hats.Moon(0, -458, 13), .6f, gold).Lift(30);
        }
        yield return new(Layer.Collar, Bone.Chest, chain.Render(), lift: 3);
    }

    /// <summary>A silk turban with a gemstone.</summary>
    public static IEnumerable<Slot> Turban(bool behind)
    {
        var part = new Part();
        var (silk, deep) = (
            FigureMaterial.Cloth.In(0x9A78CE) with { Gloss = .12f, GlossPower = 12 },
            FigureMaterial.Cloth.In(0x7F60B8) with { Gloss = .12f, GlossPower = 12 });
        float low = behind ? 40 : 0;
        if (!behind)
        {
            // A peacock feather
            var feather = part.Cushion(Curves.Closed(
                (0, Y - 190), (-20, Y - 262), (-24, Y - 312), (4, Y - 368), (4, Y - 368),
                (42, Y - 336), (42, Y - 286), (18, Y - 236)), .4f, FigureMaterial.Felt.In(0x57BDB2)).Lift(60);
            feather.Crease(2.2f, 2.6f, 1.4f, Curves.Open((2, Y - 190), (8, Y - 296)));
            for (var i = 0; i < 4; i++)
                feather.Crease(1.8f, 2, 1.2f,
                    Curves.Open((4 + i, Y - 236 - i * 20), (-20, Y - 264 - i * 22)),
                    Curves.Open((4 + i, Y - 236 - i * 20), (32 + i * 3, Y - 262 - i * 22)));
            foreach (var (size, color) in new[] { (1f, 0xF3C65Bu), (.68f, 0x5F7FD0u), (.34f, 0x4A3A6Cu) })
                part.Cushion(Curves.Oval(9, Y - 318 + (1 - size) * 5, 20 * size, 26 * size, 8), .3f, FigureMaterial.Felt.In(color)).Drape(1);
        }
        Hats.Dome(part, deep, low, 4);
        // The turban's folds cross in the middle. The outer ones are drawn first.
        foreach (var side in new[] { -1, 1 })
            for (var i = 0; i < 4; i++)
            {
                float rise = i * 31;
                part.Band(.45f, silk,
                        (side * (166 - i * 9), Y - 88 - rise + low * .3f, 17), (side * 96, Y - 112 - rise * 1.1f + low * .7f, 21),
                        (side * 8, Y - 112 - rise * 1.02f + low, 17), (side * -22, Y - 118 - rise + low, 9)).Lift(104 - i * 9 + (side > 0 ? 3 : 0))
                    .Crease(2, 2.4f, 1.6f, Curves.Open(
                        (side * 150, Y - 92 - rise + low * .3f), (side * 92, Y - 114 - rise * 1.1f + low * .7f), (side * 10, Y - 112 - rise + low)));
            }
        if (!behind)
        {
            part.Cushion(Curves.Oval(0, Y - 166, 25, 30), .5f, gold).Lift(150);
            part.Cushion(Curves.Oval(0, Y - 166, 17, 22), .7f, FigureMaterial.Shiny.In(0xEE6F8E)).Lift(166);
            for (var i = -3; i <= 3; i++)
                part.Cushion(Curves.Oval(i * 17, Y - 122 + i * i * -1.2f, 5.6f, 6.6f), .8f, gold).Lift(150);
        }
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 9);
    }

    /// <summary>Make-up with a moon and stars under the eyes.</summary>
    public static IEnumerable<Slot> Moonlight(bool behind)
    {
        if (behind)
            yield break;
        var part = new Part();
        var moon = Hats.Moon(0, 0, 19);
        moon.Transform(SKMatrix.CreateRotationDegrees(28).PostConcat(SKMatrix.CreateTranslation(-88, Y + 62)));
        part.Cushion(moon, .6f, gold);
        foreach (var (x, y, size) in new[] { (74f, 66f, 9f), (94f, 57f, 13f), (112f, 42f, 8f) })
            part.Cushion(Trims.Star(x, Y + y, size, x), .5f, gold);
        foreach (var (x, y) in new[] { (-64f, 66f), (-110f, 46f), (82f, 80f) })
            part.Cushion(Curves.Oval(x, Y + y, 3.6f, 3.6f), .8f, FigureMaterial.Shiny.In(0x57BDB2));
        yield return GlassesAndStickers.Sticker(part);
    }

    /// <summary>Slippers with curled tips and bells.</summary>
    public static IEnumerable<Slot> CurledSlippers(bool behind) => Footwear.Pair((part, x) =>
    {
        var satin = FigureMaterial.Cloth with { Gloss = .3f, GlossPower = 16 };
        if (behind)
        {
            part.Cushion(Curves.Closed(
                (x(-17), -38), (x(0), -41), (x(17), -38), (x(21), -18), (x(18), 1), (x(0), 4), (x(-18), 1), (x(-21), -18)), .8f, satin).Lift(6);
            part.Band(.6f, gold, (x(-17), -37, 3), (x(0), -40, 3), (x(17), -37, 3)).Lift(26);
            return;
        }
        part.Cushion(Curves.Closed(
            (x(-18), -36), (x(-18), -36), (x(-22), -16), (x(-20), -1), (x(-8), 4), (x(10), 5), (x(28), 3), (x(42), -7), (x(46), -21),
            (x(38), -35), (x(38), -35), (x(37), -21), (x(32), -14), (x(25), -17), (x(18), -36), (x(18), -36),
            (x(11), -21), (x(1), -17), (x(-11), -21)), .8f, satin).Lift(6);
        part.Band(.6f, gold, (x(-18), -34, 2.8f), (x(-11), -20, 2.8f), (x(1), -16, 2.8f), (x(11), -20, 2.8f), (x(18), -34, 2.8f)).Lift(26);
        part.Cushion(Curves.Oval(x(38), -36, 5.4f, 5.4f), .9f, gold).Lift(30);
    });
}
