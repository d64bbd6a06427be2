namespace Casolet.Core;

/// <summary>Saves pictures to the player's data folder.</summary>
public static class TextureUtil
{
    public static string GetSaveTexturePath(string folderName, string fileName) =>
        Path.Combine(Directory.CreateDirectory(Path.Combine(Application.PersistentDataPath, folderName)).FullName, fileName);

    /// <summary>Saves a texture as a JPEG, even if the file name ends in ".png".</summary>
    public static string SaveTextureAsPNG(Texture tex, string folderName, string fileName)
    {
        var path = GetSaveTexturePath(folderName, fileName);
        // The old file may be write-protected, so replace it instead of overwriting it.
        AtomicFile.WriteWithoutFlush(path, tex.EncodeJpeg());
        Log.Information($"Camera capture saved to: {path}");
        return path;
    }
}
