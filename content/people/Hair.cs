using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>Hairstyles, lock by lock. Coordinates have the middle between the eyes at (0, 0).</summary>
static class Hair
{
    public static IEnumerable<Slot> LongWaves(uint colour)
    {
        var back = new Lockwork(behind: true);
        back.Cap(Trace.Mirrored((0, -170), (90, -155), (140, -100), (148, 0), (140, 90), (110, 130), (60, 150), (0, 150)));
        yield return Part(Layer.BackHair, back, colour, 0);

        // The ends swing to the right, as in a light wind.
        var left = new Lockwork(behind: true);
        left.Hang(44, (-96, -110), (-146, -40), (-158, 50), (-150, 130), (-176, 200), (-206, 222));
        left.Hang(46, (-90, -70), (-128, 30), (-134, 120), (-112, 200), (-132, 262), (-160, 282));
        left.Hang(44, (-50, -30), (-84, 80), (-92, 160), (-66, 232), (-78, 286), (-104, 312));
        left.Hang(42, (-10, -30), (-30, 90), (-40, 170), (-14, 240), (-22, 296), (-44, 326));
        yield return Part(Layer.BackHair, left, colour, 0) with { Name = "faHL" };
        var right = new Lockwork(behind: true);
        right.Hang(44, (104, -110), (150, -40), (162, 50), (158, 130), (192, 196), (236, 206));
        right.Hang(48, (90, -70), (130, 30), (142, 120), (132, 196), (168, 262), (214, 276));
        right.Hang(46, (50, -30), (86, 80), (100, 160), (88, 236), (116, 300), (160, 324));
        right.Hang(44, (14, -30), (34, 90), (48, 170), (36, 246), (56, 306), (96, 338));
        yield return Part(Layer.BackHair, right, colour, 0) with { Name = "faHR" };

        var front = new Lockwork();
        front.Crown(46, (-22, -176), (-78, -158), (-126, -100), (-146, -30), (-152, 50));
        front.Crown(48, (-22, -178), (46, -166), (104, -116), (140, -44), (150, 50));
        front.Lie(35, (-24, -174), (-92, -138), (-136, -70), (-149, 0), (-146, 60), (-122, 118), (-118, 176), (-140, 222));
        front.Lie(30, (-24, -174), (-84, -134), (-124, -70), (-136, 0), (-130, 50), (-108, 100), (-104, 140));
        front.Lie(35, (-20, -174), (84, -142), (136, -74), (150, 0), (146, 64), (126, 122), (128, 184), (158, 228));
        front.Lie(30, (-20, -174), (78, -138), (126, -74), (137, 0), (131, 52), (108, 102), (108, 146));
        front.Lie(34, (-20, -172), (56, -142), (104, -94), (126, -44), (144, 0));
        front.Lie(36, (-22, -172), (30, -140), (74, -98), (98, -56), (126, -26));
        front.Lie(35, (-22, -172), (6, -136), (42, -94), (66, -56), (94, -36));
        front.Lie(31, (-24, -172), (-14, -132), (10, -92), (32, -62), (60, -46));
        front.Lie(32, (-26, -172), (-72, -136), (-108, -88), (-124, -40), (-138, 4));
        front.Lie(29, (-26, -172), (-54, -132), (-80, -90), (-98, -52), (-122, -26));
        front.Lie(23, (-25, -170), (-36, -130), (-46, -92), (-62, -58), (-88, -40));
        yield return Part(Layer.Fringe, front, colour, 10);
    }

