/*
 * Builds toys for tables and one for the wall from simple shapes that are joined, blended and cut.
 * Each public method makes its model anew, adds shapes grouped by surface and returns it, with
 * private helpers for the pig, the bear's limbs and the nesting doll. The pig, bear, duck and
 * penguin move: they give MovingPart either a function that builds a pose for a value, or a
 * finished part with a pivot, together with a timeline. Where Face is called, the head and its
 * centre are passed separately, so a head that is moved needs both changed.
 */
using Casolet.Content.Things.Music;

namespace Casolet.Content.Things.Gifts;

/// <summary>Toys that players get from the gift box.</summary>
[ObtainedBy(WayToObtain.GiftBox)]
public static class Playthings
{
    /// <summary>A music box with a dancing pig.</summary>
    public static Model3D PirouettingPig()
    {
        var box = Model3D.OnTables(104350, SubTab.Toy, 10, 9).AddEffect("Music", 4.7, 5.2, 16, .8);
        box.Sound = "SFX_P102Sea_Conch";
        var lacquer = Surfaces.Painted(0x8E7CD0) with { Gloss = 1 };
        box.Add(lacquer, Block(V(0, .8, .5), V(9.4, 9, 4.2), .6), Block(V(0, 0, 3.8), V(9.4, 1.2, 11), .5));
        box.Add(Surfaces.Gold, Block(V(-.1, .7, 3.7), V(9.5, 9.1, 4.5), .35), Slab(Heart(1.2), .5, .2).Move(4.7, 9, 2.1),
            Rod(V(9.2, 5, 2.2), V(10.4, 5, 2.2), .28), Rod(V(10.3, 5, 2.2), V(10.3, 6.5, 2.9), .28), Ball(V(10.3, 6.6, 3), .5));
        box.Add(Surfaces.China(0xD6EEF8), Block(V(1, 1, 5.2), V(8.4, 1.45, 10.2), .3));
        // This is the axis of the turntable. The pig is modelled around x = 0 and y = 0, so
        // putting it here makes it spin on the spot with its foot on the drum.
        var middle = V(4.7, 5.2, 0);
        box.Add(Surfaces.Gold, Drum(middle + V(0, 0, 4.3), 1.6, .5, .2));
        // The pig turns once in two bars of its music. The short travel limits it to 59 poses, because each of them is a large picture.
        var pig = DancingPig();
        // The pig is built once, outside the function, and each pose only turns it. The value ends
        // at 1, which is 360 degrees and looks the same as 0, so the dance can repeat without a
        // jump.
        return box.Add(MovingPart.Change(turns => Model3D.Part().Put(pig, middle, turn: turns * 360), travel: 6.5,
            (0, 0), (MusicalInstruments.SecondsPerBeat * 8, 1)));
    }

    /// <summary>
    /// The dancer stands on the z axis with its foot near z = 5, just above the turntable's top at
    /// 4.8. Anything moved off that axis will circle around it as the pig turns.
    /// </summary>
    static Model3D DancingPig()
    {
        var pig = Model3D.Part();
        var head = Ball(V(0, .1, 10.7), 1.7);
        pig.Add(Surfaces.Painted(0xF9B4BC),
            Rod(V(0, 0, 5), V(0, 0, 7.4), .34, .6),
            BentRod(V(.2, 0, 7.4), V(2.4, 0, 7.6), V(1, 0, 5.6), .55, .34),
            Egg(V(0, 0, 8.2), V(1.5, 1.4, 1.6)), head,
            BentRod(V(-1.2, 0, 8.8), V(-4.4, -.3, 10.4), V(-1.6, -.3, 13.8), .42, .36),
            BentRod(V(1.2, 0, 8.8), V(4.4, -.3, 10.4), V(1.6, -.3, 13.8), .42, .36),
            BentRod(V(-.9, .3, 12), V(-1.5, .6, 13.1), V(-1.7, 1.5, 12), .6, .3),
            BentRod(V(.9, .3, 12), V(1.5, .6, 13.1), V(1.7, 1.5, 12), .6, .3));
        pig.Add(Surfaces.Painted(0xF58FA0), Egg(V(0, 1.8, 10.4), V(.9, .7, .7)));
        pig.Face(head, V(0, .1, 10.7), .5, .22, .16);
        pig.Add(Surfaces.Ink, Ball(V(-.32, 2.4, 10.5), .17), Ball(V(.32, 2.4, 10.5), .17));
        var frill = Lathe(V(0, 0, 7), .2, (.8, .2), (3, 0), (3.1, .5), (.9, 1.1));
        // The sine makes 13 ripples around the skirt. The number has to be whole, because Atan2
        // jumps from pi to -pi at the back and only whole waves meet there. The ripple of .22
        // stays below the .3 passed to Emboss.
        return pig.Add(Cloth.Linen(0x8FE0D0), Emboss(frill, .3, static p => .22f * MathF.Sin(MathF.Atan2(p.Y, p.X) * 13)));
    }

