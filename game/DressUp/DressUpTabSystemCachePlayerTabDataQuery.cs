/*
 * Gives CatalogueContentsQuery what is specific to clothes: tabs, sub-tabs and garments from the
 * configuration tables, the lists of owned and new ids, and the command that unlocks a garment. A
 * tab table without an instance counts as empty. DressUpTabSystem sends this query with false to
 * fill its catalogue, and with true to unlock everything.
 */
using Casolet.Config;
using Casolet.Progression;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.DressUp;

/// <summary>Query for the tabs of the clothes catalogue, with all clothes that the player owns or can unlock.</summary>
/// <param name="needAllUnLock">For developers: permanently unlocks everything except pets.</param>
public sealed class DressUpTabSystemCachePlayerTabDataQuery(bool needAllUnLock) : CatalogueContentsQuery(needAllUnLock)
{
    protected override int PetTab => DressUpTabs.Pets;

    protected override IEnumerable<BaseTabSystemItemInfo> Tabs() =>
        (DressUpTabTemplateByte.Instance?.Lis() ?? []).Select(static row => new BaseTabSystemItemInfo
        {
            assetId = row.key,
            id = row.id,
            index = row.order,
            getType = row.getType,
            imageName = row.ImageName,
            bgImageName = row.bgImageName,
            selectImageName = row.selectImageName,
            selectBgImageName = row.selectBgImageName,
        });

    /// <summary>
    /// The row names its parent tab by key, so a nested query looks up the parent's numeric id.
    /// </summary>
    protected override IEnumerable<BaseTabSystemItemInfo> SubTabs() =>
        (DressUpSubTabTemplateByte.Instance?.Lis() ?? []).Select(row => new BaseTabSystemItemInfo
        {
            assetId = row.key,
            id = row.id,
            index = row.order,
            belongTabId = row.belongTab,
            belongTabIntId = this.SendQuery(new DressUpTabIntIdQuery(row.belongTab)),
            imageName = row.ImageName,
            selectImageName = row.selectImageName,
        });

    protected override IEnumerable<BaseTabSystemItemInfo> Items()
    {
        // Default clothes aren't listed.
        var hidden = DefaultOutfits.Player().Concat(DefaultOutfits.Partner()).Select(static item => item.assetId).ToHashSet();
        // A default garment of one character is hidden for the other too, because both outfits
        // share one set.
        return DressAssetRows.All.Where(row => !hidden.Contains(row.id)).Select(static row => DressUpAssetsCacheQuery.CreateItem(row, row.getType));
    }

    /// <summary>
    /// Null means no extra sub-tab. A missing row also gives null, because null != true holds.
    /// AllTabAddItem finds the sub-tab by this fixed id.
    /// </summary>
    protected override BaseTabSystemItemInfo? CreateAllItemsTab(BaseTabSystemItemInfo tab, int tabIndex) =>
        DressUpTabTemplateByte.Instance?.Tem(tab.assetId)?.mergeData != true ? null : new()
        {
            infoType = TabSystemInfoType.SubTab,
            assetId = "sub_All",
            id = DressUpTabs.AllFaceAccessories,
            belongTabId = tab.assetId,
            subtabs = GetAggregatedItems(tab),
        };

    /// <summary>
    /// Both lists have the same type, so the compiler wouldn't notice if they were swapped.
    /// </summary>
    protected override (List<int> Owned, List<int> Red) GetOwnedAndNewItems(UnlockedItemModelBinaryObject unlocked) =>
        (unlocked.UnlockedDressUpItem, unlocked.RedDotDressUpItem);

    protected override void Unlock(BaseTabSystemItemInfo item) =>
        this.SendCommand(new UnlockDressItemCommand("Dress", item.belongTabIntId, item.id, save: false));
}
