using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>Socks, stockings and tights. They cover the whole foot, because open shoes show the toes.</summary>
static class SocksAndTights
{
    static readonly FigureMaterial wool = FigureMaterial.Felt, white = FigureMaterial.Felt.In(0xFFFBF4);

    // Half the width of a sock at different heights. It is slightly wider than the leg.
    static readonly (float Y, float Half)[] calf = [(-174, 20), (-132, 21.5f), (-70, 16), (-26, 15)];

    static float Half(float y)
    {
        for (var i = 1; i < calf.Length; i++)
            if (y <= calf[i].Y)
            {
                var f = Math.Clamp((y - calf[i - 1].Y) / (calf[i].Y - calf[i - 1].Y), 0, 1);
                return calf[i - 1].Half + f * (calf[i].Half - calf[i - 1].Half);
            }
        return calf[^1].Half;
    }

    /// <summary>Creates a pair of socks.</summary>
    /// <param name="top">The y coordinate of the upper edge. The floor is at 0, and up is negative. At -174, the whole shin is covered.</param>
    /// <param name="rim">Adds decoration along the upper edge. The second argument is -1 for the left sock and 1 for the right one.</param>
    public static IEnumerable<Slot> Knitted(float top, bool ribbed = true, Pattern? print = null, Action<Part, int>? rim = null)
    {
        foreach (var side in new[] { -1, 1 })
        {
            var (shin, foot) = side < 0 ? (Bone.ShinL, Bone.FootL) : (Bone.ShinR, Bone.FootR);
            float x = side * 27;
            var toe = new Part { FadeStartY = -46, FadeEndY = -32 };
            float X(float by) => x + side * by;
            toe.Cushion(Curves.Closed(
                (X(-12), -46), (X(12), -46), (X(15), -26), (X(21), -13), (X(20), -1),
                (X(8), 3), (X(-8), 3), (X(-19), -1), (X(-19), -13), (X(-14), -26)), .85f, wool).Printed(print);
            yield return new(Layer.Sock, foot, toe.Render(), lift: 0);

            var isWhole = top <= -174;
            var part = isWhole ? new Part { FadeStartY = -194, FadeEndY = -174 } : new Part();
            var from = isWhole ? -174 : top + Half(top);
            var leg = part.Band(.9f, wool,
                (x, from, Half(from)), (x + side, (from - 60) / 2, Half((from - 60) / 2)), (x, -62, Half(-62)), (x, -22, 15)).Printed(print);
            for (var rib = -3; rib <= 3 && ribbed; rib++)
                leg.Crease(1.1f, 1, .8f, Curves.Open((x + rib * 4.9f, top + 8), (x + rib * 4.4f, -70), (x + rib * 4.1f, -20)));
            if (!isWhole)
                rim?.Invoke(part, side);
            yield return new(Layer.Sock, shin, part.Render(), lift: 3);
        }
    }

    public static FigurePiece Cuff(Part part, int side, float top, FigureMaterial wool, float high = 16, float more = 1.5f)
    {
        float x = side * 27.6f, half = Half(top + 8) + more;
        var cuff = part.Cushion(Curves.Closed(
            (x - half, top - 3), (x, top), (x + half, top - 3), (x + half + 1, top + high - 2),
            (x, top + high + 2), (x - half - 1, top + high - 2)), .8f, wool).Lift(7);
        for (var rib = -3; rib <= 3; rib++)
            cuff.Crease(1.3f, 1.2f, .9f, Curves.Open((x + rib * half * .27f, top - 2), (x + rib * half * .27f, top + high)));
        return cuff;
    }

    /// <summary>Short plain socks.</summary>
    public static IEnumerable<Slot> Short(bool behind) => Knitted(-74, rim: static (part, side) => Cuff(part, side, -74, wool));

    /// <summary>Socks with a frill around the ankle.</summary>
    public static IEnumerable<Slot> Frills(bool behind) => Knitted(-86, rim: static (part, side) =>
    {
        float x = side * 27;
        var edge = part.Cushion(Curves.Closed(
            (x - 18, -90), (x, -87), (x + 18, -90), (x + 25, -78), (x + 20, -71), (x + 14, -75),
            (x + 7, -68), (x, -73), (x - 7, -68), (x - 14, -75), (x - 20, -71), (x - 25, -78)), .8f, wool).Lift(8);
        for (var fold = -2; fold <= 2; fold++)
            edge.Crease(1.6f, 2, 1, Curves.Open((x + fold * 7, -87), (x + fold * 8.6f, -70)));
    });

