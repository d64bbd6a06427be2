using Casolet.State;

namespace Casolet.Progression;

/// <summary>Gives the player a piece of clothing, and marks it as new in the catalogue. Does nothing if the player already owns it.</summary>
public sealed class UnlockDressItemCommand(string assetType, int belongTabType, int assetId, bool save) : Command
{
    protected override void OnExecute()
    {
        if (this.UnlockCatalogueItem(new("", assetId, belongTabType, assetType, 0, 0), save) && save)
            this.GetModel<UnlockedItemModel>().Save();
    }
}
