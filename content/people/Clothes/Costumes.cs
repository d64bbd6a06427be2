using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>Dresses and costumes whose shapes are too special for <see cref="Dress"/>.</summary>
static class Costumes
{
    static readonly FigureMaterial white = FigureMaterial.Cloth.In(0xFFFBF4), gold = FigureMaterial.Shiny.In(0xF3C65B);

    /// <summary>A wide ball gown with roses on the overskirt.</summary>
    public static IEnumerable<Slot> BallGown(bool behind)
    {
        var satin = FigureMaterial.Cloth with { Gloss = .14f, GlossPower = 12 };
        var under = new Skirt { Folds = 20, FoldDepth = 18, HemY = -46, Width = 190, FlareExponent = .60f, FoldSeed = .8f, Drop = 18 };
        var foldSeed = behind ? 1.9f : 3.4f;
        var over = new Skirt { Folds = 8, FoldDepth = 30, HemY = -132, Width = 178, FlareExponent = .56f, FoldSeed = foldSeed, Drop = 20 };
        var part = new Part();
        (under with { Folds = 46, FoldDepth = 6, Width = 186 }).Strip(part, white, .8f, 1.035f, 0, 130, 3);
        under.Strip(part, FigureMaterial.Cloth with { Softness = .45f }, 0, 1, 4)
            .Paint(static canvas => canvas.DrawColor(new SKColor(0x74FFFFFF))).PrintPattern(Stars(34, 5.4f, 0xFFE9A8), under.GetPointOnCloth);
        over.Strip(part, satin, 0, 1, 30, 16, 26);
        foreach (var (x, y) in behind
            ? [(-86f, -178f), (0f, -158f), (86f, -178f)]
            : new[] { (-112f, -176f), (-40f, -150f), (40f, -150f), (112f, -176f) })
            AddRose(part, x, y, 16, 0xFBC4CC, 92);
        yield return new(Layer.Skirt, Bone.Skirt, part.Render(), lift: 14);

        var bodice = new Part();
        var body = bodice.Cushion(behind
            ? Curves.Mirrored((0, -462), (24, -468), (46, -474), (52, -458), (50, -436), (46, -404), (24, -396), (0, -392))
            : Curves.Mirrored((0, -462), (0, -462), (13, -474), (32, -476), (46, -466), (50, -446), (46, -404), (24, -394), (0, -384)), .8f, satin);
        foreach (var side in new[] { -1, 1 })
            body.Crease(1.5f, 1.4f, 1, Curves.Open((side * 30, -470), (side * 20, -430), (side * 14, -392)));
        if (behind)
        {
            for (var i = 0; i < 5; i++)
                foreach (var side in new[] { -1, 1 })
                    bodice.Band(.7f, white, (side * 9, -458 + i * 11, 1.6f), (side * -9, -449 + i * 11, 1.6f)).Lift(50 + i);
            Trims.AddBow(bodice, 0, -396, 54, satin);
        }
        else
        {
            bodice.Band(.5f, white,
                (-47, -468, 3.6f), (-32, -477, 4), (-13, -475, 4), (0, -463, 4), (13, -475, 4), (32, -477, 4), (47, -468, 3.6f)).Lift(46);
            AddRose(bodice, 0, -456, 11, 0xFBC4CC, 60);
            for (var i = 0; i < 3; i++)
                bodice.Cushion(Curves.Oval(0, -434 + i * 13, 3.6f, 3.6f), .9f, FigureMaterial.Shiny.In(0xFFF6EE)).Lift(54);
        }
        yield return new(Layer.Bodice, Bone.Chest, bodice.Render(), lift: 3);
        foreach (var side in new[] { -1, 1 })
        {
            // The sleeves begin below the shoulders, which stay bare.
            var sleeve = new Part();
            float X(float x) => side * x;
            sleeve.Cushion(Curves.Closed(
                    (X(34), -474), (X(54), -488), (X(76), -480), (X(86), -458), (X(76), -440), (X(52), -436), (X(34), -446)), .7f, satin)
                .Crease(3, 3, 2, Curves.Open((X(50), -484), (X(52), -440)), Curves.Open((X(64), -484), (X(68), -440)));
            yield return new(Layer.Sleeve, side < 0 ? Bone.ArmL : Bone.ArmR, sleeve.Render(), lift: 4);
        }
        if (behind)
            yield break;
        var pearls = new Part();
        for (var i = -5; i <= 5; i++)
            pearls.Cushion(Curves.Oval(i * 5.2f, -492 - i * i * .62f, 3.1f, 3.1f), .9f, FigureMaterial.Shiny.In(0xFFF8F2)).Lift(20);
        yield return new(Layer.Collar, Bone.Chest, pearls.Render(), lift: 2);
    }

