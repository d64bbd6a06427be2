/*
 * Builds three small gifts for tables, each in a method that adds its solids straight to the final
 * model, so all coordinates are already at their final size. Repeated pieces such as leaves,
 * petals and seedlings are shaped at the origin, turned there and moved into place last, because a
 * turn after the move would swing them around the origin. The methods share no state and can be
 * called in any order.
 */
namespace Casolet.Content.Things.Gifts;

/// <summary>Gifts that the gardener, a neighbour, brings to the player.</summary>
[ObtainedBy(WayToObtain.Visitor)]
public static class GardenerGifts
{
    public static Model3D CuttingInTeacup()
    {
        var cup = Model3D.OnTables(104200, SubTab.Plant, 7, 7);
        var middle = V(3.5, 3.5, 0);
        cup.Add(Surfaces.China(0xFFF6E8), Lathe(middle, .15, (1.6, 0), (3.4, .7), (3, .9), (1.4, .4)));
        // The profile climbs the outside to the brim at 3.4 and comes back down inside, which
        // gives the cup a wall and a hollow. The soil's radius of 2 is wider than the hollow at
        // that height, so its edge disappears in the wall.
        cup.Add(Surfaces.China(0xF5A0B0), Lathe(middle + V(0, 0, .5), .2, (1.2, 0), (2.2, 1.2), (2.45, 3.4), (1.9, 3.4), (1.5, 1.6)),
            Ring(Vector3.Zero, .95, .3).Turn(Vector3.UnitX, 90).Move(6, 3.5, 2.5));
        cup.Add(Surfaces.Soil, Drum(middle + V(0, 0, 2.6), 2, .8, .2));
        cup.Add(Surfaces.Leaf(0x6DB36B), BentRod(middle + V(0, 0, 3), middle + V(-.6, 0, 6), middle + V(.3, 0, 8.6), .36, .26));
        // The tilt has to come before the turn around z: the other way round, the leaves would all
        // tip around the same axis instead of each rising outwards. A positive turn around y
        // lowers the +x end, hence the minus sign.
        foreach (var (turn, rise, height) in new[] { (20, 22, 5.2f), (150, 30, 6), (265, 26, 6.8f) })
            cup.Add(Surfaces.Leaf(0x5FAE68),
                Leaves.Blade(4.2f, 1.5f, .05f).Turn(Vector3.UnitY, -rise).Turn(Vector3.UnitZ, turn).Move(3.3, 3.5, height));
        cup.Add(Surfaces.Leaf(0xA9DB7C), Leaves.Blade(2.6f, .9f, .03f).Turn(Vector3.UnitY, -58).Turn(Vector3.UnitZ, 60).Move(3.8, 3.5, 8.4));
        return cup;
    }

    /// <summary>Seedlings in an egg box. One has grown faster than the others.</summary>
    public static Model3D SeedlingsInEggBox()
    {
        var box = Model3D.OnTables(104201, SubTab.Plant, 11, 8);
        var card = new Surface(Rgb(0x9CC4EC)) { Grain = p => .02f * Noise(p * 5) };
        box.Add(card, Block(V(.2, .4, 0), V(10.8, 7.8, 1), .4), Block(V(.2, 0, .4), V(10.8, 1, 5), .45));
        box.Add(Surfaces.Painted(0xFFF3DF), Slab(Heart(1.2), .5, .2).Move(5.5, 1, 3.4));
        for (var i = 0; i < 6; i++)
            box.Add(card, Egg(V(2.2 + i % 3 * 3.3, .3, 1.6 + i / 3 * 2.1), V(1.2, .9, .9)));
        for (var i = 0; i < 6; i++)
        {
            // Integer division makes i / 3 the row and i % 3 the column. Seedling 4 is in column 1
            // of row 1, at x = 5.5 and y = 6, the middle of the front row.
            var at = V(2.2 + i % 3 * 3.3, 2.8 + i / 3 * 3.2, .4);
            box.Add(card, Lathe(at, .25, (1.1, 0), (1.6, 2), (1.2, 2), (1, 1)));
            box.Add(Surfaces.Soil, Drum(at + V(0, 0, 1), 1.25, .8, .2));
            var tall = 1.2f + HashNoise(i, 3) * 1.1f;
            // The flower below is placed at fixed heights of 5.3 and 5.5 above at, to match the
            // end of this stem at 1.8 + 3.4 = 5.2. Change them together. The tall seedling also
            // carries its leaves halfway up, at 3.1, to leave the top free.
            if (i == 4)
                tall = 3.4f;
            box.Add(Leaves.Greens[1], Rod(at + V(0, 0, 1.6), at + V(0, 0, 1.8 + tall), .22));
            foreach (var side in new[] { -1, 1 })
                box.Add(Leaves.Greens[i % 2],
                    Egg(Vector3.Zero, V(.95, .6, .3)).Turn(Vector3.UnitY, side * -28)
                        .Move(side * .75, 0, 0).Turn(Vector3.UnitZ, i * 50).Move(at + V(0, 0, 1.9 + (i == 4 ? 1.2 : tall))));
            if (i != 4)
                continue;
            // The petals are spread around z first and leaned by 30 degrees afterwards, so they
            // stay in one plane, which faces partly towards the front.
            for (var petal = 0; petal < 6; petal++)
                box.Add(Cloth.Felt(0xFFF8EC),
                    Egg(V(.85, 0, 0), V(.65, .45, .3)).Turn(Vector3.UnitZ, petal * 60).Turn(Vector3.UnitX, -30).Move(at + V(0, .1, 5.3)));
            box.Add(Cloth.Felt(0xF7C04E), Ball(at + V(0, .2, 5.5), .55));
        }
        return box;
    }

