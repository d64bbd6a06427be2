/*
 * Builds an armchair, a table and a bed as solid models. Each public method starts from a floor
 * model of fixed size, adds shapes with their surfaces, and puts in ornaments that private methods
 * build around origins of their own. Z points up, and low Y values are the back of the chair and
 * the head of the bed. Only the table has a moving part, which asks RunningMouse for a new model
 * at each position of its loop. The print is used for the blanket of the bed.
 */
using static Casolet.Content.Things.Clockmaker.Clockwork;

namespace Casolet.Content.Things.Clockmaker;

/// <summary>Large furniture made of parts of clocks.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class ClockFurniture
{
    /// <summary>A print of small clocks that show different times.</summary>
    static readonly Print clocks = SurfacePatterns.Scattered(SurfacePatterns.Plain(Teal), 6.4f, 7.4f, static (off, i) =>
    {
        if (off.Length() > 2.2f)
            return null;
        var (sin, cos) = MathF.SinCos(i * 2.4f);
        // Measures the offset along and across the long hand, so that the test for the hands needs
        // no angles. For clock 0, sin is 0 and cos is 1, so along is off.Y and across is off.X.
        // Each further clock is turned by another 2.4 radians, about 137.5 degrees.
        float along = off.X * sin + off.Y * cos, across = off.X * cos - off.Y * sin;
        // The hands are at right angles on every clock; only the turn makes the times differ. The
        // longer one ends at 1.4, well inside the rim that starts at 1.75.
        var isHand = MathF.Abs(across) < .3f && along is > -.3f and < 1.4f || MathF.Abs(along) < .3f && across is > 0 and < 1;
        return Rgb(off.Length() > 1.75f ? Sun : isHand ? Teal : Cream);
    });

    /// <summary>An armchair with a cuckoo clock on its high back.</summary>
    public static Model3D PendulumSeat()
    {
        const float wide = 22, x = wide / 2, dial = 34.6f;
        var seat = Model3D.OnFloor(105044, SubTab.Sofa, 22, 18).Sit(x, 10.8, 10.6);
        var stars = SurfacePatterns.Stars(SurfacePatterns.Plain(Teal), Sun, 5.4f, 1.2f);
        // X + Y serves as the horizontal coordinate because X is constant on the sides of the
        // back. With X alone, the stars would be drawn out into streaks there.
        seat.Add(TealLacquer with { Pattern = p => stars(p.X + p.Y, p.Z) }, Block(V(1, .6, 4), V(wide - 1, 3, 31), 1));
        var velvet = Cloth.Velvet(Coral);
        seat.Add(velvet, Block(V(2.2, 2, 9), V(wide - 2.2, 6, 29.6), 1.9), Block(V(3, 3, 6.4), V(wide - 3, 17.4, 11), 2),
            Block(V(.4, 2, 6), V(4.4, 16.6, 15.6), 1.9), Block(V(wide - 4.4, 2, 6), V(wide - .4, 16.6, 15.6), 1.9));
        seat.Add(Wood.Cherry, Block(V(.8, .6, 2.6), V(wide - .8, 16.8, 7.4), 1.2)).AddLegs(Brass, 3.6, wide - 3.6, 3, 14.2, 3.4, 1.7);

        // The clock is a little house.
        seat.Add(Wood.Cherry, Slab(new(P(-6.4, 29), P(6.4, 29), P(6.4, 38.6), P(0, 46), P(-6.4, 38.6)), 5, .6).Move(x, 3.2, 0));
        seat.Add(TealLacquer, Slab(new(P(-8.6, 36), P(-8.6, 39), P(0, 48), P(8.6, 39), P(8.6, 36), P(0, 45)), 6, .7).Move(x, 3.3, 0));
        // The hands point at 10 and 2 on the dial. They share its middle but lie 1.5 further
        // forward, or the dial would hide them.
        seat.Put(Dial(4.6, Brass, Surfaces.Painted(Cream)), V(x, 5.5, dial)).AddHand(V(x, 7, dial), 2.6, 10, .5).AddHand(V(x, 7, dial), 3.3, 2, .4);
        return seat.Put(Cuckoo(), V(x, 6.6, 40), .5);
    }

    static Model3D Cuckoo()
    {
        var bird = Model3D.Part();
        var (feathers, wing) = (Cloth.Felt(0x62AEE6), Cloth.Felt(0x3F86C6));
        var body = Blend(1, Egg(V(0, 0, 3.2), V(3.8, 3.2, 3.3)), Egg(V(0, .4, 5.4), V(2.9, 2.7, 2.5)));
        bird.Add(feathers, body).Add(Cloth.Felt(Cream), Egg(V(0, 1.4, 2.7), V(2.6, 2.1, 2.3)));
        foreach (var side in new[] { -1, 1 })
        {
            // The wing is turned while its middle is still at the origin, and moved afterwards. In
            // the other order, the turn would also swing it away from the body.
            bird.Add(wing, Egg(Vector3.Zero, V(3, 1, 1.7)).Turn(Vector3.UnitY, side * -30).Move(side * 4.8, 0, 4.6));
            bird.Add(Surfaces.Ink, Egg(V(side * 1.3, 2.6, 6.2), V(.55, .4, .75)));
            bird.Add(Cloth.Felt(0xF9A9A4), Egg(V(side * 2.1, 2.5, 5), V(.6, .4, .4)));
            bird.Add(Surfaces.Painted(0xF29A3E), Egg(V(side * 1.1, 1.8, .2), V(.7, 1, .6)));
        }
        // The upper half of the beak rises towards its tip and the lower half sinks, so the beak
        // is open.
        bird.Add(Surfaces.Painted(0xF29A3E), Rod(V(0, 2.6, 5.3), V(0, 4.4, 5.7), .8, .25), Rod(V(0, 2.6, 4.5), V(0, 4, 3.9), .6, .25));
        return bird.Add(wing,
            Rod(V(0, 0, 7.6), V(.9, -.2, 8.8), .6, .3), Rod(V(0, 0, 7.6), V(-.5, -.2, 9), .6, .3),
            Rod(V(0, -2.4, 2.4), V(0, -4.4, 2), 1.2, .9));
    }

    /// <summary>A table of two gears. A mouse turns the small one, and the large one is the top of the table.</summary>
    public static Model3D TwoGearTable()
    {
        var (large, small) = (V(10, 10, 0), V(10, 21.6, 0));
        // The height of 12.6 is the top of the wooden drum below: 11.4 + 1.2. Change them
        // together, or things will float above the table or sink into it.
        var table = Model3D.OnFloor(105045, SubTab.Table, 20, 28).AddTopSurface(12.6, 4, 4, 16, 16);
        table.Add(TealLacquer, Lathe(large, .5, (4.8, 0), (4.8, 1.6), (2.6, 3.4), (2.4, 7), (4.8, 10.4)));
        table.Add(Brass, Ring(large + V(0, 0, 3.4), 2.7, .6), Gear(9.9, 12, 2.6).Turn(Vector3.UnitZ, 15).Move(large + V(0, 0, 11)));
        // The sine changes sign every 30 degrees, which gives 12 wedges of lighter and darker
        // wood, as many as the gear has teeth. The 10s repeat the middle of the large gear.
        table.Add(Wood.Cherry with { Pattern = p => Wood.Cherry.At(p) * (MathF.Sin(MathF.Atan2(p.Y - 10, p.X - 10) * 6) > 0 ? 1.18f : .92f) },
            Drum(large + V(0, 0, 11.4), 7.2, 1.2, .3));
        table.Add(TealLacquer, Drum(small, 4.6, 2, .6));
        // One loop takes 1.5 s and jumps from position 1 back to 0. That is invisible only because
        // RunningMouse gives the same picture at both ends.
        return table.Add(MovingPart.Change(position => Model3D.Part().Put(RunningMouse(position), small + V(0, 0, 1.4)),
            travel: 3.6, (0, 0), (1.5, 1)) with
        { CastsShadow = false });
    }

    /// <summary>A mouse that runs on a gear with 8 teeth.</summary>
    /// <param name="position">From 0 to 1. At 1, the gear has turned by 45 degrees, and looks the same as at 0.</param>
    static Model3D RunningMouse(double position)
    {
        var (coral, cream, turn) = (Rgb(Coral), Rgb(Cream), (float)position * MathF.Tau);
        var part = Model3D.Part().Add(Brass, Gear(6.3, 8, 2).Turn(Vector3.UnitZ, position * 45).Move(0, 0, 1));
        // The stripes must keep up with the gear. Subtracting a whole turn from 8 times the angle
        // shifts them by 360 / 8 = 45 degrees, and at position .5 both have moved by 22.5.
        part.Add(CoralLacquer with { Pattern = p => MathF.Sin(MathF.Atan2(p.Y, p.X) * 8 - turn) > 0 ? coral : cream },
            Drum(V(0, 0, 1), 4.2, 1.2, .3));
        var mouse = Mouse(0xE3A066, V(-3.4, 2.4, 4.6), V(3.4, 1.6, 2.4));
        mouse.Add(Cloth.Felt(Coral), Both(Egg(V(0, .4, 6), V(3.25, 2.85, 2.85)), Block(V(-4, -4, 7.2), V(4, 4, 8.3), .2), .2));
        // The mouse bobs up once per loop: its height is 2 at both ends and 2.5 at position .5.
        return part.Put(mouse, V(0, 0, 2 + .5 * Math.Sin(position * Math.PI)), 1.08);
    }

    /// <summary>A bed on four springs with a key at its foot. Its head is a sleeping alarm clock.</summary>
    public static Model3D WindUpBed()
    {
        const float wide = 32, x = wide / 2, foot = 40.4f;
        var bed = Model3D.OnFloor(105047, SubTab.Bed, 32, 44).Sit(x, 23, 13);
        // The springs start at .8, the thickness of their wire, so the lowest coil just touches
        // the floor. Their tops reach into the frame, which starts at 7.
        foreach (var px in new[] { 4.8, wide - 4.8 })
            foreach (var py in new[] { 8, foot - 4.4 })
                bed.Add(CoralLacquer, Spring(V(px, py, .8), 3.4, 7, 3, .8));
        bed.Add(TealLacquer, Block(V(1, 3, 7), V(wide - 1, foot, 10), 1.2)).Add(Brass, Block(V(.7, 3, 8.6), V(wide - .7, foot + .3, 9.6), .4));
        bed.Add(Cloth.Felt(Cream), Block(V(1.6, 4, 9), V(wide - 1.6, foot, 12.6), 1.7));
        foreach (var px in new[] { 9.6, wide - 9.6 })
            bed.Add(Cloth.Felt(px < 12 ? Sun : 0xFBB3A2u), Cushion(V(px, 11.6, 13.6), 5.8, 4.1, 2.2));
        // These corners are used for both the print and the block, which keeps the clocks aligned
        // with the blanket.
        var (low, high) = (V(.4, 18, 7.8), V(wide - .4, foot + .6, 13.4));
        bed.Add(Cloth.Spread(clocks, low, high), Emboss(Block(low, high, 2), .3, static p => .2f * MathF.Sin(p.X * .7f) * MathF.Sin(p.Y * .6f)));
        bed.Add(Cloth.Felt(Cream), Block(V(.2, 16.6, 7.9), V(wide - .2, 20.2, 13.9), 1.9));
        // The height of 22.4 fits the legs of the alarm clock. They end 21 below its origin with a
        // radius of 1.3, which leaves .1 above the floor.
        return bed.Put(AlarmClock(), V(x, 1, 22.4)).Put(WindingKey(), V(x, foot, 11));
    }

    /// <summary>Creates a coil spring. Its ends are flat rings.</summary>
    static Shape Spring(Vector3 foot, double radius, double height, int turns, double thick)
    {
        var (r, high, wire) = ((float)radius, (float)height, (float)thick);
        return new(p =>
        {
            p -= foot;
            float turn = MathF.Atan2(p.Y, p.X) / MathF.Tau, pitch = high / turns;
            // Finds the coil nearest in height at this angle. With a pitch of 7 / 3, a turn of .25
            // and a height of 4, the rounding gives 1, and the wire is at 1.25 * 7 / 3, about 2.9.
            // The clamp flattens whatever would go past either end.
            var z = Math.Clamp((MathF.Round(p.Z / pitch - turn) + turn) * pitch, 0, high);
            // The distance is measured only within the upright plane through the axis and the
            // point. For a sloping wire that can be slightly too long, so the factor shortens it.
            return (new Vector2(new Vector2(p.X, p.Y).Length() - r, p.Z - z).Length() - wire) * .85f;
        }, foot - V(radius + thick, radius + thick, thick), foot + V(radius + thick, radius + thick, height + thick));
    }

    /// <summary>A sleeping alarm clock. The origin is the middle of its back.</summary>
    static Model3D AlarmClock()
    {
        var clock = Model3D.Part();
        clock.Add(CoralLacquer, Disc(12.4, 5, 1.4));
        clock.Add(TealLacquer, Disc(9.4, 1, .4).Move(0, -.4, 0)).Add(Brass, Slab(Star(6), 1.4, .4).Move(0, -.4, 0));
        foreach (var side in new[] { -1, 1 })
        {
            clock.Add(Brass, Rod(V(side * 7, 2.6, -8), V(side * 10.8, 2.6, -21), 1.6, 1.3), Rod(V(side * 7, 2.6, 9), V(side * 9, 2.6, 12), 1));
            clock.Add(Brass,
                Both(Ball(Vector3.Zero, 5), Block(V(-6, -6, 0), V(6, 6, 6), 0), .6).Turn(Vector3.UnitY, side * 38).Move(side * 8.2, 2.6, 10.8));
        }
        clock.Add(TealLacquer, Rod(V(0, 2.6, 11), V(0, 2.6, 15.4), .7), Rod(V(-1.6, 2.6, 16), V(1.6, 2.6, 16), 1.5));
        clock.Put(Dial(10.6, Brass, Surfaces.Painted(Cream)), V(0, 4.4, 0));
        // The ends of each rod are higher than its middle, which makes a closed eyelid.
        foreach (var side in new[] { -1, 1 })
            clock.Add(Surfaces.Ink, BentRod(V(side * 4 - 1.7, 5.8, 4.4), V(side * 4, 6, 1.6), V(side * 4 + 1.7, 5.8, 4.4), .45, .45))
                .Add(Cloth.Felt(0xF9A9A4), Egg(V(side * 5.2, 5.7, .4), V(1.5, .4, 1)));
        // The hands form a smile.
        return clock.AddHand(V(0, 6, -1.2), 2.8, 2, .5).AddHand(V(0, 6, -1.2), 2.8, 10, .5);
    }

    /// <summary>A large key. The origin is the end of its shaft.</summary>
    static Model3D WindingKey()
    {
        var (lobes, holes) = (new Shape[2], new Shape[2]);
        foreach (var i in new[] { 0, 1 })
        {
            // A lobe and its hole go through the same turns and moves, so the hole stays in the
            // middle of the lobe.
            Shape Tilted(Shape shape) => shape.Turn(Vector3.UnitY, i == 0 ? 16 : -16).Move(i == 0 ? -5.2 : 5.2, 2, 1.4).Turn(Vector3.UnitY, -25);
            (lobes[i], holes[i]) = (Tilted(Slab(Rounded(5, 4.6, 1), 2.2, .9)), Tilted(Slab(Rounded(1.9, 1.7, 1), 5, .1)));
        }
        // The holes are cut after the lobes and the shaft are joined, so the soft joint can't fill
        // them again. They are 5 thick and the lobes 2.2, so they go right through.
        return Model3D.Part().Add(Brass, Cut(Blend(1.6, [.. lobes, Rod(V(0, -1, 0), V(0, 2, 0), 2.2)]), Blend(.1, holes), .4));
    }
}
