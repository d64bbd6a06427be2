using static Casolet.Content.Things.GhostHotel.Ghosts;

namespace Casolet.Content.Things.GhostHotel;

/// <summary>Items for the walls of a hotel for ghosts.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class HotelWallDecorations
{
    /// <summary>Pigeonholes for keys. A pigeon and a ghost sit in two of them.</summary>
    public static Model3D KeyPigeonholes()
    {
        const float wide = 26, high = 20, step = 8.2f;
        var shelf = Model3D.OnWall(105036, SubTab.WallShelf, 26, 7).AddTopSurface(high, 0, 0, 26, 6);
        uint[] backs = [0x6CBFB4, 0xFBE3B0, 0xEE7F98, 0xEE7F98, 0x6CBFB4, 0xFBD38A];
        for (var i = 0; i < 6; i++)
            shelf.Add(Cloth.Felt(backs[i]) with { Emission = .2f }, Block(GetHole(i) + V(-4, -4, -.6), GetHole(i) + V(4, 0, 8.2), .1));
        for (var column = 0; column <= 3; column++)
            shelf.Add(Lacquer, Block(V(.1 + column * step, 0, 0), V(1.3 + column * step, 5, high - .6), .4));
        foreach (var z in new[] { 0, 9 })
            shelf.Add(Lacquer, Block(V(0, 0, z), V(wide, 5.4, z + 1.2), .5));
        shelf.Add(Wood.Cherry, Block(V(0, 0, 18.4), V(wide, 6, high), .6));
        shelf.Add(Surfaces.Gold, Block(V(.2, 0, 17.9), V(wide - .2, 5.5, 18.6), .3), Block(V(.2, 0, -.8), V(wide - .2, 5.8, .2), .4));
        var pigeon = Model3D.Part();
        pigeon.AddBird(Vector3.Zero, 0x9DB4EE);
        pigeon.Add(Cloth.Felt(0xC58AE0), Egg(V(0, .75, 2.35), V(1.25, 1.35, .5)));
        shelf.Put(pigeon, GetHole(1) + V(0, .9, 0), 1.5);
        shelf.Put(CreateGhost(9.4), GetHole(3) + V(0, .6, 0), .74);
        AddKey(shelf, GetHole(0), Slab(Heart(2.3), 1.1, .4));
        AddKey(shelf, GetHole(4), Slab(Star(2.6), 1.1, .4));
        var letter = GetHole(5) + V(0, .9, 2.8);
        shelf.Add(Surfaces.Paper, Block(letter + V(-2.9, -.4, -2.6), letter + V(2.9, .4, 2), .3))
            .Add(Surfaces.Painted(Berry), Slab(Heart(1.2), .6, .25).Move(letter + V(0, .5, 0)));
        var key = Model3D.Part();
        AddKey(key, GetHole(2), Moon(2.4));
        return shelf.Add(MovingPart.Turn(key, GetHole(2) + V(0, 1, 7), Vector3.UnitY, 12, MovingPart.Settle(1.4, 3, 6)));

        static Vector3 GetHole(int i) => V(4.8 + i % 3 * step, 3.4, i < 3 ? 10.2 : 1.2);
    }

    /// <summary>Adds a golden key that hangs in a pigeonhole.</summary>
    static void AddKey(Model3D on, Vector3 at, Shape handle) => on.Add(Surfaces.Gold,
        handle.Move(at + V(0, 1, 4.8)),
        Rod(at + V(0, 1, 3.6), at + V(0, 1, .7), .55),
        Rod(at + V(0, 1, .9), at + V(1.5, 1, .9), .5), Rod(at + V(0, 1, 2.2), at + V(1.3, 1, 2.2), .45));

    /// <summary>The portrait of a ghost with a large hat. It winks now and then.</summary>
    public static Model3D WinkingAunt()
    {
        const float wide = 16, x = wide / 2;
        var picture = Model3D.OnWall(105037, SubTab.Picture, 16, 3);
        picture.Add(Surfaces.Gold,
            Slab(Curve(static a => P(Math.Cos(a) * 7.6, Math.Sin(a) * 9.8) * (1 + .035f * MathF.Cos(a * 12)), 96), 1.5, .6).Move(x, .8, 10));
        var oval = Slab(Curve(static a => P(Math.Cos(a) * 6.2, Math.Sin(a) * 8.3)), 5, .2).Move(x, 1.6, 10);
        picture.Add(Cloth.Felt(0x6CBFB4), Both(oval, Block(V(0, 0, 0), V(wide, 1.8, 22), 0), .1));
        Vector3 head = V(x, 1.6, 10.4), radii = V(4.4, 1.45, 4.2);
        picture.Add(Sheet(12), Both(Egg(V(x, 1.6, 5.4), V(5.3, 1.45, 10)), oval, .3));
        picture.Add(Cloth.Velvet(Berry), Both(Egg(V(x, 1.6, 1.6), V(7, 1.75, 5.4)), oval, .3));
        // A feather boa.
        picture.Add(Cloth.Velvet(0xF28BA6), Blend(.4,
            [.. Enumerable.Range(-3, 7).Select(static i => Egg(V(x + i * 1.45, 2.4, 5.2 + i * i * .12), V(1.2, .9, 1.2)))]));
        picture.Add(Surfaces.Gold, Ball(V(x, 2.8, 3.6), .9));
        picture.Add(Cloth.Velvet(Plum),
            Egg(Vector3.Zero, V(7.4, 1.5, 1.2)).Turn(Vector3.UnitY, 8).Move(x, 1.5, 14.4),
            Egg(Vector3.Zero, V(4.2, 1.4, 4)).Turn(Vector3.UnitY, 8).Move(x + .3, 1.5, 16.6));
        picture.Add(Cloth.Felt(Berry), Egg(Vector3.Zero, V(4.4, 1.6, .9)).Turn(Vector3.UnitY, 8).Move(x + .1, 1.5, 15.7));
        picture.Add(Cloth.Felt(Sun), Slab(Star(2), 1, .4).Move(x - 3, 2.5, 16.6));
        picture.AddMouthAndCheeks(head, radii);
        picture.AddEye(head, radii, 1, isClosed: false);
        return picture.Add(MovingPart.Change(position =>
        {
            var eye = Model3D.Part();
            eye.AddEye(head, radii, -1, isClosed: position > 0);
            return eye;
        }, travel: 0, (0, 0), (.3, 0), (.4, 1), (.8, 1), (.9, 0), (13, 0)));
    }
}
