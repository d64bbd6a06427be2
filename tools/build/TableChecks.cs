/*
 * Reads the built tables and returns one message for each row that contradicts another table or
 * breaks a rule of numbering, instead of throwing. FindFaults runs the checks one after another
 * and adds the messages of StorePackChecks. The checks share no state, so their order only decides
 * the order of the messages. Most of them first gather the permitted values in a set, then walk
 * the rows and report what is not in it.
 */
using Casolet.Progression;
using Casolet.Tables;

namespace Casolet.Build;

/// <summary>Checks the tables for errors that the game ignores, such as furniture that players can never get.</summary>
static class TableChecks
{
    // Ids from this one on are reserved for the "show all" sub-tabs, which the game adds to each tab.
    const int FirstShowAllTabId = 21001;

    const string VideoUnlockType = "2";
    /// <summary>
    /// StorePackChecks has a constant of its own with this value for the ids of packs, so change
    /// both together.
    /// </summary>
    const int MaxVideoAdPlacementId = 12;

    // Values of the column getType for items that aren't rewards of a level or a contest.
    static readonly string[] waysToObtain = ["1", "2", "3", "4", "6", "7", "8", "13", "14", "16"];

    /// <summary>
    /// The spreads run every check at once, so the result is complete when this returns; no
    /// elements means no faults. Add a new check here, or it won't run.
    /// </summary>
    public static IEnumerable<string> FindFaults(TableBuilder tables) =>
    [
        .. FindFurnitureFaults(tables), .. FindFurnitureTabFaults(tables), .. FindLevelFaults(tables), .. FindVideoIdClashes(tables),
        .. FindContestFaults(tables), .. FindUnlistedMatchTasks(tables), .. FindTaskFaults(tables), .. StorePackChecks.FindFaults(tables),
    ];

    static IEnumerable<string> FindFurnitureFaults(TableBuilder tables)
    {
        // Of the contests, only rewardId1 makes furniture obtainable here; an item that is just in
        // rewardId2 to rewardId5 doesn't count.
        var rewards = tables.Rows("UpgradeConfig").SelectMany(static row => row.GetList("Rewards"))
            .Concat(tables.Rows("ContestConfig").Select(static row => row["rewardId1"])).ToHashSet();
        foreach (var row in tables.Rows("PutItem"))
        {
            if (row["belongTab"] == "")
                yield return Format(row, "PutItem", "has no belongTab, so it isn't in any sub-tab");
            // StorePackColumns.Complete copies the getType of a pack to its pieces where that cell
            // is empty, so it must run before this check. Otherwise, furniture from packs would be
            // reported as having no getType.
            if (!waysToObtain.Contains(row["getType"]) && !rewards.Contains(row.Key))
                yield return Format(row, "PutItem", row["getType"] == ""
                    ? "has no getType, so it must be in the rewards of a row of DecorStoreConfig"
                    : $"players can't get it: with getType {row["getType"]}, it must be the reward of a level or a contest");
        }
        foreach (var row in FindDuplicates(tables.Rows("PutItem"), "useKey"))
            yield return Format(row, "PutItem", $"the useKey {row["useKey"]} is already used by another item");
    }

    static IEnumerable<string> FindFurnitureTabFaults(TableBuilder tables)
    {
        var (tabs, subTabs) = (tables.Rows("PutItemUpTab"), tables.Rows("PutItemSubTab"));
        foreach (var subTab in subTabs)
        {
            // Joins the keys of all tabs that list this sub-tab, so one comparison covers three
            // errors: no tab lists it (""), another tab does, or several do ("A B" instead of
            // "A").
            var listing = string.Join(' ', tabs.Where(tab => tab.GetList("subTab").Contains(subTab.Key)).Select(static tab => tab.Key));
            if (listing != subTab["belongTab"])
                yield return Format(subTab, "PutItemSubTab", $"has the belongTab \"{subTab["belongTab"]}\", but is a subTab of \"{listing}\"");
        }
        // Tabs and sub-tabs share one range of ids. Tabs come first, so if a tab and a sub-tab
        // clash, the sub-tab is reported.
        foreach (var row in FindDuplicates([.. tabs, .. subTabs], "id"))
            yield return Format(row, "PutItemSubTab", $"the id {row["id"]} is already used by another tab");
        // 21000 is still allowed, 21001 is not. Ids that aren't whole numbers are passed over
        // here.
        foreach (var row in subTabs.Where(static row => int.TryParse(row["id"], out var id) && id >= FirstShowAllTabId))
            yield return Format(row, "PutItemSubTab", $"ids from {FirstShowAllTabId} on are reserved for the game");
    }

