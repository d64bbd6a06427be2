namespace Casolet.Content.Things.Shared;

/// <summary>Shapes for plants: leaves, pots and small bushes.</summary>
public static class Leaves
{
    public static readonly Surface[] Greens = [Surfaces.Leaf(0x5FA86A), Surfaces.Leaf(0x76BC6E), Surfaces.Leaf(0x4C9663)];

    /// <summary>Creates a round pot with a thick rim. It is open at the top.</summary>
    public static Shape Pot(Vector3 foot, float bottom, float top, float height) =>
        Lathe(foot, .35,
            (bottom, 0), (top, height * .78), (top + .45, height * .8), (top + .45, height), (top - .6, height), (top - .8, height * .7));

    /// <summary>Adds a bush that consists of several balls of small leaves.</summary>
    /// <param name="puffs">The centers of the balls.</param>
    /// <param name="size">The radius of the balls.</param>
    /// <param name="blossom">The color of the blossoms. Null for none.</param>
    public static void AddFoliage(this Model3D on, IReadOnlyList<Vector3> puffs, float size, uint leaf, uint? blossom = null, int seed = 0)
    {
        var hedge = Blend(size * .3, [.. puffs.Index().Select(puff => Ball(puff.Item, size * (.88f + .24f * HashNoise(puff.Index, seed))))]);
        on.Add(Surfaces.Leaf(leaf) with { Gloss = .2f, Grain = p => .35f * Noise(p * 1.7f) }, hedge);
        if (blossom is not { } color)
            return;
        for (var i = 0; i < puffs.Count * 3; i++)
        {
            float up = .1f + .8f * HashNoise(i, seed, 5), turn = i * 2.4f + seed, flat = MathF.Sqrt(1 - up * up);
            on.Add(Cloth.Felt(color),
                Ball(FindSurfacePoint(hedge, puffs[i / 3], V(MathF.Cos(turn) * flat, MathF.Sin(turn) * flat, up)), .5 + .15 * HashNoise(i, seed)));
        }
    }

    /// <summary>Returns the point where a ray from the inside of a shape reaches its surface.</summary>
    public static Vector3 FindSurfacePoint(Shape shape, Vector3 from, Vector3 way)
    {
        while (shape.Distance(from) < -.1)
            from += way * .2f;
        return from;
    }

    /// <summary>Creates a heart-shaped leaf with notches. It lies along +x, and its tip bends down.</summary>
    public static Shape NotchedLeaf(float size)
    {
        var outline = new List<Vector2>();
        const int steps = 44;
        for (var i = 0; i < steps; i++)
        {
            float a = (i + .5f) / steps * MathF.Tau, side = MathF.Abs(a - MathF.PI) / MathF.PI;
            var heart = .62f + .38f * side + .16f * MathF.Sin(side * MathF.PI);
            var bite = i % 4 == 0 && side is > .22f and < .8f;
            var r = size * heart * (bite ? .62f : 1);
            outline.Add(new(size * .62f + r * MathF.Cos(a) * .98f, r * MathF.Sin(a) * .86f));
        }
        return Arched(Slab(new([.. outline]), .3f, .12f), 1 / (size * 3.2f));
    }

    public static Shape Blade(float length, float width, float arch)
    {
        var outline = new List<Vector2>();
        for (var i = 0; i <= 8; i++)
            outline.Add(new(length * i / 8, width * MathF.Pow(MathF.Max(MathF.Sin(MathF.PI * MathF.Pow(i / 8f, .8f)), 0), .8f)));
        for (var i = 7; i > 0; i--)
            outline.Add(new(length * i / 8, -outline[i].Y));
        return Arched(Slab(new([.. outline]), .3, .1), arch);
    }

    /// <summary>Creates a palm leaf with narrow segments on both sides. It lies along +x, and its tip bends down.</summary>
    public static Shape Frond(float length, float width, float arch)
    {
        const int fingers = 9;
        var outline = new List<Vector2> { new(0, .25f) };
        for (var i = 0; i < fingers; i++)
        {
            float along = (i + .5f) / fingers, wide = width * MathF.Pow(MathF.Sin(MathF.PI * (.12f + .83f * along)), .7f);
            outline.Add(new(length * (along + .07f), wide));
            outline.Add(new(length * (along + .055f), wide * .3f));
        }
        outline.Add(new(length, 0));
        return Arched(Slab(new([.. outline, .. outline.SkipLast(1).Reverse().Select(p => p with { Y = -p.Y })]), .35f, .1f), arch);
    }

    /// <summary>Makes a leaf from an upright slab: lays it flat, folds it slightly along its middle, and bends its tip down.</summary>
    static Shape Arched(Shape slab, float droop)
    {
        float length = slab.High.X, wide = slab.High.Z;
        return new(p =>
        {
            var z = p.Z + droop * p.X * p.X - .22f * MathF.Abs(p.Y);
            return slab.Distance(new(p.X, z, p.Y)) * .62f;
        }, V(slab.Low.X, -wide, -droop * length * length - .4), V(length, wide, .22 * wide + .5));
    }

    /// <summary>Adds a daisy that faces up.</summary>
    public static void AddDaisy(this Model3D on, Vector3 at, double radius, uint petals)
    {
        for (var i = 0; i < 7; i++)
            on.Add(Cloth.Felt(petals),
                Egg(V(radius * .62, 0, 0), V(radius * .38, radius * .2, radius * .14)).Turn(Vector3.UnitZ, i * 360 / 7d).Move(at));
        on.Add(Cloth.Felt(0xF7C04E), Egg(at + V(0, 0, radius * .08), V(radius * .3, radius * .3, radius * .13)));
    }

    /// <summary>A small round bush in a pot, for tables and shelves.</summary>
    public static Model3D Posy(uint pot, uint flower, int seed)
    {
        var posy = Model3D.Part(5, 5);
        posy.Add(Surfaces.China(pot), Pot(V(2.5f, 2.5f, 0), 1.3f, 1.8f, 3));
        for (var i = 0; i < 26; i++)
        {
            float turn = i * 2.4f, up = 1 - i / 26f * 1.3f, r = MathF.Sqrt(MathF.Max(1 - up * up, 0)) * 2.2f;
            var at = V(2.5 + MathF.Cos(turn) * r, 2.5 + MathF.Sin(turn) * r, 4.6 + up * 1.9);
            var blossom = i < 16 && HashNoise(i, seed) < .45;
            posy.Add(blossom ? Cloth.Felt(flower) : Greens[i % 2], blossom ? Ball(at, .8) : Egg(at, V(.95, .95, .7)));
        }
        return posy;
    }
}
