using Casolet.State;

namespace Casolet.Tabs;

/// <summary>Returns the catalogue's tabs, with the items that the player owns or can get by watching a video.</summary>
/// <param name="needAllUnLock">Whether to unlock all items except pets. Only for developers.</param>
public abstract class CatalogueContentsQuery(bool needAllUnLock) : Query<BaseTabSystemItemInfo>
{
    protected abstract int PetTab { get; }

    protected override BaseTabSystemItemInfo OnDo()
    {
        var unlocked = this.GetModel<UnlockedItemModel>();
        var (tabs, subTabs) = (Nodes(Tabs(), TabSystemInfoType.Tab), Nodes(SubTabs(), TabSystemInfoType.SubTab));
        foreach (var subTab in subTabs)
            tabs.Find(tab => tab.assetId == subTab.belongTabId)?.subtabs!.Add(subTab);
        var things = Items(unlocked.SerializerData).OrderBy(static thing => thing.index).ToLookup(static thing => thing.belongTabId);
        foreach (var holder in tabs.Concat(subTabs))
            holder.subtabs!.AddRange(things[holder.assetId]);
        foreach (var (place, tab) in tabs.Index())
            if (CreateAllItemsTab(tab, place) is { } whole)
                tab.subtabs!.Insert(0, whole);
        if (needAllUnLock)
            unlocked.Save();
        return new() { assetId = "Root", subtabs = tabs };
    }

    /// <summary>Returns all tabs. Their <see cref="BaseGameAsset.index"/> determines the order.</summary>
    protected abstract IEnumerable<BaseTabSystemItemInfo> Tabs();
    protected abstract IEnumerable<BaseTabSystemItemInfo> SubTabs();

    protected abstract IEnumerable<BaseTabSystemItemInfo> Items();

    /// <summary>Returns the sub-tab that lists all items of a tab, or null if the tab has no such sub-tab.</summary>
    /// <param name="tabIndex">Position of the tab among all tabs.</param>
    protected abstract BaseTabSystemItemInfo? CreateAllItemsTab(BaseTabSystemItemInfo tab, int tabIndex);

    /// <summary>Returns the IDs of all items that the player owns, and the IDs of new items, which are marked with a red dot.</summary>
    protected abstract (List<int> Owned, List<int> Red) GetOwnedAndNewItems(UnlockedItemModelBinaryObject unlocked);

    /// <summary>Whether every player owns the item from the start.</summary>
    protected virtual bool IsOwnedFromStart(BaseTabSystemItemInfo item) => false;

    /// <summary>Unlocks an item without saving the change.</summary>
    protected abstract void Unlock(BaseTabSystemItemInfo item);

    /// <summary>Returns all items of a tab. Skips the sub-tab "All", which would repeat them.</summary>
    internal static List<BaseTabSystemItemInfo> GetAggregatedItems(BaseTabSystemItemInfo tab) =>
    [
        .. tab.subtabs!.Where(static subTab => !subTab.assetId.EndsWith("sub_All", StringComparison.Ordinal))
            .SelectMany(static subTab => subTab.subtabs ?? []).OrderBy(static thing => thing.index),
    ];

    static List<BaseTabSystemItemInfo> Nodes(IEnumerable<BaseTabSystemItemInfo> rows, TabSystemInfoType type)
    {
        var nodes = rows.OrderBy(static row => row.index).ToList();
        foreach (var node in nodes)
            (node.infoType, node.subtabs) = (type, []);
        return nodes;
    }

    List<BaseTabSystemItemInfo> Items(UnlockedItemModelBinaryObject unlocked)
    {
        var (owned, red) = GetOwnedAndNewItems(unlocked);
        // Include the player's pets, which are saved in the list of characters.
        var (all, isNew) = (owned.Concat(unlocked.UnlockedGameCharacters.Select(static character => (int)character)).ToHashSet(), red.ToHashSet());
        // Call ToList, because each enumeration of Items() creates new objects, without the changes that are made below.
        var things = Items().ToList();
        foreach (var thing in things)
        {
            (thing.infoType, thing.showRedPoint) = (TabSystemInfoType.AssetItem, isNew.Contains(thing.id));
            if (needAllUnLock && thing.getType != WayToObtain.Owned && thing.belongTabIntId != PetTab)
            {
                Unlock(thing);
                thing.getType = WayToObtain.Owned;
            }
            if (IsOwnedFromStart(thing))
                thing.getType = WayToObtain.Owned;
            thing.CheckGetType(all);
        }
        return things.FindAll(static thing => thing.getType is WayToObtain.Video or WayToObtain.Owned);
    }
}
