using Casolet.Progression;
using Casolet.Tables;

namespace Casolet.Build;

/// <summary>
/// Checks rules for the tables of the catalog and the levels that concern several rows. The
/// game doesn't report such errors, but content would be missing.
/// </summary>
static class TableRules
{
    // The game uses ids from this one on for sub-tabs that show all items of a tab.
    const int FirstWholeTab = 21001;

    const string UnlockedByVideo = "2";
    const int LastVideoPlace = 12;

    // Values of getType with which players can get an item without a level or contest: they own it, receive it from the game, or buy it.
    static readonly string[] waysToObtain = ["1", "2", "3", "4", "6", "7", "8", "13", "14", "16"];

    public static IEnumerable<string> FindFaults(TableBuild tables) =>
    [
        .. FindLostFurniture(tables), .. FindLostTabs(tables), .. FindLevelFaults(tables), .. FindMistakenVideos(tables),
        .. FindContestFaults(tables), .. FindLateOrders(tables), .. FindTaskFaults(tables), .. PackRules.FindFaults(tables),
    ];

    static IEnumerable<string> FindLostFurniture(TableBuild tables)
    {
        var rewards = tables.Rows("UpgradeConfig").SelectMany(static row => row.Names("Rewards"))
            .Concat(tables.Rows("ContestConfig").Select(static row => row["rewardId1"])).ToHashSet();
        foreach (var row in tables.Rows("PutItem"))
        {
            if (row["belongTab"] == "")
                yield return Tell(row, "PutItem", "hangs in no sub-tab");
            if (!waysToObtain.Contains(row["getType"]) && !rewards.Contains(row.Key))
                yield return Tell(row, "PutItem", row["getType"] == ""
                    ? "is for a pack, and no row of DecorStoreConfig has it among its rewards"
                    : $"nobody can obtain it, with getType {row["getType"]} and at no level, nor in a contest");
        }
        foreach (var row in Repeated(tables.Rows("PutItem"), "useKey"))
            yield return Tell(row, "PutItem", $"another one has the useKey {row["useKey"]} already");
    }

    static IEnumerable<string> FindLostTabs(TableBuild tables)
    {
        var (tabs, subTabs) = (tables.Rows("PutItemUpTab"), tables.Rows("PutItemSubTab"));
        foreach (var subTab in subTabs)
        {
            var listing = string.Join(' ', tabs.Where(tab => tab.Names("subTab").Contains(subTab.Key)).Select(static tab => tab.Key));
            if (listing != subTab["belongTab"])
                yield return Tell(subTab, "PutItemSubTab", $"belongs to \"{subTab["belongTab"]}\", but is listed by \"{listing}\"");
        }
        foreach (var row in Repeated([.. tabs, .. subTabs], "id"))
            yield return Tell(row, "PutItemSubTab", $"another tab has the id {row["id"]} already");
        foreach (var row in subTabs.Where(static row => int.TryParse(row["id"], out var id) && id >= FirstWholeTab))
            yield return Tell(row, "PutItemSubTab", $"ids from {FirstWholeTab} on are the game's own");
    }

    static IEnumerable<string> FindLevelFaults(TableBuild tables)
    {
        var levels = tables.Rows("UpgradeConfig");
        foreach (var (before, row) in levels.Index())
        {
            if (row.Key != $"{before + 1}")
                yield return Tell(row, "UpgradeConfig", $"stands in the place of level {before + 1}");
            if (!int.TryParse(row["Experience"], out var experience) || experience <= 0)
                yield return Tell(row, "UpgradeConfig", "takes no experience");
        }
        foreach (var room in Enumerable.Range(2, 5).Select(static number => $"Room{number}"))
            if (levels.Count(row => row["UnlockRoomKey"] == room) is not 1 and var count)
                yield return $"UpgradeConfig: {count} levels open {room}";
    }

    // After a video, only an id tells the game what it was for. Low ids stand for places in the game, the others for items.
    static IEnumerable<string> FindMistakenVideos(TableBuild tables)
    {
        foreach (var (table, id) in new[] { ("PutItem", "useKey"), ("DressAssets", "id") })
            foreach (var row in tables.Rows(table))
                if (row["getType"] == UnlockedByVideo && int.TryParse(row[id], out var number) && number <= LastVideoPlace)
                    yield return Tell(row, table, $"a video unlocks it, but {id} {number} stands for a place of videos");
    }

    static IEnumerable<string> FindContestFaults(TableBuild tables)
    {
        var prizes = tables.Rows("PutItem").Select(static row => row["useKey"])
            .Concat(tables.Rows("DressAssets").Select(static row => row["id"])).Append("").Append("0").ToHashSet();
        foreach (var table in new[] { "ContestConfig", "ContestVoteConfig" })
            foreach (var row in tables.Rows(table))
                foreach (var prize in Enumerable.Range(1, 5).Select(number => row[$"rewardId{number}"]).Where(prize => !prizes.Contains(prize)))
                    yield return Tell(row, table, $"there is no thing {prize} to win");
        foreach (var style in tables.Rows("ContestConfig").GroupBy(static row => row["styleType"]))
            foreach (var row in style.Where(row => row["type"] != style.First()["type"]))
                yield return Tell(row, "ContestConfig", $"style {style.Key} is already one of the other type");
    }

    // The town first offers the orders in these two settings, and then random ones.
    static IEnumerable<string> FindLateOrders(TableBuild tables)
    {
        var named = tables.Rows("ParaConfig").Where(static row => row.Key is "10016" or "10022")
            .SelectMany(static row => row.Names("para")).ToHashSet();
        return tables.Rows("MatchTask").Where(row => !named.Contains(row.Key))
            .Select(static row => Tell(row, "MatchTask", "isn't named in ParaConfig 10022: others would come twice before it"));
    }

    static IEnumerable<string> FindTaskFaults(TableBuild tables)
    {
        var rewarded = tables.Rows("DailyTaskRewardConfig").Select(static row => row["difficulty"]).ToHashSet();
        foreach (var row in tables.Rows("DailyTaskConfig"))
        {
            if (!Enum.TryParse<TaskType>(row["taskIntId"], out var type) || !Enum.IsDefined(type))
                yield return Tell(row, "DailyTaskConfig", $"the code has no TaskType {row["taskIntId"]}: nobody could do it");
            if (row.Names("difficulty").Length != row.Names("doneTime").Length)
                yield return Tell(row, "DailyTaskConfig", "needs a doneTime for each difficulty");
            foreach (var difficulty in row.Names("difficulty").Where(difficulty => !rewarded.Contains(difficulty)))
                yield return Tell(row, "DailyTaskConfig", $"DailyTaskRewardConfig has no reward for difficulty {difficulty}");
        }
    }

    static IEnumerable<TableRow> Repeated(IReadOnlyList<TableRow> rows, string column) =>
        rows.GroupBy(row => row[column]).SelectMany(static same => same.Skip(1));

    internal static string Tell(TableRow row, string table, string fault) => $"{row.Place}: {table} {row.Key}, {fault}";
}
