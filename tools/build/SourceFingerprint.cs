using System.Text;
using Casolet.Art;
using Casolet.Engine;

namespace Casolet.Build;

/// <summary>Checks whether source files have changed since the last build.</summary>
sealed class SourceFingerprint(string stateFile, string[] sourceFolders, params string[] builtFolders)
{
    readonly string currentState = List(sourceFolders);

    // Check all built files: after a power failure, the stored state can be complete while others are empty.
    public bool IsCurrent => File.Exists(stateFile) && File.ReadAllText(stateFile) == currentState
        && Array.TrueForAll(builtFolders, Directory.Exists)
        && builtFolders.SelectMany(static folder => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)).All(StoredFileCheck.IsUsable);

    public void Write() => AtomicFile.WriteWithoutFlush(stateFile, Encoding.UTF8.GetBytes(currentState));

    static string List(string[] folders)
    {
        var text = new StringBuilder();
        var files = folders.SelectMany(static folder => new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories));
        foreach (var file in files.OrderBy(static file => file.FullName, StringComparer.Ordinal))
            // Ignore installed packages and rendered pictures.
            if (Path.GetRelativePath(".", file.FullName) is var name && !name.Contains("node_modules") && !name.Contains("rendered"))
                text.Append(name).Append(' ').Append(file.Length).Append(' ').Append(file.LastWriteTimeUtc.Ticks).Append('\n');
        return BuildCache.Digest(text.ToString());
    }
}
