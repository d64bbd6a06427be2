namespace Casolet.Engine;

/// <summary>Who the running program is, and the folders that are its own.</summary>
public static class Application
{
    static string? persistentDataPath;
    static string? cachePath;

    /// <summary>Decimal numbers with dots between them.</summary>
    public static string Version { get; set; } = "1.0.3";

    /// <summary>Content and code modules are built for one of these.</summary>
    public static string EngineVersion => "1.0";

    /// <summary>Names the folders below: each program has its own.</summary>
    public static string Name => AppDomain.CurrentDomain.FriendlyName;

    /// <summary>Where what the player owns is kept.</summary>
    public static string PersistentDataPath
    {
        get => persistentDataPath ??= Make(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), Name);
        set => persistentDataPath = Make(value);
    }

    /// <summary>What may be deleted at any time.</summary>
    public static string CachePath
    {
        get => cachePath ??= Make(CacheRoot, Name);
        set => cachePath = Make(value);
    }

    /// <summary>The content that came with the program; only to be read.</summary>
    public static string StreamingAssetsPath { get; set; } = FindContent();

    static string CacheRoot =>
        OperatingSystem.IsWindows() ? Path.GetTempPath()
        : Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } folder ? folder
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), OperatingSystem.IsMacOS() ? "Library/Caches" : ".cache");

    // Beside the program, or, while it is being developed, where the build puts content for all programs.
    static string FindContent()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "content", "resources")))
                return Path.Combine(folder.FullName, "content");
        return Path.Combine(AppContext.BaseDirectory, "content");
    }

    static string Make(params ReadOnlySpan<string> parts) => Directory.CreateDirectory(Path.Combine(parts)).FullName;
}
