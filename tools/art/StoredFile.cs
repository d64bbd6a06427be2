namespace Casolet.Art;

/// <summary>Checks stored files before they are reused. A power failure can leave an empty file.</summary>
public static class StoredFile
{
    public static bool IsUsable(string path) => new FileInfo(path) is { Exists: true, Length: > 0 };
}
