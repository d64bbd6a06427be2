using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Tabs;

/// <summary>An item's icon, the background of the icon, and the tab that lists the item.</summary>
public readonly record struct IconNameAndTabId(string iconPath, string iconName, string iconBgPath, string iconBgName, int tabId)
{
    public static readonly IconNameAndTabId Empty = new("", "", "", "", 0);
}

/// <summary>Returns the icons of the furniture that is sold in packs, by item ID.</summary>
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

/// <summary>Returns the icons of the clothes that are sold in packs, by item ID.</summary>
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

/// <summary>
/// Returns the icon background of a piece of furniture in the popup that shows new items. Null if the item is in no pack of the style
/// store.
/// </summary>
public sealed class DecorStyleStoreGetAssetBgNameQuery(int assetId) : Query<string?>
{
    protected override string? OnDo() =>
        DecorStoreConfigTemplateByte.Instance?.Lis("").Find(pack => pack.rewards.Contains(assetId))?.assetGetIconBgName;
}

/// <summary>
/// Returns the icon background of a piece of clothing in the popup that shows new items. Null if the item is in no pack of the style store.
/// </summary>
public sealed class DressUpStyleStoreGetAssetBgNameQuery(int assetId) : Query<string?>
{
    protected override string? OnDo() =>
        DressUpStoreConfigTemplateByte.Instance?.Lis("").Find(pack => pack.rewards.Contains(assetId))?.assetGetIconBgName;
}
