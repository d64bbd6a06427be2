using Casolet.Content.Things.Gifts;
using static Casolet.Content.Things.WarmSprings.SpringParts;

namespace Casolet.Content.Things.WarmSprings;

[ObtainedBy(WayToObtain.Pack)]
public static class Springs
{
    /// <summary>A hot pool between large pebbles. A duck bathes in it, with a folded towel on its head.</summary>
    public static Model3D HillPool()
    {
        var middle = V(21, 18, 0);
        var pool = Model3D.OnFloor(105026, SubTab.Bath, 42, 36).Sit(15, 14, 6.4).Sit(27, 14, 6.4).AddEffect("Steam", 23, 17, 6, size: 3.6)
            .AddLight(5.6, 11.6, 12, 0xFFC070, 26).AddLight(21, 18, 6, 0xBFF2EE, 18, style: LightStyle.Water);
        pool.AddPool(middle, V(17.4, 14.4, 8.6), 14, 1, hasMoss: true);
        // A paper lantern stands on a stone.
        var lantern = V(5.6, 11.6, 7.8);
        pool.Add(Surfaces.Lampshade(0xFFBE70), Emboss(Lathe(lantern + V(0, 0, .8), .6, (2.2, 0), (3.2, 1.6), (3.2, 4.4), (2.2, 6)), .2,
            static p => .2f * MathF.Abs(MathF.Sin(p.Z * 2.6f)) - .2f));
        pool.Add(Cedar, Drum(lantern, 2.8, 1.2, .4), Drum(lantern + V(0, 0, 6.4), 2.7, 1.2, .4),
            Ring(Vector3.Zero, 1.2, .35).Turn(Vector3.UnitX, 90).Move(lantern + V(0, 0, 8)));
        var duck = Model3D.Part().Put(BathingDuck(), V(21, 24.6, 5.6), 1.1);
        return pool.Add(MovingPart.Slide(duck, V(0, 0, .5), (0, 0), (2, 1), (4, 0), (10, 0)));
    }

    static Model3D BathingDuck()
    {
        var down = Surfaces.Painted(Sun);
        var head = Ball(V(0, 1.4, 5.2), 2.4);
        var duck = Model3D.Part().Add(down,
            Blend(1, Egg(V(0, -.4, 1), V(3, 4, 2.4)), Rod(V(0, -3, 1.6), V(0, -4.8, 3), 1.2, .5)), head,
            Egg(V(-2.8, -.8, 1.6), V(.8, 2.2, 1.3)), Egg(V(2.8, -.8, 1.6), V(.8, 2.2, 1.3)));
        duck.Add(Surfaces.Painted(0xF0803F), Egg(V(0, 4, 4.8), V(1.3, 1.1, .5)));
        duck.Face(head, V(0, 1.4, 5.2), .5, .36, .15, asleep: true);
        return duck.Add(Cloth.Striped(Cream, Coral, Vector3.UnitX, 2),
            Block(V(-2, 0, 7.2), V(2, 2.8, 8.2), .45), Block(V(-1.9, 0, 8), V(1.9, 2.7, 9), .45));
    }

    /// <summary>Two eggs that bathe in a small hot spring.</summary>
    public static Model3D SpringEggs()
    {
        var spring = Model3D.OnFloor(105029, SubTab.Kitchen, 16, 14).AddEffect("Steam", 5, 10, 5, size: 1.4);
        spring.AddPool(V(8, 7, 0), V(6.8, 5.8, 3.2), 14, 2);
        spring.AddBamboo(V(8, 1.3, 0), V(8, 1.3, 14.2), .8);
        spring.AddBamboo(V(8, 1.3, 10.6), V(8, 4.8, 9.6), .6);
        spring.Add(new Surface(Rgb(0x7CCBEA)) { Gloss = 1.6f, Roughness = .1f, Emission = .15f },
            BentRod(V(8, 4.6, 9.6), V(8, 6, 9), V(8, 6, 2), .4, .6));
        foreach (var (x, y, color) in new[] { (4.8, 6.6, 0xFFEFD6u), (11.2, 6.6, 0xE8AE78u) })
        {
            var (at, shade) = (V(x, y, 3), Rgb(color));
            var shell = Blend(1.6, Egg(at, V(2.4, 2.4, 2.5)), Egg(at + V(0, 0, 1.8), V(1.6, 1.6, 2.4)));
            // Freckles
            spring.Add(Surfaces.China(color) with { Gloss = .5f, Pattern = p => Noise(p * 1.7f) > .72f ? shade * .8f : shade }, shell)
                .Face(shell, at, .36, .3, .4, asleep: true);
        }
        return spring;
    }
}