    /// <summary>A toy bear that jumps when its string is pulled.</summary>
    public static Model3D JumpingBear()
    {
        var bear = Model3D.OnWall(104351, SubTab.Toy, 16, 3);
        var fur = Surfaces.Painted(0xC98A58);
        // The string is pulled in .6 seconds and let go over 1.6, twice, the second time a little
        // more slowly, and then rests until 13.5. Pull is 0 at both ends of the timeline, so a
        // repeat begins in the same pose.
        bear.Add(MovingPart.Change(pull => Limbs(fur, pull), travel: 2.4, (0, 0), (.6, 1), (2.2, 0), (2.8, 1), (4.6, 0), (13.5, 0)));
        bear.Add(Surfaces.Painted(0xE8606C), Slab(Rounded(3.7, 4.4, .8), 1.3, .5).Move(8, 1.5, 10.4));
        // The trousers are the part of a slightly larger body that lies inside the block from z 5
        // to 8.6. Being .1 bigger than the body's outline, they cover it instead of sharing its
        // surface.
        bear.Add(Surfaces.Painted(0x5FB39C), Both(Slab(Rounded(3.8, 4.5, .8), 1.5, .5).Move(8, 1.5, 10.4), Block(V(3, 0, 5), V(13, 4, 8.6), .2), .2));
        var head = Egg(V(8, 1.8, 17.6), V(3.6, 1.3, 3.1));
        bear.Add(fur, head, Egg(V(5.1, 1.6, 20.1), V(1.3, .8, 1.3)), Egg(V(10.9, 1.6, 20.1), V(1.3, .8, 1.3)));
        bear.Add(Surfaces.Painted(0xFFE3C0), Egg(V(8, 2.9, 16.8), V(1.5, .6, 1.1)));
        bear.Add(Surfaces.Ink, Egg(V(8, 3.5, 17.3), V(.6, .3, .42)), Ball(V(6.4, 3, 18.3), .36), Ball(V(9.6, 3, 18.3), .36));
        bear.Add(Cloth.Felt(0xF58F8F), Egg(V(5.5, 2.7, 17.1), V(.6, .3, .45)), Egg(V(10.5, 2.7, 17.1), V(.6, .3, .45)));
        // The first four balls cover the joints that Limbs turns around: shoulders at x 5.2 and
        // 10.8, z 13, and hips at x 6 and 10, z 7.6. If a joint moves, its ball has to follow.
        bear.Add(Surfaces.Gold,
            Ball(V(5.3, 2.1, 13), .5), Ball(V(10.7, 2.1, 13), .5),
            Ball(V(6.1, 2.2, 7.6), .5), Ball(V(9.9, 2.2, 7.6), .5),
            Ball(V(8, 2.3, 11.6), .4), Ball(V(8, 2.3, 9.9), .4));
        return bear;
    }

