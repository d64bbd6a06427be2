using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>The outfit of a shy ghost, sold in the style store.</summary>
static class NightGhost
{
    const float Y = FigureModel.EyeLine;

    const uint Ink = 0x3F3560;

    static readonly FigureMaterial
        gold = FigureMaterial.Shiny.In(0xF9C74F), night = FigureMaterial.Felt.In(0x5A5FB0), white = FigureMaterial.Felt.In(0xFFFDFA),
        moonlight = FigureMaterial.Felt.In(0xFFD95E) with { Half = new(1, .88f, .72f), Shade = new(.93f, .66f, .50f) },
        sheet = FigureMaterial.Cloth with { Half = new(.92f, .91f, .99f), Shade = new(.70f, .66f, .88f), Softness = .4f };

    /// <summary>A bedsheet with the face of a ghost. One of its corners is tied in a knot.</summary>
    public static IEnumerable<Slot> Bedsheet(bool behind)
    {
        var under = new Skirt { Folds = 12, FoldDepth = 12, HemY = -106, Width = 106, FlareExponent = .9f, Drop = 10 };
        var skirt = new Part();
        under.Strip(skirt, night, 0, 1);
        for (var i = -2; i <= 2; i++)
            skirt.Cushion(Trims.Star(i * 38, -112 - i * i * 1.2f, 13.5f - MathF.Abs(i), i * 12), .4f, gold).Drape(1);
        yield return new(Layer.Skirt, Bone.Skirt, skirt.Render(), lift: 11);

        var body = new Part();
        var cut = new Skirt
        {
            Top = -500,
            Waist = 52,
            Folds = 7,
            FoldDepth = 22,
            HemY = -172,
            Width = 126,
            FlareExponent = 1.05f,
            Drop = 8,
            FoldSeed = 1.57f,
        };
        cut.Strip(body, night, .5f, 1, -2, 7, 40);
        float X(float x) => behind ? -x : x;
        // The folds run towards the knot.
        cut.Strip(body, sheet, 0, 1, 4, 7, 32)
            .Crease(5, 9, 6, Curves.Open((X(60), -262), (X(84), -220), (X(102), -184)), Curves.Open((X(38), -192), (X(70), -186), (X(98), -178)),
                Curves.Open((X(44), -226), (X(74), -206), (X(98), -182)));
        AddKnot(body, behind ? -1 : 1);
        if (behind)
            body.Cushion(Trims.Star(0, -256, 34, 8), .3f, night).Drape(1);
        else
            AddFace(body, 0, -398, .64f);
        yield return new(Layer.Apron, Bone.Chest, body.Render(), lift: 8) { Name = "coat" };
        foreach (var side in new[] { -1, 1 })
        {
            var (upper, lower) = CreateSleeve(side);
            yield return new(Layer.Sleeve, side < 0 ? Bone.ArmL : Bone.ArmR, upper, lift: 4);
            yield return new(Layer.Cuff, side < 0 ? Bone.ForearmL : Bone.ForearmR, lower, lift: 0);
        }

        var collar = new Part();
        var cape = new Skirt { Top = -512, Waist = 24, Folds = 8, FoldDepth = 8, HemY = -454, Width = 84, FlareExponent = .5f, Drop = 16 };
        cape.Strip(collar, night, 0, 1, 0, 8, 15);
        cape.Strip(collar, sheet, 0, 1, 4, 8, 9);
        for (var i = 0; i < 5; i++)
        {
            // Draw the stars from the sides to the middle, so that the large one in the middle is on top.
            var place = i % 2 == 0 ? i / 2 - 2 : 2 - i / 2;
            collar.Cushion(Trims.Star(place * 25, (behind ? -488 : -476) - place * place * 4, 22 - MathF.Abs(place) * 2, place * 9), .5f, gold)
                .Lift(70 - MathF.Abs(place) * 8);
        }
        yield return new(Layer.Collar, Bone.Chest, collar.Render(), lift: 4);
    }

