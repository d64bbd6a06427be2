/*
 * Builds a piano stool from a felt cushion, a pale wood frame and four turned legs, with its seat
 * in the middle of the 13 by 9 footprint.
 */
namespace Casolet.Content.Things.Music;

public static class Seats
{
    public static Model3D PianoStool()
    {
        var stool = Model3D.OnFloor(103901, SubTab.Stool, 13, 9).Sit(6.5, 4.5, 9.6);
        stool.Add(Cloth.Felt(0xE98A6B), Block(V(.4, .4, 7), V(12.6, 8.6, 9.6), 1.2));
        stool.Add(Wood.Pale, Block(V(.6, .6, 5.6), V(12.4, 8.4, 7.2), .4));
        foreach (float x in new[] { 1.7, 11.3 })
            foreach (float y in new[] { 1.7, 7.3 })
                stool.Add(Wood.Pale, Lathe(V(x, y, 0), .2, (.55, 0), (.85, 6)));
        return stool;
    }
}
