using Casolet.Engine;
using Casolet.State;

namespace Casolet.Progression;

/// <summary>Gives the player a piece of clothing; the catalogue marks it as new. What is owned already stays as it is.</summary>
public sealed class UnlockDressItemCommand(string assetType, int belongTabType, int assetId, bool save) : Command
{
    protected override void OnExecute()
    {
        if (this.UnlockThing(new("", assetId, belongTabType, assetType, 0, 0), save) && save)
            this.GetModel<UnlockedItemModel>().Save();
    }
}
