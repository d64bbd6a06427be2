/*
 * Builds four large show pieces: a telescope with a stool, a rocking unicorn, a fountain of
 * teacups and a cuckoo clock. Each method makes its own floor model, adds surfaces with shapes and
 * returns it, without shared state. Local functions place or build repeated parts, such as the
 * pieces along the slanting tube or the cups. Patterns are functions of a point in the model's
 * coordinates, so a part that moves needs its pattern's center moved with it. The tea streams and
 * the pendulum are moving parts.
 */
namespace Casolet.Content.Things.Prizes;

/// <summary>Extraordinary furniture, which players win in contests.</summary>
[ObtainedBy(WayToObtain.Contest)]
public static class NoveltyFurniture
{
    public static Model3D PrizeTelescope()
    {
        var scope = Model3D.OnFloor(104503, SubTab.Toy, 30, 24).Sit(7.4, 12, 10.6);
        scope.Add(Surfaces.Painted(0x6C7FC8), Drum(V(17.6, 12, 0), 9.4, 2.2, .8)).Add(Surfaces.Gold, Ring(V(17.6, 12, 2.2), 8.4, .5));
        // The lamps sit at radius 8.9 on a base of radius 9.4, so that each ball of .8 stands out
        // of the rim by .3.
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8 + .2f);
            scope.Add(Surfaces.Lit(0xFFE49A, .4f), Ball(V(17.6 + cos * 8.9, 12 + sin * 8.9, 1.2), .8));
        }
        // On each side two legs lean together at x 17.6, z 17. This is also the point about which
        // the tube slants, so the telescope appears to hang between the gold knobs.
        foreach (var side in new[] { -1, 1 })
            scope
                .Add(Wood.Walnut, Blend(.8,
                    Rod(V(17.6 - 4, 12 + side * 5, 2), V(17.6, 12 + side * 4.4, 17), 1.5, 1.3),
                    Rod(V(17.6 + 4, 12 + side * 5, 2), V(17.6, 12 + side * 4.4, 17), 1.5, 1.3)))
                .Add(Surfaces.Gold, Ball(V(17.6, 12 + side * 5.6, 17), 1.5));
        // Places a shape on the slanting tube of the telescope.
        Shape Along(Shape shape) => shape.Turn(Vector3.UnitY, 52).Move(17.6, 12, 17);
        // Space is split into cubes of 1.5. A cube whose hash is above .9 holds a star, a ball of
        // radius .5 around its center. The remainder agrees with Floor just for coordinates from
        // zero up, which holds along the whole tube.
        var night = Surfaces.Painted(0x6C7FC8) with
        {
            Gloss = 1,
            Pattern = p => Rgb(
                HashNoise((int)MathF.Floor(p.X / 1.5f), (int)MathF.Floor(p.Y / 1.5f), (int)MathF.Floor(p.Z / 1.5f)) > .9f
                && (V(p.X % 1.5f, p.Y % 1.5f, p.Z % 1.5f) - V(.75, .75, .75)).Length() < .5f ? 0xFFE9A6u : 0x6C7FC8u),
        };
        // Positions along the tube count from its pivot. The wide end at 14 lands near x 28.6, z
        // 25.6, and the eyepiece at -12 near x 8.1, z 9.6, next to the stool.
        scope.Add(night, Along(Lathe(Vector3.Zero, .5, (2.2, -9), (3, -3), (3.3, -2.8), (4.4, 10), (4.4, 14))));
        scope.Add(Surfaces.Gold,
            Along(Lathe(Vector3.Zero, .4, (1.3, -12), (1.9, -9), (2.4, -8.6), (2.4, -7.4))),
            Along(Ring(V(0, 0, -2.8), 3.2, .7)),
            Along(Ring(V(0, 0, 13.6), 4.3, .9)),
            Along(Ring(V(0, 0, 6), 4, .6)));
        scope.Add(Surfaces.Lit(0xBDE6F6, .35f) with { Gloss = 2, Roughness = .05f }, Along(Egg(V(0, 0, 14), V(3.8, 3.8, 1))));
        scope.Add(Surfaces.Gold, Rod(V(4.4, 12, .6), V(4.4, 12, 8.6), .9), Drum(V(4.4, 12, 0), 3.2, 1, .4));
        scope.Add(Cloth.Velvet(0xEE8A98), Cushion(V(4.6, 12, 9.2), 4.2, 4.2, 1.6));
        return scope;
    }

    public static Model3D RockingUnicorn()
    {
        var horse = Model3D.OnFloor(104504, SubTab.Toy, 32, 14).Sit(14, 7, 18.4);
        var coat = Cloth.Felt(0xFFF6EC);
        foreach (var y in new[] { 2f, 12 })
            horse.Add(Surfaces.Painted(0xC4B0EC), BentRod(V(1.6, y, 5), V(16, y, -3.2), V(30.4, y, 5), 1.1, 1.1));
        foreach (var x in new[] { 9f, 22 })
            horse.Add(Surfaces.Painted(0xC4B0EC), Rod(V(x, 2, 1.9), V(x, 12, 1.9), .8));
        // The trunk, neck, head and muzzle overlap and are blended as one shape. Added one by one,
        // they would show hard creases where they meet.
        horse.Add(coat, Blend(1.8,
            Egg(V(14.6, 7, 14.6), V(8, 4.4, 4.4)),
            BentRod(V(20, 7, 16), V(24, 7, 18), V(23.6, 7, 25), 3.2, 2.3),
            Egg(V(25.6, 7, 25.4), V(3.6, 2.4, 2.5)),
            Egg(V(28, 7, 24.4), V(2, 1.8, 1.7))));
        foreach (var side in new[] { -1, 1 })
        {
            horse.Add(coat,
                Rod(V(20, 7 + side * 2.4, 12), V(23, 7 + side * 4, 4), 1.7, 1.3),
                Rod(V(9, 7 + side * 2.4, 12), V(7, 7 + side * 4, 4), 1.8, 1.3));
            horse.Add(Surfaces.Painted(0xF6C455), Drum(V(23.2, 7 + side * 4.1, 2.4), 1.6, 1.7, .4), Drum(V(6.8, 7 + side * 4.1, 2.4), 1.6, 1.7, .4));
            horse.Add(Surfaces.Ink, Ball(V(26.4, 7 + side * 2.15, 26.2), .55))
                .Add(Cloth.Felt(0xF9A9B8), Egg(V(27.2, 7 + side * 1.9, 24.6), V(.8, .4, .5)));
            horse.Add(coat, Egg(V(23, 7 + side * 1.7, 28.4), V(.8, .6, 1.5)));
        }
        // Stripes wind around the horn because height and angle are added. Once around adds 2,
        // exactly one period, so no seam shows where the angle jumps. The 40 keeps the sum well
        // above zero for the remainder.
        var horn = Surfaces.Gold with
        {
            Pattern = p => Rgb((p.Z * 1.3f + MathF.Atan2(p.Y - 7, p.X - 26) / MathF.Tau * 2 + 40) % 2 < 1 ? 0xF6CB62u : 0xFFF0BCu),
        };
        horse.Add(horn, Rod(V(25.4, 7, 27.4), V(28, 7, 34), 1, .25));
        uint[] mane = [0xF59AB4, 0xF9C86A, 0x93D2C0, 0x8FB8E8, 0xC4B0EC];
        // The tufts run from the top of the head, x 23.6, z 28.4, down the neck to about x 19.1, z
        // 18.8. With nine tufts and five colors, the sixth starts the colors again.
        for (var i = 0; i < 9; i++)
        {
            var along = i / 8f;
            var at = V(23.6 - along * 4.4 - MathF.Sin(along * 3) * .8, 7, 28.4 - along * 9.6);
            horse.Add(Cloth.Velvet(mane[i % 5]), Egg(at, V(1.8, 2.1, 1.5)));
        }
        // Subtracting 2 centers the five strands on y 7. They fan out towards their ends, where
        // the outer ones are 2.4 to either side. Each strand takes one mane color, so the count
        // must not exceed that array.
        for (var i = 0; i < 5; i++)
            horse.Add(Cloth.Velvet(mane[i]),
                BentRod(V(7.4, 7 + (i - 2) * .5, 16), V(1.4 - i * .3, 7 + (i - 2) * .9, 19), V(2.4 + i * .5, 7 + (i - 2) * 1.2, 8.6), .9, .7));
        // The saddle is the trunk's own egg, .5 larger in each direction, kept just inside a
        // block. It therefore fits the back closely; if the trunk changes, change this egg too.
        horse.Add(Cloth.Velvet(0xE77C92),
            Both(Egg(V(14.6, 7, 14.6), V(8.5, 4.9, 4.9)), Block(V(10.4, 0, 13), V(18, 14, 24), .5), .4),
            Egg(V(11, 7, 19.4), V(1.3, 3, 1.3)));
        horse.Add(Surfaces.Gold,
            BentRod(V(20, 3.2, 18), V(24, 2.6, 21), V(28, 4.9, 23.6), .3, .3),
            BentRod(V(20, 10.8, 18), V(24, 11.4, 21), V(28, 9.1, 23.6), .3, .3));
        return horse;
    }

    /// <summary>A fountain of teacups. A teapot above them seems to float on the stream of tea.</summary>
    public static Model3D TeaFountain()
    {
        var fountain = Model3D.OnFloor(104505, SubTab.Ornament, 28, 28).AddEffect("Steam", 18.6, 14, 32.6);
        var tea = new Surface(Rgb(0xE9A04E)) { Gloss = 1.6f, Roughness = .08f, Emission = .12f };
        // Adds one cup to the fountain, with its foot at the given point. The measures are
        // multiples of size, so cups of any size keep their shape. The tea's top and the start of
        // the cream rim are both at .78 of the size: with size 10.4 and foot z 1.6, that is z 9.7,
        // below the edge at about 11.5.
        void Cup(Vector3 foot, double size, uint glaze, bool handle)
        {
            var china = Surfaces.China(glaze) with { Pattern = p => Rgb(p.Z > foot.Z + size * .78 ? 0xFFF6E6u : glaze) };
            // The inner shape starts at .3 of the size, leaving a thick bottom, and ends at 1.2,
            // above the edge at .95, so that the cup is open.
            fountain.Add(china, Cut(
                Lathe(foot, .5, (size * .5, 0), (size * .56, size * .12), (size * .92, size * .5), (size, size * .95)),
                Lathe(foot + V(0, 0, size * .3), .3, (size * .6, 0), (size * .9, size * .9)), .4));
            fountain.Add(tea, Drum(foot + V(0, 0, size * .62), size * .86, size * .16, .2));
            if (handle)
                fountain.Add(china, BentRod(
                    foot + V(-size * .8, 0, size * .8), foot + V(-size * 1.9, 0, size * .8), foot + V(-size * .7, 0, size * .22),
                    size * .11, size * .1));
        }
        fountain.Add(Surfaces.China(0xFFF6E6), Lathe(V(14, 14, 0), .5, (9, 0), (13.4, 1.6), (13.4, 2.6), (8, 1.8)))
            .Add(Surfaces.Gold, Ring(V(14, 14, 2.3), 13.2, .5));
        Cup(V(14, 14, 1.6), 10.4, 0xF59AB4, true);
        // This stem rises through the lower cup's tea and ends inside the foot of the upper cup,
        // which it seems to carry.
        fountain.Add(Surfaces.China(0xFFF6E6), Lathe(V(14, 14, 6), .4, (2.4, 0), (1.8, 5), (3, 7)));
        Cup(V(14, 14, 12.4), 6.6, 0x93D2C0, false);
        // The teapot that seems to float on the stream of tea
        var pot = Surfaces.China(0xFFF3DF) with
        {
            Pattern = p => Rgb(
                new Vector2((MathF.Atan2(p.Y - 14, p.X - 10) * 2 + 20) % 1.6f - .8f, (p.Z - 27.6f) * .3f).Length() < .3f ? 0xF59AB4u : 0xFFF3DFu),
        };
        // The pot's parts and the start of its stream are placed from here. The dots in its
        // pattern and the steam effect use fixed coordinates, so moving the pot means changing
        // those as well.
        var high = V(10, 14, 24);
        fountain.Add(pot, Egg(high + V(0, 0, 4), V(5.4, 5.4, 4.4)), Lathe(high + V(0, 0, 7.6), .3, (3, 0), (2.2, 1.2)));
        fountain.Add(Surfaces.Gold, Ball(high + V(0, 0, 9.8), 1))
            .Add(pot,
                BentRod(high + V(4, 0, 3), high + V(8, 0, 3), high + V(8.4, 0, 7.4), 1.4, .8),
                BentRod(high + V(-4, 0, 6.6), high + V(-11, 0, 6.6), high + V(-4.4, 0, 1.6), .8, .7));
        // Bright waves run down the streams.
        Shape[] streams =
        [
            BentRod(high + V(8.4, 0, 7.4), high + V(10.2, 0, 6), V(15.6, 14, 16.6), .7, 1.1),
            .. Enumerable.Range(0, 5).Select(static i => MathF.SinCos(i * MathF.Tau / 5 + .7f)).Select(static side => BentRod(
                V(14 + side.Cos * 6, 14 + side.Sin * 6, 18.4), V(14 + side.Cos * 9, 14 + side.Sin * 9, 17.6),
                V(14 + side.Cos * 7.8, 14 + side.Sin * 7.8, 8.4), .8, .6)),
        ];
        // The shapes are made once, and just the pattern depends on time. A wave is 6 high and
        // moves down by that much as time goes from 0 to 1. The end then looks like the start, and
        // the loop has no jump. The streams end below the tea's surface, which hides their tips.
        fountain.Add(MovingPart.Change(time => Model3D.Part().Add(tea with
        {
            Pattern = p => Vector3.Lerp(Rgb(0xE9A04E), Rgb(0xF2B468),
                SmoothStep(-1, 1, MathF.Sin((p.Z / 6 + (float)time) * MathF.Tau + p.X * .5f + p.Y * .3f))),
        }, streams), travel: 2, (0, 0), (.9, 1)));
        fountain.Add(new Surface(Rgb(0xFFFBF2)) { Emission = .15f },
            Block(V(-1.4, -1.4, 0), V(1.4, 1.4, 2.6), .4).Turn(Vector3.UnitZ, 20).Move(22.6, 21, 2.4),
            Block(V(-1.3, -1.3, 0), V(1.3, 1.3, 2.4), .4).Turn(Vector3.UnitZ, -30).Move(19.6, 23.4, 2.2));
        return fountain;
    }

    /// <summary>A tall cuckoo clock.</summary>
    public static Model3D CuckooTower()
    {
        var clock = Model3D.OnFloor(104525, SubTab.Ornament, 18, 14);
        clock.Add(Wood.Cherry,
            Block(V(1, .6, 0), V(17, 11, 4), .8),
            Block(V(3, 1.2, 3), V(15, 10, 26), .9),
            Block(V(1.4, .6, 24), V(16.6, 11, 38), 1));
        clock.Add(new Surface(Rgb(0x7A4A40)), Block(V(5, 9, 6), V(13, 10.3, 23), .6));
        clock.Add(Surfaces.Gold, Rod(V(6.4, 10.6, 23), V(6.4, 10.6, 18), .2), Egg(V(6.4, 10.8, 16.6), V(.8, .8, 1.7)));
        // The pendulum is a part of its own, so that it can swing about the top of its rod. It is
        // drawn about 7 degrees to one side, and the turn of 13 degrees carries it about 6 degrees
        // to the other.
        var pendulum = Model3D.Part().Add(Surfaces.Gold,
            Rod(V(9, 10.6, 23), V(10.4, 10.6, 11), .35), Drum(Vector3.Zero, 2.3, .9, .4).Turn(Vector3.UnitX, -90).Move(10.6, 10.2, 10.4));
        clock.Add(MovingPart.Turn(pendulum, V(9, 10.6, 23), Vector3.UnitY, 13, (0, 0), (1.3, 1), (2.6, 0)));
        Shape Facing(Shape shape, double y, double z) => shape.Turn(Vector3.UnitX, -90).Move(9, y, z);
        clock.Add(Surfaces.Painted(0x86C7B5), Facing(Drum(Vector3.Zero, 5.6, 1, .4), 10.6, 30.8))
            .Add(Surfaces.Paper, Facing(Drum(Vector3.Zero, 4.6, .8, .2), 11.1, 30.8));
        // The dots start at three o'clock, so the indexes 0, 3, 6 and 9 are the quarters, which
        // get the larger dots.
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            clock.Add(Surfaces.Painted(0xEE7F72), Ball(V(9 + cos * 3.7, 11.9, 30.8 + sin * 3.7), i % 3 == 0 ? .45 : .28));
        }
        // The hands lie at y 12.2, in front of the paper face, which ends at y 11.9.
        clock.Add(Surfaces.Ink,
            Rod(V(9, 12.2, 30.8), V(7.2, 12.2, 32.6), .36),
            Rod(V(9, 12.2, 30.8), V(11.8, 12.2, 32), .3),
            Ball(V(9, 12.2, 30.8), .55));
        // The cuckoo's house has a gable. The cuckoo is far outside its door, on a bent rod.
        var gable = new Outline(P(-6.6, 0), P(6.6, 0), P(6.6, 4.4), P(0, 10.6), P(-6.6, 4.4));
        clock.Add(Wood.Honey, Slab(gable, 9, .6).Move(9, 5.8, 37.4));
        // Both halves of the roof start at the ridge. The angles 43 and 137 add up to 180, so one
        // slopes down to the right and the other is its mirror image.
        foreach (var side in new[] { -1, 1 })
            clock.Add(Surfaces.Painted(0x86C7B5),
                Block(V(-.7, -5.6, -.8), V(10.4, 5.6, .8), .6).Turn(Vector3.UnitY, side < 0 ? 137 : 43).Move(9, 5.8, 48.8));
        clock.Add(Surfaces.Ink, Facing(Drum(Vector3.Zero, 2.5, .6, .2), 10.1, 42));
        // Each shutter has its hinge edge at the origin. It is turned before it is moved, so it
        // swings outwards about that edge, at the side of the dark opening.
        foreach (var side in new[] { -1, 1 })
            clock.Add(Surfaces.Painted(0xEE7F72),
                Block(V(-.3, 0, -2.5), V(.3, 2.6, 2.5), .28).Turn(Vector3.UnitZ, side * -34).Move(9 + side * 2.9, 10.2, 42));
        clock.Add(Surfaces.Gold, BentRod(V(9, 8, 41), V(9, 12, 42.4), V(9, 15, 40.6), .4, .4));
        var bird = Model3D.Part();
        bird.AddBird(Vector3.Zero, 0x7FB4E4);
        // The bird is built at the origin in its own part, because Put can then enlarge it and set
        // it on the end of the rod in one step.
        clock.Put(bird, V(9, 15.4, 40), 1.15);
        return clock;
    }
}
