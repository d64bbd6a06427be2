/*
 * Builds tables from simple solids, with Z up and the usable top declared separately through
 * AddTopSurface. The height given there has to equal the top of the solids, because both are
 * written as plain numbers. Each method works alone and returns a new model.
 */
namespace Casolet.Content.Things.Seaside;

public static class Tables
{
    public static Model3D RaftTable()
    {
        // The height 8.6 is the logs' center at 6.8 plus their radius of 1.8. The usable area ends
        // at X 20, which leaves room for the rope at 21.6 and the bottle at 24.2.
        var table = Model3D.OnFloor(103210, SubTab.Table, 26, 18).AddTopSurface(8.6, 6, 1, 20, 17);
        float[] ends = [.6f, 0, .9f, .2f, .7f];
        // Each log takes its left gap from its own entry and its right gap from the entry two
        // further on, so the ends look uneven. The first runs from .6 to 25.1.
        for (var i = 0; i < 5; i++)
            table.Add(i % 2 == 0 ? Wood.Honey : Wood.Pale,
                Drum(Vector3.Zero, 1.8, 26 - ends[i] - ends[(i + 2) % 5], .5).Turn(Vector3.UnitY, 90).Move(ends[i], 1.8 + i * 3.6, 6.8));
        foreach (float x in new[] { 4.4, 21.6 })
        {
            for (var i = 0; i < 5; i++)
                table.Add(Cloth.Felt(0xFFF0D0), Ring(Vector3.Zero, 1.65, .6).Turn(Vector3.UnitY, 90).Move(x, 1.8 + i * 3.6, 6.8));
            foreach (float y in new[] { 3.4, 14.6 })
                table.Add(Wood.Upright(Wood.Honey), Drum(V(x, y, 0), 1.7, 6, .5));
        }
        // A bottle lies at the end of the table. The letter in it is tied with a red ribbon.
        table.Add(Surfaces.China(0x8FD8C0) with
        {
            Pattern = p => Rgb(p.Y is > 3.9f and < 4.7f ? 0xE9695Fu : p.Y is > 2.6f and < 6 ? 0xFFF6E0u : 0x8FD8C0u),
        }, Lathe(Vector3.Zero, .3, (1.5, 0), (1.5, 5), (.7, 6.4), (.7, 8)).Turn(Vector3.UnitX, -90).Move(24.2, 1.6, 10));
        table.Add(Wood.Cherry, Rod(V(24.2, 9.4, 10), V(24.2, 10.4, 10), .6));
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
                // Turn counts eighths of a circle, and whole numbers are the middles of spokes.
                // Multiplying by the distance from the center turns the angle into a length, so
                // spokes keep the same width from hub to rim.
                var off = new Vector2(p.X - 12, p.Y - 12);
                float away = off.Length(),
                    turn = MathF.Atan2(off.Y, off.X) / MathF.Tau * 8 + .5f,
                    spoke = MathF.Abs(turn - MathF.Round(turn)) / 8 * MathF.Tau * away;
                return away > 7.9f || away < 3 || spoke < .62f ? dark.At(p) : pale.At(p);
            },
        }, Drum(middle + V(0, 0, 13.2), 9.8, 1.8, .6));
        for (var i = 0; i < 8; i++)
        {
            // The half step matches the .5 in the pattern, so each handle continues a painted
            // spoke.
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
