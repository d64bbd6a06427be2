/*
 * Builds toys, lamps, ornaments and a plant, each as a new model from one public method. Still
 * parts are added once; the snow globe and the ponies are moving parts whose callbacks, SnowGlobe
 * and Ponies, build the whole part again for a position from 0 to 1. These two must depend on
 * nothing but their arguments, so that all poses fit together. Face puts eyes on a shape that is
 * passed to it, which need not be part of the model. Many shapes are made around the origin, where
 * cutting, mirroring and turning are easy, and moved into place last.
 */
using Casolet.Content.Things.Music;

namespace Casolet.Content.Things.Gifts;

/// <summary>Magical items that players get from the gift box.</summary>
[ObtainedBy(WayToObtain.GiftBox)]
public static class FantasyFurniture
{
    /// <summary>A snow globe with a house.</summary>
    public static Model3D HomeInSnow() =>
        // Snowflakes are small, so they need more poses than their path has pixels. Otherwise, they would tremble.
        Model3D.OnTables(104370, SubTab.Ornament, 8, 8).MarkAsRound()
            .Add(MovingPart.Change(fall => Model3D.Part().Put(SnowGlobe(fall), V(0, 0, 0), .82), travel: 12, (0, 0), (7, 1), (13, 1)));

    /// <param name="fall">How far the snowflakes have sunk. At 1, each of them is back at its first position.</param>
    static Model3D SnowGlobe(double fall)
    {
        var inside = Model3D.Part();
        inside.Add(Surfaces.Painted(0xFFFFFF), Egg(V(5, 5, 3.6), V(5.4, 5.4, 1.7)));
        inside.Add(Surfaces.Painted(0xFFE3B8), Block(V(3.6, 3.8, 4), V(6.6, 6.2, 7.2), .15));
        inside.Add(Surfaces.Painted(0xE0505A),
            Slab(new(P(-2.2, 0), P(2.2, 0), P(0, 2.2)), 3.2, .15).Move(5.1, 5, 7),
            Block(V(5.8, 4.4, 7.6), V(6.4, 5, 9.4), .1));
        inside.Add(Surfaces.Painted(0x8F5F42), Block(V(4.6, 6, 4), V(5.6, 6.4, 6.4), .1));
        inside.Add(Surfaces.Painted(0x3F9A6C),
            Lathe(V(7.6, 5.4, 4.6), .1, (1.1, 0), (.1, 2)),
            Lathe(V(7.6, 5.4, 6), .1, (.8, 0), (.1, 1.8)),
            Lathe(V(2.6, 5.6, 4.6), .1, (.9, 0), (.1, 2.2)));
        // The number of a flake alone decides its place, so each pose shows the same flakes. Steps
        // of 2.4 radians spread them around the axis, and the square root keeps them from crowding
        // in the middle.
        for (var i = 0; i < 22; i++)
        {
            // Snowflakes grow where they appear and shrink where they vanish.
            double turn = i * 2.4, r = 3.6 * Math.Sqrt(HashNoise(i, 5)), up = (HashNoise(i, 9) - fall + 1) % 1;
            // Adding 1 keeps the remainder from being negative: a flake at .3 is at .8 when fall
            // is .5 and at .3 again when fall is 1, so the restart cannot be seen. At up = .05,
            // the radius is 8 * .05 = .4 of its full size.
            inside.Add(Surfaces.Painted(0xFFFFFF),
                Ball(V(5 + r * Math.Cos(turn), 5 + r * Math.Sin(turn), 6.4 + 4.4 * up), .2 * Math.Min(1, 8 * Math.Min(up, 1 - up))));
        }
        // The heart is moved out from the axis before the turn, so that it circles to the side
        // between +x and +y; the last move brings it to the middle of the globe.
        return Model3D.Part().Add(GlassSurfaces.Around(inside, 0x7FC0EA), Ball(V(5, 5, 7), 4.6))
            .Add(Wood.Cherry, Lathe(V(5, 5, 0), .35, (4.2, 0), (4, 1.2), (3.4, 2), (3.5, 3.4)))
            .Add(Surfaces.Gold, Ring(V(5, 5, 3.4), 3.3, .42), Slab(Heart(1), .6, .2).Move(0, 3.95, 1.5).Turn(Vector3.UnitZ, -45).Move(5, 5, 0));
    }

