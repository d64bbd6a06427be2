namespace Casolet.Content.Things.Candy;

/// <summary>Materials and shapes for furniture made of sweets: biscuit, glaze, sprinkles and striped candy sticks.</summary>
static class Bakery
{
    public const uint Rose = 0xF99FB6, Cream = 0xFFF8EC, Mint = 0x9FDCCB, Lemon = 0xF9D169, Cherry = 0xEE5A6C;

    public static readonly Surface Biscuit = Baked(0xF0BF80, 0xDC9E5A);
    public static readonly Surface Gingerbread = Baked(0xD0915C, 0xBF7C49);
    public static readonly Surface Chocolate = new(Rgb(0x8E5A43)) { Gloss = .9f, Roughness = .25f };

    static readonly Vector3[] sprinkles = [.. new uint[] { 0xFFF8EC, 0xF9D169, 0x8ED3C2, 0xEE6A7C, 0x9CC4F2, 0xC4A6EC }.Select(Rgb)];

    static Surface Baked(uint pale, uint dark)
    {
        var (light, brown) = (Rgb(pale), Rgb(dark));
        return new(light)
        {
            Gloss = .15f,
            Pattern = p => Vector3.Lerp(light, brown, .6f * SmoothStep(.3f, 1, Noise(p * .35f)) + .25f * SmoothStep(.6f, .75f, Noise(p * 2.6f))),
            Grain = p => .07f * Noise(p * 3.4f),
        };
    }

    public static Surface Glaze(uint hex) => new(Rgb(hex)) { Gloss = 1.1f, Roughness = .16f, Translucency = .15f };

    /// <summary>Creates glaze with colored sprinkles.</summary>
    /// <param name="apart">The average distance between two sprinkles.</param>
    /// <param name="top">The height of the furniture's flat upper side. Sprinkles are centered at this height.</param>
    public static Surface Sprinkled(uint hex, float apart = 2.1f, double top = 0)
    {
        var plain = Rgb(hex);
        var level = .5f - (float)top / apart;
        return Glaze(hex) with
        {
            Pattern = p =>
            {
                var cell = p / apart + new Vector3(0, 0, level);
                var (x, y, z) = ((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y), (int)MathF.Floor(cell.Z));
                var middle = new Vector3(x + .35f + .3f * HashNoise(x, y, z), y + .35f + .3f * HashNoise(y, z, x), z + .5f);
                var way = Vector3.Normalize(new(HashNoise(x, y, z + 40) - .5f, HashNoise(x, y, z + 50) - .5f, (HashNoise(x, y, z + 60) - .5f) * .4f));
                var off = cell - middle;
                var along = Math.Clamp(Vector3.Dot(off, way), -.22f, .22f);
                return (off - way * along).Length() < .18f ? sprinkles[(int)(HashNoise(x, y, z + 70) * sprinkles.Length)] : plain;
            },
        };
    }

    /// <summary>Creates glaze that was poured over a round shape and drips down its sides.</summary>
    /// <param name="middle">The middle of the shape, around which the drips are arranged.</param>
    /// <param name="down">The height of the glaze's lower edge between the drips.</param>
    /// <param name="drip">The length of the longest drips.</param>
    public static Shape CreateDrippingGlaze(Shape over, Vector3 middle, double down, double drip, int drips, double thick = .45)
    {
        var (edge, depth, skin) = ((float)down, (float)drip, over.Grow(thick));
        return Both(skin, new Shape(p =>
        {
            var turn = MathF.Atan2(p.Y - middle.Y, p.X - middle.X) * drips / 2;
            var hang = MathF.Abs(MathF.Sin(turn)) * (.55f + .45f * MathF.Sin(turn * .62f + 1));
            return (edge - depth * hang - p.Z) * .6f;
        }, over.Low - V(1, 1, 1), over.High + V(1, 1, 1)), thick * 1.6);
    }

