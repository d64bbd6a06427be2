using System.Numerics;

namespace Casolet.Solids;

/// <summary>Chooses random directions for light rays, for example so that shadows have soft edges.</summary>
static class RandomDirections
{
    public static Vector3 Around(Vector3 axis, float u, float v, float spread)
    {
        var (side, over) = Basis(axis);
        var r = MathF.Sqrt(u) * spread;
        var (sin, cos) = MathF.SinCos(v * MathF.Tau);
        return Vector3.Normalize(axis + side * (r * cos) + over * (r * sin));
    }

    /// <summary>Returns a random direction above the surface. Directions near the normal are more likely.</summary>
    public static Vector3 SampleHemisphere(Vector3 normal, float u, float v)
    {
        var (side, over) = Basis(normal);
        var r = MathF.Sqrt(u);
        var (sin, cos) = MathF.SinCos(v * MathF.Tau);
        return Vector3.Normalize(side * (r * cos) + over * (r * sin) + normal * MathF.Sqrt(MathF.Max(1 - u, 1e-4f)));
    }

    static (Vector3, Vector3) Basis(Vector3 axis)
    {
        var side = Vector3.Normalize(Vector3.Cross(axis, MathF.Abs(axis.Z) < .9f ? Vector3.UnitZ : Vector3.UnitX));
        return (side, Vector3.Cross(axis, side));
    }
}
