/*
 * Adds furniture to the unlock record, refreshing the catalogue and setting a red dot for each new
 * thing.
 */
using Casolet.Catalogue;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Progression;

/// <summary>Gives the player furniture; the catalogue marks it as new. What is owned already stays as it is.</summary>
public sealed class UnlockDecorItemsCommand(List<GetItemData> unlockedItems) : Command
{
    /// <summary>
    /// Stays false when a list is given: this command then doesn't call Save on the record itself.
    /// </summary>
    readonly bool mSave;

    public UnlockDecorItemsCommand(string assetType, int belongTabType, int assetId, bool save) : this([new("", assetId, belongTabType, assetType, 0, 0)]) => mSave = save;

    protected override void OnExecute()
    {
        var (unlocked, tabs) = (this.GetModel<UnlockedItemModel>(), this.GetSystem<DecorSystem>());
        var owned = unlocked.UnlockedHomeDecorItem;
        var before = owned.Count;
        foreach (var item in unlockedItems)
        {
            // Number 0 is skipped. Since owned grows inside the loop, a number that appears twice
            // in the list is given once.
            if (item.AssetId == 0 || owned.Contains(item.AssetId))
                continue;
            tabs.RefreshData(new(item.AssetType, item.BelongTab, tabs.GetBaseTabSystemItemInfoByAssetId(item.BelongTab, item.AssetId)));
            owned.Add(item.AssetId);
            this.SendCommand(new RedDotHomeDecorItemOperatorCommand(RedDotItemOperatorType.Add, item.BelongTab, item.AssetId, true));
        }
        // Compares counts to save only after a real gift: 10 before and 10 after writes nothing.
        if (mSave && owned.Count > before)
            unlocked.Save();
    }
}
