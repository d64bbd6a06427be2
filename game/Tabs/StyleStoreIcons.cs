using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Tabs;

/// <summary>A thing's icon, what lies behind it, and the tab that lists the thing.</summary>
public readonly record struct IconNameAndTabId(string iconPath, string iconName, string iconBgPath, string iconBgName, int tabId)
{
    public static readonly IconNameAndTabId Empty = new("", "", "", "", 0);
}

/// <summary>The furniture that comes in packs.</summary>
public sealed class DecorStyleStoreAssetIdAndTabIdQuery : Query<Dictionary<int, IconNameAndTabId>>
{
    protected override Dictionary<int, IconNameAndTabId> OnDo()
    {
        var tabs = this.GetModel<TabCacheIngModel>().decorTabDataCache;
        var icons = new Dictionary<int, IconNameAndTabId>();
        foreach (var row in PutItemTemplateByte.Instance?.Lis("") ?? [])
            if (row.getType is 7 or 8)
                icons.TryAdd(row.useKey, new(row.imagePath, row.imageName, row.bgImagePath, row.bgImageName, tabs.GetValueOrDefault(row.belongTab)));
        return icons;
    }
}

/// <summary>The clothes that come in packs.</summary>
public sealed class DressUpStyleStoreAssetIdAndTabIdQuery : Query<Dictionary<int, IconNameAndTabId>>
{
    protected override Dictionary<int, IconNameAndTabId> OnDo()
    {
        var tabs = this.GetModel<TabCacheIngModel>().dressUpTabDataCache;
        var icons = new Dictionary<int, IconNameAndTabId>();
        foreach (var row in DressAssetsTemplateByte.Instance?.Lis("") ?? [])
            if (row.getType is 7 or 8)
                icons.TryAdd(row.id, new(row.imagePath, row.imageName, row.bgImagePath, row.bgImageName, tabs.GetValueOrDefault(row.belongTab)));
        return icons;
    }
}

/// <summary>What lies behind a piece of furniture in the window that says it was won; null if no pack of the store says so.</summary>
public sealed class DecorStyleStoreGetAssetBgNameQuery(int assetId) : Query<string?>
{
    protected override string? OnDo() =>
        DecorStoreConfigTemplateByte.Instance?.Lis("").Find(pack => pack.rewards.Contains(assetId))?.assetGetIconBgName;
}

/// <summary>The same for clothes.</summary>
public sealed class DressUpStyleStoreGetAssetBgNameQuery(int assetId) : Query<string?>
{
    protected override string? OnDo() =>
        DressUpStoreConfigTemplateByte.Instance?.Lis("").Find(pack => pack.rewards.Contains(assetId))?.assetGetIconBgName;
}
