using System.Text;
using Casolet.Art;
using Casolet.Engine;

namespace Casolet.Build;

/// <summary>Tells whether the sources are those of the last build, by their names, sizes and times.</summary>
/// <param name="path">Lies in the folder of what was built.</param>
sealed class SourceStamp(string path, string[] folders)
{
    readonly string now = List(folders);

    // A power cut can leave this file whole, and others empty.
    public bool IsCurrent => File.Exists(path) && File.ReadAllText(path) == now
        && Directory.EnumerateFiles(Path.GetDirectoryName(path)!, "*", SearchOption.AllDirectories).All(KeptFile.IsThere);

    public void Write() => WholeFile.WriteSoon(path, Encoding.UTF8.GetBytes(now));

    static string List(string[] folders)
    {
        var text = new StringBuilder();
        var files = folders.SelectMany(static folder => new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories));
        foreach (var file in files.OrderBy(static file => file.FullName, StringComparer.Ordinal))
            // Kept pictures follow from the other sources.
            if (Path.GetRelativePath(".", file.FullName) is var name && !name.Contains("node_modules") && !name.Contains("rendered"))
                text.Append(name).Append(' ').Append(file.Length).Append(' ').Append(file.LastWriteTimeUtc.Ticks).Append('\n');
        return Workshop.Digest(text.ToString());
    }
}
