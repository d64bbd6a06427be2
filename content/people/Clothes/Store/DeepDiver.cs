using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>An old-fashioned diving suit, sold in the style store.</summary>
static class DeepDiver
{
    const float Y = FigureModel.EyeLine;

    static readonly FigureMaterial
        copper = FigureMaterial.Shiny.In(0xDE8A62) with { Half = new(.93f, .74f, .68f), Shade = new(.62f, .40f, .44f), Gloss = .5f, GlossPower = 24 },
        brass = FigureMaterial.Shiny.In(0xF8CF6C) with { Gloss = .45f }, wood = FigureMaterial.Leather.In(0x9A5C3A) with { Gloss = .2f },
        rope = FigureMaterial.Felt.In(0xFFE9B8) with { Half = new(.98f, .86f, .72f), Shade = new(.80f, .58f, .46f) },
        coral = FigureMaterial.Felt.In(0xF2695C), blush = FigureMaterial.Felt.In(0xFFB3A2), gold = FigureMaterial.Felt.In(0xFFB52E),
        navy = FigureMaterial.Cloth.In(0x3F6FA8), white = FigureMaterial.Shiny.In(0xFFFDF6) with { Gloss = .3f },
        water = FigureMaterial.Shiny.In(0x8FDDEA), ink = FigureMaterial.Shiny.In(0x4A2C2A);

    /// <summary>A canvas suit with a copper collar and a rope. It has a starfish for a medal, and a crab on the back.</summary>
    public static IEnumerable<Slot> Diver(bool behind)
    {
        foreach (var slot in Bottoms.CreateTrousers(new()
        {
            End = -88,
            KneeHalfWidth = 35,
            AnkleHalfWidth = 31,
            DrawCuff = static (part, x) => part.Band(.8f, copper, (x - 28, -92, 7), (x, -87, 8), (x + 28, -92, 7)).Lift(14),
            DecorateLeg = (part, side, isShin) =>
            {
                var x = side * 31;
                foreach (var y in isShin ? [-112f] : new[] { -246f, -220, -194 })
                    part.Band(.5f, FigureMaterial.Cloth, (x - 36, y - 5, 8), (x, y, 9), (x + 36, y - 5, 8)).Drape(3);
                if (isShin && !behind)
                    AddKneePatch(part, x);
            },
        }))
            yield return slot;
        // The suit's body fades out towards the legs, so that there is no visible seam.
        var body = new Part { FadeStartY = -286, FadeEndY = -318 };
        body.Cushion(Curves.Mirrored(
            (0, -500), (26, -509), (48, -503), (68, -488), (68, -450), (64, -405), (63, -370),
            (57, -330), (55, -300), (54, -200), (0, -200)), .85f, FigureMaterial.Cloth).Lift(4).AddFolds();
        yield return new(Layer.Bodice, Bone.Chest, body.Render(), lift: 0);
        var trims = new Part();
        AddRope(trims, isTied: !behind);
        if (behind)
            AddCrab(trims, -312);
        else
            AddStarfish(trims, 0, -419, 40, coral);
        yield return new(Layer.Apron, Bone.Chest, trims.Render(), lift: 6);
        foreach (var slot in Tailor.Sleeves(SleeveLength.Long, FigureMaterial.Cloth, wide: 1.22f, cuff: copper))
            yield return slot;
        yield return new(Layer.Collar, Bone.Chest, Collar(behind), lift: 6);
    }

    static void AddKneePatch(Part part, float x)
    {
        part.Cushion(Curves.Closed(
                (x - 24, -174), (x - 24, -174), (x + 24, -174), (x + 24, -174), (x + 22, -126), (x + 22, -126), (x - 22, -126), (x - 22, -126)),
            .2f, rope).Drape(2);
        foreach (var (across, y) in new[] { (-15f, -165f), (15f, -165f), (-14f, -136f), (14f, -136f) })
            part.Cushion(Curves.Oval(x + across, y, 4.6f, 4.6f), .8f, copper).Drape(1);
    }

    static Sprite Collar(bool behind)
    {
        var part = new Part();
        var low = behind ? 0 : 8;
        part.Cushion(Curves.Mirrored((0, -512), (40, -510), (72, -494), (82, -470), (64, -456), (30, -452), (0, -451)), .5f, copper).Lift(10);
        part.Band(.8f, brass, (-40, -512, 9), (-22, -504 + low, 10), (0, -500 + low, 10), (22, -504 + low, 10), (40, -512, 9)).Lift(40);
        foreach (var (x, y) in new[] { (-62f, -477f), (-33f, -467f), (0f, -465f), (33f, -467f), (62f, -477f) })
            part.Cushion(Curves.Oval(x, y, 8, 7.4f), .8f, brass).Lift(46);
        return part.Render();
    }

