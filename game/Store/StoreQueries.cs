using Casolet.State;
using Casolet.Tabs;
using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>Query for the store that sells a pack. For an unknown pack, returns the furniture store.</summary>
public sealed class PackIsDressUpStylePackQuery(int packId) : Query<StyleStoreSystem>
{
    protected override StyleStoreSystem OnDo() => this.SendQuery(new PackIsDressUpStylePackBoolQuery(packId))
        ? this.GetSystem<DressUpStyleStoreSystem>()
        : this.GetSystem<DecorStyleStoreSystem>();
}

public sealed class PackIsDressUpStylePackBoolQuery(int packId) : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpStyleStoreSystem>().dressUpPackId.Contains(packId);
}

/// <summary>The items of a pack, and how the player gets it: a value of <see cref="WayToObtain"/>.</summary>
public readonly record struct StoreAssetInfo(int buyType, List<AssetDataInfo> assetDataInfos);

public sealed class StoreGetAssetQuery(int packId) : Query<StoreAssetInfo>
{
    protected override StoreAssetInfo OnDo() => this.FindPack(packId) is { } pack ? new(pack.getType, pack.assetDataInfos) : new(0, []);
}

/// <summary>Query for the items of a pack, as data for list cells.</summary>
/// <param name="unNeedGetItem">Whether to leave out the items that the player owns.</param>
public sealed class PreviewAssetsInfoQuery(int packId, bool unNeedGetItem) : Query<List<PreviewItemDataInfo>>
{
    protected override List<PreviewItemDataInfo> OnDo() =>
        [.. from piece in this.FindPack(packId)?.assetDataInfos ?? []
            where !unNeedGetItem || !piece.get
            select new PreviewItemDataInfo(piece, packId, piece.belongTab == DecorTabs.LeftWallpapers)];
}

/// <summary>Query for the folder of a pack's item icons. Empty for furniture, whose icon paths are already complete.</summary>
public sealed class StyleStoreGetIconPathQuery(int packId) : Query<string>
{
    protected override string OnDo() => this.SendQuery(new PackIsDressUpStylePackBoolQuery(packId)) ? "Atlas/DressUp/Texture/" : "";
}

/// <param name="diamondText">Total price of the missing items if bought one by one.</param>
/// <param name="currentDiamondText">Price of the missing items if bought together, with the discount.</param>
/// <param name="discountText">The discount, such as "-20%".</param>
public readonly record struct DiamondAndDiscountDataInfo(string? diamondText, string? currentDiamondText, string? discountText);

public sealed class StyleStorePackGetDiamondAndDiscountQuery(int packId) : Query<DiamondAndDiscountDataInfo>
{
    protected override DiamondAndDiscountDataInfo OnDo() => this.FindPack(packId) is { } pack
        ? new($"{pack.price - pack.currentCostCount}", $"{pack.Cost}", $"{(int)MathF.Round((1 - pack.discount) * -100)}%")
        : default;
}

public readonly record struct StoreScrollPackageDataInfo(int buyState);

public readonly record struct NameAndBuyStateInfo(string packName, string bgName, StoreScrollPackageDataInfo scrollPackageData);

public sealed class StyleStorePackNameAndBuyStateQuery(int packId) : Query<NameAndBuyStateInfo>
{
    protected override NameAndBuyStateInfo OnDo() => this.FindPack(packId) is { } pack
        ? new(pack.packageName, pack.packageBgName,
            new((int)(pack.get ? BuyState.Get : pack.getType == WayToObtain.VideoPack ? BuyState.Ads : BuyState.Buy)))
        : new("", "", new((int)BuyState.None));
}

/// <summary>Query for the furniture packs, as data for list cells. Packs that the player owns come last.</summary>
public sealed class DecorStyleStorePackIdQuery : Query<List<ScrollItemDataBase>>
{
    protected override List<ScrollItemDataBase> OnDo()
    {
        var rows = new List<DecorStoreScrollItemDataInfo>();
        foreach (var (id, pack) in this.GetSystem<DecorStyleStoreSystem>().storeData.storeDataInfos)
        {
            var shown = this.SendQuery(new StyleStorePackNameAndBuyStateQuery(id));
            rows.Add(new(pack.order, shown.packName, id, shown.bgName, pack.getType, shown.scrollPackageData.buyState));
        }
        return [.. rows.OrderBy(static row => row.buyState == (int)BuyState.Get).ThenBy(static row => row.order)];
    }
}

