namespace Casolet.Content.Things.OldFriends;

[ObtainedBy(WayToObtain.Level)]
public static class TortoiseAndPelican
{
    /// <summary>A writing desk on the back of an old tortoise. The drawers are in its shell.</summary>
    public static Model3D TortoiseDesk()
    {
        var desk = Model3D.OnFloor(105000, SubTab.Desk, 32, 20).AddTopSurface(15, 4, 5, 16, 15);
        desk.IsAlwaysOn = true;
        var middle = V(13, 10, 4.4);
        var skin = Cloth.Felt(0xC3D47C);
        foreach (var x in new[] { 4.6f, 21 })
            foreach (var y in new[] { 4.4f, 15.6f })
            {
                desk.Add(skin, Lathe(V(x, y, 0), 1, (3.1, 0), (2.6, 6)));
                for (var i = -1; i <= 1; i++)
                    desk.Add(Surfaces.Painted(0xFFF3DF), Egg(V(x + i * 1.7, y + 2.8 - i * i * .5, .9), V(.9, .8, .9)));
            }
        desk.Add(skin, Rod(V(2, 10, 4.4), V(-.1, 11, 3), 1.6, .5));

        Shape Shell(double more) => Egg(middle, V(12.8 + more, 9.8 + more, 13.4 + more));
        var plates = SurfacePatterns.Honeycomb(2.7f, 0x2B7C7C, 0x4FAE9C, 0x5DBBA4, 0x45A396);
        desk.Add(Surfaces.China(0x4FAE9C) with
        {
            Gloss = .9f,
            Roughness = .25f,
            Pattern = p => plates(MathF.Atan2((middle.Y - p.Y) * 1.3f, middle.X - p.X) / MathF.Tau * 14 * 2.7f * 1.7320508f, p.Z - 7),
        }, Both(Shell(0), Block(V(-1, -1, 3.4), V(28, 21, 14), .3), .6));
        desk.Add(Surfaces.Painted(0xF3C65B) with { Gloss = .8f }, Both(Shell(.6), Block(V(-1, -1, 3), V(28, 21, 5), .6), .6));
        for (var i = 0; i < 6; i++)
        {
            double x = 13 + (i % 3 - 1) * 5.8, z = 5.6 + i / 3 * 3.9;
            desk.Add(Wood.Pale, Both(Shell(.7), Block(V(x - 2.6, 10, z), V(x + 2.6, 22, z + 3.4), .5), .5));
            desk.Add(Surfaces.Gold, Ball(Leaves.FindSurfacePoint(Shell(1.1), V(x, 10, z + 1.7), Vector3.UnitY), .75));
        }
        desk.Add(Wood.Honey, Slab(Rounded(12, 8.8, .8), 1.5, .6).Turn(Vector3.UnitX, 90).Move(13, 10, 14.25));
        desk.Add(Cloth.Felt(0xEF8F7C), Slab(Rounded(5.6, 4.4, .25), .4, .15).Turn(Vector3.UnitX, 90).Move(10, 11, 15.1));
        var letter = Surfaces.Paper with
        {
            Pattern = static p => Rgb(MathF.Max(MathF.Abs(p.X - 9.6f), MathF.Abs(p.Y - 11)) < 2.5f && (p.Y + 9) % 1.5f < .4f ? 0x8FA6E0u : 0xFFFAEEu),
        };
        desk.Add(letter, Slab(Rounded(3.6, 3.4, .1), .3, .1).Turn(Vector3.UnitX, 90).Turn(Vector3.UnitZ, 8).Move(9.6, 11, 15.4));
        // An ink pot with a quill
        desk.Add(Surfaces.China(0x4B68C0), Lathe(V(19.6, 8, 15), .4, (2.2, 0), (2.3, 2), (1.2, 2.9), (1.4, 3.7)));
        desk.Add(Cloth.Felt(0xFFFAEE) with { Translucency = .3f },
            Leaves.Blade(9.4f, 1.9f, .02f).Turn(Vector3.UnitY, -84).Turn(Vector3.UnitZ, 180).Move(19.6, 8, 17.6));

        var at = V(28.2, 13.4, 15);
        var neck = Model3D.Part().Add(skin, Blend(1.2,
            Egg(at, V(4, 4, 3.8)), Egg(at + V(0, 2.8, -1.4), V(3.2, 2.4, 2.2)), BentRod(V(21, 10, 8), V(28, 10, 7), at - V(0, 1, 2), 2.6, 2.4)));
        foreach (var side in new[] { -1, 1 })
        {
            var eye = at + V(side * 2.2, 2.9, 1.2);
            neck.Add(Surfaces.Ink, Ball(eye, 1)).Add(Surfaces.Paper, Ball(eye + V(-.3, .85, .2), .28));
            neck.Add(Cloth.Felt(0xF5A08F), Egg(at + V(side * 2.9, 3.7, -1), V(.7, .6, .6)));
        }
        neck.Add(Surfaces.Ink, BentRod(at + V(-1.6, 4.7, -1.5), at + V(0, 5.6, -2.7), at + V(1.6, 4.7, -1.5), .22, .22));
        return desk.Add(MovingPart.Slide(neck, V(0, 0, .7), (0, 0), (1.6, 1), (4.1, 1), (5.9, 0), (14, 0)));
    }

