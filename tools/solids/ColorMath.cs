using System.Numerics;

namespace Casolet.Solids;

/// <summary>Color conversions, and noise functions for patterns.</summary>
public static class ColorMath
{
    static readonly float[] linear = [.. Enumerable.Range(0, 256).Select(static shown => Linear(shown / 255f))];

    public static Vector3 Rgb(uint hex) => new(linear[hex >> 16 & 255], linear[hex >> 8 & 255], linear[hex & 255]);

    public static float Linear(float shown) => shown <= .04045f ? shown / 12.92f : MathF.Pow((shown + .055f) / 1.055f, 2.4f);

    public static float Shown(float linear) => linear <= .0031308f ? linear * 12.92f : 1.055f * MathF.Pow(linear, 1 / 2.4f) - .055f;

    public static float SmoothStep(float from, float to, float x)
    {
        x = Math.Clamp((x - from) / (to - from), 0, 1);
        return x * x * (3 - 2 * x);
    }

    /// <summary>Returns a pseudorandom number from 0 to 1. It is always the same for the same arguments.</summary>
    public static float HashNoise(int x, int y, int z = 0)
    {
        var h = (uint)x * 374761393u + (uint)y * 668265263u + (uint)z * 2246822519u;
        h = (h ^ h >> 13) * 1274126177u;
        h = (h ^ h >> 15) * 2246822519u;
        return ((h ^ h >> 16) & 0xFFFFFF) / 16777216f;
    }

    /// <summary>Returns smooth noise from 0 to 1, interpolated between random values that are one unit apart.</summary>
    public static float Noise(Vector3 p)
    {
        int x = (int)MathF.Floor(p.X), y = (int)MathF.Floor(p.Y), z = (int)MathF.Floor(p.Z);
        float fx = SmoothStep(0, 1, p.X - x), fy = SmoothStep(0, 1, p.Y - y), fz = SmoothStep(0, 1, p.Z - z);
        float Row(int j, int k) => HashNoise(x, y + j, z + k) * (1 - fx) + HashNoise(x + 1, y + j, z + k) * fx;
        return (Row(0, 0) * (1 - fy) + Row(1, 0) * fy) * (1 - fz) + (Row(0, 1) * (1 - fy) + Row(1, 1) * fy) * fz;
    }
}
