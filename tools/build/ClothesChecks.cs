/*
 * Compares the rows of the clothes tables with each other and with the reward keys in Wearables,
 * and returns a message for each fault found. FindFaults is the entry: it runs five independent
 * checks and joins their messages, so an empty result means that none of them found anything. The
 * checks only read the tables and share no state. Cells are compared as text, and rows are
 * referred to either by id or by Key, so a check must use whichever of the two the other table
 * holds.
 */
using Casolet.Content.People;
using Casolet.Tables;

namespace Casolet.Build;

/// <summary>
/// Checks the tables of clothes for errors that the game doesn't report, but that would leave characters without hair or in the wrong clothes.
/// </summary>
static class ClothesChecks
{
    // Tabs with a default item, which a character wears when the player takes off everything else.
    static readonly string[] tabsWithDefaults = ["Skins", "Faces", "Fringes", "HairBehind", "Tops", "Bottoms", "Socks", "Shoes"];

    const string Skins = "Skins", Hats = "Hats", OnFace = "OnFace", Pets = "Pets";

    /// <summary>
    /// The spreads run every check to its end before this returns. An exception in one of them,
    /// such as for a RewardOrder that isn't a number, therefore loses the messages of the others
    /// too.
    /// </summary>
    public static IEnumerable<string> FindFaults(TableBuilder tables) =>
    [
        .. FindMissingDefaults(tables), .. FindOneSidedExclusions(tables), .. FindColorFaults(tables),
        .. FindMixedUpPictures(tables), .. FindTabAndRewardFaults(tables),
    ];

    static IEnumerable<string> FindMissingDefaults(TableBuilder tables)
    {
        foreach (var table in new[] { "DressUpBaseDress", "DressUpPartnerBaseDress" })
        {
            // This finds tabs without a row. The next loop looks the other way, for rows whose tab
            // may not have a default or whose item is from another tab.
            foreach (var tab in tabsWithDefaults.Except(tables.Rows(table).Select(static row => row.Key)))
                yield return $"{table}: there must be a row for {tab}, which is always worn";
            foreach (var row in tables.Rows(table))
                if (!tabsWithDefaults.Contains(row.Key))
                    yield return Format(row, table, "must not have a default: it would reappear on top of clothes that exclude it");
                else if (tables.Rows("DressAssets").FirstOrDefault(item => item["id"] == row["assetIntId"]) is { } item
                    && item["belongTab"] != row.Key)
                    yield return Format(row, table, $"{item.Key} belongs to the tab {item["belongTab"]}");
        }
    }

    /// <summary>
    /// Looks at each pair from the row that names the other. If row 5 lists 7, a row with the id 7
    /// must list 5; if that row is missing or lists only 8, the fault is reported for row 5.
    /// </summary>
    static IEnumerable<string> FindOneSidedExclusions(TableBuilder tables) =>
        from row in tables.Rows("DressUpMutualExclusion")
        from other in row.GetList("mutualExclusionInt")
        where !tables.Rows("DressUpMutualExclusion").Any(back => back["id"] == other && back.GetList("mutualExclusionInt").Contains(row["id"]))
        select Format(row, "DressUpMutualExclusion", $"excludes {other}, but isn't excluded by it");

    static IEnumerable<string> FindColorFaults(TableBuilder tables)
    {
        var dyed = tables.Rows("DressUpCanChangeColorTab").Select(static row => row["id"]).ToHashSet();
        // DressUpCanChangeColorTab holds ids, but the constants here are keys, so they are
        // translated first. First throws if no tab has the key.
        string IdOf(string tab) => Tabs(tables).First(row => row.Key == tab)["id"];
        if (!dyed.Contains(IdOf(Skins)))
            yield return "DressUpCanChangeColorTab: the tab for skins is missing, so all characters would turn white";
        if (dyed.Contains(IdOf(Hats)))
            yield return "DressUpCanChangeColorTab: the tab for hats isn't allowed, because hats can't be dyed";
        // DefaultSkinBaker dresses characters in the baseColor of their default items, so a
        // default skin without one would have no color to pass on.
        foreach (var row in tables.Rows("DressAssets"))
            if (row["belongTab"] == Skins && (row["canChangeColor"] != "yes" || row["baseColor"] == ""))
                yield return Format(row, "DressAssets", "a skin needs canChangeColor=yes and its color as baseColor");
    }

