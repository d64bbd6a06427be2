using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>A top with long sleeves.</summary>
sealed record Top
{
    public uint Colour { get; init; } = 0xF6C455;
    public uint Trim { get; init; } = 0xFFF6E8;
    public Pattern? Print { get; init; }
    public bool Knit { get; init; } = true;
    public bool Shirt { get; init; }

    /// <summary>Worn open over this.</summary>
    public uint? Over { get; init; }
    public float Width { get; init; } = 1;

    public IEnumerable<Slot> Parts()
    {
        yield return new(Layer.Bodice, Bone.Chest, Body(), Colour, 5);
        foreach (var side in new[] { -1, 1 })
        {
            yield return new(Layer.Sleeve, side < 0 ? Bone.ArmL : Bone.ArmR, Upper(side), Colour, 4);
            yield return new(Layer.Cuff, side < 0 ? Bone.ForearmL : Bone.ForearmR, Lower(side), Colour, 0);
        }
    }

    Clay Cloth => Knit ? Clay.Felt : Clay.Cloth;

    Sprite Body()
    {
        var part = new Part();
        float w = Width;
        if (Over is { } below)
            part.Cushion(Trace.Mirrored((0, -488), (20, -500), (40, -480), (40, -352), (0, -350)), .7f, Clay.Cloth.In(below));
        var hem = part.Cushion(Trace.Mirrored((0, -362), (52 * w, -366), (58 * w, -352), (52 * w, -337), (0, -332)), .8f, Cloth);
        for (var rib = -11; rib <= 11; rib++)
            hem.Crease(1.4f, 1.3f, 1, Trace.Open((rib * 5 * w, -362), (rib * 5 * w, -332)));

        var outline = Over == null
            ? Trace.Mirrored((0, -490), (17, -494), (26, -509), (26, -509), (48, -503), (64 * w, -488), (62 * w, -450), (57 * w, -405), (61 * w, -366), (54 * w, -350), (0, -345))
            : Trace.Mirrored((15, -345), (13, -400), (15, -450), (25, -509), (25, -509), (48, -503), (64 * w, -488), (62 * w, -450), (57 * w, -405), (61 * w, -366), (54 * w, -350));
        if (Over == null)
            Front(part.Cushion(outline, .8f, Cloth));
        else
            foreach (var side in new[] { -1, 1 })
            {
                var half = Trace.Closed((side * 12, -345), (side * 11, -400), (side * 14, -450), (side * 24, -509), (side * 24, -509), (side * 48, -503), (side * 64 * w, -488), (side * 62 * w, -450), (side * 57 * w, -405), (side * 61 * w, -366), (side * 54 * w, -350));
                Front(part.Cushion(half, .7f, Cloth).Lift(14));
                part.Band(.5f, Cloth, (side * 27, -506, 5), (side * 18, -470, 5.5f), (side * 12, -420, 5.5f), (side * 13, -340, 5.5f)).Lift(34);
                if (side > 0)
                    for (var i = 0; i < 4; i++)
                        Trims.Button(part, 13, -440 + i * 26, 4.4f, Clay.Cloth.In(Trim));
            }

        if (Shirt)
        {
            part.Band(.3f, Cloth, (0, -488, 6.5f), (0, -420, 6.5f), (0, -348, 6.5f)).Lift(38);
            for (var i = 0; i < 5; i++)
                Trims.Button(part, 0, -470 + i * 27, 3.8f, Clay.Cloth.In(Trim));
            foreach (var side in new[] { -1, 1 })
                part.Cushion(Trace.Closed((side * 1, -487), (side * 1, -487), (side * 22, -512), (side * 34, -506), (side * 35, -484), (side * 35, -484), (side * 18, -474)), .4f, Cloth).Lift(34)
                    .Stitch(Trace.Open((side * 6, -482), (side * 18, -478), (side * 31, -486), (side * 31, -502)), Trim, 3, 3, 1.1f);
        }
        else if (Over == null)
        {
            var neck = part.Band(.8f, Cloth, (-27, -508, 7), (-16, -493, 7.5f), (0, -488, 7.5f), (16, -493, 7.5f), (27, -508, 7)).Lift(30);
            for (var rib = -6; rib <= 6; rib++)
                neck.Crease(1.2f, 1.2f, .9f, Trace.Open((rib * 4.4f, -500 - rib * rib * .25f), (rib * 4.6f, -478 - rib * rib * .5f)));
        }
        return part.Render();
    }

