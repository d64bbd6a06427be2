namespace Casolet.Engine;

/// <summary>Assets that are always installed with the program, outside of bundles. They are found by name, without a file extension.</summary>
public static class Resources
{
    static readonly AssetCache cache = new();
    static Dictionary<string, List<string>>? files;

    public static string Folder
    {
        get;
        set
        {
            field = value;
            files = null;
        }
    } = Path.Combine(Application.StreamingAssetsPath, "resources");

    public static T? Load<T>(string name) where T : Asset
    {
        foreach (var path in Files.GetValueOrDefault(name) ?? [])
            if (cache.Get(path, typeof(T), () => new AssetFile(path, FileRetry.Do(() => File.ReadAllBytes(Path.Combine(Folder, path))))) is T found)
                return found;
        return null;
    }

    /// <summary>Loads all assets of type <typeparamref name="T"/> whose names begin with the given text, such as a folder.</summary>
    public static IEnumerable<T> LoadAll<T>(string below) where T : Asset =>
        Files.Keys.Where(name => name.StartsWith(below, StringComparison.OrdinalIgnoreCase))
            .Order(StringComparer.Ordinal).Select(Load<T>).OfType<T>();

    static Dictionary<string, List<string>> Files
    {
        get
        {
            if (files != null)
                return files;
            files = new(StringComparer.OrdinalIgnoreCase);
            if (!Directory.Exists(Folder))
                return files;
            foreach (var file in Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories))
            {
                var path = Path.GetRelativePath(Folder, file).Replace('\\', '/');
                var name = path[..^Path.GetExtension(path).Length];
                if (!files.TryGetValue(name, out var same))
                    files[name] = same = [];
                same.Add(path);
            }
            return files;
        }
    }
}
