namespace Casolet.Content.Things.Candy;

public static class Kitchen
{
    public static Model3D BiscuitOven()
    {
        const float wide = 19, deep = 13, tall = 20;
        var oven = Model3D.OnFloor(103530, SubTab.Kitchen, 19, 15).AddEffect("Steam", 5.2, 7.4, 23.5);
        var body = Block(V(0, 0, 1.6), V(wide, deep, tall), 1.6);
        oven.Add(Surfaces.China(Bakery.Mint) with { Gloss = 1 }, body);
        oven.Add(Bakery.Glaze(Bakery.Cream), Bakery.CreateDrippingGlaze(body, tall - 1.4, 2.6, 3.3));
        oven.Add(Bakery.Glaze(Bakery.Cream), Block(V(0, 0, tall - 1), V(wide, 1.8, tall + 5), .8));
        // Two rows of biscuits are visible through the oven's glass door.
        var (dark, ember) = (Rgb(0xF2975A), Rgb(0xFFD08A));
        oven.Add(Surfaces.China(Bakery.Cream), Block(V(2, deep - 1, 3), V(wide - 2, deep + .6, 14.2), 1));
        oven.Add(new Surface(dark)
        {
            Emission = .35f,
            Gloss = .8f,
            Roughness = .1f,
            Pattern = p =>
            {
                float row = p.Z > 8.6f ? 9.4f : 5.8f, x = (p.X - wide / 2) / 2.9f;
                var off = new Vector2((x - MathF.Round(x)) * 2.9f, (p.Z - row - .8f) * 1.6f);
                return MathF.Abs(p.Z - row) < .22f ? Rgb(0xB8633C)
                    : p.Z > row && off.Length() < 1.2f ? Rgb(0xFFE2A6)
                    : Vector3.Lerp(dark, ember, SmoothStep(12.6f, 4, p.Z));
            },
        }, Block(V(3.8, deep, 4.6), V(wide - 3.8, deep + .8, 12.6), .7));
        oven.Add(Bakery.Biscuit, Rod(V(4.4, deep + 1.3, 13.6), V(wide - 4.4, deep + 1.3, 13.6), .6));
        for (var i = 0; i < 4; i++)
            oven.Add(Bakery.Glaze(i switch { 0 => Bakery.Cherry, 1 => Bakery.Lemon, 2 => Bakery.Rose, _ => Bakery.Cherry }),
                Ball(V(3.8 + i * 3.8, deep + .4, 16.2), .95));
        foreach (var (x, y) in new[] { (5.2f, 7.4f), (13.8f, 7.4f) })
            oven.Add(Bakery.Chocolate, Drum(V(x, y, tall + .2), 3, .6, .25));
        oven.Add(Surfaces.China(Bakery.Rose),
            Lathe(V(5.2, 7.4, tall + .7), .3, (2.4, 0), (2.7, 3), (2.3, 3), (2, 1.6)),
            Rod(V(7.4, 8.6, tall + 3), V(10.6, 10.4, tall + 3.4), .5));
        oven.Add(Bakery.Chocolate, Drum(V(5.2, 7.4, tall + 2), 2.3, .9, .1));
        oven.Add(Wood.Pale, Rod(V(4.4, 7, tall + 2.4), V(3.6, 5.8, tall + 7), .32));
        foreach (float x in new[] { 2.6, wide - 2.6 })
            foreach (float y in new[] { 2.4, deep - 2.4 })
                oven.Add(Bakery.Glaze(Bakery.Cherry), Ball(V(x, y, 1.3), 1.3));
        return oven;
    }

    /// <summary>A board with rolled-out dough and cut-out biscuits.</summary>
    [ObtainedBy(WayToObtain.Video)]
    public static Model3D DoughBoard()
    {
        var board = Model3D.OnTables(103531, SubTab.Kitchen, 14, 10);
        board.Add(Wood.Pale, Block(V(0, 0, 0), V(14, 10, 1), .4));
        var dough = new Surface(Rgb(0xFBE3B4)) { Grain = p => .05f * Noise(p * 3), Fuzz = .2f };
        Shape Lying(Shape shape, double x, double y, double turn) => shape.Turn(Vector3.UnitX, -90).Turn(Vector3.UnitZ, turn).Move(x, y, 1.2);
        board.Add(dough, Cut(
            Blend(1, Drum(V(5, 5.6, .9), 3.8, .8, .35), Drum(V(8, 4.6, .9), 3.6, .8, .35)),
            Blend(.1, Lying(Slab(Heart(1.5), 3, .1), 4, 6.2, 160), Lying(Slab(Star(1.6), 3, .1), 8.6, 5.6, 20)), .15));
        board.Add(dough, Lying(Slab(Heart(1.4), .8, .3), 11.8, 8, 150), Lying(Slab(Star(1.5), .8, .3), 12, 4.6, 10));
        board.Add(Wood.Honey, Rod(V(2.6, 1.9, 2.3), V(10.4, 1.9, 2.3), 1.25));
        board.Add(Bakery.Glaze(Bakery.Cherry), Rod(V(1, 1.9, 2.3), V(2.6, 1.9, 2.3), .5), Rod(V(10.4, 1.9, 2.3), V(12, 1.9, 2.3), .5));
        return board;
    }
}
