using Casolet.Progression;
using Casolet.Tabs;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Catalogue;

/// <summary>
/// A catalogue at the bottom of a page. It consists of a row of tabs, a row of sub-tabs, and a list of the items in the selected tab.
/// </summary>
public class BaseTabMainController : BaseStagehandBehaviourController
{
    const string GuideHandMotionId = "fingerIdSequence";
    const float TopWithoutTabs = 115;
    static readonly Wait scrollInertiaPause = Wait.Seconds(.3);

    public BaseTabController? tabController;
    public BaseSubTabController? subTabController;
    public ScrollView? scrollRect;
    public ScrollView? itemsScrollRect;
    public VerticalMoveAnimationController? verticalMoveAnimationController;
    /// <summary>Distance by which the catalogue is moved up on the match-task page, where the player furnishes a friend's room.</summary>
    public float localY;
    public StageObject? finger;
    public StageObject? firstTabGo;
    public StageObject? secondTabGo;
    public StageObject? line;
    public StageObject? hide;
    public DynamicTextureHolder? bg;
    public StageObject? itemRoot;

    Routine? stepwork;

    /// <summary>Id of the selected tab or sub-tab.</summary>
    [DataIgnore]
    public int currentTabType { get; private set; }

    protected override void Start() => OnStart();

    protected override void Enabled() => RegisterEvents();

    protected override void Disabled()
    {
        stepwork?.Stop();
        UnRegisterEvents();
    }

    public virtual void RegisterEvents()
    {
        this.RegisterEvent<TabItemClickInfo>(ItemClickEvent);
        this.RegisterEvent<UnlockRefreshTabItems>(UnLockRefreshAssetItems);
        this.RegisterEvent<FinishLoadingEvent>(_ => TabAnimPlay()).DisposeWhenDisabled(this);
        this.RegisterEvent<StartMatchTaskGuideOneStepEvent>(_ => ShowGuideHand()).DisposeWhenDisabled(this);
        this.RegisterEvent<StartMatchTaskGuideTwoStepEvent>(_ => FinishGuideHandStep()).DisposeWhenDisabled(this);
        this.RegisterEvent<MatchTaskGuideOverEvent>(_ => HideGuideHand()).DisposeWhenDisabled(this);
    }

    public virtual void UnRegisterEvents()
    {
        this.UnRegisterEvent<TabItemClickInfo>(ItemClickEvent);
        this.UnRegisterEvent<UnlockRefreshTabItems>(UnLockRefreshAssetItems);
    }

    public virtual void SetCurrentTabType(int tabType)
    {
        currentTabType = tabType;
        this.SendEvent(new SelectTab(tabType));
        StopInertia();
    }

    public virtual BaseTabSystemItemInfo? GetTabSystemItemsInfoData() => GetSelfTabSystem()?.tabsData;

    protected virtual void OnStart() => CreateBlueprints(GetTabSystemItemsInfoData(), -1);

    /// <summary>
    /// Creates the tabs and opens the tab or sub-tab with the id <paramref name="specifyTabId"/>, or the first one if there is no such tab.
    /// </summary>
    public virtual void CreateBlueprints(BaseTabSystemItemInfo? baseTabSystemItemInfo, int specifyTabId, Action? actionCallBack = null)
    {
        if (baseTabSystemItemInfo?.subtabs is not { Count: > 0 } tabs || tabController == null)
            return;
        var chosen = tabController.RefreshTabData(tabs, GetFirstTabId(specifyTabId));
        if (scrollRect?.Content is { } strip)
        {
            LayoutUpdater.ForceUpdate(strip);
            scrollRect.NormalizedPosition = scrollRect.NormalizedPosition with { X = tabController.MoveValue(chosen) };
        }
        var tab = tabs[chosen];
        if (tab.subtabs is not { Count: > 0 } children)
            return;
        var current = tab.id;
        var hasSubTabs = HasSubTabs(tab);
        if (hasSubTabs)
            current = children[subTabController?.RefreshTabData(children, specifyTabId) ?? 0].id;
        else
            ClearSecondTab();
        RefreshPos(hasSubTabs);
        SetCurrentTabType(current);
        actionCallBack?.Invoke();
    }

    public virtual int GetFirstTabId(int specifyTabId) => this.SendQuery(new TabGetTabIdByTabIdQuery(specifyTabId, GetSelfTabSystem()));

    public virtual void ItemClickEvent(TabItemClickInfo clicked) => RefreshUI(clicked);

    public virtual void RefreshUI(TabItemClickInfo clicked)
    {
        if (clicked.type == TabSystemInfoType.Tab)
            RefreshTab(clicked);
        else if (clicked.type == TabSystemInfoType.SubTab)
            RefreshSubTab(clicked);
    }

