/*
 * Builds two musical instruments for tables, a concertina and a rack of five bells. Each is drawn
 * in a plain part at its own size, then Put scales it onto the table model, which also gets a
 * sound. The concertina stands still, while MovingPart.Change calls RingingBells with a beat to
 * get the bells' pose. That pose depends on the beat alone, so beats can be asked for in any
 * order.
 */
using Casolet.Content.Things.Music;

namespace Casolet.Content.Things.Gifts;

/// <summary>Gifts from the musician, one of the player's neighbours.</summary>
[ObtainedBy(WayToObtain.Visitor)]
public static class MusicianGifts
{
    public static Model3D StretchingConcertina()
    {
        var box = Model3D.Part();
        var six = Curve(a => P(Math.Sin(a + .5236), Math.Cos(a + .5236)), 6);
        // Places a shape on the arc that the concertina's folds form.
        Shape Along(Shape shape, double degrees) => shape.Move(0, 0, 19).Turn(Vector3.UnitY, degrees).Move(8, 3, -15.4);
        // Slab gets thick / radius because Scale(radius) enlarges the thickness too: for an end
        // plate 1.7 / 3.1 is about .55, and times 3.1 it is 1.7 again.
        Shape Fold(double radius, double thick, double degrees) =>
            Along(Slab(six, thick / radius, .1).Turn(Vector3.UnitZ, 90).Scale(radius), degrees);
        const int folds = 13;
        // The angles run from -14.4 to 14.4 in steps of 2.4 degrees. On an arc of radius 19 a step
        // is about .8, less than the .85 thickness, so neighbours overlap. The odd count puts a
        // wide fold at both ends.
        for (var i = 0; i < folds; i++)
            box.Add(Surfaces.Painted(i % 2 == 0 ? 0xFFF3DFu : 0x62B8AC), Fold(i % 2 == 0 ? 2.8 : 2.3, .85, -14.4 + 28.8f * i / (folds - 1)));
        foreach (var side in new[] { -1, 1 })
        {
            box.Add(Surfaces.Painted(0xD9515E) with { Gloss = 1 }, Fold(3.1, 1.7, side * 18.6));
            box.Add(Surfaces.Gold, Fold(3.15, .5, side * 16));
            for (var i = 0; i < 6; i++)
                box.Add(Surfaces.Gold, Along(Ball(V(side * .95, i % 3 * 1.2 - 1.2, i / 3 * 1.3 - .65), .42), side * 18.6));
        }
        var small = Model3D.OnTables(104270, SubTab.Instrument, 13, 5).Put(box, V(0, 0, 0), .82);
        small.Sound = "SFX_P107Music_Electronic";
        return small;
    }

    public static Model3D FiveBells()
    {
        var bells = Model3D.Part();
        bells.Add(Wood.Honey,
            Block(V(0, 0, 0), V(1.6, 5, 1), .4), Block(V(15.4, 0, 0), V(17, 5, 1), .4),
            Rod(V(.8, 2.5, .6), V(.8, 2.5, 9.4), .55), Rod(V(16.2, 2.5, .6), V(16.2, 2.5, 9.4), .55),
            Rod(V(.2, 2.5, 9.4), V(16.8, 2.5, 9.4), .6));
        // The frame and the bells need the same origin and the same .83 scale, or the bells would
        // leave the rail at height 9.4.
        var small = Model3D.OnTables(104271, SubTab.Instrument, 14, 4).AddEffect("Music", 7, 2, 11, .8).Put(bells, V(0, 0, 0), .83);
        small.Sound = "SFX_P102Sea_Conch";
        // The last of the five bells has stopped swinging after six beats.
        return small.Add(MovingPart.Change(beat => Model3D.Part().Put(RingingBells(beat), V(0, 0, 0), .83), travel: 1.1,
            (0, 0), (MusicalInstruments.SecondsPerBeat * 6, 6), (MusicalInstruments.SecondsPerBeat * 8, 6)));
    }

    /// <summary>Five bells that start to swing one after another, one per beat.</summary>
    static Model3D RingingBells(double beat)
    {
        var bells = Model3D.Part();
        uint[] colors = [0xE8606C, 0xF59A55, 0xF7C04E, 0x62B58A, 0x5FA8D8];
        for (var i = 0; i < 5; i++)
        {
            // Bell i rests until beat i, then swings once per beat for two beats while the squared
            // factor fades to 0. A quarter of a beat in, the angle is 14 * 1 * .766, about 10.7
            // degrees.
            double r = 1.65 - i * .13, beats = Math.Clamp(beat - i, 0, 2), angle = 14 * Math.Sin(beats * Math.Tau) * Math.Pow(1 - beats / 2, 2);
            Shape Hang(Shape shape) => shape.Turn(Vector3.UnitX, angle).Move(3.3 + i * 2.6, 2.5, 9.4);
            var at = V(0, 0, -1.1 - r * 2.1);
            bells.Add(Surfaces.China(colors[i]), Hang(Lathe(at, .15,
                (r, 0), (r * .97, r * .22), (r * .78, r * .6), (r * .66, r * 1.1), (r * .58, r * 1.5), (r * .4, r * 1.82), (.1, r * 1.95))));
            bells.Add(Surfaces.Gold, Hang(Ball(at, r * .36)), Hang(Ring(Vector3.Zero, .75, .24).Turn(Vector3.UnitX, 90).Move(0, 0, -.5)));
        }
        return bells;
    }
}
