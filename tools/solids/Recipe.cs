using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Casolet.Solids;

/// <summary>
/// Computes a digest of a model. Shapes and patterns are functions, so the digest uses their results at scattered
/// points. If their code changes but not the results, the stored pictures remain valid.
/// </summary>
public sealed class Recipe
{
    const int Points = 12;

    readonly List<int> notes = [];

    public Recipe Add(params ReadOnlySpan<double> numbers)
    {
        foreach (var number in numbers)
            Note((float)number, 256);
        return this;
    }

    public Recipe Add(IEnumerable<Solid> model)
    {
        foreach (var solid in model)
            Add(solid);
        return this;
    }

    void Add(Solid solid)
    {
        var (shape, surface) = (solid.Shape, solid.Surface);
        Note(shape.Low);
        Note(shape.High);
        Note(surface.Gloss, 256);
        Note(surface.Rough, 256);
        Note(surface.Fuzz, 256);
        Note(surface.Glow, 256);
        Note(surface.Bright, 256);
        Note(surface.Lamp, 256);
        for (var i = 0; i < Points; i++)
        {
            var point = shape.Low + (shape.High - shape.Low) * new Vector3(Paint.Dice(i, 1), Paint.Dice(i, 2), Paint.Dice(i, 3));
            Note(shape.Distance(point), 128);
            var color = solid.Color(point);
            Note(Paint.Shown(color.X), 255);
            Note(Paint.Shown(color.Y), 255);
            Note(Paint.Shown(color.Z), 255);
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