    /// <summary>Finds clothes with conflicting ids. The game finds images only by slot (body part) and the last three digits of the id.</summary>
    static IEnumerable<string> FindMixedUpPictures(TableBuilder tables)
    {
        var furniture = tables.Rows("PutItem").Select(static row => row["useKey"]).ToHashSet();
        // ToDictionary throws if a key occurs twice, within one table of tabs or across both.
        var places = Tabs(tables).ToDictionary(static tab => tab.Key, static tab => tab.GetList("slot"));
        var seen = new Dictionary<(string Place, string Number), string>();
        foreach (var row in tables.Rows("DressAssets"))
        {
            if (row["belongTab"] != Pets && furniture.Contains(row["id"]))
                yield return Format(row, "DressAssets", $"a piece of furniture also has the id {row["id"]}, but ids must be unique");
            // Taking three characters from a shorter id would throw, so such items aren't
            // compared.
            if (row["id"].Length < 3)
                continue;
            var number = row["id"][^3..];
            // Where is lazy and TryAdd changes seen, so taken must be enumerated only once: a
            // second pass would meet the item's own entries and report it against itself. If 20045
            // and 31045 share two slots, the first item claims both under 045, the second fails at
            // both, and Distinct turns that into one message.
            var taken = places.GetValueOrDefault(row["belongTab"], []).Where(place => !seen.TryAdd((place, number), row.Key));
            foreach (var other in taken.Select(place => seen[(place, number)]).Distinct())
                yield return Format(row, "DressAssets", $"the last three digits of the id must be new, but {other} has the same ones");
        }
    }

    static IEnumerable<string> FindTabAndRewardFaults(TableBuilder tables)
    {
        foreach (var row in tables.Rows("DressUpTab"))
            if (row["mergeData"] == "yes" && row.Key != OnFace)
                yield return Format(row, "DressUpTab", $"only {OnFace} may have mergeData, because all merged lists have the same id");
        foreach (var row in tables.Rows("DressAssets"))
            if (row["belongTab"] == "")
                yield return Format(row, "DressAssets", "has no belongTab, so it isn't in any list");
            else if (row["belongTab"] == Pets && row["getType"] == "2")
                yield return Format(row, "DressAssets", "a pet can't be unlocked by a video, because its short id is also used for other videos");
        // Parsed as numbers, so that 10 comes after 9. Apart from the last reward, the order is
        // free: if A, B, C are expected, B, A, C passes, but A, C, B doesn't.
        var week = tables.Rows("DressAssets").Where(static row => row["getType"] == "10")
            .OrderBy(static row => int.Parse(row["RewardOrder"])).Select(static row => row.Key).ToList();
        // The sign-in page has a large picture of the week's last reward, so this reward must not change.
        if (week.Count != Wearables.SignInRewardKeys.Count || week.Except(Wearables.SignInRewardKeys).Any()
            || week[^1] != Wearables.SignInRewardKeys[^1])
            yield return "DressAssets: the rewards for signing in (getType 10) must be "
                + $"{string.Join(", ", Wearables.SignInRewardKeys)}, the last on day 7";
    }

    /// <summary>
    /// An item may belong to a tab of either table, so lookups need both. Rows of DressUpTab come
    /// first and win in IdOf.
    /// </summary>
    static IEnumerable<TableRow> Tabs(TableBuilder tables) => tables.Rows("DressUpTab").Concat(tables.Rows("DressUpSubTab"));

    static string Format(TableRow row, string table, string fault) => $"{row.Place}: {table} {row.Key}, {fault}";
}
