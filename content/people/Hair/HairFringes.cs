using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>Creates the hair at the front of the head. Fringes must end at the ears, to fit all back hairstyles, and fit under every hat.</summary>
static class HairFringes
{
    /// <summary>Front hair with soft waves, parted on one side.</summary>
    public static IEnumerable<Slot> Swept()
    {
        var hair = new HairLocks();
        hair.AddCrownLock(46, (-22, -176), (-78, -158), (-126, -100), (-146, -30), (-146, 44));
        hair.AddCrownLock(48, (-22, -178), (46, -166), (104, -116), (140, -44), (146, 44));
        hair.AddFlatLock(30, (-24, -174), (-84, -134), (-124, -70), (-136, 0), (-134, 58));
        hair.AddFlatLock(30, (-20, -174), (78, -138), (126, -74), (137, 0), (134, 60));
        hair.AddFlatLock(34, (-20, -172), (56, -142), (104, -94), (126, -44), (144, 0));
        hair.AddFlatLock(36, (-22, -172), (30, -140), (74, -98), (98, -56), (126, -26));
        hair.AddFlatLock(35, (-22, -172), (6, -136), (42, -94), (66, -56), (94, -36));
        hair.AddFlatLock(31, (-24, -172), (-14, -132), (10, -92), (32, -62), (60, -46));
        hair.AddFlatLock(32, (-26, -172), (-72, -136), (-108, -88), (-124, -40), (-138, 4));
        hair.AddFlatLock(29, (-26, -172), (-54, -132), (-80, -90), (-98, -52), (-122, -26));
        hair.AddFlatLock(23, (-25, -170), (-36, -130), (-46, -92), (-62, -58), (-88, -40));
        yield return Hair(hair);
    }

    /// <summary>Front hair that is cut straight above the eyebrows.</summary>
    public static IEnumerable<Slot> Level()
    {
        var hair = new HairLocks();
        foreach (var side in new[] { -1, 1 })
        {
            hair.AddCrownLock(45, (side * 2, -176), (side * 74, -160), (side * 124, -104), (side * 146, -30), (side * 148, 44));
            hair.AddBluntLock(26, (side * 4, -174), (side * 90, -130), (side * 126, -60), (side * 134, 0), (side * 132, 52));
        }
        foreach (var (x, width) in new[] { (-104f, 26f), (104f, 26f), (-70f, 28f), (70f, 28f), (-36f, 28f), (36f, 28f), (0f, 27f) })
            hair.AddBluntLock(width, (x * .08f, -176), (x * .62f, -142), (x * .94f, -92), (x, -41 + MathF.Abs(x) * .06f));
        yield return Hair(hair);
    }

    /// <summary>Front hair that leaves a heart-shaped part of the face free.</summary>
    public static IEnumerable<Slot> Heart()
    {
        var hair = new HairLocks();
        foreach (var side in new[] { -1, 1 })
        {
            hair.AddCrownLock(44, (0, -177), (side * 73, -161), (side * 123, -104), (side * 146, -30), (side * 147, 44));
            hair.AddFlatLock(28, (side * 2, -176), (side * 84, -138), (side * 128, -70), (side * 141, -4), (side * 128, 60));
            hair.AddFlatLock(27, (side * 2, -176), (side * 78, -140), (side * 120, -84), (side * 132, -30), (side * 112, 16));
            foreach (var (x, end, width) in new[] { (100f, -34f, 25f), (76f, -58f, 25f), (50f, -66f, 25f), (24f, -58f, 24f) })
                hair.AddBluntLock(width, (side * 3, -174), (side * x * .64f, -146), (side * x, -108), (side * (x - 3), end));
        }
        hair.AddFlatLock(21, (0, -175), (0, -142), (1, -100), (0, -40));
        yield return Hair(hair);
    }

    /// <summary>Front hair that is parted in the middle, like a curtain.</summary>
    public static IEnumerable<Slot> Curtain()
    {
        var hair = new HairLocks();
        foreach (var side in new[] { -1, 1 })
        {
            hair.AddCrownLock(44, (0, -177), (side * 73, -161), (side * 123, -104), (side * 146, -30), (side * 147, 44));
            hair.AddFlatLock(30, (side * 2, -176), (side * 84, -140), (side * 132, -70), (side * 144, 0), (side * 136, 60));
            hair.AddFlatLock(32, (side * 2, -176), (side * 66, -140), (side * 112, -84), (side * 134, -20), (side * 132, 46));
            hair.AddFlatLock(31, (side * 1, -175), (side * 44, -138), (side * 86, -92), (side * 118, -44), (side * 132, 2));
            hair.AddFlatLock(27, (side * 1, -174), (side * 22, -134), (side * 54, -98), (side * 92, -66), (side * 124, -34));
        }
        yield return Hair(hair);
    }

