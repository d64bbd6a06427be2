/*
 * Builds two table ornaments, a jar of brushes and a small painting on an easel. Shapes give the
 * solid forms, while Pattern functions colour a surface point by point from its position in the
 * model. The painting has no image behind it: its pattern turns each point into picture
 * coordinates and asks House for the colour there.
 */
namespace Casolet.Content.Things.Gifts;

/// <summary>Gifts from the painter, one of the player's neighbours.</summary>
[ObtainedBy(WayToObtain.Visitor)]
public static class PainterGifts
{
    public static Model3D JarOfBrushes()
    {
        var jar = Model3D.OnTables(104240, SubTab.Ornament, 6, 6);
        var middle = V(3, 3, 0);
        var (water, glass, lip) = (Rgb(0xB9A2E6), Rgb(0xDCEFF2), Rgb(0xF6FBFA));
        // Height alone picks the band: the lip above 5, water below a wavy line between 3.15 and
        // 3.45, and bare glass between them.
        jar.Add(Surfaces.China(0xDCEFF2) with
        {
            Pattern = p => p.Z > 5 ? lip
                : p.Z < 3.3f + .15f * MathF.Sin(p.X * 3) ? Vector3.Lerp(water, Rgb(0xF0A3BE), SmoothStep(.3f, .7f, Noise(p * .9f)))
                : glass,
        }, Lathe(middle, .3, (2.2, 0), (2.4, 1), (2.4, 4.6), (2.1, 5), (2.4, 5.6), (1.9, 5.6), (1.7, 4.6)));
        uint[] paints = [0xE8606C, 0x5FA8D8, 0xF7C04E, 0x62B58A, 0xF58FB0];
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + .5f);
            // Gives a point on the brush's axis, which leans outwards by .13 for each unit up. At
            // the rim, up is 2 and the distance from the middle 1.06, so the handle clears the
            // opening of radius 1.9.
            Vector3 At(float up) => middle + V(cos * (.8 + up * .13), sin * (.8 + up * .13), 3.6 + up);
            var tall = 5.2f + HashNoise(i, 4) * 2;
            jar.Add(i % 2 == 0 ? Wood.Honey : Surfaces.Painted(0xFFF3DF), Rod(At(0), At(tall), .3, .4));
            jar.Add(Surfaces.Gold, Rod(At(tall), At(tall + .9f), .48));
            jar.Add(Surfaces.Painted(paints[i]), Blend(.3, Egg(At(tall + 2), V(.8, .8, 1.15)), Rod(At(tall + 2), At(tall + 3.4f), .45, .2)));
        }
        return jar;
    }

    /// <summary>A painting of the player's house.</summary>
    public static Model3D PortraitOfHome()
    {
        var easel = Model3D.OnTables(104241, SubTab.Ornament, 9, 7);
        easel.Add(Wood.Honey,
            Rod(V(1, 6, .4), V(3.6, 2.6, 12.6), .42), Rod(V(8, 6, .4), V(5.4, 2.6, 12.6), .42),
            Rod(V(4.5, .6, .4), V(4.5, 2.4, 12), .42),
            Block(V(.6, 4.1, 2.6), V(8.4, 6.3, 3.4), .3));
        // The ledge is the pivot. The front legs go back 3.4 over a rise of 12.2, about 15.6
        // degrees, so a tilt of 15 lays the canvas along them.
        Shape Leaning(Shape shape) => shape.Turn(Vector3.UnitX, 15).Move(4.5, 5.2, 3);
        easel.Add(Surfaces.Painted(0xFFF6E8), Leaning(Block(V(-4.3, -.5, 0), V(4.3, .4, 7.8), .25)));
        // The panel is 6.8 high but only about 6.6 when tilted, hence the divisor. Its edges reach
        // slightly past 0 and 1, for example x = (.7 - .9) / 7.2 = -.03, so House has to accept
        // such values.
        easel.Add(Surfaces.Painted(0xFFF6E8) with { Gloss = .3f, Pattern = p => Rgb(House((p.X - .9f) / 7.2f, (p.Z - 3.9f) / 6.6f)) },
            Leaning(Block(V(-3.8, 0, .5), V(3.8, .55, 7.3), .15)));
        return easel;
    }

    /// <summary>
    /// The first match wins, so the order is the painting's depth: walls come before the grass that
    /// would otherwise cover their foot. Since dx is the distance from the house's middle, one test
    /// draws both windows.
    /// </summary>
    static uint House(float x, float y)
    {
        var dx = MathF.Abs(x - .46f);
        if (y is > .24f and < .56f && dx < .25f)
            return dx < .075f && y < .45f ? 0x5FA8D8u : MathF.Abs(dx - .16f) < .045f && y is > .36f and < .48f ? 0xF7C04Eu : 0xFFF3DFu;
        // The roof narrows from a half width of .34 at its foot to about .03 at the top. The
        // second condition is the chimney, which shows only where it rises above that slope.
        if (y is >= .56f and < .84f && dx < .34f - (y - .56f) * 1.1f || x is > .58f and < .66f && y is > .6f and < .82f)
            return 0xE8606C;
        if ((x - .85f) * (x - .85f) + (y - .84f) * (y - .84f) < .009f)
            return 0xF7C04E;
        return y < .28f + .05f * MathF.Sin(x * 5) ? 0x84C682u : 0xBFE4F2u;
    }
}
