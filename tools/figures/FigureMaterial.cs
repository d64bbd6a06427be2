using System.Numerics;

namespace Casolet.Figures;

/// <summary>A material for the pieces of a figure: its color and how it reflects light.</summary>
sealed record FigureMaterial
{
    public Vector3 Color { get; init; } = Vector3.One;

    /// <summary>Whether the material is drawn in white, so that it can be dyed in any color.</summary>
    public bool IsTinted { get; init; }

    // Color factors for half light and full shade. They aren't gray, because gray shadows look dull.
    public Vector3 Half { get; init; } = new(.95f, .875f, .90f);
    public Vector3 Shade { get; init; } = new(.74f, .585f, .68f);

    /// <summary>Whether patterns on the material are tinted in its color, like a blush on skin. Patterns on cloth keep their own color.</summary>
    public bool HasTintedPrints { get; init; }

    public float Gloss { get; init; }
    public float GlossPower { get; init; } = 40;

    /// <summary>Strength of the bright band across hair.</summary>
    public float HairHighlight { get; init; }

    /// <summary>Strength of the soft light at the edges of wool, felt and fur.</summary>
    public float Fuzz { get; init; }

    /// <summary>Strength of the dark line along the edges.</summary>
    public float Edge { get; init; } = .35f;

    /// <summary>How far light spreads inside the material. Higher values make its shading softer.</summary>
    public float Softness { get; init; } = .25f;

    public FigureMaterial In(uint color) => this with { Color = Rgb(color), IsTinted = false };

    public static Vector3 Rgb(uint hex) => new((hex >> 16 & 255) / 255f, (hex >> 8 & 255) / 255f, (hex & 255) / 255f);

    public static readonly FigureMaterial Skin = new()
    {
        IsTinted = true,
        HasTintedPrints = true,
        Half = new(.985f, .88f, .85f),
        Shade = new(.86f, .62f, .60f),
        Softness = .55f,
        Edge = .5f,
        Fuzz = .05f,
    };
    public static readonly FigureMaterial Hair = new()
    {
        IsTinted = true,
        HasTintedPrints = true,
        Half = new(.90f, .79f, .80f),
        Shade = new(.60f, .44f, .52f),
        HairHighlight = .40f,
        Softness = .2f,
        Edge = .3f,
    };
    public static readonly FigureMaterial Cloth = new() { IsTinted = true, Fuzz = .07f };
    public static readonly FigureMaterial Felt = new() { IsTinted = true, Fuzz = .16f, Softness = .35f };
    public static readonly FigureMaterial Leather = new() { Half = new(.9f, .8f, .82f), Shade = new(.6f, .45f, .5f), Gloss = .34f, GlossPower = 26 };
    public static readonly FigureMaterial Shiny = new() { Gloss = .7f, GlossPower = 60, Half = new(.9f, .82f, .8f) };
}
