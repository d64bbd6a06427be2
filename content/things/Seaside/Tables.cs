namespace Casolet.Content.Things.Seaside;

public static class Tables
{
    public static Model3D RaftTable()
    {
        var table = Model3D.OnFloor(103210, SubTab.Table, 26, 18).AddTopSurface(8.6, 6, 1, 20, 17);
        float[] ends = [.6f, 0, .9f, .2f, .7f];
        for (var i = 0; i < 5; i++)
            table.Add(i % 2 == 0 ? SeasideParts.Driftwood : SeasideParts.White,
                Block(V(ends[i], .2f + i * 3.54f, 6.7f), V(26 - ends[(i + 2) % 5], 3.64f + i * 3.54f, 8.6f), .7f));
        foreach (float x in new[] { 4.4, 21.6 })
        {
            table.Add(SeasideParts.Driftwood, Rod(V(x, 1.4, 5.6), V(x, 16.6, 5.6), 1.2));
            for (var i = 0; i < 2; i++)
            {
                var at = x + i * 1 - .5f;
                table.AddRope(V(at, .1, 8.7), V(at, 17.9, 8.7), .45);
                table.AddRope(V(at, .1, 8.7), V(at, .2, 5), .45);
                table.AddRope(V(at, 17.9, 8.7), V(at, 17.8, 5), .45);
            }
            foreach (float y in new[] { 3.4, 14.6 })
                table.Add(Wood.Upright(SeasideParts.Driftwood), Rod(V(x, y, 1.4), V(x, y, 6), 1.4));
        }
        // A bottle lies under the table.
        table.Add(Surfaces.China(0xA5DCC9) with { Translucency = .4f },
            Lathe(Vector3.Zero, .3, (1.5, 0), (1.5, 4.2), (.6, 5.6), (.6, 7), (.8, 7.2))
                .Turn(Vector3.UnitY, 90).Turn(Vector3.UnitZ, 24).Move(9.4, 12, 1.5));
        return table;
    }

    /// <summary>A table whose top is a ship's wheel.</summary>
    public static Model3D HelmTable()
    {
        var table = Model3D.OnFloor(103211, SubTab.Table, 24, 24).AddTopSurface(15, 5, 5, 19, 19).MarkAsRound();
        var middle = V(12, 12, 0);
        var (pale, dark) = (Wood.Pale, Wood.Cherry);
        table.Add(pale with
        {
            Pattern = p =>
            {
                var off = new Vector2(p.X - 12, p.Y - 12);
                float away = off.Length(),
                    turn = MathF.Atan2(off.Y, off.X) / MathF.Tau * 8 + .5f,
                    spoke = MathF.Abs(turn - MathF.Round(turn)) / 8 * MathF.Tau * away;
                return away > 7.9f || away < 3 || spoke < .62f ? dark.At(p) : pale.At(p);
            },
        }, Drum(middle + V(0, 0, 13.2), 9.8, 1.8, .6));
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.Tau / 8);
            var way = V(cos, sin, 0);
            table.Add(dark, Rod(middle + way * 9 + V(0, 0, 14.1), middle + way * 11.4f + V(0, 0, 14.1), .5, .72));
        }
        table.Add(Surfaces.Gold, Drum(middle + V(0, 0, 14.8), 1.7, .3, .12));
        table.Add(Surfaces.Painted(SeasideParts.Foam), Lathe(middle, .5, (6.6, 0), (5.8, 1.4), (1.7, 2.6), (1.7, 13.4)));
        table.AddRopeCoil(middle + V(0, 0, 3.4), 1.9, 7, .65);
        return table;
    }
}