    public static Model3D HatWithRabbit()
    {
        var hat = Model3D.OnTables(104371, SubTab.Toy, 10, 9).AddEffect("Twinkle", 8.2, 2.4, 9.8, size: .8);
        var middle = V(4.6, 4.4, 0);
        var felt = Cloth.Felt(0x5A4E96);
        hat.Add(felt,
            Lathe(middle, .4, (2.9, 0), (2.7, 2.4), (3, 5.6), (2.3, 5.6), (2, 2)),
            Lathe(middle + V(0, 0, 5.2), .35, (2.6, 0), (4.4, .5), (4.4, 1.2), (2.6, .8)));
        hat.Add(Cloth.Felt(0xE8606C), Lathe(middle + V(0, 0, 3.4), .25, (2.9, 0), (3.15, 1.7)));
        hat.Add(Surfaces.Ink, Drum(middle + V(0, 0, 4.6), 2.5, .9, .2));
        var fur = Cloth.Velvet(0xFFF6EA);
        var head = Egg(middle + V(0, 0, 7.6), V(2.2, 2, 2));
        // The inner ears are the same shape at .65, but .3 further forward: their front is at .5 *
        // .65 = .33, in front of the fur at .5 - .3 = .2.
        Shape Ear(int side, double size, double y) =>
            Egg(Vector3.Zero, V(1.2, .5, 2.9) * (float)size).Turn(Vector3.UnitY, side * 17).Move(middle + V(side * 1.6, y, 11.6));
        hat.Add(fur, head, Ear(-1, 1, -.3), Ear(1, 1, -.3),
            Egg(middle + V(-2.3, 2.6, 6.5), V(.75, .9, .6)),
            Egg(middle + V(2.3, 2.6, 6.5), V(.75, .9, .6)));
        hat.Add(Cloth.Felt(0xF9B0BC),
            Ear(-1, .65, 0), Ear(1, .65, 0), Ball(middle + V(0, 2.1, 7.5), .32));
        hat.Face(head, middle + V(0, 0, 7.6), .5, .3, .16);
        // The magician's wand leans against the hat.
        hat.Add(Surfaces.Ink, Rod(V(9.5, 1.4, .5), V(8.4, 2.6, 8.6), .36));
        hat.Add(Surfaces.Gold, Slab(Star(1.6), .8, .3).Move(8.3, 2.7, 9.6));
        return hat;
    }

    /// <summary>A lamp in the shape of a rainbow between two clouds.</summary>
    public static Model3D RainbowToGo()
    {
        var rainbow = Model3D.OnTables(104372, SubTab.Lamp, 18, 6).AddLight(9, 3, 7, reach: 20);
        uint[] bands = [0xF2707C, 0xF9A55C, 0xFFD966, 0x7CCB8C, 0x74B4EE, 0xB59CEC];
        var half = Block(V(-9, -2, 0), V(9, 2, 9), .1);
        // The bands go from the outside in, with radii from 7.1 to 3. The half block is in the
        // coordinates of the ring, so it must cut before the move.
        for (var i = 0; i < bands.Length; i++)
            rainbow.Add(Surfaces.Lampshade(bands[i], .45f),
                Both(Ring(Vector3.Zero, 7.1 - i * .82, .52).Turn(Vector3.UnitX, 90), half, .05).Move(9, 2.8, 1.6));
        var cloud = new Surface(Rgb(0xFFFDF8)) { Fuzz = .4f, Emission = .1f };
        foreach (var side in new[] { -1, 1 })
            rainbow.Add(cloud, Both(
                Blend(.6,
                    Ball(V(9 + side * 4.8, 3, 1.8), 2.2),
                    Ball(V(9 + side * 7, 3, 1.4), 1.9),
                    Ball(V(9 + side * 2.9, 3.4, 1), 1.4),
                    Ball(V(9 + side * 5.8, 4.3, 1.1), 1.5)),
                Block(V(-1, -1, 0), V(19, 8, 6), .1), .3));
        // The eyes sit on a helper ball that is not added to the model. It is .3 larger than the
        // ball of the cloud at x = 13.8, so the face stays in front of it.
        rainbow.Face(Ball(V(13.8, 3, 1.8), 2.5), V(13.8, 3, 1.8), .3, .26, .1);
        return rainbow;
    }

