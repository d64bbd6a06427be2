namespace Casolet.Solids;

/// <summary>Six evenly spread numbers from 0 to 1 for one ray; they repeat exactly from run to run.</summary>
readonly record struct Dice(float A, float B, float C, float D, float E, float F)
{
    // Powers of the root of x^7 = x + 1 fill six dimensions with the fewest gaps.
    const double Step = 1 / 1.1127756842787055;
    static readonly double[] Steps = [.. Enumerable.Range(1, 6).Select(i => Math.Pow(Step, i))];

    public Dice(uint seed, int sample) : this(
        Take(seed, sample, 0), Take(seed, sample, 1), Take(seed, sample, 2),
        Take(seed, sample, 3), Take(seed, sample, 4), Take(seed, sample, 5))
    {
    }

    public Dice Next() => new(F, E, Wrap(A + .37f), Wrap(B + .61f), Wrap(C + .17f), Wrap(D + .83f));

    static float Wrap(float x) => x - MathF.Floor(x);

    static float Take(uint seed, int sample, int which)
    {
        double x = Paint.Dice((int)seed, which, 77) + (sample + 1) * Steps[which];
        return (float)(x - Math.Floor(x));
    }
}
