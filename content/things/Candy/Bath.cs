namespace Casolet.Content.Things.Candy;

public static class Bath
{
    public static Model3D TeacupTub()
    {
        var tub = Model3D.OnFloor(103535, SubTab.Bath, 29, 26).Sit(13, 13, 12.6).AddEffect("Bubbles", 15.2, 11.2, 14.4);
        var middle = V(13, 13, 0);
        var china = Surfaces.China(Bakery.Cream);
        tub.Add(china with { Pattern = p => Rgb(new Vector2(p.X - 13, p.Y - 13).Length() > 11.6f ? Bakery.Rose : Bakery.Cream) },
            Lathe(middle, .4, (6, 0), (12.8, 2), (12.8, 2.9), (6, 1.6)));
        var painted = china with
        {
            Pattern = p =>
            {
                // The cup has a pink edge and a row of hearts below it.
                float turn = MathF.Atan2(p.Y - 13, p.X - 13) / MathF.Tau * 10, off = (turn - MathF.Round(turn)) * 6.4f;
                return Rgb(p.Z > 14.4f || heart.Distance(new(off, p.Z - 9.6f)) < 0 ? Bakery.Rose : Bakery.Cream);
            },
        };
        tub.Add(painted, Lathe(middle, .5, (5, 1.2), (8.6, 4), (10.6, 9), (11.2, 15.6), (9.9, 15.6), (9.2, 9), (6, 4.4)));
        tub.Add(painted,
            BentRod(V(23, 13, 13.4), V(30.6, 13, 13.4), V(26.4, 13, 7), 1.2, 1.1),
            BentRod(V(26.4, 13, 7), V(25, 13, 5), V(21.8, 13, 5.4), 1.1, 1));
        tub.Add(new Surface(Rgb(0xFBC3CE)) { Gloss = 1.4f, Roughness = .1f, Emission = .08f }, Drum(middle + V(0, 0, 11), 10, 1.6, .2));
        var cream = new Surface(Rgb(0xFFFDF6)) { Fuzz = .3f, Emission = .1f };
        for (var i = 0; i < 18; i++)
        {
            float turn = i * 2.4f, away = MathF.Sqrt((i + .5f) / 18) * 8;
            var at = middle + V(MathF.Cos(turn) * away, MathF.Sin(turn) * away, 12.6f);
            if (at.X + at.Y < 30)
                tub.Add(cream, Ball(at, 1.3 + 1.1 * HashNoise(i, 9)));
        }
        tub.Add(cream, Bakery.Swirl(middle + V(-3, -2.6, 13), 3));
        tub.Add(Surfaces.China(Bakery.Cherry), Ball(middle + V(-3, -2.6, 18.6), 1.1));
        // A sugar cube on the saucer is used as soap.
        tub.Add(new Surface(Rgb(0xFFFBF2)) { Emission = .2f },
            Block(V(-1.2, -1.2, 0), V(1.2, 1.2, 2.2), .35).Turn(Vector3.UnitZ, 24).Move(21.8, 20.4, 2.6));
        return tub;
    }

    static readonly Outline heart = Heart(1.7);

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D CupcakeBasin()
    {
        var basin = Model3D.OnFloor(103536, SubTab.Bath, 15, 12);
        var middle = V(7.5, 6.4, 0);
        basin.Add(Lamps.CreateCupcakeCase(Bakery.Rose, middle), Lathe(middle, .4, (3.6, 0), (5.2, 11)));
        basin.Add(Bakery.Glaze(Bakery.Cream), Cut(
            Blend(.6, Ring(middle + V(0, 0, 11.6), 4.3, 1.3), Drum(middle + V(0, 0, 10.4), 4.6, 1.6, .5)),
            Egg(middle + V(0, 0, 13.4), V(3.8, 3.8, 2.6)), .3));
        basin.Add(new Surface(Rgb(0xA9E0F0)) { Gloss = 1.4f, Roughness = .1f }, Egg(middle + V(0, 0, 11.6), V(3.5, 3.5, .4)));
        basin.AddCandyCane(V(7.5, .9, .8), V(7.5, .9, 17), .8);
        basin.Add(Surfaces.Gold, BentRod(V(7.5, 1.4, 13), V(7.5, 1.6, 18), V(7.5, 4.6, 15.4), .5, .45));
        // The heart-shaped mirror above the basin is made of sugar.
        basin.Add(Bakery.Biscuit, Slab(Heart(6.2), 1.4, .5).Move(7.5, .9, 24));
        basin.Add(Bakery.Glaze(Bakery.Rose), Slab(Heart(5.4), .9, .4).Move(7.5, 1.4, 24));
        basin.Add(new Surface(Rgb(0xCBEBF6)) { Gloss = 2, Roughness = .06f, Emission = .14f }, Slab(Heart(4.4), .8, .15).Move(7.5, 1.7, 24));
        basin.Add(Cloth.Felt(Bakery.Mint), Emboss(Block(V(11.6, 6, 6), V(13.2, 9.4, 12.2), .4), .2, p => .18f * MathF.Sin(p.Y * 4)));
        basin.Add(Surfaces.Gold, Ring(V(12.2, 7.6, 12), 1.5, .28));
        return basin;
    }
}