    /// <summary>Football socks with two rings.</summary>
    public static IEnumerable<Slot> Sport(bool behind) => Knitted(-112, rim: static (part, side) =>
        Cuff(part, side, -112, white, 26)
            .PrintPattern(ClothPatterns.Within(-106, -101, ClothPatterns.Stripes(0xEE6B70, 99, 1)))
            .PrintPattern(ClothPatterns.Within(-96, -91, ClothPatterns.Stripes(0x6E93CC, 99, 1))));

    /// <summary>Knee socks with bows.</summary>
    public static IEnumerable<Slot> Bows(bool behind) => Knitted(-164, rim: (part, side) =>
    {
        Cuff(part, side, -164, wool, 12);
        Trims.AddBow(part, side * 27, behind ? -128 : -156, behind ? .01f : 17, FigureMaterial.Cloth.In(0xF0798D));
    });

    /// <summary>Lace stockings with pearls.</summary>
    public static IEnumerable<Slot> Lace(bool behind) => Knitted(-152, ribbed: false,
        print: ClothPatterns.Flowers(0xFFFFFF, 0xF9D9A0, 12, 4.2f), rim: static (part, side) =>
    {
        var x = side * 27.6f;
        part.Cushion(Curves.Closed(
            (x - 20, -156), (x, -153), (x + 20, -156), (x + 25, -146), (x + 19, -138), (x + 13, -142),
            (x + 6, -134), (x, -139), (x - 6, -134), (x - 13, -142), (x - 19, -138), (x - 25, -146)), .6f, white).Lift(8);
        for (var i = -3; i <= 3; i++)
            part.Cushion(Curves.Oval(x + i * 6, -149 - i * i * .3f, 2.6f, 2.6f), .9f, FigureMaterial.Shiny.In(0xFFF8F0)).Drape(1);
    });

    /// <summary>Colorful striped stockings that reach above the knee.</summary>
    public static IEnumerable<Slot> Rings(bool behind)
    {
        Pattern rings = static (_, v) => (((int)MathF.Floor(v / 13) % 6 + 6) % 6) switch
        {
            0 => ClothPatterns.ToPrintColor(0xF28A96),
            2 => ClothPatterns.ToPrintColor(0xF9CB62),
            4 => ClothPatterns.ToPrintColor(0x7CCBB5),
            _ => default,
        };
        foreach (var slot in Knitted(-180, ribbed: false, print: rings))
            yield return slot;
        foreach (var slot in Thighs(-222, rings))
            yield return slot;
    }

    /// <summary>Tights with hearts.</summary>
    public static IEnumerable<Slot> Tights(bool behind)
    {
        Pattern hearts = static (u, v) =>
        {
            float row = MathF.Floor(v / 20), x = u + row % 2 * 9, dx = x - (MathF.Floor(x / 18) + .5f) * 18, dy = v - (row + .5f) * 20;
            var bow = dy + 1 - MathF.Abs(dx) * .8f;
            return dx * dx + bow * bow < 13 ? ClothPatterns.ToPrintColor(0xFFF6EE) : default;
        };
        foreach (var slot in Knitted(-180, ribbed: false, print: hearts))
            yield return slot;
        foreach (var slot in Thighs(-340, hearts))
            yield return slot;
    }

    static IEnumerable<Slot> Thighs(float top, Pattern print)
    {
        foreach (var side in new[] { -1, 1 })
        {
            var part = new Part();
            float x = side * 27, wide = top < -300 ? 30 : 23f;
            if (top < -300)
                part.Band(.9f, wool, (x, -316, 30), (x, -250, 26), (x, -174, 20)).PrintPattern(print);
            else
            {
                part.Band(.9f, wool, (x, top + wide, wide), (x, -196, 22), (x, -174, 20)).PrintPattern(print);
                part.Cushion(Curves.Closed(
                    (x - 26, top - 2), (x, top + 1), (x + 26, top - 2), (x + 27, top + 12), (x, top + 16), (x - 27, top + 12)), .8f, wool).Lift(7);
            }
            yield return new(Layer.Sock, side < 0 ? Bone.LegL : Bone.LegR, part.Render(), lift: top < -300 ? 0 : 3);
        }
    }

