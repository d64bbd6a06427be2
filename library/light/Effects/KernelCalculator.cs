using System.Numerics;

namespace Casolet.Light;

/// <summary>
/// Calculates a blur kernel that imitates how light spreads below soft surfaces such as skin. Each of its samples
/// contains the weights of red, green and blue, and the distance from the center.
/// </summary>
public static class KernelCalculator
{
    static readonly List<Vector4> kernel = [];

    public static Vector3 Gaussian(float variance, float r, Vector3 falloff)
    {
        return new(Channel(falloff.X), Channel(falloff.Y), Channel(falloff.Z));

        float Channel(float part)
        {
            var rr = r / (part + .001f);
            return MathF.Exp(-rr * rr / (2 * variance)) / (2 * 3.14159275f * variance);
        }
    }

    public static Vector3 Profile(float r, Vector3 falloff) =>
        .1f * Gaussian(.0484f, r, falloff) + .118f * Gaussian(.187f, r, falloff) + .113f * Gaussian(.567f, r, falloff)
        + .358f * Gaussian(1.99f, r, falloff) + .078f * Gaussian(7.41f, r, falloff);

    /// <summary>Returns the color weights (XYZ) and the offset (W) of each blur sample. The next call overwrites the list.</summary>
    public static List<Vector4> CalculateKernel(int nSamples, Vector3 strength, Vector3 falloff)
    {
        var range = nSamples < 21 ? 2f : 3;
        kernel.Clear();
        for (var i = 0; i < nSamples; i++)
        {
            var o = -range + i * 2 * range / (nSamples - 1);
            kernel.Add(new Vector4(0, 0, 0, (o < 0 ? -range : range) * o * o / (range * range)));
        }
        var sum = Vector3.Zero;
        for (var i = 0; i < nSamples; i++)
        {
            var before = i > 0 ? MathF.Abs(kernel[i].W - kernel[i - 1].W) : 0;
            var after = i < nSamples - 1 ? MathF.Abs(kernel[i].W - kernel[i + 1].W) : 0;
            var weights = (before + after) / 2 * Profile(kernel[i].W, falloff);
            kernel[i] = new Vector4(weights, kernel[i].W);
            sum += weights;
        }
        var middle = kernel[nSamples / 2];
        kernel.RemoveAt(nSamples / 2);
        kernel.Insert(0, middle);
        for (var i = 0; i < nSamples; i++)
        {
            var isMiddle = i == 0;
            var weights = new Vector3(
                NormalizeWeight(kernel[i].X, sum.X, isMiddle),
                NormalizeWeight(kernel[i].Y, sum.Y, isMiddle),
                NormalizeWeight(kernel[i].Z, sum.Z, isMiddle)) * strength;
            kernel[i] = new Vector4(i == 0 ? Vector3.One - strength + weights : weights, kernel[i].W);
        }
        return kernel;
    }

    // Divides a weight by the sum of all weights. If the sum is 0, only the middle weight counts.
    static float NormalizeWeight(float weight, float sum, bool isMiddle) => sum > 0 ? weight / sum : isMiddle ? 1 : 0;
}
