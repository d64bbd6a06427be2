/*
 * Builds small items for the tops of tables and shelves out of turned, blended and egg-shaped
 * parts. A public method creates one model, adds parts to it at fixed coordinates and returns it.
 * The tea set calls a helper twice, which adds a cup to the model that it gets instead of creating
 * its own.
 */
namespace Casolet.Content.Things.Cottage;

public static class Trinkets
{
    public static Model3D Tulips()
    {
        var vase = Model3D.OnTables(103062, SubTab.Plant, 6, 6).MarkAsRound();
        vase.Add(Surfaces.China(0xFFF6E8), Lathe(V(3, 3, 0), .2, (1.1, 0), (1.8, 1.4), (1.5, 3), (.95, 4.1), (1.25, 4.9), (.9, 4.9), (.6, 4)));
        uint[] colors = [0xF08A9C, 0xF7C25C, 0xFFF0E0, 0xF3A08A, 0xEE7F95];
        for (var i = 0; i < colors.Length; i++)
        {
            // The stems are spread by angle, starting at .4 radians, about 23 degrees. The fifth
            // of a circle here and the 72 degrees of the leaves fit the five colors, so a sixth
            // color needs both changed.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + .4f);
            var head = V(3 + cos * 2, 3 + sin * 2, 9.4 + i % 2 * 1.3);
            vase.Add(Surfaces.Leaf(0x6DB36B), BentRod(V(3, 3, 4.5), V(3 + cos * .6, 3 + sin * .6, 8), head, .2, .2),
                Leaves.Blade(4.6f, .6f, .02f).Turn(Vector3.UnitY, -62).Turn(Vector3.UnitZ, i * 72 + 50).Move(3, 3, 4.4));
            vase.Add(Cloth.Felt(colors[i]), Blend(.3,
                Egg(head + V(0, 0, .6), V(1, 1, 1.25)),
                Ball(head + V(.45, 0, 1.5), .45), Ball(head + V(-.3, .4, 1.5), .45), Ball(head + V(-.2, -.4, 1.5), .45)));
        }
        return vase;
    }

    public static Model3D TeaSet()
    {
        // The steam starts .5 above the end of the spout at (7.6, 5.1, 3.5), so it has to move
        // with the spout.
        var set = Model3D.OnTables(103070, SubTab.Ornament, 13, 11).AddEffect("Steam", 7.6, 5.1, 4);
        var china = Surfaces.China(0x9AD8C8);
        var white = Surfaces.China(0xFFF8EC);
        // The parts of the teapot are blended into one smooth shape.
        set.Add(china, Blend(.5, Egg(V(4, 4, 2.1), V(2.5, 2.5, 2.1)), BentRod(V(6, 4.6, 1.6), V(7.4, 5, 1.9), V(7.6, 5.1, 3.5), .62, .36)),
            BentRod(V(1.9, 3.3, 3.2), V(-.6, 2.4, 3.2), V(1.7, 3.2, 1.1), .34, .34));
        set.Add(white, Egg(V(4, 4, 4), V(1.4, 1.4, .5)), Ball(V(4, 4, 4.75), .45));
        AddTeacup(set, V(10.4, 3.6, 0), 0xF5A9B6);
        AddTeacup(set, V(6.6, 9, 0), 0xF7D27A);
        return set;
    }

    /// <summary>
    /// Adds a cup on a saucer with tea in it. The point is the middle of the saucer's underside,
    /// and all parts are offset from it.
    /// </summary>
    static void AddTeacup(Model3D on, Vector3 at, uint color)
    {
        on.Add(Surfaces.China(0xFFF8EC), Lathe(at, .1, (1.2, 0), (2.1, .45), (1.9, .5), (1.1, .2)));
        on.Add(Surfaces.China(color), Lathe(at + V(0, 0, .35), .12, (.7, 0), (1.2, .7), (1.35, 1.9), (1.05, 1.9), (.9, .9)),
            Ring(Vector3.Zero, .55, .18).Turn(Vector3.UnitX, 90).Move(at.X + 1.5, at.Y, at.Z + 1.3));
        // The tea ends at .9 + .95 = 1.85, which is .4 below the rim of the cup at .35 + 1.9 =
        // 2.25.
        on.Add(Surfaces.Painted(0xB4673F), Drum(at + V(0, 0, .9), 1.05, .95, .05));
    }

    /// <summary>A cake stand with three small cakes.</summary>
    public static Model3D Cakes()
    {
        var cakes = Model3D.OnTables(103071, SubTab.Ornament, 7, 7).MarkAsRound();
        cakes.Add(Surfaces.China(0xFFF3EC), Lathe(V(3.5, 3.5, 0), .12, (1.4, 0), (.4, .5), (.4, 1.2), (3.4, 1.6), (3.4, 2), (.5, 1.9)));
        (float X, float Y, uint Cream)[] places = [(2.1f, 2.6f, 0xF7B2C0), (5, 2.9f, 0xFFF6E2), (3.4f, 5.1f, 0xA9DECF)];
        foreach (var (x, y, cream) in places)
        {
            // A cake starts at 2, the top of the plate. Its base, cream and cherry overlap a
            // little, so that no gap shows.
            cakes.Add(Surfaces.Painted(0xC9854F), Lathe(V(x, y, 2), .15, (.75, 0), (1.05, 1.1)));
            cakes.Add(Surfaces.Painted(cream), Egg(V(x, y, 3.3), V(1.1, 1.1, .6)), Egg(V(x, y, 3.9), V(.7, .7, .45)));
            cakes.Add(Surfaces.China(0xE0525E), Ball(V(x, y, 4.45), .38));
        }
        return cakes;
    }

    /// <summary>A framed photo that stands on a table or a shelf.</summary>
    public static Model3D PhotoStand()
    {
        var stand = Model3D.OnTables(103072, SubTab.Ornament, 5, 2);
        // The rod is a leg that slants backward behind the frame. Larger y is nearer to the
        // viewer, so the parts of the picture are layered by y.
        stand.Add(Surfaces.Painted(0xF0606E), Block(V(0, .5, 0), V(5, 1.6, 5.7), .5), Rod(V(2.5, 1, 3.8), V(2.5, -.2, .4), .4));
        stand.Add(Surfaces.Painted(0xBFE6F6), Block(V(.9, 1.2, .9), V(4.1, 1.75, 4.8), .1));
        // A photo of a cat
        stand.Add(Surfaces.Painted(0xF79A45), Egg(V(2.5, 1.6, 2.3), V(1.4, .45, 1.2)),
            Rod(V(1.6, 1.6, 2.8), V(1.4, 1.6, 3.9), .5, .15), Rod(V(3.4, 1.6, 2.8), V(3.6, 1.6, 3.9), .5, .15));
        stand.Add(Surfaces.Ink, Ball(V(1.9, 2, 2.5), .25), Ball(V(3.1, 2, 2.5), .25));
        return stand;
    }
}
