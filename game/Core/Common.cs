using System.Numerics;
using Casolet.Engine;
using Casolet.Launcher;

namespace Casolet.Core;

/// <summary>What analytics calls a reward.</summary>
public enum RewardResourceType { Currency = 1, UserData, Furniture, Clothes, Pet }

/// <summary>Why something was gained or spent, as analytics names it.</summary>
public enum RewardResourceSource
{
    AddResource, AdLevelRewards, AdLoginRewards, AdNPCgift, AdOnlineReward, AdPopDiamond, AdShopDiamond, AdShopSuit, AdVotingTicket,
    AutoRestore, DailyTaskGiftReward, DailyTaskReward,
    Init = 13, JoinCompetition, LevelRewards, ListAdSubmit, LoginRewards, NPCgift, OnlineReward, ShopBuyItem, ShopBuySuit, ShopFreeDiamond,
    Voting, VotingRewards, AdballoonReward, LevelUpRewards,
}

/// <summary>Small things that all of the game uses.</summary>
public static class Common
{
    public static string GetPackageName() => Package.Name;

    /// <summary>Whether the screen is as wide as that of a tablet.</summary>
    public static bool IsIPad() => LaunchIpadScreen.IsIPad();

    public static RewardResourceType GetRewardResourceType(GetItemData itemData) => itemData.AssetType switch
    {
        "Decor" => RewardResourceType.Furniture,
        "Dress" => RewardResourceType.Clothes,
        _ => RewardResourceType.Currency,
    };

    public static string GetRewardResourceId(GetItemData itemData) => $"{itemData.AssetId}";

    /// <summary>Where interface objects must be to lie over something in the world.</summary>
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

    /// <summary>Up to n items, those first that were used least. What is to be ignored is taken out of the list.</summary>
    /// <param name="weightDic">How often each was used.</param>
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