    /// <summary>Creates glaze that was poured over a shape with straight sides and drips down.</summary>
    /// <param name="down">The height of the glaze's lower edge between the drips.</param>
    /// <param name="drip">The length of the longest drips.</param>
    /// <param name="apart">The distance between two drips.</param>
    public static Shape CreateDrippingGlaze(Shape over, double down, double drip, double apart, double thick = .45)
    {
        var (edge, depth, step, skin) = ((float)down, (float)drip, MathF.PI / (float)apart, over.Grow(thick));
        return Both(skin, new Shape(p =>
        {
            var along = (p.X + p.Y) * step;
            return (edge - depth * MathF.Abs(MathF.Sin(along)) * (.55f + .45f * MathF.Sin(along * .62f + 1)) - p.Z) * .6f;
        }, over.Low - V(1, 1, 1), over.High + V(1, 1, 1)), thick * 1.6);
    }

    /// <summary>Adds a striped candy stick.</summary>
    public static void AddCandyCane(this Model3D on, Vector3 from, Vector3 to, double radius, uint stripe = Cherry)
    {
        var along = Vector3.Normalize(to - from);
        var side = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Z) < .9f ? Vector3.UnitZ : Vector3.UnitX));
        var over = Vector3.Cross(along, side);
        var (white, red) = (Rgb(Cream), Rgb(stripe));
        var pitch = (float)radius * 3.2f;
        on.Add(Glaze(Cream) with
        {
            Pattern = p =>
            {
                p -= from;
                var wound = Vector3.Dot(p, along) / pitch + MathF.Atan2(Vector3.Dot(p, over), Vector3.Dot(p, side)) / MathF.Tau;
                return wound - MathF.Floor(wound) < .46f ? red : white;
            },
        }, Rod(from, to, radius));
    }

    /// <summary>Returns the outline of a butter biscuit: a rectangle with a scalloped edge.</summary>
    public static Outline Toothed(double halfWide, double halfHigh, double tooth = 1.5)
    {
        var corners = new List<Vector2>();
        void Edge(Vector2 from, Vector2 to)
        {
            var teeth = Math.Max((int)MathF.Round((to - from).Length() / (float)tooth), 1);
            var outwards = Vector2.Normalize(new(to.Y - from.Y, from.X - to.X)) * (float)tooth * .32f;
            for (var i = 0; i < teeth * 5; i++)
                corners.Add(Vector2.Lerp(from, to, i / (teeth * 5f)) + outwards * MathF.Sin(i % 5 / 5f * MathF.PI));
        }
        float inset = (float)tooth * .32f, x = (float)halfWide - inset, z = (float)halfHigh - inset;
        Edge(new(-x, -z), new(x, -z));
        Edge(new(x, -z), new(x, z));
        Edge(new(x, z), new(-x, z));
        Edge(new(-x, z), new(-x, -z));
        return new([.. corners]);
    }

    /// <summary>Adds rows of small holes to the surface of an upright biscuit.</summary>
    public static Surface Pricked(Surface baked, Vector3 middle, float apart) => baked with
    {
        Pattern = p =>
        {
            float x = (p.X - middle.X) / apart, z = (p.Z - middle.Z) / apart;
            return new Vector2(x - MathF.Round(x), z - MathF.Round(z)).Length() * apart < .34f ? Rgb(0xB4763F) : baked.At(p);
        },
    };

    public static void AddIcingDrops(this Model3D on, Surface icing, Vector3 from, Vector3 to, double radius)
    {
        var count = Math.Max((int)((to - from).Length() / radius / 1.7), 1);
        for (var i = 0; i <= count; i++)
            on.Add(icing, Ball(Vector3.Lerp(from, to, i / (float)count), radius));
    }

    /// <summary>Creates a swirl of cream. The radius is that of its base.</summary>
    public static Shape Swirl(Vector3 foot, double radius)
    {
        var turns = new Shape[4];
        for (var i = 0; i < turns.Length; i++)
            turns[i] = Egg(
                foot + V(Math.Cos(i * 2.2) * radius * .12, Math.Sin(i * 2.2) * radius * .12, radius * (.3 + i * .42)),
                V(radius * (1 - i * .24), radius * (1 - i * .24), radius * .4));
        return Blend(radius * .12, turns);
    }
}
