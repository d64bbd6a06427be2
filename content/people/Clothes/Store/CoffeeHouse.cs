using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>A waiter's outfit, sold in the style store.</summary>
static class CoffeeHouse
{
    const float Y = FigureModel.EyeLine;

    static readonly FigureMaterial
        cream = FigureMaterial.Cloth.In(0xFFFBF4), gold = FigureMaterial.Shiny.In(0xF3C65B),
        bean = FigureMaterial.Felt.In(0x7A4A38);

    /// <summary>A waistcoat over a shirt, with a pocket watch.</summary>
    public static IEnumerable<Slot> Waistcoat(bool behind)
    {
        var part = new Part();
        part.Cushion(Tailor.GetLooseTopOutline(behind, 1, -372), .7f, cream);
        if (behind)
        {
            part.Cushion(Curves.Mirrored(
                    (0, -499), (24, -506), (41, -502), (46, -480), (49, -450), (58, -418),
                    (60, -372), (55, -352), (0, -349)), .8f, FigureMaterial.Cloth)
                .Lift(10).AddFolds().Crease(1.6f, 1.8f, 1, Curves.Open((0, -498), (0, -352)));
            part.Band(.4f, FigureMaterial.Cloth, (-46, -398, 5), (0, -393, 5), (46, -398, 5)).Lift(50);
            part.Cushion(Curves.Oval(0, -393, 8, 8).Op(Curves.Oval(0, -393, 4.5f, 4.5f), SKPathOp.Difference), .7f, gold).Lift(62);
        }
        else
        {
            part.Cushion(Curves.Mirrored(
                    (0, -432), (0, -432), (19, -478), (27, -506), (41, -502), (45, -480), (49, -450),
                    (58, -418), (60, -372), (52, -356), (17, -338), (17, -338), (0, -358), (0, -358)), .8f, FigureMaterial.Cloth).Lift(10)
                .Crease(1.6f, 1.8f, 1, Curves.Open((0, -430), (0, -356)));
            foreach (var side in new[] { -1, 1 })
            {
                part.Cushion(Curves.Closed(
                    (side * 1, -430), (side * 1, -430), (side * 18, -474), (side * 26, -505), (side * 38, -500),
                    (side * 38, -474), (side * 28, -468), (side * 30, -458), (side * 30, -458)), .35f, FigureMaterial.Cloth).Lift(42);
                part.Band(.5f, FigureMaterial.Cloth, (side * 26, -388, 3.4f), (side * 46, -392, 3.4f)).Lift(44);
            }
            for (var i = 0; i < 3; i++)
                part.Cushion(Curves.Oval(6, -416 + i * 20, 4, 4), .7f, gold).Lift(52);
            for (var i = 0; i < 8; i++)
                part.Cushion(Curves.Oval(9 + i * 4.2f, -394 + MathF.Sin(i * .449f) * 10, 2.2f, 2.2f), .8f, gold).Lift(56);
        }
        yield return new(Layer.Bodice, Bone.Chest, part.Render(), lift: 5);
        foreach (var slot in Tailor.Sleeves(SleeveLength.RolledUp, cream))
            yield return slot;
        var collar = new Part();
        Tailor.AddShirtCollar(collar, cream, behind);
        if (!behind)
            Trims.AddBow(collar, 0, -476, 27, FigureMaterial.Cloth.In(0x5FA48C), tails: false);
        yield return new(Layer.Collar, Bone.Chest, collar.Render(), lift: 3);
    }

    /// <summary>Trousers and a long apron with a notepad in its pocket.</summary>
    public static IEnumerable<Slot> LongApron(bool behind)
    {
        foreach (var slot in Bottoms.CreateTrousers(new() { End = -74, KneeHalfWidth = 27, AnkleHalfWidth = 24, HasTurnUps = true }))
            yield return slot;
        var part = new Part();
        if (behind)
        {
            // The apron's band is tied over all other clothes.
            part.Band(.4f, cream, (-57, -392, 5), (0, -386, 5), (57, -392, 5)).Lift(20);
            Trims.AddBow(part, 0, -394, 38, cream);
            yield return new(Layer.Apron, Bone.Chest, part.Render(), lift: 4);
            yield break;
        }
        var cut = new Skirt { Folds = 5, FoldDepth = 7, HemY = -186, Waist = 40, Width = 58, FlareExponent = .8f, Drop = 10, FoldSeed = 1.2f };
        var length = cut.HemY - cut.Top;
        cut.Strip(part, cream, 0, 1)
            .PrintPattern(ClothPatterns.Within(length * .86f, length * .92f, ClothPatterns.Stripes(0x5FA48C, 8, .5f)), cut.GetPointOnCloth);
        part.Band(.4f, cream, (-47, -400, 6), (0, -395, 6.5f), (47, -400, 6)).Lift(52);
        part.Cushion(Curves.Closed(
            (4, -322), (4, -322), (25, -326), (25, -326), (28, -290), (7, -288)), .2f, FigureMaterial.Cloth.In(0xF9D88C)).Lift(64);
        part.Band(.7f, FigureMaterial.Shiny.In(0xE9705F), (36, -330, 3), (33, -290, 3)).Lift(64);
        Tailor.Pocket(part, 20, -304, 25, 38, cream, 0x5FA48C, 72);
        // A cup that is embroidered on the apron
        part.Cushion(Curves.Oval(-10, -254, 10, 9).Op(Curves.Oval(-10, -254, 5.6f, 5), SKPathOp.Difference), .3f, bean).Drape(1);
        part.Cushion(Curves.Closed(
            (-12, -266), (-12, -266), (-46, -266), (-46, -266), (-43, -244), (-36, -237), (-22, -237), (-15, -244)), .3f, bean).Drape(1.4f);
        foreach (var x in new[] { -37f, -23 })
            part.Band(.5f, bean, (x, -272, 1.8f), (x + 4, -280, 1.8f), (x - 1, -289, 1.6f)).Drape(.8f);
        yield return new(Layer.Skirt, Bone.Skirt, part.Render(), lift: 8);
    }

