using Casolet.Config;

namespace Casolet.Tabs;

/// <summary>Query for the numeric IDs of all tabs and sub-tabs in the clothes catalogue, by their text keys.</summary>
public sealed class DressUpTabDataCacheQuery : Query<Dictionary<string, int>>
{
    protected override Dictionary<string, int> OnDo()
    {
        var tabs = new Dictionary<string, int>();
        foreach (var row in DressUpTabTemplateByte.Instance?.Lis("") ?? [])
            tabs.TryAdd(row.key, row.id);
        foreach (var row in DressUpSubTabTemplateByte.Instance?.Lis("") ?? [])
            tabs.TryAdd(row.key, row.id);
        return tabs;
    }
}

/// <summary>Query for the numeric ID of a tab or sub-tab in the clothes catalogue. The result is 0 for an unknown key.</summary>
public sealed class DressUpTabIntIdQuery(string tabKey) : Query<int>
{
    protected override int OnDo() => this.GetModel<TabCacheIngModel>().dressUpTabDataCache.GetValueOrDefault(tabKey);
}

/// <summary>Query for a dictionary that maps the ID of each sub-tab in the clothes catalogue to the ID of its tab.</summary>
public sealed class DressUpSubTabBelongDicQuery : Query<Dictionary<int, int>>
{
    protected override Dictionary<int, int> OnDo()
    {
        var tabs = new Dictionary<int, int>();
        foreach (var row in DressUpTabTemplateByte.Instance?.Lis() ?? [])
            foreach (var subTab in row.subTab)
                tabs.TryAdd(this.SendQuery(new DressUpTabIntIdQuery(subTab)), row.id);
        return tabs;
    }
}

/// <summary>Query for all clothes in the game, by tab or sub-tab ID and then by item ID. Includes items that the player doesn't own.</summary>
public sealed class DressUpAssetsCacheQuery : Query<Dictionary<int, Dictionary<int, BaseTabSystemItemInfo>>>
{
    protected override Dictionary<int, Dictionary<int, BaseTabSystemItemInfo>> OnDo()
    {
        var pieces = new Dictionary<int, Dictionary<int, BaseTabSystemItemInfo>>();
        foreach (var row in DressAssetRows.All)
        {
            var tab = DressAssetRows.GetTabId(row);
            if (tab == 0)
                this.LogError($"dressUp data is bug{row.order}");
            if (!pieces.TryGetValue(tab, out var listed))
                pieces[tab] = listed = [];
            listed[row.id] = CreateItem(row);
        }
        return pieces;
    }

    public static BaseTabSystemItemInfo CreateItem(DressAssetsTemplate row, int getType = 0) => new()
    {
        assetId = row.key,
        id = row.id,
        index = row.order,
        belongTabId = row.belongTab,
        belongTabIntId = DressAssetRows.GetTabId(row),
        getType = getType,
        imagePath = row.imagePath,
        imageName = row.imageName,
        bgImagePath = row.bgImagePath,
        bgImageName = row.bgImageName,
    };
}

/// <summary>Query for the icon that shows a piece of clothing as a reward. The result is empty if the item isn't in the given tab.</summary>
public sealed class DressUpAssetGetImageIconAndBgPathQuery(int belongTab, int assetId) : Query<AssetIconImageInfo>
{
    protected override AssetIconImageInfo OnDo() =>
        DressAssetRows.All.Find(row => row.id == assetId) is { } row && DressAssetRows.GetTabId(row) == belongTab
            ? new(row.imageName, "Atlas/DressUp/Texture/" + row.imagePath)
            : new("", "");
}
