using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>Hats and hair accessories for people.</summary>
// To create a hat that covers every hairstyle, start with the Dome method.
static class Hats
{
    const float Y = FigureModel.EyeLine;

    /// <summary>A tilted beret with a stalk and a leaf.</summary>
    public static IEnumerable<Slot> Beret(bool behind)
    {
        var part = new Part();
        var side = behind ? -1 : 1;
        float X(float x) => side * x;
        // Returns the height of the beret's band. It rises above the middle of the forehead and is lower at the back.
        float Rim(float x) => Y + (behind ? -72 - 34 * x * x / 21_000 : -112 + 35 * x * x / 21_000);
        (float, float) At(float x, float above) => (X(x), Rim(x) - above);
        (float, float) Up(float x, float high) => (X(x), Y - high);

        var felt = FigureMaterial.Felt.In(0xF6C455);
        var band = part.Cushion(Curves.Closed(
            At(-146, 0), At(-76, 0), At(-4, 0), At(68, 0), At(136, 0), At(146, 19),
            At(70, 31), At(-4, 30), At(-78, 31), At(-154, 20)), .9f, felt).Lift(52);
        for (var rib = -13; rib <= 13; rib++)
            band.Crease(1.6f, 1.6f, 1.2f, Curves.Open(At(-4 + rib * 10.4f, -3), At(-4 + rib * 10.8f, 30)));
        var top = part.Cushion(Curves.Closed(
            At(-150, 18), Up(-178, behind ? 146 : 112), Up(-184, behind ? 168 : 154), Up(-146, 204), Up(-66, 234), Up(30, 232), Up(116, 200),
            Up(162, 152), Up(170, behind ? 126 : 112), At(140, 18), At(72, 17), At(-4, 17), At(-80, 17)), .62f, felt).Lift(56);
        top.Crease(6, 5, 6,
            Curves.Open(At(-128, 20), Up(-142, 136), Up(-140, 152)),
            Curves.Open(At(122, 20), Up(126, 134), Up(116, 152)),
            Curves.Open(At(-66, 20), At(-74, 42)),
            Curves.Open(At(58, 20), At(60, 44)));
        // The beret's seams run from the stalk at its top down to its band.
        top.Crease(2.2f, 2.2f, 2,
            Curves.Open(Up(-14, 232), Up(-92, 196), At(-132, 30)),
            Curves.Open(Up(-14, 232), Up(-36, 176), At(-42, 15)),
            Curves.Open(Up(-14, 232), Up(34, 178), At(48, 14)),
            Curves.Open(Up(-14, 232), Up(84, 196), At(126, 24)));
        part.Band(.8f, FigureMaterial.Felt.In(0x8A6A3C), (X(-16), Y - 226, 5.5f), (X(-14), Y - 239, 4.6f), (X(-8), Y - 251, 5.6f)).Lift(90);
        part.Cushion(Curves.Closed(
                Up(-12, 237), Up(-12, 237), Up(10, 259), Up(40, 261), Up(56, 247), Up(56, 247),
                Up(34, 233), Up(8, 230)), .4f, FigureMaterial.Felt.In(0x6DB36B))
            .Lift(94).Crease(1.6f, 1.6f, 1.2f, Curves.Open(Up(-8, 238), Up(20, 246), Up(50, 247)));
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 9);
    }

    /// <summary>A straw hat with a ribbon and cherries.</summary>
    public static IEnumerable<Slot> SunHat(bool behind)
    {
        var part = new Part();
        var straw = FigureMaterial.Felt.In(0xF4D596) with { Shade = new(.80f, .62f, .50f) };
        var ribbon = FigureMaterial.Cloth.In(0xF0798D);
        var low = behind ? 40 : 0;
        Weave(part.Cushion(Curves.Mirrored(
            (0, Y - 246), (74, Y - 238), (130, Y - 204), (158, Y - 146), (152, Y - 104),
            (70, Y - 92 + low * .8f), (0, Y - 88 + low)), .72f, straw).Lift(50), Y - 250, Y - 84);
        part.Band(.4f, ribbon,
            (-150, Y - 128 + low * .2f, 15), (-76, Y - 112 + low * .7f, 16), (0, Y - 107 + low, 16),
            (76, Y - 112 + low * .7f, 16), (150, Y - 128 + low * .2f, 15)).Lift(122);
        Weave(part.Cushion(behind
            ? Curves.Mirrored((0, Y - 76), (76, Y - 84), (150, Y - 110), (218, Y - 98), (240, Y - 64), (184, Y - 30), (90, Y - 14), (0, Y - 10))
            : Curves.Mirrored((0, Y - 100), (76, Y - 105), (150, Y - 124), (218, Y - 104), (240, Y - 68), (184, Y - 42), (90, Y - 62), (0, Y - 69)),
            .36f, straw).Lift(108), Y - 128, Y - 6);
        if (behind)
        {
            Trims.AddBow(part, 0, Y - 66, 52, ribbon);
            yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);
            yield break;
        }
        foreach (var (x, y) in new[] { (86f, -96f), (112f, -108f), (100f, -82f) })
        {
            part.Band(.7f, FigureMaterial.Felt.In(0x5E9A55), (x, Y + y, 2.2f), (x * .5f + 50, Y + y - 16, 2.2f), (96, Y - 138, 2.4f)).Lift(150);
            part.Cushion(Curves.Oval(x, Y + y, 13, 13), .9f, FigureMaterial.Shiny.In(0xDF4659)).Lift(146);
        }
        part.Cushion(Curves.Closed(
                (94, Y - 140), (94, Y - 140), (116, Y - 158), (142, Y - 152),
                (150, Y - 136), (150, Y - 136), (124, Y - 130)), .4f, FigureMaterial.Felt.In(0x6DB36B)).Lift(156)
            .Crease(1.8f, 2, 1.2f, Curves.Open((98, Y - 140), (144, Y - 138)));
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);
    }

    static void Weave(FigurePiece straw, float top, float bottom) => straw.Press(1.6f, .9f, canvas =>
    {
        using var pen = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.2f };
        for (var y = top; y < bottom; y += 7)
            for (var x = -245f + (int)(y / 7) % 2 * 5; x < 245; x += 10)
                canvas.DrawLine(x, y, x + 5, y + 4, pen);
    });

    public static IEnumerable<Slot> FlowerCrown(bool behind)
    {
        var part = new Part();
        uint[] petals = [0xF7A3B4, 0xFFF8EE, 0xF9C877, 0xFFF8EE];
        const int count = 9;
        (float X, float Y) At(float along) => (along * 150, behind ? Y - 84 - along * along * 4 : Y - 122 + along * along * 40);
        for (var i = 0; i < 18; i++)
        {
            var (x, y) = At((i - 8.5f) / 8.7f);
            part.Cushion(Curves.Oval(x, y + (i % 2 == 0 ? -15 : 13), 19, 8.5f, (i % 2 == 0 ? -38 : 34) + x * .2f),
                .5f, FigureMaterial.Felt.In(i % 3 == 0 ? 0x9CCB8Au : 0x83BF86)).Lift(60);
        }
        for (var i = 0; i < count; i++)
        {
            // Draw the flowers from the sides to the middle, so that the large one in the middle is on top.
            var place = i % 2 == 0 ? i / 2 : count - 1 - i / 2;
            var (x, y) = At((place - (count - 1) / 2f) / 4.2f);
            Trims.AddBlossom(part, x, y, place % 2 == 0 ? 27 : 20, petals[place % petals.Length], 0xF9CF62, 76 + i * 3);
        }
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 7);
    }

    /// <summary>A rain hat with the face of a frog.</summary>
    public static IEnumerable<Slot> Frog(bool behind)
    {
        var part = new Part();
        var green = FigureMaterial.Leather.In(0x86C77A) with { Half = new(.94f, .90f, .72f), Shade = new(.62f, .64f, .50f), Gloss = .3f };
        foreach (var side in new[] { -1, 1 })
            part.Cushion(Curves.Oval(side * 74, Y - 232, 42, 40), .8f, green).Lift(30);
        Dome(part, green, behind ? 44 : 0).Crease(2.4f, 2.6f, 2, Curves.Open((0, Y - 242), (0, Y - 176)));
        part.Cushion(behind
                ? Curves.Mirrored((0, Y - 72), (90, Y - 82), (164, Y - 110), (196, Y - 76), (200, Y - 50), (130, Y - 28), (0, Y - 10))
                : Curves.Mirrored(
                    (0, Y - 112), (90, Y - 114), (164, Y - 112), (196, Y - 70), (200, Y - 44), (172, Y - 44), (100, Y - 74), (0, Y - 84)), .5f, green)
            .Lift(100).Stitch(behind
                ? Curves.Open((-186, Y - 54), (-122, Y - 36), (0, Y - 20), (122, Y - 36), (186, Y - 54))
                : Curves.Open((-186, Y - 52), (-166, Y - 56), (-98, Y - 84), (0, Y - 94), (98, Y - 84), (166, Y - 56), (186, Y - 52)),
                0xE6F4C8, 6, 5, 2);
        if (!behind)
            foreach (var side in new[] { -1, 1 })
            {
                part.Cushion(Curves.Oval(side * 74, Y - 234, 29, 29), .6f, FigureMaterial.Shiny.In(0xFFFDF6)).Lift(70);
                part.Cushion(Curves.Oval(side * 70, Y - 230, 15, 17), .4f, FigureMaterial.Shiny.In(0x4A2C2A)).Lift(100);
                part.Cushion(Curves.Oval(side * 70 - 5, Y - 237, 5, 5.5f), .3f, FigureMaterial.Cloth.In(0xFFFFFF)).Lift(118);
                part.Cushion(Curves.Oval(side * 104, Y - 152, 17, 10), .25f, FigureMaterial.Felt.In(0xF7A08E)).Drape(1);
            }
        if (!behind)
            part.Band(.6f, FigureMaterial.Felt.In(0x4F8B55),
                (-58, Y - 168, 3.4f), (-30, Y - 148, 3.8f), (0, Y - 142, 3.8f), (30, Y - 148, 3.8f), (58, Y - 168, 3.4f)).Drape(2);
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);
    }

    /// <summary>The head of the dinosaur costume. It can also be worn without the costume.</summary>
    public static IEnumerable<Slot> Dinosaur(bool behind)
    {
        var part = new Part();
        var (plush, spike) = (FigureMaterial.Felt.In(0x8FCB80) with { Fuzz = .2f }, FigureMaterial.Felt.In(0xF9A05F));
        foreach (var (x, y, size, turn) in
            new[] { (-78f, -228f, 20f, -34f), (78f, -228f, 20f, 34f), (-40f, -250f, 23f, -16f), (40f, -250f, 23f, 16f), (0f, -260f, 26f, 0f) })
        {
            var horn = Curves.Closed((-size, size), (0, -size * 1.2f), (size, size), (0, size * 1.2f));
            horn.Transform(SKMatrix.CreateRotationDegrees(turn).PostConcat(SKMatrix.CreateTranslation(x, Y + y)));
            part.Cushion(horn, .6f, spike).Lift(20);
        }
        Dome(part, plush, behind ? 44 : 0);
        if (behind)
        {
            foreach (var y in new[] { -196f, -146f, -100f })
                part.Cushion(Curves.Closed((-17, Y + y + 17), (0, Y + y - 20), (17, Y + y + 17), (0, Y + y + 21)), .6f, spike).Drape(3);
            yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);
            yield break;
        }
        foreach (var side in new[] { -1, 1 })
        {
            part.Cushion(Curves.Oval(side * 82, Y - 172, 23, 25), .5f, FigureMaterial.Shiny.In(0xFFFDF6)).Drape(2);
            part.Cushion(Curves.Oval(side * 77, Y - 168, 12, 15), .4f, FigureMaterial.Shiny.In(0x4A2C2A)).Drape(3);
            part.Cushion(Curves.Oval(side * 77 - 4, Y - 174, 4, 4.6f), .3f, FigureMaterial.Cloth.In(0xFFFFFF)).Drape(2);
            part.Cushion(Curves.Oval(side * 20, Y - 158, 5, 6.5f), .3f, FigureMaterial.Felt.In(0x5F9A56)).Drape(1);
            part.Cushion(Curves.Oval(side * 118, Y - 136, 15, 9), .25f, FigureMaterial.Felt.In(0xF7A08E)).Drape(1);
        }
        // Draw the dinosaur's teeth along the edge of the hood.
        for (var i = -5; i <= 5; i++)
        {
            float x = i * 27, y = Y - 104 + x * x * .0008f;
            part.Cushion(Curves.Closed(
                (x - 12, y - 2), (x + 12, y - 2), (x + 2, y + 21), (x - 2, y + 21)), .5f, FigureMaterial.Felt.In(0xFFFBF2)).Lift(104);
        }
        part.Band(.7f, plush, (-166, Y - 84, 9), (-90, Y - 103, 10), (0, Y - 109, 10), (90, Y - 103, 10), (166, Y - 84, 9)).Lift(116);
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);
    }

    /// <summary>Adds the round top of a hat that is large enough for any hair.</summary>
    /// <param name="low">How far the lower edge is moved down: 0 for the front, more for the back of the head.</param>
    public static FigurePiece Dome(Part part, FigureMaterial surface, float low, float high = 0) => part.Cushion(Curves.Mirrored(
        (0, Y - 242 - high), (66, Y - 234 - high), (128, Y - 196), (165, Y - 136),
        (172, Y - 78 + low * .3f), (90, Y - 92 + low), (0, Y - 98 + low)), .7f, surface).Lift(46);

    /// <summary>A hairband with cat ears.</summary>
    public static IEnumerable<Slot> CatEars(bool behind)
    {
        var part = new Part();
        var fur = FigureMaterial.Felt.In(0xFFF4EA);
        part.Band(.8f, fur,
            (-154, Y - 6, 3), (-151, Y - 70, 7), (-114, Y - 146, 9), (0, Y - 194, 9), (114, Y - 146, 9), (151, Y - 70, 7), (154, Y - 6, 3)).Lift(110);
        foreach (var side in new[] { -1, 1 })
        {
            part.Cushion(Curves.Closed(
                (side * 44, Y - 182), (side * 66, Y - 236), (side * 108, Y - 262), (side * 122, Y - 252),
                (side * 136, Y - 198), (side * 128, Y - 134), (side * 88, Y - 150)), .5f, fur).Lift(120);
            if (!behind)
                part.Cushion(Curves.Closed(
                    (side * 70, Y - 188), (side * 88, Y - 224), (side * 110, Y - 238),
                    (side * 120, Y - 196), (side * 115, Y - 160), (side * 92, Y - 168)), .3f, FigureMaterial.Felt.In(0xFFB9AE)).Lift(144);
        }
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 6);
    }

    /// <summary>A knitted hat with snowflakes and a pompon.</summary>
    public static IEnumerable<Slot> Bobble(bool behind)
    {
        var part = new Part();
        var (wool, white) = (FigureMaterial.Felt.In(0x8FB8E8), FigureMaterial.Felt.In(0xFFF8EE));
        for (var i = 46; i > 0; i--)
        {
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            var far = MathF.Sqrt(i / 46f);
            part.Cushion(Curves.Oval(cos * far * 42, Y - 272 + sin * far * 40, 12, 10, i * 47), .7f, white)
                .Lift(60 * MathF.Sqrt(1.1f - far * far) + 20);
        }
        var low = behind ? 30 : 0;
        var hat = Dome(part, wool, low, 6);
        hat.PrintPattern(ClothPatterns.Within(Y - 186, Y - 134, ClothPatterns.Over(
            ClothPatterns.Within(Y - 186, Y - 181, ClothPatterns.Stripes(0xFFF8EE, 99, 1)),
            ClothPatterns.Within(Y - 139, Y - 134, ClothPatterns.Stripes(0xFFF8EE, 99, 1)),
            CreateSnowflakePattern(Y - 160))));
        hat.Press(1.2f, .8f, canvas =>
        {
            using var pen = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.6f };
            for (var x = -170f; x < 170; x += 8.4f)
                for (var y = Y - 250; y < Y - 60; y += 6.6f)
                {
                    canvas.DrawLine(x, y, x + 4.2f, y + 4.4f, pen);
                    canvas.DrawLine(x + 4.2f, y + 4.4f, x + 8.4f, y, pen);
                }
        });
        float Rim(float x) => behind ? Y - 66 - 18 * x * x / 27_000 : Y - 112 + 34 * x * x / 27_000;
        (float, float) At(float x, float below) => (x, Rim(x) + below);
        var cuff = part.Cushion(Curves.Closed(
            At(-160, -22), At(-80, -22), At(0, -22), At(80, -22), At(160, -22), At(172, 4),
            At(164, 25), At(80, 27), At(0, 27), At(-80, 27), At(-164, 25), At(-172, 4)), .8f, white).Lift(100);
        for (var rib = -15; rib <= 15; rib++)
            cuff.Crease(2, 2.4f, 1.4f, Curves.Open(At(rib * 10.6f, -22), At(rib * 10.9f, 26)));
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 9);
    }

    // A pattern of knitted snowflakes with six arms
    static Pattern CreateSnowflakePattern(float middle) => (u, v) =>
    {
        float x = u - MathF.Round(u / 46) * 46, y = v - middle, r = MathF.Sqrt(x * x + y * y);
        if (r > 17)
            return default;
        var turn = MathF.Abs(MathF.Sin(MathF.Atan2(y, x) * 3));
        return turn * r < 2.6f || r is > 8 and < 11 && turn < .72f ? ClothPatterns.ToPrintColor(0xFFF8EE) : default;
    };

    /// <summary>A cap with a chick.</summary>
    public static IEnumerable<Slot> Cap(bool behind)
    {
        var part = new Part();
        var (cloth, white) = (FigureMaterial.Cloth.In(0xEF7D72), FigureMaterial.Cloth.In(0xFFF6E8));
        var crown = Dome(part, cloth, behind ? 34 : 0);
        foreach (var side in new[] { -1, 1 })
            crown.Crease(2, 2.2f, 1.6f,
                Curves.Open((0, Y - 241), (side * 46, Y - 190), (side * 62, Y - 94)),
                Curves.Open((0, Y - 241), (side * 108, Y - 192), (side * 146, Y - 96)));
        part.Cushion(Curves.Oval(0, Y - 242, 13, 8), .7f, white).Lift(112);
        if (behind)
        {
            // At the back, the cap has a strap with a gap above it, through which the hair is visible.
            crown.Without(Curves.Mirrored((0, Y - 122), (40, Y - 112), (54, Y - 78), (0, Y - 76)));
            part.Band(.4f, white, (-72, Y - 70, 9), (0, Y - 66, 9.5f), (72, Y - 70, 9)).Lift(110);
            part.Cushion(Curves.Oval(14, Y - 66, 5, 5), .5f, FigureMaterial.Shiny.In(0xF3C65B)).Lift(120);
            yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 9);
            yield break;
        }
        part.Cushion(Curves.Mirrored(
                (0, Y - 120), (88, Y - 116), (150, Y - 96), (150, Y - 66), (104, Y - 52), (54, Y - 62), (0, Y - 66)), .5f, white).Lift(104)
            .Stitch(Curves.Open(
                (-136, Y - 72), (-100, Y - 62), (-52, Y - 72), (0, Y - 76), (52, Y - 72), (100, Y - 62), (136, Y - 72)), 0xEF7D72, 6, 5, 2);
        AddChick(part, 0, Y - 164);
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 9);
    }

    static void AddChick(Part part, float x, float y)
    {
        var (yellow, ink) = (FigureMaterial.Felt.In(0xFFD75E), FigureMaterial.Shiny.In(0x4A2C2A));
        foreach (var by in new[] { -9f, 0, 9 })
            part.Band(.8f, yellow, (x, y - 26, 5), (x + by, y - 42 + MathF.Abs(by) * .5f, 3.6f)).Lift(124);
        part.Cushion(Curves.Oval(x, y, 36, 32), .5f, yellow).Lift(128);
        foreach (var side in new[] { -1, 1 })
            part.Cushion(Curves.Oval(x + side * 15, y - 5, 4.6f, 5.6f), .5f, ink).Drape(2);
        part.Cushion(Curves.Closed((x - 11, y + 5), (x, y - 1), (x + 11, y + 5), (x, y + 15)), .6f, FigureMaterial.Felt.In(0xF58A45)).Drape(3);
    }

    /// <summary>A large satin bow.</summary>
    public static IEnumerable<Slot> Bow(bool behind)
    {
        var part = new Part();
        var satin = FigureMaterial.Cloth.In(0xE9677D) with { Gloss = .22f, GlossPower = 14 };
        part.Band(.6f, satin,
            (-154, Y - 6, 3), (-151, Y - 70, 8), (-114, Y - 146, 10), (0, Y - 192, 11),
            (114, Y - 146, 10), (151, Y - 70, 8), (154, Y - 6, 3)).Lift(110);
        foreach (var side in new[] { -1, 1 })
        {
            float X(float x) => side * x;
            part.Cushion(Curves.Closed(
                    (X(0), Y - 214), (X(40), Y - 250), (X(104), Y - 276), (X(128), Y - 244),
                    (X(124), Y - 196), (X(96), Y - 172), (X(40), Y - 184), (X(0), Y - 194)), .42f, satin).Lift(126)
                .Crease(5, 6, 5,
                    Curves.Open((X(12), Y - 208), (X(50), Y - 218), (X(84), Y - 226)),
                    Curves.Open((X(12), Y - 200), (X(46), Y - 198), (X(70), Y - 194)))
                .PrintPattern(ClothPatterns.Dots(0xFFE3E4, 27, 4.6f));
        }
        part.Cushion(Curves.Oval(0, Y - 205, 21, 25), .7f, satin).Lift(146)
            .Crease(3, 3, 2.4f, Curves.Open((-8, Y - 226), (-6, Y - 184)), Curves.Open((8, Y - 226), (6, Y - 184)));
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 7);
    }

    public static IEnumerable<Slot> Crown(bool behind)
    {
        var part = new Part();
        var gold = FigureMaterial.Shiny.In(0xF6C24E) with { Half = new(1, .86f, .66f), Shade = new(.80f, .54f, .36f), GlossPower = 24, Gloss = .5f };
        var way = behind ? -1 : 1;
        var turn = SKMatrix.CreateRotationDegrees(way * 9, 0, Y - 180).PostConcat(SKMatrix.CreateTranslation(way * 22, 0));
        SKPath At(SKPath path)
        {
            path.Transform(turn);
            return path;
        }

        part.Cushion(At(Curves.Closed(
            (-74, Y - 172), (-86, Y - 252), (-86, Y - 252), (-46, Y - 212), (0, Y - 268), (0, Y - 268),
            (46, Y - 212), (86, Y - 252), (86, Y - 252), (74, Y - 172), (0, Y - 158))), .42f, gold).Lift(112);
        part.Cushion(At(Curves.Closed(
            (-76, Y - 186), (0, Y - 173), (76, Y - 186), (74, Y - 164), (0, Y - 150), (-74, Y - 164))), .6f, gold).Lift(130);
        foreach (var (x, y) in new[] { (-86f, -256f), (0f, -274f), (86f, -256f) })
            part.Cushion(At(Curves.Oval(x, Y + y, 11, 11)), .9f, FigureMaterial.Shiny.In(0xFFF6EE)).Lift(136);
        if (!behind)
            foreach (var (x, y, color) in new[] { (0f, -196f, 0xF0708Au), (-44f, -196f, 0x7CCBE0u), (44f, -196f, 0x7CCBE0u) })
                part.Cushion(At(Curves.Oval(x, Y + y, x == 0 ? 14 : 9, x == 0 ? 16 : 10)), .7f, FigureMaterial.Shiny.In(color)).Lift(140);
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 7);
    }

    /// <summary>A wizard's hat with stars and a moon.</summary>
    public static IEnumerable<Slot> Wizard(bool behind)
    {
        var part = new Part();
        var night = FigureMaterial.Felt.In(0x7A6AC0);
        var way = behind ? -1 : 1;
        var low = behind ? 38 : 0;
        float X(float x) => way * x;
        part.Cushion(Curves.Closed(
                (X(-166), Y - 96), (X(-160), Y - 148), (X(-118), Y - 206), (X(-58), Y - 276), (X(-10), Y - 322),
                (X(48), Y - 340), (X(98), Y - 318), (X(104), Y - 300), (X(72), Y - 296), (X(58), Y - 270),
                (X(112), Y - 210), (X(159), Y - 148), (X(166), Y - 96), (0, Y - 86 + low)), .62f, night).Lift(50)
            .Crease(6, 7, 5,
                Curves.Open((X(-60), Y - 264), (X(-14), Y - 262), (X(22), Y - 276)),
                Curves.Open((X(58), Y - 268), (X(30), Y - 262)),
                Curves.Open((X(-100), Y - 204), (X(-56), Y - 206)))
            .Paint(canvas =>
            {
                using var gold = new SKPaint { IsAntialias = true, Color = new(0xFFF9D876) };
                foreach (var (x, y, size) in new[]
                {
                    (-66f, -196f, 15f), (34f, -222f, 12f), (-14f, -284f, 10f), (92f, -160f, 12f), (-112f, -150f, 9f), (10f, -172f, 9f),
                })
                    canvas.DrawPath(Trims.Star(X(x), Y + y, size, x), gold);
            });
        part.Cushion(Curves.Oval(X(104), Y - 308, 15, 15), .9f, FigureMaterial.Felt.In(0xF9D876)).Lift(80);
        part.Band(.4f, FigureMaterial.Cloth.In(0xF9CB62),
            (-163, Y - 122 + low * .2f, 13), (-76, Y - 108 + low * .7f, 14), (0, Y - 103 + low, 14),
            (76, Y - 108 + low * .7f, 14), (163, Y - 122 + low * .2f, 13)).Lift(118);
        part.Cushion(behind
            ? Curves.Mirrored((0, Y - 74), (76, Y - 82), (154, Y - 106), (220, Y - 88), (236, Y - 58), (180, Y - 30), (90, Y - 16), (0, Y - 12))
            : Curves.Mirrored((0, Y - 98), (76, Y - 103), (154, Y - 120), (220, Y - 96), (236, Y - 62), (180, Y - 42), (90, Y - 60), (0, Y - 67)),
            .4f, night).Lift(106);
        if (!behind)
            part.Cushion(Moon(0, Y - 110, 22), .5f, FigureMaterial.Shiny.In(0xFFF3CF)).Lift(150);
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);
    }

    public static SKPath Moon(float x, float y, float radius) => Curves.Oval(x, y, radius, radius)
        .Op(Curves.Oval(x + radius * .5f, y - radius * .2f, radius * .82f, radius * .82f), SKPathOp.Difference);

    /// <summary>A hat that looks like a toadstool.</summary>
    public static IEnumerable<Slot> Toadstool(bool behind)
    {
        var part = new Part();
        var low = behind ? 34 : 0;
        var gills = part.Cushion(Curves.Mirrored(
            (0, Y - 112 + low), (100, Y - 112 + low * .8f), (186, Y - 100),
            (200, Y - 76), (120, Y - 66 + low), (0, Y - 74 + low)), .4f, FigureMaterial.Felt.In(0xFFF3E0)).Lift(80);
        for (var i = -9; i <= 9; i++)
            gills.Crease(1.8f, 2.4f, 1.2f, Curves.Open((i * 16, Y - 116 + low), (i * 21, Y - 60 + low)));
        part.Cushion(Curves.Mirrored(
            (0, Y - 262), (84, Y - 250), (158, Y - 202), (206, Y - 124), (208, Y - 88),
            (176, Y - 88 + low * .2f), (90, Y - 100 + low), (0, Y - 105 + low)), .7f, FigureMaterial.Felt.In(0xE8604F)).Lift(90);
        foreach (var (x, y, size) in new[]
        {
            (-34f, -206f, 27f), (58f, -182f, 21f), (-112f, -158f, 23f), (-30f, -138f, 14f),
            (130f, -132f, 21f), (16f, -248f, 13f), (-168f, -112f, 13f), (88f, -226f, 11f),
        })
            part.Cushion(Curves.Oval(behind ? -x : x, Y + y, size, size * .86f, x * .2f), .3f, FigureMaterial.Felt.In(0xFFF8EE)).Drape(2);
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);
    }

    public static IEnumerable<Slot> Headphones(bool behind)
    {
        var part = new Part();
        var (shell, soft) = (FigureMaterial.Shiny.In(0xFFF6EC) with { Gloss = .35f }, FigureMaterial.Leather.In(0x7CCBB5));
        part.Band(.7f, shell,
            (-156, Y - 20, 9), (-153, Y - 90, 11), (-104, Y - 170, 13), (0, Y - 204, 14),
            (104, Y - 170, 13), (153, Y - 90, 11), (156, Y - 20, 9)).Lift(100);
        part.Band(.6f, soft, (-70, Y - 187, 12), (0, Y - 203, 16), (70, Y - 187, 12)).Lift(106);
        foreach (var side in new[] { -1, 1 })
        {
            part.Cushion(Curves.Oval(side * 152, Y + 6, 27, 46), .8f, soft).Lift(100);
            part.Cushion(Curves.Oval(side * 166, Y + 6, 21, 38), .8f, shell).Lift(112);
            part.Cushion(Trims.Heart(side * 170, Y + 6, 12), .4f, FigureMaterial.Shiny.In(0xF0798D)).Lift(134);
        }
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 6);
    }

    /// <summary>A sailor's cap with a pompon.</summary>
    public static IEnumerable<Slot> Sailor(bool behind)
    {
        var part = new Part();
        var (white, blue, red) = (FigureMaterial.Cloth.In(0xFFFBF4), FigureMaterial.Cloth.In(0x6E93CC), FigureMaterial.Felt.In(0xEE6B70));
        var low = behind ? 34 : 0;
        if (behind)
            foreach (var side in new[] { -1, 1 })
                part.Band(.3f, blue, (side * 8, Y - 60, 9), (side * 22, Y - 10, 10), (side * 18, Y + 44, 11)).Lift(96);
        part.Cushion(Curves.Mirrored(
                (0, Y - 246), (92, Y - 240), (170, Y - 210), (192, Y - 172), (172, Y - 128),
                (90, Y - 112 + low * .4f), (0, Y - 108 + low * .4f)), .55f, white).Lift(66)
            .Crease(3, 3, 3,
                Curves.Open((-150, Y - 136), (-166, Y - 176)), Curves.Open((150, Y - 136), (166, Y - 176)),
                Curves.Open((-84, Y - 120), (-92, Y - 148)), Curves.Open((84, Y - 120), (92, Y - 148)));
        var band = part.Cushion(Curves.Mirrored(
            (0, Y - 134 + low), (90, Y - 138 + low * .8f), (160, Y - 144),
            (168, Y - 84), (90, Y - 84 + low * .8f), (0, Y - 88 + low)), .45f, white).Lift(100);
        band.Paint(canvas =>
        {
            using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 12, Color = new(0xFF6E93CC) };
            canvas.DrawPath(Curves.Open(
                (-176, Y - 112), (-90, Y - 110 + low * .8f), (0, Y - 111 + low), (90, Y - 110 + low * .8f), (176, Y - 112)), line);
        });
        for (var i = 22; i > 0; i--)
        {
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            var far = MathF.Sqrt(i / 22f);
            part.Cushion(Curves.Oval(cos * far * 22, Y - 240 + sin * far * 20, 9, 8, i * 47), .7f, red).Lift(120 + 30 * MathF.Sqrt(1.1f - far * far));
        }
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 9);
    }
}
