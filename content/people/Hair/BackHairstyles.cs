using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>Creates the hair beside the face, on the shoulders and at the back of the head. It is combined with one of the fringes.</summary>
// Knots and tufts are low enough for every hat. Bows are separate parts, because they keep their color when the hair is dyed.
static class BackHairstyles
{
    /// <summary>Short hair that ends at the neck.</summary>
    public static IEnumerable<Slot> Short(bool behind)
    {
        if (!behind)
        {
            yield return CreateScalpHair((0, -160), (96, -140), (136, -70), (132, 10), (104, 62), (60, 84), (0, 84));
            yield break;
        }
        var hair = new HairLocks();
        hair.AddScalpHair(Curves.Mirrored((0, -172), (86, -158), (134, -100), (140, -20), (122, 32), (86, 70), (50, 90), (0, 96)));
        // The hair has two rows of locks with different lengths. They begin at the top of the head.
        for (var row = 0; row < 2; row++)
            for (var i = 0; i < 11 - row * 3; i++)
            {
                // Draw the locks of hair from the sides to the middle, so that the middle ones are on top.
                int last = 10 - row * 3, place = i % 2 == 0 ? i / 2 : last - i / 2;
                float along = place / (float)last * 2 - 1, x = along * (130 - row * 16),
                    end = 124 - 84 * along * along - row * 30 + 6 * MathF.Sin(place * 2.3f + row);
                hair.AddThickFallingLock(row == 0 ? 30 : 42,
                    (10 + x * .08f, -174), (10 + x * .70f, -128), (x * 1.06f, -30), (x + 8 * MathF.Sin(place * 1.9f), end));
            }
        yield return CreateHairFromBehind(hair);
    }

    /// <summary>Short ringlets.</summary>
    public static IEnumerable<Slot> Curls(bool behind)
    {
        if (!behind)
        {
            yield return CreateScalpHair((0, -172), (96, -152), (140, -86), (138, 0), (118, 52), (60, 76), (0, 76));
            yield break;
        }
        var hair = new HairLocks();
        hair.AddScalpHair(Curves.Mirrored((0, -172), (80, -156), (130, -100), (138, -20), (122, 46), (84, 88), (0, 104)));
        CoverWithCurls(hair, -34, 128, static _ => 128, (14, 1), (9, .64f), (4, .26f));
        yield return CreateHairFromBehind(hair);
    }

    /// <summary>Long, wavy hair.</summary>
    public static IEnumerable<Slot> Waves(bool behind)
    {
        if (behind)
        {
            var hair = new HairLocks();
            hair.AddScalpHair(Curves.Mirrored((0, -172), (90, -156), (140, -100), (150, 0), (136, 100), (116, 180), (70, 226), (0, 236)));
            // The ends swing to the left, as in a light wind.
            hair.AddFallingLock(44, (-40, -168), (-112, -128), (-148, -40), (-156, 50), (-146, 130), (-164, 200), (-204, 230));
            hair.AddFallingLock(44, (44, -168), (112, -128), (148, -40), (158, 50), (148, 130), (142, 200), (160, 246));
            hair.AddFallingLock(46, (-30, -170), (-92, -130), (-134, -40), (-140, 60), (-122, 150), (-134, 226), (-176, 266));
            hair.AddFallingLock(46, (32, -170), (92, -130), (134, -40), (142, 60), (124, 150), (108, 226), (118, 280));
            hair.AddFallingLock(48, (-20, -172), (-66, -128), (-104, -40), (-114, 70), (-92, 170), (-100, 250), (-142, 298));
            hair.AddFallingLock(46, (22, -172), (66, -128), (104, -40), (114, 70), (98, 170), (74, 250), (70, 308));
            hair.AddFallingLock(44, (12, -172), (40, -124), (66, -40), (76, 70), (68, 180), (40, 262), (26, 326));
            hair.AddFallingLock(46, (-10, -172), (-40, -124), (-66, -40), (-76, 70), (-56, 180), (-60, 262), (-102, 322));
            hair.AddFallingLock(42, (4, -172), (16, -120), (28, -40), (36, 70), (32, 190), (6, 276), (-18, 338));
            hair.AddFallingLock(44, (-2, -172), (-12, -120), (-26, -40), (-32, 70), (-14, 190), (-24, 276), (-62, 336));
            yield return CreateHairFromBehind(hair);
            yield break;
        }
        yield return CreateScalpHair((0, -170), (90, -155), (140, -100), (148, 0), (140, 90), (110, 130), (60, 150), (0, 150));
        var left = new HairLocks(behind: true);
        left.AddHangingLock(44, (-96, -110), (-146, -40), (-158, 50), (-150, 130), (-176, 200), (-206, 222));
        left.AddHangingLock(46, (-90, -70), (-128, 30), (-134, 120), (-112, 200), (-132, 262), (-160, 282));
        left.AddHangingLock(44, (-50, -30), (-84, 80), (-92, 160), (-66, 232), (-78, 286), (-104, 312));
        left.AddHangingLock(42, (-10, -30), (-30, 90), (-40, 170), (-14, 240), (-22, 296), (-44, 326));
        yield return CreateHairTail("faHL", left);
        var right = new HairLocks(behind: true);
        right.AddHangingLock(44, (104, -110), (150, -40), (162, 50), (158, 130), (192, 196), (236, 206));
        right.AddHangingLock(48, (90, -70), (130, 30), (142, 120), (132, 196), (168, 262), (214, 276));
        right.AddHangingLock(46, (50, -30), (86, 80), (100, 160), (88, 236), (116, 300), (160, 324));
        right.AddHangingLock(44, (14, -30), (34, 90), (48, 170), (36, 246), (56, 306), (96, 338));
        yield return CreateHairTail("faHR", right);
        var sides = new HairLocks();
        sides.AddFlatLock(35, (-24, -170), (-92, -134), (-136, -70), (-149, 0), (-146, 60), (-122, 118), (-118, 176), (-140, 222));
        sides.AddFlatLock(28, (-24, -170), (-84, -130), (-124, -70), (-136, 0), (-130, 50), (-108, 100), (-104, 140));
        sides.AddFlatLock(35, (-20, -170), (84, -138), (136, -74), (150, 0), (146, 64), (126, 122), (128, 184), (158, 228));
        sides.AddFlatLock(28, (-20, -170), (78, -134), (126, -74), (137, 0), (131, 52), (108, 102), (108, 146));
        yield return CreateShoulderHair(sides);
    }

