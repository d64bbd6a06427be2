using static Casolet.Content.Things.Submarine.SubmarineParts;

namespace Casolet.Content.Things.Submarine;

/// <summary>A stool, a bunk, a table and a stove for a submarine.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class CabinFurniture
{
    static readonly Surface octopusSkin = Cloth.Felt(0xB48BE3) with { Fuzz = .3f };

    /// <summary>A small submarine with a seat and a tall periscope, from which an octopus looks.</summary>
    public static Model3D PeriscopeSeat()
    {
        var seat = V(16.8, 13.2, 9.4);
        var stool = Model3D.OnFloor(105038, SubTab.Stool, 23, 19).Sit(seat.X, seat.Y, seat.Z);
        var yellow = Surfaces.Painted(Sun);
        stool.Add(Surfaces.China(0x6FC3E8), Slab(Rounded(11.4, 9.4, .8), 1.8, .8).Turn(Vector3.UnitX, 90).Move(11.5, 9.5, .9));
        // The hull, its tower, and the tail fin
        stool.Add(yellow, Egg(V(11.8, 10.6, 4.6), V(10.6, 6.8, 5.6)), Drum(V(9, 9.6, 8), 3.4, 5.4, 1.2));
        stool.Add(Surfaces.Painted(Coral), Slab(new(P(-2, 0), P(2.6, 0), P(0, 6), P(-2.4, 6)), 1.4, .6).Move(3.2, 10.6, 5.4));
        stool.Add(Cloth.Velvet(Coral), Egg(seat - V(0, 1.2, .7), V(4.4, 4, 1.6)));
        foreach (var (x, y) in new[] { (6.6, 17.0), (12.0, 17.6) })
            stool.Add(Lacquer, Hoop(V(x, y, 5.6), 1.9, .6)).Add(Surfaces.China(0x8FD8EA), Disc(V(x, y - 2, 5.6), 1.9, 2.4, .3));

        var lens = V(9, 16, 37.4);
        var tube = Blend(.6, Rod(V(9, 9.6, 12), V(9, 9.6, 32), 2.1), BentRod(V(9, 9.6, 32), V(9, 9.6, 37.4), V(9, 14, 37.4), 2.1, 4.8));
        stool.Add(Lacquer, Both(tube, Block(V(0, 0, 0), V(23, 15, 54), .3), .3));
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
        on.Add(MovingPart.Turn(arm, elbow, Vector3.UnitY, 14, (0, 0), (.5, 1), (1, 0), (1.5, 1), (2.2, 0), (11, 0)));
    }

    /// <summary>A bunk in a copper tube with a propeller. Its quilt is a spotted ray.</summary>
    public static Model3D TubeBunk()
    {
        const float wide = 36, x = wide / 2, radius = 15, z = 15.2f, back = 2.4f, foot = 39.4f;
        var bed = Model3D.OnFloor(105039, SubTab.Bed, 36, 44).Sit(x, 23.5, 12.6).AddLight(x, 8, 23, 0xFFE2B0, 22);
        Shape Tube(double from, double to, double less, double round = .6) => Disc(V(x, from, z), radius - less, to - from, round);
        bed.Add(Copper,
            Cut(Tube(back, 11, 0), Tube(back + 1.6, 20, 1.6), .5),
            Both(Cut(Tube(back, foot, .3), Tube(back + 1.6, foot - 1.6, 1.6), .5), Block(V(0, 0, -1), V(wide, 44, 10.4), .5), .4));
        bed.Add(Surfaces.Gold, Hoop(V(x, 11, z), radius - .8, 1.2), Hoop(V(x, back + .5, z), radius - .6, .9));
        bed.Add(Surfaces.Gold, Bolts(V(x, 12, z), radius - .8, 12, .65));
        bed.Add(Surfaces.Lampshade(0xFFE3B4, .4f), Tube(back + 1, back + 2, 1.4, .1));
        bed.Add(Surfaces.Gold, Drum(V(x, 9.6, 25.8), 1.3, 2, .4)).Add(Surfaces.Lampshade(0xFFE9A8, 1), Ball(V(x, 9.6, 24.6), 2));
        AddPropeller(bed, V(x, 1.4, z));
        foreach (var y in new[] { 9, 34 })
            bed.Add(Wood.Walnut, Block(V(7, y - 2, 0), V(wide - 7, y + 2, 2.6), .8));
        bed.Add(Cloth.Felt(Cream), Both(Block(V(0, 4, 3), V(wide, foot - 1, 11.8), 1.8), Tube(back, foot, 1), .8));
        bed.Add(Cloth.Felt(0xFFD3B0), Cushion(V(x, 12.4, 13), 8.4, 4.4, 2.4));
        foreach (var side in new[] { -1, 1 })
        {
            AddCurtain(bed, V(x + side * 7, 10.4, 24), V(x + side * 11.6, 10.8, 18), V(x + side * 11, 10.8, 12.4));
            // A porthole in the side of the tube
            Shape Outwards(Shape shape) => shape.Turn(Vector3.UnitY, side * 62).Move(x, 6.8, z);
            bed.Add(Surfaces.Gold, Outwards(Ring(V(0, 0, radius), 2.5, .8)))
                .Add(Surfaces.China(0x8FD8EA), Outwards(Drum(V(0, 0, radius - .4), 2.4, .6, .2)));
        }
        AddRay(bed, V(x, 30, 11.6));
        return bed;
    }

    static void AddPropeller(Model3D on, Vector3 middle)
    {
        for (var i = 0; i < 4; i++)
            on.Add(Surfaces.Gold, Egg(V(0, 0, 5.4), V(2.9, .6, 4.6)).Turn(Vector3.UnitZ, 16).Turn(Vector3.UnitY, 45 + i * 90).Move(middle));
        on.Add(Lacquer, Ball(middle + V(0, .5, 0), 1.9));
    }

    /// <summary>Adds a curtain that is tied to the side.</summary>
    static void AddCurtain(Model3D on, Vector3 top, Vector3 tie, Vector3 hem) => on
        .Add(Cloth.Velvet(Coral), Emboss(Blend(.5, Rod(top, tie, 2.4, 1.3), Rod(tie, hem, 1.3, 2.2)), .3, static p => .3f * MathF.Sin(p.X * 4)))
        .Add(Surfaces.Gold, Ring(tie, 1.4, .45));

    /// <summary>Adds a ray that lies on a bed and looks over its foot.</summary>
    static void AddRay(Model3D on, Vector3 at)
    {
        var (low, high) = (at + V(-16.6, -13, -3), at + V(16.6, 9, 1.6));
        var outline = new Outline(P(-3, 13), P(3, 13), P(8, 8), P(17, 3), P(17, -5), P(12, -9), P(-12, -9), P(-17, -5), P(-17, 3), P(-8, 8));
        var wings = Both(Block(low, high, 2), Slab(outline, 20, .3).Turn(Vector3.UnitX, 90).Move(at), 2);
        var head = Egg(at + V(0, 9, .8), V(9, 4.8, 4.4));
        var dots = SurfacePatterns.Dots(SurfacePatterns.Plain(Navy), 0xDDEFFF, 4.4f, 1);
        on.Add(Cloth.Spread((x, y) => y < at.Y + 4.1f ? dots(x, y) : Rgb(Navy), low, high), Blend(2, wings, head));
        on.Add(Cloth.Felt(Navy), BentRod(at + V(0, -11, 1), at + V(3, -16, 1.6), at + V(12, -12, 1.1), 1.3, .7));
        on.AddFace(head, at + V(0, 9, .8), 3.8, .55, .25);
    }

    /// <summary>A turtle whose shell is a sonar. The fish on it form a smile.</summary>
    public static Model3D FishSonar()
    {
        var middle = V(12, 10.2, 0);
        var table = Model3D.OnFloor(105040, SubTab.Table, 24, 24).AddTopSurface(10, 5, 4, 19, 17).AddLight(12, 10.2, 12, 0xB8F5D0, 20);
        var skin = Cloth.Dotted(0xA9CF72, 0x86B557, V(.8, .6, 0), V(-.4, .5, .77), 2.6, .65) with { Fuzz = .3f };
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
            var (sin, cos) = MathF.SinCos(i * .52f);
            var off = p - P(sin * 6, cos * 6 - .6);
            isFish |= IsFish(P(off.X * cos - off.Y * sin, off.X * sin + off.Y * cos), 1.12f);
        }
        return Rgb(isFish ? 0xFFF3B0u : MathF.Abs(p.Length() - 7.9f) < .2f ? 0x7FE0B4u : 0x1F8F80u);
    }

    static bool IsFish(Vector2 p, float size)
    {
        p /= size;
        return p.X * p.X + p.Y * p.Y * 2 < .7f || p.X is > .6f and < 1.25f && MathF.Abs(p.Y) < (p.X - .4f) * .8f;
    }

    /// <summary>A stove with a long pipe. It winds up the back and ends in the spout of a kettle that is a pufferfish.</summary>
    public static Model3D PipeStove()
    {
        const float wide = 25, top = 15.2f;
        var stove = Model3D.OnFloor(105042, SubTab.Kitchen, 25, 12).AddEffect("Steam", 6.2, 7, 21);
        stove.Add(Lacquer, Block(V(.6, 2.6, 1), V(wide - .6, 10.4, 14.4), 1));
        stove.Add(Copper, Block(V(.1, 2.4, 13.8), V(wide - .1, 11.2, top), .6), Block(V(.3, 2.5, .2), V(wide - .3, 10.9, 1.8), .6));
        AddOvenDoor(stove, V(wide / 2, 10.4, 6.2));
        for (var i = 0; i < 4; i++)
            stove.Add(Surfaces.Painted(i % 2 == 0 ? Coral : Sun), Disc(V(5 + i * 5, 10, 12.2), 1.15, 1.6, .4));
        foreach (var x in new[] { 6.2f, 18 })
            stove.Add(Surfaces.Ink, Drum(V(x, 6.8, top - .2), 4.1, .6, .2)).Add(Surfaces.Lit(0xFF8A4A, .5f), Ring(V(x, 6.8, top + .4), 3.7, .3));
        stove.Add(Surfaces.China(Coral), Lathe(V(6.2, 6.8, top + .4), .5, (3, 0), (3.3, 1), (3.3, 4)), Rod(V(2.6, 6.8, 18.4), V(9.8, 6.8, 18.4), .7));
        stove.Add(Surfaces.China(Cream), Egg(V(6.2, 6.8, 19.5), V(3.5, 3.5, 1.1))).Add(Surfaces.Gold, Ball(V(6.2, 6.8, 20.9), .9));
        AddPufferfish(stove, V(18, 6.8, 19.6));
        AddPipe(stove, V(21, 1.3, 1.4), V(21, 1.3, 4), V(4, 1.3, 4), V(4, 1.3, 8), V(21, 1.3, 8), V(21, 1.3, 12), V(2.4, 1.3, 12),
            V(2.4, 1.3, 28), V(11, 1.3, 28), V(11, 6.8, 28), V(11, 6.8, 23));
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

    static Vector3 GetOvenColor(float x, float z)
    {
        // The loaf has three cuts.
        if (z > -1.5f && new Vector2(x / 4.2f, (z + 1.5f) / 2.7f).Length() < 1)
            return Rgb(z > -.4f && MathF.Abs(MathF.IEEERemainder(x - z * .5f, 2.4f)) < .3f ? 0xFFE0A0u : 0xB65A2Eu);
        return Vector3.Lerp(Rgb(0xFFE07A), Rgb(0xF9843F), SmoothStep(.4f, 1, new Vector2(x / 7, z / 3).Length()));
    }

    /// <summary>Adds a pipe with golden joints before its bends.</summary>
    /// <param name="bends">The ends and the bends of the pipe.</param>
    static void AddPipe(Model3D on, params Vector3[] bends)
    {
        const float radius = 1.2f;
        var from = bends[0];
        for (var i = 1; i < bends.Length - 1; i++)
        {
            var (bend, way) = (bends[i], Vector3.Normalize(bends[i] - bends[i - 1]));
            var (to, next) = (bend - way * 1.8f, bend + Vector3.Normalize(bends[i + 1] - bend) * 1.8f);
            on.Add(Copper, Rod(from, to, radius), BentRod(to, bend, next, radius, radius)).Add(Surfaces.Gold, Ball(to, 1.55));
            from = next;
        }
        on.Add(Copper, Rod(from, bends[^1], radius));
    }

    static void AddPufferfish(Model3D on, Vector3 at)
    {
        var body = Egg(at, V(5, 4.4, 4.3));
        on.Add(Surfaces.China(Sun) with { Gloss = 1, Pattern = p => Rgb(p.Z < at.Z - 1.6f + .3f * MathF.Sin(p.X * 2) ? Cream : Sun) }, body);
        for (var i = 0; i < 40; i++)
        {
            float up = 1 - (i + .5f) / 20, around = MathF.Sqrt(1 - up * up);
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var way = V(cos * around, sin * around, up);
            if (way.Z > -.3f && way.Y < .5f)
                on.Add(Surfaces.Painted(0xF0973F), Rod(at + way * 4.1f, at + way * 5.5f, .7, .2));
        }
        foreach (var side in new[] { -1, 1 })
            on.Add(Surfaces.Painted(Coral), Egg(Vector3.Zero, V(1.8, .8, 1.5)).Turn(Vector3.UnitY, side * -24).Move(at + V(side * 5.2, 1, -.6)));
        on.AddFace(body, at, 3);
        // The spout and the handle
        on.Add(Surfaces.China(Sun), Rod(at + V(-3.6, 0, -.6), at + V(-7, 0, 2.8), 1.8, 1.3)).Add(Surfaces.Gold, Ball(at + V(-7, 0, 3.2), 1.8));
        on.Add(Wood.Walnut, BentRod(at + V(-3, 0, 3.4), at + V(0, 0, 11), at + V(3, 0, 3.4), .7, .7));
    }
}
