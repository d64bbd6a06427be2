using System.Numerics;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>How a vertex's triangle gets its color from the texture.</summary>
public enum Paint : byte
{
    /// <summary>A picture whose colors are multiplied by its alpha, as all loaded ones are.</summary>
    Picture,

    /// <summary>A picture whose colors are not.</summary>
    StraightPicture,

    /// <summary>The distance to a glyph's edge, with an outline in the second color.</summary>
    Glyph,

    /// <summary>No texture at all.</summary>
    Plain,

    /// <summary>A picture whose light is added to what lies below.</summary>
    Glow,

    /// <summary>A picture with the second color laid over it, as strongly as that one's alpha says.</summary>
    Washed,
}

/// <summary>The one form of everything drawn: a point of the world with its colors and its place in a texture.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector2 position, Vector2 uv, Color32 color)
{
    public Vector2 Position = position;
    public Vector2 Uv = uv;
    public Color32 Color = color;

    /// <summary>The outline's color, for glyphs; what washes a picture; free for shaders of the game.</summary>
    public Color32 Second;

    internal byte Page;
    public Paint Paint;
    internal byte Clip;

    /// <summary>The outline's width in 255ths of the distance that the glyph's picture spans; free for shaders of the game.</summary>
    public byte Width;
}

/// <summary>What a shader that asks for it, by a line <c>#pragma details</c>, reads beside each vertex: <c>detail0</c> to <c>detail2</c>.</summary>
public readonly record struct VertexDetails(Vector4 First, Vector4 Second, Vector4 Third);
