/*
 * Builds furniture from trunks, roots and leaves. The static surfaces are made once and shared,
 * while each public method returns a new model and adds shapes to it with these or its own
 * surfaces. Furrows gives bark both its color and its relief, Root connects a trunk with the
 * floor, and CreateGrowthRingSurface draws rings around a given middle. The heights passed to Sit
 * and AddTopSurface are plain numbers that don't follow the shapes, so both have to be changed
 * together.
 */
namespace Casolet.Content.Things.Forest;

/// <summary>Furniture made of tree trunks and leaves.</summary>
public static class ForestFurniture
{
    /// <summary>
    /// Color and relief read the same Furrows value, so the dark lines lie in the grooves. The
    /// grain is negative because it cuts into the surface, by up to .45.
    /// </summary>
    static readonly Surface bark = new(Rgb(0xBC8A62))
    {
        Pattern = p => Vector3.Lerp(Rgb(0xC4956D), Rgb(0xB3835B), SmoothStep(.38f, .66f, Furrows(p))),
        Grain = p => -.45f * SmoothStep(.42f, .66f, Furrows(p)),
    };
    /// <summary>
    /// Bark for a trunk that lies along x. Swapping x and z before the lookup turns the long
    /// furrows with it: (20, 3, 1) is read as (1, 3, 20). Static fields are set in the order of the
    /// text, so this one must stay below bark, which it copies.
    /// </summary>
    static readonly Surface lying = bark with { Pattern = p => bark.At(new(p.Z, p.Y, p.X)), Grain = p => bark.Grain!(new(p.Z, p.Y, p.X)) };
    static readonly Surface moss = Cloth.Felt(0x8FBF6B) with { Grain = p => .5f * Noise(p * 2.2f) };

    // Returns the depth of the bark's furrows at a point. They are long and vertical, as on old trees.
    static float Furrows(Vector3 p) => Noise(new Vector3(p.X * 1.1f, p.Y * 1.1f, p.Z * .22f));

    /// <summary>
    /// The root leaves the trunk at from, passes above its end at height 2.2 and drops to it. It is
    /// .9 thick there, so an end at z .9, as the callers pass, just touches the floor.
    /// </summary>
    static Shape Root(Vector3 from, Vector3 to) => BentRod(from, to with { Z = 2.2f }, to, 2.2, .9);

    /// <summary>Creates the surface of a sawn trunk, with its annual rings.</summary>
    static Surface CreateGrowthRingSurface(Vector3 middle) => new(Rgb(0xE9C394))
    {
        Pattern = p =>
            Vector3.Lerp(Rgb(0xEFCFA2), Rgb(0xD3A06C), .5f + .5f * MathF.Sin(((p with { Z = 0 }) - (middle with { Z = 0 })).Length() * 4.2f)),
    };