    void Front(Piece cloth)
    {
        if (Knit)
            KnitOn(cloth, -66, 66, -510, -345);
        if (Print != null)
            cloth.Wear(Print);
        foreach (var side in new[] { -1, 1 })
            cloth.Crease(7, 3, 4, Trace.Open((side * 52, -460), (side * 36, -452)), Trace.Open((side * 54, -380), (side * 36, -366)), Trace.Open((side * 50, -396), (side * 38, -388)));
    }

    // Rows of small stitches, each like a V.
    static void KnitOn(Piece cloth, float left, float right, float top, float bottom) => cloth.Press(.9f, .7f, canvas =>
    {
        using var pen = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.3f };
        for (var x = left; x < right; x += 6.4f)
            for (var y = top; y < bottom; y += 5)
            {
                canvas.DrawLine(x, y, x + 3.2f, y + 3.4f, pen);
                canvas.DrawLine(x + 3.2f, y + 3.4f, x + 6.4f, y, pen);
            }
    });

    Sprite Upper(int side)
    {
        var part = new Part();
        var sleeve = part.Band(.9f, Cloth, (side * 47, -484, 23), (side * 53, -445, 22), (side * 52, -402, 19.5f));
        if (Knit)
            KnitOn(sleeve, side * 52 - 26, side * 52 + 26, -508, -378);
        if (Print != null)
            sleeve.Wear(Print);
        sleeve.Crease(5, 3, 3, Trace.Open((side * 34, -452), (side * 48, -444)), Trace.Open((side * 36, -424), (side * 52, -414)));
        return part.Render();
    }

    Sprite Lower(int side)
    {
        var part = new Part { FadeFrom = -422, FadeTo = -403 };
        float x = side * 52;
        var sleeve = part.Band(.9f, Cloth, (x, -402, 19.5f), (x, -372, 19.5f), (x, -345, 17));
        if (Knit)
            KnitOn(sleeve, x - 26, x + 26, -430, -330);
        if (Print != null)
            sleeve.Wear(Print);
        sleeve.Crease(5, 3, 3, Trace.Open((x - side * 18, -372), (x - side * 2, -364)), Trace.Open((x + side * 16, -390), (x + side * 2, -384)));
        var cuff = part.Cushion(Trace.Closed((x - 16, -346), (x, -343), (x + 16, -346), (x + 17, -328), (x, -324), (x - 17, -328)), .9f, Cloth).Lift(5);
        for (var rib = -3; rib <= 3; rib++)
            cuff.Crease(1.3f, 1.3f, 1, Trace.Open((x + rib * 4.6f, -344), (x + rib * 4.6f, -325)));
        return part.Render();
    }
}