    /// <summary>The jumping bear's arms, legs and string.</summary>
    /// <param name="pull">How far the string is pulled, from 0 to 1. It lifts the arms and legs.</param>
    static Model3D Limbs(Surface fur, double pull)
    {
        var limbs = Model3D.Part();
        foreach (var side in new[] { -1, 1 })
        {
            // A limb is drawn upwards from its joint at the origin, so it must turn before it
            // moves. At 0 degrees it would point straight up: an arm goes from 58 degrees at rest
            // to 38 when pulled, and a leg from 128 to 108, which lifts both.
            Shape Arm(Shape shape) => shape.Turn(Vector3.UnitY, side * (58 - 20 * pull)).Move(8 + side * 2.8, .9, 13);
            Shape Leg(Shape shape) => shape.Turn(Vector3.UnitY, side * (128 - 20 * pull)).Move(8 + side * 2, .9, 7.6);
            limbs.Add(fur, Arm(Block(V(-1.25, -.5, -1.25), V(1.25, .5, 5), .5)), Arm(Ball(V(0, .1, 5.1), 1.3)));
            limbs.Add(Surfaces.Painted(0x5FB39C), Leg(Block(V(-1.4, -.5, -1.4), V(1.4, .5, 4.6), .5)));
            limbs.Add(Surfaces.Painted(0xFFF3DF), Leg(Egg(V(0, .3, 5.2), V(1.4, .9, 1.4))));
        }
        // The string's lower end and the ring both drop by pull, so they stay joined: the end is
        // at 2 - pull and the ring's centre line reaches up to 2.15 - pull. The upper end stays
        // hidden behind the body.
        limbs.Add(Surfaces.Painted(0xFFF3DF), Rod(V(8, 1, 6), V(8, 1, 2 - pull), .2));
        return limbs.Add(Surfaces.Painted(0xF7C04E), Ring(Vector3.Zero, .95, .32).Turn(Vector3.UnitX, 90).Move(8, 1.1, 1.2 - pull));
    }

    public static Model3D StandingKaleidoscope()
    {
        var scope = Model3D.OnTables(104352, SubTab.Toy, 8, 12);
        const double lean = 24;
        // The arguments from and to are distances along the tube's axis, measured from the point
        // (4, 6, 5.6) on top of the stand. The turn of -66 degrees lays the upright drum down
        // until it rises 24 degrees towards the front, so all rings share one axis.
        Shape Tube(double from, double to, double radius, double round = .3) =>
            Drum(V(0, 0, from), radius, to - from, round).Turn(Vector3.UnitX, -90 + lean).Move(4, 6, 5.6);
        scope.Add(Surfaces.Painted(0x5A64B8) with { Gloss = 1 }, Tube(-5.4, 5, 2.1));
        scope.Add(Surfaces.Gold,
            Tube(3.6, 5.6, 3.1, .5), Tube(-1, 0, 2.3), Tube(-6, -5, 1.6),
            Rod(V(4, 6, 1), V(4, 6, 4.6), .7),
            Lathe(V(4, 6, 0), .3, (3, 0), (2.6, .8), (.9, 1.4)));
        uint[] glass = [0xF2637A, 0xFFD25C, 0x55C0B0, 0x6C8CF0, 0xFFF4E0, 0xF59A55];
        var paints = Array.ConvertAll(glass, Rgb);
        // The pattern needs the same lean in radians to measure across the tilted disc. If it
        // differed from the angle in Tube, the picture would be stretched and off centre.
        var tilt = (float)(lean * Math.PI / 180);
        scope.Add(Surfaces.Lit(0xFFFFFF, .25f) with
        {
            Gloss = 1.2f,
            Roughness = .1f,
            Pattern = p =>
            {
                // The kaleidoscope shows a pattern of six mirrored slices.
                float x = p.X - 4, z = ((p.Z - 5.6f) * MathF.Cos(tilt) - (p.Y - 6) * MathF.Sin(tilt));
                // The value slice runs from 0 in the middle of a sixth to 1 at its edges, which
                // gives the mirroring: 15 and 45 degrees both give .5. Adding 9 keeps the number
                // positive, as % would otherwise return negative remainders for half of the
                // circle.
                float r = MathF.Sqrt(x * x + z * z), slice = MathF.Abs((MathF.Atan2(x, z) / MathF.Tau * 6 + 9) % 1 - .5f) * 2;
                // The colours lie in rings around a yellow centre. Adding a share of slice to the
                // limits gives the rings points: the first one ends at 1.35 in the middle of a
                // sixth and at 1.8 on its edge.
                return paints[r < .55f ? 1
                    : r < 1.35f + slice * .45f ? slice < .5f ? 0 : 4
                    : r < 2 + slice * .3f ? slice > .45f ? 3 : 1
                    : slice < .4f ? 2 : 5];
            },
        }, Tube(5.2, 5.9, 2.7, .2));
        return scope;
    }