    static void AddFace(Part part, float x, float y, float size = 1)
    {
        foreach (var side in new[] { -1, 1 })
        {
            part.Cushion(Oval(side * 31, 0, 15, 23), .4f, FigureMaterial.Shiny.In(Ink)).Drape(1);
            part.Cushion(Oval(side * 31 + 5, -9, 5.5f, 7), .3f, white).Drape(1);
            part.Cushion(Oval(side * 58, 28, 16, 10), .2f, FigureMaterial.Felt.In(0xFFA9B6)).Drape(1);
        }
        part.Cushion(Oval(0, 34, 9, 11), .3f, FigureMaterial.Shiny.In(Ink)).Drape(1);

        SKPath Oval(float by, float down, float wide, float high) => Curves.Oval(x + by * size, y + down * size, wide * size, high * size);
    }

    static void AddKnot(Part part, int side)
    {
        float X(float x) => side * x;
        foreach (var (cloth, more) in new[] { (night, 6f), (sheet, 0f) })
            part.Cushion(Curves.Closed(
                    (X(106), -172), (X(132), -184 - more), (X(160 + more), -172 - more), (X(178 + more), -138 + more), (X(178 + more), -138 + more),
                    (X(146), -136 + more), (X(116), -146 + more)), .4f, cloth).Lift(76 - more)
                .Crease(4, 5, 3, Curves.Open((X(124), -164), (X(158), -150)));
        part.Cushion(Curves.Oval(X(110), -172, 25, 22, side * -40), .9f, sheet).Lift(84)
            .Crease(4, 8, 3, Curves.Open((X(94), -168), (X(106), -176), (X(122), -190)), Curves.Open((X(100), -156), (X(114), -164), (X(130), -178)));
    }

    static (Sprite Upper, Sprite Lower) CreateSleeve(int side)
    {
        float X(float x) => side * (52 + x);
        var upper = new Part();
        upper.Band(.9f, sheet, (X(-5), -484, 23), (X(1), -445, 23), (X(0), -402, 22));
        var lower = new Part { FadeStartY = -424, FadeEndY = -403 };
        lower.Cushion(Curves.Closed(
            (X(-20), -380), (X(22), -380), (X(36), -344), (X(41), -328), (X(30), -314), (X(18), -324), (X(8), -310), (X(-4), -322),
            (X(-14), -310), (X(-28), -322), (X(-28), -350)), .4f, night);
        lower.Cushion(Curves.Closed(
                (X(-22), -402), (X(-15), -418), (X(0), -424), (X(15), -418), (X(22), -402), (X(30), -366), (X(36), -332), (X(28), -320),
                (X(18), -330), (X(8), -316), (X(-4), -328), (X(-14), -316), (X(-24), -328), (X(-24), -360)), .6f, sheet).Lift(6)
            .Crease(5, 4, 4, Curves.Open((X(4), -394), (X(14), -340)), Curves.Open((X(-8), -390), (X(-10), -340)));
        return (upper.Render(), lower.Render());
    }

    /// <summary>Slippers with a small ghost on each tip.</summary>
    public static IEnumerable<Slot> Candlelight(bool behind) => Footwear.Pair((part, x) =>
    {
        var fluff = FigureMaterial.Felt with { Fuzz = .22f };
        if (behind)
        {
            part.Cushion(Curves.Closed(
                (x(-18), -34), (x(0), -37), (x(18), -34), (x(23), -16), (x(20), 0), (x(0), 3), (x(-20), 0), (x(-23), -16)), .8f, fluff).Lift(5);
            return;
        }
        part.Cushion(Curves.Closed(
            (x(-19), -40), (x(1), -46), (x(21), -40), (x(30), -18), (x(28), -2), (x(12), 4), (x(-10), 4), (x(-26), -2), (x(-27), -18)), .8f, fluff)
            .Lift(10);
        part.Cushion(Curves.Closed(
            (x(-14), -36), (x(1), -41), (x(16), -36), (x(22), -22), (x(24), -6), (x(16), -2), (x(8), -7), (x(1), -2), (x(-6), -7), (x(-14), -2),
            (x(-22), -6), (x(-20), -22)), .5f, white).Lift(20);
        AddFace(part, x(1), -25, .25f);
    });

