/*
 * Builds the candy-themed sofa, chairs and stools out of simple solids. A builder opens a model
 * with a key, a tab and a footprint, adds surfaces paired with shapes, and returns it, so nothing
 * is shared between calls. X runs across the seat, Y from the back to the front and Z up from the
 * floor. Neighbouring parts are made to overlap slightly, so moving one usually means moving the
 * parts that touch it. Patterns and grain are functions of a point in the finished model, which is
 * why they repeat the positions of the shapes they colour.
 */
namespace Casolet.Content.Things.Candy;

public static class Seats
{
    public static Model3D WaferSofa()
    {
        var sofa = Model3D.OnFloor(103400, SubTab.Sofa, 40, 18).Sit(12.6, 11, 10.6).Sit(27.4, 11, 10.6);
        // Relief and colour use the same term, so the dark lines fall exactly in the grooves.
        // Taking the larger of the X and Z values gives a grid with a line every 3 units, and
        // crossings are no stronger than single lines.
        var wafer = Bakery.Biscuit with
        {
            Grain = p => -.3f * MathF.Max(Groove(p.X / 3), Groove(p.Z / 3)),
            Pattern = p => Vector3.Lerp(Rgb(0xF4C98C), Rgb(0xCF8F4E), .75f * MathF.Max(Groove(p.X / 3), Groove(p.Z / 3))),
        };
        sofa.Add(wafer, Block(V(2, .4, 4), V(38, 2, 21), .5), Block(V(2, 3.6, 4), V(38, 5.2, 20.4), .5));
        // The glaze reaches .4 into the wafer on either side of it (Y 1.6 to 2 and 3.6 to 4). The
        // ripple of at most .25 is smaller than that, so it opens no gap.
        sofa.Add(Bakery.Glaze(Bakery.Rose), Emboss(Block(V(2.6, 1.6, 4.6), V(37.4, 4, 20.5), .8), .3, p => .25f * MathF.Sin(p.X * 1.1f)));
        sofa.Add(wafer, Block(V(1, 1, 2.6), V(39, 17, 4.4), .5));
        sofa.Add(Bakery.Chocolate, Block(V(1.6, 1.4, 4), V(38.4, 16.8, 5.4), .6));
        sofa.Add(wafer, Block(V(1, 1, 5), V(39, 17, 6.8), .5));
        // The armrests are filled wafer rolls.
        foreach (float x in new[] { 3, 37 })
        {
            // The stripe winds around the roll once every 3.4 units of Y. Adding 9 keeps the sum
            // positive, because % keeps the sign of a negative number. At angle 0, Y 3.4 gives 10
            // % 1 = 0, which is brown, and Y 5.1 gives .5, which is light.
            var roll = Bakery.Biscuit with
            {
                Pattern = p => (p.Y / 3.4f + MathF.Atan2(p.Z - 10, p.X - x) / MathF.Tau + 9) % 1 < .3f ? Rgb(0xA0653F) : Rgb(0xF3C78A),
            };
            // Rolls are built upright along Z and then laid along Y, so a Z of 17 below means a
            // depth of 17. The roll ends at 18 and is hollowed from 17, which leaves a recess for
            // the filling.
            Shape Lying(Shape shape) => shape.Turn(Vector3.UnitX, -90).Move(x, 0, 10);
            sofa.Add(roll, Lying(Cut(Drum(V(0, 0, 3), 3.1, 15, .5), Drum(V(0, 0, 17), 1.9, 4, .3), .3)));
            sofa.Add(Bakery.Glaze(Bakery.Rose), Lying(Blend(.3, Drum(V(0, 0, 14), 2, 3.5, .5), Ball(V(0, 0, 17.2), 1.1))));
        }
        sofa.Add(Cloth.Felt(0xFFFAF2), Block(V(5.6, 5, 6.4), V(20.1, 17.8, 10.8), 2));
        sofa.Add(Cloth.Felt(0xFCC9D4), Block(V(19.9, 5, 6.4), V(34.4, 17.8, 10.8), 2));
        sofa.Add(Surfaces.China(Bakery.Cherry), Ball(V(30.4, 8.6, 13), 2.4));
        sofa.Add(Leaves.Greens[0], BentRod(V(30.4, 8.6, 15), V(30.6, 8.4, 17.4), V(32.6, 8, 18.4), .25, .35));
        // The feet widen from radius 1 at the floor to 1.5 at height 3, which is .4 inside the
        // lowest wafer.
        foreach (float x in new[] { 4, 36 })
            foreach (float y in new[] { 3.4, 14.6 })
                sofa.Add(Bakery.Chocolate, Lathe(V(x, y, 0), .3, (1, 0), (1.5, 3)));
        return sofa;
    }

    /// <summary>
    /// Returns 1 where x is a whole number and 0 around the middle of each cell. For example, x =
    /// 1.1 is .4 from the middle and gives about .32. Floor makes this work for negative x too.
    /// </summary>
    static float Groove(float x) => SmoothStep(.34f, .5f, MathF.Abs(x - MathF.Floor(x) - .5f));