    public static Model3D DuckInTheBox()
    {
        var box = Model3D.OnTables(104353, SubTab.Toy, 9, 9);
        var paint = Surfaces.Painted(0x5FA8D8);
        box.Add(paint, Block(V(.3, .8, 0), V(8.7, 9, 6), .5));
        box.Add(Surfaces.Painted(0xF7C04E),
            Block(V(.1, .6, 5.4), V(8.9, 9.2, 6.3), .3),
            Slab(Star(2), .5, .2).Move(4.5, 9, 2.9),
            Slab(Star(2), .5, .2).Turn(Vector3.UnitZ, 90).Move(8.7, 4.9, 2.9),
            Slab(Star(2), .5, .2).Turn(Vector3.UnitZ, 90).Move(.3, 4.9, 2.9));
        // The lid stands open at the back, its lower edge level with the gold rim.
        box.Add(Surfaces.Painted(0xE8606C), Block(V(.3, -.1, 6), V(8.7, .9, 13.6), .4));
        var middle = V(4.5, 5, 0);
        var duck = Model3D.Part();
        var down = Cloth.Velvet(0xFFD55C);
        var head = Ball(middle + V(.6, .3, 14.8), 2.3);
        duck.Add(down,
            Egg(middle + V(.5, 0, 11.4), V(2.4, 2.2, 2)), head,
            Egg(Vector3.Zero, V(1.7, .8, .9)).Turn(Vector3.UnitY, 35).Move(middle + V(-2.5, .2, 12.4)),
            Egg(Vector3.Zero, V(1.7, .8, .9)).Turn(Vector3.UnitY, -35).Move(middle + V(3.5, .2, 12.4)));
        duck.Add(Surfaces.Painted(0xF3924F), Egg(middle + V(.6, 2.9, 14.5), V(1.2, 1, .42)), Egg(middle + V(.6, 2.6, 14), V(.9, .8, .35)));
        duck.Face(head, middle + V(.6, .3, 14.8), .5, .3, .28);
        var ruff = Lathe(middle + V(.5, 0, 12.6), .2, (1, .2), (2.7, 0), (2.7, .5), (1, .9));
        // The ruff's centre is middle plus .5 in x, which is (5, 5), so the angle has to be
        // measured from there for the ten ripples to be even.
        duck.Add(Cloth.Felt(0xFFF8EC), Emboss(ruff, .3, p => .25f * MathF.Sin(MathF.Atan2(p.Y - 5, p.X - 5) * 10)));
        duck.Add(Cloth.Striped(0xE8606C, 0xFFF3DF, Vector3.Normalize(V(.3, 0, 1)), 1.5),
            Lathe(Vector3.Zero, .25, (1.5, 0), (.3, 3.4)).Turn(Vector3.UnitY, 10).Move(middle + V(.8, .2, 16.6)));
        duck.Add(Cloth.Felt(0xF7C04E), Ball(middle + V(1.45, .2, 20.1), .75));
        // The lowest ring stays in the box and each one above it rises by .2 * up more than the
        // last. When up goes from 0 to 1, the top ring climbs from 9.6 to 10.4 and the duck by 1,
        // so the spring seems to stretch. The rings are made anew for each pose, while the
        // finished duck is only moved.
        return box.Add(MovingPart.Change(up => Model3D.Part()
            .Add(Surfaces.Silver, [.. Enumerable.Range(0, 5).Select(i => Ring(middle + V(.1 * i, 0, 6.6 + i * (.75 + .2 * up)), 1.7, .34))])
            .Put(duck, V(0, 0, up)), travel: 1, MovingPart.Settle(seconds: .8, swings: 3, restSeconds: 9)));
    }

