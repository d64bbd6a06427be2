namespace Casolet.Content.Things.Cottage;

public static class Plants
{
    /// <summary>Large notched leaves on curved stems, in a pot with three wooden legs.</summary>
    public static Model3D Monstera()
    {
        var plant = Model3D.OnFloor(103060, SubTab.Plant, 14, 14);
        plant.Add(Surfaces.China(0xFBF1E0), Leaves.Pot(V(7, 7, 2.4), 3.6f, 4.7f, 7.4f));
        plant.Add(Surfaces.Soil, Drum(V(7, 7, 8), 4, 1, .2));
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + .5f);
            plant.Add(Wood.Pale, Rod(V(7 + cos * 3.6, 7 + sin * 3.6, .4), V(7 + cos * 3, 7 + sin * 3, 4.6), .45, .6));
        }
        (float Turn, float Reach, float Height, float Size)[] leaves =
        [
            (20, 6, 20, 5.2f), (75, 7.5f, 15.5f, 5.6f), (130, 6, 21, 5), (185, 7, 16, 5.2f), (235, 6.5f, 23, 5),
            (285, 7.5f, 17.5f, 5.4f), (335, 7, 24.5f, 5), (50, 3, 26.5f, 4.8f), (215, 2.5f, 29.5f, 4.4f),
        ];
        foreach (var (turn, reach, height, size) in leaves)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
            var tip = V(7 + cos * reach, 7 + sin * reach, height);
            plant.Add(Leaves.Greens[2], BentRod(V(7 + cos, 7 + sin, 8.5), V(7 + cos * reach * .3, 7 + sin * reach * .3, height * .9), tip, .35, .25));
            plant.Add(Leaves.Greens[(int)turn % 2],
                Leaves.NotchedLeaf(size).Turn(Vector3.UnitY, 28).Turn(Vector3.UnitZ, turn).Move(tip.X, tip.Y, tip.Z));
        }
        return plant;
    }

    /// <summary>Tall striped leaves that grow straight up.</summary>
    public static Model3D SnakePlant()
    {
        var plant = Model3D.OnTables(103061, SubTab.Plant, 7, 7).MarkAsRound();
        plant.Add(Surfaces.Terracotta, Leaves.Pot(V(3.5, 3.5, 0), 2.8f, 3.7f, 6));
        plant.Add(Surfaces.Soil, Drum(V(3.5, 3.5, 4.4), 3, 1, .2));
        var blade = Surfaces.Leaf(0x5E9E72) with
        {
            Pattern = p => Vector3.Lerp(Rgb(0x4F9068), Rgb(0xA9CF8E), SmoothStep(.5f, .7f, Noise(new(p.X * .5f, p.Y * .5f, p.Z * 1.6f)))),
        };
        for (var i = 0; i < 9; i++)
        {
            float turn = i * 137.5f, away = i == 0 ? 0 : 1.7f, tall = 17 - i * .9f;
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
            plant.Add(blade, Leaves.Blade(tall, 1.15f, 0).Turn(Vector3.UnitX, 40 * i).Turn(Vector3.UnitY, -90 + (i == 0 ? 0 : 11))
                .Turn(Vector3.UnitZ, turn).Move(3.5 + cos * away, 3.5 + sin * away, 5));
        }
        return plant;
    }
}