    public static Model3D HatchingDragon()
    {
        var egg = Model3D.OnTables(104373, SubTab.Toy, 9, 9).AddEffect("Steam", 4.5, 8.6, 8.4, size: .6);
        var middle = V(4.5, 4.2, 0);
        var (shell, spot) = (Rgb(0xC4A6EC), Rgb(0xFFE9A8));
        var painted = Surfaces.China(0xC4A6EC) with { Pattern = p => Noise(p * .75f + V(5, 2, 1)) > .62f ? spot : shell };
        // With above = 1, the part above the edge is inside, with -1 the part below. The edge
        // swings .6 up and down around at.Z in 9 teeth. At an angle of pi or -pi, the remainder is
        // .5 either way, so the edge closes. The last factor shrinks the value, as a height
        // difference overstates the distance to a slope.
        Shape Zigzag(Vector3 at, int above) => new(
            p => (above * (at.Z - p.Z) + .6f * (MathF.Abs(MathF.Atan2(p.Y - at.Y, p.X - at.X) / MathF.Tau * 9 % 1) * 2 - 1)) * .6f,
            at - new Vector3(9), at + new Vector3(9));
        var whole = Egg(middle + V(0, 0, 4.4), V(3.8, 3.8, 4.9));
        // The egg would reach .5 below the floor, so the block makes it flat first. The inner egg
        // then leaves a wall of .6 and a bottom of 1.
        egg.Add(painted, Cut(
            Both(Both(whole, Block(V(0, 0, 0), V(9, 9, 9), .3), .4), Zigzag(middle + V(0, 0, 5.2), -1), .15),
            Egg(middle + V(0, 0, 5), V(3.2, 3.2, 4)), .15));
        var scales = Cloth.Felt(0x62C08E);
        var head = Blend(.8, Ball(middle + V(0, 0, 8.6), 2.4), Egg(middle + V(0, 1.9, 7.9), V(1.7, 1.5, 1.2)));
        egg.Add(scales, head,
            Egg(middle + V(0, 0, 5.4), V(2.6, 2.6, 2.6)),
            Egg(middle + V(-1.7, 3, 6), V(.8, .9, .7)), Egg(middle + V(1.7, 3, 6), V(.8, .9, .7)));
        egg.Add(Surfaces.Ink,
            Ball(middle + V(-1.25, 2, 9.3), .42), Ball(middle + V(1.25, 2, 9.3), .42),
            Ball(middle + V(-.55, 3.25, 8.3), .2), Ball(middle + V(.55, 3.25, 8.3), .2));
        egg.Add(Cloth.Felt(0xF9A8A0), Egg(middle + V(-2, 1.6, 8.3), V(.4, .4, .35)), Egg(middle + V(2, 1.6, 8.3), V(.4, .4, .35)));
        var wing = Animals.DragonWing(4);
        // Mirror works at x = 0, so it comes before the move, which has the opposite x for the
        // second wing.
        egg.Add(Cloth.Felt(0xF7C866), wing.Move(middle + V(1, -2.4, 6.2)), wing.Mirror().Move(middle + V(-1, -2.4, 6.2)));
        // The dragon wears the upper part of the eggshell as a hat.
        egg.Add(painted,
            Both(Egg(Vector3.Zero, V(2.6, 2.6, 2.5)), Zigzag(V(0, 0, .5), 1), .15)
                .Turn(Vector3.UnitY, 10).Turn(Vector3.UnitX, 16).Move(middle + V(.3, -.7, 9.7)));
        return egg;
    }

    /// <summary>A crystal ball with swirling clouds.</summary>
    public static Model3D SwirlingCrystal()
    {
        var crystal = Model3D.OnTables(104374, SubTab.Lamp, 8, 8).AddLight(4, 4, 6, 0xD9C4FF, 18, style: LightStyle.Stars).MarkAsRound();
        var middle = V(4, 4, 6.2);
        var (deep, rose, pale, star) = (Rgb(0x5B58C4), Rgb(0xE88FD0), Rgb(0x8FD8F0), Rgb(0xFFF6D0));
        crystal.Add(Surfaces.Lampshade(0x8E7CE0, .35f) with
        {
            Gloss = 1.8f,
            Roughness = .06f,
            Pattern = p =>
            {
                var q = p - middle;
                if (Noise(q * 2.3f + V(40, 3, 8)) > .87f)
                    return star;
                float turn = MathF.Atan2(q.Y, q.X) + q.Z * .9f, swirl = MathF.Sin(turn * 3 + Noise(q * .6f + V(9, 9, 9)) * 5);
                // Three bands wind around the ball and twist with the height. A swirl of 0 is
                // mostly deep, with about .09 of rose; pale starts at .7 and reaches .8 at most.
                return Vector3.Lerp(Vector3.Lerp(deep, rose, SmoothStep(-.2f, .9f, swirl)), pale, SmoothStep(.7f, 1, swirl) * .8f);
            },
        }, Ball(middle, 3.7));
        crystal.Add(Surfaces.Gold, Lathe(V(4, 4, 0), .35, (3.5, 0), (3.2, .9), (1.8, 1.6), (2.2, 2.6), (2.7, 3.5), (2.2, 3.6), (1.6, 2.6)));
        crystal.Add(Surfaces.China(0xE8606C), Ball(V(6.5, 6.5, .9), .6));
        return crystal;
    }

