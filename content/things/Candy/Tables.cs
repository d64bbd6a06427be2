/*
 * Builds two tables and a desk that look like biscuits and chocolate. Each model declares a top
 * surface, a height and a rectangle on which items can stand, and the geometry is fitted to it:
 * the material has to end near that height, and raised decoration stays outside the rectangle or
 * very low. Legs are pushed slightly into the part they carry, so their ends stay hidden. A change
 * in the height of a top therefore affects the declared surface, the icing and the legs together.
 */
namespace Casolet.Content.Things.Candy;

public static class Tables
{
    /// <summary>A table whose top is a glazed biscuit. Its legs are candy sticks.</summary>
    public static Model3D GlazedTable()
    {
        // The usable square runs from 4 to 18. Its corners are about 9.9 from the middle, just
        // inside the round top's radius of 10.3.
        var table = Model3D.OnFloor(103410, SubTab.Table, 22, 22).AddTopSurface(9, 4, 4, 18, 18).MarkAsRound();
        var middle = V(11, 11, 0);
        // The absolute sine gives 28 ridges around the rim. SmoothStep fades them out between
        // radius 9.5 and 7, so the middle stays flat.
        var top = Emboss(Drum(middle + V(0, 0, 6.2), 10.3, 2.4, 1), .4,
            p => .35f * MathF.Abs(MathF.Sin(MathF.Atan2(p.Y - 11, p.X - 11) * 14)) * SmoothStep(7, 9.5f, new Vector2(p.X - 11, p.Y - 11).Length()));
        table.Add(Bakery.Biscuit, top);
        table.Add(Bakery.Sprinkled(Bakery.Rose, 2.6f, top: 9),
            Bakery.CreateDrippingGlaze(Drum(middle + V(0, 0, 6.6), 10.1, 2, .9), middle, 7.8, 1.6, 18));
        for (var i = 0; i < 4; i++)
        {
            // The half step puts the legs at 45, 135, 225 and 315 degrees, under the corners of
            // the usable square. They lean inwards from radius 7.6 to 6.6.
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.PI / 2);
            table.AddCandyCane(middle + V(cos * 7.6, sin * 7.6, .9), middle + V(cos * 6.6, sin * 6.6, 6.6), .95);
        }
        return table;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D GingerbreadTable()
    {
        const float wide = 32, deep = 21;
        var table = Model3D.OnFloor(103411, SubTab.Table, 32, 21).AddTopSurface(15, 2, 2, 30, 19);
        // The slab is 2 thick and centred at 14, so its upper face lies at 15, the declared
        // surface height.
        table.Add(Bakery.Gingerbread, Slab(Bakery.Toothed(wide / 2, deep / 2, 2.2), 2, .6).Turn(Vector3.UnitX, 90).Move(wide / 2, deep / 2, 14));
        var icing = Bakery.Glaze(Bakery.Cream);
        // The icing along the table's edge is flat, so that items can stand on it.
        foreach (var y in new[] { 1.9f, deep - 1.9f })
            for (var i = 0; i < 14; i++)
                table.Add(icing, Egg(V(2.4 + i * 2.093, y, 14.95), V(.75, .55, .3)));
        // The step is fitted to the length: 3.4 + 7 * 2.03 is about 17.6, which is as far from the
        // front edge as the first dot is from the back. The long sides work the same way with
        // 2.093, so a new size or count needs a new step.
        foreach (var x in new[] { 2.2f, wide - 2.2f })
            for (var i = 0; i < 8; i++)
                table.Add(icing, Egg(V(x, 3.4 + i * 2.03, 14.95), V(.55, .75, .3)));
        foreach (var x in new[] { 4, wide - 4 })
            foreach (var y in new[] { 4, deep - 4 })
            {
                table.AddCandyCane(V(x, y, 1.3), V(x, y, 13.2), 1.25);
                table.Add(icing, Ball(V(x, y, 1.6), 1.6));
            }
        // One long rod joins the middles of two short ones, which run between the legs at either
        // end.
        table.Add(Bakery.Biscuit,
            Rod(V(4, deep / 2, 4.6), V(wide - 4, deep / 2, 4.6), .7),
            Rod(V(4, 4, 4.6), V(4, deep - 4, 4.6), .7),
            Rod(V(wide - 4, 4, 4.6), V(wide - 4, deep - 4, 4.6), .7));
        return table;
    }

    /// <summary>A desk in the shape of a chocolate bar with two missing pieces.</summary>
    public static Model3D ChocolateDesk()
    {
        const float wide = 30, deep = 15;
        // The usable area starts at X 11, just past the foil, which ends at 10.4. The pieces reach
        // 14.4 + 1.6 = 16, the declared height.
        var desk = Model3D.OnFloor(103412, SubTab.Desk, 30, 15).AddTopSurface(16, 11, 1, 25, 14);
        desk.Add(Bakery.Chocolate, Block(V(.4, .4, 13), V(wide - .4, deep - .4, 14.8), .5));
        for (var i = 0; i < 18; i++)
        {
            // The bar has six columns of three pieces. Numbers 16 and 17 are column 5, rows 1 and
            // 2, and skipping them bares the lower slab at the front corner.
            int column = i / 3, row = i % 3;
            if (column == 5 && row > 0)
                continue;
            var low = V(.7 + column * 4.8, .7 + row * 4.6, 14.4);
            desk.Add(Bakery.Chocolate, Block(low, low + V(4.6, 4.4, 1.6), .55));
        }
        // The wrapping of the chocolate bar is folded back.
        desk.Add(Surfaces.Silver, Emboss(Block(V(7, -.1, 12.6), V(10.4, deep + .1, 16.2), .6), .3, p => .25f * Noise(p * 1.6f)));
        desk.Add(Surfaces.Painted(Bakery.Rose) with { Pattern = p => Rgb(MathF.Abs(p.X - 4) < 1 ? 0xFFF3D6u : Bakery.Rose) },
            Block(V(-.4, -.3, 12.3), V(8.4, deep + .3, 16.4), .6));
        desk.Add(Bakery.Biscuit, Block(V(1.4, 1.4, 3), V(9, deep - 2, 12.6), .6));
        for (var i = 0; i < 2; i++)
        {
            desk.Add(Bakery.Pricked(Bakery.Biscuit, V(5.2f, 0, 5.6f + i * 4.5f), 1.9f),
                Slab(Bakery.Toothed(3.4, 2, 1.2), 1.2, .4).Move(5.2, deep - 2, 5.6 + i * 4.5));
            desk.Add(Surfaces.China(Bakery.Cherry), Ball(V(5.2, deep - 1, 5.6 + i * 4.5), .7));
        }
        // On the right the canes carry the top directly and run up to 13. On the left they stop at
        // 4, one unit inside the cabinet that starts at 3.
        foreach (float y in new[] { 2.6, deep - 2.6 })
        {
            desk.AddCandyCane(V(wide - 3, y, 1), V(wide - 3, y, 13), 1);
            desk.AddCandyCane(V(3, y, 1), V(3, y, 4), 1);
            desk.AddCandyCane(V(7.4, y, 1), V(7.4, y, 4), 1);
        }
        return desk;
    }
}
