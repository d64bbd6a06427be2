/*
 * Builds three pieces of laundry furniture: a washing machine with turning clothes and foam, a
 * rack of drying socks, and a basket in which a cat sleeps. Each method makes a floor model, adds
 * shapes with their surfaces and returns it. The washer and the rack take their cloth colors from
 * one shared array, which they index directly. The washer and the basket also add moving parts,
 * whose models are made by a function of the current position or breath.
 */
namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Level)]
public static class LaundryFurniture
{
    /// <summary>
    /// The washer's window counts on exactly six entries, and the last sock uses index 5. Change
    /// those places together with the length.
    /// </summary>
    static readonly uint[] laundryColors = [0xEF9BAA, 0x8FB8E8, 0xF3C65B, 0xFFF3DF, 0x93D2C0, 0xC4B0EC];

    public static Model3D FoamyWasher()
    {
        var washer = Model3D.OnFloor(104420, SubTab.Bath, 16, 15).AddTopSurface(21, 2, 1, 11, 11)
            .AddEffect("Bubbles", 12, 13.6, 21);
        washer.Add(Surfaces.China(0x93D6C6) with { Gloss = 1 }, Block(V(0, 0, 1), V(16, 13.4, 21), 1.8));
        foreach (var x in new[] { 2.4f, 13.6f })
            foreach (var y in new[] { 2.2f, 11.4f })
                washer.Add(Surfaces.Ink, Drum(V(x, y, 0), 1, 1.6, .3));
        // A turn of -90 degrees about x points a shape's z axis to the front. The window's parts
        // then share the center x 8, z 8.8, which the pattern below repeats.
        Shape Facing(Shape shape, double y) => shape.Turn(Vector3.UnitX, -90).Move(8, y, 8.8);
        washer.Add(Surfaces.China(0xFFF6E8), Facing(Ring(Vector3.Zero, 5.1, 1.1), 13.4));
        // The washing machine's round window, with clothes behind it
        washer.Add(MovingPart.Change(position => Model3D.Part().Add(new Surface(Rgb(0x9FD8F0))
        {
            Gloss = 2,
            Roughness = .08f,
            Emission = .1f,
            Pattern = p =>
            {
                // Adding a little of the distance to the angle bends the color bands into a
                // spiral.
                float x = p.X - 8, z = p.Z - 8.8f, away = MathF.Sqrt(x * x + z * z), turn = MathF.Atan2(z, x) / MathF.Tau + away * .07f;
                if (z > 1.6f + .5f * MathF.Sin(x * 1.6f))
                    return Rgb(0xD3EFF8);
                // The 4 keeps the number positive, because a negative remainder would be a bad
                // array index. At the lowest turn, -.5, and position 0 it gives 3.5 * 6 = 21, so
                // index 3. A full circle adds 6, which lands on the same color and hides the seam.
                // Position 1 moves the clothes by a quarter turn.
                return away < 1 ? Rgb(0xFFFDF6) : Rgb(laundryColors[(int)Math.Floor((turn + position * .25 + 4) * 6) % 6]);
            },
        }, Facing(Egg(Vector3.Zero, V(4.6, 4.6, 1.3)), 13.2)), travel: 5, (0, 0), (1.8, 1), (2.6, 1), (4.4, 0), (9, 0)));
        washer.Add(Surfaces.China(0xFFF6E8), Block(V(9, 12.8, 16), V(14.6, 14, 19), .5));
        washer.Add(Surfaces.Painted(0xEE7F8C), Drum(Vector3.Zero, 1.2, 1, .3).Turn(Vector3.UnitX, -90).Move(3, 13.2, 17.6))
            .Add(Surfaces.Gold, Drum(Vector3.Zero, .8, .8, .2).Turn(Vector3.UnitX, -90).Move(6.2, 13.2, 17.6));
        var foam = new Surface(Rgb(0xFFFDF8)) { Fuzz = .3f, Emission = .1f };
        var bubbles = new Shape[15];
        // The first six bubbles lie further back, on the top edge. The others run down the front,
        // each .42 lower than the one before, from z 18.28 to 14.92.
        for (var i = 0; i < 15; i++)
            bubbles[i] = Ball(V(10 + i * 1.9 % 4.4, 14 - (i < 6 ? 1.4 : 0) + HashNoise(i, 3) * .5, 20.8 - i * .42), 1 + .7 * HashNoise(i, 8));
        washer.Add(foam, Blend(.3, bubbles));
        return washer;
    }

