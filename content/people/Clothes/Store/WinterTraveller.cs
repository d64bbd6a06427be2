using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>An outfit for a polar expedition, sold in the style store.</summary>
static class WinterTraveller
{
    const float Y = FigureModel.EyeLine;

    static readonly FigureMaterial
        fur = FigureMaterial.Felt.In(0xFFF3E2), hide = FigureMaterial.Leather.In(0x9A6244),
        gold = FigureMaterial.Shiny.In(0xF3C65B), coral = FigureMaterial.Felt.In(0xE9705F);

    /// <summary>A quilted suit with a rucksack.</summary>
    public static IEnumerable<Slot> Expedition(bool behind)
    {
        var cloth = FigureMaterial.Cloth.In(0x8A6A5C);
        foreach (var slot in Bottoms.CreateTrousers(new() { Cloth = cloth, End = -98, KneeHalfWidth = 27, AnkleHalfWidth = 24 }))
            yield return slot;
        var part = new Part();
        var coat = part.Cushion(Tailor.GetLooseTopOutline(behind, 1.1f, -284, 14), .8f, FigureMaterial.Cloth).AddFolds();
        foreach (var y in new[] { -462f, -432, -366, -336, -310 })
            coat.Crease(3, 3.6f, 2.6f, Curves.Open((-80, y - 5), (0, y + 2), (80, y - 5)));
        Costumes.AddFurTrim(part, i => (MathF.Sin(i) * 78, -286 + MathF.Cos(i) * 10), -1.5f, 1.5f, 21, 8.5f, 56);
        part.Band(.4f, hide, (-62, -400, 6.5f), (0, -394, 7), (62, -400, 6.5f)).Lift(44);
        if (!behind)
        {
            part.Band(.3f, FigureMaterial.Cloth, (0, -484, 9), (0, -400, 9), (0, -296, 9)).Drape(2);
            part.Cushion(Curves.Closed((-11, -406), (11, -406), (11, -386), (-11, -386)), .4f, gold).Lift(58);
            part.Cushion(Curves.Closed((-5, -400), (5, -400), (5, -392), (-5, -392)), .3f, hide).Lift(66);
            foreach (var y in new[] { -446f, -424, -360, -330 })
            {
                part.Band(.6f, hide, (-16, y, 1.8f), (16, y, 1.8f)).Drape(1);
                part.Cushion(Curves.Oval(0, y, 10, 4.4f), .8f, FigureMaterial.Leather.In(0xE8B078)).Drape(1.4f);
            }
            foreach (var side in new[] { -1, 1 })
                Tailor.Pocket(part, side * 42, -366, 18, 36, FigureMaterial.Cloth, 0xFFF3E2);
        }
        yield return new(Layer.Bodice, Bone.Chest, part.Render(), lift: 6);
        foreach (var slot in Tailor.Sleeves(SleeveLength.Long, FigureMaterial.Cloth, wide: 1.14f, cuff: fur))
            yield return slot;
        if (behind)
            yield return new(Layer.Apron, Bone.Chest, Rucksack(), lift: 9);
        var scarf = new Part();
        if (!behind)
            foreach (var side in new[] { -1, 1 })
                scarf.Band(.4f, hide, (side * 40, -503, 5.5f), (side * 43, -470, 5.5f), (side * 52, -436, 5)).Lift(4);
        var stripes = ClothPatterns.Stripes(0xFFE9B0, 17, .36f);
        if (!behind)
        {
            var end = scarf.Band(.45f, coral, (18, -490, 12), (26, -446, 14), (23, -398, 15)).Lift(18).Knitted()
                .PrintPattern(ClothPatterns.Within(-446, -400, stripes));
            end.Crease(2, 2, 1.4f, Curves.Open((20, -478), (24, -420)));
            for (var i = 0; i < 6; i++)
                scarf.Band(.8f, coral, (11 + i * 5, -390, 2.2f), (10 + i * 5.4f, -374, 2.4f)).Lift(20);
        }
        foreach (var (y, wide) in new[] { (-494f, 11f), (-508f, 11f) })
            scarf.Band(.8f, coral,
                    (-38, y - 12, wide), (-18, y + (behind ? 1 : 3), wide), (0, y + (behind ? 2 : 6), wide),
                    (18, y + (behind ? 1 : 3), wide), (38, y - 12, wide)).Lift(30 + (y + 494) * -.4f).Knitted()
                .Crease(2, 2, 1.4f, Curves.Open((-36, y - 10), (0, y + 8), (36, y - 10)));
        yield return new(Layer.Collar, Bone.Chest, scarf.Render(), lift: 5);
    }

