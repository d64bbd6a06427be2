/*
 * Builds a round, low table with a lower shelf and four legs placed by angle.
 */
namespace Casolet.Content.Things.Cottage;

public static class Tables
{
    public static Model3D LowTable()
    {
        var table = Model3D.OnFloor(103020, SubTab.Table, 21, 21).AddTopSurface(8.7, 3, 3, 18, 18).MarkAsRound();
        table.Add(Wood.Honey, Drum(V(10.5, 10.5, 7.2), 10.5, 1.5, .6));
        table.Add(Wood.Pale, Drum(V(10.5, 10.5, 2.6), 7.2, .8, .3));
        for (var i = 0; i < 4; i++)
        {
            // The legs are 90 degrees apart and splayed: a foot is 8.4 from the middle, its upper
            // end only 7.
            var (sin, cos) = MathF.SinCos(MathF.PI / 4 + i * MathF.PI / 2 + .2f);
            table.Add(Wood.Honey, Rod(V(10.5 + cos * 8.4, 10.5 + sin * 8.4, .5), V(10.5 + cos * 7, 10.5 + sin * 7, 7.4), .55, .85));
        }
        table.AddBookPile(V(10.5, 12, 3.4), 2);
        return table;
    }
}
