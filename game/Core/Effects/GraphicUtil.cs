using Casolet.Engine;

namespace Casolet.Core;

/// <summary>Pictures in the player's folder.</summary>
public static class TextureUtil
{
    public static string GetSaveTexturePath(string folderName, string fileName) =>
        Path.Combine(Directory.CreateDirectory(Path.Combine(Application.PersistentDataPath, folderName)).FullName, fileName);

    /// <summary>The bytes are those of a JPEG, whatever the name says: whoever gets the picture relies on it.</summary>
    public static string SaveTextureAsPNG(Texture tex, string folderName, string fileName)
    {
        var path = GetSaveTexturePath(folderName, fileName);
        // It takes the old one's place, which the player may not be allowed to write any more.
        WholeFile.WriteSoon(path, tex.EncodeJpeg());
        Log.Information($"Camera capture saved to: {path}");
        return path;
    }
}

public static class GraphicUtil
{
    /// <summary>One pixel for each color.</summary>
    public static Texture ColorArrayMap(IReadOnlyList<Color> colors) => new(colors.Count, 1, PixelsOf(colors)) { IsStraight = true };

    /// <summary>The same with mipmaps, for what is shown much smaller.</summary>
    public static Texture ColorArrayMap(Color[] colors) =>
        new(colors.Length, 1, PixelsOf(colors), hasMipmaps: true) { IsStraight = true };

    static byte[] PixelsOf(IReadOnlyList<Color> colors)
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
