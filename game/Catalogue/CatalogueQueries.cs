using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>Returns the items of a tab or sub-tab, for the list on the open page.</summary>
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

/// <summary>Whether a tab or sub-tab has a red mark because it contains something new.</summary>
public sealed class DecorTabRedShowQuery(int tabId) : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DecorSystem>().redTabIds.Contains(tabId);
}

public sealed class DressUpTabRedShowQuery(int tabId) : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpTabSystem>().redTabIds.Contains(tabId);
}

/// <summary>Returns the children of a tab or sub-tab: sub-tabs or items. These are the original objects, not copies.</summary>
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

/// <summary>Returns the id of the tab that contains a sub-tab. Any other id is returned unchanged.</summary>
public sealed class TabGetTabIdByTabIdQuery(int tabId, BaseUpTabSystem? tabSystem) : Query<int>
{
    protected override int OnDo() => tabSystem?.TabId(tabId) ?? tabId;
}

/// <summary>Returns the id of the tab that the furniture catalogue must show first, and clears it. 0 if no tab is set.</summary>
public sealed class GetDecorTabJumpTabIdQuery : Query<int>
{
    protected override int OnDo() => this.GetSystem<DecorSystem>().TakeJumpTab();
}

/// <summary>Returns the id of the tab that the clothes catalogue must show first, and clears it. 0 if no tab is set.</summary>
public sealed class GetDressUpTabJumpTabIdQuery : Query<int>
{
    protected override int OnDo() => this.GetSystem<DressUpTabSystem>().TakeJumpTab();
}

/// <summary>Returns the ids of the items whose cells appear one after another when their tab is opened. All others appear immediately.</summary>
public sealed class TabAnimDataQuery : Query<List<int>>
{
    protected override List<int> OnDo() => [.. CurrentCatalogue.Tabs.animIdData];
}

/// <summary>Whether an item's cell takes part in the opening animation of a tab, in which the cells appear one after another.</summary>
public sealed class TabCheckNeedMoveOutQuery(int id) : Query<bool>
{
    protected override bool OnDo() => CurrentCatalogue.Tabs.animIdData.Contains(id);
}

public sealed class DecorGetGuidPosQuery : Query<StageObject?>
{
    protected override StageObject? OnDo() => this.GetSystem<DecorSystem>().needCacheingItemObj;
}

public sealed class DecorGetTabGuidPosQuery : Query<StageObject?>
{
    protected override StageObject? OnDo() => this.GetSystem<DecorSystem>().needCacheingTabObj;
}

/// <summary>Returns the cell that the tutorial's hand points at. Before that, raises an event that lets the list choose a visible cell.</summary>
public sealed class DecorsUpTabGetGuideItemPos : Query<StageObject?>
{
    protected override StageObject? OnDo()
    {
        this.SendEvent(new TabAnimDone());
        return this.GetSystem<DecorSystem>().GetGuidTransform();
    }
}
