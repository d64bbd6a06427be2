using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Casolet.Solids;

/// <summary>
/// Computes a digest of a model. Shapes and patterns are functions, so the digest uses their results at scattered
/// points. If their code changes but not the results, the stored pictures remain valid.
/// </summary>
public sealed class ModelHasher
{
    const int Points = 12;

    readonly List<int> notes = [];

    public ModelHasher Add(params ReadOnlySpan<double> numbers)
    {
        foreach (var number in numbers)
            Note((float)number, 256);
        return this;
    }

    public ModelHasher Add(IEnumerable<SolidBody> model)
    {
        foreach (var solid in model)
            Add(solid);
        return this;
    }

    void Add(SolidBody solid)
    {
        var (shape, surface) = (solid.Shape, solid.Surface);
        Note(shape.Low);
        Note(shape.High);
        Note(surface.Gloss, 256);
        Note(surface.Roughness, 256);
        Note(surface.Fuzz, 256);
        Note(surface.Translucency, 256);
        Note(surface.Emission, 256);
        Note(surface.ShareOfLightFromLamps, 256);
        for (var i = 0; i < Points; i++)
        {
            var point = shape.Low + (shape.High - shape.Low)
                * new Vector3(ColorMath.HashNoise(i, 1), ColorMath.HashNoise(i, 2), ColorMath.HashNoise(i, 3));
            Note(shape.Distance(point), 128);
            var color = solid.Color(point);
            Note(ColorMath.Shown(color.X), 255);
            Note(ColorMath.Shown(color.Y), 255);
            Note(ColorMath.Shown(color.Z), 255);
            Note(surface.Grain?.Invoke(point) ?? 0, 64);
        }
    }

    void Note(Vector3 point)
    {
        Note(point.X, 128);
        Note(point.Y, 128);
        Note(point.Z, 128);
    }

    // Rounded, because the last digits differ between processors.
    void Note(float number, float steps) => notes.Add((int)MathF.Round(number * steps));

    public string Digest() => Convert.ToHexStringLower(SHA256.HashData(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(notes)))[..10]);
}