    /// <summary>A carousel with four ponies.</summary>
    public static Model3D CarouselForFour()
    {
        var ride = Model3D.OnFloor(104375, SubTab.Toy, 20, 20);
        ride.Sound = "SFX_P104Rose_Phonograph";
        var middle = V(10, 10, 0);
        ride.Add(Surfaces.Painted(0xE8707C), Drum(middle, 9.4, 2.2, .7));
        ride.Add(Surfaces.Painted(0xFFF3DF), Drum(middle + V(0, 0, 1.6), 8.8, 1.1, .4));
        ride.Add(Surfaces.Gold, Ring(middle + V(0, 0, 1.2), 9.3, .35), Rod(middle + V(0, 0, 2), middle + V(0, 0, 18), .9));
        var roof = Lathe(middle + V(0, 0, 16.6), .5, (9.6, 0), (9.8, 1.6), (5.4, 4.4), (1.2, 7.4));
        ride.Add(Cloth.Felt(0xFFF3DF) with
        {
            Pattern = p => Rgb((int)MathF.Floor(MathF.Atan2(p.Y - 10, p.X - 10) / MathF.Tau * 16 + 32) % 2 == 0 ? 0xFFF3DFu : 0x5FB8AEu),
        }, roof);
        // The half step puts each ball in the middle of a stripe, so their colours alternate with
        // those of the roof.
        for (var i = 0; i < 16; i++)
        {
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.Tau / 16);
            ride.Add(Surfaces.Painted(i % 2 == 0 ? 0xF7C04Eu : 0xE8707C), Ball(middle + V(cos * 9.3, sin * 9.3, 16.8), 1.05));
        }
        ride.Add(Surfaces.Gold, Ball(middle + V(0, 0, 24.6), 1.1));
        // While two ponies rise, the other two sink.
        ride.Add(MovingPart.Change(position => Ponies(middle, position), travel: 1.4,
            (0, 0), (MusicalInstruments.SecondsPerBeat * 2, 1), (MusicalInstruments.SecondsPerBeat * 4, 0)));
        return ride;
    }

    /// <summary>The ponies of the carousel on their poles. From position 0 to 1, they move to the height of their neighbours.</summary>
    static Model3D Ponies(Vector3 middle, double position)
    {
        var ponies = Model3D.Part();
        uint[] coats = [0xFFF3DF, 0xF5A0B0, 0xC98A58, 0x9CC4F2];
        for (var i = 0; i < 4; i++)
        {
            // A pony faces +y, so turning it by the angle of its place makes it face along the
            // circle: at 45 degrees, it looks towards (-.71, .71).
            var turn = i * 90 + 45;
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
            var at = middle + V(cos * 6.2, sin * 6.2, 0);
            ponies.Add(Surfaces.Gold, Rod(at + V(0, 0, 2.4), at + V(0, 0, 17), .34));
            ponies.Put(Pony(coats[i]), at + V(0, 0, 5.6 + 1.4 * (i % 2 == 0 ? position : 1 - position)), 1, turn);
        }
        return ponies;
    }

    /// <summary>A jumping pony of the carousel. It faces +y.</summary>
    static Model3D Pony(uint coat)
    {
        var pony = Model3D.Part();
        pony.Add(Surfaces.Painted(coat),
            Blend(.6, Egg(V(0, 0, 1), V(1.35, 2.5, 1.4)), Rod(V(0, 1.7, 1.6), V(0, 2.7, 4), 1, .8), Rod(V(0, 2.7, 4.1), V(0, 4, 3.5), .95, .7)),
            Rod(V(-.8, 1.7, .4), V(-.8, 3.2, -.8), .5), Rod(V(.8, 1.7, .4), V(.8, 3.2, -.8), .5),
            Rod(V(-.8, -1.7, .4), V(-.8, -2.9, -1.2), .5), Rod(V(.8, -1.7, .4), V(.8, -2.9, -1.2), .5));
        pony.Add(Surfaces.Painted(0x8E5FA8),
            BentRod(V(0, 2.6, 5.2), V(0, 1, 4.4), V(0, .9, 2.4), .5, .45),
            BentRod(V(0, -2.3, 1.6), V(0, -4, 2.2), V(0, -3.6, -.4), .5, .3));
        pony.Add(Surfaces.Painted(0xE8505C), Egg(V(0, -.1, 1.9), V(1.45, 1.2, .8)));
        pony.Add(Surfaces.Ink, Ball(V(-.82, 3, 4.3), .26), Ball(V(.82, 3, 4.3), .26));
        return pony;
    }

    /// <summary>A giant beanstalk in a pot, with a castle on a cloud at the top.</summary>
    public static Model3D PottedBeanstalk()
    {
        var stalk = Model3D.OnFloor(104376, SubTab.Plant, 14, 14);
        var middle = V(7, 7, 0);
        stalk.Add(Surfaces.China(0xF59A6B), Leaves.Pot(middle, 3.4f, 4.6f, 7));
        stalk.Add(Surfaces.Soil, Drum(middle + V(0, 0, 5.4), 4, .9, .3));
        var green = Surfaces.Leaf(0x5FAE58);
        // One strand of the stalk: t from 0 to 1 climbs from 5.6 to 26.6, in 9 radians or about
        // 1.4 turns. A shift of pi gives the opposite strand. The end is hidden in the cloud,
        // which begins at 25.7.
        Vector3 At(float t, float shift) => middle + V(1.5 * MathF.Cos(t * 9 + shift), 1.5 * MathF.Sin(t * 9 + shift), 5.6 + t * 21);
        const int parts = 18;
        // Neighbouring rods share an end, as rod i stops where i + 1 starts. The cast to float is
        // needed, or t would be 0 for each end but the last.
        foreach (var shift in new[] { 0, MathF.PI })
            stalk.Add(green, Blend(.4,
                [.. Enumerable.Range(0, parts).Select(i => Rod(At(i / (float)parts, shift), At((i + 1) / (float)parts, shift), 1.05 - i * .025))]));
        for (var i = 0; i < 9; i++)
        {
            // Multiples of pi put the leaves on the two strands in turn, and 8.7 / 10.5 = .83
            // keeps the last one below the cloud.
            var from = At((i + .7f) / 10.5f, i * MathF.PI);
            stalk.Add(Leaves.Greens[i % 3],
                Leaves.Blade(5.4f - i * .2f, 1.9f, .05f).Turn(Vector3.UnitY, -24).Turn(Vector3.UnitZ, i * 137).Move(from));
        }
        var cloud = new Surface(Rgb(0xFFFDF8)) { Fuzz = .4f, Emission = .1f };
        stalk.Add(cloud, Blend(1,
            Egg(middle + V(0, 0, 27.6), V(4.6, 4.6, 1.9)),
            Ball(middle + V(-3.6, 1.6, 27.8), 2.3),
            Ball(middle + V(3.4, 2.4, 27.6), 2.5),
            Ball(middle + V(2.8, -3, 27.8), 2.3),
            Ball(middle + V(-2.6, -3, 27.9), 2.2),
            Ball(middle + V(-.4, 4.4, 27.4), 2)));
        // The castle at the top of the beanstalk
        var wall = Surfaces.Painted(0xF7C9C4);
        // The castle starts at 28, inside the cloud, whose top is at 29.5, so no gap shows below
        // it.
        stalk.Add(wall, Block(middle + V(-2.4, -1.8, 28), middle + V(2.4, 1.8, 32.6), .3));
        // The value tall is the height of the wall's top above the floor, so the wall itself is
        // tall - 28 high. The roof begins .2 lower. For r = 1.5 it is 3.7 high and ends at 40.5,
        // where the golden ball sits.
        foreach (var (x, y, tall, r) in new[] { (-2.7, 1.4, 34.6, 1.2), (2.7, 1.4, 33.8, 1.2), (0, -1.2, 37, 1.5) })
        {
            stalk.Add(wall, Lathe(middle + V(x, y, 28), .2, (r, 0), (r, tall - 28)));
            stalk.Add(Surfaces.Painted(0x5A7CC8), Lathe(middle + V(x, y, tall - .2), .2, (r + .55, 0), (.15, r * 2.2 + .4)));
            stalk.Add(Surfaces.Ink, Egg(middle + V(x, y + r - .05, tall - 1.6), V(.34, .25, .6)));
        }
        stalk.Add(Wood.Walnut, Slab(Rounded(.95, 1.5, .7), .5, .15).Move(middle + V(0, 1.9, 30)));
        stalk.Add(Surfaces.Gold, Ball(middle + V(0, -1.2, 40.6), .45));
        return stalk;
    }
}
