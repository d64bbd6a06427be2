namespace Casolet.Content.Things.OldFriends;

[ObtainedBy(WayToObtain.Level)]
public static class SeaFurniture
{
    /// <summary>A bathtub in an ice floe. The warm water has melted the ice in the shape of a heart.</summary>
    public static Model3D IceFloeTub()
    {
        var tub = Model3D.OnFloor(105017, SubTab.Bath, 42, 27).Sit(15.4, 13, 10.6).AddEffect("Mist", 15, 14, 11);
        var ice = new Surface(Rgb(0x8FD8EE))
        {
            Gloss = 1.8f,
            Roughness = .12f,
            Translucency = .3f,
            Emission = .1f,
            Pattern = p => Vector3.Lerp(Rgb(0x4FAEDD), Rgb(0xB5ECF6), SmoothStep(0, 9, p.Z + .8f * MathF.Sin(p.X * .5f + p.Y * .4f))),
        };
        Vector2[] corners =
            [P(-20.4, 1), P(-16, 10.4), P(-5, 13), P(8, 11.6), P(18.4, 12), P(20.8, 1), P(17, -10), P(5, -13.2), P(-9, -11.4), P(-18, -8.4)];
        Shape Floe(double size, double low, double high, double round, double turn) =>
            Slab(new([.. corners.Select(p => p * (float)size)]), high - low, round).Turn(Vector3.UnitX, 90).Turn(Vector3.UnitZ, turn)
                .Move(21, 13.5, (low + high) / 2);
        Shape Pool(double size, double low, double high) =>
            Slab(Heart(size), high - low, .3).Turn(Vector3.UnitX, 90).Move(15, 13.6, (low + high) / 2);
        tub.Add(ice, Cut(Blend(.2, Floe(1, 0, 4.2, .5, 0), Floe(.93, 3.4, 9.4, .5, 3)), Pool(9.4, 5, 14), .3));
        tub.Add(Cloth.Felt(0xF4FAFF) with { Grain = p => .2f * Noise(p * 1.4f) }, Cut(Floe(.9, 8.4, 11.2, 1.2, 3), Pool(10.2, 5, 14), .8));
        tub.Add(new Surface(Rgb(0x2FB4C4)) { Gloss = 1.5f, Roughness = .1f, Emission = .15f }, Pool(10.2, 8, 9.8));
        foreach (var (x, y, radius) in new[] { (9.4, 9.6, 1.7), (11.8, 8.4, 1.3), (8.6, 12.4, 1.1), (11.6, 11, .9) })
            tub.Add(new Surface(Rgb(0xFFFDF8)) { Fuzz = .3f, Emission = .1f }, Ball(V(x, y, 10.2), radius));
        tub.Add(Cloth.Striped(0xFBD36A, 0xF0708A, Vector3.UnitX, 3.6),
            Sheet(22.4, 29.6, V(0, 19, 11.7), V(0, 28.4, 13), V(0, 26.2, 3), .5));
        tub.Put(Bear(), V(35, 7.6, 10.4), 1.1, 14);
        return tub;
    }

    /// <summary>A sitting polar bear with a bathing cap, which holds a piece of soap. It is 16 high.</summary>
    static Model3D Bear()
    {
        var bear = Model3D.Part();
        var fur = Cloth.Velvet(0xFFF1DC);
        bear.Add(fur, Egg(V(0, 0, 4.6), V(5.6, 5, 5.4)));
        var head = V(0, 1.4, 11.4);
        bear.Add(fur, Egg(head, V(4.7, 4.2, 4.1)), Egg(head + V(0, 3.6, -1.1), V(2.3, 2, 1.6)));
        bear.Add(Surfaces.Ink, Egg(head + V(0, 5.4, -.5), V(1, .6, .7)));
        bear.Add(Cloth.Striped(0xE8606C, 0xFFF3DF, V(1, 0, 0), 2.6),
            Both(Egg(head, V(5, 4.5, 4.4)), Block(head + V(-9, -9, 1.6), head + V(9, 9, 9), .3), .3));
        foreach (var side in new[] { -1, 1 })
        {
            bear.Add(Surfaces.Ink, Egg(head + V(side * 1.9, 3.7, .5), V(.5, .4, .65)));
            bear.Add(Cloth.Felt(0xF9A8A0), Egg(head + V(side * 3.3, 2.9, -.8), V(.8, .6, .6)));
            bear.Add(fur, Ball(head + V(side * 4.2, -.4, 2.6), 1.5), Egg(V(side * 3.4, 4.8, 1.4), V(1.9, 2.6, 1.6)));
            bear.Add(fur, BentRod(V(side * 4.6, 1.6, 6.6), V(side * 5, 5, 6), V(side * 1.8, 6, 5.6), 1.7, 1.5));
        }
        bear.Add(Surfaces.Painted(0xF59AB4) with { Gloss = 1.2f }, Block(V(-2, 5.6, 5), V(2, 8.2, 7), .8));
        return bear;
    }

