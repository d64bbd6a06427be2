namespace Casolet.Content.Things.Cottage;

public static class Picnic
{
    public static Model3D PicnicBasket()
    {
        var basket = Model3D.OnTables(103076, SubTab.Ornament, 9, 7);
        var straw = new Surface(Rgb(0xD9A56B))
        {
            Grain = p => .2f * MathF.Sin((p.X + p.Y) * 4 + MathF.Floor(p.Z * 1.4f) * MathF.PI) * MathF.Abs(MathF.Sin(p.Z * 4.4f)),
        };
        basket.Add(straw, Block(V(0, 0, 0), V(9, 7, 4.6), 1), BentRod(V(.8, 3.5, 4), V(4.5, 3.5, 12.6), V(8.2, 3.5, 4), .42, .42));
        basket.Add(Cloth.Felt(0xFFF8EC), Cushion(V(4.5, 3.5, 4.5), 4.4, 3.4, 1.1));
        basket.Add(Wood.Honey, Rod(V(5.6, 1.8, 5), V(8, 5.4, 7), .75));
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
