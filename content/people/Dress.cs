using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

enum Sleeve { None, Straps, Puff, Flutter }
enum Collar { None, Round, Bow, Sailor, Ruffle }
enum Hem { Plain, Lace, Flowers, Band }

/// <summary>A dress in a few words; cut and sewn into parts for the skeleton.</summary>
sealed record Dress
{
    public uint Colour { get; init; } = 0x8FD3C1;
    public uint Trim { get; init; } = 0xFFFBF4;
    public uint Accent { get; init; } = 0xF6C455;
    public Clay Cloth { get; init; } = Clay.Cloth;
    public Pattern? Print { get; init; }
    public Skirt Skirt { get; init; } = new();
    public Sleeve Sleeve { get; init; } = Sleeve.Puff;
    public Collar Collar { get; init; } = Collar.Round;
    public Hem Hem { get; init; } = Hem.Lace;
    public bool Sash { get; init; } = true;
    public bool Buttons { get; init; } = true;
    public bool WhiteSleeves { get; init; }
    public bool Apron { get; init; }
    public int Tiers { get; init; } = 1;

    Clay White => Clay.Cloth.In(Trim);
    Clay Bright => Clay.Cloth.In(Accent);

    /// <param name="behind">Seen from there.</param>
    public IEnumerable<Slot> Parts(bool behind = false)
    {
        yield return new(Layer.Skirt, Bone.Skirt, SkirtPart(behind), Colour, 13);
        yield return new(Layer.Bodice, Bone.Chest, behind ? BodiceBehind() : Bodice(), Colour, 2);
        if (!behind)
            yield return new(Layer.Inside, Bone.Chest, Inside(), Colour, 0);
        if (Sleeve is Sleeve.Puff or Sleeve.Flutter)
            foreach (var side in new[] { -1, 1 })
                yield return new(Layer.Sleeve, side < 0 ? Bone.ArmL : Bone.ArmR, SleevePart(side), WhiteSleeves ? Trim : Colour, 4);
        if (Collar != Collar.None)
            yield return new(Layer.Collar, Bone.Chest, behind ? CollarBehind() : CollarPart(), Colour, 3);
    }

    Sprite SkirtPart(bool behind)
    {
        var part = new Part();
        // The petticoat peeps out below.
        (Skirt with { Folds = Skirt.Folds * 2 + 5, FoldDepth = 7, Seed = 2, Width = Skirt.Width - 5 }).Strip(part, White, .7f, 1.055f, 0, Skirt.Folds * 6, 3);
        for (var tier = Tiers - 1; tier >= 0; tier--)
        {
            // The lower tiers come first; each upper one stands off a little.
            var cut = Skirt with { Seed = Skirt.Seed + tier * 1.3f };
            float from = tier == 0 ? 0 : (tier - .15f) / Tiers, to = (tier + 1f) / Tiers;
            var cloth = cut.Strip(part, Cloth, from, to, (Tiers - 1 - tier) * 7);
            if (Print != null)
                cloth.Wear(Print, cut.Cloth);
        }
        var length = Skirt.Hem - Skirt.Top;
        switch (Hem)
        {
            case Hem.Lace:
                Skirt.Strip(part, White, .90f, .955f, 1.6f, Skirt.Folds * 5, 5)
                    .Wear(Patterns.Within(length * .93f, length * .95f, Patterns.Dots(Colour, 7, 1.7f)), Skirt.Cloth);
                break;
            case Hem.Flowers:
                Skirt.Strip(part, Cloth, .74f, 1, .8f)
                    .Wear(Patterns.Over(
                        Patterns.FlowerRow(length * .87f, 27, 9.5f, 0xFFFFFF, Accent, 0x4FA58C),
                        Patterns.Within(length * .765f, length * .775f, Patterns.Stripes(Trim, 8, .6f)),
                        Patterns.Within(length * .955f, length * .965f, Patterns.Stripes(Trim, 8, .6f))), Skirt.Cloth);
                break;
            case Hem.Band:
                Skirt.Strip(part, White, .86f, .90f, 1);
                Skirt.Strip(part, White, .93f, .95f, 1);
                break;
        }
        if (Apron && !behind)
            ApronOn(part);
        return part.Render();
    }

    void ApronOn(Part part)
    {
        var cut = Skirt with { Width = Skirt.Width * .62f, Waist = 34, Hem = Skirt.Hem - 34, Drop = 16, FoldDepth = 8, Folds = 7 };
        cut.Strip(part, White, 0, 1, 24, 22, 5).Wear(Patterns.Within((cut.Hem - cut.Top) * .9f, (cut.Hem - cut.Top) * .92f, Patterns.Stripes(Accent, 7, .6f)), cut.Cloth);
    }

