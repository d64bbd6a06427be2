/*
 * Builds instruments and a gramophone, some of which move in time with the home's music. The loops
 * last whole numbers of beats, derived from SecondsPerBeat: two for the xylophone's mallet and
 * four for the cymbals and the record label. A changed tempo therefore reaches all of them, and
 * also the speaker in MusicRoomFurniture. Guitar and cello get their bodies from one helper and
 * lean their parts back with a local function, which keeps strings, neck and body aligned.
 */
namespace Casolet.Content.Things.Music;

public static class MusicalInstruments
{
    /// <summary>The tempo of the home's music: 92 beats per minute.</summary>
    internal const double SecondsPerBeat = 60 / 92d;

    /// <summary>
    /// A copy of the cherry wood with more gloss, shared by the cello and the harp.
    /// </summary>
    static readonly Surface varnish = Wood.Cherry with { Gloss = 1.2f, Roughness = .2f };

    /// <summary>
    /// Blends a wide lower egg with a smaller upper one. They overlap only from -.05 to .05 times
    /// the size, so the blend forms the waist. At size 5, the body reaches from about -9.75 to
    /// 7.75, and callers flatten it with a block.
    /// </summary>
    static Shape Body(double size, double waist) =>
        Blend(size * .5, Egg(V(0, 0, -size * .95), V(size * 1.15, size * .36, size)), Egg(V(0, 0, size * .75), V(size * .9, size * .34, size * .8)));

