namespace Casolet.Assets;

public static class Extensions
{
    public static string FormatPath(string path) => path.Replace('\\', '/').Replace("//", "/");

    public static string ToURL(string path)
    {
        if (path.Contains("://"))
            return path;
        if (path.Length == 0)
            Log.Error("[Addressable]不存在这个文件路径" + path);
        return "file:///" + (path.Length == 0 ? "" : FormatPath(Path.GetFullPath(path)).TrimStart('/'));
    }

    /// <summary>Converts a full path to a path relative to the program's folder. Returns an empty string for files outside that folder.</summary>
    public static string GetAssetPath(string fullPath)
    {
        var folder = FormatPath(AppContext.BaseDirectory);
        var path = FormatPath(fullPath);
        return path.StartsWith(folder, StringComparison.Ordinal) ? path[folder.Length..] : "";
    }

    public static string GetFileNameWithoutExtension(string path) => Path.GetFileNameWithoutExtension(FormatPath(path));

    /// <summary>Compares two strings. Null equals an empty string.</summary>
    public static bool IsSameAs(this string? x, string? y) => (x ?? "") == (y ?? "");

    public static bool IsDiffWith(this string? x, string? y) => !x.IsSameAs(y);

    public static bool AddIfNotExist<T>(this List<T> list, T item)
    {
        if (list.Contains(item))
            return false;
        list.Add(item);
        return true;
    }

    public static bool HasSameItemsAs<T>(this List<T>? list, List<T>? other) =>
        list == null || other == null
            ? list == other
            : list.Count == other.Count && list.TrueForAll(other.Contains) && other.TrueForAll(list.Contains);

    public static bool RemoveMatch<T>(List<T> list, Predicate<T> test)
    {
        var index = list.FindIndex(test);
        if (index >= 0)
            list.RemoveAt(index);
        return index >= 0;
    }
}
