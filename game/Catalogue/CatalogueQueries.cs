using Casolet.Decor;
using Casolet.DressUp;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>Query for the items in a tab or sub-tab of the open page's catalogue. Empty if the page has no catalogue.</summary>
public sealed class TabItemsByTabGetDataQuery(int tabId) : Query<List<TabScrollItemDataInfo>>
{
    protected override List<TabScrollItemDataInfo> OnDo() => this.GetSystem<GameSystem>().Page.Catalogue switch
    {
        PageCatalogue.Clothes => this.SendQuery(new DressUpTabDataQuery(tabId)),
        PageCatalogue.Furniture => this.SendQuery(new DecorTabDataQuery(tabId)),
        _ => [],
    };
}

public sealed class DecorTabDataQuery(int tabId) : Query<List<TabScrollItemDataInfo>>
{
    protected override List<TabScrollItemDataInfo> OnDo()
    {
        var used = this.GetSystem<DecorSystem>().UseInts.ToHashSet();
        return
        [
            .. this.SendQuery(new TabGetAnyTabDataQuery(false, tabId))
                .Select(thing => new TabScrollItemDataInfo(used.Contains(thing.id), thing)),
        ];
    }
}

public sealed class DressUpTabDataQuery(int tabId) : Query<List<TabScrollItemDataInfo>>
{
    protected override List<TabScrollItemDataInfo> OnDo()
    {
        var (player, partner) = this.SendQuery(new WornItemIdsQuery());
        return
        [
            .. this.SendQuery(new TabGetAnyTabDataQuery(true, tabId)).Select(thing => new DressUpTabScrollItemDataInfo(
                player.Contains(thing.id), partner.Contains(thing.id),
                this.SendQuery(new DressUpShowItemIconColorQuery(thing.belongTabIntId, thing.id)), thing)),
        ];
    }
}

/// <summary>Query that checks whether a tab or sub-tab has a red dot because it contains new furniture.</summary>
public sealed class DecorTabRedShowQuery(int tabId) : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DecorSystem>().redTabIds.Contains(tabId);
}

public sealed class DressUpTabRedShowQuery(int tabId) : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpTabSystem>().redTabIds.Contains(tabId);
}

/// <summary>Query for the contents of a tab or sub-tab: its sub-tabs or its items. The returned objects aren't copies.</summary>
public sealed class TabGetAnyTabDataQuery(bool isDressUpTab, int tabId) : Query<List<BaseTabSystemItemInfo>>
{
    protected override List<BaseTabSystemItemInfo> OnDo()
    {
        BaseUpTabSystem tabs = isDressUpTab ? this.GetSystem<DressUpTabSystem>() : this.GetSystem<DecorSystem>();
        return tabs.GetAnyTabData(tabId).subtabs ?? [];
    }
}

public sealed class TabSystemGetTabDataQuery(int tabId, BaseUpTabSystem? tabSystem) : Query<BaseTabSystemItemInfo>
{
    protected override BaseTabSystemItemInfo OnDo() => tabSystem?.GetTabData(tabId) ?? new();
}

public sealed class TabSystemGetSubTabDataQuery(int subTabId, BaseUpTabSystem? tabSystem) : Query<BaseTabSystemItemInfo>
{
    protected override BaseTabSystemItemInfo OnDo() => tabSystem?.GetSubTabData(subTabId) ?? new();
}

/// <summary>Query for the id of the tab that contains a sub-tab. If the given id isn't that of a sub-tab, returns it unchanged.</summary>
public sealed class TabGetTabIdByTabIdQuery(int tabId, BaseUpTabSystem? tabSystem) : Query<int>
{
    protected override int OnDo() => tabSystem?.TabId(tabId) ?? tabId;
}

/// <summary>Query for the id of the tab that the furniture catalogue opens first, or 0 if none was requested. Clears the request.</summary>
public sealed class GetDecorTabJumpTabIdQuery : Query<int>
{
    protected override int OnDo() => this.GetSystem<DecorSystem>().TakeTabIdToOpen();
}

/// <summary>Query for the id of the tab that the clothes catalogue opens first, or 0 if none was requested. Clears the request.</summary>
public sealed class GetDressUpTabJumpTabIdQuery : Query<int>
{
    protected override int OnDo() => this.GetSystem<DressUpTabSystem>().TakeTabIdToOpen();
}

/// <summary>Query for the ids of the items that take part in a tab's opening animation, in which the cells appear one after another.</summary>
public sealed class TabAnimDataQuery : Query<List<int>>
{
    protected override List<int> OnDo() => [.. CurrentPageCatalogue.Tabs.animIdData];
}

/// <summary>Query that checks whether an item is animated when its tab opens.</summary>
public sealed class TabCheckNeedMoveOutQuery(int id) : Query<bool>
{
    protected override bool OnDo() => CurrentPageCatalogue.Tabs.animIdData.Contains(id);
}

public sealed class DecorGetGuidPosQuery : Query<StageObject?>
{
    protected override StageObject? OnDo() => this.GetSystem<DecorSystem>().needCacheingItemObj;
}

public sealed class DecorGetTabGuidPosQuery : Query<StageObject?>
{
    protected override StageObject? OnDo() => this.GetSystem<DecorSystem>().needCacheingTabObj;
}

/// <summary>Query for the catalogue cell that a tutorial points at: the first visible item that the player owns.</summary>
public sealed class DecorsUpTabGetGuideItemPos : Query<StageObject?>
{
    protected override StageObject? OnDo()
    {
        this.SendEvent(new TabAnimDone());
        return this.GetSystem<DecorSystem>().GetGuidTransform();
    }
}
