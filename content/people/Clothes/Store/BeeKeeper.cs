using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>A beekeeper's outfit, sold in the style store.</summary>
static class BeeKeeper
{
    const float Y = FigureModel.EyeLine;

    static readonly FigureMaterial
        straw = FigureMaterial.Felt.In(0xF6CB6C) with { Half = new(.97f, .83f, .70f), Shade = new(.82f, .58f, .44f) },
        honey = FigureMaterial.Shiny.In(0xF2992E) with { Half = new(1, .80f, .62f), Shade = new(.86f, .56f, .38f), GlossPower = 26 },
        gold = FigureMaterial.Shiny.In(0xF6BE45) with { Gloss = .4f }, wood = FigureMaterial.Leather.In(0xC98A54) with { Gloss = .16f },
        yellow = FigureMaterial.Felt.In(0xFFD24D), brown = FigureMaterial.Felt.In(0x5A3A30), cheek = FigureMaterial.Felt.In(0xF79A6E),
        linen = FigureMaterial.Cloth.In(0xFFF9E8) with { Half = new(.98f, .90f, .80f), Shade = new(.86f, .68f, .56f) },
        red = FigureMaterial.Felt.In(0xE8604F), ink = FigureMaterial.Shiny.In(0x4A2C2A),
        wing = FigureMaterial.Shiny.In(0xF4FAFF) with { Gloss = .3f };

    /// <summary>A white overall with a beehive around the waist. A bee looks out of its door.</summary>
    public static IEnumerable<Slot> Honeycomb(bool behind)
    {
        foreach (var slot in Bottoms.CreateTrousers(new()
        {
            End = -112,
            KneeHalfWidth = 33,
            AnkleHalfWidth = 30,
            DrawCuff = AddStrawCuff,
        }))
            yield return slot;
        yield return new(Layer.Skirt, Bone.Skirt, Hive(behind), lift: 13);
        var body = new Part();
        body.Cushion(Tailor.GetTuckedTopOutline(behind), .8f, FigureMaterial.Cloth).AddFolds();
        yield return new(Layer.Bodice, Bone.Chest, body.Render(), lift: 3);
        foreach (var slot in Tailor.Sleeves(SleeveLength.Long, FigureMaterial.Cloth, wide: 1.2f, cuff: red))
            yield return slot;
        yield return new(Layer.Collar, Bone.Chest, Scarf(behind), lift: 3);
    }

    static void AddStrawCuff(Part leg, float x)
    {
        var cuff = leg.Cushion(Curves.Closed(
            (x - 29, -124), (x, -120), (x + 29, -124), (x + 25, -103), (x, -98), (x - 25, -103)), .8f, straw).Lift(8);
        for (var i = -3; i <= 3; i++)
            cuff.Crease(1.8f, 2, 1.2f, Curves.Open((x + i * 7.4f, -124), (x + i * 6.8f, -99)));
    }

    static Sprite Scarf(bool behind)
    {
        var part = new Part();
        if (behind)
        {
            part.Cushion(Curves.Mirrored((0, -518), (28, -517), (42, -500), (24, -478), (0, -458), (0, -458)), .4f, red).Lift(24);
            return part.Render();
        }
        part.Band(.7f, red, (-36, -510, 8), (-18, -494, 10), (0, -487, 10), (18, -494, 10), (36, -510, 8)).Lift(20);
        foreach (var side in new[] { -1, 1 })
            part.Cushion(Curves.Closed(
                (0, -486), (side * 12, -484), (side * 29, -462), (side * 29, -462), (side * 10, -460), (side * 10, -460)), .4f, red).Lift(24);
        part.Cushion(Curves.Oval(0, -484, 8.5f, 8), .8f, red).Lift(36);
        return part.Render();
    }

