using Casolet.Content.Things.Cottage;

namespace Casolet.Content.Things.Candy;

public static class Cafe
{
    /// <summary>A bar with cakes under a striped awning.</summary>
    public static Model3D CakeBar()
    {
        const float length = 40, tall = 15;
        var bar = Model3D.OnFloor(103510, SubTab.Kitchen, 40, 13);
        bar.Add(Surfaces.Painted(0xFFF6E8), Block(V(0, 0, 0), V(length, 11, tall - 1), .6));
        for (var i = 0; i < 7; i++)
            bar.Add(Surfaces.Painted(i % 2 == 0 ? 0xF59AA8u : 0xFFF8EEu) with { Gloss = .3f },
                Block(V(.8 + i * 5.5, 10, 1.4), V(6 + i * 5.5, 11.8, tall - 2), .5));
        bar.Add(Wood.Honey, Block(V(-.6, -.2, tall - 1.4), V(length + .6, 13, tall), .6));
        for (var i = 0; i < 4; i++)
            bar.Add(Surfaces.Painted(0xFFF8EE),
                Rod(V(i % 2 == 0 ? 1 : length - 1, i < 2 ? 1 : 11.4, tall), V(i % 2 == 0 ? 1 : length - 1, i < 2 ? 1 : 11.4, 36), .55));
        for (var i = 0; i < 8; i++)
        {
            var x = 2.5f + i * 5;
            bar.Add(Surfaces.Painted(i % 2 == 0 ? 0xF58C9Cu : 0xFFF9F0u) with { Gloss = .2f },
                Blend(.3, Rod(V(x, .4, 38.6), V(x, 13.2, 34.6), 2.5), Ball(V(x, 14, 33.4), 2.5)));
        }
        bar.Put(Trinkets.Cakes(), V(3, 3, tall), 1.25);
        bar.Put(Trinkets.Cakes(), V(27, 2.4, tall), 1.4);
        AddStrawberryCake(bar, V(19, 6, tall));
        return bar;
    }

    /// <summary>Adds a strawberry cake on a cake stand.</summary>
    static void AddStrawberryCake(Model3D on, Vector3 at)
    {
        on.Add(Surfaces.China(0xFFF3EC), Lathe(at, .15, (2.4, 0), (.7, .8), (.7, 1.8), (5, 2.4), (5, 2.9), (.8, 2.8)));
        on.Add(Surfaces.Painted(0xE9B072), Drum(at + V(0, 0, 2.8), 4, 2, .3));
        on.Add(Surfaces.Painted(0xFFF8F0), Drum(at + V(0, 0, 4.6), 4.2, 1.5, .7));
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            on.Add(Surfaces.China(0xEE5A66), Egg(at + (i == 6 ? V(0, 0, 6.8) : V(cos * 2.7, sin * 2.7, 6.6)), V(.9, .9, 1)));
        }
    }

    /// <summary>A chalkboard with the menu.</summary>
    [ObtainedBy(WayToObtain.Video)]
    public static Model3D Menu()
    {
        var board = Model3D.OnWall(103511, SubTab.WallOrnament, 18, 2);
        board.Add(Wood.Pale, Cut(Block(V(0, 0, 0), V(18, 1.4, 22), .5), Block(V(1.2, .7, 1.2), V(16.8, 3, 20.8), .2), .1));
        board.Add(new Surface(Rgb(0x55796E)) { Grain = p => .03f * Noise(p * 4) }, Block(V(.9, 0, .9), V(17.1, .75, 21.1), .05));
        Surface Chalk(uint hex) => new(Rgb(hex)) { Emission = .2f };
        var (white, rose) = (Chalk(0xFFF8EA), Chalk(0xFFA9B4));
        // A cupcake with a cherry is drawn above the prices.
        board.Add(white, Slab(new([P(-3.4, 4), P(3.4, 4), P(2.4, 0), P(-2.4, 0)]), .4, .1).Move(9, .8, 8.2));
        board.Add(rose, Egg(V(9, .8, 13), V(4.8, .3, 1.7)), Egg(V(9, .8, 15.2), V(3.4, .3, 1.6)));
        board.Add(Chalk(0xF2705F), Egg(V(9, .8, 17.6), V(1.3, .35, 1.3)));
        foreach (var z in new[] { 5.4, 3 })
            board.Add(white, Block(V(3.4, .7, z), V(10.4, 1, z + .9), .1), Block(V(12.4, .7, z), V(14.6, 1, z + .9), .1));
        return board;
    }

    /// <summary>A small round table that is set for two.</summary>
    public static Model3D TeaTable()
    {
        var table = Model3D.OnFloor(103512, SubTab.Table, 19, 19).MarkAsRound().AddEffect("Steam", 10.8, 9.2, 16.5);
        var centre = V(9.5, 9.5, 0);
        table.Add(Surfaces.Painted(0xFFF8EE), Lathe(centre, .3, (5.2, 0), (4.6, 1), (1.1, 2), (1.1, 12)));
        table.Add(Cloth.Checked(0xFFF8EE, 0x9AD8C8, Vector3.UnitX, Vector3.UnitY, 3),
            Emboss(Lathe(centre, .4, (9.6, 9.4), (9.3, 12.6)), .5,
                p => .35f * MathF.Sin(MathF.Atan2(p.Y - 9.5f, p.X - 9.5f) * 14) * SmoothStep(12, 9, p.Z)));
        table.Put(Trinkets.TeaSet(), V(3.6, 4.4, 12.6), .95);
        return table;
    }

    static Model3D CafeChair(int key, uint seat)
    {
        var chair = Model3D.OnFloor(key, SubTab.Chair, 11, 11).Sit(5.5, 5.8, 10);
        chair.Add(Cloth.Felt(seat), Drum(V(5.5, 5.8, 8.2), 4.9, 1.8, .8));
        foreach (float x in new[] { 1.6, 9.4 })
            chair.Add(Wood.Pale, Rod(V(x, 9.4, .4), V(x + (5.5 - x) * .15, 8.6, 8.6), .55), Rod(V(x, 1.6, .4), V(x + (5.5 - x) * .1, 1.8, 10), .55));
        chair.Add(Wood.Pale,
            BentRod(V(1.8, 1.8, 9), V(5.5, -1, 31), V(9.2, 1.8, 9), .55, .55),
            Rod(V(3.9, 1.4, 9.4), V(3.9, .6, 17.6), .35), Rod(V(7.1, 1.4, 9.4), V(7.1, .6, 17.6), .35),
            Rod(V(5.5, 1.3, 9.4), V(5.5, .4, 19), .35));
        return chair;
    }

    public static Model3D RoseCafeChair() => CafeChair(103513, 0xF59AA8);

    public static Model3D HoneyCafeChair() => CafeChair(103514, 0xF6C866);
}
