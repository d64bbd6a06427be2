namespace Casolet.Content.Things.Seaside;

public static class Seats
{
    public static Model3D ShellSofa()
    {
        var sofa = Model3D.OnFloor(103200, SubTab.Sofa, 40, 18).Sit(13, 11, 10.4).Sit(27, 11, 10.4);
        var velvet = Cloth.Velvet(0xF79C92);
        // The backrest is a fan with nine ribs, which start at the middle of its lower edge.
        const float open = 1.5f;
        static float Rib(float turn) => MathF.Sqrt(MathF.Abs(MathF.Cos(turn / open * 9 * MathF.PI / 2)));
        static float GetRib(Vector3 p) => Rib(Math.Clamp(MathF.Atan2((p.X - 20) / 19, (p.Z - 3) / 20), -open, open));
        var edge = Enumerable.Range(-40, 81).Select(static i => i / 40f * open)
            .Select(static turn => P(MathF.Sin(turn) * (18.2 + Rib(turn)), MathF.Cos(turn) * (18.8 + 1.4 * Rib(turn))));
        var groove = Rgb(0xFFE9D6);
        sofa.Add(velvet with { Pattern = p => Vector3.Lerp(groove, velvet.Color, SmoothStep(.3f, .5f, GetRib(p))) },
            Emboss(Slab(new([.. edge]), 4, 1.6).Move(20, 3, 3), .5, static p => .5f * GetRib(p) - .3f));
        sofa.Add(velvet, Block(V(2.6, 3, 2.6), V(37.4, 16.8, 7.4), 2.2),
            Block(V(.4, 2.6, 2.6), V(6, 16.8, 11.4), 2.4), Block(V(34, 2.6, 2.6), V(39.6, 16.8, 11.4), 2.4));
        sofa.Add(Cloth.Felt(0xFFF4E4), Block(V(6.6, 5, 6.6), V(20.1, 17.8, 10.4), 1.8), Block(V(19.9, 5, 6.6), V(33.4, 17.8, 10.4), 1.8));
        sofa.Add(Surfaces.China(0xFFF6F2) with { Gloss = 1.2f, Roughness = .2f }, Ball(V(20.4, 8.4, 12.8), 2.9));
        sofa.Add(Cloth.Striped(0xFFF6E8, SeasideParts.Sea, Vector3.UnitX, 1.9), Pillow(V(29.4, 8.6, 13.6), 4, 9));
        sofa.AddLegs(Wood.Pale, 5, 35, 4.6, 14.6, 3.2);
        return sofa;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D DeckChair()
    {
        var chair = Model3D.OnFloor(103201, SubTab.Chair, 16, 19).Sit(7, 11, 8.6);
        foreach (float x in new[] { .8, 13.2 })
            chair.Add(Wood.Honey,
                Rod(V(x, 17.6, .7), V(x, 1.6, 24), .7),
                Rod(V(x + (x < 7 ? 1.1 : -1.1), 1, .7), V(x + (x < 7 ? 1.1 : -1.1), 17.4, 9.4), .6));
        chair.Add(Wood.Honey,
            Rod(V(.8, 1.6, 24), V(13.2, 1.6, 24), .7),
            Rod(V(1.6, 17.4, 9.4), V(12.4, 17.4, 9.4), .7),
            Rod(V(1.6, 2, 1.2), V(12.4, 2, 1.2), .5));
        chair.Add(Cloth.Striped(0xFFF7EA, SeasideParts.Coral, Vector3.UnitX, 4.4),
            Sheet(2.1, 11.9, V(0, 2, 24.4), V(0, 5.2, 10.1), V(0, 9, 8.9), .42),
            Sheet(2.1, 11.9, V(0, 9, 8.9), V(0, 12, 8), V(0, 17.4, 10), .42));
        chair.Add(Cloth.Felt(0xFFF7EA), Cushion(Vector3.Zero, 3.9, 2, 1.3).Turn(Vector3.UnitX, 74).Move(7, 4.6, 20.4));
        var straw = Surfaces.Wicker(0xF3D08A);
        Shape Worn(Shape shape) => shape.Turn(Vector3.UnitY, 52).Turn(Vector3.UnitX, -12).Move(13.2, 2.9, 22.8);
        chair.Add(straw, Worn(Drum(V(0, 0, 0), 3.6, .6, .28)), Worn(Lathe(V(0, 0, .3), .7, (2.3, 0), (1.9, 2.5))));
        chair.Add(Cloth.Felt(SeasideParts.Deep), Worn(Drum(V(0, 0, .5), 2.7, .9, .2)));
        return chair;
    }

    /// <summary>A wicker beach chair with a hood and a gull.</summary>
    public static Model3D BeachBasket()
    {
        const float wide = 25;
        var basket = Model3D.OnFloor(103202, SubTab.Sofa, 25, 18).Sit(8.4, 10, 12).Sit(16.6, 10, 12);
        var wicker = Surfaces.Wicker(0xEBC69A);
        var white = Surfaces.Wicker(0xFFF3DF);
        basket.Add(white,
            Block(V(0, .6, 1.4), V(wide, 15.4, 9.4), 1.2),
            Cut(Block(V(0, .8, 8), V(wide, 15.4, 15), 1.6), Block(V(2, 2, 6), V(wide - 2, 22, 20), .8), .4));
        // Creates the shape of the beach chair's roof. An inset makes the shape smaller.
        Shape Hood(float inset) => Both(
            Block(V(.2 + inset, .2 + inset, 14 - inset * 4), V(wide - .2 - inset, 12.4 + inset * 9, 33 - inset), 1),
            Blend(2, Rod(V(-20, 12.6, 20.4), V(50, 12.6, 20.4), 12.4 - inset), Block(V(-20, .2 + inset, -9), V(50, 30, 20), 1)), 1.2);
        basket.Add(wicker, Cut(Hood(0), Hood(1.8f), .6));
        basket.Add(Wood.Honey, Cut(Block(V(-.3, .1, 14.4), V(wide + .3, 13, 15.9), .5), Hood(1.8f), .2));
        var lining = Cloth.Striped(0xFFF8EC, SeasideParts.Sea, Vector3.UnitX, 4.2);
        basket.Add(lining, Block(V(1.6, 1.6, 10), V(wide - 1.6, 4, 24), .9));
        // The awning has a scalloped edge.
        var flap = Slab(new([
            P(-2.1, 3), P(2.1, 3),
            .. Enumerable.Range(0, 13).Select(i => P(2.1 * Math.Cos(i * Math.PI / 12), -2.1 * Math.Sin(i * Math.PI / 12)))
        ]), 1, .45).Turn(Vector3.UnitX, 10);
        for (var i = 0; i < 6; i++)
            basket.Add(Cloth.Felt(i % 2 == 0 ? SeasideParts.Sea : 0xFFF8ECu), flap.Move(2.3 + i * 4.08, 12.9, 29.9));
        basket.Add(Cloth.Felt(0xFFE2A8), Block(V(2, 4.6, 8.8), V(12.5, 15.8, 12), 1.4), Block(V(12.4, 4.6, 8.8), V(wide - 2, 15.8, 12), 1.4));
        basket.Add(Cloth.Felt(SeasideParts.Coral), Pillow(V(7, 8, 15), 3.7, -10));
        foreach (float x in new[] { 5, 20 })
            basket.AddRope(V(x - 2.6, 15.4, 7), V(x, 17.4, 3), V(x + 2.6, 15.4, 7), .6);
        basket.Add(Wood.Walnut, Block(V(1, 2, 0), V(wide - 1, 4.4, 1.8), .5), Block(V(1, 11.6, 0), V(wide - 1, 14, 1.8), .5));
        basket.Put(SeasideParts.Gull(), V(17.4, 7.6, 31.9), .95, 20);
        return basket;
    }

    /// <summary>A pouf made of a coiled rope.</summary>
    public static Model3D RopePouf()
    {
        var pouf = Model3D.OnFloor(103203, SubTab.Stool, 13, 13).Sit(6.5, 6.8, 9).MarkAsRound();
        var middle = V(6.5, 6.5, 0);
        float[] radii = [4.6f, 5, 5, 4.7f];
        for (var i = 0; i < radii.Length; i++)
            pouf.Add(SeasideParts.Around(middle, 1.2), Ring(middle + V(0, 0, 1.2 + i * 1.85), radii[i], 1.2));
        pouf.Add(SeasideParts.Around(middle), Drum(middle + V(0, 0, .4), 4.4, 6, .4));
        pouf.Add(Cloth.Felt(SeasideParts.Sea), Drum(middle + V(0, 0, 7.2), 5.2, 2.2, 1));
        pouf.Add(Cloth.Felt(0xFFF6E8), Egg(middle + V(0, 0, 9.4), V(.9, .9, .35)));
        return pouf;
    }

    /// <summary>A stool whose seat is a lifebuoy.</summary>
    public static Model3D BuoyStool()
    {
        var stool = Model3D.OnFloor(103204, SubTab.Stool, 11, 11).Sit(5.5, 5.7, 11).MarkAsRound();
        stool.AddSplayedLegs(Wood.Honey, V(5.5, 5.5, 8), topRadius: 3.4, footRadius: 4.6, thick: .8);
        static float Quarter(Vector3 p) => (MathF.Atan2(p.Y - 5.5f, p.X - 5.5f) / MathF.Tau + 1) * 4 % 1;
        stool.Add(Surfaces.Painted(SeasideParts.Coral) with
        {
            Pattern = p => Rgb(Quarter(p) is > .32f and < .68f ? SeasideParts.Foam : SeasideParts.Coral),
        }, Ring(V(5.5, 5.5, 9.2), 3.7, 1.8));
        stool.Add(Cloth.Felt(SeasideParts.Sea), Drum(V(5.5, 5.5, 7.4), 2.8, 2.8, .8));
        return stool;
    }
}
