namespace Casolet.Content.Things.Shared;

/// <summary>Shapes that many pieces of furniture need, such as legs, cushions and outlines.</summary>
public static class Parts
{
    /// <summary>Adds four legs that are thicker at the top.</summary>
    public static void AddLegs(this Model3D on, Surface wood, double left, double right, double back, double front, double high, double thick = 1.05)
    {
        foreach (var x in new[] { left, right })
            foreach (var y in new[] { back, front })
                on.Add(wood, Lathe(V(x, y, 0), .2, (thick * .62, 0), (thick, high)));
    }

    /// <summary>Adds round legs that are further apart at the bottom.</summary>
    public static void AddSplayedLegs(this Model3D on, Surface wood, Vector3 middle, double topRadius, double footRadius,
        double thick = .55, int count = 4)
    {
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 4 + i * MathF.Tau / count);
            on.Add(wood, Rod(
                V(middle.X + cos * footRadius, middle.Y + sin * footRadius, thick),
                middle + V(cos * topRadius, sin * topRadius, 0), thick, thick * 1.4));
        }
    }

    /// <summary>Creates a hollow bamboo cane with flat ends.</summary>
    public static Shape Cane(Vector3 from, Vector3 to, double radius)
    {
        var (way, length) = (to - from, (to - from).Length());
        return Cut(Drum(Vector3.Zero, radius, length, .15), Drum(V(0, 0, -1), radius * .66, length + 2, 0), .1)
            .Turn(Vector3.UnitY, Math.Acos(way.Z / length) * 180 / Math.PI).Turn(Vector3.UnitZ, Math.Atan2(way.Y, way.X) * 180 / Math.PI).Move(from);
    }

    /// <summary>Adds a hanging cord. Returns a function that gives the height of the cord at x.</summary>
    /// <param name="sag">How much lower the middle of the cord is than its ends.</param>
    public static Func<float, float> AddCordAndGetHeightFunction(this Model3D on, float wide, float sag = 5)
    {
        float Height(float x) => 6 - sag * (1 - MathF.Pow(2 * x / wide - 1, 2));
        on.Add(Surfaces.Paper, BentRod(V(0, .5, 6), V(wide / 2, .5, 6 - 2 * sag), V(wide, .5, 6), .17, .17));
        return Height;
    }

    /// <summary>Creates a cushion that leans against the back of a seat.</summary>
    public static Shape Pillow(Vector3 at, double half, double tilt = 0) =>
        Cushion(Vector3.Zero, half, half, half * .52).Turn(Vector3.UnitX, 68).Turn(Vector3.UnitY, tilt).Move(at);

    /// <summary>
    /// Creates a cloth that hangs or lies on furniture. Seen from the side, it is a curve from <paramref name="start"/> to <paramref name="end"/>.
    /// </summary>
    /// <param name="towards">The control point of the curve.</param>
    public static Shape Sheet(double left, double right, Vector3 start, Vector3 towards, Vector3 end, double thick)
    {
        var line = BentRod(start with { X = 0 }, towards with { X = 0 }, end with { X = 0 }, thick, thick);
        var (middle, half) = ((float)(left + right) / 2, (float)(right - left) / 2);
        return new(
            p => MathF.Max(line.Distance(p with { X = 0 }), MathF.Abs(p.X - middle) - half),
            line.Low with { X = (float)left }, line.High with { X = (float)right });
    }

    /// <summary>Creates a closed outline around the origin, in the x-z plane.</summary>
    /// <param name="at">Returns the point of the outline for an angle in radians.</param>
    public static Outline Curve(Func<float, Vector2> at, int points = 40) =>
        new([.. Enumerable.Range(0, points).Select(i => at(i * MathF.Tau / points))]);

    public static Outline Heart(double size) => Curve(a =>
    {
        var s = MathF.Sin(a);
        return new Vector2(
            16 * s * s * s,
            13 * MathF.Cos(a) - 5 * MathF.Cos(2 * a) - 2 * MathF.Cos(3 * a) - MathF.Cos(4 * a) + 2) * (float)(size / 16);
    });

    /// <summary>Returns the outline of a star with thick points.</summary>
    public static Outline Star(double radius, int tips = 5) => Curve(a =>
    {
        float wave = .5f + .5f * MathF.Cos(a * tips), r = (float)radius * (.62f + .38f * MathF.Pow(wave, 1.6f));
        return new(MathF.Sin(a) * r, MathF.Cos(a) * r);
    }, 80);

    /// <summary>Creates a sleeping crescent moon that is 16 units wide and high. It wears a nightcap.</summary>
    public static Model3D SleepingMoon(Surface surface)
    {
        var moon = Model3D.Part();
        var crescent = Cut(Drum(Vector3.Zero, 8, 2.6, 1), Drum(V(5, -2.8, -2), 5.8, 8, .2), .5).Turn(Vector3.UnitX, -90).Move(8, 0, 8);
        // The moon has three craters.
        var (pale, deep) = (Rgb(0xFFE8A2), Rgb(0xF2BF60));
        bool IsCrater(Vector3 p) => new[] { V(8.6, 2.6, 1.5), V(11.4, 4, 1), V(3.4, 2.8, .8) }.Any(c => V(p.X - c.X, 0, p.Z - c.Y).Length() < c.Z);
        moon.Add(surface with { Pattern = p => IsCrater(p) ? deep : pale }, crescent);
        foreach (var x in new[] { 2.5, 5.7 })
            moon.Add(Surfaces.Ink, BentRod(V(x - 1.1, 2.7, 8.5), V(x, 2.7, 7), V(x + 1.1, 2.7, 8.5), .36, .36))
                .Add(Surfaces.Painted(0xF7A08C), Egg(V(x * 1.4 - 1.6, 2.5, 5.9), V(.9, .4, .8)));
        moon.Add(Cloth.Felt(0xC9596B), BentRod(V(3.2, 2.7, 5.4), V(4.1, 2.7, 4.4), V(5, 2.7, 5.4), .32, .32));
        var cap = Both(crescent.Grow(.5), Block(V(0, -2, 11.4), V(18, 5, 16.1), .4), .3);
        moon.Add(Cloth.Felt(0x7F9FE0), Blend(1.4, cap, BentRod(V(9, 1.3, 13.8), V(15.6, 1.3, 14.4), V(14.4, 1.3, 10.8), 2, .7)));
        return moon.Add(Cloth.Felt(0xFFF3DF), Ball(V(14.3, 1.4, 10), 1.5));
    }

    /// <summary>Returns a shape between a rectangle and an ellipse.</summary>
    /// <param name="square">0 for a rectangle, 1 for an ellipse.</param>
    public static Outline Rounded(double halfWide, double halfHigh, double square = .62) => Curve(a =>
    {
        var (sin, cos) = MathF.SinCos(a);
        return P(Math.Sign(cos) * Math.Pow(Math.Abs(cos), square) * halfWide, Math.Sign(sin) * Math.Pow(Math.Abs(sin), square) * halfHigh);
    });
}
