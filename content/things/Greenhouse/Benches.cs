/*
 * Builds a potting bench and a swing, and holds surfaces, colours and plant helpers that are
 * visible in the whole assembly. The helpers build a plant as a separate part around the origin
 * and then put it into the given model at a position and size. They return nothing, as the model
 * passed in is changed. An orchid calls AddBlossom for each of its flowers, and the bench calls
 * AddSeedling for its pots.
 */
namespace Casolet.Content.Things.Greenhouse;

/// <summary>Furniture for a greenhouse.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class Benches
{
    internal static readonly Surface Iron = Surfaces.Painted(0x4FA189) with { Gloss = .9f, Roughness = .25f };
    internal static readonly Surface Copper = new(Rgb(0xE2906A)) { Gloss = 2.2f, Roughness = .2f };
    internal const uint Orchid = 0xEE8FC0, Blush = 0xFFE3EC, Lilac = 0xB99AEA;

    /// <summary>Adds a blossom with five petals. It faces +y.</summary>
    internal static void AddBlossom(Model3D on, Vector3 at, double size, uint petal, uint heart, double turn = 0)
    {
        // The blossom is a part of its own, so that Put scales and turns petals and centre
        // together around one origin.
        var blossom = Model3D.Part();
        // The three petals at the top and bottom lie .15 further back than the two at the sides,
        // so the side petals overlap them.
        blossom.Add(Cloth.Felt(petal) with { Translucency = .3f }, Egg(V(-1.05, 0, .25), V(1.05, .32, .9)), Egg(V(1.05, 0, .25), V(1.05, .32, .9)),
            Egg(V(0, -.15, 1.2), V(.7, .3, .95)), Egg(V(-.75, -.15, -.95), V(.65, .3, .85)), Egg(V(.75, -.15, -.95), V(.65, .3, .85)));
        blossom.Add(Cloth.Felt(heart), Ball(V(0, .4, -.1), .52));
        on.Put(blossom, at, size, turn);
    }

    /// <summary>Adds an orchid in a pot, with a row of blossoms on a curved stem.</summary>
    internal static void AddPottedOrchid(Model3D on, Vector3 at, double size, uint pot, uint petal, uint heart, int side = 1)
    {
        // Only the stem and the blossoms use side. With -1 they bend to the left instead of the
        // right, while the pot and leaves stay the same.
        var orchid = Model3D.Part();
        orchid.Add(Surfaces.China(pot), Leaves.Pot(Vector3.Zero, 1.3f, 1.8f, 2.8f)).Add(Surfaces.Soil, Drum(V(0, 0, 2.2), 1.5, .4, .1));
        for (var i = 0; i < 4; i++)
            orchid.Add(Leaves.Greens[i % 3],
                Leaves.Blade(4.2f, 1.05f, .1f).Turn(Vector3.UnitY, -32).Turn(Vector3.UnitZ, 20 + i * 95).Move(0, 0, 2.5f));
        Vector3 top = V(side * .2, -.2, 9.6), tip = V(side * 3.4, .8, 7.4);
        // The curved part starts exactly where the straight stem ends, so both points must change
        // together.
        orchid.Add(Surfaces.Leaf(0x6FA95F),
            Rod(V(0, 0, 2.4), V(side * -.6, -.2, 7.4), .22),
            BentRod(V(side * -.6, -.2, 7.4), top + V(0, 0, 1.6), tip, .22, .18));
        // Blossoms get smaller towards the tip. Their positions are not computed from the stem, so
        // adjust them when the curve changes.
        foreach (var (x, z, scale) in new[] { (-.5, 8.2, 1.0), (1.1, 9.2, 1.0), (2.7, 8.3, .9), (3.6, 6.8, .72) })
            AddBlossom(orchid, V(side * x, .7, z), scale, petal, heart);
        on.Put(orchid, at, size);
    }

    /// <summary>A bench for potting plants, with tools.</summary>
    public static Model3D PottingBench()
    {
        const float wide = 36, deep = 13;
        // The worktop ends at z = 15, which is the height of the surface for other things. It
        // covers the left part, because the soil on the right begins at x = 23 - 3 = 20.
        var bench = Model3D.OnFloor(104720, SubTab.Table, 36, 14).AddTopSurface(15, 0, 3, 15, 13);
        bench.AddLegs(Iron, 1.8, wide - 1.8, 1.8, deep - 1.6, 14, 1.1);
        bench.Add(Wood.Pale, Block(V(0, 0, 13.2), V(wide, deep + .4, 15), .6), Block(V(1, 1, 4), V(wide - 1, deep - .8, 5.2), .4));
        bench.Add(Iron, Block(V(1, 11.4, 11.4), V(wide - 1, 12.4, 13.4), .4));
        // The back of the bench consists of boards, a shelf, and tools on hooks.
        for (var i = 0; i < 6; i++)
            bench.Add(Wood.Upright(Wood.Pale),
                Block(V(.8 + i * 5.75, 0, 14), V(6.3 + i * 5.75, 1.1, 31.4 + (i is 0 or 5 ? 0 : i is 1 or 4 ? 1.3 : 2.2)), .5));
        bench.Add(Iron, Block(V(.4, .4, 27), V(wide - .4, 5.4, 28.2), .45));
        foreach (var x in new[] { 3f, wide - 3 })
            bench.Add(Iron, BentRod(V(x, .8, 22.6), V(x, 1.4, 27), V(x, 4.8, 27.2), .4, .4));
        // Plants on the shelf stand at z = 28.2, its upper side. The pot colour 0xFFF3DF makes
        // AddSeedling choose china.
        AddSeedling(bench, V(5.4, 3, 28.2), 1, 0xF4B58F);
        AddSeedling(bench, V(11, 3, 28.2), .9, 0xFFF3DF);
        bench.Put(Leaves.Posy(0x86C7B5, 0xF9C846, 5), V(22.4, .6, 28.2), .95);
        AddSeedling(bench, V(31.4, 3, 28.2), 1.05, 0xF4B58F);
        bench.Add(Wood.Honey, Rod(V(9.4, 1.8, 24.6), V(9.4, 1.8, 21.6), .6)).Add(Surfaces.Silver, Egg(V(9.4, 1.8, 18.9), V(1.2, .5, 2.6)));
        // The middle prong runs up to the handle, and a crossbar at z = 19.8 holds the two shorter
        // ones.
        bench.Add(Wood.Honey, Rod(V(14, 1.8, 24.6), V(14, 1.8, 21.6), .6))
            .Add(Surfaces.Silver,
                Rod(V(14, 1.8, 21.6), V(14, 1.8, 17), .32), Rod(V(13, 1.8, 19.8), V(13, 1.8, 17), .32),
                Rod(V(15, 1.8, 19.8), V(15, 1.8, 17), .32), Rod(V(13, 1.8, 19.8), V(15, 1.8, 19.8), .32));
        // A heap of soil lies on the bench, with a worm in it.
        bench.Add(Surfaces.Soil,
            Blend(1, Egg(V(27.6, 6.4, 15), V(6, 4.4, 3.4)), Egg(V(23, 8, 15), V(3, 2.6, 1.4)), Egg(V(31.6, 9, 15), V(2.6, 2, 1.2))));
        // The worm starts at z = 17, inside the heap, so its lower end stays hidden.
        bench.Add(Cloth.Felt(0xF4A3A8), BentRod(V(27, 8.4, 17), V(26.6, 8.8, 23.6), V(30.6, 9.6, 21.4), .72, .78))
            .Add(Surfaces.Ink, Ball(V(30.5, 10.3, 21.7), .2), Ball(V(31.2, 9.9, 21.7), .2));
        AddSeedling(bench, V(21, 9.4, 15), 1.35, 0xE8916D);
        // Stacked pots and a sack under the bench
        for (var i = 0; i < 4; i++)
            bench.Add(Surfaces.Terracotta, Leaves.Pot(V(8.4, 6.6, 5.2 + i * 1.35), 1.9f, 2.6f, 4));
        // Each pot is only 1.35 higher than the last, less than its height of 4, so they sit
        // inside each other.
        for (var i = 0; i < 2; i++)
            bench.Add(Surfaces.Terracotta, Leaves.Pot(V(15.4, 6.8, 5.2 + i * 1.35), 2, 2.7f, 4));
        // The leaf is drawn around x = 26 and z = 8.4, the middle of the front of the sack. Move
        // these numbers with the sack.
        bench.Add(Cloth.Felt(0xF3D9A8) with { Pattern = static p => Rgb(IsInLeaf(p.X - 26, p.Z - 8.4f) ? 0x6FB36Bu : 0xF5DDB0u) },
            Blend(1, Block(V(21, 3.6, 5.2), V(31, 9.8, 10.8), 1.9), Block(V(22, 5.6, 9.6), V(30, 7.8, 12.4), .8)));
        return bench;
    }

    /// <summary>
    /// Tells whether a point lies in a leaf with a bare line along its middle. The outline is an
    /// ellipse, 1.5 high at x = 0 and ending at the square root of 7, about 2.65. Further out, Max
    /// gives 0 and the first test fails. At x = 0, z = 1 is inside, but z = .1 belongs to the line.
    /// </summary>
    static bool IsInLeaf(float x, float z) => MathF.Abs(z) < 1.5f * MathF.Sqrt(MathF.Max(1 - x * x / 7, 0)) && MathF.Abs(z) > .18f;

    /// <summary>
    /// Adds a pot with a stem and two leaves. The colour works as a switch: 0xFFF3DF gives china in
    /// that colour, and other values give terracotta without using the number.
    /// </summary>
    static void AddSeedling(Model3D on, Vector3 at, double size, uint pot)
    {
        var seedling = Model3D.Part();
        seedling.Add(pot == 0xFFF3DF ? Surfaces.China(pot) : Surfaces.Terracotta, Leaves.Pot(Vector3.Zero, 1.4f, 1.9f, 3))
            .Add(Surfaces.Soil, Drum(V(0, 0, 2.3), 1.6, .4, .1));
        seedling.Add(Surfaces.Leaf(0x7CC46E),
            Rod(V(0, 0, 2.5), V(0, 0, 5.2), .26),
            Egg(Vector3.Zero, V(1.5, .85, .32)).Turn(Vector3.UnitY, -26).Move(1.3, 0, 5.9),
            Egg(Vector3.Zero, V(1.5, .85, .32)).Turn(Vector3.UnitY, 26).Move(-1.3, 0, 5.9));
        on.Put(seedling, at, size, 30);
    }

    /// <summary>A swing for two, with roses.</summary>
    public static Model3D WickerSwing()
    {
        const float wide = 42, deep = 20;
        // The seats are 6.6 to the left and right of the middle at x = 21. Their height of 11 is
        // the top of the striped cushion.
        var swing = Model3D.OnFloor(104722, SubTab.Sofa, 42, 20).Sit(14.4, 11, 11).Sit(27.6, 11, 11);
        foreach (var x in new[] { 1.4f, wide - 1.4f })
        {
            // The front and back legs meet at (x, 10, 41), half the depth. The beam starts from
            // the same points, so a change here affects it too.
            swing.Add(Iron,
                BentRod(V(x, 1.4, .9), V(x, 7, 22), V(x, 10, 41), .9, .8), BentRod(V(x, deep - 1.4, .9), V(x, 13, 22), V(x, 10, 41), .9, .8),
                Rod(V(x, 5.2, 15), V(x, 14.8, 15), .6));
            swing.Add(Surfaces.Gold, Ball(V(x, 10, 42.4), 1.3));
        }
        swing.Add(Iron, BentRod(V(1.4, 10, 41), V(wide / 2, 10, 46), V(wide - 1.4, 10, 41), .95, .95));
        var wicker = Surfaces.Wicker(0xE6B97F);
        swing.Add(wicker, Blend(1.4,
            Block(V(5, 3.4, 6.4), V(37, 18, 8.8), 1),
            Block(V(5, 2.6, 7), V(37, 4.8, 19.4), 1),
            Rod(V(9, 3.7, 17.4), V(33, 3.7, 17.4), 2.4),
            Block(V(4.6, 3, 7), V(7, 17.4, 13.4), 1), Block(V(35, 3, 7), V(37.4, 17.4, 13.4), 1)));
        swing.Add(Wood.Honey, Rod(V(5.8, 4, 13.8), V(5.8, 17, 13.8), .95), Rod(V(36.2, 4, 13.8), V(36.2, 17, 13.8), .95));
        // The ropes spread from y = 10 at the beam to the front and back of the seat. Min measures
        // from the nearer end, so both sides get 40.6 + .12 * 5.8 = 41.3, a little higher than the
        // ends of the arched beam.
        foreach (var x in new[] { 5.8f, 36.2f })
            foreach (var y in new[] { 4.4f, 16.2f })
                swing.Add(Surfaces.Gold, Rod(V(x, y, 13.6), V(x, 10, 40.6 + .12 * Math.Min(x, wide - x)), .3));
        swing.Add(Cloth.Striped(0xFFF6E6, 0xA6D8BE, Vector3.UnitX, 3.2), Block(V(7.4, 5, 8.2), V(34.6, 18.2, 11), 1.3));
        swing.Add(Cloth.Felt(0xF6A9BC), Parts.Pillow(V(11.6, 7.2, 14.8), 3.9, -12))
            .Add(Cloth.Dotted(0xFFF3DF, 0xF9D04F, Vector3.UnitX, Vector3.UnitZ, 2.4, .7), Parts.Pillow(V(30, 7.2, 14.8), 3.9, 12));
        // Roses grow along the beam and down one side of the swing.
        var vine = new List<Vector3>();
        // The points follow the arch of the beam. The square is 0 at x = 21, the middle, where the
        // rise is 3.6 * .7 = 2.52, and it grows towards the ends. Sine and cosine move the points
        // slightly off this line, so the vine looks less regular. The last point is at x = 28, so
        // part of the beam stays bare.
        for (var i = 0; i < 9; i++)
            vine.Add(V(
                2.4 + i * 3.2,
                10 + .8 * MathF.Sin(i * 2),
                41.4 + 3.6 * (1 - Math.Pow((2.4 + i * 3.2) / 21 - 1, 2)) * .7 + .5 * MathF.Cos(i * 1.7f)));
        swing.AddFoliage(vine, 1.9f, 0x76BC6E, 0xF58FA8, seed: 4);
        swing.AddFoliage([V(1.6, 12.4, 32), V(1.8, 11.6, 35.4), V(1.4, 10.6, 38.6), V(1.6, 13.6, 28)], 1.6f, 0x86C676, 0xF9B4C4, seed: 9);
        return swing;
    }
}
