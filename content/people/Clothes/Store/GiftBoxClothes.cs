using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>Funny clothes that players can only get from the gift box.</summary>
static class GiftBoxClothes
{
    const float Y = FigureModel.EyeLine;

    static readonly FigureMaterial gold = FigureMaterial.Shiny.In(0xF3C65B), red = FigureMaterial.Cloth.In(0xE4575C);

    /// <summary>Two knitted socks with different patterns.</summary>
    public static IEnumerable<Slot> MismatchedSocks(bool behind)
    {
        var left = SocksAndTights.Knitted(-156, ribbed: false, print: ClothPatterns.Stripes(0xEE6B70, 22, .5f), rim: static (part, side) =>
        {
            SocksAndTights.Cuff(part, side, -156, FigureMaterial.Felt.In(0x6FB5C4), 17);
            foreach (var x in new[] { -6f, 6 })
            {
                part.Band(.8f, FigureMaterial.Felt.In(0xF9CB62), (side * 27.5f, -140, 1.8f), (side * 27.5f + x, -122, 1.8f)).Lift(34);
                part.Cushion(Curves.Oval(side * 27.5f + x, -116, 7, 7), .9f, FigureMaterial.Felt.In(0xF9CB62)).Lift(38);
            }
        });
        var right = SocksAndTights.Knitted(-92, ribbed: false,
            print: ClothPatterns.Over(
                static (u, v) => v > -20 ? ClothPatterns.ToPrintColor(0x8E7CD0) : default, ClothPatterns.Dots(0x6DB38A, 15, 4.4f)),
            rim: static (part, side) => SocksAndTights.Cuff(part, side, -92, FigureMaterial.Felt.In(0xF59A5B), 20, 3));
        return
        [
            .. left.Where(static slot => slot.Bone is Bone.ShinL or Bone.FootL),
            .. right.Where(static slot => slot.Bone is Bone.ShinR or Bone.FootR),
        ];
    }

