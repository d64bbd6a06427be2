namespace Casolet.Engine;

/// <summary>Pixel formats, with the numbers that the game's files use for them.</summary>
public enum TextureFormat
{
    Rgba32 = 4,
    Argb32 = 5,
    Astc4x4 = 48,
    Astc5x5 = 49,
    Astc6x6 = 50,
    Astc8x8 = 51,
}