    // A rucksack with a rolled blanket below it
    static Sprite Rucksack()
    {
        var part = new Part();
        var (canvas, blanket) = (FigureMaterial.Cloth.In(0xC9915A), FigureMaterial.Felt.In(0x5FA79A));
        part.Cushion(Curves.Mirrored((0, -474), (42, -472), (52, -440), (54, -372), (46, -340), (0, -336)), .8f, canvas).Lift(20);
        foreach (var side in new[] { -1, 1 })
            part.Cushion(Curves.Closed((side * 44, -402), (side * 62, -398), (side * 63, -362), (side * 44, -356)), .6f, canvas).Lift(10);
        part.Cushion(Curves.Mirrored((0, -398), (30, -398), (34, -380), (32, -350), (0, -346)), .4f, canvas).Lift(62)
            .Stitch(Curves.Open((-27, -390), (-27, -356), (0, -352), (27, -356), (27, -390)), 0xFFF3E2, 4, 4, 1.4f);
        part.Cushion(Curves.Mirrored((0, -478), (46, -476), (54, -446), (46, -418), (0, -408)), .4f, canvas).Lift(58)
            .Stitch(Curves.Open((-46, -446), (-38, -424), (0, -415), (38, -424), (46, -446)), 0xFFF3E2, 4, 4, 1.4f);
        part.Band(.9f, blanket, (-48, -326, 16), (0, -323, 16), (48, -326, 16)).Lift(30)
            .PrintPattern(static (u, _) => MathF.Abs(MathF.Abs(u) - 42) < 4 ? ClothPatterns.ToPrintColor(0xFFE9B0) : default);
        foreach (var side in new[] { -1, 1 })
            part.Band(.4f, hide, (side * 22, -346, 4), (side * 23, -326, 4), (side * 22, -306, 4)).Lift(48);
        foreach (var side in new[] { -1, 1 })
        {
            part.Band(.4f, hide, (side * 24, -498, 4), (side * 25, -470, 4), (side * 25, -392, 4)).Lift(76);
            part.Cushion(Curves.Closed(
                (side * 25 - 7, -426), (side * 25 + 7, -426), (side * 25 + 7, -413), (side * 25 - 7, -413)), .5f, gold).Lift(88);
        }
        return part.Render();
    }

