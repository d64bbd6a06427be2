using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>An outfit for a midnight gala, sold in the style store.</summary>
static class DarkRose
{
    const float Y = FigureModel.EyeLine;
    const uint Rose = 0xC23A5E;

    static readonly FigureMaterial
        night = FigureMaterial.Cloth.In(0x4A3552) with { Half = new(1, .86f, .96f), Shade = new(.84f, .62f, .80f) },
        velvet = FigureMaterial.Felt with { Gloss = .10f, GlossPower = 10 },
        silver = FigureMaterial.Shiny.In(0xE6DCEC);

    /// <summary>A velvet gown with roses. It is knee-length at the front and has a train at the back.</summary>
    public static IEnumerable<Slot> Gown(bool behind)
    {
        var train = new Skirt { Folds = 14, FoldDepth = 24, HemY = -42, Width = 166, FlareExponent = .72f, FoldSeed = 1.4f, Drop = 14 };
        if (!behind)
        {
            // The train of the gown hangs behind the legs.
            var lining = new Part();
            (train with { Folds = 30, FoldDepth = 8 }).Strip(lining, night, .5f, 1.03f, 0, 60, 5);
            train.Strip(lining, FigureMaterial.Cloth.In(0x7A3552), .3f, .96f, 6);
            yield return new(Layer.Inside, Bone.Chest, lining.Render(), lift: 0);
        }
        var skirt = new Part();
        if (behind)
        {
            (train with { Folds = 40, FoldDepth = 7 }).Strip(skirt, night, .8f, 1.04f, 0, 90, 6);
            train.Strip(skirt, velvet, 0, 1, 6).PrintPattern(Thorns((train.HemY - train.Top) * .9f), train.GetPointOnCloth);
            Trims.AddBow(skirt, 0, -386, 62, night);
            Costumes.AddRose(skirt, 0, -384, 17, Rose, 130);
        }
        else
        {
            var cut = new Skirt { Folds = 9, FoldDepth = 26, HemY = -232, Width = 134, FlareExponent = .66f, FoldSeed = 2.2f, Drop = 8 };
            for (var tier = 2; tier >= 0; tier--)
                (cut with { Folds = 34 - tier * 2, FoldDepth = 8, HemY = -226 + tier * 15, Width = 128 + tier * 5 })
                    .Strip(skirt, tier == 1 ? FigureMaterial.Cloth.In(0x9A3E5E) : night, .7f, 1.02f, -tier * 6, 56, 5);
            cut.Strip(skirt, velvet, 0, 1, 12, 10, 15);
            foreach (var (x, y, size) in new[] { (-62f, -262f, 15f), (66f, -270f, 13f), (34f, -368f, 12f), (18f, -358f, 9f) })
                Costumes.AddRose(skirt, x, y, size, Rose, 100);
        }
        yield return new(Layer.Skirt, Bone.Skirt, skirt.Render(), lift: 13);

        var bodice = new Part();
        var body = bodice.Cushion(behind
            ? Curves.Mirrored((0, -460), (24, -466), (46, -474), (52, -458), (50, -436), (46, -404), (24, -396), (0, -392))
            : Curves.Mirrored((0, -460), (0, -460), (13, -474), (32, -478), (47, -468), (51, -446), (46, -404), (24, -394), (0, -382)), .8f, velvet);
        foreach (var side in new[] { -1, 1 })
            body.Crease(1.6f, 1.6f, 1, Curves.Open((side * 30, -470), (side * 20, -430), (side * 14, -392)));
        if (!behind)
        {
            // Lace above the neckline
            for (var i = -4; i <= 4; i++)
                bodice.Cushion(Curves.Oval(i * 10.6f, -473 + (i == 0 ? 9 : 0) + MathF.Abs(i) * -.6f, 7, 6), .5f, night).Lift(42);
            Costumes.AddRose(bodice, 0, -456, 10, Rose, 64);
        }
        for (var i = 0; i < 4; i++)
            foreach (var side in new[] { -1, 1 })
                bodice.Band(.7f, silver, (side * 8, -440 + i * 10, 1.5f), (side * -8, -432 + i * 10, 1.5f)).Lift(54 + i);
        yield return new(Layer.Bodice, Bone.Chest, bodice.Render(), lift: 3);
        foreach (var side in new[] { -1, 1 })
        {
            var sleeve = new Part();
            float X(float x) => side * x;
            sleeve.Cushion(Curves.Closed(
                    (X(33), -474), (X(54), -490), (X(78), -482), (X(88), -458), (X(78), -438), (X(52), -434), (X(33), -446)), .7f, velvet)
                .Crease(3, 3, 2, Curves.Open((X(50), -486), (X(52), -438)), Curves.Open((X(64), -486), (X(70), -440)));
            yield return new(Layer.Sleeve, side < 0 ? Bone.ArmL : Bone.ArmR, sleeve.Render(), lift: 4);
            // Long gloves without fingers
            var glove = new Part();
            glove.Band(.9f, night, (X(52), -384, 15.5f), (X(52), -368, 15.5f), (X(52), -326, 12.5f))
                .PrintPattern(ClothPatterns.Dots(0x8E6E96, 8, 1.2f));
            glove.Cushion(Curves.Closed(
                (X(36), -400), (X(52), -397), (X(68), -400), (X(73), -386),
                (X(62), -381), (X(52), -385), (X(42), -381), (X(31), -386)), .5f, night).Lift(10);
            yield return new(Layer.Cuff, side < 0 ? Bone.ForearmL : Bone.ForearmR, glove.Render(), lift: 0);
        }
        var choker = new Part();
        choker.Band(.6f, night, (-19, -516, 5), (0, behind ? -513 : -508, 5.4f), (19, -516, 5)).Lift(10);
        if (!behind)
            choker.Cushion(Curves.Oval(0, -500, 5, 6.4f), .9f, FigureMaterial.Shiny.In(Rose)).Lift(20);
        yield return new(Layer.Collar, Bone.Chest, choker.Render(), lift: 2);
    }

