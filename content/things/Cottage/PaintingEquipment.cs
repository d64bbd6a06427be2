namespace Casolet.Content.Things.Cottage;

public static class PaintingEquipment
{
    /// <summary>An easel with an unfinished picture.</summary>
    public static Model3D Easel()
    {
        var easel = Model3D.OnFloor(103110, SubTab.Toy, 18, 13);
        easel.Add(Wood.Honey,
            Rod(V(1.4, 11.6, .4), V(7, 4.6, 33), .75, .6), Rod(V(16.6, 11.6, .4), V(11, 4.6, 33), .75, .6),
            Rod(V(9, .8, .4), V(9, 4.4, 32), .6),
            Block(V(1.4, 8.4, 10), V(16.6, 12.6, 11.2), .4), Block(V(6.4, 4.4, 29.6), V(11.6, 7.6, 31.2), .4));
        // Tilts a shape backwards, so that it leans against the easel.
        Shape Leaning(Shape shape) => shape.Turn(Vector3.UnitX, 12).Move(9, 11.3, 11.2);
        easel.Add(Surfaces.Paper, Leaning(Block(V(-8, -.9, 0), V(8, 0, 19), .25)));
        easel.Add(
            Surfaces.Paper with
            {
                Pattern = p => Rgb(Paintings.Cat(Math.Clamp((p.X - 1.4f) / 15.2f, 0, 1), Math.Clamp((p.Z - 11.6f) / 17.8f, 0, 1))),
            },
            Leaning(Block(V(-7.6, -.2, .4), V(7.6, .15, 18.6), .1)));
        return easel;
    }

    /// <summary>A trolley with paints, brushes and a palette.</summary>
    public static Model3D PaintTrolley()
    {
        var trolley = Model3D.OnFloor(103111, SubTab.Toy, 15, 10);
        var tin = Surfaces.Painted(0xFFF6E8);
        foreach (float z in new[] { 3.4, 11.4 })
            trolley.Add(tin, Cut(Block(V(0, 0, z), V(15, 10, z + 3), .8), Block(V(.8, .8, z + 1), V(14.2, 9.2, z + 6), .5), .2));
        foreach (float x in new[] { .7, 14.3 })
            foreach (float y in new[] { .7, 9.3 })
            {
                trolley.Add(Surfaces.Gold, Rod(V(x, y, 1.4), V(x, y, 14), .45));
                trolley.Add(Surfaces.Ink, Ball(V(x, y, .9), .9));
            }
        uint[] paints = [0xF2788C, 0xF6C455, 0x6FB9E0, 0x7CCBB5, 0xB79AD6];
        for (var i = 0; i < 5; i++)
            trolley.Add(Surfaces.Painted(paints[i]), Lathe(V(2.6 + i * 2.5, 3.4 + i % 2 * 3.4, 4.6), .25, (1.1, 0), (1.1, 2.6), (.6, 3.4)));
        trolley.Add(Surfaces.China(0x9ED7EC), Lathe(V(4, 4.4, 12.4), .25, (1.7, 0), (2, 4.4), (1.6, 4.4), (1.5, 1)));
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 1.26f + .3f);
            var tip = V(4 + cos * 2.2, 4.4 + sin * 2.2, 21.4 + i % 2);
            trolley.Add(Wood.Pale, Rod(V(4 + cos * .6, 4.4 + sin * .6, 13), tip, .26));
            trolley.Add(Surfaces.Painted(paints[i]), Egg(tip + V(0, 0, .8), V(.55, .55, 1.2)));
        }
        trolley.Add(Wood.Honey, Drum(V(10.4, 5, 12.6), 3, .6, .2));
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 1.1f);
            trolley.Add(Surfaces.China(paints[i]), Egg(V(10.4 + cos * 1.8, 5 + sin * 1.8, 13.3), V(.7, .7, .35)));
        }
        return trolley;
    }
}
