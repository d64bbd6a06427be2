/*
 * Builds toys from blended, clipped and mirrored solids, some to stand on the floor and some on
 * tables. Most of the work is placing parts so that they overlap slightly and leave no gaps. A toy
 * that moves is first collected in a separate part, which is then wrapped in a moving part and
 * added to the model. No state is kept between calls.
 */
namespace Casolet.Content.Things.Seaside;

public static class Toys
{
    public static Model3D Sandcastle()
    {
        var castle = Model3D.OnFloor(103290, SubTab.Toy, 18, 14);
        var sand = new Surface(Rgb(0xF3D49C)) { Grain = p => .14f * Noise(p * 4) + .1f * Noise(p * 9) };
        // The egg of the mound reaches below the floor, to about -1.1. The large block cuts it off
        // at 0 and also keeps the blended sand within the 18 by 14 footprint.
        castle.Add(sand, Both(
            Blend(1.2, Egg(V(8, 6.4, .4), V(7.8, 6.2, 1.5)), Block(V(3.4, 2.4, 0), V(12.6, 9.6, 5), .8)),
            Block(V(0, 0, 0), V(18, 14, 9), 0), .2));
        (double X, double Y, double Tall)[] towers = [(3.6, 3, 7.4), (12.4, 3, 8.6), (3.6, 9.4, 6.4), (12.4, 9.4, 7), (8, 5.6, 10.6)];
        foreach (var (x, y, tall) in towers)
        {
            castle.Add(sand, Lathe(V(x, y, 0), .35, (2.2, 0), (1.75, tall)));
            for (var i = 0; i < 5; i++)
            {
                // Five battlements stand 72 degrees apart around the tower. They start .4 below
                // its top, so that they are rooted in the sand.
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + .3f);
                castle.Add(sand,
                    Block(V(x + cos * 1.25 - .42, y + sin * 1.25 - .42, tall - .4), V(x + cos * 1.25 + .42, y + sin * 1.25 + .42, tall + .8), .2));
            }
        }
        castle.Add(Wood.Walnut, Rod(V(8, 9, 1.4), V(8, 9.9, 1.4), 1.3));
        castle.Add(SeasideParts.Shell(0xF9B3A6), SeasideParts.Scallop(2).Move(8, 9.6, 3.2));
        // The pole starts at 10, inside the middle tower, which is 10.6 tall.
        castle.Add(Wood.Pale, Rod(V(8, 5.6, 10), V(8, 5.6, 15.4), .22));
        castle.Add(Surfaces.Painted(SeasideParts.Coral), Slab(new(P(0, 0), P(3.4, -1.1), P(0, -2.2)), .4, .15).Move(8.1, 5.6, 15.2));
        // A bucket lies beside the sandcastle.
        castle.Add(Surfaces.Painted(SeasideParts.Sea) with { Gloss = 1 },
            Lathe(Vector3.Zero, .2, (1.5, 0), (2, 3.4), (1.7, 3.4), (1.3, .6))
                .Turn(Vector3.UnitX, -64).Turn(Vector3.UnitZ, -30).Move(15.4, 8.4, 1.9));
        castle.Add(Surfaces.Painted(0xF7C04E), Rod(V(13.2, 12.4, .6), V(16.4, 12.8, .6), .4), Egg(V(11.6, 12.2, .6), V(1.6, 1.1, .4)));
        return castle;
    }

    /// <summary>
    /// Hull, mast and sails all go into one part, so they rock together as a single body.
    /// </summary>
    [ObtainedBy(WayToObtain.Video)]
    public static Model3D ToySailboat()
    {
        var toy = Model3D.OnTables(103291, SubTab.Toy, 10, 5);
        var boat = Model3D.Part();
        boat.Add(Surfaces.Painted(SeasideParts.Coral) with { Pattern = p => Rgb(p.Z > 1.9f ? SeasideParts.Foam : SeasideParts.Coral) },
            new Boat(6.4f, 12, 3, .8f).CreateInnerShape(3.4).Turn(Vector3.UnitZ, -90).Move(-1, 2.5, 0));
        boat.Add(Wood.Honey, Rod(V(4.6, 2.5, 2), V(4.6, 2.5, 12.6), .32));
        // Both sails are drawn with the mast at X 0 and then moved to it. Their edges start .4 to
        // either side, which leaves the mast visible between them.
        boat.Add(Cloth.Linen(0xFFF9EE), Slab(new(P(.4, 0), P(4.6, 0), P(.4, 7.6)), .5, .2).Move(4.6, 2.5, 4));
        boat.Add(Cloth.Linen(SeasideParts.Sea), Slab(new(P(-.4, 0), P(-3.4, 0), P(-.4, 6)), .5, .2).Move(4.6, 2.5, 4));
        boat.Add(Surfaces.Painted(0xF7C04E), Slab(new(P(0, 0), P(2, -.6), P(0, -1.3)), .35, .12).Move(4.7, 2.5, 12.8));
        var loop = MovingPart.Settle(seconds: 1.4, swings: 3, restSeconds: 8);
        // The axis runs lengthwise at Y 2.5 and Z 0, directly below the mast, so the boat tips
        // from side to side about its middle.
        return toy.Add(MovingPart.Turn(boat, V(0, 2.5, 0), Vector3.UnitX, 4, loop));
    }

    public static Model3D PlushWhale()
    {
        // The effect starts at the height of the water spout and midway between its two jets, so
        // it must move along with them.
        var whale = Model3D.OnTables(103292, SubTab.Toy, 13, 10).AddEffect("Splash", 6.5, 5.4, 10.4);
        var plush = Cloth.Velvet(0x6CB8EA);
        var tail = Blend(.8,
            BentRod(V(6.5, 2.6, 2.6), V(6.5, .2, 3), V(6.5, .8, 6.4), 2, .9),
            Egg(V(4.8, .9, 7.2), V(2.1, .8, 1)), Egg(V(8.2, .9, 7.2), V(2.1, .8, 1)));
        // The tail is blended in itself first and then with the body, while the fins stay separate
        // solids with a clear seam. Paired parts mirror each other about X 6.5, so their X values
        // add up to 13.
        whale.Add(plush,
            Blend(1.2, Egg(V(6.5, 5.6, 3.8), V(5, 4.4, 3.8)), tail),
            Egg(V(1.4, 5.4, 1.6), V(1.6, 1.9, .7)), Egg(V(11.6, 5.4, 1.6), V(1.6, 1.9, .7)));
        // The first egg is the body enlarged by .15 and the second limits it to the lower front.
        // What they share is a thin belly patch just above the plush.
        whale.Add(Cloth.Felt(0xFFF6E8), Both(Egg(V(6.5, 5.6, 3.8), V(5.15, 4.55, 3.95)), Egg(V(6.5, 8.6, .6), V(5, 4, 3)), .3));
        whale.Add(Surfaces.Ink,
            Ball(V(3.9, 9, 4.5), .5), Ball(V(9.1, 9, 4.5), .5),
            BentRod(V(5.5, 9.95, 3.6), V(6.5, 10.1, 3), V(7.5, 9.95, 3.6), .18, .18));
        whale.Add(Cloth.Felt(0xF9A8A0), Egg(V(3.1, 8.6, 3.4), V(.7, .4, .5)), Egg(V(9.9, 8.6, 3.4), V(.7, .4, .5)));
        whale.Add(Cloth.Felt(0xD5F0FA),
            BentRod(V(6.5, 5.4, 7.4), V(6.4, 5.4, 10.4), V(4.4, 5.4, 10), .42, .62),
            BentRod(V(6.5, 5.4, 7.4), V(6.6, 5.4, 10.4), V(8.6, 5.4, 10), .42, .62));
        return whale;
    }
}
