using System.Text;
using Casolet.Art;
using Casolet.Engine;

namespace Casolet.Build;

/// <summary>Checks whether source files have changed since the last build.</summary>
/// <param name="path">A file in the output folder that stores the state of the source files.</param>
sealed class SourceFingerprint(string path, string[] folders)
{
    readonly string currentState = List(folders);

    // Check all files in the folder: after a power failure, this file can be complete while others are empty.
    public bool IsCurrent => File.Exists(path) && File.ReadAllText(path) == currentState
        && Directory.EnumerateFiles(Path.GetDirectoryName(path)!, "*", SearchOption.AllDirectories).All(StoredFileCheck.IsUsable);

    public void Write() => AtomicFile.WriteWithoutFlush(path, Encoding.UTF8.GetBytes(currentState));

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
