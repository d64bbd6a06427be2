using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>An astronaut's outfit, sold in the style store.</summary>
static class StarGazer
{
    const float Y = FigureModel.EyeLine;

    static readonly FigureMaterial
        steel = FigureMaterial.Shiny.In(0xC9D3E6) with { Gloss = .4f }, orange = FigureMaterial.Cloth.In(0xF59A5B),
        blue = FigureMaterial.Cloth.In(0x6C8FD6), white = FigureMaterial.Leather.In(0xFFFBF6) with { Gloss = .2f };

    public static IEnumerable<Slot> SpaceSuit(bool behind)
    {
        foreach (var slot in Bottoms.CreateTrousers(new()
        {
            End = -88,
            KneeHalfWidth = 30,
            AnkleHalfWidth = 25,
            DecorateLeg = static (part, side, isShin) =>
            {
                if (isShin)
                    part.Band(.5f, orange, (side * 27 - 27, -146, 5), (side * 28, -142, 5.4f), (side * 27 + 28, -146, 5)).Drape(2.4f);
                else
                    foreach (var y in new[] { -206f, -192 })
                        part.Crease(side, y);
            },
        }))
            yield return slot;
        // The suit's body fades out towards the legs, so that there is no visible seam.
        var body = new Part { FadeStartY = -286, FadeEndY = -318 };
        body.Cushion(Curves.Mirrored(
                (0, behind ? -502 : -490), (17, behind ? -504 : -494), (26, -509), (26, -509), (48, -503), (66, -488),
                (65, -450), (60, -405), (63, -350), (61, -300), (59, -250), (56, -200), (0, -200)), .85f, FigureMaterial.Cloth).Lift(4).AddFolds()
            .Crease(2.4f, 2.6f, 1.6f, Curves.Open((-70, -352), (0, -344), (70, -352)));
        body.Band(.5f, blue, (-60, -398, 7), (0, -392, 7.5f), (60, -398, 7)).Lift(48);
        if (!behind)
        {
            body.Cushion(Curves.Closed(
                (-13, -405), (-13, -405), (13, -405), (13, -405), (13, -381), (13, -381), (-13, -381), (-13, -381)), .3f, steel).Lift(66);
            body.Cushion(Trims.Star(0, -393, 9), .5f, FigureMaterial.Shiny.In(0xF9CB62)).Lift(76);
            // The control panel on the chest, with buttons
            body.Cushion(Curves.Mirrored((0, -466), (36, -466), (36, -466), (38, -440), (36, -414), (36, -414), (0, -412)), .25f, steel).Lift(50);
            foreach (var (x, y, color) in new[] { (-24f, -452f, 0xEE6B70u), (-24f, -428f, 0x7CCBB5u), (-8f, -452f, 0xF9CB62u) })
                body.Cushion(Curves.Oval(x, y, 5.6f, 5.6f), .8f, FigureMaterial.Shiny.In(color)).Lift(72);
            body.Cushion(Curves.Closed(
                    (4, -458), (4, -458), (29, -458), (29, -458), (29, -436),
                    (29, -436), (4, -436), (4, -436)), .2f, FigureMaterial.Shiny.In(0x46588E)).Lift(66)
                .Paint(static canvas =>
                {
                    using var line = new SKPaint { IsAntialias = true, Color = new(0xFF9CF0C8), Style = SKPaintStyle.Stroke, StrokeWidth = 2 };
                    canvas.DrawPath(Curves.Open((6, -446), (12, -446), (15, -453), (19, -440), (22, -446), (28, -446)), line);
                });
            for (var i = 0; i < 4; i++)
                body.Band(.7f, white, (-6 + i * 9, -432, 1.8f), (-6 + i * 9, -420, 1.8f)).Lift(70);
        }
        yield return new(Layer.Bodice, Bone.Chest, body.Render(), lift: 0);
        if (behind)
        {
            var pack = new Part();
            foreach (var side in new[] { -1, 1 })
                pack.Band(.9f, orange, (side * 30, -462, 17), (side * 31, -420, 18), (side * 30, -366, 17)).Lift(24);
            pack.Cushion(Curves.Mirrored((0, -486), (32, -484), (40, -470), (40, -390), (32, -374), (0, -372)), .5f, white).Lift(48);
            pack.Cushion(Curves.Oval(0, -440, 23, 23), .4f, FigureMaterial.Felt.In(0x46588E)).Lift(76);
            pack.Cushion(Curves.Oval(0, -440, 11, 11), .7f, FigureMaterial.Felt.In(0xF9CB62)).Lift(88);
            pack.Band(.6f, FigureMaterial.Felt.In(0xFFF6E4), (-19, -434, 2), (0, -437, 2.8f), (19, -447, 2)).Lift(98);
            foreach (var (x, color) in new[] { (-14f, 0xEE6B70u), (0f, 0xF9CB62u), (14f, 0x7CCBB5u) })
                pack.Cushion(Curves.Oval(x, -396, 5, 5), .8f, FigureMaterial.Shiny.In(color)).Lift(80);
            yield return new(Layer.Apron, Bone.Chest, pack.Render(), lift: 8);
        }
        foreach (var slot in Tailor.Sleeves(SleeveLength.Long, FigureMaterial.Cloth, wide: 1.16f, cuff: orange))
            yield return slot;
        var ring = new Part();
        ring.Band(.8f, steel,
            (-36, -512, 8), (-20, behind ? -504 : -498, 9), (0, behind ? -501 : -492, 9), (20, behind ? -504 : -498, 9), (36, -512, 8)).Lift(20);
        foreach (var x in new[] { -24f, 0, 24 })
            ring.Cushion(Curves.Oval(x, (behind ? -501 : -492) - x * x * .013f, 3, 3), .8f, FigureMaterial.Shiny.In(0xF9CB62)).Lift(36);
        yield return new(Layer.Collar, Bone.Chest, ring.Render(), lift: 4);
    }

