namespace Casolet.Content.Things.Cottage;

/// <summary>Moving boxes. New players find them in their room and remove them.</summary>
public static class Moving
{
    static readonly Surface card = new(Rgb(0xE9C9A2)) { Grain = p => .02f * MathF.Sin((p.X + p.Y) * 7) };
    static readonly Surface packingTape = new(Rgb(0xFFF3DC)) { Gloss = .5f };

    /// <summary>The box that players remove in the first tutorial.</summary>
    public static Model3D MovingBox() => Carton(103002, 13, 11, 9, 0xF2788C);

    public static Model3D TallMovingBox() => Carton(103010, 11, 11, 15, 0x7CCBB5);

    static Model3D Carton(int key, int wide, int deep, int tall, uint heart)
    {
        var box = Model3D.OnFloor(key, SubTab.Cabinet, wide, deep).AddTopSurface(tall);
        box.Add(card, Block(V(0, 0, 0), V(wide, deep, tall), .45));
        box.Add(packingTape, Block(V(wide / 2d - 1.1, -.1, tall * .72), V(wide / 2d + 1.1, deep + .1, tall + .1), .1));
        box.Add(Surfaces.Painted(heart) with { Gloss = .1f }, Slab(Heart(wide * .13), .5, .1).Move(wide / 2d, deep, tall * .36));
        return box;
    }

    public static Model3D Stepladder()
    {
        var ladder = Model3D.OnFloor(103015, SubTab.Ornament, 13, 10);
        for (var i = 0; i < 2; i++)
        {
            double x = 1 + i * 11;
            ladder.Add(Wood.Pale, Rod(V(x, 9, .5), V(x * .8 + 1.3, 4.4, 34), .6), Rod(V(x, 1, .5), V(x * .8 + 1.3, 4, 34), .5));
        }
        for (var i = 1; i < 7; i++)
            ladder.Add(Wood.Honey, Block(V(1.2, 8.2 - i * .66, i * 4.7), V(12, 9.6 - i * .66, i * 4.7 + .8), .3));
        return ladder;
    }

    /// <summary>An open tin of paint with a wire handle. A brush leans against it.</summary>
    public static Model3D PaintPot()
    {
        var pot = Model3D.OnTables(103016, SubTab.Ornament, 6, 6);
        var blue = Surfaces.China(0x3F9CE6);
        // The tin has a label in the color of the paint.
        var (tin, label) = (Rgb(0xFFF3DF), blue.Color);
        pot.Add(Surfaces.Painted(0xFFF3DF) with { Pattern = p => p.Z is > .7f and < 2.2f ? label : tin },
            Lathe(V(3, 2.4, 0), .15, (2.2, 0), (2.2, 3.2), (1.8, 3.2), (1.7, 2)));
        pot.Add(Surfaces.Ink, BentRod(V(.8, 2.4, 2.8), V(3, 2.4, 6.7), V(5.2, 2.4, 2.8), .2, .2)).Add(blue, Drum(V(3, 2.4, 2), 1.9, .9, .1));
        Shape Lean(Shape brush) => brush.Turn(Vector3.UnitX, 8).Move(3, 5.4, .4);
        pot.Add(Surfaces.Painted(0xEE5F52), Lean(Rod(Vector3.Zero, V(0, 0, 2), .4, .6)));
        pot.Add(Surfaces.Gold, Lean(Block(V(-.9, -.5, 1.9), V(.9, .5, 2.7), .2)));
        pot.Add(Surfaces.Paper, Lean(Block(V(-.9, -.4, 2.5), V(.9, .4, 4), .2))).Add(blue, Lean(Block(V(-1, -.5, 3.4), V(1, .5, 4.6), .4)));
        return pot;
    }
}
