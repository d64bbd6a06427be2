using Casolet.Engine;

namespace Casolet.Tabs;

/// <summary>
/// A catalogue: its tree of tabs, sub-tabs and things, and the red marks of what is new in it. A sub-tab with something new
/// marks its tab too, and the sub-tab that shows the whole tab.
/// </summary>
public abstract class BaseUpTabSystem : AbstractSystem
{
    /// <summary>The root of the tree.</summary>
    public virtual BaseTabSystemItemInfo tabsData { get; set; } = new();

    public Dictionary<int, BaseTabSystemItemInfo> catchTabDic { get; } = [];
    public Dictionary<int, BaseTabSystemItemInfo> catchSubTabDic { get; } = [];

    /// <summary>Everything that can ever be listed, by tab or sub-tab and then by its own number.</summary>
    public Dictionary<int, Dictionary<int, BaseTabSystemItemInfo>> assetsDic { get; protected set; } = [];

    /// <summary>"Decor" or "Dress".</summary>
    public string gameAssetType { get; protected set; } = "";

    /// <summary>The tab of each sub-tab.</summary>
    public Dictionary<int, int> tabIdDic { get; protected set; } = [];

    /// <summary>What the decorating guide points at.</summary>
    public StageObject? needCacheingTabObj { get; set; }
    public StageObject? needCacheingItemObj { get; set; }

    /// <summary>Tabs and sub-tabs with a red mark.</summary>
    public HashSet<int> redTabIds { get; } = [];

    /// <summary>The marked things of each tab or sub-tab.</summary>
    public Dictionary<int, HashSet<int>> assetRedItemsIds { get; } = [];
    public HashSet<int> assetRedItems { get; } = [];

    /// <summary>The tab that the catalogue opens next; 0 for none.</summary>
    public int jumpTab { get; set; }

    /// <summary>The thing in that tab for which it is opened; 0 for none.</summary>
    public int JumpThing { get; set; }

    /// <summary>Things whose cells appear one after another.</summary>
    public HashSet<int> animIdData { get; private set; } = [];

    StageObject? guidTransform;

    protected override void OnInit()
    {
        InitializationCacheData();
        BuildCache(tabsData);
        this.RegisterEvent<ThingUnlocked>(Follow);
        this.RegisterEvent<ThingMarked>(Follow);
    }

    /// <summary>Sets <see cref="tabsData"/>, <see cref="assetsDic"/>, <see cref="tabIdDic"/> and <see cref="gameAssetType"/>.</summary>
    public virtual void InitializationCacheData() { }

    /// <summary>The tab or sub-tab, its things marked as they are now; an empty one if there is none of that number.</summary>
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

    /// <summary>Takes the mark off a tab or sub-tab, and off those above it that have nothing else to show.</summary>
    public virtual void TryReMoveTabRedShowData(int tabId)
    {
        redTabIds.Remove(tabId);
        SendTabRed(tabId, false);
        var upperTab = TabId(tabId);
        if (upperTab != tabId)
        {
            redTabIds.Remove(upperTab);
            RefreshAllTab(false, upperTab);
            SendTabRed(upperTab, false);
        }
        foreach (var (holder, items) in assetRedItemsIds)
            if (items.Count > 0 && TabId(holder) != holder)
                MarkTabOf(holder);
    }

    /// <summary>Works out the mark of the sub-tab that shows the whole tab, the first of each.</summary>
    public virtual void RefreshAllTab(bool isAdd, int firstTabId)
    {
        if (catchTabDic.GetValueOrDefault(firstTabId)?.subtabs is not [var whole, .. var others])
            return;
        var isRed = isAdd || others.Exists(tab => redTabIds.Contains(tab.id));
        if (isAdd)
            redTabIds.Add(whole.id);
        else if (!isRed)
            redTabIds.Remove(whole.id);
        SendTabRed(whole.id, isRed);
    }

    /// <summary>Puts an unlocked thing into the tree, or makes the one that is there the player's.</summary>
    public virtual void RefreshData(UnLockedAssetInfo info)
    {
        // What no table knows has no node to show.
        if (info.gameAssetType != gameAssetType || info.tabItemInfo.infoType != TabSystemInfoType.AssetItem)
            return;
        if (catchSubTabDic.TryGetValue(info.belongTabType, out var subTab))
            HandleItemUpdateAtSubTab(subTab, info.tabItemInfo);
        else if (catchTabDic.TryGetValue(info.belongTabType, out var tab))
            HandleItemUpdateAtTab(tab, info.tabItemInfo);
    }

