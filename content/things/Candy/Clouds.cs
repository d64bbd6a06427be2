namespace Casolet.Content.Things.Candy;

public static class Clouds
{
    public static Model3D CloudBench()
    {
        var bench = Model3D.OnFloor(103573, SubTab.Chair, 28, 14).Sit(9, 9, 11).Sit(19, 9, 11);
        var wool = Cloth.Felt(0xBFDDF6) with { Fuzz = .6f };
        bench.Add(wool, Blend(1.4,
            Ball(V(4.4, 4.4, 10.6), 3.9), Ball(V(10.6, 4.2, 13.4), 4.6), Ball(V(17.6, 4.2, 13), 4.3), Ball(V(23.6, 4.4, 10.4), 3.9),
            Block(V(1.4, 1.4, 3.4), V(26.6, 12, 9), 2.6)));
        bench.Add(Cloth.Felt(0xFFFBF4), Block(V(2.6, 5.4, 7.6), V(25.4, 13.6, 11), 1.65));
        bench.Add(Cloth.Felt(0xF6C455), Slab(Star(3.5), 2.4, .95).Turn(Vector3.UnitX, -16).Turn(Vector3.UnitY, 12).Move(20.4, 8, 13.6));
        bench.AddLegs(Surfaces.Gold, 4, 24, 3.4, 11, 3.8);
        return bench;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D CloudShelf()
    {
        var shelf = Model3D.OnWall(103501, SubTab.WallShelf, 22, 6);
        shelf.Add(Surfaces.Painted(0xFFFDF8), Both(
            Blend(.8,
                Block(V(1, 0, 0), V(21, 5, 2.2), 1),
                Rod(V(5, .8, 3), V(5, 2, 3), 3),
                Rod(V(10.6, .8, 4.6), V(10.6, 2, 4.6), 4.2),
                Rod(V(16.6, .8, 3.2), V(16.6, 2, 3.2), 3.2)),
            Block(V(0, 0, -1), V(22, 9, 12), 0), .3));
        shelf.Add(Surfaces.China(0xF5A9B6), Egg(V(4, 4, 3.6), V(1.4, 1.2, 1.6)), Ball(V(4, 4.2, 5.6), 1));
        shelf.Add(Surfaces.Painted(0x9AD8C8), Block(V(12, 3, 2.2), V(13.4, 5.6, 6.8), .2), Block(V(15, 3, 2.2), V(16.2, 5.6, 7.6), .2));
        shelf.Add(Surfaces.Painted(0xF7C866), Block(V(13.5, 3, 2.2), V(14.9, 5.6, 6.2), .2));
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