/// <summary>Trousers with a turn-up.</summary>
sealed record Trousers(uint Colour, float End = -40, uint Stitch = 0xFFE2B0)
{
    public IEnumerable<Slot> Parts()
    {
        var hips = new Part();
        hips.Cushion(Trace.Mirrored((0, -398), (46, -400), (56, -362), (60, -318), (46, -286), (14, -290), (0, -298)), .8f, Clay.Cloth)
            .Crease(1.6f, 1.6f, 1, Trace.Open((0, -370), (0, -300)))
            .Crease(4, 3, 3, Trace.Open((8, -306), (34, -318)), Trace.Open((-8, -306), (-34, -318)));
        yield return new(Layer.Trousers, Bone.Hips, hips.Render(), Colour, 0);
        foreach (var side in new[] { -1, 1 })
        {
            float x = side * 27;
            var thigh = new Part();
            thigh.Band(.9f, Clay.Cloth, (x + side * 2, -316, 31), (x + side * 1.5f, -245, 27), (x, End > -160 ? -174 : End - 24, 23)).Stitch(Trace.Open((x + side * 23, -310), (x + side * 21, -250), (x + side * 18, -170)), Stitch, 3.5f, 3, .9f)
                .Crease(5, 5, 3, Trace.Open((x - side * 26, -304), (x - side * 2, -286)), Trace.Open((x - side * 24, -286), (x - side * 8, -274)), Trace.Open((x - side * 22, -190), (x + side * 2, -180)));
            if (End <= -160)
                TurnUp(thigh, x, 26);
            yield return new(Layer.Trousers, side < 0 ? Bone.LegL : Bone.LegR, thigh.Render(), Colour, 0);
            if (End <= -160)
                continue;
            var shin = new Part { FadeFrom = -197, FadeTo = -176 };
            shin.Band(.9f, Clay.Cloth, (x, -174, 23), (x, -110, 22.5f), (x, End - 6, 20)).Stitch(Trace.Open((x + side * 18, -180), (x + side * 17, -110), (x + side * 16, End)), Stitch, 3.5f, 3, .9f)
                .Crease(5, 5, 3, Trace.Open((x + side * 21, -158), (x, -147)), Trace.Open((x + side * 20, -143), (x + side * 6, -135)), Trace.Open((x - side * 20, -84), (x, -74)), Trace.Open((x + side * 19, -70), (x + side * 2, -61)));
            TurnUp(shin, x, 22.5f);
            yield return new(Layer.Trousers, side < 0 ? Bone.ShinL : Bone.ShinR, shin.Render(), Colour, 4);
        }
    }

    void TurnUp(Part part, float x, float half) =>
        part.Cushion(Trace.Closed((x - half, End - 10), (x, End - 7), (x + half, End - 10), (x + half + 1, End + 6), (x, End + 10), (x - half - 1, End + 6)), .7f, Clay.Cloth).Lift(8)
            .Paint(c => c.DrawColor(new SKColor(0x38FFFFFF)));
}

/// <summary>A bib apron with a spoon in its pocket.</summary>
static class Aprons
{
    public static Slot Bib(uint colour, uint thread)
    {
        var part = new Part();
        var linen = Clay.Cloth.In(colour);
        foreach (var side in new[] { -1, 1 })
            part.Band(.4f, linen, (side * 30, -462, 5), (side * 31, -488, 5), (side * 27, -508, 5)).Lift(30);
        part.Cushion(Trace.Mirrored((0, -468), (34, -470), (34, -470), (40, -424), (66, -400), (70, -320), (66, -236), (66, -236), (34, -226), (0, -223)), .7f, linen)
            .Crease(6, 5, 4, Trace.Open((-40, -330), (-46, -226)), Trace.Open((42, -330), (50, -226)), Trace.Open((-12, -300), (-12, -226)), Trace.Open((20, -290), (22, -226)))
            .Crease(4, 3, 3, Trace.Open((-58, -396), (-34, -388)), Trace.Open((58, -396), (34, -388)))
            .Stitch(Trace.Open((-29, -464), (29, -464)), thread, 4, 3.5f, 1.3f)
            .Stitch(Trace.Open((-61, -242), (-34, -233), (0, -230), (34, -233), (61, -242)), thread, 4, 3.5f, 1.3f);
        part.Band(.8f, Clay.Leather.In(0xC98B5A), (17, -345, 3.4f), (21, -392, 3.2f)).Lift(70);
        part.Cushion(Trace.Oval(22, -402, 9, 13, 8), .5f, Clay.Leather.In(0xC98B5A)).Lift(70);
        part.Cushion(Trace.Closed((-30, -372), (-30, -372), (30, -372), (30, -372), (29, -326), (20, -316), (-20, -316), (-29, -326)), .2f, linen).Lift(66)
            .Stitch(Trace.Open((-25, -366), (-25, -328), (-18, -321), (18, -321), (25, -328), (25, -366)), thread, 4, 3.5f, 1.3f);
        return new(Layer.Apron, Bone.Chest, part.Render(), lift: 5);
    }
}
