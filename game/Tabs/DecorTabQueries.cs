using Casolet.Config;

namespace Casolet.Tabs;

/// <summary>Query for the numeric IDs of all tabs and sub-tabs in the furniture catalogue, by their text keys.</summary>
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

/// <summary>Query for the numeric ID of a tab or sub-tab in the furniture catalogue. The result is 0 for an unknown key.</summary>
public sealed class DecorGetTabIntIdQuery(string tabStringId) : Query<int>
{
    protected override int OnDo() => this.GetModel<TabCacheIngModel>().decorTabDataCache.GetValueOrDefault(tabStringId);
}

/// <summary>Query for a dictionary that maps the ID of each sub-tab in the furniture catalogue to the ID of its tab.</summary>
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

/// <summary>Query for all furniture in the game, by sub-tab ID and then by item ID. Includes items that the player doesn't own.</summary>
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
            held[row.useKey] = CreateItem(row, row.key, holder);
        }
        return things;
    }

    public static BaseTabSystemItemInfo CreateItem(PutItemTemplate row, string assetId, int tabId, int getType = 0) => new()
    {
        assetId = assetId,
        id = row.useKey,
        index = row.order,
        belongTabId = row.belongTab,
        belongTabIntId = tabId,
        getType = getType,
        imagePath = row.imagePath,
        imageName = row.imageName,
        bgImagePath = row.bgImagePath,
        bgImageName = row.bgImageName,
    };
}

/// <summary>Query for the icon that shows a piece of furniture as a reward. The result is empty if the item isn't in the given tab.</summary>
public sealed class DecorAssetGetImageIconAndBgPathQuery(int belongTab, int assetId) : Query<AssetIconImageInfo>
{
    protected override AssetIconImageInfo OnDo() =>
        PutItemTemplateByte.Instance?.Lis("").Find(row => row.useKey == assetId) is { } row
        && this.SendQuery(new DecorGetTabIntIdQuery(row.belongTab)) == belongTab
            ? new(row.imageName, row.imagePath)
            : new("", "");
}