    /// <summary>Hair that is combed back, with two loose strands.</summary>
    public static IEnumerable<Slot> Back()
    {
        var hair = new HairLocks();
        foreach (var side in new[] { -1, 1 })
        {
            hair.AddSweptBackLock(30, (side * 130, 40), (side * 146, -40), (side * 122, -124), (side * 60, -172), (0, -180));
            hair.AddSweptBackLock(30, (side * 124, -10), (side * 134, -70), (side * 106, -132), (side * 48, -170), (0, -179));
            hair.AddSweptBackLock(31, (side * 112, -52), (side * 112, -98), (side * 82, -146), (side * 36, -172), (0, -180));
            hair.AddSweptBackLock(30, (side * 84, -82), (side * 80, -120), (side * 54, -156), (0, -181));
            hair.AddSweptBackLock(28, (side * 50, -102), (side * 46, -134), (side * 28, -162), (0, -182));
            hair.AddSweptBackLock(22, (side * 16, -112), (side * 16, -142), (side * 10, -166), (0, -182));
            hair.AddFlatLock(13, (side * 74, -146), (side * 116, -100), (side * 133, -40), (side * 127, 12), (side * 139, 50));
        }
        yield return Hair(hair, 7);
    }

    /// <summary>Front hair with a few thin strands on the forehead.</summary>
    public static IEnumerable<Slot> Wisps()
    {
        var hair = new HairLocks();
        foreach (var side in new[] { -1, 1 })
        {
            hair.AddCrownLock(44, (0, -177), (side * 73, -161), (side * 123, -104), (side * 146, -30), (side * 147, 44));
            hair.AddFlatLock(29, (side * 2, -176), (side * 82, -142), (side * 130, -74), (side * 142, -6), (side * 136, 62));
            hair.AddFlatLock(25, (side * 2, -176), (side * 70, -142), (side * 114, -92), (side * 132, -36), (side * 124, 20));
            hair.AddFlatLock(24, (side * 2, -176), (side * 46, -148), (side * 88, -110), (side * 110, -66), (side * 108, -18));
            hair.AddFlatLock(23, (side * 1, -175), (side * 28, -146), (side * 56, -112), (side * 70, -76), (side * 66, -38));
            hair.AddFlatLock(17, (side * 1, -175), (side * 12, -146), (side * 26, -112), (side * 32, -78), (side * 24, -42));
        }
        hair.AddFlatLock(15, (0, -176), (3, -146), (4, -112), (-1, -80), (-9, -48));
        yield return Hair(hair);
    }

    /// <summary>Short, untidy front hair.</summary>
    public static IEnumerable<Slot> Ruffled()
    {
        var hair = new HairLocks();
        hair.AddCrownLock(46, (20, -176), (-50, -166), (-108, -116), (-134, -56), (-138, 4));
        hair.AddCrownLock(46, (16, -176), (66, -166), (112, -114), (134, -54), (138, 4));
        hair.AddFlatLock(23, (64, -160), (34, -176), (-4, -182), (-40, -174));
        hair.AddFlatLock(19, (56, -166), (44, -186), (14, -196), (-12, -190));
        hair.AddFlatLock(25, (24, -166), (72, -180), (110, -170), (132, -146));
        hair.AddFlatLock(25, (10, -170), (-42, -180), (-84, -168), (-114, -140));
        hair.AddFlatLock(25, (50, -148), (106, -134), (138, -104), (156, -70));
        hair.AddFlatLock(25, (-50, -150), (-106, -130), (-138, -98), (-158, -64));
        hair.AddFlatLock(22, (90, -120), (128, -78), (138, -34), (146, 6));
        hair.AddFlatLock(22, (-90, -120), (-128, -78), (-138, -34), (-148, 8));
        hair.AddFlatLock(20, (94, -110), (122, -66), (130, -16), (124, 40));
        hair.AddFlatLock(20, (-94, -110), (-122, -66), (-130, -16), (-124, 42));
        hair.AddFlatLock(30, (24, -172), (88, -148), (118, -98), (118, -46));
        hair.AddFlatLock(30, (24, -174), (-66, -158), (-112, -110), (-122, -52));
        hair.AddFlatLock(32, (24, -174), (66, -146), (90, -104), (84, -56));
        hair.AddFlatLock(33, (26, -174), (-40, -152), (-80, -108), (-98, -56));
        hair.AddFlatLock(34, (28, -174), (-10, -148), (-38, -106), (-62, -56));
        hair.AddFlatLock(32, (30, -174), (24, -144), (4, -104), (-24, -58));
        hair.AddFlatLock(28, (30, -174), (50, -144), (50, -104), (30, -62));
        yield return Hair(hair);
    }

