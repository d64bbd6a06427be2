/*
 * Builds a tree from three config tables and the player's save: a root, its tabs, their sub-tabs
 * and the things in them. Rows are joined by the key of the tab they belong to. The order of steps
 * counts: sub-tabs are hung into tabs, things are filled in, and only then can the sub-tab with
 * everything be gathered. It is no mere reading, since it adds pets to the unlocked things and,
 * with needAllUnLock, unlocks the rest.
 */
using Casolet.Config;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.State;

namespace Casolet.Catalogue;

/// <summary>The furniture catalogue as the player may see it. Each tab begins with a sub-tab that lists all of its things.</summary>
/// <param name="needAllUnLock">Gives the player everything but the pets.</param>
public sealed class DecorTabSystemCachePlayerTabDataQuery(bool needAllUnLock) : Query<BaseTabSystemItemInfo>
{
    const int Owned = BaseGameAsset.Owned;
    const int PetTab = 20030;
    /// <summary>
    /// The places of the tabs are added to it: the first tab's whole list gets 21001, the third's
    /// 21003.
    /// </summary>
    const int FirstWholeTab = 21001;

    protected override BaseTabSystemItemInfo OnDo()
    {
        var unlocked = this.GetModel<UnlockedItemModel>();
        var tabs = Tabs();
        var subTabs = SubTabs();
        foreach (var subTab in subTabs)
            tabs.Find(tab => tab.assetId == subTab.belongTabId)?.subtabs!.Add(subTab);
        // Things is lazy; ToLookup runs it here, once, with the unlocking it does on the way. A
        // key without things later gives an empty group.
        var things = Things(unlocked.SerializerData).ToLookup(static thing => thing.belongTabId);
        foreach (var holder in tabs.Concat(subTabs))
            holder.subtabs!.AddRange(things[holder.assetId]);
        foreach (var (place, tab) in tabs.Index())
            tab.subtabs!.Insert(0, WholeTab(tab, FirstWholeTab + place));
        // The unlock commands are sent with false as their last argument; one Save follows them
        // all.
        if (needAllUnLock)
            unlocked.Save();
        return new() { assetId = "Root", subtabs = tabs };
    }

    static List<BaseTabSystemItemInfo> Tabs() =>
    [
        .. (PutItemUpTabTemplateByte.Instance?.Lis() ?? []).OrderBy(static row => row.order).Select(static row => new BaseTabSystemItemInfo
        {
            infoType = TabSystemInfoType.Tab,
            assetId = row.key,
            id = row.id,
            getType = row.getType,
            imagePath = row.ImagePath,
            imageName = row.ImageName,
            selectImageName = row.selectImageName,
            bgImageName = row.bgImageName,
            selectBgImageName = row.selectBgImageName,
            subtabs = [],
        }),
    ];

    List<BaseTabSystemItemInfo> SubTabs() =>
    [
        .. (PutItemSubTabTemplateByte.Instance?.Lis() ?? []).OrderBy(static row => row.order).Select(row => new BaseTabSystemItemInfo
        {
            infoType = TabSystemInfoType.SubTab,
            assetId = row.key,
            id = row.id,
            belongTabId = row.belongTab,
            belongTabIntId = this.SendQuery(new DecorGetTabIntIdQuery(row.belongTab)),
            imageName = row.ImageName,
            selectImageName = row.selectImageName,
            subtabs = [],
        }),
    ];

    /// <summary>
    /// Each sub-tab is in order by itself, but joined they aren't: 1, 4 and 2, 3 must be sorted
    /// into 1, 2, 3, 4. The things are the same objects as in the sub-tabs, so a changed mark shows
    /// in both lists.
    /// </summary>
    BaseTabSystemItemInfo WholeTab(BaseTabSystemItemInfo tab, int id) => new()
    {
        infoType = TabSystemInfoType.SubTab,
        assetId = tab.assetId + "sub_All",
        id = id,
        belongTabId = tab.assetId,
        belongTabIntId = this.SendQuery(new DecorGetTabIntIdQuery(tab.assetId)),
        imageName = "Icon_House_S000",
        selectImageName = "Icon_House_S000_s",
        subtabs = [.. tab.subtabs!.SelectMany(static subTab => subTab.subtabs ?? []).OrderBy(static thing => thing.index)],
    };

    /// <summary>
    /// Adds unlocked characters that the list lacks, each once. ToArray finishes reading the list
    /// before AddRange changes it; without it the list would be altered while it is being read.
    /// </summary>
    IEnumerable<BaseTabSystemItemInfo> Things(UnlockedItemModelBinaryObject unlocked)
    {
        // A pet has one number as a character and as a thing.
        unlocked.UnlockedHomeDecorItem.AddRange(unlocked.UnlockedGameCharacters.Select(static character => (int)character).Distinct().Except(unlocked.UnlockedHomeDecorItem).ToArray());
        // Taken after the pets were added, so that they count as owned.
        var (owned, red) = (unlocked.UnlockedHomeDecorItem.ToHashSet(), unlocked.RedDotHomeDecorItem.ToHashSet());
        return (PutItemTemplateByte.Instance?.Lis() ?? []).Select(row => Thing(row, red)).Where(thing => IsShown(thing, owned)).OrderBy(static thing => thing.index);
    }

    BaseTabSystemItemInfo Thing(PutItemTemplate row, HashSet<int> red) => new()
    {
        infoType = TabSystemInfoType.AssetItem,
        assetId = $"{row.useKey}",
        id = row.useKey,
        belongTabId = row.belongTab,
        belongTabIntId = this.SendQuery(new DecorGetTabIntIdQuery(row.belongTab)),
        getType = row.getType,
        imagePath = row.imagePath,
        imageName = row.imageName,
        bgImagePath = row.bgImagePath,
        bgImageName = row.bgImageName,
        index = row.order,
        showRedPoint = red.Contains(row.useKey),
    };

    /// <summary>
    /// Filters, but also changes the thing: a usable or owned one becomes Owned. One with getType 2
    /// that isn't owned stays 2 and is shown; any other kind that is neither usable nor owned is
    /// left out.
    /// </summary>
    bool IsShown(BaseTabSystemItemInfo thing, HashSet<int> owned)
    {
        if (needAllUnLock && thing.getType != Owned && thing.belongTabIntId != PetTab)
        {
            this.SendCommand(new UnlockDecorItemsCommand("Decor", thing.belongTabIntId, thing.id, false));
            thing.getType = Owned;
        }
        if (thing.IsUsable || owned.Contains(thing.id))
            thing.getType = Owned;
        return thing.getType is 2 or Owned;
    }
}
