namespace Casolet.Art;

/// <summary>Checks stored files before they are reused. A power failure can leave an empty file.</summary>
public static class StoredFileCheck
{
    public static bool IsUsable(string path) => new FileInfo(path) is { Exists: true, Length: > 0 };
}
