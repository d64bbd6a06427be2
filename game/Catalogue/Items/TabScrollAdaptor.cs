using Casolet.State;
using Casolet.Tabs;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Catalogue;

/// <summary>The list of items in the current tab. When the tab is opened, the first items appear one after another.</summary>
public class TabScrollAdaptor : ScrollAdaptorControllerBase
{
    /// <summary>Number of items that appear per second. After a slow frame, several appear at the same time.</summary>
    const int ItemsShownPerSecond = 60;

    int tabId;
    bool init;
    Routine? animStepwork;
    Routine? refreshStepwork;
    bool isAppearAnimationPending;

    /// <summary>Whether a tab's opening animation is playing or about to start. Each cell is off the screen until the animation shows it.</summary>
    public static bool onNewShowItemsAnim { get; private set; }

    protected List<TabScrollItemDataInfo> Rows { get; private set; } = [];

    public virtual bool IsDecorsTab => true;

    protected override void Enabled()
    {
        this.RegisterEvent<SelectTab>(ChangeTab).DisposeWhenDisabled(this);
        this.RegisterEvent<RefreshTab>(RefreshTabData).DisposeWhenDisabled(this);
        this.RegisterEvent<ChangeSelectIcon>(ChangeSelectIcon).DisposeWhenDisabled(this);
        this.RegisterEvent<TabAnimDone>(OnTabAnimDone).DisposeWhenDisabled(this);
    }

    protected override void Disabled()
    {
        refreshStepwork?.Stop();
        if (!isAppearAnimationPending && animStepwork is not { IsDone: false })
            return;
        // End the animation completely, or the list's items would stay off the screen.
        animStepwork?.Stop();
        isAppearAnimationPending = false;
        EndAppearAnimation();
    }

    protected override void InitAllListItem() => init = true;

    protected override void OnStart() => Show(GetItemsOfTab(tabId));

    protected override void OnItemRender(ScrollListItem item, bool isRefresh)
    {
        base.OnItemRender(item, isRefresh);
        (item as CatalogueCell)?.SetScrollRect(mScrollView);
    }

    protected override void OnListRefresh()
    {
        if (!isAppearAnimationPending)
            return;
        isAppearAnimationPending = false;
        animStepwork = Run(Appear());
    }

    /// <summary>Enables or disables taps while items appear.</summary>
    protected virtual void LimitClicks(bool canClick)
    {
        maskClickGo?.IsHitTarget = !canClick;
        mScrollView?.Vertical = canClick;
    }

    public virtual void ChangeTab(SelectTab selected)
    {
        var isTask = this.GetSystem<GameSystem>().Page.IsForMatchTask;
        var isSame = selected.selectTabId == tabId;
        tabId = selected.selectTabId;
        if (!init || isSame && !isTask)
            return;
        if (tabId == DressUpTabs.PetOutfits && this.SendQuery(new TabItemsByTabGetDataQuery(DressUpTabs.Pets)).Count == 0)
        {
            this.SendEvent(new RefreshPetTextShow(true));
            return;
        }
        var rows = GetItemsOfTab(tabId);
        Show(rows);
        this.SendEvent(new RefreshPetTextShow(tabId is DecorTabs.Pets or DressUpTabs.Pets && rows.Count == 0));
    }

    public virtual void ChangeSelectIcon(ChangeSelectIcon changed)
    {
        foreach (var row in Rows)
            if (row.baseTabSystemItemInfo.id == changed.assetId)
            {
                row.selected = changed.selected;
                this.SendEvent(new RefreshItemSelect(changed.assetId));
            }
    }

    /// <summary>Reloads the list after the player has received a reward, but only if the tab now has more items.</summary>
    public virtual void RefreshTabData(RefreshTab e)
    {
        if (!init)
            return;
        if (tabId == DressUpTabs.PetOutfits)
        {
            var hasNoPets = this.SendQuery(new TabItemsByTabGetDataQuery(DressUpTabs.Pets)).Count == 0;
            this.SendEvent(new RefreshPetTextShow(hasNoPets));
            if (hasNoPets)
                return;
        }
        var rows = GetItemsOfTab(tabId);
        if (rows.Count > Rows.Count)
            ResetListData(Rows = rows);
    }

    /// <summary>Makes the tutorial's hand point at the first visible item that the player owns.</summary>
    public virtual void OnTabAnimDone(TabAnimDone e)
    {
        var first = ShownItems.OrderBy(static item => item.index)
            .FirstOrDefault(static item => item.data is TabScrollItemDataInfo { baseTabSystemItemInfo.getType: WayToObtain.Owned });
        if (first is not TabScrollItemController cell)
            return;
        this.SendCommand(new TabItemSetGuideTransformCommand(cell.guidRectTransform, IsDecorsTab));
        ListenToScrolling();
    }

    protected void ListenToScrolling()
    {
        if (mScrollView == null)
            return;
        mScrollView.Scrolled -= OnValueChange;
        mScrollView.Scrolled += OnValueChange;
    }

    protected virtual void OnValueChange(Vector2 position)
    {
        this.SendCommand(new TabItemSetGuideTransformCommand(null, IsDecorsTab));
        mScrollView!.Scrolled -= OnValueChange;
        FinishGuide();
    }

    protected virtual void FinishGuide() => this.SendCommand(new ContinueCatalogueGuideCommand());

    public void RefreshHeight()
    {
        refreshStepwork?.Stop();
        refreshStepwork = Run(RefreshHeightAfterLayout());
    }

    public void OnStartAnim()
    {
        onNewShowItemsAnim = true;
        animStepwork?.Stop();
        isAppearAnimationPending = true;
    }

    // Returns the items of a tab, without the furniture that a friend already has.
    List<TabScrollItemDataInfo> GetItemsOfTab(int tab)
    {
        var rows = this.SendQuery(new TabItemsByTabGetDataQuery(tab));
        if (this.GetSystem<GameSystem>().Page.IsForMatchTask)
            rows.RemoveAll(row => this.GetModel<FriendRoomCatalogueModel>().DefaultList.Contains(row.baseTabSystemItemInfo.id));
        return rows;
    }

    void Show(List<TabScrollItemDataInfo> rows)
    {
        Rows = rows;
        this.SendCommand(new SetAnimDataCommand(rows));
        OnStartAnim();
        Clear();
        ResetListData(rows);
        ScrollTo(0);
        RefreshHeight();
    }

    // Updates the list's height after two frames, when the layout is complete.
    IEnumerator RefreshHeightAfterLayout()
    {
        yield return null;
        yield return null;
        this.SendEvent<RefreshViewportHeight>();
        ScrollTo(0);
    }

    IEnumerator Appear()
    {
        LimitClicks(false);
        yield return null;
        var begun = Clock.Time;
        foreach (var (before, id) in this.SendQuery(new TabAnimDataQuery()).Index())
        {
            this.SendEvent(new ItemShowAnim(id));
            // Show the next item slightly early, rather than a whole frame late.
            while ((Clock.Time - begun) * ItemsShownPerSecond < before + .5)
                yield return null;
        }
        EndAppearAnimation();
    }

    void EndAppearAnimation()
    {
        LimitClicks(true);
        onNewShowItemsAnim = false;
    }
}
