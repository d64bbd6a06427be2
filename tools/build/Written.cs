namespace Casolet.Build;

/// <summary>Files that people write as the game reads them: templates, pages, data and lists.</summary>
static class Written
{
    // By folder of the content: the bundle, and where the game looks for them.
    static readonly (string Folder, string Bundle, string Path)[] places =
    [
        ("resources", "", ""),
        ("launch", "launch", ""),
        ("pages", "pages", "Pages/"),
        ("blueprints", "blueprints", "Blueprints/"),
        ("common", "blueprints", ""),
    ];

    public static IEnumerable<Product> Find(string content) =>
        from place in places
        let folder = Path.Combine(content, place.Folder)
        where Directory.Exists(folder)
        from file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        select new Product(place.Bundle, place.Path + Path.GetRelativePath(folder, file).Replace('\\', '/'), File.ReadAllBytes(file), file);
}
