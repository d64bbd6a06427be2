/*
 * Collects contradictions between tables as lines of text that lead to the row to correct.
 * FindFaults joins the results of the checks below with those of PackRules. Each check reads the
 * tables it needs from the same TableBuild and shares no results with the others, so their order
 * only decides the order of the messages. Repeated finds duplicates for two of the checks, and
 * Tell gives messages about a row their common form.
 */
using Casolet.Progression;
using Casolet.Tables;

namespace Casolet.Build;

/// <summary>
/// Checks rules that concern several rows in the tables of the catalog and the
/// levels. The game doesn't report violations, but content would be missing.
/// </summary>
static class TableRules
{
    // The ids from this one on are reserved for the game's own sub-tabs, which contain all items of a tab.
    const int FirstWholeTab = 21001;

    const string UnlockedByVideo = "2";
    const int LastVideoPlace = 12;

    // Values of getType with which players can get an item without a level or contest: they own it, receive it from the game, or buy it.
    static readonly string[] waysToObtain = ["1", "2", "3", "4", "6", "7", "8", "13", "14", "16"];

    /// <summary>
    /// The collection expression runs all checks before it returns, so the caller gets a finished
    /// list, which is empty if nothing is wrong.
    /// </summary>
    public static IEnumerable<string> FindFaults(TableBuild tables) =>
    [
        .. FindLostFurniture(tables), .. FindLostTabs(tables), .. FindLevelFaults(tables), .. FindMistakenVideos(tables),
        .. FindContestFaults(tables), .. FindLateOrders(tables), .. FindTaskFaults(tables), .. PackRules.FindFaults(tables),
    ];

    static IEnumerable<string> FindLostFurniture(TableBuild tables)
    {
        // Of the contests, only rewardId1 in ContestConfig counts here. An item that is just in
        // rewardId2 or in ContestVoteConfig isn't regarded as obtainable.
        var rewards = tables.Rows("UpgradeConfig").SelectMany(static row => row.Names("Rewards"))
            .Concat(tables.Rows("ContestConfig").Select(static row => row["rewardId1"])).ToHashSet();
        foreach (var row in tables.Rows("PutItem"))
        {
            if (row["belongTab"] == "")
                yield return Tell(row, "PutItem", "has no belongTab, so it isn't in any sub-tab");
            // An item passes with either condition. For example, getType 5 isn't in waysToObtain,
            // so such an item needs its key among the rewards.
            if (!waysToObtain.Contains(row["getType"]) && !rewards.Contains(row.Key))
                yield return Tell(row, "PutItem", row["getType"] == ""
                    ? "has no getType, so it must be in the rewards of a row of DecorStoreConfig"
                    : $"players can't get it: with getType {row["getType"]}, it must be the reward of a level or a contest");
        }
        foreach (var row in Repeated(tables.Rows("PutItem"), "useKey"))
            yield return Tell(row, "PutItem", $"the useKey {row["useKey"]} is already used by another item");
    }

    static IEnumerable<string> FindLostTabs(TableBuild tables)
    {
        var (tabs, subTabs) = (tables.Rows("PutItemUpTab"), tables.Rows("PutItemSubTab"));
        foreach (var subTab in subTabs)
        {
            // Both directions of the relation must agree as text, including the order: if the tabs
            // 3 and 5 list this sub-tab, in this order, its belongTab must be "3 5". If no tab
            // lists it, only an empty belongTab passes.
            var listing = string.Join(' ', tabs.Where(tab => tab.Names("subTab").Contains(subTab.Key)).Select(static tab => tab.Key));
            if (listing != subTab["belongTab"])
                yield return Tell(subTab, "PutItemSubTab", $"has the belongTab \"{subTab["belongTab"]}\", but is a subTab of \"{listing}\"");
        }
        // Tabs and sub-tabs share one range of ids. The tabs come first, so if a tab and a sub-tab
        // have the same id, the sub-tab is reported.
        foreach (var row in Repeated([.. tabs, .. subTabs], "id"))
            yield return Tell(row, "PutItemSubTab", $"the id {row["id"]} is already used by another tab");
        foreach (var row in subTabs.Where(static row => int.TryParse(row["id"], out var id) && id >= FirstWholeTab))
            yield return Tell(row, "PutItemSubTab", $"ids from {FirstWholeTab} on are reserved for the game");
    }

    static IEnumerable<string> FindLevelFaults(TableBuild tables)
    {
        var levels = tables.Rows("UpgradeConfig");
        // Index counts from 0, so the first row must be level 1. After a gap, all following rows
        // are reported too: with the keys 1, 2, 4, 5, the last two are expected to be 3 and 4.
        foreach (var (before, row) in levels.Index())
        {
            if (row.Key != $"{before + 1}")
                yield return Tell(row, "UpgradeConfig", $"is out of order; expected level {before + 1}");
            // An empty cell or one that isn't a whole number fails to parse, and is reported like
            // 0 or a negative number.
            if (!int.TryParse(row["Experience"], out var experience) || experience <= 0)
                yield return Tell(row, "UpgradeConfig", "needs an Experience above 0");
        }
        // The second argument of Range is a count, so this checks Room2 to Room6. Both a room that
        // no level unlocks and one that several levels unlock are faults.
        foreach (var room in Enumerable.Range(2, 5).Select(static number => $"Room{number}"))
            if (levels.Count(row => row["UnlockRoomKey"] == room) is not 1 and var count)
                yield return $"UpgradeConfig: {count} levels instead of one unlock {room}";
    }