    public static Model3D GuitarOnStand()
    {
        var guitar = Model3D.OnFloor(103810, SubTab.Instrument, 13, 9);
        guitar.Sound = "SFX_P104Rose_Piano_02";
        guitar.Add(Wood.Walnut,
            Rod(V(3, 6, 0), V(6.4, 2, 10), .5), Rod(V(10, 6, 0), V(6.6, 2, 10), .5),
            Rod(V(6.5, .6, 0), V(6.5, 2, 16), .5),
            Rod(V(3, 6, 3), V(10, 6, 3), .5));
        Shape Lean(Shape shape) => shape.Turn(Vector3.UnitX, 9).Move(6.5f, 4.6f, 10);
        // The body would be 1.8 cells deep on both sides of its middle. The block limits this to
        // 1.5, which makes front and back flat.
        guitar.Add(Wood.Honey with { Gloss = 1.1f, Roughness = .2f }, Lean(Both(Body(5, 1), Block(V(-9, -1.5, -14), V(9, 1.5, 14), .8), .6)));
        guitar.Add(Surfaces.Ink, Lean(Drum(Vector3.Zero, 1.6, .4, .1).Turn(Vector3.UnitX, -90).Move(0, 1.5f, 1.4f)));
        guitar.Add(Wood.Walnut,
            Lean(Block(V(-.8, .8, 4), V(.8, 2.2, 21), .3)),
            Lean(Block(V(-1.4, .5, 20), V(1.4, 1.6, 25), .5)),
            Lean(Block(V(-1.8, 1.4, -5), V(1.8, 2.2, -4), .2)));
        for (var i = 0; i < 4; i++)
            guitar.Add(Surfaces.Silver, Lean(Rod(V(-.6 + i * .4, 2.4, -4.6), V(-.5 + i * .33, 2.3, 22), .07)));
        return guitar;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D Cello()
    {
        var cello = Model3D.OnFloor(103811, SubTab.Instrument, 15, 10);
        cello.Sound = "SFX_P104Rose_Piano_02";
        Shape Lean(Shape shape) => shape.Turn(Vector3.UnitX, 7).Move(7.5f, 4.8f, 12.4f);
        // The two balls cut the notches at the sides of the waist.
        cello.Add(varnish, Lean(Cut(
            Cut(Both(Body(6.2, 1), Block(V(-9, -2, -14), V(9, 2, 14), 1), .6), Ball(V(-6.6, 0, .2), 2.2), .4),
            Ball(V(6.6, 0, .2), 2.2), .4)));
        cello.Add(Wood.Walnut,
            Lean(Block(V(-.8, 1.2, 3), V(.8, 2.8, 24), .3)),
            Lean(Ball(V(0, 1.6, 24), 1.5)),
            Lean(Block(V(-1.4, 1.8, -9), V(1.4, 2.9, -3), .4)),
            Drum(V(7.5, 5, 0), 4.4, 1.4, .5));
        foreach (var z in new[] { 19, 21.4 })
            cello.Add(Wood.Walnut, Lean(Rod(V(-2.6, 1.8, z), V(2.6, 1.8, z), .5)));
        cello.Add(Wood.Pale, Lean(Block(V(-2, 1.8, -2.6), V(2, 3.2, -1.6), .3)));
        for (var i = 0; i < 4; i++)
            cello.Add(Surfaces.Silver, Lean(Rod(V(-.7 + i * .46, 3, -3.4), V(-.5 + i * .33, 2.9, 22), .07)));
        cello.Add(Surfaces.Ink,
            Lean(BentRod(V(-3, 2.1, -2), V(-2, 2.3, .4), V(-3, 2.1, 2.4), .22, .22)),
            Lean(BentRod(V(3, 2.1, -2), V(2, 2.3, .4), V(3, 2.1, 2.4), .22, .22)));
        return cello;
    }

    public static Model3D Harp()
    {
        var harp = Model3D.OnFloor(103812, SubTab.Instrument, 20, 9);
        harp.Sound = "SFX_P102Sea_Harp";
        var gold = Surfaces.Gold with { Roughness = .35f };
        harp.Add(gold,
            Blend(1, Rod(V(3, 4.5, 1), V(2.4, 4.5, 33), 1, .9), BentRod(V(2.4, 4.5, 33), V(7, 4.5, 38), V(17.4, 4.5, 27), 1.1, 1)),
            Ball(V(2.4, 4.5, 34.4), 1.7));
        harp.Add(varnish, Rod(V(4.6, 4.5, 2), V(17.4, 4.5, 27), 2.2, 1.1), Block(V(1, 1.4, 0), V(10, 7.6, 2.2), .8));
        for (var i = 0; i < 12; i++)
        {
            // Dividing by 13 keeps the 12 strings away from both ends of the frame. The lower ends
            // follow the sloping sound box and the upper ones the curved neck, so the strings
            // shrink from about 29.7 cells to 3.9.
            var t = (i + 1) / 13f;
            harp.Add(Surfaces.Silver,
                Rod(V(5 + 12 * t, 4.5, 3.4 + 23 * t), V(3.6 + 13.4 * t, 4.5, 34.6 + 1.6 * MathF.Sin(t * 2.6f) - 8.4 * t * t), .09));
        }
        return harp;
    }

    public static Model3D DrumKit()
    {
        var kit = Model3D.OnFloor(103813, SubTab.Instrument, 32, 26).AddEffect("Music", 16, 5, 25, 1.4);
        kit.Sound = "SFX_P107Music_DrumSet";
        var shell = Surfaces.Painted(0xEE7F8E) with { Gloss = 1.2f };
        // Adds a drum whose bottom is centred on the given point. It is built upright, tilted by
        // lean, turned around the upright axis and then moved. With a lean of -90, the bass drum
        // lies on its side and faces the front.
        void Add(Vector3 at, double radius, double high, double lean, double turn)
        {
            Shape Put(Shape shape) => shape.Turn(Vector3.UnitX, (float)lean).Turn(Vector3.UnitZ, (float)turn).Move(at.X, at.Y, at.Z);
            kit.Add(shell, Put(Drum(Vector3.Zero, radius, high, .3)));
            // The skin starts .1 inside the shell and stands out by .25, so the two surfaces don't
            // coincide.
            kit.Add(Surfaces.Paper, Put(Drum(V(0, 0, high - .1), radius - .5, .35, .1)));
            kit.Add(Surfaces.Silver, Put(Ring(V(0, 0, high), radius, .35)), Put(Ring(V(0, 0, .2), radius, .35)));
        }
        Add(V(16, 13, 8), 7.4, 9, -90, 0);
        kit.Add(Surfaces.Gold, Slab(Star(3.2), .4, .1).Move(16, 22.4f, 8));
        kit.Add(Surfaces.Silver, Rod(V(16, 15, 14), V(16, 15, 18.4), .6), Rod(V(12, 15, 18.4), V(20, 15, 18.4), .6));
        Add(V(10.8, 15, 16.6), 4, 4.4, 14, 10);
        Add(V(21.2, 15, 16.6), 4, 4.4, 14, -10);
        Add(V(5.4, 11, 4), 4.8, 7, 0, 0);
        Add(V(26.6, 11, 6), 4.4, 4, 4, 0);
        kit.AddSplayedLegs(Surfaces.Silver, V(5.4, 11, 4.6), topRadius: 3.8, footRadius: 4.2, thick: .4, count: 3);
        kit.AddSplayedLegs(Surfaces.Silver, V(26.6, 11, 6.6), topRadius: 2.4, footRadius: 3.8, thick: .4, count: 3);
        foreach (var (x, high) in new[] { (3.4f, 25.6f), (28.6f, 23.6f) })
            kit
                .Add(Surfaces.Silver,
                    Rod(V(x, 4.6, 0), V(x, 4.6, high), .35),
                    Rod(V(x, 4.6, 4), V(x - 3, 6.4, .4), .4), Rod(V(x, 4.6, 4), V(x + 3, 6.4, .4), .4), Rod(V(x, 4.6, 4), V(x, 1.2, .4), .4))
                .Add(Cymbal(V(x, 4.6, high), struckAtBeat: x < 16 ? .5 : 2.5));
        return kit;

        // Each cymbal is struck once per bar, and then swings less each time.
        static MovingPart Cymbal(Vector3 at, double struckAtBeat)
        {
            // Two opposite sectors are brighter, as if they reflected light.
            var (brass, bright) = (Rgb(0xD9A03C), Rgb(0xFFE79E));
            // The eighth power is positive for both directions of the cosine, which gives two
            // opposite bright sectors. It also makes them narrow: at 45 degrees, only 1/16 of the
            // brightness is left.
            var metal = new Surface(brass)
            {
                Gloss = 1,
                Pattern = p => Vector3.Lerp(brass, bright, MathF.Pow(MathF.Cos(MathF.Atan2(p.Y - at.Y, p.X - at.X)), 8)),
            };
            var cymbal = Model3D.Part().Add(metal, Lathe(Vector3.Zero, .15, (4.8, 0), (4.6, .3), (1.6, .7)).Turn(Vector3.UnitX, -10).Move(at))
                .Add(metal, Ball(at + V(0, 0, .2), 1.2));
            (double Seconds, double Position)[] swings = [(0, 0), (.08, 1), (.3, -.6), (.52, .35), (.74, -.15), (.92, 0)];
            // The times must rise strictly, because MovingPart divides by the time between two
            // keys. So struckAtBeat must be above 0, and the swings, which take .92 seconds, must
            // end before the bar does. For beat 2.5 they end at 1.63 + .92 = 2.55 of 2.61 seconds.
            return MovingPart.Turn(cymbal, at, V(1, .5, 0), 8,
                [(0, 0), .. swings.Select(key => (struckAtBeat * SecondsPerBeat + key.Seconds, key.Position)), (SecondsPerBeat * 4, 0)]);
        }
    }

    public static Model3D Xylophone()
    {
        var toy = Model3D.OnTables(103814, SubTab.Toy, 15, 9).AddEffect("Music", 11.4, 3.8, 7, .9);
        toy.Sound = "SFX_P102Sea_Conch";
        toy.Add(Wood.Pale, Rod(V(1, 2.2, 1), V(14, 3.2, 1), .7), Rod(V(1, 7.4, 1), V(14, 6, 1), .7));
        uint[] colors = [0xEF7F8E, 0xF4A259, 0xF6CB62, 0x8CC97A, 0x6DBFC4, 0x7FA8E0, 0xB497E0];
        // The bars get shorter to the right, from 8.6 cells to 5.36.
        for (var i = 0; i < 7; i++)
            toy.Add(Surfaces.Painted(colors[i]) with { Gloss = 1.2f },
                Block(V(1 + i * 1.9, .4 + i * .24, 1.5), V(2.5 + i * 1.9, 9 - i * .3, 2.3), .3));
        // The mallet turns around the end of its handle, on an axis at right angles to it.
        // Position 1 lifts the head by about 1.5 cells. It is back on the sixth bar at beat 1,
        // bounces to a quarter of the angle and rests until beat 2.
        var mallet = Model3D.Part().Add(Wood.Honey, Rod(V(3, 8, 3), V(11, 4, 3.2), .25)).Add(Cloth.Felt(0xFFF6E6), Ball(V(11.4, 3.8, 3.4), .9));
        return toy.Add(MovingPart.Turn(mallet, V(3, 8, 3), V(-1, -2, 0), 9,
            (0, 0), (SecondsPerBeat * .4, 1), (SecondsPerBeat, 0), (SecondsPerBeat * 1.2, .25), (SecondsPerBeat * 1.4, 0), (SecondsPerBeat * 2, 0)));
    }

    /// <summary>Creates the label of a record that turns once per bar. One half is lighter, which shows that it turns.</summary>
    public static MovingPart TurningRecordLabel(Vector3 at, double radius, uint color)
    {
        var lighter = Vector3.Lerp(Rgb(color), Rgb(0xFFF3DF), .6f);
        // The dark dot in the middle is tested first, so it covers both halves.
        var paper = Surfaces.Painted(color) with
        {
            Pattern = p => Vector2.Distance(new(p.X, p.Y), new(at.X, at.Y)) < radius * .2 ? Surfaces.Ink.Color : p.X > at.X ? lighter : Rgb(color),
        };
        var label = Model3D.Part().Add(paper, Drum(at, radius, .3, .1));
        // At 92 beats per minute, this makes 23 turns per minute.
        return MovingPart.Rotate(label, at, Vector3.UnitZ, seconds: SecondsPerBeat * 4);
    }

    public static Model3D Gramophone()
    {
        var player = Model3D.OnTables(103815, SubTab.Ornament, 12, 12).AddEffect("Music", 6, 12, 20);
        player.Sound = "SFX_P104Rose_Phonograph";
        player.Add(Wood.Walnut, Block(V(1, 2, 0), V(11, 12, 4), .6)).Add(Wood.Cherry, Block(V(.6, 1.6, 0), V(11.4, 12.4, .9), .3));
        player.Add(Surfaces.Ink, Drum(V(6, 7.6, 4), 3.8, .5, .1)).Add(TurningRecordLabel(V(6, 7.6, 4.4), 1.9, 0xEE7F72));
        player.Add(Surfaces.Gold, BentRod(V(6, 2.4, 4), V(6, .6, 9), V(6, 4, 10), .6, .9));
        var horn = Lathe(Vector3.Zero, .3, (.9, 0), (1.5, 4), (3, 7), (5.6, 9.4));
        // The inner shape starts .6 above the narrow end, which stays closed, and goes beyond the
        // wide end at 9.4, which opens the horn. Cutting comes before the turn, so both shapes
        // still share one axis.
        player.Add(Surfaces.Gold,
            Cut(horn, Lathe(V(0, 0, .6), .3, (.4, 0), (1, 4), (2.5, 7), (5.4, 9.8)), .2).Turn(Vector3.UnitX, -58).Move(6, 3.6f, 9.8f));
        return player;
    }
}