    /// <summary>A wind-up frog with a crown.</summary>
    public static Model3D WindUpPrince()
    {
        var frog = Model3D.OnTables(104354, SubTab.Toy, 9, 9);
        var tin = Surfaces.Painted(0x6CBF6E) with { Gloss = 1.3f, Roughness = .2f };
        // The eye bumps are blended into the head first, with a radius of their own, before the
        // result is blended with the body.
        var head = Blend(.7, Egg(V(4.5, 5, 4.4), V(3.3, 2.9, 2.5)), Ball(V(2.7, 5.6, 6.5), 1.15), Ball(V(6.3, 5.6, 6.5), 1.15));
        frog.Add(tin,
            Blend(.8, head, Egg(V(4.5, 4, 2.6), V(3.1, 3, 2.4))),
            Egg(V(1.3, 4.6, 1.5), V(1.2, 2.1, 1.5)), Egg(V(7.7, 4.6, 1.5), V(1.2, 2.1, 1.5)),
            Egg(V(1.4, 7, .45), V(1.3, 1.5, .45)), Egg(V(7.6, 7, .45), V(1.3, 1.5, .45)),
            Rod(V(3.2, 6.8, 2.8), V(3.2, 7.7, .5), .55), Rod(V(5.8, 6.8, 2.8), V(5.8, 7.7, .5), .55));
        frog.Add(Surfaces.Painted(0xE9F2B4), Egg(V(4.5, 6, 2.5), V(2.1, 1.5, 1.7)));
        frog.Add(Surfaces.Painted(0xFFFBF0), Egg(V(2.7, 6.4, 6.7), V(.8, .5, .8)), Egg(V(6.3, 6.4, 6.7), V(.8, .5, .8)));
        frog.Add(Surfaces.Ink,
            Ball(V(2.8, 6.8, 6.7), .42), Ball(V(6.2, 6.8, 6.7), .42),
            BentRod(V(2.6, 7.5, 4.6), V(4.5, 8.3, 3.4), V(6.4, 7.5, 4.6), .18, .18));
        frog.Add(Cloth.Felt(0xF9A8A0), Egg(V(2, 7, 4.6), V(.6, .4, .4)), Egg(V(7, 7, 4.6), V(.6, .4, .4)));
        // Cutting the inner cone out leaves a thin wall, with a floor because the inner cone
        // starts .5 higher. The custom shape then keeps what lies below a wave with five peaks,
        // between 7.15 and 8.65, under the outer cone's top at 9.1. Its factor of .6 makes the
        // values smaller without moving the surface, where they are 0. The two corners after it
        // enclose the whole crown.
        var crown = Both(Cut(Lathe(V(4.5, 4.8, 6.5), .15, (1.3, 0), (1.9, 2.6)), Lathe(V(4.5, 4.8, 7), .1, (1, 0), (1.6, 3)), .1),
            new Shape(p => (p.Z - 7.9f - .75f * MathF.Cos(MathF.Atan2(p.Y - 4.8f, p.X - 4.5f) * 5)) * .6f, V(2, 2, 6), V(7, 7, 9.2)), .15);
        frog.Add(Surfaces.Gold, crown);
        // The wind-up key on the frog's back
        frog.Add(Surfaces.Gold,
            Rod(V(4.5, 2, 3.6), V(4.5, .4, 3.9), .35),
            Ring(Vector3.Zero, .85, .36).Turn(Vector3.UnitX, 90).Move(3.4, .4, 4),
            Ring(Vector3.Zero, .85, .36).Turn(Vector3.UnitX, 90).Move(5.6, .4, 4));
        return frog;
    }

