/*
 * Builds a piano from simple solids: body, keyboard, back, sheet music and pedals. The one method
 * starts a floor item, adds shapes grouped by surface and returns the finished model. X runs along
 * the keyboard, y from the back to the player and z up.
 */
namespace Casolet.Content.Things.Music;

public static class Instruments
{
    public static Model3D Piano()
    {
        const float length = 35, tall = 25;
        var body = Surfaces.Painted(0xFFF4E2);
        // The lid ends at tall + .8 = 25.8, which is the height given for the top surface. It is
        // written as a number here, so change both together.
        var piano = Model3D.OnFloor(103800, SubTab.Instrument, 35, 15).AddTopSurface(25.8, 0, 0, 35, 8).AddEffect("Music", 17.5, 5, 26.2, 1.3);
        piano.Sound = "SFX_P104Rose_Piano";
        piano.Add(body,
            Block(V(.4, 0, .8), V(length - .4, 8, tall), .6),
            Block(V(-.4, -.1, tall - .9), V(length + .4, 8.9, tall + .8), .6),
            Block(V(0, 6, 9), V(length, 14.5, 12), .7),
            Block(V(0, 6, 9.4), V(2.6, 14.2, 14.4), .8), Block(V(length - 2.6, 6, 9.4), V(length, 14.2, 14.4), .8));
        piano.Add(Wood.Pale,
            Block(V(2.4, 7.4, 11.6), V(length - 2.4, 8.8, 16.4), .35),
            Block(V(5, 7.5, 2.8), V(length - 5, 8.4, 8), .35),
            Lathe(V(1.7, 12.8, 0), .2, (.75, 0), (.65, 1.4), (1.05, 3), (.8, 7), (1.15, 9.4)),
            Lathe(V(length - 1.7, 12.8, 0), .2, (.75, 0), (.65, 1.4), (1.05, 3), (.8, 7), (1.15, 9.4)));

        // The back of the piano, with cloth between wooden posts
        piano.Add(Cloth.Felt(0xF2B5A4), Block(V(2, -.2, 2.6), V(length - 2, .4, tall - 2), .1));
        for (var i = 0; i < 5; i++)
            piano.Add(Wood.Upright(Wood.Pale), Block(V(1 + i * 7.75, -.45, 1.4), V(3 + i * 7.75, .4, tall - 1), .3));

        const int whites = 21;
        // The white keys fill the room between the two side blocks: (35 - 5.6) / 21 = 1.4 cells
        // each, from x 2.8 to 32.2.
        float first = 2.8f, key = (length - 5.6f) / whites;
        for (var i = 0; i < whites; i++)
        {
            piano.Add(Surfaces.China(0xFFFDF6), Block(V(first + i * key + .05, 8.6, 11.6), V(first + (i + 1) * key - .05, 13.8, 12.9), .16));
            // A black key covers the border to the next white key, except after the third and
            // seventh of an octave. This gives the usual groups of two and three.
            if (i % 7 is not (2 or 6) && i < whites - 1)
                piano.Add(Surfaces.Ink, Block(V(first + (i + 1) * key - .38, 8.6, 12.6), V(first + (i + 1) * key + .38, 11.8, 13.6), .18));
        }

        // Two sheets of music stand on the piano.
        piano.Add(Wood.Pale, Block(V(9, 8, 16.2), V(26, 10, 16.9), .25));
        foreach (float x in new[] { 11, 17.6 })
        {
            piano.Add(Surfaces.Paper with { Pattern = p => Rgb((p.Z - 17.2) % .8 < .22 && (p.Z - 17.2) % 3.2 < 2.4 ? 0xD8C6B6u : 0xFFFAEEu) },
                Block(V(x, 8.5, 16.9), V(x + 6.3, 8.9, 24), .15));
            for (var i = 0; i < 8; i++)
            {
                // Two rows of four notes. The rows are 3.2 apart because the staves in the paper's
                // pattern repeat at that distance.
                var note = V(x + .9 + i % 4 * 1.45, 8.85, 17.6 + i / 4 * 3.2 + HashNoise(i, (int)x) * 1.4);
                piano.Add(Surfaces.Ink, Ball(note, .27), Rod(note + V(.2, 0, 0), note + V(.2, 0, 1.2), .09));
            }
        }
        for (var i = 0; i < 2; i++)
            piano.Add(Surfaces.Gold, Rod(V(16.4 + i * 2.2, 8, 1), V(16.4 + i * 2.2, 10.4, .7), .45));
        return piano;
    }
}
