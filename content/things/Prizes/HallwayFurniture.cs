/*
 * Builds three pieces of hallway furniture as 3D models: a coat tree, a rubber boot that holds
 * umbrellas, and a shoe bench. Each method starts a model with Model3D.OnFloor, adds shapes to it
 * together with the surface that covers them, and returns it. The methods share no state, so they
 * can be called in any order. Coordinates run x across, y towards the front and z up.
 */
namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Level)]
public static class HallwayFurniture
{
    /// <summary>A coat stand in the shape of a tree, with clothes on it.</summary>
    public static Model3D CoatTree()
    {
        var tree = Model3D.OnFloor(104425, SubTab.Cabinet, 16, 16);
        var middle = V(8, 8, 0);
        tree.Add(Wood.Honey, Drum(middle, 5.6, 1.4, .6));
        tree.Add(Wood.Upright(Wood.Honey), Rod(middle + V(0, 0, 1), middle + V(0, 0, 35), 1.3, .9));
        // Five branches stand 72 degrees apart. The remainder staggers their heights: z is 27,
        // 29.4, 31.8, 27 and 29.4.
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + .55f);
            var z = 27 + i % 3 * 2.4f;
            tree.Add(Wood.Honey,
                BentRod(middle + V(0, 0, z), middle + V(cos * 4.4, sin * 4.4, z), middle + V(cos * 5, sin * 5, z + 4), .75, .6),
                Ball(middle + V(cos * 5, sin * 5, z + 4.3), .95));
        }
        tree.AddFoliage([middle + V(-.8, 0, 36.4), middle + V(1, .4, 36.8), middle + V(0, -.6, 37.8)], 1.9f, 0x86C46E, 0xFFF3DF);
        // A small yellow raincoat hangs on the tree.
        var rain = Surfaces.Painted(0xF8CB4F) with { Gloss = .8f };
        // The coat is turned around its own axis at the origin, then moved so that its hem is at z
        // 15. Blending joins the sleeves and the hood to it without seams.
        tree.Add(rain, Blend(.9,
            Lathe(Vector3.Zero, .6, (3.9, 0), (2.9, 8), (1.7, 11.4)).Move(11.4, 11.6, 15),
            Rod(V(9.4, 12.8, 25), V(7.6, 13.8, 18.6), 1.1, 1.3),
            Rod(V(13.2, 11, 25), V(14.6, 9.8, 18.6), 1.1, 1.3),
            Ball(V(11, 11.2, 26.8), 1.9)));
        // The coat narrows upwards, so the buttons shift with height to stay on its cloth: by .2
        // outwards at z 18, and by .32 inwards at z 23.2.
        foreach (var z in new[] { 18, 20.6f, 23.2f })
            tree.Add(Surfaces.Painted(0xEE7F6C), Ball(V(13.6, 13.9, z) + V(1, 1, 0) * (20 - z) * .1f, .5));
        tree.Add(Cloth.Striped(0xEF9BAA, 0xFFF3DF, Vector3.UnitZ, 3),
            BentRod(V(3.6, 9.6, 30), V(3, 13, 31), V(4.8, 12.6, 17), 1, 1),
            BentRod(V(3.6, 9.6, 30), V(1.2, 8, 31), V(2.4, 10.6, 20), 1, 1));
        tree.Add(new Surface(Rgb(0xF3D596)) { Grain = p => .14f * MathF.Sin(p.Z * 8) },
            Lathe(Vector3.Zero, .3, (4, 0), (4, .7), (2.2, .9), (2, 2.6), (1, 3.2)).Turn(Vector3.UnitX, 16).Move(10.4, 3.2, 32.8));
        tree.Add(Cloth.Felt(0x6FA8DC), Ring(Vector3.Zero, 2.1, .4).Turn(Vector3.UnitX, 16).Move(10.4, 2.9, 33.9));
        return tree;
    }

    public static Model3D BootUmbrellaStand()
    {
        var stand = Model3D.OnFloor(104428, SubTab.Ornament, 16, 11);
        var rubber = Surfaces.Painted(0xEE6F6A) with { Gloss = 1.2f, Roughness = .16f };
        // The shaft and the foot reach below z .5 and the shaft ends in a round top, so the next
        // step keeps just the part between z .5 and 14. That gives a flat sole and a flat opening.
        var boot = Blend(2, Rod(V(5.4, 5.4, 4), V(5.4, 5.4, 13), 3.5, 3.9), Rod(V(5.4, 5.4, 3.6), V(11.4, 5.4, 3.1), 3.2, 3));
        stand.Add(rubber, Cut(Both(boot, Block(V(-2, -2, .5), V(20, 14, 14), .3), .5), Rod(V(5.4, 5.4, 8), V(5.4, 5.4, 20), 2.9), .4));
        stand.Add(Surfaces.Painted(0xFFF3DF), Ring(V(5.4, 5.4, 13.4), 3.5, .75), Both(boot.Grow(.35), Block(V(-2, -2, 0), V(20, 14, 1.5), .3), .3));
        (double X, double Y, double Tilt, uint Color)[] umbrellas = [(4.6, 4.2, -3, 0x6FA8DC), (6.3, 5, 4, 0xF6C455), (5, 6.5, 0, 0x86C7B5)];
        foreach (var (x, y, tilt, color) in umbrellas)
        {
            // Turning comes before moving, so that the umbrella tilts about its own tip at the
            // origin. The tip ends at z 4, sunk in the rubber under the hollow.
            Shape Leaning(Shape shape) => shape.Turn(Vector3.UnitY, tilt).Move(x, y, 4);
            // The angle is taken around this umbrella's own x and y. Five is a whole number of
            // folds, so the sine meets itself where Atan2 jumps from pi to minus pi.
            stand.Add(Cloth.Felt(color) with { Grain = p => .25f * MathF.Sin(MathF.Atan2(p.Y - (float)y, p.X - (float)x) * 5 + p.Z) },
                Leaning(Lathe(Vector3.Zero, .3, (.4, 0), (1.1, 9), (1.7, 15), (.6, 17))));
            stand.Add(Wood.Honey, Leaning(Rod(V(0, 0, 16), V(0, 0, 21), .45)), Leaning(BentRod(V(0, 0, 21), V(0, 0, 24.6), V(2.6, 0, 22.4), .5, .5)));
        }
        // The puddle is two flat eggs that reach below the floor. The block cuts them off at z 0.
        stand.Add(new Surface(Rgb(0xA9DDF2)) { Gloss = 1.6f, Roughness = .06f }, Both(
            Blend(1, Egg(V(11.6, 7.6, .1), V(4, 3.1, .5)), Egg(V(7, 8.4, .1), V(4, 2.4, .5))),
            Block(V(0, 0, 0), V(16, 11, 3), 0), .1));
        return stand;
    }

    public static Model3D ShoeBench()
    {
        var bench = Model3D.OnFloor(104427, SubTab.Chair, 30, 13).Sit(8, 7, 11).Sit(22, 7, 11);
        var paint = Surfaces.Painted(0xC4B0EC);
        bench.Add(paint,
            Block(V(.4, .6, 0), V(2.4, 12.4, 9.6), .7), Block(V(27.6, .6, 0), V(29.6, 12.4, 9.6), .7),
            Block(V(1, .6, 8), V(29, 12.4, 9.6), .6),
            Block(V(1, .8, 1), V(29, 12, 2), .4), Block(V(1, .8, 1), V(29, 2, 9), .3));
        foreach (var x in new[] { 8f, 22 })
            bench.Add(Cloth.Checked(0xFFF6E6, 0xF3A0AE, Vector3.UnitX, Vector3.UnitY, 2.6), Cushion(V(x, 6.6, 10.2), 6.7, 5.6, 1.5));
        (float X, float Size, uint Color)[] pairs =
            [(6.2f, 1.3f, 0x7F5A46), (13.4f, 1.1f, 0xEE6F7C), (19.6f, .9f, 0x6FA8DC), (24.4f, .62f, 0xF6C455)];
        foreach (var (x, size, color) in pairs)
            foreach (var side in new[] { -1, 1 })
            {
                // The shoe is modelled with its sole at height 0, so scaling keeps it on the shelf
                // top at z 2. The sideways step grows with the size too: at 1.3 the shoes of a
                // pair are 1.625 from their middle and .39 apart.
                var shoe = Blend(.6, Egg(V(0, 1, .9), V(1.1, 2.1, .95)), Lathe(V(0, -.8, 0), .3, (1, 0), (1, 2.6), (.7, 2.6), (.6, 1.6)));
                bench.Add(Surfaces.Painted(color) with { Gloss = .7f }, shoe.Scale(size).Move(x + side * size * 1.25, 8.2, 2));
                bench.Add(Surfaces.Painted(0xFFF3DF), Egg(V(0, 1.6, 1.6), V(.55, .5, .35)).Scale(size).Move(x + side * size * 1.25, 8.2, 2));
            }
        return bench;
    }
}
