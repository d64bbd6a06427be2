using Casolet.Content.Things.Candy;

namespace Casolet.Content.Things.Outdoors;

/// <summary>Gifts and other objects that visitors bring. They are part of the scenery, so they aren't in the furniture catalogue.</summary>
public static class Visits
{
    /// <summary>A hot-air balloon with a present in its basket. It is about 44 units high.</summary>
    public static Model3D GiftBalloon(uint silk, uint band)
    {
        var balloon = Model3D.Part();
        var cloth = Cloth.Felt(silk) with
        {
            Grain = p => .22f * MathF.Abs(MathF.Sin(MathF.Atan2(p.Y, p.X) * 6)),
            Pattern = p =>
            {
                if (MathF.Abs(p.Z - 28.4f - .7f * MathF.Abs(MathF.Sin(MathF.Atan2(p.Y, p.X) * 6))) < 1.1f)
                    return Rgb(band);
                return Rgb((int)MathF.Floor(MathF.Atan2(p.Y, p.X) / MathF.Tau * 12 + 24) % 2 == 0 ? silk : 0xFFF3DE);
            },
        };
        balloon.Add(cloth, Blend(4, Egg(V(0, 0, 31), V(11.6, 11.6, 12)), Lathe(V(0, 0, 15.4), .4, (2.8, 0), (8, 8))));
        balloon.Add(Surfaces.Gold, Ring(V(0, 0, 15.6), 2.9, .45), Ball(V(0, 0, 43.2), 1));
        balloon.Add(Surfaces.Wicker(0xE0A866), Cut(Block(V(-4.4, -4.4, 0), V(4.4, 4.4, 5), 1.2), Block(V(-3.5, -3.5, 1), V(3.5, 3.5, 9), .8), .2));
        foreach (var (x, y) in new[] { (-1, -1), (1, -1), (1, 1), (-1, 1) })
        {
            balloon.Add(Surfaces.Painted(0xFFF6E8), Rod(V(x * 3.8, y * 3.8, 4.6), V(x * 2, y * 2, 15.4), .24));
            balloon.Add(Surfaces.Painted(silk), Egg(V(x * 4.3, y * 4.3, 3.6), V(.9, .9, 1.3)));
        }
        balloon.Add(Wood.Honey,
            Block(V(-4.8, -4.8, 4.4), V(4.8, -3.5, 5.6), .5), Block(V(-4.8, 3.5, 4.4), V(4.8, 4.8, 5.6), .5),
            Block(V(-4.8, -4.8, 4.4), V(-3.5, 4.8, 5.6), .5), Block(V(3.5, -4.8, 4.4), V(4.8, 4.8, 5.6), .5));
        balloon.Put(Sweets.MintPresent(), V(-3.3, -3.3, 4.4), .94);
        return balloon;
    }

    /// <summary>Three tulips in a clay pot, which a neighbour brings as a gift.</summary>
    public static Model3D TulipPot()
    {
        var pot = Model3D.Part(6, 6);
        pot.Add(Surfaces.Painted(0xE98A62), Lathe(V(3, 3, 0), .3, (2, 0), (2.9, 4)), Lathe(V(3, 3, 3.6), .3, (3.3, 0), (3.3, 1.3)));
        pot.Add(Surfaces.Painted(0xFFF3DE), Ring(V(3, 3, 2.4), 2.5, .28));
        foreach (var (i, color) in new[] { 0xF0596Fu, 0xFFC94Fu, 0xF58FB0u }.Index())
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + .5f);
            var head = V(3 + cos * 2.1, 3 + sin * 2.1, 9 + i * .7);
            pot.Add(Surfaces.Leaf(0x5FB06A),
                BentRod(V(3, 3, 4.4), V(3 + cos * .7, 3 + sin * .7, 7), head, .34, .3),
                Leaves.Blade(5, .9f, .04f).Turn(Vector3.UnitY, -58).Turn(Vector3.UnitZ, i * 120 + 70).Move(3, 3, 4.4));
            pot.Add(Cloth.Felt(color), Blend(.4,
                Egg(head + V(0, 0, .9), V(1.5, 1.5, 1.8)),
                Ball(head + V(.75, 0, 2.2), .65), Ball(head + V(-.5, .6, 2.2), .65), Ball(head + V(-.4, -.6, 2.2), .65)));
        }
        return pot;
    }

    /// <summary>Fresh bread in a basket, which a neighbour brings as a gift.</summary>
    public static Model3D BreadBasket()
    {
        var basket = Model3D.Part(12, 8);
        basket.Add(Surfaces.Wicker(0xD9A060), Cut(Block(V(0, 0, 0), V(12, 8, 4.6), 1.4), Block(V(.9, .9, 1), V(11.1, 7.1, 8), 1), .2));
        basket.Add(Cloth.Checked(0xFFF8EE, 0xF0697C, Vector3.UnitX, Vector3.UnitZ, 1.8),
            Cut(Block(V(-.3, -.3, 3), V(12.3, 8.3, 5.2), .8), Block(V(1, 1, 2), V(11, 7, 8), .8), .2));
        var crust = Surfaces.Painted(0xE2A050) with
        {
            Gloss = .35f,
            Grain = static p => .3f * MathF.Max(MathF.Sin(p.X * 2.2f + p.Z * 1.2f) - .6f, 0),
        };
        basket.Add(crust, Rod(V(2.6, 4.6, 3.4), V(1.2, 3, 10.4), 1.25, .95), Rod(V(4.6, 3.4, 3.4), V(4.8, 2.2, 11.2), 1.25, .95));
        basket.Add(Surfaces.Painted(0xC97F3C) with { Gloss = .35f }, Egg(V(8.2, 4, 5.6), V(2.7, 2.5, 2.2)));
        basket.Add(Surfaces.Painted(0xF7DDAE), Rod(V(7, 5.9, 6.6), V(9.4, 5.9, 6.6), .3), Rod(V(7.2, 5.2, 7.5), V(9.2, 5.2, 7.5), .3));
        return basket;
    }
}