    /// <summary>A hat that looks like a coffee cup.</summary>
    public static IEnumerable<Slot> Cup(bool behind)
    {
        var part = new Part();
        var china = FigureMaterial.Shiny.In(0xFFF6E8) with { Gloss = .4f };
        var way = behind ? -1 : 1;
        var turn = SKMatrix.CreateRotationDegrees(way * 8, 0, Y - 170).PostConcat(SKMatrix.CreateTranslation(way * 20, -4));
        SKPath At(SKPath path)
        {
            path.Transform(turn);
            return path;
        }

        part.Cushion(At(Curves.Oval(way * 82, Y - 218, 30, 29).Op(Curves.Oval(way * 82, Y - 218, 17, 16), SKPathOp.Difference)), .9f, china)
            .Lift(112);
        foreach (var (x, y, size) in new[]
        {
            (-44f, -258f, 26f), (44f, -258f, 26f), (0f, -268f, 34f), (-24f, -284f, 24f), (22f, -286f, 23f), (2f, -304f, 20f), (6f, -322f, 10f),
        })
            part.Cushion(At(Curves.Oval(way * x, Y + y, size, size * .78f)), .8f, FigureMaterial.Felt.In(0xFFFBF2)).Lift(112 + (300 + y) * .1f);
        part.Cushion(At(Curves.Oval(0, Y - 160, 118, 22)), .5f, china).Lift(116);
        part.Cushion(At(Curves.Closed(
            (-78, Y - 256), (-78, Y - 256), (0, Y - 244), (78, Y - 256), (78, Y - 256),
            (72, Y - 204), (44, Y - 168), (0, Y - 162), (-44, Y - 168), (-72, Y - 204))), .6f, china).Lift(128);
        part.Band(.5f, FigureMaterial.Shiny.In(0x6FB59C),
            [.. new[] { (-77f, -250f), (0f, -238f), (77f, -250f) }.Select(at => Rim(at.Item1, Y + at.Item2))])
            .Lift(180);
        if (!behind)
            part.Cushion(At(Trims.Heart(0, Y - 204, 19)), .4f, FigureMaterial.Shiny.In(0xE9705F)).Drape(2);
        foreach (var (x, y, tilt) in new[] { (-30f, -290f, 30f), (28f, -276f, -40f) })
            part.Cushion(At(Curves.Oval(way * x, Y + y, 11, 7.5f, tilt)), .8f, bean).Lift(154)
                .Crease(2, 2, 1, At(Curves.Open((way * x - 8, Y + y), (way * x + 8, Y + y))));
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 7);

        (float, float, float) Rim(float x, float y)
        {
            var to = turn.MapPoint(x, y);
            return (to.X, to.Y, 4.4f);
        }
    }

    /// <summary>Shoes with gaiters and buttons.</summary>
    public static IEnumerable<Slot> Gaiters(bool behind) => Footwear.Pair((part, x) =>
    {
        Footwear.Sole(part, x, behind, FigureMaterial.Leather.In(0x6A4234));
        Footwear.Upper(part, x, behind, Tailor.Hide, -40);
        part.Cushion(behind
            ? Curves.Closed((x(-18), -67), (x(0), -71), (x(18), -67), (x(20), -42), (x(22), -18), (x(0), -14), (x(-22), -18), (x(-20), -42))
            : Curves.Closed(
                (x(-18), -66), (x(0), -63), (x(18), -66), (x(21), -42), (x(26), -20),
                (x(12), -24), (x(1), -32), (x(-11), -24), (x(-24), -20), (x(-20), -42)), .8f, cream).Lift(12);
        if (behind)
            return;
        for (var i = 0; i < 3; i++)
            part.Cushion(Curves.Oval(x(12 + i * 1.5f), -54 + i * 11, 2.8f, 2.8f), .8f, gold).Lift(36);
    });
}
