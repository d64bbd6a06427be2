using System.Numerics;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>How the color of a triangle is calculated from its texture.</summary>
public enum ShadingMode : ushort
{
    /// <summary>A texture with premultiplied alpha, like all loaded textures.</summary>
    Picture,

    /// <summary>A texture whose colors are not premultiplied by alpha.</summary>
    StraightAlphaPicture,

    /// <summary>A glyph, whose texture contains the distance to its edge. <see cref="Vertex.Second"/> is the color of its outline.</summary>
    Glyph,

    /// <summary>A plain color without a texture.</summary>
    Plain,

    /// <summary>A texture whose colors are added to what is already drawn, like light.</summary>
    Additive,

    /// <summary>A texture that is mixed with the color <see cref="Vertex.Second"/>. The color's alpha is the strength of the mix.</summary>
    ColorMixed,
}

/// <summary>The vertex format for everything that is drawn.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector2 position, Vector2 uv, Color32 color)
{
    public Vector2 Position = position;
    public Vector2 Uv = uv;
    public Color32 Color = color;

    /// <summary>Color of a glyph's outline, or color to mix into a texture. The game's own shaders can use it for other purposes.</summary>
    public Color32 Second;

    // Takes two bytes. With one, the struct would end in an unused byte, and lists of vertices couldn't be compared as bytes.
    public ShadingMode Paint;
    internal byte Clip;

    /// <summary>Width of a glyph's outline, as returned by <see cref="GlyphAtlas.EncodeOutlineWidth"/>.</summary>
    public byte Width;
}

/// <summary>Additional inputs of a vertex. Shaders with the line <c>#pragma details</c> read them as <c>detail0</c> to <c>detail2</c>.</summary>
public readonly record struct ExtraVertexData(Vector4 First, Vector4 Second, Vector4 Third);
