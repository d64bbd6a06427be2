/*
 * Builds park furniture: a bench, a lantern, a vegetable bed and a fountain. Bench and Lantern
 * return small parts without a tab, which GardenBench and GardenLantern scale up for the floor;
 * seats and lights are set there, in the scaled size. The fountain pairs still stone with water
 * that FlowingWater builds for a given time, so the two must agree on their levels.
 */
namespace Casolet.Content.Things.Forest;

public static class ParkFurniture
{
    /// <summary>
    /// Scales the part, 12 wide and with its seat at 5, by 2.15 to 25.8 and 10.75; the footprint of
    /// 26 and the sitting height of 10.6 must follow if the scale changes.
    /// </summary>
    public static Model3D GardenBench() =>
        Model3D.OnFloor(103710, SubTab.Chair, 26, 12).Sit(8, 7, 10.6).Sit(18, 7, 10.6).Put(Bench(), V(0, 0, 0), 2.15);

    public static Model3D Bench()
    {
        var bench = Model3D.Part(12, 6);
        bench.Add(Wood.Honey, Block(V(0, 1.4, 4), V(12, 5.4, 5), .35), Block(V(0, .5, 6.4), V(12, 1.2, 8.4), .3));
        foreach (float x in new[] { 1.4, 10.6 })
            bench.Add(Surfaces.Painted(0x6E8FA6), Rod(V(x, 1, 0), V(x, .9, 8.6), .4), Rod(V(x, 4.8, 0), V(x, 4.8, 4.2), .4));
        return bench;
    }

    /// <summary>
    /// Puts the light at 27 / 1.75 = 15.4 in the part's own measure, inside the glass from 13.4 to
    /// 17.4.
    /// </summary>
    public static Model3D GardenLantern() =>
        Model3D.OnFloor(103711, SubTab.Lamp, 7, 7).AddLight(3.5, 3.5, 27).MarkAsRound().Put(Lantern(Surfaces.Lampshade(0xFFE9AE)), V(0, 0, 0), 1.75);

    public static Model3D Lantern(Surface light)
    {
        var lamp = Model3D.Part(4, 4);
        var iron = Surfaces.Painted(0x6E8FA6);
        lamp.Add(iron, Lathe(V(2, 2, 0), .2, (1.4, 0), (.9, 1.6), (.45, 2.4), (.4, 13)), Lathe(V(2, 2, 17.4), .2, (1.9, 0), (.3, 1.8)));
        lamp.Add(light, Lathe(V(2, 2, 13.4), .3, (1, 0), (1.6, 4)));
        return lamp;
    }

    public static Model3D VegetableBed()
    {
        var bed = Model3D.OnFloor(103712, SubTab.Plant, 18, 11);
        bed.Add(Wood.Pale, Block(V(0, 0, 0), V(18, 11, 2), .4));
        bed.Add(Surfaces.Soil, Block(V(.8, .8, 1), V(17.2, 10.2, 2.4), .4));
        for (var i = 0; i < 10; i++)
        {
            // Splits i into five columns and two rows by whole-number division: i = 7 gives x 9, y
            // 8, in the second row, which holds the orange roots.
            float x = 2.4f + i % 5 * 3.3f, y = 3 + i / 5 * 5;
            if (i / 5 == 0)
                bed.Add(Surfaces.Leaf(0x8ACB7C), Ball(V(x, y, 3), 1.3), Ball(V(x + .5, y + .5, 3.4), .9));
            else
                bed.Add(Surfaces.Painted(0xF2914C), Egg(V(x, y, 2.6), V(.8, .8, .7)))
                    .Add(Surfaces.Leaf(0x6DB36B),
                        Rod(V(x, y, 3), V(x - .7, y, 5), .25),
                        Rod(V(x, y, 3), V(x + .7, y + .3, 4.8), .25),
                        Rod(V(x, y, 3), V(x, y - .3, 5.4), .25));
        }
        return bed;
    }

    public static Model3D Fountain()
    {
        var fountain = Model3D.OnFloor(103713, SubTab.Ornament, 28, 28).MarkAsRound();
        var foot = V(14, 14, 0);
        var stone = new Surface(Rgb(0xF7EBDD)) { Gloss = .3f, Grain = p => .05f * Noise(p * 2) };
        fountain.Add(stone,
            Lathe(foot, .5, (13.6, 0), (13.6, 4), (11.6, 4), (11.4, 1.4)),
            Lathe(foot, .4, (3, 1), (1.6, 4), (1.6, 9), (6.6, 10.6), (6.6, 12), (5.4, 12), (1.2, 10.6)),
            Lathe(foot, .3, (1.1, 11), (1, 15.4), (3.4, 16.4), (3.4, 17.4), (2.6, 17.4), (.8, 16.6)));
        return fountain.Add(MovingPart.Change(time => FlowingWater(foot, (float)time), travel: 2, (0, 0), (1.2, 1)));
    }

    /// <summary>Creates the water of the fountain. From time 0 to 1, its ripples move by one wavelength and its jets by two.</summary>
    static Model3D FlowingWater(Vector3 foot, float time)
    {
        // Shifts the sine by a whole turn as time goes from 0 to 1, so both ends look alike and
        // the motion can repeat without a jump. The minus sends the ripples outwards; the plus in
        // the jets sends their bands down.
        var water = new Surface(Rgb(0x8FD4EE))
        {
            Gloss = 1.6f,
            Roughness = .1f,
            Emission = .14f,
            Grain = p => .12f * MathF.Sin(new Vector2(p.X - foot.X, p.Y - foot.Y).Length() * 3.6f - time * MathF.Tau),
        };
        var (light, shade) = (Rgb(0xE2F6FD), Rgb(0xA9DFF4));
        var jet = new Surface(light)
        {
            Gloss = 1.6f,
            Roughness = .1f,
            Emission = .3f,
            Pattern = p => Vector3.Lerp(light, shade, .5f + .5f * MathF.Sin(p.Z * 2 + time * MathF.Tau * 2)),
        };
        // Sets the water at 3 and 11.5, under the rims at 4 and 12, and a little wider than the
        // basins, so that its edge sinks into the stone.
        var flow = Model3D.Part().Add(water,
            Drum(foot + V(0, 0, 1), 11.8, 2, .1), Drum(foot + V(0, 0, 10.4), 5.7, 1.1, .1),
            Egg(foot + V(0, 0, 17.4), V(2.6, 2.6, 1)));
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8 + .2f);
            flow.Add(jet,
                BentRod(foot + V(cos * 3.2, sin * 3.2, 17.2), foot + V(cos * 5, sin * 5, 17), foot + V(cos * 5, sin * 5, 11.6), .35, .5),
                BentRod(foot + V(cos * 6.4, sin * 6.4, 11.8), foot + V(cos * 9, sin * 9, 11), foot + V(cos * 9, sin * 9, 3), .4, .65));
        }
        return flow;
    }
}
