using Casolet.Catalogue;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Progression;

/// <summary>Gives the player a piece of clothing; the catalogue marks it as new. What is owned already stays as it is.</summary>
public sealed class UnlockDressItemCommand(string assetType, int belongTabType, int assetId, bool save) : Command
{
    protected override void OnExecute()
    {
        var unlocked = this.GetModel<UnlockedItemModel>();
        if (unlocked.UnlockedDressUpItem.Contains(assetId))
            return;
        var tabs = this.GetSystem<DressUpTabSystem>();
        tabs.RefreshData(new(assetType, belongTabType, tabs.GetBaseTabSystemItemInfoByAssetId(belongTabType, assetId)));
        unlocked.UnlockedDressUpItem.Add(assetId);
        if (save)
            unlocked.Save();
        this.SendCommand(new RedDotDressUpItemOperatorCommand(RedDotItemOperatorType.Add, belongTabType, assetId, save));
    }
}
