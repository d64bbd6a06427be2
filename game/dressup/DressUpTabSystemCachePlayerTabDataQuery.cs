/*
 * Builds the tree of the clothes catalogue from the config tables and the player's unlock record.
 * Tabs and sub-tabs are made empty, sub-tabs are hung under their tabs, and the visible pieces are
 * then shared out by the key of their holder. Only after that can the sub-tabs that list
 * everything be filled. With needAllUnLock, building the tree also changes the unlock record,
 * which is saved once at the end.
 */
using Casolet.Catalogue;
using Casolet.Config;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.State;

namespace Casolet.DressUp;

/// <summary>The catalogue of clothes as the player may see it. Some tabs begin with a sub-tab that lists all of their things.</summary>
/// <param name="needAllUnLock">Gives the player everything but the pets.</param>
public sealed class DressUpTabSystemCachePlayerTabDataQuery(bool needAllUnLock) : Query<BaseTabSystemItemInfo>
{
    const int Owned = BaseGameAsset.Owned;
    /// <summary>
    /// Marks the sub-tab made here and keeps it out of its own sum in GetAggregatedItems.
    /// </summary>
    const string AllKey = "sub_All";

    protected override BaseTabSystemItemInfo OnDo()
    {
        var unlocked = this.GetModel<UnlockedItemModel>();
        var tabs = Tabs();
        var subTabs = SubTabs();
        // Matched by key. A sub-tab whose tab isn't found stays out of the tree, along with its
        // pieces.
        foreach (var subTab in subTabs)
            tabs.Find(tab => tab.assetId == subTab.belongTabId)?.subtabs!.Add(subTab);
        // A lookup gives an empty sequence for an unknown key, so holders without pieces need no
        // check. Pieces can lie directly in a tab or in a sub-tab.
        var pieces = Pieces(unlocked.SerializerData).ToLookup(static piece => piece.belongTabId);
        foreach (var holder in tabs.Concat(subTabs))
            holder.subtabs!.AddRange(pieces[holder.assetId]);
        var merged = (DressUpTabTemplateByte.Instance?.Lis() ?? []).Where(static row => row.mergeData).Select(static row => row.id).ToHashSet();
        // Needs the filled sub-tabs from above. The new sub-tab holds the same piece objects as
        // the others, so a change to a piece shows in both places.
        foreach (var tab in tabs.Where(tab => NeedsSubAll(merged, tab.id)))
            tab.subtabs!.Insert(0, new()
            {
                infoType = TabSystemInfoType.SubTab,
                assetId = AllKey,
                id = DressUpTabs.AllFaceAccessories,
                belongTabId = tab.assetId,
                subtabs = GetAggregatedItems(tab),
            });
        // The gifts in IsShown are made with save: false, so this one call writes them all.
        if (needAllUnLock)
            unlocked.Save();
        return new() { assetId = "Root", subtabs = tabs };
    }

    internal static bool NeedsSubAll(HashSet<int> mergedTabs, int tabId) => mergedTabs.Contains(tabId);

    /// <summary>What the sub-tabs of a tab hold.</summary>
    internal static List<BaseTabSystemItemInfo> GetAggregatedItems(BaseTabSystemItemInfo tab) =>
        [.. tab.subtabs!.Where(static subTab => subTab.assetId != AllKey).SelectMany(static subTab => subTab.subtabs ?? []).OrderBy(static piece => piece.index)];

    /// <summary>
    /// The empty subtabs list is required: OnDo adds sub-tabs and pieces to it without a null
    /// check.
    /// </summary>
    static List<BaseTabSystemItemInfo> Tabs() =>
    [
        .. (DressUpTabTemplateByte.Instance?.Lis() ?? []).OrderBy(static row => row.order).Select(static row => new BaseTabSystemItemInfo
        {
            infoType = TabSystemInfoType.Tab,
            assetId = row.key,
            id = row.id,
            getType = row.getType,
            imageName = row.ImageName,
            bgImageName = row.bgImageName,
            selectImageName = row.selectImageName,
            selectBgImageName = row.selectBgImageName,
            subtabs = [],
        }),
    ];

    List<BaseTabSystemItemInfo> SubTabs() =>
    [
        .. (DressUpSubTabTemplateByte.Instance?.Lis() ?? []).OrderBy(static row => row.order).Select(row => new BaseTabSystemItemInfo
        {
            infoType = TabSystemInfoType.SubTab,
            assetId = row.key,
            id = row.id,
            belongTabId = row.belongTab,
            belongTabIntId = this.SendQuery(new DressUpTabIntIdQuery(row.belongTab)),
            imageName = row.ImageName,
            selectImageName = row.selectImageName,
            subtabs = [],
        }),
    ];

    /// <summary>
    /// Makes an item for each clothing row, then keeps those that IsShown accepts and that belong
    /// to neither base outfit. IsShown runs first, so with needAllUnLock base pieces are given too,
    /// though they stay hidden.
    /// </summary>
    List<BaseTabSystemItemInfo> Pieces(UnlockedItemModelBinaryObject unlocked)
    {
        // A pet has one number as a character and as a thing.
        var owned = unlocked.UnlockedDressUpItem.Concat(unlocked.UnlockedGameCharacters.Select(static character => (int)character)).ToList();
        // A copy from before any gifts: a piece given during this query doesn't get its red dot in
        // this result.
        var red = unlocked.RedDotDressUpItem.ToHashSet();
        var hidden = BaseOutfit.Player().Concat(BaseOutfit.Partner()).Select(static item => item.assetId).ToHashSet();
        // As a list first: giving something to the player changes the record.
        return [.. DressAssetRows.All.ConvertAll(row => Piece(row, red)).FindAll(piece => IsShown(piece, owned) && !hidden.Contains(piece.id)).OrderBy(static piece => piece.index)];
    }

    static BaseTabSystemItemInfo Piece(DressAssetsTemplate row, HashSet<int> red) => new()
    {
        infoType = TabSystemInfoType.AssetItem,
        assetId = row.key,
        id = row.id,
        belongTabId = row.belongTab,
        belongTabIntId = DressAssetRows.TabOf(row),
        getType = row.getType,
        imagePath = row.imagePath,
        imageName = row.imageName,
        bgImagePath = row.bgImagePath,
        bgImageName = row.bgImageName,
        index = row.order,
        showRedPoint = red.Contains(row.id),
    };

    /// <summary>
    /// Decides whether a piece is listed, and may change its getType on the way. That touches only
    /// the fresh item from Piece, not the config row.
    /// </summary>
    bool IsShown(BaseTabSystemItemInfo piece, List<int> owned)
    {
        // Pets skip the gift and are checked against the owned numbers like anything else.
        if (needAllUnLock && piece.getType != Owned && piece.belongTabIntId != DressUpTabs.Pets)
        {
            this.SendCommand(new UnlockDressItemCommand("Dress", piece.belongTabIntId, piece.id, save: false));
            // The owned list was copied before the gift, so the piece is marked here instead of
            // being looked up again.
            piece.getType = Owned;
        }
        if (piece.getType != Owned)
            piece.CheckGetType(owned);
        return piece.getType is 2 or Owned;
    }
}