    static Sprite Hive(bool behind)
    {
        const float door = -304;
        var part = new Part();
        // Rings of straw, from the hem to the waist
        foreach (var (y, half) in new[] { (-242f, 114f), (-274f, 111f), (-306f, 103f), (-338f, 90f), (-368f, 73f), (-393f, 54f) })
            AddRing(part, y, half);
        part.Cushion(Curves.Oval(0, door, 41, 40), .5f, FigureMaterial.Felt.In(0xFFF0CC)).Lift(78);
        part.Cushion(Curves.Oval(0, door, 32, 31), .1f, brown).Lift(96);
        if (behind)
        {
            // At the back, another bee is stuck in a hole.
            AddBeeFromBehind(part, 0, door);
            return part.Render();
        }
        AddBeeFace(part, 0, door + 2, 26);
        return part.Render();
    }

    static void AddRing(Part part, float y, float half)
    {
        var ring = part.Band(1, straw, [.. Enumerable.Range(-6, 13).Select(i => (i * half / 6, y - 7 + Sag(i * half / 6), 18f))])
            .Over((x, _) => Bulge(x, half));
        for (var i = -3; i <= 3; i++)
        {
            var x = half * MathF.Sin((i + y / 60) * .4f);
            ring.Crease(3, 3.4f, 2, Curves.Open((x - 4, y - 26 + Sag(x)), (x + 4, y + 12 + Sag(x))));
        }

        float Sag(float x) => 14 * MathF.Sqrt(MathF.Max(1 - x * x / (half * half), 0));
    }

    // Returns the height of a round hive at a distance from its middle.
    static float Bulge(float x, float half) => .5f * MathF.Sqrt(MathF.Max(half * half * 1.4f - x * x, 0));

    static void AddBeeFromBehind(Part part, float x, float y)
    {
        foreach (var side in new[] { -1, 1 })
        {
            part.Band(.8f, brown, (x + side * 9, y + 22, 3.4f), (x + side * 13, y + 36, 4)).Lift(104);
            part.Cushion(Curves.Oval(x + side * 27, y - 20, 24, 14, side * -36), .4f, wing).Lift(126);
        }
        part.Cushion(Curves.Oval(x, y, 29, 27), .9f, yellow).Lift(100).Paint(canvas =>
        {
            using var stripe = CreateStripe(9);
            foreach (var down in new[] { -14f, 7 })
                canvas.DrawPath(Curves.Open((x - 32, y + down - 6), (x, y + down + 3), (x + 32, y + down - 6)), stripe);
        });
    }

    static SKPaint CreateStripe(float width) =>
        new() { IsAntialias = true, Color = new(0xFF5A3A30), Style = SKPaintStyle.Stroke, StrokeWidth = width };

    static void AddBeeFace(Part part, float x, float y, float size)
    {
        foreach (var side in new[] { -1, 1 })
        {
            (float, float, float) Feeler(float across, float up) => (x + side * across * size, y - up * size, size * .07f);
            part.Band(.8f, brown, Feeler(.3f, .7f), Feeler(.42f, 1.15f), Feeler(.7f, 1.3f)).Lift(106);
            part.Cushion(Curves.Oval(x + side * .74f * size, y - size * 1.3f, size * .17f, size * .17f), .9f, brown).Lift(108);
        }
        part.Cushion(Curves.Oval(x, y, size, size * .9f), .8f, yellow).Lift(100);
        foreach (var side in new[] { -1, 1 })
        {
            var eye = x + side * .44f * size;
            part.Cushion(Curves.Oval(eye, y - size * .08f, size * .2f, size * .27f), .5f, ink).Drape(2);
            part.Cushion(Curves.Oval(eye - size * .07f, y - size * .18f, size * .08f, size * .09f), .3f, wing).Drape(1);
            part.Cushion(Curves.Oval(x + side * .68f * size, y + size * .3f, size * .17f, size * .11f), .2f, cheek).Drape(.6f);
        }
        part.Band(.5f, brown, (x - size * .2f, y + size * .26f, 1.7f), (x, y + size * .38f, 1.7f), (x + size * .2f, y + size * .26f, 1.7f)).Drape(1);
    }

