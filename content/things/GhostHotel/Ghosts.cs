namespace Casolet.Content.Things.GhostHotel;

/// <summary>The ghosts of the hotel, and the materials that its furniture shares.</summary>
static class Ghosts
{
    internal const uint Plum = 0x8459A8, Berry = 0xDB4F70, Sun = 0xF6C75E, Moonlight = 0xFFF9EE;

    internal static readonly Surface Lacquer = Surfaces.Painted(Plum) with { Gloss = 1.1f };

    const float HeadRadius = 4;

    /// <summary>A cloth with golden stars on plum.</summary>
    internal static readonly Print Stars = SurfacePatterns.Stars(SurfacePatterns.Plain(Plum), Sun, 6.4f, 1.7f);

    static readonly Surface eye = Surfaces.Ink with { Gloss = 1.6f, Roughness = .12f };

    /// <summary>The cloth of a ghost that stands at z = 0. It is white, and lilac at the hem.</summary>
    internal static Surface Sheet(double height) => Cloth.Felt(Moonlight) with
    {
        Fuzz = .3f,
        Emission = .06f,
        ShareOfLightFromLamps = .35f,
        Pattern = p => Vector3.Lerp(Rgb(0xC9B9F0), Rgb(Moonlight), SmoothStep(-.05f, .55f, p.Z / (float)height)),
    };

    /// <summary>Creates a ghost that floats above the origin and faces the front. A ribbon ties its sheet below the head.</summary>
    /// <param name="flat">The ratio between the depth and the width of the ghost.</param>
    /// <param name="lamplight">How much the ghost glows while the lamps are on, from 0 to 1.</param>
    internal static Model3D CreateGhost(double height, bool sleeps = false, float flat = 1, float lamplight = .35f)
    {
        var head = V(0, 0, height - HeadRadius);
        var neck = head - V(0, 0, HeadRadius);
        var sheet = Blend(1, Ball(head, HeadRadius), Emboss(Rod(V(0, 0, -1), neck, 5.3, 3), .5,
            p => .5f * MathF.Cos(MathF.Atan2(p.Y, p.X) * 7) * SmoothStep(neck.Z, 0, p.Z)));
        var ghost = Model3D.Part().Add(Sheet(Math.Min(height, 16)) with { ShareOfLightFromLamps = lamplight }, new Shape(p =>
        {
            p.Y /= flat;
            return MathF.Max(sheet.Distance(p) * flat, (GetHemHeight(MathF.Atan2(p.Y, p.X) * 3.5f) - p.Z) * .6f);
        }, sheet.Low with { Y = sheet.Low.Y * flat, Z = 0 }, sheet.High with { Y = sheet.High.Y * flat }));
        ghost.AddFace(head, V(1, flat, 1) * HeadRadius, sleeps);
        ghost.Add(Cloth.Velvet(Plum), Egg(neck, V(3.9, 3.9 * flat, .9)));
        ghost.AddBow(neck - V(0, 3.8 * flat, 0), .75);
        return ghost;
    }

    /// <summary>Adds a flat bow to the back of a ghost.</summary>
    internal static void AddBow(this Model3D on, Vector3 knot, double scale = 1)
    {
        var ribbon = Cloth.Velvet(Plum);
        var bow = Model3D.Part().Add(ribbon, Egg(Vector3.Zero, V(1.3, 1, 1.3)));
        foreach (var side in new[] { -1, 1 })
            bow.Add(ribbon,
                Slab(new(P(0, .7), P(side * 3.4, 2.6), P(side * 3.4, -1.8), P(0, -.7)), 1.3, .5),
                Slab(new(P(0, .4), P(side * 3.2, -4.4), P(side * 1, -5.4)), 1, .4));
        on.Put(bow, knot, scale);
    }

    /// <summary>Returns the height of a scalloped hem. A scallop is π wide.</summary>
    internal static float GetHemHeight(float along) => .3f + 1.5f * MathF.Pow(1 - MathF.Abs(MathF.Cos(along)), 1.5f);

    /// <summary>Adds the face of a ghost to the front of a ball or an egg.</summary>
    internal static void AddFace(this Model3D on, Vector3 at, Vector3 radii, bool sleeps = false)
    {
        on.AddEye(at, radii, -1, sleeps);
        on.AddEye(at, radii, 1, sleeps);
        on.AddMouthAndCheeks(at, radii);
    }

    internal static void AddMouthAndCheeks(this Model3D on, Vector3 at, Vector3 radii)
    {
        on.Add(eye, BentRod(
            at + V(-.1, .95, -.3) * radii, at + V(0, .95, -.5) * radii, at + V(.1, .95, -.3) * radii, .04 * radii.X, .04 * radii.X));
        on.Add(Cloth.Felt(0xF79DB2),
            Egg(at + V(-.6, .77, -.24) * radii, V(.17, .1, .11) * radii), Egg(at + V(.6, .77, -.24) * radii, V(.17, .1, .11) * radii));
    }

    internal static void AddEye(this Model3D on, Vector3 at, Vector3 radii, int side, bool isClosed)
    {
        if (isClosed)
            on.Add(eye, BentRod(
                at + V(side * .32 - .17, .95, .02) * radii,
                at + V(side * .32, 1.05, -.22) * radii,
                at + V(side * .32 + .17, .95, .02) * radii, .055 * radii.X, .055 * radii.X));
        else
            on.Add(eye, Egg(at + V(side * .32, .91, 0) * radii, V(.15, .12, .25) * radii))
                .Add(Surfaces.Painted(0xFFFDF6) with { Emission = .4f }, Egg(at + V(side * .32 - .05, 1, .1) * radii, V(.065, .05, .065) * radii));
    }

    /// <summary>Creates a crescent moon, which is the emblem of the hotel.</summary>
    internal static Shape Moon(double radius) =>
        Cut(Slab(Curve(a => P(Math.Cos(a), Math.Sin(a)) * (float)radius), 1.2, .4), Ball(V(radius * .5, 0, radius * .33), radius * .77), .2);

    /// <summary>Adds a round bellboy's cap to the head of a ghost.</summary>
    internal static void AddCap(this Model3D on, double height)
    {
        on.Add(Cloth.Velvet(Berry), Tilted(Lathe(Vector3.Zero, .5, (2.5, 0), (2.7, 2.3))));
        on.Add(Surfaces.Gold, Tilted(Ring(V(0, 0, .4), 2.5, .32)), Tilted(Ball(V(0, 0, 2.4), .55)));

        Shape Tilted(Shape shape) => shape.Turn(Vector3.UnitY, 14).Move(.9, 0, height - .7);
    }
}
