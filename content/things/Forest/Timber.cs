/*
 * Builds seven pieces of woodland furniture. Each method opens a thing with its footprint, adds
 * surfaces with their shapes, and returns it. Trunks are solid shapes, some fused with Blend or
 * hollowed with Cut, and boards, cushions and leaves are set into them by matching coordinates.
 * Bark, Moss and Rings are the materials that several pieces share.
 */
namespace Casolet.Content.Things.Forest;

/// <summary>Furniture that a tree would recognise.</summary>
public static class Timber
{
    /// <summary>
    /// Scales z by .5 against 1.6 across, which stretches the noise about three times as long
    /// upwards, like furrows in bark.
    /// </summary>
    static readonly Surface Bark = new(Rgb(0x9C7656)) { Grain = p => .35f * Noise(new Vector3(p.X * 1.6f, p.Y * 1.6f, p.Z * .5f)) };
    static readonly Surface Moss = Cloth.Felt(0x8FBF6B) with { Grain = p => .5f * Noise(p * 2.2f) };

    /// <summary>The rings of a sawn trunk.</summary>
    static Surface Rings(Vector3 middle) => new(Rgb(0xE9C394))
    {
        Pattern = p => Vector3.Lerp(Rgb(0xEFCFA2), Rgb(0xD3A06C), .5f + .5f * MathF.Sin(((p with { Z = 0 }) - (middle with { Z = 0 })).Length() * 4.2f)),
    };

    /// <summary>Half a trunk, hollowed out and lined with moss.</summary>
    public static Thing LogSofa()
    {
        var sofa = Thing.OnFloor(103600, SubTab.Chair, 38, 18).Sit(12, 10, 10).Sit(26, 10, 10);
        // Cuts away the trunk above z 9 and in front of y 6, which leaves a seat and, behind it, a
        // back up to about 17. The legs end inside the wood.
        sofa.Add(Bark, Cut(Rod(V(3.5, 8.6, 9), V(34.5, 8.6, 9), 8.4), Block(V(2, 6, 9), V(36, 30, 30), 1.5), .8), Rod(V(7, 4, 0), V(7, 5, 5), 1.5), Rod(V(31, 4, 0), V(31, 5, 5), 1.5), Rod(V(7, 14, 0), V(7, 12, 4), 1.5), Rod(V(31, 14, 0), V(31, 12, 4), 1.5));
        sofa.Add(Moss, Cushion(V(12, 10.6, 9.6), 8.6, 6.4, 1.6), Cushion(V(26, 10.6, 9.6), 8.6, 6.4, 1.6));
        sofa.Add(Cloth.Knitted(0xF2B66D), Pillow(V(7.6, 7, 12.6), 3.6, -18));
        sofa.Add(Cloth.Dotted(0xE87F6E, 0xFFF4E2, Vector3.UnitX, Vector3.UnitZ, 2.2, .6), Pillow(V(30.6, 7, 12.6), 3.6, 16));
        sofa.Add(Rings(V(19, 0, 0)), Drum(V(4.4, 3, 12), 1.6, 3.4, .4));
        sofa.Add(Leaves.Greens[1], Leaves.Blade(4, 1.1f, .1f).Turn(Vector3.UnitY, -40).Move(4.6f, 3, 15.2f));
        return sofa;
    }

    public static Thing StumpTable()
    {
        var table = Thing.OnFloor(103601, SubTab.Table, 20, 20).Carry(9, 4, 4, 16, 16).AllRound();
        table.Add(Bark, Blend(1.6, Turned(V(10, 10, 0), .6, (8.4, 0), (7, 3), (7.6, 8.6)), Rod(V(10, 10, 2), V(17.6, 13, .9), 2, 1), Rod(V(10, 10, 2), V(4, 17, .9), 2, 1), Rod(V(10, 10, 2), V(5, 3.4, .9), 2, 1)));
        // Centres the rings on the disc, or they would show as off-centre arcs. Rings ignores
        // height and draws one every 2π / 4.2 = 1.5.
        table.Add(Rings(V(10, 10, 0)), Drum(V(10, 10, 7.6), 7.9, 1.4, .4));
        table.Add(Moss, Ball(V(3.6, 14.6, 1), 1.6), Ball(V(15.8, 5, 1), 1.3));
        return table;
    }

