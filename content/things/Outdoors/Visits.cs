using Casolet.Content.Things.Candy;

namespace Casolet.Content.Things.Outdoors;

/// <summary>Objects that appear at the player's home. They are part of the scenery, so they aren't in the furniture catalogue.</summary>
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
}
