namespace Casolet.Content.Things.Shared;

/// <summary>A flat pattern: a function that returns the color at a point.</summary>
public delegate Vector3 Print(float across, float up);

/// <summary>Patterns for wallpapers, floors and cloth. Their contrast is low, so that they don't distract from the furniture.</summary>
public static class SurfacePatterns
{
    public static Print Plain(uint color)
    {
        var paint = Rgb(color);
        return (_, _) => paint;
    }

    public static Print Stripes(float wide, params uint[] colors)
    {
        var paints = Array.ConvertAll(colors, Rgb);
        return (x, _) => paints[(int)MathF.Floor(x / wide) % paints.Length is var i && i < 0 ? i + paints.Length : i];
    }

    /// <summary>Creates a pattern that repeats a small motif. Every second column is shifted by half a step.</summary>
    /// <param name="ground">The pattern behind the motifs.</param>
    /// <param name="figure">
    /// Returns the color at a position relative to the motif's center, or null for the background. The second argument is the number of the motif.
    /// </param>
    public static Print Scattered(Print ground, float stepX, float stepY, Func<Vector2, int, Vector3?> figure) => (x, y) =>
    {
        var column = (int)MathF.Floor(x / stepX);
        var shift = column % 2 == 0 ? 0 : stepY / 2;
        var row = (int)MathF.Floor((y + shift) / stepY);
        var off = new Vector2(x - (column + .5f) * stepX, y + shift - (row + .5f) * stepY);
        return figure(off, column * 7 + row) ?? ground(x, y);
    };

    /// <summary>Stretches a pattern slightly so that whole rows of it fit between two heights.</summary>
    /// <param name="row">The height of each row. The first row begins at 0.</param>
    public static Print Fit(this Print print, float row, float low = House.SkirtingHeight, float high = House.VisibleWallHeight)
    {
        var scale = MathF.Round((high - low) / row) * row / (high - low);
        return (x, y) => print(x, (y - low) * scale);
    }

    /// <summary>Stretches a <see cref="Scattered"/> pattern slightly so that none of its motifs is cut off at the top or the bottom.</summary>
    public static Print FitMotifs(this Print print, float stepY, float low, float high = House.VisibleWallHeight) =>
        print.Fit(stepY / 2, low + stepY / 4, high - stepY / 4);

    /// <summary>Creates soft stripes with some small blossoms.</summary>
    public static Print Blossoms(uint ground, uint stripe, uint petal, uint heart)
    {
        var (leaf, middle) = (Rgb(petal), Rgb(heart));
        return Scattered(Stripes(7.33f, ground, stripe), 7.33f, 9, (off, _) =>
            off.Length() > .8f + .6f * MathF.Abs(MathF.Cos(MathF.Atan2(off.X, off.Y) * 2.5f)) ? null : off.Length() < .42f ? middle : leaf);
    }

    public static Print Dots(Print ground, uint dot, float step, float radius)
    {
        var paint = Rgb(dot);
        return Scattered(ground, step, step, (off, _) => off.Length() < radius ? paint : null);
    }

    public static Print Stars(Print ground, uint star, float step, float radius)
    {
        var paint = Rgb(star);
        return Scattered(ground, step, step, (off, i) =>
        {
            var edge = .5f + .5f * MathF.Pow(MathF.Abs(MathF.Cos(MathF.Atan2(off.X, off.Y) * 2.5f)), 3);
            return off.Length() < edge * radius * (i % 3 == 0 ? 1 : .7f) ? paint : null;
        });
    }

    /// <summary>Creates square tiles in two colors. They are slightly darker at their edges.</summary>
    public static Print Tiles(uint one, uint other, float size)
    {
        var (a, b) = (Rgb(one), Rgb(other));
        return (x, y) =>
        {
            float u = x / size, v = y / size;
            var joint = MathF.Min(u - MathF.Floor(u), v - MathF.Floor(v)) < .05f;
            var tile = (((int)MathF.Floor(u) + (int)MathF.Floor(v)) & 1) == 0 ? a : b;
            return joint ? tile * .86f : tile;
        };
    }