    /// <summary>The same from behind, in one piece: it covers all else.</summary>
    public static Slot LongWavesBehind(uint colour)
    {
        var locks = new Lockwork();
        locks.Cap(Trace.Mirrored((0, -172), (90, -156), (140, -100), (150, 0), (136, 100), (116, 180), (70, 226), (0, 236)));
        // The ends swing to the left, as in a light wind.
        locks.Fall(44, (-40, -168), (-112, -128), (-148, -40), (-156, 50), (-146, 130), (-164, 200), (-204, 230));
        locks.Fall(44, (44, -168), (112, -128), (148, -40), (158, 50), (148, 130), (142, 200), (160, 246));
        locks.Fall(46, (-30, -170), (-92, -130), (-134, -40), (-140, 60), (-122, 150), (-134, 226), (-176, 266));
        locks.Fall(46, (32, -170), (92, -130), (134, -40), (142, 60), (124, 150), (108, 226), (118, 280));
        locks.Fall(48, (-20, -172), (-66, -128), (-104, -40), (-114, 70), (-92, 170), (-100, 250), (-142, 298));
        locks.Fall(46, (22, -172), (66, -128), (104, -40), (114, 70), (98, 170), (74, 250), (70, 308));
        locks.Fall(44, (12, -172), (40, -124), (66, -40), (76, 70), (68, 180), (40, 262), (26, 326));
        locks.Fall(46, (-10, -172), (-40, -124), (-66, -40), (-76, 70), (-56, 180), (-60, 262), (-102, 322));
        locks.Fall(42, (4, -172), (16, -120), (28, -40), (36, 70), (32, 190), (6, 276), (-18, 338));
        locks.Fall(44, (-2, -172), (-12, -120), (-26, -40), (-32, 70), (-14, 190), (-24, 276), (-62, 336));
        return Part(Layer.Fringe, locks, colour, 9) with { Name = "faH" };
    }

    /// <summary>Short and ruffled, swept to one side.</summary>
    public static IEnumerable<Slot> Ruffled(uint colour)
    {
        var back = new Lockwork(behind: true);
        back.Cap(Trace.Mirrored((0, -160), (96, -140), (136, -70), (132, 10), (104, 62), (60, 84), (0, 84)));
        yield return Part(Layer.BackHair, back, colour, 0);

        var front = new Lockwork();
        front.Crown(46, (20, -176), (-50, -166), (-108, -116), (-134, -56), (-138, -6));
        front.Crown(46, (16, -176), (66, -166), (112, -114), (134, -54), (138, -6));
        front.Lie(24, (64, -164), (34, -182), (-4, -190), (-40, -182));
        front.Lie(20, (56, -170), (44, -196), (14, -210), (-14, -204));
        front.Lie(26, (24, -170), (72, -192), (112, -184), (140, -156));
        front.Lie(26, (10, -174), (-42, -190), (-86, -178), (-120, -146));
        front.Lie(25, (50, -150), (108, -138), (142, -106), (162, -72));
        front.Lie(25, (-50, -152), (-108, -134), (-142, -100), (-164, -66));
        front.Lie(22, (90, -120), (128, -78), (138, -34), (146, 4));
        front.Lie(22, (-90, -120), (-128, -78), (-138, -34), (-148, 6));
        front.Lie(20, (94, -110), (122, -66), (128, -20), (122, 26));
        front.Lie(20, (-94, -110), (-122, -66), (-128, -20), (-122, 28));
        front.Lie(30, (24, -172), (88, -148), (118, -98), (118, -46));
        front.Lie(30, (24, -174), (-66, -158), (-112, -110), (-122, -52));
        front.Lie(32, (24, -174), (66, -146), (90, -104), (84, -56));
        front.Lie(33, (26, -174), (-40, -152), (-80, -108), (-98, -56));
        front.Lie(34, (28, -174), (-10, -148), (-38, -106), (-62, -56));
        front.Lie(32, (30, -174), (24, -144), (4, -104), (-24, -58));
        front.Lie(28, (30, -174), (50, -144), (50, -104), (30, -62));
        yield return Part(Layer.Fringe, front, colour, 9);
    }