    /// <summary>A toy penguin that rights itself when it is tipped over.</summary>
    public static Model3D RolyPolyPenguin()
    {
        var penguin = Model3D.Part();
        // The penguin is drawn upright around the centre of its round base, and each shape has to
        // pass through here to lean with the rest. The base has a radius of 3.6 and its centre is
        // lifted by 3.6, so it touches the table at any tilt.
        Shape Tilted(Shape shape) => shape.Turn(Vector3.UnitY, 13).Move(3.6, 4, 3.6);
        var coat = Surfaces.Painted(0x4F6CB8);
        penguin.Add(coat,
            Tilted(Blend(1.2, Ball(V(0, 0, 0), 3.6), Ball(V(0, 0, 4.6), 2.7))),
            Tilted(Egg(Vector3.Zero, V(.6, 1, 2)).Turn(Vector3.UnitY, 38).Move(-3.7, 0, 1.6)),
            Tilted(Egg(Vector3.Zero, V(.6, 1, 2)).Turn(Vector3.UnitY, -38).Move(3.7, 0, 1.6)));
        // The white belly is a ball .12 larger than the body, kept only where the egg overlaps it,
        // so it follows the body's curve as a thin layer.
        penguin.Add(Surfaces.China(0xFFF8EC),
            Tilted(Both(Ball(V(0, 0, 0), 3.72), Egg(V(0, 3.4, -.2), V(2.5, 3.2, 2.7)), .2)),
            Tilted(Egg(V(-.85, 1, 4.5), V(1.25, 1.8, 1.5))),
            Tilted(Egg(V(.85, 1, 4.5), V(1.25, 1.8, 1.5))));
        penguin.Add(Surfaces.Ink, Tilted(Ball(V(-.95, 2.65, 4.9), .32)), Tilted(Ball(V(.95, 2.65, 4.9), .32)));
        penguin.Add(Surfaces.Painted(0xF5A04A), Tilted(Rod(V(0, 2.4, 4.2), V(0, 3.4, 4), .6, .25)));
        penguin.Add(Cloth.Felt(0xF9A8A0), Tilted(Egg(V(-1.6, 2.5, 4), V(.5, .3, .35))), Tilted(Egg(V(1.6, 2.5, 4), V(.5, .3, .35))));
        penguin.Add(Cloth.Knitted(0xE8606C), Tilted(Ring(V(0, 0, 2.6), 2.5, .7)), Tilted(Rod(V(1.4, 2.4, 2.3), V(1.8, 3.3, -.2), .65)));
        // The cap is the top of a ball slightly larger than the head, kept from z 5.9 upwards.
        penguin.Add(Cloth.Velvet(0xE8606C), Tilted(Both(Ball(V(0, 0, 4.8), 3.1), Block(V(-4, -4, 5.9), V(4, 4, 9), .2), .3)));
        penguin.Add(Cloth.Velvet(0xFFF3DF), Tilted(Ball(V(0, 0, 7.9), .9)));
        // The pivot (3.6, 4, 0) is the point where the round base meets the table, so the penguin
        // rocks there without sliding.
        return Model3D.OnTables(104355, SubTab.Toy, 8, 8).Add(MovingPart.Turn(penguin, V(3.6, 4, 0), Vector3.UnitY, 6,
            MovingPart.Settle(seconds: 1.3, swings: 3, restSeconds: 9)));
    }

    /// <summary>Nesting dolls in the shape of cats. The smallest one is a mouse.</summary>
    public static Model3D NestingCats()
    {
        var row = Model3D.OnTables(104356, SubTab.Toy, 17, 7);
        (double X, double Y, double Size, uint Dress, uint Fur)[] dolls =
            [(3.5, 3.4, 1, 0xE8606C, 0xF2A45E), (9.4, 3.8, .76, 0x5FB39C, 0xF9DDB4), (13.4, 4.2, .54, 0x8E7CD0, 0xF2A45E)];
        // Doll always draws at full size, and Put shrinks it to 1, .76 or .54. Standing at z = 0
        // in its own part, a doll stays on the table at any size.
        foreach (var (x, y, size, dress, fur) in dolls)
            row.Put(Doll(dress, fur), V(x, y, 0), size);
        var mouse = Model3D.Part();
        var head = Egg(V(0, 0, 3.4), V(1.5, 1.5, 1.5));
        mouse.Add(Surfaces.Painted(0xF7C04E), Lathe(Vector3.Zero, .6, (1.4, 0), (1.6, 1.4), (1, 3)));
        mouse.Add(Surfaces.Painted(0xE9D3C0), head, Ball(V(-1.4, 0, 4.8), .9), Ball(V(1.4, 0, 4.8), .9));
        mouse.Add(Surfaces.Painted(0xF2788C), Ball(V(0, 1.5, 3.3), .32));
        mouse.Face(head, V(0, 0, 3.4), .5, .24, .14);
        return row.Put(mouse, V(16, 4.6, 0), .6);
    }

