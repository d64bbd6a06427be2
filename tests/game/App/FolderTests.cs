using System.Text.RegularExpressions;

namespace Casolet.Game.Tests.App;

/// <summary>Tests that each folder of the game only uses itself and the folders before it in the list, so that there are no cycles.</summary>
public sealed partial class FolderTests
{
    static readonly string[] layers =
    [
        // Basics: helpers, data tables, saved data and general UI.
        "Core", "Config", "State", "Ui",
        // The state of the game, such as rooms and community posts.
        "Community", "Tabs", "Rooms", "Progression",
        // Activities of the player, such as furnishing a room.
        "Decor", "DressUp", "Wearers", "Catalogue",
        // Other characters, and the pages of the game.
        "Characters", "Store", "Friends", "Votes", "App",
    ];

    [Fact]
    public void Folders_depend_only_on_folders_of_lower_layers()
    {
        var files = Directory.GetFiles(Game(), "*.cs", SearchOption.AllDirectories)
            .ToLookup(file => Path.GetRelativePath(Game(), file).Split(Path.DirectorySeparatorChar)[0]);
        Assert.Equal(layers.Order(), files.Select(static folder => folder.Key).Order());
        var types = files.ToDictionary(static folder => folder.Key, static folder => folder
            .SelectMany(static file => DeclarationPattern().Matches(File.ReadAllText(file)))
            .Select(static found => found.Groups[1].Value).ToHashSet());
        var wrong = from folder in files
                    from file in folder
                    from known in Known(File.ReadAllText(file)).Distinct()
                    where Array.IndexOf(layers, known) > Array.IndexOf(layers, folder.Key)
                    select $"{folder.Key} must not depend on {known}, but {Path.GetRelativePath(Game(), file)} does. "
                        + $"Move shared code to a lower folder, or send an event that {known} handles.";
        Assert.Empty(wrong);

        IEnumerable<string> Known(string text) =>
            from found in UsingPattern().Matches(text).Concat(QualifiedNamePattern().Matches(text))
            let folder = found.Groups[1].Value
            // "Decor.Select" only refers to the folder Decor if that folder defines a type named Select.
            where types.TryGetValue(folder, out var itsTypes) && (!found.Groups[2].Success || itsTypes.Contains(found.Groups[2].Value))
            select folder;
    }

    static string Game()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "casolet.slnx")))
            folder = folder.Parent!;
        return Path.Combine(folder.FullName, "game");
    }

    [GeneratedRegex(@"\b(?:class|struct|interface|enum|record) ([A-Z]\w*)")]
    private static partial Regex DeclarationPattern();

    [GeneratedRegex(@"^using (?:static |\w+ = )?Casolet\.(\w+)", RegexOptions.Multiline)]
    private static partial Regex UsingPattern();

    [GeneratedRegex(@"(?<![\w.])(?:Casolet\.)?([A-Z]\w*)\s*\.([A-Z]\w*)")]
    private static partial Regex QualifiedNamePattern();
}