    /// <summary>Straight hair that ends at the chin.</summary>
    public static IEnumerable<Slot> Bob(bool behind)
    {
        if (behind)
        {
            var hair = new HairLocks();
            hair.AddScalpHair(Curves.Mirrored((0, -174), (90, -158), (140, -100), (152, -10), (150, 60), (130, 104), (70, 118), (0, 120)));
            AddStraightLocks(hair, 150, 26);
            yield return CreateHairFromBehind(hair);
            yield break;
        }
        yield return CreateScalpHair((0, -160), (100, -140), (146, -70), (152, 20), (146, 96), (126, 120), (60, 124), (0, 124));
        var sides = new HairLocks();
        foreach (var side in new[] { -1, 1 })
        {
            sides.AddBluntLock(33, (side * 4, -170), (side * 94, -128), (side * 136, -60), (side * 151, 40), (side * 134, 128));
            sides.AddBluntLock(25, (side * 4, -170), (side * 90, -126), (side * 126, -60), (side * 133, 36), (side * 118, 112));
        }
        yield return CreateShoulderHair(sides);
    }

    /// <summary>Two braids in front of the shoulders, with bows.</summary>
    public static IEnumerable<Slot> Braids(bool behind)
    {
        if (behind)
        {
            var hair = new HairLocks();
            AddCombedHair(hair, 52);
            foreach (var side in new[] { -1, 1 })
                AddPlait(hair, side);
            yield return CreateHairFromBehind(hair);
        }
        else
        {
            yield return CreateScalpHair((0, -165), (96, -148), (140, -80), (140, 10), (112, 74), (60, 92), (0, 92));
            var plaits = new HairLocks();
            foreach (var side in new[] { -1, 1 })
                AddPlait(plaits, side);
            yield return CreateShoulderHair(plaits);
        }
        var bows = new Part();
        foreach (var side in new[] { -1, 1 })
            Trims.AddBow(bows, side * 121, FigureModel.EyeLine + 222, 27, FigureMaterial.Cloth.In(0xF0798D), tails: false);
        yield return CreateHairRibbon(bows);
    }

    // Adds a plait: two strands of hair that cross several times, with a loose end.
    static void AddPlait(HairLocks hair, int side)
    {
        float X(float down) => side * (137 - down * .09f);
        hair.AddStrand(21, .6f, 2, 0, (X(190), 214), (X(214) + side * 3, 244), (X(240) + side * 8, 272));
        for (var i = 7; i >= 0; i--)
        {
            float y = 34 + i * 25, way = i % 2 == 0 ? 1 : -1, wide = i == 7 ? 13 : 16;
            hair.AddStrand(wide, .7f, 3, 20 - i, (X(y) - way * 17, y - 4), (X(y) - way * 2, y + 12), (X(y) + way * 14, y + 38));
        }
    }