    static Model3D Doll(uint dress, uint fur)
    {
        var doll = Model3D.Part();
        var head = Ball(V(0, 0, 7.6), 2.6);
        var (cloth, apron, dot) = (Rgb(dress), Rgb(0xFFF3DF), Rgb(0xF7C04E));
        // The block cuts the egg, which would reach down to -.8, off at z = 0 and so gives the
        // doll a flat base.
        doll.Add(Surfaces.China(dress) with
        {
            Gloss = 1,
            Pattern = p =>
            {
                // The doll's apron has a flower.
                float x = p.X, z = p.Z - 2.9f, r = MathF.Sqrt(x * x + z * z);
                // The apron is an ellipse on the front, where y is positive, about 2.1 wide to
                // each side and 2.4 high from its centre at z 2.9. The first test keeps it from
                // appearing on the back as well.
                if (p.Y < 0 || x * x / 4.4f + z * z / 5.6f > 1)
                    return cloth;
                // The absolute cosine of 2.5 times the angle peaks every 72 degrees, so the flower
                // has five petals, reaching from .75 to 1.15. They take the dress colour, which
                // makes them look cut out of the apron.
                return r < .42f ? dot : r < .75f + .4f * MathF.Abs(MathF.Cos(MathF.Atan2(z, x) * 2.5f)) ? cloth : apron;
            },
        }, Blend(1, Both(Egg(V(0, 0, 2.6), V(3.3, 3.3, 3.4)), Block(V(-4, -4, 0), V(4, 4, 9), .3), .4), Ball(V(0, 0, 5), 2.3)));
        doll.Add(Surfaces.Gold, Ring(V(0, 0, 5.7), 2.3, .34));
        doll.Add(Surfaces.China(fur) with { Gloss = 1 }, head,
            Rod(V(-1.7, 0, 9), V(-2.1, 0, 10.6), 1, .3), Rod(V(1.7, 0, 9), V(2.1, 0, 10.6), 1, .3));
        doll.Add(Surfaces.Painted(0xFFF8EC), Egg(V(0, 2.2, 7), V(1.1, .7, .75)));
        doll.Add(Surfaces.Painted(0xE8606C), Ball(V(0, 2.9, 7.3), .3));
        doll.Face(head, V(0, 0, 7.6), .55, .32, .12);
        return doll;
    }

    /// <summary>A toy poodle twisted from a balloon.</summary>
    public static Model3D BalloonPoodle()
    {
        var dog = Model3D.OnTables(104357, SubTab.Toy, 13, 6);
        var rubber = Surfaces.China(0xF2637A) with { Gloss = 2, Roughness = .08f, Translucency = .3f };
        Shape Puff(Vector3 from, Vector3 to, double radius) => Rod(from, to, radius);
        // The dog is symmetrical about y = 3, so the two values 1.4 to each side give the pairs:
        // front and hind legs, then ears. A leg starts at z 1.3 with radius 1.25 and so just
        // reaches the table.
        foreach (var y in new[] { 1.6, 4.4 })
            dog.Add(rubber,
                Puff(V(3.2, y, 1.3), V(3.4, y, 3.4), 1.25), Puff(V(8.4, y, 1.3), V(8.2, y, 3.4), 1.25),
                Puff(V(9.6, y, 11.6), V(9.2, y, 13.4), 1));
        dog.Add(rubber,
            Puff(V(4, 3, 5.4), V(7.6, 3, 5.4), 1.6),
            Puff(V(8.9, 3, 7), V(9.2, 3, 9), 1.2),
            Puff(V(10.2, 3, 10.6), V(11.8, 3, 10.2), 1.25),
            Puff(V(2.4, 3, 7), V(1.7, 3, 9.2), .8),
            Ball(V(1.4, 3, 11), 1.35));
        // The first ball is the nose. The others fill the gaps where two or more puffs meet, like
        // the twists of a balloon, so they have to move with the puffs beside them.
        dog.Add(rubber,
            Ball(V(13, 3, 10), .5), Ball(V(3.2, 3, 4.6), 1), Ball(V(8.4, 3, 4.8), 1), Ball(V(9.3, 3, 10.4), .9), Ball(V(1.6, 3, 9.9), .5));
        dog.Add(Cloth.Felt(0xFFF3DF), Ring(Vector3.Zero, 1.05, .4).Turn(Vector3.UnitY, 8).Move(9.1, 3, 8));
        dog.Add(Surfaces.Gold, Ball(V(10.4, 3, 7.4), .55));
        return dog;
    }
}
