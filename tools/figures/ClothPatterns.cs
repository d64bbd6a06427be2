using System.Numerics;

namespace Casolet.Figures;

/// <summary>Returns the color of printed cloth at a position. The W component is the opacity of the print.</summary>
delegate Vector4 Pattern(float u, float v);

static class ClothPatterns
{
    public static Vector4 ToPrintColor(uint color, float strength = 1) => new(FigureMaterial.Rgb(color), strength);

    public static Pattern Dots(uint color, float apart, float radius) => (u, v) =>
    {
        var (x, y) = GetPositionInCell(u, v, apart);
        return x * x + y * y < radius * radius ? ToPrintColor(color) : default;
    };

    public static Pattern Gingham(uint color, float cell, float strength = .55f) => (u, v) =>
    {
        var across = Part(u, cell) < .5f ? 1 : 0;
        var down = Part(v, cell) < .5f ? 1 : 0;
        return (across + down) switch { 2 => ToPrintColor(color, strength), 1 => ToPrintColor(color, strength * .5f), _ => default };
    };

    public static Pattern Stripes(uint color, float every, float share) => (_, v) => Part(v, every) < share ? ToPrintColor(color) : default;

    public static Pattern Tartan(uint dark, uint line, float cell) => (u, v) =>
    {
        float a = Part(u, cell), b = Part(v, cell);
        if (MathF.Abs(a - .5f) < .035f || MathF.Abs(b - .5f) < .035f)
            return ToPrintColor(line, .85f);
        var bands = (a is < .22f or > .78f ? 1 : 0) + (b is < .22f or > .78f ? 1 : 0);
        return ToPrintColor(dark, bands * .3f);
    };

    /// <summary>Small flowers with five petals, each rotated differently.</summary>
    public static Pattern Flowers(uint petal, uint heart, float apart, float size) => (u, v) =>
    {
        var row = MathF.Floor(v / apart);
        u += row % 2 * apart / 2;
        var column = MathF.Floor(u / apart);
        return Flower(u - (column + .5f) * apart, v - (row + .5f) * apart, size, column * 2.3f + row * 1.1f, petal, heart);
    };

    public static Pattern Cherries(float apart) => (u, v) =>
    {
        var (x, y) = GetPositionInCell(u, v, apart);
        foreach (var (cx, cy) in new[] { (-5f, 5f), (5f, 7f) })
        {
            float dx = x - cx, dy = y - cy;
            if ((dx + 1.4f) * (dx + 1.4f) + (dy + 1.4f) * (dy + 1.4f) < 1)
                return ToPrintColor(0xFFD0D0);
            if (dx * dx + dy * dy < 20)
                return ToPrintColor(0xDF4659);
            var along = Math.Clamp((cy - y) / (cy + 8), 0, 1);
            if (y > -8 && y < cy && MathF.Abs(x - cx * (1 - along * along)) < .8f)
                return ToPrintColor(0x5E9A55);
        }
        return (x - 4) * (x - 4) / 20 + (y + 8) * (y + 8) / 5 < 1 ? ToPrintColor(0x6DB36B) : default;
    };

    /// <summary>One row of embroidered flowers, with leaves between them.</summary>
    public static Pattern FlowerRow(float at, float apart, float size, uint petal, uint heart, uint leaf) => (u, v) =>
    {
        var column = MathF.Floor(u / apart);
        float x = u - (column + .5f) * apart, y = v - at;
        var flower = Flower(x, y, size, column * 1.9f, petal, heart);
        if (flower.W > 0)
            return flower;
        var side = (x > 0 ? apart / 2 - x : apart / 2 + x) - apart * .13f;
        float lx = side * .8f + y * .6f, ly = side * -.6f + y * .8f;
        return lx * lx / (size * size * .30f) + ly * ly / (size * size * .07f) < 1 ? ToPrintColor(leaf) : default;
    };

    /// <summary>Combines several patterns. At each position, the first pattern that has a color there is used.</summary>
    public static Pattern Over(params Pattern[] patterns) => (u, v) =>
    {
        foreach (var pattern in patterns)
            if (pattern(u, v) is { W: > 0 } color)
                return color;
        return default;
    };

    /// <summary>Limits a pattern to a range of v coordinates.</summary>
    public static Pattern Within(float from, float to, Pattern pattern) => (u, v) => v >= from && v < to ? pattern(u, v) : default;

    public static Vector4 Flower(float x, float y, float size, float turn, uint petal, uint heart)
    {
        var r = MathF.Sqrt(x * x + y * y) / size;
        if (r < .34f)
            return ToPrintColor(heart);
        var edge = .62f + .38f * MathF.Abs(MathF.Cos((MathF.Atan2(y, x) + turn) * 2.5f));
        return r < edge ? ToPrintColor(petal) : default;
    }

    // Returns the position of the point (u, v) relative to the center of its grid cell.
    static (float X, float Y) GetPositionInCell(float u, float v, float apart)
    {
        var row = MathF.Floor(v / apart);
        u += row % 2 * apart / 2;
        return (u - (MathF.Floor(u / apart) + .5f) * apart, v - (row + .5f) * apart);
    }

    static float Part(float value, float of) => value / of - MathF.Floor(value / of);
}