    Sprite Bodice()
    {
        var part = new Part();
        var neck = Sleeve == Sleeve.Straps
            ? Trace.Mirrored((0, -470), (30, -472), (34, -476), (34, -476), (47, -462), (48, -440), (46, -404), (46, -404), (24, -398), (0, -397))
            : Trace.Mirrored((0, -484), (15, -489), (25, -507), (25, -507), (46, -501), (59, -486), (57, -462), (51, -436), (46, -404), (46, -404), (24, -398), (0, -397));
        var front = part.Cushion(neck, .8f, Cloth);
        if (Print != null)
            front.Wear(Print);
        foreach (var side in new[] { -1, 1 })
        {
            front.Crease(1.5f, 1.4f, 1, Trace.Open((side * 33, -476), (side * 24, -440), (side * 22, -400)));
            front.Crease(5, 1.3f, 3, Trace.Open((side * 44, -412), (side * 36, -420)), Trace.Open((side * 12, -408), (side * 14, -424)));
            if (Sleeve == Sleeve.Straps)
                part.Band(.35f, Cloth, (side * 30, -468, 7), (side * 33, -490, 6.5f), (side * 32, -506, 6)).Lift(14);
        }
        if (Buttons)
            for (var i = 0; i < 3; i++)
                Trims.Button(part, 0, -462 + i * 18, 4.6f, Bright);
        if (Sash)
        {
            part.Band(.35f, Bright, (-48, -407, 7), (-24, -401, 7.5f), (0, -399, 7.5f), (24, -401, 7.5f), (48, -407, 7)).Lift(30)
                .Crease(1, 1, .8f, Trace.Open((-46, -408), (-22, -402), (0, -400)), Trace.Open((46, -406), (22, -398), (4, -397)));
            Trims.Bow(part, -18, -398, 29, Bright);
        }
        return part.Render();
    }

    Sprite BodiceBehind()
    {
        var part = new Part();
        var back = part.Cushion(Trace.Mirrored((0, -501), (15, -503), (25, -507), (25, -507), (46, -501), (59, -486), (57, -462), (51, -436), (46, -404), (46, -404), (24, -398), (0, -397)), .8f, Cloth);
        if (Print != null)
            back.Wear(Print);
        back.Crease(1.6f, 1.8f, 1, Trace.Open((0, -502), (0, -400)));
        foreach (var side in new[] { -1, 1 })
            back.Crease(1.5f, 1.4f, 1, Trace.Open((side * 33, -476), (side * 24, -440), (side * 22, -400)))
                .Crease(5, 1.3f, 3, Trace.Open((side * 44, -412), (side * 36, -420)), Trace.Open((side * 12, -408), (side * 14, -424)));
        if (Buttons)
            for (var i = 0; i < 4; i++)
                Trims.Button(part, 5, -482 + i * 20, 4, White);
        if (Sash)
        {
            part.Band(.35f, Bright, (-48, -407, 7), (-24, -401, 7.5f), (0, -399, 7.5f), (24, -401, 7.5f), (48, -407, 7)).Lift(30);
            Trims.Bow(part, 0, -399, 46, Bright);
        }
        return part.Render();
    }

    // The back of the neckline: seen when the dress hangs by itself.
    Sprite Inside()
    {
        var part = new Part();
        part.Cushion(Trace.Mirrored((0, -499), (25, -506), (30, -480), (0, -470)), .2f, Cloth)
            .Paint(c => c.DrawColor(new SKColor(0x386A2A3A)));
        return part.Render();
    }

