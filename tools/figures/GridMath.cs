using SkiaSharp;

namespace Casolet.Figures;

/// <summary>Functions for two-dimensional grids of numbers, such as height maps and masks.</summary>
static class GridMath
{
    /// <summary>Returns heights that turn any outline into a cushion. A circle becomes a hemisphere.</summary>
    // Solves the Poisson equation, starting with coarse grids. The square root of the solution is round at the edge and smooth inside.
    public static float[] GetCushionHeights(bool[] inside, int width, int height)
    {
        var field = SolvePoissonEquation(inside, width, height);
        Parallel.For(0, height, y =>
        {
            for (var i = y * width; i < (y + 1) * width; i++)
                field[i] = MathF.Sqrt(MathF.Max(field[i], 0));
        });
        return field;
    }

    static float[] SolvePoissonEquation(bool[] inside, int width, int height)
    {
        var field = new float[width * height];
        var rounds = 14;
        if (Math.Min(width, height) > 6)
        {
            int w = (width + 1) / 2, h = (height + 1) / 2;
            var coarse = new bool[w * h];
            for (var y = 0; y < h; y++)
                for (var x = 0; x < w; x++)
                {
                    int count = 0, x1 = Math.Min(2 * x + 1, width - 1), y1 = Math.Min(2 * y + 1, height - 1);
                    if (inside[2 * y * width + 2 * x]) count++;
                    if (inside[2 * y * width + x1]) count++;
                    if (inside[y1 * width + 2 * x]) count++;
                    if (inside[y1 * width + x1]) count++;
                    coarse[y * w + x] = count >= 2;
                }
            var below = SolvePoissonEquation(coarse, w, h);
            Parallel.For(0, height, y =>
            {
                for (var x = 0; x < width; x++)
                    if (inside[y * width + x])
                        field[y * width + x] = 4 * Sample(below, w, h, (x - .5f) / 2, (y - .5f) / 2);
            });
        }
        else
            rounds = 60;

        for (var round = 0; round < rounds; round++)
            for (var color = 0; color < 2; color++)
                Rows(width, height, y =>
                {
                    for (var x = (y + color) % 2; x < width; x += 2)
                    {
                        var i = y * width + x;
                        if (!inside[i])
                            continue;
                        var sum = (x > 0 ? field[i - 1] : 0) + (x < width - 1 ? field[i + 1] : 0)
                                + (y > 0 ? field[i - width] : 0) + (y < height - 1 ? field[i + width] : 0);
                        field[i] = (sum + 4) / 4;
                    }
                });
        return field;
    }

    /// <summary>Runs an action for each row of a grid. Large grids use several threads.</summary>
    static void Rows(int width, int height, Action<int> work)
    {
        const int large = 1 << 14;
        if (width * height >= large)
            Parallel.For(0, height, work);
        else
            for (var y = 0; y < height; y++)
                work(y);
    }

    public static float Sample(float[] field, int width, int height, float x, float y)
    {
        x = Math.Clamp(x, 0, width - 1);
        y = Math.Clamp(y, 0, height - 1);
        int x0 = (int)x, y0 = (int)y, x1 = Math.Min(x0 + 1, width - 1), y1 = Math.Min(y0 + 1, height - 1);
        float fx = x - x0, fy = y - y0;
        return (field[y0 * width + x0] * (1 - fx) + field[y0 * width + x1] * fx) * (1 - fy)
             + (field[y1 * width + x0] * (1 - fx) + field[y1 * width + x1] * fx) * fy;
    }

    /// <summary>Blurs with a box three times, which is close to a Gaussian blur. The radius is in samples.</summary>
    public static void Blur(float[] field, int width, int height, float radius)
    {
        var r = Math.Max(1, (int)MathF.Round(radius));
        var other = new float[field.Length];
        for (var round = 0; round < 3; round++)
        {
            Parallel.For(0, height, y => Box(field, other, y * width, 1, width, r));
            Parallel.For(0, width, x => Box(other, field, x, width, height, r));
        }
    }

    static void Box(float[] from, float[] to, int start, int step, int count, int r)
    {
        float sum = 0, scale = 1f / (2 * r + 1);
        for (var i = -r; i <= r; i++)
            sum += from[start + Math.Clamp(i, 0, count - 1) * step];
        for (var i = 0; i < count; i++)
        {
            to[start + i * step] = sum * scale;
            sum += from[start + Math.Min(i + r + 1, count - 1) * step] - from[start + Math.Max(i - r, 0) * step];
        }
    }

    /// <summary>Blurs the values of a grid. <paramref name="r"/> is the radius in cells. Cells with NaN are ignored and don't change.</summary>
    public static void Smooth(float[] field, int width, int height, int r)
    {
        if (r < 1)
            return;
        var other = new float[field.Length];
        for (var round = 0; round < 2; round++)
        {
            Parallel.For(0, height, y => Run(field, other, y * width, 1, width, r));
            Parallel.For(0, width, x => Run(other, field, x, width, height, r));
        }

        static void Run(float[] from, float[] to, int start, int step, int count, int r)
        {
            float sum = 0;
            var known = 0;
            for (var i = -r; i < count; i++)
            {
                if (i + r < count && from[start + (i + r) * step] is var next && !float.IsNaN(next))
                {
                    sum += next;
                    known++;
                }
                if (i - r > 0 && from[start + (i - r - 1) * step] is var last && !float.IsNaN(last))
                {
                    sum -= last;
                    known--;
                }
                if (i >= 0)
                    to[start + i * step] = float.IsNaN(from[start + i * step]) ? float.NaN : sum / known;
            }
        }
    }

    /// <summary>Draws onto a grid, and returns how much of each grid cell is covered, from 0 to 1.</summary>
    public static unsafe float[] Cover(int width, int height, SKMatrix unitsToSamples, Action<SKCanvas> draw)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Alpha8));
        bitmap.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.SetMatrix(unitsToSamples);
            draw(canvas);
        }
        var cover = new float[width * height];
        var pixels = (byte*)bitmap.GetPixels();
        var row = bitmap.RowBytes;
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
                cover[y * width + x] = pixels[y * row + x] / 255f;
        return cover;
    }
}
