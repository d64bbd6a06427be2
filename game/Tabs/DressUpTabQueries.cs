using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Tabs;

/// <summary>Returns the IDs of the dress-up tabs and sub-tabs, by key.</summary>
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

/// <summary>Returns the ID of a dress-up tab or sub-tab. Returns 0 for an unknown key.</summary>
public sealed class DressUpTabIntIdQuery(string tabKey) : Query<int>
{
    protected override int OnDo() => this.GetModel<TabCacheIngModel>().dressUpTabDataCache.GetValueOrDefault(tabKey);
}

/// <summary>Returns a dictionary that maps the ID of each dress-up sub-tab to the ID of its tab.</summary>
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

/// <summary>Returns all clothes, whether the player owns them or not. The keys are the IDs of the tab or sub-tab and the item.</summary>
public sealed class DressUpAssetsCacheQuery : Query<Dictionary<int, Dictionary<int, BaseTabSystemItemInfo>>>
{
    protected override Dictionary<int, Dictionary<int, BaseTabSystemItemInfo>> OnDo()
    {
        var pieces = new Dictionary<int, Dictionary<int, BaseTabSystemItemInfo>>();
        foreach (var row in DressAssetRows.All)
        {
            var tab = DressAssetRows.TabOf(row);
            if (tab == 0)
                this.LogError($"dressUp data is bug{row.order}");
            if (!pieces.TryGetValue(tab, out var listed))
                pieces[tab] = listed = [];
            listed[row.id] = new()
            {
                assetId = row.key,
                id = row.id,
                belongTabId = row.belongTab,
                belongTabIntId = tab,
                imagePath = row.imagePath,
                imageName = row.imageName,
                bgImagePath = row.bgImagePath,
                bgImageName = row.bgImageName,
                index = row.order,
            };
        }
        return pieces;
    }
}

/// <summary>Returns the icon of a piece of clothing, to show it as a reward. Its names are empty if the item isn't in the given tab.</summary>
public sealed class DressUpAssetGetImageIconAndBgPathQuery(int belongTab, int assetId) : Query<AssetIconImageInfo>
{
    protected override AssetIconImageInfo OnDo() =>
        DressAssetRows.All.Find(row => row.id == assetId) is { } row && DressAssetRows.TabOf(row) == belongTab
            ? new(row.imageName, "Atlas/DressUp/Texture/" + row.imagePath)
            : new("", "");
}
