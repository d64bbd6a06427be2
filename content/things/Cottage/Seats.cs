namespace Casolet.Content.Things.Cottage;

public static class Seats
{
    public static Model3D Sofa()
    {
        var cloth = Cloth.Felt(0xEF9BAA);
        var sofa = Model3D.OnFloor(103001, SubTab.Sofa, 40, 19).Sit(12.5, 12, 10.2).Sit(27, 12, 10.2);
        var arm = Block(V(0, 1.2, 2.8), V(5.4, 18.4, 11.6), 2.5);
        sofa.Add(cloth,
            Block(V(1, 1, 2.6), V(39, 17.4, 7), 1.2),
            Block(V(1.5, .4, 4), V(38.5, 6, 17.4), 2.6),
            arm, arm.Move(34.6, 0, 0));
        for (var i = 0; i < 2; i++)
        {
            var x = 5.6f + i * 14.5f;
            sofa.Add(cloth,
                Block(V(x, 5, 6.6), V(x + 14.3, 18, 10.2), 1.6),
                Block(V(x + .2, 4.4, 9), V(x + 14.1, 8.6, 16.4), 2));
        }
        sofa.AddLegs(Wood.Walnut, 2.8, 37.2, 3, 16, 3, 1.1);

        sofa.Add(Cloth.Felt(0x8FD0BE), Pillow(V(10.4, 9.6, 13.6), 4.3, -14));
        sofa.Add(Cloth.Striped(0xFDF3E0, 0xF3C65B, Vector3.UnitX, 1.7), Pillow(V(16.2, 10.4, 13), 3.7, 9));

        // The blanket has the shape of the armrest below it, but is slightly larger.
        var blanket = Both(arm.Move(34.6, 0, 0).Grow(.45), Block(V(30, 7.2, 5), V(44, 15.4, 14), .2), .3);
        sofa.Add(Cloth.Checked(0xFFF6E6, 0x7FB3DE, Vector3.UnitY, V(.7, 0, .7), 2.6) with { Grain = Cloth.Stitches }, blanket);
        for (var y = 7.6f; y < 15.3; y += .95f)
            sofa.Add(Cloth.Felt(0xFFF6E6), Rod(V(40.3, y, 5), V(40.4, y, 3.7), .3, .22));
        return sofa;
    }

    /// <summary>A round footstool with a button in the middle of its cushion.</summary>
    public static Model3D Pouf()
    {
        var pouf = Model3D.OnFloor(104050, SubTab.Stool, 13, 13).Sit(6.5, 7, 7.9).MarkAsRound();
        var cloth = Cloth.Velvet(0xF3C65B) with
        {
            // Folds run from the button to the edge of the seat.
            Grain = p => -.5f * MathF.Pow(MathF.Abs(MathF.Cos(MathF.Atan2(p.Y - 6.5f, p.X - 6.5f) * 4)), 12),
        };
        pouf.AddLegs(Wood.Walnut, 3, 10, 3, 10, 4, 1.2);
        pouf.Add(cloth, Blend(1, Drum(V(6.5, 6.5, 3.2), 6.3, 4, 1.8), Egg(V(6.5, 6.5, 5.4), V(6, 6, 2.2))));
        pouf.Add(Cloth.Felt(0xDE9A3A), Egg(V(6.5, 6.5, 7.8), V(1.1, 1.1, .55)));
        return pouf;
    }

    /// <summary>A farmhouse chair with a heart in its back.</summary>
    public static Model3D HeartChair()
    {
        var chair = Model3D.OnFloor(103004, SubTab.Chair, 13, 13).Sit(6.5, 7, 11);
        var paint = Surfaces.Painted(0xC4B0EC);
        var board = Slab(Rounded(5.6, 4.5), 1.1, .4);
        chair.Add(paint, Cut(board, Slab(Heart(2.15), 4, .1), .25).Turn(Vector3.UnitX, 5).Move(6.5, 1.1, 17));
        foreach (float x in new[] { 1.9, 11.1 })
            chair.Add(paint, Rod(V(x, 1.2, .5), V(x + (x < 6 ? .6 : -.6), 1.3, 14.4), .75), Rod(V(x, 11.4, .5), V(x, 11.2, 8.4), .6, .8));
        chair.Add(Wood.Honey, Block(V(.5, .5, 8), V(12.5, 12.6, 9.6), .7));
        chair.Add(Cloth.Checked(0xFFF6E6, 0xF3A0AE, Vector3.UnitX, Vector3.UnitY, 2.4), Cushion(V(6.5, 6.9, 10.2), 5.2, 5, 1.3));
        chair.Add(paint, Rod(V(2, 11.2, 3.4), V(11, 11.2, 3.4), .4));
        return chair;
    }

    /// <summary>An armchair in the shape of a cat.</summary>
    public static Model3D CatChair()
    {
        var fur = Cloth.Felt(0xF6B483);
        var chair = Model3D.OnFloor(103005, SubTab.Sofa, 18, 17).Sit(9, 10, 9.8);
        var ear = Ear(1.5, 3.4).Move(5.2, 3.2, 17.6);
        chair.Add(fur, Blend(1, Block(V(1.2, .4, 3), V(16.8, 6, 18), 2.75), ear, ear.Mirror().Move(18, 0, 0)));
        var inner = Ear(.5, 1.2).Move(5, 4.8, 18.2);
        chair.Add(Cloth.Felt(0xF9A7B0), inner, inner.Mirror().Move(18, 0, 0));
        for (var i = -1; i <= 1; i++)
            chair.Add(Cloth.Felt(0xE08F58), Rod(V(9 + i * 1.7, 5.5, 17.3), V(9 + i * 1.3, 5.95, 15.9 + i * i * .5), .42, .3));
        var arm = Block(V(0, 1.6, 2.8), V(4.4, 16.6, 10.4), 2.15);
        chair.Add(fur, arm, arm.Move(13.6, 0, 0), Block(V(1, 1, 2.6), V(17, 15.6, 7), 1.2));
        chair.Add(Cloth.Felt(0xFFF3E2), Block(V(4, 4.6, 6.4), V(14, 16.8, 9.8), 1.6),
            Ball(V(2.2, 16, 9), 1.5), Ball(V(15.8, 16, 9), 1.5));
        // The cat has a sleepy face on the backrest.
        foreach (float x in new[] { 6.2, 11.8 })
            chair.Add(Surfaces.Ink, BentRod(V(x - 1.1, 6.1, 14.2), V(x, 6.1, 13), V(x + 1.1, 6.1, 14.2), .22, .22));
        chair.Add(Surfaces.Painted(0xEE7F8C), Egg(V(9, 6, 12.9), V(.62, .4, .42)));
        chair.AddLegs(Wood.Pale, 2.6, 15.4, 2.8, 14.2, 3);
        return chair;
    }

    /// <summary>Creates a cat's ear: a triangle with round corners.</summary>
    static Shape Ear(double round, double thick)
    {
        Vector2[] corners = [P(-1.6, 0), P(1.5, 0), P(-.9, 2.9)];
        return Slab(Curve(a =>
        {
            var way = P(Math.Cos(a), Math.Sin(a));
            return corners.MaxBy(c => Vector2.Dot(c, way)) + way * (float)round;
        }), thick, Math.Min(thick * .4, round * .8));
    }
}
