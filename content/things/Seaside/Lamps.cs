namespace Casolet.Content.Things.Seaside;

public static class Lamps
{
    public static Model3D LighthouseLamp()
    {
        var lamp = Model3D.OnFloor(103240, SubTab.Lamp, 11, 11).AddLight(5.5, 5.5, 30).MarkAsRound();
        var middle = V(5.5, 5.5, 0);
        lamp.Add(new Surface(Rgb(0xE9CFA8)) { Grain = p => .12f * Noise(p * 1.4f) }, Both(
            Blend(.8, Egg(V(5.5, 5.5, .6), V(5.4, 5.2, 1.9)), Ball(V(9, 7.6, .9), 1.5), Ball(V(2.6, 8, 1), 1.6)),
            Block(V(0, 0, 0), V(11, 11, 9), 0), .2));
        var tower = Surfaces.Painted(SeasideParts.Foam) with
        {
            Pattern = p => Rgb(((int)MathF.Floor((p.Z - 1) / 5) & 1) == 0 ? SeasideParts.Coral : SeasideParts.Foam),
        };
        lamp.Add(tower, Lathe(middle + V(0, 0, 1), .4, (4, 0), (2.7, 25)));
        lamp.Add(Surfaces.Painted(SeasideParts.Deep),
            Drum(middle + V(0, 0, 25.6), 3.9, 1, .4),
            Lathe(middle + V(0, 0, 32), .3, (3.6, 0), (3.4, .8), (.5, 3.8)),
            Ball(middle + V(0, 0, 36.2), .8));
        lamp.Add(Surfaces.Lampshade(0xFFE9A8), Drum(middle + V(0, 0, 26.4), 2.5, 6, .4));
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8);
            lamp.Add(Surfaces.Painted(SeasideParts.Foam), Rod(middle + V(cos * 3.5, sin * 3.5, 26), middle + V(cos * 3.5, sin * 3.5, 28.2), .2));
        }
        lamp.Add(Surfaces.Painted(SeasideParts.Foam), Ring(middle + V(0, 0, 28.3), 3.5, .25));
        lamp.Add(Wood.Walnut,
            Blend(.1, Block(V(4.1, 7, 1.4), V(6.9, 9.8, 5), .3), Drum(Vector3.Zero, 1.4, 2.8, .3).Turn(Vector3.UnitX, -90).Move(5.5, 7, 4.9)));
        lamp.Add(Surfaces.Lit(0xFFE3A0, .4f), Rod(V(5.5f, 7, 13.4f), V(5.5f, 8.85f, 13.4f), .8f), Rod(V(5.5f, 7, 20.4f), V(5.5f, 8.45f, 20.4f), .7f));
        return lamp;
    }

    /// <summary>A lamp in the shape of an oyster with a pearl.</summary>
    public static Model3D PearlLamp()
    {
        var lamp = Model3D.OnTables(103241, SubTab.Lamp, 8, 8).AddLight(4, 4.6, 3, reach: 16);
        var shell = SeasideParts.Shell(0xF9B3A6);
        lamp.Add(shell, SeasideParts.Clam(5.9).Move(4, 2.5, 1.8));
        lamp.Add(Surfaces.Lampshade(0xFFF3D6) with { Gloss = 1 }, Ball(V(4, 4.8, 3.3), 1.9));
        return lamp;
    }

    public static Model3D ShipLantern()
    {
        var lamp = Model3D.OnTables(103242, SubTab.Lamp, 6, 6).AddLight(3, 3, 4.2, reach: 18, style: LightStyle.Fire).MarkAsRound();
        var middle = V(3, 3, 0);
        var tin = Surfaces.Painted(0x4C9BD8) with { Gloss = 1 };
        lamp.Add(tin,
            Lathe(middle, .3, (2.7, 0), (2.6, 1.2), (1.8, 2)),
            Lathe(middle + V(0, 0, 6.6), .25, (2.4, 0), (2.2, .7), (1, 1.7), (1, 2.4)));
        lamp.Add(Surfaces.Lampshade(0xFFE6A6) with { Gloss = 1 }, Lathe(middle + V(0, 0, 1.7), .4, (1.7, 0), (2.2, 2.4), (1.6, 5.2)));
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.PI / 2);
            lamp.Add(tin, Rod(middle + V(cos * 2.3, sin * 2.3, 1), middle + V(cos * 2.1, sin * 2.1, 7), .24));
        }
        lamp.AddRope(V(1, 3, 8), V(3, 3, 14.6), V(5, 3, 8), .34);
        return lamp;
    }

    /// <summary>An open shell with a glowing pearl.</summary>
    public static Model3D ShellSconce()
    {
        var lamp = Model3D.OnWall(103243, SubTab.Lamp, 13, 4).AddLight(6.5, 3, 6, shade: LampshadeType.Sconce);
        const int ribs = 7;
        // The upper half spans 1.26 radians on each side. It is darker between its ribs.
        static float Rib(Vector3 p) => MathF.Abs(MathF.Cos(MathF.Atan2(p.X - 6.5f, p.Z - 1) / 1.26f * ribs * MathF.PI / 2));
        var (pale, deep) = (Rgb(0xE4D6FB), Rgb(0xB79BE8));
        lamp.Add(Surfaces.Lampshade(0xE4D6FB) with { Gloss = .5f, Pattern = p => Vector3.Lerp(deep, pale, SmoothStep(.1f, .7f, Rib(p))) },
            Both(SeasideParts.Scallop(10, ribs).Turn(Vector3.UnitZ, 180).Move(6.5, 3.2, 1), Block(V(-2, -2, 3.8), V(15, 6, 15), 0), .2));
        lamp.Add(Surfaces.China(0xB79BE8), Cut(
            Both(Egg(V(6.5, 2.3, 4.4), V(6.8, 2.2, 4)), Block(V(-1, 0, 0), V(14, 6, 4.4), .3), .4),
            Egg(V(6.5, 2.3, 5), V(5.8, 1.5, 3.4)), .4));
        lamp.Add(Surfaces.Lampshade(0xFFEBD0) with { Gloss = 1.6f, Roughness = .1f }, Ball(V(6.5, 2.4, 5.2), 1.9));
        return lamp;
    }
}