    public static void AddRose(Part part, float x, float y, float size, uint color, float lift)
    {
        var petal = FigureMaterial.Felt.In(color);
        foreach (var turn in new[] { 40, 150 })
            part.Cushion(Curves.Oval(x + MathF.Cos(turn * .0175f) * size * 1.1f, y + MathF.Sin(turn * .0175f) * size, size * .7f, size * .34f, turn),
                .4f, FigureMaterial.Felt.In(0x8CC084)).Lift(lift - 4);
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 1.2566f + x);
            part.Cushion(Curves.Oval(x + cos * size * .42f, y + sin * size * .42f, size * .62f, size * .58f), .6f, petal).Lift(lift + i);
        }
        part.Cushion(Curves.Oval(x, y, size * .55f, size * .52f), .7f, petal).Lift(lift + 8)
            .Crease(size * .12f, size * .16f, size * .08f, Curves.Open(
                (x - size * .3f, y + size * .1f), (x - size * .1f, y - size * .3f),
                (x + size * .3f, y - size * .1f), (x + size * .1f, y + size * .2f), (x - size * .05f, y)));
    }

    public static Pattern Stars(float apart, float size, uint color) => (u, v) =>
    {
        float row = MathF.Floor(v / apart), x = u + row % 2 * apart / 2, column = MathF.Floor(x / apart);
        float dx = x - (column + .5f) * apart, dy = v - (row + .5f) * apart, turn = MathF.Atan2(dx, -dy) + column + row;
        return MathF.Sqrt(dx * dx + dy * dy) < size * (.66f + .34f * MathF.Cos(turn * 5)) ? ClothPatterns.ToPrintColor(color) : default;
    };

    /// <summary>A fairy's dress made of petals, with small wings.</summary>
    public static IEnumerable<Slot> Fairy(bool behind)
    {
        var wings = new Part();
        var gauze = FigureMaterial.Shiny.In(0xE9F6F4) with
        {
            Gloss = .25f,
            GlossPower = 14,
            Half = new(.95f, .95f, 1),
            Shade = new(.80f, .82f, .94f),
        };
        foreach (var side in new[] { -1, 1 })
        {
            float X(float x) => side * x;
            wings.Cushion(Curves.Closed(
                    (X(8), -440), (X(50), -420), (X(96), -392), (X(108), -360), (X(84), -346), (X(44), -376), (X(10), -426)), .2f, gauze)
                .Crease(1.8f, 2, 1.2f, Curves.Open((X(14), -430), (X(60), -396), (X(94), -364)));
            wings.Cushion(Curves.Closed(
                    (X(8), -452), (X(52), -506), (X(112), -538), (X(146), -526),
                    (X(140), -478), (X(96), -432), (X(40), -426), (X(10), -438)), .2f, gauze).Lift(5)
                .Crease(1.8f, 2, 1.2f,
                    Curves.Open((X(16), -446), (X(70), -480), (X(130), -516)), Curves.Open((X(40), -456), (X(90), -464), (X(132), -488)));
            foreach (var (x, y, r) in new[] { (120f, -512f, 5f), (104f, -486f, 4f), (126f, -492f, 3f), (88f, -372f, 4f) })
                wings.Cushion(Curves.Oval(X(x), y, r, r), .6f, FigureMaterial.Shiny.In(0xFFE9A8)).Drape(1);
        }
        yield return behind ? new(Layer.Collar, Bone.Chest, wings.Render(), lift: 5) : new(Layer.Inside, Bone.Chest, wings.Render(), lift: 0);

        var skirt = new Part();
        // The skirt has three rings of petals. The petals of each ring cover the gaps in the ring below.
        foreach (var (count, from, length, half, light) in new[] { (9, -350f, 134f, 34f, 90), (8, -372f, 118f, 33f, 44), (7, -398f, 98f, 30f, 0) })
            for (var i = 0; i < count; i++)
            {
                // Draw the petals of a ring from the sides to the middle, so that the middle ones are on top.
                var place = i % 2 == 0 ? i / 2 : count - 1 - i / 2;
                float along = count == 1 ? 0 : place / (count - 1f) * 2 - 1, root = along * 40, turn = along * 34 * MathF.PI / 180;
                var (sin, cos) = MathF.SinCos(turn);
                (float, float) At(float across, float down) => (root + across * cos + down * sin, from + down * cos - across * sin * .4f);
                skirt.Cushion(Curves.Closed(
                        At(-half * .4f, 0), At(-half * .95f, length * .45f), At(-half * .72f, length * .82f), At(0, length),
                        At(0, length), At(half * .72f, length * .82f), At(half * .95f, length * .45f), At(half * .4f, 0)), .34f, FigureMaterial.Felt)
                    .Lift(20 * (1 - MathF.Abs(along)) + (398 + from) * -.3f + 14)
                    .Crease(2.4f, 2.6f, 2,
                        Curves.Open(At(0, 14), At(0, length * .8f)),
                        Curves.Open(At(0, length * .3f), At(half * .5f, length * .66f)),
                        Curves.Open(At(0, length * .3f), At(-half * .5f, length * .66f)))
                    .Paint(canvas => canvas.DrawColor(new SKColor(255, 255, 255, (byte)light)));
            }
        yield return new(Layer.Skirt, Bone.Skirt, skirt.Render(), lift: 11);

        var bodice = new Part();
        bodice.Cushion(Curves.Mirrored(
                (0, -474), (28, -476), (38, -472), (48, -458), (48, -438), (45, -404), (24, -396), (0, -394)), .8f, FigureMaterial.Felt)
            .Crease(1.8f, 2, 1.4f, Curves.Open((0, -470), (0, -398)), Curves.Open((-24, -470), (-17, -398)), Curves.Open((24, -470), (17, -398)));
        foreach (var side in new[] { -1, 1 })
            bodice.Band(.5f, FigureMaterial.Felt.In(0x7FB86F), (side * 30, -468, 3.6f), (side * 33, -490, 3.4f), (side * 28, -508, 3.2f)).Lift(16);
        // Leaves around the waist and the neckline
        for (var i = 0; i < 9; i++)
        {
            var x = (i - 4) * 11f;
            bodice.Cushion(Curves.Closed(
                (x, -412 + x * x * -.002f), (x + 8, -402), (x + x * .12f, -384), (x + x * .12f, -384), (x - 8, -402)),
                .4f, FigureMaterial.Felt.In(i % 2 == 0 ? 0x7FB86Fu : 0x95CB86)).Lift(46 + i % 2 * 6);
        }
        for (var i = 0; i < 7; i++)
            bodice.Cushion(Curves.Oval((i - 3) * 11.5f, -471 - MathF.Abs(i - 3) * .8f, 8.5f, 5.4f, i % 2 == 0 ? 24 : -24),
                .4f, FigureMaterial.Felt.In(i % 2 == 0 ? 0x95CB86u : 0x7FB86F)).Lift(46 + i % 2 * 3);
        if (!behind)
            Trims.AddBlossom(bodice, 0, -470, 14, 0xFFFBF2, 0xF9CB62, 60);
        yield return new(Layer.Bodice, Bone.Chest, bodice.Render(), lift: 3);
    }

    /// <summary>A woollen winter coat with a cape and white fur.</summary>
    public static IEnumerable<Slot> WinterCoat(bool behind)
    {
        var cut = new Skirt { Folds = 7, FoldDepth = 20, HemY = -176, Width = 118, FlareExponent = .86f, FoldSeed = behind ? 1 : 2.6f, Drop = 12 };
        var skirt = new Part();
        cut.Strip(skirt, FigureMaterial.Felt, 0, 1, 0);
        if (!behind)
        {
            skirt.Band(.25f, FigureMaterial.Felt, (6, -404, 8), (8, -300, 9), (10, -182, 10)).Lift(70);
            for (var i = 0; i < 3; i++)
                foreach (var side in new[] { -1, 1 })
                    skirt.Cushion(Curves.Oval(side * 21 + 3, -372 + i * 32, 6, 6), .7f, gold).Lift(90);
        }
        AddFurTrim(skirt, i => (MathF.Sin(i) * (cut.Width + 2), cut.HemY + MathF.Cos(i) * cut.Drop + 4), -1.5f, 1.5f, 29, 10, 66);
        yield return new(Layer.Skirt, Bone.Skirt, skirt.Render(), lift: 13);
        var body = new Part();
        body.Cushion(Tailor.GetTuckedTopOutline(behind), .8f, FigureMaterial.Felt);
        body.Band(.4f, FigureMaterial.Leather.In(0x8A5A3C), (-46, -403, 6), (0, -399, 6.5f), (46, -403, 6)).Lift(40);
        if (behind)
            Trims.AddBow(body, 0, -398, 36, FigureMaterial.Felt);
        else
            body.Cushion(Curves.Closed((-9, -408), (9, -408), (9, -391), (-9, -391)), .5f, gold).Lift(52);
        yield return new(Layer.Bodice, Bone.Chest, body.Render(), lift: 2);
        foreach (var slot in Tailor.Sleeves(SleeveLength.Long, FigureMaterial.Felt, wide: 1.08f, cuff: FigureMaterial.Felt.In(0xFFFBF4)))
            yield return slot;
        var cape = new Part();
        cape.Cushion(Curves.Mirrored((0, -510), (24, -512), (56, -504), (82, -474), (84, -440), (44, -424), (0, -420)), .6f, FigureMaterial.Felt)
            .Crease(5, 4, 4, Curves.Open((-40, -490), (-54, -430)), Curves.Open((40, -490), (54, -430)));
        AddFurTrim(cape, i => (MathF.Sin(i) * 84, -442 + MathF.Cos(i) * 20), -1.45f, 1.45f, 21, 8, 40);
        AddFurTrim(cape, i => (MathF.Sin(i) * 32, (behind ? -512 : -502) + MathF.Cos(i) * (behind ? 8 : 16)), -1.6f, 1.6f, 11, 8.5f, 50);
        if (!behind)
            foreach (var side in new[] { -1, 1 })
            {
                cape.Band(.8f, FigureMaterial.Felt.In(0xFFFBF4), (0, -484, 2.2f), (side * 9, -466, 2.2f), (side * 8, -450, 2.2f)).Lift(70);
                cape.Cushion(Curves.Oval(side * 8, -444, 7.5f, 7.5f), .9f, FigureMaterial.Felt.In(0xFFFBF4)).Lift(72);
            }
        yield return new(Layer.Collar, Bone.Chest, cape.Render(), lift: 6);
    }

    // Adds a line of fur, which consists of small balls.
    public static void AddFurTrim(Part part, Func<float, (float X, float Y)> line, float from, float to, int count, float size, float lift)
    {
        for (var i = 0; i < count; i++)
        {
            var (x, y) = line(from + (to - from) * i / (count - 1));
            part.Cushion(Curves.Oval(x, y + MathF.Sin(i * 2.7f) * size * .14f, size * 1.15f, size, i * 50), .8f, FigureMaterial.Felt.In(0xFFFBF4))
                .Lift(lift + MathF.Sin(i * 1.9f) * 2);
        }
    }

    /// <summary>A prince's velvet coat with a silk bow.</summary>
    public static IEnumerable<Slot> Prince(bool behind)
    {
        foreach (var slot in Bottoms.Plain(0xFFF3E4))
            yield return slot;
        if (!behind)
        {
            var shirt = new Part();
            shirt.Cushion(Tailor.GetTuckedTopOutline(behind), .7f, white);
            shirt.Cushion(Curves.Mirrored(
                    (0, -452), (0, -452), (20, -470), (34, -476), (44, -430),
                    (47, -372), (10, -358), (0, -366)), .5f, FigureMaterial.Cloth.In(0xF9E3B0)).Lift(12)
                .PrintPattern(ClothPatterns.Flowers(0xF3C878, 0xFFFBF2, 15, 3.4f));
            for (var i = 0; i < 3; i++)
                shirt.Cushion(Curves.Oval(0, -436 + i * 20, 4, 4), .7f, gold).Drape(1);
            yield return new(Layer.Bodice, Bone.Chest, shirt.Render(), lift: 2);
        }
        var coat = new Part();
        if (behind)
        {
            // The coat's two tails
            foreach (var side in new[] { -1, 1 })
                coat.Cushion(Curves.Closed(
                        (side * 2, -410), (side * 56, -408), (side * 62, -340), (side * 50, -262),
                        (side * 28, -250), (side * 6, -266), (side * 1, -340)), .5f, FigureMaterial.Felt)
                    .Stitch(Curves.Open(
                        (side * 55, -340), (side * 44, -268), (side * 28, -258), (side * 11, -272), (side * 7, -340)), 0xF3C65B, 9, .01f, 2.4f);
            coat.Cushion(Tailor.GetLooseTopOutline(true, 1.05f, -384), .8f, FigureMaterial.Felt)
                .Lift(8).AddFolds().Crease(1.6f, 1.8f, 1, Curves.Open((0, -500), (0, -390)));
            foreach (var side in new[] { -1, 1 })
                coat.Cushion(Curves.Oval(side * 17, -398, 5, 5), .7f, gold).Lift(62);
        }
        else
            foreach (var side in new[] { -1, 1 })
            {
                coat.Cushion(Curves.Closed(
                        (side * 48, -330), (side * 30, -364), (side * 21, -400), (side * 20, -450),
                        (side * 24, -509), (side * 24, -509), (side * 48, -503), (side * 67, -488),
                        (side * 65, -450), (side * 60, -405), (side * 66, -352), (side * 62, -322)), .7f, FigureMaterial.Felt).Lift(14)
                    .Stitch(Curves.Open(
                        (side * 44, -342), (side * 34, -366), (side * 26, -400), (side * 25, -450), (side * 28, -498)), 0xF3C65B, 9, .01f, 2.4f);
                for (var i = 0; i < 3; i++)
                    coat.Cushion(Curves.Oval(side * 35, -446 + i * 24, 4.4f, 4.4f), .7f, gold).Lift(50);
            }
        yield return new(Layer.Apron, Bone.Chest, coat.Render(), lift: 6) { Name = "coat" };
        foreach (var slot in Tailor.Sleeves(SleeveLength.Long, FigureMaterial.Felt, wide: 1.08f, cuff: gold with { Gloss = .2f }))
            yield return slot;
        var collar = new Part();
        foreach (var side in new[] { -1, 1 })
        {
            // Golden epaulettes with fringes
            collar.Cushion(Curves.Oval(side * 62, -494, 19, 8, side * 24), .6f, gold).Lift(20);
            for (var i = 0; i < 6; i++)
                collar.Band(.7f, gold, (side * (50 + i * 5.4f), -492 + i * 2, 2), (side * (52 + i * 6), -478 + i * 2.4f, 2)).Lift(16);
        }
        if (behind)
            collar.Cushion(Curves.Mirrored((0, -522), (26, -522), (34, -510), (30, -496), (0, -492)), .4f, FigureMaterial.Felt).Lift(20);
        else
        {
            Tailor.AddShirtCollar(collar, white, behind);
            Trims.AddBow(collar, 0, -478, 30, white);
        }
        yield return new(Layer.Collar, Bone.Chest, collar.Render(), lift: 3);
    }

    /// <summary>The body of a dinosaur costume. The head is a separate hat: <see cref="Hats.Dinosaur"/>.</summary>
    public static IEnumerable<Slot> Dinosaur(bool behind)
    {
        var (plush, belly, spike) = (FigureMaterial.Felt with { Fuzz = .2f }, FigureMaterial.Felt.In(0xFFF1C9), FigureMaterial.Felt.In(0xF9A05F));
        foreach (var slot in Bottoms.Plush(plush))
            yield return slot;
        yield return Tailor.Hood(behind, plush, belly, part =>
        {
            foreach (var side in new[] { -1, 1 })
                part.Cushion(behind
                    ? Curves.Closed((side * 46, -506), (side * 46, -506), (side * 58, -538), (side * 74, -512), (side * 74, -512))
                    : Curves.Closed((side * 70, -514), (side * 70, -514), (side * 92, -546), (side * 94, -506), (side * 94, -506)),
                    .6f, spike).Lift(behind ? 26 : 6);
            if (behind)
                return;
            AddTail(part, 1);
            // The head covers the hood. Only the icon shows it.
            foreach (var (x, y, turn) in new[] { (-40f, -680f, -24f), (40f, -680f, 24f), (0f, -692f, 0f) })
                part.Cushion(Spike(x, y, 17, turn), .6f, spike);
            part.Cushion(Curves.Mirrored((0, -690), (58, -678), (88, -630), (84, -570), (52, -520), (0, -510)), .7f, plush).Lift(10);
            part.Cushion(Curves.Oval(0, -572, 56, 54), .2f, FigureMaterial.Felt.In(0xB98F66)).Lift(40);
            foreach (var side in new[] { -1, 1 })
            {
                part.Cushion(Curves.Oval(side * 44, -650, 17, 18), .7f, FigureMaterial.Shiny.In(0xFFFDF8)).Lift(60);
                part.Cushion(Curves.Oval(side * 42, -648, 8, 10), .4f, FigureMaterial.Shiny.In(0x4A2C2A)).Drape(2);
            }
        }, part =>
        {
            for (var i = 0; i < 2; i++)
                part.Cushion(Spike(0, -478 + i * 40, 15, 0), .6f, spike).Drape(3);
        });
        // The body fades out at the bottom, so that no edge is visible above the legs.
        var body = new Part { FadeStartY = -272, FadeEndY = -312 };
        body.Cushion(Curves.Mirrored(
            (0, behind ? -502 : -490), (17, behind ? -504 : -494), (26, -509), (26, -509), (48, -503), (64, -488),
            (63, -450), (60, -405), (63, -350), (61, -300), (59, -250), (56, -200), (0, -200)), .85f, plush).Lift(4);
        if (behind)
            for (var i = 0; i < 2; i++)
                body.Cushion(Spike(0, -366 + i * 38, 14, 0), .6f, spike).Drape(3);
        else
        {
            var front = body.Cushion(Curves.Mirrored((0, -462), (24, -454), (40, -414), (46, -360), (34, -312), (0, -302)), .3f, belly).Lift(40);
            for (var i = 0; i < 4; i++)
                front.Crease(2, 2.2f, 1.6f, Curves.Open((-48, -430 + i * 30), (0, -424 + i * 30), (48, -430 + i * 30)));
            for (var i = 0; i < 2; i++)
                body.Cushion(Curves.Oval(0, -484 + i * 14, 4, 4), .7f, spike).Lift(66);
        }
        yield return new(Layer.Bodice, Bone.Chest, body.Render(), lift: 0);
        if (behind)
        {
            var tail = new Part { FadeStartY = -366, FadeEndY = -326 };
            AddTail(tail, -1);
            yield return new(Layer.Apron, Bone.Chest, tail.Render(), lift: 5) { ShadowFadeStartY = -326 };
        }
        foreach (var slot in Tailor.Sleeves(SleeveLength.Long, plush, wide: 1.14f, cuff: belly))
            yield return slot;

        void AddTail(Part part, int way)
        {
            part.Band(.9f, plush, (0, -362, 36), (way * 6, -316, 35), (way * 40, -272, 28), (way * 86, -252, 18), (way * 124, -262, 4));
            foreach (var (x, y, turn) in new[] { (34f, -308f, 36f), (66f, -282f, 58f), (98f, -268f, 80f) })
                part.Cushion(Spike(way * x, y, 11, way * turn), .6f, spike).Lift(30);
        }

        static SKPath Spike(float x, float y, float size, float turn)
        {
            var path = Curves.Closed((x - size, y + size), (x, y - size * 1.2f), (x + size, y + size), (x, y + size * 1.2f));
            path.Transform(SKMatrix.CreateRotationDegrees(turn, x, y));
            return path;
        }
    }
}
