using System.Numerics;

namespace Casolet.Figures;

/// <summary>The height at each point of a part of a figure, such as the head. Normals and shadows are calculated from these heights.</summary>
sealed class Relief(int width, int height, float density, float[] z, short[] owner)
{
    public Vector3 Normal(int i) => Vector3.Normalize(new(-Slope(i, 1) * density, -Slope(i, width) * density, 1));

    // Returns the slope of the surface at a point: the average of the slopes on both sides or, at a sharp edge, the smaller one.
    float Slope(int i, int step)
    {
        bool before = i >= step && owner[i - step] == owner[i], after = i + step < z.Length && owner[i + step] == owner[i];
        float a = before ? z[i] - z[i - step] : 0, b = after ? z[i + step] - z[i] : 0;
        if (!before || !after)
            return a + b;
        return MathF.Abs(a - b) * density < 1.5f ? (a + b) / 2 : MathF.Abs(a) < MathF.Abs(b) ? a : b;
    }

    // Varies the start of the rays between adjacent samples, so that shadows have no visible steps.
    static float Jitter(int x, int y) => ((x >> 1 & 1) * 2 + (y >> 1 & 1) * 3 + (x >> 2 & 1)) % 4 / 4f;

    /// <summary>Returns how much sunlight reaches a point, from 0 (full shadow) to 1.</summary>
    public float Shadow(int x, int y, Vector3 sun)
    {
        var turn = Jitter(x, y);
        float run = MathF.Sqrt(sun.X * sun.X + sun.Y * sun.Y), rise = sun.Z / run, lit = 1, start = z[y * width + x];
        float dx = sun.X / run + (turn - .4f) * .2f, dy = sun.Y / run - (turn - .4f) * .14f;
        for (var r = 1.2f + turn; r < 70; r *= 1.36f)
        {
            int sx = x + (int)(dx * r * density), sy = y + (int)(dy * r * density);
            if ((uint)sx >= width || (uint)sy >= height)
                break;
            var over = z[sy * width + sx] - start - r * rise;
            if (over > -r * .3f)
                lit = MathF.Min(lit, Math.Clamp(.5f - over / (r * .6f), 0, 1));
        }
        return lit;
    }

    /// <summary>Returns how much of the sky is visible from a point on the surface, from 0 to 1.</summary>
    public float Open(int x, int y, Vector3 normal)
    {
        var turn = Jitter(x, y);
        float covered = 0, here = z[y * width + x];
        for (var d = 0; d < 8; d++)
        {
            var (dy, dx) = MathF.SinCos((d + turn) * MathF.PI / 4);
            float most = 0;
            for (float r = 1.1f + .6f * turn, fade = 1; r < 42; r *= 2.1f, fade *= .84f)
            {
                int sx = x + (int)(dx * r * density), sy = y + (int)(dy * r * density);
                if ((uint)sx >= width || (uint)sy >= height || owner[sy * width + sx] == 0)
                    continue;
                var to = new Vector3(dx * r, dy * r, z[sy * width + sx] - here);
                most = MathF.Max(most, (Vector3.Dot(normal, to) / to.Length() - .06f) * fade);
            }
            covered += most;
        }
        return Math.Clamp(1 - covered / 8 * 1.5f, 0, 1);
    }
}
