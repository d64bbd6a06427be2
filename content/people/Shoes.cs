using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>Socks and shoes, one foot at a time.</summary>
static class Shoes
{
    public static IEnumerable<Slot> StrapShoes(uint leather, uint sole, uint sock, bool behind = false)
    {
        foreach (var side in new[] { -1, 1 })
        {
            yield return new(Layer.Sock, side < 0 ? Bone.ShinL : Bone.ShinR, Sock(side, sock, -88, frill: true), 0xFFFFFF, 3);
            yield return new(Layer.Shoe, side < 0 ? Bone.FootL : Bone.FootR, behind ? Heel(side, leather, sole) : StrapShoe(side, leather, sole), 0xFFFFFF, 3);
        }
    }

    public static IEnumerable<Slot> Socks(uint colour)
    {
        foreach (var side in new[] { -1, 1 })
            yield return new(Layer.Sock, side < 0 ? Bone.ShinL : Bone.ShinR, Sock(side, colour, -92, frill: false), 0xFFFFFF, 3);
    }

    public static IEnumerable<Slot> Trainers(uint colour, uint toe = 0xFFF8EE)
    {
        foreach (var side in new[] { -1, 1 })
            yield return new(Layer.Shoe, side < 0 ? Bone.FootL : Bone.FootR, Trainer(side, colour, toe), 0xFFFFFF, 3);
    }

    public static IEnumerable<Slot> Boots(uint colour, uint sole)
    {
        foreach (var side in new[] { -1, 1 })
            yield return new(Layer.Shoe, side < 0 ? Bone.FootL : Bone.FootR, Boot(side, colour, sole), 0xFFFFFF, 3);
    }

    static Sprite Trainer(int side, uint colour, uint toe)
    {
        var part = new Part();
        float X(float by) => side * 28 + side * by;
        var cloth = Clay.Cloth.In(colour);
        var white = Clay.Cloth.In(toe);
        part.Cushion(Trace.Closed((X(-25), -13), (X(-26), -1), (X(-10), 5), (X(12), 5), (X(30), 0), (X(29), -13), (X(0), -18)), .5f, white)
            .Stitch(Trace.Open((X(-23), -4), (X(-8), 0), (X(10), 0), (X(27), -4)), colour, 4, 3.5f, 1.4f);
        part.Cushion(Trace.Closed((X(-17), -52), (X(17), -52), (X(23), -36), (X(28), -20), (X(26), -9), (X(10), -5), (X(-8), -5), (X(-24), -9), (X(-24), -22), (X(-20), -38)), .85f, cloth).Lift(5);
        part.Cushion(Trace.Closed((X(-21), -20), (X(-8), -26), (X(10), -26), (X(25), -19), (X(25), -9), (X(10), -4), (X(-8), -4), (X(-22), -9)), .5f, white).Lift(20);
        part.Cushion(Trace.Closed((X(-8), -54), (X(9), -54), (X(10), -28), (X(-8), -28)), .4f, cloth).Lift(19);
        for (var i = 0; i < 3; i++)
            part.Band(.7f, white, (X(-10), -47 + i * 7.5f, 2.2f), (X(11), -45 + i * 7.5f, 2.2f)).Lift(26);
        return part.Render();
    }

    static Sprite Boot(int side, uint colour, uint sole)
    {
        var part = new Part();
        float X(float by) => side * 28 + side * by;
        var rubber = Clay.Leather.In(colour);
        part.Cushion(Trace.Closed((X(-25), -12), (X(-26), 0), (X(-10), 5), (X(12), 5), (X(30), 0), (X(29), -12), (X(0), -18)), .5f, Clay.Cloth.In(sole));
        part.Cushion(Trace.Closed((X(-20), -104), (X(20), -104), (X(20), -60), (X(22), -40), (X(28), -20), (X(26), -7), (X(10), -2), (X(-8), -2), (X(-24), -7), (X(-24), -22), (X(-19), -44)), .85f, rubber).Lift(5)
            .Crease(4, 3, 3, Trace.Open((X(-18), -46), (X(0), -41), (X(18), -47)));
        part.Cushion(Trace.Closed((X(-22), -108), (X(0), -105), (X(22), -108), (X(22), -96), (X(0), -92), (X(-22), -96)), .7f, Clay.Leather.In(sole)).Lift(16);
        return part.Render();
    }