    public static IEnumerable<Slot> PaperCrown(bool behind)
    {
        var part = new Part();
        float Rim(float x) => behind ? Y - 74 - x * x * .0012f : Y - 112 + x * x * .0016f;
        var points = new List<(float, float)>();
        for (var i = -3; i <= 3; i++)
        {
            float x = i * 47;
            points.AddRange([(x, Rim(x) - 118 + i * i * 3), (x, Rim(x) - 118 + i * i * 3)]);
            if (i < 3)
                points.AddRange([(x + 23.5f, Rim(x + 23.5f) - 62), (x + 23.5f, Rim(x + 23.5f) - 62)]);
        }
        for (var i = 6; i >= -6; i--)
            points.AddRange(Math.Abs(i) == 6 ? [(i * 26, Rim(i * 26)), (i * 26, Rim(i * 26))] : [(i * 26, Rim(i * 26))]);
        part.Cushion(Curves.Closed([.. points]), .12f, FigureMaterial.Felt.In(0xFBD25E) with { Fuzz = .04f }).Lift(112)
            .Paint(canvas =>
            {
                // Crayon drawings on the paper crown
                using var pen = new SKPaint
                {
                    IsAntialias = true,
                    Style = SKPaintStyle.Stroke,
                    StrokeWidth = 5,
                    StrokeCap = SKStrokeCap.Round,
                    Color = new(0xFFEE6B70),
                };
                for (var i = -9; i < 9; i++)
                    canvas.DrawPath(Curves.Open(
                        (i * 17, Rim(i * 17) - 12), (i * 17 + 8.5f, Rim(i * 17 + 8.5f) - 22), (i * 17 + 17, Rim(i * 17 + 17) - 12)), pen);
                uint[] colors = [0xFF6FB5C4, 0xFFEE6B70, 0xFF6DB38A];
                for (var i = -3; i <= 3; i++)
                {
                    if (behind && i == 0)
                        continue;
                    using var fill = new SKPaint { IsAntialias = true, Color = new(colors[(i + 3) % 3]) };
                    canvas.DrawPath(
                        i == 0 ? Trims.Heart(0, Rim(0) - 56, 17)
                        : i % 2 == 0 ? Trims.Star(i * 47, Rim(i * 47) - 54, 14, i * 9)
                        : Curves.Oval(i * 47, Rim(i * 47) - 54, 10, 9), fill);
                }
            });
        if (behind)
            part.Cushion(Curves.Closed(
                (-14, Y - 128), (-14, Y - 128), (20, Y - 134), (20, Y - 134),
                (22, Y - 104), (22, Y - 104), (-12, Y - 98), (-12, Y - 98)), .1f, FigureMaterial.Shiny.In(0xE6F0F4)).Lift(124);
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 8);
    }

    /// <summary>Slippers that look like ducklings.</summary>
    public static IEnumerable<Slot> Ducklings(bool behind) => Footwear.Pair((part, x) =>
    {
        var (fluff, beak) = (FigureMaterial.Felt with { Fuzz = .22f }, FigureMaterial.Felt.In(0xF59A5B));
        if (behind)
        {
            part.Cushion(Curves.Closed(
                (x(-21), -36), (x(0), -39), (x(21), -36), (x(26), -16), (x(22), 1), (x(0), 4), (x(-22), 1), (x(-26), -16)), .8f, fluff).Lift(5);
            part.Cushion(Curves.Closed((x(-9), -20), (x(0), -38), (x(0), -38), (x(9), -20), (x(0), -12)), .6f, fluff).Lift(32);
            return;
        }
        part.Cushion(Curves.Closed(
            (x(-20), -38), (x(0), -35), (x(20), -38), (x(29), -18), (x(28), 0),
            (x(10), 6), (x(-10), 6), (x(-27), 0), (x(-27), -18)), .85f, fluff).Lift(5);
        foreach (var by in new[] { -4f, 1, 6 })
            part.Band(.8f, fluff, (x(1), -34, 2.6f), (x(by), -46, 2)).Lift(30);
        part.Cushion(Curves.Closed(
                (x(-13), -10), (x(-8), -16), (x(1), -18), (x(10), -16), (x(15), -10), (x(10), -2), (x(1), 0), (x(-8), -2)), .7f, beak).Lift(34)
            .Crease(1.6f, 1.8f, 1, Curves.Open((x(-11), -8), (x(1), -6), (x(13), -8)));
        foreach (var eye in new[] { -12f, 14 })
        {
            part.Cushion(Curves.Oval(x(eye), -24, 3.6f, 4.4f), .6f, FigureMaterial.Shiny.In(0x4A2C2A)).Lift(34);
            part.Cushion(Curves.Oval(x(eye * 1.45f), -14, 4, 2.6f), .3f, FigureMaterial.Felt.In(0xF9A38E)).Lift(30);
        }
    });

    /// <summary>A superhero costume.</summary>
    public static IEnumerable<Slot> Hero(bool behind)
    {
        var part = new Part();
        part.Cushion(Tailor.GetTuckedTopOutline(behind), .8f, FigureMaterial.Cloth).AddFolds();
        if (!behind)
        {
            part.Cushion(Curves.Mirrored(
                (0, -414), (0, -414), (17, -428), (28, -452), (22, -464), (0, -467)), .3f, FigureMaterial.Felt.In(0xF9CB62)).Drape(2);
            part.Cushion(Trims.Star(0, -446, 15), .4f, FigureMaterial.Felt.In(0xE4575C)).Drape(2);
        }
        yield return new(Layer.Torso, Bone.Chest, part.Render(), lift: 2) { Name = "shirt" };
        foreach (var slot in Tailor.Sleeves(SleeveLength.Long, FigureMaterial.Cloth, cuff: FigureMaterial.Cloth.In(0xF9CB62)))
            yield return slot;
        var cape = new Part();
        var cut = new Skirt
        {
            Top = -512,
            HemY = -206,
            Waist = 40,
            Width = behind ? 108 : 122,
            FlareExponent = .72f,
            Folds = 8,
            FoldDepth = behind ? 22 : 14,
            Drop = 12,
            FoldSeed = 1.1f,
        };
        cut.Strip(cape, red, 0, 1, 0).PrintPattern(ClothPatterns.Within(286, 292, ClothPatterns.Stripes(0xF9CB62, 99, 1)), cut.GetPointOnCloth);
        if (!behind)
        {
            yield return new(Layer.Inside, Bone.Chest, cape.Render(), lift: 0);
            var knot = new Part();
            foreach (var side in new[] { -1, 1 })
                knot.Band(.6f, red, (side * 3, -482, 6), (side * 20, -494, 8), (side * 42, -506, 10)).Lift(20);
            knot.Cushion(Curves.Oval(0, -480, 10, 10), .7f, gold).Lift(34);
            yield return new(Layer.Collar, Bone.Chest, knot.Render(), lift: 4);
            yield break;
        }
        cape.Cushion(Trims.Star(0, -384, 42), .3f, FigureMaterial.Felt.In(0xF9CB62)).Drape(2);
        cape.Band(.6f, red, (-40, -507, 8), (0, -502, 9), (40, -507, 8)).Lift(50);
        yield return new(Layer.Collar, Bone.Chest, cape.Render(), lift: 8);
    }

    /// <summary>Glasses with a false nose and moustache.</summary>
    public static IEnumerable<Slot> Disguise(bool behind) => GlassesAndStickers.Frame(behind,
        Curves.Oval(0, 0, 42, 40), 8.5f, FigureMaterial.Shiny.In(0x4A3A44) with { Gloss = .4f }, 0x10FFFFFF, 0x20FFFFFF, more: static part =>
    {
        var hair = FigureMaterial.Felt.In(0x5A3F3A);
        foreach (var side in new[] { -1, 1 })
        {
            part.Band(.7f, hair, (side * 26, Y - 44, 8), (side * 62, Y - 58, 11), (side * 104, Y - 42, 6)).Lift(18)
                .Crease(2, 2.4f, 1.2f,
                    [.. Enumerable.Range(0, 6).Select(i => Curves.Open((side * (34 + i * 11), Y - 42), (side * (40 + i * 11), Y - 64)))]);
            part.Cushion(Curves.Closed(
                    (0, Y + 56), (side * 18, Y + 50), (side * 42, Y + 56), (side * 58, Y + 66),
                    (side * 52, Y + 78), (side * 26, Y + 78), (0, Y + 70)), .6f, hair).Lift(10)
                .Crease(2, 2.4f, 1.2f,
                    [.. Enumerable.Range(0, 5).Select(i => Curves.Open((side * (6 + i * 9), Y + 54), (side * (10 + i * 10), Y + 78)))]);
        }
        part.Cushion(Curves.Mirrored((0, Y + 2), (10, Y + 8), (16, Y + 30), (25, Y + 44), (20, Y + 58), (0, Y + 61)),
            .9f, FigureMaterial.Leather.In(0xF6A88E) with { Gloss = .2f }).Lift(16);
    });

    /// <summary>Milk on the upper lip, which looks like a moustache.</summary>
    public static IEnumerable<Slot> Milk(bool behind)
    {
        if (behind)
            yield break;
        var part = new Part();
        foreach (var side in new[] { -1, 1 })
            part.Cushion(Curves.Closed(
                (0, Y + 52), (side * 12, Y + 46), (side * 26, Y + 50), (side * 33, Y + 62),
                (side * 26, Y + 66), (side * 12, Y + 60), (0, Y + 61)), .4f, FigureMaterial.Shiny.In(0xFFFCF6) with { Gloss = .3f });
        yield return GlassesAndStickers.Sticker(part);
    }
}
