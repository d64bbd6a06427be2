namespace Casolet.Content.Things.WarmSprings;

/// <summary>Materials and parts that several pieces of the hot spring share.</summary>
static class SpringParts
{
    public const uint Coral = 0xEE6A55, Cream = 0xFFF3DF, Teal = 0x4FB3B0, Sun = 0xF6C453;

    public static readonly Surface Cedar = Wood.Of(0xB9744E, 0x99583A);

    public static readonly Surface Moss = Surfaces.Leaf(0x8FBF55) with { Gloss = .1f, Grain = static p => .4f * Noise(p * 2.4f) };

    public static readonly Surface[] Stones = [.. new uint[] { 0xE9C7A2, 0xD9A684, 0xF0D9B8, 0xCF9C80 }.Select(
        static color => new Surface(Rgb(color)) { Gloss = .25f, Roughness = .4f, Grain = static p => .12f * Noise(p * 1.6f) })];

    /// <summary>Adds a pool of hot water behind a wall of large pebbles. The water glows while the lamp of the item is on.</summary>
    /// <param name="reach">The distances from the middle of the pool to the middle of the wall, along x and y, and the height of the wall.</param>
    public static void AddPool(this Model3D on, Vector3 middle, Vector3 reach, int count, int seed, bool hasMoss = false)
    {
        var (pale, deep) = (Rgb(0xA5E6DF), Rgb(0x41B4C2));
        Shape Disc(double low, double high) =>
            Slab(Rounded(reach.X, reach.Y, 1), high - low, .2).Turn(Vector3.UnitX, 90).Move(middle + V(0, 0, (low + high) / 2));
        on.Add(Stones[3], Disc(0, reach.Z * .5));
        on.Add(new Surface(deep)
        {
            Gloss = 1.4f,
            Roughness = .1f,
            Emission = .12f,
            ShareOfLightFromLamps = .5f,
            Pattern = p =>
            {
                var off = (p - middle) / reach;
                return Vector3.Lerp(deep, pale, SmoothStep(.45f, .95f, new Vector2(off.X, off.Y).Length() + .25f * Noise(p * .35f) - .12f));
            },
            Grain = static p => .06f * MathF.Sin(p.X * 1.1f + 2 * Noise(p * .4f)) * MathF.Sin(p.Y * 1.3f),
        }, Disc(reach.Z * .4, reach.Z * .64));
        on.AddPebbles(middle, reach, count, seed, hasMoss);
    }

    static void AddPebbles(this Model3D on, Vector3 middle, Vector3 reach, int count, int seed, bool hasMoss)
    {
        for (var i = 0; i < count; i++)
        {
            var angle = (i + .3f * HashNoise(i, seed)) * MathF.Tau / count;
            var (sin, cos) = MathF.SinCos(angle);
            // The front is lower, so that it doesn't hide the water.
            float high = reach.Z * (.44f + .12f * HashNoise(i, seed, 2) - .05f * sin),
                wide = (reach.X + reach.Y) * MathF.PI / count * (.56f + .1f * HashNoise(i, seed, 1));
            var at = middle + V(cos * reach.X, sin * reach.Y, high * .92);
            var pebble = Emboss(Egg(Vector3.Zero, V(reach.Z * .38, wide, high)), .25, static p => .25f * Noise(p * .5f))
                .Turn(Vector3.UnitZ, angle * 180 / MathF.PI).Move(at);
            on.Add(Stones[(i + seed) % Stones.Length], pebble);
            // Moss grows on some of the pebbles.
            if (hasMoss && i % 5 == 2)
                on.Add(Moss, Both(pebble.Grow(.35), Ball(at + V(0, 0, high), high * .9), .5));
        }
    }

    /// <summary>Adds a bamboo cane with thick joints.</summary>
    public static void AddBamboo(this Model3D on, Vector3 from, Vector3 to, double radius)
    {
        var (way, pale, dark) = (Vector3.Normalize(to - from), Rgb(0xE4C56C), Rgb(0xB98F45));
        float GetDistanceFromJoint(Vector3 p) => MathF.Abs(MathF.IEEERemainder(Vector3.Dot(p - from, way) - 4, 7));
        on.Add(Surfaces.Painted(0xE4C56C) with { Pattern = p => GetDistanceFromJoint(p) < .35f ? dark : pale },
            Emboss(Cane(from, to, radius), .2, p => .2f * SmoothStep(.8f, .2f, GetDistanceFromJoint(p))));
    }
}