    /// <summary>Long, smooth hair.</summary>
    public static IEnumerable<Slot> Straight(bool behind)
    {
        if (behind)
        {
            var hair = new HairLocks();
            hair.AddScalpHair(Curves.Mirrored((0, -174), (90, -158), (140, -100), (150, 0), (148, 120), (126, 206), (60, 240), (0, 250)));
            AddStraightLocks(hair, 308, 62);
            yield return CreateHairFromBehind(hair);
            yield break;
        }
        var back = new HairLocks(behind: true);
        back.AddScalpHair(Curves.Mirrored((0, -165), (100, -145), (146, -70), (150, 30), (146, 120), (120, 200), (60, 210), (0, 210)));
        yield return new(Layer.BackHair, Bone.Head, back.Render(), lift: 0);
        foreach (var side in new[] { -1, 1 })
        {
            var tail = new HairLocks(behind: true);
            foreach (var (x, end) in new[] { (128f, 252f), (96f, 284f), (58f, 296f), (20f, 302f) })
                tail.AddHangingLock(36, (side * x * .7f, -60), (side * x * 1.06f, 40), (side * x * 1.08f, 150), (side * x * 1.02f, end));
            yield return CreateHairTail(side < 0 ? "faHL" : "faHR", tail);
        }
        var sides = new HairLocks();
        foreach (var side in new[] { -1, 1 })
        {
            sides.AddFlatLock(29, (side * 4, -170), (side * 98, -132), (side * 139, -60), (side * 148, 40), (side * 138, 130), (side * 148, 206));
            sides.AddBluntLock(22, (side * 4, -170), (side * 92, -126), (side * 127, -60), (side * 131, 10), (side * 122, 66));
        }
        yield return CreateShoulderHair(sides);
    }

    /// <summary>Adds straight locks of different widths, which fall over the back of the head. Their ends form an arc.</summary>
    /// <param name="end">The y coordinate of the longest lock's end. The eyes are at 0, and down is positive.</param>
    /// <param name="rise">How much shorter the hair is at the sides.</param>
    static void AddStraightLocks(HairLocks hair, float end, float rise)
    {
        // The locks in the middle are on top of the others.
        foreach (var (x, width) in new[]
        {
            (134f, 36f), (-134f, 36f), (94f, 46f), (-102f, 44f), (-54f, 48f), (48f, 44f), (0f, 30f),
        })
            hair.AddStraightLock(width, x, end - rise * x * x / (134 * 134));
    }

    /// <summary>Two round puffs of tight curls below the ears.</summary>
    public static IEnumerable<Slot> Puffs(bool behind)
    {
        var hair = new HairLocks();
        foreach (var side in new[] { -1, 1 })
            hair.AddCurls(side * 174, 4, 62, 40);
        if (behind)
        {
            AddCombedHair(hair, 8);
            yield return CreateHairFromBehind(hair);
        }
        else
        {
            yield return CreateScalpHair((0, -160), (96, -140), (134, -70), (130, 10), (100, 52), (0, 60));
            yield return new(Layer.BackHair, Bone.Head, hair.Render(), lift: 0) { Name = "faHD" };
        }
        var beads = new Part();
        foreach (var side in new[] { -1, 1 })
            foreach (var (x, y, color) in new[] { (143f, -20f, 0xF6C455u), (149f, 2f, 0xF0798Du) })
                beads.Cushion(Curves.Oval(side * x, FigureModel.EyeLine + y, 12, 12), .9f, FigureMaterial.Shiny.In(color)).Lift(70);
        yield return CreateHairRibbon(beads, 4);
    }