    public static IEnumerable<Slot> Ringlets()
    {
        var hair = new HairLocks();
        hair.AddScalpHair(Curves.Mirrored((0, -190), (80, -176), (134, -116), (148, -40), (140, 16), (120, 10), (112, -60), (60, -100), (0, -104)));
        // Rows of ringlets from the top of the head down to the forehead. Each ringlet is slightly in front of the one behind it.
        (float Y, float Half, int Count)[] rows = [(-178, 44, 3), (-164, 88, 5), (-142, 114, 6), (-116, 132, 7), (-88, 132, 6)];
        for (var row = 0; row < rows.Length; row++)
            for (var i = 0; i < rows[row].Count; i++)
            {
                var (y, half, count) = rows[row];
                var along = 2f * i / (count - 1) - 1;
                hair.AddRinglet(along * half, y + along * along * (8 + row * 5) + 5 * MathF.Sin(i * 2.3f + row),
                    26 + 3 * MathF.Sin(i * 1.7f + row * 2), 30 + row * 14);
            }
        foreach (var side in new[] { -1, 1 })
            foreach (var (x, y, radius) in new[] { (142f, -62f, 24f), (146f, -26f, 22f), (140f, 8f, 20f), (134f, 36f, 16f) })
                hair.AddRinglet(side * x, y, radius, 62);
        yield return Hair(hair);
    }

    /// <summary>Hair that is combed up into a wave, with short sides.</summary>
    public static IEnumerable<Slot> Quiff()
    {
        var hair = new HairLocks();
        foreach (var side in new[] { -1, 1 })
        {
            hair.AddFlatLock(26, (side * 92, -126), (side * 130, -76), (side * 138, -20), (side * 131, 42));
            hair.AddFlatLock(22, (side * 84, -116), (side * 116, -76), (side * 126, -36), (side * 122, 14));
        }
        hair.AddCrownLock(48, (-84, -122), (-40, -164), (30, -176), (96, -150), (136, -92));
        hair.AddFlatLock(34, (-92, -104), (-74, -148), (-20, -176), (44, -180), (96, -156));
        hair.AddFlatLock(36, (-84, -96), (-46, -134), (16, -150), (80, -138), (124, -98));
        hair.AddFlatLock(34, (-80, -94), (-34, -120), (26, -128), (82, -110), (116, -74));
        hair.AddFlatLock(25, (-92, -98), (-106, -126), (-94, -160), (-58, -180));
        yield return Hair(hair, 7);
    }

    /// <summary>Front hair that is parted on one side and falls over the temple.</summary>
    public static IEnumerable<Slot> Parted()
    {
        var hair = new HairLocks();
        hair.AddCrownLock(48, (40, -178), (-40, -172), (-108, -116), (-140, -44), (-142, 20));
        hair.AddCrownLock(46, (40, -178), (86, -158), (122, -106), (140, -44), (142, 20));
        hair.AddFlatLock(24, (42, -174), (104, -134), (132, -76), (140, -14), (130, 44));
        hair.AddFlatLock(24, (38, -176), (-84, -140), (-128, -76), (-140, -12), (-128, 46));
        hair.AddFlatLock(32, (42, -174), (92, -136), (118, -88), (124, -40), (112, -4));
        hair.AddFlatLock(34, (38, -176), (-64, -146), (-110, -94), (-126, -40), (-116, 4));
        hair.AddFlatLock(36, (38, -176), (-36, -146), (-84, -100), (-108, -54), (-108, -14));
        hair.AddFlatLock(36, (38, -176), (-6, -144), (-50, -104), (-76, -64), (-84, -28));
        hair.AddFlatLock(32, (40, -175), (18, -140), (-16, -106), (-42, -74), (-56, -44));
        hair.AddFlatLock(26, (42, -174), (64, -138), (80, -104), (92, -70), (112, -46));
        yield return Hair(hair);
    }

    static Slot Hair(HairLocks locks, float lift = 9) => new(Layer.Fringe, Bone.Head, locks.Render(), lift: lift);
}
