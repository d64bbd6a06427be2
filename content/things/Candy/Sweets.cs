namespace Casolet.Content.Things.Candy;

public static class Sweets
{
    /// <summary>Ices under a parasol.</summary>
    public static Thing IceCart() => Thing.OnFloor(103520, SubTab.Kitchen, 24, 15).Put(Cart(), V(1, 1, 0), 1.55);

    static Thing Cart()
    {
        var cart = Thing.Part();
        cart.Add(Stuff.Painted(0xFFF8EC), Block(V(1, 1, 3.4), V(13, 8, 9.4), .7));
        for (int i = 0; i < 4; i++)
            cart.Add(Stuff.Painted(0xF59AA8), Block(V(2 + i * 2.9, 7.6, 4), V(3.4 + i * 2.9, 8.3, 8.6), .2));
        cart.Add(Wood.Honey, Block(V(.4, .4, 9), V(13.6, 8.6, 10.2), .4), Rod(V(7, 4, 9), V(7, 4, 20), .4));
        foreach (float x in new[] { 3.4, 10.6 })
            cart.Add(Stuff.Painted(0xF6C455), Drum(Vector3.Zero, 2.6, .9, .3).Turn(Vector3.UnitX, -90).Move(x, 8, 2.6));
        var silk = Cloth.Felt(0x8FD3C1) with { Pattern = p => Rgb((int)MathF.Floor(MathF.Atan2(p.Y - 4, p.X - 7) / MathF.Tau * 10 + 20) % 2 == 0 ? 0xFFF8ECu : 0x7CCBB5u) };
        cart.Add(silk, Cut(Egg(V(7, 4, 18), V(9.6, 9.6, 5)), Block(V(-9, -9, 8), V(24, 24, 18), .1), .3));
        uint[] scoops = [0xF7A3B4, 0xFFF3D8, 0xA9DECF];
        for (int i = 0; i < 3; i++)
            cart.Add(Stuff.Painted(scoops[i]), Ball(V(3.4 + i * 3.6, 5.6, 11), 1.4));
        return cart;
    }

    /// <summary>A box in dotted paper under a broad ribbon.</summary>
    public static Thing RosePresent() => Thing.OnTables(103521, SubTab.Ornament, 9, 9).Put(Present(0xF59AA8, 0xF7B3BE, 0xFFF3D6), V(4.5, 4.5, 5));

    public static Thing MintPresent() => Thing.OnTables(103522, SubTab.Ornament, 7, 7).Put(Present(0x8FD3C1, 0xA6DECF, 0xF7C866), V(3.5, 3.5, 3.75), .75);

    static Thing Present(uint paper, uint lid, uint ribbon)
    {
        var present = Thing.Part();
        var band = Stuff.Painted(ribbon) with { Gloss = .9f, Rough = .3f };
        present.Add(Stuff.Painted(paper) with { Bright = .1f, Pattern = Dots(paper, 0xFFF6EA) }, Block(V(-3.9, -3.9, -5), V(3.9, 3.9, 1), .45));
        present.Add(Stuff.Painted(lid), Block(V(-4.4, -4.4, .5), V(4.4, 4.4, 2.4), .5));
        present.Add(band,
            Block(V(-1, -4, -5), V(1, 4, 1), .2), Block(V(-4, -1, -5), V(4, 1, 1), .2),
            Block(V(-1.05, -4.55, .4), V(1.05, 4.55, 2.55), .3), Block(V(-4.55, -1.05, .4), V(4.55, 1.05, 2.55), .3));
        foreach (int side in new[] { -1, 1 })
            present.Add(band,
                Loop().Turn(Vector3.UnitY, side * 38).Move(side * 1.5, .4, 3.7),
                Block(V(-.75, -.16, -1.5), V(.75, .16, 1.5), .14).Turn(Vector3.UnitX, -58).Turn(Vector3.UnitZ, side * -34).Move(side * 1.1, 1.7, 2.9));
        present.Add(band, Egg(V(0, .5, 3.1), V(.85, .85, .75)));
        return present;
    }

    /// <summary>A flattened ring of ribbon.</summary>
    static Shape Loop() => new(p =>
    {
        float away = MathF.Sqrt(p.X * p.X / 1.5f + p.Z * p.Z) - 1.15f, wide = MathF.Abs(p.Y) - .85f;
        return (new Vector2(MathF.Max(MathF.Abs(away) - .1f, 0), MathF.Max(wide, 0)).Length() - .14f) * .8f;
    }, V(-1.8, -1.05, -1.5), V(1.8, 1.05, 1.5));

    static Func<Vector3, Vector3> Dots(uint ground, uint dot)
    {
        var (plain, spot) = (Rgb(ground), Rgb(dot));
        return p =>
        {
            var at = MathF.Abs(p.X) > MathF.Abs(p.Y) ? new Vector2(p.Y, p.Z) : new Vector2(p.X, p.Z);
            int row = (int)MathF.Floor(at.Y / 1.5f);
            float x = at.X / 1.7f + row % 2 * .5f;
            return new Vector2((x - MathF.Floor(x) - .5f) * 1.7f, at.Y - (row + .5f) * 1.5f).Length() < .36 ? spot : plain;
        };
    }
}
