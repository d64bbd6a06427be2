using Casolet.Config;
using Casolet.Progression;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Decor;

/// <summary>
/// Query for the furniture catalogue with the items that the player can use. Each tab begins with a sub-tab that lists all items of the tab.
/// </summary>
/// <param name="needAllUnLock">Whether to unlock everything except pets.</param>
public sealed class DecorTabSystemCachePlayerTabDataQuery(bool needAllUnLock) : CatalogueContentsQuery(needAllUnLock)
{
    const int FirstAllItemsTabId = 21001;

    protected override int PetTab => DecorTabs.Pets;

    protected override IEnumerable<BaseTabSystemItemInfo> Tabs() =>
        (PutItemUpTabTemplateByte.Instance?.Lis() ?? []).Select(static row => new BaseTabSystemItemInfo
        {
            assetId = row.key,
            id = row.id,
            index = row.order,
            getType = row.getType,
            imagePath = row.ImagePath,
            imageName = row.ImageName,
            selectImageName = row.selectImageName,
            bgImageName = row.bgImageName,
            selectBgImageName = row.selectBgImageName,
        });

    protected override IEnumerable<BaseTabSystemItemInfo> SubTabs() =>
        (PutItemSubTabTemplateByte.Instance?.Lis() ?? []).Select(row => new BaseTabSystemItemInfo
        {
            assetId = row.key,
            id = row.id,
            index = row.order,
            belongTabId = row.belongTab,
            belongTabIntId = this.SendQuery(new DecorGetTabIntIdQuery(row.belongTab)),
            imageName = row.ImageName,
            selectImageName = row.selectImageName,
        });

    protected override IEnumerable<BaseTabSystemItemInfo> Items() =>
        (PutItemTemplateByte.Instance?.Lis() ?? []).Select(row => DecorUpTabSystemAssetsCacheQuery.CreateItem(
            row, $"{row.useKey}", this.SendQuery(new DecorGetTabIntIdQuery(row.belongTab)), row.getType));

    protected override BaseTabSystemItemInfo CreateAllItemsTab(BaseTabSystemItemInfo tab, int tabIndex) => new()
    {
        infoType = TabSystemInfoType.SubTab,
        assetId = tab.assetId + "sub_All",
        id = FirstAllItemsTabId + tabIndex,
        belongTabId = tab.assetId,
        belongTabIntId = this.SendQuery(new DecorGetTabIntIdQuery(tab.assetId)),
        imageName = "Icon_House_S000",
        selectImageName = "Icon_House_S000_s",
        subtabs = GetAggregatedItems(tab),
    };

    protected override (List<int> Owned, List<int> Red) GetOwnedAndNewItems(UnlockedItemModelBinaryObject unlocked)
    {
        // The pets that the player owns are listed as furniture, too.
        var known = unlocked.UnlockedGameCharacters.Select(static character => (int)character);
        unlocked.UnlockedHomeDecorItem.AddRange(known.Except(unlocked.UnlockedHomeDecorItem).ToArray());
        return (unlocked.UnlockedHomeDecorItem, unlocked.RedDotHomeDecorItem);
    }

    protected override bool IsOwnedFromStart(BaseTabSystemItemInfo item) => item.IsUsable;

    protected override void Unlock(BaseTabSystemItemInfo item) =>
        this.SendCommand(new UnlockDecorItemsCommand("Decor", item.belongTabIntId, item.id, false));
}
