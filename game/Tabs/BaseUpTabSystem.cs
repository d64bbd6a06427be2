namespace Casolet.Tabs;

/// <summary>
/// A catalogue of furniture or clothes: its tree of tabs, sub-tabs and items, and the red dots that mark new items. A sub-tab with a new
/// item also puts a red dot on its tab, and on the tab's "All" sub-tab.
/// </summary>
public abstract class BaseUpTabSystem : AbstractSystem
{
    /// <summary>Root of the catalogue's tree. Its children are the tabs.</summary>
    public virtual BaseTabSystemItemInfo tabsData { get; set; } = new();

    public Dictionary<int, BaseTabSystemItemInfo> catchTabDic { get; } = [];
    public Dictionary<int, BaseTabSystemItemInfo> catchSubTabDic { get; } = [];

    /// <summary>
    /// All items of the catalogue, whether the player owns them or not. The first key is the ID of their tab or sub-tab, the second is
    /// their own ID.
    /// </summary>
    public Dictionary<int, Dictionary<int, BaseTabSystemItemInfo>> assetsDic { get; protected set; } = [];

    /// <summary>Asset type of the items: "Decor" or "Dress".</summary>
    public string gameAssetType { get; protected set; } = "";

    /// <summary>Maps the ID of each sub-tab to the ID of the tab that contains it.</summary>
    public Dictionary<int, int> tabIdDic { get; protected set; } = [];

    /// <summary>The tab button and the item cell that the decorating tutorial points at.</summary>
    public StageObject? needCacheingTabObj { get; set; }
    public StageObject? needCacheingItemObj { get; set; }

    /// <summary>IDs of the tabs and sub-tabs that have a red dot.</summary>
    public HashSet<int> redTabIds { get; } = [];

    /// <summary>IDs of the items that have a red dot, by the ID of their tab or sub-tab.</summary>
    public Dictionary<int, HashSet<int>> assetRedItemsIds { get; } = [];
    public HashSet<int> assetRedItems { get; } = [];

    /// <summary>ID of the tab or sub-tab that the catalogue opens next. 0 for the default one.</summary>
    public int jumpTab { get; set; }

    /// <summary>IDs of the items whose cells appear one after another when a list opens.</summary>
    public HashSet<int> animIdData { get; private set; } = [];

    StageObject? guidTransform;

    protected override void OnInit()
    {
        InitializationCacheData();
        BuildCache(tabsData);
        this.RegisterEvent<ItemUnlockedEvent>(Follow);
        this.RegisterEvent<ItemRedDotChangedEvent>(Follow);
    }

    /// <summary>
    /// Loads the tabs and items. Overrides must set <see cref="tabsData"/>, <see cref="assetsDic"/>, <see cref="tabIdDic"/> and
    /// <see cref="gameAssetType"/>.
    /// </summary>
    public virtual void InitializationCacheData() { }

    /// <summary>Returns a tab or sub-tab, and updates the red dots that mark its new items.</summary>
    public virtual BaseTabSystemItemInfo GetAnyTabData(int tabId)
    {
        if (!catchTabDic.TryGetValue(tabId, out var tab) && !catchSubTabDic.TryGetValue(tabId, out tab))
            return new();
        foreach (var child in tab.subtabs ?? [])
            child.showRedPoint = assetRedItems.Contains(child.id);
        return tab;
    }

    public virtual BaseTabSystemItemInfo GetTabData(int tabId) => catchTabDic.GetValueOrDefault(tabId) ?? new();

    public virtual BaseTabSystemItemInfo GetSubTabData(int subTabId) => catchSubTabDic.GetValueOrDefault(subTabId) ?? new();

