using System.Numerics;

namespace Casolet.Solids;

/// <summary>The material of a solid. Colors are linear; <see cref="ColorMath.Rgb"/> converts them from hexadecimal values.</summary>
public sealed record Surface(Vector3 Color)
{
    /// <summary>Strength of reflections: 0 for felt, 0.3 for painted wood, 1 for glazed porcelain.</summary>
    public float Gloss { get; init; }

    /// <summary>How blurred reflections are: 0.05 for porcelain, 0.3 for varnish, 0.6 for soft plastic.</summary>
    public float Roughness { get; init; } = .35f;

    /// <summary>How much brighter the edges are, as on velvet, felt and fur.</summary>
    public float Fuzz { get; init; }

    /// <summary>How much sunlight shines through from behind, as in leaves, lampshades and curtains.</summary>
    public float Translucency { get; init; }

    /// <summary>Light that the surface emits itself, relative to its color.</summary>
    public float Emission { get; init; }

    /// <summary>How much the surface glows while the lamps are on, from 0 to 1. Used for lampshades.</summary>
    public float ShareOfLightFromLamps { get; init; }

    /// <summary>Returns the color at a point of the model. Null if <see cref="Color"/> is the only color.</summary>
    public Func<Vector3, Vector3>? Pattern { get; init; }

    /// <summary>Returns the height of bumps at a point, in model units. Bumps change the shading, but not the outline.</summary>
    public Func<Vector3, float>? Grain { get; init; }

    public Vector3 At(Vector3 point) => Pattern is null ? Color : Pattern(point);
}
