using Casolet.Config;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Store;

// Most queries in this file read the stores' data tables. They run once, when the game starts, and their results are cached.

public sealed class CachingDecorStoreAssetIdAndConstQuery : Query<Dictionary<int, int>>
{
    protected override Dictionary<int, int> OnDo() =>
        (PutItemTemplateByte.Instance?.Lis("") ?? [])
            .Where(static row => row.getType == WayToObtain.Diamonds).ToDictionary(static row => row.useKey, static row => row.price);
}

public sealed class CachingDressUpStoreAssetIdAndConstQuery : Query<Dictionary<int, int>>
{
    protected override Dictionary<int, int> OnDo() =>
        (DressAssetsTemplateByte.Instance?.Lis("") ?? [])
            .Where(static row => row.getType == WayToObtain.Diamonds).ToDictionary(static row => row.id, static row => row.price);
}

/// <summary>Base of the queries that combine a store's data table with the player's purchases.</summary>
public class CachingStoreDataQuery : Query<StoreData>
{
    StyleStoreBinaryObject SavedPurchases => this.GetModel<StyleStoreModel>().SerializerData;

    protected override StoreData OnDo() => new();

    protected List<int> GetUnLockPacksId() => SavedPurchases.unLockPacksId ?? [];

    protected int GetAdsPackSuccessTimes(int packId) => SavedPurchases.adsPackBinaryObject?.Find(pack => pack.packId == packId)?.asdPassTimes ?? 0;

    protected List<int> GetPackUnLockItems(int packId) =>
        [.. SavedPurchases.diamondPackBinaryObject?.Find(pack => pack.packId == packId)?.unLockItemsAssetId ?? []];

    /// <summary>Returns an item's icon and its catalogue tab.</summary>
    protected virtual IconNameAndTabId SelfQuery(int assetId) => IconNameAndTabId.Empty;

    /// <summary>Asset type of the store's items in <see cref="GetItemData"/>: "Decor" or "Dress".</summary>
    protected virtual string AssetType => "";

    /// <param name="rewardPrice">Diamond price of each item in <paramref name="rewardsId"/>. Empty for a pack that isn't sold for diamonds.</param>
    protected virtual (List<AssetDataInfo> Pieces, int Spent) ParseRewards(
        List<int> rewardsId, List<int> rewardPrice, int packId, bool packDone, string previewIconGgName, string diamondBuyIconGgName)
    {
        var bought = GetPackUnLockItems(packId);
        var owned = this.GetModel<UnlockedItemModel>();
        var pieces = new List<AssetDataInfo>();
        foreach (var (i, id) in rewardsId.Index())
        {
            var icon = SelfQuery(id);
            pieces.Add(new()
            {
                belongTab = icon.tabId,
                diamondCost = rewardPrice.ElementAtOrDefault(i),
                assetId = id,
                iconPath = icon.iconPath,
                iconName = icon.iconName,
                previewIconBgName = previewIconGgName,
                diamondBuyIconGgName = diamondBuyIconGgName,
                // Items that the player got in another way count as owned too, so that the player doesn't pay for them again.
                get = packDone || bought.Contains(id) || owned.IsUnlock(AssetType, id),
            });
        }
        return (pieces, pieces.Where(static piece => piece.get).Sum(static piece => piece.diamondCost));
    }

    /// <summary>Adds a pack of furniture or clothes to the store's data, with its items and its price.</summary>
    protected void Add(
        StoreData data, int id, StorePackageDataInfo row, List<int> rewards, Dictionary<int, int> prices,
        string previewIconGgName, string diamondBuyIconGgName)
    {
        var isForDiamonds = row.getType == WayToObtain.Diamonds;
        var costs = isForDiamonds ? rewards.ConvertAll(piece => GetPrice(piece, prices)) : [];
        if (isForDiamonds)
            row.price = costs.Sum();
        (row.assetDataInfos, var spent) = ParseRewards(rewards, costs, id, GetUnLockPacksId().Contains(id), previewIconGgName, diamondBuyIconGgName);
        row.get = GetUnLockPacksId().Contains(id) || rewards.Count > 0 && row.assetDataInfos.TrueForAll(static piece => piece.get);
        row.currentCostCount = isForDiamonds ? spent : GetAdsPackSuccessTimes(id);
        data.storeDataInfos.TryAdd(id, row);
    }

