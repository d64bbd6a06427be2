/*
 * Builds furniture and decorations with a musical theme. A method here starts an item with its
 * size, adds solids grouped by surface and returns it, while the class itself holds nothing but
 * colours. X runs across the item, y from the back or the wall to the front and z up, in cells.
 * Tilted or front-facing shapes are built at the origin, turned and only then moved, because a
 * later turn would swing them away from their place. The speaker has a moving part timed by
 * MusicalInstruments, and the curtain's window gets its night colours through NightDimming.
 */
namespace Casolet.Content.Things.Music;

public static class MusicRoomFurniture
{
    const uint Plum = 0x9C6B8E, Rose = 0xE59AA6, Cream = 0xFFF4E2;

    public static Model3D VelvetSofa()
    {
        var sofa = Model3D.OnFloor(103830, SubTab.Sofa, 40, 19).Sit(13, 11, 10).Sit(27, 11, 10);
        var velvet = Cloth.Velvet(Plum);
        sofa.Add(velvet,
            Blend(1.6, Block(V(2, .6, 4), V(38, 5.6, 21), 2.4), Block(V(1, 3, 3.6), V(39, 17.6, 8.4), 2)),
            Rod(V(3, 5, 12), V(3, 17, 12), 2.4), Rod(V(37, 5, 12), V(37, 17, 12), 2.4),
            Block(V(1, 4, 4), V(5, 17.4, 12), 1.6), Block(V(35, 4, 4), V(39, 17.4, 12), 1.6));
        sofa.Add(Cloth.Velvet(0xAE7C9F), Cushion(V(12.6, 11.4, 9.4), 7.6, 6.4, 1.7), Cushion(V(27.4, 11.4, 9.4), 7.6, 6.4, 1.7));
        // The studs are partly sunk in the backrest, whose front is at y 5.6. They alternate
        // between the heights 14 and 17.
        for (var i = 0; i < 8; i++)
            sofa.Add(Surfaces.Gold, Ball(V(6 + i * 4, 5.9, 14 + i % 2 * 3), .42));
        foreach (float x in new[] { 4, 36 })
            foreach (var y in new[] { 3, 15.6f })
                sofa.Add(Surfaces.Gold, Lathe(V(x, y, 0), .2, (.6, 0), (1, 4.4)));
        sofa.Add(Cloth.Felt(0xF6CB62), Slab(Star(3.4), 1.8, .8).Turn(Vector3.UnitX, -16).Move(8, 8.4f, 13));
        return sofa;
    }

