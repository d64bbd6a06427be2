using System.Numerics;
using SkiaSharp;

namespace Casolet.Solids;

/// <summary>The average result of the rays of one pixel: surface color, received light, normal, variance of the light, and coverage.</summary>
readonly record struct PixelResult(Vector3 Color, Vector3 Light, Vector3 Normal, float Variance, float Cover);

/// <summary>Removes noise from the rendered light and converts it to pixels.</summary>
static class PostProcessing
{
    /// <summary>Increase in saturation, because indirect light makes colors paler.</summary>
    const float SaturationIncrease = .12f;

    public static SKBitmap CreateBitmap(PixelResult[] film, SKSizeI size)
    {
        var grain = SmoothVariance(film, size);
        var light = RemoveOutliers(film, size);
        // Reduce noise in three passes, each with a larger radius than the one before.
        light = ReduceNoise(film, light, grain, size, step: 1, trust: 4);
        light = ReduceNoise(film, light, grain, size, step: 2, trust: 1.5f);
        light = ReduceNoise(film, light, grain, size, step: 4, trust: .5f);

        var picture = new SKBitmap(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = picture.GetPixels();
        Parallel.For(0, size.Height, y =>
        {
            for (var i = y * size.Width; i < (y + 1) * size.Width; i++)
                if (film[i] is { Cover: > 0 } seen)
                    Put(pixels, i, seen.Color * light[i], seen.Cover);
        });
        return picture;
    }

    /// <summary>
    /// Removes outliers: limits the brightness of each pixel to the range of its neighbors. Ignores the
    /// darkest and the brightest neighbor, and those with a different normal.
    /// </summary>
    static Vector3[] RemoveOutliers(PixelResult[] film, SKSizeI size)
    {
        var settled = new Vector3[film.Length];
        Parallel.For(0, size.Height, y =>
        {
            Span<float> near = stackalloc float[8];
            for (var x = 0; x < size.Width; x++)
            {
                ref readonly var here = ref film[y * size.Width + x];
                settled[y * size.Width + x] = here.Light;
                if (here.Cover == 0)
                    continue;
                var count = 0;
                for (var j = Math.Max(y - 1, 0); j <= Math.Min(y + 1, size.Height - 1); j++)
                    for (var i = Math.Max(x - 1, 0); i <= Math.Min(x + 1, size.Width - 1); i++)
                        if ((i != x || j != y) && film[j * size.Width + i] is { Cover: > 0 } there && Vector3.Dot(here.Normal, there.Normal) > .95f)
                            near[count++] = there.Light.Y;
                if (count < 5)
                    continue;
                near[..count].Sort();
                var own = MathF.Max(here.Light.Y, 1e-3f);
                settled[y * size.Width + x] *= Math.Clamp(own, near[1], near[count - 2]) / own;
            }
        });
        return settled;
    }

    /// <summary>
    /// Reduces noise by averaging the light of nearby pixels. Only pixels with a similar
    /// normal and similar light count, so that colors and edges stay sharp.
    /// </summary>
    static Vector3[] ReduceNoise(PixelResult[] film, Vector3[] light, float[] grain, SKSizeI size, int step, float trust)
    {
        var shared = new Vector3[light.Length];
        Parallel.For(0, size.Height, y =>
        {
            for (var x = 0; x < size.Width; x++)
            {
                var at = y * size.Width + x;
                if (film[at].Cover == 0)
                    continue;
                var (sum, weight) = (light[at] * film[at].Cover, film[at].Cover);
                for (var j = y - 2 * step; j <= y + 2 * step; j += step)
                    for (var i = x - 2 * step; i <= x + 2 * step; i += step)
                    {
                        var other = j * size.Width + i;
                        if ((uint)i >= size.Width || (uint)j >= size.Height || other == at || film[other].Cover == 0)
                            continue;
                        var alike = MathF.Max(Vector3.Dot(film[at].Normal, film[other].Normal), 0);
                        alike *= alike;
                        alike *= alike;
                        alike *= alike;
                        alike *= alike;
                        var unlike = (light[other] - light[at]).LengthSquared() / (trust * (grain[at] + grain[other]) + 1e-4f);
                        alike *= MathF.Exp(-unlike) * film[other].Cover;
                        (sum, weight) = (sum + light[other] * alike, weight + alike);
                    }
                shared[at] = sum / weight;
            }
        });
        return shared;
    }

    /// <summary>Averages the noise of each pixel with its neighbors, because single values are unreliable.</summary>
    static float[] SmoothVariance(PixelResult[] film, SKSizeI size)
    {
        var mean = new float[film.Length];
        Parallel.For(0, size.Height, y =>
        {
            for (var x = 0; x < size.Width; x++)
            {
                float sum = 0, count = 1e-6f;
                for (var j = Math.Max(y - 1, 0); j <= Math.Min(y + 1, size.Height - 1); j++)
                    for (var i = Math.Max(x - 1, 0); i <= Math.Min(x + 1, size.Width - 1); i++)
                    {
                        ref readonly var there = ref film[j * size.Width + i];
                        (sum, count) = (sum + there.Variance * there.Cover, count + there.Cover);
                    }
                mean[y * size.Width + x] = sum / count;
            }
        });
        return mean;
    }

    public static unsafe void Put(nint pixels, int index, Vector3 color, float cover)
    {
        var at = (byte*)pixels + index * 4;
        var grey = Vector3.Dot(color, new(.21f, .72f, .07f));
        color = Vector3.Max(color + (color - new Vector3(grey)) * SaturationIncrease, Vector3.Zero);
        cover = Math.Clamp(cover, 0, 1);
        at[0] = (byte)(Shown(color.X) * cover * 255 + .5f);
        at[1] = (byte)(Shown(color.Y) * cover * 255 + .5f);
        at[2] = (byte)(Shown(color.Z) * cover * 255 + .5f);
        at[3] = (byte)(cover * 255 + .5f);
    }

    /// <summary>
    /// Converts linear light to a color value. Light above 0.5 is compressed towards white, so that bright areas aren't overexposed.
    /// </summary>
    static float Shown(float light)
    {
        const float knee = .5f;
        if (light > knee)
            light = knee + (1 - knee) * (1 - MathF.Exp(-(light - knee) / (1 - knee)));
        return ColorMath.Shown(light);
    }
}
