/*
 * Assembles all tables in memory, checks them, and turns them into files for the game. Read must
 * come first, because Make takes the builder that it returns. Texts is independent of both: it
 * reads the folder again with a builder of its own.
 */
using Casolet.Content.People;
using Casolet.Launcher;
using Casolet.Tables;

namespace Casolet.Build;

/// <summary>Creates the configuration tables from the texts in content/tables, and from the definitions of furniture, clothes and dialogs.</summary>
static class Tables
{
    public static TableBuilder Read(string folder)
    {
        var build = new TableBuilder { MarkThaiWords = ThaiWords.Mark };
        build.AddFolder(folder);
        build.Add("PutItem.csv", Furniture.Rows(), Furniture.GetSourceFolderAndName);
        // Talks needs the keys of Locale, so the folder must have been added before.
        foreach (var (table, rows) in new Talks(build.Rows("Locale").Select(static row => row.Key).ToHashSet()).Tables())
            build.Add($"{table}.csv", rows, static _ => "content/people/Talks.cs");
        Clothes.Complete(build);
        StorePackColumns.Complete(build);
        FriendWishes.Complete(build);
        return build;
    }

    /// <summary>
    /// As an iterator, this does nothing until the result is enumerated, and faults are thrown only
    /// then.
    /// </summary>
    public static IEnumerable<BuiltFile> Make(TableBuilder build)
    {
        var files = build.Write();
        string[] faults =
        [
            .. build.FindMissingRows(), .. TableChecks.FindFaults(build), .. StorePackColumns.FindFaults(build),
            .. ClothesChecks.FindFaults(build), .. NeighbourChecks.FindFaults(build), .. NeighbourChecks.FindPetFaults(),
            .. FriendWishes.FindImpossibleTasks(build),
        ];
        // All checks have run by now, so one failed build lists every fault they found, and no
        // file is returned.
        if (faults.Length > 0)
            throw new InvalidDataException(string.Join('\n', faults));
        foreach (var (name, bytes) in files)
            yield return new("configs", $"Configs/{name}.rtb", bytes);
        yield return new("", "Config/LocaleTemplateByte.bytes", new byte[4]);
        // The launch bundle gets the same bytes that the loop above has already returned for
        // configs.
        yield return new("launch", "AOT/Config/LocaleTemplateByte.rtb", files["LocaleTemplateByte"]);
    }

    /// <summary>Returns all texts that players can read. The fonts must contain the characters of these texts.</summary>
    public static string Texts(string folder)
    {
        var build = new TableBuilder();
        build.AddFolder(folder);
        var languages = LaunchLocaleUtil.ValidLanguageList.Select(static language => language.DisplayName);
        // All cells of these rows are included, even keys, so the result can contain more
        // characters than players see.
        var rows = new[] { "Locale", "RandomNameConfig", "RandomCommentConfig" }.SelectMany(build.Rows);
        return string.Concat(languages) + string.Concat(rows.SelectMany(static row => row.Cells.Values));
    }
}