    public static Model3D DoughnutChair()
    {
        var chair = Model3D.OnFloor(103401, SubTab.Sofa, 19, 17).Sit(9.5, 10, 10);
        // Dough and glaze both come from here with only the thickness changed (3.3 and 3.6), so
        // they share one centre and one tilt and the glaze lies .3 proud.
        Shape Back(double thick, double y) => Ring(Vector3.Zero, 6.2, thick).Turn(Vector3.UnitX, 84).Move(9.5, y, 14.4);
        chair.Add(Bakery.Biscuit, Back(3.3, 4));
        // The value is negative, meaning inside, where Y is beyond a wavy line near 4.1, so Both
        // keeps glaze on the front of the ring only. The angle is multiplied by whole numbers, so
        // the wave joins up where Atan2 jumps from pi to -pi.
        var wave = new Shape(p =>
        {
            float turn = MathF.Atan2(p.Z - 14.4f, p.X - 9.5f), away = new Vector2(p.X - 9.5f, p.Z - 14.4f).Length() - 6.2f;
            return (4.1f - .7f * MathF.Sin(turn * 7) - .12f * away * MathF.Sin(turn * 4 + 1) - p.Y) * .7f;
        }, V(0, 0, 0), V(19, 12, 26));
        chair.Add(Bakery.Sprinkled(Bakery.Rose), Both(Back(3.6, 4), wave, .6));
        chair.Add(Bakery.Biscuit, Block(V(1.4, 2, 3), V(17.6, 15.6, 6.6), 1.7));
        chair.Add(Cloth.Felt(0xFFF8EE), Block(V(2, 4.4, 6), V(17, 16.6, 10), 1.9));
        chair.AddLegs(Bakery.Chocolate, 3.4, 15.6, 4, 13.6, 3.4, 1.1);
        return chair;
    }

    /// <summary>A chair whose back is a butter biscuit with a bite out of one corner.</summary>
    public static Model3D BiscuitChair()
    {
        var chair = Model3D.OnFloor(103402, SubTab.Chair, 13, 13).Sit(6.5, 7, 11);
        // The bite is cut while the board is still centred on the origin, so the balls are placed
        // relative to its middle and the bite follows the later tilt and move.
        var board = Cut(Slab(Bakery.Toothed(5.9, 5.2), 1.5, .5), Blend(.2, Ball(V(5.6, 0, 5.2), 2), Ball(V(6.4, 0, 2.8), 1.3)), .25);
        chair.Add(Bakery.Pricked(Bakery.Biscuit, V(6.5, 0, 17.4), 2.7f), board.Turn(Vector3.UnitX, 5).Move(6.5, 1.4, 17.4));
        // The rear canes run on to 13 to carry the back, while the front ones stop at 8.4, inside
        // the seat that starts at 8.
        foreach (float x in new[] { 2.4, 10.6 })
        {
            chair.AddCandyCane(V(x, 1.4, .8), V(x, 1.5, 13), .8);
            chair.AddCandyCane(V(x, 11.2, .8), V(x, 11, 8.4), .8);
        }
        chair.Add(Bakery.Biscuit, Block(V(.5, .6, 8), V(12.5, 12.7, 9.7), .8));
        chair.Add(Cloth.Felt(0xFBB2C2), Drum(V(6.5, 7, 9.4), 5.2, 1.8, .85));
        return chair;
    }

    public static Model3D RaspberryMacaron() => Macaron(103403, 0xF9A3B8, 0xFFF3E4);

    public static Model3D PistachioMacaron() => Macaron(103404, 0xB6DDA0, 0xFFF3E4);

    static Model3D Macaron(int key, uint shell, uint filling)
    {
        var seat = Model3D.OnFloor(key, SubTab.Stool, 13, 13).Sit(6.5, 6.8, 8.8).MarkAsRound();
        var middle = V(6.5, 6.5, 0);
        var crust = Cloth.Felt(shell) with { Fuzz = .25f };
        // Creates the uneven edge of one half of the macaron.
        Shape Frill(double z) =>
            Emboss(Drum(middle + V(0, 0, z), 6, 1.5, .6), .3, p => .2f * MathF.Sin(MathF.Atan2(p.Y - 6.5f, p.X - 6.5f) * 19 + p.Z));
        // Both trims an egg to the part below 2.6, and the upper shell below is trimmed to the
        // part above 6. The frills cover the cut faces, and the filling has radius 5.5 against
        // their 6, so it sits back between them.
        seat.Add(crust, Both(Egg(middle + V(0, 0, 3.6), V(6.3, 6.3, 3.7)), Block(V(0, 0, 0), V(13, 13, 2.6), 0), .4), Frill(1.8));
        seat.Add(Cloth.Felt(filling), Drum(middle + V(0, 0, 3), 5.5, 2.2, .8));
        seat.Add(crust, Both(Egg(middle + V(0, 0, 5.4), V(6.3, 6.3, 3.6)), Block(V(0, 0, 6), V(13, 13, 12), 0), .4), Frill(4.8));
        return seat;
    }
}
