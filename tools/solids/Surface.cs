using System.Numerics;

namespace Casolet.Solids;

/// <summary>What a solid is made of. Colors are linear light; <see cref="Paint.Rgb"/> reads them from hex.</summary>
public sealed record Surface(Vector3 Color)
{
    /// <summary>How much it mirrors its surroundings: 0 felt, .3 painted wood, 1 glazed china.</summary>
    public float Gloss { get; init; }

    /// <summary>How blurred that mirror is: .05 china, .3 varnish, .6 soft plastic.</summary>
    public float Rough { get; init; } = .35f;

    /// <summary>A bright down at the edges, as on velvet, felt and fur.</summary>
    public float Fuzz { get; init; }

    /// <summary>Sun that shines through from behind: leaves, lampshades, curtains.</summary>
    public float Glow { get; init; }

    /// <summary>Light of its own, as a share of its color.</summary>
    public float Bright { get; init; }

    /// <summary>How much of its look is lamplight while the lamp is switched on.</summary>
    public float Lamp { get; init; }

    /// <summary>The color at a point of the model, where one color isn't enough.</summary>
    public Func<Vector3, Vector3>? Pattern { get; init; }

    /// <summary>Height of the grain in units of the model; it only bends the light, not the outline.</summary>
    public Func<Vector3, float>? Grain { get; init; }

    public Vector3 At(Vector3 point) => Pattern is null ? Color : Pattern(point);
}