    /// <summary>Straight to the chin, with a level fringe.</summary>
    public static IEnumerable<Slot> Bob(uint colour)
    {
        var back = new Lockwork(behind: true);
        back.Cap(Trace.Mirrored((0, -160), (100, -140), (146, -70), (152, 20), (146, 96), (126, 120), (60, 124), (0, 124)));
        yield return Part(Layer.BackHair, back, colour, 0);

        var front = new Lockwork();
        foreach (var side in new[] { -1, 1 })
        {
            front.Crown(50, (side * 2, -176), (side * 76, -162), (side * 128, -104), (side * 150, -30), (side * 154, 60));
            front.Blunt(33, (side * 4, -174), (side * 98, -136), (side * 140, -60), (side * 151, 40), (side * 134, 128));
            front.Blunt(26, (side * 4, -174), (side * 90, -130), (side * 126, -60), (side * 133, 36), (side * 116, 112));
        }
        foreach (var (x, width) in new[] { (-104f, 26f), (104f, 26f), (-70f, 28f), (70f, 28f), (-36f, 28f), (36f, 28f), (0f, 27f) })
            front.Blunt(width, (x * .08f, -176), (x * .62f, -142), (x * .94f, -92), (x, -39 + MathF.Abs(x) * .06f));
        yield return Part(Layer.Fringe, front, colour, 9);

        var clip = new Part();
        Trims.Bow(clip, 112, Doll.EyeLine - 96, 34, Clay.Cloth.In(0xF0798D), tails: false);
        yield return new(Layer.Hat, Bone.Head, clip.Render());
    }

    /// <summary>Tight curls, drawn up into two round puffs.</summary>
    public static IEnumerable<Slot> Puffs(uint colour, uint ribbon)
    {
        foreach (var side in new[] { -1, 1 })
        {
            var puff = new Lockwork();
            puff.Curls(side * 128, -166, 72, 90);
            yield return Part(Layer.BackHair, puff, colour, 0);
        }
        var front = new Lockwork();
        foreach (var side in new[] { -1, 1 })
        {
            front.Sweep(26, (side * 130, 30), (side * 144, -40), (side * 134, -100), (side * 104, -146));
            front.Sweep(27, (side * 124, -20), (side * 130, -70), (side * 120, -114), (side * 100, -148));
            front.Sweep(27, (side * 110, -56), (side * 114, -90), (side * 108, -124), (side * 98, -150));
            front.Sweep(27, (side * 84, -84), (side * 94, -112), (side * 96, -136), (side * 97, -154));
            front.Sweep(27, (side * 50, -104), (side * 68, -130), (side * 84, -148), (side * 98, -158));
            front.Sweep(27, (side * 18, -112), (side * 38, -146), (side * 66, -162), (side * 98, -162));
            front.Sweep(20, (side * 4, -120), (side * 10, -158), (side * 44, -176), (side * 98, -168));
        }
        yield return Part(Layer.Fringe, front, colour, 5);

        var bands = new Part();
        foreach (var side in new[] { -1, 1 })
            bands.Band(.7f, Clay.Cloth, (side * 84, Doll.EyeLine - 176, 8), (side * 103, Doll.EyeLine - 158, 9), (side * 116, Doll.EyeLine - 132, 8)).Lift(90);
        yield return new(Layer.Hat, Bone.Head, bands.Render(), ribbon, 4);
    }

    /// <summary>Swept up into a bun, with a few loose strands.</summary>
    public static IEnumerable<Slot> Bun(uint colour)
    {
        var back = new Lockwork(behind: true);
        back.Cap(Trace.Mirrored((0, -160), (90, -145), (136, -80), (134, 10), (110, 60), (0, 70)));
        yield return Part(Layer.BackHair, back, colour, 0);

        var bun = new Lockwork();
        bun.Knot(6, -206, 58);
        yield return Part(Layer.BackHair, bun, colour, 0);

        var front = new Lockwork();
        foreach (var side in new[] { -1, 1 })
        {
            front.Sweep(30, (side * 130, 36), (side * 148, -40), (side * 122, -124), (side * 60, -174), (6, -184));
            front.Sweep(30, (side * 124, -10), (side * 134, -70), (side * 106, -132), (side * 48, -172), (6, -182));
            front.Sweep(31, (side * 112, -52), (side * 112, -98), (side * 82, -146), (side * 36, -174), (6, -184));
            front.Sweep(30, (side * 84, -82), (side * 80, -120), (side * 54, -156), (6, -186));
            front.Sweep(28, (side * 50, -102), (side * 46, -134), (side * 28, -164), (6, -188));
            front.Sweep(22, (side * 16, -112), (side * 16, -142), (side * 10, -168), (6, -188));
        }
        front.Lie(15, (-60, -150), (-112, -104), (-132, -40), (-126, 10), (-136, 44));
        front.Lie(15, (70, -150), (116, -104), (134, -40), (130, 12), (142, 42));
        front.Lie(17, (-10, -164), (-60, -132), (-92, -92), (-108, -46));
        yield return Part(Layer.Fringe, front, colour, 7);
    }

