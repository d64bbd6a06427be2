namespace Casolet.Solids;

/// <summary>Six random numbers from 0 to 1 for one ray. They are evenly distributed and the same in every run.</summary>
readonly record struct RayRandomNumbers(float A, float B, float C, float D, float E, float F)
{
    public RayRandomNumbers Next() => new(F, E, Wrap(A + .37f), Wrap(B + .61f), Wrap(C + .17f), Wrap(D + .83f));

    static float Wrap(float x) => x - MathF.Floor(x);
}

/// <summary>The random numbers for all rays of one pixel.</summary>
readonly struct PixelRandomNumbers
{
    // The steps of a low-discrepancy sequence in six dimensions are the powers of 1/g, where g solves x^7 = x + 1.
    const double Step = 1 / 1.1127756842787055;
    static readonly double[] steps = [.. Enumerable.Range(1, 6).Select(i => Math.Pow(Step, i))];

    readonly float a, b, c, d, e, f;

    public PixelRandomNumbers(int x, int y)
    {
        var pixel = x * 9781 + y * 6271;
        (a, b, c) = (ColorMath.HashNoise(pixel, 0, 77), ColorMath.HashNoise(pixel, 1, 77), ColorMath.HashNoise(pixel, 2, 77));
        (d, e, f) = (ColorMath.HashNoise(pixel, 3, 77), ColorMath.HashNoise(pixel, 4, 77), ColorMath.HashNoise(pixel, 5, 77));
    }

    public RayRandomNumbers this[int ray] =>
        new(Take(a, ray, 0), Take(b, ray, 1), Take(c, ray, 2), Take(d, ray, 3), Take(e, ray, 4), Take(f, ray, 5));

    static float Take(float start, int ray, int which)
    {
        var x = start + (ray + 1) * steps[which];
        return (float)(x - (int)x);
    }
}
