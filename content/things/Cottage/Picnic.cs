namespace Casolet.Content.Things.Cottage;

public static class Picnic
{
    public static Model3D PicnicBasket()
    {
        var basket = Model3D.OnTables(103076, SubTab.Ornament, 9, 7);
        var body = Block(V(.3, .3, 0), V(8.7, 6.7, 4.6), 1);
        basket.Add(Surfaces.Wicker(0xD9A56B), body);
        basket.Add(Cloth.Checked(0xFFF6E8, 0xEE6F78, Vector3.UnitX, Vector3.UnitY, 2.2),
            Both(body.Grow(.3), Block(V(-1, -1, 3), V(10, 8, 6), .1), .2), Cushion(V(4.5, 3.5, 4.7), 4.2, 3.2, 1));
        basket.Add(Wood.Honey, BentRod(V(.1, 3.5, 2.4), V(4.5, 3.5, 14.8), V(8.9, 3.5, 2.4), .5, .5));
        return basket;
    }

    /// <summary>Two slices of watermelon on a plate.</summary>
    public static Model3D Melon()
    {
        var plate = Model3D.OnTables(103077, SubTab.Ornament, 8, 8);
        plate.Add(Surfaces.China(0xFFFAF0), Lathe(V(4, 4, 0), .12, (2, 0), (3.9, .8), (3.6, .9), (1.8, .4)));
        var flesh = Surfaces.Painted(0xF0606A) with
        {
            Pattern = p =>
            {
                var from = new Vector2(p.X - 4, p.Z - 4).Length();
                return Rgb(from > 2.75 ? 0x66B36Bu : from > 2.4 ? 0xF4F6D8u : 0xF0606Au);
            },
        };
        Vector2[] half = [.. Enumerable.Range(0, 13).Select(i => new Vector2(-MathF.Cos(i * MathF.PI / 12), -MathF.Sin(i * MathF.PI / 12)) * 3.2f)];
        plate.Add(flesh, Slab(new(half), 1, .15).Move(4, 3.2, 4), Slab(new(half), 1, .15).Move(4, 5, 4));
        return plate;
    }

    public static Model3D PicnicBlanket()
    {
        var blanket = Model3D.Rug(103093, 24, 21);
        var cloth = Cloth.Checked(0xFFF6E8, 0xF2919B, Vector3.UnitX, Vector3.UnitY, 4);
        blanket.Add(cloth, Emboss(Block(V(.5, .5, 0), V(23.5, 20.5, .5), .25), .3, p => .25f * MathF.Sin(p.X * .7f + MathF.Sin(p.Y * .5f) * 1.5f)));
        return blanket;
    }
}