    /// <summary>
    /// Apart from the tip of the hat and the flower, the gnome is symmetrical about x = 4: arms,
    /// boots and hands come in pairs whose x values add up to 8. Change both halves of a pair.
    /// </summary>
    public static Model3D NappingGnome()
    {
        var gnome = Model3D.OnTables(104202, SubTab.Ornament, 8, 8);
        gnome.Add(Surfaces.Painted(0x6FA8DC), Blend(.6,
            Lathe(V(4, 3.8, 0), .8, (3.2, 0), (2.6, 3.4), (1.8, 5.8)),
            Rod(V(1.7, 4, 4.4), V(2.9, 6.2, 3), .9), Rod(V(6.3, 4, 4.4), V(5.1, 6.2, 3), .9)));
        gnome.Add(Surfaces.Painted(0x8F5F42), Egg(V(2.6, 6.3, .9), V(1.1, 1.6, .95)), Egg(V(5.4, 6.3, .9), V(1.1, 1.6, .95)));
        gnome.Add(Surfaces.Painted(0xFFD3B4), Ball(V(4, 4.2, 6.8), 2.1), Ball(V(4, 6.7, 7), 1), Ball(V(3.2, 6.6, 3), .7), Ball(V(4.8, 6.6, 3), .7));
        gnome.Add(Surfaces.Painted(0xFFF8EC) with { Grain = p => .1f * MathF.Sin(p.X * 5) },
            Blend(.5, Egg(V(4, 5.5, 4.9), V(2.2, 1.3, 2.2)), Ball(V(3, 6.2, 6), .9), Ball(V(5, 6.2, 6), .9)),
            Ball(V(4, 3.5, 6.5), 2.3));
        // The brim has a radius of 2.9 at z = 7.2, while the head has 2.1 around 6.8, so the hat
        // covers the upper face and no eyes are needed. The bent tip ends just short of the gold
        // ball.
        gnome.Add(Surfaces.Painted(0xE95F62), Blend(1,
            Lathe(V(4, 4.1, 7.2), .5, (2.9, 0), (1.4, 3.6)),
            BentRod(V(4, 4, 10), V(4.2, 3.8, 13.4), V(6.6, 5, 12), 1.3, .6)));
        gnome.Add(Surfaces.Gold, Ball(V(6.9, 5.2, 11.5), .75));
        // The gnome holds a flower.
        gnome.Add(Leaves.Greens[0], Rod(V(4, 6.9, 2), V(4.3, 7.2, 4), .25));
        // The angle 1.257 is a fifth of a full turn in radians. The circle lies in x and z, so the
        // flower faces the front.
        for (var petal = 0; petal < 5; petal++)
            gnome.Add(Cloth.Felt(0xF7C04E), Ball(V(4.3 + .7 * MathF.Cos(petal * 1.257f), 7.3, 4.6 + .7 * MathF.Sin(petal * 1.257f)), .45));
        gnome.Add(Cloth.Felt(0xA8603C), Ball(V(4.3, 7.5, 4.6), .45));
        return gnome;
    }
}
