using Casolet.Engine;

namespace Casolet.Platform;

// Files below the persistent data folder, and pictures in the player's album.
public sealed partial class VTNative
{
    /// <summary>Writes the picture into the player's album and tells the host of it.</summary>
    public void SaveTextureToSystemAlbum(Texture texture, string folderName = "") => SaveToAlbum(texture.EncodePng(), folderName);

    public void SaveLastScreenshotToSystemAlbum(string folderName = "")
    {
        if (VTCaptureHelper.GetLastScreenshotTexture2D() is { } screenshot)
            SaveTextureToSystemAlbum(screenshot, folderName);
    }

    public string GetCachesFolderPath(string folder) => GetWritableFolderPath(folder);

    public string GetWritableFolderPath(string folder)
    {
        var path = $"{Application.PersistentDataPath}/{folder}";
        if (folder == "")
            return path;
        Directory.CreateDirectory(path);
        return path + "/";
    }

    public bool IsPathExist(string path) => Path.Exists(Complete(path.Replace("//", "/")));

    public bool CreatePath(string path)
    {
        if (!IsPathExist(path))
            Directory.CreateDirectory(Complete(path));
        return true;
    }

    public bool WriteFile(string path, byte[] bytes)
    {
        File.WriteAllBytes(WithFolder(Complete(path)), bytes);
        return true;
    }

    public bool WriteFileString(string path, string content)
    {
        File.WriteAllText(WithFolder(Complete(path)), content);
        return true;
    }

    /// <param name="length">Changes nothing: all of the file is read.</param>
    public byte[]? ReadFile(string path, int length = 0) => Exists(path) ? File.ReadAllBytes(Complete(path)) : null;

    public string? ReadFileString(string path) => Exists(path) ? File.ReadAllText(Complete(path)) : null;

    public void DeleteFile(string path)
    {
        if (File.Exists(Complete(path)))
            File.Delete(Complete(path));
    }

    public void QuitApplication() => Stage.Quit();

    static bool Exists(string path)
    {
        if (File.Exists(Complete(path)))
            return true;
        Log.Error($"FILE NOT EXIST:{path}");
        return false;
    }

    static string Complete(string path) =>
        path.Contains(Application.PersistentDataPath) ? path : $"{Application.PersistentDataPath}/{path}";

    static string WithFolder(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }

    void SaveToAlbum(byte[] png, string folderName)
    {
        var name = Path.Combine(Ask(VTNativeAction.ACTION_RETSTR_GET_ALBUM_PATH, folderName), VTKilnHelper.GetSystemYMDHMS());
        var path = name + ".png";
        // Two pictures of one second are two pictures.
        for (var i = 2; File.Exists(path); i++)
            path = $"{name}-{i}.png";
        // Whoever looks into the album, or ends the program, finds no half picture.
        WholeFile.WriteSoon(path, png);
        Send(VTNativeAction.ACTION_VOID_RESCAN_MEDIA_FILE, path);
        Send(VTNativeAction.ACTION_IOS_SAVEPHOTO_TO_ALBUM);
    }
}