    public virtual BaseTabSystemItemInfo GetTabData(int tabId, BaseUpTabSystem? tabSystem) =>
        this.SendQuery(new TabSystemGetTabDataQuery(tabId, tabSystem));

    public virtual BaseTabSystemItemInfo GetSubTabData(int subTabId, BaseUpTabSystem? tabSystem) =>
        this.SendQuery(new TabSystemGetSubTabDataQuery(subTabId, tabSystem));

    public virtual void RefreshTab(TabItemClickInfo clicked)
    {
        var tab = GetTabData(clicked.tabType, GetSelfTabSystem());
        if (HasSubTabs(tab))
        {
            var children = tab.subtabs!;
            var isKnown = clicked.subTabType != 0 && children.Exists(child => child.id == clicked.subTabType);
            RefreshSubTab(isKnown ? clicked.subTabType : children[0].id, children, isKnown ? clicked.subTabType : 0);
            return;
        }
        ClearSecondTab();
        RefreshPos(false);
        SetCurrentTabType(clicked.tabType);
    }

    public virtual void RefreshSubTab(TabItemClickInfo clicked) => SetCurrentTabType(clicked.tabType);

    public virtual void RefreshSubTab(int tabType, List<BaseTabSystemItemInfo> subTabs, int selectId)
    {
        subTabController?.RefreshTabData(subTabs, selectId);
        RefreshPos(true);
        SetCurrentTabType(tabType);
    }

    public virtual void ClearSecondTab() => subTabController?.AllHide();

    public virtual void UnLockRefreshAssetItems(UnlockRefreshTabItems unlocked) { }

    /// <summary>Whether the items of a tab are divided into sub-tabs.</summary>
    protected virtual bool HasSubTabs(BaseTabSystemItemInfo tab) => tab.subtabs is [{ infoType: TabSystemInfoType.SubTab }, ..];

    /// <summary>Adjusts the layout for a tab with or without sub-tabs.</summary>
    public virtual void RefreshPos(bool hasSubTabs) { }

    /// <summary>Returns the system that contains the tabs and items of this catalogue.</summary>
    public virtual BaseUpTabSystem? GetSelfTabSystem() => null;

    /// <summary>Disables inertia for a moment, so that the list doesn't continue to scroll after the player has switched to another tab.</summary>
    public void StopInertia()
    {
        stepwork?.Stop();
        stepwork = Run(Switch());
    }

    public void TabAnimPlay() => verticalMoveAnimationController?.StartAnimation();

    /// <summary>Hides the tabs and sub-tabs, so that only the list of items remains.</summary>
    public void HideTab()
    {
        StopInertia();
        foreach (var part in (StageObject?[])[firstTabGo, secondTabGo, line, hide])
            part?.SetActive(false);
        itemRoot?.LocalPosition = itemRoot.LocalPosition with { Y = TopWithoutTabs };
        bg?.LoadDynamicTexture("Atlas/MatchTask/UIMarchTask", "Img_March_Bg", isNullSet: true);
    }

    IEnumerator Switch()
    {
        if (itemsScrollRect == null)
            yield break;
        itemsScrollRect.HasInertia = false;
        try
        {
            yield return scrollInertiaPause;
        }
        finally
        {
            itemsScrollRect.HasInertia = true;
        }
    }

    void ShowGuideHand()
    {
        const GuideType guide = GuideType.MatchTaskNotEnforceGuideOne;
        if (this.GetSystem<GuideSystem>().IsGuideFinished(guide))
            return;
        this.SendCommand(new ReportGuideStartCommand(guide));
        new Sequence().InsertCallback(.1, () => finger?.SetActive(true)).InsertCallback(2.1, () => finger?.SetActive(false))
            .InsertCallback(3.1, () => finger?.SetActive(true)).InsertCallback(5.1, () => finger?.SetActive(false)).Named(GuideHandMotionId);
        if (this.SendQuery(new DecorsUpTabGetGuideItemPos()) is { } target)
            finger?.Position = target.Position;
        this.GetModel<FriendRoomCatalogueModel>().NewGuideStep = 1;
        this.SendCommand(new GuideFinishedCommand(guide));
    }

    void FinishGuideHandStep()
    {
        var task = this.GetModel<FriendRoomCatalogueModel>();
        if (task.NewGuideStep != 1)
            return;
        HideGuideHand();
        task.NewGuideStep = 2;
    }

    void HideGuideHand()
    {
        Motions.Kill(GuideHandMotionId);
        finger?.SetActive(false);
    }
}