    /// <summary>A low table with a small sea. A whale rises from it, to see who is having tea.</summary>
    public static Model3D IslandTable()
    {
        var table = Model3D.OnFloor(105018, SubTab.Table, 28, 28).AddTopSurface(10, 5, 18, 23, 26).AddEffect("Splash", 18, 12.4, 19, 1.6);
        table.IsAlwaysOn = true;
        var middle = V(14, 14, 0);
        table.AddSplayedLegs(Wood.Honey, V(14, 14, 7), 8, 9.6, 1.2);
        table.Add(Wood.Honey, Cut(Lathe(middle, .7, (11.4, 5), (13.8, 8), (13.8, 10)), Drum(V(14, 14, 8), 12.3, 6, .2), .4));
        var island = V(8, 9, 9);
        table.Add(new Surface(Rgb(0x3FA9D8))
        {
            Gloss = 1.8f,
            Roughness = .08f,
            Emission = .15f,
            Pattern = p =>
            {
                var off = new Vector2(p.X - island.X, p.Y - island.Y);
                var shore = off.Length() + .5f * MathF.Sin(MathF.Atan2(off.Y, off.X) * 5);
                var wave = MathF.Sin(p.X * .9f) * .5f + p.Y;
                return shore < 5.2 ? Rgb(0xE9FBFA) : shore < 7 ? Rgb(0x8FE0DE) : MathF.Abs(wave % 4 - 2) < .22f && MathF.Sin(p.X * .45f + p.Y) > 0
                    ? Rgb(0xBDEFF4) : Vector3.Lerp(Rgb(0x5CC8DC), Rgb(0x2F8FD0), SmoothStep(7, 17, shore));
            },
        }, Drum(V(14, 14, 7), 12.5, 2.6, .1));
        table.Add(Cloth.Felt(0xF9DFA4), Egg(island, V(4.4, 4, 2.2)));
        table.Add(Wood.Walnut, BentRod(island + V(-.4, 0, 1), island + V(-1.6, 0, 5), island + V(.8, 0, 8.6), .95, .7));
        for (var i = 0; i < 6; i++)
            table.Add(Surfaces.Leaf(i % 2 == 0 ? 0x5FB86Au : 0x86CC6Cu),
                Leaves.Frond(5.6f, 1.7f, .09f).Turn(Vector3.UnitZ, i * 60 + 20).Move(island + V(.8, 0, 8.8)));
        var whale = Model3D.Part().Put(Whale(), V(18, 12.4, 8.6), 1.1);
        table.Add(MovingPart.Slide(whale, V(0, 0, 1), (0, 0), (1.6, 1), (4.6, 1), (6.4, 0), (14, 0)));
        return table;
    }

    /// <summary>The upper half of a whale that faces the front and spouts.</summary>
    static Model3D Whale()
    {
        var whale = Model3D.Part();
        var skin = Surfaces.China(0x4668B8) with { Gloss = .9f, Pattern = static p => Rgb(p.Z < MathF.Min(2.4f, p.Y - .4f) ? 0xFFF3E2u : 0x4668B8u) };
        whale.Add(skin, Egg(V(0, 0, .6), V(4.8, 4.8, 5.6)));
        foreach (var side in new[] { -1, 1 })
        {
            whale.Add(Surfaces.Ink, Egg(V(side * 2.6, 3.6, 3.4), V(.7, .6, .9))).Add(Surfaces.Paper, Ball(V(side * 2.5, 4.1, 3.8), .28));
            whale.Add(Cloth.Felt(0xF9A8A0), Egg(V(side * 3.4, 3.4, 2), V(.8, .5, .5)));
            whale.Add(skin, Egg(V(side * 1.5, -6.2, 2.2), V(1.9, 1, .7)).Turn(Vector3.UnitY, side * -12));
        }
        whale.Add(new Surface(Rgb(0x8FE0F5)) { Gloss = 1.5f, Roughness = .1f, Emission = .15f }, Blend(.5, [.. new[] { -1, 1 }.Select(static side =>
            BentRod(V(0, 0, 5.6), V(side * .6, 0, 11), V(side * 3.2, 0, 8.4), .75, 1.05))]));
        return whale;
    }
}
