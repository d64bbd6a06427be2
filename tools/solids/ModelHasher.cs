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
    // Positions in the bounding box of a shape. Fewer samples would miss small details of patterns. Without weights, details that only move could go
    // unnoticed.
    static readonly (Vector3 Position, double Weight)[] samples = [.. Enumerable.Range(0, 1000).Select(static i =>
        (new Vector3(ColorMath.HashNoise(i, 1), ColorMath.HashNoise(i, 2), ColorMath.HashNoise(i, 3)), 1d + ColorMath.HashNoise(i, 4)))];

    readonly List<int> notes = [];

    public ModelHasher Add(params ReadOnlySpan<double> numbers)
    {
        foreach (var number in numbers)
            Note(number, 256);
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
        // Only sums are noted, because each additional number is one more that can differ between processors.
        double distance = 0, red = 0, green = 0, blue = 0, grain = 0;
        foreach (var (position, weight) in samples)
        {
            var point = shape.Low + (shape.High - shape.Low) * position;
            var color = solid.Color(point);
            distance += shape.Distance(point) * weight;
            (red, green, blue) = (red + color.X * weight, green + color.Y * weight, blue + color.Z * weight);
            grain += (surface.Grain?.Invoke(point) ?? 0) * weight;
        }
        foreach (var sum in (ReadOnlySpan<double>)[distance, red, green, blue, grain])
            Note(sum, 16);
    }

    void Note(Vector3 point)
    {
        Note(point.X, 128);
        Note(point.Y, 128);
        Note(point.Z, 128);
    }

    // Rounded, because the last digits differ between processors.
    void Note(double number, int steps) => notes.Add((int)Math.Round(number * steps));

    public string Digest() => Convert.ToHexStringLower(SHA256.HashData(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(notes)))[..10]);
}
