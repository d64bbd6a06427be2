namespace Casolet.Content.Things.Seaside;

public static class Bath
{
    [ObtainedBy(WayToObtain.Video)]
    public static Model3D RubberDuck()
    {
        var duck = Model3D.OnTables(103301, SubTab.Toy, 6, 8);
        var yellow = Surfaces.Painted(0xF9CB52);
        duck.Add(yellow, Blend(.6, Egg(V(3, 3.6, 2), V(2.5, 3.4, 2)), Egg(V(3, .9, 3), V(1, 1.2, 1))), Ball(V(3, 5.4, 5), 1.8),
            Egg(V(.8, 3.4, 2.4), V(.6, 2, 1.1)), Egg(V(5.2, 3.4, 2.4), V(.6, 2, 1.1)));
        duck.Add(Surfaces.Painted(0xF5894C), Egg(V(3, 7.3, 4.7), V(.9, 1, .42)));
        duck.Add(Surfaces.Ink, Ball(V(2, 6.7, 5.6), .34), Ball(V(4, 6.7, 5.6), .34));
        return duck;
    }

    public static Model3D ShellTub()
    {
        var tub = Model3D.OnFloor(103302, SubTab.Bath, 36, 21).Sit(20, 10.5, 11.8).AddEffect("Bubbles", 18, 10.5, 12);
        var middle = V(19.5, 10.5, 0);
        // The shell has ribs on the outside and a wavy edge.
        static float Ribs(Vector3 p) => MathF.Abs(MathF.Cos(MathF.Atan2((p.Y - 10.5f) * 1.5f, p.X - 19.5f) * 9));
        var body = Egg(middle + V(0, 0, 13), V(16, 10.2, 11.4));
        var shell = Both(Emboss(body, .7, p => .6f * Ribs(p)), Block(V(0, 0, 0), V(36, 21, 12.6), .2), .8);
        tub.Add(Surfaces.China(0xF9A99C) with { Gloss = .9f }, Cut(shell, Egg(middle + V(0, 0, 13.4), V(14.6, 8.8, 9)), .9));
        var fan = new Shape[9];
        for (var i = 0; i < fan.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((i / 4f - 1) * 1.25f);
            fan[i] = Rod(V(5, 10.5 + sin * 4, 8), V(1.9 + (1 - cos) * 3.2, 10.5 + sin * 8.6, 12 + 10.5 * cos), 1, 1.65);
        }
        tub.Add(Surfaces.China(0xF9A99C) with { Gloss = .9f }, Blend(.6, fan));
        foreach (float x in new[] { 11, 28 })
            foreach (float y in new[] { 5, 16 })
                tub.Add(Surfaces.Gold, Blend(.5, Ball(V(x, y, 1.2), 1.2), Rod(V(x, y, 1.4), V(x + (19.5 - x) * .1, y + (10.5 - y) * .2, 4.4), .9)));
        tub.Add(new Surface(Rgb(0xA6E0F0)) { Gloss = 1.4f, Roughness = .1f, Emission = .1f }, Egg(middle + V(0, 0, 9.8), V(14.2, 8.4, .6)));
        var foam = new Surface(Rgb(0xFFFDF8)) { Fuzz = .3f, Emission = .1f };
        for (var i = 0; i < 26; i++)
        {
            float turn = i * 2.4f, away = MathF.Sqrt((i + .5f) / 26);
            var at = middle + V(1.5 + MathF.Cos(turn) * away * 10.4, MathF.Sin(turn) * away * 6.2, 10.4 + HashNoise(i, 3));
            if (at.X < 25 || at.Y < 7)
                tub.Add(foam, Ball(at, 1.2 + 1.1 * HashNoise(i, 4)));
        }
        tub.Put(RubberDuck(), V(28.4, 8, 9.8), .8, 24);
        return tub;
    }

    public static Model3D ShellWashstand()
    {
        var stand = Model3D.OnFloor(103303, SubTab.Bath, 18, 12);
        stand.Add(Surfaces.Painted(SeasideParts.Sea), Block(V(1.6, .6, 2.4), V(16.4, 10, 12.6), .5));
        stand.Add(SeasideParts.White, Block(V(2.8, 9.2, 3.4), V(8.8, 10.5, 11.4), .35), Block(V(9.2, 9.2, 3.4), V(15.2, 10.5, 11.4), .35));
        stand.Add(Wood.Honey, Block(V(.6, 0, 12.2), V(17.4, 11.4, 13.6), .5));
        stand.AddLegs(Wood.Honey, 2.8, 15.2, 1.8, 9, 2.8, .9);
        foreach (float x in new[] { 8, 10 })
            stand.Add(Surfaces.Gold, Ball(V(x, 10.7, 8), .45));
        var basin = Cut(
            Both(
                Emboss(Egg(V(9, 6, 17.4), V(5.8, 4.6, 4.6)), .4, p => .3f * MathF.Abs(MathF.Cos(MathF.Atan2(p.Y - 6, p.X - 9) * 8))),
                Block(V(0, 0, 13), V(18, 12, 16.8), .2), .3),
            Egg(V(9, 6, 17.6), V(5, 3.8, 3.6)), .4);
        stand.Add(Surfaces.China(0xF9B9AD), basin);
        stand.Add(new Surface(Rgb(0xA6E0F0)) { Gloss = 1.4f, Roughness = .1f }, Egg(V(9, 6, 15.4), V(4, 3, .4)));
        stand.Add(Surfaces.Gold, BentRod(V(9, 1, 13.4), V(9, .8, 20.4), V(9, 4, 18), .5, .45));
        stand.Add(new Surface(Rgb(0xC9ECF6)) { Gloss = 2, Roughness = .06f, Emission = .14f },
            Drum(Vector3.Zero, 5.8, .6, .1).Turn(Vector3.UnitX, -90).Move(9, .6, 27.4));
        stand.Add(Wood.Honey, Drum(Vector3.Zero, 6.2, .7, .2).Turn(Vector3.UnitX, -90).Move(9, .1, 27.4), Block(V(7.8, .1, 13), V(10.2, .9, 23), .3));
        stand.Add(SeasideParts.CreateRopeSurface(p => MathF.Atan2(p.Z - 27.4f, p.X - 9) * 6, .8),
            Ring(Vector3.Zero, 6, .8).Turn(Vector3.UnitX, 90).Move(9, .9, 27.4));
        stand.Add(Surfaces.Painted(0xF7C866), SeasideParts.Starfish(1.8).Move(13.6, 1.8, 31.4));
        stand.Add(Surfaces.China(0xFFF6E8), Lathe(V(15, 3.4, 13.6), .2, (1, 0), (1.2, 2.6), (.9, 2.6), (.8, 1)));
        stand.Add(Surfaces.Painted(SeasideParts.Coral), Rod(V(15, 3.4, 14), V(15.8, 3.7, 19), .25));
        stand.Add(Surfaces.Painted(SeasideParts.Sea), Rod(V(14.8, 3.2, 14), V(14.2, 3.4, 18.6), .25));
        return stand;
    }
}