    public virtual void BuildCache(BaseTabSystemItemInfo root)
    {
        foreach (var tab in root.subtabs ?? [])
        {
            if (tab.infoType != TabSystemInfoType.Tab)
                continue;
            catchTabDic[tab.id] = tab;
            foreach (var subTab in tab.subtabs ?? [])
                if (subTab.infoType == TabSystemInfoType.SubTab)
                    catchSubTabDic[subTab.id] = subTab;
        }
        var holders = catchSubTabDic.Values.Concat(
            catchTabDic.Values.Where(static tab => tab.subtabs is [{ infoType: TabSystemInfoType.AssetItem }, ..]));
        foreach (var item in holders.SelectMany(static holder => holder.subtabs ?? []))
            if (item.showRedPoint)
                Mark(item.belongTabIntId, item.id);
        RefreshOnAddTabRedShowData();
    }

    /// <summary>
    /// Removes the red dot of a tab or sub-tab. For a sub-tab, also removes the red dots of its tab and of the "All" sub-tab, unless another sub-tab
    /// contains new items.
    /// </summary>
    public virtual void TryReMoveTabRedShowData(int tabId)
    {
        redTabIds.Remove(tabId);
        SetTabRedDotVisible(tabId, false);
        var upperTab = TabId(tabId);
        if (upperTab != tabId)
        {
            redTabIds.Remove(upperTab);
            RefreshAllTab(false, upperTab);
            SetTabRedDotVisible(upperTab, false);
        }
        foreach (var (holder, items) in assetRedItemsIds)
            if (items.Count > 0 && TabId(holder) != holder)
                AddRedDotToParentTab(holder);
    }

    /// <summary>Updates the red dot of a tab's "All" sub-tab, which is the first one.</summary>
    public virtual void RefreshAllTab(bool isAdd, int firstTabId)
    {
        if (catchTabDic.GetValueOrDefault(firstTabId)?.subtabs is not [var whole, .. var others])
            return;
        var isRed = isAdd || others.Exists(tab => redTabIds.Contains(tab.id));
        if (isAdd)
            redTabIds.Add(whole.id);
        else if (!isRed)
            redTabIds.Remove(whole.id);
        SetTabRedDotVisible(whole.id, isRed);
    }

    /// <summary>Adds an unlocked item to the catalogue's tree, or marks it as owned if it is already there.</summary>
    public virtual void RefreshData(UnLockedAssetInfo info)
    {
        // Ignore items that are missing in the game's data tables. Their entries are empty and can't be shown.
        if (info.gameAssetType != gameAssetType || info.tabItemInfo.infoType != TabSystemInfoType.AssetItem)
            return;
        if (catchSubTabDic.TryGetValue(info.belongTabType, out var subTab))
            HandleItemUpdateAtSubTab(subTab, info.tabItemInfo);
        else if (catchTabDic.TryGetValue(info.belongTabType, out var tab))
            HandleItemUpdateAtTab(tab, info.tabItemInfo);
    }

    /// <summary>Returns the ID of the tab that contains a sub-tab. Returns any other ID unchanged.</summary>
    public virtual int TabId(int id) => tabIdDic.GetValueOrDefault(id, id);

    public virtual void HandleItemUpdateAtSubTab(BaseTabSystemItemInfo target, BaseTabSystemItemInfo item) => Update(target, item);

    public virtual void HandleItemUpdateAtTab(BaseTabSystemItemInfo target, BaseTabSystemItemInfo item) => Update(target, item);

    /// <summary>Adds an item to the "All" sub-tab of its tab.</summary>
    public virtual void AllTabAddItem(BaseTabSystemItemInfo item)
    {
        if (tabIdDic.TryGetValue(item.belongTabIntId, out var tabId)
            && catchTabDic.GetValueOrDefault(tabId)?.subtabs is [{ subtabs: { Count: > 0 } all }, ..])
            Insert(all, item);
    }

