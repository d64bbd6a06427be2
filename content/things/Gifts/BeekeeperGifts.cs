/*
 * Builds a honey jar with a dipper and a beehive, and puts bees on both. Bee makes one bee around
 * an origin at its underside, so Put only needs the spot where it sits, with a scale and an angle;
 * it is internal, so code outside this class can use it as well. The jar and the hive are stacked
 * from round shapes around a shared middle.
 */
namespace Casolet.Content.Things.Gifts;

/// <summary>Gifts that the beekeeper, a neighbour, brings to the player.</summary>
[ObtainedBy(WayToObtain.Visitor)]
public static class BeekeeperGifts
{
    public static Model3D HoneyAndDipper()
    {
        var jar = Model3D.OnTables(104260, SubTab.Ornament, 8, 7);
        var middle = V(3.8, 3.4, 0);
        var honey = Surfaces.China(0xF5A623) with { Emission = .12f };
        jar.Add(honey, Lathe(middle, .5, (2.6, 0), (3.1, 1), (3.1, 4.4), (2.4, 5.4)));
        jar.Add(Surfaces.China(0xFFF3D6), Lathe(middle + V(0, 0, 5), .25, (2.5, 0), (2.9, .2), (2.9, 1.3), (2.2, 1.3), (2.1, .6)));
        jar.Add(honey, Drum(middle + V(0, 0, 5), 2.3, .9, .2));
        // The label is where a thin shell, .15 outside the wall of the jar, meets a drum that lies
        // along y. It is thus round from the front but follows the curve of the jar.
        jar.Add(Surfaces.Painted(0xFFF6E4), Both(
            Lathe(middle, .2, (3.25, 1.2), (3.25, 4.2)),
            Drum(Vector3.Zero, 1.6, 6, .2).Turn(Vector3.UnitX, -90).Move(3.8, 3.6, 2.7), .1));
        jar.Put(Bee(), V(3.8, 6.5, 2), .62, 90);
        // A honey dipper lies across the jar and drips.
        jar.Add(Wood.Honey, Rod(V(.4, 2, 8.8), V(5.2, 3.9, 7.2), .34, .38));
        // The discs follow the stick: their steps and the turns by 18 and 21 degrees match its
        // slope, so all of them change together.
        for (var i = 0; i < 4; i++)
            jar.Add(Wood.Honey,
                Egg(Vector3.Zero, V(.36, i is 0 or 3 ? .95 : 1.25, i is 0 or 3 ? .95 : 1.25))
                    .Turn(Vector3.UnitY, 18).Turn(Vector3.UnitZ, 21).Move(4.8 + i * .62, 3.75 + i * .24, 7.35 - i * .2));
        jar.Add(honey, Blend(.5, Egg(V(6, 4.3, 6.5), V(1.2, 1, .6)), Rod(V(6.7, 4.5, 6.4), V(7.1, 4.6, 3.2), .55, .5), Ball(V(7.1, 4.6, 2.9), .7)));
        return jar;
    }

    /// <summary>A small beehive with three bees.</summary>
    public static Model3D LittleSkep()
    {
        var hive = Model3D.OnTables(104261, SubTab.Ornament, 11, 11);
        var middle = V(5.5, 5.2, 0);
        hive.Add(Wood.Honey, Block(V(.6, .4, 0), V(10.4, 10.8, 1), .4));
        var straw = Surfaces.Painted(0xECB654) with { Gloss = .3f, Grain = p => .1f * MathF.Sin(MathF.Atan2(p.Y - 5.2f, p.X - 5.5f) * 26 + p.Z * 2) };
        float[] radii = [3.7f, 3.95f, 3.9f, 3.65f, 3.2f, 2.5f, 1.5f];
        for (var i = 0; i < radii.Length; i++)
            hive.Add(straw, Ring(middle + V(0, 0, 1.6 + i * 1.25), radii[i], .8));
        // This core closes the gaps between the rings, whose top one is at 9.1.
        hive.Add(straw, Lathe(middle + V(0, 0, 1), .5, (3.8, 0), (3.8, 4), (1.6, 8.2)), Ball(middle + V(0, 0, 10), .9));
        hive.Add(Surfaces.Ink, Egg(V(5.5, 9.1, 2.5), V(1.4, 1.2, 1.6)));
        hive.Put(Bee(), V(8.3, 9.6, 1), .8, 30);
        hive.Put(Bee(), V(7.3, 7.4, 8), .8, -35);
        hive.Put(Bee(), V(2.3, 6.6, 7.2), .8, 70);
        return hive;
    }

    /// <summary>A round bee that faces the front.</summary>
    internal static Model3D Bee()
    {
        var bee = Model3D.Part();
        var (gold, brown) = (Rgb(0xF7C04E), Rgb(0x5A3A2C));
        // Ahead of y = .8 the body stays gold, which leaves room for the eyes at 1.45.
        bee.Add(Cloth.Felt(0xF7C04E) with { Pattern = p => p.Y is > -1.2f and < -.5f or > .2f and < .8f ? brown : gold },
            Egg(V(0, 0, 1.2), V(1.25, 1.7, 1.2)));
        bee.Add(Surfaces.Ink, Ball(V(-.55, 1.45, 1.5), .24), Ball(V(.55, 1.45, 1.5), .24));
        bee.Add(Surfaces.China(0xE4F4F8) with { Emission = .15f },
            Egg(Vector3.Zero, V(.75, 1.15, .3)).Turn(Vector3.UnitY, -30).Turn(Vector3.UnitZ, 25).Move(-1, -.4, 2.5),
            Egg(Vector3.Zero, V(.75, 1.15, .3)).Turn(Vector3.UnitY, 30).Turn(Vector3.UnitZ, -25).Move(1, -.4, 2.5));
        return bee;
    }
}