    /// <summary>Short sides, a wave on top, and a full beard.</summary>
    public static IEnumerable<Slot> WaveAndBeard(uint colour)
    {
        var back = new Lockwork(behind: true);
        back.Cap(Trace.Mirrored((0, -150), (90, -138), (134, -70), (130, 10), (100, 50), (0, 60)));
        yield return Part(Layer.BackHair, back, colour, 0);

        var front = new Lockwork();
        foreach (var side in new[] { -1, 1 })
        {
            front.Lie(24, (side * 96, -126), (side * 130, -76), (side * 136, -20), (side * 130, 34));
            front.Lie(22, (side * 84, -116), (side * 116, -76), (side * 124, -36), (side * 121, 8));
        }
        front.Crown(48, (-84, -128), (-40, -172), (30, -186), (100, -158), (140, -98));
        front.Lie(34, (-92, -108), (-74, -156), (-20, -186), (44, -190), (96, -166));
        front.Lie(36, (-84, -98), (-46, -138), (16, -156), (80, -142), (124, -100));
        front.Lie(34, (-80, -96), (-34, -122), (26, -130), (82, -112), (116, -74));
        front.Lie(25, (-92, -100), (-106, -130), (-92, -168), (-54, -190));
        yield return Part(Layer.Fringe, front, colour, 7);

        var beard = new Lockwork();
        beard.Beard();
        foreach (var side in new[] { -1, 1 })
            beard.Lie(14, (side * 1, 50), (side * 24, 51), (side * 44, 58), (side * 62, 74));
        yield return Part(Layer.Beard, beard, colour, 4);
    }

    /// <summary>Parted in the middle; two braids hang over the shoulders and end in bows.</summary>
    public static IEnumerable<Slot> Braids(uint colour, uint ribbon)
    {
        var back = new Lockwork(behind: true);
        back.Cap(Trace.Mirrored((0, -165), (96, -148), (140, -80), (140, 10), (112, 74), (60, 92), (0, 92)));
        yield return Part(Layer.BackHair, back, colour, 0);

        var front = new Lockwork();
        foreach (var side in new[] { -1, 1 })
        {
            front.Crown(48, (0, -178), (side * 74, -162), (side * 126, -104), (side * 148, -30), (side * 146, 54));
            front.Lie(30, (side * 2, -176), (side * 84, -140), (side * 132, -70), (side * 144, 0), (side * 136, 66));
            front.Lie(32, (side * 2, -176), (side * 66, -140), (side * 112, -84), (side * 134, -20), (side * 132, 46));
            front.Lie(31, (side * 1, -175), (side * 44, -138), (side * 86, -92), (side * 118, -44), (side * 132, 2));
            front.Lie(27, (side * 1, -174), (side * 22, -134), (side * 54, -98), (side * 92, -66), (side * 124, -34));
        }
        yield return Part(Layer.Fringe, front, colour, 10);

        var plaits = new Part();
        foreach (var side in new[] { -1, 1 })
            Plait(plaits, side);
        yield return new(Layer.Beard, Bone.Head, plaits.Render(), colour, 6, FigurePart.Gleam(colour));

        var bows = new Part();
        foreach (var side in new[] { -1, 1 })
            Trims.Bow(bows, side * 121, Doll.EyeLine + 222, 27, Clay.Cloth.In(ribbon), tails: false);
        yield return new(Layer.Hat, Bone.Head, bows.Render(), lift: 3);
    }