    /// <summary>A fur cap with ear flaps and a compass.</summary>
    public static IEnumerable<Slot> FurFlaps(bool behind)
    {
        var part = new Part();
        var cloth = FigureMaterial.Leather.In(0x6F8FC4) with { Gloss = .12f };
        var plush = fur with { Fuzz = .3f };
        Hats.Dome(part, cloth, behind ? 30 : 0, 4)
            .Crease(2.4f, 2.6f, 2,
                Curves.Open((0, Y - 246), (0, Y - 120)),
                Curves.Open((-12, Y - 244), (-88, Y - 200), (-112, Y - 110)),
                Curves.Open((12, Y - 244), (88, Y - 200), (112, Y - 110)));
        foreach (var side in new[] { -1, 1 })
        {
            part.Band(.7f, hide, (side * 158, Y + 46, 3), (side * 162, Y + 84, 3), (side * 156, Y + 108, 3)).Lift(60);
            part.Cushion(Curves.Oval(side * 156, Y + 116, 13, 13), .9f, fur).Lift(66);
            part.Cushion(Curves.Closed(
                (side * 118, Y - 116), (side * 172, Y - 116), (side * 188, Y - 40), (side * 186, Y + 26),
                (side * 158, Y + 62), (side * 130, Y + 30), (side * 126, Y - 40)), .8f, plush).Lift(88);
        }
        part.Cushion(behind
            ? Curves.Mirrored((0, Y - 98), (90, Y - 108), (166, Y - 132), (182, Y - 86), (100, Y - 36), (0, Y - 20))
            : Curves.Mirrored((0, Y - 204), (76, Y - 198), (136, Y - 172), (180, Y - 112), (176, Y - 78), (130, Y - 82), (66, Y - 92), (0, Y - 96)),
            .7f, plush).Lift(104);
        if (!behind)
        {
            part.Cushion(Curves.Oval(0, Y - 148, 27, 27), .4f, gold).Lift(168);
            part.Cushion(Curves.Oval(0, Y - 148, 20, 20), .2f, FigureMaterial.Felt.In(0xFFFBF2)).Lift(182);
            foreach (var way in new[] { -1, 1 })
                part.Cushion(Curves.Closed(
                    (way * 11, Y - 148 - way * 13), (way * 11, Y - 148 - way * 13), (5, Y - 144),
                    (5, Y - 144), (-5, Y - 152), (-5, Y - 152)), .4f, FigureMaterial.Shiny.In(way > 0 ? 0xE9604Fu : 0x5F7FB5)).Lift(190);
        }
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);
    }

    /// <summary>Snow goggles that reflect a sunset.</summary>
    public static IEnumerable<Slot> SnowGoggles(bool behind)
    {
        if (behind)
            yield break;
        static SKPath Pane(float grow) => Curves.Mirrored(
            (0, Y - 36 - grow), (60, Y - 42 - grow), (106 + grow, Y - 28 - grow), (116 + grow, Y + 8),
            (98 + grow * .7f, Y + 50 + grow), (50, Y + 56 + grow), (20, Y + 44 + grow), (0, Y + 30 + grow));
        yield return new(Layer.Glasses, Bone.Head, static canvas =>
        {
            using var pane = Pane(0);
            using var glass = new SKPaint
            {
                IsAntialias = true,
                Shader = SKShader.CreateLinearGradient(new(-90, Y - 40), new(60, Y + 60),
                    [new(0xB06A78D8), new(0x90F08CA8), new(0x8CFFC870)], SKShaderTileMode.Clamp),
            };
            canvas.DrawPath(pane, glass);
            canvas.ClipPath(pane, antialias: true);
            using var shine = new SKPaint { IsAntialias = true, Color = new(0x70FFFFFF), Style = SKPaintStyle.Stroke, StrokeWidth = 15 };
            canvas.DrawLine(-100, Y + 52, -40, Y - 50, shine);
            shine.StrokeWidth = 6;
            canvas.DrawLine(-76, Y + 56, -14, Y - 48, shine);
            canvas.DrawLine(64, Y + 60, 122, Y - 40, shine);
        });
        var part = new Part();
        part.Cushion(Pane(11).Op(Pane(-1), SKPathOp.Difference), .9f, FigureMaterial.Leather.In(0xFFF3E2)).Lift(8);
        yield return new(Layer.Glasses, Bone.Head, part.Render(), lift: 6);
    }

    public static IEnumerable<Slot> SnowBoots(bool behind) => Footwear.Pair((part, x) =>
    {
        Footwear.Sole(part, x, behind, FigureMaterial.Leather.In(0x6A4A44))
            .Crease(1.8f, 2, 1, [.. new[] { -18f, -9, 0, 9, 18 }.Select(at => Curves.Open((x(at), -5), (x(at), 5)))]);
        Footwear.Upper(part, x, behind, FigureMaterial.Felt, -98, 19.5f)
            .Crease(3, 3, 2.4f, Curves.Open((x(-20), -66), (x(0), -62), (x(20), -66)), Curves.Open((x(-20), -42), (x(0), -38), (x(22), -42)));
        for (var row = 0; row < 2; row++)
            for (var i = -3; i <= 3; i++)
                part.Cushion(Curves.Oval(x(i * 5.4f), -101 + row * 10 - MathF.Abs(i) * .5f, 6.4f, 7), .8f, fur).Lift(24 + i % 2 * 2 + row);
        if (behind)
            return;
        // A snowflake
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 3);
            (float, float, float) At(float far, float aside) => (x(1 + sin * far + cos * aside), -56 - cos * far + sin * aside, 1.7f);
            part.Band(.5f, fur, At(0, 0), At(14, 0)).Drape(2);
            part.Band(.5f, fur, At(12, -4.5f), At(8, 0), At(12, 4.5f)).Drape(2);
        }
        part.Cushion(Curves.Closed((x(-20), -22), (x(0), -28), (x(24), -21), (x(24), -9), (x(8), -4), (x(-8), -4), (x(-22), -9)), .5f, hide).Lift(18);
    });
}