    /// <summary>A nightcap. The moon on its end wears one, too.</summary>
    public static IEnumerable<Slot> MoonCap(bool behind)
    {
        var part = new Part();
        var way = behind ? -1 : 1;
        float low = behind ? 44 : 0;
        float X(float x) => way * x;
        part.Cushion(Curves.Closed(
                (X(-164), Y - 110), (X(-158), Y - 156), (X(-120), Y - 226), (X(-56), Y - 290), (X(24), Y - 326), (X(110), Y - 318),
                (X(180), Y - 268), (X(218), Y - 190), (X(224), Y - 116), (X(202), Y - 116), (X(178), Y - 182), (X(150), Y - 218), (X(134), Y - 212),
                (X(158), Y - 160), (X(166), Y - 110), (0, Y - 142 + low * 1.8f)), .6f, night).Lift(50)
            .Crease(6, 8, 5, Curves.Open((X(136), Y - 216), (X(84), Y - 236), (X(40), Y - 236)), Curves.Open((X(140), Y - 222), (X(104), Y - 262)))
            .Paint(canvas =>
            {
                using var star = new SKPaint { IsAntialias = true, Color = new(0xFFF9D876) };
                foreach (var (x, y, size) in new[] { (-84f, -196f, 20f), (-2f, -196f, 15f), (6f, -270f, 20f), (88f, -192f, 17f), (176f, -236f, 14f) })
                    canvas.DrawPath(Trims.Star(X(x), Y + y, size, x), star);
            });
        part.Band(.7f, white,
            (-162, Y - 108 + low * .2f, 20), (-86, Y - 138 + low * 1.4f, 21), (0, Y - 150 + low * 1.8f, 21), (86, Y - 138 + low * 1.4f, 21),
            (162, Y - 108 + low * .2f, 20)).Lift(106);
        AddMoon(part, X(211), Y - 42, way, behind);
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);
    }

    static void AddMoon(Part part, float x, float y, int way, bool behind)
    {
        float X(float by) => x + way * by;
        part.Cushion(Curves.Oval(x, y, 57, 57).Op(Curves.Oval(X(40), y - 7, 41, 41), SKPathOp.Difference), .5f, moonlight).Lift(130);
        if (!behind)
        {
            part.Band(.5f, FigureMaterial.Felt.In(Ink), (X(-42), y - 6, 2.8f), (X(-32), y + 3, 3.4f), (X(-20), y - 4, 2.8f)).Lift(160);
            part.Cushion(Curves.Oval(X(-30), y + 19, 11, 7), .2f, FigureMaterial.Felt.In(0xFF9A8A)).Drape(1);
        }
        part.Cushion(Curves.Closed(
                (X(-54), y - 31), (X(-38), y - 68), (X(-2), y - 93), (X(40), y - 86), (X(59), y - 58),
                (X(45), y - 58), (X(30), y - 61), (X(28), y - 40), (X(-7), y - 31)), .6f, FigureMaterial.Felt.In(0xF0607E)).Lift(150)
            .PrintPattern((u, v) => ((u - x) * way * .5f + v - y + 400) % 23 < 10 ? ClothPatterns.ToPrintColor(0xFFF8F0) : default);
        part.Cushion(Curves.Oval(X(55), y - 49, 13, 13), .9f, white).Lift(176);
        part.Band(.7f, white, (X(-54), y - 30, 9), (X(-10), y - 31, 9), (X(30), y - 40, 9)).Lift(170);
    }

    /// <summary>Round glasses for bedtime stories. A small ghost reads along.</summary>
    public static IEnumerable<Slot> Ghost(bool behind) =>
        GlassesAndStickers.Frame(behind, Curves.Oval(0, 0, 45, 45), 7, gold, 0x08FFFFFF, 0x30B9BEF0, more: static part =>
        {
            const float x = -124, y = Y - 42;
            part.Cushion(Curves.Closed(
                (x, y - 36), (x + 26, y - 26), (x + 33, y + 2), (x + 36, y + 34), (x + 18, y + 26), (x, y + 37), (x - 18, y + 26),
                (x - 36, y + 34), (x - 33, y + 2), (x - 26, y - 26)), .7f, white).Lift(24);
            AddFace(part, x, y - 4, .36f);
        });
}