    /// <summary>A straw hat with a honey dipper and a veil. One bee has settled inside the veil, and another wants to get in.</summary>
    public static IEnumerable<Slot> BeeVeil(bool behind)
    {
        if (behind)
        {
            var cloth = new Part();
            cloth.Cushion(Veil, .3f, linen).Lift(72).Crease(9, 8, 7,
                [.. new[] { -165f, -99, -33, 33, 99, 165 }.Select(x => Curves.Open((x, Y - 50), (x * 1.1f, Y + 40), (x * .9f, Y + 170)))]);
            AddBeeFromBehind(cloth, -140, Y + 74);
            yield return new(Layer.Hat, Bone.Head, cloth.Render(), lift: 8);
        }
        else
        {
            var bee = new Part();
            AddBee(bee, 140, Y + 74, 42);
            yield return new(Layer.Hat, Bone.Head, DrawGauze);
            yield return new(Layer.Hat, Bone.Head, bee.Render(), lift: 6);
            yield return new(Layer.Hat, Bone.Head, DrawNet);
        }
        yield return new(Layer.Hat, Bone.Head, StrawHat(behind), lift: 10);
    }

    static Sprite StrawHat(bool behind)
    {
        var part = new Part();
        var low = behind ? 40 : 0;
        var way = behind ? -1 : 1;
        part.Cushion(Curves.Mirrored(
                (0, Y - 250), (74, Y - 243), (130, Y - 210), (158, Y - 150),
                (156, Y - 104), (70, Y - 92 + low * .8f), (0, Y - 88 + low)), .72f, straw)
            .Lift(50).Plait(Y - 244, low);
        // The honey dipper is stuck in the ribbon.
        part.Band(.8f, wood, (way * 92, Y - 128 + low * .6f, 8), (way * 134, Y - 268, 8)).Lift(114);
        for (var i = 0; i < 5; i++)
            part.Cushion(Curves.Oval(way * (136 + i * 5), Y - 272 - i * 16, i is 0 or 4 ? 24 : 32, 11, way * 17), .8f, i > 1 ? honey : wood)
                .Lift(124 - i);
        part.Band(.4f, red,
            (-154, Y - 128 + low * .2f, 15), (-76, Y - 112 + low * .7f, 16), (0, Y - 107 + low, 16),
            (76, Y - 112 + low * .7f, 16), (154, Y - 128 + low * .2f, 15)).Lift(122);
        var brim = behind
            ? Curves.Mirrored((0, Y - 76), (76, Y - 84), (150, Y - 110), (218, Y - 98), (240, Y - 64), (184, Y - 30), (90, Y - 14), (0, Y - 10))
            : Curves.Mirrored((0, Y - 100), (76, Y - 105), (150, Y - 124), (218, Y - 104), (240, Y - 68), (184, Y - 42), (90, Y - 62), (0, Y - 69));
        part.Cushion(brim, .4f, straw).Lift(108).Plait(Y - 100, low);
        return part.Render();
    }

    // Presses the rows of plaited straw into a hat.
    static void Plait(this FigurePiece hat, float top, float low)
    {
        for (var y = top; y < top + 160; y += 20)
            hat.Crease(2.4f, 3, 1.6f, Curves.Open(
                (-236, y + 30), (-150, y + low * .2f), (0, y + 14 + low * .6f), (150, y + low * .2f), (236, y + 30)));
    }

    static SKPath Veil => Curves.Mirrored(
        (0, Y - 90), (120, Y - 90), (206, Y - 84), (202, Y), (194, Y + 70), (160, Y + 128), (84, Y + 152), (0, Y + 158));

    static void DrawGauze(SKCanvas canvas)
    {
        using var veil = Veil;
        using var gauze = new SKPaint { IsAntialias = true, Shader = CreateVeilShader(0, 0xB0) };
        canvas.DrawPath(veil, gauze);
    }

    // The veil is thin in front of the face and dense around it.
    static SKShader CreateVeilShader(byte middle, byte edge)
    {
        var cream = new SKColor(0xFFFFF6E4);
        return SKShader.CreateRadialGradient(
            new(0, Y + 20), 215, [cream.WithAlpha(middle), cream.WithAlpha(middle), cream.WithAlpha(edge)], [0, .5f, 1], SKShaderTileMode.Clamp);
    }

