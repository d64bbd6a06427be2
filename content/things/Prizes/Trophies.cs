/*
 * Builds large prize models, most of them in the same polished gold. Each public method starts a
 * floor model, adds its parts from the bottom up or around a chosen middle, and returns it. The
 * watering can, flamingo and cat cup first call AddPlinth and then stand on its upper step, while
 * the throne rests on the floor. Rings of repeated parts come from loops that turn an index into
 * an angle.
 */
namespace Casolet.Content.Things.Prizes;

/// <summary>Oversized trophies, which players win in contests.</summary>
[ObtainedBy(WayToObtain.Contest)]
public static class Trophies
{
    /// <summary>
    /// Shared by the methods below. The with expression makes a copy, so Surfaces.Gold itself stays
    /// smooth.
    /// </summary>
    static readonly Surface polishedGold = Surfaces.Gold with { Grain = p => .02f * Noise(p * 2) };

    /// <summary>Adds the base of a trophy: two round steps and a nameplate.</summary>
    static void AddPlinth(this Model3D on, Vector3 middle, double radius, uint color = 0xF4A6B4)
    {
        // The upper step starts at 1.6, inside the lower one, and ends 3.6 above the middle point,
        // so what stands on it should start slightly lower, such as at 3.4. The nameplate follows
        // the edge of the upper step: with radius 8.4 and y 9, that edge is at 16.2 and the plate
        // is centred at 16.1.
        on.Add(Surfaces.Painted(0xFFF3DF), Drum(middle, radius, 2, .7));
        on.Add(Surfaces.Painted(color), Drum(middle + V(0, 0, 1.6), radius - 1.2, 2, .6));
        on.Add(Surfaces.Gold, Slab(Rounded(2.6, .8), .7, .25).Move(middle.X, middle.Y + radius - 1.3, middle.Z + 2.6));
    }

    /// <summary>A golden watering can that pours flowers instead of water.</summary>
    public static Model3D GoldenWateringCan()
    {
        var can = Model3D.OnFloor(104500, SubTab.Ornament, 30, 18);
        can.AddPlinth(V(12, 9, 0), 8.4, 0x93D2C0);
        // The second lathe hollows out the can from height 14 and reaches past its rim at 17.4, so
        // the top is open and the lower part stays solid.
        can.Add(polishedGold, Cut(Lathe(V(12, 9, 3.4), .8, (6.6, 0), (7.2, 3), (6.2, 12), (5, 14)), Lathe(V(12, 9, 14), .5, (3.6, 0), (4, 8)), .6));
        can.Add(polishedGold,
            Ring(V(12, 9, 6.4), 6.9, .6), Ring(V(12, 9, 14.8), 5.9, .6),
            BentRod(V(5.4, 9, 8), V(-3.6, 9, 17), V(7, 9, 17), 1.1, 1),
            BentRod(V(7.4, 9, 17), V(12, 9, 25), V(16.6, 9, 17), 1, 1));
        can.Add(polishedGold, Blend(.8,
            Rod(V(17, 9, 8), V(24.6, 9, 19), 2, 1.2),
            Lathe(Vector3.Zero, .4, (1.4, 0), (3.3, 2.6), (3.3, 3.4)).Turn(Vector3.UnitY, 50).Move(23.6, 9, 18.4)));
        can.Add(Surfaces.Painted(0xFFF3DF), Slab(Heart(2.5), 1, .4).Move(12, 15.4, 11));
        uint[] petals = [0xF59AB4, 0xFFF6E6, 0x8FB8E8, 0xC4B0EC, 0xF59AB4, 0xFFF6E6, 0x8FB8E8];
        for (var i = 0; i < 7; i++)
        {
            // Each flower is 2.5 lower than the last. For i from 0 to 6, i * 3 % 7 gives 0, 3, 6,
            // 2, 5, 1, 4, so no two flowers share a sideways position and neighbours in the stream
            // lie apart. The petals array needs one colour for each flower.
            var at = V(27 + i % 3 * 1.1, 9 + (i * 3 % 7 - 3) * .85, 18.4 - i * 2.5);
            for (var j = 0; j < 5; j++)
            {
                // Adding i gives each flower a different twist. The petals spread in y and z, so
                // the flowers face along x.
                var (sin, cos) = MathF.SinCos(j * MathF.Tau / 5 + i);
                can.Add(Cloth.Felt(petals[i]), Egg(at + V(.2, cos * .95, sin * .95), V(.55, .85, .85)));
            }
            can.Add(Cloth.Felt(0xF6C455), Ball(at + V(.5, 0, 0), .62));
        }
        can.AddFoliage([V(25, 6, .8), V(27.8, 9, .8), V(25.4, 12, .8)], 1.7f, 0x86C46E, 0xF59AB4);
        return can;
    }

