/*
 * Builds a shelf with pigeonholes and a portrait, both for a wall, from fixed shapes and one
 * moving part each. Letter, Key and Pigeon make small models around their own origins, and
 * KeyPigeonholes puts them in its holes, where one key swings. WinkingAunt keeps the head and its
 * radii in variables that the sheet, the mouth and both eyes share; the callback that rebuilds one
 * eye captures them as well, so a change there moves the whole face.
 */
using static Casolet.Content.Things.GhostHotel.Ghosts;

namespace Casolet.Content.Things.GhostHotel;

/// <summary>Items for the walls of a hotel for ghosts.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class HotelWallDecorations
{
    /// <summary>Pigeonholes for the keys and letters of guests. A pigeon sits in one of them.</summary>
    public static Model3D KeyPigeonholes()
    {
        const float wide = 26, high = 20;
        var shelf = Model3D.OnWall(105036, SubTab.WallShelf, 26, 7).AddTopSurface(high, 0, 0, 26, 6);
        var front = Block(V(.3, 0, 0), V(wide - .3, 4.6, high - 1), .6);
        for (var i = 0; i < 6; i++)
        {
            // Three columns and two rows: i = 4 gives x = 4.9 + 8.1 = 13 and z = 1.4, the middle
            // of the lower row.
            var hole = V(4.9 + i % 3 * 8.1, 3.6, i < 3 ? 10 : 1.4);
            front = Cut(front, Block(hole + V(-3.5, -2, 0), hole + V(3.5, 6, 7.6), .5), .1);
            // Hole 2 gets nothing here, because its key is the moving part at the end: 4.9 + 2 *
            // 8.1 = 21.1 and 10 + 4 = 14 are the same position as for a fixed key.
            if (i == 4)
                shelf.Put(Pigeon(), hole, .66);
            else if (i is 1 or 5)
                shelf.Put(Letter(), hole, 1.2);
            else if (i != 2)
                shelf.Put(Key(), hole + V(0, 0, 4));
        }
        // The holes are cut from y = 1.6 on, so this felt, which reaches 2.2, shows as their back
        // wall.
        shelf.Add(Cloth.Felt(0x6CBFB4) with { Emission = .3f }, Block(V(.8, .2, .4), V(wide - .8, 2.2, high - 1), .1));
        shelf.Add(Lacquer, front).Add(Wood.Cherry, Block(V(0, 0, 18.2), V(wide, 6, high), .6))
            .Add(Surfaces.Gold, Block(V(0, 0, -.6), V(wide, 5.8, 1), .5));
        return shelf.Add(MovingPart.Turn(Model3D.Part().Put(Key(), V(21.1, 3.6, 14)),
            V(21.1, 3, 17), Vector3.UnitY, 8, MovingPart.Settle(1.4, 3, 6)));
    }

    /// <summary>
    /// The pattern draws the flap of the envelope: the line is where z = 1.4 + |x|, a V that starts
    /// at 1.4 in the middle and reaches the top at x = 2.6.
    /// </summary>
    static Model3D Letter() => Model3D.Part()
        .Add(Surfaces.Paper with { Pattern = static p => Rgb(MathF.Abs(p.Z - 1.4f - MathF.Abs(p.X)) < .2f ? 0xD9A98Cu : 0xFDF6E8u) },
            Block(V(-2.7, -.4, 0), V(2.7, .4, 4), .3))
        .Add(Surfaces.Painted(Berry), Slab(Heart(.9), .5, .2).Move(0, .5, 1.7));

    /// <summary>A golden key that hangs by its handle. The origin is its middle.</summary>
    static Model3D Key() => Model3D.Part().Add(Surfaces.Gold, Ring(Vector3.Zero, 1.3, .6).Turn(Vector3.UnitX, 90).Move(0, 0, 1.4),
        Rod(V(0, 0, 0), V(0, 0, -3), .6), Rod(V(0, 0, -2.9), V(1.6, 0, -2.9), .55), Rod(V(0, 0, -1.3), V(1.4, 0, -1.3), .5));

    static Model3D Pigeon()
    {
        var (feathers, wing, bar) = (Cloth.Felt(0x9DB4EE), Rgb(0x8CA3E6), Rgb(0x56659F));
        var head = V(0, .8, 8.8);
        var pigeon = Model3D.Part().Add(feathers, Blend(1, Egg(V(0, 0, 3.9), V(4, 3, 3.9)), Egg(head, V(2.8, 2.3, 2.6))))
            .Add(Cloth.Felt(0xC58AE0), Egg(V(0, .7, 6.4), V(3.1, 2.7, 1)));
        pigeon.Put(Letter(), V(0, 3, 1.3));
        foreach (var side in new[] { -1, 1 })
            pigeon.Add(Cloth.Felt(0x8CA3E6) with { Pattern = p => p.Z is > 1.6f and < 2.4f or > 3.2f and < 4 ? bar : wing },
                Egg(Vector3.Zero, V(1, 2, 3.2)).Turn(Vector3.UnitY, side * 10).Move(side * 3.6, .5, 3.9))
                .Add(Surfaces.Painted(0xF08C6E), Egg(V(side * 1.4, 2.6, .5), V(1.1, 1.2, .6)));
        pigeon.Add(Surfaces.Painted(0xF3A24F), Rod(V(0, 2.8, 8.3), V(0, 3.8, 7.7), .75, .25));
        // The eyes need the same middle and radii as the egg of the head, or they would sink in or
        // float.
        pigeon.AddEye(head, V(2.8, 2.3, 2.6), -1, isClosed: false);
        pigeon.AddEye(head, V(2.8, 2.3, 2.6), 1, isClosed: false);
        return pigeon;
    }

    /// <summary>The portrait of a ghost with a hat. She winks, and opens both eyes now and then.</summary>
    public static Model3D WinkingAunt()
    {
        const float wide = 20, x = wide / 2, z = 11.5f;
        var picture = Model3D.OnWall(105037, SubTab.Picture, 20, 5);
        Shape Oval(double halfWide, double halfHigh, double thick, double round) =>
            Slab(Curve(a => P(Math.Cos(a) * halfWide, Math.Sin(a) * halfHigh), 64), thick, round);
        picture.Add(Lacquer, Oval(9.8, 11.2, 1.4, .6).Move(x, .7, z));
        // The inner oval is 9 thick so that it cuts right through the frame, which keeps a rim of
        // 1.4.
        picture.Add(Surfaces.Gold, Cut(Oval(9, 10.4, 2.4, .9).Move(x, 1.4, z), Oval(7.6, 9, 9, .1).Move(x, 1.4, z), .5));
        var oval = Oval(7.8, 9.2, 7, .2).Move(x, 1.6, z);
        var (pale, deep) = (Rgb(0x9ADBCB), Rgb(0x4FA9A6));
        picture.Add(Cloth.Felt(0x6CBFB4) with { Pattern = p => Vector3.Lerp(pale, deep, SmoothStep(4, 9, P(p.X - x, p.Z - z).Length())) },
            Both(oval, Block(V(0, 0, 0), V(wide, 1.7, 24), 0), .1));
        Vector3 head = V(x, 1.7, 10.6), radii = V(5, 1.9, 4.8);
        var hand = V(1.7, 1.3, 1.2);
        var sheet = Blend(.6, Egg(head, radii), Egg(V(x, 1.7, 6.4), V(5, 1.5, 7)), Egg(V(x - 5.2, 2, 8), hand), Egg(V(x + 5.2, 2, 8), hand));
        picture.Add(Sheet(18), new Shape(
            p => MathF.Max(sheet.Distance(p), (3.4f + GetHemHeight((p.X - x) * 1.5f) - p.Z) * .6f), sheet.Low, sheet.High));
        Shape Tilted(Shape shape) => shape.Turn(Vector3.UnitY, 8).Move(x, 2.2, 14.8);
        picture.Add(Cloth.Velvet(Plum), Tilted(Egg(Vector3.Zero, V(5.6, 1.7, .9))), Tilted(Egg(V(.2, 0, 1.4), V(3.4, 1.5, 3))));
        picture.Add(Cloth.Velvet(0xFF9DB6), Tilted(Slab(Heart(1.7), 1.4, .5).Move(-1.6, 1.4, 1.4)));
        picture.AddMouthAndCheeks(head, radii);
        picture.AddEye(head, radii, 1, isClosed: false);
        // Only this eye is rebuilt; the other is fixed. It stays shut for any position below 1, so
        // it is closed until 9.1 seconds, open until just after 12.9, and shut again until the
        // cycle ends at 13.
        return picture.Add(MovingPart.Change(position =>
        {
            var eye = Model3D.Part();
            if (position < 1)
                eye.Add(Surfaces.Ink, BentRod(V(x - 2.7, 3.4, 10.2), V(x - 1.6, 3.7, 12.2), V(x - .5, 3.5, 10.2), .3, .3));
            else
                eye.AddEye(head, radii, -1, isClosed: false);
            return eye;
        }, travel: 0, (0, 0), (9, 0), (9.1, 1), (12.9, 1), (13, 0)));
    }
}