    static void DrawNet(SKCanvas canvas)
    {
        using var veil = Veil;
        using var net = new SKPaint { IsAntialias = true, Shader = CreateVeilShader(0x3C, 0xFF), Style = SKPaintStyle.Stroke, StrokeWidth = 2.6f };
        canvas.Save();
        canvas.ClipPath(veil, antialias: true);
        for (var x = -640; x < 640; x += 32)
        {
            canvas.DrawLine(x, Y - 100, x + 260, Y + 160, net);
            canvas.DrawLine(x, Y - 100, x - 260, Y + 160, net);
        }
        canvas.Restore();
        using var hem = new SKPaint
        {
            IsAntialias = true,
            Color = new(0xFFFFFBF2),
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 10,
            StrokeCap = SKStrokeCap.Round,
        };
        canvas.DrawPath(Curves.Open(
            (-196, Y + 60), (-160, Y + 128), (-84, Y + 152), (0, Y + 158), (84, Y + 152), (160, Y + 128), (196, Y + 60)), hem);
    }

    // Adds a bee that looks to the left.
    static void AddBee(Part part, float x, float y, float size)
    {
        foreach (var (by, turn) in new[] { (.5f, 24f), (.02f, -12f) })
            part.Cushion(Curves.Oval(x + by * size, y - size * .95f, size * .36f, size * .62f, turn), .4f, wing).Lift(4);
        part.Cushion(Curves.Oval(x + size * .25f, y, size, size * .74f), .9f, yellow).Lift(10).Paint(canvas =>
        {
            using var stripe = CreateStripe(size * .26f);
            foreach (var by in new[] { .3f, .85f })
                canvas.DrawPath(Curves.Open((x + by * size, y - size), (x + (by + .12f) * size, y), (x + by * size, y + size)), stripe);
        });
        part.Cushion(Curves.Oval(x - size * .62f, y - size * .06f, size * .56f, size * .56f), .9f, yellow).Lift(22);
        foreach (var by in new[] { -.9f, -.5f })
        {
            part.Band(.8f, brown, (x + by * size, y - size * .5f, size * .05f), (x + (by - .1f) * size, y - size * .9f, size * .05f)).Lift(34);
            part.Cushion(Curves.Oval(x + (by - .1f) * size, y - size * .94f, size * .12f, size * .12f), .9f, brown).Lift(36);
        }
        part.Cushion(Curves.Oval(x - size * .78f, y - size * .1f, size * .12f, size * .17f), .6f, ink).Drape(2);
        part.Cushion(Curves.Oval(x - size * .5f, y + size * .14f, size * .14f, size * .1f), .2f, cheek).Drape(.6f);
    }

    /// <summary>Six-cornered golden glasses, with two more cells that are full of honey.</summary>
    public static IEnumerable<Slot> Combs(bool behind) =>
        GlassesAndStickers.Frame(behind, Hexagon(0, 0, 50), 9, gold, 0x08FFD873, 0x60FFC04C, more: static part =>
        {
            foreach (var side in new[] { -1, 1 })
            {
                part.Cushion(Hexagon(side * 124, Y - 34, 25), .6f, gold).Lift(10);
                part.Cushion(Hexagon(side * 124, Y - 34, 17), .6f, honey).Lift(18);
            }
        });

    /// <summary>Striped rubber boots with the face of a bee.</summary>
    public static IEnumerable<Slot> HoneyBoots(bool behind) => Footwear.Pair((part, x) =>
    {
        Footwear.Sole(part, x, behind, brown);
        Footwear.Upper(part, x, behind, Tailor.Rubber, -104, 20);
        foreach (var y in new[] { -90f, -68 })
            part.Band(.3f, brown, (x(-19), y, 5), (x(0), y + 3, 5), (x(19), y, 5)).Lift(12);
        if (!behind)
            AddBeeFace(part, x(2), -24, 23);
    });

    static SKPath Hexagon(float x, float y, float radius)
    {
        var points = new (float, float)[12];
        for (var i = 0; i < points.Length; i++)
        {
            // Each corner is listed twice, which makes it sharp.
            var (sin, cos) = MathF.SinCos(i / 2 * MathF.PI / 3);
            points[i] = (x + cos * radius, y + sin * radius);
        }
        return Curves.Closed(points);
    }
}
