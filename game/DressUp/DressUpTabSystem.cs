using Casolet.Tabs;

namespace Casolet.DressUp;

/// <summary>The catalogue of clothes: its tabs and items, and the red dots that mark new items.</summary>
public sealed class DressUpTabSystem : BaseUpTabSystem
{
    public override void InitializationCacheData()
    {
        tabsData = this.SendQuery(new DressUpTabSystemCachePlayerTabDataQuery(false));
        assetsDic = this.SendQuery(new DressUpAssetsCacheQuery());
        tabIdDic = this.SendQuery(new DressUpSubTabBelongDicQuery());
        gameAssetType = "Dress";
    }

    /// <summary>Does nothing: in this catalogue, a sub-tab that contains all items of its tab never shows a red dot.</summary>
    public override void RefreshAllTab(bool isAdd, int firstTabId) { }

    public override void AllTabAddItem(BaseTabSystemItemInfo item)
    {
        if (GameConst.FaceAccessoriesSubTabIntId.Contains(item.belongTabIntId)
            && catchSubTabDic.TryGetValue(DressUpTabs.AllFaceAccessories, out var all))
            Insert(all.subtabs ??= [], item);
    }

    public void UnLockAllData()
    {
        tabsData = this.SendQuery(new DressUpTabSystemCachePlayerTabDataQuery(true));
        BuildCache(tabsData);
    }
}
