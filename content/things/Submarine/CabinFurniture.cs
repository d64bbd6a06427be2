/*
 * Builds four models from simple solids, with y pointing to the front and z up. Each public method
 * creates a Model3D with an id, a kind and a footprint, adds shapes in the coordinates of that
 * footprint, and returns it. The private Add methods change the model they are given. The color
 * functions are called through Pattern with a point measured from the middle of the picture.
 * Shapes that need a turn are made around the origin, because Turn pivots there, and moved
 * afterwards.
 */
using static Casolet.Content.Things.Submarine.SubmarineParts;

namespace Casolet.Content.Things.Submarine;

/// <summary>A stool, a bunk, a table and a stove for a submarine.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class CabinFurniture
{
    static readonly Surface octopusSkin = Cloth.Felt(0xB48BE3) with { Fuzz = .3f };

    /// <summary>A submarine on a wave, with a seat in front of it. An octopus looks out of the periscope.</summary>
    public static Model3D PeriscopeSeat()
    {
        var seat = V(16.8, 13.2, 9.4);
        var stool = Model3D.OnFloor(105038, SubTab.Stool, 23, 19).Sit(seat.X, seat.Y, seat.Z);
        var yellow = Surfaces.Painted(Sun);
        var (deep, pale) = (Rgb(0x3F9FDC), Rgb(0x86D2F2));
        stool.Add(Surfaces.China(0x3F9FDC) with { Pattern = p => p.Z > 4 + MathF.Sin((p.X - p.Y) * .7f) ? pale : deep },
            Slab(Rounded(11.4, 9.4, .8), 7.8, 1.6).Turn(Vector3.UnitX, 90).Move(11.5, 9.5, 3.9));
        // The hull, its tower, and the tail fin
        stool.Add(yellow, Egg(V(12, 6.6, 13.4), V(10.8, 5.8, 6.6)), Drum(V(9, 6.6, 17), 4.4, 10, 1.2));
        stool.Add(Surfaces.Painted(Coral), Slab(new(P(-1.6, -5), P(2.4, -2), P(2.4, 2), P(-1.6, 5)), 1.8, .7).Move(1.8, 6.6, 14));
        stool.Add(Cloth.Velvet(Coral), Egg(seat - V(0, 0, 1), V(4.6, 4.2, 2)));
        foreach (var x in new[] { 6.4, 12.4 })
            stool.Add(Lacquer, Hoop(V(x, 11.8, 14), 2, .7)).Add(Surfaces.China(0x8FD8EA), Disc(V(x, 10.4, 14), 2, 1.8, .3));

        var lens = V(9, 13, 37.4);
        var tube = Blend(.6, Rod(V(9, 6.6, 25), V(9, 6.6, 32), 2.1), BentRod(V(9, 6.6, 32), V(9, 6.6, 37.4), V(9, 11, 37.4), 2.1, 4.8));
        // The block only trims the tube at y = 12, which leaves a flat end one cell behind the
        // ring at y = 13.
        stool.Add(Lacquer, Both(tube, Block(V(0, 0, 0), V(23, 12, 54), .3), .3));
        stool.Add(yellow, Hoop(lens, 5.4, 1.2)).Add(Surfaces.China(0x8FD8EA), Disc(lens - V(0, 1.6, 0), 5.2, 2, .3));
        AddOctopus(stool, lens);
        return stool;
    }

    /// <summary>Adds an octopus that looks out of a periscope.</summary>
    static void AddOctopus(Model3D on, Vector3 lens)
    {
        var middle = lens - V(0, .4, 1.4);
        var head = Egg(middle, V(3.9, 2.6, 3.9));
        on.Add(octopusSkin, head);
        on.AddFace(head, middle, 2.2, 1, .2);
        // One arm waves.
        var elbow = lens + V(3, 1.4, -4.4);
        var arm = Model3D.Part().Add(octopusSkin, BentRod(elbow, elbow + V(3.4, .4, .2), elbow + V(2.8, .4, 3.8), 1.2, .9));
        // The pairs are times and positions, where position 1 is the full turn of 14 degrees about
        // the elbow. The arm waves twice by 2.2, then rests at 0 until 11, so a repeat shows no
        // jump.
        on.Add(MovingPart.Turn(arm, elbow, Vector3.UnitY, 14, (0, 0), (.5, 1), (1, 0), (1.5, 1), (2.2, 0), (11, 0)));
    }

    /// <summary>A bed in a yellow submarine.</summary>
    public static Model3D TubeBunk()
    {
        const float wide = 36, x = wide / 2, radius = 15, z = 15.2f, back = 2.4f, foot = 39.4f;
        var bed = Model3D.OnFloor(105039, SubTab.Bed, 36, 44).Sit(x, 23.5, 12.6).AddLight(x, 8, 23, 0xFFE2B0, 22);
        // less is taken off the radius, so shells and linings share one axis: a less of 1.6 gives
        // 15 - 1.6 = 13.4.
        Shape Tube(double from, double to, double less, double round = .6) => Disc(V(x, from, z), radius - less, to - from, round);
        // The first shape is the hood. Intersecting it with the shorter tube ends it at y = 11 but
        // keeps the large rounding at the back, and the cut leaves a back wall 1.6 thick and an
        // open front. The second is the lower hull up to z = 10.4, .3 narrower so that the outer
        // faces don't coincide.
        bed.Add(Surfaces.Painted(Sun) with { Gloss = 1.1f },
            Cut(Both(Tube(back, 20, 0, 4), Tube(back, 11, 0), .3), Tube(back + 1.6, 20, 1.6), .5),
            Both(Cut(Tube(back, foot, .3, 4), Tube(back + 1.6, foot - 1.6, 1.6), .5), Block(V(0, 0, -1), V(wide, 44, 10.4), .5), .4));
        bed.Add(Copper, Hoop(V(x, 11, z), radius - .8, 1.2));
        bed.Add(Copper, Bolts(V(x, 12, z), radius - .8, 12, .65));
        bed.Add(Surfaces.Lampshade(0xFFE3B4, .4f), Tube(back + 1, back + 2, 2, .1));
        bed.Add(Surfaces.Gold, Drum(V(x, 9.6, 25.8), 1.3, 2, .4)).Add(Surfaces.Lampshade(0xFFE9A8, 1), Ball(V(x, 9.6, 24.6), 2));
        AddPropeller(bed, V(x, 1.4, z));
        foreach (var y in new[] { 9, 34 })
            bed.Add(Wood.Walnut, Block(V(7, y - 2, 0), V(wide - 7, y + 2, 2.6), .8));
        // The tube of radius 14 gives the mattress the curve of the hull. The hull's inner radius
        // is 13.4, so the edges sink into it and leave no gap.
        bed.Add(Cloth.Felt(Cream), Both(Block(V(0, 4, 3), V(wide, foot - 1, 11.8), 1.8), Tube(back, foot, 1), .8));
        bed.Add(Cloth.Felt(0xFFD3B0), Cushion(V(x, 12.4, 13), 8.4, 4.4, 2.4));
        foreach (var side in new[] { -1, 1 })
            AddPorthole(bed, shape => shape.Turn(Vector3.UnitY, side * 62).Move(x, 6.8, z), radius);
        // Here the turn makes up point to the front, so the height becomes the y of the hull's
        // front end. For the side portholes it is the radius, which puts them on the tube.
        AddPorthole(bed, shape => shape.Turn(Vector3.UnitX, -90).Move(x, 0, 5.4), foot);
        Vector3 low = V(1.4, 18, 8.6), high = V(wide - 1.4, foot - 2, 13.2);
        bed.Add(Cloth.Spread(SurfacePatterns.Dots(SurfacePatterns.Plain(Navy), 0xDDEFFF, 4.4f, 1), low, high), Block(low, high, 2));
        return bed;
    }

    /// <summary>Adds a porthole that faces up, then places it.</summary>
    static void AddPorthole(Model3D on, Func<Shape, Shape> place, double height) => on
        .Add(Copper, place(Ring(V(0, 0, height), 2.5, .8)))
        .Add(Surfaces.China(0x8FD8EA), place(Drum(V(0, 0, height - .4), 2.4, .6, .2)));

    /// <summary>
    /// The blades are turned before they are moved, so that they meet at the hub. With middle.Y =
    /// 1.4, the hub spans y = 0 to 3.8 and reaches into the hull, which begins at 2.4.
    /// </summary>
    static void AddPropeller(Model3D on, Vector3 middle)
    {
        for (var i = 0; i < 4; i++)
            on.Add(Lacquer, Egg(V(0, 0, 5.6), V(3, .6, 4.8)).Turn(Vector3.UnitY, i * 90).Move(middle));
        on.Add(Surfaces.Painted(Cream), Ball(middle + V(0, .5, 0), 1.9));
    }

    /// <summary>A turtle whose shell is a sonar. The fish on it form a smile.</summary>
    public static Model3D FishSonar()
    {
        var middle = V(12, 10.2, 0);
        var table = Model3D.OnFloor(105040, SubTab.Table, 24, 24).AddTopSurface(10, 5, 4, 19, 17).AddLight(12, 10.2, 12, 0xB8F5D0, 20);
        var skin = Cloth.Dotted(0xA9CF72, 0x86B557, V(.8, .6, 0), V(-.4, .5, .77), 2.6, .65) with { Fuzz = .3f };
        // The absolute sine of five times the angle gives ten bulges around the shell, from 0 at
        // the seams to .4. The root makes the seams narrow, and needs the absolute value to avoid
        // NaN.
        table.Add(Copper, Emboss(Lathe(middle + V(0, 0, 1.6), .8, (8.8, 0), (9.8, 1.4), (9.8, 3), (9, 7.4)), .4,
            p => .4f * MathF.Sqrt(MathF.Abs(MathF.Sin(MathF.Atan2(p.Y - middle.Y, p.X - middle.X) * 5)))));
        table.Add(Surfaces.Gold, Ring(middle + V(0, 0, 9.2), 9.2, .8), Ring(middle + V(0, 0, 2.4), 9.4, .8));
        table.Add(new Surface(Rgb(0x1F8F80))
        {
            Gloss = 1,
            Roughness = .15f,
            Emission = .15f,
            ShareOfLightFromLamps = .5f,
            Pattern = p => GetSonarColor(new(p.X - middle.X, p.Y - middle.Y)),
        }, Drum(middle + V(0, 0, 8), 8.8, 1.9, .2));
        foreach (var side in new[] { -1, 1 })
            table.Add(skin,
                Egg(Vector3.Zero, V(3, 5, 1.3)).Turn(Vector3.UnitZ, side * -48).Move(12 + side * 8, 18.8, 1.5),
                Egg(Vector3.Zero, V(2.4, 3.4, 1.2)).Turn(Vector3.UnitZ, side * 42).Move(12 + side * 7.8, 2.8, 1.3));
        var head = Egg(V(12, 20, 8), V(4.4, 3.9, 4));
        table.Add(skin, Rod(V(12, 16, 4), V(12, 19.6, 6), 2.8), head, Rod(V(12, 2, 2), V(12, .6, 1.4), 1.2, .5));
        // The turtle blinks.
        return table.Add(MovingPart.Change(position =>
        {
            // Only the face is made anew for each position; the head stays still. The eyes shut as
            // soon as the position leaves 0, so from about .3 to .8.
            var face = Model3D.Part();
            face.AddFace(head, V(12, 20, 8), 2.8, sleeps: position > 0);
            return face;
        }, travel: 0, (0, 0), (.3, 0), (.4, 1), (.7, 1), (.8, 0), (9, 0)));
    }

    /// <summary>Returns the color of the sonar at a position relative to its middle.</summary>
    static Vector3 GetSonarColor(Vector2 p)
    {
        // Two fish are the eyes, and five on an arc are the mouth.
        var isFish = IsFish(new(MathF.Abs(p.X) - 3, p.Y + 2.8f), 2);
        for (var i = -2; i <= 2; i++)
        {
            // The steps of .52 are about 30 degrees. The fish for i = 0 is at (0, 5.4) and the one
            // for i = 2 at about (5.2, 2.4), so the arc curves up at its ends.
            var (sin, cos) = MathF.SinCos(i * .52f);
            var off = p - P(sin * 6, cos * 6 - .6);
            // The offset is split into its parts along the arc and across it, so each fish follows
            // the curve.
            isFish |= IsFish(P(off.X * cos - off.Y * sin, off.X * sin + off.Y * cos), 1.12f);
        }
        return Rgb(isFish ? 0xFFF3B0u : MathF.Abs(p.Length() - 7.9f) < .2f ? 0x7FE0B4u : 0x1F8F80u);
    }

    /// <summary>
    /// In units of size, the body is an ellipse reaching .84 along x and .59 along y. The tail is a
    /// wedge from x = .6 to 1.25, which overlaps the body and widens away from it.
    /// </summary>
    static bool IsFish(Vector2 p, float size)
    {
        p /= size;
        return p.X * p.X + p.Y * p.Y * 2 < .7f || p.X is > .6f and < 1.25f && MathF.Abs(p.Y) < (p.X - .4f) * .8f;
    }

    /// <summary>A stove with a pot, a kettle and a stovepipe.</summary>
    public static Model3D PipeStove()
    {
        const float wide = 25, top = 15.2f;
        var stove = Model3D.OnFloor(105042, SubTab.Kitchen, 25, 12).AddEffect("Steam", 6.2, 7, 21);
        stove.Add(Lacquer, Block(V(.6, 2.6, 1), V(wide - .6, 10.4, 14.4), 1));
        stove.Add(Copper, Block(V(.1, 2.4, 13.8), V(wide - .1, 11.2, top), .6), Block(V(.3, 2.5, .2), V(wide - .3, 10.9, 1.8), .6));
        AddOvenDoor(stove, V(wide / 2, 10.4, 6.2));
        // Each burner ends at top - .2 + .6 = top + .4, the height at which the pot and the kettle
        // stand.
        foreach (var x in new[] { 6.2f, 18 })
            stove.Add(Surfaces.Ink, Drum(V(x, 6.8, top - .2), 4.1, .6, .2)).Add(Surfaces.Painted(Sun), Disc(V(x, 10, 12.2), 1.2, 1.6, .4));
        stove.Add(Surfaces.China(Coral), Lathe(V(6.2, 6.8, top + .4), .5, (3, 0), (3.3, 1), (3.3, 4)), Rod(V(2.6, 6.8, 18.4), V(9.8, 6.8, 18.4), .7));
        stove.Add(Surfaces.China(Cream), Egg(V(6.2, 6.8, 19.5), V(3.5, 3.5, 1.1))).Add(Surfaces.Gold, Ball(V(6.2, 6.8, 20.9), .9));
        var kettle = V(18, 6.8, top + .4);
        stove.Add(Surfaces.China(Sun), Lathe(kettle, .6, (3.6, 0), (4, 1.6), (3, 4.4), (1.4, 5.2)))
            .Add(Surfaces.China(Sun), Rod(kettle + V(3, 0, 2), kettle + V(6, 0, 5), 1.1, .7));
        stove.Add(Surfaces.Gold, Ball(kettle + V(0, 0, 6), .9));
        // BentRod only bends towards its middle point: the handle peaks at (3.6 + 2 * 13 + 3.6) /
        // 4 = 8.3 above the kettle's base, clear of the knob, which ends at 6.9.
        stove.Add(Wood.Walnut, BentRod(kettle + V(-3, 0, 3.6), kettle + V(0, 0, 13), kettle + V(3, 0, 3.6), .6, .6));
        var pipe = V(12.3, 4.2, top);
        stove.Add(Lacquer, Rod(pipe, pipe + V(0, 0, 8.8), 1.6), BentRod(pipe + V(0, 0, 8.8), pipe + V(0, 0, 12.3), pipe + V(4.5, 0, 12.3), 1.6, 1.6));
        stove.Add(Surfaces.Gold, Drum(pipe - V(0, 0, .3), 2.6, 1.1, .4), Ring(pipe + V(0, 0, 7.8), 1.6, .5));
        stove.Add(Lacquer, Drum(Vector3.Zero, 2, 1.6, .4).Turn(Vector3.UnitY, 90).Move(pipe + V(4.5, 0, 12.3)));
        // The rim ends at 4.5 + 1.6 = 6.1 and this dark disc at 6.3, so it shows as an opening.
        stove.Add(Surfaces.Ink, Drum(Vector3.Zero, 1.4, .4, .1).Turn(Vector3.UnitY, 90).Move(pipe + V(5.9, 0, 12.3)));
        return stove;
    }

    /// <summary>Adds a door with a glowing window. A loaf of bread is behind it.</summary>
    static void AddOvenDoor(Model3D on, Vector3 middle)
    {
        on.Add(Surfaces.Painted(Cream), Block(middle - V(9.8, .6, 4.2), middle + V(9.8, .4, 4.2), .4));
        var window = middle - V(0, 0, .9);
        on.Add(Surfaces.Gold, Slab(Rounded(8, 3.1), 1, .4).Move(window + V(0, .2, 0)));
        on.Add(new Surface(Vector3.One) { Emission = .6f, Pattern = p => GetOvenColor(p.X - window.X, p.Z - window.Z) },
            Slab(Rounded(7.1, 2.3), 1, .2).Move(window + V(0, .5, 0)));
        on.Add(Surfaces.Gold, Rod(middle + V(-7.6, 1.1, 3.2), middle + V(7.6, 1.1, 3.2), .6));
    }

    /// <summary>
    /// The loaf is the upper half of an ellipse with its base at z = -1.5, 4.2 wide to each side
    /// and 2.7 high. The cuts repeat every 2.4 along x and lean with z: those at -2.4, 0 and 2.4
    /// fit, and the next ones fall outside the loaf.
    /// </summary>
    static Vector3 GetOvenColor(float x, float z)
    {
        // The loaf has three cuts.
        if (z > -1.5f && new Vector2(x / 4.2f, (z + 1.5f) / 2.7f).Length() < 1)
            return Rgb(z > -.4f && MathF.Abs(MathF.IEEERemainder(x - z * .5f, 2.4f)) < .3f ? 0xFFE0A0u : 0xB65A2Eu);
        return Vector3.Lerp(Rgb(0xFFE07A), Rgb(0xF9843F), SmoothStep(.4f, 1, new Vector2(x / 7, z / 3).Length()));
    }
}
