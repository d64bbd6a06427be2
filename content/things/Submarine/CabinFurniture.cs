using static Casolet.Content.Things.Submarine.SubmarineParts;

namespace Casolet.Content.Things.Submarine;

/// <summary>A stool, a bunk, a table and a stove for a submarine.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class CabinFurniture
{
    static readonly Surface octopusSkin = Cloth.Felt(0xB48BE3) with { Fuzz = .3f };

    /// <summary>A stool with a periscope. An octopus sits on top of it and tickles the person on the stool.</summary>
    public static Model3D PeriscopeSeat()
    {
        const float x = 6.5f, tube = 3;
        var stool = Model3D.OnFloor(105038, SubTab.Stool, 13, 17).Sit(x, 11.4, 9.4);
        Shape Base(double less, double thick, double z) => Slab(Rounded(6.3 - less, 8.2 - less), thick, .5).Turn(Vector3.UnitX, 90).Move(x, 8.5, z);
        stool.Add(Surfaces.Gold, Base(0, 1.2, .6)).Add(Copper, Base(.6, 1.4, 1.2),
            Lathe(V(x, 11.4, 1.6), .4, (3.4, 0), (1.9, 1.2), (1.9, 5)), Lathe(V(x, tube, 1.6), .4, (2.6, 0), (1.7, 1.2), (1.7, 24)));
        stool.Add(Cloth.Velvet(Coral), Egg(V(x, 11.4, 7.8), V(5.2, 5, 1.9))).Add(Cloth.Velvet(Cream), Ball(V(x, 11.4, 9.4), .7));
        stool.Add(Surfaces.Gold, Ring(V(x, 11.4, 6.8), 4.9, .6), Rod(V(1.6, tube, 15), V(11.4, tube, 15), .7), Disc(V(x, tube, 15), 2.4, 3.4, .5));
        stool.Add(Surfaces.China(0x8FD8EA), Disc(V(x, tube + 2.4, 15), 1.6, 1.3, .4));
        foreach (var px in new[] { 1.7, 11.3 })
            stool.Add(Lacquer, Rod(V(px - .7, tube, 15), V(px + .7, tube, 15), 1.2));

        AddOctopus(stool, V(x, 4.4, 28));
        // One more arm reaches down to the seat.
        var (shoulder, elbow) = (V(9.5, 5.4, 26), V(12.2, 9, 15));
        stool.Add(octopusSkin, BentRod(shoulder, V(13.4, 7, 24), elbow, 1.6, 1.1));
        var tip = Model3D.Part().Add(octopusSkin, BentRod(elbow, V(12, 10.4, 10.4), V(9.4, 11.4, 11.4), 1.1, .7));
        return stool.Add(MovingPart.Turn(tip, elbow, Vector3.UnitY, 14, (0, 0), (.5, 1), (1, 0), (1.5, 1), (2.2, 0), (11, 0)));
    }

    static void AddOctopus(Model3D on, Vector3 at)
    {
        var head = Blend(1.5, Egg(at + V(0, -.4, 2.6), V(5.4, 4.4, 5)), Egg(at + V(0, .4, -.6), V(5, 4.2, 3.4)));
        on.Add(octopusSkin, head);
        foreach (var (bend, tip) in new[] { (V(7, 0, -5), V(4.8, -.8, -9)), (V(4, 5, -5), V(2.2, 4, -7.6)), (V(5, -4, -5), V(3, -3, -10)) })
        {
            var arm = BentRod(V(3, tip.Y * .4, -2), bend, tip, 1.7, 1);
            on.Add(octopusSkin, arm.Move(at), arm.Mirror().Move(at));
        }
        on.AddFace(head, at + V(0, 0, 1.2), 3.2, .42);
        AddCap(on, at + V(0, -.4, 7));
    }

    /// <summary>Adds a captain's cap.</summary>
    static void AddCap(Model3D on, Vector3 at)
    {
        Shape Tilted(Shape shape) => shape.Turn(Vector3.UnitY, 12).Turn(Vector3.UnitX, -8).Move(at);
        on.Add(Cloth.Felt(0xFFFBF0), Tilted(Egg(V(0, 0, 2), V(4.6, 4.4, 1.6))));
        on.Add(Cloth.Felt(Navy), Tilted(Drum(V(0, 0, -.8), 3.5, 2.2, .4)), Tilted(Egg(V(0, 3.2, -.5), V(2.9, 2, .5))));
        on.Add(Surfaces.Gold, Tilted(Egg(V(0, 3.8, 1.2), V(1.1, .6, 1.1))));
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

    /// <summary>A stove with many pipes. The last one ends in a kettle that is a pufferfish.</summary>
    public static Model3D PipeStove()
    {
        const float wide = 25, top = 13.6f;
        var stove = Model3D.OnFloor(105042, SubTab.Kitchen, 25, 12).AddEffect("Puffs", 2.8, 7.4, 25);
        stove.Add(Lacquer, Block(V(.6, 1.4, 1.6), V(wide - .6, 10.4, 12.8), 1.6));
        stove.Add(Copper, Block(V(.2, .6, 12), V(wide - .2, 11, top), .8), Block(V(.4, .8, .4), V(wide - .4, 10.8, 2.4), .8));
        var door = V(7.4, 10.8, 7.2);
        stove.Add(Surfaces.Gold, Hoop(door, 3.9, .9)).Add(Surfaces.Gold, Bolts(door + V(0, .7, 0), 3.9, 8, .45));
        stove.Add(Surfaces.Lampshade(0xFF9A4A, 1) with
        {
            Pattern = p => Rgb(p.Z < 6.6f + 1.5f * MathF.Abs(MathF.Sin(p.X * 1.25f)) ? 0xFFD766u : 0xF27B45u),
        }, Disc(door - V(0, .8, 0), 3.8, .9, .2));
        foreach (var (px, color) in new[] { (14.6, Coral), (18, Sun), (21.4, Coral) })
            stove.Add(Surfaces.Painted(color), Disc(V(px, 10, 9), 1.3, 1.8, .5));
        stove.Add(Surfaces.Gold, Rod(V(14, 11.2, 5.2), V(22, 11.2, 5.2), .6));
        AddPipes(stove);
        AddPufferfish(stove, V(17.4, 6.2, 18.8));
        return stove;
    }

    /// <summary>Adds the pipes of the stove and its ventilator.</summary>
    static void AddPipes(Model3D stove)
    {
        AddPipe(stove, V(2.8, 3.4, 12), V(2.8, 3.4, 23));
        stove.Add(Copper, Hoop(V(7.6, 3.4, 19.6), 4.2, 1.25));
        AddPipe(stove, V(12.4, 3.4, 12), V(12.4, 3.4, 26.4), V(18, 3.4, 26.4), V(18, 5.4, 20));
        var cowl = V(2.8, 4, 24.6);
        stove.Add(Copper, Blend(.8, Ball(cowl, 2.6), Disc(cowl, 3, 2.6, .4))).Add(Surfaces.Gold, Hoop(cowl + V(0, 2.6, 0), 2.8, .5))
            .Add(Surfaces.Painted(Coral), Disc(cowl + V(0, 1.8, 0), 2.6, 1, .2));
        AddPipe(stove, V(6.4, 1.3, 3), V(6.4, 1.3, 8), V(18.6, 1.3, 8), V(18.6, 1.3, 3));
    }

    /// <summary>Adds a pipe with golden joints at its bends.</summary>
    /// <param name="bends">The ends and the bends of the pipe.</param>
    static void AddPipe(Model3D on, params Vector3[] bends)
    {
        for (var i = 1; i < bends.Length; i++)
            on.Add(Copper, Rod(bends[i - 1], bends[i], 1.25));
        foreach (var bend in bends[1..^1])
            on.Add(Surfaces.Gold, Ball(bend, 1.7));
    }

    static void AddPufferfish(Model3D on, Vector3 at)
    {
        var body = Egg(at, V(5.4, 4.9, 5));
        on.Add(Surfaces.China(Sun) with { Gloss = 1, Pattern = p => Rgb(p.Z < at.Z - 1.6f + .3f * MathF.Sin(p.X * 2) ? Cream : Sun) }, body);
        for (var i = 0; i < 40; i++)
        {
            float up = 1 - (i + .5f) / 20, around = MathF.Sqrt(1 - up * up);
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var way = V(cos * around, sin * around, up);
            if (way.Z > -.3f && way.Y < .5f)
                on.Add(Surfaces.Painted(0xF0973F), Rod(at + way * 4.7f, at + way * 6.2f, .7, .2));
        }
        foreach (var side in new[] { -1, 1 })
            on.Add(Surfaces.Painted(Coral), Egg(Vector3.Zero, V(1.8, .8, 1.5)).Turn(Vector3.UnitY, side * -24).Move(at + V(side * 5.8, 1, -.6)));
        on.AddFace(body, at, 3);
    }
}
