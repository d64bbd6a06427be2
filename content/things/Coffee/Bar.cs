/*
 * Builds an espresso machine and a pastry counter out of simple rounded shapes, which are added to
 * a model in groups that share a surface. In the coordinates, x is the width, y grows toward the
 * front and z is the height. Each public method starts a model with its own key, fills it and
 * returns it. The cake helpers add to the model they receive, and the z of their position is the
 * height of the surface on which the cake stands.
 */
using Casolet.Content.Things.Candy;

namespace Casolet.Content.Things.Coffee;

/// <summary>Furniture for the bar of a coffee house.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class Bar
{
    /// <summary>
    /// Guests uses this surface for its coffee beans and Sage for the foot of its table, so a
    /// change to either also shows there.
    /// </summary>
    internal static readonly Surface CoffeeBean = new(Rgb(0x8A5238)) { Gloss = 1, Roughness = .25f };
    internal static readonly Surface Sage = Surfaces.Painted(0x6FB3A2);
    internal static readonly Surface Enamel = Surfaces.China(0xEC7460) with { Gloss = 1.1f };

    public static Model3D EspressoMachine()
    {
        // The steam belongs to the cup below: both are at x 5.4, and the steam starts at height 5,
        // just above the cup's rim at about 4.9. Move them together.
        var machine = Model3D.OnTables(104600, SubTab.Kitchen, 18, 11).AddEffect("Steam", 5.4, 9.6, 5);
        machine.Add(Surfaces.Silver, Block(V(.6, .8, .6), V(17.4, 10.8, 2.2), .7), Block(V(2, 2.4, 2), V(16, 4.8, 8.6), .6));
        machine.Add(Enamel, Block(V(2, 1, 2), V(16, 3.4, 9), .6));
        // The slats reach from y .7 to 1.4, while the enamel body starts at 1, so they stick out
        // of the back by .3.
        for (var i = 0; i < 3; i++)
            machine.Add(Surfaces.Gold, Block(V(4.6, .7, 3.4 + i * 1.7), V(13.4, 1.4, 4.3 + i * 1.7), .3));
        machine.Add(Surfaces.Ink, Block(V(2, 5.4, 2), V(16, 10.2, 2.45), .15));
        machine.Add(Enamel,
            Block(V(.4, .4, 1.4), V(3.4, 8.6, 12.6), 1.3), Block(V(14.6, .4, 1.4), V(17.6, 8.6, 12.6), 1.3),
            Block(V(.8, .5, 7.2), V(17.2, 8.2, 12.4), 1.5));
        // The posts of the rail start at height 12, inside the side pieces that end at 12.6, so no
        // gap shows at their feet.
        machine.Add(Surfaces.Gold,
            Slab(Parts.Heart(1.5), .8, .3).Move(9, 8.4, 9.8),
            Rod(V(1.6, 7.4, 14), V(16.4, 7.4, 14), .28),
            Rod(V(1.6, 7.4, 12), V(1.6, 7.4, 14), .28), Rod(V(16.4, 7.4, 12), V(16.4, 7.4, 14), .28));
        // The two brewing groups mirror each other around x 9, the middle of the 18 units of
        // width.
        foreach (var x in new[] { 5.4f, 12.6f })
        {
            machine.Add(Surfaces.Silver, Drum(V(x, 7.4, 5.8), 1.5, 2.2, .3), Rod(V(x, 7.4, 12), V(x + .5, 8.6, 17), .35));
            machine.Add(Wood.Walnut, Rod(V(x, 8.4, 6.4), V(x, 10.9, 6), .55, .7), Egg(V(x + .5, 8.7, 17.6), V(.95, .95, 1.3)));
        }
        // The scaled cup is about 2.5 high, so it ends near 4.9 and fits below the left group,
        // which starts at 5.8.
        AddCoffeeCup(machine, V(5.4, 7.6, 2.4), .95, 0xFFF6E8);
        foreach (var (x, y, color) in new[] { (3.6, 3.4, 0xFFF6E8u), (8, 3.6, 0x86C7B5u), (12.6, 3.2, 0xFFF6E8u) })
            machine.Add(Surfaces.China(color),
                Lathe(V(x, y, 12.2), .25, (2, 0), (1.2, 2.6)),
                Ring(Vector3.Zero, .85, .26).Turn(Vector3.UnitX, 90).Move(x + 1.9, y, 13.5));
        return machine;
    }

    /// <summary>Adds a full cup of coffee with a heart of foam.</summary>
    internal static void AddCoffeeCup(Model3D on, Vector3 at, double size, uint color) => on.Put(Model3D.Part()
        .Add(Surfaces.China(color),
            Lathe(Vector3.Zero, .15, (1, 0), (1.9, 2.6), (1.6, 2.6), (1.4, 1.6)),
            Ring(Vector3.Zero, .85, .26).Turn(Vector3.UnitX, 90).Move(2, 0, 1.4))
        .Add(new Surface(Rgb(0xB9794E)) { Gloss = .6f }, Drum(V(0, 0, 1.7), 1.65, .55, .05))
        .Add(Surfaces.Paper, Slab(Parts.Heart(.8), .3, .1).Turn(Vector3.UnitX, -90).Move(0, 0, 2.3)), at, size);

    /// <summary>A bar with space for a coffee machine on the left, and a display case with cakes on the right.</summary>
    public static Model3D PastryCounter()
    {
        // The counter changes at caseX: the worktop lies to the left of it, the low cupboard with
        // the display case to the right.
        const float wide = 42, deep = 14, caseX = 19.6f;
        // Items can only stand on the worktop, whose wood ends at height 15. The area stops at x
        // 19, before the case.
        var bar = Model3D.OnFloor(104601, SubTab.Kitchen, 42, 15).AddTopSurface(15, 0, 0, 19, 14);
        bar.Add(Surfaces.Painted(0xFFF3DF),
            Block(V(.4, .4, .6), V(caseX + .4, deep - 1, 14), .5),
            Block(V(caseX, .4, .6), V(wide - .4, deep - 1, 7), .5));
        bar.Add(Wood.Walnut, Block(V(.2, .2, 0), V(wide - .2, deep - .4, 1.8), .4), Block(V(-.4, 0, 13.6), V(caseX + .6, deep + .6, 15), .6));
        // A panel is 5.3 wide and the next one starts 6.1 further on, which leaves gaps of .8. The
        // panels stand out .5 from the body, whose front is at y 13.
        for (var i = 0; i < 3; i++)
            bar.Add(Sage, Block(V(1.3 + i * 6.1, deep - 1.6, 2.8), V(6.6 + i * 6.1, deep - .5, 12.6), .5));
        for (var i = 0; i < 3; i++)
            bar.Add(Sage, Block(V(caseX + 1.4 + i * 6.9, deep - 1.6, 2.8), V(caseX + 7.3 + i * 6.9, deep - .5, 5.9), .4));
        // The bar's doors are at the back, where the staff works.
        foreach (var (x, end) in new[] { (1.4f, 9.8f), (10.4f, 18.8f), (21, 30.4f), (31, 40.4f) })
            bar.Add(Sage, Block(V(x, .1, 2.6), V(end, 1, x < 20 ? 12.6 : 6), .4))
                .Add(Surfaces.Gold, Ball(V(x < 20 ? 10.1 + Math.Sign(x - 5) * 1.5 : (x + end) / 2, 0, x < 20 ? 9 : 4.4), .55));
        // The display case has no glass, so that the cakes are clearly visible.
        bar.Add(new Surface(Rgb(0xFFF0CF)) { Emission = .22f }, Block(V(caseX + .6, .4, 6), V(wide - .6, 1.2, 22.4), .2));
        // The lower board is the floor of the case, with its top at height 8. The upper board ends
        // at y 11.4 rather than 14.3, which is why the front posts bend backward to meet it.
        bar.Add(Wood.Walnut, Block(V(caseX, .2, 6.6), V(wide + .3, deep + .3, 8), .5), Block(V(caseX, .2, 22), V(wide + .3, deep - 2.6, 23.6), .6));
        bar.Add(Surfaces.Paper, Block(V(caseX + .8, .8, 14.6), V(wide - .8, 9.4, 15.4), .3));
        foreach (var x in new[] { caseX + 1, wide - .8f })
            bar.Add(Surfaces.Gold,
                BentRod(V(x, deep - .8, 7.8), V(x, deep - .4, 21), V(x, deep - 4, 22.6), .42, .42), Rod(V(x, 1, 7), V(x, 1, 22.4), .42));
        bar.Add(Surfaces.Gold, Rod(V(caseX + 1, 9.5, 15), V(wide - .8, 9.5, 15), .32));
        // The cake's cherries end 5.7 above its foot, at 13.7, which stays below the shelf at
        // 14.6. A higher cake would go through the shelf.
        AddChocolateCake(bar, V(25.6, 7.6, 8));
        AddTart(bar, V(35.8, 8, 8));
        // Even numbers give croissants and odd ones muffins, so the row alternates and only the
        // muffins at 1 and 3 need a cream color.
        for (var i = 0; i < 4; i++)
        {
            var at = V(23.4 + i * 4.9, 5.6, 15.4);
            if (i % 2 == 0)
                AddCroissant(bar, at);
            else
                AddMuffin(bar, at, i == 1 ? Bakery.Rose : Bakery.Cream);
        }
        AddMuffin(bar, V(25, 6, 23.6), Bakery.Cream);
        bar.Add(Surfaces.China(0x86C7B5), Lathe(V(36, 5.6, 23.6), .2, (1.5, 0), (2.1, 3.4), (1.7, 3.4), (1.5, 2.4)));
        bar.AddFoliage([V(35, 5.4, 28), V(37, 5.2, 28.2), V(36, 6.4, 29)], 1.5f, 0x7DBD70, 0xFFF3DF, seed: 3);
        return bar;
    }

    /// <summary>Adds a chocolate cake with a missing slice.</summary>
    static void AddChocolateCake(Model3D on, Vector3 at)
    {
        // Each layer loses the same quarter. The block has its corner close to the cake's axis, is
        // longer than the radius, and reaches far above and below the layer, so the cut faces of
        // all layers line up.
        Shape Whole(double z, double radius, double high) =>
            Cut(Drum(at + V(0, 0, z), radius, high, .4), Block(V(-.1, -.1, -5), V(9, 9, 9), .1).Turn(Vector3.UnitZ, 32).Move(at), .15);
        on.Add(Surfaces.China(0xFFF6EC), Lathe(at, .15, (2, 0), (4.9, .5), (4.9, .9)));
        on.Add(Bakery.Chocolate, Whole(.9, 4.1, 1.7), Whole(3, 4.1, 1.5));
        // The cream reaches from 2.2 to 3.2 and so overlaps the chocolate layers, which end at 2.6
        // and start at 3. Its radius is .1 smaller, which sets it back a little.
        on.Add(Bakery.Glaze(Bakery.Cream), Whole(2.2, 4, 1));
        for (var i = 0; i < 5; i++)
        {
            // The angles run from about 138 to 355 degrees, so the middles of the cherries stay
            // out of the missing quarter, at about 32 to 122 degrees.
            var (sin, cos) = MathF.SinCos(2.4f + i * .95f);
            on.Add(Surfaces.China(Bakery.Cherry), Ball(at + V(cos * 2.8, sin * 2.8, 4.9), .8));
        }
    }

    static void AddTart(Model3D on, Vector3 at)
    {
        // The wave around the crust needs a whole number of ridges, here 16. Otherwise it would
        // break where the angle jumps from pi to -pi.
        on.Add(Bakery.Biscuit,
            Emboss(Lathe(at, .3, (3.3, 0), (4.3, 2.2), (3.5, 2.2), (3.3, 1.4)), .25,
                p => .22f * MathF.Sin(MathF.Atan2(p.Y - at.Y, p.X - at.X) * 16)));
        on.Add(Bakery.Glaze(Bakery.Lemon), Drum(at + V(0, 0, 1.1), 3.5, .8, .2));
        for (var i = 0; i < 7; i++)
        {
            // Numbers 0 to 5 form a ring with steps of 60 degrees. Number 6 ignores the angle and
            // lies in the middle, .1 higher.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            on.Add(Surfaces.China(i % 2 == 0 ? 0xF07A6Au : 0xFFF3DFu), Ball(at + (i == 6 ? V(0, 0, 2.3) : V(cos * 2.2, sin * 2.2, 2.2)), .85));
        }
    }

    static void AddCroissant(Model3D on, Vector3 at)
    {
        var rolls = new Shape[7];
        for (var i = 0; i < rolls.Length; i++)
        {
            // The value along runs from -1 to 1. Its square pushes the ends forward into a
            // crescent, and the thickness falls from 1.5 in the middle to .55 at the tips. As the
            // thickness is also the height of the middle, every roll touches the shelf.
            float along = i / 3f - 1, thick = 1.5f - .95f * MathF.Abs(along);
            rolls[i] = Egg(at + V(along * 2.3, along * along * 1.7, thick), V(.75, thick, thick));
        }
        on.Add(new Surface(Rgb(0xE5A253)) { Gloss = .8f, Roughness = .3f }, Blend(.15, rolls));
    }

    static void AddMuffin(Model3D on, Vector3 at, uint cream)
    {
        on.Add(Surfaces.Painted(0xA6694A), Lathe(at, .15, (1.2, 0), (1.7, 2)));
        // The cream starts .3 below the rim of the paper cup, which ends at 2, so that the two
        // overlap.
        on.Add(Bakery.Glaze(cream), Bakery.Swirl(at + V(0, 0, 1.7), 1.8));
        on.Add(Surfaces.China(Bakery.Cherry), Ball(at + V(0, 0, 5), .55));
    }
}
