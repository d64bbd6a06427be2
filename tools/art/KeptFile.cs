namespace Casolet.Art;

/// <summary>What was made once and is taken again. A power cut can leave it empty.</summary>
public static class KeptFile
{
    public static bool IsThere(string path) => new FileInfo(path) is { Exists: true, Length: > 0 };
}