    public static Model3D CushionThrone()
    {
        // The seat height is the top of the third cushion: its middle is at 10.5 and it is 2.9
        // thick to either side.
        var throne = Model3D.OnFloor(104524, SubTab.Sofa, 26, 24).Sit(13, 14, 13.4);
        // The first three colours cover the cushions, and the crown's gems cycle through all four,
        // so the % 4 below must match the length.
        uint[] covers = [0xC4B0EC, 0xF6CB62, 0xEF9BAA, 0x86C7B5];
        (double X, double Y, double Turn)[] heap = [(13, 13, 3), (13.4, 13, -5), (12.8, 13.2, 4)];
        for (var i = 0; i < 3; i++)
        {
            var (x, y, turn) = heap[i];
            throne.Add(Cloth.Velvet(covers[i]),
                Cushion(Vector3.Zero, 12 - i * .7, 10.6 - i * .6, 2.9).Turn(Vector3.UnitZ, turn).Move(x, y, 2.7 + i * 3.9));
            // The gold balls sit near the two front corners and must turn with their cushion. Turn
            // takes degrees but CreateRotationZ takes radians, hence the conversion: -5 becomes
            // about -.087.
            foreach (var side in new[] { -1, 1 })
                throne.Add(Surfaces.Gold, Ball(
                    Vector3.Transform(V(side * (10.5 - i * .7), 9.1 - i * .6, 0), Matrix4x4.CreateRotationZ((float)turn * MathF.PI / 180))
                        + V(x, y, 2.7 + i * 3.9), .9));
        }
        // The throne has a back, two armrests and a large crown.
        throne.Add(Cloth.Velvet(0xE77C92), Cushion(Vector3.Zero, 9.8, 9.4, 3).Turn(Vector3.UnitX, 80).Move(13, 4, 20));
        throne.Add(Cloth.Velvet(0xF9D98C), Cushion(Vector3.Zero, 6, 5.8, 2).Turn(Vector3.UnitX, 78).Move(13, 7, 18.6));
        foreach (var side in new[] { -1, 1 })
            throne.Add(Cloth.Striped(0xFFF3DF, 0x8FB8E8, Vector3.UnitY, 2.6), Rod(V(13 + side * 9.4, 6.4, 14.6), V(13 + side * 9.4, 18.4, 14.6), 2.6))
                .Add(Surfaces.Gold, Ball(V(13 + side * 9.4, 21, 14.6), 1));
        // The hollow starts one unit above the bottom of the crown and ends above its rim, which
        // leaves a floor and an open top.
        throne.Add(polishedGold, Cut(Lathe(V(13, 4, 28.4), .4, (4.6, 0), (5.4, 4)), Lathe(V(13, 4, 29.4), .3, (3.9, 0), (4.7, 6)), .3));
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 7 + .3f);
            throne.Add(polishedGold, Rod(V(13 + cos * 4.9, 4 + sin * 4.9, 31.6), V(13 + cos * 5.6, 4 + sin * 5.6, 35), 1.1, .4))
                .Add(Surfaces.China(covers[i % 4]), Ball(V(13 + cos * 5.7, 4 + sin * 5.7, 35.6), .9));
        }
        return throne;
    }

    /// <summary>A lamp that is held by a flamingo.</summary>
    public static Model3D FlamingoChandelier()
    {
        // The light has the same x and y as hang below and the same height as the cups, 27. It is
        // written separately, so move both together.
        var lamp = Model3D.OnFloor(104502, SubTab.Lamp, 28, 16).AddLight(21.4, 8, 27, reach: 34, shade: LampshadeType.Cloth);
        lamp.AddPlinth(V(8, 8, 0), 7, 0x93D2C0);
        var feathers = Surfaces.Painted(0xF78FA6) with { Gloss = .8f };
        lamp.Add(feathers, Blend(1.4,
            Egg(V(8, 8, 21), V(6.2, 4.2, 4.6)),
            BentRod(V(12, 8, 22), V(18, 8, 29), V(11, 8, 35), 1.9, 1.4),
            BentRod(V(11, 8, 35), V(6, 8, 42), V(14, 8, 43), 1.4, 1.4),
            Ball(V(15, 8, 43), 2.3)));
        lamp.Add(Surfaces.Painted(0xFBB6C4) with { Gloss = .6f },
            Egg(V(6.6, 11.2, 21.6), V(4.8, 1.7, 3.2)), Egg(V(6.6, 4.8, 21.6), V(4.8, 1.7, 3.2)),
            Egg(V(1.8, 8, 22.6), V(2.4, 1.8, 1.4)));
        // One leg is straight and the other is folded at the knee. Both end at 18, inside the
        // body, whose underside is at 16.4.
        lamp.Add(feathers,
            Rod(V(8, 8, 3), V(8, 8, 18), .75),
            Rod(V(9.4, 9, 18), V(12.6, 9.4, 12), .75),
            Rod(V(12.6, 9.4, 12), V(8.8, 9.2, 9), .7),
            Egg(V(9, 8, 3.8), V(2.2, 1.6, .5)));
        lamp.Add(Surfaces.Painted(0xFFF3DF), Rod(V(16.6, 8, 42.8), V(18.8, 8, 42), 1.2, 1))
            .Add(Surfaces.Ink,
                BentRod(V(18.8, 8, 42), V(20.6, 8, 41.4), V(20.6, 8, 39.6), 1, .5),
                Ball(V(15.8, 9.9, 43.8), .5), Ball(V(15.8, 6.1, 43.8), .5));
        // The height is 0 so that the z values added below are heights above the floor. The rod's
        // upper end is shifted by -.8 to x 20.6, where the beak ends.
        var hang = V(21.4, 8, 0);
        lamp.Add(polishedGold,
            Rod(hang + V(-.8, 0, 40.4), hang + V(0, 0, 25), .45),
            Lathe(hang + V(0, 0, 22.4), .4, (.5, 0), (2, 2), (1.2, 4), (1.8, 6), (.6, 8)),
            Ring(hang + V(0, 0, 39.6), 1.1, .4));
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6 + .26f);
            var cup = hang + V(cos * 5.6, sin * 5.6, 27);
            lamp.Add(polishedGold,
                BentRod(hang + V(0, 0, 25), hang + V(cos * 4.6, sin * 4.6, 21.4), cup, .5, .45),
                Lathe(cup, .2, (.5, 0), (1.5, .9), (1.5, 1.3)));
            lamp.Add(Surfaces.Lampshade(0xFFF0C8), Lathe(cup + V(0, 0, 1.2), .3, (1, 0), (1.2, 1.6), (.2, 4)));
            lamp.Add(Surfaces.China(0xC9EAF7) with { Emission = .2f },
                Egg(hang + V(cos * 3.7, sin * 3.7, 21.4), V(.7, .7, 1.1)),
                Egg(hang + V(cos * 5.6, sin * 5.6, 25), V(.6, .6, 1)));
        }
        lamp.Add(Surfaces.China(0xC9EAF7) with { Emission = .2f }, Egg(hang + V(0, 0, 21.2), V(1, 1, 1.6)));
        return lamp;
    }

    public static Model3D CatTrophy()
    {
        var cup = Model3D.OnFloor(104507, SubTab.Ornament, 24, 18);
        cup.AddPlinth(V(12, 9, 0), 8.2, 0x8FB8E8);
        cup.Add(polishedGold, Lathe(V(12, 9, 3.4), .5, (5, 0), (4, 1.4), (1.6, 4), (1.5, 6), (2.6, 7)));
        // The inner lathe starts 2 higher than the outer one and rises past the rim, so the cup
        // gets a thick bottom and an open top.
        cup.Add(polishedGold,
            Cut(
                Lathe(V(12, 9, 9), .8, (2.4, 0), (6.6, 3.4), (8, 9), (8.4, 14)),
                Lathe(V(12, 9, 11), .5, (1, 0), (5.6, 3), (7, 8), (7.4, 16)), .5),
            Ring(V(12, 9, 22.6), 8, .7));
        foreach (var side in new[] { -1, 1 })
            cup.Add(polishedGold,
                BentRod(V(12 + side * 7.4, 9, 20.4), V(12 + side * 15, 9, 21.6), V(12 + side * 11, 9, 14.6), .9, .9),
                BentRod(V(12 + side * 11, 9, 14.6), V(12 + side * 9, 9, 12), V(12 + side * 6, 9, 13), .9, .9));
        cup.Add(Surfaces.Painted(0xFFF3DF), Slab(Star(3), 1, .4).Turn(Vector3.UnitX, -12).Move(12, 16.4, 17));
        // The velvet fills the cup up to 21.6, the height at which the cat is placed. Change both
        // together.
        cup.Add(Cloth.Velvet(0xEF9BAA), Drum(V(12, 9, 17), 6.6, 4.6, 1.8));
        cup.Put(FurnitureAnimals.SleepingCat(0xFFF3E2, 0xF3B77E), V(12, 8.4, 21.6), 1.7);
        return cup;
    }
}
