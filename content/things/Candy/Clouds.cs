namespace Casolet.Content.Things.Candy;

public static class Clouds
{
    public static Model3D CloudBench()
    {
        var bench = Model3D.OnFloor(103573, SubTab.Chair, 28, 14).Sit(9, 9, 11).Sit(19, 9, 11);
        var wool = Cloth.Felt(0xBFDDF6) with { Fuzz = .6f };
        var cloud = Curve(static a =>
        {
            var ((sin, cos), bulge) = (MathF.SinCos(a), .8f + .2f * MathF.Sqrt(MathF.Abs(MathF.Sin(a * 3.5f))));
            return P(cos * bulge * 13.2, sin * bulge * 8.8);
        }, 80);
        bench.Add(wool, Blend(1, Slab(cloud, 5.4, 2.2).Move(14, 4, 9.8), Block(V(1.4, 1.4, 3.4), V(26.6, 12, 9), 2.6)));
        bench.Add(Cloth.Felt(0xFFFBF4), Block(V(2.6, 5.4, 7.6), V(25.4, 13.6, 11), 1.65));
        bench.Add(Cloth.Felt(0xF6C455), Slab(Star(3.5), 2.4, .95).Turn(Vector3.UnitX, -16).Turn(Vector3.UnitY, 12).Move(20.4, 8, 13.6));
        bench.AddLegs(Surfaces.Gold, 4, 24, 3.4, 11, 3.8);
        return bench;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D CloudShelf()
    {
        var shelf = Model3D.OnWall(103501, SubTab.WallShelf, 22, 6);
        shelf.Add(Surfaces.Painted(0xE3F1FC), Both(
            Blend(.8,
                Rod(V(4.4, 0, 3), V(4.4, 1, 3), 3.4),
                Rod(V(10.6, 0, 4.6), V(10.6, 1, 4.6), 4.4),
                Rod(V(17, 0, 3.4), V(17, 1, 3.4), 3.8)),
            Block(V(0, 0, 0), V(22, 1.6, 12), .3), .6));
        shelf.Add(Surfaces.Painted(0xFFFDF8), Block(V(0, 0, 0), V(22, 6, 1.8), .9));
        foreach (var (x, high, color) in new[] { (10.4, 7.2, 0xEE7F8Eu), (12.4, 6.6, 0xF7C866u), (14.4, 7.8, 0x6FC3B2u) })
            shelf.Add(Surfaces.Painted(color), Block(V(x, 1.6, 1.8), V(x + 1.9, 5, high), .25))
                .Add(Surfaces.Paper, Block(V(x + .3, 1.8, high - .2), V(x + 1.6, 4.7, high + .1), .05))
                .Add(Surfaces.Paper, Block(V(x + .3, 4.8, 5.4), V(x + 1.6, 5.1, 6), .05));
        shelf.AddBird(V(5.4, 3.4, 1.8), 0x7FA9DC);
        return shelf;
    }

    public static Model3D CloudRug()
    {
        var rug = Model3D.Rug(103502, 44, 30);
        Shape Cloud(double less, double high) => Blend(.3,
            Drum(V(12.8, 16, 0), 12.6 - less, high, .2),
            Drum(V(24, 12.4, 0), 12.2 - less, high, .2),
            Drum(V(33, 17, 0), 10.8 - less, high, .2),
            Drum(V(22, 20, 0), 9.8 - less, high, .2));
        rug.Add(Cloth.Felt(0xB9D7F2) with { Fuzz = .3f, Grain = p => .2f * Noise(p * 5) }, Cloud(0, .5));
        rug.Add(Cloth.Felt(0xEAF4FC) with { Fuzz = .3f, Grain = p => .3f * Noise(p * 1.6f) + .12f * Noise(p * 6) }, Cloud(1.5, .85));
        var thread = Cloth.Felt(0x6C7FA8);
        foreach (float side in new[] { -1, 1 })
        {
            var x = 22 + side * 6.4f;
            rug.Add(thread, BentRod(V(x - 2.8, 13, .9), V(x, 17.6, .9), V(x + 2.8, 13, .9), .45, .45));
            rug.Add(Cloth.Felt(0xF9BCC8), Drum(V(x + side * 3, 19, .5), 2.2, .6, .2));
        }
        rug.Add(thread, BentRod(V(20, 18, .9), V(22, 21.4, .9), V(24, 18, .9), .4, .4));
        return rug;
    }
}
