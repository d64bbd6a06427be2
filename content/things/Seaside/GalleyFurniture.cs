namespace Casolet.Content.Things.Seaside;

public static class GalleyFurniture
{
    /// <summary>A kitchen counter with a sink. Its cupboard doors have portholes.</summary>
    public static Model3D GalleyCounter()
    {
        const float length = 42;
        var counter = Model3D.OnFloor(103310, SubTab.Kitchen, 42, 12).AddTopSurface(15, 27, 0, 42, 12);
        counter.Add(Surfaces.Painted(SeasideParts.Sea), Block(V(0, 0, 0), V(length, 10.6, 13.6), .5));
        counter.Add(Wood.Honey, Cut(Block(V(-.3, 0, 13.4), V(length + .3, 12, 15), .5), Block(V(3, 3, 9), V(11.8, 11, 18), .5), .1));
        for (var i = 0; i < 4; i++)
        {
            var x = .9f + i * 10.15f;
            counter.Add(SeasideParts.White, Block(V(x, 10, 1.5), V(x + 9.6, 11.1, 12.6), .4));
            counter.Add(Surfaces.Painted(0x3F8CC8) with { Gloss = 1.5f, Roughness = .1f },
                Drum(Vector3.Zero, 2.3, 1.4, .4).Turn(Vector3.UnitX, -90).Move(x + 4.8, 10, 7.4));
            counter.Add(Surfaces.Gold, Ring(Vector3.Zero, 2.3, .5).Turn(Vector3.UnitX, 90).Move(x + 4.8, 11.2, 7.4));
        }
        // The sink has a tap, and a cloth hangs over its edge.
        counter.Add(Surfaces.China(0xFFFAF0),
            Cut(Block(V(2.4, 2.4, 12), V(12.4, 11.8, 15.8), .8), Block(V(3.6, 3.6, 13.7), V(11.2, 10.4, 18), .8), .3));
        counter.Add(Surfaces.Gold,
            BentRod(V(7.4, 1.6, 14.6), V(7.4, 1.2, 22.6), V(7.4, 5.4, 19.4), .55, .5),
            Ball(V(4.8, 1.8, 15.8), .8), Ball(V(10, 1.8, 15.8), .8));
        counter.Add(Cloth.Striped(0xFFF7EA, SeasideParts.Coral, Vector3.UnitX, 1.5),
            Block(V(8.4, 10.2, 15.4), V(11.4, 12.3, 16.1), .3),
            Block(V(8.4, 11.8, 11), V(11.4, 12.4, 16), .3));
        counter.Add(Surfaces.China(SeasideParts.Coral),
            Lathe(V(20, 6, 15), .4, (3.4, 0), (3.9, 1.2), (3.9, 4), (3.3, 4), (3, 2.4)),
            Ring(Vector3.Zero, .9, .35).Move(24.2, 6, 18), Ring(Vector3.Zero, .9, .35).Move(15.8, 6, 18));
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var away = i == 0 ? 0 : 1.1f + i % 3 * .65f;
            counter.Add(Surfaces.China(i % 3 == 0 ? 0x5B7FB8u : 0x466A9Eu),
                Egg(Vector3.Zero, V(1.15, .6, .75)).Turn(Vector3.UnitY, i * 31 % 50 - 25).Turn(Vector3.UnitZ, i * 70)
                    .Move(20 + cos * away, 6 + sin * away, 18.8 + (i == 0 ? .7 : 0)));
        }
        return counter;
    }

    /// <summary>A cool box with lemonade.</summary>
    [ObtainedBy(WayToObtain.Video)]
    public static Model3D IceBox()
    {
        var box = Model3D.OnTables(103311, SubTab.Kitchen, 12, 9);
        box.Add(Surfaces.Painted(0x7FD0C0) with { Gloss = 1 },
            Cut(Block(V(.4, .4, 0), V(11.6, 8.6, 7), 1), Block(V(1.4, 1.4, 2), V(10.6, 7.6, 12), .8), .3));
        box.Add(Surfaces.Painted(SeasideParts.Foam),
            Cut(Block(V(.1, .1, 5.8), V(11.9, 8.9, 7.4), .6), Block(V(1.4, 1.4, 2), V(10.6, 7.6, 12), .8), .3));
        var ice = new Surface(Rgb(0xD9F3FA)) { Gloss = 1.8f, Roughness = .08f, Emission = .15f };
        for (var i = 0; i < 12; i++)
            box.Add(ice,
                Block(V(-.95, -.95, -.95), V(.95, .95, .95), .35)
                    .Turn(V(1, .4, .2), i * 37).Turn(Vector3.UnitZ, i * 50).Move(2.6 + i % 4 * 2.3, 2.6 + i / 4 * 1.9, 6 + HashNoise(i, 2) * .6));
        (float X, float Y, uint Drink)[] bottles = [(3.4f, 3, 0xF9C846), (6.4f, 5.4f, 0xF58A7E), (8.8f, 3.2f, 0xF9C846)];
        foreach (var (x, y, drink) in bottles)
        {
            Shape Leaning(Shape shape) => shape.Turn(Vector3.UnitX, -10).Turn(Vector3.UnitY, (x - 6) * 4).Move(x, y, 5);
            box.Add(Surfaces.China(drink), Leaning(Lathe(Vector3.Zero, .2, (1.2, 0), (1.2, 3.6), (.55, 5.2), (.5, 6.4))));
            box.Add(Surfaces.Paper, Leaning(Drum(V(0, 0, 6.2), .68, .6, .15)));
        }
        box.AddRope(V(.3, 3, 5), V(-.8, 4.5, 1.2), V(.3, 6, 5), .42);
        box.AddRope(V(11.7, 3, 5), V(12.8, 4.5, 1.2), V(11.7, 6, 5), .42);
        return box;
    }
}