    /// <summary>A small knot of hair. If it were higher, it would touch hats.</summary>
    public static IEnumerable<Slot> Knot(bool behind)
    {
        var knot = new HairLocks();
        knot.AddKnot(0, -190, 46);
        var bow = new Part();
        Trims.AddBow(bow, behind ? 0 : 30, FigureModel.EyeLine - (behind ? 150 : 206), behind ? 38 : 24,
            FigureMaterial.Cloth.In(0xF0798D), tails: false);
        yield return CreateHairRibbon(bow);
        if (behind)
        {
            var hair = new HairLocks();
            hair.AddScalpHair(Curves.Mirrored((0, -172), (86, -158), (134, -100), (140, -20), (122, 50), (72, 98), (0, 106)));
            foreach (var side in new[] { -1, 1 })
            {
                hair.AddCombedLock(38, (side * 112, 70), (side * 118, -30), (side * 84, -116), (side * 8, -186));
                hair.AddCombedLock(36, (side * 76, 106), (side * 80, -20), (side * 52, -112), (side * 6, -186));
                hair.AddCombedLock(34, (side * 26, 120), (side * 27, -20), (side * 18, -110), (side * 2, -186));
            }
            yield return CreateHairFromBehind(hair);
            yield return new(Layer.Fringe, Bone.Head, knot.Render(), lift: 7) { Name = "faHD" };
            yield break;
        }
        yield return CreateScalpHair((0, -160), (90, -145), (136, -80), (134, 10), (110, 56), (0, 66));
        yield return new(Layer.BackHair, Bone.Head, knot.Render(), lift: 0) { Name = "faHD" };
    }

    /// <summary>A ponytail that hangs over one shoulder.</summary>
    public static IEnumerable<Slot> Ponytail(bool behind)
    {
        var way = behind ? -1 : 1;
        var tail = new HairLocks();
        tail.AddHangingLock(30, (way * 124, 62), (way * 162, 100), (way * 168, 170), (way * 150, 236), (way * 172, 276));
        tail.AddHangingLock(34, (way * 120, 62), (way * 138, 110), (way * 142, 180), (way * 118, 244), (way * 130, 296));
        tail.AddHangingLock(26, (way * 118, 62), (way * 114, 116), (way * 116, 176), (way * 98, 226), (way * 94, 262));
        if (behind)
        {
            var hair = new HairLocks();
            hair.AddScalpHair(Curves.Mirrored((0, -172), (86, -158), (134, -100), (140, -20), (126, 46), (76, 96), (0, 104)));
            foreach (var (x, y, bow) in new[] { (20f, 102f, 0f), (66f, 96f, 6f), (104f, 76f, 12f), (130f, 40f, 16f), (140f, -10f, 16f) })
                hair.AddCombedLock(34, (x, y), (x * .5f - 20, y * .7f + 34), (-60, y * .3f + 52 + bow), (-118, 62));
            foreach (var (x, y) in new[] { (112f, -70f), (66f, -40f), (14f, -20f) })
                hair.AddFlatLock(44, (8, -174), (x, -116), (x * .9f + 8, y + 40), (-20, 46), (-118, 62));
            hair.AddFlatLock(44, (4, -174), (-10, -110), (-20, -20), (-52, 38), (-118, 62));
            hair.AddFlatLock(42, (0, -174), (-30, -110), (-50, -20), (-86, 36), (-120, 62));
            hair.AddFlatLock(42, (-4, -174), (-76, -124), (-106, -40), (-116, 16), (-122, 62));
            hair.AddFlatLock(36, (-6, -174), (-108, -126), (-138, -44), (-136, 16), (-124, 62));
            yield return CreateHairFromBehind(hair);
            yield return new(Layer.Fringe, Bone.Head, tail.Render(), lift: 6) { Name = "faHL" };
        }
        else
        {
            yield return CreateScalpHair((0, -165), (96, -148), (140, -80), (140, 10), (112, 66), (60, 84), (0, 84));
            yield return CreateShoulderHair(tail);
        }
        yield return Scrunchies(0x7CCBB5, (way * 124, 66));
    }

    /// <summary>Two thick ponytails.</summary>
    public static IEnumerable<Slot> Tails(bool behind)
    {
        foreach (var side in new[] { -1, 1 })
        {
            var tail = new HairLocks(behind: !behind);
            tail.AddHangingLock(34, (side * 128, -6), (side * 196, 6), (side * 226, 70), (side * 214, 140), (side * 236, 190));
            tail.AddHangingLock(40, (side * 126, 0), (side * 180, 30), (side * 200, 110), (side * 180, 186), (side * 196, 240));
            tail.AddHangingLock(32, (side * 124, 6), (side * 156, 50), (side * 168, 120), (side * 148, 190), (side * 154, 230));
            yield return behind
                ? new(Layer.Fringe, Bone.Head, tail.Render(), lift: 5) { Name = side < 0 ? "faHL" : "faHR" }
                : CreateHairTail(side < 0 ? "faHL" : "faHR", tail);
        }
        if (behind)
        {
            var hair = new HairLocks();
            AddCombedHair(hair, 4);
            yield return CreateHairFromBehind(hair);
        }
        else
            yield return CreateScalpHair((0, -160), (96, -140), (134, -70), (130, 10), (100, 52), (0, 60));
        var bows = new Part();
        foreach (var side in new[] { -1, 1 })
            Trims.AddBow(bows, side * 146, FigureModel.EyeLine - 6, 34, FigureMaterial.Cloth.In(0x9C8AE0), tails: false);
        yield return CreateHairRibbon(bows);
    }

