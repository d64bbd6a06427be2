/*
 * Tests whether the clothes tables agree with each other and with the sign-in rewards in
 * Wearables, and describes each disagreement in a line of text. FindFaults joins the results of
 * five checks, which don't depend on each other or on their order, and which leave the tables
 * unchanged. Each check walks the rows of one or two tables and looks up their partners in others,
 * by id or by Key. Messages about a row go through Tell, which puts the row's place in front;
 * those about something missing name only the table.
 */
using Casolet.Content.People;
using Casolet.Tables;

namespace Casolet.Build;

/// <summary>
/// Checks the tables of clothes for errors that the game doesn't report, but that would leave characters without hair or in the wrong clothes.
/// </summary>
static class ClothesRules
{
    // Tabs that need default clothes, which a character wears when everything else is taken off. Clothes in other tabs replace some of these.
    static readonly string[] always = ["Skins", "Faces", "Fringes", "HairBehind", "Tops", "Bottoms", "Socks", "Shoes"];

    /// <summary>
    /// These are keys of tabs, the form in which belongTab names a tab. The table of dyeable tabs
    /// uses ids instead.
    /// </summary>
    const string Skins = "Skins", Hats = "Hats", OnFace = "OnFace", Pets = "Pets";

    /// <summary>
    /// The list is complete before the caller gets it, so an exception in any check surfaces here
    /// and not while the caller reads the messages.
    /// </summary>
    public static IEnumerable<string> FindFaults(TableBuild tables) =>
        [.. FindNakedness(tables), .. FindOneWays(tables), .. FindColorFaults(tables), .. FindMixedUpPictures(tables), .. FindWrongWays(tables)];

    static IEnumerable<string> FindNakedness(TableBuild tables)
    {
        foreach (var table in new[] { "DressUpBaseDress", "DressUpPartnerBaseDress" })
        {
            // Except leaves the tabs that no row covers. If only Socks has no row, there is one
            // message for this table, about Socks.
            foreach (var tab in always.Except(tables.Rows(table).Select(static row => row.Key)))
                yield return $"{table}: nothing for {tab}, which must never be empty";
            // A row is tested for its tab first, and its item is looked up only if the tab may
            // have a default. So a row gets at most one message.
            foreach (var row in tables.Rows(table))
                if (!always.Contains(row.Key))
                    yield return Tell(row, table, "would come back over what excludes it");
                else if (tables.Rows("DressAssets").FirstOrDefault(item => item["id"] == row["assetIntId"]) is { } item
                    && item["belongTab"] != row.Key)
                    yield return Tell(row, table, $"{item.Key} belongs to {item["belongTab"]}");
        }
    }

    /// <summary>
    /// An exclusion must be entered in both rows. If 12 names 30 and 30 names 12, both pass; if 30
    /// has no row or leaves out 12, the message is about row 12, because that is where the pair was
    /// found.
    /// </summary>
    static IEnumerable<string> FindOneWays(TableBuild tables) =>
        from row in tables.Rows("DressUpMutualExclusion")
        from other in row.Names("mutualExclusionInt")
        where !tables.Rows("DressUpMutualExclusion").Any(back => back["id"] == other && back.Names("mutualExclusionInt").Contains(row["id"]))
        select Tell(row, "DressUpMutualExclusion", $"takes {other} off, but isn't taken off by it");

    static IEnumerable<string> FindColorFaults(TableBuild tables)
    {
        var dyed = tables.Rows("DressUpCanChangeColorTab").Select(static row => row["id"]).ToHashSet();
        // Throws if neither table of tabs has the key, so the tabs for skins and hats must exist
        // before their colors can be checked.
        string IdOf(string tab) => Tabs(tables).First(row => row.Key == tab)["id"];
        if (!dyed.Contains(IdOf(Skins)))
            yield return "DressUpCanChangeColorTab: without skins everybody turns white";
        if (dyed.Contains(IdOf(Hats)))
            yield return "DressUpCanChangeColorTab: hats are always drawn undyed";
        foreach (var row in tables.Rows("DressAssets"))
            if (row["belongTab"] == Skins && (row["canChangeColor"] != "yes" || row["baseColor"] == ""))
                yield return Tell(row, "DressAssets", "a skin needs its color as baseColor");
    }

    /// <summary>Finds clothes whose images would be mixed up. The game finds images by the slot and by the last three digits of the id.</summary>
    static IEnumerable<string> FindMixedUpPictures(TableBuild tables)
    {
        var furniture = tables.Rows("PutItem").Select(static row => row["useKey"]).ToHashSet();
        var places = Tabs(tables).ToDictionary(static tab => tab.Key, static tab => tab.Names("slot"));
        // Maps a slot and three digits to the key of the first item that claimed them. Entries are
        // never replaced, so a third item with the same digits is also compared with the first.
        var seen = new Dictionary<(string Place, string Number), string>();
        foreach (var row in tables.Rows("DressAssets"))
        {
            if (row["belongTab"] != Pets && furniture.Contains(row["id"]))
                yield return Tell(row, "DressAssets", $"a piece of furniture has the id {row["id"]}, too");
            // An id with fewer than three characters gets an empty list, so the range in the loop
            // can't throw. An unknown or empty belongTab has no slots either. Each shared slot
            // gives its own message: if 40107 and 52107 share two slots, the later one is reported
            // twice, once for each place.
            foreach (var place in row["id"].Length < 3 ? [] : places.GetValueOrDefault(row["belongTab"], []))
                if (!seen.TryAdd((place, row["id"][^3..]), row.Key))
                    yield return Tell(row, "DressAssets",
                        $"shares the last three digits of its id with {seen[(place, row["id"][^3..])]}, and the place {place}");
        }
    }

    static IEnumerable<string> FindWrongWays(TableBuild tables)
    {
        foreach (var row in tables.Rows("DressUpTab"))
            if (row["mergeData"] == "yes" && row.Key != OnFace)
                yield return Tell(row, "DressUpTab", $"only {OnFace} may be merged: all such lists have one id");
        foreach (var row in tables.Rows("DressAssets"))
            if (row["belongTab"] == "")
                yield return Tell(row, "DressAssets", "hangs in no list");
            else if (row["belongTab"] == Pets && row["getType"] == "2")
                yield return Tell(row, "DressAssets", "a pet's short id can't be told from other reasons for a video");
        // int.Parse throws if a reward has no number in RewardOrder. In the test below, the count
        // is compared first, so that an empty week is reported before its last element is read.
        // Except ignores order, so only the last reward is tied to its position.
        var week = tables.Rows("DressAssets").Where(static row => row["getType"] == "10")
            .OrderBy(static row => int.Parse(row["RewardOrder"])).Select(static row => row.Key).ToList();
        // The sign-in page shows a large picture of the last reward, so its place in the list is fixed.
        if (week.Count != Wearables.SignIn.Count || week.Except(Wearables.SignIn).Any() || week[^1] != Wearables.SignIn[^1])
            yield return $"DressAssets: the seven days of signing in bring {string.Join(", ", Wearables.SignIn)}, that last";
    }

    /// <summary>
    /// Both tables are needed, because belongTab may name a tab or a sub-tab. Their keys must
    /// differ, or building the dictionary of places throws.
    /// </summary>
    static IEnumerable<TableRow> Tabs(TableBuild tables) => tables.Rows("DressUpTab").Concat(tables.Rows("DressUpSubTab"));

    static string Tell(TableRow row, string table, string fault) => $"{row.Place}: {table} {row.Key}, {fault}";
}
