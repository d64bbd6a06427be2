/*
 * Builds furniture for stargazers: a telescope, a star rug, a rocket bookcase, a planet lamp, a
 * moon bed and a globe with cocoa. Each public method creates one model, adds surfaces with their
 * shapes, and returns it; brass and enamel are shared to keep the set alike. Local functions hold
 * the placement or pattern that several parts of a piece have in common. Bears and shelf contents
 * are first gathered in a part of their own where they need to be scaled, turned or moved as a
 * whole.
 */
namespace Casolet.Content.Things.Observatory;

[ObtainedBy(WayToObtain.Pack)]
public static class ObservatoryFurniture
{
    const uint Night = 0x41539E, Moon = 0xFFEBB4, Dusk = 0x8E8AD6;

    static readonly Surface brass = Surfaces.Gold with { Color = Rgb(0xE2A950) };
    static readonly Surface enamel = Surfaces.Painted(Night) with { Gloss = 1 };

    /// <summary>A large telescope. A teddy bear on a pile of books looks through it.</summary>
    public static Model3D GrandTelescope()
    {
        var scope = Model3D.OnFloor(104840, SubTab.Toy, 30, 22);
        scope.Add(enamel, Drum(V(18, 11, 0), 10.8, 2.6, .7)).Add(brass, Ring(V(18, 11, 2.4), 10.4, .6), Ring(V(18, 11, .6), 10.7, .5));
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            scope.Add(Surfaces.Painted(Moon), Ball(V(18 + cos * 8.8, 11 + sin * 8.8, 2.6), .5));
        }
        // The telescope's mount: a fork with a handwheel
        scope.Add(Wood.Walnut, Lathe(V(18, 11, 2.4), .4, (4.6, 0), (3.2, 2.4), (2.6, 9)));
        // The arms stand 4.6 to either side of Y 11, and their discs mark the pivot at height 20,
        // the point around which Tube tilts the telescope.
        foreach (var y in new[] { 6.4, 15.6 })
            scope.Add(brass,
                BentRod(V(18, 11, 10), V(18, y, 9.4), V(18, y, 20), 1.2, 1.1),
                Drum(Vector3.Zero, 2.2, 1.4, .4).Turn(Vector3.UnitX, -90).Move(18, y - .7, 20));
        scope.Add(brass,
            Ring(Vector3.Zero, 2.9, .45).Turn(Vector3.UnitX, 90).Move(18, 17.4, 20),
            Rod(V(15.2, 17.4, 20), V(20.8, 17.4, 20), .35),
            Rod(V(18, 17.4, 17.2), V(18, 17.4, 22.8), .35));
        // Heights in a profile are measured along the tube from the pivot, and negative ones lead
        // to the eyepiece. After the tilt by 52 degrees, 12 ends up near X 27.5 and height 27.4,
        // while -14.8 ends up near X 6.3 and height 10.9.
        Shape Tube(params (double Radius, double Height)[] profile) => Lathe(Vector3.Zero, .35, profile).Turn(Vector3.UnitY, 52).Move(18, 11, 20);
        scope.Add(enamel, Tube((3.2, -9), (3.9, 12)));
        scope.Add(brass,
            Tube((3.9, -3), (4, -1.4)), Tube((4.2, 4.4), (4.3, 5.8)), Tube((4.7, 11), (4.9, 14.6)),
            Tube((3.7, -10), (3.7, -8)), Tube((1.9, -13), (2.2, -9.6)), Tube((1.5, -14.8), (1.2, -12.6)));
        // The brass ring before it is solid, so the glass has to end beyond it, at 14.95 instead
        // of 14.6, to be seen.
        scope.Add(new Surface(Rgb(0xC4EAFB)) { Gloss = 2.6f, Roughness = .08f, Emission = .35f }, Tube((4, 13.8), (4, 14.95)));
        // The order of the steps matters: each star is moved out to the tube's skin, turned around
        // the tube, slid along it, and only then tilted and moved just as Tube does it.
        foreach (var (along, round) in new[] { (1.6, 60), (8.4, 140), (9, 30), (-5.4, 100) })
            scope.Add(Surfaces.Painted(Moon),
                Slab(Star(1.15), .7, .25)
                    .Move(0, 3.75, 0).Turn(Vector3.UnitZ, round - 90).Move(0, 0, along).Turn(Vector3.UnitY, 52).Move(18, 11, 20));
        scope.AddBookPile(V(3.6, 11, 0), 4);
        // The bear gets a part of its own because Put scales and turns all of a part. Its height
        // of 5.2 places it on the pile of books.
        var bear = Model3D.Part();
        bear.AddTeddyBear(Vector3.Zero);
        return scope.Put(bear, V(3.4, 11, 5.2), scale: 1.05, turn: -90);
    }

    public static Model3D StarChartRug()
    {
        const float r = 25;
        var rug = Model3D.Rug(104841, 50, 50);
        // The points of each constellation. There is a star at every point, and lines connect them.
        Vector2[][] signs =
        [
            [P(-15, 2), P(-11.6, 4.6), P(-8.4, 4.2), P(-5, 4), P(-3.6, .4), P(1, 1), P(.6, 5.2), P(-5, 4)],
            [P(3, -14), P(6, -10.4), P(9.4, -12.4), P(12, -8.6), P(15.4, -9.4)],
            [P(-12, -8), P(-8, -11), P(-4, -8.4), P(-7.6, -5), P(-12, -8)],
            [P(6, 12), P(9, 8.4), P(13.4, 9.4), P(11.4, 4.4), P(15.6, 2)],
            [P(-8, 13.6), P(-4.4, 10.6), P(-1, 13.6), P(2, 15.4)],
        ];
        var (ground, ring, gold, star, line) = (Rgb(0x3E4F9B), Rgb(0x2F3C7C), Rgb(0xE8B75C), Rgb(0xFFEFC0), Rgb(0x8C9BDC));
        // Gives a negative result inside a star with four points. With size 1.9 the star reaches
        // 1.9 straight up, down and sideways, but only about .8 on the diagonals.
        static float Tips(Vector2 off, float size)
        {
            var edge = .42f + .58f * MathF.Pow(MathF.Abs(MathF.Cos(MathF.Atan2(off.X, off.Y) * 2)), 5);
            return off.Length() - size * edge;
        }
        Vector3 Sky(Vector3 at)
        {
            // From here on positions count from the middle of the rug, as the points of the
            // constellations do. The variable turn runs from -6 to 6 around it.
            var p = new Vector2(at.X - r, at.Y - r);
            float away = p.Length(), turn = MathF.Atan2(p.Y, p.X) / MathF.Tau * 12;
            // Gold covers the outer edge and a thin band around 18.4, which separates the sky from
            // the ring with the moons.
            if (away > 23.4 || MathF.Abs(away - 18.4f) < .32f)
                return gold;
            if (away > 18.4)
            {
                // The outer ring of the rug shows the phases of the moon.
                var hour = MathF.Round(turn);
                var (sin, cos) = MathF.SinCos(hour / 12 * MathF.Tau);
                var off = p - new Vector2(cos, sin) * 20.9f;
                // A dark disc of the same size slides over the moon by about .52 per step. At hour
                // 1 it leaves a thin crescent, and at 6 it has moved 3.11, more than the moon's
                // width of 3.1, so the moon is full. Hour 0 gets no dark disc. Hours -6 and 6 are
                // the same place and both give a full moon.
                if (off.Length() < 1.55f)
                    return (off - new Vector2(-sin, cos) * (hour - .01f) * .52f).Length() < 1.55f && hour != 0 ? Rgb(0x5B6AB4) : star;
                return ring;
            }
            // Lines join neighbouring points of a list, so a loop is closed by naming an earlier
            // point again, as the first and third lists do.
            foreach (var sign in signs)
                for (var i = 0; i < sign.Length; i++)
                {
                    // A point's star is tested before the line that leads to it, so stars lie on
                    // top of their lines. Every third star is larger.
                    if (Tips(p - sign[i], i % 3 == 0 ? 1.9f : 1.35f) < 0)
                        return star;
                    if (i > 0)
                    {
                        var along = sign[i] - sign[i - 1];
                        // Finds the nearest place on the line, with 0 at its start and 1 at its
                        // end; Clamp stops it from running past the stars. Neighbouring points
                        // must differ, because the length between them is the divisor.
                        var h = Math.Clamp(Vector2.Dot(p - sign[i - 1], along) / along.LengthSquared(), 0, 1);
                        if ((p - sign[i - 1] - along * h).Length() < .2f)
                            return line;
                    }
                }
            var (column, row) = ((int)MathF.Floor(p.X / 2.6f), (int)MathF.Floor(p.Y / 2.6f));
            // The last argument of HashNoise gives separate values for the dot's X, its Y and
            // whether it is drawn. With values from 0 to 1 the dot stays at least .52 from the
            // edge of its cell, so its radius of .26 is not cut off.
            var dot = p - new Vector2((column + .2f + .6f * HashNoise(column, row, 1)) * 2.6f, (row + .2f + .6f * HashNoise(column, row, 2)) * 2.6f);
            return dot.Length() < .26f && HashNoise(column, row, 3) < .5f
                ? Rgb(0xB9C4F2)
                : Vector3.Lerp(ground, Rgb(0x5460B4), SmoothStep(.45f, .8f, Noise(V(p.X * .12, p.Y * .12, 3))));
        }
        rug.Add(Cloth.Felt(Night) with { Fuzz = .22f, Grain = p => .12f * Noise(p * 3) + .1f * Noise(p * 7), Pattern = Sky },
            Drum(V(r, r, 0), 24.8, .8, .35));
        return rug;
    }

    public static Model3D RocketBookcase()
    {
        const float x = 14, y = 7;
        var shelf = Model3D.OnFloor(104842, SubTab.Shelf, 28, 14);
        var (hull, flame) = (Surfaces.Painted(0xFFF4DF) with { Gloss = .7f }, Surfaces.Painted(0xEE7465) with { Gloss = .8f });
        // Flattens a part of the rocket from front to back, because a round rocket would be too deep for a bookcase.
        static Shape Flat(Shape round) => new(
            p => round.Distance(new(p.X - x, (p.Y - y) * 1.45f, p.Z)) * .7f,
            V(x + round.Low.X, y + round.Low.Y / 1.45, round.Low.Z), V(x + round.High.X, y + round.High.Y / 1.45, round.High.Z));
        // Makes a slice of the rocket's outline from 13 heights. Without grow, the radius swells
        // from 8.4 at height 4 to 9.5 at 24, then closes like an ellipse at 47.6. Max keeps the
        // root from getting a negative number above the tip. A positive grow makes a slice that
        // lies over the hull, as the red nose does.
        static Shape Part(double grow, double low, double high) => Flat(Lathe(Vector3.Zero, .4,
            [.. Enumerable.Range(0, 13).Select(i => low + (high - low) * i / 12).Select(z => (z < 24
                ? 8.4 + grow + 1.1 * Math.Sin((z - 4) / 20 * Math.PI / 2)
                : (9.5 + grow) * Math.Sqrt(Math.Max(1 - Math.Pow((z - 24) / (23.6 + grow), 2), 0)), z))]));
        // Starts at Y 3.4 and ends well in front of the rocket, so cutting it out opens a
        // compartment at the front and leaves the back closed.
        Shape Room(double low, double high) => Block(V(x - 6.3, 3.4, low), V(x + 6.3, 20, high), .8);
        Shape Window(double radius, double from, double thick) => Drum(Vector3.Zero, radius, thick, .3).Turn(Vector3.UnitX, -90).Move(x, from, 33.6);
        // The two compartments are joined first and cut out together. The round window is cut
        // afterwards and forms the place where the bear sits.
        shelf.Add(hull, Cut(Cut(Part(0, 4, 39), Blend(0, Room(6.6, 15.8), Room(18, 27.2)), .4), Window(3.9, 4.4, 14), .3));
        shelf.Add(flame, Part(.35, 38.4, 47.6), Flat(Ring(V(0, 0, 4.8), 8, 1.1)));
        shelf.Add(enamel, Block(V(x - 6, 3.3, 7.2), V(x + 6, 4, 26.8), .2), Window(4, 4, .8), Slab(Star(3.4), 1.2, .4).Move(x, .7, 23));
        shelf.Add(brass,
            Ring(Vector3.Zero, 4.1, .75).Turn(Vector3.UnitX, 90).Move(x, 12.6, 33.6),
            Ball(V(x, y, 48.4), 1.2),
            Flat(Ring(V(0, 0, 16.9), 9.1, .75)),
            Flat(Ring(V(0, 0, 38.4), 7.4, .6)));
        // The rocket's three fins and its nozzle
        foreach (var side in new[] { -1, 1 })
            shelf.Add(flame,
                Slab(new(P(side * 7.4, 18), P(side * 11.6, 10.4), P(side * 13.6, .2), P(side * 10.4, .2), P(side * 7.4, 5)), 2.8, 1.1).Move(x, y, 0));
        shelf.Add(flame, Block(V(x - 1.3, 9, .1), V(x + 1.3, 13.9, 5.4), 1));
        shelf.Add(brass, Flat(Lathe(Vector3.Zero, .4, (6.4, .6), (5, 4.6))));
        // These positions count from the corner of the lower compartment and are shrunk by .92
        // later. The books that end at 13.6 then reach 12.5 and fit the width of 12.6, and the
        // upper row at 12.3 comes to rest at about height 18, the floor of the second compartment.
        var cargo = Model3D.Part();
        cargo.AddBooks(0, 8.6f, 0, 4);
        cargo.AddGlobe(V(11, 4.4, 0));
        cargo.AddBooks(5.6f, 13.6f, 12.3f, 9);
        cargo.AddBookPile(V(2.9, 4.6, 12.3), 3);
        shelf.Put(cargo, V(x - 6.3, 3.4, 6.7), scale: .92);
        var pilot = Model3D.Part();
        pilot.AddTeddyBear(Vector3.Zero);
        return shelf.Put(pilot, V(x, 9.4, 29.4));
    }

    public static Model3D PlanetLamp()
    {
        var lamp = Model3D.OnFloor(104843, SubTab.Lamp, 18, 14).AddLight(9, 7, 29, style: LightStyle.Stars);
        lamp.Add(brass, Lathe(V(9, 7, 0), .3, (5, 0), (4.8, 1.1), (1.4, 2.2), (.7, 4), (.65, 26)), Ball(V(9, 7, 12), 1.3), Ball(V(9, 7, 18.4), 1.2));
        lamp.Add(brass, BentRod(V(9, 7, 12), V(2.2, 7, 9), V(3, 7, 16), .5, .45), BentRod(V(9, 7, 18.4), V(15.6, 7, 15.6), V(15, 7, 21.4), .5, .45));
        // The bands follow the height above or below the planet's middle, and the sine of p.X
        // bends them a little. A larger value for bands makes them narrower, which suits the
        // smaller planets.
        static Surface World(Vector3 at, uint light, uint dark, float bands) => Surfaces.Lampshade(light) with
        {
            Pattern = p => Vector3.Lerp(Rgb(light), Rgb(dark), SmoothStep(-.2f, .5f, MathF.Sin((p.Z - at.Z + .5f * MathF.Sin(p.X * .9f)) * bands))),
        };
        var (saturn, blue, rose) = (V(9, 7, 30), V(3, 7, 18.6), V(15, 7, 23.6));
        lamp.Add(World(saturn, 0xFFE7AE, 0xF9C27C, 1.7f), Ball(saturn, 5));
        // The hole of 6.2 leaves 1.2 of space around the planet, whose radius is 5. The ring is
        // tilted around its own middle before it moves to the planet.
        lamp.Add(Surfaces.Painted(0xF3A98F) with { Emission = .15f },
            Cut(Drum(V(0, 0, -.4), 8.4, .8, .35), Drum(V(0, 0, -3), 6.2, 6, .1), .2).Turn(Vector3.UnitX, 12).Turn(Vector3.UnitY, 18).Move(saturn));
        lamp.Add(World(blue, 0xA9E1EC, 0x7EC1E4, 1.9f), Ball(blue, 2.9));
        lamp.Add(World(rose, 0xFBC6D0, 0xF2A0B4, 2.4f), Ball(rose, 2.4));
        return lamp;
    }

    public static Model3D MoonBed()
    {
        const float r = 20;
        var bed = Model3D.OnFloor(104844, SubTab.Bed, 40, 40).Sit(r, 19, 12.2);
        var middle = V(r, r, 0);
        bed.Add(enamel, Drum(middle + V(0, 0, 1.6), 19.6, 6, 1)).Add(brass, Ring(middle + V(0, 0, 7), 19.1, .75), Drum(middle, 16, 2, .4));
        // The half step puts the first star at about 12.9 degrees, so the direction straight
        // towards larger Y falls between two stars.
        for (var i = 0; i < 14; i++)
            bed.Add(Surfaces.Painted(Moon), Slab(Star(1.5), .8, .3).Move(0, 19.6, 4.3).Turn(Vector3.UnitZ, (i + .5) * 360 / 14).Move(middle));
        // The mattress is a moon with craters.
        (float X, float Y, float R)[] craters =
            [(9, 23, 3.4f), (30, 26, 2.6f), (20.5f, 33.6f, 3), (31.4f, 17, 1.9f), (7, 15, 2), (14, 30, 1.6f), (25, 21.6f, 1.7f)];
        // Adds up the craters at a point. Distances are divided by the crater's size, so 1 is the
        // rim, which rises by about .35, and the floor inside half the radius sinks by about .75.
        float Dent(Vector3 p)
        {
            float dent = 0;
            foreach (var (x, y, size) in craters)
            {
                var away = new Vector2(p.X - x, p.Y - y).Length() / size;
                dent += .35f * MathF.Exp(-MathF.Pow((away - 1) * 4, 2)) - .75f * SmoothStep(1, .5f, away);
            }
            return dent;
        }
        // Shape and colour both use Dent, so the darker shade always lies in the hollows. Below
        // height 10 the shape is left smooth, which keeps the craters off the sides.
        bed.Add(Cloth.Velvet(Moon) with { Pattern = p => Vector3.Lerp(Rgb(0xFFF0C4), Rgb(0xF3D28C), SmoothStep(0, -.7f, Dent(p))) },
            Emboss(Drum(middle + V(0, 0, 6.4), 18.6, 5.6, 2.4), .6, p => p.Z > 10 ? Dent(p) : 0));
        // The headboard is a crescent.
        bed.Add(Surfaces.Lampshade(0xFFE39C) with { Fuzz = .3f }, Cut(
            Slab(Curve(a => P(Math.Cos(a), Math.Sin(a)) * 17, 80), 3.6, 1.6),
            Slab(Curve(a => P(Math.Cos(a) * 13.4 + 5, Math.Sin(a) * 13.4 + 6.4), 80), 12, .1), .8).Move(r, 2.4, 17));
        // The star's upper point covers the lower end of the rod, so it seems to hang from the
        // crescent.
        bed.Add(brass, Rod(V(16.8, 2.4, 26), V(16.8, 2.4, 33), .2)).Add(Surfaces.Lampshade(0xFFD76E), Slab(Star(3), 1.6, .6).Move(16.8, 2.4, 24.6));
        // A blanket with stars covers the lower half of the bed.
        var sky = SurfacePatterns.Stars(SurfacePatterns.Plain(0x4A5CAB), Moon, 5, 1.3f);
        Vector3 Hang(Vector3 p)
        {
            // The blanket's pattern continues over the edge of the bed.
            var off = new Vector2(p.X - r, p.Y - r);
            // Near the rim, the drop below height 12 is added to the distance from the middle. At
            // 19 from the middle and height 8 the pattern is read at 23. Closer in than 16 nothing
            // changes. The blanket starts at Y 22.4 and so doesn't reach the middle, where the
            // length would be 0.
            off *= 1 + MathF.Max(12 - p.Z, 0) / off.Length() * SmoothStep(16, 18, off.Length());
            return sky(off.X, off.Y);
        }
        var night = Both(Drum(middle + V(0, 0, 5), 19.3, 7.8, 2.6), Block(V(-1, 22.4, 4), V(41, 42, 14), 1), .8);
        bed.Add(Cloth.Felt(Night) with { Grain = p => .1f * Noise(p * 1.1f), Pattern = Hang },
            Emboss(night, .2, p => .15f * MathF.Sin(p.X * .6f + MathF.Sin(p.Y * .4f) * 2)));
        // The turned-down sheet runs from Y 20.6 to 24.6 on a slightly larger drum, so it lies
        // over the blanket's edge at 22.4.
        bed.Add(Cloth.Felt(0xFFF6E4), Both(Drum(middle + V(0, 0, 4.6), 19.9, 8.8, 2.8), Block(V(-1, 20.6, 4), V(41, 24.6, 14), 1.6), 1));
        bed.Add(Cloth.Felt(0xFFFAF0), Cushion(V(13.4, 10.4, 13), 5.6, 4, 2.2)).Add(Cloth.Felt(Dusk), Cushion(V(26, 10.4, 13), 5.6, 4, 2.2));
        return bed;
    }

    /// <summary>A drinks cabinet in the shape of an open globe, with cups of cocoa inside.</summary>
    public static Model3D CocoaGlobe()
    {
        // The steam rises from the rim of the first mug: the mug stands at 5.9, 12.7, 14.4 and is
        // 3.2 high. If the mug moves, this has to follow.
        var bar = Model3D.OnFloor(104845, SubTab.Cabinet, 19, 19).AddEffect("Steam", 5.9, 12.7, 17.6);
        var middle = V(9.5, 9.5, 14);
        // The parameter lean turns the map around the middle of the globe, in radians. The lid is
        // opened by 78 degrees, which is about 1.36, so it gets -1.36 to make the map tilt with
        // it.
        Surface Map(double lean) => Surfaces.Painted(0x6FA9DA) with
        {
            Gloss = 1,
            Pattern = p =>
            {
                var q = Vector3.Transform(p - middle, Matrix4x4.CreateRotationX((float)lean));
                float land = Noise(q * .24f + V(4, 2, 8)), line = MathF.Atan2(q.Y, q.X) / MathF.Tau * 12;
                // Land comes first, then a narrow coast, then the grid, so the lines show only on
                // the sea. There are twelve lines from pole to pole and one circle on each side of
                // the equator.
                return land > .56f ? Rgb(0xF3D08C)
                    : land > .53f ? Rgb(0xC98F52)
                    : MathF.Abs(line - MathF.Round(line)) < .02f || MathF.Abs(q.Z) is > 3.8f and < 4 ? Rgb(0x9CC8EA)
                    : Rgb(0x5B93CF);
            },
        };
        // The lower half of the globe contains a tray.
        var half = Both(Ball(middle, 8.2), Block(middle - V(9, 9, 9), middle + V(9, 9, 0), .1), .2);
        bar.Add(Map(0), half).Add(Wood.Honey, Drum(middle + V(0, 0, -.5), 7.6, .9, .3)).Add(brass, Ring(middle, 8.3, .7));
        // The upper half of the globe is open like a lid.
        var lid = Cut(Both(Ball(Vector3.Zero, 8.2), Block(V(-9, -9, 0), V(9, 9, 9), .1), .2), Ball(V(0, 0, -.2), 7.2), .2);
        // The first move puts the edge of the lid at the origin, so that the turn swings it like a
        // hinge. The last move brings this hinge to the back of the globe. Lid and brass ring
        // share the steps and stay together.
        Shape Open(Shape shape) => shape.Move(0, 8.2, 0).Turn(Vector3.UnitX, 78).Move(9.5, 1.9, 14.4);
        bar.Add(Map(-1.36), Open(lid)).Add(brass, Open(Ring(Vector3.Zero, 7.9, .6)), Rod(V(7, 1.5, 14.2), V(12, 1.5, 14.2), .8));
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 4 + i * MathF.PI / 2);
            bar.Add(Wood.Walnut, BentRod(
                V(9.5 + cos * 7.4, 9.5 + sin * 7.4, 12.4), V(9.5 + cos * 10, 9.5 + sin * 10, 7), V(9.5 + cos * 7.2, 9.5 + sin * 7.2, .8), .9, .8));
        }
        bar.Add(Wood.Walnut, Drum(V(9.5, 9.5, 2.4), 6.8, 1, .4)).Add(brass, Drum(V(9.5, 9.5, 3), 1.2, 3, .4));
        // Two mugs, a pot and marshmallows are on the tray.
        void Mug(Vector3 at, uint color, double handle)
        {
            // The inner shape reaches above the rim, so the cut leaves the mug open, and it starts
            // at 1 to leave a bottom. The handle is set beside the mug before the turn, so handle
            // is its direction around the mug in degrees.
            bar.Add(Surfaces.China(color),
                Cut(Lathe(at, .3, (1.4, 0), (1.7, 3.2)), Lathe(at, .2, (1.2, 1), (1.4, 5)), .15),
                Ring(Vector3.Zero, .85, .28).Turn(Vector3.UnitX, 90).Move(1.8, 0, 1.7).Turn(Vector3.UnitZ, handle).Move(at));
            bar.Add(new Surface(Rgb(0x8A5238)) { Gloss = .8f }, Drum(at + V(0, 0, 2), 1.4, .6, .1));
            bar.Add(Cloth.Felt(0xFFF6EA), Block(at + V(-.8, -.5, 2.4), at + V(.2, .5, 3.3), .3), Block(at + V(.1, -.1, 2.4), at + V(1, .8, 3.2), .3));
        }
        Mug(middle + V(-3.6, 3.2, .4), 0xEF8E86, 160);
        Mug(middle + V(2.2, 4.4, .4), 0xF6CB62, 20);
        bar
            .Add(Surfaces.China(0xFFF3DF),
                Lathe(middle + V(2.6, -1.4, .4), .5, (1.8, 0), (2.8, 1.8), (2.3, 4), (1.5, 4.8)),
                BentRod(middle + V(4.8, -1, 1.6), middle + V(6.4, -.4, 2.6), middle + V(6.4, -.2, 4.6), .6, .4))
            .Add(Surfaces.Painted(0xEF8E86), Ball(middle + V(2.6, -1.4, 5.6), .75));
        // The first six lie in two rows of three, at Y -3.4 and -1.9 from the middle. The seventh
        // would begin a third row, but is pulled back by 1.6 and raised to 1.5, so it rests on the
        // others.
        for (var i = 0; i < 7; i++)
            bar.Add(Cloth.Felt(i % 2 == 0 ? 0xFFF8EEu : 0xF9C4CCu),
                Block(V(-.7, -.7, 0), V(.7, .7, 1.2), .4).Turn(Vector3.UnitZ, i * 40)
                    .Move(middle + V(-4 + i % 3 * 1.5, -3.4 + i / 3 * 1.5 - (i == 6 ? 1.6 : 0), i == 6 ? 1.5 : .4)));
        return bar;
    }
}