    static void Crease(this Part part, int side, float y) =>
        part.Band(.5f, FigureMaterial.Cloth, (side * 29 - 27, y - 3, 5), (side * 30, y, 5.4f), (side * 29 + 28, y - 3, 5)).Drape(2);

    /// <summary>A helmet with an open visor.</summary>
    public static IEnumerable<Slot> Helmet(bool behind)
    {
        var part = new Part();
        float low = behind ? 44 : 0;
        var way = behind ? -1 : 1;
        part.Band(.7f, steel, (way * 112, Y - 190, 4), (way * 134, Y - 262, 3.4f)).Lift(40);
        part.Cushion(Curves.Oval(way * 136, Y - 272, 13, 13), .9f, FigureMaterial.Shiny.In(0xEE6B70)).Lift(46);
        Hats.Dome(part, white, low, 10);
        if (behind)
        {
            part.Cushion(Curves.Mirrored((0, Y - 92), (90, Y - 98), (172, Y - 122), (178, Y - 78), (96, Y - 42), (0, Y - 34)), .5f, blue).Lift(104);
            part.Cushion(Trims.Star(0, Y - 164, 34), .3f, orange).Drape(2);
        }
        else
        {
            part.Cushion(Curves.Mirrored(
                (0, Y - 210), (80, Y - 204), (140, Y - 164), (164, Y - 112), (150, Y - 88), (84, Y - 112), (0, Y - 120)), .35f, blue).Lift(112);
            var visor = part.Cushion(
                Curves.Mirrored((0, Y - 200), (76, Y - 194), (130, Y - 158), (150, Y - 114), (142, Y - 102), (80, Y - 124), (0, Y - 132)),
                .4f, FigureMaterial.Shiny.In(0xF6B84E) with { Half = new(1, .80f, .70f), Shade = new(.86f, .50f, .50f), GlossPower = 20 }).Lift(126);
            visor.Paint(static canvas =>
            {
                using var shine = new SKPaint
                {
                    IsAntialias = true,
                    Color = new(0x90FFFFFF),
                    Style = SKPaintStyle.Stroke,
                    StrokeWidth = 13,
                    StrokeCap = SKStrokeCap.Round,
                };
                canvas.DrawPath(Curves.Open((-108, Y - 142), (-76, Y - 168), (-44, Y - 180)), shine);
                canvas.DrawPath(Curves.Open((-22, Y - 185), (-16, Y - 186)), shine);
            });
        }
        foreach (var side in new[] { -1, 1 })
        {
            part.Cushion(Curves.Oval(side * 160, Y - 84, 30, 42), .6f, steel).Lift(116);
            part.Cushion(Curves.Oval(side * 164, Y - 84, 19, 29), .7f, orange).Lift(134);
        }
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);
    }

    /// <summary>Glasses whose lenses look like planets with rings.</summary>
    public static IEnumerable<Slot> Planets(bool behind) => GlassesAndStickers.Frame(behind,
        Curves.Oval(0, 0, 40, 40), 7, FigureMaterial.Shiny.In(0x8E9CEB) with { Gloss = .4f }, 0x48B8F0E8, 0x909C8CF0, more: static part =>
    {
        foreach (var side in new[] { -1, 1 })
        {
            var ring = Curves.Oval(0, 0, 66, 23).Op(Curves.Oval(0, -2, 56, 14), SKPathOp.Difference);
            ring.Transform(SKMatrix.CreateRotationDegrees(-14).PostConcat(SKMatrix.CreateTranslation(side * 63, Y + 24)));
            // Cut out the part of the ring that is behind the planet.
            var hidden = Curves.Closed((-60, 4), (-30, -2), (30, -18), (60, -26), (60, -70), (-60, -70));
            hidden.Transform(SKMatrix.CreateTranslation(side * 63, Y + 24));
            part.Cushion(ring.Op(hidden.Op(Curves.Oval(side * 63, Y + 10, 47, 47), SKPathOp.Intersect), SKPathOp.Difference),
                .8f, FigureMaterial.Shiny.In(0xF9CB62)).Lift(16);
        }
    });

    public static IEnumerable<Slot> MoonBoots(bool behind) => Footwear.Pair((part, x) =>
    {
        Footwear.Sole(part, x, behind, FigureMaterial.Leather.In(0x6A7AA8))
            .Crease(2, 2, 1, [.. new[] { -18f, -9, 0, 9, 18 }.Select(at => Curves.Open((x(at), -5), (x(at), 5)))]);
        Footwear.Upper(part, x, behind, Tailor.Rubber, -88, 20)
            .Crease(3.4f, 3.4f, 2.4f, Curves.Open((x(-21), -64), (x(0), -60), (x(21), -64)), Curves.Open((x(-21), -42), (x(0), -38), (x(24), -42)));
        part.Cushion(Curves.Closed((x(-21), -92), (x(0), -89), (x(21), -92), (x(21), -78), (x(0), -74), (x(-21), -78)), .7f, orange).Lift(18);
        part.Band(.4f, steel, (x(-26), -54, 4), (x(0), -50, 4.4f), (x(26), -54, 4)).Drape(3);
        if (!behind)
            part.Cushion(Trims.Star(x(2), -20, 10), .5f, FigureMaterial.Shiny.In(0xF9CB62)).Drape(2);
    });
}