    /// <summary>The tab of a sub-tab; any other number is its own.</summary>
    public virtual int TabId(int id) => tabIdDic.GetValueOrDefault(id, id);

    public virtual void HandleItemUpdateAtSubTab(BaseTabSystemItemInfo target, BaseTabSystemItemInfo item) => Update(target, item);

    public virtual void HandleItemUpdateAtTab(BaseTabSystemItemInfo target, BaseTabSystemItemInfo item) => Update(target, item);

    /// <summary>Lists a new thing among those of its whole tab.</summary>
    public virtual void AllTabAddItem(BaseTabSystemItemInfo item)
    {
        if (tabIdDic.TryGetValue(item.belongTabIntId, out var tabId)
            && catchTabDic.GetValueOrDefault(tabId)?.subtabs is [{ subtabs: { Count: > 0 } all }, ..])
            Insert(all, item);
    }

    /// <summary>The thing as an unlocked one; an empty node if no table knows it.</summary>
    public virtual BaseTabSystemItemInfo GetBaseTabSystemItemInfoByAssetId(int tabId, int itemId)
    {
        if (assetsDic.GetValueOrDefault(tabId)?.GetValueOrDefault(itemId) is not { } item)
            return new();
        item.infoType = TabSystemInfoType.AssetItem;
        item.getType = BaseGameAsset.Owned;
        return item;
    }

    /// <summary>The tab to open next, which is then forgotten.</summary>
    public int TakeJumpTab()
    {
        var tab = jumpTab;
        jumpTab = 0;
        return tab;
    }

    /// <summary>The thing to show in that tab, which is then forgotten.</summary>
    public int TakeJumpThing()
    {
        var thing = JumpThing;
        JumpThing = 0;
        return thing;
    }

    public void SetAnimIdData(HashSet<int> ids) => animIdData = ids;

    /// <summary>Marks every tab and sub-tab that holds something new and has no mark yet.</summary>
    public void RefreshOnAddTabRedShowData()
    {
        foreach (var (holder, items) in assetRedItemsIds)
            if (items.Count == 0)
                redTabIds.Remove(holder);
            else if (redTabIds.Add(holder) && TabId(holder) != holder)
                MarkTabOf(holder);
    }

    public void AddRedShow(int tabId, int assetId)
    {
        var isHolderKnown = assetRedItemsIds.ContainsKey(tabId);
        Mark(tabId, assetId);
        if (isHolderKnown)
            SendItemRed(assetId, true);
        SendTabRed(tabId, true);
        if (!isHolderKnown)
            SendItemRed(assetId, true);
        RefreshOnAddTabRedShowData();
    }

    public void RemoveRedShow(int tabId, int assetId)
    {
        if (!assetRedItemsIds.TryGetValue(tabId, out var items))
            return;
        items.Remove(assetId);
        assetRedItems.Remove(assetId);
        SendItemRed(assetId, false);
        if (items.Count == 0)
            TryReMoveTabRedShowData(tabId);
    }

    public void SetGuidTransform(StageObject? transform) => guidTransform = transform;

    public StageObject? GetGuidTransform() => guidTransform;

    /// <summary>After those of the same place.</summary>
    protected static void Insert(List<BaseTabSystemItemInfo> items, BaseTabSystemItemInfo item)
    {
        var later = items.FindIndex(other => other.index > item.index);
        items.Insert(later < 0 ? items.Count : later, item);
    }

    void Follow(ThingUnlocked thing)
    {
        if (thing.AssetType == gameAssetType)
            RefreshData(new(gameAssetType, thing.Tab, GetBaseTabSystemItemInfoByAssetId(thing.Tab, thing.Id)));
    }

    void Follow(ThingMarked thing)
    {
        if (thing.AssetType != gameAssetType)
            return;
        if (thing.IsNew)
            AddRedShow(thing.Tab, thing.Id);
        else
            RemoveRedShow(thing.Tab, thing.Id);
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

    void MarkTabOf(int subTab)
    {
        var tab = TabId(subTab);
        redTabIds.Add(tab);
        RefreshAllTab(true, tab);
        SendTabRed(tab, true);
    }

    void SendTabRed(int tabId, bool show) => this.SendEvent(new RefreshRed(true, tabId, show));

    void SendItemRed(int itemId, bool show) => this.SendEvent(new RefreshRed(false, itemId, show));
}
