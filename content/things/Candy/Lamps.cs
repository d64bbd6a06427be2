namespace Casolet.Content.Things.Candy;

public static class Lamps
{
    public static Model3D LollipopLamp()
    {
        var lamp = Model3D.OnFloor(103440, SubTab.Lamp, 12, 12).AddLight(6, 6, 26);
        var middle = V(6, 6, 26);
        lamp.Add(Bakery.Biscuit, Emboss(Drum(V(6, 6, 0), 5.2, 1.7, .7), .3, p => .3f * MathF.Abs(MathF.Sin(MathF.Atan2(p.Y - 6, p.X - 6) * 9))));
        lamp.Add(Bakery.Glaze(Bakery.Cream), Bakery.CreateDrippingGlaze(Drum(V(6, 6, .4), 4.2, 1.4, .6), V(6, 6, 0), 1, 1, 12));
        lamp.AddCandyCane(V(6, 6, 1.6), V(6, 6, 20), .8, Bakery.Rose);
        var (white, rose) = (Rgb(0xFFF6E6), Rgb(0xFB9DB4));
        lamp.Add(Surfaces.Lampshade(0xFFF6E6) with
        {
            Gloss = 1,
            Pattern = p =>
            {
                float away = new Vector2(p.X - 6, p.Z - 26).Length(), wound = MathF.Atan2(p.Z - 26, p.X - 6) / MathF.Tau * 3 + away * .3f;
                return wound - MathF.Floor(wound) < .5f ? rose : white;
            },
        }, Egg(Vector3.Zero, V(6.4, 2.5, 6.9)).Move(middle));
        var ribbon = Cloth.Felt(Bakery.Mint);
        foreach (var side in new[] { -1, 1 })
            lamp.Add(ribbon,
                Egg(Vector3.Zero, V(2, .7, 1.2)).Turn(Vector3.UnitY, side * 24).Move(6 + side * 1.9, 7, 18.2),
                Rod(V(6, 7, 18), V(6 + side * 1.5, 7.3, 15), .5, .65));
        lamp.Add(ribbon, Ball(V(6, 7.1, 18), .85));
        return lamp;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D CupcakeLamp()
    {
        var lamp = Model3D.OnTables(103441, SubTab.Lamp, 7, 7).AddLight(3.5, 3.5, 5.4, reach: 16).MarkAsRound();
        var middle = V(3.5, 3.5, 0);
        lamp.Add(CreateCupcakeCase(Bakery.Rose, middle), Lathe(middle, .2, (2.2, 0), (3.1, 3.4)));
        lamp.Add(Surfaces.Lampshade(0xFFEFC6) with { Gloss = .5f }, Bakery.Swirl(middle + V(0, 0, 2.9), 3.3));
        lamp.Add(Surfaces.China(Bakery.Cherry), Ball(middle + V(0, 0, 9.2), 1));
        return lamp;
    }

    /// <summary>The surface of a pleated paper case, as around a cupcake.</summary>
    internal static Surface CreateCupcakeCase(uint hex, Vector3 middle)
    {
        var (deep, pale) = (Rgb(hex), Rgb(Bakery.Cream));
        float Pleat(Vector3 p) => MathF.Sin(MathF.Atan2(p.Y - middle.Y, p.X - middle.X) * 18);
        return Surfaces.Painted(hex) with
        {
            Gloss = .2f,
            Pattern = p => Vector3.Lerp(deep, pale, SmoothStep(-.1f, .3f, Pleat(p))),
            Grain = p => .12f * Pleat(p),
        };
    }

    /// <summary>A wall lamp in the shape of an ice cream cone.</summary>
    public static Model3D ConeSconce() =>
        Model3D.OnWall(103442, SubTab.Lamp, 10, 7).AddLight(5, 4, 13, shade: LampshadeType.Sconce).Put(Cone(), V(0, .7, 0));

    static Model3D Cone()
    {
        var lamp = Model3D.Part();
        var waffle = Bakery.Biscuit with
        {
            Pattern = p =>
            {
                float u = MathF.Atan2(p.Y - 2.6f, p.X - 5) * 2.6f + p.Z * .6f, v = MathF.Atan2(p.Y - 2.6f, p.X - 5) * 2.6f - p.Z * .6f;
                return Rgb(MathF.Min(MathF.Abs(u - MathF.Round(u)), MathF.Abs(v - MathF.Round(v))) < .12f ? 0xC98443u : 0xF3C485u);
            },
        };
        lamp.Add(waffle, Lathe(V(5, 2.6, 0), .3, (.5, 0), (3.2, 9.6)));
        lamp.Add(Surfaces.Gold, Ring(V(5, 2.6, 6), 2.5, .5), Drum(Vector3.Zero, 2, .8, .3).Turn(Vector3.UnitX, -90).Move(5, -.7, 6));
        // Each scoop has a ruffled edge.
        Shape Scoop(double z, double radius)
        {
            var edge = z - radius * .5;
            return Emboss(Blend(.6, Ball(V(5, 2.8, z), radius), Ring(V(5, 2.8, edge), radius * .9, .7)), .4,
                p => .25f * MathF.Sin(MathF.Atan2(p.Y - 2.8f, p.X - 5) * 8) * SmoothStep((float)z, (float)edge, p.Z) + .15f * Noise(p * 2));
        }
        lamp.Add(Surfaces.Lampshade(0xFFEFC8), Scoop(12, 3.3));
        lamp.Add(Surfaces.Lampshade(0xFFB3C4), Scoop(16.4, 2.7));
        lamp.Add(Surfaces.China(Bakery.Cherry), Ball(V(5, 2.8, 19.9), 1.3));
        return lamp;
    }
}