    int GetPrice(int itemId, Dictionary<int, int> prices)
    {
        if (!prices.TryGetValue(itemId, out var price))
            this.LogWarning($"资源id为: {itemId} 的价格不存在 检查是否配置了或者是否配置正确");
        else if (price == 0)
            this.LogWarning($"资源id为: {itemId} 的价格为0 请检查是否配置了或者是否配置正确");
        return price;
    }
}

public sealed class CachingDecorStoreDataQuery : CachingStoreDataQuery
{
    protected override string AssetType => "Decor";

    protected override IconNameAndTabId SelfQuery(int assetId) => this.SendQuery(new DecorStyleStoreIconDataQuery(assetId));

    protected override StoreData OnDo()
    {
        var data = new StoreData();
        var prices = this.GetSystem<DecorStyleStoreSystem>().assetIdAndConst;
        foreach (var row in DecorStoreConfigTemplateByte.Instance?.Lis("") ?? [])
        {
            var pack = new StorePackageDataInfo
            {
                getType = row.getType,
                price = row.price,
                discount = row.discount,
                packageName = row.name,
                packageBgName = row.packBgName,
                iconName = row.packIconImageName,
                order = row.order,
            };
            Add(data, row.id, pack, [.. row.rewards], prices, row.previewIconBgName, row.diamondBugPreviewIconBgName);
        }
        return data;
    }
}

public sealed class CachingDressUpStoreDataQuery : CachingStoreDataQuery
{
    protected override string AssetType => "Dress";

    protected override IconNameAndTabId SelfQuery(int assetId) => this.SendQuery(new DressUpStyleStoreIconDataQuery(assetId));

    protected override StoreData OnDo()
    {
        var data = new StoreData();
        var prices = this.GetSystem<DressUpStyleStoreSystem>().assetIdAndConst;
        foreach (var row in DressUpStoreConfigTemplateByte.Instance?.Lis("") ?? [])
        {
            var pack = new StorePackageDataInfo
            {
                getType = row.getType,
                price = row.price,
                discount = row.discount,
                packageName = row.name,
                packageBgName = row.packBgName,
                iconName = row.packIconImageName,
                order = row.order,
            };
            Add(data, row.id, pack, [.. row.rewards], prices, row.previewIconBgName, row.diamondBugPreviewIconBgName);
        }
        return data;
    }
}

public sealed class DressUpStorePacksIdQuery : Query<List<int>>
{
    protected override List<int> OnDo() => [.. (DressUpStoreConfigTemplateByte.Instance?.Lis("") ?? []).Select(static row => row.id)];
}

public sealed class DressUpStoreNpcImageCachingDataQuery : Query<Dictionary<int, NpcImageData>>
{
    protected override Dictionary<int, NpcImageData> OnDo()
    {
        var images = new Dictionary<int, NpcImageData>();
        foreach (var row in DressUpStoreConfigTemplateByte.Instance?.Lis("") ?? [])
            images.TryAdd(row.id, new(row.NpcImageName));
        return images;
    }
}

public sealed class DecorStoreUnGetPackIconDataQuery : Query<List<IconImageDataInfo>>
{
    protected override List<IconImageDataInfo> OnDo() => StoreIcons.Of(this.GetSystem<DecorStyleStoreSystem>());
}

public sealed class DressUpStoreUnGetPackIconDataQuery : Query<List<IconImageDataInfo>>
{
    protected override List<IconImageDataInfo> OnDo() => StoreIcons.Of(this.GetSystem<DressUpStyleStoreSystem>());
}

static class StoreIcons
{
    public static List<IconImageDataInfo> Of(StyleStoreSystem store) =>
    [
        .. store.storeData.storeDataInfos.Where(static pack => !pack.Value.get)
            .Select(static pack => new IconImageDataInfo(pack.Key, pack.Value.iconName)),
    ];
}