    static Sprite Sock(int side, uint colour, float top, bool frill)
    {
        var part = new Part();
        float x = side * 27;
        var knit = Clay.Felt.In(colour);
        var leg = part.Band(.9f, knit, (x, top + 14, 17), (x, -58, 15), (x, -26, 15), (x, -14, 15));
        for (var rib = -3; rib <= 3; rib++)
            leg.Crease(1.1f, 1, .8f, Trace.Open((x + rib * 4.5f, top + 10), (x + rib * 4.1f, -20)));
        if (!frill)
        {
            part.Cushion(Trace.Closed((x - 18, top - 4), (x, top - 1), (x + 18, top - 4), (x + 19, top + 14), (x, top + 18), (x - 19, top + 14)), .8f, knit).Lift(7);
            return part.Render();
        }
        var edge = part.Cushion(Trace.Closed((x - 18, top - 4), (x, top - 1), (x + 18, top - 4), (x + 24, top + 8), (x + 20, top + 14), (x + 14, top + 11), (x + 7, top + 17), (x, top + 13), (x - 7, top + 17), (x - 14, top + 11), (x - 20, top + 14), (x - 24, top + 8)), .8f, knit).Lift(8);
        for (var fold = -2; fold <= 2; fold++)
            edge.Crease(1.6f, 2, 1, Trace.Open((x + fold * 7, top - 1), (x + fold * 8.4f, top + 15)));
        return part.Render();
    }

    static Sprite Heel(int side, uint leather, uint sole)
    {
        var part = new Part();
        float X(float by) => side * (28 + by);
        var skin = Clay.Leather.In(leather);
        part.Cushion(Trace.Closed((X(-19), -12), (X(-20), 2), (X(0), 4), (X(20), 2), (X(19), -12), (X(0), -16)), .5f, Clay.Cloth.In(sole));
        part.Cushion(Trace.Closed((X(-17), -40), (X(0), -37), (X(17), -40), (X(22), -22), (X(21), -6), (X(0), -2), (X(-21), -6), (X(-22), -22)), .9f, skin).Lift(6)
            .Crease(1.4f, 1.6f, 1, Trace.Open((X(0), -38), (X(0), -4)));
        part.Band(.5f, skin, (X(-18), -38, 4.2f), (X(0), -35, 4.4f), (X(18), -38, 4.2f)).Lift(20);
        return part.Render();
    }

    static Sprite StrapShoe(int side, uint leather, uint sole)
    {
        var part = new Part();
        float x = side * 28;
        float X(float by) => x + side * by;
        var skin = Clay.Leather.In(leather);
        part.Cushion(Trace.Closed((X(-21), -12), (X(-23), -1), (X(-10), 5), (X(10), 5), (X(26), 0), (X(25), -12), (X(0), -16)), .5f, Clay.Cloth.In(sole));
        part.Cushion(Trace.Closed((X(-18), -38), (X(-18), -38), (X(-23), -20), (X(-22), -6), (X(-10), 0), (X(10), 0), (X(25), -5), (X(26), -19), (X(19), -38), (X(19), -38), (X(13), -25), (X(1), -21), (X(-12), -25)), .9f, skin).Lift(6)
            .Crease(1.2f, 1, .8f, Trace.Open((X(-17), -33), (X(-12), -21), (X(1), -17), (X(14), -21), (X(18), -33)));
        part.Band(.5f, skin, (X(-18), -33, 4.2f), (X(0), -37, 4.4f), (X(19), -33, 4.2f)).Lift(20);
        part.Cushion(Trace.Oval(X(16), -33, 3.8f, 3.8f), .8f, Clay.Shiny.In(0xF3C65B)).Lift(23);
        return part.Render();
    }
}