    /// <summary>A drying rack with seven socks.</summary>
    public static Model3D SockRack()
    {
        var rack = Model3D.OnFloor(104423, SubTab.Bath, 26, 14);
        foreach (float x in new[] { 1, 25 })
            rack.Add(Wood.Pale, Rod(V(x, 1.2, .6), V(x, 12.4, 20), .65), Rod(V(x, 12.8, .6), V(x, 1.6, 20), .65));
        (float Y, float Z)[] bars = [(1.6f, 20), (7, 10.6f), (12.4f, 20)];
        foreach (var (y, z) in bars)
            rack.Add(Wood.Pale, Rod(V(1, y, z), V(25, y, z), .5));
        var sock = Blend(.6, Rod(V(0, 0, 0), V(0, 0, -4.4), 1.15, 1.1), Rod(V(0, 0, -4.6), V(2.3, 0, -5.2), 1.15, 1));
        for (var i = 0; i < 7; i++)
        {
            var x = 3 + i * 3.2f;
            // Whole-number division gives the colors 0, 0, 1, 1, 2, 2: three pairs. The seventh
            // sock has no partner.
            var color = laundryColors[i < 6 ? i / 2 : 5];
            var high = 18.2f;
            // Going down from z 18.2, 1.5 of color alternates with .9 of cream. Above that height
            // the remainder is negative and can't pass the first test, so the second one makes the
            // cuff cream.
            rack.Add(Cloth.Felt(color) with { Pattern = p => Rgb((high - p.Z) % 2.4f > 1.5f || p.Z > high ? 0xFFF8ECu : color) },
                sock.Turn(Vector3.UnitZ, 62).Move(x, 12.4, 18.8));
            rack.Add(Wood.Honey, Block(V(x - .3, 11.8, 18.8), V(x + .3, 13.2, 21), .2));
        }
        var towel = Cloth.Striped(0xFFF3DF, 0x8FB8E8, Vector3.UnitZ, 3.2);
        // Both sheets start at the same point above the bar. One falls behind it and the other in
        // front, so they look like one folded towel.
        rack.Add(towel,
            Parts.Sheet(3, 13, V(0, 1.2, 20.8), V(0, .4, 16), V(0, .8, 7.4), .38),
            Parts.Sheet(3, 13, V(0, 1.2, 20.8), V(0, 2.8, 19), V(0, 2.6, 11), .38));
        rack.Add(Cloth.Felt(0xF4A6B4),
            Parts.Sheet(15.4, 23, V(0, 1.2, 20.8), V(0, .4, 17), V(0, .8, 10), .38),
            Parts.Sheet(15.4, 23, V(0, 1.2, 20.8), V(0, 2.8, 19), V(0, 2.6, 12), .38));
        return rack;
    }

    /// <summary>A laundry basket with a cat in it.</summary>
    public static Model3D WarmLaundryBasket()
    {
        var basket = Model3D.OnFloor(104422, SubTab.Ornament, 15, 12);
        basket.IsAlwaysOn = true;
        // The inner block starts at z 1.2 and passes the rim at z 8, which leaves a floor and an
        // open top.
        basket.Add(Surfaces.Wicker(0xE3BB85), Cut(Block(V(.4, .4, 0), V(14.6, 11.6, 8), 2.4), Block(V(1.4, 1.4, 1.2), V(13.6, 10.6, 14), 1.8), .4));
        foreach (var x in new[] { .6f, 14.4f })
            basket.Add(Wood.Pale, BentRod(V(x, 3.6, 7), V(x, 6, 14), V(x, 8.4, 7), .7, .7));
        foreach (var (x, y, color) in new[] { (4.8, 4, 0x8FB8E8u), (10.2, 4, 0xFFF3DFu), (4.8, 8, 0xFFF3DFu), (10.2, 8, 0x8FB8E8u) })
            basket.Add(Cloth.Felt(color) with { Grain = p => .3f * Noise(p * 1.1f) }, Egg(V(x, y, 7), V(3.6, 3, 1.9)));
        // A towel hangs over the front of the basket.
        basket.Add(Cloth.Striped(0xF4A6B4, 0xFFF3DF, Vector3.UnitZ, 3.2, .3), Parts.Sheet(3.4, 9.4, V(0, 8, 8.8), V(0, 13, 10.6), V(0, 12, 3.4), .5));
        basket.Add(Animals.Breathe(breath => FurnitureAnimals.SleepingCat(0xF6B877, 0xE08F48, breath), V(7.4, 5.6, 8.2), 1.2));
        return basket;
    }
}