    Sprite SleevePart(int side)
    {
        var part = new Part();
        float X(float x) => side * x;
        var cloth = WhiteSleeves ? Clay.Cloth : Cloth;
        if (Sleeve == Sleeve.Flutter)
        {
            part.Cushion(Trace.Closed((X(34), -500), (X(52), -508), (X(74), -492), (X(90), -456), (X(76), -448), (X(60), -452), (X(44), -452), (X(34), -470)), .6f, cloth)
                .Crease(3, 3.5f, 2.5f, Trace.Open((X(56), -490), (X(66), -452)), Trace.Open((X(64), -488), (X(80), -454)), Trace.Open((X(48), -490), (X(50), -456)));
            return part.Render();
        }
        var puff = part.Cushion(Trace.Closed((X(33), -494), (X(52), -509), (X(74), -500), (X(87), -474), (X(80), -448), (X(66), -438), (X(42), -438), (X(29), -450), (X(28), -474)), .8f, cloth);
        if (Print != null && !WhiteSleeves)
            puff.Wear(Print);
        for (var i = 0; i < 5; i++)
        {
            var x = 38 + i * 8;
            puff.Crease(2.4f, 3.2f, 1.8f, Trace.Open((X(x), -437), (X(x + (i - 2) * 2.5f), -450), (X(x + (i - 2) * 4), -459 + MathF.Abs(i - 2) * 2)));
            puff.Crease(2, 1.6f, 1.8f, Trace.Open((X(40 + i * 7), -504 + MathF.Abs(i - 1.5f) * 3), (X(41 + i * 8), -491)));
        }
        part.Band(.6f, White, (X(33), -437, 5.5f), (X(54), -433, 6), (X(74), -437, 5.5f)).Lift(22)
            .Crease(1, .8f, .7f, Trace.Open((X(34), -435), (X(54), -431), (X(73), -435)));
        return part.Render();
    }

    Sprite CollarBehind()
    {
        var part = new Part();
        var deep = Collar == Collar.Sailor ? -440f : -466;
        foreach (var side in new[] { -1, 1 })
        {
            float X(float x) => side * x;
            part.Cushion(Trace.Closed((X(1), -505), (X(12), -508), (X(22), -513), (X(22), -513), (X(40), -506), (X(52), -490), (X(48), deep - 4), (X(26), deep + 2), (X(2), deep), (X(2), deep)), .45f, White)
                .Stitch(Trace.Open((X(7), deep - 6), (X(26), deep - 4), (X(42), deep - 9), (X(46), -490)), Accent, 3.5f, 3.5f, 1.5f);
        }
        return part.Render();
    }

    Sprite CollarPart()
    {
        var part = new Part();
        foreach (var side in new[] { -1, 1 })
        {
            float X(float x) => side * x;
            if (Collar == Collar.Round)
            {
                var edge = Trace.Open((X(6), -474), (X(24), -467), (X(40), -473), (X(46), -488));
                part.Cushion(Trace.Closed((X(1), -486), (X(1), -486), (X(13), -494), (X(21), -510), (X(21), -510), (X(38), -507), (X(51), -492), (X(46), -472), (X(27), -461), (X(8), -468)), .45f, White)
                    .Stitch(edge, Accent, 3.5f, 3.5f, 1.5f)
                    .Paint(c =>
                    {
                        using var petal = new SKPaint { IsAntialias = true, Color = new SKColor(Colour | 0xFF000000) };
                        using var heart = new SKPaint { IsAntialias = true, Color = new SKColor(Accent | 0xFF000000) };
                        for (var i = 0; i < 5; i++)
                            c.DrawCircle(X(29) + 3.6f * MathF.Cos(i * 1.2566f), -482 + 3.6f * MathF.Sin(i * 1.2566f), 2.6f, petal);
                        c.DrawCircle(X(29), -482, 2.1f, heart);
                    });
            }
            else if (Collar == Collar.Ruffle)
                part.Cushion(Trace.Closed((X(0), -486), (X(14), -492), (X(23), -508), (X(36), -504), (X(34), -490), (X(28), -478), (X(14), -472), (X(0), -470)), .6f, White)
                    .Crease(1.8f, 2.2f, 1.2f, Trace.Open((X(6), -486), (X(7), -472)), Trace.Open((X(14), -489), (X(19), -476)), Trace.Open((X(19), -496), (X(30), -484)), Trace.Open((X(23), -503), (X(36), -498)));
        }
        if (Collar == Collar.Sailor)
        {
            part.Cushion(Trace.Mirrored((0, -458), (0, -458), (12, -474), (22, -509), (22, -509), (52, -503), (58, -488), (40, -468), (12, -446), (0, -442)), .4f, White)
                .Paint(c =>
                {
                    using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.2f, Color = new SKColor(Colour | 0xFF000000) };
                    c.DrawPath(Trace.Open((-52, -487), (-36, -471), (-11, -451), (0, -447), (11, -451), (36, -471), (52, -487)), line);
                });
            Trims.Bow(part, 0, -450, 22, Bright);
        }
        if (Collar == Collar.Bow)
            Trims.Bow(part, 0, -480, 25, Bright);
        return part.Render();
    }
}
