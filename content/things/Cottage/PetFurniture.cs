namespace Casolet.Content.Things.Cottage;

public static class PetFurniture
{
    public static Model3D YarnBall()
    {
        var ball = Model3D.OnTables(103073, SubTab.Toy, 10, 7);
        var middle = V(5, 2.8, 2.1);
        var wool = Cloth.Felt(0x8FB8E8) with
        {
            Grain = p =>
            {
                p -= middle;
                // The ball of wool consists of three bundles of thread that cross each other.
                float a = MathF.Abs(p.X), b = MathF.Abs(p.Y), c = MathF.Abs(p.Z);
                var along = a > b && a > c ? p.Y + p.Z * .4f : b > c ? p.Z + p.X * .4f : p.X + p.Y * .4f;
                return .3f * MathF.Sin(along * 5);
            },
        };
        ball.Add(wool, Ball(middle, 2.1));
        ball.Add(wool with { Grain = null },
            BentRod(V(6, 4.4, .6), V(9.6, 6, .2), V(7.2, 6.5, .2), .2, .2),
            BentRod(V(7.2, 6.5, .2), V(4.6, 7, .2), V(6.4, 4.8, .2), .2, .2));
        foreach (var side in new[] { -1, 1 })
            ball.Add(Wood.Honey, Rod(middle + V(side * 4.2, -1, 2.3), middle + V(side * -4.2, 1, -1.7), .28))
                .Add(Surfaces.Painted(0xE8606C), Ball(middle + V(side * 4.2, -1, 2.3), .6));
        return ball;
    }

    public static Model3D CatBowls()
    {
        var bowls = Model3D.OnFloor(103074, SubTab.PetObj, 9, 5);
        bowls.Add(Surfaces.China(0xF5A9B6), Lathe(V(2.4, 2.5, 0), .15, (2.3, 0), (1.9, 1.5), (1.5, 1.5), (1.1, .7)));
        bowls.Add(Surfaces.Painted(0xA8683F) with { Grain = p => .2f * Noise(p * 4) }, Egg(V(2.4, 2.5, .9), V(1.4, 1.4, .7)));
        bowls.Add(Surfaces.China(0x8FC4E8), Lathe(V(7, 3, 0), .15, (2, 0), (1.6, 1.4), (1.3, 1.4), (1, .7)));
        bowls.Add(Surfaces.China(0xC8ECF8), Drum(V(7, 3, .5), 1.35, .55, .05));
        return bowls;
    }

    public static Model3D CatTree()
    {
        var tree = Model3D.OnFloor(103075, SubTab.PetObj, 16, 13).AddPetSeat(11.6, 5.4, 28.6);
        var plush = Cloth.Felt(0xF7D9B8);
        var rope = new Surface(Rgb(0xDDB483)) { Grain = p => .16f * MathF.Sin(p.Z * 7) };
        tree.Add(plush,
            Block(V(0, 0, 0), V(16, 13, 1.6), .8),
            Cut(Block(V(.8, .8, 1.4), V(10, 10.4, 11.6), 2), Rod(V(5.4, 4, 5.6), V(5.4, 14, 5.6), 3), .4));
        tree.Add(new Surface(Rgb(0x9A6A58)), Block(V(1.6, 1.6, 2.4), V(9.2, 8.4, 10.6), 1.4));
        tree.Add(rope, Rod(V(12.6, 5, 1), V(12.6, 5, 26), 1.2), Rod(V(4, 3.4, 11), V(4, 3.4, 18.6), 1.1));
        tree.Add(plush, Drum(V(4.4, 4.6, 18), 4.4, 1.6, .7), Lathe(V(11.6, 5.4, 25.4), .7, (4.4, 0), (5.4, 3.6), (4.6, 3.8), (3.8, 1.4)));
        tree.Add(Surfaces.Paper, Rod(V(7, 8, 18.4), V(7.2, 8.8, 13.8), .14));
        tree.Add(Cloth.Felt(0xF2788C), Ball(V(7.2, 8.8, 13), 1.1));
        return tree;
    }
}