    // Two strands change sides again and again; what is left below the bow fans out.
    static void Plait(Part part, int side)
    {
        const float step = 25, eyes = Doll.EyeLine;
        float X(float down) => side * (137 - down * .09f);
        part.Lock(21, 4, 0, .6f, 2, (X(190), eyes + 214), (X(214) + side * 3, eyes + 244), (X(240) + side * 8, eyes + 272));
        for (var i = 7; i >= 0; i--)
        {
            float y = 34 + i * step, way = i % 2 == 0 ? 1 : -1, wide = i == 7 ? 13 : 16;
            part.Lock(wide, 3, 0, .7f, 3, (X(y) - way * 17, eyes + y - 4), (X(y) - way * 2, eyes + y + 12), (X(y) + way * 14, eyes + y + 38)).Lift(20 - i);
        }
    }

    /// <summary>Long and smooth, with a fringe cut straight.</summary>
    public static IEnumerable<Slot> Straight(uint colour)
    {
        var back = new Lockwork(behind: true);
        back.Cap(Trace.Mirrored((0, -165), (100, -145), (146, -70), (150, 30), (146, 120), (120, 200), (60, 210), (0, 210)));
        foreach (var (x, end) in new[] { (-128f, 252f), (128f, 250f), (-96f, 282f), (96f, 284f), (-58f, 296f), (58f, 298f), (-20f, 302f), (20f, 300f) })
            back.Hang(36, (x * .7f, -60), (x * 1.06f, 40), (x * 1.08f, 150), (x * 1.02f, end));
        yield return Part(Layer.BackHair, back, colour, 0);

        var front = new Lockwork();
        foreach (var side in new[] { -1, 1 })
        {
            front.Crown(50, (side * 2, -176), (side * 76, -162), (side * 128, -104), (side * 150, -30), (side * 152, 60));
            front.Lie(29, (side * 4, -174), (side * 98, -136), (side * 139, -60), (side * 148, 40), (side * 138, 130), (side * 148, 206));
            front.Blunt(22, (side * 4, -174), (side * 92, -130), (side * 127, -60), (side * 131, 10), (side * 122, 62));
        }
        foreach (var (x, width) in new[] { (-100f, 25f), (100f, 25f), (-68f, 27f), (68f, 27f), (-35f, 27f), (35f, 27f), (0f, 26f) })
            front.Blunt(width, (x * .08f, -176), (x * .62f, -142), (x * .94f, -94), (x, -45 + MathF.Abs(x) * .07f));
        yield return Part(Layer.Fringe, front, colour, 9);
    }

    /// <summary>A short mop of ringlets.</summary>
    public static IEnumerable<Slot> Curly(uint colour)
    {
        var back = new Lockwork(behind: true);
        back.Cap(Trace.Mirrored((0, -172), (96, -152), (140, -86), (138, 0), (112, 40), (60, 60), (0, 60)));
        yield return Part(Layer.BackHair, back, colour, 0);

        var front = new Lockwork();
        // Rows from the crown down to the forehead; every ringlet lies a little higher than the one behind it.
        (float Y, float Half, int Count)[] rows = [(-186, 48, 3), (-170, 92, 5), (-146, 120, 6), (-118, 138, 7), (-90, 136, 6)];
        for (var row = 0; row < rows.Length; row++)
            for (var i = 0; i < rows[row].Count; i++)
            {
                var (y, half, count) = rows[row];
                var along = count == 1 ? 0 : 2f * i / (count - 1) - 1;
                front.Ringlet(along * half, y + along * along * 26 + 5 * MathF.Sin(i * 2.3f + row), 27 + 3 * MathF.Sin(i * 1.7f + row * 2), 30 + row * 14);
            }
        foreach (var side in new[] { -1, 1 })
            foreach (var (x, y, radius) in new[] { (146f, -66f, 24f), (150f, -30f, 22f), (142f, 4f, 19f) })
                front.Ringlet(side * x, y, radius, 30);
        yield return Part(Layer.Fringe, front, colour, 9);
    }

    static Slot Part(Layer layer, Lockwork locks, uint colour, float lift) => new(layer, Bone.Head, locks.Render(), colour, lift, FigurePart.Gleam(colour));
}
