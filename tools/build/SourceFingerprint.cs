using System.Text;
using Casolet.Art;
using Casolet.Engine;

namespace Casolet.Build;

/// <summary>Checks whether source files have changed since the last build.</summary>
/// <param name="path">A file that stores the state of the source files.</param>
/// <param name="outputs">The folders with the built files.</param>
sealed class SourceFingerprint(string path, string[] folders, params string[] outputs)
{
    readonly string currentState = List(folders);

    // Check all built files: after a power failure, the stored state can be complete while others are empty.
    public bool IsCurrent => File.Exists(path) && File.ReadAllText(path) == currentState
        && Array.TrueForAll(outputs, Directory.Exists)
        && outputs.SelectMany(static output => Directory.EnumerateFiles(output, "*", SearchOption.AllDirectories)).All(StoredFileCheck.IsUsable);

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
