using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>A circus director's outfit, sold in the style store.</summary>
static class Circus
{
    const float Y = FigureModel.EyeLine;

    static readonly FigureMaterial
        white = FigureMaterial.Cloth.In(0xFFFBF4), gold = FigureMaterial.Shiny.In(0xF3C65B),
        night = FigureMaterial.Felt.In(0x4E4468);

    /// <summary>A tailcoat with golden braid and stars on the lining.</summary>
    public static IEnumerable<Slot> Director(bool behind)
    {
        foreach (var slot in Bottoms.CreateTrousers(new()
        {
            Cloth = white,
            End = -164,
            KneeHalfWidth = 26,
            DecorateLeg = static (part, side, _) =>
                part.Band(.2f, gold, (side * 57, -312, 2.6f), (side * 53, -245, 2.6f), (side * 48, -172, 2.6f)).Drape(.8f),
        }))
            yield return slot;
        var coat = new Part();
        if (behind)
        {
            foreach (var side in new[] { -1, 1 })
            {
                coat.Cushion(Curves.Closed(
                        (side * 1, -410), (side * 54, -408), (side * 70, -340), (side * 66, -246),
                        (side * 44, -196), (side * 44, -196), (side * 14, -252), (side * 1, -330)), .5f, FigureMaterial.Felt)
                    .Stitch(Curves.Open(
                        (side * 62, -340), (side * 59, -248), (side * 43, -210), (side * 20, -254), (side * 8, -330)), 0xF3C65B, 30, .01f, 3.6f);
                coat.Cushion(Trims.Star(side * 42, -258, 13), .5f, gold).Lift(30);
            }
            coat.Cushion(Tailor.GetLooseTopOutline(true, 1.05f, -384), .8f, FigureMaterial.Felt)
                .Lift(8).AddFolds().Crease(1.6f, 1.8f, 1, Curves.Open((0, -500), (0, -390)));
            foreach (var side in new[] { -1, 1 })
                coat.Cushion(Curves.Oval(side * 18, -398, 6, 6), .7f, gold).Lift(62);
        }
        else
        {
            foreach (var side in new[] { -1, 1 })
                coat.Cushion(Curves.Closed(
                        (side * 30, -380), (side * 56, -386), (side * 72, -330), (side * 74, -262),
                        (side * 62, -226), (side * 62, -226), (side * 52, -290)), .4f, FigureMaterial.Felt)
                    .Stitch(Curves.Open((side * 38, -372), (side * 57, -290), (side * 62, -240)), 0xF3C65B, 30, .01f, 3.4f);
            coat.Cushion(Curves.Mirrored(
                (0, -480), (17, -494), (26, -509), (26, -509), (48, -503), (66, -488),
                (64, -450), (58, -405), (61, -378), (34, -366), (0, -346), (0, -346)), .8f, FigureMaterial.Felt).Lift(12);
            coat.Cushion(Curves.Mirrored((0, -470), (22, -478), (34, -486), (36, -440), (27, -392), (0, -362), (0, -362)), .3f, night).Lift(46);
            for (var i = 0; i < 4; i++)
            {
                float y = -456 + i * 23, half = 31 - i * 3.4f;
                coat.Band(.6f, gold, (-half, y, 3.4f), (0, y + 5, 3.4f), (half, y, 3.4f)).Lift(64);
                foreach (var side in new[] { -1, 1 })
                    coat.Cushion(Curves.Oval(side * half, y, 6, 6), .7f, gold).Lift(72);
                coat.Cushion(Curves.Oval(0, y + 5, 4.4f, 4.4f), .8f, FigureMaterial.Shiny.In(0xFFF3D0)).Lift(74);
            }
        }
        yield return new(Layer.Apron, Bone.Chest, coat.Render(), lift: 6) { Name = "coat" };
        foreach (var slot in Tailor.Sleeves(SleeveLength.Long, FigureMaterial.Felt, wide: 1.08f, cuff: gold with { Gloss = .2f }))
            yield return slot;
        var collar = new Part();
        foreach (var side in new[] { -1, 1 })
        {
            collar.Cushion(Curves.Oval(side * 63, -495, 21, 9, side * 24), .6f, gold).Lift(20);
            for (var i = 0; i < 7; i++)
                collar.Band(.7f, gold, (side * (48 + i * 5.4f), -494 + i * 2.2f, 2.4f), (side * (50 + i * 6), -474 + i * 2.4f, 2.4f)).Lift(16);
        }
        if (behind)
            collar.Cushion(Curves.Mirrored((0, -524), (28, -524), (36, -510), (32, -494), (0, -490)), .4f, night).Lift(20);
        else
        {
            // A collar with three rows of frills
            foreach (var (y, half) in new[] { (-458f, 15f), (-472f, 20f), (-488f, 25f) })
                collar.Cushion(Curves.Mirrored(
                        (0, y - 13), (half * .7f, y - 12), (half, y), (half * .62f, y + 9),
                        (half * .3f, y + 4), (0, y + 10)), .6f, white).Lift(34 + (y + 458) * -.3f)
                    .Crease(2, 2.4f, 1.4f,
                        Curves.Open((-half * .3f, y - 8), (-half * .5f, y + 8)),
                        Curves.Open((half * .3f, y - 8), (half * .5f, y + 8)),
                        Curves.Open((0, y - 8), (0, y + 8)));
            collar.Cushion(Curves.Oval(0, -492, 7, 7), .8f, FigureMaterial.Shiny.In(0x57BDB2)).Lift(62);
        }
        yield return new(Layer.Collar, Bone.Chest, collar.Render(), lift: 3);
    }

