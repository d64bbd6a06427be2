using static Casolet.Content.Things.GhostHotel.Ghosts;

namespace Casolet.Content.Things.GhostHotel;

/// <summary>Items for the walls of a hotel for ghosts.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class HotelWallDecorations
{
    /// <summary>Three pigeonholes for keys. A pigeon with a bellboy's cap sits in the one in the middle.</summary>
    public static Model3D KeyPigeonholes()
    {
        const float wide = 26, high = 20, x = wide / 2;
        var shelf = Model3D.OnWall(105036, SubTab.WallShelf, 26, 7).AddTopSurface(high, 0, 0, 26, 6);
        var front = Block(V(.3, .8, 0), V(wide - .3, 4.6, high - 1), .6);
        foreach (var (middle, half, back) in new (double, double, uint)[] { (4.4, 3, 0x6CBFB4), (x, 4.6, 0xFFD68A), (wide - 4.4, 3, 0x6CBFB4) })
        {
            Shape Arch(double more, double thick) => Slab(CreateArch(half + more, 14.8 + 2 * more), thick, .1).Move(middle, 4, 1.8 - more);
            front = Cut(front, Arch(.3, 12), .1);
            shelf.Add(Surfaces.Painted(0xFFEFCF), Cut(Arch(.6, 1.9), Arch(0, 12), .3));
            shelf.Add(Cloth.Felt(back) with { Emission = .3f }, Block(V(middle - half - .4, .2, 1), V(middle + half + .4, 3.2, 17.4), .1));
        }
        shelf.Add(Lacquer, front, Block(V(.5, 0, .2), V(wide - .5, 1.2, high - 1), .2)).Add(Wood.Cherry, Block(V(0, 0, 18.2), V(wide, 6, high), .6))
            .Add(Surfaces.Gold, Block(V(0, 0, -.6), V(wide, 5.8, 1), .5));
        shelf.Put(Pigeon(), V(x, 3.3, 1.2), 1.04);
        shelf.Put(LargeKey(Slab(Heart(2.7), 1.3, .45)), V(4.4, 4.4, 9));
        return shelf.Add(MovingPart.Turn(Model3D.Part().Put(LargeKey(Moon(2.8)), V(wide - 4.4, 4.4, 9)),
            V(wide - 4.4, 4, 15), Vector3.UnitY, 8, MovingPart.Settle(1.4, 3, 6)));
    }

    /// <summary>Creates the outline of a door with a round top. The origin is the middle of its foot.</summary>
    static Outline CreateArch(double half, double high) => new([P(-half, 0), .. Enumerable.Range(0, 17).Select(i =>
        P(-Math.Cos(i * Math.PI / 16) * half, high - half + Math.Sin(i * Math.PI / 16) * half)), P(half, 0)]);

    /// <summary>A golden key that hangs by its handle. The origin is its middle.</summary>
    static Model3D LargeKey(Shape handle) => Model3D.Part().Add(Surfaces.Gold, handle.Move(0, 0, 3.4),
        Rod(V(0, 0, 1.6), V(0, 0, -5.6), .75), Rod(V(0, 0, -5.2), V(2, 0, -5.2), .7), Rod(V(0, 0, -2.8), V(1.8, 0, -2.8), .65));

    static Model3D Pigeon()
    {
        var (feathers, wing, bar) = (Cloth.Felt(0x9DB4EE), Rgb(0x8CA3E6), Rgb(0x56659F));
        var head = V(0, .8, 8.8);
        var pigeon = Model3D.Part().Add(feathers, Blend(1, Egg(V(0, 0, 3.9), V(4, 3, 3.9)), Egg(head, V(2.8, 2.3, 2.6))))
            .Add(Cloth.Felt(0xC58AE0), Egg(V(0, .7, 6.4), V(3.1, 2.7, 1)));
        // The letter that it delivers
        pigeon.Add(Surfaces.Paper, Block(V(-2.7, 2.6, 1.4), V(2.7, 3.5, 5.2), .35))
            .Add(Surfaces.Painted(Berry), Slab(Heart(1.3), .6, .25).Move(0, 3.6, 3.3));
        foreach (var side in new[] { -1, 1 })
            pigeon.Add(Cloth.Felt(0x8CA3E6) with { Pattern = p => p.Z is > 1.6f and < 2.4f or > 3.2f and < 4 ? bar : wing },
                Egg(Vector3.Zero, V(1, 2, 3.2)).Turn(Vector3.UnitY, side * 10).Move(side * 3.6, .5, 3.9))
                .Add(Surfaces.Painted(0xF08C6E), Egg(V(side * 1.4, 2.6, .5), V(1.1, 1.2, .6)));
        pigeon.Add(Surfaces.Painted(0xF3A24F), Rod(V(0, 2.8, 8.3), V(0, 3.8, 7.7), .75, .25));
        pigeon.AddEye(head, V(2.8, 2.3, 2.6), -1, isClosed: false);
        pigeon.AddEye(head, V(2.8, 2.3, 2.6), 1, isClosed: false);
        pigeon.AddCap(11.6);
        return pigeon;
    }

    /// <summary>The portrait of a ghost with a large hat. She winks, and opens both eyes now and then.</summary>
    public static Model3D WinkingAunt()
    {
        const float wide = 20, x = wide / 2, z = 11.2f;
        var picture = Model3D.OnWall(105037, SubTab.Picture, 20, 5);
        Shape Oval(double halfWide, double halfHigh, double thick, double round) =>
            Slab(Curve(a => P(Math.Cos(a) * halfWide, Math.Sin(a) * halfHigh), 64), thick, round);
        picture.Add(Lacquer, Oval(9.4, 10.4, 1.4, .6).Move(x, .7, z));
        for (var i = 0; i < 20; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 20);
            picture.Add(Surfaces.Gold, Ball(V(x + cos * 8.8, 1.3, z + sin * 9.8), 1.15));
        }
        picture.Add(Surfaces.Gold, Cut(Oval(8.4, 9.4, 2, .7).Move(x, 1.4, z), Oval(7.2, 8.2, 9, .1).Move(x, 1.4, z), .5));
        var oval = Oval(7.4, 8.4, 7, .2).Move(x, 1.6, z);
        var (pale, deep) = (Rgb(0x9ADBCB), Rgb(0x4FA9A6));
        picture.Add(Cloth.Felt(0x6CBFB4) with { Pattern = p => Vector3.Lerp(pale, deep, SmoothStep(4, 9, P(p.X - x, p.Z - z).Length())) },
            Both(oval, Block(V(0, 0, 0), V(wide, 1.7, 24), 0), .1));
        Vector3 head = V(x, 1.7, 11), radii = V(5.3, 1.7, 4.9);
        picture.Add(Sheet(12), Both(Egg(V(x, 1.7, 6), V(6, 1.7, 10.2)), oval, .3));
        picture.Add(Cloth.Velvet(Berry), Both(Egg(V(x, 1.6, 1.4), V(8, 1.9, 4.8)), oval, .3));
        // A feather boa with a brooch
        picture.Add(Cloth.Velvet(0xF28BA6), Blend(.3,
            [.. Enumerable.Range(-3, 7).Select(static i => Egg(V(x + i * 1.6, 2.8, 5 + i * i * .13), V(1.25, .9, 1.35)))]));
        picture.Add(Surfaces.Gold, Ball(V(x, 3.2, 4), 1.3)).Add(Surfaces.China(0x5CC6B8), Ball(V(x, 3.9, 4), .8));
        Shape Tilted(Shape shape) => shape.Turn(Vector3.UnitY, 8).Move(x, 2.4, 15.6);
        picture.Add(Cloth.Velvet(Plum), Tilted(Egg(Vector3.Zero, V(8.8, 1.9, 1.4))), Tilted(Egg(V(.2, 0, 2.4), V(5, 1.7, 4.4))));
        picture.Add(Cloth.Felt(Berry), Tilted(Egg(V(.1, 0, 1.5), V(5.3, 1.95, 1))));
        // A bow
        var loop = Slab(Heart(2.7), 1.8, .8).Turn(Vector3.UnitY, 80).Move(2.5, 0, .4);
        picture.Add(Cloth.Velvet(0xFF9DB6), Tilted(loop.Move(-2.4, 1.2, 2.2)), Tilted(loop.Mirror().Move(-2.4, 1.2, 2.2)));
        picture.Add(Surfaces.Gold, Tilted(Slab(Star(2), 1.2, .45).Move(-2.4, 2, 2)));
        picture.AddMouthAndCheeks(head, radii);
        picture.Add(Surfaces.China(Berry), Slab(Heart(1.1), .8, .3).Move(x, 3.5, 9.7));
        picture.AddEye(head, radii, 1, isClosed: false);
        return picture.Add(MovingPart.Change(position =>
        {
            var eye = Model3D.Part();
            if (position < 1)
                eye.Add(Surfaces.Ink, BentRod(V(x - 3.7, 3.1, 11), V(x - 2.4, 3.7, 13.3), V(x - 1.2, 3.5, 11), .38, .38));
            else
                eye.AddEye(head, radii, -1, isClosed: false);
            return eye;
        }, travel: 0, (0, 0), (9, 0), (9.1, 1), (12.9, 1), (13, 0)));
    }
}