    public static Model3D DrumTable()
    {
        // The table top starts at 8.6 and is .8 thick, which gives the surface height of 9.4.
        var table = Model3D.OnFloor(103831, SubTab.Table, 18, 18).AddTopSurface(9.4, 3, 3, 15, 15).MarkAsRound();
        table.Add(Surfaces.Painted(0x7FB8C4) with { Gloss = 1 }, Drum(V(9, 9, 1), 8.2, 7.6, .4));
        table.Add(Surfaces.Paper, Drum(V(9, 9, 8.6), 8, .8, .3)).Add(Surfaces.Gold, Ring(V(9, 9, 8.8), 8.4, .55), Ring(V(9, 9, 1.2), 8.4, .55));
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10);
            // SinCos returns the sine first, so next is the sine and on the cosine of the angle
            // half a step further. The two rods form a V: for i = 0, from the upper point at 0
            // degrees down to 18 degrees and up again to 36, where the next V begins. The tenth V
            // ends at 360 degrees and closes the ring.
            var (next, on) = MathF.SinCos((i + .5f) * MathF.Tau / 10);
            table.Add(Surfaces.Paper,
                Rod(V(9 + cos * 8.5, 9 + sin * 8.5, 8), V(9 + on * 8.5, 9 + next * 8.5, 1.8), .22),
                Rod(V(9 + on * 8.5, 9 + next * 8.5, 1.8),
                    V(9 + MathF.Cos((i + 1) * MathF.Tau / 10) * 8.5, 9 + MathF.Sin((i + 1) * MathF.Tau / 10) * 8.5, 8), .22));
        }
        return table;
    }

    public static Model3D RecordCabinet()
    {
        // Only the part up to x 12 can carry things, because the turntable stands from x 14 on.
        var cabinet = Model3D.OnFloor(103832, SubTab.Cabinet, 30, 13).AddTopSurface(15, 0, 0, 12, 13);
        // The block that is cut out reaches to y 30, far beyond the front at 12.6, so the cabinet
        // is open there but keeps its back and sides.
        cabinet.Add(Wood.Walnut,
            Cut(Block(V(0, 0, 3), V(30, 12.6, 15), .7), Block(V(1.4, 3, 4.4), V(28.6, 30, 13.6), .4), .2),
            Block(V(14.4, 1, 4), V(15.6, 12, 14), .2));
        uint[] sleeves = [0xEF9BAA, 0x86C7B5, 0xF3C65B, 0x8FB8E8, 0xFFF3DF, 0xC4B0EC, 0xE98A6B];
        // Fifteen records stand on each side of the divider. The colour index moves by 3, and by
        // one more after every seven records: 0, 3, 6, 2, 5, 1, 4, then 1, 4 and so on. Neither
        // step is a multiple of 7, so neighbours never have the same colour.
        for (var i = 0; i < 30; i++)
            cabinet.Add(new Surface(Rgb(sleeves[(i * 3 + i / 7) % 7])),
                Block(V((i < 15 ? 1.8 : 16) + i % 15 * .83, 3.4 + HashNoise(i, 2) * .6, 4.6),
                    V((i < 15 ? 2.5 : 16.7) + i % 15 * .83, 11.6, 12.6), .1));
        foreach (var x in new[] { 2.6f, 27.4f })
            foreach (var y in new[] { 2.4f, 10.4f })
                cabinet.Add(Wood.Pale, Lathe(V(x, y, 0), .15, (.5, 0), (.9, 3.4)));
        // A turntable stands on the cabinet.
        cabinet.Add(Wood.Honey, Block(V(14, 1, 15), V(28.6, 11.8, 17), .5))
            .Add(Surfaces.Ink, Drum(V(20, 6.4, 17), 4.4, .5, .1))
            .Add(Surfaces.Painted(0xF3C65B), Drum(V(20, 6.4, 17.4), 1.5, .3, .1));
        cabinet.Add(Surfaces.Silver, Rod(V(27, 2.6, 17.8), V(23.4, 7.4, 18), .3), Ball(V(27, 2.6, 17.8), .8));
        return cabinet;
    }

    /// <summary>A bookshelf whose top is a keyboard.</summary>
    public static Model3D PianoShelf()
    {
        var shelf = Model3D.OnFloor(103833, SubTab.Shelf, 25, 9).AddTopSurface(38, 0, 0, 25, 9);
        var white = Surfaces.Painted(Cream);
        shelf.Add(white, Block(V(0, 0, 0), V(1.6, 9, 38), .4), Block(V(23.4, 0, 0), V(25, 9, 38), .4), Block(V(.4, 0, 1), V(24.6, .8, 37), .2));
        // The boards end at z + 1, so their upper sides are at 2.6, 14, 26 and 37. The books,
        // basket, bear and globe below are placed at the first three of these heights and must
        // follow if a board moves.
        foreach (var z in new[] { 1.6f, 13, 25, 36 })
            shelf.Add(white, Block(V(0, 0, z - .6), V(25, 9, z + 1), .35));
        for (var i = 0; i < 10; i++)
        {
            shelf.Add(Surfaces.China(0xFFFDF6), Block(V(i * 2.5 + .1, 0, 34.6), V(i * 2.5 + 2.4, 9.2, 38), .3));
            // The black keys end at y 5.6 and the white ones at 9.2, so the front of the shelf
            // shows only white keys. They are centred on the borders, for example at 2.5 for i =
            // 0.
            if (i % 7 is not (2 or 6) && i < 9)
                shelf.Add(Surfaces.Ink, Block(V(i * 2.5 + 1.75, 0, 37), V(i * 2.5 + 3.25, 5.6, 38.3), .3));
        }
        shelf.AddBooks(2.4f, 14, 2.6f, 3);
        shelf.AddBasket(V(18.4, 4.4, 2.6));
        shelf.AddTeddyBear(V(6, 4.4, 14));
        shelf.AddBooks(10, 22.4f, 14, 6);
        shelf.AddBooks(2.4f, 12, 26, 8);
        shelf.AddGlobe(V(18, 4.4, 26));
        return shelf;
    }

    /// <summary>A lamp in the shape of an eighth note.</summary>
    public static Model3D NoteLamp()
    {
        // The light is inside the shade, which reaches from 24.4 to 31.4.
        var lamp = Model3D.OnFloor(103834, SubTab.Lamp, 12, 9).AddLight(8, 4.5, 27, shade: LampshadeType.Cloth);
        // The tilted head of the note would reach about half a cell below the floor. Both keeps
        // only what is also inside the block, which starts at z 0, and so gives the lamp a flat
        // foot.
        lamp.Add(Surfaces.Painted(0x64498A),
            Both(Egg(Vector3.Zero, V(4.9, 3.4, 2.7)).Turn(Vector3.UnitY, -12).Move(4.8, 4.5, 2.3), Block(V(-1, 0, 0), V(12, 9, 9), .3), .4),
            Rod(V(8, 4.5, 3), V(8, 4.5, 25), .9),
            // The note's flag is a crescent that ends at the stem.
            Both(Cut(Disc(6.4, 16.6, 6, 2), Disc(5, 14.6, 5.6, 9), .4), Block(V(8, 0, 9), V(14, 9, 25), 0), .2));
        lamp.Add(Surfaces.Gold, Ball(V(8, 4.5, 32.4), .8));
        // The inner shape starts one cell below the shade, which opens it at the bottom. It ends
        // at 23.4 + 7.4 = 30.8, so the top stays closed.
        lamp.Add(Surfaces.Lampshade(0xFFEBC0),
            Cut(Lathe(V(8, 4.5, 24.4), .4, (5, 0), (2.8, 7)), Lathe(V(8, 4.5, 23.4), .3, (4.6, 0), (2.3, 7.4)), .2));
        return lamp;

        // Starting at -thick / 2 keeps the disc centred on y 4.5, in line with the stem. The disc
        // that cuts the crescent is 9 thick instead of 2, so it goes through the whole flag.
        static Shape Disc(double x, double z, double radius, double thick) =>
            Drum(V(0, 0, -thick / 2), radius, thick, .5).Turn(Vector3.UnitX, -90).Move(x, 4.5, z);
    }

    public static Model3D VinylRug()
    {
        var rug = Model3D.Rug(103835, 34, 34);
        // The grooves are rings around the centre, 2.2 apart and .35 wide. Those within 6 cells
        // are hidden by the label.
        rug.Add(Cloth.Felt(0x5C4B57) with { Pattern = p => Rgb((V(p.X - 17, p.Y - 17, 0).Length() % 2.2f) < .35f ? 0x7B6674u : 0x5C4B57u) },
            Drum(V(17, 17, 0), 16.6, .7, .3));
        // Each disc starts a little lower than the one below it ends, so no gaps appear. The tops
        // are at 1, 1.2 and 1.4, over .7 for the rug itself.
        rug.Add(Cloth.Felt(0xF3C65B), Drum(V(17, 17, .3), 6, .7, .2))
            .Add(Cloth.Felt(0xEF9BAA), Drum(V(17, 17, .6), 3.6, .6, .2))
            .Add(Cloth.Felt(Cream), Drum(V(17, 17, .9), 1, .5, .1));
        return rug;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D KeyRunner()
    {
        var rug = Model3D.Rug(103836, 42, 13);
        // A line every 3 cells divides the rug into 42 / 3 = 14 white keys, which are two octaves.
        rug.Add(Cloth.Felt(0xFFF8EC) with { Pattern = p => Rgb(p.X % 3 < .22f ? 0xD9C7B8u : 0xFFF8ECu) }, Block(V(0, 0, 0), V(42, 13, .7), .3));
        // The black keys lie over the lines between the white keys. The loop stops at 13 because
        // the last white key has no neighbour, and leaving out 2, 6 and 9 gives ten black keys.
        for (var i = 0; i < 13; i++)
            if (i % 7 is not (2 or 6))
                rug.Add(Cloth.Felt(0x54434E), Block(V(i * 3 + 2.2, 0, .3), V(i * 3 + 3.9, 8, 1), .3));
        return rug;
    }

    public static Model3D MusicStand()
    {
        var stand = Model3D.OnFloor(103837, SubTab.Instrument, 13, 9);
        stand.Add(Surfaces.Gold, Rod(V(6.5, 4, 1.4), V(6.5, 4, 19), .45));
        // 2.1 radians are almost a third of a turn, so the three feet are spread evenly.
        for (var i = 0; i < 3; i++)
            stand.Add(Surfaces.Gold, BentRod(
                V(6.5, 4, 4),
                V(6.5 + MathF.Cos(i * 2.1f + .5f) * 3, 4 + MathF.Sin(i * 2.1f + .5f) * 3, 3),
                V(6.5 + MathF.Cos(i * 2.1f + .5f) * 4.4, 4 + MathF.Sin(i * 2.1f + .5f) * 4.2, .4), .4, .4));
        // Everything on the desk is laid out as if it stood upright, with its lower edge at z 0.
        // Sending each shape through here gives them the same tilt, so that pages and notes stay
        // flat on the wood.
        Shape Lean(Shape shape) => shape.Turn(Vector3.UnitX, 18).Move(6.5f, 4.4f, 18);
        stand.Add(Wood.Cherry, Lean(Block(V(-6.4, 0, 0), V(6.4, .8, 9.4), .3)), Lean(Block(V(-6.4, 0, -.4), V(6.4, 2.4, .4), .3)));
        stand.Add(Surfaces.Paper, Lean(Block(V(-5.4, .9, .6), V(-.1, 1.2, 8.4), .1)), Lean(Block(V(.1, .9, .6), V(5.4, 1.2, 8.4), .1)));
        // Two joined notes on the left page, and one on the right page
        foreach (var x in new[] { -4.2, -1.8, 2.2 })
            stand.Add(Surfaces.Ink, Lean(Egg(V(x, 1.3, 2.6), V(.9, .3, .75))), Lean(Rod(V(x + .7, 1.3, 2.6), V(x + .7, 1.3, 6.6), .25)));
        // The beam covers the stems of the first two notes, which are at -4.2 + .7 = -3.5 and -1.8
        // + .7 = -1.1. The rod is the flag of the third, whose stem is at 2.9.
        stand.Add(Surfaces.Ink, Lean(Block(V(-3.7, 1.1, 5.8), V(-.9, 1.5, 6.9), .1)), Lean(Rod(V(2.9, 1.3, 6.5), V(4.3, 1.3, 4.8), .35)));
        return stand;
    }

    /// <summary>A bed whose quilt looks like sheet music.</summary>
    public static Model3D EncoreBed()
    {
        var bed = Model3D.OnFloor(103838, SubTab.Bed, 32, 44).Sit(16, 22, 10);
        bed.Add(Wood.Walnut,
            Block(V(0, 0, 0), V(32, 2.8, 14), .9),
            Block(V(.6, 1, 1.8), V(31.4, 43.4, 6), 1),
            Block(V(0, 41, 0), V(32, 43.8, 9), .9));
        bed.Add(Cloth.Velvet(Rose),
            Blend(1, Block(V(1, .2, 10), V(31, 3, 24), 1.3), Drum(Vector3.Zero, 8, 2.8, 1.2).Turn(Vector3.UnitX, -90).Move(16, .2f, 22)));
        bed.Add(Cloth.Linen(Cream),
            Block(V(1.6, 3, 5), V(30.4, 41, 9.4), 1.9),
            Cushion(V(9.6, 8, 10.6), 6.2, 4, 1.9), Cushion(V(22.4, 8, 10.6), 6.2, 4, 1.9));
        // The five lines are .8 wide and 2 apart, from 19.4 to 28.2. The condition p.Y > 38
        // colours a band at the foot end.
        var quilt = Cloth.Felt(Plum) with
        {
            Pattern = p => Rgb(p.Y > 38
                || p.Y is > 19.4f and < 20.2f or > 21.4f and < 22.2f or > 23.4f and < 24.2f or > 25.4f and < 26.2f or > 27.4f and < 28.2f
                ? 0xE9C9D4u : 0x9C6B8Eu),
        };
        bed.Add(quilt, Block(V(1, 15, 5.2), V(31, 41.4, 10.8), 2));
        // The notes lie in the gaps between the lines, such as y 21 between 20.2 and 21.4. The
        // stems point to the pillows. The longest reach is 21 - 6 = 15, where the quilt begins, so
        // a note can't move further up without a shorter stem.
        foreach (var (x, y) in new[] { (7f, 25f), (13, 21), (19, 27), (25, 23) })
            bed.Add(Cloth.Felt(Cream), Egg(V(x, y, 10.9), V(1.4, 1.1, .5)), Rod(V(x + 1.2, y, 11), V(x + 1.2, y - 6, 11), .28));
        return bed;
    }

    /// <summary>
    /// The gold balls grow and shrink in a loop of exactly one beat. It starts and ends at position
    /// 0, so it repeats without a jump. The larger ball's radius grows by .45, and the travel of .5
    /// covers that: MovingPart rounds .5 * 7.6 * 1.2 to 5 steps between the smallest and the
    /// largest ball.
    /// </summary>
    public static Model3D Speaker()
    {
        var speaker = Model3D.OnFloor(103839, SubTab.Ornament, 11, 10).AddTopSurface(24, 0, 0, 11, 9).AddEffect("Music", 5.5, 10, 24);
        speaker.Sound = "SFX_P107Music_Electronic";
        speaker.Add(Wood.Honey, Block(V(0, 0, 1), V(11, 9, 24), .8)).Add(Surfaces.Ink, Block(V(.6, .6, 0), V(10.4, 8.4, 1.4), .3));
        void Cone(double z, double r) =>
            speaker.Add(Surfaces.Painted(Cream), Ring(Vector3.Zero, r, .5).Turn(Vector3.UnitX, 90).Move(5.5f, 9, (float)z))
                .Add(Cloth.Felt(0x5C4B57), Drum(Vector3.Zero, r, .5, .1).Turn(Vector3.UnitX, -90).Move(5.5f, 8.8f, (float)z));
        Cone(8, 4);
        Cone(17.6, 2.7);
        // The middle of each cone bulges on every beat.
        return speaker.Add(MovingPart.Change(
            bulge => Model3D.Part().Add(Surfaces.Gold, Ball(V(5.5, 9.3, 8), 1.28 + .45 * bulge), Ball(V(5.5, 9.3, 17.6), .86 + .3 * bulge)),
            travel: .5, (0, 0), (.1, 1), (MusicalInstruments.SecondsPerBeat, 0)));
    }

    /// <summary>A record that is half out of its cover. A note is printed on the cover.</summary>
    public static Model3D RecordsOnWall()
    {
        var records = Model3D.OnWall(103840, SubTab.Picture, 24, 2);
        var middle = V(16.8, .2, 6.9);
        // Taking Y from the point itself leaves only the distance in the plane of the wall.
        // Grooves are tested first, so they also cross the light. The light is two opposite wedges
        // along the diagonal: a point 3 to the right and 3 above the middle has a difference of 0
        // and is lit, while one straight above has a difference as large as its distance and is
        // not.
        records.Add(Surfaces.Ink with
        {
            // Grooves, and reflected light on both sides of the label
            Pattern = p => (p - middle with { Y = p.Y }).Length() % 1.2f < .3f ? Rgb(0x7B5A5E)
                : MathF.Abs(p.X - middle.X - (p.Z - middle.Z)) < .45f * (p - middle with { Y = p.Y }).Length() ? Rgb(0x9A7A80) : Surfaces.Ink.Color,
        }, Disc(middle, 6.5, .7));
        records.Add(Surfaces.Painted(0xF3C65B), Disc(middle + V(0, .4, 0), 2.6, .6)).Add(Surfaces.Paper, Ball(middle + V(0, 1, 0), .5));
        // The cover ends at x 14, just before the record's label, which starts at 16.8 - 2.6 =
        // 14.2. It is also thicker than the record and so hides its left side.
        records.Add(Surfaces.Painted(0x5DBFB2), Block(V(.3, .1, .1), V(14, 1.5, 13.8), .35));
        records.Add(Surfaces.Paper, Egg(V(5, 1.5, 4), V(2, .4, 1.5)), Egg(V(10.2, 1.5, 5), V(2, .4, 1.5)),
            Rod(V(6.5, 1.5, 4), V(6.5, 1.5, 10.4), .45), Rod(V(11.7, 1.5, 5), V(11.7, 1.5, 11.4), .45),
            Rod(V(6.5, 1.5, 10.2), V(11.7, 1.5, 11.2), .8));
        return records;

        static Shape Disc(Vector3 at, double radius, double thick) => Drum(Vector3.Zero, radius, thick, .2).Turn(Vector3.UnitX, -90).Move(at);
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D TrumpetOnWall()
    {
        var trumpet = Model3D.OnWall(103841, SubTab.WallOrnament, 20, 5);
        // The bell is hollowed by a shape that reaches to 6.4, beyond its end at 6, so the mouth
        // is open. The turn around y then points it to the right. The two tubes at the heights 1
        // and 5 are joined by a bend at each end.
        trumpet.Add(Surfaces.Gold,
            Rod(V(1, 2.6, 5), V(14, 2.6, 5), .6),
            Cut(Lathe(Vector3.Zero, .2, (.6, 0), (1.2, 3), (3.3, 6)), Lathe(V(0, 0, 3), .2, (.4, 0), (2.9, 3.4)), .2)
                .Turn(Vector3.UnitY, 90).Move(13.6, 2.6f, 5),
            Lathe(Vector3.Zero, .2, (1.2, 0), (.5, 1.4)).Turn(Vector3.UnitY, 90).Move(0, 2.6f, 5),
            BentRod(V(5, 2.6, 5), V(1.4, 2.6, 3), V(5, 2.6, 1), .6, .6), Rod(V(5, 2.6, 1), V(13, 2.6, 1), .6),
            BentRod(V(13, 2.6, 1), V(16.6, 2.6, 3), V(13, 2.6, 5), .6, .6));
        for (var i = 0; i < 3; i++)
            trumpet.Add(Surfaces.Gold, Rod(V(6.6 + i * 2.2, 2.6, 1), V(6.6 + i * 2.2, 2.6, 6.4), .85))
                .Add(Surfaces.China(0xEF7F8E), Ball(V(6.6 + i * 2.2, 2.6, 7.4), .75));
        return trumpet;
    }

    /// <summary>
    /// Passes the overload below to NightDimming.Over, which needs a method that builds the window
    /// with a given dimming function.
    /// </summary>
    public static Model3D StageCurtain() => NightDimming.Over(StageCurtain);

    /// <summary>
    /// Only the view through the glass goes through dimAtNight. The frame, curtains and gold keep
    /// their colours.
    /// </summary>
    static Model3D StageCurtain(Func<Vector3, Vector3> dimAtNight)
    {
        var window = Model3D.OnWall(103842, SubTab.Window, 30, 5);
        window.Add(Surfaces.Painted(Cream), Block(V(2, 0, 2), V(28, 1.4, 27), .5));
        // The lower colour ends in a wave between the heights 6 and 10, like hills in front of the
        // sky.
        window.Add(new Surface(Rgb(0xA9BEE8))
        {
            Emission = .2f,
            Pattern = p => dimAtNight(Rgb(p.Z < 8 + 2 * MathF.Sin(p.X * .4f) ? 0x8FA6D6u : 0xB9C6EEu)),
        }, Block(V(3.6, .8, 3.6), V(26.4, 1.6, 25.4), .2));
        window.Add(Surfaces.Painted(Cream), Rod(V(15, 1.8, 3), V(15, 1.8, 26), .5), Rod(V(3, 1.8, 14), V(27, 1.8, 14), .5));
        var velvet = Cloth.Velvet(0xC9596B);
        foreach (var side in new[] { 0, 1 })
            for (var i = 0; i < 4; i++)
            {
                // The right side mirrors the left around x 15. The folds are 2 apart at the top
                // but only .5 at the bottom, so the curtain looks gathered.
                var x = side == 0 ? 1.6f + i * 2 : 28.4f - i * 2;
                window.Add(velvet, BentRod(V(x, 3, 28), V(x, 3.2, 12), V(side == 0 ? 2 + i * .5 : 28 - i * .5, 3, 0), 1.2, 1));
            }
        window.Add(velvet, Block(V(0, 2, 25.6), V(30, 4.6, 30), 1.2))
            .Add(Surfaces.Gold, Rod(V(.4, 3.6, 25.6), V(29.6, 3.6, 25.6), .4), Ball(V(3, 4, 8.4), .9), Ball(V(27, 4, 8.4), .9));
        return window;
    }

    /// <summary>A tuba that is used as a plant pot.</summary>
    public static Model3D TubaPlant()
    {
        var plant = Model3D.OnFloor(103843, SubTab.Plant, 13, 12);
        Shape Coil(double radius, double y, double z) => Ring(Vector3.Zero, radius, .95).Turn(Vector3.UnitX, 90).Move(6.5, y, z);
        plant.Add(Wood.Walnut, Drum(V(6.5, 6, 0), 4.6, 1.4, .5));
        // Only the bell is hollow: the cut starts at 15 and goes past the rim at 18.4. The soil at
        // 16.4 fills its lower part.
        plant.Add(Surfaces.Gold,
            Cut(Lathe(V(6.5, 5, 0), .4, (1.2, 1), (1.5, 8), (2.4, 13), (3.4, 16), (5.9, 18.4)), Lathe(V(6.5, 5, 15), .3, (1.6, 0), (5.2, 4)), .2),
            Coil(3.9, 6.2, 6), Coil(2.2, 7.8, 6.6),
            BentRod(V(10.3, 6.2, 6), V(12.2, 7, 10), V(10.6, 9.6, 13), .75, .6),
            Lathe(V(10.6, 9.6, 12.6), .2, (.6, 0), (1.1, 1.3)));
        foreach (var x in new[] { 4.7f, 6.5f, 8.3f })
            plant.Add(Surfaces.Silver, Rod(V(x, 9, 4), V(x, 9, 9.4), .75)).Add(Surfaces.China(0xFFF3E2), Drum(V(x, 9, 9.8), .7, .8, .25));
        plant.Add(Surfaces.Soil, Drum(V(6.5, 5, 16.4), 3.6, .8, .2));
        // Each leaf is first tilted, by 58 to 79 degrees, then turned around the upright axis and
        // moved to the soil. In the other order, all would lean to the same side. Steps of 137
        // degrees spread the leaves without stacking them: 0, 137, 274, then 51.
        for (var i = 0; i < 14; i++)
            plant.Add(Leaves.Greens[i % 3],
                Leaves.Blade(9 + 3 * HashNoise(i, 3), 1.5f, .05f)
                    .Turn(Vector3.UnitY, -58 - i % 4 * 7).Turn(Vector3.UnitZ, i * 137).Move(6.5f, 5, 16.8f));
        return plant;
    }
}
