using Casolet.State;

namespace Casolet.Progression;

/// <summary>Gives the player furniture, and marks it as new in the catalogue. Skips items that the player already owns.</summary>
public sealed class UnlockDecorItemsCommand(List<GetItemData> unlockedItems) : Command
{
    readonly bool mSave;

    public UnlockDecorItemsCommand(string assetType, int belongTabType, int assetId, bool save)
        : this([new("", assetId, belongTabType, assetType, 0, 0)]) => mSave = save;

    protected override void OnExecute()
    {
        var hasNewThings = false;
        foreach (var item in unlockedItems)
            hasNewThings |= item.AssetId != 0 && this.UnlockCatalogueItem(item);
        if (mSave && hasNewThings)
            this.GetModel<UnlockedItemModel>().Save();
    }
}
