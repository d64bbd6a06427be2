using Casolet.Config;

namespace Casolet.Tabs;

/// <summary>An item's icon, the background of the icon, and the tab that lists the item.</summary>
public readonly record struct IconNameAndTabId(string iconPath, string iconName, string iconBgPath, string iconBgName, int tabId)
{
    public static readonly IconNameAndTabId Empty = new("", "", "", "", 0);
}

/// <summary>Query for the icons of all furniture that the style store sells in packs, by item ID.</summary>
public sealed class DecorStyleStoreAssetIdAndTabIdQuery : Query<Dictionary<int, IconNameAndTabId>>
{
    protected override Dictionary<int, IconNameAndTabId> OnDo()
    {
        var tabs = this.GetModel<TabCacheIngModel>().decorTabDataCache;
        var icons = new Dictionary<int, IconNameAndTabId>();
        foreach (var row in PutItemTemplateByte.Instance?.Lis("") ?? [])
            if (row.getType is WayToObtain.VideoPack or WayToObtain.Diamonds)
                icons.TryAdd(row.useKey, new(row.imagePath, row.imageName, row.bgImagePath, row.bgImageName, tabs.GetValueOrDefault(row.belongTab)));
        return icons;
    }
}

/// <summary>Query for the icons of all clothes that the style store sells in packs, by item ID.</summary>
public sealed class DressUpStyleStoreAssetIdAndTabIdQuery : Query<Dictionary<int, IconNameAndTabId>>
{
    protected override Dictionary<int, IconNameAndTabId> OnDo()
    {
        var tabs = this.GetModel<TabCacheIngModel>().dressUpTabDataCache;
        var icons = new Dictionary<int, IconNameAndTabId>();
        foreach (var row in DressAssetsTemplateByte.Instance?.Lis("") ?? [])
            if (row.getType is WayToObtain.VideoPack or WayToObtain.Diamonds)
                icons.TryAdd(row.id, new(row.imagePath, row.imageName, row.bgImagePath, row.bgImageName, tabs.GetValueOrDefault(row.belongTab)));
        return icons;
    }
}

/// <summary>
/// Query for the name of the background image behind a furniture reward. Each pack in the style store has its own image. Null for furniture that
/// isn't part of a pack.
/// </summary>
public sealed class DecorStyleStoreGetAssetBgNameQuery(int assetId) : Query<string?>
{
    protected override string? OnDo() =>
        DecorStoreConfigTemplateByte.Instance?.Lis("").Find(pack => pack.rewards.Contains(assetId))?.assetGetIconBgName;
}

/// <summary>Query for the background image of a garment's icon. Null if the store doesn't sell the garment.</summary>
public sealed class DressUpStyleStoreGetAssetBgNameQuery(int assetId) : Query<string?>
{
    protected override string? OnDo() =>
        DressUpStoreConfigTemplateByte.Instance?.Lis("").Find(pack => pack.rewards.Contains(assetId))?.assetGetIconBgName;
}
