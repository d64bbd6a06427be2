namespace Casolet.Build;

/// <summary>The source files that are added to the content without changes: templates, pages, data and lists.</summary>
static class UnchangedFiles
{
    // The folders of these files in the sources, their bundles, and their folders in the game.
    static readonly (string Folder, string Bundle, string Path)[] folders =
    [
        ("resources", "", ""),
        ("launch", "launch", ""),
        ("pages", "pages", "Pages/"),
        ("blueprints", "blueprints", "Blueprints/"),
        ("common", "blueprints", ""),
    ];

    public static IEnumerable<Product> Find(string content) =>
        from place in folders
        let folder = Path.Combine(content, place.Folder)
        where Directory.Exists(folder)
        from file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        select new Product(place.Bundle, place.Path + Path.GetRelativePath(folder, file).Replace('\\', '/'), File.ReadAllBytes(file), file);
}