    // Adds a thick rope around the waist.
    static void AddRope(Part part, bool isTied)
    {
        for (var i = -5; i <= 5; i++)
            AddTwist(i * 14, -372 - i * i * .3f, -56);
        if (!isTied)
            return;
        foreach (var (side, count) in new[] { (-1, 4), (1, 5) })
            for (var i = count; i > 0; i--)
                AddTwist(side * (8 + i * 3.4f), -372 + i * 13, side * 24);
        part.Cushion(Curves.Oval(0, -370, 17, 15), .8f, rope).Lift(70).Crease(3, 4, 1.4f, Curves.Open((-12, -364), (2, -374), (12, -382)));

        void AddTwist(float x, float y, float turn) => part.Cushion(Curves.Oval(x, y, 15, 9, turn), .8f, rope).Lift(56);
    }

    static void AddStarfish(Part part, float x, float y, float size, FigureMaterial surface)
    {
        part.Cushion(Trims.Star(x, y, size, 8, .54f), .7f, surface).Lift(70);
        foreach (var side in new[] { -1, 1 })
        {
            part.Cushion(Curves.Oval(x + side * size * .22f, y - size * .04f, size * .1f, size * .15f), .6f, ink).Drape(2);
            part.Cushion(Curves.Oval(x + side * size * .4f, y + size * .16f, size * .11f, size * .07f), .3f, blush).Drape(1);
        }
        part.Band(.5f, ink, (x - size * .12f, y + size * .16f, 2), (x, y + size * .24f, 2), (x + size * .12f, y + size * .16f, 2)).Drape(1);
    }

    // Adds a crab that holds on to the rope.
    static void AddCrab(Part part, float y)
    {
        foreach (var side in new[] { -1, 1 })
        {
            foreach (var (far, down) in new[] { (40f, -2f), (38f, 10f), (30f, 20f) })
                part.Band(.8f, coral, (side * 14, y + 2, 4), (side * (far - 6), y + down - 6, 4), (side * far, y + down + 4, 3)).Lift(60);
            part.Band(.8f, coral, (side * 18, y - 6, 5), (side * 34, y - 18, 5), (side * 30, y - 30, 5)).Lift(62);
            part.Cushion(Curves.Oval(side * 30, y - 38, 14, 13, side * 20), .8f, coral).Lift(64)
                .Crease(3, 6, 1, Curves.Open((side * 26, y - 54), (side * 29, y - 40)));
            part.Band(.8f, coral, (side * 9, y - 12, 3), (side * 10, y - 25, 3)).Lift(66);
            part.Cushion(Curves.Oval(side * 10, y - 28, 6, 6.6f), .8f, white).Lift(70);
            part.Cushion(Curves.Oval(side * 9, y - 28, 3, 3.6f), .5f, ink).Drape(2);
        }
        part.Cushion(Curves.Oval(0, y, 28, 19), .8f, coral).Lift(66);
    }

