using Casolet.Engine;
using Casolet.State;

namespace Casolet.Tabs;

/// <summary>A catalogue as the player may see it: what is owned, and what a video gives. The tables say what there is.</summary>
/// <param name="needAllUnLock">Gives the player everything but the pets.</param>
public abstract class PlayerTabDataQuery(bool needAllUnLock) : Query<BaseTabSystemItemInfo>
{
    const int ForOneVideo = 2;

    protected abstract int PetTab { get; }

    protected override BaseTabSystemItemInfo OnDo()
    {
        var unlocked = this.GetModel<UnlockedItemModel>();
        var (tabs, subTabs) = (Nodes(Tabs(), TabSystemInfoType.Tab), Nodes(SubTabs(), TabSystemInfoType.SubTab));
        foreach (var subTab in subTabs)
            tabs.Find(tab => tab.assetId == subTab.belongTabId)?.subtabs!.Add(subTab);
        var things = Things(unlocked.SerializerData).OrderBy(static thing => thing.index).ToLookup(static thing => thing.belongTabId);
        foreach (var holder in tabs.Concat(subTabs))
            holder.subtabs!.AddRange(things[holder.assetId]);
        foreach (var (place, tab) in tabs.Index())
            if (WholeTab(tab, place) is { } whole)
                tab.subtabs!.Insert(0, whole);
        if (needAllUnLock)
            unlocked.Save();
        return new() { assetId = "Root", subtabs = tabs };
    }

    /// <summary>Each with its place among its neighbours.</summary>
    protected abstract IEnumerable<BaseTabSystemItemInfo> Tabs();
    protected abstract IEnumerable<BaseTabSystemItemInfo> SubTabs();

    protected abstract IEnumerable<BaseTabSystemItemInfo> Things();

    /// <summary>The sub-tab that lists all of a tab's things, if it has one.</summary>
    /// <param name="place">The tab's among the others.</param>
    protected abstract BaseTabSystemItemInfo? WholeTab(BaseTabSystemItemInfo tab, int place);

    /// <summary>What the player owns, and what is marked as new.</summary>
    protected abstract (List<int> Owned, List<int> Red) Belongings(UnlockedItemModelBinaryObject unlocked);

    /// <summary>Everybody has it.</summary>
    protected virtual bool IsFree(BaseTabSystemItemInfo thing) => false;

    /// <summary>Gives a thing to the player without saving that.</summary>
    protected abstract void Unlock(BaseTabSystemItemInfo thing);

    /// <summary>What the sub-tabs of a tab hold, but for the one that lists it already.</summary>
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

    List<BaseTabSystemItemInfo> Things(UnlockedItemModelBinaryObject unlocked)
    {
        var (owned, red) = Belongings(unlocked);
        // A pet has one number as a character and as a thing.
        var (all, isNew) = (owned.Concat(unlocked.UnlockedGameCharacters.Select(static character => (int)character)).ToHashSet(), red.ToHashSet());
        // As a list first: giving something to the player changes the record.
        var things = Things().ToList();
        foreach (var thing in things)
        {
            (thing.infoType, thing.showRedPoint) = (TabSystemInfoType.AssetItem, isNew.Contains(thing.id));
            if (needAllUnLock && thing.getType != BaseGameAsset.Owned && thing.belongTabIntId != PetTab)
            {
                Unlock(thing);
                thing.getType = BaseGameAsset.Owned;
            }
            if (IsFree(thing))
                thing.getType = BaseGameAsset.Owned;
            thing.CheckGetType(all);
        }
        return things.FindAll(static thing => thing.getType is ForOneVideo or BaseGameAsset.Owned);
    }
}
