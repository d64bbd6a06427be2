namespace Casolet.Content.Things;

/// <summary>Flames for stoves and fireplaces.</summary>
public static class Flames
{
    /// <summary>Creates three flames. At size 1, they are about 8 high and 11 wide.</summary>
    /// <param name="at">The middle of the lower edge.</param>
    public static MovingPart Create(Vector3 at, double size = 1) =>
        MovingPart.Change(time => CreateShapes(at, size, time), travel: 3, (0, 0), (1.4, 1)) with { CastsShadow = false };

    static Model3D CreateShapes(Vector3 at, double size, double time)
    {
        Shape Flame(double phase, double scale, double x, double y)
        {
            // All frequencies are whole numbers, so that the loop has no visible end.
            double Wave(int frequency, double shift) => Math.Sin((time * frequency + phase + shift) * Math.Tau);
            var tip = V(.7 + 1.2 * Wave(1, .2) + .4 * Wave(3, 0), 0, 8 + 1.1 * Wave(2, .4) + .5 * Wave(3, .7));
            return Blend(.8, Ball(V(0, 0, 2), 2), BentRod(V(0, 0, 2.4), V(-.9 + .7 * Wave(1, 0), 0, 5), tip, 1.8, .3))
                .Scale(scale).Move(x, y, 0).Scale(size).Move(at);
        }
        return Model3D.Part()
            .Add(Surfaces.Lit(0xF9863C, .9f), Blend(.8, Flame(0, 1, 0, 0), Flame(.37, .72, -3.6, .2), Flame(.71, .76, 3.6, .2)))
            .Add(Surfaces.Lit(0xFFD766, 1.1f), Blend(.4, Flame(.1, .6, 0, 1.8), Flame(.47, .42, -3.2, 1.8), Flame(.81, .42, 3.2, 1.8)));
    }
}