    /// <summary>A copper helmet whose window is open. A goldfish steers it.</summary>
    public static IEnumerable<Slot> Porthole(bool behind)
    {
        var part = new Part();
        AddHelmsman(part, behind ? -1 : 1);
        var shell = part.Cushion(Curves.Mirrored(
            (0, Y - 252), (84, Y - 238), (148, Y - 186), (182, Y - 106), (188, Y - 14), (172, Y + 70), (134, Y + 122), (70, Y + 142), (0, Y + 146)),
            .62f, copper).Lift(60);
        if (behind)
        {
            AddWindow(part, 0, Y - 46, 78, 78);
            AddFish(part, 0, Y - 46, 40, 170);
        }
        else
        {
            using var opening = Curves.Oval(0, Y + 4, 130, 122);
            shell.Without(opening);
            part.Cushion(Curves.Oval(0, Y + 4, 152, 144).Op(opening, SKPathOp.Difference), .9f, brass).Lift(130);
            for (var i = 0; i < 8; i++)
            {
                var (sin, cos) = MathF.SinCos((i + .5f) * MathF.PI / 4);
                part.Cushion(Curves.Oval(cos * 142, Y + 4 + sin * 134, 10, 10), .8f, copper).Lift(150);
            }
            // The hinge and the open window, which is seen from the side
            part.Band(.8f, brass, (-140, Y + 4, 16), (-196, Y + 4, 14)).Lift(140);
            AddWindow(part, -206, Y + 4, 38, 112);
        }
        yield return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);
    }

    static void AddWindow(Part part, float x, float y, float halfWidth, float halfHeight)
    {
        part.Cushion(Curves.Oval(x, y, halfWidth, halfHeight), .5f, brass).Lift(140);
        part.Cushion(Curves.Oval(x, y, halfWidth - 14, halfHeight - 16), .2f, water).Lift(164).Paint(canvas =>
        {
            using var shine = new SKPaint { IsAntialias = true, Color = new(0xB0FFFFFF), Style = SKPaintStyle.Stroke, StrokeWidth = halfHeight / 8 };
            canvas.DrawLine(x - halfWidth, y + halfHeight * .3f, x + halfWidth, y - halfHeight * .5f, shine);
        });
    }

    // Adds a fish that swims to the left.
    static void AddFish(Part part, float x, float y, float size, float lift)
    {
        part.Cushion(Curves.Closed(
            (x + size * .5f, y), (x + size, y - size * .6f), (x + size * 1.1f, y - size * .5f), (x + size * .9f, y),
            (x + size * 1.1f, y + size * .5f), (x + size, y + size * .6f)), .5f, coral).Lift(lift);
        part.Cushion(Curves.Oval(x - size * .1f, y, size * .86f, size * .62f), .7f, coral).Lift(lift + 2);
        part.Cushion(Curves.Oval(x - size * .44f, y - size * .1f, size * .2f, size * .22f), .5f, white).Drape(2);
        part.Cushion(Curves.Oval(x - size * .48f, y - size * .1f, size * .12f, size * .14f), .5f, ink).Drape(1);
    }

    // Adds a goldfish with a sailor's cap and a steering wheel.
    static void AddHelmsman(Part part, int way)
    {
        float X(float x) => way * x;
        part.Cushion(Curves.Closed(
                (X(80), Y - 292), (X(118), Y - 350), (X(152), Y - 346), (X(136), Y - 298), (X(152), Y - 250), (X(118), Y - 246)), .5f, coral)
            .Crease(3, 4, 2, Curves.Open((X(96), Y - 300), (X(134), Y - 330)), Curves.Open((X(96), Y - 290), (X(134), Y - 266)));
        part.Cushion(Curves.Oval(X(-18), Y - 272, 26, 11, way * -14), .6f, coral).Lift(76);
        part.Cushion(Curves.Oval(X(52), Y - 292, 62, 54), .8f, gold).Lift(40);
        part.Cushion(Curves.Closed(
                (X(62), Y - 290), (X(62), Y - 290), (X(90), Y - 296), (X(98), Y - 278), (X(84), Y - 262), (X(66), Y - 266)), .5f, coral).Lift(100)
            .Crease(3, 4, 2, Curves.Open((X(70), Y - 282), (X(90), Y - 284)), Curves.Open((X(70), Y - 276), (X(84), Y - 270)));
        part.Cushion(Curves.Oval(X(22), Y - 306, 17, 19), .5f, white).Lift(94);
        part.Cushion(Curves.Oval(X(18), Y - 304, 9.5f, 11.5f), .5f, ink).Lift(104);
        part.Band(.6f, ink, (X(-6), Y - 274, 2.6f), (X(6), Y - 268, 3), (X(18), Y - 272, 2.6f)).Drape(2);
        part.Cushion(Tilted((0, -34), (28, -32), (38, -18), (27, 0), (0, 4)), .7f, white).Lift(94);
        part.Cushion(Tilted((0, -4), (28, -6), (29, 9), (0, 13)), .5f, navy).Lift(110);
        AddSteeringWheel(part, X(-66), Y - 286);

        SKPath Tilted(params (float, float)[] cap)
        {
            var path = Curves.Mirrored(cap);
            path.Transform(SKMatrix.CreateRotationDegrees(way * 12).PostConcat(SKMatrix.CreateTranslation(X(58), Y - 340)));
            return path;
        }
    }

    static void AddSteeringWheel(Part part, float x, float y)
    {
        part.Cushion(Curves.Oval(x, y, 44, 44).Op(Curves.Oval(x, y, 29, 29), SKPathOp.Difference), .9f, wood).Lift(60);
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.PI / 3);
            part.Band(.8f, wood, (x + cos * 60, y + sin * 60, 7), (x - cos * 60, y - sin * 60, 7)).Lift(64);
        }
        part.Cushion(Curves.Oval(x, y, 14, 14), .8f, brass).Lift(80);
    }

    /// <summary>A starfish that clings to one cheek.</summary>
    public static IEnumerable<Slot> Starfish(bool behind)
    {
        if (behind)
            yield break;
        var part = new Part();
        AddStarfish(part, 82, Y + 71, 32, gold);
        yield return GlassesAndStickers.Sticker(part);
    }

    /// <summary>Heavy boots with thick soles. A fish swims behind the window in each toe cap.</summary>
    public static IEnumerable<Slot> Lead(bool behind) => Footwear.Pair((part, x) =>
    {
        Footwear.Sole(part, x, behind, brass);
        Footwear.Upper(part, x, behind, Tailor.Hide, -98, 20).Lift(8);
        part.Band(.6f, copper, (x(-19), -95, 5), (x(0), -92, 5), (x(19), -95, 5)).Lift(24);
        if (behind)
            return;
        part.Cushion(Curves.Closed(
            (x(-25), -24), (x(-16), -44), (x(2), -51), (x(20), -44), (x(30), -24), (x(29), -10), (x(2), -6), (x(-25), -10)), .8f, copper).Lift(26);
        part.Cushion(Curves.Oval(x(2), -27, 21, 19), .4f, brass).Lift(50);
        part.Cushion(Curves.Oval(x(2), -27, 16, 14.5f), .2f, water).Lift(60);
        AddFish(part, x(2), -27, 11.5f, 66);
    });
}