    /// <summary>A thick mass of ringlets that ends at the shoulders.</summary>
    public static IEnumerable<Slot> Cloud(bool behind)
    {
        var hair = new HairLocks(behind: !behind);
        hair.AddScalpHair(Curves.Mirrored((0, -170), (86, -156), (134, -100), (156, -20), (160, 50), (130, 100), (60, 120), (0, 122)));
        // The hair is narrow at the top, so that hats fit, and widest at the cheeks.
        CoverWithCurls(hair, -14, 140, static y => 130 + 38 * Math.Clamp((y + 60) / 60, 0, 1), (16, 1), (12, .72f), (7, .42f), (2, .14f));
        yield return behind ? CreateHairFromBehind(hair) : new(Layer.BackHair, Bone.Head, hair.Render(), lift: 0);
    }

    /// <summary>Covers the back of the head with rings of curls. The inner rings overlap the outer ones.</summary>
    /// <param name="middle">The y coordinate of the middle. The eyes are at 0, and down is positive.</param>
    /// <param name="halfWidth">Returns half the width of the hair at a y coordinate.</param>
    /// <param name="rings">The number of curls in each ring, and its size relative to the outer ring.</param>
    static void CoverWithCurls(HairLocks hair, float middle, float halfHeight, Func<float, float> halfWidth, params (int Count, float Size)[] rings)
    {
        foreach (var (count, size) in rings)
            for (var i = 0; i < count; i++)
            {
                var (sin, cos) = MathF.SinCos((i + size) * MathF.Tau / count);
                var y = middle + sin * size * halfHeight;
                hair.AddRinglet(cos * size * halfWidth(y), y, 35 + 3 * MathF.Sin(i * 1.7f), 100 * MathF.Sqrt(1.05f - size * size));
            }
    }

    /// <summary>Adds hair that is parted in the middle and combed towards two ponytails.</summary>
    /// <param name="root">The y coordinate at which the ponytails begin. The eyes are at 0, and down is positive.</param>
    static void AddCombedHair(HairLocks hair, float root)
    {
        hair.AddScalpHair(Curves.Mirrored((0, -172), (86, -158), (134, -100), (142, -20), (126, 46), (76, 96), (0, 104)));
        foreach (var side in new[] { -1, 1 })
            for (var i = 0; i < 8; i++)
            {
                // The locks at the top and at the neck follow the outline of the head. Those between them run straight to the ponytail.
                float up = i / 7f, edge = 1 - 4 * up * (1 - up), from = 108 - 278 * up, to = root + 16 - 28 * up;
                hair.AddPartedLock(side, 34, (-14, from), (34 + 40 * edge, from + (to - from) * (.2f - .15f * edge)),
                    (84 + 40 * edge, from + (to - from) * (.65f - .18f * edge)), (130 + 4 * up, to));
            }
    }

    static Slot CreateScalpHair(params (float X, float Y)[] right)
    {
        var hair = new HairLocks(behind: true);
        hair.AddScalpHair(Curves.Mirrored(right));
        return new(Layer.BackHair, Bone.Head, hair.Render(), lift: 0);
    }

    static Slot CreateHairTail(string name, HairLocks hair) => new(Layer.BackHair, Bone.Head, hair.Render(), lift: 0) { Name = name };

    static Slot CreateShoulderHair(HairLocks hair) => new(Layer.Beard, Bone.Head, hair.Render(), lift: 6) { Name = "faL" };

    static Slot CreateHairFromBehind(HairLocks hair) => new(Layer.Fringe, Bone.Head, hair.Render(), lift: 9) { Name = "faH" };

    static Slot Scrunchies(uint color, params (float X, float Y)[] places)
    {
        var part = new Part();
        foreach (var (x, y) in places)
            for (var i = -2; i <= 2; i++)
                part.Cushion(Curves.Oval(x + i * MathF.Sign(x) * 2.5f, FigureModel.EyeLine + y + i * 8, 13, 8, MathF.Sign(x) * (10 + i * 9)),
                    .8f, FigureMaterial.Cloth.In(color)).Lift(66 - MathF.Abs(i) * 3);
        return CreateHairRibbon(part, 4);
    }

    static Slot CreateHairRibbon(Part ribbon, float lift = 3) => new(Layer.Hat, Bone.Head, ribbon.Render(), lift: lift) { Name = "hatL" };
}
