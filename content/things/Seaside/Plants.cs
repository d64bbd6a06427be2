namespace Casolet.Content.Things.Seaside;

public static class Plants
{
    public static Model3D Palm() => Model3D.OnFloor(103250, SubTab.Plant, 16, 16).Put(PottedPalm(), V(1, 1, 0));

    static Model3D PottedPalm()
    {
        var palm = Model3D.Part();
        palm.Add(Surfaces.Wicker(0xEBC69A), Lathe(V(7, 7, 0), .6, (4.6, 0), (5.6, 5), (5, 8.4), (4.2, 8.4), (4, 6)));
        palm.AddRopeCoil(V(7, 7, 7.4), 5.1, 1, .6);
        palm.Add(new Surface(Rgb(0xF6DDAE)) { Grain = p => .1f * Noise(p * 3) }, Egg(V(7, 7, 7.4), V(4.4, 4.4, 1)));
        var bark = Wood.Upright(Wood.Pale) with { Grain = p => .35f * (p.Z / 1.7f - MathF.Floor(p.Z / 1.7f)) };
        palm.Add(bark, BentRod(V(6, 6.4, 7), V(5, 6, 18), V(8, 7, 29), 1.7, 1));
        for (var i = 0; i < 11; i++)
        {
            float lift = i % 3 * 17;
            palm.Add(Leaves.Greens[i % 3],
                Leaves.Frond(11.4f - i % 3 * 1.2f, 2.8f, .06f).Turn(Vector3.UnitY, -12 - lift).Turn(Vector3.UnitZ, i * 33 + 12).Move(8, 7, 29));
        }
        foreach (var (x, y) in new[] { (9.4, 8.2), (6.8, 8.3), (8.2, 5.6) })
            palm.Add(new Surface(Rgb(0xA8703F)) { Grain = p => .1f * Noise(p * 5) }, Ball(V(x, y, 27.4), 1.35));
        palm.Put(SeasideParts.Crab(), V(8.4, 10.9, 7.8), .8, -25);
        return palm;
    }

    /// <summary>Flowers in a beach bucket.</summary>
    [ObtainedBy(WayToObtain.Video)]
    public static Model3D SeaPinks()
    {
        var bucket = Model3D.OnTables(103251, SubTab.Plant, 7, 7).MarkAsRound();
        var middle = V(3.5, 3.5, 0);
        var tin = Surfaces.Painted(SeasideParts.Sea) with
        {
            Pattern = p => Rgb(p.Z < 2.2f + .35f * MathF.Sin(MathF.Atan2(p.Y - 3.5f, p.X - 3.5f) * 8) ? SeasideParts.Foam : SeasideParts.Sea),
            Gloss = 1,
        };
        bucket.Add(tin, Lathe(middle, .2, (2.2, 0), (2.9, 4.6), (3.1, 4.9), (2.6, 4.9), (2.3, 3.4)));
        bucket.Add(Surfaces.Soil, Drum(middle + V(0, 0, 3), 2.5, 1, .2));
        for (var i = 0; i < 18; i++)
            bucket.Add(Leaves.Greens[i % 3],
                Leaves.Blade(5.6f - i % 4, .42f, .05f).Turn(Vector3.UnitY, -48 - i % 5 * 8).Turn(Vector3.UnitZ, i * 137.5f).Move(3.5f, 3.5f, 3.6f));
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + .4f);
            var away = i == 0 ? 0 : 1.6f + i % 3 * .6f;
            var head = middle + V(cos * away, sin * away, 11 - away * .9 + i % 2);
            bucket.Add(Leaves.Greens[1], Rod(middle + V(cos * .5, sin * .5, 3.6), head, .16));
            bucket.Add(Cloth.Felt(i % 2 == 0 ? 0xF78FA6u : 0xFAB0C0u) with { Grain = p => .25f * Noise(p * 5) }, Ball(head, 1.05));
        }
        return bucket;
    }
}