    /// <summary>
    /// Called when the player has received an item. Returns its catalogue entry, marked as owned. For an unknown item, the entry is empty.
    /// </summary>
    public virtual BaseTabSystemItemInfo GetBaseTabSystemItemInfoByAssetId(int tabId, int itemId)
    {
        if (assetsDic.GetValueOrDefault(tabId)?.GetValueOrDefault(itemId) is not { } item)
            return new();
        item.infoType = TabSystemInfoType.AssetItem;
        item.getType = WayToObtain.Owned;
        return item;
    }

    /// <summary>Returns the ID of the tab to open next, and resets it to 0.</summary>
    public int TakeTabIdToOpen()
    {
        var tab = jumpTab;
        jumpTab = 0;
        return tab;
    }

    public void SetAnimIdData(HashSet<int> ids) => animIdData = ids;

    /// <summary>Adds a red dot to all tabs and sub-tabs that contain new items.</summary>
    public void RefreshOnAddTabRedShowData()
    {
        foreach (var (holder, items) in assetRedItemsIds)
            if (items.Count == 0)
                redTabIds.Remove(holder);
            else if (redTabIds.Add(holder) && TabId(holder) != holder)
                AddRedDotToParentTab(holder);
    }

    public void AddRedShow(int tabId, int assetId)
    {
        var isHolderKnown = assetRedItemsIds.ContainsKey(tabId);
        Mark(tabId, assetId);
        if (isHolderKnown)
            SetItemRedDotVisible(assetId, true);
        SetTabRedDotVisible(tabId, true);
        if (!isHolderKnown)
            SetItemRedDotVisible(assetId, true);
        RefreshOnAddTabRedShowData();
    }

    public void RemoveRedShow(int tabId, int assetId)
    {
        if (!assetRedItemsIds.TryGetValue(tabId, out var items))
            return;
        items.Remove(assetId);
        assetRedItems.Remove(assetId);
        SetItemRedDotVisible(assetId, false);
        if (items.Count == 0)
            TryReMoveTabRedShowData(tabId);
    }

    public void SetGuidTransform(StageObject? transform) => guidTransform = transform;

    public StageObject? GetGuidTransform() => guidTransform;

    /// <summary>Inserts an item in sort order, after the items with the same index.</summary>
    protected static void Insert(List<BaseTabSystemItemInfo> items, BaseTabSystemItemInfo item)
    {
        var later = items.FindIndex(other => other.index > item.index);
        items.Insert(later < 0 ? items.Count : later, item);
    }

    void Follow(ItemUnlockedEvent e)
    {
        if (e.AssetType == gameAssetType)
            RefreshData(new(gameAssetType, e.Tab, GetBaseTabSystemItemInfoByAssetId(e.Tab, e.Id)));
    }

    void Follow(ItemRedDotChangedEvent e)
    {
        if (e.AssetType != gameAssetType)
            return;
        if (e.IsNew)
            AddRedShow(e.Tab, e.Id);
        else
            RemoveRedShow(e.Tab, e.Id);
    }

    void Update(BaseTabSystemItemInfo target, BaseTabSystemItemInfo item)
    {
        var items = target.subtabs ??= [];
        if (items.Find(other => other.infoType == TabSystemInfoType.AssetItem && other.id == item.id) is { } there)
        {
            there.getType = item.getType;
            return;
        }
        Insert(items, item);
        AllTabAddItem(item);
    }

    void Mark(int holder, int itemId)
    {
        if (!assetRedItemsIds.TryGetValue(holder, out var items))
            assetRedItemsIds[holder] = items = [];
        items.Add(itemId);
        assetRedItems.Add(itemId);
    }

    void AddRedDotToParentTab(int subTab)
    {
        var tab = TabId(subTab);
        redTabIds.Add(tab);
        RefreshAllTab(true, tab);
        SetTabRedDotVisible(tab, true);
    }

    void SetTabRedDotVisible(int tabId, bool show) => this.SendEvent(new RefreshRed(true, tabId, show));

    void SetItemRedDotVisible(int itemId, bool show) => this.SendEvent(new RefreshRed(false, itemId, show));
}