    /// <summary>Creates rows of bricks or rectangular tiles with slightly different colors.</summary>
    public static Print Bricks(uint pale, uint deep, uint joint, float wide, float high, float gap = .3f)
    {
        var (light, dark, between) = (Rgb(pale), Rgb(deep), Rgb(joint));
        return (x, y) =>
        {
            var row = (int)MathF.Floor(y / high);
            var along = x / wide + (row % 2 == 0 ? 0 : .5f);
            var brick = (int)MathF.Floor(along);
            var edge = MathF.Min(MathF.Min(along - brick, 1 - along + brick) * wide, MathF.Min(y - row * high, (row + 1) * high - y));
            return edge < gap / 2 ? between : Vector3.Lerp(light, dark, HashNoise(brick, row, 5));
        };
    }

    /// <summary>Creates floorboards along x, with slightly different colors and irregular ends.</summary>
    public static Print Boards(uint pale, uint deep, float wide = 5.5f, float length = 31)
    {
        var (light, dark) = (Rgb(pale), Rgb(deep));
        return (x, y) =>
        {
            var row = (int)MathF.Floor(y / wide);
            float shift = x + HashNoise(row, 7) * length, tone = HashNoise(row, (int)MathF.Floor(shift / length));
            var wood = GetWoodGrainColor(light, dark, x, y, tone);
            var joint = MathF.Min(y - row * wide, (shift / length - MathF.Floor(shift / length)) * length);
            return joint < .22f ? wood * .72f : wood;
        };
    }

    public static Print Herringbone(uint pale, uint deep, float wide = 4)
    {
        const int length = 4;
        var (light, dark) = (Rgb(pale), Rgb(deep));
        return (x, y) =>
        {
            // In herringbone parquet, each row is the previous one, shifted by the width of a board.
            float u = x / wide, v = y / wide;
            int column = (int)MathF.Floor(u), row = (int)MathF.Floor(v), at = ((column - row) % (2 * length) + 2 * length) % (2 * length);
            var lies = at < length;
            int first = lies ? column - at : column, under = lies ? row : row - (2 * length - 1 - at);
            float along = lies ? u - first : v - under, across = lies ? v - row : u - column;
            var wood = GetWoodGrainColor(light, dark, (lies ? x : y) + under * 9, (lies ? y : x) + first * 5, HashNoise(first, under, lies ? 1 : 2));
            var joint = MathF.Min(MathF.Min(across, 1 - across), MathF.Min(along, length - along)) * wide;
            return joint < .12f ? wood * .74f : wood;
        };
    }

    /// <summary>Creates hexagonal tiles.</summary>
    /// <param name="joint">The color between the tiles.</param>
    public static Print Honeycomb(float size, uint joint, params uint[] colors)
    {
        var (between, paints) = (Rgb(joint), Array.ConvertAll(colors, Rgb));
        return (x, y) =>
        {
            // The centers of the hexagonal tiles form two overlapping rectangular grids.
            var step = new Vector2(1.7320508f, 3) * size;
            var p = new Vector2(x, y);
            var (a, b) = (Nearest(p, step, Vector2.Zero), Nearest(p, step, step / 2));
            var (near, far) = (p - a).LengthSquared() < (p - b).LengthSquared() ? (a, b) : (b, a);
            var off = Vector2.Abs(p - near);
            var edge = size * .8660254f - MathF.Max(off.X, off.X * .5f + off.Y * .8660254f);
            var which = HashNoise((int)MathF.Round(near.X / step.X * 2), (int)MathF.Round(near.Y / step.Y * 2));
            return edge < .16f ? between : paints[(int)(which * paints.Length)];
        };
        static Vector2 Nearest(Vector2 p, Vector2 step, Vector2 start) => new(
            MathF.Round((p.X - start.X) / step.X) * step.X + start.X, MathF.Round((p.Y - start.Y) / step.Y) * step.Y + start.Y);
    }

    static Vector3 GetWoodGrainColor(Vector3 light, Vector3 dark, float along, float across, float tone)
    {
        var rings = Noise(new(along * .09f, across * .8f, tone * 50)) * 5;
        return Vector3.Lerp(light, dark, tone * .55f + .3f * SmoothStep(.55f, 1, rings - MathF.Floor(rings)));
    }
}
