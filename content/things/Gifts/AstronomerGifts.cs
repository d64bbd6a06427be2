namespace Casolet.Content.Things.Gifts;

/// <summary>Gifts that the astronomer, a neighbour, brings to the player.</summary>
[ObtainedBy(WayToObtain.Visitor)]
public static class AstronomerGifts
{
    public static Model3D JarOfStars()
    {
        var jar = Model3D.OnTables(104280, SubTab.Lamp, 8, 7)
            .AddLight(3.4, 3.4, 4, reach: 18, style: LightStyle.Stars).AddEffect("Twinkle", 3.4, 3.4, 3.4, size: .65);
        var middle = V(3.4, 3.4, 0);
        var sky = SurfacePatterns.Stars(SurfacePatterns.Plain(0x6E78D0), 0xFFEDA0, 2.356f, .95f);
        jar.Add(Surfaces.Lampshade(0x6E78D0, .45f) with
        {
            Gloss = 1.6f,
            Roughness = .1f,
            Pattern = p => sky(MathF.Atan2(p.Y - 3.4f, p.X - 3.4f) * 3, p.Z),
        }, Lathe(middle, .6, (2.7, 0), (3.1, 1), (3.1, 5.6), (2.2, 7)));
        jar.Add(Surfaces.China(0xDDE6FA), Ring(middle + V(0, 0, 6.9), 2.1, .4));
        jar.Add(Wood.Pale, Lathe(middle + V(0, 0, 6.8), .3, (1.9, 0), (2.2, 1.6)));
        jar.Add(Surfaces.Lampshade(0xFFD35E), Slab(Star(1.5), 1, .4).Turn(Vector3.UnitX, 18).Move(6.4, 6, 1.4));
        return jar;
    }

    /// <summary>A small model of a sun with three planets.</summary>
    public static Model3D TinyPlanets()
    {
        var planets = Model3D.Part();
        var middle = V(6.5, 6.5, 0);
        planets.Add(Wood.Walnut, Lathe(middle, .3, (3.2, 0), (3, .9), (1.2, 1.3), (.8, 2)));
        planets.Add(Surfaces.Gold, Rod(middle + V(0, 0, 1.4), middle + V(0, 0, 7), .36), Ring(middle + V(0, 0, 1), 2.9, .25));
        planets.Add(Surfaces.China(0xF9BE45) with
        {
            Gloss = .8f,
            Pattern = p => Vector3.Lerp(Rgb(0xFFD766), Rgb(0xF59E3C), SmoothStep(.35f, .75f, Noise(p * .9f))),
        }, Ball(middle + V(0, 0, 8.2), 2.1));
        (float Turn, float Away, float Up, float R, uint Color, uint Band)[] all =
            [(35, 4, 3.2f, .95f, 0xF2788C, 0xF7A8B4), (160, 5.2f, 4.2f, 1.35f, 0x5FA8D8, 0x84C682), (285, 5, 5.2f, 1.6f, 0x5FBFA8, 0xFFF0C4)];
        foreach (var (turn, away, up, r, color, band) in all)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
            var at = middle + V(cos * away, sin * away, up + 2.4);
            planets.Add(Surfaces.Gold,
                Rod(middle + V(0, 0, up), middle + V(cos * away, sin * away, up), .24),
                Rod(middle + V(cos * away, sin * away, up), at, .24));
            planets.Add(Surfaces.China(color) with
            {
                Pattern = p => Rgb(MathF.Sin((p.Z - at.Z) * 5 / r + Noise(p * 1.2f) * 4) > .35f ? band : color),
            }, Ball(at, r));
            if (r > 1.5f)
                planets.Add(Surfaces.China(0xB08FE6), Ring(Vector3.Zero, 2.7, .32).Turn(Vector3.UnitY, 10).Move(at));
        }
        return Model3D.OnTables(104281, SubTab.Ornament, 11, 11).Put(planets, V(0, 0, 0), .85);
    }
}
