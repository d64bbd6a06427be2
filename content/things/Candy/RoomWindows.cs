namespace Casolet.Content.Things.Candy;

public static class RoomWindows
{
    /// <summary>A window with a biscuit frame, pink glaze on top, and a view of ice cream hills.</summary>
    public static Model3D IcingWindow() => NightDimming.Over(IcingWindow);

    static Model3D IcingWindow(Func<Vector3, Vector3> dimAtNight)
    {
        const float wide = 32, tall = 28;
        var window = Model3D.OnWall(103470, SubTab.Window, 32, 5);
        window.Add(new Surface(Vector3.One) { Emission = .3f, Pattern = p => dimAtNight(GetHillsViewColor((p.X - 3) / (wide - 6), p.Z / tall)) },
            Block(V(3, 0, 1), V(wide - 3, .2f, tall - 2), .05f));
        Shape Bar(double x0, double z0, double x1, double z1, double deep) => Block(V(x0, 0, z0), V(x1, deep, z1), .5);
        window.Add(Bakery.Biscuit, Bar(1.4, 0, 4.2, tall, 1.8), Bar(wide - 4.2, 0, wide - 1.4, tall, 1.8));
        window.Add(Surfaces.Painted(Bakery.Cream) with { Emission = .12f },
            Bar(wide / 2 - .7, 1, wide / 2 + .7, tall - 1, 1.1),
            Bar(3, 14, wide - 3, 15.3, .9));
        var sill = Block(V(0, 0, -1.4), V(wide, 4.8, .8), .7);
        var lintel = Block(V(0, 0, tall - 3), V(wide, 3.4, tall + .6), .8);
        window.Add(Bakery.Biscuit, sill, lintel);
        window.Add(Bakery.Glaze(Bakery.Rose), Bakery.CreateDrippingGlaze(lintel, tall - 1.4, 3.2, 3.6, .5));
        uint[] drops = [Bakery.Cream, Bakery.Mint, Bakery.Lemon, Bakery.Cherry, 0xC4A6EC];
        for (var i = 0; i < 5; i++)
            window.Add(Bakery.Glaze(drops[i]), Both(Ball(V(3.2 + i * 6.4, 1.9, tall + 1), 1.7), Block(V(0, 0, tall), V(wide, 5, tall + 9), 0), .4));
        foreach (var x in new[] { 1.6f, wide - 1.6f })
            window.AddCandyCane(V(x, 2.2, .8), V(x, 2.2, tall - 2.6), .75);
        window.Put(Plants.StrawberryCup(), V(6, .3, .8), .58);
        // A pie stands on the window sill.
        window.Add(Surfaces.China(Bakery.Mint), Lathe(V(22.6, 2.6, .8), .15, (1.8, 0), (2.5, 1.1)));
        window.Add(Bakery.Biscuit,
            Emboss(Egg(V(22.6, 2.6, 1.8), V(2.5, 2.3, 1.1)), .2, p => .18f * MathF.Sin(MathF.Atan2(p.Y - 2.6f, p.X - 22.6f) * 9)));
        window.Add(Surfaces.China(Bakery.Cherry), Ball(V(22.6, 2.6, 2.9), .5));
        return window;
    }

    /// <summary>Returns the color at a point of the landscape behind a window: hills of ice cream in the sun. X and z range from 0 to 1.</summary>
    static Vector3 GetHillsViewColor(float x, float z)
    {
        bool Scoop(float cx, float cz, float r) => (x - cx) * (x - cx) * 1.15 + (z - cz) * (z - cz) < r * r;
        if (Scoop(.24f, .1f, .26f))
            return Rgb(Scoop(.17f, .2f, .07f) ? 0xFFE0E6u : 0xFCBFCDu);
        if (Scoop(.66f, .04f, .28f))
            return Rgb(Scoop(.6f, .16f, .07f) ? 0xE0F6ECu : 0xB5E6D4u);
        if (Scoop(.95f, .1f, .26f) || Scoop(.46f, .16f, .2f))
            return Rgb(0xFFF1CF);
        if (Scoop(.76f, .76f, .09f))
            return Rgb(0xFFDF86);
        return Scoop(.2f, .68f, .06f) || Scoop(.3f, .71f, .09f) || Scoop(.41f, .68f, .06f)
            ? Rgb(0xFFFFFF)
            : Vector3.Lerp(Rgb(0xFDEAF0), Rgb(0xA9DBF5), z);
    }
}