    // After a video, the id is all that tells the game what the player gets. Low ids stand for places in the game, the others for items.
    static IEnumerable<string> FindMistakenVideos(TableBuild tables)
    {
        // Furniture is identified by useKey and clothes by id. The limit itself is reserved: 12 is
        // reported, but 13 isn't. An id that isn't a number can't collide with a place, so it
        // passes.
        foreach (var (table, id) in new[] { ("PutItem", "useKey"), ("DressAssets", "id") })
            foreach (var row in tables.Rows(table))
                if (row["getType"] == UnlockedByVideo && int.TryParse(row[id], out var number) && number <= LastVideoPlace)
                    yield return Tell(row, table, $"can't be unlocked by a video, because {id} {number} is reserved for a place with videos");
    }

    static IEnumerable<string> FindContestFaults(TableBuild tables)
    {
        // A reward can be furniture or clothes. The empty text and 0 are added because a contest
        // may leave reward columns unused.
        var prizes = tables.Rows("PutItem").Select(static row => row["useKey"])
            .Concat(tables.Rows("DressAssets").Select(static row => row["id"])).Append("").Append("0").ToHashSet();
        foreach (var table in new[] { "ContestConfig", "ContestVoteConfig" })
            foreach (var row in tables.Rows(table))
                foreach (var prize in Enumerable.Range(1, 5).Select(number => row[$"rewardId{number}"]).Where(prize => !prizes.Contains(prize)))
                    yield return Tell(row, table, $"the reward {prize} doesn't exist");
        // The first row with a styleType decides its type. If three rows with the same styleType
        // have the types 1, 1 and 2, only the third is reported.
        foreach (var style in tables.Rows("ContestConfig").GroupBy(static row => row["styleType"]))
            foreach (var row in style.Where(row => row["type"] != style.First()["type"]))
                yield return Tell(row, "ContestConfig", $"styleType {style.Key} is already used by contests of another type");
    }

    // The town first offers the orders in these two settings, and then random ones.
    static IEnumerable<string> FindLateOrders(TableBuild tables)
    {
        // The two lists are merged, so an order passes if either of them contains it.
        var named = tables.Rows("ParaConfig").Where(static row => row.Key is "10016" or "10022")
            .SelectMany(static row => row.Names("para")).ToHashSet();
        return tables.Rows("MatchTask").Where(row => !named.Contains(row.Key))
            .Select(static row => Tell(row, "MatchTask", "must be listed in ParaConfig 10022: otherwise, others would repeat before it appears"));
    }

    static IEnumerable<string> FindTaskFaults(TableBuild tables)
    {
        var rewarded = tables.Rows("DailyTaskRewardConfig").Select(static row => row["difficulty"]).ToHashSet();
        foreach (var row in tables.Rows("DailyTaskConfig"))
        {
            // TryParse also succeeds for numbers without a member in the enum, so IsDefined must
            // reject those.
            if (!Enum.TryParse<TaskType>(row["taskIntId"], out var type) || !Enum.IsDefined(type))
                yield return Tell(row, "DailyTaskConfig", $"the code has no TaskType {row["taskIntId"]}: players couldn't complete this task");
            // Only the lengths of the two lists are compared, not their values.
            if (row.Names("difficulty").Length != row.Names("doneTime").Length)
                yield return Tell(row, "DailyTaskConfig", "needs a doneTime for each difficulty");
            foreach (var difficulty in row.Names("difficulty").Where(difficulty => !rewarded.Contains(difficulty)))
                yield return Tell(row, "DailyTaskConfig", $"DailyTaskRewardConfig has no reward for difficulty {difficulty}");
        }
    }

    /// <summary>
    /// GroupBy keeps the order of the rows, so the first row with a value counts as its owner, and
    /// only later ones are returned. For the values a, b, a, a, these are the third and fourth
    /// rows. Empty cells are compared like other values.
    /// </summary>
    static IEnumerable<TableRow> Repeated(IReadOnlyList<TableRow> rows, string column) =>
        rows.GroupBy(row => row[column]).SelectMany(static same => same.Skip(1));

    /// <summary>
    /// The fault continues a sentence that starts with the table and the key, so it has no capital
    /// letter or full stop.
    /// </summary>
    internal static string Tell(TableRow row, string table, string fault) => $"{row.Place}: {table} {row.Key}, {fault}";
}