    public static Thing AcornStool()
    {
        var stool = Thing.OnFloor(103602, SubTab.Chair, 11, 11).Sit(5.5, 5.5, 9.8).AllRound();
        stool.Add(Wood.Honey, Turned(V(5.5, 5.5, 0), .7, (1.4, 0), (4.6, 4), (4.9, 7)));
        // Multiplies two waves that slant opposite ways with height, so they cross into scales.
        // The cap's top at 7.2 + 2.8 = 10 lies just above the sitting height of 9.8.
        stool.Add(new Surface(Rgb(0xA9744C)) { Grain = p => .35f * MathF.Sin(p.X * 4 + p.Z * 2) * MathF.Sin(p.Y * 4 - p.Z * 2) }, Egg(V(5.5, 5.5, 7.2), V(5.5, 5.5, 2.8)));
        return stool;
    }

    /// <summary>A hollow trunk with room for a winter's reading.</summary>
    public static Thing TreeShelf()
    {
        var shelf = Thing.OnFloor(103603, SubTab.Shelf, 26, 11);
        // Overlaps the two blocks between z 12 and 13 to join them into one hollow, and runs them
        // to y 20, past the trunk's front at 10, to open it there.
        var hollow = Blend(2.5, Block(V(3.4, 1.4, 12), V(22.6, 20, 33), 4.6), Block(V(4, 1.4, 3), V(22, 20, 13), 2));
        shelf.Add(Bark, Cut(Blend(2, Block(V(1, .4, 0), V(25, 10, 40), 4.4), Rod(V(22, 5, 34), V(27, 5, 43), 2.4, 1.4), Rod(V(5, 5, 36), V(1, 5, 44), 2.2, 1.2)), hollow, 1));
        // Makes the boards wider than the hollow, so their ends sink into the bark. Their tops at
        // 13 and 23 are the heights given to the books and the bear below.
        shelf.Add(Wood.Pale, Block(V(2.6, 1.4, 12), V(23.4, 9.4, 13), .35), Block(V(2.6, 1.4, 22), V(23.4, 9.4, 23), .35), Block(V(3, 1, 2.4), V(23, 1.6, 34), .3));
        shelf.Books(4.4f, 15, 13, 5);
        shelf.Bear(V(18.6, 5, 13));
        shelf.Books(11, 21.6f, 23, 9);
        shelf.LyingBooks(V(7.4, 5, 23), 3);
        shelf.Basket(V(12.6, 5, 3.4));
        for (int i = 0; i < 11; i++)
            shelf.Add(Leaves.Greens[i % 3], Ball(V(3 + i * 2.1, 5 + 3 * (Dice(i, 7) - .5f), 42 + 2.4 * Dice(i, 3)), 3 + Dice(i, 5)));
        return shelf;
    }

    /// <summary>A bed like a nest, with a leaf to sleep under.</summary>
    public static Thing LeafBed()
    {
        var bed = Thing.OnFloor(103604, SubTab.Bed, 32, 44).Sit(16, 22, 10);
        bed.Add(Bark, Block(V(.6, 0, 0), V(31.4, 3.4, 20), 3), Block(V(1, 1, 1.6), V(31, 43.4, 6.4), 2.2), Block(V(1, 40.6, 0), V(31, 43.8, 9.4), 1.5));
        bed.Add(Cloth.Linen(0xFFF6E6), Block(V(2, 3, 5), V(30, 41, 9.4), 1.9));
        bed.Add(Cloth.Linen(0xF9E4C2), Cushion(V(10.4, 8, 10.6), 6, 4, 1.8), Cushion(V(21.6, 8, 10.6), 6, 4, 1.8));
        // Draws a midrib at x 16, half the bed's width, and side veins every 6 / .8 = 7.5 along y.
        // They slant towards the pillows: a vein at y 26.25 in the middle is at 19.25 eight units
        // out. The sum must stay positive, as % keeps the sign and a negative one would give no
        // veins.
        var leaf = Cloth.Felt(0x7FBF72) with
        {
            Pattern = p => Rgb(MathF.Abs(p.X - 16) < .5f || MathF.Abs((p.Y * .8f + MathF.Abs(p.X - 16) * .7f) % 6 - 3) < .35f ? 0xB9DE9Au : 0x7FBF72u),
        };
        bed.Add(leaf, Block(V(1.2, 14, 5.4), V(30.8, 41.6, 10.9), 2.3));
        for (int i = 0; i < 7; i++)
            bed.Add(Leaves.Greens[i % 3], Ball(V(3 + i * 4.4, 1.8, 20 + 1.6 * Dice(i, 2)), 2.4 + Dice(i, 8)));
        bed.Add(Cloth.Felt(0xEE6F68), Egg(V(6, 2, 24), V(2.6, 2.4, 1.8)));
        return bed;
    }

