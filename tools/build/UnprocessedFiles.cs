namespace Casolet.Build;

/// <summary>Finds the source files that the game uses without changes, such as templates, pages and shaders.</summary>
static class UnprocessedFiles
{
    // If Bundle is "", the folder's files are built into the program.
    static readonly (string Folder, string Bundle, string Path)[] folders =
    [
        ("resources", "", ""),
        ("launch", "launch", ""),
        ("pages", "pages", "Pages/"),
        ("blueprints", "blueprints", "Blueprints/"),
        ("common", "blueprints", ""),
    ];

    public static IEnumerable<BuiltFile> Find(string content) =>
        from place in folders
        let folder = Path.Combine(content, place.Folder)
        where Directory.Exists(folder)
        from file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        select new BuiltFile(place.Bundle, place.Path + Path.GetRelativePath(folder, file).Replace('\\', '/'), File.ReadAllBytes(file), file);
}
