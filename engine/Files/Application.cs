namespace Casolet.Engine;

/// <summary>Name, version and folders of the running program.</summary>
public static class Application
{
    /// <summary>
    /// Installed games only accept updates for the same version. Increase it if they can't read the new content, for example after a change of a file
    /// format. Changes of public members don't need a new version, because the content build detects them.
    /// </summary>
    public static string Version { get; set; } = "1.0.3";

    /// <summary>The name of the executable. Also used for the program's data and cache folders.</summary>
    public static string Name => AppDomain.CurrentDomain.FriendlyName;

    /// <summary>Folder of the player's data, such as saved games and settings.</summary>
    public static string PersistentDataPath
    {
        get => field ??= Make(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), Name);
        set => field = Make(value);
    }

    /// <summary>Folder for files that may be deleted at any time.</summary>
    public static string CachePath
    {
        get => field ??= Make(CacheRoot, Name);
        set => field = Make(value);
    }

    /// <summary>Folder of the content that is installed with the program. Read-only.</summary>
    public static string StreamingAssetsPath { get; set; } = FindContentFolder();

    static string CacheRoot =>
        OperatingSystem.IsWindows() ? Path.GetTempPath()
        : Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } folder ? folder
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), OperatingSystem.IsMacOS() ? "Library/Caches" : ".cache");

    // Searches the program's folder and its parents: in a development build, all programs share one content folder further up.
    static string FindContentFolder()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "content", "resources")))
                return Path.Combine(folder.FullName, "content");
        return Path.Combine(AppContext.BaseDirectory, "content");
    }

    static string Make(params ReadOnlySpan<string> parts) => Directory.CreateDirectory(Path.Combine(parts)).FullName;
}
