/*
 * Builds a star jar with a light and a model of the sun with planets, each in one method that
 * returns a new model. The round bodies are built around a middle on the floor of the model, and
 * their patterns turn a point into an angle or a distance from that middle. The numbers in the
 * patterns therefore repeat those of the middle and must follow it.
 */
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
        // The angle times 3, close to the radius of 3.1, unrolls the wall to a width of 18.85.
        // This is 8 times the 2.356 passed to Stars, so the print can meet itself without a seam.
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
        var planets = Model3D.OnTables(104281, SubTab.Ornament, 11, 11);
        var middle = V(5.5, 5.5, 0);
        var (night, orbit) = (Rgb(0x4A5FA8), Rgb(0xFFE3A0));
        planets.Add(Surfaces.Painted(0x4A5FA8) with
        {
            Pattern = p => MathF.Abs(Vector2.Distance(P(p.X, p.Y), P(5.5, 5.5)) - 4) < .2f ? orbit : night,
        }, Drum(middle, 5.4, 1, .4));
        var sun = middle + V(0, 0, 5.3);
        planets.Add(Surfaces.Gold, Rod(middle, sun, .5)).Add(Surfaces.Painted(0xF59A3C), Slab(Star(3.8, 8), .8, .3).Move(sun));
        var disc = Egg(sun, V(2.5, .9, 2.5));
        planets.Add(Surfaces.China(0xFFD04E) with { Gloss = .6f }, disc).Face(disc, sun, .6, .35, .2);
        (float Turn, float R, uint Color, uint Land, bool HasRing)[] all =
            [(20, 1.2f, 0xF2788C, 0xF2788C, false), (135, 1.5f, 0x4FA0E0, 0x84C682, false), (262, 1.4f, 0xC08AE8, 0xE0BDF7, true)];
        foreach (var (turn, r, color, land, hasRing) in all)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
            // The planets stand on the drawn orbit, which has the same radius of 4, and sink .1
            // into the base, whose top is at 1.
            var at = middle + V(cos * 4, sin * 4, .9 + r);
            planets.Add(Surfaces.China(color) with { Gloss = .8f, Pattern = p => Rgb(Noise(p * 1.1f) > .55f ? land : color) }, Ball(at, r));
            if (hasRing)
                planets.Add(Surfaces.China(0xFFD98A), Ring(Vector3.Zero, 2, .3).Turn(Vector3.UnitY, 18).Move(at));
        }
        return planets;
    }
}
