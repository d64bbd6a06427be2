namespace Casolet.Core;

public static class GraphicUtil
{
    /// <summary>Creates a texture with one row that contains one pixel per color.</summary>
    public static Texture ColorArrayMap(IReadOnlyList<Color> colors) => new(colors.Count, 1, ToPixels(colors)) { HasStraightAlpha = true };

    /// <summary>Creates a texture with one row that contains one pixel per color. Has mipmaps, so that it can be displayed much smaller.</summary>
    public static Texture ColorArrayMap(Color[] colors) =>
        new(colors.Length, 1, ToPixels(colors), hasMipmaps: true) { HasStraightAlpha = true };

    static byte[] ToPixels(IReadOnlyList<Color> colors)
    {
        var pixels = new byte[colors.Count * 4];
        for (var i = 0; i < colors.Count; i++)
        {
            var color = (Color32)colors[i];
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) = (color.R, color.G, color.B, color.A);
        }
        return pixels;
    }
}
