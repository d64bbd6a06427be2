namespace Casolet.Platform;

// This part of the class accesses files in the persistent data folder, and saves images to the player's photo album.
public sealed partial class VTNative
{
    /// <summary>Saves a texture as a PNG file in the player's photo album.</summary>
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
        File.WriteAllBytes(EnsureFolder(Complete(path)), bytes);
        return true;
    }

    public bool WriteFileString(string path, string content)
    {
        File.WriteAllText(EnsureFolder(Complete(path)), content);
        return true;
    }

    /// <param name="length">Has no effect: the whole file is read.</param>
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

    static string EnsureFolder(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }

    void SaveToAlbum(byte[] png, string folderName)
    {
        var name = Path.Combine(Ask(VTNativeAction.ACTION_RETSTR_GET_ALBUM_PATH, folderName), VTKilnHelper.GetSystemYMDHMS());
        var path = name + ".png";
        // Don't overwrite an image that was saved in the same second.
        for (var i = 2; File.Exists(path); i++)
            path = $"{name}-{i}.png";
        // Write the file atomically, so that the album never contains an incomplete image.
        AtomicFile.WriteWithoutFlush(path, png);
        Send(VTNativeAction.ACTION_VOID_RESCAN_MEDIA_FILE, path);
        Send(VTNativeAction.ACTION_IOS_SAVEPHOTO_TO_ALBUM);
    }
}