    public static Model3D LogSofa()
    {
        var sofa = Model3D.OnFloor(103600, SubTab.Sofa, 38, 18).Sit(12, 10, 10).Sit(26, 10, 10);
        var trunk = Lathe(Vector3.Zero, 1, (8.4, 0), (8.4, 36)).Turn(Vector3.UnitY, 90).Move(1, 8.8, 10.2);
        // The block takes away the upper front of the trunk. What remains behind y 5.6 is the
        // backrest, and the uncut ends at x below 4.4 and above 33.6 are the armrests.
        sofa.Add(lying, Cut(trunk, Block(V(4.4, 5.6, 9.4), V(33.6, 30, 30), 2), .8));
        // Annual rings are visible at the sawn ends of the trunk.
        var rings = new Surface(Rgb(0xEFCFA2))
        {
            Pattern = p => Vector3.Lerp(Rgb(0xF3D8AE), Rgb(0xD9A872), SmoothStep(.3f, 1, MathF.Sin(V(0, p.Y - 8.8, p.Z - 10.2).Length() * 3.4f))),
        };
        // The discs are narrower than the trunk, 7.5 against 8.4, which leaves a rim of bark. They
        // stand out by .3 at both ends, so the trunk doesn't hide them.
        foreach (var x in new[] { .7f, 36.7f })
            sofa.Add(rings, Cut(
                Lathe(Vector3.Zero, .25, (7.5, 0), (7.5, .6)).Turn(Vector3.UnitY, 90).Move(x, 8.8, 10.2),
                Block(V(-2, 5.6, 30), V(40, 30, 40), 1), .1));
        foreach (var x in new[] { 7f, 31 })
            sofa.Add(Wood.Walnut, Rod(V(x, 3.4, .9), V(x, 5.4, 4), 1.2, 1.6), Rod(V(x, 14.2, .9), V(x, 12.2, 4), 1.2, 1.6));
        sofa.Add(moss, Cushion(V(12, 10.8, 10.2), 8.2, 6.4, 1.9), Cushion(V(26, 10.8, 10.2), 8.2, 6.4, 1.9));
        sofa.Add(Cloth.Knitted(0xF7C87E), Pillow(V(8.4, 7.4, 14), 3.6, -18));
        sofa.Add(Cloth.Dotted(0xEE7F72, 0xFFF4E2, Vector3.UnitX, Vector3.UnitZ, 2.2, .6), Pillow(V(29.6, 7.4, 14), 3.6, 16));
        sofa.AddFoliage([V(2.6, 2.6, 17.6), V(5.4, 2.2, 18.4), V(8, 2.4, 18)], 1.7f, 0x86C46E, 0xFFF6E8);
        return sofa;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D StumpTable()
    {
        var table = Model3D.OnFloor(103601, SubTab.Table, 20, 20).AddTopSurface(9, 4, 4, 16, 16).MarkAsRound();
        table.Add(bark, Blend(1.6,
            Lathe(V(10, 10, 0), .6, (8.4, 0), (7, 3), (7.6, 8.6)),
            Rod(V(10, 10, 2), V(17.6, 13, .9), 2, 1),
            Rod(V(10, 10, 2), V(4, 17, .9), 2, 1),
            Rod(V(10, 10, 2), V(5, 3.4, .9), 2, 1)));
        // The rings need the same middle as the drum to look concentric. Only the horizontal
        // distance counts, with a new ring every τ / 4.2 ≈ 1.5. The top is at 7.6 + 1.4 = 9, the
        // height given to AddTopSurface.
        table.Add(CreateGrowthRingSurface(V(10, 10, 0)), Drum(V(10, 10, 7.6), 7.9, 1.4, .4));
        table.Add(moss, Ball(V(3.6, 14.6, 1), 1.6), Ball(V(15.8, 5, 1), 1.3));
        return table;
    }

    /// <summary>An acorn that lies on its side. It looks the same in every rotation.</summary>
    public static Model3D AcornStool()
    {
        var acorn = Model3D.Part();
        acorn.Add(Surfaces.Painted(0xCC8A4A), Blend(1, Egg(V(.6, 0, 4.6), V(5.4, 4.3, 4.4)), Rod(V(5.4, 0, 4.6), V(6.4, 0, 4.6), .8, .3)));
        acorn.Add(new Surface(Rgb(0x8F5F42))
        {
            Grain = p =>
            {
                // The scales of the cap lie in rows around the stalk.
                var row = MathF.Floor(p.X * .8f);
                // Twelve scales go around the cap, as the absolute sine has two peaks per wave. A
                // quarter wave per row shifts them by half a scale, as with roof tiles. The last
                // factor falls to 0 at the borders of a row, so there is no step where row
                // changes. Floor also keeps this right for negative x: -1 gives row -1 and a share
                // of .2.
                return .7f * MathF.Abs(MathF.Sin(MathF.Atan2(p.Y, p.Z - 4.6f) * 6 + row * MathF.PI / 2)) * MathF.Sin((p.X * .8f - row) * MathF.PI);
            },
        }, Both(Egg(V(-1.4, 0, 4.8), V(4.6, 4.8, 4.8)), Block(V(-7, -6, -1), V(-.8, 6, 12), .4), .6));
        acorn.Add(Wood.Walnut, BentRod(V(-5.4, 0, 4.8), V(-6.8, 0, 5), V(-7, 0, 7.4), .8, .7));
        // Multiplying the sine by its absolute value keeps its sign but flattens it near 0, which
        // gives the leaf pointed ends at x 0 and 6.
        var leaf = Curve(a => P(3 - 3 * Math.Cos(a), 1.7 * Math.Sin(a) * Math.Abs(Math.Sin(a))));
        acorn.Add(Leaves.Greens[1], Slab(leaf, .6, .25).Turn(Vector3.UnitX, 45).Turn(Vector3.UnitY, 12).Move(-6.8, 2.6, 8));
        return Model3D.OnFloor(103602, SubTab.Stool, 11, 11).Sit(5.5, 5.5, 9.8).MarkAsRound().Put(acorn, V(5.5, 5.5, 0), turn: -45);
    }

    /// <summary>A bookcase in a hollow tree trunk.</summary>
    public static Model3D TreeShelf()
    {
        var shelf = Model3D.OnFloor(103603, SubTab.Shelf, 26, 11);
        // Both blocks reach far beyond the front of the trunk, so the hollow is open there, but
        // they start at y 2 and leave a back wall. The upper one is rounder and forms the arch.
        var hollow = Blend(2, Block(V(4.2, 2, 12), V(21.8, 20, 34), 5), Block(V(4.2, 2, 3), V(21.8, 20, 16), 1.6));
        shelf.Add(bark,
            Cut(Blend(2, Block(V(2, .6, 0), V(24, 9.6, 40), 4), Root(V(4, 6, 7), V(1.2, 9.8, .9)), Root(V(22, 6, 7), V(24.8, 9.8, .9))), hollow, .9));
        // The boards are wider than the hollow, 3.4 to 22.6 against 4.2 to 21.8, so their ends
        // disappear in the trunk. The books and toys below stand on their tops at 13 and 23.
        shelf.Add(Wood.Pale,
            Block(V(4.6, 1.8, 2.6), V(21.4, 2.6, 36), .3),
            Block(V(3.4, 1.6, 12), V(22.6, 9, 13), .35), Block(V(3.4, 1.6, 22), V(22.6, 9, 23), .35));
        shelf.AddBooks(5.4f, 15, 13, 5);
        shelf.AddTeddyBear(V(18.2, 5, 13));
        shelf.AddBooks(11, 20.6f, 23, 9);
        shelf.AddBookPile(V(7.8, 5, 23), 3);
        shelf.AddBasket(V(12.6, 5, 3.4));
        shelf.AddFoliage([V(3.6, 5, 40), V(8, 5.8, 42.6), V(13, 5, 44), V(18, 5.8, 42.8), V(22.4, 5, 40.2)], 4.1f, 0x84C26E, 0xF9B7C4);
        shelf.AddBird(V(4, 8.8, 43.6), 0x8FC4E8);
        return shelf;
    }

    /// <summary>A bed whose headboard consists of three large leaves. The blanket looks like a fourth leaf.</summary>
    public static Model3D LeafBed()
    {
        var bed = Model3D.OnFloor(103604, SubTab.Bed, 32, 44).Sit(16, 22, 10);
        bed.Add(Wood.Honey, Block(V(1.4, 1.6, 2), V(30.6, 42.6, 6.6), 1.6));
        foreach (var (x, y, high) in new[] { (2.6, 2.8, 14.0), (29.4, 2.8, 14), (2.6, 41.4, 9.6), (29.4, 41.4, 9.6) })
            bed.Add(bark, Drum(V(x, y, 0), 2.2, high, .5)).Add(CreateGrowthRingSurface(V(x, y, 0)), Drum(V(x, y, high - .3), 1.8, .6, .2));
        (float Turn, float X, float Size, uint Green)[] leaves = [(-34, 11, 15, 0x76BC6E), (34, 21, 15, 0x76BC6E), (0, 16, 19, 0x93CF7C)];
        foreach (var (turn, x, size, green) in leaves)
        {
            // The outline starts at the base (0, 0) and reaches the tip (0, size) at half a turn.
            // The cosine in the width makes the leaf fuller near its base.
            var leaf = Curve(a => new(MathF.Sin(a) * size * .44f * (1 + .25f * MathF.Cos(a)), size * (.5f - .5f * MathF.Cos(a))));
            // The leaf and its veins go through the same turn around the base, which keeps them
            // together. The middle leaf stands farther forward, at 2.8, to overlap the other two.
            Shape Upright(Shape shape) => shape.Turn(Vector3.UnitY, turn).Move(x, turn == 0 ? 2.8f : 1.6f, 6);
            bed.Add(Surfaces.Leaf(green) with { Gloss = .25f }, Upright(Slab(leaf, 1.5, .6)));
            bed.Add(Surfaces.Painted(0xCBE8A8), Upright(Rod(V(0, .8, 1), V(0, .8, size * .86f), .35, .2)));
            for (var i = 1; i < 4; i++)
                foreach (var side in new[] { -1, 1 })
                    bed.Add(Surfaces.Painted(0xCBE8A8),
                        Upright(Rod(V(0, .8, size * .19f * i), V(side * size * .24f, .8, size * (.19f * i + .17f)), .26, .16)));
        }
        bed.Add(Cloth.Linen(0xFFF6E6), Block(V(2.2, 3.6, 5), V(29.8, 41, 9.4), 1.9));
        bed.Add(Cloth.Linen(0xF9E4C2), Cushion(V(10.2, 9, 10.6), 5.8, 4, 1.8), Cushion(V(21.8, 9, 10.6), 5.8, 4, 1.8));
        // The middle vein lies at x 16, the middle of the bed. Side veins repeat every 6 / .8 =
        // 7.5 along the bed and run towards the pillows as they near the edges.
        var quilt = Cloth.Felt(0x8CCB78) with
        {
            Pattern = p =>
                Rgb(MathF.Abs(p.X - 16) < .5f || MathF.Abs((p.Y * .8f + MathF.Abs(p.X - 16) * .7f) % 6 - 3) < .35f ? 0xCBE8A8u : 0x8CCB78u),
        };
        bed.Add(quilt, Block(V(1.4, 14.4, 5.4), V(30.6, 41.2, 10.9), 2.3));
        // A ladybird sits on the bed.
        bed.Add(Surfaces.Painted(0xEE6F68), Egg(V(25, 20, 11.4), V(1.5, 1.9, 1.3)))
            .Add(Surfaces.Ink,
                Ball(V(25, 18.2, 11.4), .8), Ball(V(24.4, 20.4, 12.4), .36),
                Ball(V(25.8, 19.8, 12.4), .36), Ball(V(25.4, 21.2, 12.2), .3));
        return bed;
    }

    /// <summary>A wardrobe in a hollow tree trunk, with a round door.</summary>
    public static Model3D HollowWardrobe()
    {
        var wardrobe = Model3D.OnFloor(103605, SubTab.Cabinet, 22, 13);
        wardrobe.Add(bark,
            Blend(2, Block(V(1.8, .6, 0), V(20.2, 10.4, 36), 4.6), Root(V(4, 6, 7), V(1.2, 11.6, .9)), Root(V(18, 6, 7), V(20.8, 11.6, .9))));
        Shape Facing(Outline outline, double thick, double y, double z) => Slab(outline, thick, .3).Move(11, (float)y, (float)z);
        // The door is built in layers, each with a larger y than the last: 10.4, 11.1, 11.7 and
        // 12. A layer that is moved back would sink into the one behind it.
        wardrobe.Add(Surfaces.Painted(0xFFF1DC), Facing(Rounded(7.2, 13, .8), 1.6, 10.4, 16.6));
        wardrobe.Add(Surfaces.Painted(0xF08C7C), Facing(Rounded(5.9, 11.6, .8), 1.4, 11.1, 16.6));
        wardrobe.Add(Surfaces.Painted(0xDB7465), Rod(V(9, 11.8, 6.4), V(9, 11.8, 26.6), .16), Rod(V(13, 11.8, 6.4), V(13, 11.8, 26.6), .16));
        wardrobe.Add(Surfaces.Painted(0xFFF1DC), Facing(Rounded(2.6, 2.6, 1), 1, 11.7, 22.4))
            .Add(Surfaces.Lit(0xFFE3A0, .5f), Facing(Rounded(1.9, 1.9, 1), 1, 12, 22.4));
        wardrobe.Add(Surfaces.Gold, Ball(V(15, 12.4, 15.6), .75));
        wardrobe.Add(Wood.Pale, Block(V(5.4, 9.6, 0), V(16.6, 12.9, 2), .6));
        wardrobe.AddFoliage([V(3.4, 5.4, 36.2), V(8, 5, 39), V(13.4, 5.6, 39.6), V(18.4, 5.2, 36.6)], 3.9f, 0x7CBC72, 0xFFF3DC, seed: 4);
        wardrobe.AddBird(V(17.4, 8.4, 40.4), 0xF7CB6B);
        return wardrobe;
    }

    /// <summary>A clay oven with a pot of soup.</summary>
    [ObtainedBy(WayToObtain.Video)]
    public static Model3D SoupStove()
    {
        var stove = Model3D.OnFloor(103606, SubTab.Kitchen, 18, 14).AddEffect("Steam", 13, 5.6, 17.2, size: 1.5);
        var clay = Surfaces.Painted(0xFBE9D0) with { Gloss = .15f, Grain = p => .08f * Noise(p * 1.3f) };
        // The shape of the firebox runs from inside the stove to y 20, past the front at 13, so
        // the cut opens it to the room.
        stove.Add(clay,
            Cut(Block(V(.8, .8, 1.4), V(17.2, 13, 12), 2.2), Blend(1, Block(V(5, 8, 2.6), V(13, 20, 6), .6), Egg(V(9, 14, 6), V(4, 6, 3.2))), .5));
        var bricks = SurfacePatterns.Bricks(0xF0A98C, 0xE58F73, 0xFBE9D0, 3.2f, 2.1f);
        // Adding x and y lets one flat pattern run around the chimney. At the front corner (6.4,
        // 6.4) both faces give 12.8, so the rows of bricks meet without a jump.
        stove.Add(new Surface(Rgb(0xE58F73)) { Pattern = p => bricks(p.X + p.Y, p.Z) }, Block(V(1.6, 1.6, 12), V(6.4, 6.4, 26), .4));
        stove.Add(Surfaces.Terracotta,
            Block(V(.2, .2, 0), V(17.8, 13.8, 2), .6),
            Block(V(.3, .3, 11.2), V(17.7, 13.6, 12.8), .6),
            Cut(Block(V(.9, .9, 25.6), V(7.1, 7.1, 27.4), .4), Block(V(2.6, 2.6, 26.2), V(5.4, 5.4, 29), .2), .2));
        // Bricks form an arch around the fire.
        for (var i = 0; i < 7; i++)
        {
            // Seven bricks in steps of 30 degrees make a half ellipse. The first stands upright at
            // the right, at x 13.7, and the fourth lies flat at the top, at z 9.7, since its turn
            // is 90 - 3 * 30 = 0.
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 6);
            stove.Add(new Surface(Rgb(i % 2 == 0 ? 0xE58F73u : 0xF0A98Cu)),
                Block(V(-1.35, -.6, -1.2), V(1.35, .6, 1.2), .3).Turn(Vector3.UnitY, 90 - i * 30).Move(9 + cos * 4.7f, 12.9f, 5.6f + sin * 4.1f));
        }
        stove.Add(Surfaces.Lit(0xFFA552, .9f), Egg(V(9, 10, 4), V(2.4, 1.5, 2.2)), Egg(V(7.3, 10.4, 3.6), V(1.4, 1.1, 1.5)));
        stove.Add(Wood.Walnut, Rod(V(6.2, 11.4, 3), V(11.8, 11, 3.2), .6));
        // The profile goes up the outside, over the rim at 4.6 and down the inside to 2.4, which
        // leaves the pot open. The soup is wider than the inside, so its edge is hidden in the
        // wall.
        stove.Add(Surfaces.China(0x5FB3A6),
            Lathe(V(12, 7, 12.8), .3, (3.2, 0), (4, 2), (4.1, 4.6), (3.4, 4.6), (3.2, 2.4)),
            Rod(V(7, 7, 15.8), V(8.2, 7, 15.8), .6), Rod(V(15.8, 7, 15.8), V(17, 7, 15.8), .6));
        stove.Add(new Surface(Rgb(0xF58F3C)) { Gloss = 1 }, Drum(V(12, 7, 14.6), 3.5, 1.9, .2))
            .Add(Surfaces.Leaf(0x8CCB5E), Ball(V(10.8, 8.4, 16.5), .6), Ball(V(13, 8.8, 16.5), .6), Ball(V(11, 5.8, 16.5), .6));
        stove.Add(Wood.Pale, Rod(V(12.6, 7, 16.4), V(15.6, 4.8, 21), .4));
        return stove;
    }
}
