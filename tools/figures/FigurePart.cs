using SkiaSharp;

namespace Casolet.Figures;

/// <summary>A bone of the resting figure: up is positive, the feet are at zero.</summary>
public sealed record FigureBone(string Name, string? Parent, float X, float Y);

/// <summary>One picture of a figure, on its bone.</summary>
/// <param name="Draw">On a canvas whose zero point lies between the feet; up is negative.</param>
/// <param name="DrawAsleep">The same with closed eyes, where it has any.</param>
public sealed record FigurePart(string Name, FigureBone Bone, IReadOnlyList<FigureBone> Above, Action<SKCanvas> Draw, Action<SKCanvas>? DrawAsleep)
{
    /// <summary>The name of the picture with closed eyes.</summary>
    public string Asleep => Name + "Asleep";

    /// <summary>From the back to the front.</summary>
    internal static IReadOnlyList<FigurePart> Of(Doll doll)
    {
        var names = new Dictionary<string, int>();
        var parts = new List<FigurePart>();
        foreach (var slot in doll.Slots.OrderBy(static slot => slot.Layer))
        {
            var name = $"{Small(slot.Layer)}{slot.Bone}";
            var count = names[name] = names.GetValueOrDefault(name) + 1;
            parts.Add(new(count == 1 ? name : $"{name}{count}", BoneOf(slot.Bone), [.. Chain(slot.Bone)], slot.Paint, slot.Asleep));
        }
        return parts;
    }

    static IEnumerable<FigureBone> Chain(Bone bone)
    {
        for (Bone? at = Doll.Joints[bone].Parent; at is { } above; at = Doll.Joints[above].Parent)
            yield return BoneOf(above);
    }

    static FigureBone BoneOf(Bone bone)
    {
        var (parent, x, y) = Doll.Joints[bone];
        return new(Small(bone), parent is { } above ? Small(above) : null, x, -y);
    }

    static string Small<T>(T name) => $"{name}" is [var first, .. var rest] ? char.ToLowerInvariant(first) + rest : "";
}
