using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Display name of a <see cref="ProceduralImageModifier"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ModifierID(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>Base class of components that calculate the corner radii of a <see cref="ProceduralImage"/>.</summary>
public abstract class ProceduralImageModifier : Component
{
    /// <summary>Returns the radii of the corners: upper left, upper right, lower right, lower left.</summary>
    public abstract Vector4 CalculateRadius(Rect rect);
}

[ModifierID("Free")]
public sealed class FreeModifier : ProceduralImageModifier
{
    public Vector4 radius { get; set; }

    public override Vector4 CalculateRadius(Rect rect) => radius;
}

public enum ProceduralImageEdge { Top, Bottom, Left, Right }

[ModifierID("Only One Edge")]
public sealed class OnlyOneEdgeModifier : ProceduralImageModifier
{
    public float radius { get; set; }
    public ProceduralImageEdge side { get; set; }

    public override Vector4 CalculateRadius(Rect rect) => radius * side switch
    {
        ProceduralImageEdge.Top => new(1, 1, 0, 0),
        ProceduralImageEdge.Bottom => new(0, 0, 1, 1),
        ProceduralImageEdge.Left => new(1, 0, 0, 1),
        ProceduralImageEdge.Right => new(0, 1, 1, 0),
        _ => default(Vector4),
    };
}

[ModifierID("Round")]
public sealed class RoundModifier : ProceduralImageModifier
{
    public override Vector4 CalculateRadius(Rect rect) => new(Math.Min(rect.Width, rect.Height) / 2);
}

[ModifierID("Uniform")]
public sealed class UniformModifier : ProceduralImageModifier
{
    public float radius { get; set; }

    public override Vector4 CalculateRadius(Rect rect) => new(radius);
}
