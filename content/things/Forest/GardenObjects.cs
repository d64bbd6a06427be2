/*
 * Builds four garden models: a flower box, a wheelbarrow in bloom, a bicycle and a watering can.
 * Each method stands alone: it opens a model with its tab and footprint, adds surfaces with the
 * shapes that wear them, and returns it. Within a model, z points up from the floor, and parts
 * meet only because their coordinates agree.
 */
namespace Casolet.Content.Things.Forest;

public static class GardenObjects
{
    /// <summary>Three sunflowers of different heights in a flower box.</summary>
    public static Model3D Sunflowers()
    {
        var bed = Model3D.OnFloor(103702, SubTab.Plant, 13, 8);
        bed.Add(Surfaces.China(0x8FB8E8), Block(V(1, 1, 0), V(12, 7, 5), 1.2), Block(V(.4, .4, 4), V(12.6, 7.6, 5.8), .8));
        bed.Add(Surfaces.Soil, Block(V(1.4, 1.4, 5), V(11.6, 6.6, 6.2), .5));
        for (var i = 0; i < 3; i++)
        {
            // Gives x 2, 6.5, 11, y 3, 5.4, 3 and heights 19, 24.4, 17. Stem, leaves and head
            // derive from these, so a flower moves as a whole.
            float x = 2 + i * 4.5f, y = 3 + i % 2 * 2.4f, tall = i == 1 ? 24.4f : 19 - i;
            var head = V(x, y + 1, tall);
            bed.Add(Surfaces.Leaf(0x6DB36B), BentRod(V(x, 4, 5), V(x - 1, y, tall * .6), head, .5, .45));
            for (var leaf = 0; leaf < 2; leaf++)
                bed.Add(Surfaces.Leaf(leaf % 2 == 0 ? 0x7DC07Au : 0x62AC6Au),
                    Leaves.Blade(5, 1.5f, .05f)
                        .Turn(Vector3.UnitY, -24).Turn(Vector3.UnitZ, leaf * 170 + i * 50 + 30).Move(x - .4f, y, tall * (.42f + leaf * .14f)));
            // Tilts parts built flat around the origin, then moves them to the head; in the other
            // order they would swing away from it.
            Shape Facing(Shape shape) => shape.Turn(Vector3.UnitX, -50).Move(head.X, head.Y, head.Z);
            for (var petal = 0; petal < 14; petal++)
            {
                var (sin, cos) = MathF.SinCos(petal * MathF.Tau / 14);
                // Lifts odd petals by .3, so that neighbours overlap in two layers. The count must
                // stay even, or two of a kind would meet where the ring closes.
                bed.Add(Cloth.Felt(petal % 2 == 0 ? 0xF9C846u : 0xFBD66Au),
                    Facing(Egg(V(cos * 2.9, sin * 2.9, petal % 2 * .3), V(1.1 + MathF.Abs(cos) * .5, 1.1 + MathF.Abs(sin) * .5, .35))));
            }
            bed.Add(new Surface(Rgb(0x94603E)) { Grain = p => .35f * Noise(p * 3) }, Facing(Egg(V(0, 0, .3f), V(2.2f, 2.2f, .9f))));
        }
        return bed;
    }