    /// <summary>A washbasin in the beak of a pelican that carries a towel like a waiter. A fish looks over the edge.</summary>
    public static Model3D PelicanBasin()
    {
        var basin = Model3D.OnFloor(105004, SubTab.Bath, 18, 18).AddEffect("Drip", 8, 14.6, 19.4);
        var down = Surfaces.China(0xFFF6E8) with { Gloss = .8f };
        var beak = Surfaces.China(0xF8B04A) with { Gloss = 1, Roughness = .2f };
        foreach (var side in new[] { -1, 1 })
        {
            var foot = V(8 + side * 3.2, 7, .7);
            basin.Add(beak, Rod(foot, foot + V(0, 0, 4), 1), Blend(1.2,
                Rod(foot, foot + V(-1.9, 4, 0), .7), Rod(foot, foot + V(0, 4.8, 0), .7), Rod(foot, foot + V(1.9, 4, 0), .7)));
        }
        var head = Egg(V(8, 5.4, 24), V(4, 3.8, 3.8));
        basin.Add(down, Cut(Blend(2,
            Egg(V(8, 7.4, 8.4), V(6, 5.2, 5.8)), BentRod(V(8, 5.4, 12), V(8, .4, 18), V(8, 4.6, 23), 2, 1.4), head),
            Egg(V(8, 11.4, 16), V(5.9, 5.9, 5.7)), .2));
        var bowl = Blend(2, Egg(V(8, 11.2, 14.4), V(6.8, 6.4, 5.2)), Rod(V(8, 7.4, 16), V(8, 7.4, 21.6), 2, 1.4));
        basin.Add(beak, Cut(Cut(bowl, Egg(V(8, 11.4, 16), V(5.8, 5.4, 5.2)), .5), Block(V(0, 7.6, 16.4), V(18, 20, 24), 1), .5));
        basin.Add(new Surface(Rgb(0x9ADCF0)) { Gloss = 1.4f, Roughness = .1f, Emission = .1f }, Egg(V(8, 11.4, 14.6), V(5.9, 5.5, .5)));
        // The upper half of the beak is the tap.
        basin.Add(beak, Blend(.8, BentRod(V(8, 8, 23), V(8, 12.4, 23.6), V(8, 15, 21), 1.7, 1.1), Rod(V(8, 15, 21), V(8, 15, 19.8), 1, .6)));
        foreach (var side in new[] { -1, 1 })
        {
            var eye = Leaves.FindSurfacePoint(head, V(8, 5.4, 24), Vector3.Normalize(V(side * .62, 1, .42)));
            basin.Add(Surfaces.Ink, Both(Ball(eye, 1), head.Grow(.2), .1));
            basin.Add(Surfaces.Paper, Both(Ball(eye + V(.1, .2, .45), .36), head.Grow(.3), .05));
        }
        for (var i = 0; i < 3; i++)
            basin.Add(down, Egg(V(0, 0, 2.1), V(.5, .9, 2.1)).Turn(Vector3.UnitX, 5 + i * 32).Move(8, 4.6, 26));
        // The tail
        basin.Add(down, Slab(Heart(4.4), 1.6, .7).Turn(Vector3.UnitX, -42).Move(8, 3, 7.2));
        basin.Add(down, Egg(Vector3.Zero, V(1.5, 5, 3.8)).Turn(Vector3.UnitX, 18).Move(1.6, 5.6, 9.4));
        // The other wing carries the towel.
        basin.Add(down, BentRod(V(13, 5, 11.6), V(16, 5.4, 12), V(15.5, 13.6, 11.4), 1.8, 1.1));
        basin.Add(Cloth.Felt(0x4FB3C4) with { Pattern = static p => Rgb(p.Z is > 4.6f and < 5.8f or > 6.6f and < 7.2f ? 0xFFF3DFu : 0x4FB3C4u) },
            Sheet(7.4, 12.8, V(0, -13.2, 7), V(0, -15.4, 23), V(0, -17.8, 3.4), .5).Turn(Vector3.UnitZ, 90));

        var at = V(6.2, 16.1, 16.8);
        basin.Add(Cloth.Felt(0xEE6482), Egg(at, V(2.7, 2.2, 2.7)));
        basin.Add(Cloth.Felt(0xFBA35C), Egg(at + V(0, -.8, 2.6), V(.6, 1.6, 1.3)),
            Egg(at + V(-2.6, .9, -.9), V(1.3, .6, .8)), Egg(at + V(2.6, .7, -.9), V(1.3, .6, .8)),
            Ring(Vector3.Zero, .6, .36).Turn(Vector3.UnitX, 90).Move(at + V(0, 2.1, -.7)));
        foreach (var side in new[] { -1, 1 })
            basin.Add(Surfaces.Paper, Ball(at + V(side * 1.4, 1.3, .9), .85)).Add(Surfaces.Ink, Ball(at + V(side * 1.5, 1.9, 1), .6));
        return basin;
    }
}