    public static IEnumerable<Slot> TopHat(bool behind)
    {
        var part = new Part();
        float low = behind ? 38 : 0;
        var silk = night with { Gloss = .14f, GlossPower = 12 };
        part.Cushion(Curves.Mirrored(
            (0, Y - 352), (96, Y - 348), (150, Y - 336), (150, Y - 336), (140, Y - 280),
            (146, Y - 200), (166, Y - 104), (90, Y - 92 + low * .8f), (0, Y - 88 + low)), .55f, silk).Lift(50);
        part.Cushion(Curves.Oval(0, Y - 338, 149, 16), .3f, FigureMaterial.Felt.In(0x5E5480)).Lift(104);
        var ribbon = part.Band(.3f, FigureMaterial.Cloth.In(0xE2554F),
            (-139, Y - 144 + low * .2f, 24), (-76, Y - 131 + low * .7f, 25), (0, Y - 125 + low, 25),
            (76, Y - 131 + low * .7f, 25), (139, Y - 144 + low * .2f, 24)).Lift(116);
        ribbon.PrintPattern(static (u, _) => MathF.Abs(u / 36 - MathF.Round(u / 36)) < .25f ? ClothPatterns.ToPrintColor(0xFFF3DC) : default);
        part.Cushion(behind
            ? Curves.Mirrored((0, Y - 76), (76, Y - 84), (150, Y - 110), (204, Y - 108), (222, Y - 82), (176, Y - 40), (90, Y - 18), (0, Y - 12))
            : Curves.Mirrored((0, Y - 100), (76, Y - 105), (150, Y - 124), (204, Y - 118), (222, Y - 88), (176, Y - 54), (90, Y - 62), (0, Y - 67)),
            .4f, silk).Lift(108);
        if (!behind)
        {
            part.Cushion(Trims.Star(0, Y - 150, 36, -6), .5f, gold).Lift(150);
            part.Cushion(Curves.Oval(0, Y - 149, 9, 9), .8f, FigureMaterial.Shiny.In(0x57BDB2)).Lift(172);
        }
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);
    }

    /// <summary>Make-up with painted diamonds around the eyes.</summary>
    public static IEnumerable<Slot> Diamonds(bool behind)
    {
        if (behind)
            yield break;
        var part = new Part();
        foreach (var (x, y, half, high, color) in new[]
        {
            (-64f, 67f, 11f, 18f, 0xE2554Fu), (64f, 67f, 11f, 18f, 0xE2554Fu), (-92f, 60f, 7f, 11f, 0x57BDB2u),
            (92f, 60f, 7f, 11f, 0x57BDB2u), (-112f, 46f, 5f, 8f, 0xF3C65Bu), (112f, 46f, 5f, 8f, 0xF3C65Bu),
        })
            part.Cushion(Curves.Closed(
                (x, Y + y - high), (x, Y + y - high), (x + half, Y + y), (x + half, Y + y), (x, Y + y + high),
                (x, Y + y + high), (x - half, Y + y), (x - half, Y + y)), .35f, FigureMaterial.Shiny.In(color) with { Gloss = .3f });
        yield return GlassesAndStickers.Sticker(part);
    }

    public static IEnumerable<Slot> RidingBoots(bool behind) => Footwear.Pair((part, x) =>
    {
        Footwear.Sole(part, x, behind, FigureMaterial.Leather.In(0x6A4234));
        Footwear.Upper(part, x, behind, Tailor.Hide, -150, 20.5f)
            .Crease(4, 3, 3, Curves.Open((x(-18), -52), (x(0), -46), (x(18), -53)), Curves.Open((x(-18), -38), (x(2), -33)));
        part.Cushion(behind
            ? Curves.Closed((x(-21), -157), (x(0), -154), (x(21), -157), (x(21.5f), -134), (x(0), -130), (x(-21.5f), -134))
            : Curves.Closed((x(-21), -157), (x(0), -154), (x(21), -157), (x(21.5f), -136), (x(0), -122), (x(0), -122), (x(-21.5f), -136)),
            .6f, FigureMaterial.Leather.In(0xE8B078)).Lift(16);
        if (behind)
            return;
        part.Cushion(Curves.Oval(x(0), -124, 5, 5), .9f, gold).Lift(38);
        for (var i = -1; i <= 1; i++)
            part.Band(.8f, gold, (x(0), -122, 2), (x(i * 4), -106, 2.4f)).Lift(34);
    });
}