    /// <summary>A round door in a trunk; who lives there has many clothes.</summary>
    public static Thing HollowWardrobe()
    {
        var wardrobe = Thing.OnFloor(103605, SubTab.Cabinet, 22, 13);
        wardrobe.Add(Bark, Blend(2, Block(V(.8, .4, 0), V(21.2, 11, 38), 5), Rod(V(3, 5, 34), V(0, 5, 42), 2, 1.1)));
        wardrobe.Add(Wood.Honey, Slab(Rounded(7.6, 13, .8), 1.4, .5).Move(11, 11.8f, 18));
        wardrobe.Add(Wood.Pale, Slab(Rounded(6.2, 11.4, .8), .9, .3).Move(11, 12.5f, 18));
        wardrobe.Add(Stuff.Gold, Ball(V(15, 13.2, 17), .8));
        wardrobe.Add(Stuff.Shade(0xFFE9AE), Slab(Heart(2.2), .6, .2).Move(11, 13, 25));
        for (int i = 0; i < 9; i++)
            wardrobe.Add(Leaves.Greens[i % 3], Ball(V(2.6 + i * 2.1, 5 + 3 * (Dice(i, 4) - .5f), 39.4 + 2 * Dice(i, 9)), 2.9 + Dice(i, 1)));
        return wardrobe;
    }

    /// <summary>A little stove with the soup for everybody.</summary>
    public static Thing SoupStove()
    {
        var stove = Thing.OnFloor(103606, SubTab.Kitchen, 18, 14);
        var stone = new Surface(Rgb(0xCDBFB2)) { Grain = p => .25f * Noise(p * 1.1f) };
        // Opens the fire hole at the front by running the cut to y 20, past the stove's front at
        // 13. The chimney starts at 12, inside the body, so no gap shows.
        stove.Add(stone, Cut(Block(V(.6, .6, 0), V(17.4, 13, 13), 1.8), Block(V(5, 8, 2), V(13, 20, 8), 1.6), .5), Block(V(1, .6, 12), V(6, 5, 26), 1.4));
        stove.Add(Stuff.Lit(0xFFA552, .9f), Egg(V(9, 10, 3.4), V(2.6, 1.6, 2.4)), Egg(V(7.2, 10.4, 3), V(1.5, 1.2, 1.6)));
        stove.Add(Wood.Walnut, Rod(V(6, 11, 2.4), V(12, 10.4, 2.6), .7));
        stove.Add(Stuff.China(0xE98568), Turned(V(11.6, 6.6, 13), .5, (3.6, 0), (4.2, 3), (3.9, 4.6)), Rod(V(7, 6.6, 16), V(7.8, 6.6, 16), .7), Rod(V(15.4, 6.6, 16), V(16.2, 6.6, 16), .7));
        stove.Add(new Surface(Rgb(0xF6C46A)) { Gloss = 1 }, Drum(V(11.6, 6.6, 16.6), 3.5, .9, .2));
        stove.Add(Wood.Pale, Rod(V(12, 7, 17), V(15, 4.6, 21.6), .4));
        return stove;
    }
}