    // A pattern with a thorny stalk and roses, all around the skirt
    static Pattern Thorns(float at) => ClothPatterns.Over(
        ClothPatterns.FlowerRow(at, 34, 11, 0xE0708C, 0x8E2A48, 0x6A8E78),
        ClothPatterns.Within(at - 16, at - 13, ClothPatterns.Stripes(0xE0A8BC, 99, 1)),
        ClothPatterns.Within(at + 13, at + 15, ClothPatterns.Stripes(0xE0A8BC, 99, 1)));

    /// <summary>A small hat with three roses and a short veil.</summary>
    public static IEnumerable<Slot> RoseVeil(bool behind)
    {
        var way = behind ? -1 : 1;
        float X(float x) => way * x;
        if (!behind)
            yield return new(Layer.Hat, Bone.Head, static canvas =>
            {
                using var veil = Curves.Closed(
                    (-40, Y - 190), (50, Y - 180), (140, Y - 160), (152, Y - 116), (114, Y - 98), (50, Y - 104), (-10, Y - 120), (-46, Y - 146));
                canvas.Save();
                canvas.ClipPath(veil, antialias: true);
                using var net = new SKPaint { IsAntialias = true, Color = new(0xD0A05A8E), Style = SKPaintStyle.Stroke, StrokeWidth = 2.2f };
                for (var i = -30; i < 30; i++)
                {
                    canvas.DrawLine(i * 17, Y - 240, i * 17 + 240, Y, net);
                    canvas.DrawLine(i * 17, Y - 240, i * 17 - 240, Y, net);
                }
                canvas.Restore();
                net.StrokeWidth = 5;
                canvas.DrawPath(veil, net);
            });
        var part = new Part();
        var felt = FigureMaterial.Felt.In(0x9A5592);
        SKPath Tilted(SKPath path)
        {
            path.Transform(SKMatrix.CreateRotationDegrees(way * 12, X(50), Y - 180));
            return path;
        }

        part.Cushion(Tilted(Curves.Closed(
            (X(-34), Y - 176), (X(-26), Y - 232), (X(6), Y - 252), (X(50), Y - 257), (X(94), Y - 252), (X(126), Y - 232), (X(134), Y - 176),
            (X(50), Y - 158))), .6f, felt).Lift(100);
        part.Cushion(Tilted(Curves.Closed(
            (X(-46), Y - 184), (X(50), Y - 174), (X(146), Y - 184), (X(148), Y - 164), (X(50), Y - 148), (X(-48), Y - 164))), .6f, felt).Lift(120);
        Costumes.AddRose(part, X(106), Y - 172, 27, 0xF0A0B8, 146);
        Costumes.AddRose(part, X(-4), Y - 196, 24, 0xF0A0B8, 148);
        Costumes.AddRose(part, X(50), Y - 188, 36, Rose, 160);
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 7);
    }

    /// <summary>Stockings with thorns and a rose.</summary>
    public static IEnumerable<Slot> ThornStockings(bool behind) => SocksAndTights.Knitted(-166, ribbed: false, print: static (u, v) =>
    {
        var x = u - MathF.Sign(u) * 27.5f;
        float a = (x + v * .5f) / 11, b = (x - v * .5f) / 11;
        return MathF.Abs(a - MathF.Round(a)) < .07f || MathF.Abs(b - MathF.Round(b)) < .07f ? ClothPatterns.ToPrintColor(0xD9A2BE, .75f) : default;
    }, rim: (part, side) =>
    {
        var x = side * 27.6f;
        part.Cushion(Curves.Closed(
            (x - 20, -168), (x, -165), (x + 20, -168), (x + 25, -157), (x + 18, -149), (x + 12, -153),
            (x + 6, -146), (x, -151), (x - 6, -146), (x - 12, -153), (x - 18, -149), (x - 25, -157)), .6f, FigureMaterial.Felt).Lift(8);
        if (!behind)
            Costumes.AddRose(part, x + side * 7, -155, 8.5f, Rose, 34);
    });

    /// <summary>Satin shoes with heels and petals.</summary>
    public static IEnumerable<Slot> RoseHeels(bool behind) => Footwear.Pair((part, x) =>
    {
        var satin = FigureMaterial.Cloth with { Gloss = .3f, GlossPower = 16 };
        if (behind)
        {
            part.Cushion(Curves.Closed((x(-6), -22), (x(6), -22), (x(6), 4), (x(-6), 4)), .7f, night);
            part.Cushion(Curves.Closed(
                (x(-16), -38), (x(0), -41), (x(16), -38), (x(19), -20), (x(13), -9), (x(0), -6), (x(-13), -9), (x(-19), -20)), .8f, satin).Lift(6);
        }
        else
        {
            part.Cushion(Curves.Closed(
                (x(-17), -34), (x(-17), -34), (x(-22), -15), (x(-19), -1), (x(-7), 5), (x(9), 5), (x(23), -1),
                (x(23), -15), (x(17), -34), (x(17), -34), (x(11), -19), (x(1), -15), (x(-11), -19)), .8f, satin).Lift(6);
            Costumes.AddRose(part, x(1), -11, 9.5f, Rose, 30);
            part.Band(.5f, satin, (x(-17), -34, 3), (x(0), -38, 3.2f), (x(17), -34, 3)).Lift(22);
            part.Cushion(Curves.Oval(x(15), -34, 3.6f, 3.6f), .9f, silver).Lift(28);
        }
    });
}
