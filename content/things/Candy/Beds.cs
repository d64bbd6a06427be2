namespace Casolet.Content.Things.Candy;

public static class Beds
{
    /// <summary>A bed with a gingerbread house as its headboard.</summary>
    public static Model3D GingerbreadBed()
    {
        const float wide = 28, length = 43;
        var bed = Model3D.OnFloor(103420, SubTab.Bed, 28, 43).Sit(14, 19, 12.4);
        var icing = Bakery.Glaze(Bakery.Cream);
        var gable = new Outline(P(-13.4, 1.6), P(13.4, 1.6), P(13.4, 17), P(0, 30), P(-13.4, 17));
        bed.Add(Bakery.Gingerbread, Slab(gable, 2.2, .8).Move(wide / 2, 1.5, 0));
        // The gingerbread house has icing on its roof and a heart in its gable.
        foreach (var side in new[] { -1, 1 })
        {
            bed.Add(icing, Blend(.8,
                Rod(V(wide / 2 + side * 12.9, 1.5, 16.8), V(wide / 2, 1.5, 30.4), 1.5),
                Ball(V(wide / 2 + side * 12.7, 1.5, 15.8), 1.6),
                Ball(V(wide / 2 + side * 8.6, 1.9, 20.2), 1.5),
                Ball(V(wide / 2 + side * 4, 1.9, 24.8), 1.5)));
            for (var i = 0; i < 3; i++)
                bed.Add(Bakery.Glaze(i switch { 0 => Bakery.Mint, 1 => Bakery.Lemon, _ => Bakery.Rose }),
                    Ball(V(wide / 2 + side * (11.4 - i * 4.4), 1.6, 20.6 + i * 4.4), 1.35));
        }
        bed.Add(Bakery.Glaze(Bakery.Cherry), Slab(Heart(2.6), 1, .4).Move(wide / 2, 2.8, 21.4));
        bed.Add(icing, Cut(Slab(Heart(4), .7, .3), Slab(Heart(3.1), 3, .3), .2).Move(wide / 2, .4, 16));
        bed.Add(Bakery.Gingerbread,
            Block(V(.6, 1, 2), V(wide - .6, length - .6, 7), .8),
            Slab(Bakery.Toothed(13.8, 4.6, 2.2), 2, .6).Move(wide / 2, length - 1.1, 6));
        bed.AddIcingDrops(icing, V(1.6, length - .2, 9), V(wide - 1.6, length - .2, 9), .55);
        bed.Add(Cloth.Felt(0xFFFAF2), Block(V(1.2, 2, 6), V(wide - 1.2, length - 2.2, 11), 1.8));
        foreach (float x in new[] { 7.8, 20.2 })
            bed.Add(Cloth.Felt(x < 10 ? 0xFFF8ECu : 0xFCC9D4u), Cushion(V(x, 7, 12), 5.6, 4.2, 2.1));
        // The quilt looks like icing that runs down the sides of the bed.
        var quilt = Emboss(Block(V(.2, 13.4, 2), V(wide - .2, length - 1.9, 12.2), 2.2), .3,
            p => .22f * MathF.Sin(p.X * .6f + MathF.Sin(p.Y * .4f) * 2));
        bed.Add(Bakery.Sprinkled(Bakery.Rose, 3.4f, top: 12.5) with { Gloss = .25f, Roughness = .5f, Fuzz = .3f },
            Bakery.CreateDrippingGlaze(quilt, 7.6, 3.6, 5, .3));
        bed.Add(Cloth.Felt(0xFFF8EC), Block(V(-.1, 12.2, 6.6), V(wide + .1, 16.6, 13), 1.9));
        foreach (float x in new[] { 2.4, wide - 2.4 })
            bed.Add(icing, Ball(V(x, 3, 1.4), 1.4), Ball(V(x, length - 2.4, 1.4), 1.4));
        return bed;
    }
}