    public static Model3D FlowerBarrow()
    {
        var barrow = Model3D.OnFloor(103703, SubTab.Plant, 20, 10);
        var tray = Both(Block(V(2.4, .4, 3.6), V(15.6, 9.6, 9.6), 1), Lathe(V(9, 5, 3), .5, (5.4, 0), (9.4, 6.6)), .5);
        // Hollows the tray with a copy shrunk by .9 and raised by 2: the floor is 2.9 thick, and
        // the copy's top at 10.7 breaks through the rim at 9.6.
        barrow.Add(Surfaces.China(0x7FC2B4) with { Gloss = 1 }, Cut(tray, tray.Grow(-.9).Move(0, 0, 2), .3));
        foreach (var side in new[] { -1, 1 })
            barrow.Add(Wood.Honey,
                Rod(V(0, 5 + side * 4, 7.4), V(17, 5 + side * 1.5, 2.8), .6),
                Rod(V(5, 5 + side * 3, 5), V(4, 5 + side * 3.4, .6), .6));
        barrow.Add(Surfaces.Painted(0xF2917F), Drum(Vector3.Zero, 2.8, 1.6, .5).Turn(Vector3.UnitX, -90).Move(17, 4.2, 2.8));
        var bush = Egg(V(9, 5, 8.2), V(6.6, 4.4, 4.6));
        barrow.Add(Surfaces.Leaf(0x74B97C) with { Grain = p => .4f * Noise(p * 1.7f) }, bush);
        barrow.AddDaisy(V(9, 5, 13), 2.3, 0xFFF8EE);
        uint[] petals = [0xF7A3B4, 0xFFF8EE, 0xC9B2EC];
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            // Starts from the middle of the bush, so the daisies follow its surface if its radii
            // change. Colours repeat after three, so opposite daisies match.
            barrow.AddDaisy(Leaves.FindSurfacePoint(bush, V(9, 5, 8.2), V(cos * .8, sin * .55, .7)), 2.3, petals[i % 3]);
        }
        return barrow;
    }

    public static Model3D Bicycle()
    {
        var bicycle = Model3D.OnFloor(103704, SubTab.Toy, 30, 6);
        var red = Surfaces.Painted(0xF2798B) with { Gloss = 1 };
        foreach (float x in new[] { 5.6, 24.4 })
        {
            bicycle.Add(Surfaces.Painted(0x6E6478), Ring(Vector3.Zero, 5, .55).Turn(Vector3.UnitX, 90).Move(x, 2.5, 5.5));
            bicycle.Add(Surfaces.Paper, Ring(Vector3.Zero, 4.3, .25).Turn(Vector3.UnitX, 90).Move(x, 2.5, 5.5));
            for (var i = 0; i < 4; i++)
            {
                // Crosses the hub, so four rods make eight spokes, whose ends at 4.4 sink into the
                // rim.
                var (sin, cos) = MathF.SinCos(i * MathF.PI / 4 + .3f);
                bicycle.Add(Surfaces.Paper, Rod(V(x - cos * 4.4, 2.5, 5.5 - sin * 4.4), V(x + cos * 4.4, 2.5, 5.5 + sin * 4.4), .12));
            }
        }
        bicycle.Add(red,
            Rod(V(5.6, 2.5, 5.5), V(10.4, 2.5, 13), .5), Rod(V(5.6, 2.5, 5.5), V(14, 2.5, 5), .5),
            Rod(V(14, 2.5, 5), V(10, 2.5, 14), .5), Rod(V(14, 2.5, 5), V(21.4, 2.5, 13.4), .55),
            Rod(V(10.6, 2.5, 12), V(21, 2.5, 14.4), .5), Rod(V(24.4, 2.5, 5.5), V(20.6, 2.5, 17.4), .5));
        bicycle.Add(Wood.Walnut, Egg(V(9.4, 2.5, 14.8), V(2.4, 1.4, .8)));
        foreach (var side in new[] { -1, 1 })
        {
            Vector3 grip = V(18, 2.5 + side * 3.1, 19), end = V(15.8, 2.5 + side * 3.1, 18.4);
            bicycle.Add(red, BentRod(V(20.4, 2.5, 17.6), V(20.4, 2.5 + side * 3.6, 19.8), grip, .45, .4));
            bicycle.Add(Wood.Walnut, Rod(grip, end, .6));
        }
        bicycle.Add(Surfaces.Gold, Drum(Vector3.Zero, 1.7, .8, .2).Turn(Vector3.UnitX, -90).Move(14, 2.9f, 5),
            Rod(V(14, 3.8, 5), V(15.6, 3.8, 2.8), .35), Rod(V(14, 1.2, 5), V(12.4, 1.2, 7.2), .35), Rod(V(10.4, 2.4, 5.2), V(9, .2, .4), .4));
        bicycle.Add(Wood.Walnut, Block(V(14.4, 3.8, 2.2), V(16.8, 5.8, 3.2), .3), Block(V(11.2, -.8, 6.8), V(13.6, 1.2, 7.8), .3));
        // Weaves the straw in rows 1 / 1.4 = .71 high. Each row shifts the wave by half a turn,
        // and the last factor falls to zero at the row borders, where the shift would show as a
        // step. This works because 4.4 is close to 1.4 * π, so change both together.
        var straw = new Surface(Rgb(0xDDAE78))
        {
            Grain = p => .2f * MathF.Sin((p.X + p.Y) * 4 + MathF.Floor(p.Z * 1.4f) * MathF.PI) * MathF.Abs(MathF.Sin(p.Z * 4.4f)),
        };
        bicycle.Add(straw, Block(V(22, -.6, 13.4), V(28, 5.6, 17.6), .8));
        bicycle.Add(Surfaces.Leaf(0x74B97C), Egg(V(25, 2.5, 17.6), V(2.8, 2.8, 1.9)));
        foreach (var (x, y, petals) in new[] { (23.6, .8, 0xFFF8EEu), (26.4, 1.4, 0xF7A3B4u), (24.4, 4.2, 0xC9B2ECu) })
            bicycle.AddDaisy(V(x, y, 19.6), 2.1, petals);
        return bicycle;
    }

    public static Model3D WateringCan()
    {
        var can = Model3D.OnTables(103705, SubTab.Ornament, 9, 6);
        var tin = Surfaces.China(0x7FB8E6) with { Gloss = 1 };
        // Draws the can's profile up the outside, over the rim and down inside to 3.6, so the
        // opening is a hollow only 1 deep.
        can.Add(tin,
            Lathe(V(3.4, 3, 0), .35, (2.4, 0), (2.2, 4.6), (1.8, 4.6), (1.7, 3.6)),
            Rod(V(5, 3, 1.4), V(8.4, 3, 4.8), .5, .34),
            BentRod(V(1.8, 3, 4.4), V(3.4, 3, 8.4), V(5, 3, 4.4), .3, .3),
            BentRod(V(1.2, 3, 3.8), V(-1.6, 3, 3.4), V(1.2, 3, 1.2), .3, .3));
        can.Add(Surfaces.Gold, Egg(V(8.7, 3, 5.1), V(.9, .9, .7)));
        return can;
    }
}
