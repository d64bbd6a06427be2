namespace Casolet.Content.Things.Seaside;

/// <summary>Materials and shapes for seaside furniture, such as ropes and shells.</summary>
static class SeasideParts
{
    public const uint Sea = 0x5CAEE8, Deep = 0x4C8BC9, Coral = 0xF4877A, Foam = 0xFFF8EC;

    public static readonly Surface White = Wood.Of(0xFFF7EA, 0xF1E3CE);
    public static readonly Surface Driftwood = Wood.Of(0xE6CDA9, 0xCDAE86);

    public static void AddRope(this Model3D on, Vector3 from, Vector3 to, double thick = .55) =>
        on.Add(CreateRopeSurface(p => Vector3.Dot(p, Vector3.Normalize(to - from)), thick), Rod(from, to, thick));

    /// <summary>Adds a curved rope.</summary>
    /// <param name="towards">The control point of the curve.</param>
    public static void AddRope(this Model3D on, Vector3 from, Vector3 towards, Vector3 to, double thick = .55) =>
        on.Add(CreateRopeSurface(p => Vector3.Dot(p, Vector3.Normalize(to - from)), thick), BentRod(from, towards, to, thick, thick));

    /// <summary>Adds a rope that is wound around a vertical post.</summary>
    public static void AddRopeCoil(this Model3D on, Vector3 foot, double radius, int turns, double thick = .55)
    {
        for (var i = 0; i < turns; i++)
            on.Add(Around(foot, thick), Ring(foot + V(0, 0, thick + i * thick * 1.8), radius, thick));
    }

    /// <summary>Creates the surface of a rope that is coiled around a vertical axis.</summary>
    public static Surface Around(Vector3 middle, double thick = .55) =>
        CreateRopeSurface(p => MathF.Atan2(p.Y - middle.Y, p.X - middle.X) * new Vector2(p.X - middle.X, p.Y - middle.Y).Length(), thick);

    /// <summary>Creates the surface of a twisted rope.</summary>
    /// <param name="along">Returns how far along the rope a point is.</param>
    public static Surface CreateRopeSurface(Func<Vector3, float> along, double thick)
    {
        var pitch = 2.6f / (float)thick;
        var (pale, dark) = (Rgb(0xF4D7A6), Rgb(0xC8955C));
        float Strand(Vector3 p) => MathF.Sin(along(p) * pitch + (p.X + p.Y + p.Z) * pitch * .4f);
        return new(pale)
        {
            Pattern = p => Vector3.Lerp(dark, pale, SmoothStep(-1, .1f, Strand(p))),
            Grain = p => .14f * (float)thick * Strand(p),
        };
    }

    /// <summary>Creates an upright shell with ribs. It stands on its hinge, faces +y and is hollow at the back.</summary>
    public static Shape Scallop(double size, int ribs = 9)
    {
        const float open = 1.26f;
        var tall = (float)size;
        float Rib(float turn) => MathF.Abs(MathF.Cos(turn / open * ribs * MathF.PI / 2));
        var corners = new List<Vector2> { P(size * .26, size * .1), P(size * .28, 0), P(-size * .28, 0), P(-size * .26, size * .1) };
        for (var i = 0; i <= 72; i++)
        {
            float turn = (i / 36f - 1) * open, reach = tall * MathF.Pow(MathF.Cos(turn), .45f) * (.94f + .06f * Rib(turn));
            corners.Add(new(MathF.Sin(turn) * reach, MathF.Cos(turn) * reach));
        }
        var fan = Slab(new([.. corners]), size * .12, size * .05);
        return new(p =>
        {
            float away = new Vector2(p.X, p.Z - tall * .5f).Length() / tall,
                rib = Rib(Math.Clamp(MathF.Atan2(p.X, MathF.Max(p.Z, .01f)), -open, open));
            var bulge = tall * (.3f * MathF.Max(1 - away * away * 2.2f, 0) + .05f * rib * SmoothStep(.1f, .6f, p.Z / tall));
            return fan.Distance(p with { Y = p.Y - bulge }) * .62f;
        }, fan.Low, fan.High + V(0, size * .36, 0));
    }

    /// <summary>Creates an open clam. The hinge is at the origin, and the opening faces +y.</summary>
    public static Shape Clam(double size) => Blend(size * .04,
        Scallop(size).Turn(Vector3.UnitX, -84),
        Scallop(size * .96).Turn(Vector3.UnitZ, 180).Turn(Vector3.UnitX, 12),
        Egg(V(0, 0, 0), V(size * .24, size * .1, size * .1)));

    public static Surface Shell(uint hex) => new(Rgb(hex)) { Gloss = .5f, Roughness = .3f };

    /// <summary>Creates an upright starfish that faces +y.</summary>
    public static Shape Starfish(double radius) => Slab(Star(radius), radius * .5, radius * .22);

    /// <summary>Creates the spiral shell of a sea snail, which lies on its side.</summary>
    public static Shape Whelk(double size)
    {
        var turns = new Shape[6];
        for (var i = 0; i < turns.Length; i++)
            turns[i] = Egg(
                V(size * (.5 - i * .27 + i * i * .012), 0, size * .5 * Math.Pow(.78, i)),
                V(size * .3 * Math.Pow(.86, i), size * .5 * Math.Pow(.78, i), size * .5 * Math.Pow(.78, i)));
        return Blend(size * .06, turns);
    }

    /// <summary>A sitting gull that faces +y, about 6 units long.</summary>
    public static Model3D Gull()
    {
        var gull = Model3D.Part();
        var white = Cloth.Felt(0xFFFBF3);
        gull.Add(white, Blend(.8, Egg(V(0, 0, 3.1), V(1.8, 2.7, 1.7)), Ball(V(0, 2, 5.3), 1.45)));
        foreach (var side in new[] { -1, 1 })
        {
            gull.Add(Cloth.Felt(0x9CC3E6), Egg(V(side * 1.45, -.7, 3.4), V(.7, 2.6, 1.2)));
            gull.Add(Surfaces.Ink, Ball(V(side * .72, 3.1, 5.7), .3));
            gull.Add(Surfaces.Painted(0xF7A94E), Rod(V(side * .8, .2, 0), V(side * .7, .2, 1.8), .28), Egg(V(side * .85, .7, .2), V(.6, 1, .22)));
        }
        gull.Add(Surfaces.Painted(0xF7A94E), Egg(V(0, 3.8, 5), V(.45, .95, .38)));
        return gull;
    }

    /// <summary>A small crab that faces +y, about 5 units wide.</summary>
    public static Model3D Crab()
    {
        var crab = Model3D.Part();
        var red = Surfaces.Painted(0xF2705F);
        crab.Add(red, Egg(V(0, 0, 1.3), V(1.9, 1.4, 1.2)));
        foreach (var side in new[] { -1, 1 })
        {
            crab.Add(red,
                BentRod(V(side * 1.3, .7, 1.3), V(side * 3.2, .9, 1.4), V(side * 2.7, 2, 2.2), .3, .35),
                Egg(V(side * 2.5, 2.4, 2.7), V(.95, .6, .85)));
            for (var i = 0; i < 3; i++)
                crab.Add(red, BentRod(V(side * 1.3, .4 - i * .6, 1), V(side * 2.8, .5 - i * .8, 1.9), V(side * 3, .5 - i * .9, .2), .26, .2));
            crab.Add(Surfaces.Paper, Ball(V(side * .65, 1.1, 2.6), .55));
            crab.Add(Surfaces.Ink, Ball(V(side * .65, 1.5, 2.7), .32));
        }
        return crab;
    }
}
