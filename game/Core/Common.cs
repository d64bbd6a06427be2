using Casolet.Launcher;

namespace Casolet.Core;

/// <summary>Kind of a reward, as reported to analytics.</summary>
public enum RewardResourceType { Currency = 1, UserData, Furniture, Clothes, Pet }

/// <summary>Why the player gained or spent something. Analytics receives the names of these values.</summary>
public enum RewardResourceSource
{
    AddResource, AdLevelRewards, AdLoginRewards, AdNPCgift, AdOnlineReward, AdPopDiamond, AdShopDiamond, AdShopSuit, AdVotingTicket,
    AutoRestore, DailyTaskGiftReward, DailyTaskReward,
    Init = 13, JoinCompetition, LevelRewards, ListAdSubmit, LoginRewards, NPCgift, OnlineReward, ShopBuyItem, ShopBuySuit, ShopFreeDiamond,
    Voting, VotingRewards, AdballoonReward, LevelUpRewards,
}

public static class Common
{
    public static string GetPackageName() => Package.Name;

    /// <summary>Whether the screen has the proportions of a tablet.</summary>
    public static bool IsIPad() => LaunchIpadScreen.IsIPad();

    public static RewardResourceType GetRewardResourceType(GetItemData itemData) => itemData.AssetType switch
    {
        "Decor" => RewardResourceType.Furniture,
        "Dress" => RewardResourceType.Clothes,
        _ => RewardResourceType.Currency,
    };

    public static string GetRewardResourceId(GetItemData itemData) => $"{itemData.AssetId}";

    /// <summary>Converts a position in the scene to the UI position that is at the same point of the screen.</summary>
    public static Vector3 WorldToUIWorldPosition(Vector3 worldPos, Camera worldCamera, Camera uiCamera) =>
        uiCamera.ScreenToWorld(worldCamera.WorldToScreen(worldPos)) with { Z = 0 };

    public static void Shuffle<T>(IList<T> list)
    {
        for (var i = 0; i < list.Count; i++)
        {
            var j = Random.Shared.Next(i, list.Count);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }

    /// <summary>Returns up to n items, preferably those that were used least. Also removes the ignored items from the given list.</summary>
    /// <param name="weightDic">How often each item has been used.</param>
    public static List<T> SelectItemByWeight<T>(
        int n, List<T> totalList, IReadOnlyDictionary<T, int> weightDic, IEnumerable<T>? ignoreList = null) where T : notnull
    {
        foreach (var ignored in ignoreList ?? [])
            totalList.Remove(ignored);
        var result = new List<T>();
        foreach (var group in totalList.GroupBy(item => weightDic.GetValueOrDefault(item)).OrderBy(static group => group.Key))
        {
            var missing = n - result.Count;
            if (missing <= 0)
                break;
            var items = group.ToList();
            if (items.Count > missing)
                Shuffle(items);
            result.AddRange(items.Take(missing));
        }
        return result;
    }
}