    static IEnumerable<string> FindLevelFaults(TableBuilder tables)
    {
        var levels = tables.Rows("UpgradeConfig");
        foreach (var (before, row) in levels.Index())
        {
            // Index counts from 0, so the first row must have the key 1. If level 3 is missing,
            // the row with key 4 is reported, and so is each row after it, because all are one
            // place too early.
            if (row.Key != $"{before + 1}")
                yield return Format(row, "UpgradeConfig", $"is out of order; expected level {before + 1}");
            if (!int.TryParse(row["Experience"], out var experience) || experience <= 0)
                yield return Format(row, "UpgradeConfig", "needs an Experience above 0");
        }
        // The second argument of Range is a count, so this covers Room2 to Room6. Both 0 and 2
        // levels for a room are errors. The message has no place in a table, because there may be
        // no row to point to.
        foreach (var room in Enumerable.Range(2, 5).Select(static number => $"Room{number}"))
            if (levels.Count(row => row["UnlockRoomKey"] == room) is not 1 and var count)
                yield return $"UpgradeConfig: {count} levels instead of one unlock {room}";
    }

    // Finds items with an id that already belongs to a video ad.
    static IEnumerable<string> FindVideoIdClashes(TableBuilder tables)
    {
        // Only rows with getType 2 matter: the same low id is accepted for an item that is
        // obtained in another way. With a video, 12 is reported and 13 is not.
        foreach (var (table, id) in new[] { ("PutItem", "useKey"), ("DressAssets", "id") })
            foreach (var row in tables.Rows(table))
                if (row["getType"] == VideoUnlockType && int.TryParse(row[id], out var number) && number <= MaxVideoAdPlacementId)
                    yield return Format(row, table, $"can't be unlocked by a video, because {id} {number} is reserved for a place with videos");
    }

    static IEnumerable<string> FindContestFaults(TableBuilder tables)
    {
        // Furniture is known by its useKey, clothes by their id. The values "" and "0" are added
        // so that a contest can leave some of its five rewards out.
        var prizes = tables.Rows("PutItem").Select(static row => row["useKey"])
            .Concat(tables.Rows("DressAssets").Select(static row => row["id"])).Append("").Append("0").ToHashSet();
        foreach (var table in new[] { "ContestConfig", "ContestVoteConfig" })
            foreach (var row in tables.Rows(table))
                foreach (var prize in Enumerable.Range(1, 5).Select(number => row[$"rewardId{number}"]).Where(prize => !prizes.Contains(prize)))
                    yield return Format(row, table, $"the reward {prize} doesn't exist");
        // The first row of a styleType decides its type. With the types 1, 1, 2 in one group, only
        // the third row is reported.
        foreach (var style in tables.Rows("ContestConfig").GroupBy(static row => row["styleType"]))
            foreach (var row in style.Where(row => row["type"] != style.First()["type"]))
                yield return Format(row, "ContestConfig", $"styleType {style.Key} is already used by contests of another type");
    }

    // Finds decorating tasks that are missing from the lists in the table ParaConfig.
    static IEnumerable<string> FindUnlistedMatchTasks(TableBuilder tables)
    {
        // A task counts as listed if it is in either of these two rows.
        var named = tables.Rows("ParaConfig").Where(static row => row.Key is "10016" or "10022")
            .SelectMany(static row => row.GetList("para")).ToHashSet();
        return tables.Rows("MatchTask").Where(row => !named.Contains(row.Key))
            .Select(static row => Format(row, "MatchTask", "must be listed in ParaConfig 10022: otherwise, others would repeat before it appears"));
    }

    static IEnumerable<string> FindTaskFaults(TableBuilder tables)
    {
        var rewarded = tables.Rows("DailyTaskRewardConfig").Select(static row => row["difficulty"]).ToHashSet();
        foreach (var row in tables.Rows("DailyTaskConfig"))
        {
            // TryParse accepts any number that fits the enum, even one without a member, so
            // IsDefined is needed to reject it.
            if (!Enum.TryParse<TaskType>(row["taskIntId"], out var type) || !Enum.IsDefined(type))
                yield return Format(row, "DailyTaskConfig", $"the code has no TaskType {row["taskIntId"]}: players couldn't complete this task");
            // The two lists belong together by position, but only their lengths are compared:
            // three difficulties with two doneTimes are reported.
            if (row.GetList("difficulty").Length != row.GetList("doneTime").Length)
                yield return Format(row, "DailyTaskConfig", "needs a doneTime for each difficulty");
            foreach (var difficulty in row.GetList("difficulty").Where(difficulty => !rewarded.Contains(difficulty)))
                yield return Format(row, "DailyTaskConfig", $"DailyTaskRewardConfig has no reward for difficulty {difficulty}");
        }
    }

    /// <summary>
    /// Returns every row but the first of each value: for 5, 7, 5, 5, the third and the fourth.
    /// Empty cells count as equal values too.
    /// </summary>
    static IEnumerable<TableRow> FindDuplicates(IReadOnlyList<TableRow> rows, string column) =>
        rows.GroupBy(row => row[column]).SelectMany(static same => same.Skip(1));

    /// <summary>
    /// StorePackChecks and StorePackColumns build their messages with this too.
    /// </summary>
    internal static string Format(TableRow row, string table, string fault) => $"{row.Place}: {table} {row.Key}, {fault}";
}
