/*
 * Builds three toys: a plush gingerbread man, a gumball machine and a biscuit train. The man is
 * one blended body that is reused, slightly enlarged, to fit his icing and ribbon to his shape.
 * The machine paints its gumballs onto the globe with a pattern, while the train carries real
 * balls as its load. The machine and the train also register a named effect at a fixed point,
 * which has to move along if the globe or the chimney moves.
 */
namespace Casolet.Content.Things.Candy;

public static class Toys
{
    /// <summary>A plush gingerbread man.</summary>
    public static Model3D GingerbreadMan()
    {
        var man = Model3D.OnTables(103490, SubTab.Toy, 13, 6);
        // The rods are blended so that the joints are rounded. One arm rises from 7.2 to 8.2 and
        // the other drops to 6.2, as in a wave.
        var body = Blend(.8,
            Rod(V(6.5, 2.4, 12.3), V(6.5, 2.9, 12.3), 3.8), Rod(V(6.5, 2.4, 6), V(6.5, 2.9, 6), 2.9),
            Rod(V(6.5, 2.6, 7.2), V(1.8, 2.6, 8.2), 1.7), Rod(V(6.5, 2.6, 7.2), V(11.2, 2.6, 6.2), 1.7),
            Rod(V(5.4, 2.6, 5), V(3.8, 2.9, 1.7), 1.7), Rod(V(7.6, 2.6, 5), V(9.2, 2.9, 1.7), 1.7));
        // The gingerbread man is flat like a biscuit, but has round edges.
        var flat = Both(body, Block(V(0, .8, 0), V(13, 4.4, 17), .8), 1);
        // The body is thicker than the box it is combined with. The head alone would reach from Y
        // -1.4 to 6.7, and only .8 to 4.4 is kept. Eyes, mouth and buttons are placed around Y 4.5
        // so that they sit on this flat front.
        man.Add(Cloth.Felt(0xD0915C) with { Grain = p => .08f * Noise(p * 3) }, flat);
        // A band is a thin slice of the whole body grown by .25, so it follows the limb and stands
        // out evenly. The ribbon around the neck is made the same way with .3, which needs no
        // measuring of arms or neck.
        var icing = Bakery.Glaze(Bakery.Cream);
        // Each arm and leg has a band of icing.
        foreach (var (x, z, turn) in new[] { (1.9, 8.2, 12), (11.1, 6.2, 12), (4.2, 2.6, -64), (8.8, 2.6, 64) })
            man.Add(icing, Both(flat.Grow(.25), Block(V(-.45, -3, -2.2), V(.45, 3, 2.2), .2).Turn(Vector3.UnitY, turn).Move(x, 2.6, z), .2));
        man.Add(Surfaces.Ink, Ball(V(5.1, 4.5, 12.9), .5), Ball(V(7.9, 4.5, 12.9), .5));
        man.Add(icing, BentRod(V(4.9, 4.5, 11.4), V(6.5, 4.7, 9.9), V(8.1, 4.5, 11.4), .3, .3));
        man.Add(Cloth.Felt(0xF9A8A0), Egg(V(4.1, 4.3, 11.7), V(.7, .35, .5)), Egg(V(8.9, 4.3, 11.7), V(.7, .35, .5)));
        man.Add(Bakery.Glaze(Bakery.Cherry), Ball(V(6.5, 4.5, 7), .6), Ball(V(6.5, 4.5, 5), .6));
        // The ribbon goes around his neck.
        man.Add(Cloth.Felt(Bakery.Mint), Both(flat.Grow(.3), Block(V(3.9, -1, 8.4), V(9.1, 7, 9.6), .6), .3));
        // Each loop of the bow is 1.3 from centre to tip and is moved 1.3 sideways, so the two
        // meet in the middle, where the knot covers the joint.
        foreach (var side in new[] { -1, 1 })
            man.Add(Cloth.Felt(Bakery.Mint), Egg(Vector3.Zero, V(1.3, .5, .85)).Turn(Vector3.UnitY, side * 14).Move(6.5 + side * 1.3, 4.6, 9.2));
        man.Add(Cloth.Felt(Bakery.Mint), Ball(V(6.5, 4.8, 9.2), .55));
        return man;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D GumballMachine()
    {
        // The effect is placed inside the globe, one unit below its centre at height 21.
        var machine = Model3D.OnFloor(103491, SubTab.Toy, 12, 12).AddEffect("Gumballs", 6, 6, 20);
        var middle = V(6, 6, 0);
        var red = Surfaces.China(Bakery.Cherry) with { Gloss = 1 };
        machine.Add(red, Lathe(middle, .4, (4.4, 0), (4, 1.4), (1.4, 2.2), (1.4, 9), (4.4, 10.4), (3.8, 15.4)));
        machine.Add(Surfaces.Gold, Ring(middle + V(0, 0, 15.4), 3.9, .5), Ring(middle + V(0, 0, 10.4), 4.3, .35));
        uint[] balls = [Bakery.Cherry, Bakery.Lemon, Bakery.Mint, 0x9CC4F2, Bakery.Rose, 0xC4A6EC, Bakery.Cream];
        // The colours are converted once here, so the pattern, which runs for many points, only
        // has to look them up.
        var paints = Array.ConvertAll(balls, Rgb);
        var glass = Rgb(0xE4F4F6);
        // With radius 5.9 the globe spans 15.1 to 26.9. It dips into the stand, which ends at
        // 15.4, and into the cap, which starts at 26.
        var globe = middle + V(0, 0, 21);
        machine.Add(Surfaces.China(0xE4F4F6) with
        {
            Pattern = p =>
            {
                // From here on p is relative to the centre of the globe, so a height of 0 is its
                // equator.
                p -= globe;
                // Above this height the machine is empty and shows only glass.
                if (p.Z > 2.2f)
                    return glass;
                // The root estimates the globe's radius at this row, and rounding makes a whole
                // number of balls fit around it: 19 in row 0 and 12 in row -3. In row -4 the
                // difference is negative, so Max keeps the root valid and the count at 7.
                float row = MathF.Floor(p.Z / 1.5f),
                    around = MathF.Atan2(p.Y, p.X) / MathF.Tau * MathF.Round(MathF.Sqrt(MathF.Max(32 - row * row * 2.2f, 4)) * 3.4f) + row % 2 * .5f;
                var off = new Vector2(around - MathF.Floor(around) - .5f, p.Z / 1.5f - row - .5f);
                // The noise gets the cell's column and row and not the point, so one ball has one
                // colour. The index is valid only while the noise is at least 0 and below 1.
                var paint = paints[(int)(HashNoise((int)MathF.Floor(around), (int)row, 5) * paints.Length)];
                // A radius of .47 is just under half a cell, which leaves dark gaps between the
                // balls.
                return off.Length() < .47f ? paint : paint * .6f;
            },
        }, Ball(globe, 5.9));
        machine.Add(red, Lathe(middle + V(0, 0, 26), .3, (3, 0), (2.6, 1), (.6, 2)), Ball(middle + V(0, 0, 28.4), .9));
        // The gumball machine has a coin slot, a handle, and a gumball in its tray.
        machine.Add(Surfaces.Silver,
            Drum(Vector3.Zero, 1.5, .7, .2).Turn(Vector3.UnitX, -90).Move(6, 9.8, 13),
            Block(V(5.6, 10.3, 11.8), V(6.4, 11.2, 14.2), .25));
        // The hollow of the tray starts at 4 and is open at the top, so the gumball of radius .85
        // at height 5 lies just above its floor.
        machine.Add(Surfaces.Silver, Cut(Block(V(4.4, 7, 3), V(7.6, 10.6, 5.2), .5), Block(V(5, 7, 4), V(7, 10, 8), .3), .2));
        machine.Add(Bakery.Glaze(Bakery.Lemon), Ball(V(6, 9, 5), .85));
        return machine;
    }

    public static Model3D BiscuitTrain()
    {
        var train = Model3D.OnTables(103492, SubTab.Toy, 22, 7).AddEffect("Puffs", 2.8, 3.5, 11.4);
        // Spreads count pairs of wheels evenly, both ends included: 2.4 to 10.4 with 3 gives 2.4,
        // 6.4 and 10.4. The count must be at least 2, because the division by count - 1 would
        // otherwise give no valid position.
        void Wheels(double from, double to, int count)
        {
            for (var i = 0; i < count; i++)
                foreach (var y in new[] { .9f, 6.1f })
                {
                    var x = from + (to - from) * i / (count - 1);
                    // The wheel is .9 thick and grows from its base, so subtracting .45 centres it
                    // on y.
                    train.Add(Bakery.Biscuit, Drum(Vector3.Zero, 1.5, .9, .35).Turn(Vector3.UnitX, -90).Move(x, y - .45, 1.5));
                    // The hub goes on the outer face, which is the low Y side for one row and the
                    // high Y side for the other.
                    train.Add(Bakery.Glaze(Bakery.Cream), Ball(V(x, y < 3 ? .5 : 6.6, 1.5), .5));
                }
        }
        train.Add(Bakery.Chocolate,
            Block(V(.4, 1.2, 1.6), V(12.4, 5.8, 3), .5),
            Block(V(14, 1.2, 1.6), V(21.8, 5.8, 3), .5),
            Rod(V(12, 3.5, 2.3), V(14.4, 3.5, 2.3), .4));
        Wheels(2.4, 10.4, 3);
        Wheels(16, 20, 2);
        // The train's boiler is a wafer roll. The cab is a biscuit with a glazed roof.
        var roll = Bakery.Biscuit with
        {
            Pattern = p => (p.X / 2.6f + MathF.Atan2(p.Z - 5.4f, p.Y - 3.5f) / MathF.Tau + 9) % 1 < .3f ? Rgb(0xF795AB) : Rgb(0xF3C78A),
        };
        // The drum is laid along X and ends at 8.6, inside the cab that starts at 8. Its stripe
        // pattern is centred on the same axis, Y 3.5 and Z 5.4, so both must move together.
        train.Add(roll, Drum(Vector3.Zero, 2.4, 8, .6).Turn(Vector3.UnitY, 90).Move(.6, 3.5, 5.4));
        train.Add(Bakery.Glaze(Bakery.Cherry), Ball(V(.8, 3.5, 5.4), .9));
        // The cutting box extends past both sides of the cab, so one cut makes a window on either
        // side.
        train.Add(Bakery.Gingerbread, Cut(Block(V(8, .9, 2.8), V(12.4, 6.1, 9.4), .5), Block(V(9, -2, 6), V(11.4, 12, 8.4), .4), .2));
        var roof = Block(V(7.4, .4, 9), V(13, 6.6, 10.2), .6);
        train.Add(Bakery.Glaze(Bakery.Rose), Bakery.CreateDrippingGlaze(roof, 9.4, 1.2, 1.8, .2));
        train.Add(Lamps.CreateCupcakeCase(Bakery.Mint, V(2.8f, 3.5f, 0)), Lathe(V(2.8, 3.5, 7.2), .15, (.8, 0), (1.2, 2)));
        train.Add(new Surface(Rgb(0xFFFDF8)) { Fuzz = .4f, Emission = .1f },
            Bakery.Swirl(V(2.8, 3.5, 9), 1.4));
        train.Add(Bakery.Pricked(Bakery.Biscuit, V(17.9f, 0, 4.4f), 1.5f),
            Cut(Block(V(14, 1, 2.8), V(21.8, 6, 6.2), .5), Block(V(14.8, 1.8, 4), V(21, 5.2, 9), .3), .2));
        uint[] load = [Bakery.Cherry, Bakery.Lemon, Bakery.Mint, 0xC4A6EC, Bakery.Cream, Bakery.Rose];
        // Integer division splits the ten sweets into two rows of five, at Y 2.7 and 4.3. The
        // noise lifts each by up to about .8, so the pile looks uneven but does not depend on a
        // random generator here.
        for (var i = 0; i < 10; i++)
            train.Add(Bakery.Glaze(load[i % 6]), Ball(V(15.7 + i % 5 * 1.1, 2.7 + i / 5 * 1.6, 6.2 + HashNoise(i, 8) * .8), 1.05));
        return train;
    }
}
