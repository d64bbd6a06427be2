namespace Casolet.Content.Things.Candy;

public static class Plants
{
    public static Model3D CandyflossTree()
    {
        var tree = Model3D.OnFloor(103450, SubTab.Plant, 14, 14);
        var middle = V(7, 7, 0);
        tree.Add(Lamps.CreateCupcakeCase(Bakery.Mint, middle), Lathe(middle, .3, (3.8, 0), (5.2, 6.4)));
        tree.Add(Bakery.Chocolate with { Grain = p => .3f * Noise(p * 1.8f) }, Egg(middle + V(0, 0, 6.2), V(5, 5, 1.3)));
        tree.AddCandyCane(middle + V(0, 0, 6), middle + V(0, 0, 20), 1);
        var floss = Cloth.Felt(0xFBB3C8) with
        {
            Fuzz = .6f,
            Translucency = .3f,
            Grain = p => .2f * Noise(new(p.X * .8f + p.Z, p.Y * .8f - p.Z, p.Z * 4)),
        };
        var puffs = new Shape[11];
        for (var i = 0; i < puffs.Length; i++)
        {
            float up = 1 - i / 5f, flat = MathF.Sqrt(MathF.Max(1 - up * up, 0)), turn = i * 2.4f;
            puffs[i] = Ball(V(7 + MathF.Cos(turn) * flat * 3.6, 7 + MathF.Sin(turn) * flat * 3.6, 25.6 + up * 4.2), 3.5);
        }
        var crown = Blend(1.2, puffs);
        tree.Add(floss, crown);
        uint[] sweets = [Bakery.Lemon, Bakery.Cream, Bakery.Mint, Bakery.Cherry];
        for (var i = 0; i < 17; i++)
        {
            float up = 1 - (i + .5f) / 17 * 1.7f, flat = MathF.Sqrt(1 - up * up), turn = i * 2.4f + .8f;
            var way = V(MathF.Cos(turn) * flat, MathF.Sin(turn) * flat, up);
            var at = V(7, 7, 25.6);
            while (crown.Distance(at) < 0)
                at += way * .2f;
            tree.Add(Bakery.Glaze(sweets[i % 4]), Ball(at, .85));
        }
        return tree;
    }

    /// <summary>A strawberry plant in a cup.</summary>
    [ObtainedBy(WayToObtain.Video)]
    public static Model3D StrawberryCup()
    {
        var cup = Model3D.OnTables(103451, SubTab.Plant, 9, 8);
        var middle = V(4, 4, 0);
        cup.Add(Surfaces.China(Bakery.Cream) with
        {
            Pattern = p => Rgb(MathF.Abs(p.Z - 3.4f - .35f * MathF.Sin(MathF.Atan2(p.Y - 4, p.X - 4) * 7)) < .45f ? Bakery.Rose : Bakery.Cream),
        },
            Lathe(middle, .25, (1.9, 0), (2.8, 2), (3, 5), (2.5, 5), (2.2, 3.4)),
            Ring(Vector3.Zero, 1.3, .42).Turn(Vector3.UnitX, 90).Move(7.2, 4, 2.9));
        cup.Add(Surfaces.Soil, Drum(middle + V(0, 0, 3.2), 2.5, 1, .2));
        for (var i = 0; i < 14; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var away = .6f + i % 4 * .62f;
            cup.Add(Leaves.Greens[i % 3],
                Egg(Vector3.Zero, V(1.3, 1, .35))
                    .Turn(Vector3.UnitY, 24).Turn(Vector3.UnitZ, i * 137.5).Move(4 + cos * away, 4 + sin * away, 7 - away * .7));
        }
        var seeds = Surfaces.China(0xEE4F5E) with
        {
            Pattern = p =>
            {
                var cell = p / .62f;
                return (cell - new Vector3(MathF.Round(cell.X), MathF.Round(cell.Y), MathF.Round(cell.Z))).Length() < .24f
                    ? Rgb(0xFBD98A) : Rgb(0xEE4F5E);
            },
        };
        (float Turn, float Low)[] berries = [(35, 4.4f), (100, 3.2f), (160, 4.8f), (-50, 4), (225, 4.2f)];
        foreach (var (turn, low) in berries)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
            var at = middle + V(cos * 3.5, sin * 3.5, low);
            cup.Add(Leaves.Greens[1],
                BentRod(middle + V(cos * 1.4, sin * 1.4, 6), middle + V(cos * 3.6, sin * 3.6, 7.6), at + V(0, 0, 1), .17, .14),
                Egg(at + V(0, 0, 1), V(.7, .7, .25)));
            cup.Add(seeds, Blend(.3, Egg(at, V(.95, .95, .95)), Ball(at - V(0, 0, .75), .45)));
        }
        return cup;
    }
}
