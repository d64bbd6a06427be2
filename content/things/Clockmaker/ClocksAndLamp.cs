/*
 * Builds a table ornament, a wall ornament and a lamp, each with at least one part that moves in a
 * loop. The public methods make the fixed shapes first and then add moving parts with pairs of a
 * time in seconds and a position. A part that turns swings around a pivot, while the crumb in the
 * hourglass is built anew for each position. The first and last pairs of a loop must give the same
 * picture, or nearly so, because the loop starts again without a pause. The cat and the moth are
 * built around their own origins and placed afterwards.
 */
using static Casolet.Content.Things.Clockmaker.Clockwork;

namespace Casolet.Content.Things.Clockmaker;

/// <summary>An hourglass, a wall of clocks and a lamp.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class ClocksAndLamp
{
    /// <summary>
    /// Used for the coat of the cat and also for its tail, which is built separately because it
    /// moves.
    /// </summary>
    const uint Ginger = 0xF3A257;

    /// <summary>An hourglass with a mouse in each half. The upper one drops crumbs of cheese for the lower one.</summary>
    public static Model3D CheeseHourglass()
    {
        // Half of the total height. The upper end plate, the glass, the posts and the upper mouse
        // are all placed from it.
        const float waist = 17;
        var (middle, cheese) = (V(7, 7, 0), Surfaces.Painted(0xFFC53A) with { Emission = .2f });
        var hourglass = Model3D.OnTables(105046, SubTab.Ornament, 14, 14).MarkAsRound();
        foreach (var z in new[] { 0, 2 * waist - 1.8 })
            hourglass.Add(Wood.Cherry, Drum(middle + V(0, 0, z), 6.5, 1.8, .7)).Add(Brass, Ring(middle + V(0, 0, z + .9), 6.4, .5));
        // The opening in the glass faces 45 degrees. The posts stand 90 degrees to either side of
        // that, so neither is in front of the mice.
        foreach (var degrees in new[] { -45, 135 })
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            hourglass.Add(Brass, Rod(middle + V(cos * 6.2, sin * 6.2, 1), middle + V(cos * 6.2, sin * 6.2, 2 * waist - 1), .55));
        }
        // The front half of the glass is missing, so that the mice are visible.
        var front = Block(V(-20, .4, -20), V(20, 20, 50), 0).Turn(Vector3.UnitZ, -45).Move(middle);
        // Removes the inside and the front in one cut. The radii of 5.8 and 4.8 leave a wall that
        // is 1 thick.
        hourglass.Add(Surfaces.China(0xA6E1EA) with { Emission = .3f }, Cut(Glass(5.8), Blend(.1, Glass(4.8), front), .3));
        var holes = Blend(.1, [.. new[] { (-22, 3.2, 1), (8, 2.6, .7), (42, 3.6, .9), (74, 2.7, 1.1), (108, 3.5, .8) }.Select(CheeseHole)]);
        // The drum is wider than the glass, so it only limits the height of the cheese to 4.4. The
        // radius of 5 is .2 more than the inside of the glass, which lets the cheese reach into
        // the wall without a gap.
        hourglass.Add(cheese, Cut(Both(Glass(5), Drum(middle, 7, 4.4, 0), .4), holes, .2)).Add(Brass, Ring(middle + V(0, 0, waist), 1.5, .7));
        // The upper mouse sits in a heap of cheese cubes.
        for (var i = 0; i < 34; i++)
        {
            // The cubes lie on a cone that widens upwards. The square root puts more of them where
            // it is wide: cube 0 is at the tip, and cube 33 is 5 higher and 3.5 from the axis.
            var up = MathF.Sqrt(i / 33f) * 5;
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            hourglass.Add(cheese, Cube(Vector3.Zero, .95).Turn(Vector3.UnitX, i * 70).Turn(Vector3.UnitZ, i * 40)
                .Move(middle + V(cos * up * .7, sin * up * .7, waist + 1.8 + up)));
        }
        // Both mice are turned by -45 degrees to look out of the opening, and both sit partly in
        // their cheese.
        hourglass.Put(Mouse(0xE3A66F, V(-3.8, 2.6, 6.4), V(3.8, 2.6, 6.4)), middle + V(.6, .6, 2.8), .9, -45)
            .Put(Mouse(0xF6E0C4, V(-2.2, 3.4, 3.6), V(2.2, 3.4, 3.6)), middle + V(0, 0, waist + 4.2), .9, -45);
        // A crumb grows below the waist, falls on the head of the lower mouse, and vanishes there.
        var crumb = middle + V(.8, .8, waist - 1.4);
        // From 0 to 1 the crumb falls by 3.4 and shrinks near the end: its half size is 1 until
        // .82 and .1 at 1. From 1 to 2 a new one grows at the waist, from about .02 to 1.02. That
        // is so close to the 1 at position 0 that the restart hardly shows. The offsets 1.02 and
        // .98 keep the size above zero.
        hourglass.Add(MovingPart.Change(position => Model3D.Part().Add(cheese, position <= 1
            ? Cube(crumb - V(0, 0, 3.4 * position), Math.Min(1, (1.02 - position) * 5))
            : Cube(crumb, position - .98)), travel: 3.4, (0, 0), (3, 0), (3.7, 1), (5, 1), (6, 2)));
        return hourglass;

        // The rounding is a share of the size, so that even the smallest crumb is still larger
        // than its own rounded edges.
        static Shape Cube(Vector3 middle, double half) => Block(middle - V(half, half, half), middle + V(half, half, half), half * .3);

        Shape CheeseHole((int Degrees, double Height, double Radius) hole)
        {
            var (sin, cos) = MathF.SinCos(hole.Degrees * MathF.PI / 180);
            return Ball(middle + V(cos * 5, sin * 5, hole.Height), hole.Radius);
        }

        // Point 12 of the 25 is the waist, where the radius is 4.2 smaller: 5.8 becomes 1.6 and
        // 4.8 becomes .6. A radius of 4.2 or less would close the glass. The last point is at
        // 32.6, hidden in the upper plate, which starts at 32.2.
        Shape Glass(double radius) => Lathe(middle + V(0, 0, 1.4), .2, [.. Enumerable.Range(0, 25).Select(i =>
            (radius - 4.2 * (1 - SmoothStep(0, .52f, MathF.Abs(i / 12f - 1))), i * (waist - 1.4) / 12))]);
    }

    /// <summary>Seven clocks that show different times. A cat holds the one with the fish.</summary>
    public static Model3D SevenOpinions()
    {
        const float x = 19;
        var clocks = Model3D.OnWall(105048, SubTab.WallOrnament, 38, 7);
        // The radius goes from 4.2 to 5 and back 8 times, which makes 8 petals. Sine comes before
        // cosine, so the outline starts at the top.
        var flower = Curve(static a => P(Math.Sin(a), Math.Cos(a)) * (4.6f + .4f * MathF.Cos(a * 8)), 96);
        var house = new Outline(P(-4.3, -4.4), P(4.3, -4.4), P(4.3, 3), P(0, 6.6), P(-4.3, 3));
        (Vector3 At, Surface Surface, Outline Outline, int Hour)[] cases =
        [
            (V(5, 0, 22.6), CoralLacquer, flower, 2), (V(14.4, 0, 25.4), TealLacquer, Rounded(4.3, 4.3, .35), 7),
            (V(23.8, 0, 25.4), CoralLacquer, Rounded(4.5, 4.5, 1), 10), (V(33, 0, 22.6), TealLacquer, flower, 4),
            (V(5, 0, 11.6), Wood.Cherry, house, 5), (V(33, 0, 11.6), Wood.Cherry, Rounded(4.4, 4.6, .5), 1),
        ];
        // The long hand goes to hour * 5, counted in twelfths of the dial like the short one. For
        // hour 7 that is 35, or two full turns and 11, so the clock shows 7:55.
        foreach (var (at, surface, outline, hour) in cases)
            clocks.Add(surface, Slab(outline, 2.4, .6).Move(at + V(0, 1.2, 0))).Put(Dial(3.2, Brass, Surfaces.Painted(Cream)), at + V(0, 1.6, 0))
                .AddHand(at + V(0, 3, 0), 1.3, hour, .35).AddHand(at + V(0, 3, 0), 2.1, hour * 5, .3);
        clocks.Add(Wood.Cherry, Block(V(x - 8, 0, 4), V(x + 8, 6, 5.8), .6)).Put(HungryCat(), V(x, 3, 5.6));

        // The cat's tail is the third pendulum. All loops are 4 s long, but the pendulums are never in step.
        var tail = BentRod(V(0, 5.4, 6.6), V(.2, 7.4, 1), V(2.6, 6.4, .8), 1.1, .9);
        // This one changes direction every second, and the tail every 2 s. Each list ends with the
        // swing it began with, so no pendulum jumps when its loop restarts.
        AddPendulum(5, Brass, [Rod(V(0, 1, 8), V(0, 1, 3.4), .4), Disc(1.7, 1, .4).Move(0, .8, 2.6)], (0, -1), (1, 1), (2, -1), (3, 1), (4, -1));
        AddPendulum(33, Brass, [Rod(V(0, 1, 8), V(0, 1, 3.4), .4), Disc(1.7, 1, .4).Move(0, .8, 2.6)], (0, 0), (.6, 1), (2, -1), (3.4, 1), (4, 0));
        AddPendulum(x + 5.4, Cloth.Felt(Ginger), [tail], (0, 1), (2, -1), (4, 1));
        return clocks;

        // The shapes are made around X = 0 and moved here together with their pivot, so one number
        // places a pendulum.
        void AddPendulum(double at, Surface surface, Shape[] shapes, params (double, double)[] swings) =>
            clocks.Add(MovingPart.Turn(
                Model3D.Part().Add(surface, [.. shapes.Select(shape => shape.Move(at, 0, 0))]), V(at, 1, 9), Vector3.UnitY, 9, swings));
    }

    /// <summary>A cat that holds a clock with a fish. The origin is below its seat.</summary>
    static Model3D HungryCat()
    {
        var cat = Model3D.Part();
        var (fur, stripe, cream, pink) = (Rgb(Ginger), Rgb(0xD9793A), Cloth.Felt(0xFFF4E0), Cloth.Felt(0xF28C93));
        var coat = Cloth.Felt(Ginger) with
        {
            Pattern = p =>
            {
                var side = MathF.Abs(p.X);
                // Above 11.6, stripes run up the forehead: one in the middle and one about 1.85 to
                // each side. Below, bands go around the flanks, about 2.2 apart, and the belly
                // stays plain.
                var isStripe = p.Z > 11.6f ? side < 2.6f && MathF.Cos(side * 3.4f) > .3f : side > 4 && MathF.Sin(p.Z * 2.8f) > .4f;
                return isStripe ? stripe : fur;
            },
        };
        cat.Add(coat, Egg(V(0, -.2, 3.8), V(4.6, 2.8, 4.4)), Egg(V(0, .4, 10), V(5.7, 3, 4.3)));
        cat.Add(cream, Blend(.4, Egg(V(-1.1, 2.9, 8.6), V(1.5, 1, 1.2)), Egg(V(1.1, 2.9, 8.6), V(1.5, 1, 1.2))));
        cat.Add(pink, Egg(V(0, 3.8, 9.4), V(.7, .4, .5)), Egg(V(.7, 3.7, 7.5), V(.8, .4, .9)));
        foreach (var side in new[] { -1, 1 })
        {
            cat.Add(coat, Rod(V(side * 3.4, .2, 12), V(side * 4.5, 0, 15), 1.9, .6))
                .Add(pink, Rod(V(side * 3.4, 1.3, 12.4), V(side * 4.3, .4, 14.4), 1.1, .3));
            // The glint is shifted by -.25 in both eyes, not mirrored, as if one light fell on
            // them.
            cat.Add(Surfaces.Ink, Egg(V(side * 2.7, 3, 10.8), V(.85, .5, 1.15))).Add(Surfaces.Paper, Ball(V(side * 2.7 - .25, 3.4, 11.3), .3));
            cat.Add(coat, Rod(V(side * 4, .8, 5.4), V(side * 3.4, 3.4, 3.6), 1.3, 1.2));
        }
        var clock = V(0, 2.4, 3.5);
        // A ring lies flat unless it is turned, so it needs 90 degrees to stand around the dial.
        cat.Add(Surfaces.Painted(Cream), Disc(3.4, 1.2, .3).Move(clock))
            .Add(Brass, Ring(Vector3.Zero, 3.4, .75).Turn(Vector3.UnitX, 90).Move(clock + V(0, 1, 0)));
        return cat.Add(Surfaces.Painted(0x3F97D3), Egg(clock + V(-.4, 1.3, 0), V(1.6, .5, 1.1)),
            Slab(new(P(0, 0), P(1.6, 1.2), P(1.6, -1.2)), .7, .2).Move(clock + V(.6, 1.4, 0)));
    }

    /// <summary>A street lamp whose glass is the dial of a clock. A moth sits on top.</summary>
    public static Model3D NightWatchLamp()
    {
        const float x = 8, y = 6;
        var middle = V(x, y, 27);
        // The light is below the dial, so that its glow doesn't make the hands pale.
        var lamp = Model3D.OnFloor(105049, SubTab.Lamp, 16, 12).AddLight(x, y, 18);
        lamp.Add(Brass, Gear(5.9, 10, 2).Move(x, y, 1)).Add(TealLacquer, Lathe(V(x, y, 1), .5, (4.2, 0), (4, 1.8), (2.6, 4), (2, 6)));
        var (teal, gold) = (Rgb(Teal), Rgb(Sun));
        // Two golden bands wind around the post, once in about 14 units of height. The factor
        // before the angle must be a whole number, or a seam would show where the angle jumps from
        // 180 to -180 degrees.
        lamp.Add(TealLacquer with { Pattern = p => MathF.Sin(MathF.Atan2(p.Y - y, p.X - x) * 2 + p.Z * .9f) > .6f ? gold : teal },
            Rod(V(x, y, 6), V(x, y, 20), 2));
        foreach (var side in new[] { -1, 1 })
            lamp.Add(Brass, BentRod(V(x + side * 1.6, y, 14), V(x + side * 6, y, 13.4), V(x + side * 5.4, y, 20.8), .8, .8))
                .Add(Brass, Ball(V(x + side * 2, y, 14), 1.2));
        lamp.Add(Brass, Ring(V(x, y, 6.8), 2.1, .7), Ring(V(x, y, 18.4), 2.2, .8));
        lamp.Add(TealLacquer, Disc(8, 5.2, 1).Move(middle - V(0, 2.6, 0)), Egg(V(x, y - .4, 34.6), V(3.6, 2.1, 1.8)));
        // These hands are added before the dial is placed, so their positions are relative to its
        // middle.
        var clock = Dial(6.9, Brass, Surfaces.Lampshade(0xFFE9A6, 1) with { Emission = .3f })
            .AddHand(V(0, 1.6, 0), 3.2, 10, .8).AddHand(V(0, 1.6, 0), 4.8, 2, .6);
        lamp.Put(clock, middle + V(0, 2, 0));
        var moth = Model3D.Part().Put(Moth(), V(x, y + .6, 38.8), .9);
        // The pivot is 3.8 below the middle of the moth, so it rocks from side to side instead of
        // spinning on the spot. It moves for 2 s and then rests until 7 s.
        return lamp.Add(MovingPart.Turn(moth, V(x, y, 35), Vector3.UnitY, 9, (0, 0), (.5, 1), (1.5, -1), (2, 0), (7, 0)));
    }

    /// <summary>A moth with spread wings. The origin is its middle.</summary>
    static Model3D Moth()
    {
        var moth = Model3D.Part();
        var (wing, fluff) = (Cloth.Velvet(0x9A78D2), Cloth.Felt(0xFFF8EA) with { Fuzz = .8f });
        foreach (var side in new[] { -1, 1 })
        {
            // The upper wing is tilted around its own middle before it is moved out. The lower one
            // isn't tilted, so it is created in place.
            moth.Add(wing, Egg(Vector3.Zero, V(3.1, .7, 2.3)).Turn(Vector3.UnitY, side * -30).Move(side * 3.6, -.2, .4),
                Egg(V(side * 2.4, -.1, -2.4), V(2.1, .7, 1.9)));
            moth.Add(Cloth.Felt(Sun), Egg(V(side * 4.5, .4, 1), V(1.1, .4, 1.1)));
            moth.Add(Surfaces.Ink, Egg(V(side * 1.15, 2.4, 1.8), V(.7, .5, .95)),
                BentRod(V(side * .7, .6, 3.6), V(side * 1, .8, 5.4), V(side * 2.6, .8, 5.6), .3, .5));
            moth.Add(Surfaces.Paper, Ball(V(side * 1.15 - .2, 2.85, 2.2), .27))
                .Add(Cloth.Felt(0xF9A9A4), Egg(V(side * 2, 1.8, .6), V(.6, .4, .4)));
        }
        return moth.Add(fluff, Egg(V(0, .5, -2), V(1.5, 1.2, 2.2)), Egg(V(0, .6, 1.5), V(2.8, 2.1, 2.5)));
    }
}