    /// <summary>Leg warmers with folds. Their lower part is narrow enough to fit into boots.</summary>
    public static IEnumerable<Slot> LegWarmers(bool behind)
    {
        foreach (var side in new[] { -1, 1 })
        {
            var part = new Part();
            var x = side * 27.5f;
            var leg = part.Band(.8f, wool,
                (x, -134, 21.5f), (x + side, -120, 24), (x, -100, 20.5f), (x, -82, 20), (x, -60, 18), (x, -40, 17.5f));
            for (var rib = -5; rib <= 5; rib++)
                leg.Crease(1.9f, 1.9f, 1.2f, Curves.Open(
                    (x + rib * 4, -150), (x + rib * 4.4f + side, -120), (x + rib * 3.8f, -100),
                    (x + rib * 3.7f, -82), (x + rib * 3.3f, -60), (x + rib * 3.2f, -26)));
            leg.Crease(5, 6, 3.6f,
                Curves.Open((x - 26, -96), (x + 4, -104), (x + 26, -100)),
                Curves.Open((x - 24, -66), (x + 2, -58), (x + 27, -64)),
                Curves.Open((x - 27, -124), (x - 6, -130)));
            Cuff(part, side, -154, white, 17, 2.5f);
            Cuff(part, side, -40, white, 17, 4);
            yield return new(Layer.Sock, side < 0 ? Bone.ShinL : Bone.ShinR, part.Render(), lift: 4);
        }
    }

    /// <summary>Knee socks with a diamond pattern and a turned-down edge.</summary>
    public static IEnumerable<Slot> Argyle(bool behind) => Knitted(-160, ribbed: false,
        rim: static (part, side) => Cuff(part, side, -160, wool, 22), print: static (u, v) =>
    {
        u -= MathF.Sign(u) * 27;
        float a = (u + v * .55f) / 17, b = (u - v * .55f) / 17, x = a - MathF.Floor(a), y = b - MathF.Floor(b);
        if (MathF.Abs(x - .5f) < .05f || MathF.Abs(y - .5f) < .05f)
            return ClothPatterns.ToPrintColor(0xFFF6E4, .9f);
        return ((int)MathF.Floor(a) + (int)MathF.Floor(b) & 1) == 0 ? ClothPatterns.ToPrintColor(0xFFE2B4, .6f) : default;
    });

    /// <summary>Knee socks that look like striped cats: with a face on each knee, and with white paws.</summary>
    public static IEnumerable<Slot> Cats(bool behind) => Knitted(-152, ribbed: false, print: static (u, v) =>
    {
        var x = MathF.Abs(MathF.Abs(u) - 27.5f);
        if (v > -24 + MathF.Cos(x * .5f) * 3)
            return ClothPatterns.ToPrintColor(0xFFFBF4);
        // The stripes taper towards the middle.
        return MathF.Sin(v * .35f) * 14 > 18 - x ? ClothPatterns.ToPrintColor(0x9A4A22, .7f) : default;
    }, rim: (part, side) =>
    {
        var x = side * 27.5f;
        foreach (var ear in new[] { -1, 1 })
            part.Cushion(Curves.Closed(
                (x + ear * 4, -152), (x + ear * 18, -182), (x + ear * 18, -182), (x + ear * 24, -148), (x + ear * 12, -140)), .5f, wool).Lift(4);
        part.Cushion(Curves.Closed(
            (x - 21, -158), (x, -161), (x + 21, -158), (x + 25, -138), (x + 16, -122), (x, -118), (x - 16, -122), (x - 25, -138)), .6f, wool).Lift(7);
        if (behind)
            return;
        part.Cushion(Curves.Oval(x, -135, 3.4f, 2.5f), .6f, FigureMaterial.Shiny.In(0xF0798D)).Drape(1);
        foreach (var eye in new[] { -1, 1 })
        {
            part.Cushion(Curves.Oval(x + eye * 10 - side * 1.5f, -143, 3.2f, 4.2f), .6f, FigureMaterial.Shiny.In(0x4A2C2A)).Drape(1);
            part.Cushion(Curves.Oval(x + eye * 15, -134, 4, 2.6f), .3f, FigureMaterial.Felt.In(0xF9A9A0)).Drape(.6f);
        }
    });
}