/// <summary>Returns the outfits for the store's list. Outfits that the player owns come last.</summary>
public sealed class DressUpStyleStorePackIdQuery : Query<List<ScrollItemDataBase>>
{
    protected override List<ScrollItemDataBase> OnDo()
    {
        var rows = new List<DressUpStoreScrollItemDataInfo>();
        foreach (var (id, pack) in this.GetSystem<DressUpStyleStoreSystem>().storeData.storeDataInfos)
        {
            var shown = this.SendQuery(new StyleStorePackNameAndBuyStateQuery(id));
            rows.Add(new(pack.order, shown.packName, id, shown.bgName,
                this.SendQuery(new DressUpStyleStoreNpcImageDataQuery(id)).imageName, shown.scrollPackageData.buyState));
        }
        return [.. rows.OrderBy(static row => row.buyState == (int)BuyState.Get).ThenBy(static row => row.order)];
    }
}

public readonly record struct StoreGetAdsPackProgressDataInfo(int needCount, int currentCount);

/// <summary>Query for the number of videos that unlock an item pack, and the number that the player has watched.</summary>
public sealed class DressUpStoreGetAdsPackProgressQuery(int packId) : Query<StoreGetAdsPackProgressDataInfo>
{
    protected override StoreGetAdsPackProgressDataInfo OnDo() => this.FindPack(packId) is { } pack ? new(pack.price, pack.currentCostCount) : default;
}

public sealed class DressUpStyleStoreNpcImageDataQuery(int packId) : Query<NpcImageData>
{
    protected override NpcImageData OnDo() => this.GetSystem<DressUpStyleStoreSystem>().npcImagesData.GetValueOrDefault(packId, new(""));
}

public sealed class DecorStyleStoreIconDataQuery(int assetId) : Query<IconNameAndTabId>
{
    protected override IconNameAndTabId OnDo() =>
        this.GetModel<TabCacheIngModel>().decotAssetIdTabTypeCache.GetValueOrDefault(assetId, IconNameAndTabId.Empty);
}

public sealed class DressUpStyleStoreIconDataQuery(int assetId) : Query<IconNameAndTabId>
{
    protected override IconNameAndTabId OnDo() =>
        this.GetModel<TabCacheIngModel>().dressUpAssetIdTabTypeCache.GetValueOrDefault(assetId, IconNameAndTabId.Empty);
}

/// <summary>Query for the list that is currently open in the store.</summary>
public sealed class DressUpGetScrollRectQuery : Query<ScrollView?>
{
    protected override ScrollView? OnDo() => this.GetSystem<DressUpStyleStoreSystem>().scrollRect;
}

/// <summary>Query for the packs that the current page's store button shows: furniture or outfits. Null if the page has no such button.</summary>
public sealed class GetCurrentSceneIconDataQuery : Query<List<IconImageDataInfo>?>
{
    protected override List<IconImageDataInfo>? OnDo() =>
        this.GetSystem<GameSystem>().Page is not { HasStore: true } page ? null : page.Catalogue switch
        {
            PageCatalogue.Furniture => this.GetSystem<DecorStyleStoreSystem>().pubIconPathData,
            PageCatalogue.Clothes => this.GetSystem<DressUpStyleStoreSystem>().pubIconPathData,
            _ => null,
        };
}

/// <summary>Query for the icons of all packs that the player doesn't own yet, by pack ID.</summary>
public sealed class GetMainSceneIconDataQuery : Query<Dictionary<int, string>>
{
    protected override Dictionary<int, string> OnDo() =>
        this.GetSystem<DressUpStyleStoreSystem>().pubIconPathData
            .Concat(this.GetSystem<DecorStyleStoreSystem>().pubIconPathData)
            .ToDictionary(static icon => icon.packId, static icon => icon.iconPath);
}

/// <summary>Whether the store's back button leads to decorating or dressing up. The button then shows an arrow.</summary>
public sealed class StyleStoreBackIsArrowQuery : Query<bool>
{
    protected override bool OnDo() => this.SendQuery(new GetCurrentSceneIconDataQuery()) != null;
}

static class StorePackExtensions
{
    public static StorePackageDataInfo? FindPack(this IModelAndSystemUser member, int packId) =>
        member.SendQuery(new PackIsDressUpStylePackQuery(packId)).storeData.storeDataInfos.GetValueOrDefault(packId);
}
