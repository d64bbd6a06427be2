using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Tabs;

/// <summary>The numbers of the furniture tabs and sub-tabs by their keys.</summary>
public sealed class DecorTabDataCacheQuery : Query<Dictionary<string, int>>
{
    protected override Dictionary<string, int> OnDo()
    {
        var tabs = new Dictionary<string, int>();
        foreach (var row in PutItemUpTabTemplateByte.Instance?.Lis("") ?? [])
            tabs.TryAdd(row.key, row.id);
        foreach (var row in PutItemSubTabTemplateByte.Instance?.Lis("") ?? [])
            tabs.TryAdd(row.key, row.id);
        return tabs;
    }
}

/// <summary>The number of a furniture tab or sub-tab; 0 if there is none of that key.</summary>
public sealed class DecorGetTabIntIdQuery(string tabStringId) : Query<int>
{
    protected override int OnDo() => this.GetModel<TabCacheIngModel>().decorTabDataCache.GetValueOrDefault(tabStringId);
}

/// <summary>The tab of each sub-tab of the furniture catalogue.</summary>
public sealed class DecorSubTabBelongDicQuery : Query<Dictionary<int, int>>
{
    protected override Dictionary<int, int> OnDo()
    {
        var tabs = new Dictionary<int, int>();
        foreach (var row in PutItemUpTabTemplateByte.Instance?.Lis() ?? [])
            foreach (var subTab in row.subTab)
                tabs.TryAdd(this.SendQuery(new DecorGetTabIntIdQuery(subTab)), row.id);
        return tabs;
    }
}

/// <summary>All furniture there is, the player's or not, by sub-tab and number.</summary>
public sealed class DecorUpTabSystemAssetsCacheQuery : Query<Dictionary<int, Dictionary<int, BaseTabSystemItemInfo>>>
{
    protected override Dictionary<int, Dictionary<int, BaseTabSystemItemInfo>> OnDo()
    {
        var things = new Dictionary<int, Dictionary<int, BaseTabSystemItemInfo>>();
        foreach (var row in PutItemTemplateByte.Instance?.Lis() ?? [])
        {
            var holder = this.SendQuery(new DecorGetTabIntIdQuery(row.belongTab));
            if (!things.TryGetValue(holder, out var held))
                things[holder] = held = [];
            held[row.useKey] = new()
            {
                assetId = row.key,
                id = row.useKey,
                belongTabId = row.belongTab,
                belongTabIntId = holder,
                imagePath = row.imagePath,
                imageName = row.imageName,
                bgImagePath = row.bgImagePath,
                bgImageName = row.bgImageName,
                index = row.order,
            };
        }
        return things;
    }
}

/// <summary>The icon of a piece of furniture, for those who give it to the player.</summary>
public sealed class DecorAssetGetImageIconAndBgPathQuery(int belongTab, int assetId) : Query<AssetIconImageInfo>
{
    protected override AssetIconImageInfo OnDo() =>
        PutItemTemplateByte.Instance?.Lis("").Find(row => row.useKey == assetId) is { } row
        && this.SendQuery(new DecorGetTabIntIdQuery(row.belongTab)) == belongTab
            ? new(row.imageName, row.imagePath)
            : new("", "");
}
